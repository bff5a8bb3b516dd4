/*
 * Runs the race as one screen, from the opening doors to the change to the placement screen.
 * `create` builds the picture and starts `open`, whose `play` waits for `raceCompleteSignal` while
 * `update` works frame by frame: it runs the clock, sends gates, settles the places once shortly
 * before the end, steers and tests for hits. `numGatesHit` links the two, since it decides on a
 * gained place and is posted as the score. Ships and emitters share one numbering by ship id, so
 * those arrays must keep their order.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Bitmap } from 'engine/display/Bitmap';
import { Emitter } from 'engine/display/Emitter';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { FinishBanner } from 'games/kovarra/component/race/FinishBanner';
import { Gate } from 'games/kovarra/component/race/Gate';
import { PlacementOverlayLine } from 'games/kovarra/component/race/PlacementOverlayLine';
import { RaceProgressBar } from 'games/kovarra/component/race/RaceProgressBar';
import { raceReportWithPlace } from 'games/kovarra/component/race/raceReport';
import { RaceShip } from 'games/kovarra/component/race/RaceShip';
import { loadShip } from 'games/kovarra/component/ship/loadShip';
import { TitleLight } from 'games/kovarra/component/TitleLight';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { RaceController } from 'games/kovarra/logic/RaceController';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

const LAUNCH_SOUNDS = ['probe_launch_1', 'probe_launch_2', 'probe_launch_3'];
const RACE_SOUNDS = ['race_background_loop', 'race_complete', 'hit_boost'];
/** Shares of the screen's width within which the party's rocket can be steered. */
const SIDES = { left: 0.05, right: 0.95 };
/** From so many of the gates on, the party finishes one place better. */
const GATES_FOR_A_PLACE = 0.8;
const TRAIL = { most: 75, life: 750, scale: 1, scaleAtEnd: 0.25, alpha: 0.5, alphaAtEnd: 0 };
/** Pixels of a rival's picture: more than it takes on the phone. */
const RIVAL = { width: 160, height: 320 };
/** Degrees a frame. */
const SPIN = { first: 6, last: 0.5 };
const SCROLL = { roundMs: 2500, lastSpeed: 3 };
const DEPARTURE = { gapMs: 500, ms: 4000, watchedMs: 2000 };

/**
 * The race on the phone. The rockets fly by the race's script, which knows who wins; the party steers its own through
 * gates, and may gain a place by them.
 */
export class DeviceRaceState extends SpaceBaseState {
  /** A share of the screen's width, a frame. */
  static readonly PLAYER_SHIP_HORIZONTAL_MOVE_SPEED = 0.01;
  static readonly NUM_GATES_TO_SPAWN = 10;
  static readonly GATE_SPAWN_DEAD_ZONE_PROPORTION = 0.15;
  static readonly GATE_TRAVEL_DURATION_MS = 2000;

  /** No gate comes in so much time before the end. */
  GATE_SPAWN_DEAD_ZONE_MS = 0;
  /** So much time before the end the places are settled: the last gate has gone by. */
  FINAL_SYNC_TIME_MS = 0;
  /**
   * Time between two gates, measured on the engine's clock and not on the race's.
   */
  GATE_SPAWN_GAP_MS = 0;

  /** By their ids. */
  ships: RaceShip[] = [];
  /**
   * The same rockets as in `ships`, sorted by height on every frame to find who leads.
   */
  shipsFromFirst: RaceShip[] = [];
  particleEmitters: Emitter[] = [];
  lines: PlacementOverlayLine[] = [];
  spinSpeed = SPIN.first;
  isRaceRunning = false;
  /**
   * Milliseconds; runs down only while `isRaceRunning` is set.
   */
  raceTimeRemaining = 0;
  raceCompleteSignal!: EngineSignal<[]>;
  hasSyncedPlayerPosition = false;
  numGatesHit = 0;
  /**
   * A reading of `time.now`. It is first taken in `init`, so the time before the start counts
   * towards the wait for the first gate.
   */
  lastGateSpawnTime = 0;
  playerShipId = 0;

  private background!: TileSprite;
  private gates!: Group;
  private shipLayer!: Group;
  private marker!: Sprite;
  private gateFlash!: Sprite;
  private progressBar!: RaceProgressBar;
  private leftButton!: Sprite;
  private rightButton!: Sprite;
  private finishShade!: Graphics;
  private finishBanner!: FinishBanner;

