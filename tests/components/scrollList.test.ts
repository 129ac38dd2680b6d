/*
 * Checks a list that shows many records with a small window of reused cells. Tests fill it through
 * init and updateListData, or replaceListData for news that must not disturb the player, then
 * scroll by finger or by setPos and compare which record sits in which cell. A row takes 102, its
 * cell of 100 and a gap of 2, and content.y is half the view's height when the list is at its top,
 * so scrolled distances are measured from there. The test cells write their marks into a string,
 * which shows whether a reused cell still carries the looks of an earlier record.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { ScrollList, ScrollListItem, type ScrollListOption } from '../../src/components/list';
import { hold } from '../../src/core/pending';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../src/define/client';
import { assets, Button, game, instantiate, type Label, Node, prefab, register } from '../../src/engine';
import { play, press, tapBlindly } from '../../src/engine/headless';
import { openStage } from '../core/stage';

interface Row {
  name: string;
}

class RowCell extends ScrollListItem<Row> {
  nameLabel: Label | null = null;
  looks = '';

  /**
   * Filling a cell wipes its looks, so the list has to apply selection, grey and dot again after
   * each filling. A mark that it forgets is missing from the string.
   */
  override updateItem(row: Row, index: number) {
    super.updateItem(row, index);
    this.nameLabel!.text = row.name;
    this.looks = '';
  }
  override updateItemStatus(row: Row, status: SELECT_STATUS) {
    // The record is compared by identity with the one in the cell. The result tells the list
    // whether this cell took the selection.
    const takes = status === SELECT_STATUS.SELECT && row === this.itemData;
    // An earlier mark is removed first, so selecting twice does not write the word twice.
    this.looks = this.looks.replace('selected ', '') + (takes ? 'selected ' : '');
    return takes;
  }
  override setGridGrayscale(gray = false) {
    if (gray) this.looks += 'grey ';
  }
  override setRedDot(type?: RED_DOT_TYPE) {
    if (type) this.looks += 'dotted ';
  }
}
register('RowCell', RowCell);

class ListStage extends ScrollListItem {
  listNode: Node | null = null;
}
register('ListStage', ListStage);

const option: ScrollListOption = {
  updateInterval: 0,
  rowCount: 5,
  colCount: 1,
  itemSpaceY: 2,
  itemSpaceX: 10,
  delayItemCount: 10,
  itemClassName: 'RowCell',
};
const rows = (count: number): Row[] => Array.from({ length: count }, (_, i) => ({ name: `row ${i}` }));
/** The height of the view: a little more than three rows, which take 102 each. */
const VIEW = 320;

beforeAll(() =>
  openStage({
    'prefabs/form/RowCell': prefab(RowCell, { size: [100, 100] }, (ui) => [ui.label('nameLabel')]),
    'prefabs/form/ListStage': prefab(ListStage, {}, (ui) => [ui.scrollList('listNode', { size: [400, VIEW] })]),
  }),
);

let list: ScrollList;
let template: Node;

beforeEach(async () => {
  const canvas = game.root.child('Canvas')!;
  canvas.child('ListStage')?.destroy();
  const stage = instantiate(await assets.load('prefabs/form/ListStage', 'prefab'));
  canvas.addChild(stage);
  list = stage.findComponent(ScrollList)!;
  // The list is given the root of the prefab itself as its template, not an instance on the stage.
  template = (await assets.load('prefabs/form/RowCell', 'prefab')).root;
});

/** The indexes shown, slot by slot; null for a hidden cell. */
const shown = () =>
  list.arrItemNodeList.map((node, i) => (node.active ? list.getItemGridByIndex(i)!.scrollItemIdx : null));
/**
 * Gives undefined when no cell holds the record. Hidden cells are searched as well.
 */
const looksOf = (index: number) =>
  list.arrItemNodeList.map((node) => node.getComponent(RowCell)!).find((cell) => cell.scrollItemIdx === index)?.looks;

