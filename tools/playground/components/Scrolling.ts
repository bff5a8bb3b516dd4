/*
 * Builds two scrolling areas with one helper: `view` makes a masked group, lets a callback fill it
 * and then starts it. The horizontal strip holds sixteen sprites, the vertical list thirty rows
 * whose text changes when they are tapped. `show` keeps a reference to the list alone, because the
 * two buttons scroll it.
 */
import { ScrollableGroup } from 'corvail-common/component/scrolling/ScrollableGroup';
import { ScrollableMaskGroup } from 'corvail-common/component/scrolling/ScrollableMaskGroup';
import { EngineSignal } from 'engine/EngineSignal';
import { Example } from 'tools/playground/Example';
import { COLORS, LABEL } from 'tools/playground/look';

const ROWS = 30;
const ROW_HEIGHT = 110;
const STRIP_HEIGHT = 180;

/** A list and a strip: drag or flick them, or tap what they hold. */
export class Scrolling extends Example {
  override show(): void {
    const width = this.right - this.left;
    const listTop = this.top + STRIP_HEIGHT + 40;
    this.view(this.top, width, STRIP_HEIGHT, (strip) => {
      for (let index = 0; index < 16; index++) strip.add(this.make.sprite(20 + index * 150, 30, index % 2 ? 'star' : 'ball'));
    }, { horizontalScroll: true, verticalScroll: false, paddingRight: 20 });

    // Taking 180 off the height leaves room for the buttons below the list.
    const list = this.view(listTop, width, this.bottom - listTop - 180, (rows) => {
      for (let index = 0; index < ROWS; index++) this.addRow(rows, index, width);
    }, { paddingBottom: 10 });
    this.button(this.centerX - 240, this.bottom - 80, 'To the top', () => list.scrollToY(0));
    this.button(this.centerX + 240, this.bottom - 80, 'To the end', () => list.moveToBottom());
  }

  private view(
    y: number, width: number, height: number, fill: (group: ScrollableGroup) => void, settings: ScrollableGroup['settings'],
  ): ScrollableGroup {
    this.add.graphics(this.left, y).beginFill(COLORS.panel).rect(0, 0, width, height);
    const group = new ScrollableMaskGroup(this.game, width, height, settings, this.world);
    group.x = this.left;
    group.y = y;
    // The mask is updated once the group has its final position, and the group is started once
    // `fill` has given it its content.
    group.updateMaskPosition();
    fill(group);
    group.start();
    return group;
  }

  private addRow(rows: ScrollableGroup, index: number, width: number): void {
    // Rows lie 110 apart but are drawn 100 high: row 0 covers 10 to 110 and row 1 starts at 120.
    const row = this.make.graphics(10, 10 + index * ROW_HEIGHT);
    row.beginFill(index % 2 ? COLORS.line : COLORS.plum).roundRect(0, 0, width - 20, ROW_HEIGHT - 10, 16);
    const label = row.add(this.make.text(30, (ROW_HEIGHT - 10) / 2, `Row ${index + 1}`, LABEL));
    label.anchor.set(0, 0.5);
    // Each row gets a signal of its own, so a tap changes the text of that row alone.
    const tapped = new EngineSignal<[]>();
    tapped.add(() => (label.text = `Row ${index + 1} was tapped`));
    ScrollableGroup.addTapInputSignal(this.game, row, tapped);
    rows.add(row);
  }
}
