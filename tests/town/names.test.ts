/*
 * Checks where the names below the figures go when players stand close together. The table calls
 * placeNames with a fixed name and one neighbour, and expects the neighbour's sideways shift, or
 * null where the name is hidden. The second test lets 49 visitors walk through a real town, and
 * measures in each of 240 frames how the plates moved since the frame before and whether they
 * overlap.
 */
import { expect, test } from 'vitest';
import { play } from '../../src/engine/headless';
import { type Named, placeNames } from '../../src/scene/town/namePlaces';
import { addVisitor, inTown } from './fixture';

/**
 * aside is the shift that the name had before, or null if it was not shown. It decides whether a
 * name may appear at its place at once or has to glide there.
 */
const named = (x: number, aside: number | null = null, y = 160) => ({ x, y, width: 120, aside });

// Two names 120 wide need 124 between their centres: at 900 the distance from 800 is 100, hence a
// shift of 24. A hidden name may appear there at once, but one shown at 0 may not jump so far and
// gives null. A shift of 30 that is no longer needed shrinks to 20 in one step.
test.each<[string, Named, number | null]>([
  ['with room of its own', named(924), 0],
  ['on another row', named(800, null, 124), 0],
  ['too near on the right', named(900), 24],
  ['too near on the left', named(700), -24],
  ['that would leave its figure', named(870), null],
  ['that would have to jump aside', named(900, 0), null],
  ['that is pushed slowly', named(920, 0), 4],
  ['whose neighbour has gone', named(1000, 30), 20],
  ['behind the legs of somebody else', named(810, null, 200), null],
  ['beside them', named(870, null, 200), 24],
])('a name %s', (_, other, place) => {
  expect(placeNames(named(800, 0), [other])).toEqual([place]);
});

test('among fifty players who walk, names stay below their figures, and neither jump, flicker nor cover each other', async () => {
  const { me, town } = await inTown();
  const walkers = Array.from({ length: 49 }, (_, i) => ({
    ...addVisitor(me.player, 300 + 20 * i, {}, ['甲', '锅巴大侠', 'Li'][i % 3]),
    x: 300 + 20 * i,
    y: 80 + ((i * 37) % 160),
    speed: (i % 2 ? 1 : -1) * (3 + (i % 8)),
  }));
  const walk = async (frame: number) => {
    for (const walker of walkers) {
      // All turn round once in 60 frames, so they keep crossing each other instead of walking out
      // of the crowd.
      if (frame % 60 === 0) walker.speed *= -1;
      walker.x += walker.speed;
      if (frame % 3 === 0) walker.y += walker.speed > 0 ? 5 : -5;
      walker.walkTo(walker.x, walker.y);
    }
    await play(1 / 60);
    // The moves must have reached the client before the plates are measured.
    await me.line.drain();
  };
  const figureOf = (uin: number) => town.townSceneView!.getPlayerView(uin);
  await me.until(() => walkers.every(({ uin }) => figureOf(uin)));
  const names = [me.player, ...walkers].map(({ uin }) => ({
    plate: figureOf(uin)!.node.child('RoleNameNode')!,
    lastX: 0,
    lastSeen: Number.NEGATIVE_INFINITY,
  }));

  let clear = 0;
  for (let frame = 1; frame <= 240; frame++) {
    await walk(frame);
    const shown = names.filter(({ plate }) => plate.active);
    for (const name of shown) {
      // The number of frames in which the name was hidden: 0 if it was shown in the frame before.
      // Last seen in 10 and back in 27 gives 16, the shortest absence allowed.
      const [x, away] = [name.plate.x, frame - name.lastSeen - 1];
      expect(Math.abs(x)).toBeLessThan(45);
      if (away) expect(away).toBeGreaterThan(15);
      else expect(Math.abs(x - name.lastX)).toBeLessThan(11);
      Object.assign(name, { lastX: x, lastSeen: frame });
    }
    const boxes = shown
      .filter(({ plate }) => plate.opacity === 255)
      .map(({ plate: { x, width, parent } }) => ({ x: x + parent!.x, y: parent!.y, width }));
    const isCovered = (one: (typeof boxes)[0], i: number) =>
      boxes
        .slice(i + 1)
        .some(({ x, y, width }) => Math.abs(one.y - y) < 34 && Math.abs(one.x - x) < (one.width + width) / 2);
    expect(boxes.filter(isCovered)).toEqual([]);
    clear += boxes.length;
  }
  // Hiding every name would satisfy all the checks above, so on average more than five must be
  // fully visible.
  expect(clear / 240).toBeGreaterThan(5);
});
