/*
 * Holds a constant table that gives, for each task script, the data needed to set it up and
 * describe it. An entry is found by the script's name, and its category, parameters and wording
 * are read from there. The keys of `values` tie an entry together: the description repeats them as
 * placeholders, and `target`, where there is one, repeats the one that holds the goal. Nothing
 * here judges whether a task is fulfilled, and no state changes after the module has loaded.
 * Because the table is declared `Partial`, a lookup by name can give undefined, which callers have
 * to handle.
 */
import {
  BATTLE_RESULT_TYPE,
  EQUIP_POS_TYPE,
  MAP_TYPE,
  MODEL_TYPE,
  PVP_TYPE,
  TASK_COMPARE_TYPE,
  TASK_ROLE_VALUE_TYPE,
  TASK_SCRIPT_TYPE,
  TEAM_WITH_SCHOOL,
} from '../define';

/**
 * The compiler does not check that `desc` and `target` agree with `values`, since all three are
 * typed with plain strings. Whoever renames a parameter must therefore change it in each of them,
 * and in `taskTypeValue.ts` if the script is listed there. For example, `IsPassMapCount` starts
 * with `mapId` 0 and `passCount` 1, its text mentions both names, and its target is `passCount`. A
 * description may leave parameters out, as `IsPvpCount` does with `pvpResult`. In this table,
 * names ending in `ID` start as the text '0', but those ending in `Id`, such as `mapId`, start as
 * the number 0, so a strict comparison must respect the spelling.
 */
interface TaskScriptKind {
  type: TASK_SCRIPT_TYPE;
  /** The parameters, with their initial values in the editor. Ids are text. */
  values: Record<string, number | string>;
  /** The template of the description: see `taskDesc.ts`. */
  desc: string;
  /** The parameter with the number to reach, for the skills of roles. Task lists go by `taskTypeValue.ts`. */
  target?: string;
}

/**
 * Taking the members out once keeps the entries below short. This runs while the module loads, so
 * `../define` must have finished by then: an import cycle that reaches this point earlier would
 * make it throw. It also needs an enum that exists at run time, as a `const enum` cannot be
 * destructured. A type does not identify a script, because several scripts can share one:
 * `MAKE_EQUIP` stands for six entries, and `UPGRADE` for both `IsUpgradeCount` and
 * `IsUpgradeTalentCount`. Code that has to tell those apart needs the script's name, which is the
 * key of the table.
 */
const {
  PASS,
  PVP,
  USE_PROPS,
  COMPOSE,
  UPGRADE,
  TRADE,
  COMPLETE_TASK,
  ROLE_INFO,
  COLLECT_CARD_COUNT,
  COLLECT_PROP_COUNT,
  COLLECT_EQUIP_COUNT,
  COLLECT_SKILL_COUNT,
  TEAM,
  INLAY_GEM,
  WISH,
  DONATE,
  SHOP,
  MAKE_EQUIP,
  TRANSFER,
  TRAIN,
  FUSION_UPGRADE,
  FUSION_TRANSFER,
  ACTIVITY,
} = TASK_SCRIPT_TYPE;
/**
 * The initial `compareType` of every entry that has this parameter. It is only a starting value
 * and is stored beside the number it applies to: `IsCheckMapPlayTime` begins with `GREATER` and a
 * `passTime` of 1, and its text places the comparison directly before that number. Entries without
 * the parameter, such as `IsCheckKillEnemyCount`, carry just their count, so code that reads
 * `compareType` must expect it to be absent. The name does not settle which kind of script has it,
 * either: most `IsCheck…` entries do, but so does `IsTeamPassCount`.
 */
const { GREATER } = TASK_COMPARE_TYPE;

