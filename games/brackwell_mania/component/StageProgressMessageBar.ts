import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { MessageBarWithContent } from 'games/brackwell_mania/component/MessageBar';
import { Game } from 'games/brackwell_mania/Game';

const STAGES_SHOWN = 3;
/** Between two stages, as a share of the screen's width. */
const STEP = 0.25;
/** Every later stage looks like the third. */
const LAST_ICON = 3;

/** Where the party stands among the stages: the one before, its own and the next, or the first three. */
export class StageProgressMessageBar extends Group {
  /** Stages count from 0, and from 1 for the party. */
  constructor(game: EngineGame, currentStage: number) {
    super(game);
    const strip = new Group(game, null);
    const first = Math.max(0, currentStage - 1);
    const stages = Array.from({ length: STAGES_SHOWN }, (_, index) => ({ stage: first + index, x: (index - 1) * STEP * game.width }));
    const icons = stages.map(({ stage, x }) => stageIcons(game, stage, currentStage, x));
    for (const { stage, x } of stages.slice(0, -1)) {
      const link = strip.add(new Sprite(game, x, icons[0][0].centerY, 'stageicon_connector_base'));
      link.anchor.set(0, 0.5);
      link.width = STEP * game.width;
      link.alpha = stage < currentStage ? 1 : 0.5;
    }
    for (const icon of icons.flat()) strip.add(icon);
    for (const { stage, x } of stages) {
      const number = stageNumber(game, stage, currentStage, x);
      if (stage > currentStage) strip.add(plateBehind(number));
      strip.add(number);
    }
    this.add(new MessageBarWithContent(game, strip));
  }
}

function stageIcons(game: EngineGame, stage: number, currentStage: number, x: number): Sprite[] {
  const keys = stage < currentStage ? [`stageicon_${Math.min(stage + 1, LAST_ICON)}`]
    : stage === currentStage ? ['stageicon_0', 'stageicon_highlighted'] : ['stageicon_0'];
  return keys.map((key) => {
    const icon = new Sprite(game, x, 0, key);
    icon.anchor.set(0.5, 0.9);
    scaleToBounds(icon, game.width * 0.2, game.height * 0.1);
    return icon;
  });
}

/** The colours of a stage to come can't be told from the bar's. */
function plateBehind(number: Text): Graphics {
  const { game, height, left, top, width } = number;
  // The line leaves room above and below its figures.
  const size = height * 0.66;
  const padding = height * 0.07;
  const plate = new Graphics(game);
  plate.beginFill(0xffffff);
  plate.roundRect(left - padding, top + height * 0.215, width + 2 * padding, size, size / 4);
  plate.endFill();
  return plate;
}

function stageNumber(game: EngineGame, stage: number, currentStage: number, x: number): Text {
  const fill = stage < currentStage ? Game.TEXT_COLOR_WHITE : stage === currentStage ? Game.TEXT_COLOR_YELLOW : Game.TEXT_COLOR_DISABLED;
  const number = new Text(game, x, 0, String(stage + 1), {
    fontFamily: Game.DEFAULT_FONT,
    fontSize: Game.FONT_SIZE_EXTRA_LARGE,
    fill,
    stroke: Game.TEXT_COLOR_BLUE,
    strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
  });
  number.anchor.set(0.5, 0.1);
  return number;
}
