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

/** The strip of chapters that a map screen shows. */
export interface SceneMapAsset {
  sceneMapId: number;
  width: number;
  height: number;
  /** By chapter id. */
  assets: Record<string, ChapterSceneAsset[]>;
}

export interface TownSceneAssetItem extends SceneAsset {
  /** Unique within its kind. */
  id: number;
  /** What the layout tool calls it. */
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
  /** Written by the main scene. */
  viewWidth?: number;
  viewHeight?: number;
  /** The road, row by row from the bottom; 0 can be walked on. */
  arrRoadDataList: number[][];
  nodeWidth: number;
  nodeHeight: number;
  /** By TOWN_SCENE_TYPE. */
  assets: Record<string, TownSceneAssetItem[]>;
}

export interface SubMenuLabelInfo {
  menuIndex: number;
  subMenuIndex: number;
  subMenuLabel: string;
  distMenuVerifyType?: Record<number, unknown>;
}

/** One tab of a screen's menu. Pictures take the place of the text. */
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

/** A place where a prop can be had. */
export interface PropFromInfo {
  /** PROP_FROM_TYPE. */
  fromType: number;
  value: string;
  name: string;
  /** The prop that is had there. */
  propID?: string;
  /** What the screen that `value` names is opened with. */
  args?: readonly unknown[];
  /** It is had there once, by winning the map for the first time. */
  isFirstPrize?: boolean;
  /** The task whose award it is. */
  taskId?: number;
}
