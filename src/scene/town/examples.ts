/*
 * Provides example views of the town, each a function that does nothing until called. The `Town`
 * entries enter the town and put the player at a fixed x by way of the walker, and one then adds
 * the road's cells to the view.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { roomClient } from '../../net/RoomClient';
import type { GameMainScene } from './GameMainScene';
import { addNode } from './parts';
import { RoadGrid } from './RoadGrid';

async function standAt(positionX: number): Promise<GameMainScene> {
  const town = await enterTown();
  // Changes x in the town's own state object and keeps the rest, so the figure's y stays as it was
  // on entering.
  town.walker.sendClientInput(Object.assign(town.ownState!, { positionX }));
  // Moves the camera and fetches the other players at once. The town would do so by itself, but slowly.
  town.townSceneView!.lookAt(positionX);
  await Promise.all(town.stateSystem.uins.map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin, true)));
  return town;
}

async function showRoad(): Promise<void> {
  const view = (await standAt(800)).townSceneView!;
  const { arrRoadDataList, nodeWidth, nodeHeight } = view.sceneMapAsset!;
  for (const [row, types] of arrRoadDataList.entries()) {
    for (const [column, type] of types.entries()) {
      const cell = addNode(view.node, 'RoadGrid').addComponent(RoadGrid);
      cell.updateItem(row, column, nodeWidth, nodeHeight, type);
      if (cell.node.active) cell.updateMapGridLabel();
    }
  }
}

/**
 * Channel ids run from 1 to 25 and role counts from 0 to 24, so the first line is empty.
 */
const MANY_LINES = Array.from({ length: 25 }, (_, i) => ({ channelId: i + 1, roleCount: i }));

export default {
  Town: () => standAt(800),
  'Town.market': () => standAt(2300),
  'Town.end': () => standAt(3600),
  'Town.road': showRoad,
  GameChannelForm: () => enterTown().then(() => formMgr.openFormPath(FormPath.GAME_CHANNEL_FORM, MANY_LINES)),
} satisfies Examples;
