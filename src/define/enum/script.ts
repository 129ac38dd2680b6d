/**
 * Triggers: scripts that decide when something happens to a battle model. The rule of each stands under its name in
 * `triggers.ts`, and `touchScriptTips` tells editors what it does.
 */
export enum TOUCH_SCRIPT_TYPE {
  onScriptNo = 0,
  onScriptRunTime = 1,
  onScriptGoTrack = 2,
  onScriptCollision = 3,
  onScriptCheckCDTimes = 4,
  onScriptCheckHp = 5,
  onScriptActionFinish = 6,
  onScriptCheckShieldHp = 7,
  onScriptCheckParentHp = 8,
  onScriptIsInWater = 9,
  onScriptNotMoveTimes = 10,
  onScriptCheckHpPercent = 11,
  onScriptCheckMovePosition = 12,
  onScriptCheckMapFixedMouse = 13,
  onScriptCheckSurplusHitCount = 14,
  onScriptCheckMasterPartCustomStatus = 15,
  onScriptCheckSlavePartCustomStatus = 16,
  onScriptCheckSlavePart4Dies = 17,
  onScriptCheckMasterPartDie = 18,
  onScriptCheckDayStatus = 19,
  onScriptCheckCustomStatus = 20,
  onScriptBeAttacked = 21,
  onScriptIsLightField = 22,
  onScriptCheckCamp = 23,
  onScriptIsSameTypeByColumn = 24,
  onScriptMeetFixedFood = 25,
  onScriptFireCollectTime = 26,
  onScriptIsOnPVP = 27,
  onScriptCheckChildNode = 28,
  onScriptCheckRandomPer = 29,
  onScriptBeAttackedCount = 30,
  onScriptBeBoomCount = 31,
  onScriptCheckTargetDie = 32,
  onScriptCheckMoveColumn = 33,
  onScriptCheckMapFixedPos = 34,
  onScriptCheckModelCount = 35,
  onScriptCheckAttackType = 36,
}

/**
 * Effects: scripts that make something happen to a battle model. The rule of each stands under its name in
 * `script/effects/`, and `executeScriptTips` tells editors what it does.
 */
export enum EXECUTE_SCRIPT_TYPE {
  onScriptAttackOther = 1,
  onScriptDie = 2,
  onScriptChangeAction = 3,
  onScriptBreakTouch = 4,
  onScriptCreateBullet = 5,
  onScriptMovePos = 6,
  onScriptClearCDTimes = 7,
  onScriptCreateFire = 8,
  onScriptCreateBullet3Row = 9,
  onScriptChangeOrder = 10,
  onScriptCreateMouseHole = 11,
  onScriptMoveModelAsSoon = 12,
  onScriptJump = 13,
  onScriptMissTimes = 14,
  onScriptRandomPosition = 15,
  onScriptJumpLadder = 16,
  onScriptSetFoodParent = 17,
  onScriptRemoveParent = 18,
  onScriptCreateMouse1 = 19,
  onScriptCreateBulletU = 20,
  onScriptHitOther = 21,
  onScriptRandomToFoodPos = 22,
  onScriptChangePosZ = 23,
  onScriptRemovePosFood = 24,
  onScriptChangePosFoodPosZ = 25,
  onScriptCreateSlavePart4 = 26,
  onScriptRandomToAction = 27,
  onScriptSetCustomStatus = 28,
  onScriptSetSpeedToTarget = 29,
  onScriptShockOther = 30,
  onScriptPlayMusic = 31,
  onScriptCreateWholeRow = 32,
  onScriptSetAllPartCustomStatus = 33,
  onScriptRandomPosition2 = 34,
  onScriptMoveRandomColumn = 35,
  onScriptMoveByPos = 36,
  onScriptMoveToGridCenter = 37,
  onScriptCreateSameTypeByColumn = 38,
  onScriptCreateSkill = 39,
  onScriptAddAllMouseHp = 40,
  onScriptAllFoodSleep = 41,
  onScriptChangeCollisionCube = 42,
  onScriptMoveToRandomFood = 43,
  onScriptMoveToFixedPos = 44,
  onScriptAddSelfHp = 45,
  onScriptSetBounceAttack = 46,
  onScriptCreateBulletByAction = 47,
  onScriptRandomPosition3 = 48,
  onScriptRadomMoveX = 49,
  onScriptAddCDTime = 50,
  onScriptExchangeStarLevel = 51,
  onScriptTalentChangeAction = 52,
  onScriptAddChildModel = 53,
  onScriptRemoveChildModel = 54,
  onScriptDecreaseSpeed = 55,
  onScriptDefenseAir = 56,
  onScriptCreateBulletURow = 57,
  onScriptMoreBullet = 58,
  onScriptFireAutoFly = 59,
  onScriptCreateBulletU2 = 60,
  onScriptAttractFires = 61,
  onScriptRemoveChildren = 62,
  onScriptRemoveRandFood = 63,
  onScriptSetHideStatus = 64,
  onScriptCreateMouse2 = 65,
  onScriptCreateFireWithAttack = 66,
  onScriptSetVertigoTime = 67,
  onScriptCreateWithFoodPos = 68,
  onScriptCreateWithColumn = 69,
  onScriptClearBeAttackedCount = 70,
  onScriptCreateBulletCollision = 71,
  onScriptAttackBuff = 72,
  onScriptMagmaAttack = 73,
  onScriptRandMovePos = 74,
  onScriptFrozenModels = 75,
  onScriptCreateSpecialMouse = 76,
  onScriptReleaseIceFreezing = 77,
  onScriptCreateEightBullet = 78,
  onScriptClearMenuCardCdTime = 79,
  onScriptMagnetizeEnemy = 80,
  onScriptVerticalRotation = 81,
}

