/*
 * Shows which stage has begun on a dimmed hub and holds the player there until a tap. Title and
 * progress bar slide in from above and below, stay for a while, and the OK button fades in. After
 * the tap the round is started in the GameController, and the pieces leave and are destroyed.
 */
import { whileOpen } from 'corvail-common/state/sequence';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { MessageBarWithHeader } from 'games/brackwell_mania/component/MessageBar';
import { StageProgressMessageBar } from 'games/brackwell_mania/component/StageProgressMessageBar';
import { TextArrowButton } from 'games/brackwell_mania/component/TextArrowButton';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { HubState } from 'games/brackwell_mania/state/HubState';

const ARRIVAL = { duration: 450, easing: Easing.Sine.InOut };
const DIM_MS = 200;
const READING_MS = 2500;
const DEPARTURE_MS = 300;

/** Announces the stage that has begun, until a tap. */
export async function announceStage(hub: HubState): Promise<void> {
  const { add, game, screenDimOverlay, shutdownSignal, sound, tweens } = hub;
  const { width, height } = game;
  const phrases = LocalizationManager.Instance;
  const stage = GameController.Instance.state.forcedProgressionRound;

  const okButton = add.existing(new TextArrowButton(game, phrases.text('common.ok')));
  okButton.x = width / 2;
  okButton.y = height * 0.9;
  okButton.alpha = 0;
  okButton.startPulse();
  // stage counts from 0, the shown number from 1: stage 1 takes the second pair of phrases with
  // stage_num 2.
  const [title, subtitle] = stage === 0
    ? ['forced_progression.stage_title_1', 'forced_progression.stage_subtitle_1']
    : ['forced_progression.stage_title_n', 'forced_progression.stage_subtitle_n'];
  const message = add.existing(new MessageBarWithHeader(
    game, phrases.text(title), phrases.textWithReplacements(subtitle, { stage_num: stage + 1 }),
  ));
  message.bottom = 0;
  const stages = add.existing(new StageProgressMessageBar(game, stage));
  stages.top = height;

  tweens.to(screenDimOverlay, { alpha: 1 }, { duration: DIM_MS });
  tweens.to(message, { centerY: height * 0.25 }, ARRIVAL);
  // Both bars take 450 ms, so waiting for one covers the other.
  await PromiseUtil.tween2(tweens.to(stages, { centerY: height * 0.65 }, ARRIVAL), shutdownSignal);
  await PromiseUtil.time(game, READING_MS, shutdownSignal);
  await PromiseUtil.tween2(tweens.to(okButton, { alpha: 1 }, { duration: DEPARTURE_MS }), shutdownSignal);
  // Listened for on the whole game, not on the button, and not before 450 + 2500 + 300 ms: an
  // earlier tap has no effect here.
  await PromiseUtil.signal(game.input.onPress, shutdownSignal);
  sound.play('snd_ui_click');
  GameController.Instance.startForcedProgressionRound(stage);

  const slide = { duration: DEPARTURE_MS, easing: Easing.Sine.InOut };
  tweens.to(screenDimOverlay, { alpha: 0 }, { duration: DEPARTURE_MS });
  tweens.to(message, { bottom: 0 }, slide);
  tweens.to(stages, { top: height }, slide);
  // The pieces must be out of sight before they are destroyed; the departures last the same 300
  // ms, so one wait is enough.
  await whileOpen(hub, PromiseUtil.tween2(tweens.to(okButton, { alpha: 0 }, { duration: DEPARTURE_MS }), shutdownSignal));
  for (const piece of [okButton, message, stages]) piece.destroy();
}
