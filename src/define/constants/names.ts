/*
 * Turns the numeric ids of the game's enums into the Chinese texts that players read. The tables
 * are plain objects built once at load and keyed by enum value, so a caller indexes with the
 * number it holds. An id without an entry yields undefined although the type promises a string.
 * Only DIST_COST_TYPE_NAME makes the compiler demand complete keys, through `satisfies`.
 * DIST_GUILD_BUILDING_TYPE gives another id instead of a text: GUILD_BUILDING_ID.TASK leads to
 * ROLE_BASE_ID.GUILD_TASK_CONTRIBUTION, which DIST_BASE_ID_NAME turns into '任务贡献等级'. The shop
 * condition texts still hold a placeholder that has to be filled in before display.
 */
import { COST_TYPE } from '../enum/account';
import { ACTIVITY_RESET_TYPE } from '../enum/activity';
import { MAP_TYPE } from '../enum/battle';
import { CARD_BASE_TYPE } from '../enum/card';
import { EQUIP_POS_TYPE, MATERIAL_SUBTYPE, PROP_SUBTYPE, PROP_TYPE, WISH_TYPE } from '../enum/item';
import { ROLE_BASE_ID } from '../enum/roleCounter';
import { SHOP_TYPE_INDEX, SHOP_VERIFY_TYPE } from '../enum/shop';
import { GUILD_BUILDING_ID, GUILD_POST, TRADE_GOODS_TYPE } from '../enum/social';
import { TASK_COMPARE_TYPE, TASK_ROLE_VALUE_TYPE, TASK_TYPE } from '../enum/task';
import { PVP_TYPE } from '../enum/team';

