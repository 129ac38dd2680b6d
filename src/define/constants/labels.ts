/*
 * Pairs enum values with the Chinese texts that people read for them. The first part consists of
 * arrays of small records, each with an enum value and a label, so a reader has to search for the
 * value and must be ready to find nothing. Each array has its own name for the field with the enum
 * value, which a shared search function would have to be told. The last two tables are objects
 * that are read directly by key. The compiler does not check that an enum is covered: a new member
 * without a row goes unnoticed until its label is looked up.
 */
import { ATTACK_TYPE, MAP_HASH_LAYER, MODEL_LAYER_TYPE } from '../enum/battle';
import {
  BATTLE_CARD_TYPE,
  CARD_BASE_TYPE,
  CARD_CONDITION_TYPE,
  CARD_SKILL_TYPE,
  CARD_STAR_TYPE,
  CARD_UPGRADE_TYPE,
} from '../enum/card';
import { WORLD_NOTICE_TYPE } from '../enum/social';

// What each member of these enums is called in the editor, and some of them in the tips of cards.

export const ARR_CARD_BATTLE_TYPE_DATA = [
  { battleCardType: BATTLE_CARD_TYPE.NONE, label: '【未设定类型】' },
  { battleCardType: BATTLE_CARD_TYPE.PRODUCTION_FIRE, label: '【生产型】产生火苗' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_COMMON, label: '【射击型】普通单线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_ICE, label: '【射击型】冰冻单线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_LINE3, label: '【射击型】普通三线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_LEFT_RIGHT, label: '【射击型】左右单线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_UP_DOWNRIGHT, label: '【射击型】上下右单线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_AIR, label: '【射击型】空中单线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_TRACKING, label: '【射击型】207跟踪' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_LINE4, label: '【射击型】208穿透单线' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_ICE_STAFF, label: '【射击型】209冰杖' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_SHOOTING_LINE3, label: '【射击型】特殊三线' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_SHOOTING_LINE, label: '【射击型】特殊单线' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_SHOOTING_COMMON, label: '【攻击型】特殊近战' },
  { battleCardType: BATTLE_CARD_TYPE.SHOOTING_EIGHT_DIRECTION, label: '【射击型】213上下左右' },
  { battleCardType: BATTLE_CARD_TYPE.PASSIVE_ONCLOSE, label: '【被动型】老鼠接近时触发' },
  { battleCardType: BATTLE_CARD_TYPE.DEFENSIVE_BREAD, label: '【防御型】面包' },
  { battleCardType: BATTLE_CARD_TYPE.DEFENSIVE_SHIELD, label: '【防御型】护罩' },
  { battleCardType: BATTLE_CARD_TYPE.THROWING_COMMON, label: '【投掷型】普通' },
  { battleCardType: BATTLE_CARD_TYPE.THROWING_TO_SLOW, label: '【投掷型】减速' },
  { battleCardType: BATTLE_CARD_TYPE.BOMBING_PREPARE, label: '【炸弹型】准备时间' },
  { battleCardType: BATTLE_CARD_TYPE.BOMBING_TO_CLOSE, label: '【炸弹型】面粉袋' },
  { battleCardType: BATTLE_CARD_TYPE.STEEL_WIRE_BALL, label: '【炸弹型】钢丝球' },
  { battleCardType: BATTLE_CARD_TYPE.LINEAR_BOMB, label: '【炸弹型】直线炸弹' },
  { battleCardType: BATTLE_CARD_TYPE.ARIES_BOMB, label: '【炸弹型】冲撞' },
  { battleCardType: BATTLE_CARD_TYPE.RANGE_BOMB, label: '【炸弹型】范围炸弹' },
  { battleCardType: BATTLE_CARD_TYPE.COLUMN_BOMB, label: '【炸弹型】一列' },
  { battleCardType: BATTLE_CARD_TYPE.CROSS_BOMB, label: '【炸弹型】十字' },
  { battleCardType: BATTLE_CARD_TYPE.ICE_BOMB, label: '【炸弹型】冰桶炸弹' },
  { battleCardType: BATTLE_CARD_TYPE.IN_WATER, label: '【辅助型】701 水中' },
  { battleCardType: BATTLE_CARD_TYPE.BRAZIER, label: '【辅助型】702 火盆' },
  { battleCardType: BATTLE_CARD_TYPE.ON_SKY, label: '【辅助型】703 空中' },
  { battleCardType: BATTLE_CARD_TYPE.IN_FIRE, label: '【辅助型】704 火中' },
  { battleCardType: BATTLE_CARD_TYPE.USE_COFFER, label: '【辅助型】705 咖啡粉' },
  { battleCardType: BATTLE_CARD_TYPE.CLEAR_ICE, label: '【辅助型】706 清理冰块' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_CLEAN_CD, label: '【特效型】取消CD' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_CLEAR_SMOG, label: '【特效型】消灭雾霾' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_REMOVE_HOLE, label: '【特效型】消灭老鼠洞' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_REMOVE_MOUSE_BREAD, label: '【特效型】消灭雕像' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_REBOUND_BULLET, label: '【特效型】反弹子弹' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_LIGHT, label: '【特效型】光照' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_SHOCK_MOUSE, label: '【特效型】惊吓老鼠' },
  { battleCardType: BATTLE_CARD_TYPE.SPECIAL_DEFEND_AIR, label: '【特效型】防空' },
];

