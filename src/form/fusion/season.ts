/** The season of the floating islands: its cards, its stages, its days and its prizes. */
import type { BaseForm } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ActivityInfo } from '../../config/records/activity';
import type { MapInfo } from '../../config/records/chapter';
import { furthestOf, isReached } from '../../config/stageProgress';
import { DAY, TimeUtil } from '../../core/timeUtil';
import { type PropRecord, splitOffer } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { CHAPTER_ID, MAP_TYPE, ROLE_BASE_ID } from '../../define';
import { fetchFor, filled } from '../../dialog/fetchFor';
import { logicClient } from '../../net/LogicClient';
import { loadFusionCards } from '../../net/playerLoading';

const SEASON_TOKEN = '0x12502293';

/** Fetches the season's own cards for a screen. If the reply is lost, the known ones stay. */
export const fetchCards = (screen: BaseForm): Promise<unknown> =>
  fetchFor(screen, () => filled(loadFusionCards(logicClient)), 'cards');

export const highestIsland = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.FUSION_PASS_INDEX);

export const isUnlocked = (map: MapInfo) => map.mapType === MAP_TYPE.FUSION && isReached(map, highestIsland());

/** The island after the last one that was passed. At the end of the chapter, the last one itself. */
export function nextIsland(): MapInfo | undefined {
  const maps = analysesChapterConfig.getMapInfoByType(MAP_TYPE.FUSION, CHAPTER_ID.FUSION);
  return furthestOf(maps, highestIsland());
}

/** Both today and the last day count. The result is rounded, since days on which clocks change differ in length. */
export const daysLeft = (endTime: number, now: number): number =>
  Math.round((TimeUtil.systemZeroTime(1, endTime) - TimeUtil.systemZeroTime(0, now)) / DAY);

/** The first item of each offer that is paid with the season's tokens. */
export const seasonPrizes = ({ arrActivityAwardInfoList: offers }: ActivityInfo): PropRecord[] =>
  offers
    .map((offer) => offer.arrAwardPropInfoList)
    .filter((props) => props.some(({ propID }) => propID === SEASON_TOKEN))
    .flatMap((props) => splitOffer(props).goods.find(({ propsCount }) => propsCount > 0) ?? []);
