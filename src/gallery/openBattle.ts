import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { battleServerData } from '../data/battleServerData';
import { SCENE_BATTLE_TYPE } from '../define';
import { FORM_EVENT, FormPath } from '../define/client';
import { game, isValid, Node } from '../engine';
import type { BattleBaseScene } from '../scene/battle/scenes/BattleBaseScene';
import { BattleSingleScene } from '../scene/battle/scenes/BattleSingleScene';

let running: BattleBaseScene | null = null;

/** Opens a battle without the town. The battle has not started yet. After leaving it, the scene is empty. */
export async function openBattle<Scene extends BattleBaseScene = BattleSingleScene>(
  mapId: number,
  kind: new () => BattleBaseScene = BattleSingleScene,
  type = kind === BattleSingleScene ? SCENE_BATTLE_TYPE.SINGLE : SCENE_BATTLE_TYPE.TEAM,
): Promise<Scene> {
  closeBattle();
  const node = new Node('BattleSceneNode');
  node.setSize(1600, 720);
  const scene = node.addComponent(kind);
  game.root.child('Canvas')!.addChild(node, formMgr.gameUINode.index);
  running = scene;
  battleServerData.battleCurrentMapId = mapId;
  battleServerData.battleType = type;
  EventListener.on(FORM_EVENT.ENTER_MAIN_SCENE, closeBattle, node);
  scene.updateSceneType(battleServerData.battleType);
  await scene.enterBattleScene(mapId);
  return scene as Scene;
}

export function closeBattle(): void {
  const scene = running;
  running = null;
  if (!scene) return;
  EventListener.targetOff(scene.node);
  if (!isValid(scene)) return;
  formMgr.closeAllForm([FormPath.LOADING_SCENE]);
  scene.destroyLoadAssets();
  scene.node.destroy();
}