  override init(): void {
    this.stateName = StateNames.DEVICE_RACE;
    super.init(true, false);
    const duration = RaceController.RACE_DURATION_MS;
    // Both values below are worked out from this one. A race of 60 s would have a dead zone of
    // 9000 ms, places settled with 7000 ms left, and 5100 ms between gates.
    this.GATE_SPAWN_DEAD_ZONE_MS = duration * DeviceRaceState.GATE_SPAWN_DEAD_ZONE_PROPORTION;
    // The race must last longer than 2000 / 0.15 ms, about 13.3 s. Otherwise this isn't above zero
    // and `settlePlaces` never gets its turn.
    this.FINAL_SYNC_TIME_MS = this.GATE_SPAWN_DEAD_ZONE_MS - DeviceRaceState.GATE_TRAVEL_DURATION_MS;
    this.GATE_SPAWN_GAP_MS = (duration - this.GATE_SPAWN_DEAD_ZONE_MS) / DeviceRaceState.NUM_GATES_TO_SPAWN;
    this.spinSpeed = SPIN.first;
    this.isRaceRunning = false;
    this.raceTimeRemaining = duration;
    this.raceCompleteSignal = new EngineSignal();
    this.hasSyncedPlayerPosition = false;
    this.numGatesHit = 0;
    this.lastGateSpawnTime = this.time.now;
  }

  override preload(): void {
    super.preload();
    const { load } = this;
    loadShip(load);
    RaceProgressBar.preload(load);
    load.image('bg-space-clean', 'assets/common/bg-space-clean.jpg');
    load.image('ship-highlight-circle', 'assets/race/circle.png');
    load.image('race-frame', 'assets/race/race-frame.png');
    TitleLight.preload(load);
    load.image('outer_green_glow', 'assets/race/outer_green_glow.png');
    for (let ship = 0; ship < RaceController.NUM_SHIPS_PER_RACE; ship++) {
      load.frame(`race-trail-${ship}`, 'assets/race/ships/trails.png', 'assets/race/ships/trails.json', `trail_${ship}`);
    }
    load.atlas('boost-button', 'assets/race/boost-button.png', 'assets/race/boost-button.json');
    load.sheet('gate', 'assets/race/boostgate.png', 158, 180);
    for (const key of LAUNCH_SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/pipes/${key}`);
    for (const key of RACE_SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/race/${key}`);
  }

  override create(): void {
    void super.create();
    // One finger for each arrow; both held at once cancel out in `steer`.
    this.ensurePointers(2);
    // The order of these calls is also the order of drawing, from the sky at the back to the
    // controls in front.
    this.buildSky();
    this.buildShips();
    this.buildControls();
    playThrough(this.open());
  }

  async play(): Promise<void> {
    const { game, shipLayer, tweens } = this;
    const duration = RaceController.RACE_DURATION_MS;
    const music = this.sound.play('race_background_loop', { volume: 1, loop: true });
    this.scrollSky(duration);
    // The layer starts below the screen, at 1.2 of its height. It shoots up to the middle in the
    // first twentieth of the race and drifts on slowly for the rest, so both steps together last
    // as long as the race.
    tweens.sequence(shipLayer, [
      { values: { y: game.height * 0.5 }, duration: duration * 0.05, easing: Easing.Circ.Out },
      { values: { y: game.height * 0.35 }, duration: duration * 0.95 },
    ]);
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame', 'SpaceRaceGame', raceReportWithPlace());
    this.progressBar.start();
    this.isRaceRunning = true;
    // Dispatched by `runRaceClock` when the time is up.
    await PromiseUtil.signal(this.raceCompleteSignal, this.shutdownSignal);

    GameController.Instance.raceController.raceCompleted();
    // `steer` sets an arrow's frame only while its input is enabled, so frame 1 stays from here
    // on.
    for (const arrow of [this.leftButton, this.rightButton]) {
      arrow.inputEnabled = false;
      arrow.frame = 1;
    }
    const silence = tweens.to(music, { volume: 0 }, { duration: 350 });
    // The music has to fade out before it is destroyed, and the next screen waits until the banner
    // is up and the rockets have been watched for a while.
    await Promise.all([this.showFinish(), this.moveShipsOffScreen(), PromiseUtil.tween2(silence, this.shutdownSignal)]);
    music.destroy();
    await this.transitionToPostRace();
  }

