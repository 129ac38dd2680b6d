/** With `FORCE_GUIDE`, the player cannot walk by joystick or keys. */
export enum GUIDE_STATUE {
  NONE = 0,
  FORCE_GUIDE = 1,
  NON_FORCE = 2,
}

/** How a row of the guide's tables is shown. */
export enum GUIDE_TYPE {
  NONE = 0,
  TALK = 1,
  /** Darkens the screen except for a hole over the target, and says what to tap. */
  CLICK = 2,
  /** Darkens the screen except for a hole over the target, at which a finger points. */
  FINGER = 3,
  /** Explains a model in battle, with a demonstration. */
  CARD = 4,
  /** Explains a button or a prop by its icon. */
  PROP = 5,
  /** Announces a feature. */
  FORM = 6,
  HELP = 7,
  /** Shown only in the list of features. */
  AUTO_BATTLE = 8,
}

/** The table in which the guide's screen looks for a row. */
export enum MISS_GUIDE_TYPE {
  NONE = 0,
  BASE_STEP = 1,
  SINGLE = 2,
  FORM = 3,
  HELP = 4,
  CLICK = 5,
}

/** How far the player is in the guide. The server keeps it: the client asks for a change, and a push confirms it. */
export enum BEGINNER_GUIDE_PROGRESS {
  NONE = 0,
  FIRST_BATTLE_GUIDE = 1,
  END_BATTLE_GUIDE = 2,
  BEGIN_TASK_GUIDE = 3,
  END_TASK_GUIDE = 4,
  BEGIN_COMPOSE_GUIDE = 5,
  END_COMPOSE_GUIDE = 6,
  END_GUIDE = 10,
  /** Used only in statistics, for what is said when a stage is won for the first time. No player has this progress. */
  MAP_AWARD_GUIDE = 11,
}

/** Who completes a step. */
export enum CHECK_GUIDE_DATA_STATUS {
  NONE = 0,
  USER = 1,
  SYSTEM = 2,
}

/** The number of a step. In the guide's names, "miss" is short for "mission". */
export enum MISS_GUIDE_STEP {
  GUIDE_STEP_NONE = -1,
  GUIDE_STEP_0 = 0,
  GUIDE_STEP_1 = 1,
  GUIDE_STEP_2 = 2,
  GUIDE_STEP_3 = 3,
  GUIDE_STEP_4 = 4,
  GUIDE_STEP_5 = 5,
  GUIDE_STEP_6 = 6,
  GUIDE_STEP_7 = 7,
  GUIDE_STEP_8 = 8,
  GUIDE_STEP_9 = 9,
  GUIDE_STEP_10 = 10,
  GUIDE_STEP_11 = 11,
  GUIDE_STEP_12 = 12,
  GUIDE_STEP_13 = 13,
  GUIDE_STEP_14 = 14,
  GUIDE_STEP_15 = 15,
  GUIDE_STEP_16 = 16,
  GUIDE_STEP_17 = 17,
  GUIDE_STEP_18 = 18,
  GUIDE_STEP_19 = 19,
  GUIDE_STEP_20 = 20,
}

/** The lines of the town's characters are numbered like the steps. */
export { MISS_GUIDE_STEP as NPC_GUIDE_STEP };

/** Whether a battle's explanation of a model or button has been shown. */
export enum SINGLE_GUIDE_STATUS {
  NONE = 0,
  COMPLETE = 1,
}

/** What a row's condition looks at: see `Checks` in `rows.ts`. */
export enum CHECK_GUIDE_DATA_TYPE {
  MAP = 1,
  MAP_GRID = 2,
  MAP_GRID_ENEMY = 4,
  CARD = 5,
  GAME_OVER = 6,
  ROLE = 7,
  FIRST_GUIDE = 8,
  AWARD = 9,
  FORM = 10,
  ENTITY_WAVE = 11,
  AUTO_BATTLE = 12,
}

/** What an operation needs to know: see `Payloads` in `rows.ts`. */
export enum OPERATION_DATA_TYPE {
  OPEN_FORM = 1,
  UPDATE_STEP = 2,
  SKIP_BATTLE = 3,
  NEXT_STEP = 4,
  UPDATE_STEP_INFO = 5,
  UPDATE_GUIDE_STATUS = 6,
  UPDATE_GUIDE_CHECK_STATUS = 7,
  UPDATE_GUIDE_PROGRESS = 8,
  MOVE_TO_NPC = 9,
  SKIP_GUIDE = 10,
  AWARD = 11,
  MISS_NPC = 12,
  FORM = 13,
  TOWN = 14,
  CHAPTER = 15,
}

/** The button that runs an operation. */
export enum GUIDE_OPERATION_TYPE {
  /** No button: the operation runs as soon as its row is shown. */
  NONE = 0,
  GO_TO = 1,
  CLOSE = 2,
  AWARD = 3,
  SKIP_BATTLE = 4,
  NEXT_STEP = 5,
  UPDATE_STEP_INFO = 6,
  SKIP_GUIDE = 7,
  UPDATE_BATTLE_STATUS = 10,
}

/** The shape of the hole in the darkened screen. */
export enum GUIDE_MASK_TYPE {
  /** The screen is not darkened. */
  NONE = -1,
  RECTANGLE = 0,
  ELLIPSE = 1,
}
