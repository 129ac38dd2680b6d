import { inflate } from 'pako';
import { type Clip, FrameAnimation } from '../anim/frames';
import { readSkeleton, type SkeletonData, type SkeletonFile } from '../anim/skeletonData';
import { backend, FileGone, isLineFailure, type Picture } from '../backend';
import { timers } from '../core/timers';
import type { LoopMarks } from '../playhead';
import { type Entry, pathsIn } from './entry';
import { feature } from './feature';
import { type Asset, BytesAsset, JsonAsset, SoundAsset, SpriteAtlas, SpriteFrame, TextAsset } from './kinds';
import { Prefab } from './prefab';
import { ui } from './ui';

/** The kinds of assets that can be loaded. A "remote" picture's path is its whole address. */
export interface AssetKinds {
  prefab: Prefab;
  spriteFrame: SpriteFrame;
  spriteAtlas: SpriteAtlas;
  skeleton: SkeletonData;
  json: JsonAsset;
  text: TextAsset;
  bytes: BytesAsset;
  sound: SoundAsset;
  remote: SpriteFrame;
}
export type AssetKind = keyof AssetKinds;

/** A line of the content folder's manifest.json, by the path that the client asks for. */
export interface ManifestEntry {
  kind: 'picture' | 'atlasFrame' | 'skeleton' | 'json' | 'text' | 'bytes' | 'sound';
  /** The file below the content folder. */
  url: string;
  /** The file holds the texts of many assets, by their paths, and is packed: not all hosts compress JSON. */
  isShared?: boolean;
  /** The file of the atlas page that holds a frame, or of a skeleton's picture. */
  atlas?: string;
  /** In design units. */
  size?: readonly [width: number, height: number];
  border?: readonly [left: number, right: number, top: number, bottom: number];
  /** The frame's place on its page, in stored pixels. */
  rect?: readonly [x: number, y: number, width: number, height: number];
  /** For music: the two seconds of the file between which it repeats. */
  loop?: LoopMarks;
  /** For a sound effect: how much its pitch may differ each time it is played, as a share of the pitch. */
  stray?: number;
}

/** Clips by name, as the files below "animation/" hold them; frames are paths of pictures. */
export type ClipTable = Record<string, { frames: string[]; fps: number; loop: boolean }>;

type PrefabModule = () => Promise<unknown>;

/** What could not be loaded, because an update has replaced it or the line failed. */
export type Lost = 'code' | 'content';

const CODE_PAUSE_MS = 1000;
/** A script that takes longer hangs on a silent line. It can't be fetched anew. */
const LONGEST_CODE_MS = 60_000;

const KIND_OF_FILE: Record<ManifestEntry['kind'], AssetKind> = {
  picture: 'spriteFrame',
  atlasFrame: 'spriteFrame',
  skeleton: 'skeleton',
  json: 'json',
  text: 'text',
  bytes: 'bytes',
  sound: 'sound',
};

/** Pictures may be asked for by a longer path, which names the frame within the file. */
export const assetPath = (path: string): string => path.replace(/\/spriteFrame$/, '');

/**
 * All files of bytes are packed. Whoever loads one unpacks it himself, but one that came cut has to fail here. Making no
 * text of it takes a third of the time.
 */
function checked(bytes: Uint8Array): Uint8Array {
  inflate(bytes);
  return bytes;
}

/** What is read once for all who need it. After a failure, the next one reads it again. */
function once<T>(known: Map<string, Promise<T>>, url: string, read: () => Promise<T>): Promise<T> {
  const reading = known.get(url) ?? read();
  known.set(url, reading);
  reading.catch(() => known.delete(url));
  return reading;
}

/** Loads all assets by their paths. It does not count who still needs an asset: that is left to its users. */
export class Assets {
  private folder = '';
  private files: Record<string, ManifestEntry> = {};
  private readonly prefabs = new Map<string, PrefabModule>();
  /** The paths of the prefabs, by the names of their files. */
  private readonly prefabPaths = new Map<string, string>();
  private readonly aliases = new Map<string, string>();

  /** Loaded assets by their keys, such as "spriteFrame:image/icon/coin". */
  private readonly ready = new Map<string, Asset>();
  /** The keys of loaded assets by their uuid. */
  private readonly keys = new Map<string, string>();
  private readonly loading = new Map<string, Promise<Asset>>();
  /** Pictures stay in memory as compressed files, which are small. The backend frees what it has decoded of them. */
  private readonly pictures = new Map<string, Promise<Picture>>();
  private readonly sharedTexts = new Map<string, Promise<Record<string, string>>>();

  onLost: (what: Lost) => void = () => {};
  /** How many files the line has lost so far. Who can load without them sees by this that some may still come. */
  lostCount = 0;

  /** Reads what the content folder holds. */
  async init(folder: string): Promise<void> {
    this.folder = folder;
    // Only the manifest may have changed: all other files get a new name when their contents change.
    this.files = (await backend.readText(`${folder}manifest.json`, JSON.parse, { mayHaveChanged: true })).files;
  }

