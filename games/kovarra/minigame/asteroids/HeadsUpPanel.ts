/*
 * Shows the instructions before a turn and a reminder during the tutorial. The constructor builds
 * the parts once, hidden and turned, so text runs along the screen's height while x decides which
 * edge it lies at. From then on displayHeadsUpInstructions places them, waits for reading and for
 * the raised phone, counts down unless steering is by touch, and slides them off. The lower bar
 * and the pilot's text also serve the reminder, so their words and positions have to be set anew
 * for each use.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game as EngineGame } from 'engine/Game';
import { CodeButton } from 'games/kovarra/component/code-redeem/CodeButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { TURN } from 'games/kovarra/minigame/asteroids/layout';
import type { Steering } from 'games/kovarra/minigame/asteroids/Steering';
import { StateNames } from 'games/kovarra/StateNames';

const FONT_SIZE = 70;
const COUNTDOWN_SIZES = { getReady: 150, number: 250 };
const READING_MS = 3000;
const FADE_MS = 500;
const CODE_SLIDE_MS = 300;
const BAR_SLIDE = { duration: 600, easing: Easing.Sine.In };
const PICTURE_SLIDE = { duration: 500, easing: Easing.Sine.In };
const MAKE_ROOM = { duration: 500, easing: Easing.Sine.InOut };
const PULSE = { duration: 250, easing: Easing.Cubic.InOut, yoyo: true };
/** In shares of the screen: where the turned pictures' middles are. */
const PILOT = { x: 0.8, y: 0.53, countdownY: 0.85 };
const GROUP = { x: 0.85, y: 0.175, countdownY: 0.6 };
const CODE_BUTTON = { x: 0.08, y: 0.96 };

/** Tells the party, before each turn, who holds the phone to the forehead, and waits until it is there. */
export class HeadsUpPanel {
  private readonly tutorialTopBar: TileSprite;
  private readonly tutorialBottomBar: TileSprite;
  private readonly tutorialPersonIcon: Sprite;
  private readonly tutorialGroupIcon: Sprite;
  private readonly tutorialNavigatorText: Text;
  private readonly tutorialPilotText: Text;
  private readonly tutorialDontTouchText: Text;
  private readonly codeButton: CodeButton;
  /** How thick the bars are. */
  private readonly thickness: number;

  constructor(private readonly game: EngineGame, private readonly steering: Steering, private readonly shutdownSignal: ShutdownSignal) {
    const { width } = game;
    this.thickness = width * 0.15;
    this.tutorialTopBar = this.buildBar('asteroids-tutorial-topbar');
    this.tutorialBottomBar = this.buildBar('asteroids-tutorial-bottombar');
    this.tutorialPersonIcon = this.buildPicture('asteroids-tutorial-player', 0.3, [0, 0, 0, 1, 1, 1, 0, 0, 0, 2, 2, 2]);
    // The same frames as the pilot's, moved on by one, so the two pictures don't change at the
    // same moment.
    this.tutorialGroupIcon = this.buildPicture('asteroids-tutorial-group', 0.6, [0, 0, 1, 1, 1, 0, 0, 0, 2, 2, 2, 0]);
    this.tutorialNavigatorText = this.buildText('black', 'white');
    this.tutorialPilotText = this.buildText('white', 'black');
    this.tutorialDontTouchText = this.buildText('white', 'black');
    this.write(this.tutorialDontTouchText, 'asteroids.dont_touch_pilot');
    this.codeButton = game.add.existing(new CodeButton(game, shutdownSignal, 'code_btn_floating'));
    this.codeButton.angle = TURN;
    this.codeButton.x = width * CODE_BUTTON.x;
    this.codeButton.visible = false;
  }

  /** Until the phone is at the forehead, the countdown is over and the way is free again. */
  async displayHeadsUpInstructions(pilot: string): Promise<void> {
    const { game, shutdownSignal, steering } = this;
    this.place(pilot);
    const analytics = KVAnalyticsManager.Instance;
    analytics.trackPassAndPlay(StateNames.GAME_ASTEROIDS);
    analytics.trackInstructions(StateNames.GAME_ASTEROIDS);
    this.showCodeButton();
    // The reading time comes first, so even a phone that is already raised leaves the text up for
    // 3 seconds.
    await PromiseUtil.time(game, READING_MS, shutdownSignal);
    await steering.waitForRaisedPhone();
    this.codeButton.visible = false;
    // Takes off what showCodeButton added, with the same function and context; otherwise the
    // handler would still be there when the next turn adds it again.
    this.codeButton.toggleCodeScreen.remove(steering.onCodeScreenToggled, steering);
    if (!steering.isByTouch) await this.displayGetReadyTimer();
    await this.slideAway();
  }

