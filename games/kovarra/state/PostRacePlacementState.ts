/*
 * Shows four neighbouring places of the race, one ship after the other. init() settles the party's
 * place, on which the board's picture and the choice of ships depend; create() then builds the
 * board and the hidden ships. playContent() opens the doors and sends the ships up, and each ship
 * on arrival gets its light, its place and its speed through onShipArrived(). After a fixed wait
 * the button appears, and a click on it closes the doors and leads to the review.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { addRaceTitle } from 'games/kovarra/component/race/addRaceTitle';
import { raceReportWithPlace } from 'games/kovarra/component/race/raceReport';
import { RaceShip } from 'games/kovarra/component/race/RaceShip';
import { loadShip } from 'games/kovarra/component/ship/loadShip';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { RaceController, type RaceResult } from 'games/kovarra/logic/RaceController';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

const SOUNDS = ['race_won', 'race_not_won'];
/** Of its row's height. */
const HIGHEST_SHIP = 1.3;
/**
 * Ships set out gapMs apart and fly for ms each, so up to two are under way at once.
 */
const ARRIVAL = { gapMs: 750, ms: 1000 };
/** How the plate behind the party's row comes. */
const ROW = { ms: 350, scale: 0.7 };
const HOP = 34;

/** The scoreboard after a race: four places, with the party's among them. */
export class PostRacePlacementState extends SpaceBaseState {
  static readonly PLACEMENTS_TO_SHOW = 4;

  continueButton!: CTAButton;
  scoreboardBack!: Sprite;
  /** The rockets, with the lights beneath them. */
  effectLayer!: Group;
  /** By their places. */
  ships: RaceShip[] = [];
  /** Of the party, from 0. */
  private place = 0;

  override init(): void {
    this.stateName = StateNames.POST_RACE_PLACEMENT;
    super.init(true, false);
    // createShip() only appends, so ships of an earlier visit would get rows as well.
    this.ships = [];
    const controller = GameController.Instance;
    const { raceController } = controller;
    // Worked out once and kept in the race controller, so coming back here gives the same place. A
    // stored 0, the first place, is kept too, as ??= replaces only null and undefined. It has to
    // be known before preload(), which picks the board's picture by it.
    this.place = raceController.shipPlacement ??= raceController.getPartyPlacing(controller.getTotalShipParts());
  }

  override preload(): void {
    super.preload();
    loadShip(this.load);
    const { boardKey } = this;
    // The key 'race-scoreboard-won' becomes the file race_scoreboard_won.png.
    this.load.image(boardKey, `assets/race/${boardKey.replaceAll('-', '_')}.png`);
    this.load.image('results-highlight', 'assets/race/results_highlight.png');
    for (const key of SOUNDS) SoundUtil.loadSound(this.load, key, `assets/sound/race/${key}`);
  }

  override create(): void {
    void super.create();
    const { add, game } = this;
    const { width, height } = game;
    addRaceTitle(this, 'race.race_results');
    const label = LocalizationManager.Instance.text('buttons.continue');
    this.continueButton = add.existing(new CTAButton(game, label, undefined, false, this.shutdownSignal));
    this.continueButton.centerX = width / 2;
    this.continueButton.centerY = height * 0.875;

    const board = (this.scoreboardBack = add.existing(new Sprite(game, 0, 0, this.boardKey)));
    // The board fills the room above the button, so the button has to be placed first.
    const bottom = this.continueButton.top - height * 0.03;
    scaleToBounds(board, width * 0.94, bottom - height * 0.12);
    board.centerX = width / 2;
    board.bottom = bottom;
    this.addHead('race.race_label_position', 0.185);
    this.addHead('race.race_label_speed', 0.815);
    // Added after the board, so ships and lights lie over it. The results are added later and lie
    // over the ships in turn.
    this.effectLayer = add.existing(new Group(game));
    this.populateShips();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/placing', 'SpaceRacePlacing', raceReportWithPlace(false));
    playThrough(this.playContent());
  }

