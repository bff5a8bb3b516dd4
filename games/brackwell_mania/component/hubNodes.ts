/*
 * Ties each minigame of the hub to its pictures, its state and its place on the screen. The
 * classes only hand fixed values to one of two bases, and HUB_NODES lists their constructors by
 * state name, so that a hub can build them all with nothing but the game. The state a class passes
 * on must be the one it is listed under.
 */
import type { Game } from 'engine/Game';
import { BasicHubNode, type HubNode, StaticHubNode } from 'games/brackwell_mania/component/HubNode';
import { StateNames, type ByMinigame } from 'games/brackwell_mania/StateNames';

export class CorlinHubNode extends BasicHubNode {
  constructor(game: Game) {
    super(game, 'node-char-corlin', 'node-corlin', StateNames.GAME_CORLIN_LASSO, 0xffdc4d);
  }
}

/**
 * The pictures go by another name than the state here, so their keys can't be worked out from the
 * state name.
 */
export class HurlwingsHubNode extends BasicHubNode {
  constructor(game: Game) {
    super(game, 'node-char-zorbo', 'node-zorbo', StateNames.GAME_HURLWINGS, 0x5d49cf);
  }
}

/**
 * The first key is the character's picture, the second that of the playset, whose frame follows
 * the level: 0 once it is open, 2 at level 3.
 */
export class KommoHubNode extends BasicHubNode {
  constructor(game: Game) {
    super(game, 'node-char-kommo', 'node-kommo', StateNames.GAME_KOMMO, 0x3b8948);
  }
}

export class PorcellHubNode extends BasicHubNode {
  constructor(game: Game) {
    super(game, 'node-char-porcell', 'node-porcell', StateNames.GAME_PORCELL, 0xff90a6);
  }
}

/**
 * Passes null where its siblings name a character's picture.
 */
export class VolcanoHubNode extends BasicHubNode {
  constructor(game: Game) {
    super(game, null, 'node-tavvi', StateNames.GAME_TAVVI, 0x69bdff);
  }
}

export class DressUpHubNode extends StaticHubNode {
  constructor(game: Game) {
    super(game, 'node-grumbo', StateNames.GAME_DRESS_UP, 0x7dbc1f);
  }
}

/**
 * The static base takes a single picture key, and that picture stays at frame 0 even if the target
 * level is set above the visual one.
 */
export class DrawingHubNode extends StaticHubNode {
  constructor(game: Game) {
    super(game, 'node-maribet', StateNames.GAME_DRAWING, 0xbe0013);
  }
}

/** From back to front, each with its place in shares of the screen. */
export const HUB_NODES: ByMinigame<{ Node: new (game: Game) => HubNode; x: number; y: number }> = {
  [StateNames.GAME_CORLIN_LASSO]: { Node: CorlinHubNode, x: 0.5, y: 0.35 },
  [StateNames.GAME_HURLWINGS]: { Node: HurlwingsHubNode, x: 0.78, y: 0.5 },
  [StateNames.GAME_KOMMO]: { Node: KommoHubNode, x: 0.27, y: 0.5 },
  [StateNames.GAME_PORCELL]: { Node: PorcellHubNode, x: 0.28, y: 0.72 },
  [StateNames.GAME_TAVVI]: { Node: VolcanoHubNode, x: 0.74, y: 0.72 },
  [StateNames.GAME_DRESS_UP]: { Node: DressUpHubNode, x: 0.67, y: 0.91 },
  [StateNames.GAME_DRAWING]: { Node: DrawingHubNode, x: 0.33, y: 0.91 },
};
