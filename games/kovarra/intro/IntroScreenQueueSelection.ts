/*
 * Asks which queue the party stands in and stores the answer. The constructor builds a panel for
 * each queue, made of a picture and a labelled button in one group, and two hidden dialogs. show()
 * makes the panels listen and pulse. A press runs onInput(), which asks for confirmation, warns of
 * stairs for the primary queue, stores the choice and then dispatches onButtonClickedSignal. The
 * arrays follow the order of QUEUES, and the Queue values serve as indices into them.
 */
import { restWhereTapped } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import { TwoTextDialog } from 'games/kovarra/component/dialog/TwoTextDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { Queue } from 'games/kovarra/model/SpaceSaveState';

/** By `Queue`: where each panel stands, as a share of the screen's height, and what reports call its queue. */
const QUEUES = [
  { queue: Queue.PRIMARY, key: 'queue-1', y: 0.39, name: 'QueueA', action: 'Declare_LineA' },
  { queue: Queue.SECONDARY, key: 'queue-2', y: 0.77, name: 'QueueB', action: 'Declare_LineB' },
] as const;
/** The panels must not touch on low screens. */
const TALLEST_PANEL = 0.37;
const PULSE = { duration: 2000, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity };

/** The party says which of the resort's two queues it stands in. */
export class IntroScreenQueueSelection extends CutsceneScreen {
  readonly queues: readonly Sprite[];
  readonly groups: readonly Group[];
  readonly buttons: readonly ArrowButton[];
  readonly confirmDialog: ConfirmDialog;
  readonly watchTheStairsDialog: TwoTextDialog;

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const title = this.addPhrase('intro.queue_title', Game.FONT_STYLE_TITLE);
    TextUtil.evenOutLines(title, width * 0.9);
    title.x = width / 2;
    title.centerY = height * 0.1;

    this.groups = QUEUES.map(({ y }) => {
      // The group's origin is the middle of its panel, so the pulse shrinks picture and label
      // together towards that point.
      const group = new Group(game, this);
      group.x = width / 2;
      group.y = height * y;
      return group;
    });
    this.queues = QUEUES.map(({ key, queue }) => {
      // Indexing by queue works only while each Queue value equals its entry's position in QUEUES,
      // so a new or moved entry must keep the two in step.
      const picture = this.groups[queue].add(new Sprite(game, 0, 0, key));
      picture.anchor.set(0.5);
      picture.inputEnabled = true;
      // At a height of 1000 the panels are centred on 390 and 770 and may be 370 tall, so the
      // upper one ends by 575 and the lower one starts at 585 or below.
      scaleToBounds(picture, width, height * TALLEST_PANEL);
      return picture;
    });
    this.buttons = QUEUES.map(({ key, queue }) => {
      const picture = this.queues[queue];
      // The whole panel is pressed, also through its label.
      const label = new Group(game, this.groups[queue]);
      label.ignoresInput = true;
      // In proportion to the ring: the button gets small, and its name has to be read by all.
      const button = label.add(new ArrowButton(game, `intro.${key}`, true, width * 0.08, true));
      scaleToBounds(button, picture.width * 0.8, picture.height * 0.15);
      button.right = picture.right - picture.width * 0.16;
      button.bottom = picture.bottom - picture.height * 0.18;
      return button;
    });

    const phrases = LocalizationManager.Instance;
    const [question, yes, no] = ['queue_dialog', 'queue_yes', 'queue_no'].map((key) => phrases.text(`intro.${key}`));
    this.confirmDialog = this.add(new ConfirmDialog(game, question, yes.toUpperCase(), no.toUpperCase(), undefined));
    const [heading, advice] = ['title', 'body'].map((key) => phrases.text(`watch_the_stairs.${key}`));
    this.watchTheStairsDialog = this.add(new TwoTextDialog(game, heading, advice, 'buttons.continue', undefined));
    // Both dialogs stay hidden until onInput() needs them.
    this.confirmDialog.visible = this.watchTheStairsDialog.visible = false;
    this.left = width;
  }

  override async show(): Promise<void> {
    await super.show();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/declare', 'QueueSelect');
    // Clears the listeners of an earlier show(), or one press would run onInput() more than once.
    this.resetQueuePanels();
    for (const { queue } of QUEUES) this.queues[queue].events.onPress.add(() => void this.onInput(queue));
    restWhereTapped(this);
    await Promise.all(this.buttons.map((button) => button.show()));
    // Begins only when both buttons are in. The tween acts on the group's scale, the same object
    // that resetQueuePanels() stops it by.
    for (const group of this.groups) this.game.tweens.to(group.scale, { x: 0.97, y: 0.97 }, PULSE);
  }

  /** From a press on a panel to the party's word on it. */
  async onInput(queueType: Queue): Promise<void> {
    const analytics = KVAnalyticsManager.Instance;
    const controller = GameController.Instance;
    const { name, action } = QUEUES[queueType];
    this.game.sound.play('cta-button');
    analytics.trackAction(action, 'QueueSelect', name, '');
    const isSure = await this.confirm();
    analytics.trackAction(isSure ? 'Declare_Yes' : 'Declare_No', 'QueueSelect', isSure ? 'Yes' : 'No', name);
    // After a no the listeners are still in place, so the party can press either panel again.
    if (!isSure) return;
    if (queueType === Queue.PRIMARY) await this.warnOfStairs();
    this.resetQueuePanels();
    // Set after the stairs warning is dismissed and before the dispatch, so that whoever hears the
    // signal finds the queue in the state.
    controller.state.queueType = queueType;
    controller.setAnalyticsQueueType(queueType);
    this.onButtonClickedSignal.dispatch();
  }

  /** The panels rest, and hear nothing. */
  resetQueuePanels(): void {
    for (const picture of this.queues) picture.events.onPress.removeAll();
    for (const { scale } of this.groups) {
      // The pulse repeats without end, so it has to stop first, or it would write over the scale
      // set next.
      this.game.tweens.stopAllOf(scale);
      scale.set(1);
    }
  }

  private async confirm(): Promise<boolean> {
    const { confirmDialog, game } = this;
    await confirmDialog.show();
    // The signal carries the answer, true for yes, and onInput() branches on it.
    const isSure = await PromiseUtil.signal(confirmDialog.onButtonClickedSignal);
    game.sound.play('cta-button');
    // Waits until the dialog has gone, so that the stairs warning does not open while it is still
    // leaving.
    await confirmDialog.hide();
    return isSure;
  }

  private async warnOfStairs(): Promise<void> {
    const { watchTheStairsDialog } = this;
    await watchTheStairsDialog.show();
    await PromiseUtil.signal(watchTheStairsDialog.onButtonClickedSignal);
    await watchTheStairsDialog.hide();
  }
}
