import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { launch, reach, type Launch as AnyLaunch, type LaunchOptions } from 'corvail-common/testing/launch';
import missions from 'games/kovarra/assets/json/mission-config.json';
import phrases from 'games/kovarra/assets/lang/strings.json';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { MapController } from 'games/kovarra/logic/MapController';
import type { SpaceSaveState } from 'games/kovarra/model/SpaceSaveState';
// Its code is there when a launch asks for it, so that the first step shows it.
import 'games/kovarra/state/LoadingState';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

export { reach } from 'corvail-common/testing/launch';
export { onScreen, tapOn } from 'corvail-common/testing/screen';

/** A space game that was launched without a page, on its own data. The test moves its clock. */
export type Launch = AnyLaunch<Game>;

export function launchKovarra(options?: LaunchOptions): Launch {
  for (const Single of [GameController, KovarraConfig, KVAnalyticsManager, MapController]) Reflect.set(Single, 'instance', undefined);
  return launch(Game, 'kovarra', options);
}

export interface Party extends Launch {
  controller: GameController;
  state: SpaceSaveState;
  /** An empty screen, for rules and for pieces that are built one by one. */
  table: SpaceBaseState;
  /** The achievements granted so far, without their prefix. */
  granted(): string[];
}

/** A party that is ready to play, with its first missions, on an empty screen. */
export async function seatParty(saved: object = {}, names: readonly string[] = ['Ada', 'Bo']): Promise<Party> {
  const launched = launchKovarra();
  const { game, host } = launched;
  const controller = GameController.Instance;
  const state = controller.state.parse(saved);
  KVAnalyticsManager.Instance.record = state;
  LocalizationManager.Instance.init('en', phrases);
  controller.calculateDefaultTextSizes(game.width, game.height);
  controller.players = names.map((name) => ({ name, type: 'TYPE_PRIMARY', identifier: name, relayPossibleGames: [] }));
  controller.achievementManager.initialise(controller.players, 'space');
  controller.missionManager.init(missions);
  game.state.add('Table', SpaceBaseState);
  game.state.start('Table');
  const table = await reach<SpaceBaseState>(game, 'Table');
  void table.dismissOverlay(0, 0);
  const granted = (): string[] => host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id).replace('space-', ''));
  return { ...launched, controller, state, table, granted };
}