// A start too near the end is held back so that the last row touches the lower edge: for 123
// records y is 12546 - 160 = 12386, and the five cells hold 118 to 122. A start of -1 means the
// end. With three columns, record 32 lies in row 10, so the cells begin at 30. The last five of 34
// rows begin at 87, where 13 records are left and two cells stay hidden.
it.each([
  { length: 123, start: 0, cells: [0, 1, 2, 3, 4], y: VIEW / 2 },
  { length: 123, start: 100, cells: [100, 101, 102, 103, 104], y: VIEW / 2 + 100 * 102 },
  { length: 123, start: 120, cells: [118, 119, 120, 121, 122], y: 123 * 102 - VIEW / 2 },
  { length: 123, start: -1, cells: [118, 119, 120, 121, 122], y: 123 * 102 - VIEW / 2 },
  { length: 123, start: 123, cells: [118, 119, 120, 121, 122], y: 123 * 102 - VIEW / 2 },
  { length: 2, start: 1, cells: [0, 1], y: 2 * 102 - VIEW / 2 },
  { length: 100, start: 32, colCount: 3, cells: Array.from({ length: 15 }, (_, i) => 30 + i), y: VIEW / 2 + 10 * 102 },
  {
    length: 100,
    start: -1,
    colCount: 3,
    cells: Array.from({ length: 15 }, (_, i) => (i < 13 ? 87 + i : null)),
    y: 34 * 102 - VIEW / 2,
  },
])('shows $length records from $start on', ({ length, start, cells, y, colCount = 1 }) => {
  list.init(template, { ...option, colCount });
  list.updateListData(rows(length), start);
  expect(shown()).toEqual(cells);
  expect(list.content.y).toBe(y);
  // The height counts whole rows: 100 records in three columns make 34.
  expect(list.content.height).toBe(Math.ceil(length / colCount) * 102);
});

it.each([14, 15, 16, 17, 18, 100])('shows all of %i records in three columns, wherever it started', (length) => {
  list.init(template, { ...option, colCount: 3 });
  for (let start = -1; start < length; start++) {
    list.updateListData([]);
    // The old cells are destroyed and taken out of the array, so each start has to build its
    // window from nothing instead of inheriting a good one.
    for (const node of list.arrItemNodeList.splice(0)) node.destroy();
    list.updateListData(rows(length), start);
    const finger = press(list.node);
    for (const way of [-1, 1]) {
      for (let step = 0; step < length / 3; step++) {
        // Pulled beyond its top, the content gives a negative row, which counts as row 0.
        const top = Math.max(0, Math.floor((list.content.y - VIEW / 2) / 102));
        // Three rows of three columns are checked, cut off where the records end: with 14 records
        // and top row 3 these are 9 to 13.
        const inSight = Array.from({ length: 9 }, (_, i) => 3 * top + i).filter((index) => index < length);
        expect(shown(), `from ${start}, ${inSight}`).toEqual(expect.arrayContaining(inSight));
        // One row per step, first towards the start of the list and then towards its end.
        finger.moveBy(0, 102 * way);
      }
    }
    finger.release();
  }
});

it('centres its columns', () => {
  list.init(template, { ...option, colCount: 3 });
  list.updateListData(rows(4));
  // Columns are 100 + 10 apart around the middle. The gap of 2 lies above a row, so the first
  // centre is at -(2 + 50) = -52.
  expect(list.arrItemNodeList.map(({ x, y }) => [x, y])).toEqual([
    [-110, -52],
    [0, -52],
    [110, -52],
    [-110, -154],
  ]);
});

