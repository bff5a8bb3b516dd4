/*
 * Shows a yes or no question on a panel that slides up from below the screen, over a shade that
 * catches touches meant for what lies beneath. The constructor lays everything out at its resting
 * place and then parks the panel under the bottom edge, which is also where `hide` leaves it, so
 * every showing starts alike. A pressed button dispatches its answer on the signal and does
 * nothing else; closing is left to the owner.
 */
import { bringIn, takeAway } from 'corvail-common/component/dialog/panel';
import { restWhereTapped } from 'corvail-common/component/dialog/restWhereTapped';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Button } from 'engine/display/Button';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { ribbonLabel } from 'games/zaffrins_flight/view/ribbonLabel';

const SHADE_COLOR = 0x031220;
/**
 * The opacity of the fill itself. The shade's alpha runs from 0 to 1 on top of it, so the screen
 * is never darkened fully.
 */
const SHADE_OPACITY = 0.7;
/**
 * Shared by the way in and the way out.
 */
const SLIDE = { duration: 500, easing: Easing.Sine.Out };
const FADE_MS = 350;
/** How far a button hangs over the panel's edge, as a part of its own width. */
const OVERHANG = 0.025;

/**
 * Asks a yes or no question over everything else. Its owner shows it, waits for the first answer and hides it again,
 * as often as needed.
 */
export class ConfirmDialog extends Group {
  static readonly ANIMATION_DURATION = SLIDE.duration;

  /** True from the confirm button on the right, false from the deny button on the left. */
  readonly clickedSignal = new EngineSignal<[isConfirmed: boolean]>();
  private readonly shade: Graphics;
  private readonly bgGroup: Group;
  private readonly bg: Sprite;
  private readonly descriptionText: Text;

  /** The texts are already localized. */
  constructor(
    game: EngineGame,
    titleText: string | null | undefined,
    descriptionText: string,
    confirmText: string,
    denyText: string,
    confirmIsPositive = true,
  ) {
    super(game, null);
    const { width, height } = game;
    this.shade = this.add(new Graphics(game));
    this.shade.beginFill(SHADE_COLOR, SHADE_OPACITY);
    this.shade.rect(0, 0, width, height);
    this.shade.endFill();
    this.shade.alpha = 0;

    this.bgGroup = this.add(new Group(game, null));
    const bg = (this.bg = this.bgGroup.add(new Sprite(game, width / 2, height / 2, 'dialog-bg')));
    bg.anchor.set(0.5);
    // Width and height are set separately, so the picture is stretched to the screen: 972 by 960
    // on 1080 by 1920.
    bg.width = width * 0.9;
    bg.height = height * 0.5;

    // An empty title counts as none. The description then starts a fifth down the panel, at 480 +
    // 192 = 672 on a 1920 high screen; otherwise it starts where the title ends.
    const title = titleText ? this.addTitle(titleText) : null;
    this.descriptionText = this.addDescription(title ? title.bottom : bg.top + bg.height * 0.2);
    this.setDescription(descriptionText);

    // Confirm is on the right. If it is the positive one, both pictures stand on the side they
    // weren't drawn for, which is why the same flag also serves as `mirrored`.
    const confirmButton = this.addButton(confirmIsPositive ? 'positive' : 'negative', confirmIsPositive, true);
    confirmButton.right = bg.right + confirmButton.width * OVERHANG;
    confirmButton.centerY = bg.top + bg.height * 0.8;
    this.addLabel(confirmText, confirmButton, 0.05);
    const denyButton = this.addButton(confirmIsPositive ? 'negative' : 'positive', confirmIsPositive, false);
    denyButton.left = bg.left - denyButton.width * OVERHANG;
    // Slightly lower than confirm: 85% against 80% of the panel's height, 48 pixels at a height of
    // 960.
    denyButton.centerY = bg.top + bg.height * 0.85;
    this.addLabel(denyText, denyButton, -0.05);

    // Comes after the layout, because the group's top depends on the children in it.
    this.bgGroup.top = height;
    this.bgGroup.alpha = 0;
    this.visible = false;
  }

