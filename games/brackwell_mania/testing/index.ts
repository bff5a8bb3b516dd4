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

const REPORTS = ['analyticsStateLog', 'analyticsActionObjectLog', 'analyticsTimedActionStart', 'analyticsTimedActionEnd'] as const;

export interface Report {
  /** Without what all paths begin with. */
  name: string;
  /** Those that don't go with every report. */
  fields: Readonly<Record<string, unknown>>;
}

/** What the host was told of the visit since the last call. */
export function reportsOf({ host }: Launch): Report[] {
  const { baseData } = BKMAnalyticsManager.Instance;
  const calls = REPORTS.flatMap((operation) => {
    const { calls, invocationCallOrder } = host[operation].mock;
    return calls.map(([path, data = {}], index) => {
      const name = `${operation === 'analyticsTimedActionEnd' ? 'end of ' : ''}${String(path).replace('content/game/inqueue/', '')}`;
      const fields = Object.fromEntries(Object.entries(data).filter(([key]) => !(key in baseData)));
      return { name, fields, order: invocationCallOrder[index] };
    });
  });
  for (const operation of REPORTS) host[operation].mockClear();
  return calls.sort((one, other) => one.order - other.order);
}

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
  const reports = (): string[] => reportsOf(launched).map(({ name }) => name).filter((name) => !name.startsWith('end of'));
  reports();
  return { ...launched, controller, table, granted, reports };
}
