/** How a run treats what stands below its node. */
export enum GDcRunMode {
  /** Draws the nodes below as if there were no run. */
  No,
  /** Draws nothing below the node. */
  Hide,
  /** Draws the nodes below as one flat list. */
  Normal,
  /** As `NormalBlend`, but leaves out nodes outside an area with a set size. */
  CutRect,
  /** As `CutRect`, but the area's size is given in percent of a node. */
  CutRectScale,
  /** As `CutRect`, but the area is a node's own box. */
  CutUITransform,
  /** As `Normal`, but draws nothing when a cover hides the whole run. */
  NormalBlend,
}

export enum GDcRunSortType {
  No,
  /** The order of the tree. */
  Parent,
  /** Brings together what shares a texture, as far as nothing changes for the eye. */
  Auto,
  /** Follows the run's own rules. */
  Setup,
}

/** What a sorting rule takes. */
export enum GDcUnitConfigSetupType {
  Lable,
  Spine,
  Sprite,
  /** Nodes with the name `nameCnf`. */
  Name,
  /** Nodes whose names start with `nameCnf`. */
  NameStart,
  /** Nodes whose names end with `nameCnf`. */
  NameEnd,
  /** All nodes that no other rule takes. */
  Auto,
}

/** The cache modes of labels; `No` stands for none of them. */
export enum GDcRunLockFontMode {
  NONE = 0,
  BITMAP = 1,
  CHAR = 2,
  No = 3,
}

/** What a node draws. */
export enum GDcDisType {
  No,
  Sprite,
  Spine,
  Lable,
  Graphics,
  UIRenderer,
  Renderer,
}

/** Only nodes of one family can share a draw call. */
export enum GDcBatchType {
  No,
  Texture2D,
  Spine,
  Graphics,
  UIRenderer,
  Renderer,
}

/** What a cover hides of everything drawn before it. */
export enum GDcCutType {
  No,
  All,
  /** Everything in an area with a set size. */
  Rect,
  /** Everything in an area whose size is given in percent of the node. */
  RectScale,
  /** Everything in the node's own box. */
  UITransform,
}

/** Whether the nodes of one texture are gathered at the last of them (`Top`) or at the first (`End`). */
export enum GDcSortMode {
  Top,
  End,
}