/** Names of the role counters, shown with awards. */
export const DIST_BASE_ID_NAME: Record<number, string> = {
  [ROLE_BASE_ID.NONE]: '什么都不是',
  [ROLE_BASE_ID.COIN]: '金币',
  [ROLE_BASE_ID.MONEY]: '元宝',
  [ROLE_BASE_ID.RECHARGE_POINT]: '充值积分',
  [ROLE_BASE_ID.CONSUME_POINT]: '消费积分',
  [ROLE_BASE_ID.FIRST_RECHARGE_POINT]: '首充充值积分',
  [ROLE_BASE_ID.EXP]: '经验',
  [ROLE_BASE_ID.CHEESE]: '奶酪',
  [ROLE_BASE_ID.VIP]: 'VIP积分',
  [ROLE_BASE_ID.INSURANCE]: '钻石',
  [ROLE_BASE_ID.ACADEMIC]: '学时学分傻傻分不清楚',
  [ROLE_BASE_ID.LESSON]: '课时',
  [ROLE_BASE_ID.STUDY]: '学时学分',
  [ROLE_BASE_ID.HAPPY_POINT]: '欢乐积分',
  [ROLE_BASE_ID.HONOR]: '荣誉点',
  [ROLE_BASE_ID.COPY_CHAPTER]: '普通副本章节ID',
  [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: '普通副本章节进度',
  [ROLE_BASE_ID.NIGHTMARE_CHAPTER]: '噩梦副本章节ID',
  [ROLE_BASE_ID.NIGHTMARE_CHAPTER_INDEX]: '噩梦副本章节进度',
  [ROLE_BASE_ID.HELL_CHAPTER]: '地狱副本章节ID',
  [ROLE_BASE_ID.HELL_CHAPTER_INDEX]: '地狱副本章节进度',
  [ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX]: '魔塔副本章节进度',
  [ROLE_BASE_ID.CHALLENGE_INDEX]: '无限本进度',
  [ROLE_BASE_ID.CHALLENGE_MAX_INDEX]: '无限本最远进度',
  [ROLE_BASE_ID.ACHIEVE_STATUS]: '成就奖励状态',
  [ROLE_BASE_ID.VOLCANO_INDEX]: '雪顶火山进度',
  [ROLE_BASE_ID.SNOW_CASTLE_INDEX]: '雪山城堡进度',
  [ROLE_BASE_ID.CHALLENGE_RESET_COUNT]: '无尽重置次数',
  [ROLE_BASE_ID.DESERT_INDEX]: '沙漠进度',
  [ROLE_BASE_ID.SKY_INDEX]: '天空进度',
  [ROLE_BASE_ID.PVP_POINT]: 'PVP积分',
  [ROLE_BASE_ID.PVP_WIN_COUNT]: 'PVP胜利次数',
  [ROLE_BASE_ID.PVP_LOSE_COUNT]: 'PVP失败次数',
  [ROLE_BASE_ID.PVP_KEEP_WIN_COUNT]: 'PVP连胜次数',
  [ROLE_BASE_ID.PVP_MAX_KEEP_WIN_COUNT]: 'PVP最大连胜次数',
  [ROLE_BASE_ID.SEASON_LEVEL]: '赛季等级',
  [ROLE_BASE_ID.SEASON_STAR]: '赛季星星',
  [ROLE_BASE_ID.SEASON_SCORE]: '赛季评分',
  [ROLE_BASE_ID.SEASON_MAX_LEVEL]: '赛季最大等级',
  [ROLE_BASE_ID.SEASON_WIN_COUNT]: '赛季胜利次数',
  [ROLE_BASE_ID.SEASON_LOSE_COUNT]: '赛季失败次数',
  [ROLE_BASE_ID.SEASON_KEEP_WIN_COUNT]: '赛季连胜次数',
  [ROLE_BASE_ID.SEASON_KEEP_LOSE_COUNT]: '赛季连败次数',
  [ROLE_BASE_ID.SEASON_LAST_UPDATE_TIME]: '赛季最后更新的时间',
  [ROLE_BASE_ID.SEASON_MAX_KEEP_WIN_COUNT]: '赛季最大连胜次数',
  [ROLE_BASE_ID.SELL_CARD_COUNT]: '出售卡牌数量',
  [ROLE_BASE_ID.SELL_CARD_MONEY]: '出售卡牌元宝',
  [ROLE_BASE_ID.SELL_CARD_COIN]: '出售卡牌金币',
  [ROLE_BASE_ID.SELL_PROPS_COUNT]: '出售道具数量',
  [ROLE_BASE_ID.SELL_PROPS_MONEY]: '出售道具元宝',
  [ROLE_BASE_ID.SELL_PROPS_COIN]: '出售道具金币',
  [ROLE_BASE_ID.BUY_CARD_COUNT]: '购买卡牌数量',
  [ROLE_BASE_ID.BUY_CARD_MONEY]: '购买卡牌元宝',
  [ROLE_BASE_ID.BUY_CARD_COIN]: '购买卡牌金币',
  [ROLE_BASE_ID.BUY_PROPS_COUNT]: '购买道具数量',
  [ROLE_BASE_ID.BUY_PROPS_MONEY]: '购买道具元宝',
  [ROLE_BASE_ID.BUY_PROPS_COIN]: '购买道具金币',
  [ROLE_BASE_ID.MAKE_CARD_COUNT]: '制作卡牌数',
  [ROLE_BASE_ID.UPGRADE_CARD_COUNT]: '强化卡片数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_7]: '强化7星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_8]: '强化8星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_9]: '强化9星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_10]: '强化10星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_11]: '强化11星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_12]: '强化12星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_13]: '强化13星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_14]: '强化14星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_15]: '强化15星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_16]: '强化16星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_17]: '强化17星数',
  [ROLE_BASE_ID.UPGRADE_LEVEL_COUNT_18]: '强化18星数',
  [ROLE_BASE_ID.GUILD_CONTRIBUTION]: '公会贡献',
  [ROLE_BASE_ID.TEAM_COUNT]: '组队次数',
  [ROLE_BASE_ID.TASK_COUNT]: '任务次数',
  [ROLE_BASE_ID.COPY_COUNT]: '副本次数',
  [ROLE_BASE_ID.KILL_MOUSE_COUNT]: '杀死老鼠数',
  [ROLE_BASE_ID.KILL_BOSS_COUNT]: '杀死boss数',
  [ROLE_BASE_ID.HIDDEN_TASK_TIME]: '隐藏任务洛丽塔过期时间',
  [ROLE_BASE_ID.DOU_YIN_AWARD]: '抖音侧边栏奖励',
  [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: '新手引导进度',
  [ROLE_BASE_ID.BEGINNER_GUIDE_AWARD]: '新手引导进度奖励',
  [ROLE_BASE_ID.FIRST_RECHARGE_RMB_STATUS]: '首次充值直购状态',
  [ROLE_BASE_ID.PET_CHAPTER_TYPE]: '宠物扫荡的章节类型',
  [ROLE_BASE_ID.PET_END_TIME]: '宠物扫荡的结束时间',
  [ROLE_BASE_ID.PET_START_TIME]: '宠物扫荡的开始时间',
  [ROLE_BASE_ID.PET_FIGHT_COUNT]: '宠物扫荡的次数',
  [ROLE_BASE_ID.PET_ID]: '宠物id',
  [ROLE_BASE_ID.MARRY_STATUS]: '婚姻状态',
  [ROLE_BASE_ID.MARRY_LOVE_UIN]: '配偶Uin',
  [ROLE_BASE_ID.MARRY_LOVE_POINT]: '亲密度',
  [ROLE_BASE_ID.MARRY_HOT_LOVE_POINT]: '热恋度',
  [ROLE_BASE_ID.MARRY_IS_PROPOSER]: '是否求婚者',
  [ROLE_BASE_ID.MARRY_WEDDING_TIME]: '婚礼时间',
  [ROLE_BASE_ID.MARRY_WEDDING_TYPE]: '婚礼类型',
  [ROLE_BASE_ID.MARRY_COPY_STATUS]: '婚礼副本类型',
  [ROLE_BASE_ID.WEDDING_AWARD_STATUS]: '婚礼嫁妆领取状态',
  [ROLE_BASE_ID.EQUIP_ID]: '正在打造的装备id',
  [ROLE_BASE_ID.MAKE_EQUIP_END_TIME]: '打造的装备的结束时间',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE14]: '当前钻石档次14',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE13]: '当前钻石档次13',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE12]: '当前钻石档次12',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE11]: '当前钻石档次11',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE10]: '当前钻石档次10',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE9]: '当前钻石档次9',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE8]: '当前钻石档次8',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE7]: '当前钻石档次7',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE6]: '当前钻石档次6',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE5]: '当前钻石档次5',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE4]: '当前钻石档次4',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE3]: '当前钻石档次3',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE17]: '当前钻石档次17',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE16]: '当前钻石档次16',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE15]: '当前钻石档次15',
  [ROLE_BASE_ID.GAME_ROLE_GIFT_AWARD_STATUS_1]: '礼包领取状态1',
  [ROLE_BASE_ID.GAME_ROLE_GIFT_AWARD_STATUS_2]: '礼包领取状态2',
  [ROLE_BASE_ID.GAME_ROLE_GIFT_AWARD_STATUS_3]: '礼包领取状态3',
  [ROLE_BASE_ID.GAME_ROLE_GIFT_AWARD_STATUS_4]: '礼包领取状态4',
  [ROLE_BASE_ID.DAILY_VOLCANO_COUNT]: '每日火山次数',
  [ROLE_BASE_ID.DAILY_SNOW_COUNT]: '每日雪山次数',
  [ROLE_BASE_ID.DAILY_DESERT_COUNT]: '每日沙漠次数',
  [ROLE_BASE_ID.DAILY_SKY_COUNT]: '每日天空次数',
  [ROLE_BASE_ID.WEEKLY_PASS_VOLCANO_COUNT]: '每周火山次数',
  [ROLE_BASE_ID.WEEKLY_PASS_SNOW_COUNT]: '每周雪山次数',
  [ROLE_BASE_ID.WEEKLY_PASS_DESERT_COUNT]: '每周沙漠次数',
  [ROLE_BASE_ID.WEEKLY_PASS_SKY_COUNT]: '每周天空次数',
  [ROLE_BASE_ID.DAILY_LEVEL_EXP]: '每天等级经验',
  [ROLE_BASE_ID.DAILY_COST_DIAMOND]: '每天消耗钻石',
  [ROLE_BASE_ID.DAILY_COST_VITALITY]: '每日消耗体力值',
  [ROLE_BASE_ID.PASS_VITALITY]: '通关体力值',
  [ROLE_BASE_ID.DAILY_ELITE_PASS_COUNT]: '精英每天通关次数',
  [ROLE_BASE_ID.FREE_WISH_TIME]: '上次免费一次许愿时间',
  [ROLE_BASE_ID.FREE_TEN_WISH_TIME]: '上次免费十次许愿时间',
  [ROLE_BASE_ID.SCENE_MAP_ID]: '玩家登录的场景id',
  [ROLE_BASE_ID.SCENE_CHANNEL_ID]: '玩家登录频道id',
  [ROLE_BASE_ID.DAILY_VOTE_COUNT]: '每日投票次数',
  [ROLE_BASE_ID.DAILY_FREE_WISH_COUNT]: '今日免费需要次数',
  [ROLE_BASE_ID.DAILY_WISH_COUNT]: '今日许愿次数',
  [ROLE_BASE_ID.DAILY_HAPPY_COUNT]: '今日欢乐大转盘次数',
  [ROLE_BASE_ID.DAILY_FUSION_COUNT]: '每日浮空岛次数',
  [ROLE_BASE_ID.DAILY_VIP_AWARD_STATUS]: 'VIP每天领取状态',
  [ROLE_BASE_ID.MONTH_LOST_AWARD_COUNT]: '每月补签次数',
  [ROLE_BASE_ID.MONTH_AWARD_COUNT]: '每月签到次数',
  [ROLE_BASE_ID.DAILY_PASS_FOUR_COUNT]: '每天四人本次数',
  [ROLE_BASE_ID.WEEKLY_PASS_FOUR_COUNT]: '每周四人本次数',
  [ROLE_BASE_ID.SEA_GOD_BUY_COUNT]: '海神副本购买次数',
  [ROLE_BASE_ID.SEA_GOD_PASS_COUNT]: '海神副本通过次数',
  [ROLE_BASE_ID.SEA_GOD_END_TIME]: '海神副本结束时间',
  [ROLE_BASE_ID.SEA_GOD_MAP_ID]: '海神副本地图ID',
  [ROLE_BASE_ID.GODDESS_PROGRESS_DATA]: '女神副本目前关卡',
  [ROLE_BASE_ID.FUSION_PASS_INDEX]: '浮空岛通关进度',
  [ROLE_BASE_ID.GODDESS_AWARD_STATUS]: '女神奖励状态',
  [ROLE_BASE_ID.GODDESS_REFRESH_STATUS]: '女神刷新状态',
  [ROLE_BASE_ID.GODDESS_SELECT_INDEX]: '选卡的次数',
  [ROLE_BASE_ID.MAGIC_DAILY_PASS_COUNT]: '魔塔每天通关次数',
  [ROLE_BASE_ID.TASK_ACTIVE_VALUE]: '任务活跃度',
  [ROLE_BASE_ID.WEEKLY_ACTIVE_VALUE]: '每周活跃度',
  [ROLE_BASE_ID.GROW_AWARD_STATUS]: '成长基金奖励状态',
  [ROLE_BASE_ID.GROW_AWARD_CONDITION]: '成长基金奖励条件',
  [ROLE_BASE_ID.OPEN_ACTIVITY_START_DAY]: '开服活动时间',
  [ROLE_BASE_ID.OPEN_ACTIVITY_END_DAY]: '开服活动时间',
  [ROLE_BASE_ID.UPGRADE_CARD_LEVEL_RANK]: '强卡比拼的等级',
  [ROLE_BASE_ID.UPGRADE_CARD_COUNT_RANK]: '强卡比拼对应的数量',
  [ROLE_BASE_ID.TRANSLATE_CARD_COUNT]: '转职比拼的数量',
  [ROLE_BASE_ID.PVP_WEEKLY_WIN_COUNT]: '本周竞技赢的次数',
  [ROLE_BASE_ID.PVP_WEEKLY_WIN_STATUS]: '本周竞技赢的领奖状态',
  [ROLE_BASE_ID.LUCKY_CAT_COUNT]: '招财进宝次数',
  [ROLE_BASE_ID.LUCKY_AWARD_INDEX]: '当前奖励索引',
  [ROLE_BASE_ID.LUCKY_START_TIME]: '系统时间',
  [ROLE_BASE_ID.LUCKY_AWARD_TIME]: '奖励时间',
  [ROLE_BASE_ID.GUILD_COIN]: '公会币',
  [ROLE_BASE_ID.LUCKY_WATCH_TIME]: '挑战数值',
  [ROLE_BASE_ID.TRADE_COUNT]: '转移卡牌交易场次数',
  [ROLE_BASE_ID.DAILY_AUTO_VITALITY]: '每天自动通关体力值',
  [ROLE_BASE_ID.IP_DEVICE_VERIFY]: 'IP验证和设备验证',
  [ROLE_BASE_ID.IP_DEVICE_VERIFY_TIME]: 'IP验证和设备验证时间',
  [ROLE_BASE_ID.GUILD_COPY_WEEK_AWARD]: '公会每周奖励',
  [ROLE_BASE_ID.GUILD_COPY_MONTH_AWARD]: '公会月卡奖励',
  [ROLE_BASE_ID.GUILD_CONTRIBUTE_AWARD]: '公会',
  [ROLE_BASE_ID.WISH_VALUE]: '许愿值',
  [ROLE_BASE_ID.GUILD_TASK_CONTRIBUTION]: '任务贡献等级',
  [ROLE_BASE_ID.GUILD_BATTLE_CONTRIBUTION]: '战场贡献等级',
  [ROLE_BASE_ID.GUILD_EXPEDITION_CONTRIBUTION]: '远征贡献等级',
  [ROLE_BASE_ID.GUILD_TEAM_CONTRIBUTION]: '组队贡献等级',
  [ROLE_BASE_ID.BATTLE_SPEED_3]: '加速道具结束时间',
  [ROLE_BASE_ID.BATTLE_SPEED_5]: '加速速度',
  [ROLE_BASE_ID.BATTLE_SPEED_7]: '加速速度',
  [ROLE_BASE_ID.BATTLE_SPEED_9]: '加速速度',
  [ROLE_BASE_ID.MONTH_CARD_WEEKLY]: '周卡',
  [ROLE_BASE_ID.MONTH_CARD_MONTH]: '月卡',
  [ROLE_BASE_ID.MONTH_CARD_SEASON]: '季卡',
  [ROLE_BASE_ID.MONTH_CARD_YEAR]: '年卡',
  [ROLE_BASE_ID.MAINTAIN_AWARD_TIME]: '区服维护奖励领取时间',
  [ROLE_BASE_ID.NOW_UPGRADE_INSURANCE_STATUS]: '钻石遗留问题',
  [ROLE_BASE_ID.CONSUME_POINT_STATUS]: '消费积分遗留问题',
  [ROLE_BASE_ID.GUILD_RECHARGE_DATA_STATUS]: '处理公会充值历史问题',
  [ROLE_BASE_ID.DEAL_MAIL_DATA]: '处理邮件',
  [ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT]: '每日特权类型',
  [ROLE_BASE_ID.DAILY_FIRST_TIP]: '每日弹框提示',
  [ROLE_BASE_ID.TRAIN_AWARD_COUNT]: '训练奖励次数',
  [ROLE_BASE_ID.TRAIN_RECEIVED_COUNT]: '训练领取次数',
};

