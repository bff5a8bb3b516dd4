/*
 * Maps names to functions that build something to look at: a table written by hand for widgets and
 * special pages, and a map filled from `pages.json` when the module loads. `showingNamed` looks a
 * name up in both and returns the builder without running it. Widgets come back as one scene on
 * paper, activities as a list of pages in reading order. Some builders change the shared
 * `GameController` first, because what they build depends on it.
 */
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import pages from 'games/zaffrins_flight/assets/json/pages.json';
import { Queue } from 'games/zaffrins_flight/enum/Queue';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { JSONSequenceData } from 'games/zaffrins_flight/model/BookData';

/** Gives the pages of one activity in their order, or a single other object. */
export type Showing = (game: Game) => Promise<readonly DisplayObject[]>;

/** Modules are fetched on demand, so that a page that doesn't compile yet hides no other. */
const showings: Readonly<Record<string, Showing>> = {
  ConfirmDialog: async (game) => {
    const { ConfirmDialog } = await import('games/zaffrins_flight/view/ConfirmDialog');
    const scene = onPaper(game);
    // Asks again after each answer with `isPositive` flipped, so both looks of the dialog come up
    // in turn.
    const ask = async (isPositive: boolean): Promise<void> => {
      const dialog = scene.add(new ConfirmDialog(game, 'Are you sure?', 'You chose the left side entrance that goes up the exit ramp. Is this right?', 'QUIT', 'STAY', isPositive));
      // Listens once, as each dialog is answered once. It is destroyed after its hiding is over,
      // and then the next one is added.
      dialog.clickedSignal.addOnce(async (answer) => {
        console.log('answer', answer);
        await dialog.hide();
        dialog.destroy();
        await ask(!isPositive);
      });
      await dialog.show();
    };
    // Not awaited, so that the scene is returned without waiting for the dialog to finish showing.
    void ask(true);
    return [scene];
  },
  Ribbons: async (game) => {
    const { QuitButton, TrinketsButton } = await import('games/zaffrins_flight/view/PageTopButton');
    const { MediumButton, RibbonWidth } = await import('games/zaffrins_flight/view/MediumButton');
    const { DebugPanel } = await import('games/zaffrins_flight/view/DebugPanel');
    const { TextButton } = await import('games/zaffrins_flight/pages/component/TextButton');
    const { CheckBox } = await import('games/zaffrins_flight/pages/component/CheckBox');
    const scene = onPaper(game);
    const quit = scene.add(new QuitButton(game));
    quit.x = game.width * 0.85;
    const trinkets = scene.add(new TrinketsButton(game));
    trinkets.x = game.width * 0.4;
    void trinkets.animate();
    // The two ribbons work on each other: a click on the trinkets brings the quit ribbon, and a
    // click on that one sends it away.
    trinkets.clickedSignal.add(() => void quit.show());
    quit.clickedSignal.add(() => void quit.hide());
    const stack = [
      new MediumButton(game, 0, 'CONTINUE', RibbonWidth.LARGE), new MediumButton(game, 1, 'START AGAIN', RibbonWidth.LARGE),
      new MediumButton(game, 0, 'YES'), new MediumButton(game, 1, 'LATER'),
      new TextButton(game, 'DONE'), new TextButton(game, 'CLEAR', 'option-button-medium', 1), new TextButton(game, 'FINISHED', 'button-medium', 3),
    ];
    stack.forEach((button, index) => {
      scene.add(button).x = game.width / 2;
      // Seven buttons, from 0.25 of the height for the first to 0.25 + 6 * 0.1 = 0.85 for the
      // last.
      button.y = game.height * (0.25 + index * 0.1);
    });
    const box = scene.add(new CheckBox(game));
    box.selected = true;
    box.x = game.width * 0.1;
    box.y = game.height / 2;
    scene.add(new DebugPanel(game));
    return [scene];
  },
  VoteButtons: async (game) => {
    const { LargeOptionButton } = await import('games/zaffrins_flight/pages/component/LargeOptionButton');
    const { OptionButton } = await import('games/zaffrins_flight/pages/component/OptionButton');
    const { OptionResult } = await import('games/zaffrins_flight/pages/component/OptionResult');
    const scene = onPaper(game);
    const large = new LargeOptionButton(game, 'Find a key that fits no door you know');
    const short = new OptionButton(game, 'Sandwiches');
    const long = new OptionButton(game, 'A very long answer that needs two whole lines and a bit');
    const results = [new OptionResult(game, 'Sandwiches', '7%'), new OptionResult(game, 'A very long answer that needs two whole lines and a bit', '30%')];
    results[0].selected = true;
    results[1].selected = false;
    // The heights belong to the widgets by position, so a sixth widget needs a sixth height.
    [large, short, long, ...results].forEach((widget, index) => {
      scene.add(widget).centerX = game.width / 2;
      widget.centerY = game.height * [0.25, 0.5, 0.62, 0.74, 0.86][index];
    });
    for (const button of [large, short, long]) {
      // Ticks are added up to six without regard to the party's size. From there a tap takes one
      // away and the next adds it again, so the count moves between 5 and 6.
      button.events.onChildPress.add(() => (button.tickCount < 6 ? button.addTick() : button.removeTick()));
    }
    return [scene];
  },
  SprellsTrinketsPage: async (game) => {
    const { SprellsTrinketsPage } = await import('games/zaffrins_flight/pages/SprellsTrinketsPage');
    // Has to come before the page is made, so that an entrance is set by then.
    chooseEntrance();
    const scene = onPaper(game);
    const hunt = scene.add(new SprellsTrinketsPage(game));
    hunt.onShowPage.add(() => console.log('hunt comes down'));
    hunt.onHidePage.add(() => console.log('hunt has gone up'));
    // Awaited, so the hunt is already hidden when the scene appears.
    await hunt.hide(true);
    return [scene];
  },
  ReminderDialog: async (game) => {
    const { ReminderDialog } = await import('games/zaffrins_flight/view/ReminderDialog');
    const scene = onPaper(game);
    const dialog = scene.add(new ReminderDialog(game));
    void dialog.show(game.height * 0.3);
    // Confirming sends the dialog away and then brings it back at the same height, so it can be
    // watched repeatedly without a reload.
    dialog.confirmButton.events.onPress.add(async () => {
      await dialog.hide();
      await dialog.show(game.height * 0.3);
    });
    return [scene];
  },
  LanternOverlayPage: async (game) => {
    const { LanternOverlayPage } = await import('games/zaffrins_flight/pages/lantern-overlay/LanternOverlayPage');
    chooseEntrance();
    const scene = onPaper(game);
    const overlay = scene.add(new LanternOverlayPage(game));
    // A press anywhere in the game calls for the overlay again, which brings it back after it has
    // been closed.
    game.input.onPress.add(() => void overlay.show());
    void overlay.show();
    return [scene];
  },
  ResumePromptPage: async (game) => {
    const { ResumePromptPageData } = await import('games/zaffrins_flight/pages/ResumePromptPageData');
    return new ResumePromptPageData().build(game);
  },
  ResumePromptPageNewGroup: async (game) => {
    const { ResumePromptPageData } = await import('games/zaffrins_flight/pages/ResumePromptPageData');
    const { GameController } = await import('games/zaffrins_flight/logic/GameController');
    // Set before the pages are built, with names of very different lengths. The controller is
    // shared, so the names stay there for whatever is shown afterwards.
    GameController.Instance.previousSessionPlayerNames = ['Ada', 'Bartholomew', 'Maximiliane-Josephine von Hohenfels', 'Jo', 'Christopher', 'Wilhelmina'];
    return new ResumePromptPageData().build(game);
  },
  QueueSelectionPage: async (game) => {
    const { QueueSelectionPageData } = await import('games/zaffrins_flight/pages/QueueSelectionPageData');
    return new QueueSelectionPageData().build(game);
  },
  TextPicTextPage: async (game) => {
    const { IntroSequenceController } = await import('games/zaffrins_flight/logic/sequence-controllers/IntroSequenceController');
    // A sequence is a list of page data, and each of these may build several pages; `flatMap`
    // joins them into one list in order.
    return new IntroSequenceController().getNextSequence().flatMap((page) => page.build(game));
  },
  ExitPromptPage: async (game) => {
    const { OutroSequenceController } = await import('games/zaffrins_flight/logic/sequence-controllers/OutroSequenceController');
    return new OutroSequenceController().getNextSequence().flatMap((page) => page.build(game));
  },
  LoadInstructionsPage: async (game) => {
    const { OutroSequenceController } = await import('games/zaffrins_flight/logic/sequence-controllers/OutroSequenceController');
    // This flag is what sets this showing apart from `ExitPromptPage`, which asks the same
    // controller for its sequence. It has to be set before the sequence is requested.
    GameController.Instance.exitConfirmed = true;
    return new OutroSequenceController().getNextSequence().flatMap((page) => page.build(game));
  },
  DrawingTitlePage: async (game) => {
    const { MinigameSequenceController } = await import('games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController');
    // Takes the confirmation sequence, while `DrawingPage` takes the next one from the same kind
    // of controller.
    return new MinigameSequenceController().getConfirmationSequence().flatMap((page) => page.build(game));
  },
  DrawingPage: async (game) => {
    const { MinigameSequenceController } = await import('games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController');
    return new MinigameSequenceController().getNextSequence().flatMap((page) => page.build(game));
  },
};

