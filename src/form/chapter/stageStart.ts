/** How every screen starts a stage that is played alone. */
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID, SCENE_BATTLE_TYPE } from '../../define';
import { FORM_EVENT } from '../../define/constant';
import { baseTips } from '../tips/BaseTips';

export const passVitality = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.PASS_VITALITY);

/** What the stage costs and what the player has, as "5/96". */
export const vitalityText = ({ costVitality }: MapInfo) => `${costVitality}/${passVitality()}`;

/** Whether the player can pay for the stage; he is told when he cannot. */
export function checkVitality({ costVitality }: MapInfo): boolean {
  const isShort = costVitality > passVitality();
  if (isShort) baseTips.openView('通关体力不足');
  return !isShort;
}

export const tellLocked = ({ mapName }: MapInfo) => baseTips.openView(`${mapName}未解锁,需要依次通关前面关卡`);

/** Asks the town for the battle; false when the vitality is short. */
export function startStage(map: MapInfo): boolean {
  if (!checkVitality(map)) return false;
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, map.mapId);
  return true;
}