/** Names of what a price can be paid in. */
export const DIST_COST_TYPE_NAME: Record<number, string> = {
  [COST_TYPE.COIN]: '金币',
  [COST_TYPE.MONEY]: '元宝',
  [COST_TYPE.PROP]: '道具',
  [COST_TYPE.CARD]: '卡片',
  [COST_TYPE.EQUIP]: '装备',
  [COST_TYPE.CHEESE]: '奶酪',
  [ROLE_BASE_ID.PASS_VITALITY]: '通关体力',
  [COST_TYPE.INSURANCE]: '钻石',
  [COST_TYPE.ACADEMIC]: '学院积分',
  [COST_TYPE.HAPPY_POINT]: '欢乐积分',
  [COST_TYPE.HONOR]: '荣誉点',
  [COST_TYPE.GUILD_COIN]: '公会币',
} satisfies Record<COST_TYPE | ROLE_BASE_ID.PASS_VITALITY, string>;

/** Map kinds in task descriptions and rankings. */
export const DIST_MAP_TYPE: Record<number, string> = {
  [MAP_TYPE.NONE]: '',
  [MAP_TYPE.BASE]: '主线',
  [MAP_TYPE.ELITE]: '精英',
  [MAP_TYPE.PVP]: 'PVP',
  [MAP_TYPE.DEMONIC]: '魔像',
  [MAP_TYPE.MAGIC_TOWER]: '魔塔',
  [MAP_TYPE.GUILD_TEAM]: '公会组队',
  [MAP_TYPE.GUILD_EXPEDITION]: '公会远征',
  [MAP_TYPE.SEA_GOD]: '海神魔境',
  [MAP_TYPE.NIGHTMARE]: '噩梦',
  [MAP_TYPE.HELL]: '地狱',
  [MAP_TYPE.GUILD_BOSS]: '公会战场',
  [MAP_TYPE.FOUR_PASS]: '四人本',
  [MAP_TYPE.FOUR_VS_FOUR]: '4V4',
  [MAP_TYPE.SCHOOL_EXAM]: '教师证考试',
  [MAP_TYPE.CHALLENGE]: '无限本',
  [MAP_TYPE.SEASON]: '排位赛',
  [MAP_TYPE.YEAR_MONSTER]: '年兽',
  [MAP_TYPE.ACTIVITY_COPY]: '活动副本',
  [MAP_TYPE.WED_COPY]: '结婚礼堂',
  [MAP_TYPE.COUPLE_COPY]: '夫妻副本',
  [MAP_TYPE.GODDESS_COPY]: '女神遗迹',
  [MAP_TYPE.ACTIVITY_NEW_COPY]: '新年活动副本',
  [MAP_TYPE.HERO_COPY]: '英雄副本',
  [MAP_TYPE.VOLCANO]: '雪顶火山',
  [MAP_TYPE.SNOW]: '雪山城堡',
  [MAP_TYPE.FUSION]: '浮空岛',
};

