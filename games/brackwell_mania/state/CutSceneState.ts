import { Park } from 'corvail-common/enum/Park';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToCover } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { loadPortrait } from 'games/brackwell_mania/component/portraits';
import { ToyLife } from 'games/brackwell_mania/component/ToyLife';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { CharacterInfo } from 'games/brackwell_mania/model/CharacterInfo';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { StoryState } from 'games/brackwell_mania/state/StoryState';

/** What one character says before the next one comes. */
interface CutScenePage {
  character: string;
  /** Phrases, each typed by itself. */
  text: readonly string[];
  /** The speaker sits behind bars, at the resort that has a jail. */
  overlay?: string | null;
}

type CutScenes = Readonly<Record<string, readonly CutScenePage[]>>;

interface Speaker {
  name: string;
  portraitIdle: Sprite;
  life: ToyLife;
}

/** As `cut-scenes.json` names them. */
const SPEAKERS: readonly string[] = ['corlin', 'grumbo', 'porcell', 'kommo', 'zorbo', 'maribet', 'tavvi', 'grubbet', 'grubbet-found'];

const COMING = { duration: 350, easing: Easing.Cubic.Out };
const GOING = { duration: 350, easing: Easing.Cubic.In };
/** Of the board's height. */
const TEXT_SHARE = 0.635;

/** The characters tell a piece of the story, one after the other, and the party taps to go on. */
export class CutSceneState extends StoryState {
  cutSceneToShow = '';
  nextState: string = StateNames.HUB;
  /** What the party gained before the scene, for the reports. */
  lastScore: number | null = null;
  skipButton?: Sprite;
  private pages: readonly CutScenePage[] = [];
  private readonly speakers = new Map<string, Speaker>();
  /** The bars. */
  private overlay?: Sprite;
  /** Reached so far, and in the whole scene. */
  private _trackedTexts = 0;
  private _trackedTextsCount = 0;

  /** Goes on to that screen. A screen that has ended must not ask for it: nothing stops it here. */
  static showCutScene(game: EngineGame, scene: string, nextState: string, score: number | null = null): void {
    game.state.start(StateNames.CUT_SCENE, scene, nextState, score);
  }

  override init(scene = '', nextState: string = StateNames.HUB, score: number | null = null): void {
    super.init(scene, nextState, score);
    this.cutSceneToShow = scene;
    this.nextState = nextState;
    this.lastScore = score;
    this.pages = this.cache.json<CutScenes>('cut-scenes')?.[scene] ?? [];
    this.speakers.clear();
    this.overlay = this.skipButton = undefined;
    // With the villain caught, the hub leads the party out, also when the app is closed before he has had his say.
    if (scene === 'grubbet_caught') GameController.Instance.state.exitTriggered = true;
  }

  override preload(): void {
    super.preload();
    // It is there, unless it failed to come when the game was launched.
    this.load.json('cut-scenes', 'assets/json/cut-scenes.json');
    this.load.image('cut-scene-bg', 'assets/cutscene/background.jpg');
    if (this.hasBars) this.load.image('overlay', 'assets/jail-installation/jail-overlay.png');
    if (BrackwellConfig.Instance.debug) this.load.image('skip', 'assets/common/skip.png');
    for (const { character } of this.pages) if (SPEAKERS.includes(character)) loadPortrait(this.load, character);
  }

  override create(): void {
    void super.create();
    this.createStage();
    if (BrackwellConfig.Instance.skipCutscenes) this.goToNextState();
    else playThrough(this.play());
  }

  /** Ends the scene early. */
  skip(): void {
    this.speechBox.text.isSkipping = true;
    if (this.skipButton) this.skipButton.visible = false;
    this.skipPrompt?.();
  }

  private createStage(): void {
    const { width, height } = this.game;
    this.background = this.add.existing(new Sprite(this.game, 0, 0, 'cut-scene-bg'));
    scaleToCover(this.background, width, height);
    this.background.centerX = width / 2;
    this.background.centerY = height / 2;
    this.background.inputEnabled = true;

    for (const { character } of this.pages) {
      if (SPEAKERS.includes(character) && !this.speakers.has(character)) this.speakers.set(character, this.loadCharacter(character));
    }
    if (this.hasBars) {
      this.overlay = this.add.existing(new Sprite(this.game, 0, 0, 'overlay'));
      this.overlay.width = width;
      this.overlay.height = height;
      this.overlay.visible = false;
    }
    this.createSpeech();
    if (BrackwellConfig.Instance.debug) this.createSkipButton();
  }