it('moves the same cells along while a finger scrolls, each with the looks of its record', () => {
  const data = rows(1000);
  list.init(template, option);
  // Marks are kept by record index in the list and not in the cells, so they can be set before
  // there is any data and for records out of sight.
  list.distSelectItemIdx = { 3: SELECT_STATUS.SELECT, 8: SELECT_STATUS.SELECT };
  list.distGirdGrayIdx = { 8: true };
  list.distItemRedDotIdx = { 13: RED_DOT_TYPE.DOT };
  list.updateListData(data);
  const cells = [...list.arrItemNodeList];
  expect(looksOf(3)).toBe('selected ');

  const finger = press(list.node);
  // Checks the first three rows from the top of the view; a fourth may be partly visible.
  const seen = () => {
    const top = Math.floor((list.content.y - VIEW / 2) / 102);
    return [top, top + 1, top + 2].every((index) => shown().includes(index));
  };
  for (let i = 0; i < 200; i++) {
    finger.moveBy(0, 53);
    expect(seen()).toBe(true);
    if (shown().includes(8)) expect(looksOf(8)).toBe('selected grey ');
    if (shown().includes(13)) expect(looksOf(13)).toBe('dotted ');
  }
  // The finger has moved 200 * 53 = 10600, which is nearly 104 rows.
  expect(Math.min(...(shown() as number[]))).toBeGreaterThan(95);
  for (let i = 0; i < 200; i++) finger.moveBy(0, -53);
  // The cells may have changed slots on the way, so the indexes are sorted before they are
  // compared.
  expect([...shown()].sort()).toEqual([0, 1, 2, 3, 4]);
  expect(looksOf(3)).toBe('selected ');
  // The same five nodes are still in use: scrolling neither made nor destroyed a cell.
  expect(new Set(list.arrItemNodeList)).toEqual(new Set(cells));
  // The children of the content stand in the order of the records, even where the slots do not.
  expect(list.content.children.map((node) => node.getComponent(RowCell)!.scrollItemIdx)).toEqual([0, 1, 2, 3, 4]);
});

it.each([
  { from: 0, to: 700 },
  { from: 700, to: 50 },
])('is filled at once after a jump from row $from to row $to', ({ from, to }) => {
  list.init(template, option);
  list.updateListData(rows(1000), from);
  // The distance counts from the row where the list was started and is negative on the way back:
  // (50 - 700) * 102 = -66300. None of the records shown before is in the new window, so all cells
  // must be filled anew.
  list.setPos((to - from) * 102);
  list.node.emit('scrolling');
  expect(shown()).toEqual(expect.arrayContaining([to, to + 1, to + 2, to + 3]));
});

it('keeps cells out of the way that a shorter list does not need', () => {
  const all = rows(30);
  list.init(template, option);
  list.updateListData(all, 20);
  list.updateListData(all.slice(0, 4));
  const finger = press(list.node);
  for (const way of [60, -60, -60]) finger.moveBy(0, way);
  // Four records leave the fifth cell without one. It has to stay hidden through scrolling in both
  // directions.
  expect(shown()).toEqual([0, 1, 2, 3, null]);
  list.refreshItemData();
  list.updateListData([]);
  expect(shown()).toEqual([null, null, null, null, null]);
  // An empty list hides its cells but keeps the height that it had before.
  expect(list.content.height).toBe(4 * 102);
});

it.each([
  ['keeps', 'the button of a record that has moved up, not of one that has only changed', true, ['row 1']],
  ['does not keep', 'a cell that a tap only chooses', false, ['row 1', 'row 1']],
])('%s a finger that taps on and on from %s', async (_, _what, isButton, moved) => {
  const tapped: string[] = [];
  list.init(template, option);
  list.updateListData(rows(4));
  const cell = list.getItemGridByIndex<RowCell>(0)!;
  // The button lies inside the cell, the other case taps the cell as a whole.
  const target = isButton ? new Node('buy') : cell.node;
  if (isButton) {
    target.addComponent(Button);
    target.setSize(100, 50);
    cell.node.addChild(target);
  }
  await play(1);
  target.on('touch-end', () => tapped.push(cell.itemData!.name));
  // The steps are the same data, a changed first record, a list without its first record, so that
  // another one moves under the finger, and no news at all. After the move two taps follow: the
  // button takes only one of them, the plain cell takes both.
  for (const data of [rows(4), [{ name: 'changed' }, ...rows(4).slice(1)], rows(4).slice(1), null]) {
    if (data) list.replaceListData(data);
    await play(0.5);
    tapBlindly(target);
  }
  expect(tapped).toEqual(['row 0', 'changed', ...moved]);
});