/** Item kinds in task descriptions. */
export const DIST_PROP_TYPE: Record<number, string> = {
  [PROP_TYPE.NONE]: '',
  [PROP_TYPE.MATERIAL]: '材料',
  [PROP_TYPE.EQUIPMENT]: '装备',
  [PROP_TYPE.PROP]: '道具',
};

/** Subkinds of materials in task descriptions. */
export const DIST_MATERIAL_SUBTYPE: Record<number, string> = {
  0: '',
  [MATERIAL_SUBTYPE.FORMULA]: '配方',
  [MATERIAL_SUBTYPE.MATERIAL]: '材料',
};

/** Subkinds of props in task descriptions. */
export const DIST_PROP_SUBTYPE: Record<number, string> = {
  [PROP_SUBTYPE.NONE]: '',
  [PROP_SUBTYPE.TRANSFER]: '转职',
  [PROP_SUBTYPE.CRYSTAL]: '水晶',
  [PROP_SUBTYPE.SCREWDRIVER]: '改锥',
  [PROP_SUBTYPE.DRILL]: '铁钻',
  [PROP_SUBTYPE.SHOVEL]: '铲子',
  [PROP_SUBTYPE.VIP_CARD]: 'vip卡',
  [PROP_SUBTYPE.SKILL_BOOK]: '技能书',
  [PROP_SUBTYPE.ARTICLE_COLLECTOR]: '物品收集器',
  [PROP_SUBTYPE.FLAME_COLLECTOR]: '火苗收集器',
  [PROP_SUBTYPE.BATTLE_CARD_PACKAGE]: '战斗卡包',
  [PROP_SUBTYPE.DOUBLE_BURST_CARD]: '双暴卡',
  [PROP_SUBTYPE.DOUBLE_EXPERIENCE_CARD]: '双倍经验卡',
  [PROP_SUBTYPE.GIFT_BAG]: '礼包',
  [PROP_SUBTYPE.TREASURE_CHEST]: '宝箱',
  [PROP_SUBTYPE.LATTICE_PROPS]: '格子道具',
  [PROP_SUBTYPE.MAKE_WISH]: '许愿',
  [PROP_SUBTYPE.BOSS_PROPS]: 'boss道具',
  [PROP_SUBTYPE.MALL_REFRESH_COIN]: '商城刷新币',
  [PROP_SUBTYPE.FRAGMENT]: '食材精华',
  [PROP_SUBTYPE.GUILD_BUILDING]: '公会建筑',
  [PROP_SUBTYPE.SPICE]: '香料',
  [PROP_SUBTYPE.CLOVER]: '四叶草',
  [PROP_SUBTYPE.GOD_FOOD]: '食神谱',
  [PROP_SUBTYPE.STAMPS]: '邮票',
  [PROP_SUBTYPE.PROTECTION]: '保级符',
  [PROP_SUBTYPE.RENAME_CARD]: '改名卡',
  [PROP_SUBTYPE.FRESH_KEEPING_BAG]: '保鲜袋',
  [PROP_SUBTYPE.MONTHLY_CARD]: '月卡',
  [PROP_SUBTYPE.EXPERIENCE_PROPS]: '体验道具',
  [PROP_SUBTYPE.TALENT_ITEM]: '天赋道具',
  [PROP_SUBTYPE.GODDESS_RELIC_DRAWING]: '女神遗迹图纸',
  [PROP_SUBTYPE.EQUIPMENT_MATERIALS]: '装备打造需要的材料',
  [PROP_SUBTYPE.TRADE_PROPS]: '商城续费卡,私密交易卡',
  [PROP_SUBTYPE.ACCELERATION_PROPS]: '加速道具',
  [PROP_SUBTYPE.COMMON_TYPES]: '公用的类型',
  [PROP_SUBTYPE.SKILL_ITEM_PROPS]: '技能道具显示',
  [PROP_SUBTYPE.UNLOCK_PROPS]: '解锁道具',
  [PROP_SUBTYPE.INCREASE_TRADE_PROPS]: '增加交易次数道具',
};

