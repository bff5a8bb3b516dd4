/*
 * Draws a row of tabs and below it a grid with a box for each screen of the chosen tab. Pressing a
 * tab empties and refills the grid, while a box only writes its screen's name into the location
 * hash.
 */
import type { DisplayObject } from 'engine/display/DisplayObject';
import { State } from 'engine/State';
import { COLORS, HEADING, LABEL } from 'tools/playground/look';
import { sections, type Section } from 'tools/playground/sections';

const COLUMNS = 2;
const GAP = 24;
const TOP = 220;
const MOST_ROW_HEIGHT = 150;

/** A tab for each section, and a button for each of its screens. */
export class Menu extends State {
  /** Stays as it was when an example is left. */
  private section: Section = sections[0];

  override create(): void {
    const list = this.add.group();
    const tabWidth = (this.game.width - GAP) / sections.length;
    const tabs = sections.map((section, index) => {
      const tab = this.add.text(GAP / 2 + (index + 0.5) * tabWidth, 100, section.title, HEADING);
      tab.anchor.set(0.5);
      tab.inputEnabled = true;
      // show gets its value further down, which works because this handler runs on a press, after
      // create has set it.
      tab.events.onPress.add(() => show(section));
      return tab;
    });
    const show = (section: Section): void => {
      this.section = section;
      tabs.forEach((tab, index) => (tab.alpha = sections[index] === section ? 1 : 0.4));
      list.destroyChildren();
      this.fill(list, section);
    };
    show(this.section);
  }

  private fill(list: DisplayObject, { screens }: Section): void {
    const { width, height } = this.game;
    // Rows shrink to fit the height but don't grow past the limit. At a height of 1244, 20 screens
    // make 10 rows of 100, while 4 screens make 2 rows that could have 500 and get 150.
    const rowHeight = Math.min(MOST_ROW_HEIGHT, (height - TOP - GAP) / Math.ceil(screens.length / COLUMNS));
    const columnWidth = (width - GAP) / COLUMNS;
    screens.forEach(({ name, title }, index) => {
      const x = GAP + (index % COLUMNS) * columnWidth;
      const y = TOP + Math.floor(index / COLUMNS) * rowHeight;
      const box = list.add(this.make.graphics(x, y));
      box.beginFill(COLORS.panel).roundRect(0, 0, columnWidth - GAP, rowHeight - GAP, 24);
      const label = box.add(this.make.text((columnWidth - GAP) / 2, (rowHeight - GAP) / 2, title, LABEL));
      label.anchor.set(0.5);
      box.name = name;
      box.inputEnabled = true;
      box.events.onReleaseOver.add(() => (location.hash = name));
    });
  }
}