it('makes the later cells one by one, with the data shown by then', async () => {
  list.init(template, { ...option, rowCount: 14, updateInterval: 0.1 });
  const counts: number[] = [];
  list.updateListData(rows(500));
  for (const seconds of [0.05, 0.1, 0.1, 0.1]) {
    counts.push(list.arrItemNodeList.length);
    await play(seconds);
  }
  // With a delayItemCount of 10, eleven cells are there at once and the others follow one per 0.1
  // seconds. Each count is taken before its wait, so 0.05 seconds still show 11 and 0.15 show 12.
  expect(counts).toEqual([11, 11, 12, 13]);

  list.updateOption({ ...list.option, itemSpaceY: 4 });
  list.updateListData(rows(500));
  // New data arrives while cells are still to be made. Those must take their records from the
  // latest data and from the place scrolled to by then.
  list.updateListData(rows(500).map((row) => ({ name: `new ${row.name}` })));
  press(list.node).moveBy(0, 20).moveBy(0, 1300);
  await play(1);
  const cells = list.arrItemNodeList.map((node) => node.getComponent(RowCell)!);
  expect(cells.map((cell) => cell.nameLabel!.text).every((text) => text.startsWith('new '))).toBe(true);
  expect([...new Set(cells.map((cell) => cell.scrollItemIdx))]).toHaveLength(14);
  // Rows now take 104, so a drag of about 1320 brings row 12 to the top. A window still starting
  // near 0 would fail here.
  expect(Math.min(...cells.map((cell) => cell.scrollItemIdx))).toBeGreaterThanOrEqual(10);
});

it.each([
  ['gets another record', () => rows(9).slice(3), []],
  ['gets the same record anew', () => rows(9), ['row 1']],
])('a finger on a cell that %s taps what it touched or nothing, and can still scroll', (_, change, tapped) => {
  const taps: string[] = [];
  list.init(template, option);
  list.updateListData(rows(9));
  for (const node of list.arrItemNodeList) {
    // The name is read at the moment of the tap, so a tap passed on to a cell with another record
    // would show up under the wrong name.
    node.on('touch-end', () => taps.push(node.getComponent(RowCell)!.nameLabel!.text));
  }
  for (const isScrolling of [false, true]) {
    list.updateListData(rows(9));
    const finger = press(list.arrItemNodeList[1]!);
    list.replaceListData(change());
    if (isScrolling) finger.moveBy(0, 60).moveBy(0, 60);
    finger.release();
  }
  // Only the round without scrolling can give a tap. In the other one the finger moves 120, which
  // scrolls the list and is no tap.
  expect(taps).toEqual(tapped);
  expect(list.content.y).toBeGreaterThan(VIEW / 2);
});

/** Scrolls until this row is at the top; 0.5 is the middle of the first. */
function scrollTo(row: number) {
  list.setPos(row * 102);
  list.node.emit('scrolling');
}

/** The names of the records that should be visible now, at least in part. */
function expectedInSight(columns: number): string[] {
  const scrolled = Math.max(0, list.content.y - VIEW / 2);
  // Rows seen only in part count too. Scrolled to row 5, the view reaches from 510 to 830, so the
  // rows are 5 to 8.
  const [top, end] = [Math.floor(scrolled / 102), Math.ceil((scrolled + VIEW) / 102)];
  return (list.arrItemGridDatas as Row[]).slice(top * columns, end * columns).map(({ name }) => name);
}
const nameOf = (node: Node) => node.getComponent(RowCell)!.nameLabel!.text;
const shownNames = () => list.arrItemNodeList.filter(({ active }) => active).map(nameOf);

