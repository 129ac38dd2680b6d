/** What is told about a stage before it is played. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { MapInfo } from '../../config/records/chapter';
import { TimeUtil } from '../../core/timeUtil';
import { battleServerData } from '../../data/battleServerData';
import { ACTIVITY_ID, PROP_SUBTYPE, ACTIVITY_VERIFY_TYPE as VERIFY } from '../../define';
import { awardRecords, cardRecordOfModel, type ItemRecord, lockedSlot, propRecord } from '../base/items';

const CARD_PLACES = 12;

const isCleared = ({ mapId }: MapInfo) => Boolean(battleServerData.getMapDataById(mapId));

export const minutesAndSeconds = (seconds: number) => TimeUtil.formatTime(Math.floor(seconds * 1000), 'mm:ss');

/** Places without a card are locked. */
export function recommendedCards({ arrRecommendCardList }: MapInfo): ItemRecord[] {
  const cards = arrRecommendCardList.map(({ cardID, level }) => cardRecordOfModel(cardID, level));
  return [...cards, ...Array.from({ length: CARD_PLACES - cards.length }, lockedSlot)];
}

/** The first of the prizes, until the stage is cleared. */
export const firstPassPrize = (map: MapInfo): ItemRecord | null =>
  isCleared(map) ? null : (awardRecords(map.arrFirstPassPropList)[0] ?? null);

export const wonPrizes = (map: MapInfo): string[] =>
  isCleared(map) ? map.arrFirstPassPropList.map(({ propID }) => propID) : [];

/** Gift bags first, then by kind; without the prizes of the first pass, once they are won. */
export function possibleDrops(map: MapInfo): ItemRecord[] {
  const won = wonPrizes(map);
  return Object.keys(analysesChapterConfig.getMapDropPropIdsByMapId(map.mapId))
    .flatMap((propID) => {
      const prop = analysesPropConfig.getPropInfoByID(propID);
      if (!prop || won.includes(propID)) return [];
      return { ...propRecord(propID), sortIndex: prop.subType === PROP_SUBTYPE.GIFT_BAG ? 0 : prop.subType };
    })
    .sort((a, b) => a.sortIndex - b.sortIndex);
}

/** The levels between which the week's fastest are awarded, as "[1-20]"; null when the tables name none. */
export function rankLevelBand({ chapterId, mapType }: MapInfo): string | null {
  const band = analysesActivityConfig
    .getActivityInfoByActivityId(ACTIVITY_ID.CHAPTER_RANK)
    .map(({ verifyActivityValues }) => verifyActivityValues)
    .find((values) => values[VERIFY.CHAPTER_ID] === chapterId && values[VERIFY.MAP_TYPE] === mapType);
  return band ? `[${band[VERIFY.LIMIT_LEVEL]}-${band[VERIFY.MAX_LEVEL]}]` : null;
}
