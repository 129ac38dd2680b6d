/** Where a player stands for whom the server has no place. */
import type { TownSceneAsset } from '../../config/records/scene';
import { TOWN_SCENE_TYPE } from '../../define/client';
import type { EntityStateData } from '../../protocols/records';
import { GATE } from './buildings';
import { roadRows } from './movement';

/** So far to the left of the gate, where he hides neither its door nor its name. */
const FROM_GATE = 80;

/** Before the gate, in the middle of the road; in a town without a gate, where its road begins. */
export function beforeGate(town: TownSceneAsset): EntityStateData | null {
  const gates = town.assets[TOWN_SCENE_TYPE.OBSTACLE]?.filter(({ assetName }) => assetName === GATE) ?? [];
  const columns = town.arrRoadDataList[0]?.map((_, column) => column * town.nodeWidth) ?? [];
  for (const positionX of [...gates.map(({ x }) => x - FROM_GATE), ...columns]) {
    const road = roadRows(town, positionX);
    if (road) return { positionX, positionY: (road.lowest + road.highest + town.nodeHeight) / 2, direction: 0 };
  }
  return null;
}