  override update(): void {
    super.update();
    this.runRaceClock();
    if (this.isRaceRunning) {
      const isGateDue = this.time.now - this.lastGateSpawnTime > this.GATE_SPAWN_GAP_MS;
      if (isGateDue && this.raceTimeRemaining > this.GATE_SPAWN_DEAD_ZONE_MS) this.spawnGate();
      // The flag keeps this to one call; a second could move the party up another place.
      if (!this.hasSyncedPlayerPosition && this.raceTimeRemaining < this.FINAL_SYNC_TIME_MS) this.settlePlaces();
    }
    // Steering comes first so that the trails, the mark and the hit test go by the rocket's new
    // place.
    this.steer();
    this.followShips();
    if (this.finishBanner.visible) this.finishBanner.circle.angle += this.spinSpeed;
    this.flyThroughGates();
  }

  spawnGate(): void {
    const { game, gates, tweens } = this;
    this.lastGateSpawnTime = this.time.now;
    const gate = gates.add(new Gate(game));
    // On a screen 1000 wide the left edge falls between 25 and 675, which leaves room on the right
    // for the gate's own width.
    gate.left = game.random.between(0.025, 0.675) * game.width;
    // The gate starts just above the screen and falls until it is just below, so it is destroyed
    // out of sight.
    gate.bottom = 0;
    const fall = tweens.to(gate, { top: game.height }, { duration: DeviceRaceState.GATE_TRAVEL_DURATION_MS });
    fall.onComplete.addOnce(() => gate.destroy());
  }

  addPilotRating(): void {
    this.numGatesHit += 1;
  }

  createShipTrailEmitter(shipId: number): Emitter {
    // Positive y points down, so the trail drifts away behind a rocket that flies up.
    return new Emitter(this.game, 0, 0, `race-trail-${shipId}`, { ...TRAIL, speedY: this.game.height * 0.1 });
  }

  async showFinish(): Promise<void> {
    const { finishBanner, finishShade, shutdownSignal, tweens } = this;
    finishShade.visible = true;
    finishShade.alpha = 0;
    await PromiseUtil.tween2(tweens.to(finishShade, { alpha: 1 }, { duration: 350 }), shutdownSignal);
    this.sound.play('race_complete');
    finishBanner.visible = true;
    finishBanner.appear();
    // Slows the circle that `update` turns, from 6 to 0.5 degrees a frame. The method ends without
    // waiting for this.
    tweens.to(this, { spinSpeed: SPIN.last }, { duration: 1000, easing: Easing.Sine.Out });
  }

  /** The winner first. */
  async moveShipsOffScreen(): Promise<void> {
    const { game, ships, tweens } = this;
    for (const ship of ships) {
      // Places count from 1, so the winner waits 500 ms and the third 1500 ms.
      const delay = ship.finishingPlace * DEPARTURE.gapMs;
      tweens.to(ship, { y: ship.y - game.height * 0.5 }, { duration: DEPARTURE.ms, easing: Easing.Sine.In, delay });
    }
    // With four rockets this is 4 * 500 + 2000 = 4000 ms: the last sets off at 2000 ms and is
    // watched for half of its flight time.
    await PromiseUtil.time(game, ships.length * DEPARTURE.gapMs + DEPARTURE.watchedMs, this.shutdownSignal);
  }

  async transitionToPostRace(): Promise<void> {
    GameController.Instance.postMinigameScore(StateNames.DEVICE_RACE, this.numGatesHit);
    await whileOpen(this, this.closeDoors());
    this.startState(StateNames.POST_RACE_PLACEMENT);
  }

  private async open(): Promise<void> {
    await PromiseUtil.time(this.game, 350, this.shutdownSignal);
    // Not awaited, so the race starts without waiting for the doors.
    void this.openDoors();
    await this.play();
  }

  private runRaceClock(): void {
    if (!this.isRaceRunning) return;
    this.raceTimeRemaining -= this.time.elapsed;
    if (this.raceTimeRemaining > 0) return;
    // The rockets are marked before the signal goes out, so `play` finds them finished when it
    // carries on.
    for (const ship of this.ships) ship.isRaceComplete = true;
    // From here on later frames return early, and the signal isn't sent twice.
    this.isRaceRunning = false;
    this.raceCompleteSignal.dispatch();
  }

