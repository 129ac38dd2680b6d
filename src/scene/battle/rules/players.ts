import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { EQUIP_ATTR_TYPE, EQUIP_POS_TYPE, MAP_HASH_LAYER, MAP_TYPE, PLAYER_BASE_EQUIP_ID } from '../../../define';
import type { BattleCardData, BattlePlayerData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { BattlePlayerModel } from '../model/BattlePlayerModel';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import { BATTLE_MODEL_ORDER, type GridCell } from '../world/Ground';
import { sortedByNumber } from '../world/sortedByNumber';
import { standingPoint } from './cards';
import { isAvatarEntry } from './layout';
import { cardAtStar } from './mapCards';
import { cellAt } from './placement';

// The players' avatars, and what they wear.

/** Super weapons stand left of the map; in pixels from its left edge. */
const SUPER_WEAPON_X = -60;
const HAND_HELD: (number | undefined)[] = [EQUIP_POS_TYPE.MAIN_WEAPON, EQUIP_POS_TYPE.WING, EQUIP_POS_TYPE.SUB_WEAPON];

const posOf = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)?.pos;
export const attrOf = ({ distBattleAttrs }: BattlePlayerData, type: EQUIP_ATTR_TYPE) => distBattleAttrs[type] ?? 0;

/** The player's costume, or the simplest one if the tables lack it: without any he would have no avatar and no fire. */
export const costumeOf = ({ costumeEquipID }: BattlePlayerData) =>
  analysesCardConfig.getModelData(costumeEquipID) ? costumeEquipID : PLAYER_BASE_EQUIP_ID.BOY;

/** Places the avatars in column 0, from the middle lane outwards. All battles start with the same dice. */
export function initBattlePlayerList(battle: BattleBaseControl): void {
  battle.random.setRandomSeed(0);
  const players = sortedByNumber(battle.distBattlePlayerDatas).filter((data) =>
    analysesCardConfig.getModelData(costumeOf(data)),
  );
  const middle = Math.floor(battle.grid.mapRowCount / 2);
  players.forEach((data, index) => {
    const offset = Math.ceil(index / 2);
    const row = index % 2 === 1 ? middle - offset : middle + offset;
    addAvatar(battle, data, firstCell(battle, row));
  });
}

/**
 * An avatar's cell in column 0. If a card of the player's saved field stands there, the avatar would remove it: he then
 * begins where he stood last.
 */
function firstCell(battle: BattleBaseControl, row: number): GridCell {
  const { grid, hash, arrBattleGridDataList } = battle;
  const last = arrBattleGridDataList.find((entry) => isAvatarEntry(battle, entry));
  const isTaken = hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 0, row) !== null;
  return isTaken && last && grid.isInside(last.column, last.row) ? last : { column: 0, row };
}

/** The player's card for something that he wears. A copy, because gems change it. */
function ownCard(battle: BattleBaseControl, uin: number, modelID: string): BattleCardData | null {
  const card = battle.getBattleCardDataByID(uin, modelID);
  return card && { ...card };
}

function addAvatar(battle: BattleBaseControl, data: BattlePlayerData, { column, row }: GridCell): void {
  const { uin } = data;
  const costume = costumeOf(data);
  const position = battle.grid.getMapFixedPosition(column, row);
  const card = ownCard(battle, uin, costume);
  const avatar = battle.initPlayerEntityModel(costume, position, column, row, card)!;
  avatar.initBattlePlayerData(data);
  avatar.initFireValue(battle.surplusFireValue);
  avatar.onAttackAddValue(attrOf(data, EQUIP_ATTR_TYPE.ATTACK));
  avatar.initHp(attrOf(data, EQUIP_ATTR_TYPE.HP));
  applyOwnBonuses(battle, avatar, data);

  const isOnField = battle.mapInfo?.mapType !== MAP_TYPE.FUSION;
  for (const [equipID, gems] of Object.entries(data.distEquipGems)) {
    avatar.addBattleGemModel(equipID, gems);
    const pos = posOf(equipID);
    if (pos === EQUIP_POS_TYPE.SUPER_WEAPON) addSuperWeapon(battle, avatar, equipID, isOnField);
    else if (HAND_HELD.includes(pos)) bindWeapon(battle, avatar, equipID, weaponCard(battle, data, equipID));
  }

  battle.distBattlePlayerModels.set(uin, avatar);
  if (isOnField) {
    battle.setMapGridModelHash(avatar, column, row);
    battle.lists.delayAddEntityModel(avatar);
  }
  const baseScore = 30 * attrOf(data, EQUIP_ATTR_TYPE.ATTACK) + attrOf(data, EQUIP_ATTR_TYPE.HP);
  battle.battleGameOverData.arrBattleScoreDataList.push({ uin, baseScore, battleScore: 0, cardCount: 0 });
}

/** Applies the attributes of a player that only his own client uses. */
export function applyOwnBonuses(battle: BattleBaseControl, avatar: BattlePlayerModel, data: BattlePlayerData): void {
  if (data.uin !== battle.currentUin) return;
  battle.fireCollectTime = data.distBattleAttrs[EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME] ?? battle.fireCollectTime;
  battle.drops.dropAddPer += attrOf(data, EQUIP_ATTR_TYPE.DROP);
  avatar.addFireValue(attrOf(data, EQUIP_ATTR_TYPE.FIRE));
}