  /** The party stands second wherever that is possible. */
  populateShips(): void {
    const { place } = this;
    const { raceController } = GameController.Instance;
    const { PLACEMENTS_TO_SHOW: count } = PostRacePlacementState;
    // The first place shown, counted from 1. A party at place 0 gives 1, so places 1 to 4 are
    // shown with the party on top. Place 4 gives 4, and places 4 to 7 with the party, fifth, in
    // the second row. Near the end the window stops at the last four places, and the party moves
    // down to the third or fourth row.
    const first = Math.min(RaceController.NUM_SHIPS_PER_RACE - count, Math.max(0, place - 1)) + 1;
    const results = raceController.getRaceResults();
    // Without results the scripted ones of the scheduled race stand in. The index in the list is
    // the ship's id, so the list must not be filtered or sorted before this loop.
    (results.length ? results : raceController.getScriptedResults(raceController.getIdOfScheduledRace())).forEach((result, ship) => {
      if (result.placement >= first && result.placement < first + count) this.createShip(ship, result, result.placement === place + 1);
    });
    // The results come in the order of ships, but showShips() takes the index as the row.
    this.ships.sort((one, other) => one.finishingPlace - other.finishingPlace);
  }

  createShip(id: number, { placement, numShipParts }: RaceResult, isPlayer: boolean): void {
    const controller = GameController.Instance;
    const { baseParts, bonusParts } = controller.getShipState();
    const { bodyColor, trailColor } = controller.raceController.getShipList()[id];
    // The ship list holds keys of colours, and the colours are hex text, while tints are numbers:
    // 'ff8000' becomes 16744448.
    const [bodyTint, trailTint] = [bodyColor, trailColor].map((color) => Number.parseInt(controller.raceController.getColors()[color], 16));
    // The party's ship is built from its own base and bonus parts, the others from the number in
    // their result and with no bonus parts.
    const ship = new RaceShip(
      this.game, undefined, isPlayer ? baseParts : numShipParts, isPlayer ? bonusParts : 0, bodyTint, trailTint, isPlayer, false,
    );
    ship.visible = false;
    ship.finishingPlace = placement;
    this.ships.push(this.effectLayer.add(ship));
  }

  async playContent(): Promise<void> {
    const { continueButton, game, shutdownSignal } = this;
    await PromiseUtil.time(game, 350, shutdownSignal);
    await whileOpen(this, this.openDoors());
    await PromiseUtil.time(game, 250, shutdownSignal);
    this.showShips();
    // The fourth ship sets out after 2250 ms and lands at 3250, and its light takes 300 more, so
    // all results stand before the button comes.
    await PromiseUtil.time(game, 4000, shutdownSignal);
    // Not awaited, so that a click counts even while the button is still appearing.
    void continueButton.show();
    await PromiseUtil.signal(continueButton.onButtonClickedSignal, shutdownSignal);
    void continueButton.hide();
    await whileOpen(this, this.closeDoors());
    this.startState(StateNames.POST_RACE_REVIEW);
  }

  showShips(): void {
    const { game, scoreboardBack: board } = this;
    // One row more than there are ships, for the heads. A board 1000 high has rows of 200, and a
    // ship in them may be 260 high: one of 325 is scaled to 0.8, while smaller ones keep their
    // size.
    const rowHeight = board.height / (PostRacePlacementState.PLACEMENTS_TO_SHOW + 1);
    this.ships.forEach((ship, index) => {
      const row = board.top + rowHeight * (index + 1) + game.height * 0.03 - board.height * 0.04;
      // On low screens the golden parts would reach into the other rows.
      ship.scale.set(Math.min(1, (rowHeight * HIGHEST_SHIP) / ship.height));
      // The scale is set before this, because centerY depends on the ship's height.
      ship.x = game.width / 2;
      ship.centerY = row;
      // Where the ship shall end, read before it is moved below the screen, from where it flies
      // up.
      const { y } = ship;
      ship.y = game.height + ship.height;
      ship.visible = true;
      const arrival = this.tweens.to(ship, { y }, { duration: ARRIVAL.ms, delay: ARRIVAL.gapMs * index, easing: Easing.Quart.Out });
      arrival.onComplete.addOnce(() => playThrough(this.onShipArrived(ship, row)));
    });
  }

