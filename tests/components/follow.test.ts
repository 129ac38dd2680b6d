/*
 * Checks when `follow` calls a screen's drawing function: at once, and later in frames after news
 * came. The tests send messages through `news`, let a few frames pass and count the drawings. News
 * is shared by all screens, so each test counts only what its own screen drew.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { follow } from '../../src/components/base';
import { news } from '../../src/core/news';
import { Component, game, Node } from '../../src/engine';
import { play, run } from '../../src/engine/headless';

const FRAME = 1 / 60;

beforeAll(() => void run());

async function open() {
  const node = new Node('screen');
  game.root.addChild(node);
  const screen = node.addComponent(Component);
  const drawn: number[] = [];
  return { node, screen, drawn, draw: () => void drawn.push(news.count) };
}
const tell = () => news.note('logic/notify/NotifyUpdateBaseValue');

test('a screen draws at once, and once in each later frame that brought news', async () => {
  const { screen, drawn, draw } = await open();
  await follow(screen, draw);
  expect(drawn).toHaveLength(1);
  await play(3 * FRAME);
  expect(drawn).toHaveLength(1);
  // Three messages before one frame lead to a single drawing, so the count goes from 1 to 2.
  for (let i = 0; i < 3; i++) tell();
  await play(3 * FRAME);
  expect(drawn).toHaveLength(2);
  // This message doesn't count as news for a screen, so the count stays at 2.
  news.note('room/notify/NotifyEntityStateDataList');
  await play(3 * FRAME);
  expect(drawn).toHaveLength(2);
});

test('what came while the screen was hidden is drawn when it shows again', async () => {
  const { node, screen, drawn, draw } = await open();
  node.active = false;
  // The first drawing takes place even while the screen is hidden. Only the later ones wait.
  await follow(screen, draw);
  tell();
  await play(3 * FRAME);
  expect(drawn).toHaveLength(1);
  node.active = true;
  await play(3 * FRAME);
  expect(drawn).toHaveLength(2);
});

test('a screen that was closed while it loaded draws nothing', async () => {
  const { node, screen, drawn, draw } = await open();
  node.destroy();
  await play(FRAME);
  await follow(screen, draw);
  expect(drawn).toEqual([]);
});

test('a slow drawing ends before the next, which shows the latest', async () => {
  const { screen } = await open();
  const ends: (() => void)[] = [];
  const draw = vi.fn(() => new Promise<void>((resolve) => ends.push(resolve)));
  // Not awaited, because the first drawing ends only when the test calls `ends[0]`. The news that
  // comes meanwhile is kept, and leads to one more drawing after that.
  void follow(screen, draw);
  tell();
  await play(3 * FRAME);
  expect(draw).toHaveBeenCalledTimes(1);
  ends[0]!();
  await play(3 * FRAME);
  expect(draw).toHaveBeenCalledTimes(2);
});