/** Task kinds in task descriptions. */
export const DIST_TASK_TYPE: Record<number, string> = {
  [TASK_TYPE.NONE]: '',
  [TASK_TYPE.DEVELOP]: '成长任务',
  [TASK_TYPE.BOX]: '宝箱任务',
  [TASK_TYPE.CHALLENGE]: '挑战任务',
  [TASK_TYPE.WEEKLY]: '每周任务',
  [TASK_TYPE.WEEKLY_COUPLE]: '每周夫妻任务',
  [TASK_TYPE.ACTIVE]: '活跃度任务',
  [TASK_TYPE.TIP]: '提示任务',
  [TASK_TYPE.ACHIEVE]: '成就任务',
};

/** Role values in task descriptions. */
export const DIST_TASK_ROLE_VALUE_TYPE: Record<number, string> = {
  0: '',
  [TASK_ROLE_VALUE_TYPE.ROLE_LEVEL]: '角色等级',
  [TASK_ROLE_VALUE_TYPE.GUILD_LEVEL]: '公会等级',
  [TASK_ROLE_VALUE_TYPE.COIN_VALUE]: '金币数量',
  [TASK_ROLE_VALUE_TYPE.MONEY_VALUE]: '元宝数量',
  [TASK_ROLE_VALUE_TYPE.HP]: '角色生命值',
  [TASK_ROLE_VALUE_TYPE.FRIEND_NUM]: '好友数量',
  [TASK_ROLE_VALUE_TYPE.PVP_POINT]: '竞技积分',
  [TASK_ROLE_VALUE_TYPE.MAGIC_TOWER]: '爬塔层数',
  [TASK_ROLE_VALUE_TYPE.CONTRIBUTION_LEVEL]: '个人贡献度等级',
  [TASK_ROLE_VALUE_TYPE.MONTH_CARD]: '月卡玩家',
};

