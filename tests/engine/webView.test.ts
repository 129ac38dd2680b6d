/*
 * Checks the web pages that lie over nodes: when they open, hide, close and open again. The
 * headless device lists its pages, also the closed ones, and their boxes show what a browser would
 * be told. The tests share that device and its list, so later ones look for their page by its
 * state or address.
 */
import { beforeAll, expect, it } from 'vitest';
import { Blocker, game, Node, WebView } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';

beforeAll(() => {
  run();
});

function add(name: string, parent = game.root): Node {
  const node = new Node(name);
  node.setSize(400, 300);
  parent.addChild(node);
  return node;
}

it('lies over its node, hides beneath a pop-up and closes with its screen', async () => {
  const screen = add('screen');
  screen.addComponent(Blocker);
  screen.setPosition(800, 360);
  const frame = add('frame', screen);
  frame.addComponent(WebView).url = '/help.html';
  await play(0.1);
  const page = device().pages[0]!;
  expect(page).toMatchObject({ url: '/help.html', open: true });
  // The box is given from the node's centre, so it begins at -200, and the matrix carries it to
  // its place.
  expect(page.box).toMatchObject({ visible: true, x: -200, width: 400, matrix: { tx: 800, ty: 360 } });

  const popup = add('popup');
  popup.setPosition(900, 360);
  // The pop-up covers 700 to 1100 and so overlaps the frame at 600 to 1000. The screen has a
  // Blocker too, but that lies beneath the page and must not hide it.
  popup.addComponent(Blocker);
  await play(0.1);
  expect(page.box?.visible).toBe(false);
  popup.destroy();
  await play(0.1);
  expect(page.box?.visible).toBe(true);

  screen.active = false;
  expect(page.open).toBe(false);
});

it('leaves its place to what the node shows when a film is lost, and tries again at the next showing', async () => {
  const frame = add('cinema');
  frame.addComponent(WebView).url = '/help.mp4';
  const shown = () => device().pages.filter(({ open, url }) => open && url === '/help.mp4').length;
  device().pages.at(-1)!.onLost();
  await play(0.1);
  expect(shown()).toBe(0);
  // Only a new showing opens the page again; the frames played before it did not.
  frame.active = false;
  frame.active = true;
  expect(shown()).toBe(1);
  frame.destroy();
});

it('opens what refuses to be framed in a tab of its own', () => {
  WebView.refusing.push('https://pay.');
  add('shop').addComponent(WebView).url = 'https://pay.example/order';
  expect(device().openedUrls).toEqual(['https://pay.example/order']);
  expect(device().pages.filter((page) => page.open)).toEqual([]);
});
