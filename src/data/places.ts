/** Finds the screen for a type of map or a source of props, and tells which sources are available now. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { analysesAwardConfig } from '../config/analysesAwardConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { analysesTaskConfig } from '../config/analysesTaskConfig';
import type { StarAwardInfo } from '../config/records/award';
import type { MapInfo } from '../config/records/chapter';
import type { PropFromInfo } from '../config/records/scene';
import { shelfOf } from '../config/shopShelves';
import type { Place } from '../core/formMgr';
import { MathUtil } from '../core/mathUtil';
import {
  ACTIVITY_TAB_TYPE,
  CHAPTER_ID,
  COST_TYPE,
  MAP_TYPE,
  PROP_FROM_TYPE,
  SHOP_TYPE_INDEX,
  TASK_STATUS,
  TASK_TYPE,
} from '../define';
import {
  BUY_TYPE,
  CHAPTER_MAP_TYPES,
  FormPath,
  GODDESS_TAB,
  GUILD_ACTIVITY_TAB,
  GUILD_MENU_INDEX,
} from '../define/client';
import { activityServerData } from './activityServerData';
import { battleServerData } from './battleServerData';
import { guildTaskLevel } from './guildLevels';
import { isListedToday } from './hubActivities';
import { ARR_FROM_ACTIVITY_LIST, ARR_FROM_AWARD_LIST, ARR_FROM_SHOP_LIST, placeAt } from './links';
import { roleServerData } from './roleServerData';
import { isFusionSeason, isOnFor } from './runningActivities';
import { taskServerData } from './taskServerData';
import { warOrders } from './warOrders';

const guildActivity = (tab: GUILD_ACTIVITY_TAB): Place => [FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, tab];

/** The screen from which battles on a type of map are started. */
const PLACES_OF_MAPS: Partial<Record<number, Place>> = {
  [MAP_TYPE.ELITE]: [FormPath.ELITE_FORM],
  [MAP_TYPE.PVP]: [FormPath.SINGLE_MATCH_FORM],
  [MAP_TYPE.MAGIC_TOWER]: [FormPath.MAGIC_TOWER_FORM],
  [MAP_TYPE.GUILD_BOSS]: guildActivity(GUILD_ACTIVITY_TAB.BOSS),
  [MAP_TYPE.GUILD_EXPEDITION]: guildActivity(GUILD_ACTIVITY_TAB.EXPEDITION),
  [MAP_TYPE.GUILD_TEAM]: guildActivity(GUILD_ACTIVITY_TAB.TEAM),
  [MAP_TYPE.SEA_GOD]: [FormPath.SEA_GOD_FORM],
  [MAP_TYPE.FOUR_PASS]: [FormPath.FOUR_MATCH_FORM],
  [MAP_TYPE.CHALLENGE]: [FormPath.CHALLENGE_FORM],
  [MAP_TYPE.GODDESS_COPY]: [FormPath.GODDESS_FORM, GODDESS_TAB.RUINS],
  [MAP_TYPE.HERO_COPY]: [FormPath.TRIAL_FORM],
  [MAP_TYPE.VOLCANO]: [FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO],
  [MAP_TYPE.SNOW]: [FormPath.VOLCANO_FORM, MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE],
  [MAP_TYPE.FUSION]: [FormPath.FUSION_FORM],
};

export const placeOfMap = ({ mapType, chapterId }: Pick<MapInfo, 'mapType' | 'chapterId'>): Place | undefined =>
  CHAPTER_MAP_TYPES.includes(mapType) ? [FormPath.CHAPTER_FORM, mapType, chapterId] : PLACES_OF_MAPS[mapType];

/** More screens from which battles are started, by map type. After a battle, the player is not led back to these. */
const MORE_PLACES_OF_MAPS: Partial<Record<number, Place>> = {
  [MAP_TYPE.DEMONIC]: [FormPath.DEMONIC_FORM],
  [MAP_TYPE.COUPLE_COPY]: [FormPath.MARRY_FORM],
};

