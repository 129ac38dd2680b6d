/** What a line of the chat is. */
export enum MESSAGE_TYPE {
  /** From the system. */
  NOTICE = 0,
  ROLE_LOGIN = 1,
  GUILD_INVITE = 2,
  GUILD_BOSS_COUNT = 3,
  /** What a player has written, in any channel. */
  HALL = 4,
  /** A line that the client itself has added. */
  CLIENT = 5,
  /** What a player has said. */
  AUDIO = 6,
  TEAM_INVITE = 7,
  MARRY_INVITE = 8,
}

export enum GUILD_BUILDING_ID {
  TASK = 1,
  BATTLE = 2,
  EXPEDITION = 3,
  TEAM = 4,
}

export enum GUILD_MAX_LIMIT {
  LEVEL = 11,
  BULLETIN_LENGTH = 120,
  REMARK_LENGTH = 64,
  MEMBER_COUNT = 100,
  APPLY_COUNT = 64,
  ASSISTANT_COUNT = 3,
  BUILDING_COUNT = 4,
}

/** How large a player's own shop on the market is. */
export enum PERSONAL_SHOP_TYPE {
  NONE = 0,
  CIVILIAN = 1,
  CANTEEN = 2,
  SHOP = 3,
  SUPERMARKET = 4,
  MALL = 5,
  FLAGSHIP = 6,
}

/** What is offered on the market. `…_PRIVATE` goods are for one buyer only. */
export enum TRADE_GOODS_TYPE {
  NONE = 0,
  CARD = 1,
  PROP = 2,
  CARD_PRIVATE = 3,
  PROP_PRIVATE = 4,
}

/** Whether a mail was opened. */
export enum MAIL_READ_FLAG {
  UNREAD = 0,
  READ = 1,
}

/** Whether a mail has attachments, and whether they are taken. */
export enum MAIL_AFFIX_FLAG {
  NONE = 0,
  HAVE_AFFIX = 1,
  GOT_AFFIX = 2,
}

export enum MAIL_TYPE {
  INVALID = 0,
  SYSTEM = 1,
  PRIVATE = 2,
  /** A player's mail whose attachments have a price. */
  TRADE = 3,
}

/** Spare. */
export enum FRIEND_LIMIT {
  MAX_FRIEND_COUNT = 100,
  MAX_FRIEND_TOTAL_COUNT = 100,
  MAX_FRIEND_HIDDEN_COUNT = 50,
}

/** Post of a guild member, 1 the highest. */
export enum GUILD_POST {
  CHIEF_MAN = 1,
  ASSISTANT = 2,
  ELDER = 3,
  MEMBER = 4,
}

/** Friend and block list. */
export enum FRIEND_TYPE {
  WHITE = 1,
  BLACK = 2,
}

/** Answer to a request to join a guild. */
export enum GUILD_DEAL_APPLY_TYPE {
  AGREE = 1,
  DISAGREE = 2,
}

/** Why all players of a server are told something. */
export enum WORLD_NOTICE_TYPE {
  CARD_UPGRADE = 1,
  WORLD_BOSS_FIRST = 2,
  WORLD_BOSS_LAST = 3,
  WORLD_BOSS_PLAYER_RANK = 4,
  WORLD_BOSS_GUILD_RANK = 5,
  CHEST_GOOD_PROPS = 6,
  CHEST_GOOD_CARD = 7,
  HAPPY_LOTTERY = 8,
  HAPPY_WINDMILL = 9,
  HOLD_WEDDING = 10,
  BOSS_ACTIVITY_END = 11,
  MISU_BOX_GOOD_PROPS = 12,
  PHILANTHROPIST_LOGIN = 13,
}

// Spare, from here to GAME_ROLE_DATA_TYPE: the names under which the servers store things.

/** Statistics. */
export enum GAME_DATA_STAT_TYPE {
  DAILY_CURRENCY_DATA = 'daily_currency_data',
  DAILY_ROLE_ONLINE_TIME = 'daily_role_online_time',
  DAILY_TOTAL_ONLINE_TIME = 'daily_total_online_time',
  ROLE_ROOM_DATA = 'role_room_data',
  ROLE_ONLINE_COUNT_DATA = 'role_online_count_data',
}

