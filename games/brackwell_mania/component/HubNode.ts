import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { MAX_NODE_LEVEL, NODE_LEVELS } from 'games/brackwell_mania/logic/nodeLevels';
import type { NodeUpgradeText } from 'games/brackwell_mania/model/GameInfo';

const UNBOXING_FRAMES_PER_SECOND = 12;

/**
 * A game's playset on the hub's floor; its place is where the playset stands. The record says how far it is assembled:
 * the target level is earned, the visual level is what the party has been shown.
 */
export abstract class HubNode extends Group {
  static readonly MAX_NODE_LEVEL = MAX_NODE_LEVEL;

  readonly maxLevel: number;
  /** While it was built locked and hasn't been opened. */
  private box?: Sprite;
  private readonly contents: Sprite[] = [];

  /** `stateName`: the key of the game's screen. */
  constructor(game: Game, readonly stateName: string) {
    super(game, null);
    this.maxLevel = NODE_LEVELS[stateName];
  }

  get visualLevel(): number {
    return GameController.Instance.state.getGameVisualLevel(this.stateName);
  }

  get targetLevel(): number {
    return GameController.Instance.state.getGameTargetLevel(this.stateName);
  }

  get shouldUpgrade(): boolean {
    return this.targetLevel > this.visualLevel && this.visualLevel < this.maxLevel;
  }

  get isViewUnlocked(): boolean {
    return this.visualLevel > 0;
  }

  /** Who speaks when the node leaves its present level. */
  get speakingCharacter(): string {
    return this.upgradeText?.character ?? '';
  }

  get characterText(): string {
    const key = this.upgradeText?.stringKey;
    return key ? LocalizationManager.Instance.text(key) : '';
  }

  /** Opens the box. Only for a node that was built locked. */
  async unlock(): Promise<void> {
    const { box } = this;
    if (box) {
      await PromiseUtil.animation(box.play('unbox'));
      this.box = undefined;
      box.destroy();
    }
    for (const part of this.contents) part.alpha = 1;
    this.raiseVisualLevel();
  }

  /** Shows the next step of assembly. */
  async upgradeOne(): Promise<void> {
    this.raiseVisualLevel();
  }

  protected raiseVisualLevel(): void {
    GameController.Instance.state.incrementGameVisualLevel(this.stateName);
  }

  protected addPart(key: string, frame = 0): Sprite {
    const part = this.add(new Sprite(this.game, 0, 0, key, frame));
    part.anchor.set(0.5, 1);
    this.contents.push(part);
    return part;
  }

  /** Puts the closed box in place of what the node shows, if the game is still locked. */
  protected boxUp(tint: number, width: number): void {
    if (this.isViewUnlocked) return;
    for (const part of this.contents) part.alpha = 0;
    const box = (this.box = this.add(new Sprite(this.game, 0, 0, 'node-box')));
    box.anchor.set(0.5, 1);
    box.tint = tint;
    scaleToSingleBound(box, width);
    box.animations.add('unbox', null, UNBOXING_FRAMES_PER_SECOND);
  }

  private get upgradeText(): NodeUpgradeText | undefined {
    const level = Math.min(Math.max(this.visualLevel, 0), this.maxLevel);
    return GameController.Instance.gameInfo.get(this.stateName)?.node?.upgradeText[level];
  }
}

/** Grows in three steps: the art has a frame for each. */
export class BasicHubNode extends HubNode {
  private readonly art: Sprite;

  /** Without a character's key nobody stands before the playset. */
  constructor(game: Game, characterKey: string | null, nodeKey: string, stateName: string, boxTint: number) {
    super(game, stateName);
    this.art = this.addPart(nodeKey, this.frameFor(this.visualLevel));
    if (characterKey) this.addPart(characterKey);
    this.boxUp(boxTint, this.art.width);
  }

  override async upgradeOne(): Promise<void> {
    this.art.frame = this.frameFor(this.visualLevel + 1);
    this.raiseVisualLevel();
  }

  private frameFor(level: number): number {
    return Math.max(0, Math.min(this.maxLevel, level) - 1);
  }
}

/** Is complete once its box is open. */
export class StaticHubNode extends HubNode {
  constructor(game: Game, key: string, stateName: string, boxTint: number) {
    super(game, stateName);
    this.boxUp(boxTint, this.addPart(key).width * 0.8);
  }
}
