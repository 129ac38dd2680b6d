/*
 * Drives a `ScrollView` with fingers, taps and the wheel, and follows it by the y of its content.
 * Each test gets a new list in the shared game, and `events` collects that y whenever the list
 * reports scrolling. With a view 400 high and a content of 1000 hung by its top, y is 200 at the
 * top and 1000 - 200 = 800 at the bottom; a larger y shows lower parts. `play` passes the time in
 * which the content glides, returns or scrolls by itself.
 */
import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { Blocker, Button, game, Node, ScrollView, view } from '../../src/engine';
import { play, press, run, tap, wheel } from '../../src/engine/headless';

const VIEW = 400;

let list: Node;
let scroll: ScrollView;
let content: Node;
let events: number[];

/** A view of 300 x 400 with a content that hangs at its top. */
beforeEach(() => {
  list = new Node('list');
  list.setSize(300, VIEW);
  // Hides the imported `view` inside this function; `afterEach` means the imported one.
  const view = new Node('view');
  view.setSize(300, VIEW);
  list.addChild(view);
  content = new Node('content');
  content.setAnchor(0.5, 1);
  content.setSize(300, 1000);
  view.addChild(content);
  content.y = VIEW / 2;
  scroll = list.addComponent(ScrollView);
  scroll.content = content;
  game.root.addChild(list);
  list.setPosition(800, 360);
  events = [];
  list.on('scrolling', () => events.push(content.y));
});

afterEach(() => {
  list.destroy();
  // One test fits other windows, and the engine is shared by the whole file.
  view.fit(1600, 720);
});

beforeAll(() => {
  run();
});

/** Drags by `distance` in so many frames. */
async function swipe(distance: number, frames: number) {
  // The finger is still down on return, so the caller decides when to release. Fewer frames mean a
  // faster swipe: 60 in 3 is 20 a frame.
  const finger = press(list);
  for (let i = 0; i < frames; i++) {
    finger.moveBy(0, distance / frames);
    await play(1 / 60);
  }
  return finger;
}

it('leaves a written position alone and says nothing of it', async () => {
  // Both lie outside 200 to 800, yet neither a touch nor time pulls a written position back.
  for (const y of [5000, -300]) {
    content.y = y;
    press(list).release();
    await play(1);
    expect(content.y).toBe(y);
  }
  content.height = 100;
  content.y = -100;
  press(list).moveBy(0, 50).release();
  await play(1);
  expect(content.y).toBe(-100);
  expect(events).toEqual([]);
});

it.each([
  [600, 400],
  // A content that fits into the view cannot be moved by a finger.
  [300, 200],
])('brings a content of %i, that was longer, back into sight', async (height, y) => {
  // Starts from 800, too far for either new height: the bottom of 600 is at 600 - 200 = 400.
  scroll.scrollToBottom();
  await play(0.1);
  content.height = height;
  await play(0.1);
  expect({ y: content.y, lastEvent: events.at(-1) }).toEqual({ y, lastEvent: y });
});

it('runs on after a swipe, and returns from beyond the end', async () => {
  (await swipe(60, 3)).release();
  const released = content.y;
  await play(2);
  expect(content.y).toBeGreaterThan(released + 100);
  expect(events.at(-1)).toBe(content.y);

  const finger = await swipe(-2000, 20);
  expect(content.y).toBeLessThan(VIEW / 2);
  // While the finger holds it, the content stays beyond the end; the way back begins on release.
  await play(1);
  expect(content.y).toBeLessThan(VIEW / 2);
  finger.release();
  await play(2);
  expect(content.y).toBe(VIEW / 2);
});

it('stops running when code writes, or when a finger holds it', async () => {
  (await swipe(60, 3)).release();
  content.y = 250;
  await play(1);
  expect(content.y).toBe(250);

  (await swipe(60, 3)).release();
  const finger = press(list);
  const second = press(list);
  finger.moveBy(0, 30);
  await play(0.05);
  second.release();
  const held = content.y;
  // A second of rest before the release leaves no speed to run on with.
  await play(1);
  finger.release();
  await play(1);
  expect(content.y).toBe(held);
});

it.each<[string, (at: ScrollView) => void, number, Partial<Node>]>([
  ['the bottom', (at) => at.scrollToBottom(), 800, {}],
  ['the bottom of what has grown on the way', (at) => at.scrollToBottom(0.2), 1000, { height: 1200 }],
  ['the top of a short content', (at) => at.scrollToBottom(0.2), 200, { height: 100 }],
  ['the bottom with another anchor', (at) => at.scrollToBottom(0.2), -200, { anchorY: 0 }],
])('scrolls to %s', async (_, go, expected, change) => {
  go(scroll);
  await play(0.1);
  // Comes halfway through the timed scrolls, so their goal has to follow: a height of 1200 moves
  // it to 1000, and an anchor at the bottom edge puts it at -200.
  Object.assign(content, change);
  await play(0.2);
  expect(content.y).toBeCloseTo(expected);
  expect(events.at(-1)).toBeCloseTo(expected);
});

