/*
 * Turns a parsed skeleton file into data that a pose can be computed from at any time. The reader
 * first numbers bones and slots by their order in the file and cuts the regions out of the page,
 * since everything built afterwards refers to those numbers and pictures. Animations are stored as
 * tracks under the same numbers, so a pose walks bones, slots and tracks side by side. One set of
 * unknown features is handed through all reading steps and logged once at the end.
 */
import { Asset } from '../assets/kinds';
import type { Matrix, Picture } from '../backend';
import { compose, identity } from '../core/matrix';

/*
 * The file of a figure: `bones`, `slots`, `skins`, `animations` as usual in skeleton files, and beside them
 * `regions`: { "<region>": [x, y, width, height] }, the places of the parts on the figure's picture, in stored pixels.
 */
export interface SkeletonFile {
  bones: {
    name: string;
    parent?: string;
    x?: number;
    y?: number;
    rotation?: number;
    scaleX?: number;
    scaleY?: number;
  }[];
  slots?: { name: string; bone: string; color?: string; attachment?: string }[];
  skins?: { name: string; attachments?: Record<string, Record<string, RegionFile>> }[];
  animations?: Record<string, AnimationFile>;
  regions: Record<string, [x: number, y: number, width: number, height: number]>;
}

interface RegionFile {
  type?: string;
  /** The region's name, if it differs from the attachment's. */
  path?: string;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
  width?: number;
  height?: number;
}

interface KeyFile {
  time?: number;
  curve?: unknown;
  value?: number;
  x?: number;
  y?: number;
  color?: string;
  name?: string | null;
}

interface AnimationFile {
  bones?: Record<string, Record<string, KeyFile[]>>;
  slots?: Record<string, Record<string, KeyFile[]>>;
}

/** Keys of one value over time; a stepped key holds until the next. */
export interface Track<T> {
  /**
   * Have to ascend: the pose searches backwards from the last key for the first one that is not
   * later than the moment, and nothing here sorts them.
   */
  times: number[];
  values: T[];
  stepped: boolean[];
}

/**
 * The resting place, relative to the parent. `parent` is an index, or -1 for a root, and has to be
 * lower than the bone's own, because the pose multiplies by the parent's finished matrix in a
 * single pass.
 */
interface Bone {
  name: string;
  parent: number;
  x: number;
  y: number;
  rotation: number;
  scaleX: number;
  scaleY: number;
}

type Rgba = readonly [red: number, green: number, blue: number, alpha: number];

/** A part of the figure's picture, placed on its bone. */
export interface Region {
  picture: Picture;
  /** From the picture's own box, centred and in design units, to the bone's space. */
  matrix: Matrix;
}

export interface Slot {
  name: string;
  bone: number;
  color: Rgba;
  attachment: string | null;
  regions: ReadonlyMap<string, Region>;
}

/**
 * Changes to the resting bone, not replacements: the pose adds `rotate` and `translate` and
 * multiplies by `scale`. That is why a key without values reads as 0, 0 or as 1, 1.
 */
interface BoneTracks {
  rotate?: Track<readonly number[]>;
  translate?: Track<readonly number[]>;
  scale?: Track<readonly number[]>;
}

/**
 * These replace the slot's own values. Before its first key, an attachment track leaves the slot's
 * own attachment in place, while a colour track already gives its first colour.
 */
interface SlotTracks {
  rgba?: Track<readonly number[]>;
  attachment?: Track<string | null>;
}

export interface SkeletonAnimation {
  name: string;
  duration: number;
  /** Tracks by the index of the bone or slot; undefined for one without keys. */
  bones: (BoneTracks | undefined)[];
  slots: (SlotTracks | undefined)[];
}

/** One figure: its bones, its parts and all its animations. */
export class SkeletonData extends Asset {
  constructor(
    path: string,
    readonly bones: readonly Bone[],
    readonly slots: readonly Slot[],
    readonly animations: ReadonlyMap<string, SkeletonAnimation>,
    private readonly picture: Picture | null = null,
  ) {
    super(path);
  }

  override prepare(): Promise<unknown> | null {
    return this.picture?.prepare() ?? null;
  }
}

type CutRegion = (x: number, y: number, width: number, height: number) => Picture;

