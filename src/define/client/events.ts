// What each event brings along is declared in `core/events.ts`.

/** Events for messages of the logic and comm servers. Only LOGIN_SUCCESS is sent by the login screens. */
export const SERVER_NOTIFY_CLIENT_FROM = {
  NOTIFY_ROLE_DATA: 'notifyRoleData',
  LOAD_ROLE_COMPLETE: 'loadRoleComplete',
  LOGIN_SUCCESS: 'loginSuccess',
  NOTIFY_KICK_ACCOUNT: 'notifyKickAccount',
  NOTIFY_UPDATE_BASE_VALUE: 'notifyUpdateBaseValue',
  NOTIFY_UPDATE_PROP_DATA: 'notifyUpdatePropData',
  NOTIFY_UPDATE_CARD_DATA: 'notifyUpdateCardData',
  NOTIFY_UPDATE_EQUIP_DATA: 'notifyUpdateEquipData',
  NOTIFY_UPDATE_TRAIN: 'notifyUpdateTrain',
  NOTIFY_UPDATE_COOKERY: 'notifyUpdateCookery',
  NOTIFY_UPDATE_MAP_DATA: 'notifyUpdateMapData',
  NOTIFY_UPDATE_DAILY_DATA: 'notifyUpdateDailyData',
  NOTIFY_UPDATE_TASK_DATA: 'notifyUpdateTaskDatas',
  NOTIFY_UPDATE_TASK_AWARD_DATA: 'notifyUpdateTaskAwardData',
  NOTIFY_MESSAGE_DATA: 'notifyMessage',
  NOTIFY_ROLE_LOGIN: 'notifyRoleLogin',
  NOTIFY_SYSTEM_MESSAGE: 'notifySystemMessage',
  NOTIFY_GUILD_BOSS: 'notifyGuildBoss',
  NOTIFY_UPDATE_PERSONAL_SHOP: 'notifyUpdatePersonalShop',
  NOTIFY_UPDATE_GODDESS_CARD: 'notifyUpdateGoddessCard',
  NOTIFY_UPDATE_SKILL_DATA: 'notifyUpdateSkillData',
  NOTIFY_UPDATE_MAIL_DATA: 'notifyUpdateMailData',
  NOTIFY_UPDATE_GUILD_DATA: 'notifyUpdateGuildData',
  NOTIFY_GUILD_INVITE_DATA: 'notifyGuildInviteData',
  NOTIFY_UPDATE_GUILD_MEMBER: 'notifyUpdateGuildMember',
  NOTIFY_UPDATE_GUILD_BUILDING: 'notifyUpdateGuildBuilding',
  NOTIFY_UPDATE_AWARD_DATA: 'notifyUpdateAwardData',
  NOTIFY_UPDATE_AWARD_STATUS: 'notifyUpdateAwardStatus',
  NOTIFY_UPDATE_STAR_AWARD_STATUS: 'notifyUpdateStarAwardStatus',
  NOTIFY_UPDATE_ACTIVITY_AWARD_DATA: 'notifyUpdateActivityAwardData',
  NOTIFY_UPDATE_RECHARGE_DATA: 'notifyUpdateRechargeData',
  NOTIFY_OPEN_VERIFY_CODE_FORM: 'notifyOpenVerifyCodeForm',
  NOTIFY_TEAM_INVITE_DATA: 'notifyTeamInviteData',
  NOTIFY_GAME_GROUP_MAINTAIN: 'notifyGameGroupMaintain',
  NOTIFY_MARRY_INVITE_DATA: 'notifyMarryInviteData',
  NOTIFY_UPDATE_WAR_ORDER_AWARD_DATA: 'notifyUpdateWarOrderAwardData',
  NOTIFY_UPDATE_TREASURE_AWARD_DATA: 'notifyUpdateTreasureAwardData',
  NOTIFY_UPDATE_FUSION_CARD: 'notifyUpdateFusionCard',
  NOTIFY_UPDATE_CARD_LEVEL_DATA: 'notifyUpdateCardLevelData',
} as const;