  /** Shows itself and gives the first answer. `pauseMs`: as for `restWhereTapped`. */
  async ask(pauseMs?: number): Promise<boolean> {
    // Listening starts only once the dialog is ready, so a press during the slide can't be taken
    // for the answer.
    await this.show(pauseMs);
    return PromiseUtil.signal(this.clickedSignal);
  }

  /** Until its answers count. */
  async show(pauseMs?: number): Promise<void> {
    const { game, bgGroup } = this;
    // Before the first tween, so the page is out of reach from the moment the dialog is called.
    this.shade.inputEnabled = true;
    this.visible = true;
    game.tweens.to(bgGroup, { alpha: 1 }, { duration: FADE_MS });
    game.tweens.to(this.shade, { alpha: 1 }, { duration: ConfirmDialog.ANIMATION_DURATION });
    // The fades above run alongside unawaited; this slide decides when `show` completes.
    await bringIn(bgGroup, game.tweens.to(bgGroup, { centerY: game.height / 2 }, SLIDE));
    // Keeps a hand that was already tapping where a button arrives from answering by accident.
    restWhereTapped(this, pauseMs);
  }

  async hide(): Promise<void> {
    const { game, bgGroup } = this;
    game.tweens.to(bgGroup, { alpha: 0 }, { duration: FADE_MS });
    game.tweens.to(this.shade, { alpha: 0 }, { duration: FADE_MS });
    await takeAway(bgGroup, game.tweens.to(bgGroup, { top: game.height }, SLIDE));
    // The shade gives up its input only after the panel has left; earlier, a tap on the leaving
    // dialog would fall through to the page.
    this.visible = false;
    this.shade.inputEnabled = false;
  }

  setDescription(description: string): void {
    this.descriptionText.text = description;
    // Needs the new text in place, so it follows the assignment. The limit is 80% of the panel,
    // about 778 pixels of 972.
    TextUtil.evenOutLines(this.descriptionText, this.bg.width * 0.8);
  }

  override destroy(): void {
    this.clickedSignal.dispose();
    super.destroy();
  }

  private addTitle(text: string): Text {
    const { bg } = this;
    const title = this.bgGroup.add(new Text(this.game, bg.centerX, bg.top + bg.height * 0.13, text, {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: Game.FONT_SIZE_LARGE,
      fill: Game.TEXT_COLOR_RED,
    }));
    title.anchor.set(0.5, 0);
    return title;
  }

  private addDescription(top: number): Text {
    // Empty at first; the constructor fills it through `setDescription`, the same way as later
    // changes.
    const description = this.bgGroup.add(bookText(this.game, '', { size: 25, outlined: true }));
    description.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_SOFT);
    description.anchor.set(0.5, 0);
    description.x = this.bg.centerX;
    description.y = top;
    return description;
  }

  /** The positive picture is drawn for the left side and the negative one for the right: `mirrored` puts them opposite. */
  private addButton(kind: 'positive' | 'negative', mirrored: boolean, answer: boolean): Button {
    const button = this.bgGroup.add(new Button(this.game, 0, 0, `dialog-button-${kind}`));
    button.anchor.set(0.5);
    scaleToBounds(button, this.bg.width * 0.525, this.bg.height * 0.35);
    // Done after the fitting, so only the sign changes and the size stays. With the anchor in the
    // middle, the button flips on the spot.
    if (mirrored) button.scale.x *= -1;
    button.events.onPress.add(() => {
      this.game.sound.play('fk-sfx-ui-click');
      this.clickedSignal.dispatch(answer);
    });
    return button;
  }

  /** `shift` moves the label aside, by a part of the button's width. */
  private addLabel(text: string, button: Button, shift: number): void {
    // Added to the panel and not to the button, whose mirroring would turn the text around as
    // well. The button must already be in place, since the label takes its position from it.
    const label = this.bgGroup.add(ribbonLabel(this.game, text));
    label.x = button.centerX + button.width * shift;
    label.y = button.top + button.height * 0.425;
  }
}
