import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Game as EngineGame } from 'engine/Game';

const SHAPE = 2337 / 1080;
const PHONE_FONT_MODIFIER = 400;

/** Height of the screen that the launch panel is laid out for. On squarer screens all of it is shown smaller. */
export const panelHeight = ({ width, height }: EngineGame): number => Math.max(height, width * SHAPE);

/** Squarer screens have smaller texts already; together with the whole panel they would shrink twice. */
export const panelFontSize = (size: number): number => (size * TextUtil.fontSizeModifier) / PHONE_FONT_MODIFIER;

/** How large the panel is shown: 1 on phones. */
export const panelScale = (game: EngineGame): number => game.height / panelHeight(game);
