/** Finds in the tables where each prop can be obtained. */
import { BATTLE_DROP_TYPE, DIST_SHOP_TYPE_NAME, PROP_FROM_TYPE as FROM } from '../define';
import { FormPath } from '../define/client';
import { analysesActivityConfig } from './analysesActivityConfig';
import { analysesAwardConfig } from './analysesAwardConfig';
import { analysesChapterConfig } from './analysesChapterConfig';
import { analysesGameConfig } from './analysesGameConfig';
import type { PropFromInfo } from './records/scene';

const { AWARD } = BATTLE_DROP_TYPE;

type Props = readonly { propID?: string; propCount?: number }[];
type Offer = readonly [fromType: FROM, value: string, name: string, props: Props];

/** All places where players get props, in the order in which a prop's tip lists them. */
function offers(): Offer[] {
  // Star awards lie in maps by map type, then by chapter. This unwraps both levels; `stars.flat()`
  // below joins the lists of the chapters.
  const stars = Object.values(analysesAwardConfig.getStarAwardInfos()).flatMap((chapters) => Object.values(chapters));
  const drops = Object.entries(analysesChapterConfig.getBattleMapDropPropInfos());
  const shops = Object.entries(analysesGameConfig.getShopPropInfos());
  const activities = Object.values(analysesActivityConfig.getActivityInfos());
  const awards = Object.values(analysesAwardConfig.getAwardInfos());
  return [
    [FROM.STAR, FormPath.STAR_AWARD_FORM, '三星奖励', stars.flat()],
    ...drops.map(([mapId, enemies]): Offer => {
      // The type is checked twice, for an enemy's whole record here and for each of its drops
      // below, and both must be `AWARD`.
      const dropping = Object.values(enemies).filter(({ battleDropType }) => battleDropType === AWARD);
      const props = dropping.flatMap(({ arrBattleDropDataList = [] }) => arrBattleDropDataList);
      return [FROM.PASS, mapId, '', props.filter(({ battleDropType }) => battleDropType === AWARD)];
    }),
    ...shops.map(([type, goods]): Offer => [FROM.SHOP, type, DIST_SHOP_TYPE_NAME[Number(type)] ?? '', goods]),
    ...activities.map(({ activityId, activityIndex, title, arrActivityAwardInfoList: entries }): Offer => {
      const props = entries.flatMap(({ arrAwardPropInfoList }) => arrAwardPropInfoList);
      // The index is part of the value, so 12 and 3 give '12-3'. With the id alone, entries that
      // share it would count as one source.
      return [FROM.ACTIVITY, `${activityId}-${activityIndex}`, title, props];
    }),
    ...awards.map(({ awardType, awardTitle, arrAwardVerifyInfoList: steps }): Offer => {
      // The steps are joined, so a prop that several steps of an award give is listed once for
      // that award.
      const props = steps.flatMap(({ arrAwardPropInfoList }) => arrAwardPropInfoList);
      return [FROM.AWARD, String(awardType), awardTitle, props];
    }),
  ];
}

/** The sources of each prop by its id. Of several with the same `value`, only the first counts. */
export function propSources(): Record<string, PropFromInfo[]> {
  const found: Record<string, PropFromInfo[]> = {};
  // Offers are taken in the order of the list above, which thus also decides which of several
  // sources with the same value stays.
  for (const [fromType, value, name, props] of offers())
    for (const { propID, propCount = 1 } of props) {
      // A negative count is a price.
      if (!propID || propCount < 0) continue;
      // The list is created only after the checks above, so a prop without a source has no key
      // here and its lookup gives undefined.
      found[propID] ??= [];
      const sources = found[propID];
      if (!sources.some((known) => known.value === value)) sources.push({ fromType, value, name, propID });
    }
  return found;
}