  /** The lower bar comes back with a reminder for the tutorial, and the ship makes room for it. */
  async showReminder(ship: DisplayObject): Promise<void> {
    const { game, thickness, tutorialBottomBar: bar, tutorialPilotText: text } = this;
    this.write(text, 'asteroids.tutorial_hold');
    // Starts just outside the right edge and ends just inside: with a width of 1000 the bar is 150
    // thick and goes from 1075 to 925, while the ship moves 150 to the left. All three share
    // BAR_SLIDE, so waiting for the bar covers the others.
    bar.x = text.x = game.width + thickness / 2;
    bar.visible = text.visible = true;
    const x = game.width - thickness / 2;
    game.tweens.to(text, { x }, BAR_SLIDE);
    game.tweens.to(ship, { x: ship.x - thickness }, BAR_SLIDE);
    await PromiseUtil.tween2(game.tweens.to(bar, { x }, BAR_SLIDE), this.shutdownSignal);
  }

  /**
   * The caller hands in where the ship belongs, as showReminder has shifted the ship's own x. Bar
   * and text are hidden only after the slide, so they don't vanish on the way.
   */
  async hideReminder(ship: DisplayObject, shipX: number): Promise<void> {
    this.game.tweens.to(ship, { x: shipX }, BAR_SLIDE);
    await this.slideBottomBarAway();
    this.tutorialBottomBar.visible = this.tutorialPilotText.visible = false;
  }

  /**
   * What place shows and slideAway hides together. The code button isn't among them, since it goes
   * as soon as the phone is raised, before the countdown.
   */
  private get parts(): readonly DisplayObject[] {
    return [
      this.tutorialTopBar, this.tutorialBottomBar, this.tutorialPersonIcon, this.tutorialGroupIcon,
      this.tutorialNavigatorText, this.tutorialPilotText, this.tutorialDontTouchText,
    ];
  }

  /**
   * Undoes what the last turn left behind: slideAway leaves the parts at the end of their slides,
   * the countdown moves the pictures down, and the reminder rewrites the pilot's text. The texts
   * are written before keepClearOfCodeButton, which needs to know how long they are.
   */
  private place(pilot: string): void {
    const { game: { width, height }, thickness, tutorialPersonIcon: person, tutorialGroupIcon: group } = this;
    this.write(this.tutorialNavigatorText, 'asteroids.tutorial_navigator', pilot);
    this.write(this.tutorialPilotText, 'asteroids.tutorial_pilot', pilot);
    this.tutorialTopBar.x = this.tutorialNavigatorText.x = thickness / 2;
    this.tutorialBottomBar.x = this.tutorialPilotText.x = width - thickness / 2;
    this.tutorialDontTouchText.x = width * 0.2;
    this.keepClearOfCodeButton(this.tutorialNavigatorText);
    this.keepClearOfCodeButton(this.tutorialDontTouchText);
    // They stand on their lower edge, which lies to the right.
    person.x = width * PILOT.x + person.height / 2;
    person.y = height * PILOT.y;
    group.x = width * GROUP.x + group.height / 2;
    group.y = height * GROUP.y;
    for (const part of this.parts) part.visible = true;
  }

  private showCodeButton(): void {
    const { codeButton, game, steering } = this;
    codeButton.visible = true;
    // Starts one button length below the lower edge, as the turned button's width lies along the
    // screen's height.
    codeButton.y = game.height + codeButton.width;
    game.tweens.to(codeButton, { y: game.height * CODE_BUTTON.y }, { duration: CODE_SLIDE_MS });
    codeButton.toggleCodeScreen.add(steering.onCodeScreenToggled, steering);
  }

