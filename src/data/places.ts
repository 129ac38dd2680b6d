/** Which screen belongs to a kind of map, and to a source of props. */
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import type { MapInfo } from '../config/records/chapter';
import type { PropFromInfo } from '../config/records/scene';
import type { Place } from '../core/formMgr';
import { MathUtil } from '../core/mathUtil';
import { ACTIVITY_TAB_TYPE, CHAPTER_ID, CHAPTER_MAP_TYPES, COST_TYPE, MAP_TYPE, PROP_FROM_TYPE } from '../define';
import { BUY_TYPE, FormPath, GODDESS_TAB, GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX } from '../define/constant';
import { ARR_FROM_ACTIVITY_LIST, ARR_FROM_AWARD_LIST, ARR_FROM_SHOP_LIST, placeAt } from './links';

const guildActivity = (tab: GUILD_ACTIVITY_TAB): Place => [FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, tab];

/** From where the maps of a kind are started. */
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

/** All other maps are only named where their drops are told. */
const MAPS_IN_REACH: readonly MAP_TYPE[] = [...CHAPTER_MAP_TYPES, MAP_TYPE.MAGIC_TOWER, MAP_TYPE.CHALLENGE];

const PLACES_OF_SOURCES: Record<number, (value: string, propID?: string) => Place | undefined> = {
  [PROP_FROM_TYPE.PASS](value) {
    const map = analysesChapterConfig.getMapInfoById(Number(value));
    return map && MAPS_IN_REACH.includes(map.mapType) ? placeOfMap(map) : undefined;
  },
  [PROP_FROM_TYPE.ACTIVITY](value) {
    const [id = 0, index] = value.split('-').map(Number);
    const row = ARR_FROM_ACTIVITY_LIST.find((one) => one.activityId === id && one.activityIndex === index);
    if (!row) return [FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.ACTIVITY_WELFARE];
    const { formPath, activityIndex } = row;
    // These show one activity of several.
    return formPath === FormPath.DAILY_RECHARGE_GIFT_FORM || formPath === FormPath.ACTIVITY_EXCHANGE_FORM
      ? [formPath, id, activityIndex]
      : [formPath];
  },
  [PROP_FROM_TYPE.SHOP](value, propID) {
    const shop = Number(value);
    const path = ARR_FROM_SHOP_LIST.find(({ shopTypeIndex }) => shopTypeIndex === shop)?.formPath;
    if (!path) return undefined;
    // The quick shop has no screen but the pop-up, which must be told what to offer.
    if (path === FormPath.BUY_TIP_FORM)
      return propID ? [path, BUY_TYPE.QUICK, COST_TYPE.MONEY, MathUtil.hex2int(propID)] : undefined;
    return path === FormPath.SHOP_FROM ? [path, shop] : [path];
  },
  [PROP_FROM_TYPE.AWARD](value) {
    const row = ARR_FROM_AWARD_LIST.find(({ awardType }) => awardType === Number(value));
    return row && placeAt(row.formPath, row.menuIndex);
  },
  [PROP_FROM_TYPE.STAR]: () => [FormPath.STAR_AWARD_FORM, MAP_TYPE.BASE, 1],
  [PROP_FROM_TYPE.COMPOSE]: (value) => [FormPath.COMPOSE_FORM, Number(value)],
  [PROP_FROM_TYPE.GIFT]: (value) => placeAt(value),
};

/** Nothing for a source that the player only reads of. */
export const placeOfSource = ({ fromType, value, propID }: PropFromInfo): Place | undefined =>
  PLACES_OF_SOURCES[fromType]?.(value, propID);
