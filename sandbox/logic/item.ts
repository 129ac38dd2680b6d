/** Gifts and chests, props in use, and what a role starts with. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import type { ChestInfo, GiftContent } from '../../src/config/records/prop';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import {
  COST_TYPE,
  DATA_TYPE,
  DIST_GRID_PROP,
  DIST_MONTH_CARD_LEVEL,
  DIST_PRIVILEGE_PROP,
  EQUIP_WEAR_STATUS,
  GAME_CODE,
  GAME_PROP_ID,
  GIFT_OPERATOR,
  GRID_TYPE,
  MODEL_TYPE,
  PLAYER_BASE_EQUIP_ID,
  ROLE_GANDER_TYPE,
} from '../../src/define';
import type { AwardData, AwardItemData, RolePrivilegeData } from '../../src/protocols/records';
import { drawOne } from '../chance';
import { kept } from '../kept';
import { counterOf, type Player } from '../Player';
import { onLogin, onSeed, serve } from '../serve';
import { countTasks } from './task';

const { SUCCESS, INVALID_PARAM, PROP_NOT_EXIST, PROP_NOT_ENOUGH } = GAME_CODE;
const MAX_OPEN_COUNT = 9999;
/** Currencies that open a chest in place of a key. The player then chooses its content. */
export const CHEST_CURRENCIES: readonly number[] = [COST_TYPE.COIN, COST_TYPE.MONEY, COST_TYPE.INSURANCE];

const SLOT_FIELDS: Partial<Record<number, keyof AwardData>> = {
  [GRID_TYPE.CARD]: 'cardGridCount',
  [GRID_TYPE.EQUIPMENT]: 'equipmentGridCount',
  [GRID_TYPE.MATERIAL]: 'materialGridCount',
  [GRID_TYPE.PROP]: 'propsGridCount',
  [GRID_TYPE.BATTLE]: 'battleGridCount',
};

/** How many of every prop a demo role starts with. */
const FIRST_PROPS = { demo: 20, demo2: 5 };
/**
 * The gems in a new role's weapon, so that it has skills to use in battles: the lowest ones of CAT, UP_STAR and
 * FIRE_BULLET in `GUN_SKILL`.
 */
const FIRST_GEMS = {
  demo: { gem0: 0x1480a011, gem1: 0x1480e011, gem2: 0x1480f011 },
  demo2: { gem0: 0x1480f011 },
  fresh: {},
};

/** Whether a prop can lie in the bag: no currency, no kind of gem, no talent, and no gift that opens by itself. */
const liesInTheBag = (propID: string) =>
  !counterOf(propID) &&
  !analysesEquipConfig.getGunGemByBaseID(propID) &&
  !analysesCardConfig.getRandAttrByID(propID) &&
  propID !== GAME_PROP_ID.BUY_COIN &&
  propID !== GAME_PROP_ID.BUY_INSURANCE &&
  analysesPropConfig.getGiftInfoByID(propID)?.operator !== GIFT_OPERATOR.AUTO_OPEN;

onSeed((player, kind) => {
  const hangUp = (modelID: string, status: EQUIP_WEAR_STATUS) => {
    const equip = player.newEquip(MathUtil.hex2int(modelID), status);
    if (modelID === MAIN_WEAPON) Object.assign(equip, FIRST_GEMS[kind]);
    player.equips.set(equip.uniqueId, equip);
  };
  const { BOY, GIRL, MAIN_WEAPON } = PLAYER_BASE_EQUIP_ID;
  const worn = [player.role.sirdarId === ROLE_GANDER_TYPE.BOY ? BOY : GIRL, MAIN_WEAPON];
  for (const modelID of worn) hangUp(modelID, EQUIP_WEAR_STATUS.WEARING);
  if (kind === 'fresh') return;
  for (const { modelID, modelType } of Object.values(analysesCardConfig.getModelInfos())) {
    if (modelType === MODEL_TYPE.EQUIP && !worn.includes(modelID)) hangUp(modelID, EQUIP_WEAR_STATUS.UN_WEAR);
  }
  const props = Object.keys(analysesPropConfig.getPropInfos()).filter(liesInTheBag);
  for (const id of props) player.props.set(MathUtil.hex2int(id), FIRST_PROPS[kind]);
});

onLogin((player) => {
  const { uin } = player;
  player.push('logic/notify/NotifyPropDataList', {
    arrPropDataList: [...player.props].map(([propsId, propsCount]) => ({ uin, propsId, propsCount })),
  });
  player.push('logic/notify/NotifyEquipDataList', { arrEquipDataList: [...player.equips.values()] });
  player.push('logic/notify/NotifyAwardData', { awardData: player.slots });
});

export const isCount = (count: number, most = Number.MAX_SAFE_INTEGER) =>
  Number.isInteger(count) && count >= 1 && count <= most;

/** Adds up each currency, so that twenty purses are shown as one sum of coins. */
function addUpCurrencies(items: AwardItemData[]): AwardItemData[] {
  const heaps = new Map<number | undefined, AwardItemData>();
  return items.filter((item) => {
    if (item.dataType !== DATA_TYPE.ROLE) return true;
    const heap = heaps.get(item.baseId);
    if (heap) heap.value! += item.value!;
    else heaps.set(item.baseId, item);
    return !heap;
  });
}

function give(player: Player, items: AwardItemData[]) {
  const arrGiftDataList = addUpCurrencies(items);
  player.receive(arrGiftDataList);
  return { code: SUCCESS, arrGiftDataList };
}

