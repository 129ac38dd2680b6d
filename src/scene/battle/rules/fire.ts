import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { MODEL_CAMP, MODEL_ID } from '../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';

// Fires appear for all players alike, but each client collects them by itself. So nothing here that handles fires on
// the field may roll `battle.random` or change any other model. A fire's attack is the amount that it pays.

/** Pixels above the map at which fires from the sky appear. */
const FALL_HEIGHT = 80;
/** Logic frames that such a fire falls. It would need 70 of them to come near the lowest lane, so it stops far above. */
const FALL_TIME = 20;
/** Logic frames in which a fire that was picked up flies to the counter. */
const PICKED_FLIGHT_TIME = 10;
/** Logic frames in which a fire that leaves by itself flies to the counter. */
const OWN_FLIGHT_TIME = 20;
const PICK_SOUND = '1002';

/** Drops a fire from the sky whenever the map's interval is over. */
export function updateAutoDropFire(battle: BattleBaseControl): void {
  if (battle.fireFirstFrame > 0) {
    battle.fireFirstFrame--;
    return;
  }
  if (battle.fireIntervalFrame <= 0 || --battle.fireIntervalFrame > 0) return;
  battle.fireIntervalFrame = battle.mapInfo?.fireIntervalFrame ?? 0;

  const { mapStartX, mapEndX, mapStartY, mapEndY } = battle.grid.battleMapData;
  const roll = 1000 * battle.random.battleRandom('updateAutoDropFire');
  const position = vector((roll % (mapEndX - mapStartX)) + mapStartX, mapEndY + FALL_HEIGHT);
  const card = analysesCardConfig.getBattleCardData(MODEL_ID.MODEL_FIRE, 0);
  const { SYSTEM } = MODEL_CAMP;
  const fire = battle.initEntityModel(MODEL_ID.MODEL_FIRE, position, MAP_COLUMN_BEFORE_LINE, 0, SYSTEM, card);
  if (!fire) return;
  battle.lists.delayAddEntityModel(fire);
  fire.setAttackValue(fire.battleData.hp);
  fire.setMoveData(vector(0, ((mapStartY + 160 - position.y) * FALL_TIME) / 70), vector(), FALL_TIME);
}

/** How much the heights to which fires hop vary, in pixels. */
const HOP_SPREAD = 10;

/** Lets a fire hop out of a model, to a random side. */
export function throwFire(
  battle: BattleBaseControl,
  source: EntityModel,
  fireID: string,
  value: number,
  { camp = source.modelCamp, spread = HOP_SPREAD } = {},
): void {
  const card = analysesCardConfig.getBattleCardData(fireID, 0);
  const point = vector(source.position.x, source.position.y);
  const fire = battle.initEntityModel(fireID, point, MAP_COLUMN_BEFORE_LINE, source.row, camp, card);
  if (!fire) return;
  battle.lists.delayAddEntityModel(fire);
  fire.setAttackValue(value);
  const x = (battle.random.battleRandom('throwFire') % 80) - 40;
  const y = (battle.random.battleRandom('throwFire') % spread) + 220;
  fire.setMoveData(vector(source.isChangeFace() ? -x : x, y), vector(0, -7.5), 8);
}

/** Sends the fires under a touch to the counter, and returns them. */
export function pickEntityFireModelByGrid(
  battle: BattleBaseControl,
  { x, y }: { x: number; y: number },
): EntityModel[] {
  const isUnder = ({ position, battleState }: EntityModel) =>
    !battleState.isDeleteDie &&
    position.x - 35 < x &&
    x <= position.x + 35 &&
    position.y - 10 < y &&
    y <= position.y + 60;
  const picked = battle.lists.arrFireModelList.filter(isUnder);
  for (const fire of picked) {
    fire.battleData.dieTime = PICKED_FLIGHT_TIME;
    fire.playSound(PICK_SOUND);
    if (!battle.arrFireFlyingModelList.includes(fire)) battle.arrFireFlyingModelList.push(fire);
  }
  return picked;
}

/** Sends a fire that lay too long to the counter. It starts with the next `onFlyFiresMove`. */
export function onFireAutoFly(battle: BattleBaseControl, fire: EntityModel): void {
  fire.battleData.dieTime = OWN_FLIGHT_TIME;
  battle.arrFireFlyingCacheModelList.push(fire);
}

/** Moves all flying fires by one step. Those that have arrived, or were removed on the way, leave the list. */
export function onFlyFiresMove(battle: BattleBaseControl): void {
  const { arrFireFlyingCacheModelList: waiting, lists } = battle;
  for (const fire of waiting) {
    const isLying = lists.removeEntityModel(lists.arrFireModelList, fire);
    if (isLying && !battle.arrFireFlyingModelList.includes(fire)) battle.arrFireFlyingModelList.push(fire);
  }
  waiting.length = 0;
  if (battle.arrFireFlyingModelList.length === 0) return;
  battle.arrFireFlyingModelList = battle.arrFireFlyingModelList.filter((fire) => fly(battle, fire));
}

function fly(battle: BattleBaseControl, fire: EntityModel): boolean {
  if (fire.battleState.isDeleteDie) return false;
  const { fireTargetPos: target } = battle;
  const { position, battleData } = fire;
  const rest = battleData.dieTime;
  if (rest <= 0) {
    battle.deleteEntityModel(fire);
    return false;
  }
  position.x += (target.x - position.x) / rest;
  position.y += (target.y - position.y) / rest;
  fire.posZ += (target.z - fire.posZ) / rest;
  battleData.dieTime--;
  return true;
}

/**
 * Pays the local player for a fire that leaves the field: in a team only half, since each got half when it appeared.
 */
export function creditFire(battle: BattleBaseControl, fire: EntityModel): void {
  const value = fire.getRealAttack();
  const isShared = battle.distBattlePlayerModels.size > 1;
  battle.getBattlePlayerModel(battle.currentUin)?.addFireValue(isShared ? Math.floor(value / 2) : value);
}
