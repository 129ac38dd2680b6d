import { anything, byNumber, byText, type Held, list, needed, num, optional, or, row, steps, text } from '../columns';

const sceneAsset = {
  /** SCENE_ASSET_TYPE. */
  assetType: num,
  assetName: needed(text),
};

export const ChapterSceneAsset = row({
  ...sceneAsset,
  /** SCENE_MAP_TYPE. */
  sceneMapType: num,
  pos: row({ x: num, y: num }),
});
export type ChapterSceneAsset = Held<typeof ChapterSceneAsset>;

/** The layout of the chapter map, on which the chapters lie side by side. */
export const SceneMapAsset = row({
  sceneMapId: num,
  width: num,
  height: num,
  /** By chapter id. */
  assets: byText(list(ChapterSceneAsset)),
});
export type SceneMapAsset = Held<typeof SceneMapAsset>;

/** The hall server's tools may store the place as `pos` alone. */
const placeOf = (axis: 'x' | 'y') => or(num, ({ pos }) => Number((pos as { x?: number; y?: number })?.[axis]) || 0);

export const TownSceneAssetItem = row({
  ...sceneAsset,
  /** Unique among items of the same `sceneMapType`. */
  id: num,
  /** The item's name in the layout tool. */
  label: optional(text),
  /** TOWN_SCENE_TYPE. */
  sceneMapType: num,
  x: placeOf('x'),
  y: placeOf('y'),
  scale: or(num, 1),
});
export type TownSceneAssetItem = Held<typeof TownSceneAssetItem>;

export const TownSceneAsset = row({
  sceneMapId: num,
  width: num,
  height: or(num, 720),
  /** The background is cut into pictures of this size. Without one, it is a single picture. */
  sliceWidth: or(num, ({ width }) => Number(width)),
  sliceHeight: or(num, ({ height }) => Number(height)),
  /** Not in the file: the town scene stores the size of the visible part here. */
  viewWidth: optional(num),
  viewHeight: optional(num),
  /** Where players can walk, in rows from the bottom up: 0 is free, other values are blocked. */
  arrRoadDataList: list(steps),
  nodeWidth: or(num, 40),
  nodeHeight: or(num, 40),
  /** By TOWN_SCENE_TYPE. */
  assets: byText(list(TownSceneAssetItem)),
});
export type TownSceneAsset = Held<typeof TownSceneAsset>;

/** `distMenuVerifyType`, here and below, says what the entry shows. Each screen has keys of its own for that. */
export const SubMenuLabelInfo = row({
  menuIndex: num,
  subMenuIndex: num,
  subMenuLabel: text,
  distMenuVerifyType: optional(byNumber(anything)),
});
export type SubMenuLabelInfo = Held<typeof SubMenuLabelInfo>;

/** One tab of a screen's menu. If it has pictures, they replace the text. */
export const MenuLabelInfo = row({
  menuIndex: num,
  menuLabel: text,
  downLabelImage: optional(text),
  upLabelImage: optional(text),
  downIconImage: optional(text),
  upIconImage: optional(text),
  distMenuVerifyType: optional(byNumber(anything)),
  arrSubMenuLabelList: optional(list(SubMenuLabelInfo)),
});
export type MenuLabelInfo = Held<typeof MenuLabelInfo>;

/** A way to get a prop. */
export interface PropFromInfo {
  /** PROP_FROM_TYPE. */
  fromType: number;
  /**
   * By `fromType`: the id of a map, the type of a shop or an award, a COMPOSE_TYPE, the path of a screen, or an activity
   * as "activityId-activityIndex".
   */
  value: string;
  name: string;
  /** The prop that the player gets there. */
  propID?: string;
}
