/** The ways from a battle back to the town. */
import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import type { PathFor } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../define/constant';
import { game } from '../../engine';

/** Neither the battle's music and fanfares nor its pause may follow the player. */
export function releaseBattle(): void {
  AudioMgr.instance().stopMusic();
  AudioMgr.instance().stopSound();
  game.resume();
}

/** Before its result, which also ends the automatic run. */
export function leaveBattle(mapId: number): void {
  battleServerData.autoRun = null;
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, mapId);
}

/** After its result, to the screen of the map's mode. */
export function endBattle(mapId: number): void {
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.END_BATTLE, mapId);
}

/** After its result, to one of the town's screens. */
export function endBattleFor(formPath: PathFor<[]>, tab?: number): void {
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.END_BATTLE, 0, formPath, [], tab);
}
