import { analysesConfig } from '../config/analysesConfig';
import { formMgr } from '../core/formMgr';
import { configServerData } from '../data/configServerData';
import { Camera, Node } from '../engine';
import { roomClient } from '../net/RoomClient';
import { succeeded } from '../net/success';
import { GameMainScene } from '../scene/town/GameMainScene';

/**
 * Opens the town for a player who has logged in, in the empty scene of the gallery or a test. Battles can be entered
 * from it. In a test: `const town = await me.finish(enterTown())`.
 */
export async function enterTown(): Promise<GameMainScene> {
  const { mainSceneNode } = formMgr;
  const town = mainSceneNode.getComponent(GameMainScene) ?? addTown(mainSceneNode);
  await analysesConfig.loadLocalTownSceneAssets(configServerData.getMainSceneMapId());
  const reply = await roomClient.ApiEnterRoom();
  if (!reply || !succeeded(reply)) throw new Error('The room server lets nobody in.');
  town.setRoomData(reply.res.distEntityStateDataList, reply.res.arrChannelRoleCountList);
  await town.initTownSceneView();
  return town;
}

function addTown(mainSceneNode: Node): GameMainScene {
  const camera = new Node('SceneCamera');
  camera.addComponent(Camera);
  mainSceneNode.parent!.addChild(camera, 0);
  return mainSceneNode.addComponent(GameMainScene);
}
