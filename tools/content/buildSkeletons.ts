/*
 * Turns figures, made of drawn parts and motion functions, into packed pictures and skeleton files
 * with keyframes. Figures are grouped by page: their parts are cut out and packed together, and
 * each skeleton points into that one picture. Joints and part middles are measured from the feet
 * with y upwards, then turned into offsets from a bone. Motions are sampled frame by frame and
 * thinned to the keys that straight lines cannot replace. Drawing waits until a file has to be
 * made, so an unchanged page need not be drawn.
 */
import sharp from 'sharp';
import { PARTS } from '../../content/art/figures';
import { picture } from '../../content/art/shapes';
import { BONES, type FigureSource } from '../../content/figures/figure';
import type { Bend, BoneName, Motion, Pose } from '../../content/figures/motions';
import type { SkeletonFile } from '../../src/engine/anim/skeletonData';
import { DRAWING } from './buildPictures';
import { DRAWN_WITH } from './drawnWith';
import { packShelves } from './packShelves';
import { type ContentStore, hashOf } from './store';

const SCALE = 2;
/** In how many frames of a motion a second passes. */
const FPS = 15;
const PAGE_SIDE = 2048;
const GAP = 4;
/** Room below the feet and at the sheet's edges, in design units. */
const MARGIN = 40;
/**
 * The order here is the order of the slots in the skeleton file, with the puff last.
 */
const SLOTS: readonly BoneName[] = [...PARTS, 'puff'];

type Point = readonly [x: number, y: number];
const round = (value: number) => Math.round(value * 1000) / 1000;

/** @param parts keeps what was made of each figure, so that a later build need not draw it again */
export async function buildSkeletons(store: ContentStore, parts: ContentStore, figures: readonly FigureSource[]) {
  // Figures with the same page share one picture; a figure without a page gets a picture under its
  // own path.
  const pages = new Map<string, FigureSource[]>();
  for (const figure of figures) {
    const name = figure.page ? `pages/figures-${figure.page}` : `spine/${figure.path}/root`;
    pages.set(name, [...(pages.get(name) ?? []), figure]);
  }
  await Promise.all([...pages].map(([name, together]) => buildPage(store, parts, name, together)));
}

/** Builds one picture, and the figures whose parts lie on it. */
async function buildPage(store: ContentStore, parts: ContentStore, name: string, figures: readonly FigureSource[]) {
  const drawn = hashOf(DRAWN_WITH, JSON.stringify(figures.map(({ parts }) => parts)));
  // Holds the promise, not the result, so the picture and all skeletons of the page share one
  // drawing even if several ask before it is done.
  let drawing: ReturnType<typeof drawParts> | undefined;
  const draw = () => {
    drawing ??= drawParts(figures);
    return drawing;
  };
  const atlas = await store.file(`${name}-${drawn}.webp`, async () => (await draw()).page);
  for (const figure of figures) {
    const path = `spine/${figure.path}/root`;
    const animations = Object.fromEntries(
      Object.entries(figure.motions).map(([name, motion]) => [name, animationOf(figure, motion)]),
    );
    // Motions are functions, which JSON cannot show, so the computed animations are hashed
    // instead. The drawn hash covers the parts of all figures on the page, since a change to one
    // can move the places of the others.
    const hash = hashOf(drawn, JSON.stringify([figure.joints, figure.looksLeft, animations]));
    const file = await parts.file(`${path}-${hash}.json`, async () => {
      const { regions } = await draw();
      // Regions are found by drawing, but the skeleton needs them by part name. Two parts with the
      // same drawing get the same region.
      const own = Object.entries(figure.parts).map(([part, svg]) => [part, regions.get(svg)!] as const);
      return JSON.stringify(skeletonOf(figure, new Map(own), animations));
    });
    store.addText(path, parts.read(file), { kind: 'skeleton', atlas });
  }
}

interface Region {
  /** Where the part lies on the picture, in stored pixels. */
  rect: [x: number, y: number, width: number, height: number];
  /** The middle of the part, in design units from the figure's feet, y upwards. */
  middle: Point;
}

