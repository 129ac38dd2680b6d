/** What players are told about a stage before they play it. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { MapInfo } from '../../config/records/chapter';
import { battleServerData } from '../../data/battleServerData';
import { awardRecords, cardRecordOfModel, type ItemRecord, lockedSlot, propRecord } from '../../data/items';
import { ACTIVITY_ID, PROP_SUBTYPE, ACTIVITY_VERIFY_TYPE as VERIFY } from '../../define';

const CARD_PLACES = 12;

/** The cards that are recommended for a stage. Places without a card are locked. */
export function recommendedCards({ arrRecommendCardList }: MapInfo): ItemRecord[] {
  const cards = arrRecommendCardList.map(({ cardID, level }) => cardRecordOfModel(cardID, level));
  return [...cards, ...Array.from({ length: CARD_PLACES - cards.length }, lockedSlot)];
}

/** The first of the prizes for the first win; null if the player has already won the stage. */
export const firstPassPrize = (map: MapInfo): ItemRecord | null =>
  battleServerData.hasWonMap(map.mapId) ? null : (awardRecords(map.arrFirstPassPropList)[0] ?? null);

export const wonPrizes = (map: MapInfo): string[] =>
  battleServerData.hasWonMap(map.mapId) ? map.arrFirstPassPropList.map(({ propID }) => propID) : [];

/** What a stage can drop: gift bags first, then by kind. Prizes for the first win are left out once they are won. */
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

/** The player levels that can win awards for the week's fastest, as "[1-20]"; null if the tables have none. */
export function rankLevelBand({ chapterId, mapType }: MapInfo): string | null {
  const band = analysesActivityConfig
    .getActivityInfoByActivityId(ACTIVITY_ID.CHAPTER_RANK)
    .map(({ verifyActivityValues }) => verifyActivityValues)
    .find((values) => values[VERIFY.CHAPTER_ID] === chapterId && values[VERIFY.MAP_TYPE] === mapType);
  return band ? `[${band[VERIFY.LIMIT_LEVEL]}-${band[VERIFY.MAX_LEVEL]}]` : null;
}