/** Comparisons in task descriptions. */
export const DIST_TASK_COMPARE_TYPE: Record<number, string> = {
  [TASK_COMPARE_TYPE.LESS]: '小于',
  [TASK_COMPARE_TYPE.GREATER]: '大于',
};

/** Which fire a battle task counts. */
export const DIST_TASK_FIRE_TYPE: Record<number, string> = {
  1: '剩余',
  2: '总',
  3: '使用',
};

/** Player-versus-player battles in task descriptions. */
export const DIST_PVP_TYPE: Record<number, string> = {
  [PVP_TYPE.ALL]: '任意竞技',
  [PVP_TYPE.PVP]: '普通竞技',
  [PVP_TYPE.MATCH]: '排位赛',
};

/** Goods in task descriptions. */
export const DIST_TRADE_GOODS_TYPE: Record<number, string> = {
  [TRADE_GOODS_TYPE.NONE]: '',
  [TRADE_GOODS_TYPE.CARD]: '卡片',
  [TRADE_GOODS_TYPE.PROP]: '道具',
};

/** Wishes in task descriptions. */
export const DIST_WISH_TYPE: Record<number, string> = {
  [WISH_TYPE.NONE]: '',
  [WISH_TYPE.GENERAL]: '普通许愿',
  [WISH_TYPE.HIGH]: '真心许愿',
  [WISH_TYPE.DEVOUT]: '虔诚许愿',
};

/** Teacher and student in task descriptions. Careful: 1 and 2 are swapped compared with TEAM_WITH_SCHOOL. */
export const DIST_TEAM_WITH_SCHOOL: Record<number, string> = {
  0: '老师或学生',
  1: '老师',
  2: '学生',
};

