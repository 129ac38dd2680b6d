/** Limits of the team server. */
export enum TEAM_LIMIT {
  MAX_PLAYER_COUNT_DEFAULT_LIMIT = 2,
  MAX_PLAYER_COUNT_PER_TEAM = 8,
  MAX_GET_TEAM_COUNT = 128,
  MAX_GET_PLAYER_COUNT = 64,
  MAX_TIMER_COUNT_PER_TEAM = 4,
  MAX_SYNCHRO_DATA_COUNT = 64,
  SYNCHRO_DATA_MILLISECOND = 200,
  MAX_GAME_LOADING_PROGRESS = 100,
  MAX_WAIT_LOADING_SECOND = 180,
}

export enum TEAM_STATUS {
  NONE = 0,
  /** The team no longer exists. */
  IDLE = 1,
  USED = 2,
  /** Others can still join, and the captain can start the battle. */
  READY = 3,
  LOADING = 4,
  INIT_BATTLE = 5,
  GAMING = 6,
  SYNCHRO = 7,
}

/** What a team has been put together for. */
export enum MATCH_TYPE {
  /** A team that players have made themselves. */
  NONE = 0,
  /** Four players against waves of mice. */
  FOUR_PASS = 1,
  /** One against one. */
  SINGLE_MATCH = 2,
  DOUBLE_MATCH = 3,
}

/** The state of a player in a match queue. */
export enum MATCH_STATUS {
  NONE = 0,
  /** The player waits in the queue. */
  IDLE = 1,
  MATCHING = 2,
  PLAYING = 3,
}

/** Side of a player in a match. */
export enum MATCH_CAMP_GROUP {
  NONE = -1,
  OUR_CAMP = 0,
  ENEMY_CAMP = 1,
}

/** What a player has done in a lock-step battle, as all clients are told. */
export enum SYNCHRO_TYPE {
  PLAYER = 6,
  CARD = 1,
  SHOVEL = 2,
  SKILL = 3,
  /** Changes the speed of the battle to the one in `id`. */
  FRAME = 4,
  LEAVE_TEAM = 5,
}

/** Which player-versus-player battles a task counts. */
export enum PVP_TYPE {
  ALL = 0,
  PVP = 1,
  MATCH = 2,
}

/** Which teacher-and-student battles a task counts. */
export enum TEAM_WITH_SCHOOL {
  ALL = 0,
  STUDENT = 1,
  TEACHER = 2,
}