/** Fills the content with a row that counts its taps. */
function addRow(): { node: Node; taps: number } {
  // Kept as one object, so that a test reads the current `taps`. At -500 the row covers the whole
  // content.
  const row = { node: new Node('row'), taps: 0 };
  row.node.setSize(300, 1000);
  row.node.addComponent(Button);
  row.node.on('click', () => row.taps++);
  content.addChild(row.node);
  row.node.y = -500;
  return row;
}

it.each<[string, [number, number], number]>([
  ['a small phone', [667, 375], 1600 / 667],
  ['a desktop window', [1600, 720], 1],
])('on %s, a tap that slips 8 pixels is a tap, and one that slips 12 scrolls', (_, window, pixel) => {
  // `pixel` is the game's units per window pixel, about 2.4 on the phone, where a slip of 8 is
  // about 19 units. The limit goes by window pixels.
  view.fit(...window);
  const row = addRow();
  press(list)
    .moveBy(0, 8 * pixel)
    .release();
  expect({ taps: row.taps, y: content.y }).toEqual({ taps: 1, y: 200 });
  press(list)
    .moveBy(0, 12 * pixel)
    .release();
  expect(row.taps).toBe(1);
  expect(content.y).toBeCloseTo(200 + 12 * pixel);
});

it.each<[string, () => Promise<unknown>]>([
  ['after a swipe', async () => [(await swipe(60, 3)).release(), await play(0.1)]],
  ['back from beyond its end', async () => [(await swipe(-300, 20)).release(), await play(0.1)]],
  ['to a place by itself', async () => [scroll.scrollToBottom(1), await play(0.1)]],
  ['under another finger', () => swipe(60, 3)],
  ['further than a busy page has drawn', async () => press(list).moveBy(0, 60).release()],
])('only stops when it is touched while it glides %s', async (_, move) => {
  const row = addRow();
  // Comes before the listeners, or the touches of the swipe itself would be heard.
  await move();
  const heard: string[] = [];
  for (const type of ['touch-start', 'touch-end']) row.node.on(type, () => heard.push(type));
  const { y } = content;
  tap({ x: 800, y: 300 });
  expect({ heard, y: content.y }).toEqual({ heard: [], y });
});

it('may be dragged on by the finger that has stopped it, and then takes taps', async () => {
  const row = addRow();
  (await swipe(60, 3)).release();
  await play(0.1);
  const { y } = content;
  // The drag counts from the place where the touch stopped the glide, and the row gets no tap.
  press(list).moveBy(0, 30).release();
  expect({ taps: row.taps, y: content.y }).toEqual({ taps: 0, y: y + 30 });
  await play(0.1);
  tap(list, true);
  expect(row.taps).toBe(1);
});

it('glides so slowly in the end that a tap means what lies there', async () => {
  const row = addRow();
  (await swipe(60, 3)).release();
  await play(1.5);
  const { y } = content;
  await play(1 / 60);
  // Still moving, though so little that the tap goes through to the row.
  expect(content.y).toBeGreaterThan(y);
  tap(list);
  expect(row.taps).toBe(1);
});

it('turns with the wheel as far as the ends, but not beneath a pop-up', () => {
  wheel(list, 100);
  expect(content.y).toBe(300);
  // 300 - 500 would be -200, but the wheel stops at the end, 200.
  wheel(list, -500);
  expect(content.y).toBe(200);
  const popup = new Node('popup');
  popup.setSize(3200, 1440);
  popup.addComponent(Blocker);
  game.root.addChild(popup);
  wheel(list, 100);
  // It hangs under the game's root and not the list, so `afterEach` would leave it there.
  popup.destroy();
  expect(content.y).toBe(200);
  expect(events).toEqual([300, 200]);
});

it('leaves a drag to the outer view when it has nothing to move that way', () => {
  const inner = new Node('inner');
  inner.setSize(300, 100);
  const row = new Node('row');
  row.setSize(900, 100);
  inner.addChild(row);
  Object.assign(inner.addComponent(ScrollView), { content: row, horizontal: true, vertical: false });
  content.addChild(inner);
  inner.y = -50;
  // Mostly vertical, which the inner view does not scroll, so the outer one moves from 200 to 240.
  // The sideways drag then moves the row alone.
  press(inner).moveBy(5, 40).release();
  expect({ rowX: row.x, contentY: content.y }).toEqual({ rowX: 0, contentY: 240 });
  press(inner).moveBy(-40, 5).release();
  expect({ rowX: row.x, contentY: content.y }).toEqual({ rowX: -40, contentY: 240 });
});

it('shows by its bar which part is seen, and none while that is all', async () => {
  const bar = new Node('bar');
  bar.setSize(6, 10);
  list.addChild(bar);
  scroll.bar = bar;
  // The view shows 400 of 1000, so the bar takes 160 of its 400, and its centre runs from 200 - 80
  // = 120 down to -120.
  const look = () => ({ isShown: bar.active, height: bar.height, y: bar.y });
  await play(0.1);
  expect(look()).toEqual({ isShown: true, height: 160, y: 120 });
  scroll.scrollToBottom();
  await play(0.1);
  expect(look()).toEqual({ isShown: true, height: 160, y: -120 });
  content.height = VIEW;
  await play(0.1);
  expect(bar.active).toBe(false);
});
