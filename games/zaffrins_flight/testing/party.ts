import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { State } from 'engine/State';
import phrases from 'games/zaffrins_flight/assets/lang/en.json';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ZaffrinSaveState } from 'games/zaffrins_flight/model/ZaffrinSaveState';
import { launchBook, type Launch } from 'games/zaffrins_flight/testing';

export interface Party extends Launch {
  controller: GameController;
  state: ZaffrinSaveState;
  /** The achievements granted so far, without their prefix. */
  granted(): string[];
}

/** A party that sits over the book while nothing is loaded or shown yet: for rules, and for pages built one by one. */
export function seatParty(saved: object = {}, names: readonly string[] = ['Ada', 'Bo']): Party {
  const launch = launchBook();
  launch.game.state.add('Table', State);
  launch.game.state.start('Table');
  launch.game.step();
  LocalizationManager.Instance.init('en', phrases);
  const controller = GameController.Instance;
  const state = (controller.state = FKAnalyticsManager.Instance.record = new ZaffrinSaveState().parse(saved));
  controller.players = names.map((name) => ({ name, type: 'TYPE_PRIMARY', identifier: name }));
  controller.achievementManager.initialise(controller.players, 'book');
  const granted = () => launch.host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id).replace('book-', ''));
  return { ...launch, controller, state, granted };
}