/** The screen where a player can start a battle on this map. */
export const startOfMap = (map: Parameters<typeof placeOfMap>[0]): Place | undefined =>
  placeOfMap(map) ?? MORE_PLACES_OF_MAPS[map.mapType];

function placeInHub(activityId: number, activityIndex: number): Place | undefined {
  const game = activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex);
  if (!game || game.activityTabType === ACTIVITY_TAB_TYPE.GAME_EXCHANGE || !isListedToday(game)) return undefined;
  const entries = activityServerData.getGameActivityDataListByType(game.activityTabType);
  return [FormPath.ACTIVITY_FORM, game.activityTabType, entries.indexOf(game)];
}

/** The activity's entry in the hub, or else the activity's own screen. */
function placeOfActivity(activityId: number, activityIndex: number): Place | undefined {
  const rows = ARR_FROM_ACTIVITY_LIST.filter((row) => row.activityId === activityId);
  const row = rows.find((one) => (one.activityIndex ?? activityIndex) === activityIndex);
  return placeInHub(activityId, activityIndex) ?? row?.place(activityIndex);
}

/** The prize draw that is open now and contains the prop. */
function placeOfDraw(propID: string): Place | undefined {
  const draw = activityServerData.getTreasureAwardOpenDataList().find(({ uniqueId }) => {
    const info = analysesActivityConfig.getTreasureActivityInfoByUid(uniqueId);
    return info?.arrTreasureAwardInfoList.some((prize) => prize.propID === propID);
  });
  return draw && [FormPath.TREASURE_FORM, draw.activityType];
}

/** The first of the player's war orders that contains the prop. */
function placeOfWarOrder(propID: string): Place | undefined {
  const tab = warOrders().findIndex(({ uniqueId }) =>
    analysesActivityConfig
      .getWarOrderInfoByUid(uniqueId)
      ?.arrWarOrderAwardInfoList.some(({ arrFreeAwardPropInfoList, arrAwardPropInfoList }) =>
        [...arrFreeAwardPropInfoList, ...arrAwardPropInfoList].some((prize) => prize.propID === propID),
      ),
  );
  return tab < 0 ? undefined : [FormPath.WAR_ORDER_FORM, tab];
}

/** The first chapter with a star award that contains the prop and is not taken yet. */
function placeOfStarAward(propID: string): Place | undefined {
  const isLeft = ({ mapType, chapterId, awardIndex }: StarAwardInfo) =>
    !activityServerData.checkAcceptStarAward(mapType, chapterId, awardIndex);
  const award = Object.values(analysesAwardConfig.getStarAwardInfos())
    .flatMap((chapters) => Object.values(chapters).flat())
    .find((one) => one.propID === propID && isLeft(one));
  return award && [FormPath.STAR_AWARD_FORM, award.mapType, award.chapterId];
}

/**
 * Screens that offer a prop only at times. Each function finds the tab with the prop; undefined if no tab offers it
 * now.
 */
const PLACES_IN_SCREENS: Partial<Record<string, (propID: string) => Place | undefined>> = {
  [FormPath.TREASURE_FORM]: placeOfDraw,
  [FormPath.WAR_ORDER_FORM]: placeOfWarOrder,
  [FormPath.STAR_AWARD_FORM]: placeOfStarAward,
};