  /** Takes a lazy glob of "….prefab.ts": "../form/bag/BagForm.prefab.ts" becomes "prefabs/form/bag/BagForm". */
  addPrefabs(modules: Record<string, PrefabModule>): void {
    for (const [file, module] of Object.entries(modules)) {
      const path = `prefabs/${file.replace(/^(\.*\/)*(src\/)?/, '').replace(/\.prefab\.ts$/, '')}`;
      const name = path.slice(path.lastIndexOf('/') + 1);
      const other = this.findPrefab(name) || path;
      if (other !== path) throw new Error(`Two prefabs have the same name: "${other}" and "${path}".`);
      this.prefabPaths.set(name, path);
      this.prefabs.set(path, module);
    }
  }

  /** Loads code that is needed now, in two attempts. In some browsers a failed import needs a page reload. */
  async loadCode<T>(load: () => Promise<T>): Promise<T> {
    const hanging = timers
      .delay(LONGEST_CODE_MS)
      .then(() => Promise.reject(new Error('The download of a script hangs.')));
    try {
      return await Promise.race([load().catch(() => timers.delay(CODE_PAUSE_MS).then(load)), hanging]);
    } catch (error) {
      this.onLost('code');
      throw error;
    }
  }

  get isLoading(): boolean {
    return this.loading.size > 0;
  }

  /** Whether the content folder has this asset, loaded or not. */
  hasFile(path: string): boolean {
    return Object.hasOwn(this.files, assetPath(path));
  }

  /** All files of the content folder. */
  get addresses(): string[] {
    const names = Object.values(this.files).flatMap(({ url, atlas }) => [url, atlas ?? url]);
    return [...new Set(names)].map((name) => this.folder + name);
  }

  hasPrefab(path: string): boolean {
    return this.prefabs.has(this.aliases.get(path) ?? path);
  }

  /** The path of the prefab whose file has that name; empty when there is none. */
  findPrefab(name: string): string {
    return this.prefabPaths.get(name) ?? '';
  }

  /** Lets the prefab at `otherPath` be found under `path` too, for classes that share a look. */
  alias(path: string, otherPath: string): void {
    this.aliases.set(path, otherPath);
  }

  /**
   * The asset, from memory or newly loaded. Several calls at the same time cause only one load. With
   * `isSeen` false it takes less memory: its pictures are only decoded when a frame shows them, which waits for that.
   */
  load<K extends AssetKind>(path: string, kind: K, isSeen?: boolean): Promise<AssetKinds[K]>;
  load(path: string): Promise<Asset>;
  async load(path: string, kind = this.kindOf(path), isSeen = true): Promise<Asset> {
    const key = `${kind}:${assetPath(path)}`;
    const ready = this.ready.get(key);
    if (!ready) return this.loading.get(key) ?? this.loadFresh(key, assetPath(path), kind, isSeen);
    const preparing = isSeen ? ready.prepare() : null;
    if (preparing) await preparing;
    return ready;
  }

  /** All assets of that kind below the folder, in the order of their names. */
  loadDir<K extends AssetKind>(folder: string, kind: K): Promise<AssetKinds[K][]> {
    const start = `${folder.replace(/\/$/, '')}/`;
    const paths = [...Object.keys(this.files), ...this.prefabs.keys()].filter((path) => path.startsWith(start));
    if (!paths.length) return Promise.reject(new Error(`There is no folder "${folder}".`));
    const wanted = paths.filter((path) => this.kindOf(path) === kind).sort();
    return Promise.all(wanted.map((path) => this.load(path, kind)));
  }

  /** Loads as many as it can; failed assets count as done. `onEnd` is called once, after this has returned. */
  async preload(
    paths: readonly string[],
    onProgress: ((done: number, total: number) => void) | null,
    onEnd: () => void,
  ): Promise<void> {
    let done = 0;
    const count = () => onProgress?.(++done, paths.length);
    await Promise.allSettled(paths.map((path) => this.load(path).then(count, count)));
    onEnd();
  }

  byId(uuid: string): Asset | null {
    return this.ready.get(this.keys.get(uuid) ?? '') ?? null;
  }

  /** Forgets the asset, so that the next load is a fresh one. Components that show the asset go on showing it. */
  release(asset: Asset): void {
    if (!asset.isValid) return;
    asset.isValid = false;
    this.ready.delete(this.keys.get(asset.uuid) ?? '');
    this.keys.delete(asset.uuid);
    asset.unload();
  }

  private loadFresh(key: string, path: string, kind: AssetKind, isSeen: boolean): Promise<Asset> {
    const keep = async (asset: Asset) => {
      // On a slow line, the first pictures of a prefab may have lost their decoded pixels while the last ones loaded.
      if (isSeen) await asset.prepare();
      if (asset instanceof Prefab && !asset.isWhole) return asset;
      this.ready.set(key, asset);
      this.keys.set(asset.uuid, key);
      return asset;
    };
    const loading = this.readers[kind](path)
      .then(keep)
      .finally(() => this.loading.delete(key));
    this.loading.set(key, loading);
    return loading;
  }

