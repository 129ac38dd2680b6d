export enum TOWN_PHASE {
  /** The town is being built, or a battle runs. */
  SUSPENDED = 0,
  /** The player's figure is still to be put into it. */
  BUILT = 1,
  RUNNING = 2,
}
