import type { MODEL_TYPE } from '../define';
import { fixed } from '../define/fixed';
import {
  type Asset,
  type AssetKind,
  type AssetKinds,
  assets,
  FileGone,
  instantiate,
  isLineFailure,
  Node,
  type Prefab,
  Skeleton,
  type SpriteFrame,
  timers,
} from '../engine';

/** A loaded asset. `count` is the number of loads minus the number of releases; a load from memory is not counted. */
interface Reference {
  uuid: string;
  count: number;
}

type SkeletonData = AssetKinds['skeleton'];
type Progress = (done: number, total: number) => void;

/**
 * Milliseconds until a file is asked for again. Each pause is twice as long as the one before; only what the line has lost
 * never waits longer than `longest`.
 */
const PAUSE = { first: 1000, longest: 30_000 };

/**
 * For what the player has long before him, and doesn't open again as he would a screen: asks until it has come or is no
 * longer needed. Null if the server doesn't have it.
 */
export async function untilLoaded<T>(load: () => Promise<T>, isNeeded: () => boolean): Promise<T | null> {
  for (let pause = PAUSE.first; ; pause *= 2) {
    try {
      return await load();
    } catch (error) {
      if (error instanceof FileGone) return null;
      if (isLineFailure(error)) pause = Math.min(pause, PAUSE.longest);
    }
    await timers.delay(pause);
    if (!isNeeded()) return null;
  }
}

/**
 * Loads assets by their paths and counts them, so that screens can give back what they have loaded.
 * A picture that is still shown stays in memory after its release.
 */
export class Loader {
  readonly resources = new Map<string, Reference>();

  addReference(path: string, uuid: string): Reference {
    const entry = this.resources.get(path) ?? { uuid, count: 0 };
    entry.count += 1;
    this.resources.set(path, entry);
    return entry;
  }

  releaseResource(path: string, count = 1): void {
    const entry = this.resources.get(path);
    if (!entry) return;
    entry.count -= count;
    if (entry.count > 0) return;
    this.resources.delete(path);
    const asset = assets.byId(entry.uuid);
    if (asset) assets.release(asset);
  }

  /**
   * Without a path or a kind the result is null, and not a promise.
   * @param isSeen whether the asset is shown soon, see `assets.load`
   */
  loadRes<K extends AssetKind>(
    path: string,
    kind: K,
    onProgress?: Progress,
    isSeen = true,
  ): Promise<AssetKinds[K]> | null {
    if (!path || !kind) return null;
    const live = this.liveAsset(path);
    return live ? Promise.resolve(live as AssetKinds[K]) : this.loadFresh(path, kind, isSeen, onProgress);
  }

  /** As `loadRes`, but null for an asset that cannot be loaded; the log says why. */
  async loadOrNull<K extends AssetKind>(path: string, kind: K, complaint = ''): Promise<AssetKinds[K] | null> {
    try {
      return await this.loadRes(path, kind);
    } catch (error) {
      if (complaint) console.error(complaint + error);
      return null;
    }
  }

  /** Calls back at once when the asset is in memory, and never when it cannot be loaded. */
  loadAsset<K extends AssetKind, T>(
    path: string,
    kind: K,
    tag: T,
    callback: (tag: T, asset: AssetKinds[K], count: number) => void,
  ): null | undefined {
    if (!path || !kind) return null;
    const live = this.liveAsset(path);
    if (live) {
      callback(tag, live as AssetKinds[K], this.resources.get(path)!.count);
      return;
    }
    const deliver = (asset: AssetKinds[K]) => callback(tag, asset, this.addReference(path, asset.uuid).count);
    assets
      .load(path, kind)
      .then(deliver, () => {})
      .catch((error) => console.error(`loadAsset ${path}:`, error));
  }

  /** All assets of the folder. What `loadDir`, `downloadZip` and `loadRemoteImg` load is not counted. */
  async loadDir<K extends AssetKind>(folder: string, kind: K): Promise<AssetKinds[K][]> {
    try {
      return await assets.loadDir(folder, kind);
    } catch (error) {
      console.error(`${folder} [资源加载] 错误 ${error}`);
      throw error;
    }
  }

