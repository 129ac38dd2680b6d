/** A boss, a card or a weapon that stands on a screen and idles. */
import { newestRequest } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { Node } from '../../engine';
import { CardView } from './CardView';

/**
 * The first boss of each map by the files that came with the client. They stay apart from the waves of battles: the hall
 * may have newer ones, and all players of a battle need the same.
 */
const packagedBosses = new Map<number, string | undefined>();

/** The model id of a map's first boss. Undefined until `loadBosses` has loaded the map's mice. */
export const firstBossOf = (mapId = 0): string | undefined =>
  analysesChapterConfig.getMapBossInfoById(mapId)[0]?.enemyID ?? packagedBosses.get(mapId);

/** A map whose file can't be loaded has no boss: the screen opens without its figure. */
export async function loadBosses(mapIds: readonly number[]): Promise<void> {
  const load = async (mapId: number) => {
    const waves = await analysesConfig.loadPackagedMapEnemies(mapId).catch(() => null);
    const bosses = waves?.arrEnemyGroupList.flatMap(({ arrBossEnemyList }) => arrBossEnemyList);
    if (bosses) packagedBosses.set(mapId, bosses[0]?.enemyID);
  };
  await Promise.all(mapIds.filter((mapId) => !packagedBosses.has(mapId)).map(load));
}

/** The model id of the map's first boss, if it has one. */
export async function bossOf(mapId: number): Promise<string | undefined> {
  await loadBosses([mapId]);
  return firstBossOf(mapId);
}

async function poseOf(modelID: string | undefined): Promise<string | undefined> {
  const info = modelID && analysesCardConfig.getModelInfoByID(modelID);
  if (!info) return undefined;
  const data =
    analysesCardConfig.getModelData(modelID) ?? (await analysesConfig.loadModelData(modelID, info.modelType));
  return data?.arrActionList.find(({ actionID }) => actionID === data.cardActionID)?.actionName;
}

/**
 * Shows a model's figure with its feet on `holder`, for example `showFigure(this.bossNode, bossOf(mapId))`. An unknown
 * model shows nothing. If called again while a figure loads, only the last call counts.
 */
export async function showFigure(
  holder: Node,
  model: string | undefined | Promise<string | undefined>,
  star = 0,
): Promise<void> {
  const isNewest = newestRequest(holder, 'figure');
  const earlier = holder.children.map((child) => child.getComponent(CardView)).find(Boolean);
  if (earlier) earlier.node.active = false;
  const modelID = await model;
  const pose = await poseOf(modelID);
  if (!isNewest() || !modelID || !pose) return;
  const view = earlier ?? CardView.create(holder);
  view.node.active = true;
  // This figure is only an illustration. Without a handler, a tap would open a tip.
  view.addGridEvent(() => {});
  await view.updateView(modelID, star, pose);
}
