/*
 * Puts a battle scene straight into the canvas and remembers it as the one that is running.
 * Opening a battle first closes the previous one, so at most one is remembered at a time. Leaving
 * through the `ENTER_MAIN_SCENE` event runs the same `closeBattle` that callers can use directly.
 */
import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { battleServerData } from '../data/battleServerData';
import { SCENE_BATTLE_TYPE } from '../define';
import { FORM_EVENT, FormPath } from '../define/client';
import { game, isValid, Node } from '../engine';
import type { BattleForm } from '../form/battle/BattleForm';
import type { BattleMatchForm } from '../form/battle/BattleMatchForm';
import type { BattleBaseScene } from '../scene/battle/scenes/BattleBaseScene';
import type { BattleMatchScene } from '../scene/battle/scenes/BattleMatchScene';
import { BattleSingleScene } from '../scene/battle/scenes/BattleSingleScene';

/** Scenes with their whole HUD. A scene itself only knows the part that it tells something. */
export type WithHud<Scene> = { readonly hud: BattleForm } & Scene;
/**
 * The form can be null, so callers have to check it before use.
 */
export type MatchWithHud = { readonly battleMatchForm: BattleMatchForm | null } & BattleMatchScene;

let running: BattleBaseScene | null = null;

/** Opens a battle without the town. The battle has not started yet. After leaving it, the scene is empty. */
export async function openBattle<Scene extends BattleBaseScene = WithHud<BattleSingleScene>>(
  mapId: number,
  kind: new () => BattleBaseScene = BattleSingleScene,
  type = kind === BattleSingleScene ? SCENE_BATTLE_TYPE.SINGLE : SCENE_BATTLE_TYPE.TEAM,
): Promise<Scene> {
  closeBattle();
  const node = new Node('BattleSceneNode');
  node.setSize(1600, 720);
  const scene = node.addComponent(kind);
  game.root.child('Canvas')!.addChild(node, formMgr.gameUINode.index);
  // Remembered before the loading below, so that `closeBattle` can also remove a scene that is
  // still loading or has failed to load.
  running = scene;
  // Map and type are shared state, written before the scene is told its type and starts to load.
  battleServerData.battleCurrentMapId = mapId;
  battleServerData.battleType = type;
  EventListener.on(FORM_EVENT.ENTER_MAIN_SCENE, closeBattle, node);
  scene.updateSceneType(battleServerData.battleType);
  await scene.enterBattleScene(mapId);
  // The cast is not checked at run time: a caller that passes another `kind` has to name the
  // matching `Scene` type.
  return scene as Scene;
}

export function closeBattle(): void {
  const scene = running;
  // Cleared before the teardown, so that a second call finds nothing left to close.
  running = null;
  if (!scene) return;
  // Comes before the validity check, so that the listener is removed even if the scene was
  // destroyed elsewhere.
  EventListener.targetOff(scene.node);
  if (!isValid(scene)) return;
  formMgr.closeAllForm([FormPath.LOADING_SCENE]);
  scene.destroyLoadAssets();
  scene.node.destroy();
}
