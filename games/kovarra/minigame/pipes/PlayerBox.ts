/*
 * Draws one player's panel and animates it. The constructor lays out the plate, the texts and a
 * hidden success group; PipeState then fills in name, planet and message for each level, and turns
 * and scales the group as a whole. Fades run as tweens that the async methods await through end,
 * so their promises also tell the caller when a change has been fully shown. The message and the
 * success text overlap, which is why showSuccess clears the one before it brings in the other.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { PlanetView } from 'games/kovarra/component/map/PlanetView';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { MapController } from 'games/kovarra/logic/MapController';

/** Texts are sized for it on every screen: where there is less room, the whole box is shown smaller. */
const PHONE_WIDTH = 400;
const PLANET_FADE_MS = 500;
const MESSAGE_FADE_MS = 300;
const SUCCESS_MS = 500;
const SUCCESS_STAY_MS = 350;

/** What a player's end of the board says: who plays, which planet the probe starts from, and how it goes. */
export class PlayerBox extends Group {
  readonly box: Sprite;
  planet?: PlanetView;
  readonly planetLabel: Text;
  readonly playerNameText: Text;
  readonly textField: Text;
  readonly successGroup: Group;
  readonly successFlare: Sprite;
  readonly successText: Text;
  private readonly nameSize: number;

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal) {
    super(game, null);
    const { width } = game;
    // Scales a size meant for a width of 400 to the real one: 15 becomes 22.5 on a width of 600.
    const size = (points: number): number => (width * points) / PHONE_WIDTH;
    this.box = this.add(new Sprite(game, width / 2, 0, 'pipe-box'));
    this.box.anchor.set(0.5, 0);
    // Comes before the texts, because their places and wrap widths are read from the plate's
    // scaled size.
    scaleToSingleBound(this.box, width * 0.86);

    this.planetLabel = this.addText(0.15, 0.73, { fontSize: size(15) });
    this.playerNameText = this.addText(0.36, 0.25, { fill: Game.FONT_COLOUR_YELLOW });
    this.nameSize = size(23);
    this.textField = this.addText(0.36, 0.47, { fontSize: size(13), wrapWidth: this.box.width * 0.6 });
    this.textField.text = LocalizationManager.Instance.text('pipes.description');

    this.successGroup = this.add(new Group(game, null));
    this.successGroup.x = this.box.left + this.box.width * 0.6;
    this.successGroup.y = this.box.height * 0.57;
    this.successGroup.alpha = 0;
    this.successFlare = this.successGroup.add(new Sprite(game, 0, 0, 'pipe-box-flare'));
    this.successText = this.successGroup.add(new Text(game, 0, 0, LocalizationManager.Instance.text('pipes.success').toUpperCase(), {
      ...Game.DEFAULT_FONT_STYLE,
      fill: Game.FONT_COLOUR_GREEN,
      fontSize: this.box.width * 0.08125,
      strokeThickness: width * 0.012,
      align: 'center',
      wrapWidth: this.box.width * 0.6,
    }));
    this.successText.setShadow(width * 0.01, width * 0.01, 'black', 0, 'both');
    for (const part of [this.successFlare, this.successText]) part.anchor.set(0.5);
  }

  /** The name blinks, so that its owner finds the place. */
  set player(name: string) {
    const text = this.playerNameText;
    // Back to full size first, since the previous name may have been shrunk to fit and a shorter
    // one should not stay small.
    text.fontSize = this.nameSize;
    text.text = name;
    TextUtil.scaleDownSingleLineTextToWidth(text, this.box.width * 0.6);
    // A blink still under way would go on changing the alpha, and may have been stopped while the
    // name was dim, hence the reset to 1.
    this.game.tweens.stopAllOf(text);
    text.alpha = 1;
    // Four dips, each 500 ms down and 500 ms back, so about 4 s in all.
    this.game.tweens.to(text, { alpha: 0.1 }, { duration: 500, yoyo: true, repeat: 3 });
  }

  /**
   * Fades out the old planet, if there is one, before the new one comes in. The label fades along
   * with it, so its text changes unseen. An id that is not on the map leaves the box without a
   * planet.
   */
  async setPlanet(id: number): Promise<void> {
    if (this.planet) {
      await this.fadePlanet(this.planet, 0);
      this.planet.destroy();
      this.planet = undefined;
    }
    const data = MapController.Instance.planets.get(id);
    if (!data) return;
    const { box } = this;
    this.planet = box.add(new PlanetView(this.game, data));
    // The planet is a child of the plate, so it is placed in the plate's unscaled size and from
    // its anchor at the middle of the upper edge: -0.3 lies a fifth of the width in from the left
    // side.
    this.planet.x = box.naturalWidth * -0.3;
    this.planet.y = box.naturalHeight * 0.55;
    this.planet.scale.set(0.8);
    this.planet.alpha = 0;
    this.planetLabel.text = `Planet: ${data.name}`;
    this.planetLabel.left = box.left + box.width * 0.05;
    await this.fadePlanet(this.planet, 1);
  }

  async setText(msg: string): Promise<void> {
    const { textField } = this;
    // The text is exchanged only once the old one is invisible; a full change takes 600 ms.
    await this.end(this.game.tweens.to(textField, { alpha: 0 }, { duration: MESSAGE_FADE_MS }));
    textField.text = msg;
    await this.end(this.game.tweens.to(textField, { alpha: 1 }, { duration: MESSAGE_FADE_MS }));
  }

  /** Takes the place of the message, and leaves it empty. */
  async showSuccess(): Promise<void> {
    const { successGroup, successFlare, textField, game: { tweens } } = this;
    // Fades that are still running would otherwise pull against the ones started below.
    for (const part of [successGroup, successFlare, textField]) tweens.stopAllOf(part);
    await this.end(tweens.to(textField, { alpha: 0 }, { duration: MESSAGE_FADE_MS }));
    textField.text = '';
    // An earlier success leaves the group at full size and the flare faded out, so the starting
    // values are set again each time.
    successGroup.alpha = 0;
    successGroup.scale.set(0.2);
    successFlare.scale.set(0);
    successFlare.alpha = 1;
    const flare = tweens.to(successFlare, { scale: 1.4 }, { duration: SUCCESS_MS * 0.75 });
    // Does not start by itself but follows the growth: 375 ms and then 125 ms, which ends together
    // with the 500 ms of the group.
    flare.chain(tweens.to(successFlare, { alpha: 0 }, { duration: SUCCESS_MS * 0.25, autoStart: false }));
    await Promise.all([
      this.end(tweens.to(successGroup, { alpha: 1 }, { duration: SUCCESS_MS })),
      this.end(tweens.to(successGroup, { scale: 1 }, { duration: SUCCESS_MS, easing: Easing.Back.Out })),
    ]);
    await PromiseUtil.time(this.game, SUCCESS_STAY_MS, this.shutdownSignal);
    await this.end(tweens.to(successGroup, { alpha: 0 }, { duration: SUCCESS_MS }));
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }

  /** Its upper left corner is given in shares of the plate. */
  private addText(x: number, y: number, style: TextStyle): Text {
    const { box, game } = this;
    return this.add(new Text(game, box.left + box.width * x, box.height * y, '', {
      ...Game.DEFAULT_FONT_STYLE, strokeThickness: Game.FONT_STROKE_SMALL, align: 'left', ...style,
    }));
  }

  /**
   * Resolves when planet and label have both arrived at the given alpha.
   */
  private async fadePlanet(planet: PlanetView, alpha: number): Promise<void> {
    const fades = [planet, this.planetLabel].map((part) => this.game.tweens.to(part, { alpha }, { duration: PLANET_FADE_MS }));
    await Promise.all(fades.map((fade) => this.end(fade)));
  }

  private end(tween: Tween): Promise<void> {
    return PromiseUtil.tween2(tween, this.shutdownSignal);
  }
}