  /** Spare. */
  downloadZip(path: string): Promise<Asset> {
    return assets.load(path);
  }

  loadRemoteImg(address: string): Promise<SpriteFrame> | null {
    return address ? assets.load(address, 'remote').catch(() => Promise.reject(null)) : null;
  }

  // ---------------------------------------------------------------- by kind; null after a failure

  loadEntityRes(name: string): Promise<Prefab | null> {
    return this.loadOrNull(`prefabs/entity/${name}`, 'prefab', `loadEntityRes ${name}error=`);
  }

  loadScenesRes(name: string): Promise<Prefab | null> {
    return this.loadOrNull(`prefabs/scenes/${name}`, 'prefab', `loadScenesRes ${name}error=`);
  }

  /** A new instance of a prefab. Rejects when there is none. */
  async loadNode(path: string): Promise<Node> {
    return instantiate(await this.loadRes(path, 'prefab')!);
  }

  loadCard = (name: string) => this.loadEntity(`cards/${name}`);
  loadEquip = (name: string) => this.loadEntity(`equips/${name}`);
  loadPlayer = (name: string) => this.loadEntity(`equips/${name}`);
  loadFire = (name: string) => this.loadEntity(`fires/${name}`);
  loadEnemy = (name: string) => this.loadEntity(`enemies/${name}`);
  loadBullet = (name: string) => this.loadEntity(`bullets/${name}`);

  loadImage(path: string): Promise<SpriteFrame | null> {
    return this.loadOrNull(`image/${path}`, 'spriteFrame', `loadImage image/${path}error=`);
  }

  loadTextureImage(path: string): Promise<SpriteFrame | null> {
    return this.loadOrNull(`texture/${path}`, 'spriteFrame', `loadTextureImage ${path}error=`);
  }

  loadSpineSkeletonData(folder: string, name: string, file = 'root'): Promise<SkeletonData | null> {
    return this.loadOrNull(`${folder}/${name}/${file}`, 'skeleton', `${folder} [资源加载] 错误 `);
  }

  /** Spare: a skeleton on a new node. */
  async loadSpine(folder: string, name: string, file = 'root'): Promise<Skeleton | null> {
    const data = await this.loadSpineSkeletonData(folder, name, file);
    if (!data) return null;
    const skeleton = new Node(name).addComponent(Skeleton);
    skeleton.data = data;
    skeleton.name = name;
    return skeleton;
  }

  async loadEntityModelSpine(name: string, modelType: MODEL_TYPE): Promise<SkeletonData | null> {
    const folder = fixed.distModelResourceDir[modelType];
    if (!folder) throw new Error(`${modelType},${name}`);
    return this.loadSpineSkeletonData(`spine/${folder}`, name);
  }

  loadEntitySpine(
    name: string,
    modelType: MODEL_TYPE,
    callback: (name: string, data: SkeletonData, count: number) => void,
  ): void {
    const folder = fixed.distModelResourceDir[modelType] ?? '';
    this.loadAsset(`spine/${folder}/${name}/root`, 'skeleton', name, callback);
  }

  private liveAsset(path: string): Asset | null {
    const entry = this.resources.get(path);
    return entry ? assets.byId(entry.uuid) : null;
  }

  private async loadFresh<K extends AssetKind>(
    path: string,
    kind: K,
    isSeen: boolean,
    onProgress?: Progress,
  ): Promise<AssetKinds[K]> {
    try {
      const asset = await assets.load(path, kind, isSeen);
      this.addReference(path, asset.uuid);
      onProgress?.(1, 1);
      return asset;
    } catch (error) {
      console.error(`加载资源失败: ${path}, 错误: ${error}`);
      throw error;
    }
  }

  private async loadEntity(name: string): Promise<Node | null> {
    const prefab = await this.loadEntityRes(name);
    return prefab && instantiate(prefab);
  }
}

export const loader = new Loader();
