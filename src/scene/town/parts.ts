/** Helpers that the town's views share. */
import { loader } from '../../core/loader';
import { type MODEL_TYPE, PLAYER_ANI_TYPE } from '../../define';
import { fixed } from '../../define/fixed';
import {
  type AssetKind,
  type AssetKinds,
  FileGone,
  game,
  isDrag,
  Node,
  type NodeTouchEvent,
  type Skeleton,
  type Sprite,
  type TouchPoint,
  timers,
} from '../../engine';

export const IDLE = 'IDLE1';
export const ANIMATIONS: Record<number, string | undefined> = {
  [PLAYER_ANI_TYPE.IDLE]: IDLE,
  [PLAYER_ANI_TYPE.RUN]: 'RUN1',
  [PLAYER_ANI_TYPE.ATTACK]: 'ATTACK1',
};

export function addNode(parent: Node, name: string, x = 0, y = 0): Node {
  const node = new Node(name);
  node.setPosition(x, y);
  parent.addChild(node);
  return node;
}

/** Whether the finger has gone too far for a tap. */
export const hasGoneFar = ({ x, y, startX, startY }: TouchPoint): boolean => isDrag(x - startX, y - startY);

export function onTownTap(node: Node, handler: () => unknown): void {
  /** Fingers that steer the player, also when they come back to where they began. */
  const steering = new WeakSet<TouchPoint>();
  node.on('touch-move', ({ touch }: NodeTouchEvent) => void (hasGoneFar(touch) && steering.add(touch)));
  node.on('touch-end', ({ touch }: NodeTouchEvent) => void (steering.has(touch) || handler()));
}

/** Milliseconds until what the line has lost is asked for again. Each pause is twice as long as the one before. */
const PAUSE = { first: 1000, longest: 30_000 };

/** All pictures and figures loaded during one stay in the town. Nodes share them, so they are released together. */
export class TownAssets {
  private readonly loads = new Map<string, Promise<unknown>>();
  /** The path that each sprite or skeleton was last asked to show. */
  private readonly wanted = new WeakMap<Sprite | Skeleton, string>();

  async showPicture(sprite: Sprite, path: string): Promise<void> {
    const frame = await this.loadFor(sprite, `image/${path}/spriteFrame`, 'spriteFrame');
    if (frame) sprite.frame = frame;
  }

  /** False when there is no such figure, or when it came too late to be shown. */
  async showFigure(skeleton: Skeleton, modelType: MODEL_TYPE, name: string): Promise<boolean> {
    const data = await this.loadFor(
      skeleton,
      `spine/${fixed.distModelResourceDir[modelType]}/${name}/root`,
      'skeleton',
    );
    if (!data) return false;
    Object.assign(skeleton, { data, name });
    skeleton.play(IDLE, true);
    skeleton.node.active = true;
    return true;
  }

  /** Keeps `target` from showing what is still being loaded for it. */
  cancel(target: Sprite | Skeleton): void {
    this.wanted.delete(target);
  }

  /** Releases everything. What is still being loaded is released when it arrives. */
  release(): void {
    for (const [path, load] of this.loads) void load.then((asset) => asset && loader.releaseResource(path));
    this.loads.clear();
  }

  private async loadFor<K extends AssetKind>(target: Sprite | Skeleton, path: string, kind: K) {
    this.wanted.set(target, path);
    // After a battle, the chapter map covers the town.
    const isSeen = !game.isCovered(target.node);
    const load = this.loads.get(path) ?? this.persist(path, kind, isSeen);
    this.loads.set(path, load);
    const asset = (await load) as AssetKinds[K] | null;
    return target.isValid && this.wanted.get(target) === path ? asset : null;
  }

  /** Asks until the asset has come or the stay ends: nobody opens the town again, as he would a screen. */
  private async persist<K extends AssetKind>(path: string, kind: K, isSeen: boolean): Promise<AssetKinds[K] | null> {
    for (let pause = PAUSE.first; ; pause = Math.min(2 * pause, PAUSE.longest)) {
      try {
        return await loader.loadRes(path, kind, undefined, isSeen);
      } catch (error) {
        if (error instanceof FileGone) return null;
      }
      await timers.delay(pause);
      if (!this.loads.has(path)) return null;
    }
  }
}
