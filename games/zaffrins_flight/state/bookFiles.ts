/*
 * Holds tables that map each picture's cache key to a function that queues its file, and exports
 * one function per stage of loading: the opening, the first page, all pages and the hunt. These
 * functions only fill the queue; the caller starts the loader. Pictures go through queue(), which
 * passes over those in the cache, so tables may overlap and stages may be queued again. Fonts and
 * sounds do not go through it. The choice of tables depends on the save state, the park and the
 * debug setting, so GameController and ZaffrinConfig must be filled before the stages that read
 * them.
 */
import { Park } from 'corvail-common/enum/Park';
import type { Game } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { SprellsTrinketsParkData } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { LANTERN_TRINKET } from 'games/zaffrins_flight/model/ZaffrinSaveState';

/**
 * The key is handed in late, from the table entry, so the helpers below need only the file's path
 * and one entry can serve under several tables.
 */
type Queue = (load: Loader, key: string) => void;

/**
 * The entry 'cover' with 'common/cover.jpg' becomes load.image('cover',
 * 'assets/common/cover.jpg').
 */
const image = (file: string): Queue => (load, key) => load.image(key, `assets/${file}`);
/**
 * Width and height are those of one frame, not of the whole picture. The count may be left out, as
 * for 'button-large', and is then passed on as undefined.
 */
const sheet = (file: string, width: number, height: number, count?: number): Queue =>
  (load, key) => load.sheet(key, `assets/${file}`, width, height, count);
/**
 * One name stands for two files: 'common/button/numbers' gives numbers.png and numbers.json in
 * that folder.
 */
const atlas = (name: string): Queue => (load, key) => load.atlas(key, `assets/${name}.png`, `assets/${name}.json`);
/**
 * The key is also the file's name, so a trinket named in the JSON data needs a picture of the same
 * name. Each holds two frames.
 */
const trinket = (key: string): Queue => sheet(`trinkets/${key}.png`, 444, 363, 2);

/**
 * Object.entries() keeps the order in which such keys are written, so the order within a table is
 * the order of queueing.
 */
type Pictures = Readonly<Record<string, Queue>>;

/** What shows while the book opens, or is built by then, whichever page comes first. */
const OPENING: Pictures = {
  'cover': image('common/cover.jpg'),
  'room-background': image('common/room_intro.jpg'),
  'page-with-border': image('common/page.jpg'),
  'page-bend': image('common/page_bend.png'),
  'page-fake-corner': image('common/fake_corner.png'),
  'page-corner': image('common/corner.png'),
  'header-graphic': image('common/header_graphic.png'),
  'dialog-bg': image('common/dialog/dialog_bg.png'),
  'dialog-button-negative': image('common/button/dialog-button-negative.png'),
  'dialog-button-positive': image('common/button/dialog-button-positive.png'),
  'button-corner-red': image('common/button/button_corner_red.png'),
  'button-corner-green': image('common/button/button_corner_green.png'),
  'button-corner-shadow': image('common/button/button_cornershadow.png'),
  'button-icon-quit': image('common/button/icon_quit.png'),
  'button-icon-sprell': image('common/button/icon_sprell.png'),
  'button-icon-arrow': image('common/button/tab_arrow.png'),
  'button-pagination-arrow': image('common/button/pagination_arrow.png'),
  'sprells_trinkets_bottom_banner': image('common/trinkets_bottom_banner.png'),
};
const WELCOME: Pictures = { pic_oddmere: image('pictures/oddmere.png') };
const RESUME: Pictures = {
  ...WELCOME,
  'outro_background': image('pictures/outro_background.png'),
  'button-large': sheet('common/button/button_large.png', 949, 171),
};
/**
 * Kept out of the other tables, so that these are fetched only where they are asked for.
 */
const DEBUG: Pictures = {
  'plus': image('common/plus.png'),
  'button-basic': sheet('common/button-basic.png', 100, 60, 2),
};

/** In the order in which a new party may need them. */
const PAGES: Pictures = {
  'checkbox_background': image('common/checkbox_background.png'),
  'selection_tick': image('pictures/selection_tick.png'),
  ...RESUME,
  'option-button-large': sheet('common/button/option_button_large.png', 697, 125),
  'option-button-medium': sheet('common/button/option_button_medium.png', 419, 125),
  'button-pattern-large': image('common/button/pattern_largebutton.png'),
  'button-pattern-medium': image('common/button/pattern_mediumbutton.png'),
  'down-arrow': image('common/button/button_downarrow.png'),
  'numbers': atlas('common/button/numbers'),
  'joke_1': image('pictures/joke_1.png'),
  'joke_2': image('pictures/joke_2.png'),
  'happy_thoughts_1': image('pictures/happy_thoughts1.png'),
  'happy_thoughts_2': image('pictures/happy_thoughts2.png'),
  'button-medium': atlas('common/button/button_medium'),
  'drawing-title': image('pictures/drawing-title.png'),
  'drawing-stamp': image('drawing/drawing-stamp.png'),
  'load_illustration': image('pictures/load_illustration.png'),
};
const PAGES_AT: Readonly<Record<string, Pictures>> = {
  [Park.EMX]: { 'queue-1': image('queues/emx-queue-1.png'), 'queue-2': image('queues/emx-queue-2.png') },
  [Park.TVQ]: { 'tvq-merge': image('queues/tvq-merge.png') },
};

