/*
 * Keeps the list of missions and decides which are open to the party. init builds them and fills
 * the free places; later, getNewMissions opens successors and addMissionPendingProgress notes what
 * was earned. Whether a mission is active or completed stands in the party's record, so the
 * filters here read it afresh on each call.
 */
import type { GameController } from 'games/kovarra/logic/GameController';
import { Mission, type MissionDefinition } from 'games/kovarra/logic/mission/Mission';

/** Chooses which missions are on offer, and hands them what the party earns. */
export class MissionManager {
  static readonly MAX_NUM_SIMULTANEOUS_MISSIONS = 2;

  /** By id. */
  missions: Mission[] = [];

  constructor(private readonly controller: GameController) {}

  init(definitions: readonly MissionDefinition[]): void {
    this.missions = [];
    // The id is the index; gaps between ids stay holes, which filter skips.
    for (const definition of definitions) this.missions[definition.id] = new Mission(definition, this.controller);
    this.getNewMissions(MissionManager.MAX_NUM_SIMULTANEOUS_MISSIONS - this.getActiveMissions().length);
  }

  getMissionById(id: number): Mission | undefined {
    return this.missions[id];
  }

  getNumMissionsCompleted(): number {
    return this.missions.filter((mission) => mission.hasBeenCompleted).length;
  }

  hasPendingMissionProgressToAward(): boolean {
    return this.getActiveMissions().some((mission) => mission.pendingProgress > 0);
  }

  getActiveMissions(): Mission[] {
    return this.missions.filter((mission) => mission.isActive);
  }

  /** Offers as many further missions as are wanted, at most two and only those that are due, and gives them. */
  getNewMissions(wanted: number): Mission[] {
    const isDue = (mission: Mission): boolean =>
      !mission.hasBeenCompleted && !mission.isActive && this.hasMetPrerequisites(mission.id);
    // The limit holds for one call and doesn't count missions already active, so a caller has to
    // ask for free places only.
    const count = Math.max(0, Math.min(wanted, MissionManager.MAX_NUM_SIMULTANEOUS_MISSIONS));
    const chosen = this.missions.filter(isDue).slice(0, count);
    for (const mission of chosen) mission.isActive = true;
    return chosen;
  }

  hasMetPrerequisites(id: number): boolean {
    // A prerequisite that isn't in the list counts as unmet, but the id itself must exist.
    return this.missions[id].prerequisites.every((other) => this.missions[other]?.hasBeenCompleted);
  }

  addMissionPendingProgress(type: string, amount: number): void {
    for (const mission of this.getActiveMissions()) if (mission.type === type) mission.pendingProgress += amount;
  }
}
