/*
 * Tells one player the assigned role: name, promotion, role and description below each other, with
 * NEXT at the bottom. The name is used as given, while the role comes as two phrase keys. Showing
 * the page starts a timing and hiding it ends that timing.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { OutroPage } from 'games/kovarra/component/outro/OutroPage';
import { Game } from 'games/kovarra/Game';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

/**
 * Start and end must use the same key to belong together.
 */
const TIMING = 'Zentaro:Mini:RoleAssignment';
const REPORT_DATA = { [KVAnalyticsManager.GAME_NAME_MINI]: 'RoleAssignment' };

/** One player is promoted. */
export class OutroRoleAssignment extends OutroPage {
  constructor(game: EngineGame, playerName: string, roleNameKey: string, roleDescriptionKey: string) {
    super(game);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    const fill = Game.FONT_COLOUR_BLUE;
    // Added first because the description's place depends on this edge.
    const nextTop = this.addNext();
    const player = this.addLine(playerName, 0.15, { fill, fontSize: 110 });
    player.top = height * 0.1;
    const promotion = this.addLine(phrases.text('outro.you_have_been_assigned'), 0.2, { fontSize: 70 });
    promotion.top = player.bottom + height * 0.05;
    const role = this.addLine(phrases.text(roleNameKey), 0.2, { fill, fontSize: 100 });
    role.top = promotion.bottom + height * 0.015;
    const description = this.addLine(phrases.text(roleDescriptionKey), 0.2, { fontSize: 70 });
    // Slightly above the middle of the free space: with the role ending at 500 and the button
    // starting at 850, the centre is 640.
    description.centerY = role.bottom + (nextTop - role.bottom) * 0.4;
    this.left = width;
  }

  override async show(): Promise<void> {
    const analytics = KVAnalyticsManager.Instance;
    analytics.trackState('content/game/inqueue/minigame', 'RoleAssignmentGame', REPORT_DATA);
    analytics.startTiming(TIMING, REPORT_DATA);
    await super.show();
  }

  override async hide(): Promise<void> {
    // Not awaited, so the page leaves without waiting for the report.
    void KVAnalyticsManager.Instance.endTiming(TIMING, 'RoleAssignment', 'Game', '', REPORT_DATA);
    await super.hide();
  }
}