/**
 * Takes 'button-medium' from PAGES, so that the path is written once and both tables name the same
 * file.
 */
const HUNT: Pictures = {
  'page-sprells-trinkets': image('common/sp_page.jpg'),
  'button-medium': PAGES['button-medium'],
  'sprells_trinkets_title': image('pictures/sprells_trinkets_title.png'),
  'dialog-large': image('common/dialog/dialog_large.png'),
  'header-graphic-gold': image('common/header_graphic_gold.png'),
  'arrow-corner': image('common/arrow_corner.png'),
  'sprells_trinkets_outro': image('pictures/sprells_trinkets_outro.png'),
};
/**
 * Its trinket is queued along with the rest of this table, whether or not the resort's own lists
 * name it.
 */
const LANTERN: Pictures = {
  [LANTERN_TRINKET]: trinket(LANTERN_TRINKET),
  'outro_background': RESUME.outro_background,
  'emx-lantern-distant-1': image('queues/emx-lantern-queue-1-distant.png'),
  'emx-lantern-close-1': image('queues/emx-lantern-queue-1-close.png'),
  'emx-lantern-distant-2': image('queues/emx-lantern-queue-2-distant.png'),
  'emx-lantern-close-2': image('queues/emx-lantern-queue-2-close.png'),
  'lantern-background': image('lantern/background.png'),
  'lantern-glow-ring': image('lantern/glow_scale.png'),
  'lantern-glow-lines': image('lantern/glow_rotate.png'),
  'lantern-sparkles': image('lantern/sparkles.png'),
  'lantern-spritesheet': sheet('lantern/spritesheet.png', 300, 629),
};

/** The book's lines are broken by their letters' widths. */
const FONTS: Readonly<Record<string, string>> = {
  EczarBold: 'Eczar-Bold.ttf',
  FontinBold: 'Fontin-Bold.otf',
  FontinItalic: 'Fontin-Italic.otf',
};

/** What must be there before the book opens, but for the first page's own pictures. */
export function queueOpeningFiles(game: Game): void {
  queue(game, OPENING);
  // The font's key is the family name. The cache is not asked here, so each call queues all the
  // fonts.
  for (const [family, file] of Object.entries(FONTS)) game.load.font(family, `assets/font/${file}`);
}

/** The pictures of the page that will come first, or all where that may be any page. */
export function queueFirstPageFiles(game: Game): void {
  // A started session is tested first and wins, even if the intro has not been seen. A party that
  // has seen the intro but has no session may land on any page, so it gets the whole set.
  const { sessionStarted, hasSeenIntro } = GameController.Instance.state;
  if (sessionStarted) queue(game, RESUME);
  else if (!hasSeenIntro) queue(game, WELCOME);
  else queuePageFiles(game);
  if (ZaffrinConfig.Instance.showDebugMenu) queueDebugFiles(game);
}

export function queueDebugFiles(game: Game): void {
  queue(game, DEBUG);
}

/** Everything that the pages of the book show, and first what a tap on them sounds like. */
export function queuePageFiles(game: Game): void {
  // Becomes the key 'fk-sfx-ui-click', which the book plays by that name; the page turn sounds
  // below have no such prefix.
  queueEffects(game, 'ui-click');
  for (const key of ['pageturn1', 'pageturn2', 'pageturn3']) game.load.sound(key, [`assets/sound/${key}.ogg`, `assets/sound/${key}.m4a`]);
  queue(game, PAGES_AT[ZaffrinConfig.Instance.park]);
  queue(game, PAGES);
}

/** What the trinket hunt needs at this resort, once it comes down. */
export function queueHuntFiles(game: Game): void {
  const { parkPrefix } = GameController.Instance;
  // A missing file and a resort without an entry both give undefined here. The lists below are
  // then empty, and the hunt's common pictures are still queued.
  const queues = game.cache.json<Record<string, SprellsTrinketsParkData>>('sprells-trinkets')?.[parkPrefix];
  const trinkets = [...(queues?.primary_queue.trinkets ?? []), ...(queues?.secondary_queue?.trinkets ?? [])];
  // The key is the same at every resort and only the file differs: the prefix 'emx' would give
  // queues/emx-sp-start.png. The spread makes a new table and leaves HUNT as it is.
  queue(game, { ...HUNT, 'sp-start': sheet(`queues/${parkPrefix}-sp-start.png`, 927, 682) });
  // An object holds each key once, so a trinket in both queues is queued once: a, b and b, c give
  // a, b, c.
  queue(game, Object.fromEntries(trinkets.map((key) => [key, trinket(key)])));
  if (ZaffrinConfig.Instance.park === Park.EMX) queue(game, LANTERN);
  queueEffects(game, 'all-trinkets', 'find-trinket');
}

/**
 * Each sound is offered in two formats under one key: 'find-trinket' gives 'fk-sfx-find-trinket'
 * with an m4a and an ogg file.
 */
function queueEffects({ load }: Game, ...names: string[]): void {
  for (const name of names) load.sound(`fk-sfx-${name}`, [`assets/sound/${name}.m4a`, `assets/sound/${name}.ogg`]);
}

/** Those that are there already are left out. */
function queue({ load, cache }: Game, pictures: Pictures): void {
  // The test is made when the picture is queued, so calling again after a load picks up just those
  // that did not arrive.
  for (const [key, add] of Object.entries(pictures)) if (!cache.hasImage(key)) add(load, key);
}