describe.each([1, 3])('news in a scrolled list of %i columns', (colCount) => {
  // Makes whole rows, so that added records do not push the old ones into other columns.
  const added = (count: number): Row[] => rows(count * colCount).map(({ name }) => ({ name: `new ${name}` }));

  // The number beside each case tells how many rows, not records, have come in above.
  it.each([
    ['the same once more', 0, () => rows(90)],
    ['more below', 0, () => [...rows(90), ...added(2)]],
    ['less below', 0, () => rows(70)],
    ['more above', 2, () => [...added(2), ...rows(90)]],
  ])('leaves a tap and a call that is under way alone: %s', (_, came, change) => {
    list.init(template, { ...option, colCount });
    for (const row of [0.3, 5, 18.5]) {
      list.updateListData(rows(90));
      scrollTo(row);
      // Picks the first record of a row that is fully in sight: row 2 when scrolled to 0.3, row 20
      // when scrolled to 18.5.
      const touched = list.arrItemNodeList.find((node) => nameOf(node) === `row ${Math.ceil(row + 1) * colCount}`)!;
      const before = { name: nameOf(touched), seen: touched.seenMiddle };
      const taps: string[] = [];
      const onTap = () => taps.push(nameOf(touched));
      touched.on('touch-end', onTap);
      const call = hold(touched)!;
      const finger = press(touched);
      list.replaceListData(change(), came);
      finger.release();
      // The touched cell must keep its record, its pending call and its place in view. When two
      // rows come in above, the content therefore has to move by 204.
      expect({ taps, isCallKept: call.isKept, place: touched.seenMiddle }).toEqual({
        taps: [before.name],
        isCallKept: true,
        place: before.seen,
      });
      expect(shownNames()).toEqual(expect.arrayContaining(expectedInSight(colCount)));
      // Cells are reused in the next round, where an old listener would count its taps as well.
      touched.off('touch-end', onTap);
      call.giveBack();
    }
  });

  it('shows all that is in sight, however much comes and goes', () => {
    list.init(template, { ...option, colCount });
    list.updateListData(rows(90));
    for (const [count, came, row] of [
      [7, 0, 20],
      [90, 0, 1],
      [94, 4, 20],
      [2, 0, 0],
      [5, 3, 0],
      [60, 0, 0],
      [59, 0, 10],
    ] as const) {
      scrollTo(row);
      list.replaceListData(rows(count), came);
      const names = shownNames();
      expect(names).toEqual(expect.arrayContaining(expectedInSight(colCount)));
      // No record may be shown by two cells at once.
      expect(new Set(names).size).toBe(names.length);
    }
  });
});

it.each([
  ['swings on', 0],
  ['swings on over what came in above', 1],
])('a list that the player has flung %s while news come', async (_, came) => {
  const run = async (news: () => void) => {
    list.updateListData(rows(500));
    scrollTo(3);
    const finger = press(list.node);
    for (let i = 0; i < 6; i++) {
      finger.moveBy(0, 50);
      await play(1 / 60);
    }
    // News come twice: here while the finger still drags, and again 0.2 seconds after release,
    // while the list swings on.
    news();
    finger.moveBy(0, 50).release();
    await play(0.2);
    news();
    await play(3);
    return list.content.y;
  };
  list.init(template, option);
  const calm = await run(() => {});
  const disturbed = await run(() => list.replaceListData(rows(500), came));
  // Row 3 and seven moves of 50 lead to at most 160 + 306 + 350 = 816, so more than 1020 proves
  // that the fling carried the list further.
  expect(calm).toBeGreaterThan(10 * 102);
  // Each of the two pieces of news puts one row above in the second case, so the end lies 2 * 102
  // further down and the swing itself is as long as without news.
  expect(disturbed).toBeCloseTo(calm + 2 * came * 102);
  expect(shownNames()).toEqual(expect.arrayContaining(expectedInSight(1)));
});

it('news do not take a list out of the hand that pulls it beyond its end', async () => {
  list.init(template, option);
  list.updateListData(rows(20));
  const finger = press(list.node).moveBy(0, -20).moveBy(0, -60);
  const pulled = list.content.y;
  expect(pulled).toBeLessThan(VIEW / 2);
  list.replaceListData(rows(20));
  // News must not snap the list back to its edge while it is held; that happens only after
  // release.
  expect(list.content.y).toBe(pulled);
  finger.release();
  await play(2);
  expect(list.content.y).toBeCloseTo(VIEW / 2);
});