/** Draws a part on a sheet of its own, and cuts it out. */
async function cutOut({ path, reach: [side, top] = [80, 130] }: FigureSource, name: string, svg: string) {
  // The feet lie at this point of the sheet, counted from its top left. With the default reach it
  // is (120, 170), on a sheet of 240 by 210 units, or 480 by 420 pixels.
  const [x, y] = [side + MARGIN, top + MARGIN];
  const sheet = sharp(Buffer.from(picture(2 * x, y + MARGIN, svg, { x, y, scale: SCALE })));
  const { data, info } = await sheet.raw().toBuffer({ resolveWithObject: true });
  const { left, top: upper, width, height } = inkBox(data, info.width, info.height);
  // Ink on the outermost pixels may go on beyond the sheet, so the part could be cut off. Ink that
  // only enters the margin passes.
  if (!left || !upper || left + width === info.width || upper + height === info.height) {
    throw new Error(`The part "${name}" of "${path}" is larger than its reach.`);
  }
  // Each pixel takes four bytes. The rows are taken out singly because the sheet is wider than the
  // box.
  const rows = Array.from({ length: height }, (_, row) => {
    const start = ((upper + row) * info.width + left) * 4;
    return data.subarray(start, start + width * 4);
  });
  // Goes from pixels back to units and turns y upwards. With left 200, width 40, upper 100, height
  // 60 and the feet at (120, 170), the middle is (-10, 105).
  const middle = [(left + width / 2) / SCALE - x, y - (upper + height / 2) / SCALE] as const;
  return { svg, data: Buffer.concat(rows), width, height, middle };
}

/** Lays all parts on one picture. Returns their places by their drawings, since several figures may share a part. */
async function drawParts(figures: readonly FigureSource[]) {
  // Keyed by drawing, so a shared part is cut once, on a sheet with the reach of the first figure
  // that has it. The middle counts from the feet, so it also holds for the others.
  const cuts = new Map<string, ReturnType<typeof cutOut>>();
  for (const figure of figures) {
    for (const [name, svg] of Object.entries(figure.parts))
      if (!cuts.has(svg)) cuts.set(svg, cutOut(figure, name, svg));
  }
  // A skeleton entry names a single atlas, so a second page cannot be used and is an error.
  const [page, ...more] = packShelves(await Promise.all(cuts.values()), PAGE_SIDE, GAP);
  if (!page || more.length)
    throw new Error(`The page of "${figures[0]!.path}" is empty, or its parts do not fit on it.`);
  const layers = page.placed.map(({ item: { data, width, height }, x, y }) => {
    return { input: data, raw: { width, height, channels: 4 as const }, left: x, top: y };
  });
  const create = { width: page.width, height: page.height, channels: 4 as const, background: '#0000' };
  const regions = new Map(
    page.placed.map(({ item: { svg, width, height, middle }, x, y }): [string, Region] => {
      return [svg, { rect: [x, y, width, height], middle }];
    }),
  );
  return { page: await sharp({ create }).composite(layers).webp(DRAWING).toBuffer(), regions };
}

/** The box of all pixels that are not clear. */
function inkBox(data: Buffer, width: number, height: number) {
  // Reads the four channels of a pixel as one number, which is zero only if all four are zero. The
  // data must have four channels, and its byteOffset must be a multiple of 4, or the constructor
  // throws.
  const pixels = new Uint32Array(data.buffer, data.byteOffset, width * height);
  let [left, right, top, bottom] = [width, 0, height, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (!pixels[y * width + x]) continue;
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      // Rows run downwards, so the latest row with ink is the lowest and needs no comparison.
      bottom = y;
    }
  }
  return { left, top, width: right - left + 1, height: bottom - top + 1 };
}

function skeletonOf(
  { joints = {} }: FigureSource,
  regions: ReadonlyMap<string, Region>,
  animations: SkeletonFile['animations'],
): SkeletonFile {
  // A bone without a joint, and the missing parent of a top bone, count as lying at the feet.
  const joint = (name: BoneName | null): Point => (name && joints[name]) || [0, 0];
  const bones = BONES.map(([name, parent]) => {
    // Bones are placed relative to their parent: a joint at (5, 80) under one at (0, 50) gives (5,
    // 30).
    const [[x, y], [fromX, fromY]] = [joint(name), joint(parent)];
    return { name, parent: parent ?? 'root', x: x - fromX, y: y - fromY };
  });
  const slots = SLOTS.filter((name) => regions.has(name));
  const attachment = (name: BoneName) => {
    const [[x, y], [boneX, boneY]] = [regions.get(name)!.middle, joint(name)];
    return { [name]: { x: round(x - boneX), y: round(y - boneY) } };
  };
  return {
    bones: [{ name: 'root' }, ...bones],
    slots: slots.map((name) => ({ name, bone: name, attachment: name, ...(name === 'puff' && { color: 'ffffff00' }) })),
    skins: [{ name: 'default', attachments: Object.fromEntries(slots.map((name) => [name, attachment(name)])) }],
    regions: Object.fromEntries([...regions].map(([name, { rect }]) => [name, rect])),
    animations,
  };
}

type Animation = NonNullable<SkeletonFile['animations']>[string];
type Key = NonNullable<NonNullable<Animation['bones']>[string][string]>[number];