  async onShipArrived(ship: RaceShip, row: number): Promise<void> {
    const { scoreboardBack: board, shutdownSignal, tweens } = this;
    const { isPlayerShip: isPlayer, finishingPlace } = ship;
    if (isPlayer) {
      // The plate goes to the bottom of the layer and the party's beam to index 1, right above it,
      // so both stay beneath the ships.
      const plate = this.addLight('results-highlight', row, 0, board.width * 0.9, board.height * 0.2);
      this.celebrate(ship, plate);
      this.sound.play(finishingPlace === 1 ? 'race_won' : 'race_not_won');
    }
    const beam = this.addLight('lightbeam', row, isPlayer ? 1 : 0, board.width * 0.98, this.game.height * 0.05);
    await PromiseUtil.tween2(tweens.from(beam.scale, { x: 0, y: 0 }, { duration: 300 }), shutdownSignal);

    const parts = isPlayer ? GameController.Instance.getTotalShipParts() : ship.totalParts;
    const white = Game.DEFAULT_FONT_COLOUR;
    this.addResult(TextUtil.getOrdinalFormattedString(finishingPlace), 0.2, row, {
      fontSize: Game.FONT_SIZE_LARGE, fill: isPlayer ? white : Game.FONT_COLOUR_PURPLE,
    });
    // The speed shown is one more than the parts: a ship with 7 of them shows 8.
    this.addResult(String(parts + 1), 0.8, row, { fontSize: Game.FONT_SIZE_MEDIUM, fill: isPlayer ? white : Game.FONT_COLOUR_BLUE });
  }

  /** The crew on its lower edge cheers for the first three places. */
  private get boardKey(): string {
    return this.place < 3 ? 'race-scoreboard-won' : 'race-scoreboard';
  }

  private celebrate(ship: RaceShip, plate: Sprite): void {
    const { tweens } = this;
    // The plate already has its final size, and the tweens run from 0.7 of it, and from unseen,
    // back to that.
    const { x, y } = plate.scale;
    tweens.from(plate, { alpha: 0 }, { duration: ROW.ms });
    tweens.from(plate.scale, { x: x * ROW.scale, y: y * ROW.scale }, { duration: ROW.ms, easing: Easing.Back.Out });
    // The ship is at rest by now, so both hops start from its row and end there. Together they
    // take 720 ms.
    const up = { values: { y: ship.y - HOP }, duration: 160, easing: Easing.Quad.Out };
    const down = { values: { y: ship.y }, duration: 200, easing: Easing.Quad.In };
    tweens.sequence(ship, [up, down, up, down]);
  }

  private addLight(key: string, row: number, index: number, maxWidth: number, maxHeight: number): Sprite {
    const light = this.effectLayer.addAt(new Sprite(this.game, this.game.width / 2, row, key), index);
    light.anchor.set(0.5);
    scaleToBounds(light, maxWidth, maxHeight);
    return light;
  }

  private addHead(key: string, share: number): void {
    const { left, top, width, height } = this.scoreboardBack;
    const head = this.add.existing(new Text(this.game, left + width * share, top + height * 0.013, LocalizationManager.Instance.text(key), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_SMALL, fill: Game.FONT_COLOUR_YELLOW, align: 'center',
    }));
    head.anchor.set(0.5, 0);
    // Around 0.185 and 0.815 of the board, heads this wide reach to 0.355 and from 0.645, so they
    // can't meet.
    TextUtil.scaleDownSingleLineTextToWidth(head, width * 0.34);
  }

  private addResult(text: string, share: number, y: number, style: TextStyle): void {
    const { left, width } = this.scoreboardBack;
    // The style comes last, so that size and colour are the caller's.
    const result = this.add.existing(new Text(this.game, left + width * share, y, text, {
      fontFamily: Game.DEFAULT_FONT, stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: Game.FONT_STROKE_SMALL, align: 'center', ...style,
    }));
    result.anchor.set(0.5);
    // Within the plate behind the party's row.
    TextUtil.scaleDownSingleLineTextToWidth(result, width * 0.23);
  }
}
