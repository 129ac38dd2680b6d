/** The awards that screens show for a map, as item records. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { awardRecords, type PropRecord, propRecord } from '../../data/items';
import { BATTLE_DROP_TYPE } from '../../define';
import { ALL_STARS } from '../../define/battle';

export const byId = (props: PropRecord[]) => props.toSorted((one, other) => one.propsId - other.propsId);

export const starAwardOf = (mapId: number): PropRecord[] =>
  awardRecords(analysesChapterConfig.getMapPassAwardById(mapId, ALL_STARS)?.arrPropAwardList);

export const oneOfEachDrop = (mapId: number) =>
  Object.keys(analysesChapterConfig.getMapDropPropIdsByMapId(mapId)).map((propID) => propRecord(propID));

/** If several mice drop the same prop, the count of the last one is shown. */
function countedDrops(mapId: number): PropRecord[] {
  const drops = Object.values(analysesChapterConfig.getBattleDropInfoByMapId(mapId))
    .flatMap((group) => group.arrBattleDropDataList ?? [])
    .filter(({ battleDropType }) => battleDropType === BATTLE_DROP_TYPE.AWARD)
    .map(({ propID, propCount }) => propRecord(propID!, propCount));
  return [...new Map(drops.map((drop) => [drop.propsId, drop])).values()];
}

const ORDERS = {
  dropsFirst: (mapId: number) => [...oneOfEachDrop(mapId), ...starAwardOf(mapId)],
  awardFirst: (mapId: number) => [...starAwardOf(mapId), ...byId(countedDrops(mapId))],
  byId: (mapId: number) => byId([...starAwardOf(mapId), ...oneOfEachDrop(mapId)]),
};

/** The award for three stars and what the mice drop. A prop that is both shows twice. */
export const mapAwards = (mapId: number, order: keyof typeof ORDERS): PropRecord[] => ORDERS[order](mapId);
