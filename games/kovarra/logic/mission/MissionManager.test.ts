/*
 * Plays the mission manager through with the real mission list: which missions are offered and
 * when, how pending progress turns into credit, and how each mission reads in words. Every case
 * seats a party, with a stored record where it matters, and works on the missions that its
 * controller holds.
 */
import { expect, it } from 'vitest';
import missions from 'games/kovarra/assets/json/mission-config.json';
import { MissionType } from 'games/kovarra/logic/mission/Mission';
import { seatParty } from 'games/kovarra/testing';

const offered = ({ missionManager }: Awaited<ReturnType<typeof seatParty>>['controller']): number[] =>
  missionManager.getActiveMissions().map(({ id }) => id);

it('offers two missions at a time, each after those it builds on', async () => {
  const { controller } = await seatParty();
  const { missionManager } = controller;
  const complete = (id: number): void => {
    const mission = missionManager.getMissionById(id)!;
    mission.pendingProgress = mission.target;
    mission.awardPendingProgress();
    expect(mission.hasBeenCompleted).toBe(true);
    // awardPendingProgress only marks the mission as completed; it stays among the active ones
    // until this.
    mission.isActive = false;
    expect(mission.progress).toBe(mission.target);
  };
  expect(offered(controller)).toEqual([0, 1]);
  expect(missionManager.getNewMissions(0)).toEqual([]);
  const followers: number[][] = [];
  // Each step asks for one successor: 0 brings 2, 1 brings 3, and so on, until 4 and 6 find none
  // left to offer.
  for (const id of [0, 1, 2, 3, 5, 4, 6]) {
    complete(id);
    followers.push(missionManager.getNewMissions(1).map((mission) => mission.id));
  }
  expect(followers).toEqual([[2], [3], [5], [4], [6], [], []]);
  expect(missionManager.getNumMissionsCompleted()).toBe(7);
});

it('tops up what a stored game has on offer', async () => {
  // One mission is stored as active, so one place of two is free and goes to 0, the lowest id that
  // is due.
  const { controller } = await seatParty({ _missionProgressData: [{ id: 1, progress: 2, pendingProgress: 1, isActive: true, hasBeenCompleted: false }] });
  expect(offered(controller)).toEqual([0, 1]);
  expect(controller.missionManager.hasPendingMissionProgressToAward()).toBe(true);
  controller.missionManager.getMissionById(1)!.isActive = false;
  expect(controller.missionManager.hasPendingMissionProgressToAward()).toBe(false);
});

it('counts parts that were gathered before, and credits progress only when it is shown', async () => {
  const { controller } = await seatParty({ _shipBaseParts: 4, _shipPendingBaseParts: 2, _shipPendingBonusParts: 1 });
  const mission = controller.missionManager.getMissionById(2)!;
  mission.isActive = true;
  // The mission began with 4 + 2 + 1 = 7 parts, pending ones included. These 5 wait apart until
  // they are awarded and make 12 of 25; the race win belongs to another type of mission and
  // changes nothing here.
  controller.missionManager.addMissionPendingProgress(MissionType.PARTS_GATHERED, 5);
  controller.missionManager.addMissionPendingProgress(MissionType.RACE_WIN, 1);
  expect([mission.progressProportion, mission.pendingProgressProportion]).toEqual([7 / 25, 5 / 25]);
  mission.awardPendingProgress();
  expect([mission.progress, mission.pendingProgress, mission.hasBeenCompleted]).toEqual([12, 0, false]);
});

it('says what to do and what it brings', async () => {
  const { controller } = await seatParty();
  const texts = missions.map(({ id }) => {
    // A type or reward that Mission doesn't know would leave its part of the line blank.
    const { title, description, rewardDescription } = controller.missionManager.getMissionById(id)!;
    return [title, description, rewardDescription].join(' | ');
  });
  expect(texts).toEqual([
    'Ready Rocket for Race | Collect 2 ship upgrades | +1 Ship Upgrade',
    'Ready Crew for Race | Complete 3 training exercises | Zentaro Unlocked',
    'Deep Space Rocket | Collect 25 ship upgrades | +1 Ship Upgrade',
    'Enter Zentaro | Participate in a Zentaro | +1 Ship Upgrade',
    'Win Zentaro | Place 1st in a Zentaro | +1 Ship Upgrade',
    'Interstellar Rocket | Collect 40 ship upgrades | +1 Ship Upgrade',
    'Intergalactic Rocket | Collect 60 ship upgrades | +1 Ship Upgrade',
  ]);
});
