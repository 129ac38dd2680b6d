/** Helpers that the town's views share. */
import { loader, untilLoaded } from '../../core/loader';
import { type MODEL_TYPE, PLAYER_ANI_TYPE } from '../../define';
import { fixed } from '../../define/fixed';
import {
  type AssetKind,
  type AssetKinds,
  game,
  isDrag,
  Node,
  type NodeTouchEvent,
  type Skeleton,
  type Sprite,
  type TouchPoint,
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
    const load = () => loader.loadRes(path, kind, undefined, isSeen)!;
    const loading = this.loads.get(path) ?? untilLoaded(load, () => this.loads.has(path));
    this.loads.set(path, loading);
    const asset = (await loading) as AssetKinds[K] | null;
    return target.isValid && this.wanted.get(target) === path ? asset : null;
  }
}