/** The card of a weapon. The main weapon gets the player's whole attack. */
function weaponCard(battle: BattleBaseControl, data: BattlePlayerData, equipID: string): BattleCardData | null {
  const card = ownCard(battle, data.uin, equipID);
  const attack = data.distBattleAttrs[EQUIP_ATTR_TYPE.ATTACK];
  if (card && attack !== undefined && posOf(equipID) === EQUIP_POS_TYPE.MAIN_WEAPON) card.defaultAttack1 = attack;
  return card;
}

/**
 * The card of a weapon that was found in the battle. A main weapon keeps its own attack or gets the player's, whichever
 * is higher. The random attributes of the weapon that it replaces, such as seeing hidden mice, go over to it.
 */
function foundWeaponCard(data: BattlePlayerData, equipID: string, worn?: EntityModel): BattleCardData | null {
  const card = cardAtStar(equipID, 0);
  if (card && worn?.battleCardData) card.distRandAttrs = worn.battleCardData.distRandAttrs;
  if (card && posOf(equipID) === EQUIP_POS_TYPE.MAIN_WEAPON)
    card.defaultAttack1 = Math.max(card.defaultAttack1, attrOf(data, EQUIP_ATTR_TYPE.ATTACK));
  return card;
}

function addSuperWeapon(
  battle: BattleBaseControl,
  avatar: BattlePlayerModel,
  equipID: string,
  isOnField: boolean,
): void {
  const { battleMapData } = battle.grid;
  battleMapData.homeGunCount++;
  const position = vector(battleMapData.mapStartX + SUPER_WEAPON_X, avatar.position.y);
  const card = ownCard(battle, avatar.battlePlayerData!.uin, equipID);
  const weapon = battle.initEntityModel(equipID, position, 0, avatar.row, avatar.modelCamp, card);
  if (!weapon) return;
  // The super weapon stands beside the map: its cell belongs to the avatar.
  if (!battle.isShared) weapon.mapHashValue = MAP_HASH_LAYER.LAYER_NULL;
  avatar.supperWeaponEntityModel = weapon;
  if (isOnField) battle.lists.delayAddEntityModel(weapon);
}

/** Gives an avatar a weapon. The weapon joins none of the battle's lists, but acts together with the avatar. */
export function bindWeapon(
  battle: BattleBaseControl,
  avatar: BattlePlayerModel,
  equipID: string,
  card: BattleCardData | null,
): EntityModel | null {
  const { position, column, row, modelCamp } = avatar;
  const weapon = battle.initEntityModel(equipID, position, column, row, modelCamp, card);
  if (!weapon) return null;
  weapon.mainEntityModel = avatar;
  avatar.arrBindEntityModelList.push(weapon);
  return weapon;
}

/** Puts on equipment that was found in the battle. The new piece gets the gems of the piece that it replaces. */
export function updateBattlePlayerEquip(
  battle: BattleBaseControl,
  uin: number,
  { modelID }: { modelID: string },
): void {
  const avatar = battle.getBattlePlayerModel(uin);
  const modelData = analysesCardConfig.getModelData(modelID);
  if (!avatar || !modelData) return;
  const data = avatar.battlePlayerData!;
  const pos = posOf(modelID);
  if (pos === EQUIP_POS_TYPE.COSTUME) {
    avatar.moveGems(avatar.modelData.modelID, modelID);
    avatar.initModelData(modelData, avatar.position, false);
    avatar.onAttackAddValue(attrOf(data, EQUIP_ATTR_TYPE.ATTACK));
    avatar.initHp(attrOf(data, EQUIP_ATTR_TYPE.HP));
    return;
  }
  const parts = avatar.arrBindEntityModelList;
  const worn = parts.find((weapon) => posOf(weapon.modelData.modelID) === pos);
  if (!HAND_HELD.includes(pos)) return;
  if (!bindWeapon(battle, avatar, modelID, foundWeaponCard(data, modelID, worn)) || !worn) return;
  parts.splice(parts.indexOf(worn), 1);
  avatar.moveGems(worn.modelData.modelID, modelID);
}

/** Moves an avatar to the cell, or onto the platform, at a point. */
export function moveBattlePlayerModel(battle: BattleBaseControl, uin: number, x: number, y: number): void {
  const avatar = battle.getBattlePlayerModel(uin);
  if (!avatar) return;
  const cell = cellAt(battle, x, y);
  avatar.moveGridId = battle.grid.getMapMoveGridByPos(x, y)?.id ?? null;
  battle.hash.clearMapGridModelHash(avatar, avatar.column, avatar.row);
  battle.setMapGridModelHash(avatar, cell.column, cell.row);
  avatar.movePlayerPosition(standingPoint(battle, cell, x, y), cell.column, cell.row);
  avatar.order = BATTLE_MODEL_ORDER(cell.row, cell.column, avatar.modelData.layer);
  avatar.updateAttackCollisionCube();
  avatar.updateDefenseCollisionCube();
}

/** A team member left: his avatar dies, or never appears if the battle has not begun. */
export function battlePlayerLeave(battle: BattleBaseControl, uin: number): void {
  const avatar = battle.getBattlePlayerModel(uin);
  if (avatar) avatar.battleData.hp = 0;
  else battle.distBattlePlayerDatas.delete(uin);
}
