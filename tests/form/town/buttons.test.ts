import { afterEach, expect, test, vi } from 'vitest';
import { BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../../src/data/guide';
import { ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { Button, type Node } from '../../../src/engine';
import { device } from '../../../src/engine/headless';
import { button, iconOf } from '../../../src/form/town/townButtons';
import { inTown } from '../../town/fixture';

/** Two buttons may overlap by this many pixels, since their edges are empty. */
const SHARED_EDGE = 4;
/** Width and height of the window in CSS pixels, and what a camera takes away at both ends together. */
const WINDOWS = { computer: [1600, 720, 0], phone: [844, 390, 94] } as const;

/** A player who has opened all features, but still sees the guide's figure: the rows are never fuller. */
const FULLEST = {
  [ROLE_BASE_ID.COPY_CHAPTER]: 5,
  [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 1,
  [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: PROGRESS.END_COMPOSE_GUIDE,
};

function boxOf(node: Node) {
  const { x, y } = node.seenMiddle;
  const { a, d } = node.drawMatrix;
  return { x, y, width: Math.abs(a) * node.width, height: Math.abs(d) * node.height };
}

function overlap(one: Node, other: Node): boolean {
  const [a, b] = [boxOf(one), boxOf(other)];
  const sharedWidth = (a.width + b.width) / 2 - Math.abs(a.x - b.x);
  const sharedHeight = (a.height + b.height) / 2 - Math.abs(a.y - b.y);
  return Math.min(sharedWidth, sharedHeight) > SHARED_EDGE;
}

const holds = (outer: Node, inner: Node | null): boolean => !!inner && (inner === outer || holds(outer, inner.parent));
const areNested = (one: Node, other: Node) => holds(one, other) || holds(other, one);

afterEach(() => vi.restoreAllMocks());

test.each<[string, readonly [number, number, number]]>(Object.entries(WINDOWS))(
  'no button of the town covers another on a %s, with all rows unfolded',
  async (_, window) => {
    const { me } = await inTown('demo', (player) => player.setValues(FULLEST));
    // These are not tapped, since a tap would miss a button that is covered.
    for (const toggle of ['dailyAwardNode', 'dailyPassNode']) me.find(toggle).emit('click');
    device().input.resize(...window);
    await me.wait(0.5);
    for (const text of ['zez', '登录奖励', '精英挑战']) me.find(text);
    const buttons = me
      .find('TownForm')
      .findComponents(Button)
      .map(({ node }) => node)
      .filter((node) => node.activeInHierarchy);
    const pairs = buttons.flatMap((one, i) => buttons.slice(i + 1).map((other) => [one, other] as const));
    const covered = pairs.filter((pair) => !areNested(...pair) && overlap(...pair));
    device().input.resize(...WINDOWS.computer);
    const names = covered.map((pair) => pair.map(({ name }) => name).join(' and '));
    expect(names, 'A row of src/form/town/townButtons.ts has become too long').toEqual([]);
  },
);

test('a button without a picture is named in the log, and does not keep the town from loading', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(iconOf('newNode', button('top', '新功能', [FormPath.BAG_FORM]))).toBe('');
  expect(log).toHaveBeenCalledWith(expect.stringMatching(/newNode.*icon.*unlocks\.ts/));
});
