interface SceneAsset {
  /** SCENE_ASSET_TYPE. */
  assetType: number;
  assetName: string;
}

export interface ChapterSceneAsset extends SceneAsset {
  /** SCENE_MAP_TYPE. */
  sceneMapType: number;
  pos: { x: number; y: number };
}

/** The layout of the chapter map, on which the chapters lie side by side. */
export interface SceneMapAsset {
  sceneMapId: number;
  width: number;
  height: number;
  /** By chapter id. */
  assets: Record<string, ChapterSceneAsset[]>;
}

export interface TownSceneAssetItem extends SceneAsset {
  /** Unique among items of the same `sceneMapType`. */
  id: number;
  /** The item's name in the layout tool. */
  label?: string;
  /** TOWN_SCENE_TYPE. */
  sceneMapType: number;
  x: number;
  y: number;
  scale: number;
}

export interface TownSceneAsset {
  sceneMapId: number;
  width: number;
  height: number;
  /** The background is cut into pictures of this size. */
  sliceWidth: number;
  sliceHeight: number;
  /** Not in the file: the town scene stores the size of the visible part here. */
  viewWidth?: number;
  viewHeight?: number;
  /** Where players can walk, in rows from the bottom up: 0 is free, other values are blocked. */
  arrRoadDataList: number[][];
  nodeWidth: number;
  nodeHeight: number;
  /** By TOWN_SCENE_TYPE. */
  assets: Record<string, TownSceneAssetItem[]>;
}

/** `distMenuVerifyType`, here and below, says what the entry shows. Each screen has keys of its own for that. */
export interface SubMenuLabelInfo {
  menuIndex: number;
  subMenuIndex: number;
  subMenuLabel: string;
  distMenuVerifyType?: Record<number, unknown>;
}

/** One tab of a screen's menu. If it has pictures, they replace the text. */
export interface MenuLabelInfo {
  menuIndex: number;
  menuLabel: string;
  downLabelImage?: string;
  upLabelImage?: string;
  downIconImage?: string;
  upIconImage?: string;
  distMenuVerifyType?: Record<number, unknown>;
  arrSubMenuLabelList?: SubMenuLabelInfo[];
}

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
  /** If `value` is a screen's path, the arguments for opening it. */
  args?: readonly unknown[];
  /** True if the prop is only given once, for the first win on the map. */
  isFirstPrize?: boolean;
  /** If the prop is a task's award, the id of the task. */
  taskId?: number;
}
