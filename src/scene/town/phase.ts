export enum TOWN_PHASE {
  /** The town is being built, or a battle runs. */
  SUSPENDED = 0,
  /** The town stands, and the player's figure still has to be added. */
  BUILT = 1,
  RUNNING = 2,
}