  /** Whoever flew through enough gates changes places with the rocket ahead. */
  private settlePlaces(): void {
    this.hasSyncedPlayerPosition = true;
    const { raceController } = GameController.Instance;
    const { ships, numGatesHit, playerShipId } = this;
    const player = ships[playerShipId];
    const place = player.finishingPlace;
    // Ten gates at 0.8 make eight hits. The party gains one place at most, and none if it is first
    // already.
    if (numGatesHit >= DeviceRaceState.NUM_GATES_TO_SPAWN * GATES_FOR_A_PLACE && place > 1) {
      // Looked up before the places change, since afterwards the party's own rocket would match as
      // well. For a party in third place this finds the second, and the two swap.
      const rival = ships.find((ship) => ship.finishingPlace === place - 1);
      player.finishingPlace = place - 1;
      // Counts from 0, unlike `finishingPlace`: a party that moves from third to second gets 1.
      raceController.shipPlacement = place - 2;
      if (rival) rival.finishingPlace = place;
      for (const ship of [player, rival]) void ship?.syncFinalPosition(this.FINAL_SYNC_TIME_MS);
    }
    // Comes after the exchange, so that the result holds the new places. Its entries go by ship
    // id, not by place.
    raceController.setRaceResult(ships.map(({ finishingPlace, totalParts }) => ({ placement: finishingPlace, numShipParts: totalParts })));
  }

  private steer(): void {
    const { game, input } = this;
    const ship = this.ships[this.playerShipId];
    const [left, right] = [this.leftButton, this.rightButton].map((arrow) => {
      const held = Number(input.isHeld(arrow));
      if (arrow.inputEnabled) arrow.frame = held;
      return held;
    });
    // 1, 0 or -1; with both arrows or neither held the rocket stays where it is.
    const way = right - left;
    const x = ship.x + way * DeviceRaceState.PLAYER_SHIP_HORIZONTAL_MOVE_SPEED * game.width;
    // At a hundredth of the width a frame, the way from one limit to the other takes 90 frames.
    ship.x = Math.min(Math.max(x, game.width * SIDES.left), game.width * SIDES.right);
  }

  /** Trails, lines and the party's mark go with the rockets. */
  private followShips(): void {
    const { lines, marker, particleEmitters, ships, shipsFromFirst } = this;
    // Positions are read once a frame, so that trails, sorting, lines and mark agree.
    const places = new Map(ships.map((ship) => [ship, ship.shipPosition]));
    ships.forEach((ship, id) => {
      const { x, y } = places.get(ship)!;
      const emitter = particleEmitters[id];
      emitter.emitX = x;
      emitter.emitY = y + ship.thrusterOffset;
      emitter.emit();
    });
    // A smaller y is higher up the screen and so further ahead.
    shipsFromFirst.sort((one, other) => places.get(one)!.y - places.get(other)!.y);
    // Goes from the last line to the first, because each is handed the line behind it, which must
    // have been placed already; the last gets undefined. There must be at least as many rockets as
    // lines.
    for (let index = lines.length - 1; index >= 0; index--) lines[index].follow(places.get(shipsFromFirst[index])!.y, lines[index + 1]);
    const { x, y } = places.get(ships[this.playerShipId])!;
    marker.x = x;
    marker.y = y + marker.height * 0.1;
  }

  private flyThroughGates(): void {
    const { hitBox } = this.ships[this.playerShipId];
    for (const gate of this.gates.children as readonly Gate[]) {
      // The overlap is tested anew on every frame, so a gate counts once only if its `hitBox` no
      // longer overlaps after `hitGate`. Without a hit box on either side nothing is counted.
      if (!hitBox || !gate.hitBox?.overlaps(hitBox)) continue;
      gate.hitGate();
      this.sound.play('hit_boost');
      this.addPilotRating();
      // A flash still running from the gate before would pull at the same alpha, so it is stopped
      // and the new one starts from nothing.
      this.tweens.stopAllOf(this.gateFlash);
      this.gateFlash.alpha = 0;
      this.tweens.to(this.gateFlash, { alpha: 1 }, { duration: 200, yoyo: true });
    }
  }

  private buildSky(): void {
    const { add, game } = this;
    const { width, height } = game;
    this.background = add.existing(new TileSprite(game, 0, 0, width, height, 'bg-space-clean'));
    // One scale for both axes fits a tile to the screen's width: a tile of 1500 on a screen of 750
    // gets 0.5.
    this.background.tileScale.set(width / this.background.tileWidth);
    this.lines = [1, 2, 3].map((place) => add.existing(new PlacementOverlayLine(game, place)));
    TextUtil.equalizeFontSizes(this.lines, true);
  }

  /** Faster and faster. */
  private scrollSky(duration: number): void {
    const { background, tweens } = this;
    const tile = background.tileHeight * background.tileScale.y;
    // Each round moves the sky by exactly one scaled tile, so the jump back to the start can't be
    // seen.
    const scroll = tweens.to(background.tilePosition, { y: tile }, { duration: SCROLL.roundMs, repeat: Infinity });
    // This tween drives the speed of the other one. At speed 3 a round takes 2500 / 3, about 833
    // ms.
    tweens.to(scroll, { speed: SCROLL.lastSpeed }, { duration });
  }