it('leaves out rows at the end that hold nothing, though things come and go in their places', () => {
  const free: Row = { name: 'free' };
  const data = [...rows(4), ...Array.from({ length: 20 }, () => free)];
  // Blank records are told by identity, as all the free places share one object.
  list.init(template, { ...option, colCount: 3, isBlank: (row: Row) => row === free });
  const drawn = () => ({
    rows: list.content.height / 102,
    cells: shownNames().length,
    freeCells: shownNames().filter((name) => name === 'free').length,
  });
  list.updateListData(data);
  // Rows end with the last record that is not blank. That is index 3, in the second row, whose two
  // free places are still drawn.
  expect(drawn()).toEqual({ rows: 2, cells: 6, freeCells: 2 });

  // A gap above the last record stays a gap.
  data[20] = { name: 'late' };
  list.refreshChangedItems();
  expect(list.content.height).toBe(7 * 102);
  list.updateListData(data, -1);
  expect(shownNames()).toContain('late');

  data[20] = free;
  list.refreshChangedItems();
  // The list stood at its end; with two rows left it has to return to the top.
  expect({ ...drawn(), y: list.content.y }).toEqual({ rows: 2, cells: 6, freeCells: 2, y: VIEW / 2 });

  data.fill(free);
  list.refreshItemData();
  expect(drawn()).toEqual({ rows: 0, cells: 0, freeCells: 0 });
});

it('marks the cell that takes the selection', () => {
  const data = rows(5);
  list.init(template, option);
  list.updateListData(data);
  list.distSelectItemIdx = { 4: SELECT_STATUS.SELECT, 1: SELECT_STATUS.SELECT };
  list.refreshMultipleGridStatus();
  // Of two selected records the lower index is reported, though 4 was written first: integer keys
  // of an object are walked in ascending order.
  expect({ selectedIndex: list.getSelectItemIdx(), selectedRecord: list.getSelectGridItem()?.itemData }).toEqual({
    selectedIndex: 1,
    selectedRecord: data[1],
  });
  list.resetMultipleGridStatus();
  list.updateItemStatus(data[2], SELECT_STATUS.SELECT);
  expect(list.distSelectItemIdx).toEqual({ 2: SELECT_STATUS.SELECT });
  expect(list.updateItemStatusByID(3, SELECT_STATUS.SELECT)).toBe(data[3]);
  expect(list.updateItemStatusByID(9, SELECT_STATUS.SELECT)).toBeNull();
  // Records are found by identity, so an equal copy is not found.
  expect(list.findItemGridIndex({ ...data[2] })).toBe(-1);
});

it.each([
  ['scrolled out of the window', 100, 50],
  ['hidden by a shorter list', 2, 0],
])('resets the marks of a record that is %s', (_name, length, start) => {
  list.init(template, option);
  list.distSelectItemIdx[3] = SELECT_STATUS.SELECT;
  list.distGirdGrayIdx[3] = true;
  list.distItemRedDotIdx[3] = RED_DOT_TYPE.DOT;
  list.updateListData(rows(100));
  expect(looksOf(3)).toBe('selected grey dotted ');
  list.updateListData(rows(length), start);
  // Record 3 has no visible cell now. The resets must clear the marks that the list keeps by
  // index, or they would return with the record.
  list.resetItemStatus(SELECT_STATUS.UNSELECT);
  list.resetGirdGray();
  list.resetGridRedDot();
  list.updateListData(rows(100));
  expect({ looks: looksOf(3), selectedIndex: list.getSelectItemIdx() }).toEqual({ looks: '', selectedIndex: -1 });
});

it('tells a cell of a gap in the list and hides it, but not of the end', () => {
  list.init(template, option);
  list.updateListData(rows(5));
  // The real method reads the name of the row and would throw on null. The mock also records which
  // rows the cells are told of.
  const updateItem = vi.spyOn(RowCell.prototype, 'updateItem').mockImplementation(() => {});
  list.updateListData([null, { name: 'only' }]);
  // A null inside the list reaches its cell, the three slots behind the end are not called.
  expect(updateItem.mock.calls.map(([row]) => row)).toEqual([null, { name: 'only' }]);
  expect(shown()).toEqual([null, 1, null, null, null]);
  updateItem.mockRestore();
});