const PLACES_OF_SOURCES: Record<number, (source: PropFromInfo) => Place | undefined> = {
  [PROP_FROM_TYPE.PASS]({ value }) {
    const map = analysesChapterConfig.getMapInfoById(Number(value));
    return map && startOfMap(map);
  },
  [PROP_FROM_TYPE.ACTIVITY]: ({ value }) => placeOfActivity(...activityOf(value)),
  [PROP_FROM_TYPE.SHOP]({ value, propID }) {
    const shop = Number(value);
    // The quick shop is only a pop-up, which needs to know the prop that it sells.
    if (shop === SHOP_TYPE_INDEX.QUICK)
      return propID ? [FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, MathUtil.hex2int(propID)] : undefined;
    const place = ARR_FROM_SHOP_LIST.find(({ shopTypeIndex }) => shopTypeIndex === shop)?.place;
    return propID && place?.[0] === FormPath.SHOP_FROM ? [FormPath.SHOP_FROM, shop, shelfOf(shop, propID)] : place;
  },
  [PROP_FROM_TYPE.AWARD]({ value }) {
    const row = ARR_FROM_AWARD_LIST.find(({ awardType }) => awardType === Number(value));
    return row && placeAt(row.formPath, row.menuIndex);
  },
  [PROP_FROM_TYPE.STAR]: (source) =>
    placeOfScreen({ ...source, value: FormPath.STAR_AWARD_FORM, args: [MAP_TYPE.BASE, 1] }),
  [PROP_FROM_TYPE.COMPOSE]: ({ value }) => [FormPath.COMPOSE_FORM, Number(value)],
  [PROP_FROM_TYPE.GIFT]: placeOfScreen,
};

function placeOfScreen({ value, args = [], propID }: PropFromInfo): Place | undefined {
  const find = propID ? PLACES_IN_SCREENS[value] : undefined;
  return find && propID ? find(propID) : placeAt(value, ...args);
}

/** A value without an index belongs to no activity. */
function activityOf(value: string): [activityId: number, activityIndex: number] {
  const [id = 0, index = Number.NaN] = value.split('-').map(Number);
  return [id, index];
}

/** The screen of a source; undefined for sources that are only described. */
export const placeOfSource = (source: PropFromInfo): Place | undefined => PLACES_OF_SOURCES[source.fromType]?.(source);

/** Whether the stage can give the prop now. The floating islands are closed between seasons. */
function isStageOpen({ value, isFirstPrize }: PropFromInfo): boolean {
  const isClosed =
    analysesChapterConfig.getMapInfoById(Number(value))?.mapType === MAP_TYPE.FUSION && !isFusionSeason();
  return !isClosed && !(isFirstPrize && battleServerData.getMapStarById(Number(value)) > 0);
}

/** Whether the player can still do the task. Tasks of the main line can be done only once. */
function isTaskLeft(taskId: number): boolean {
  const taskType = analysesTaskConfig.getTaskInfoById(taskId)?.taskType ?? TASK_TYPE.NONE;
  if ([TASK_TYPE.FUSION_DAILY, TASK_TYPE.FUSION_ACTIVITY].includes(taskType) && !isFusionSeason()) return false;
  const isTaken = taskServerData.checkTaskAwardStatus(taskId) === TASK_STATUS.AWARDED;
  const offered = analysesTaskConfig.getAcceptTaskAwardByType(
    taskType,
    roleServerData.getRoleBaseValues(),
    guildTaskLevel(),
  );
  return offered.some((task) => task.taskId === taskId) && !(isTaken && taskType === TASK_TYPE.DEVELOP);
}

function isThere(source: PropFromInfo): boolean {
  const { fromType, value, taskId } = source;
  if (fromType === PROP_FROM_TYPE.PASS) return isStageOpen(source);
  if (fromType === PROP_FROM_TYPE.ACTIVITY) return isOnFor(...activityOf(value)) && placeOfSource(source) !== undefined;
  if (taskId) return isTaskLeft(taskId);
  return !(value in PLACES_IN_SCREENS) || placeOfSource(source) !== undefined;
}

/** The sources that this player can use now. Of several with the same name, only the first is kept. */
export function sourcesNow(sources: readonly PropFromInfo[]): PropFromInfo[] {
  const names = new Set<string>();
  return sources.filter((source) => {
    if (!isThere(source) || names.has(source.name)) return false;
    if (source.name) names.add(source.name);
    return true;
  });
}
