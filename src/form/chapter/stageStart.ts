/** Starts battles that the player fights alone, and stages with their price in vitality. All screens use this. */
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID, SCENE_BATTLE_TYPE } from '../../define';
import { FORM_EVENT } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';

export const passVitality = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.PASS_VITALITY);

/** What the stage costs and how much vitality the player has, as "5/96". */
export const vitalityText = ({ costVitality }: MapInfo) => `${costVitality}/${passVitality()}`;

/** Whether the player has enough vitality for the stage. If not, he is told. */
export function checkVitality({ costVitality }: MapInfo): boolean {
  if (costVitality <= passVitality()) return true;
  void baseTips.openView('通关体力不足');
  return false;
}

export const tellLocked = ({ mapName }: MapInfo): Promise<void> =>
  baseTips.openView(`${mapName}未解锁,需要依次通关前面关卡`);

/** Asks the town (`GameMainScene`) to lead the player into the battle. What this costs is for the caller to check. */
export function fightAlone(mapId: number): void {
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, mapId);
}

/** False if the player doesn't have enough vitality for the stage. */
export function startStage(map: MapInfo): boolean {
  if (!checkVitality(map)) return false;
  fightAlone(map.mapId);
  return true;
}