  /** Ends with its last word, which fades away by itself. */
  private async displayGetReadyTimer(): Promise<void> {
    const { game, shutdownSignal } = this;
    const { height, tweens, width } = game;
    const phrases = LocalizationManager.Instance;
    const text = this.addTurned(new Text(game, width / 2, height / 4, phrases.text('asteroids.tutorial_get_ready').toUpperCase(), {
      ...Game.DEFAULT_FONT_STYLE, fill: Game.FONT_COLOUR_BLUE, strokeThickness: width * 0.01, fontSize: COUNTDOWN_SIZES.getReady, align: 'center',
    }));
    text.visible = true;
    text.alpha = 0;
    tweens.to(text, { alpha: 1 }, { duration: FADE_MS });
    tweens.to(this.tutorialPersonIcon, { y: height * PILOT.countdownY }, MAKE_ROOM);
    tweens.to(this.tutorialGroupIcon, { y: height * GROUP.countdownY }, MAKE_ROOM);
    // Each step waits first, so the opening words stand for a second, 3 comes after 1 s and the
    // last word after 4 s, where the loop ends. A pulse takes 250 ms each way and is over before
    // the next step.
    for (const step of ['3', '2', '1', phrases.text('asteroids.tutorial_go').toUpperCase()]) {
      await PromiseUtil.time(game, 1000, shutdownSignal);
      text.fontSize = COUNTDOWN_SIZES.number;
      text.text = step;
      tweens.to(text, { scale: 1.5 }, PULSE);
    }
    // Not awaited, so the parts already slide away while the word fades. Each countdown makes its
    // own text, which is why it is destroyed here and not just hidden.
    tweens.to(text, { alpha: 0 }, { duration: FADE_MS }).onComplete.addOnce(() => text.destroy());
  }

  private async slideAway(): Promise<void> {
    const { game: { height, tweens, width } } = this;
    for (const part of [this.tutorialTopBar, this.tutorialNavigatorText, this.tutorialDontTouchText]) tweens.to(part, { x: -height }, BAR_SLIDE);
    for (const picture of [this.tutorialPersonIcon, this.tutorialGroupIcon]) tweens.to(picture, { x: width + picture.width }, PICTURE_SLIDE);
    // The bar's 600 ms are the longest of these slides, the pictures taking 500, so everything has
    // finished moving before it is hidden.
    await this.slideBottomBarAway();
    for (const part of this.parts) part.visible = false;
  }

  private async slideBottomBarAway(): Promise<void> {
    const { game: { height, tweens, width } } = this;
    tweens.to(this.tutorialPilotText, { x: height }, BAR_SLIDE);
    await PromiseUtil.tween2(tweens.to(this.tutorialBottomBar, { x: width + height }, BAR_SLIDE), this.shutdownSignal);
  }

  private write(text: Text, key: string, pilot = ''): void {
    text.fontSize = FONT_SIZE;
    text.text = LocalizationManager.Instance.textWithReplacements(key, { player_name: pilot }).toUpperCase();
    // Comes last, as it depends on the new words and size; the limit is the screen's height
    // because the text runs along it.
    TextUtil.scaleDownSingleLineTextToWidth(text, this.game.height);
  }

  /** A long line moves out of its way, and shrinks where that isn't enough. */
  private keepClearOfCodeButton(text: Text): void {
    const { height, width } = this.game;
    // With a screen of 1000 by 2000 and a button 300 wide, the margin is 20 and end is 1920 - 300
    // - 20 = 1600. A text 1000 long stays in the middle at 1000, one of 1400 moves up to 900, and
    // one longer than 1580 is shrunk to that and lies from 20 to 1600.
    const margin = width * 0.02;
    const end = height * CODE_BUTTON.y - this.codeButton.width - margin;
    TextUtil.scaleDownSingleLineTextToWidth(text, end - margin);
    text.y = Math.min(height / 2, end - text.width / 2);
  }

  private buildBar(key: string): TileSprite {
    const { game: { height }, thickness } = this;
    const bar = this.addTurned(new TileSprite(this.game, 0, height / 2, height, thickness, key));
    // One tile fills the thickness exactly: a tile 300 high in a bar 150 thick is scaled by 0.5,
    // so the pattern repeats only along the bar.
    bar.tileScale.set(thickness / bar.tileHeight);
    return bar;
  }

  /** Fitted as it lies, so long and as high as the panel has room. */
  private buildPicture(key: string, length: number, frames: readonly number[]): Sprite {
    const { width, height } = this.game;
    const picture = this.addTurned(new Sprite(this.game, 0, 0, key));
    // Replaces the centred anchor from addTurned; place counts on the lower edge when it adds half
    // the height to x.
    picture.anchor.set(0.5, 1);
    scaleToBounds(picture, height * length, width * 0.63);
    picture.animations.add('talk', frames, 3, true);
    picture.play('talk');
    return picture;
  }

  private buildText(fill: string, stroke: string): Text {
    const { height, width } = this.game;
    return this.addTurned(new Text(this.game, 0, height / 2, '', {
      fontFamily: Game.DEFAULT_FONT, fill, stroke, strokeThickness: width * 0.01, align: 'center',
    }));
  }

  private addTurned<T extends Sprite | Text | TileSprite>(object: T): T {
    object.anchor.set(0.5);
    object.angle = TURN;
    object.visible = false;
    return this.game.add.existing(object);
  }
}
