export enum TASK_STATUS {
  /** Done, but the award is not taken yet. */
  COMPLETE = 1,
  /** Not done yet. */
  ACCEPT = 2,
  AWARDED = 3,
}

/** Where a task is listed; `DIST_TASK_TYPE` has the names that players see. */
export enum TASK_TYPE {
  NONE = 0,
  /** Growth. */
  DEVELOP = 1,
  BOX = 2,
  CHALLENGE = 3,
  WEEKLY = 4,
  WEEKLY_COUPLE = 5,
  /** Daily tasks, named after the active points that they give. */
  ACTIVE = 6,
  TIP = 7,
  ACHIEVE = 8,
  GUILD_WEEKLY_TASK = 9,
  FUSION_DAILY = 10,
  /** Tasks for a whole season of the floating islands. */
  FUSION_ACTIVITY = 11,
  HIDDEN = 12,
}

/** Spare. */
export enum TASK_EXECUTE_TYPE {
  IS_CHECK_COMPLETE = 1,
  IS_CHECK_PROGRESS = 2,
}

/** What a task asks for: `taskScripts.ts` describes each script and its values. */
export enum TASK_SCRIPT_NAME {
  None = '',
  IsCheckPassMap = 'IsCheckPassMap',
  IsCheckMapPlayTime = 'IsCheckMapPlayTime',
  IsCheckMapStar = 'IsCheckMapStar',
  IsCheckKillEnemyCount = 'IsCheckKillEnemyCount',
  IsCheckFireCount = 'IsCheckFireCount',
  IsCheckUseCardCount = 'IsCheckUseCardCount',
  IsCheckUseCardTypeCount = 'IsCheckUseCardTypeCount',
  IsCheckLoseCardCount = 'IsCheckLoseCardCount',
  IsPassMapTypeCount = 'IsPassMapTypeCount',
  IsPassMapCount = 'IsPassMapCount',
  IsRemainFireCount = 'IsRemainFireCount',
  IsCollectFireCount = 'IsCollectFireCount',
  IsUseFireCount = 'IsUseFireCount',
  IsMapUseCardCount = 'IsMapUseCardCount',
  IsKillEnemyCount = 'IsKillEnemyCount',
  IsKillMapEnemyCount = 'IsKillMapEnemyCount',
  IsUseCardCount = 'IsUseCardCount',
  IsKillBossCount = 'IsKillBossCount',
  IsDropPropsCount = 'IsDropPropsCount',
  IsMapDropPropsCount = 'IsMapDropPropsCount',
  IsPvpCount = 'IsPvpCount',
  IsUsePropTypeCount = 'IsUsePropTypeCount',
  IsUsePropCount = 'IsUsePropCount',
  IsUseSkillCount = 'IsUseSkillCount',
  IsMakeCardCount = 'IsMakeCardCount',
  IsUpgradeCount = 'IsUpgradeCount',
  IsTradeCostMoney = 'IsTradeCostMoney',
  IsTradeEarnMoney = 'IsTradeEarnMoney',
  IsTradeBuyGoods = 'IsTradeBuyGoods',
  IsTradeSaleGoods = 'IsTradeSaleGoods',
  IsCompleteTaskCount = 'IsCompleteTaskCount',
  IsRoleInfo = 'IsRoleInfo',
  IsHaveCardCount = 'IsHaveCardCount',
  IsHavePropsCount = 'IsHavePropsCount',
  IsHaveEquipCount = 'IsHaveEquipCount',
  IsHaveSkillCount = 'IsHaveSkillCount',
  IsTeamPassCount = 'IsTeamPassCount',
  IsGemInlayCount = 'IsGemInlayCount',
  IsWishCount = 'IsWishCount',
  IsDonateCount = 'IsDonateCount',
  IsShopCount = 'IsShopCount',
  FaceBookInvite = '32',
  FaceBookShare = '33',
  FaceBookFriendCount = '34',
  FaceBookTeamCount = '35',
  IsTeamWithSchoolMember = 'IsTeamWithSchoolMember',
  IsMakeEquipIDCount = 'IsMakeEquipIDCount',
  IsMakeEquipTypeCount = 'IsMakeEquipTypeCount',
  IsMakeEquipPosCount = 'IsMakeEquipPosCount',
  IsAppendSkillIDCount = 'IsAppendSkillIDCount',
  IsAppendSkillTypeCount = 'IsAppendSkillTypeCount',
  IsAppendSkillPosCount = 'IsAppendSkillPosCount',
  IsUpgradeTalentCount = 'IsUpgradeTalentCount',
  IsTransferCount = 'IsTransferCount',
  IsPetLevel = 'IsPetLevel',
  IsPetTaskCount = 'IsPetTaskCount',
  IsHaveTrainLevelCount = 'IsHaveTrainLevelCount',
  IsFusionCardUpLevelCount = 'IsFusionCardUpLevelCount',
  IsFusionCardTransferCount = 'IsFusionCardTransferCount',
  IsCompleteActivityCount = 'IsCompleteActivityCount',
}

/** Groups of task scripts. `links.ts` says which screens serve them. */
export enum TASK_SCRIPT_TYPE {
  PASS = 1,
  UPGRADE = 2,
  COMPOSE = 3,
  SKILL = 4,
  TRADE = 6,
  COMPLETE_TASK = 7,
  ROLE_INFO = 8,
  USE_PROPS = 9,
  PVP = 10,
  TEAM = 11,
  WISH = 12,
  DONATE = 13,
  SHOP = 14,
  INVITE = 15,
  SHARE = 16,
  TEAM_COUNT = 17,
  FRIEND_COUNT = 18,
  MAKE_EQUIP = 19,
  EQUIP_SKILL = 20,
  TRANSFER = 21,
  UPGRADE_TALENT = 22,
  DISPATCH_PET = 23,
  TRAIN = 24,
  TRAIN_LEVEL = 241,
  INLAY_GEM = 25,
  COLLECT_CARD_COUNT = 26,
  COLLECT_EQUIP_COUNT = 27,
  COLLECT_ENEMY_COUNT = 28,
  COLLECT_PROP_COUNT = 29,
  COLLECT_SKILL_COUNT = 30,
  FUSION_UPGRADE = 31,
  FUSION_TRANSFER = 32,
  ACTIVITY = 33,
}

/** Whether a task wants at most or at least its number. */
export enum TASK_COMPARE_TYPE {
  LESS = 1,
  GREATER = 2,
}

/** Role value that an IsRoleInfo script checks. */
export enum TASK_ROLE_VALUE_TYPE {
  ROLE_LEVEL = 1,
  GUILD_LEVEL = 2,
  COIN_VALUE = 3,
  MONEY_VALUE = 4,
  HP = 5,
  FRIEND_NUM = 6,
  PVP_POINT = 7,
  MAGIC_TOWER = 8,
  CONTRIBUTION_LEVEL = 9,
  MONTH_CARD = 10,
}

/** What a player must have reached before he is offered a task. */
export enum TASK_VERIFY_TYPE {
  LEVEL = 1,
  CHAPTER_ID = 2,
  CHAPTER_INDEX = 3,
  GUILD_TASK_LEVEL = 4,
}
