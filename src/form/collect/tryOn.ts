import type { ModelInfo } from '../../config/records/card';
import { EQUIP_POS_TYPE } from '../../define';
import type { BattlePlayerData } from '../../protocols/records';
import { EQUIPMENT_MAP_ID, initEquipData } from '../base/demonstration';
import type { Preview } from './CollectShelf';

const { MAIN_WEAPON, SUB_WEAPON, SUPER_WEAPON, WING } = EQUIP_POS_TYPE;
const WEAPONS: readonly number[] = [MAIN_WEAPON, SUB_WEAPON, SUPER_WEAPON];

/** A small battle in which the player wears `piece` with a beginner's outfit. `gems` are put into a weapon. */
export function tryOn(piece: ModelInfo, gems?: BattlePlayerData['distEquipGems'][string]): Preview['battle'] {
  const player = initEquipData(piece);
  if (WEAPONS.includes(piece.pos) || (piece.pos === WING && !gems)) player.distEquipGems[piece.modelID] = gems ?? [];
  return { mapId: EQUIPMENT_MAP_ID, player };
}