/** Takes the motion's poses frame by frame, and keeps the keys that matter. */
function animationOf({ parts, looksLeft }: FigureSource, { frames, pose }: Motion): Animation {
  // Mirrors turns and sideways shifts for figures that look left; height and scale stay as they
  // are.
  const way = looksLeft ? -1 : 1;
  // Both ends are sampled, from 0 to 1: 30 frames give 31 poses and last 2 seconds.
  const poses = Array.from({ length: frames + 1 }, (_, i) => pose(i / frames));
  const keysOf = (read: (pose: Pose) => number[], tolerance: number, key: (values: number[]) => Key) => {
    const rows = poses.map((pose) => read(pose).map(round));
    const rest = read({});
    // An empty pose yields the resting values. A track that stays this close to them gets no keys,
    // and strip drops it.
    if (rows.every((values) => values.every((value, i) => Math.abs(value - rest[i]!) < tolerance))) return undefined;
    return corners(rows, tolerance).map((frame) => ({ time: round(frame / FPS), ...key(rows[frame]!) }));
  };
  const bend = (name: BoneName, read: (bend: Bend) => number[]) => (pose: Pose) => read(pose[name] ?? {});
  const bones = BONES.map(([name]) => {
    const tracks = {
      rotate: keysOf(
        bend(name, ({ turn = 0 }) => [-turn * way]),
        0.2,
        ([value]) => ({ value }),
      ),
      translate: keysOf(
        bend(name, ({ x = 0, y = 0 }) => [x * way, y]),
        0.1,
        ([x, y]) => ({ x, y }),
      ),
      scale: keysOf(
        bend(name, ({ scaleX = 1, scaleY = 1 }) => [scaleX, scaleY]),
        0.003,
        ([x, y]) => ({ x, y }),
      ),
    };
    return [name, strip(tracks)] as const;
  });
  const slots = SLOTS.filter((name) => parts[name]).map((name) => {
    const rgba = keysOf(
      (pose) => [alphaOf(pose, name)],
      0.01,
      ([alpha]) => ({ color: `ffffff${hex(alpha!)}` }),
    );
    return [name, strip({ rgba })] as const;
  });
  // The last key tells how long the animation is.
  const end = { root: { rotate: [{ time: round(frames / FPS), value: 0 }] } };
  return { bones: { ...strip(Object.fromEntries(bones)), ...end }, slots: strip(Object.fromEntries(slots)) };
}

/**
 * Shares outside 0 to 1 are clamped, so the result has two digits: 0.5 becomes 128, written 80.
 */
const hex = (share: number) =>
  Math.round(Math.min(1, Math.max(0, share)) * 255)
    .toString(16)
    .padStart(2, '0');

/** How visible a part is. It fades with all parts that carry it. The puff shows only in motions that set it. */
function alphaOf(pose: Pose, name: BoneName): number {
  // Climbs from parent to parent until a bone has none, multiplying on the way: 0.5 under a parent
  // at 0.5 gives 0.25.
  const parent = BONES.find(([bone]) => bone === name)?.[1];
  const own = pose[name]?.alpha ?? (name === 'puff' ? 0 : 1);
  return own * (parent ? alphaOf(pose, parent) : 1);
}

/** Leaves out tracks without any keys. */
function strip<T extends object>(tracks: T) {
  // Empty objects count as missing too, so a bone whose tracks were all dropped disappears in the
  // outer call.
  const isTold = (value: unknown) => value !== undefined && Object.keys(value as object).length > 0;
  return Object.fromEntries(Object.entries(tracks).filter(([, value]) => isTold(value)));
}

/** The frames that are needed as keys: all others lie nearly on straight lines between them. */
function corners(rows: readonly number[][], tolerance: number, first = 0, last = rows.length - 1): number[] {
  // The largest gap of any value from the straight line between the first and last frame, taken at
  // the same moment.
  const distance = (frame: number) => {
    const share = (frame - first) / (last - first);
    const onLine = (i: number) => rows[first]![i]! * (1 - share) + rows[last]![i]! * share;
    return Math.max(...rows[frame]!.map((value, i) => Math.abs(value - onLine(i))));
  };
  let farthest = first;
  for (let frame = first + 1; frame < last; frame++) {
    // A frame must exceed the tolerance and beat the farthest so far; on a tie the earlier one
    // stays.
    if (distance(frame) > Math.max(tolerance, farthest > first ? distance(farthest) : 0)) farthest = frame;
  }
  if (farthest === first) return [first, last];
  // Both halves contain the splitting frame, so the second drops it. Values 0, 10, 20, 10, 0 split
  // at frame 2 and give the keys 0, 2 and 4.
  return [...corners(rows, tolerance, first, farthest), ...corners(rows, tolerance, farthest, last).slice(1)];
}
