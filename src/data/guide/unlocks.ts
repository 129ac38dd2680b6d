/** Says which stage of the main line opens which feature. A screen without a row here is always open. */
import { GUIDE_BATTLE_STATUS, MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import {
  CHECK_GUIDE_DATA_STATUS,
  CHECK_GUIDE_DATA_TYPE,
  GUIDE_MASK_TYPE,
  GUIDE_TYPE,
  OPERATION_DATA_TYPE as PAYLOAD,
  BEGINNER_GUIDE_PROGRESS as PROGRESS,
} from './enums';
import { type Action, atStage, onGo, onShow, progressTo } from './phrases';
import { frozen, type GuideMissInfo } from './rows';

/**
 * Ends with a slash because the parts are joined to it directly: 'bottom/scene_icon_3' becomes
 * 'texture/form/town/scene/bottom/scene_icon_3'. `feature` adds it only if the row has an icon, so
 * a missing icon stays undefined and does not become a path to the bare folder.
 */
const ICONS = 'texture/form/town/scene/';

/**
 * Spread first into a row, so that fields set after it win. A row keeps END_GUIDE unless
 * `withLesson` replaces it: row 401 ends up with BEGIN_COMPOSE_GUIDE, row 402 keeps the default.
 * The values are enum members and a number, so the shallow copy leaves no object shared between
 * rows.
 */
const COMMON = {
  guideProgress: PROGRESS.END_GUIDE,
  guideStep: 1,
  beginnerGuideBattleStatus: GUIDE_BATTLE_STATUS.NONE,
  maskType: GUIDE_MASK_TYPE.RECTANGLE,
};

/**
 * The default for `go` in `feature`, built from the row's own `formPath`. A row can pass another
 * path without changing what it announces: row 403 is about TRAIN_SKILL_FORM, but its action
 * carries CHAPTER_FORM. This is only data, which `feature` wraps with `onGo` as the first end
 * operation.
 */
const toTown = (formPath: string): Action => ['gotoTown', { operationDataType: PAYLOAD.TOWN, formPath }];
/**
 * Has the same payload type as `toTown`, but its `formPath` field carries an id as hex text
 * instead of a screen's path. Row 407 passes '0x60000006' here while the row itself keeps
 * MAGIC_TOWER_FORM, so the two fields must not be taken for the same thing.
 */
const toBuilding = (formPath: string): Action => ['moveToBuild', { operationDataType: PAYLOAD.TOWN, formPath }];
/**
 * A constant, since its target does not depend on the row. It differs from
 * `toTown(FormPath.CHAPTER_FORM)` in both the operation and the payload type, so one cannot stand
 * in for the other. Row 417 uses it, with STAR_AWARD_FORM as the row's own screen.
 */
const TO_CHAPTER: Action = ['gotoChapter', { operationDataType: PAYLOAD.CHAPTER, formPath: FormPath.CHAPTER_FORM }];

/** Without an `icon`, the announcement only names the feature. */
const feature = (
  id: number,
  name: string,
  formPath: string,
  stage: [chapterId: number, chapterIndex: number],
  icon: string | undefined,
  gives: string,
  go = toTown(formPath),
): GuideMissInfo => ({
  ...COMMON,
  id,
  guideType: GUIDE_TYPE.FORM,
  name,
  formPath,
  checkData: atStage(...stage),
  icon: icon && ICONS + icon,
  talk: `恭喜你开启${name}！${gives}`,
  arrEndOperationInfoList: [onGo(go)],
});

/** When the feature is announced, the guide also starts its lesson, by moving on to `guideProgress`. */
const withLesson = (guideProgress: PROGRESS, row: GuideMissInfo): GuideMissInfo => ({
  ...row,
  guideProgress,
  arrEndOperationInfoList: [...row.arrEndOperationInfoList, onShow(progressTo(guideProgress))],
});

/**
 * Builds its row without `feature`, because the condition is no stage of the main line: `mapType`
 * is the only part of `checkData` that differs between these rows. It is also what tells HELL and
 * MAGIC_TOWER apart, since both have id 504 and all four rows share name and icon. `talk` is used
 * as given, with no congratulation put in front, and the empty operation list means that nothing
 * follows the announcement.
 */
const autoBattle = (id: number, mapType: MAP_TYPE, talk: string): GuideMissInfo => ({
  ...COMMON,
  id,
  guideType: GUIDE_TYPE.AUTO_BATTLE,
  name: '自动通关战斗',
  formPath: FormPath.NONE,
  checkData: {
    checkDataType: CHECK_GUIDE_DATA_TYPE.AUTO_BATTLE,
    checkDataStatus: CHECK_GUIDE_DATA_STATUS.NONE,
    taskType: 0,
    mapId: 0,
    mapType,
  },
  icon: `${ICONS}icon/scene_icon_47`,
  talk,
  arrEndOperationInfoList: [],
});

/**
 * Must read as a sentence of its own, because `feature` puts the congratulation with the feature's
 * name before it. Row 429 becomes '恭喜你开启首充！只要一点点花费，就能拿到超大福利。'. The table is built while the module
 * loads, so this constant has to stand above it.
 */
const BIG_OFFER = '只要一点点花费，就能拿到超大福利。';

/** The last stage of the first chapter also ends the story with which the chief has sent the player out. */
const RESCUE =
  '恭喜你打退漏勺元帅，救出了村长的女儿！她已经平安回到村长身边。精英挑战也开启啦，那里出产制作卡牌用的香料和技能书。';

/** The title of an announcement. It names only the last of the features. */
export const openedText = (rows: readonly GuideMissInfo[]): string => (rows.length ? `开启${rows.at(-1)!.name}` : '');

/** `id` names the voice file and may repeat. If a stage opens several features, only the first row's voice is heard. */
// biome-ignore format: one feature a line
export const FORM_OPEN_LIMIT_DATA = frozen([
  withLesson(PROGRESS.BEGIN_COMPOSE_GUIDE, feature(401, '合成屋', FormPath.COMPOSE_FORM, [1, 4], 'bottom/scene_icon_3', '用收集到的材料制作和强化卡牌吧。')),
  { ...feature(402, '精英挑战', FormPath.ELITE_FORM, [1, 10], 'icon/scene_icon_25', ''), talk: RESCUE },
  feature(403, '训练', FormPath.TRAIN_SKILL_FORM, [1, 9], 'bottom/scene_icon_6', '战斗中每用一张卡牌就加一个训练点，食神谱还能强化同一类的卡牌。', toTown(FormPath.CHAPTER_FORM)),
  feature(404, '成就系统', FormPath.ACHIEVE_FORM, [1, 9], 'bottom/scene_icon_8', '完成成就，就能领奖励和徽章，戴上徽章，攻防都会提升。'),
  feature(405, '竞技比赛', FormPath.SINGLE_MATCH_FORM, [4, 3], 'icon/scene_icon_45', '去和其他玩家一较高下吧。'),
  feature(406, '许愿池', FormPath.WISH_AWARD_FORM, [2, 4], 'icon/scene_icon_22', '每天都能免费许愿拿材料。'),
  feature(407, '魔塔', FormPath.MAGIC_TOWER_FORM, [2, 10], undefined, '魔塔出产威望，可以换卡牌的转职凭证。', toBuilding('0x60000006')),
  feature(408, '公会', FormPath.GUILD_FORM, [3, 1], 'bottom/scene_icon_32', '和朋友一起体验更多玩法，争夺公会称号。'),
  feature(409, '海神魔镜', FormPath.SEA_GOD_FORM, [4, 5], 'icon/scene_icon_27', '每赢一场就得到一颗海神结晶，可以用在武器上。'),
  feature(410, '交易场', FormPath.TRADE_FORM, [2, 1], undefined, '卡牌和道具都可以在这里买卖。', toBuilding('0x60000004')),
  feature(411, '无尽挑战', FormPath.CHALLENGE_FORM, [3, 5], 'icon/scene_icon_26', '卡牌要够强，布阵也要够巧。'),
  feature(412, '女神遗迹', FormPath.GODDESS_FORM, [3, 10], 'icon/scene_icon_28', '那里出产武器和时装的材料。'),
  feature(413, '组队', FormPath.TEAM_FORM, [2, 4], 'button/scene_icon_4', '叫上其他玩家一起通关吧。'),
  withLesson(PROGRESS.BEGIN_TASK_GUIDE, feature(414, '任务', FormPath.TASK_FORM, [1, 2], 'bottom/scene_icon_5', '完成村长的任务，就有大量奖励。')),
  feature(415, '排行榜', FormPath.RANK_FORM, [2, 10], 'bottom/scene_icon_9', '看看你排在第几名吧。'),
  feature(416, '收集册', FormPath.COLLECT_FORM, [1, 9], 'bottom/scene_icon_7', '记录、卡牌、老鼠和装备都收在里面，集得多还有奖励。'),
  feature(417, '三星奖励', FormPath.STAR_AWARD_FORM, [1, 5], 'icon/scene_icon_38', '每章攒够星星，就能领一份。', TO_CHAPTER),
  feature(422, '欢乐转盘', FormPath.HAPPY_AWARD_FORM, [5, 1], 'icon/scene_icon_23', '稀有卡牌和道具等你来转。'),
  feature(424, '好友', FormPath.FRIEND_FORM, [1, 7], 'left/friends_1', '去认识几个新朋友吧。'),
  feature(424, '邮件', FormPath.MAIL_FORM, [1, 7], 'left/mail_1', '记得常来看看信箱。'),
  feature(425, '绑定手机', FormPath.BIND_PHONE_FROM, [1, 7], 'left/icon_mobile', '绑定之后，账号更安全。'),
  feature(426, '聊天', FormPath.CHAT_FORM, [1, 7], 'left/chat_1', '和大家打个招呼吧。'),
  feature(427, 'vip成长', FormPath.VIP_FORM, [1, 6], 'top/scene_icon_4', '等级越高，特权越多。'),
  feature(428, '四人团本', FormPath.FOUR_MATCH_FORM, [4, 2], 'top/scene_icon_1', '每天定时开放，四人合力打首领，赢取称号。'),
  feature(429, '首充', FormPath.FIRST_RECHARGE_FROM, [1, 6], 'top/scene_icon_3', BIG_OFFER),
  feature(430, '萌新福利', FormPath.DAILY_RECHARGE_FROM, [1, 6], 'top/scene_icon_2', '萌新每天都有大量奖励可拿。'),
  feature(431, '商城', FormPath.SHOP_FROM, [1, 6], 'bottom/scene_icon_31', '缺什么，就去逛一逛。'),
  feature(431, '返场活动', FormPath.HISTORY_ACTIVITY_FORM, [1, 6], 'icon/scene_icon_47', BIG_OFFER),
  autoBattle(501, MAP_TYPE.BASE, '自动完成主线通关战斗,免费测试'),
  autoBattle(502, MAP_TYPE.NIGHTMARE, '自动完成噩梦通关战斗,免费测试'),
  autoBattle(504, MAP_TYPE.HELL, '自动完成地狱通关战斗,免费测试'),
  autoBattle(504, MAP_TYPE.MAGIC_TOWER, '自动完成魔塔通关战斗,免费测试'),
  feature(505, '食神谱', FormPath.COOKERY_FROM, [1, 9], 'bottom/scene_icon_6', '它能强化同一类的所有卡牌。'),
]);