  private loadCharacter(character: string): Speaker {
    const { width, height } = this.game;
    const { characterName = '', portraitKey } = CharacterInfo.getInfo(character.toUpperCase());
    const portraitIdle = this.add.existing(new Sprite(this.game, 0, height * 0.05, portraitKey));
    scaleToBounds(portraitIdle, Infinity, height * 0.68);
    portraitIdle.centerX = width / 2;
    portraitIdle.visible = false;
    return { name: characterName, portraitIdle, life: new ToyLife(portraitIdle, character) };
  }

  /** Null when nobody is called so. */
  private getCharacterFromName(character: string): Speaker | null {
    const speaker = this.speakers.get(character) ?? null;
    if (!speaker) console.log(`Character not found: ${character}`);
    return speaker;
  }

  private createSkipButton(): void {
    const { width } = this.game;
    const button = (this.skipButton = this.add.existing(new Sprite(this.game, 0, width * 0.005, 'skip')));
    button.width = button.height = width * 0.12;
    button.right = width * 0.995;
    button.inputEnabled = true;
    button.events.onPress.addOnce(() => {
      this.game.sound.play('snd_ui_click');
      this.skip();
    });
  }

  private async play(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    this._trackedTexts = 0;
    this._trackedTextsCount = this.pages.reduce((count, { text }) => count + text.length, 0);
    for (const page of this.pages) {
      if (!this.speechBox.text.isSkipping) await this.showDialogue(page);
    }
    await whileOpen(this, this.showOverlay());
    this.goToNextState();
  }

  /** Box and portrait come and go with each page, whoever speaks next. */
  private async showDialogue({ character, overlay, text }: CutScenePage): Promise<void> {
    const { speechBox, game: { width, height } } = this;
    const speaker = this.getCharacterFromName(character);
    if (!speaker) {
      this._trackedTexts += text.length;
      return;
    }
    const portrait = speaker.portraitIdle;
    speechBox.speaker = speaker.name;
    speechBox.top = height;
    speechBox.visible = true;
    await this.end(this.tweens.to(speechBox, { bottom: height }, COMING));
    if (this.overlay) this.overlay.visible = !!overlay;
    portrait.right = 0;
    portrait.visible = true;
    speaker.life.enter();
    // The middle of a leaning toy is elsewhere.
    await this.end(this.tweens.to(portrait, { x: width / 2 }, COMING));

    for (const key of text) {
      if (speechBox.text.isSkipping) break;
      this.trackCutscene();
      await whileOpen(this, this.write(key, TEXT_SHARE));
      if (!speechBox.text.isSkipping) await this.showPrompt();
    }

    await this.end(this.tweens.to(portrait, { right: 0 }, GOING));
    portrait.visible = false;
    await this.end(this.tweens.to(speechBox, { top: height }, GOING));
    speechBox.visible = false;
  }

  /** Reports the text that comes next, counted through the whole scene. */
  private trackCutscene(): void {
    const analytics = BKMAnalyticsManager.Instance;
    const page = ++this._trackedTexts;
    const count = this._trackedTextsCount;
    switch (this.cutSceneToShow) {
      case 'intro': return analytics.onIntroCutscene(page, count);
      case 'grubbet_caught': return analytics.onGrubbetCaughtCutscene(page, count);
      case 'outro':
      case 'outro_with_grubbet': return analytics.onOutroCutscene(page, count);
      default: return analytics.onMiniGameCutscene(this.cutSceneToShow, page, count, this.lastScore);
    }
  }

  private goToNextState(): void {
    this.startState(this.nextState);
  }

  private get hasBars(): boolean {
    return BrackwellConfig.Instance.park === Park.TVQ && this.pages.some(({ overlay }) => overlay);
  }

  private end(tween: Tween): Promise<void> {
    return PromiseUtil.tween2(tween, this.shutdownSignal);
  }
}
