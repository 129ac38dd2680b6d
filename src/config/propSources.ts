/**
 * Finds in the tables where each prop can be obtained. `src/data/places.ts` tells which of these sources are open now.
 */
import type { Place } from '../core/formMgr';
import { MathUtil } from '../core/mathUtil';
import {
  ARR_DAILY_PRIVILEGE_LIST,
  BATTLE_DROP_TYPE,
  DIST_MONTH_CARD_LEVEL,
  DIST_SHOP_TYPE_NAME,
  PROP_FROM_TYPE as FROM,
  GAME_PROP_ID,
  MAP_TYPE,
  TASK_TYPE,
  TRADE_TYPE,
} from '../define';
import {
  COMPOSE_TYPE,
  FormPath,
  GUILD_ACTIVITY_TAB,
  GUILD_MENU_INDEX,
  MONTH_CARD_TAB,
  RECHARGE_TAB,
  ROLE_TAB,
} from '../define/client';
import { analysesActivityConfig } from './analysesActivityConfig';
import { analysesAwardConfig } from './analysesAwardConfig';
import { analysesCardConfig } from './analysesCardConfig';
import { analysesChapterConfig } from './analysesChapterConfig';
import { analysesEquipConfig } from './analysesEquipConfig';
import { analysesGameConfig } from './analysesGameConfig';
import { analysesPropConfig } from './analysesPropConfig';
import { analysesTaskConfig } from './analysesTaskConfig';
import type { PropFromInfo } from './records/scene';

const { AWARD } = BATTLE_DROP_TYPE;
const { TRADABLE } = TRADE_TYPE;

type Source = Omit<PropFromInfo, 'propID'>;
type Props = Iterable<{ propID?: string; propCount?: number }>;
type Add = (source: Source, props: Props) => void;

/** A source with a screen of its own. GIFT is the type whose `value` may be the path of any screen. */
const screen = (name: string, ...[value, ...args]: Place): Source => ({ fromType: FROM.GIFT, value, name, args });

/**
 * Adds stages as sources: first the drops of mice, then the awards for stars, then the awards for the first win. A prop
 * that is an award for the first win is not listed as a drop of the same stage.
 */
function addStages(add: Add): void {
  const stage = (mapId: string): Source => ({ fromType: FROM.PASS, value: mapId, name: '' });
  for (const [mapId, enemies] of Object.entries(analysesChapterConfig.getBattleMapDropPropInfos())) {
    const prizes = analysesChapterConfig.getMapInfoById(Number(mapId))?.arrFirstPassPropList ?? [];
    const isPrize = ({ propID }: { propID?: string }) => prizes.some((prize) => prize.propID === propID);
    for (const { battleDropType, arrBattleDropDataList = [] } of Object.values(enemies)) {
      if (battleDropType !== AWARD) continue;
      const drops = arrBattleDropDataList.filter((drop) => drop.battleDropType === AWARD && !isPrize(drop));
      add(stage(mapId), drops);
    }
  }
  for (const [mapId, awards] of Object.entries(analysesChapterConfig.distMapPassStarAwards))
    for (const { arrPropAwardList } of Object.values(awards)) add(stage(mapId), arrPropAwardList);
  for (const [mapId, map] of Object.entries(analysesChapterConfig.distMapInfos))
    add({ ...stage(mapId), isFirstPrize: true }, map.arrFirstPassPropList);
}

function addOffers(add: Add): void {
  for (const [shopType, goods] of Object.entries(analysesGameConfig.getShopPropInfos()))
    add({ fromType: FROM.SHOP, value: shopType, name: DIST_SHOP_TYPE_NAME[Number(shopType)] ?? '' }, goods);
  for (const activity of Object.values(analysesActivityConfig.getActivityInfos()))
    add(
      { fromType: FROM.ACTIVITY, value: `${activity.activityId}-${activity.activityIndex}`, name: activity.title },
      activity.arrActivityAwardInfoList.flatMap((entry) => entry.arrAwardPropInfoList),
    );
  for (const { awardType, awardTitle, arrAwardVerifyInfoList } of Object.values(analysesAwardConfig.getAwardInfos()))
    add(
      { fromType: FROM.AWARD, value: String(awardType), name: awardTitle },
      arrAwardVerifyInfoList.flatMap((step) => step.arrAwardPropInfoList),
    );
}

/** The screen and tab that list tasks, by task type. */
const TASK_SOURCES: Partial<Record<number, Source>> = {
  [TASK_TYPE.ACTIVE]: screen('任务', FormPath.TASK_FORM, 0),
  [TASK_TYPE.DEVELOP]: screen('任务', FormPath.TASK_FORM, 1),
  [TASK_TYPE.WEEKLY]: screen('任务', FormPath.TASK_FORM, 2),
  [TASK_TYPE.GUILD_WEEKLY_TASK]: screen(
    '公会任务',
    ...[FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.TASKS],
  ),
  [TASK_TYPE.FUSION_DAILY]: screen('赛季任务', FormPath.FUSION_TASK_FORM, 0),
  [TASK_TYPE.FUSION_ACTIVITY]: screen('赛季任务', FormPath.FUSION_TASK_FORM, 1),
};