/**
 * Search by `upgradeType` and never back from the label: STRENGTH and HURT_PERCENT_STRENGTH both
 * read 增加体力, so the text does not lead to one type. The direction of an effect is only in the
 * wording. ATTACK_READY_TIME and MUNCH_TIME speak of a time that gets shorter, while ATTACK_SPEED,
 * CONTINUED_HURT and ATTACK_FREQUENCY name no direction. ATTACK_SPEED and ATTACK_FREQUENCY differ
 * by a single word on screen, so keep their labels distinct when you edit them.
 */
export const ARR_UPGRADE_TYPE_DATA = [
  { upgradeType: CARD_UPGRADE_TYPE.NONE, label: '无额外强化效果' },
  { upgradeType: CARD_UPGRADE_TYPE.ATTACK_POWER, label: '提升攻击力' },
  { upgradeType: CARD_UPGRADE_TYPE.COOLING_SPEED, label: '提升卡片冷却速度' },
  { upgradeType: CARD_UPGRADE_TYPE.STRENGTH, label: '增加体力' },
  { upgradeType: CARD_UPGRADE_TYPE.PRODUCTION_SPEED, label: '提高火苗生产速度' },
  { upgradeType: CARD_UPGRADE_TYPE.ATTACK_SPEED, label: '卡片攻击速度' },
  { upgradeType: CARD_UPGRADE_TYPE.HURT_PERCENT, label: '提升伤害加成' },
  { upgradeType: CARD_UPGRADE_TYPE.CONTINUED_HURT, label: '持续伤害' },
  { upgradeType: CARD_UPGRADE_TYPE.ATTACK_READY_TIME, label: '降低攻击准备时间' },
  { upgradeType: CARD_UPGRADE_TYPE.ATTACK_FREQUENCY, label: '卡片攻击频率' },
  { upgradeType: CARD_UPGRADE_TYPE.BLOW_AWAY_TIME, label: '提升吹散大雾的时间' },
  { upgradeType: CARD_UPGRADE_TYPE.SMOG_ATTACK, label: '提升毒雾伤害' },
  { upgradeType: CARD_UPGRADE_TYPE.HURT_PERCENT_STRENGTH, label: '增加体力' },
  { upgradeType: CARD_UPGRADE_TYPE.MUNCH_TIME, label: '减少消化时间' },
];

/**
 * A separate enum from CARD_UPGRADE_TYPE, although the effects sound alike. A value of one must
 * not be looked up in the list of the other, even where the labels agree, as 增加体力 does in both.
 * COOLING_TIME and PRODUCTION_TIME are worded as reductions of a time, whereas the upgrade list
 * speaks of a higher speed for the same two things.
 */
export const ARR_STAR_TYPE_DATA = [
  { starType: CARD_STAR_TYPE.NONE, label: '未设定' },
  { starType: CARD_STAR_TYPE.INCREASE_STRENGTH, label: '增加体力' },
  { starType: CARD_STAR_TYPE.COOLING_TIME, label: '减少冷却时间' },
  { starType: CARD_STAR_TYPE.INCREASE_ATTACK, label: '增加攻击力' },
  { starType: CARD_STAR_TYPE.PRODUCTION_TIME, label: '减少生产时间' },
];

/**
 * Go by the labels rather than the member names: DAY reads 全天, the whole day, and not just
 * daytime, so it is not the opposite of NIGHT. NONE has a row of its own, so a card without a
 * condition still finds a label. The rows only name the conditions and do not decide where a card
 * can be placed.
 */
export const ARR_CONDITION_TYPE_DATA = [
  { conditionType: CARD_CONDITION_TYPE.NONE, label: '无' },
  { conditionType: CARD_CONDITION_TYPE.DAY, label: '全天' },
  { conditionType: CARD_CONDITION_TYPE.NIGHT, label: '夜晚' },
  { conditionType: CARD_CONDITION_TYPE.WATER, label: '水上' },
  { conditionType: CARD_CONDITION_TYPE.SKY, label: '天空' },
  { conditionType: CARD_CONDITION_TYPE.WOODEN, label: '木盘子' },
];

