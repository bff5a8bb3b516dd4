/*
 * Runs the intro from loading to the hub. preload() queues the pictures and sounds, create()
 * builds the pages that this party needs, and tell() plays them while the hub's files load behind
 * them. When the pages are through, the state is marked as completed and the screen fades to the
 * hub.
 */
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import type { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { loadHub } from 'games/kovarra/component/hub/loadHub';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { IntroScreen1 } from 'games/kovarra/intro/IntroScreen1';
import { IntroScreen2 } from 'games/kovarra/intro/IntroScreen2';
import { IntroScreen3 } from 'games/kovarra/intro/IntroScreen3';
import { IntroScreen4 } from 'games/kovarra/intro/IntroScreen4';
import { IntroScreen5 } from 'games/kovarra/intro/IntroScreen5';
import { IntroScreenQueueSelection } from 'games/kovarra/intro/IntroScreenQueueSelection';
import { INTRO_PICTURES, loadIntro } from 'games/kovarra/intro/loadIntro';
import { GameController } from 'games/kovarra/logic/GameController';
import { playPages } from 'games/kovarra/state/playPages';
import { playThrough } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** The story at the beginning, and the choice of the queue. */
export class IntroState extends SpaceBaseState {
  override preload(): void {
    super.preload();
    loadIntro(this.load);
  }

  override create(): void {
    void super.create();
    addFullScreen(this, 'galaxy-bg');
    const pages = this.buildPages();
    void this.dismissOverlay();
    this.sound.play('intro-start');
    playThrough(this.tell(pages));
  }

  async transitionToGame(): Promise<void> {
    await this.fadeToState(StateNames.HUB);
  }

  override shutdown(): void {
    // The background goes too, so a later visit relies on preload() to queue these pictures again.
    for (const key of INTRO_PICTURES) this.cache.removeImage(key);
    super.shutdown();
  }

  private async tell(pages: readonly CutsceneScreen[]): Promise<void> {
    // While the party reads.
    loadHub(this.load);
    // preload() is over by now, so the hub's files need a start of their own.
    this.load.start();
    await playPages(this, pages);
    // Set only once the pages have played to the end, so a party that leaves midway sees the story
    // again.
    GameController.Instance.state.ftueCompleted = true;
    await this.transitionToGame();
  }

  /** On its next ride, a party that knows the story only says where it stands. */
  private buildPages(): CutsceneScreen[] {
    const { game } = this;
    const { ftueCompleted, needsQueue } = GameController.Instance.state;
    const skipsStory = ftueCompleted || KovarraConfig.Instance.skipTutorials;
    // The story is split in two because the queue page comes right after the title. A party that
    // knows the story and has its queue gets an empty list and goes straight on to the hub.
    return [
      ...(skipsStory ? [] : [new IntroScreen1(game)]),
      ...(needsQueue ? [new IntroScreenQueueSelection(game)] : []),
      ...(skipsStory ? [] : [new IntroScreen2(game), new IntroScreen3(game), new IntroScreen4(game), new IntroScreen5(game)]),
    ];
  }
}
