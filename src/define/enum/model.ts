export enum MODEL_TYPE {
  NONE = 0,
  CARD = 1,
  ENEMY = 2,
  BULLET = 3,
  FIRE = 4,
  /** What has no type of its own, such as the shovel. */
  SPECIAL = 5,
  EQUIP = 6,
  SKILL = 7,
  PET = 8,
  /** The ground of a cell, such as magma. */
  GRID = 9,
  SCENE = 10,
  STAR = 11,
}
