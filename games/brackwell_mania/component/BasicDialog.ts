/*
 * Puts a character's name and line on a plate as wide as the screen, then slides it in from the
 * left edge to the middle. The constructor leaves it hidden until `show`.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { SpeechPanel } from 'games/brackwell_mania/component/SpeechPanel';
import { CharacterInfo } from 'games/brackwell_mania/model/CharacterInfo';

/** A character speaks without its portrait. Unless it blocks input, presses go through it. */
export class BasicDialog extends SpeechPanel {
  constructor(game: EngineGame, character: string, blockInput = true) {
    super(game);
    this.backplate = this.add(new Sprite(game, 0, 0, 'character-dialog-backplate'));
    scaleToSingleBound(this.backplate, game.width);
    // A character without a name gets an empty one.
    this.fillPlate(game, CharacterInfo.getInfo(character).characterName ?? '');
    // Reaches only the children present at this point, so it has to follow the adding of the
    // plate.
    for (const part of this.children) part.inputEnabled = blockInput;
    this.visible = false;
  }

  changeCharName(newCharName: string): void {
    this.characterName.text = newCharName;
  }

  override async show(): Promise<void> {
    const { tweens, width } = this.game;
    this.right = 0;
    this.visible = true;
    await PromiseUtil.tween2(tweens.to(this, { centerX: width / 2 }, { duration: 500, easing: Easing.Sine.In }));
  }
}
