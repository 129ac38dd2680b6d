/** How a run treats what stands below its node. */
export enum GDcRunMode {
  /** Leaves it alone. */
  No,
  /** Draws nothing of it. */
  Hide,
  /** Makes one flat list of it, whatever covers it. */
  Normal,
  /** These three also leave out what lies outside an area: of a set size, … */
  CutRect,
  /** … in percent of a node, … */
  CutRectScale,
  /** … or a node's own box. */
  CutUITransform,
  /** As `Normal`, and hidden by covers. */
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
  /** By the whole name of the node, its start, or its end. */
  Name,
  NameStart,
  NameEnd,
  /** Whatever no other rule takes. */
  Auto,
}

/** The cache modes of labels, and none of them. */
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
  /** What lies in an area of a set size, … */
  Rect,
  /** … in percent of the node, … */
  RectScale,
  /** … or in the node's own box. */
  UITransform,
}

/** Whether nodes of one texture gather at the last or at the first of them. */
export enum GDcSortMode {
  Top,
  End,
}
