import type { Cache } from 'engine/Cache';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import type { Sound } from 'engine/Sound';
import type { Tween } from 'engine/Tween';
import { type CancelSignal, PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';

const COMMON_KEY = 'common-button';
const FADE_IN_MS = 250;
const FADE_OUT_MS = 200;

/** What is missing, 0 or empty takes its default. */
export interface GenericButtonConfig {
  /** Picture of the background. */
  backgroundKey?: string;
  text?: string;
  /** Large and red unless given, in lines that fit the background. */
  fontStyle?: TextStyle;
  /** Clicks are ignored for so many milliseconds after one that counted. */
  waitTime?: number;
  upTint?: number;
  /** From a click until the next one counts. */
  downTint?: number;
  /** Silent unless given. */
  onClickSoundKey?: string;
  /** Ends the button's waits, as a rule the screen's own. */
  shutdownSignal?: CancelSignal;
}

/** A picture with a label that is clicked, dims until the next click counts, and can fade in and out. */
export class GenericButton extends Group {
  readonly onClickedSignal = new EngineSignal<[]>();
  enabled = true;
  readonly image: Sprite;
  readonly text: Text;
  private readonly _cooldownMS: number;
  private readonly _upTint: number;
  private readonly _downTint: number;
  private _shutdownSignal?: CancelSignal;
  private readonly _clickSound?: Sound;
  private _buttonEffectInProgress = false;
  private fading?: Tween;

  constructor(game: Game, config: GenericButtonConfig) {
    super(game);
    if (!config.backgroundKey) console.error("[Generic Button] 'backgroundKey' will soon be a required parameter.");
    this._shutdownSignal = config.shutdownSignal;
    this._cooldownMS = config.waitTime || 0;
    this._upTint = config.upTint || 0xffffff;
    this._downTint = config.downTint || 0xcccccc;

    this.image = this.add(new Sprite(game, 0, 0, config.backgroundKey || COMMON_KEY));
    this.image.inputEnabled = true;
    const style = config.fontStyle ?? { fill: 0xff0000, fontSize: 72, wrapWidth: this.image.width * 0.8 };
    this.text = this.add(new Text(game, 0, 0, config.text, style));
    this.text.anchor.set(0.5);
    if (config.onClickSoundKey) this._clickSound = game.sound.make(config.onClickSoundKey, { volume: 1, loop: false });
    this.image.events.onRelease.add(() => void this.onClick());
    this.setTint(this._upTint);
    this.recenterText();
  }

  static preload(loader: Loader, url: string): void {
    console.warn('[Generic Button] static preload is now deprecated and will be removed in future');
    loader.image(COMMON_KEY, url);
  }

  static unload(cache: Cache): void {
    console.warn('[Generic Button] static unload is now deprecated and will be removed in future');
    cache.removeImage(COMMON_KEY);
  }

  /** Without anyone who listens, a click does nothing at all. */
  async onClick(): Promise<void> {
    if (this._buttonEffectInProgress || !this.enabled || this.onClickedSignal.count === 0) return;
    this._clickSound?.play();
    this.setTint(this._downTint);
    this._buttonEffectInProgress = true;
    this.onClickedSignal.dispatch();
    try {
      await PromiseUtil.time(this.game, this._cooldownMS, this._shutdownSignal);
    } catch {
      return;
    }
    this._buttonEffectInProgress = false;
    this.setTint(this._upTint);
  }

  /** Takes clicks once it is fully shown. */
  async delayedFadeIn(delay: number): Promise<void> {
    this.alpha = 0;
    this.enabled = false;
    this.visible = true;
    const isDone = await this.fade(1, FADE_IN_MS, delay);
    if (isDone) this.enabled = true;
  }

  /** Takes clicks until it is gone. */
  async fadeOut(): Promise<void> {
    this.alpha = 1;
    const isDone = await this.fade(0, FADE_OUT_MS);
    if (!isDone) return;
    this.visible = false;
    this.enabled = false;
  }

  /** To be called when the text has changed. */
  recenterText(): void {
    this.text.x = this.image.centerX;
    this.text.y = this.image.centerY - this.image.height * 0.033;
    TextUtil.scaleDownTextToHeight(this.text, this.image.height * 0.9);
  }

  override destroy(): void {
    this.image.events.onRelease.removeAll();
    this.onClickedSignal.dispose();
    super.destroy();
    this._shutdownSignal = undefined;
  }

  private setTint(tint: number): void {
    this.image.tint = tint;
    this.text.tint = tint;
  }

  /** Takes the place of a fade under way. False when the screen was left meanwhile. */
  private async fade(alpha: number, duration: number, delay = 0): Promise<boolean> {
    this.fading?.stop();
    this.fading = this.game.tweens.to(this, { alpha }, { duration, delay, easing: Easing.Cubic.InOut });
    try {
      await PromiseUtil.tween2(this.fading, this._shutdownSignal);
      return true;
    } catch {
      return false;
    }
  }
}
