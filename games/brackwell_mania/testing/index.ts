import { launch, reach, type Launch as AnyLaunch, type LaunchOptions } from 'corvail-common/testing/launch';
import { Game } from 'games/brackwell_mania/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
// Its code is there when a launch asks for it, so that the first step shows it.
import 'games/brackwell_mania/state/LoadingState';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

export { reach } from 'corvail-common/testing/launch';
export { onScreen, tapOn } from 'corvail-common/testing/screen';

/** A toy game that was launched without a page, on its own data. The test moves its clock. */
export type Launch = AnyLaunch<Game>;

export function launchToys(options?: LaunchOptions): Launch {
  for (const Single of [GameController, BrackwellConfig, BKMAnalyticsManager]) Reflect.set(Single, 'instance', undefined);
  return launch(Game, 'brackwell_mania', options);
}

export interface Party extends Launch {
  controller: GameController;
  /** An empty screen, for rules and for pieces that are built one by one. */
  table: BrackwellBaseState;
  /** The achievements granted so far, without their prefix. */
  granted(): string[];
  /** What the host was told of the visit since the last call, in short. */
  reports(): string[];
}

const REPORTS = ['analyticsStateLog', 'analyticsActionObjectLog', 'analyticsTimedActionStart'] as const;

class Table extends BrackwellBaseState {}

/** A party that is ready to play, on an empty screen. */
export async function seatParty(options: LaunchOptions = {}): Promise<Party> {
  const launched = launchToys({ ...options, state: 'Table' });
  const { game, host } = launched;
  game.state.add('Table', Table);
  const table = await reach<BrackwellBaseState>(game, 'Table');
  void table.dismissOverlay(0, 0);
  const controller = GameController.Instance;
  const granted = (): string[] => host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id).replace(/^brackwellMania...-/, ''));
  for (const operation of REPORTS) host[operation].mockClear();
  const reports = (): string[] => {
    const calls = REPORTS.flatMap((name) => host[name].mock.calls.map(([path], index) => ({ path: String(path), order: host[name].mock.invocationCallOrder[index] })));
    for (const name of REPORTS) host[name].mockClear();
    return calls.sort((a, b) => a.order - b.order).map(({ path }) => path.replace('content/game/inqueue/', ''));
  };
  return { ...launched, controller, table, granted, reports };
}