/** All task scripts, by TASK_SCRIPT_NAME. Those named `IsCheck…` judge a single battle, the others count over time. */
export const TASK_SCRIPT_KINDS: Partial<Record<string, TaskScriptKind>> = {
  IsCheckMapPlayTime: {
    type: PASS,
    values: { compareType: GREATER, passTime: 1 },
    desc: '通关时间compareType[passTime]秒',
  },
  IsCheckPassMap: { type: PASS, values: { mapId: 0 }, desc: '通关[mapId]' },
  IsCheckMapStar: { type: PASS, values: { compareType: GREATER, passStar: 1 }, desc: 'passStar星通关' },
  IsCheckKillEnemyCount: {
    type: PASS,
    values: { enemyID: '0', enemyCount: 1 },
    desc: '消灭[enemyCount]个[enemyID]敌人',
  },
  IsCheckFireCount: {
    type: PASS,
    values: { fireType: 1, compareType: GREATER, fireCount: 1 },
    desc: 'fireType小火苗compareType[fireCount]',
  },
  IsCheckUseCardCount: {
    type: PASS,
    values: { cardID: '0', compareType: GREATER, useCount: 1 },
    desc: '使用卡牌[cardID]compareType[useCount]次',
  },
  IsCheckUseCardTypeCount: {
    type: PASS,
    values: { compareType: GREATER, cardTypeCount: 1 },
    desc: '使用compareType[cardTypeCount]种类卡牌',
  },
  IsCheckLoseCardCount: {
    type: PASS,
    values: { cardID: '0', compareType: GREATER, cardCount: 1 },
    desc: '损失compareType[cardCount]张[cardID]卡牌',
  },
  IsPassMapTypeCount: {
    type: PASS,
    values: { mapType: MAP_TYPE.BASE, passCount: 1 },
    desc: '通关[passCount]次[mapType]关卡',
    target: 'passCount',
  },
  IsPassMapCount: {
    type: PASS,
    values: { mapId: 0, passCount: 1 },
    desc: '通关[passCount]次mapId',
    target: 'passCount',
  },
  IsRemainFireCount: { type: PASS, values: { mapId: 0, fireCount: 1 }, desc: '通关[mapId]剩余[fireCount]小火苗' },
  IsCollectFireCount: { type: PASS, values: { mapId: 0, fireCount: 1 }, desc: '通关[mapId]总收集[fireCount]小火苗' },
  IsUseFireCount: { type: PASS, values: { mapId: 0, fireCount: 1 }, desc: '通关[mapId]使用[fireCount]小火苗' },
  IsKillEnemyCount: {
    type: PASS,
    values: { chapterId: 0, enemyID: '0', enemyCount: 1 },
    desc: '通关[chapterId]消灭[enemyCount]只[enemyID]敌人',
    target: 'enemyCount',
  },
  IsKillMapEnemyCount: {
    type: PASS,
    values: { mapId: 0, enemyID: '0', enemyCount: 1 },
    desc: '通关[mapId]消灭[enemyCount]只[enemyID]敌人',
  },
  IsUseCardCount: {
    type: PASS,
    values: { chapterId: 0, cardID: '0', useCount: 1 },
    desc: '通关[chapterId]累计使用[useCount]次[cardID]卡牌',
  },
  IsMapUseCardCount: {
    type: PASS,
    values: { mapId: 0, cardID: '0', useCount: 1 },
    desc: '通关[mapId]使用[useCount]次[cardID]卡牌',
  },
  IsKillBossCount: {
    type: PASS,
    values: { chapterId: 0, bossID: '0', bossCount: 1 },
    desc: '通关[chapterId]消灭[bossCount]个[bossID]BOSS',
  },
  IsDropPropsCount: {
    type: PASS,
    values: { mapType: 0, propType: 0, subType: 0, propCount: 1, propID: '0' },
    desc: '通关mapType收集[propCount]个[propType]道具',
  },
  IsMapDropPropsCount: {
    type: PASS,
    values: { mapId: 0, propType: 0, subType: 0, propCount: 1 },
    desc: '通关[mapId]收集[propCount]个[propType]道具',
  },
  IsPvpCount: {
    type: PVP,
    values: { pvpType: PVP_TYPE.ALL, pvpResult: BATTLE_RESULT_TYPE.SUCCESS, pvpCount: 1 },
    desc: 'pvpType中胜利[pvpCount]场',
    target: 'pvpCount',
  },
  IsUsePropTypeCount: {
    type: USE_PROPS,
    values: { propType: 0, subType: 0, useCount: 1 },
    desc: '累计使用[useCount]次[propType]道具',
  },
  IsUsePropCount: { type: USE_PROPS, values: { propID: '0', useCount: 1 }, desc: '累计使用[useCount]次[propID]道具' },
  IsUseSkillCount: {
    type: USE_PROPS,
    values: { skillBookID: '0', skillBookType: 0, useCount: 1 },
    desc: '使用[useCount]本[skillBookID]技能书',
    target: 'useCount',
  },
  IsMakeCardCount: {
    type: COMPOSE,
    values: { cardID: '0', star: 0, makeCount: 1 },
    desc: '合成[makeCount]张[star]星[cardID]卡牌',
  },
  IsUpgradeCount: {
    type: UPGRADE,
    values: { modelType: MODEL_TYPE.CARD, cardID: '0', star: 0, upgradeCount: 0 },
    desc: '强化[upgradeCount]张[star]星[cardID]卡牌',
    target: 'upgradeCount',
  },
  IsTradeCostMoney: { type: TRADE, values: { money: 0 }, desc: '交易场场花费[money]元宝' },
  IsTradeEarnMoney: { type: TRADE, values: { money: 0 }, desc: '交易场场赚取[money]元宝' },
  IsTradeBuyGoods: {
    type: TRADE,
    values: { goodsType: 0, buyCount: 0 },
    desc: '交易场购买[buyCount]个[goodsType]物品',
  },
  IsTradeSaleGoods: {
    type: TRADE,
    values: { goodsType: 0, saleCount: 0 },
    desc: '交易场出售[saleCount][goodsType]个物品',
  },
  IsCompleteTaskCount: {
    type: COMPLETE_TASK,
    values: { taskType: 0, taskCount: 0 },
    desc: '完成[taskCount]个taskType任务',
    target: 'taskCount',
  },
  IsRoleInfo: {
    type: ROLE_INFO,
    values: { taskRoleValueType: TASK_ROLE_VALUE_TYPE.ROLE_LEVEL, value: 0 },
    desc: 'taskRoleValueType达到value',
  },
  IsHaveCardCount: {
    type: COLLECT_CARD_COUNT,
    values: { cardID: '0', star: 0, cardCount: 0 },
    desc: '拥有[cardCount]张star星[cardID]',
    target: 'cardCount',
  },
  IsHavePropsCount: {
    type: COLLECT_PROP_COUNT,
    values: { propID: '0', propCount: 1 },
    desc: '收集[propCount]个[propID]道具',
  },
  IsHaveEquipCount: {
    type: COLLECT_EQUIP_COUNT,
    values: { equipCount: 1, equipPosType: EQUIP_POS_TYPE.MAIN_WEAPON },
    desc: '拥有[equipCount]件equipPosType',
  },
  IsHaveSkillCount: {
    type: COLLECT_SKILL_COUNT,
    values: { skillBookID: '0', skillLevel: 0, collectCount: 1 },
    desc: 'collectCount张卡片技能等级到达[skillLevel]级',
  },
  IsTeamPassCount: {
    type: TEAM,
    values: { mapType: 0, compareType: GREATER, teamCount: 0 },
    desc: '组队通关teamCount次mapType',
  },
  IsGemInlayCount: {
    type: INLAY_GEM,
    values: { gemID: '0', gemLevel: 0, inlayCount: 0 },
    desc: '镶嵌inlayCount颗[gemLevel]级[gemID]宝石',
  },
  IsWishCount: { type: WISH, values: { wishType: 0, wishCount: 0 }, desc: '许愿[wishCount]次wishType' },
  IsDonateCount: { type: DONATE, values: { donateCount: 0 }, desc: '公会捐献[donateCount]次' },
  IsShopCount: { type: SHOP, values: { shopType: 0, buyCount: 0 }, desc: '商城购买[buyCount]件物品' },
  IsTeamWithSchoolMember: {
    type: TEAM,
    values: { mapId: 0, schoolType: TEAM_WITH_SCHOOL.ALL, passCount: 0 },
    desc: '与[schoolType]组队通关[passCount]次',
  },
  IsMakeEquipIDCount: {
    type: MAKE_EQUIP,
    values: { status: 0, equipID: '0', makeCount: 1 },
    desc: '[status]打造[makeCount]次[equipID]装备',
    target: 'makeCount',
  },
  IsMakeEquipTypeCount: {
    type: MAKE_EQUIP,
    values: { status: 0, equipType: 0, makeCount: 1 },
    desc: '[status]打造[makeCount]次[equipType]装备',
    target: 'makeCount',
  },
  IsMakeEquipPosCount: {
    type: MAKE_EQUIP,
    values: { status: 0, equipPosType: 0, makeCount: 1 },
    desc: '[status]打造[makeCount]次[equipPosType]装备',
    target: 'makeCount',
  },
  IsAppendSkillIDCount: {
    type: MAKE_EQUIP,
    values: { attrId: 0, attrCount: 0, makeCount: 1, equipID: '0' },
    desc: '打造[makeCount]次有[attrCount]个追加技能的[equipID]装备',
    target: 'makeCount',
  },
  IsAppendSkillTypeCount: {
    type: MAKE_EQUIP,
    values: { attrId: 0, attrCount: 0, makeCount: 1, equipType: 0 },
    desc: '打造[makeCount]次有[attrCount]个追加技能的[equipType]装备',
    target: 'makeCount',
  },
  IsAppendSkillPosCount: {
    type: MAKE_EQUIP,
    values: { attrId: 0, attrCount: 0, makeCount: 1, equipPosType: 0 },
    desc: '打造[makeCount]次有[attrCount]个追加技能的[equipPosType]装备',
    target: 'makeCount',
  },
  IsUpgradeTalentCount: {
    type: UPGRADE,
    values: { randAttrLevel: 1, upgradeCount: 1 },
    desc: '强化出[upgradeCount]次[randAttrLevel]级天赋',
    target: 'upgradeCount',
  },
  IsTransferCount: {
    type: TRANSFER,
    values: { status: 0, cardID: '0', transferCount: 1 },
    desc: '[status]转职[transferCount]次[cardID]美食',
    target: 'transferCount',
  },
  IsHaveTrainLevelCount: {
    type: TRAIN,
    values: { trainLevel: 0, cardID: '0', cardCount: 1 },
    desc: '[cardCount]张[cardID]卡牌技能达到[trainLevel]级',
    target: 'cardCount',
  },
  IsFusionCardUpLevelCount: {
    type: FUSION_UPGRADE,
    values: { modelType: MODEL_TYPE.CARD, cardID: '0', star: 0, upgradeCount: 0 },
    desc: '强化[upgradeCount]张[star]星[cardID]卡牌',
  },
  IsFusionCardTransferCount: {
    type: FUSION_TRANSFER,
    values: { cardID: '0', transferCount: 1, status: 0 },
    desc: '浮空岛转职[transferCount]张[cardID]',
  },
  IsCompleteActivityCount: {
    type: ACTIVITY,
    values: { activityId: 0, activityIndex: 0, activityCount: 1 },
    desc: '完成活动的次数[activityCount]活动',
  },
};
