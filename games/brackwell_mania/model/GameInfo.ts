import type { BKMSaveState } from 'games/brackwell_mania/logic/BKMSaveState';

/** What a character says in the hub when its node reaches a level. */
export interface NodeUpgradeText {
  character: string;
  stringKey: string;
}

/** A game's node in the hub. */
export class NodeInfo {
  upgradeText: NodeUpgradeText[] = [];
  titleText: string[] = [];
  position = { x: 0, y: 0 };
  characterTag = '';
  nodeTags: string[] = [];
  boxTint = 0xffffff;
  upgradesSelf = true;
  visibleWhenLocked = true;

  get maxLevel(): number {
    return this.nodeTags.length;
  }

  parse(node: object): this {
    return takeKnown(this, node);
  }
}

/** A minigame's entry in `game-info.json`. What the file leaves out has its default here. */
export class GameInfo {
  stateName = '';
  node?: NodeInfo;
  introCutscenes: string[] = [];
  resultsCutscenes: string[] = [];
  quotaPerPerson = 0;
  titleCharacter = '';
  resultsCharacter = '';
  titleTextKey = '';
  titleCharacterKey = '';
  scoreIconTag = '';
  scoreboardLabelKey = '';
  minigameSettings: object = {};
  /** One for each stage. */
  difficultyLevels: object[] = [];

  constructor(private readonly record: () => BKMSaveState) {}

  /** Changes with each finished play; empty when there is none. */
  get introCutsceneName(): string {
    return this.sceneOf(this.introCutscenes);
  }

  get resultsCutsceneName(): string {
    return this.sceneOf(this.resultsCutscenes);
  }

  parse(entry: { node?: object }): this {
    const { node, ...others } = entry;
    takeKnown(this, others);
    if (node) this.node = new NodeInfo().parse(node);
    return this;
  }

  private sceneOf(scenes: readonly string[]): string {
    const { numPlays } = this.record().getMinigameSaveData(this.stateName);
    return scenes[numPlays % scenes.length] ?? '';
  }
}

function takeKnown<T extends object>(target: T, data: object): T {
  for (const [key, value] of Object.entries(data)) {
    if (Object.keys(target).includes(key) && value !== undefined && value !== null) Object.assign(target, { [key]: value });
  }
  return target;
}