function addTasks(add: Add): void {
  for (const [type, tasks] of Object.entries(analysesTaskConfig.distTaskTypeInfos)) {
    const source = TASK_SOURCES[Number(type)];
    if (!source) continue;
    for (const { taskId } of Object.values(tasks))
      add({ ...source, taskId }, analysesTaskConfig.getTaskAwardInfoById(taskId) ?? []);
  }
  const achievements = Object.values(analysesTaskConfig.distAchieveTaskInfos).flat();
  add(
    screen('成就系统', FormPath.ACHIEVE_FORM),
    achievements.map(({ awardID }) => ({ propID: awardID })),
  );
}

/** Adds draws, wishes and other sources that have a screen of their own. */
function addScreens(add: Add): void {
  const happy = analysesAwardConfig.getHappyAwardPropInfoList().flatMap((group) => group.arrHappyPropInfoList);
  add(screen('欢乐转盘', FormPath.HAPPY_AWARD_FORM), happy);
  for (const { wishAwardType, arrWishPropInfoList } of Object.values(analysesAwardConfig.getWishAwardInfos()))
    add(screen('许愿池', FormPath.WISH_AWARD_FORM, wishAwardType), arrWishPropInfoList);
  for (const { arrTreasureAwardInfoList } of Object.values(analysesActivityConfig.distTreasureActivityInfos))
    add(screen('寻宝', FormPath.TREASURE_FORM), arrTreasureAwardInfoList);
  for (const { arrWarOrderAwardInfoList } of Object.values(analysesActivityConfig.distWarOrderInfos))
    for (const { arrFreeAwardPropInfoList, arrAwardPropInfoList } of arrWarOrderAwardInfoList)
      add(screen('战令', FormPath.WAR_ORDER_FORM), [...arrFreeAwardPropInfoList, ...arrAwardPropInfoList]);
  const weddingGifts = analysesGameConfig.getWeddingInfoList().flatMap((one) => Object.values(one.distAwardPropInfos));
  add(screen('结婚礼堂', FormPath.MARRY_FORM), weddingGifts.flat());
  const passes = Object.values(analysesActivityConfig.distFourPassBattleInfos);
  add(
    screen('四人团本', FormPath.FOUR_MATCH_FORM),
    passes.map(({ awardPropID, propCount }) => ({ propID: awardPropID, propCount })),
  );
  add(screen('组队', FormPath.TEAM_FORM, MAP_TYPE.BASE), [{ propID: GAME_PROP_ID.BROKEN_GOLD }]);
  const privileges = ARR_DAILY_PRIVILEGE_LIST.flatMap((choice) => choice.arrPrivilegeInfoList);
  add(screen('每日特权', FormPath.PRIVILEGE_FORM), privileges);
  add(screen('月卡', FormPath.SHOP_FROM, MONTH_CARD_TAB), Object.values(DIST_MONTH_CARD_LEVEL));
  add(screen('充值', FormPath.SHOP_FROM, RECHARGE_TAB), [{ propID: GAME_PROP_ID.VIP_PROPS_ID }]);
}

/** Adds props that are made from other things: by exchange, upgrade or taking apart. */
function addWork(add: Add): void {
  for (const { propID } of Object.values(analysesPropConfig.distMaterialExchanges))
    add(screen('材料兑换', FormPath.EXCHANGE_FORM, '兑换', MathUtil.hex2int(propID)), [{ propID }]);
  const gems = Object.entries(analysesEquipConfig.getGemLevels());
  const isSold = ([propID]: [string, unknown]) => analysesPropConfig.getPropInfoByID(propID)?.trade === TRADABLE;
  add(
    screen('交易场', FormPath.TRADE_FORM),
    gems.filter(isSold).map(([propID]) => ({ propID })),
  );
  const higherGems = gems.filter(([, { level }]) => level > 1);
  add(
    screen('宝石强化', FormPath.ROLE_FORM, ROLE_TAB.GEMS),
    higherGems.map(([propID]) => ({ propID })),
  );
  const { distEquipDecompose, distGemDecompose } = analysesEquipConfig;
  for (const { arrDecomposeProps } of [...Object.values(distEquipDecompose), ...Object.values(distGemDecompose)])
    add(screen('分解', FormPath.ROLE_FORM, ROLE_TAB.DECOMPOSE), arrDecomposeProps);
  const talents = Object.keys(analysesCardConfig.getPropsInheritAttrRule()).map((propID) => ({ propID }));
  add({ fromType: FROM.COMPOSE, value: String(COMPOSE_TYPE.UPGRADE), name: '合成屋-强化' }, talents);
}

/**
 * Calls `note` for every source of every prop, in the order in which players see them. Entries with a negative count
 * are prices, and are left out.
 */
export function eachPropSource(note: (source: PropFromInfo & { propID: string }) => void): void {
  const add: Add = (source, props) => {
    for (const { propID, propCount = 1 } of props) if (propID && propCount > 0) note({ ...source, propID });
  };
  const chapters = Object.values(analysesAwardConfig.getStarAwardInfos()).flatMap((types) => Object.values(types));
  add({ fromType: FROM.STAR, value: FormPath.STAR_AWARD_FORM, name: '三星奖励' }, chapters.flat());
  for (const addFrom of [addStages, addOffers, addTasks, addScreens, addWork]) addFrom(add);
}
