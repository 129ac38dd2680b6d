/*
 * Builds the pieces that tests of the battle view share: a session with models loaded, nodes on
 * the full-screen layer, a container with map data and loose models. The node and container
 * helpers read the live form manager and chapter config, so a session has to be open first.
 */
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../../content/cast';
import { analysesBattleConfig } from '../../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { Node } from '../../../src/engine';
import type { ModelData } from '../../../src/protocols/records';
import type { EntityModel } from '../../../src/scene/battle/model/EntityModel';
import { BattleContainerView } from '../../../src/scene/battle/view';
import { openAs, type Session } from '../../play/openAs';
import { newModel } from '../fixture';

export const FOOD = FOOD_IDS.xiaolong;
export const MOUSE = MOUSE_IDS.scout;
export const BULLET = THINGS.meatBall.modelID;

/** The client with the data and art of a few models loaded. */
export async function openWithModels(...more: string[]): Promise<Session> {
  const session = await openAs();
  const ids = [FOOD, MOUSE, BULLET, ...more];
  // The list goes in as an object keyed by id, so an id that a caller repeats is asked for once.
  await session.finish(analysesBattleConfig.loaderBattleUseModelResList(Object.fromEntries(ids.map((id) => [id, id]))));
  return session;
}

export function battleNode(): Node {
  const node = new Node('battle');
  formMgr.fullScreenNode.addChild(node);
  return node;
}

export function newContainer(map: Partial<MapInfo> = {}): BattleContainerView {
  const container = battleNode().addComponent(BattleContainerView);
  // Later spreads win: the row count of 5 replaces that of map 10101, and a mapRowCount from the
  // caller replaces the 5.
  container.initBattleContainerData({ ...analysesChapterConfig.getMapInfoById(10101)!, mapRowCount: 5, ...map });
  return container;
}

/** A model of a demo kind that belongs to no battle: tests write into it what a battle would. */
export function modelOf(
  modelID: string,
  fields: Partial<EntityModel> = {},
  data: Partial<ModelData> = {},
): EntityModel {
  // The copy keeps the overrides out of the shared card config, though nested objects are still
  // the config's own.
  const modelData = { ...analysesCardConfig.getModelData(modelID)!, ...data };
  return Object.assign(newModel(modelData, analysesCardConfig.getBattleCardData(modelID, 0)), fields);
}