/** Logs. */
export enum GAME_DATA_LOG_TYPE {
  LOGIN_LOG = 'login_log',
  PROP_LOG = 'prop_log',
  CARD_LOG = 'card_log',
  CARD_LEVEL_LOG = 'card_level_log',
  TRANSFER_LOG = 'transfer_log',
  EQUIP_LOG = 'equip_log',
  TRAIN_LOG = 'train_log',
  PASS_MAP_LOG = 'pass_map_log',
  BATTLE_GAME_RESULT = 'battle_game_result_log',
  MATCH_RESULT = 'match_result_log',
  TRADE_OFFLINE_LOG = 'trade_offline_log',
  TRADE_ACQUISITION_DATA = 'trade_acquisition_data_log',
  PERSONAL_SHOP = 'personal_shop_log',
  MAIL_LOG = 'mail_data_log',
  ROLE_DATA = 'role_data_log',
  ROLE_BASE_DATA = 'role_base_data_log',
  MAKE_EQUIP_DATA = 'make_equip_data_log',
  TRAIN_EQUIP_ATTR_DATA = 'train_equip_attr_data_log',
  GODDESS_CARD = 'goddess_card_log',
  ROLE_SKILL = 'role_skill_log',
  GUILD = 'guild_log',
  GUILD_MEMBER = 'guild_member_log',
  GUILD_AWARD = 'guild_award_log',
  GUILD_BUILDING = 'guild_building_log',
  BATTLE_RECORD = 'battle_record_log',
  DAILY_UPDATE_DATA = 'daily_update_data_log',
  AWARD = 'award_log',
  AWARD_STATUS = 'award_status_log',
  STAR_AWARD_STATUS = 'star_award_status_log',
  HAPPY_AWARD_STATUS = 'happy_award_status_log',
  RANK_AWARD_STATUS = 'rank_award_status_log',
  CHAT_DATA = 'chat_data_log',
  ACTIVITY_AWARD_DATA = 'activity_award_data_log',
  CDK_AWARD_DATA = 'cdk_award_data_log',
  RECHARGE_BILL = 'recharge_bill_log',
  RECHARGE_RECORD = 'recharge_record_log',
  RECHARGE_FIRST = 'recharge_first_log',
  UPGRADE = 'upgrade_log',
  AUTH_LOG = 'auth_log',
  COLLECT_DATA = 'collect_data_log',
  GUILD_RECHARGE_DATA = 'guild_recharge_data_log',
  COOKERY_DATA_lOG = 'cookery_data_log',
  GAME_CONSUME_DATA = 'game_consume_data_log',
  SHOP_BUY_DATA = 'shop_buy_data_log',
  WAR_ORDER_AWARD_LOG = 'war_order_award_log',
  TREASURE_AWARD_LOG = 'treasure_award_log',
  FULL_GROUP_BUY_LOG = 'full_group_buy_log',
  GAME_ROLE_GIFT_DATA_LOG = 'game_role_gift_data_log',
  FUSION_CARD_DATA_LOG = 'fusion_card_data_log',
}

/** Errors. */
export enum GAME_DATA_ERROR_LOG_TYPE {
  DATA_ERROR = 'data_error',
}

/** What belongs to a guild. */
export enum GAME_DATA_GUILD_TYPE {
  GUILD_EXPEDITION_PROGRESS_DATA = 'guild_expedition_progress_data',
  GUILD_LOG_DATA = 'guild_log_data',
}

/** Rankings. */
export enum GAME_DATA_RANK_TYPE {
  ACTIVITY_RANK_DATA = 'activity_rank_data',
  WEEKLY_CHAPTER_PASS_DATA = 'weekly_chapter_pass_data',
  ACTIVITY_TIME_LIMIT_DATA = 'activity_time_limit_data',
  GUILD_SEASON_RANK_DATA = 'guild_season_rank_data',
  GUILD_MEMBER_RANK_DATA = 'guild_member_rank_data',
  WEEKLY_HOT_POINT_RANK_DATA = 'weekly_hot_point_rank_data',
  TOTAL_RANK_DATA = 'total_rank_data',
  OPEN_GROUP_RANK_DATA = 'open_group_rank_data',
}

/** What belongs to a role. */
export enum GAME_ROLE_DATA_TYPE {
  RECALL_ROLE_DATA = 'recall_role_data',
  ROLE_LOGIN_IP_DATA = 'role_login_ip_data',
  ROLE_PRIVILEGE_DATA = 'role_privilege_data',
  SYSTEM_PRIVILEGE_DATA = 'system_privilege_data',
  WAR_ORDER_OPEN_DATA = 'war_order_open_data',
  WAR_ORDER_AWARD_DATA = 'war_order_award_data',
  BATTLE_MAP_AWARD_DATA = 'battle_map_award_data',
  RECHARGE_ORDER_DATA = 'recharge_order_data',
  TREASURE_AWARD_OPEN_DATA = 'treasure_award_open_data',
  TREASURE_AWARD_DATA = 'treasure_award_data',
  FULL_GROUP_BUY_OPEN_DATA = 'full_group_buy_open_data',
  FULL_GROUP_BUY_DATA = 'full_group_buy_data',
  TRADE_ACQUISITION_DATA = 'trade_acquisition_data',
  TRADE_GOODS_DATA = 'trade_goods_data',
  TRADE_LOG_DATA = 'trade_log_data',
  DAILY_ROLE_DATA = 'daily_role_data',
  STRATEGY_VOTE_DATA = 'strategy_vote_data',
  FUSION_CARD_DATA = 'fusion_card_data',
  BATTLE_CHAPTER_GRID_DATA = 'battle_chapter_grid_data',
  FUSION_ACTIVITY_RECORD_ROLE = 'fusion_activity_record_role',
}

/** How far a proposal of marriage has come. */
export enum MARRY_STATUS {
  REQUEST_MARRY = 1,
  /** The partner has said yes. */
  AGREE_MARRY = 2,
  /** The one who asked has confirmed it: they are married. */
  SURE_MARRY = 3,
  REFUSE_MARRY = 4,
}
