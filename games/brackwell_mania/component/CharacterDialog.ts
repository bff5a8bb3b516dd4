/*
 * Sets a portrait at the left with a speech plate partly over it, and slides both in together from
 * beyond the left edge. Inner positions are shares of the screen width counted from the group's
 * origin, so the panel is in place when its x is 0.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { SpeechPanel } from 'games/brackwell_mania/component/SpeechPanel';
import { CharacterInfo } from 'games/brackwell_mania/model/CharacterInfo';

/** A character speaks, with its portrait beside the line. Its vertical place is its owner's. */
export class CharacterDialog extends SpeechPanel {
  readonly portrait: Sprite;

  constructor(game: EngineGame, character: string) {
    super(game);
    const { characterName, dialogKey } = CharacterInfo.getInfo(character);
    const portrait = (this.portrait = this.add(new Sprite(game, 0, 0, dialogKey)));
    scaleToSingleBound(portrait, game.width * 0.52);
    // On a screen 1000 wide, before the tablet scaling, the portrait spans -120 to 400 and the
    // plate 225 to 1015. Both run past the screen's edges, and the plate, added later, covers the
    // overlap.
    portrait.centerX = game.width * 0.14;
    this.backplate = this.add(new Sprite(game, 0, 0, 'character-dialog-backplate'));
    scaleToSingleBound(this.backplate, game.width * 0.79);
    this.backplate.centerX = game.width * 0.62;
    this.backplate.centerY = portrait.height * 0.53;
    this.fillPlate(game, characterName ?? '');
    for (const part of this.children) part.inputEnabled = true;
    portrait.pixelPerfect = this.backplate.pixelPerfect = true;
    // On squarer screens it would hide what it speaks of.
    this.scale.set(tabletFit(game));
    this.visible = false;
  }

  override async show(): Promise<void> {
    this.visible = true;
    this.right = 0;
    await PromiseUtil.tween2(this.game.tweens.to(this, { x: 0 }, { duration: 500, easing: Easing.Sine.Out }));
  }
}
