/** Leads the player from a source of a prop, which a tip or the collection book names, to its screen. */
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import type { PropFromInfo } from '../config/records/scene';
import { MathUtil } from '../core/mathUtil';
import { guideData } from '../data/guide';
import { ARR_FROM_ACTIVITY_LIST, ARR_FROM_AWARD_LIST, ARR_FROM_SHOP_LIST, placeAt } from '../data/links';
import {
  ACTIVITY_ID,
  ACTIVITY_TAB_TYPE,
  COST_TYPE,
  PROP_FROM_TYPE as FROM,
  MAP_TYPE,
  SHOP_TYPE_INDEX,
} from '../define';
import { BUY_TYPE, CHAPTER_MAP_TYPES, FormPath } from '../define/client';
import { bringTo, isHeldByBattle, leadTo } from './leadTo';

/** The ways by the type of the source. Those that call `leadTo` are closed until the player has unlocked the screen. */
const WAYS: Partial<Record<number, (source: PropFromInfo) => unknown>> = {
  [FROM.PASS]: ({ value }) => openStage(Number(value)),
  [FROM.ACTIVITY]: ({ value }) => openActivity(value),
  [FROM.SHOP]: ({ value, propID }) => openShop(Number(value), propID),
  [FROM.AWARD]({ value }) {
    const row = ARR_FROM_AWARD_LIST.find(({ awardType }) => awardType === Number(value));
    return row && leadTo(...placeAt(row.formPath, row.menuIndex));
  },
  [FROM.STAR]: () => bringTo(FormPath.STAR_AWARD_FORM, MAP_TYPE.BASE, 1),
  [FROM.COMPOSE]: ({ value }) => bringTo(FormPath.COMPOSE_FORM, Number(value)),
  [FROM.GIFT]: ({ value }) => bringTo(...placeAt(value)),
};

/** Does nothing for a source that has no screen. */
export async function openPropFrom(source: PropFromInfo): Promise<void> {
  if (!isHeldByBattle()) await WAYS[source.fromType]?.(source);
}

function openStage(mapId: number): unknown {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  if (!map) return;
  if (CHAPTER_MAP_TYPES.includes(map.mapType)) return bringTo(FormPath.CHAPTER_FORM, map.mapType, map.chapterId);
  if (map.mapType === MAP_TYPE.MAGIC_TOWER) return leadTo(FormPath.MAGIC_TOWER_FORM);
  if (map.mapType === MAP_TYPE.CHALLENGE) return leadTo(FormPath.CHALLENGE_FORM);
}

/** Activities of these kinds have a screen each. Those of any other kind share one, whatever their index. */
const SINGLE_OFFERS = [ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, ACTIVITY_ID.EXCHANGE];

function openActivity(value: string): unknown {
  const [id = 0, index] = value.split('-').map(Number);
  const rows = ARR_FROM_ACTIVITY_LIST.filter(({ activityId }) => activityId === id);
  const own = rows.find(({ activityIndex }) => activityIndex === index);
  const place = (own ?? (SINGLE_OFFERS.includes(id) ? undefined : rows[0]))?.place;
  if (place && guideData.isFormOpen(place[0])) return bringTo(...place);
  return bringTo(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.ACTIVITY_WELFARE);
}

function openShop(shop: SHOP_TYPE_INDEX, propID = ''): unknown {
  // The quick shop is only a pop-up, which needs to know the prop that it sells.
  if (shop === SHOP_TYPE_INDEX.QUICK)
    return bringTo(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, MathUtil.hex2int(propID));
  const row = ARR_FROM_SHOP_LIST.find(({ shopTypeIndex }) => shopTypeIndex === shop);
  return row && leadTo(...placeAt(row.formPath));
}