  private kindOf(path: string): AssetKind {
    const isPrefab = this.hasPrefab(path) || path.startsWith('animation/');
    return isPrefab ? 'prefab' : KIND_OF_FILE[this.file(path).kind];
  }

  private file(path: string): ManifestEntry {
    const file = this.files[assetPath(path)];
    if (!file) throw new FileGone(`There is no asset "${path}".`);
    return file;
  }

  private readonly readers: { [K in AssetKind]: (path: string) => Promise<AssetKinds[K]> } = {
    prefab: async (path) => {
      const module = this.prefabs.get(this.aliases.get(path) ?? path);
      const entry = module ? ((await this.loadCode(module)) as { default: Entry }).default : await this.readClips(path);
      return this.withPictures(path, entry);
    },
    spriteFrame: async (path) => {
      const { url, atlas, rect, size, border } = this.file(path);
      const picture = atlas && rect ? backend.cutPicture(await this.picture(atlas), ...rect) : await this.picture(url);
      const [left = 0, right = 0, top = 0, bottom = 0] = border ?? [];
      return new SpriteFrame(path, picture, border ? { left, right, top, bottom } : null, size?.[0], size?.[1]);
    },
    spriteAtlas: async (path) => {
      const frames = await this.loadDir(path, 'spriteFrame');
      return new SpriteAtlas(path, new Map(frames.map((frame) => [frame.name, frame])));
    },
    skeleton: async (path) => {
      const { atlas } = this.file(path);
      if (!atlas) throw new Error(`The skeleton "${path}" has no picture.`);
      const [file, picture] = await Promise.all([this.readText<SkeletonFile>(path, JSON.parse), this.picture(atlas)]);
      const cut = (...rect: [number, number, number, number]) => backend.cutPicture(picture, ...rect);
      return readSkeleton(path, file, picture, cut);
    },
    json: async (path) => new JsonAsset(path, await this.readText(path, JSON.parse)),
    text: async (path) => new TextAsset(path, await this.readText(path, String)),
    bytes: async (path) => {
      const { url } = this.file(path);
      return new BytesAsset(path, await this.own(backend.readBytes(this.folder + url, checked)));
    },
    sound: async (path) => {
      const { url, loop, stray } = this.file(path);
      return new SoundAsset(path, await backend.readSound(this.folder + url, loop), stray);
    },
    remote: async (path) => {
      // A `Picture` counts as half as large as its file, since our own are stored at twice their size. Remote ones are not.
      const picture = await backend.readPicture(path);
      return new SpriteFrame(path, picture, null, picture.width * 2, picture.height * 2);
    },
  };

  private async readText<T>(path: string, parse: (text: string) => T): Promise<T> {
    const { url, isShared } = this.file(path);
    if (!isShared) return this.own(backend.readText(this.folder + url, parse));
    const unpacked = (bytes: Uint8Array) => JSON.parse(inflate(bytes, { toText: true }));
    const read = () => this.own(backend.readBytes(this.folder + url, unpacked));
    return parse((await once(this.sharedTexts, url, read))[path]!);
  }

  /** Reads a file that the manifest names. If it is gone now, an update has replaced it since the page was opened. */
  private async own<T>(reading: Promise<T>): Promise<T> {
    try {
      return await reading;
    } catch (error) {
      if (error instanceof FileGone) this.onLost('content');
      if (isLineFailure(error)) this.lostCount++;
      throw error;
    }
  }

  private picture(url: string): Promise<Picture> {
    return once(this.pictures, url, () => this.own(backend.readPicture(this.folder + url)));
  }

  /** Loads the pictures and figures that a prefab names. The prefab also opens when some are missing. */
  private async withPictures(prefab: string, entry: Entry): Promise<Prefab> {
    const found = new Map<string, Asset>();
    let isWhole = true;
    const load = (kind: AssetKind) => async (path: string) => {
      try {
        found.set(path, await this.load(path, kind));
      } catch (error) {
        isWhole &&= error instanceof FileGone;
        console.warn(`${prefab} opens without "${path}": ${error instanceof Error ? error.message : error}`);
      }
    };
    const paths = pathsIn(entry);
    await Promise.all([...paths.spriteFrame.map(load('spriteFrame')), ...paths.skeleton.map(load('skeleton'))]);
    return new Prefab(prefab, entry, found, isWhole);
  }

  /** A table of clips as a prefab: a sprite that shows the first picture, and the clips to play on it. */
  private async readClips(path: string): Promise<Entry> {
    const table = (await this.load(path, 'json')).json as ClipTable;
    const clips: Record<string, Clip> = {};
    for (const [name, { frames, fps, loop }] of Object.entries(table)) {
      clips[name] = { frames: await Promise.all(frames.map((frame) => this.load(frame, 'spriteFrame'))), fps, loop };
    }
    const sprite = Object.values(table)[0]?.frames[0];
    const name = path.slice(path.lastIndexOf('/') + 1);
    return ui.plain({ name, sprite, with: [feature(FrameAnimation, { clips })] });
  }
}

export const assets = new Assets();
