/** Makes the town's record from the nodes in its editor. */
import type { TownSceneAsset, TownSceneAssetItem } from '../../../config/records/scene';
import { SCENE_ASSET_TYPE, SCENE_MAP_TYPE } from '../../../define/client';
import { type Node, Skeleton } from '../../../engine';

const { SKY, FAR, MIDDLE, BUILD } = SCENE_MAP_TYPE;

export type Layers = Record<SCENE_MAP_TYPE, Node>;
/** The fields of an entry that can't be read from its node. */
export type Identity = Required<Pick<TownSceneAssetItem, 'id' | 'label'>>;

/** Whether hidden things in this layer are removed from the town. In other layers they stay. */
const dropsHidden = (layer: SCENE_MAP_TYPE): boolean => layer === MIDDLE || layer === BUILD;
const keepsScale = (layer: SCENE_MAP_TYPE): boolean => layer !== SKY && layer !== FAR;

/** The place is stored twice: the town reads `x` and `y`, the tools of the hall server read `pos`. */
function entryOf(node: Node, sceneMapType: SCENE_MAP_TYPE, { id, label }: Identity) {
  const { x, y, name: assetName } = node;
  const assetType = node.getComponent(Skeleton) ? SCENE_ASSET_TYPE.SPINE : SCENE_ASSET_TYPE.PNG;
  const scale = keepsScale(sceneMapType) ? node.scaleX : 1;
  const item: TownSceneAssetItem = { id, label, sceneMapType, assetName, assetType, x, y, scale };
  return { ...item, pos: { x, y, z: 0 }, status: 1 };
}

/** All that stands in the town, and what was removed from the original town, so that it can be put back. */
export function knownScenery(town: TownSceneAsset, packaged: TownSceneAsset | null): TownSceneAssetItem[] {
  const items = Object.values(town.assets).flat();
  const stands = new Set(items.map(identify));
  const all = Object.values(packaged?.assets ?? {}).flat();
  // An entry that another program has written may have no id.
  const isStanding = (item: TownSceneAssetItem) =>
    stands.has(identify(item)) || stands.has(identify({ ...item, id: 0 }));
  for (const [index, item] of all.entries()) if (!isStanding(item)) items.splice(index, 0, item);
  return items;
}

const identify = ({ id, assetName }: TownSceneAssetItem): string => `${assetName}/${id}`;

export function layoutOf(town: TownSceneAsset, layers: Layers, identityOf: (node: Node) => Identity): TownSceneAsset {
  const assets = Object.entries(layers).map(([key, { children }]) => {
    const layer = Number(key);
    const kept = children.filter((node) => node.active || !dropsHidden(layer));
    return [layer, kept.map((node) => entryOf(node, layer, identityOf(node)))];
  });
  return { ...town, width: layers[MIDDLE].width || town.width, assets: Object.fromEntries(assets) };
}
