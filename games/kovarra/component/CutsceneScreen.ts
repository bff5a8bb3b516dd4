import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import type { SpaceButton } from 'games/kovarra/component/button/SpaceButton';

/** A full page of a story, which one button leads on from. */
export class CutsceneScreen extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  /** What reports call the page, if it is reported. */
  cutsceneName?: string;
  /** Made and placed by the page itself. */
  button?: SpaceButton;

  async show(): Promise<void> {
    this.x = 0;
    await this.button?.show();
    this.button?.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
  }

  async hide(): Promise<void> {
    this.visible = false;
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
