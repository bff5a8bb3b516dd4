/*
 * Darkens the hub except for one node and undoes it again. highlight() lifts the node into the
 * target layer and remembers it in the hub; endHighlight() reads that field and returns the node
 * to its stored place. The arrow is faded separately by fadeArrow().
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import type { HubNode } from 'games/brackwell_mania/component/HubNode';
import type { HubState } from 'games/brackwell_mania/state/HubState';

const DIM = { duration: 500, easing: Easing.Sine.In };
const LIGHT = { duration: 200, easing: Easing.Sine.In };
const ARROW_MS = 200;

/** Leaves light on one node only, and has an arrow point at it. */
export function highlight(hub: HubState, node: HubNode): Promise<void> {
  const { arrow, game, highlightTargetLayer, screenDimOverlay, spotlight, tweens } = hub;
  hub.highlightedNode = node;
  highlightTargetLayer.add(node);
  scaleToSingleBound(spotlight, node.width);
  spotlight.centerX = node.centerX;
  spotlight.bottom = node.bottom;

  // A node ending at 700 on a height of 1800 counts as high: the arrow starts at 700 below it,
  // turned round, and bounces up. With a spotlight 400 high it swings to 640.
  const isHigh = node.bottom < game.height / 2;
  scaleToSingleBound(arrow, spotlight.width * 0.4);
  arrow.angle = isHigh ? 180 : 0;
  arrow.x = spotlight.centerX;
  arrow.y = isHigh ? node.bottom : node.bottom - spotlight.height * 0.35;
  const bounce = spotlight.height * (isHigh ? -0.15 : 0.15);

  tweens.to(screenDimOverlay, { alpha: 1 }, DIM);
  tweens.to(spotlight, { alpha: 1 }, { ...LIGHT, delay: DIM.duration });
  const delay = DIM.duration + LIGHT.duration;
  tweens.to(arrow, { y: arrow.y + bounce }, { duration: 1000, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity, delay });
  // The arrow appears last: its fade starts after 500 + 200 ms, so the promise resolves about 900
  // ms in.
  return PromiseUtil.tween2(tweens.to(arrow, { alpha: 1 }, { duration: ARROW_MS, delay }));
}

export async function fadeArrow({ arrow, tweens }: HubState): Promise<void> {
  await PromiseUtil.tween2(tweens.to(arrow, { alpha: 0 }, { duration: ARROW_MS }));
  // With its bounce also a fade-in that an early tap has overtaken.
  tweens.stopAllOf(arrow);
}

/** Lights the floor again, and puts the node back into its place. */
export async function endHighlight(hub: HubState): Promise<void> {
  const { highlightedNode: node, nodeChildIndexes, nodeLayer, screenDimOverlay, spotlight, tweens } = hub;
  if (!node) return;
  // Cleared before the first await, so a second call during the fade returns at once.
  hub.highlightedNode = undefined;
  tweens.stopAllOf(screenDimOverlay);
  tweens.stopAllOf(spotlight);
  await PromiseUtil.tween2(tweens.to(spotlight, { alpha: 0 }, LIGHT));
  await PromiseUtil.tween2(tweens.to(screenDimOverlay, { alpha: 0 }, DIM));
  // The node goes back once the dimming is gone, at its stored index, which restores the drawing
  // order.
  nodeLayer.addAt(node, nodeChildIndexes.get(node.stateName) ?? 0);
}