/** Where onScriptRunTime takes its time from. The client reads it as a CD_TIME_TYPE, which has the same numbers. */
export enum RUN_TIME_TYPE {
  SCRIPT_TYPE = 0,
  CONFIG_DEFAULT_TYPE = 1,
  CONFIG_SLOW_TYPE = 2,
}

/** Where onScriptCheckCDTimes takes its interval from. */
export enum CD_TIME_TYPE {
  /** The script itself. */
  SCRIPT_TYPE = 0,
  /** `defaultTime1` of the card. */
  CONFIG_DEFAULT_TYPE = 1,
  /** `defaultTime2` of the card. */
  CONFIG_SLOW_TYPE = 2,
}

/** Where onScriptCreateFire takes the amount of fire from. */
export enum FIRE_POWER_TYPE {
  /** The script itself. */
  SCRIPT_TYPE = 0,
  /** The model's first attack value. */
  CONFIG_DEFAULT_TYPE = 1,
  /** The model's second attack value. */
  CONFIG_SLOW_TYPE = 2,
}

/** Which attack value of the model onScriptAttackOther deals. */
export enum DECREASE_ATTACK_TYPE {
  ATTACK_1 = 0,
  ATTACK_2 = 1,
  ATTACK_3 = 2,
  ATTACK_4 = 3,
}

/** Rules for cards that a battle places by itself. */
export enum BATTLE_AI_SCRIPT_NAME {
  None = 'None',
  CheckEnemyColumn = 'CheckEnemyColumn',
  CheckPutCardOnMapGrid = 'CheckPutCardOnMapGrid',
  CheckPutDefAirCardOnMapGrid = 'CheckPutDefAirCardOnMapGrid',
  CheckPutBrazierCardOnMapGrid = 'CheckPutBrazierCardOnMapGrid',
  CheckProtectCardOnMapGrid = 'CheckProtectCardOnMapGrid',
  CheckIceCardOnMapGrid = 'CheckIceCardOnMapGrid',
  CheckEndColumnUseCardOnMapGrid = 'CheckEndColumnUseCardOnMapGrid',
  CheckPutReboundOnMapGrid = 'CheckPutReboundOnMapGrid',
  CheckMapGridType = 'CheckMapGridType',
  CheckFixedEnemyUseCard = 'CheckFixedEnemyUseCard',
  CheckFixedEnemyUseTwoCard = 'CheckFixedEnemyUseTwoCard',
  CheckFixedEnemyUseDefCard = 'CheckFixedEnemyUseDefCard',
  CheckEnemyCount = 'CheckEnemyCount',
  CheckUseReboundCard = 'CheckUseReboundCard',
  CheckProtectOurTower = 'CheckProtectOurTower',
  CheckPutBombOnMapGrid = 'CheckPutBombOnMapGrid',
  CheckBossEnemyUseCard = 'CheckBossEnemyUseCard',
}

/** The list to which a rule of automatic battles belongs. */
export enum BATTLE_AI_SCRIPT_TYPE {
  CARD_AI_TYPE = 1,
  ENEMY_AI_TYPE = 2,
  MAP_AI_TYPE = 3,
}

/** What a sea-god map asks for besides the victory. */
export enum SEA_GOD_SCRIPT_NAME {
  IsRemainFireCount = 'IsRemainFireCount',
  IsPassTime = 'IsPassTime',
  IsNotUseCardType = 'IsNotUseCardType',
  IsNotUseCard = 'IsNotUseCard',
  IsHaveCardCount = 'IsHaveCardCount',
  IsNotDieCardCount = 'IsNotDieCardCount',
  IsConsumeFireCount = 'IsConsumeFireCount',
  IsUseCardCount = 'IsUseCardCount',
}

/** Under which key each SEA_GOD_SCRIPT_NAME finds its limit, in the same order. */
export enum SEA_VERIFY_PASS_TYPE {
  REMAIN_FIRE_COUNT = 1,
  PASS_TIME = 2,
  NOT_USE_CARD_TYPE = 3,
  NOT_USE_CARD = 4,
  HAVE_CARD_COUNT = 5,
  NOT_DIE_CARD_COUNT = 6,
  CONSUME_FIRE_COUNT = 7,
  TOTAL_USE_CARD_COUNT = 8,
}