  private buildShips(): void {
    const { add, game } = this;
    const { width, height } = game;
    const controller = GameController.Instance;
    const { raceController } = controller;
    const race = raceController.getIdOfScheduledRace();
    this.playerShipId = raceController.getShipIdForRace(race, controller.getTotalShipParts());
    const { bodyColor } = raceController.getShipVisualsForRace(race, controller.getTotalShipParts());
    const { baseParts, bonusParts } = controller.getShipState();
    // The strings must be hex without a leading #, which would parse to NaN. The looks of the
    // ships hold indexes into this list.
    const colors = raceController.getColors().map((color) => Number.parseInt(color, 16));

    // Added in this order so that trails lie under the gates and gates under the rockets.
    const trails = add.existing(new Group(game));
    this.gates = add.existing(new Group(game));
    this.shipLayer = add.existing(new Group(game));
    this.shipLayer.y = height * 1.2;
    const looks = raceController.getShipList();
    this.particleEmitters = looks.map((_, id) => trails.add(this.createShipTrailEmitter(id)));
    this.ships = looks.map((look, id) => {
      const isPlayer = id === this.playerShipId;
      const parts = isPlayer ? baseParts : raceController.getRandomPartsForPlacing(raceController.getShipPlacingForId(id, race));
      return this.shipLayer.add(new RaceShip(
        game, raceController.getRaceMovementsByShipAndRaceId(id, race), parts, isPlayer ? bonusParts : 0,
        colors[look.bodyColor], colors[look.trailColor], isPlayer, true,
      ));
    });
    // A copy, because sorting `ships` itself would break the numbering by id.
    this.shipsFromFirst = [...this.ships];
    const rivals = this.ships.filter((ship) => !ship.isPlayerShip);
    // One bitmap serves all rivals, with a frame for each: three of them make it 480 by 320.
    const sheet = new Bitmap(game, RIVAL.width * rivals.length, RIVAL.height, null, rivals.length);
    rivals.forEach((ship, index) => ship.drawOn(sheet, index));
    const player = this.ships[this.playerShipId];
    // Whoever steers doesn't lose sight of it among the others.
    player.bringToTop();

    // Stays below the screen until `followShips` first places it.
    this.marker = add.existing(new Sprite(game, width / 2, height * 2, 'ship-highlight-circle'));
    this.marker.anchor.set(0.5);
    this.marker.tint = colors[bodyColor];
    scaleToBounds(this.marker, player.width * 1.5, player.height * 1.5);
    this.tweens.to(this.marker, { angle: 360 }, { duration: 5000, repeat: Infinity });
  }

  private buildControls(): void {
    const { add, game } = this;
    const { width, height } = game;
    this.gateFlash = add.existing(new Sprite(game, width / 2, height * 0.01, 'outer_green_glow'));
    this.gateFlash.anchor.set(0.5, 0);
    this.gateFlash.width = width * 0.98;
    this.gateFlash.height = height * 0.815;
    this.gateFlash.alpha = 0;
    addFullScreen(this, 'race-frame');
    this.progressBar = add.existing(new RaceProgressBar(game));
    this.progressBar.x = width / 2;
    this.progressBar.y = height * 0.025;

    this.leftButton = this.addSteeringButton();
    this.leftButton.left = width * SIDES.left;
    this.rightButton = this.addSteeringButton();
    // Mirrored before its edge is placed, since a flip about an anchor off the middle moves the
    // edges.
    this.rightButton.scale.x *= -1;
    this.rightButton.right = width * SIDES.right;

    // Added after the arrows so that it covers them, and hidden until `showFinish`.
    this.finishShade = add.existing(blackSheet(game, 0.7));
    this.finishShade.inputEnabled = true;
    this.finishShade.visible = false;
    this.finishBanner = add.existing(new FinishBanner(game));
    this.finishBanner.visible = false;
  }

  private addSteeringButton(): Sprite {
    const { width, height } = this.game;
    const button = this.add.existing(new Sprite(this.game, 0, 0, 'boost-button'));
    button.inputEnabled = true;
    // At 42.5 percent of the width at most, the left arrow ends by 47.5 percent and the right one
    // begins no earlier than 52.5, so they can't overlap.
    scaleToBounds(button, width * 0.425, height * 0.225);
    button.bottom = height * 0.975;
    button.events.onPress.add(() => this.sound.playRandom(LAUNCH_SOUNDS));
    return button;
  }
}
