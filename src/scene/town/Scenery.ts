import type { TownSceneAsset, TownSceneAssetItem } from '../../config/records/scene';
import { SCENE_ASSET_TYPE, TOWN_SCENE_TYPE } from '../../define/client';
import { Node, Sprite, view } from '../../engine';
import { TOWNSPEOPLE } from './buildings';
import { addNode, type TownAssets } from './parts';
import { TownBuildView } from './TownBuildView';
import { seenColumns, seenRows } from './townPictures';

/** The town's background and all that stands on it. Only what is near the player has a node. */
export class Scenery {
  /** Background slices by name, `row_column`: both count from 1 at the lower left, and row 0 lies below the town. */
  readonly distSliceImageNodes = new Map<string, Sprite>();
  readonly distSceneAssetNodes = new Map<TownSceneAssetItem, Node>();
  private readonly arrSliceImageCacheNode: Sprite[] = [];

  constructor(
    private readonly town: TownSceneAsset,
    /** Parent nodes by TOWN_SCENE_TYPE. */
    private readonly layers: Record<number, Node | undefined>,
    private readonly art: TownAssets,
  ) {}

  /** Shows the background slices for a screen around each of these x positions, and removes all others. */
  loadSliceImage(...places: number[]): void {
    const { town } = this;
    const wanted = new Map<string, [row: number, column: number]>();
    for (const [first, end] of places.map((x) => seenColumns(town, x, town.viewWidth ?? 0))) {
      for (const row of seenRows(town)) {
        for (let column = first; column < end; column++) wanted.set(`${row}_${column + 1}`, [row - 1, column]);
      }
    }
    for (const [name, slice] of this.distSliceImageNodes) if (!wanted.has(name)) this.putSliceAway(name, slice);
    for (const [name, place] of wanted) if (!this.distSliceImageNodes.has(name)) this.addSlice(name, ...place);
  }

  /** Whether slices hide all of the town that a camera at `x` shows. */
  hasAllSlices(x: number): boolean {
    const { width, height, sliceWidth, sliceHeight, viewWidth = 0 } = this.town;
    const left = Math.max(0, x - viewWidth / 2);
    // The canvas ends with a whole dot, which may reach beyond the view.
    const right = Math.min(width, x + viewWidth / 2 + view.unitsPerPixel);
    for (let column = Math.floor(left / sliceWidth); column * sliceWidth < right; column++) {
      for (let row = 0; row * sliceHeight < height; row++) {
        if (!this.distSliceImageNodes.get(`${row + 1}_${column + 1}`)?.frame) return false;
      }
    }
    return true;
  }

  /** Shows only what stands within a screen's width of the player at `x`, and turns the townspeople towards him. */
  updateSceneAssets(x: number): void {
    const { assets, viewWidth = 0, viewHeight = 0 } = this.town;
    for (const item of Object.values(assets).flat()) {
      const isNear = Math.abs(item.x - x) <= viewWidth && item.y >= 0 && item.y <= viewHeight;
      if (!isNear) {
        this.distSceneAssetNodes.get(item)?.destroy();
        this.distSceneAssetNodes.delete(item);
        continue;
      }
      const node = this.distSceneAssetNodes.get(item) ?? this.addItem(item);
      if (!item.x || !TOWNSPEOPLE.includes(item.assetName)) continue;
      node?.getComponent(TownBuildView)?.updateBuildActionNode(item.x < x ? -1 : 1);
    }
  }

  private addItem(item: TownSceneAssetItem): Node | null {
    const layer = this.layers[item.sceneMapType];
    if (!layer) return null;
    const isStill = item.assetType === SCENE_ASSET_TYPE.PNG;
    const node = addNode(layer, isStill ? item.assetName : 'ASSETS_NODE', item.x, item.y);
    if (isStill) void this.art.showPicture(node.addComponent(Sprite), `town/${this.town.sceneMapId}/${item.assetName}`);
    else node.addComponent(TownBuildView).updateBuildData(item, this.art);
    this.distSceneAssetNodes.set(item, node);
    return node;
  }

  private addSlice(name: string, row: number, column: number): void {
    const { sceneMapId, sliceWidth, sliceHeight } = this.town;
    const slice = this.arrSliceImageCacheNode.pop() ?? this.makeSlice();
    Object.assign(slice.node, { name, active: true, x: column * sliceWidth, y: row * sliceHeight });
    this.distSliceImageNodes.set(name, slice);
    void this.art.showPicture(slice, `town/${sceneMapId}/slices/${name}`);
  }

  private makeSlice(): Sprite {
    const node = new Node();
    node.setAnchor(0, 0);
    // At index 0, so that slices lie behind the pictures of the same layer.
    this.layers[TOWN_SCENE_TYPE.MAP_IMAGE]?.addChild(node, 0);
    return node.addComponent(Sprite);
  }

  private putSliceAway(name: string, slice: Sprite): void {
    this.art.cancel(slice);
    slice.frame = null;
    slice.node.active = false;
    this.distSliceImageNodes.delete(name);
    this.arrSliceImageCacheNode.push(slice);
  }
}
