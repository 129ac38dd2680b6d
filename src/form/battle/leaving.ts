/** The ways from a battle back to the town. */
import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import type { PathFor } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../define/client';
import { game } from '../../engine';

/** Ends the battle's music, its sounds and its pause, which would otherwise go on in the town. */
export function releaseBattle(): void {
  AudioMgr.instance().stopMusic();
  AudioMgr.instance().stopSound();
  game.resume();
}

/** Leaves a battle that has no result yet, and ends the run of automatic battles. */
export function leaveBattle(mapId: number): void {
  battleServerData.autoRun = null;
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, mapId);
}

/** Leaves a battle after its result, for the screen of the map's game mode. */
export function endBattle(mapId: number): void {
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.END_BATTLE, mapId);
}

/** Leaves a battle after its result, for one of the town's screens. */
export function endBattleFor(formPath: PathFor<[]>): void {
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.END_BATTLE, 0, formPath);
}