/**
 * Names of the places where equipment is worn, keyed by position and not by item kind:
 * PROP_TYPE.EQUIPMENT in DIST_PROP_TYPE only says that something is equipment, while this table
 * tells a ring ('戒指') from a necklace ('项链'). There is no fallback entry, so a position that is
 * not listed gives undefined, which a template string would print as that very word. The compiler
 * does not report a missing position, because Record<number, string> accepts any set of numeric
 * keys; a new member of EQUIP_POS_TYPE therefore needs its line here by hand.
 */
export const DIST_EQUIP_POS_TYPE: Record<number, string> = {
  [EQUIP_POS_TYPE.MAIN_WEAPON]: '主武器',
  [EQUIP_POS_TYPE.COSTUME]: '套装',
  [EQUIP_POS_TYPE.SUB_WEAPON]: '副武器',
  [EQUIP_POS_TYPE.WING]: '翅膀',
  [EQUIP_POS_TYPE.SUPER_WEAPON]: '超级武器',
  [EQUIP_POS_TYPE.NECKLACE]: '项链',
  [EQUIP_POS_TYPE.BADGE]: '徽章',
  [EQUIP_POS_TYPE.RING]: '戒指',
  [EQUIP_POS_TYPE.TITLE]: '称号',
  [EQUIP_POS_TYPE.VIP]: 'vip',
};

/**
 * Titles of the posts in a guild, from the head ('公会长') down to the plain member ('成员'). The table
 * holds texts only and says nothing about what a post may do. The order of the lines does not
 * carry over to loops either: JavaScript walks non-negative integer keys in ascending order, so
 * Object.keys follows the values in GUILD_POST, whatever the order written here. Code that needs a
 * ranking has to take it from somewhere else. A post without an entry gives undefined, for example
 * for someone who has no post in a guild.
 */
export const DIST_GUILD_POST_NAME: Record<number, string> = {
  [GUILD_POST.CHIEF_MAN]: '公会长',
  [GUILD_POST.ASSISTANT]: '副会长',
  [GUILD_POST.ELDER]: '长老',
  [GUILD_POST.MEMBER]: '成员',
};

/**
 * Names of the guild buildings, with the same four keys as DIST_GUILD_BUILDING_TYPE below. Keep
 * the two in step: a building added only here has a name, but the lookup of its contribution
 * counter gives undefined. A new building thus needs a line in both tables, and its counter needs
 * a text in DIST_BASE_ID_NAME to be shown by name. The texts for battle, expedition and team also
 * stand in DIST_MAP_TYPE, under GUILD_BOSS, GUILD_EXPEDITION and GUILD_TEAM. They are separate
 * strings, so renaming '公会战场' here leaves the map name as it was.
 */
export const DIST_GUILD_BUILDING_NAME: Record<number, string> = {
  [GUILD_BUILDING_ID.TASK]: '公会任务',
  [GUILD_BUILDING_ID.BATTLE]: '公会战场',
  [GUILD_BUILDING_ID.EXPEDITION]: '公会远征',
  [GUILD_BUILDING_ID.TEAM]: '公会组队',
};

/** Role counter that records a member's contribution to each guild building. */
export const DIST_GUILD_BUILDING_TYPE: Record<number, number> = {
  [GUILD_BUILDING_ID.TASK]: ROLE_BASE_ID.GUILD_TASK_CONTRIBUTION,
  [GUILD_BUILDING_ID.BATTLE]: ROLE_BASE_ID.GUILD_BATTLE_CONTRIBUTION,
  [GUILD_BUILDING_ID.EXPEDITION]: ROLE_BASE_ID.GUILD_EXPEDITION_CONTRIBUTION,
  [GUILD_BUILDING_ID.TEAM]: ROLE_BASE_ID.GUILD_TEAM_CONTRIBUTION,
};

/** Shops, shown as sources of their items. */
export const DIST_SHOP_TYPE_NAME: Record<number, string> = {
  [SHOP_TYPE_INDEX.PRESTIGE]: '威望商城',
  [SHOP_TYPE_INDEX.GUILD]: '公会商城',
  [SHOP_TYPE_INDEX.PROP]: '道具商城',
  [SHOP_TYPE_INDEX.CARD]: '防御卡商城',
  [SHOP_TYPE_INDEX.EQUIP]: '武器商城',
  [SHOP_TYPE_INDEX.ACADEMIC]: '学分商城',
  [SHOP_TYPE_INDEX.QUICK]: '快捷购买',
  [SHOP_TYPE_INDEX.EXCHANGE]: '碎片兑换',
  [SHOP_TYPE_INDEX.HAPPY_POINT]: '欢乐积分兑换',
  [SHOP_TYPE_INDEX.HONOR]: '荣誉商城',
  [SHOP_TYPE_INDEX.LOVE]: '爱情商店',
  [SHOP_TYPE_INDEX.REFRESH]: '刷新商城',
  [SHOP_TYPE_INDEX.MOUTH_CARD]: '月卡商店',
};