/** Reads a figure's file. What this player does not know is left out, with one line in the log. */
export function readSkeleton(path: string, file: SkeletonFile, page: Picture | null, cut: CutRegion): SkeletonData {
  const unknown = new Set<string>();
  const boneIndex = new Map(file.bones.map((bone, i) => [bone.name, i]));
  const slotIndex = new Map((file.slots ?? []).map((slot, i) => [slot.name, i]));
  // Cut once for each region, so attachments that name the same region share one picture.
  const pictures = new Map(Object.entries(file.regions).map(([name, rect]) => [name, cut(...rect)]));

  const bones = file.bones.map(({ name, parent, x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1 }) => {
    return { name, parent: parent === undefined ? -1 : boneIndex.get(parent)!, x, y, rotation, scaleX, scaleY };
  });
  // Only the first skin is used; without it the slots have no regions and nothing is drawn.
  const skin = file.skins?.[0]?.attachments ?? {};
  const slots = (file.slots ?? []).map(({ name, bone, color, attachment = null }) => ({
    name,
    bone: boneIndex.get(bone)!,
    color: readColor(color),
    attachment,
    regions: readRegions(skin[name] ?? {}, pictures, unknown),
  }));
  const animations = Object.entries(file.animations ?? {}).map(([name, animation]) => {
    return [name, readAnimation(name, animation, boneIndex, slotIndex, unknown)] as const;
  });

  if (unknown.size) console.warn(`${path}: left out ${[...unknown].join(', ')}`);
  return new SkeletonData(path, bones, slots, new Map(animations), page);
}

function readRegions(files: Record<string, RegionFile>, pictures: ReadonlyMap<string, Picture>, unknown: Set<string>) {
  // Keyed by the attachment's name, not the region's, since slots and attachment keys refer to
  // that.
  const regions = new Map<string, Region>();
  for (const [name, file] of Object.entries(files)) {
    const picture = pictures.get(file.path ?? name);
    if (file.type && file.type !== 'region') unknown.add(`attachment type "${file.type}"`);
    else if (!picture) unknown.add(`region "${file.path ?? name}"`);
    else regions.set(name, { picture, matrix: regionMatrix(file, picture) });
  }
  return regions;
}

function regionMatrix(file: RegionFile, picture: Picture): Matrix {
  const { x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, width = picture.width, height = picture.height } = file;
  // Stretches the picture to the size the file asks for: a width of 100 for a picture 50 wide
  // gives 2, and with a `scaleX` of 1.5 the matrix gets 3. An empty picture keeps 1, which avoids
  // a division by zero.
  const toPictureX = picture.width ? width / picture.width : 1;
  const toPictureY = picture.height ? height / picture.height : 1;
  return compose(identity(), x, y, rotation, scaleX * toPictureX, scaleY * toPictureY);
}

function readAnimation(
  name: string,
  file: AnimationFile,
  boneIndex: ReadonlyMap<string, number>,
  slotIndex: ReadonlyMap<string, number>,
  unknown: Set<string>,
): SkeletonAnimation {
  // Raised by each track as it is read: rotation keys up to 0.8 and colour keys up to 1.2 give
  // 1.2. Kinds of keys that are left out don't lengthen it.
  let duration = 0;
  const track = <T>(keys: KeyFile[], read: (key: KeyFile) => T): Track<T> => {
    const times = keys.map((key) => key.time ?? 0);
    duration = Math.max(duration, ...times);
    // Keys with such a curve are kept, but the pose moves between them in a straight line.
    if (keys.some((key) => Array.isArray(key.curve))) unknown.add('curves');
    return { times, values: keys.map(read), stepped: keys.map((key) => key.curve === 'stepped') };
  };

  const bones: (BoneTracks | undefined)[] = [];
  for (const [bone, { rotate, translate, scale, ...rest }] of Object.entries(file.bones ?? {})) {
    for (const kind of Object.keys(rest)) unknown.add(`bone keys "${kind}"`);
    // Filled by index, so bones without keys stay holes, which read as undefined.
    bones[boneIndex.get(bone)!] = {
      rotate: rotate && track(rotate, (key) => [key.value ?? 0]),
      translate: translate && track(translate, (key) => [key.x ?? 0, key.y ?? 0]),
      scale: scale && track(scale, (key) => [key.x ?? 1, key.y ?? 1]),
    };
  }
  const slots: (SlotTracks | undefined)[] = [];
  for (const [slot, { rgba, attachment, ...rest }] of Object.entries(file.slots ?? {})) {
    for (const kind of Object.keys(rest)) unknown.add(`slot keys "${kind}"`);
    // An attachment key without a name gives null, which hides the part from then on.
    slots[slotIndex.get(slot)!] = {
      rgba: rgba && track(rgba, (key) => readColor(key.color)),
      attachment: attachment && track(attachment, (key) => key.name ?? null),
    };
  }
  for (const kind of Object.keys(file)) if (kind !== 'bones' && kind !== 'slots') unknown.add(`"${kind}" keys`);
  return { name, duration, bones, slots };
}

/** "rrggbbaa" as four shares from 0 to 1. */
function readColor(text = 'ffffffff'): Rgba {
  // "ff8000ff" gives 1, 128 / 255 or about 0.5, 0 and 1. Missing digits count as "ff", so a text
  // of six digits is opaque.
  const part = (at: number) => Number.parseInt(text.slice(at, at + 2) || 'ff', 16) / 255;
  return [part(0), part(2), part(4), part(6)];
}