/** Counts for tasks what a player uses from the bag, be it a gift, a chest or any other prop. */
export function countUse(player: Player, propsId: number, useCount = 1): void {
  const { propType = 0, subType = 0 } = analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId)) ?? {};
  countTasks(player, 'IsUsePropTypeCount', { propType, subType }, useCount);
}

serve('logic/prop/OpenGift', ({ giftId, useCount }, player) => {
  const gift = analysesPropConfig.getGiftInfoByID(MathUtil.dec2hex(giftId));
  if (!gift) return PROP_NOT_EXIST;
  if (!isCount(useCount, MAX_OPEN_COUNT)) return INVALID_PARAM;
  if (!player.takeProp(giftId, useCount)) return PROP_NOT_ENOUGH;
  countUse(player, giftId, useCount);
  return give(player, analysesPropConfig.dealGiftData(player.uin, gift, useCount, player.world.now()));
});

serve('logic/prop/OpenChest', ({ chestId, useCount }, player) => {
  const chest = analysesPropConfig.getChestInfoByID(MathUtil.dec2hex(chestId));
  if (!chest?.arrGiftContentList.length) return PROP_NOT_EXIST;
  if (!isCount(useCount, MAX_OPEN_COUNT)) return INVALID_PARAM;
  const keyId = chest.keyPropsID ? MathUtil.hex2int(chest.keyPropsID) : 0;
  if (CHEST_CURRENCIES.includes(keyId)) return INVALID_PARAM;
  const keys = keyId ? Math.abs(chest.keyPropsCount) * useCount : 0;
  if (player.propCount(keyId) < keys || !player.takeProp(chestId, useCount)) return PROP_NOT_ENOUGH;
  player.takeProp(keyId, keys);
  countUse(player, chestId, useCount);
  const drawn = Array.from({ length: useCount * Math.max(1, chest.digCount) }, () => draw(chest.arrGiftContentList));
  return giveFromChest(player, chest, drawn);
});

export function giveFromChest(player: Player, { chestID, chestName }: ChestInfo, arrGiftContentList: GiftContent[]) {
  const gift = { giftID: chestID, giftName: chestName, operator: 0, arrGiftContentList };
  return give(player, analysesPropConfig.dealGiftData(player.uin, gift, 1, player.world.now()));
}

const draw = (contents: GiftContent[]) => drawOne(contents, ({ probability = 0 }) => probability);

/** The player's privileges by kind and value: two of one kind with different values run side by side. */
export const privileges = kept('privileges', (): Record<string, RolePrivilegeData> => ({}));

export function grantPrivilege(player: Player, granted: RolePrivilegeData, count = 1): void {
  const { privilegeType, privilegeTime, value } = granted;
  const key = `${privilegeType}:${value}`;
  const begin = Math.max(player.world.now(), privileges(player)[key]?.privilegeTime ?? 0);
  const rolePrivilegeData = { privilegeType, value, privilegeTime: begin + privilegeTime * count };
  privileges(player)[key] = rolePrivilegeData;
  player.push('logic/notify/NotifyRolePrivilegeData', { rolePrivilegeData });
}

/** The values of the player's running privileges of that kind, lowest first. */
export const privilegeValues = (player: Player, kind: number): number[] =>
  Object.values(privileges(player))
    .filter(({ privilegeType, privilegeTime }) => privilegeType === kind && privilegeTime >= player.world.now())
    .map(({ value }) => value)
    .sort((a, b) => a - b);

/** Gives the player what a used prop brings. False for a prop that can't be used. */
function use(player: Player, propID: string, count: number): boolean {
  const currency = counterOf(propID);
  const slot = DIST_GRID_PROP[propID];
  const privilege = DIST_PRIVILEGE_PROP[propID];
  const monthCard = Object.values(DIST_MONTH_CARD_LEVEL).find((card) => card.propID === propID);

  if (currency) player.changeValues({ [currency]: count });
  else if (monthCard) {
    const { baseId, dayCount } = monthCard;
    player.setValues({ [baseId]: Math.max(player.world.now(), player.value(baseId)) + dayCount * DAY * count });
  } else if (slot && SLOT_FIELDS[slot.gridType]) {
    player.slots[SLOT_FIELDS[slot.gridType]!] += slot.addCount * count;
    player.push('logic/notify/NotifyUpdateAwardData', { awardData: player.slots });
  } else if (privilege) grantPrivilege(player, privilege, count);
  else return false;
  return true;
}

/** Whether using so many of a prop would give a bag more slots than it can have. */
function overflows(player: Player, propID: string, count: number): boolean {
  const slot = DIST_GRID_PROP[propID];
  const field = slot && SLOT_FIELDS[slot.gridType];
  return field !== undefined && slot!.initCount + player.slots[field] + slot!.addCount * count > slot!.maxCount;
}

serve('logic/prop/RequestUsePropData', ({ propsId, useCount }, player) => {
  if (!isCount(useCount, MAX_OPEN_COUNT)) return INVALID_PARAM;
  if (player.propCount(propsId) < useCount) return PROP_NOT_ENOUGH;
  if (overflows(player, MathUtil.dec2hex(propsId), useCount)) return GAME_CODE.GRID_OVER_FLOW;
  if (!use(player, MathUtil.dec2hex(propsId), useCount)) return PROP_NOT_EXIST;
  player.takeProp(propsId, useCount);
  countUse(player, propsId, useCount);
  return SUCCESS;
});

serve('logic/role/GetRolePrivilegeDataList', (_request, player) => ({
  code: SUCCESS,
  arrRolePrivilegeDataList: Object.values(privileges(player)),
}));
