import scenes from 'games/brackwell_mania/assets/json/cut-scenes.json' with { type: 'json' };

/** What screens are started with that show nothing by themselves. */
export const starts = { Cutscene: Object.keys(scenes).map((scene) => [scene]) };