/** Two skills share a number: the first record that is found counts. */
export const ARR_SKILL_TYPE_DATA = [
  { skillType: CARD_SKILL_TYPE.NONE, name: '无训练技能', label: '无训练技能' },
  { skillType: CARD_SKILL_TYPE.ATTACK_SPEED, name: '攻速技能', label: '[攻击速度]加快' },
  { skillType: CARD_SKILL_TYPE.HIGH_PRODUCTION, name: '高产技能', label: '[火苗产量]增加' },
  { skillType: CARD_SKILL_TYPE.COOLING, name: '冷却技能', label: '[冷却时间]缩短' },
  { skillType: CARD_SKILL_TYPE.DELAY_TIME, name: '延时技能', label: '[持续时间]增加' },
  { skillType: CARD_SKILL_TYPE.STRONG_ATTACK, name: '强攻技能', label: '[攻击力]加强' },
];

/**
 * The broad class of a card, where ARR_CARD_BATTLE_TYPE_DATA goes into detail: that list has two
 * rows for throwing cards, this one only THROW_ATTACK. Five of the nine classes are kinds of
 * attack. Unlike the lists above, it has no row for an unset type, so a search with such a value
 * finds no record, and code that reads `label` from the result has to allow for that.
 */
export const ARR_CARD_BASE_TYPE = [
  { baseType: CARD_BASE_TYPE.DEFENSIVE, label: '防守型' },
  { baseType: CARD_BASE_TYPE.AUXILIARY, label: '辅助型' },
  { baseType: CARD_BASE_TYPE.COLLECTION, label: '收藏型' },
  { baseType: CARD_BASE_TYPE.PRODUCTION, label: '生产型' },
  { baseType: CARD_BASE_TYPE.EXPLOSIVE_ATTACK, label: '爆炸攻击型' },
  { baseType: CARD_BASE_TYPE.COLLISION_ATTACK, label: '冲撞攻击型' },
  { baseType: CARD_BASE_TYPE.SPECIAL_ATTACK, label: '特殊攻击型' },
  { baseType: CARD_BASE_TYPE.LINEAR_ATTACK, label: '直线攻击型' },
  { baseType: CARD_BASE_TYPE.THROW_ATTACK, label: '投掷攻击型' },
];

/**
 * Four labels begin with 冰冻, and the rest of the text tells them apart: ICE1 slows but not through
 * shields, ICE2 slows and pierces, ICE_VERTIGO adds a daze and ICE_VERTICAL a vertical turn. They
 * do not stand together, so look through the whole list before you add another. IN_WATER means
 * sinking into water here, while the member of the same name in BATTLE_CARD_TYPE is a supporting
 * card; the two enums have nothing to do with each other.
 */
export const ARR_MODEL_ATTACK_TYPE_DATA = [
  { attackType: ATTACK_TYPE.NONE, label: '无攻击' },
  { attackType: ATTACK_TYPE.FIRE, label: '火焰攻击' },
  { attackType: ATTACK_TYPE.ICE1, label: '冰冻(减速无盾)' },
  { attackType: ATTACK_TYPE.BOMB, label: '炸弹' },
  { attackType: ATTACK_TYPE.POISON, label: '毒药(减速)' },
  { attackType: ATTACK_TYPE.VERTIGO, label: '眩晕' },
  { attackType: ATTACK_TYPE.SQUASH, label: '压扁' },
  { attackType: ATTACK_TYPE.AIR, label: '对空' },
  { attackType: ATTACK_TYPE.LURKER, label: '地刺' },
  { attackType: ATTACK_TYPE.STICK, label: '贯穿' },
  { attackType: ATTACK_TYPE.IN_WATER, label: '沉入水(钢丝球)' },
  { attackType: ATTACK_TYPE.BOUNCE, label: '反弹子弹' },
  { attackType: ATTACK_TYPE.BOSS_ATTACK, label: 'BOSS攻击' },
  { attackType: ATTACK_TYPE.ICE_VERTIGO, label: '冰冻(发呆+减速)' },
  { attackType: ATTACK_TYPE.HIT_BACK, label: '击退' },
  { attackType: ATTACK_TYPE.ICE2, label: '冰冻(减速穿透)' },
  { attackType: ATTACK_TYPE.BOMB_MACHINE, label: '炸弹(机械定身)' },
  { attackType: ATTACK_TYPE.STAR_BOMB, label: '星之神杖' },
  { attackType: ATTACK_TYPE.VERTICAL_ROTATION, label: '垂直转向' },
  { attackType: ATTACK_TYPE.ICE_VERTICAL, label: '冰冻垂直转向' },
];

/**
 * The prefix of a member tells whether its layer belongs to a row of the field or to the whole of
 * it: eight are ROW layers, six are GLOBAL, and the skill title is neither.
 * LAYER_ROW_MOUSE_TOOL_FLOAT is labelled 玩家, the player, which its name does not suggest. Moving a
 * record changes only the order of this list and not the value of any layer.
 */