/** Events of the screens and scenes. */
export const FORM_EVENT = {
  TRADE_BUY_GOODS_SUCCESS: 'tradeBuyGoodsSucc',
  RESTART_BATTLE: 'restartBattle',
  START_BATTLE: 'startBattle',
  PAUSE_START_BATTLE: 'pauseStartBattle',
  NEXT_BATTLE: 'nextBattle',
  ENTER_MAIN_SCENE: 'enterMainScene',
  ENTER_ROOM_SCENE: 'enterRoomScene',
  ADD_BATTLE_SCENE: 'addBattleScene',
  REMOVE_BATTLE_SCENE: 'removeBattleScene',
  START_TEST_BATTLE: 'startTestBattle',
  MAIL_SELECT_ROLE_DATA: 'mailSelectRoleData',
  GOTO_MAKE_EQUIP: 'gotoMakeEquip',
  CLICK_WEAR_EQUIP_GRID: 'clickWearEquipGrid',
  RESET_EQUIP_GRID_STATUS: 'resetEquipGridStatus',
  RESET_CARD_GRID_STATUS: 'resetCardGridStatus',
  CHECK_RED_DOT_DATA: 'checkRedDotData',
  RESET_EQUIP_DECOMPOSE_STATUS: 'resetEquipDecomposeStatus',
  BATTLE_DROP_PROP_RECORD: 'battleDropPropRecord',
  CLIENT_MESSAGE_INFO: 'clientMessageInfo',
  MOVE_TO_NPC: 'moveToNpcById',
  CHECK_NEXT_GUIDE_PROGRESS: 'checkNextGuideProgressData',
  HUAWEI_SDK_MESSAGE: 'huaweiSdkMessage',
  SWITCH_USER_ACCOUNT_FINISHED: 'switchUserAccountFinished',
  CHAT_SELECT_ROLE_DATA: 'chatSelectRoleData',
  SWITCH_ROOM_CHANNEL: 'switchRoomChannel',
  SYSTEM_GROUP_MAINTAIN: 'systemsGroupMaintain',
  LOGIC_MESSAGE_INFO: 'logicMessageInfo',
  SKIP_NEW_GUIDE: 'skipNewGuide',
  NATIVE_SDK_LOGIN: 'nativeSdkLogin',
  NATIVE_SKD_RECHARGE: 'nativeSdkRecharge',
  NEW_DAY: 'newDay',
  QUEUE_LEFT: 'queueLeft',
  CHAT_RESUMED: 'chatResumed',
  // Nobody sends or hears those that follow.
  CLICK_SCENE_POSITION: 'clickScenePosition',
  UPDATE_SCENE_ROAD_DATA: 'updateSceneRoadData',
  CLEAR_SCENE_ROAD_DATA: 'clearSceneRoadData',
  SELECT_GUILD_MEMBER_DATA: 'selectGuildMemberData',
  UPDATE_GUIDE_MISS_FORM_DATA: 'updateGuideMissData',
  OPEN_BAG: 'openBag',
  NATIVE_SKD_SWITCH_ACCOUNT: 'nativeSdkSwitchAccount',
} as const;

/** Events of the team server client. */
export const TEAM_DATA_EVENT = {
  NOTIFY_TEAM_DATA: 'notifyTeamData',
  NOTIFY_DELETE_TEAM_ID: 'notifyDeleteTeamId',
  UPDATE_TEAM_DATA: 'updateTeamData',
  UPDATE_LEAVE_TEAM_DATA: 'updateLeaveTeamData',
  NOTIFY_LOAD_PROGRESS: 'notifyLoadProgress',
  NOTIFY_LOAD_END: 'notifyLoadEnd',
  NOTIFY_END_TEAM_BATTLE: 'notifyEndTeamBattle',
  NOTIFY_INIT_TEAM_BATTLE: 'notifyInitTeamBattle',
  NOTIFY_START_TEAM_BATTLE: 'notifyStartTeamBattle',
  NOTIFY_TEAM_MATCH_MEMBER: 'notifyTeamMatchMember',
  NOTIFY_TEAM_DISCONNECT: 'notifyTeamDisconnect',
} as const;

/** Events of the room server client, about players in the town. */
export const ROOM_EVENT = {
  NOTIFY_ENTER_ROOM: 'notifyEnterRoom',
  NOTIFY_ROOM_ROLE_DATA: 'notifyRoomRoleData',
  NOTIFY_LEAVE_ROOM: 'notifyLeaveRoom',
  NOTIFY_LEAVE_CHANNEL: 'notifyLeaveChannel',
  NOTIFY_ROOM_STATE_FRAME: 'notifyRoomStateFrame',
  NOTIFY_RECONNECT_SERVER_SUCCESS: 'notifyReconnectServerSuccess',
  NOTIFY_GET_ROOM_ROLE_DATA: 'notifyGetRoomRoleData',
} as const;

/** Events of the map editor. */
export const EDITOR_FORM_EVENT = {
  EDITOR_UPDATE_MAP_INFO: 'editorUpdateMapInfo',
  EDITOR_LOAD_MAP_INFO: 'editorLoadMapInfo',
  DEAL_EDITOR_WAVE_ENEMY: 'dealEditorWaveEnemy',
  DEAL_MAP_GRID_MODEL_DATA: 'dealMapGridModelData',
  CLEAN_ALL_ENEMY_VIEW: 'cleanAllEnemyView',
  CLEAN_ENEMY_VIEW: 'cleanEnemyView',
  DEAL_EDITOR_BOSS_ENEMY: 'dealEditorBossEnemy',
} as const;

/** Progress of the hot update. */
export const HotUpdateEvent = {
  START_HOT_UPDATE: 'startHotUpdate',
  FINISH_HOT_UPDATE: 'finishHotUpdate',
  HOT_UPDATE_FAIL: 'hotUpdateFail',
  NOTIFY_LASTER_VERSION: 'notifyLasterVersion',
} as const;

/** Spare: the dots of the town's buttons come from `townButtons.ts`. */
export const TOWN_BUTTON_DOT = {
  DAILY_AWARD_BTN: 'dailyAwardBtn',
  DAILY_PASS_BTN: 'dailyPassBtn',
} as const;