/** Texts for the conditions of shop goods. VERIFY_VALUE is replaced by the required value. */
export const DIST_SHOP_VERIFY_TYPE_DESC: Record<number, string> = {
  [SHOP_VERIFY_TYPE.UNLIMIT_COPY]: '无尽达到VERIFY_VALUE层',
  [SHOP_VERIFY_TYPE.MAGIC_TOWER]: '魔塔达到VERIFY_VALUE级',
  [SHOP_VERIFY_TYPE.PVP]: '竞技等级达到VERIFY_VALUE级',
  [SHOP_VERIFY_TYPE.GUILD]: '公会达到VERIFY_VALUE级',
  [SHOP_VERIFY_TYPE.MOUTH_CARD]: '月卡等级达到VERIFY_VALUE级',
  [SHOP_VERIFY_TYPE.VIP]: 'Vip等级达到VERIFY_VALUE级',
};

/**
 * Names of the fighting roles of cards. Five of the nine are forms of attack and contain '攻击'; the
 * others are defence, support, collecting and production. Each text already ends in '型' (type), so
 * a screen that appends the word itself would show it twice: LINEAR_ATTACK gives the complete
 * '直线攻击型'. These kinds are unrelated to the ids in DIST_COST_TYPE_NAME or DIST_TRADE_GOODS_TYPE,
 * where a card is just one sort of goods, and the numbers of one enum must not be looked up in the
 * table of another, since the shared key type number lets such a mix-up compile.
 */
export const DIST_CARD_BASE_TYPE: Record<number, string> = {
  [CARD_BASE_TYPE.DEFENSIVE]: '防守型',
  [CARD_BASE_TYPE.AUXILIARY]: '辅助型',
  [CARD_BASE_TYPE.COLLECTION]: '收藏型',
  [CARD_BASE_TYPE.PRODUCTION]: '生产型',
  [CARD_BASE_TYPE.EXPLOSIVE_ATTACK]: '爆炸攻击型',
  [CARD_BASE_TYPE.COLLISION_ATTACK]: '冲撞攻击型',
  [CARD_BASE_TYPE.SPECIAL_ATTACK]: '特殊攻击型',
  [CARD_BASE_TYPE.LINEAR_ATTACK]: '直线攻击型',
  [CARD_BASE_TYPE.THROW_ATTACK]: '投掷攻击型',
};

// ---------------------------------------------------------------- spare

/** Short names of the role counters that are currencies. */
export const DIST_ROLE_BASE_ID_NAME: Record<number, string> = {
  [ROLE_BASE_ID.NONE]: '无',
  [ROLE_BASE_ID.COIN]: '金币',
  [ROLE_BASE_ID.MONEY]: '元宝',
  [ROLE_BASE_ID.RECHARGE_POINT]: '充值积分',
  [ROLE_BASE_ID.CONSUME_POINT]: '消费积分',
  [ROLE_BASE_ID.FIRST_RECHARGE_POINT]: '首充充值积分',
  [ROLE_BASE_ID.EXP]: '经验',
  [ROLE_BASE_ID.VIP]: 'VIP积分',
  [ROLE_BASE_ID.INSURANCE]: '钻石',
  [ROLE_BASE_ID.ACADEMIC]: '学时',
  [ROLE_BASE_ID.LESSON]: '课时',
  [ROLE_BASE_ID.STUDY]: '学分',
  [ROLE_BASE_ID.HAPPY_POINT]: '欢乐积分',
  [ROLE_BASE_ID.HONOR]: '荣誉点',
  [ROLE_BASE_ID.PASS_VITALITY]: '通关体力值',
  [ROLE_BASE_ID.GUILD_COIN]: '公会币',
};

/** Names of the shop conditions. */
export const DIST_SHOP_VERIFY_TYPE_NAME: Record<number, string> = {
  [SHOP_VERIFY_TYPE.UNLIMIT_COPY]: '无限层级',
  [SHOP_VERIFY_TYPE.MAGIC_TOWER]: '魔塔等级',
  [SHOP_VERIFY_TYPE.PVP]: 'pvp等级',
  [SHOP_VERIFY_TYPE.GUILD]: '公会等级',
  [SHOP_VERIFY_TYPE.MOUTH_CARD]: '月卡等级',
  [SHOP_VERIFY_TYPE.VIP]: 'VIP等级',
};

/** How often an activity resets. */
export const DIST_ACTIVITY_RESET_TYPE: Record<number, string> = {
  [ACTIVITY_RESET_TYPE.NONE]: '不重置',
  [ACTIVITY_RESET_TYPE.DAILY]: '每天重置',
  [ACTIVITY_RESET_TYPE.WEEKLY]: '每周重置',
  [ACTIVITY_RESET_TYPE.MONTH]: '每月重置',
  [ACTIVITY_RESET_TYPE.QUARTER]: '每季重置',
};

/** Log levels of the servers. */
export const DIST_SERVER_LOG_LEVEL: Record<number, string> = {
  0: 'none',
  1: 'debug',
  2: 'info',
  3: 'warn',
  4: 'error',
};