export const ARR_MODEL_LAYER_TYPE_DATA = [
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM, label: '底层老鼠' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM, label: '底层卡片' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BG, label: '卡片背景' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM, label: '中间卡片' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_TOP, label: '顶层卡片' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT, label: '玩家' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON, label: '普通老鼠' },
  { layerType: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_SPECIAL, label: '特殊老鼠' },
  { layerType: MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS, label: 'Boss老鼠' },
  { layerType: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT, label: '特效' },
  { layerType: MODEL_LAYER_TYPE.LAYER_GLOBAL_BULLET, label: '子弹' },
  { layerType: MODEL_LAYER_TYPE.LAYER_GLOBAL_SHOVEL, label: '铲子' },
  { layerType: MODEL_LAYER_TYPE.LAYER_GLOBAL_FIRE, label: '火苗' },
  { layerType: MODEL_LAYER_TYPE.LAYER_GLOBAL_SMOG, label: '雾' },
  { layerType: MODEL_LAYER_TYPE.LAYER_SKILL_TITLE, label: '技能提示' },
];

/**
 * The number in brackets is typed into the label, while `mapHashValue` comes from the enum, so a
 * changed enum value needs a changed text as well. By these labels the four real layers run from 0
 * to 3, and the two negative values stand for all layers and for none. Since the bottom layer is
 * 0, compare with LAYER_NULL or undefined: a plain truth test would take the bottom layer for a
 * missing one. The negative values are no array indexes, as reading an array at -1 gives
 * undefined.
 */
export const ARR_MAP_HASH_LAYER_DATA = [
  { mapHashValue: MAP_HASH_LAYER.LAYER_ALL, label: '所有层级(-2)' },
  { mapHashValue: MAP_HASH_LAYER.LAYER_NULL, label: '空层级(-1)' },
  { mapHashValue: MAP_HASH_LAYER.FOOD_BOTTOM, label: '底层(0)' },
  { mapHashValue: MAP_HASH_LAYER.FOOD_MIDDLE, label: '中间层(1)' },
  { mapHashValue: MAP_HASH_LAYER.FOOD_TOP, label: '顶层(2)' },
  { mapHashValue: MAP_HASH_LAYER.MOUSE_TOOL, label: '老鼠工具(3)' },
];

// ---------------------------------------------------------------- spare

/** Templates of the server-wide announcements. */
export const WORLD_NOTICE_INFO: Record<number, string> = {
  [WORLD_NOTICE_TYPE.CARD_UPGRADE]: '强化出一张CARD_STAR星[CARD_NAME]卡片, DESC',
  [WORLD_NOTICE_TYPE.WORLD_BOSS_FIRST]: '',
  [WORLD_NOTICE_TYPE.WORLD_BOSS_LAST]: '',
  [WORLD_NOTICE_TYPE.WORLD_BOSS_PLAYER_RANK]: '获得##%d@@%s##级世界BOSS第##%d@@%s##名个人奖励！',
  [WORLD_NOTICE_TYPE.WORLD_BOSS_GUILD_RANK]: '获得##%d@@%s##级世界BOSS第##%d@@%s##名公会奖励！',
  [WORLD_NOTICE_TYPE.CHEST_GOOD_PROPS]: '竟然在CHEST_NAME宝箱中找到了PROP_COUNT个极品道具[PROP_NAME],人品爆炸！',
  [WORLD_NOTICE_TYPE.CHEST_GOOD_CARD]: '竟然在CHEST_NAME宝箱中摸出了CARD_STAR星[CARD_NAME]卡牌,难以置信！',
  [WORLD_NOTICE_TYPE.HAPPY_LOTTERY]: '',
  [WORLD_NOTICE_TYPE.HAPPY_WINDMILL]: '在欢乐大风车抽中##%d@@[%d个%s]##！神迹现世！',
  [WORLD_NOTICE_TYPE.HOLD_WEDDING]: '',
  [WORLD_NOTICE_TYPE.BOSS_ACTIVITY_END]: '',
  [WORLD_NOTICE_TYPE.MISU_BOX_GOOD_PROPS]: '',
  [WORLD_NOTICE_TYPE.PHILANTHROPIST_LOGIN]: '',
};

/** What is announced when an upgrade has reached this star level. */
export const UPGRADE_CARD_DESC: Record<number, string> = {
  7: '实力大增！',
  8: '独领风骚！',
  9: '登峰造极！',
  10: '傲视全服！',
  11: '天下无双！',
  12: '毁天灭地！',
  13: '宇内称雄！',
  14: '超越神的界限！',
  15: '全服炫耀，炫耀',
  16: '还有天理吗！',
  17: '我该用什么词来形容呢！',
  18: '1818，要发要发，求宝养，米苏姐姐真的仙灵了！',
};