/** Activities go by their layout and number, such as `COUNTER/2`; jokes and charades by that of their pages. */
const activities = new Map<string, JSONSequenceData>();
// The order of the records in `pages.json` decides the numbers, so inserting a record shifts the
// names of the later ones with the same layout.
for (const record of pages as JSONSequenceData[]) {
  const inner = record.details?.pages as JSONSequenceData[] | undefined;
  // A record with inner pages is filed under the type of the first of them, the others under their
  // own. A list of inner pages therefore needs at least one entry.
  const type = inner?.[0].type ?? record.type;
  // Counts the names already given to this layout: with `COUNTER/0` and `COUNTER/1` there, the
  // next is `COUNTER/2`. The slash in the prefix keeps out layouts whose names merely begin alike.
  const number = [...activities.keys()].filter((name) => name.startsWith(`${type}/`)).length;
  activities.set(`${type}/${number}`, record);
}

/**
 * The names written by hand come first, then the activities in the order of their records.
 */
export const showingNames = (): string[] => [...Object.keys(showings), ...activities.keys()];

/** An activity without a number is the first of its layout. */
export function showingNamed(name: string): Showing {
  // The exact name is tried first, so `COUNTER/2` is found directly, while `COUNTER` falls back to
  // `COUNTER/0`.
  const record = activities.get(name) ?? activities.get(`${name}/0`);
  // Fails at the lookup rather than at the build, and lists the names that would work.
  if (!record && !showings[name]) throw new Error(`Nothing to show for "${name}", only ${showingNames().join(', ')}`);
  // Where both sources know a name, the table written by hand wins. Otherwise the check above
  // guarantees that there is a record.
  return showings[name] ?? (async (game) => {
    const { BookSequenceController } = await import('games/zaffrins_flight/logic/sequence-controllers/BookSequenceController');
    // The controller is given this one record alone, and its pages are built in the order in which
    // the sequence lists them.
    return new BookSequenceController([record!]).parseSequence(record!).flatMap((page) => page.build(game));
  });
}

/** The hunt needs to know the party's entrance. */
function chooseEntrance(): void {
  const controller = GameController.Instance;
  // An entrance that was already chosen is kept; the primary one is the fallback. Either way it
  // goes through the setter, so whatever depends on that call happens here too.
  controller.setSelectedQueueType(controller.state.selectedQueueType ?? Queue.PRIMARY);
}

/**
 * The paper is added first and stretched over the whole screen, so whatever a showing adds later
 * lies on top of it.
 */
function onPaper(game: Game): Group {
  const scene = new Group(game, null);
  const paper = scene.add(new Sprite(game, 0, 0, 'page-with-border'));
  paper.width = game.width;
  paper.height = game.height;
  return scene;
}
