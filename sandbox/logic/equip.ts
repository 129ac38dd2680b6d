/** What a role does with its equipment: wearing, sockets and gems, taking apart, forging and refining. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesEquipConfig as config } from '../../src/config/analysesEquipConfig';
import { FORGING_SKILLS } from '../../src/config/forgingSkills';
import type { DecomposeInfo, EquipDetachGem, EquipFixedAttr, TrainEquipRule } from '../../src/config/records/equip';
import type { AwardPropInfo, CurrencyMap } from '../../src/config/records/prop';
import { MathUtil } from '../../src/core/mathUtil';
import {
  COST_TYPE,
  DIST_MAKE_EQUIP_ATTR_ID_LIST,
  EQUIP_POS_TYPE,
  EQUIP_TYPE,
  EQUIP_WEAR_STATUS,
  GAME_CODE,
  MAKE_EQUIP_STATUS,
  MAX_LIMIT,
} from '../../src/define';
import type { EquipData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { isCount } from './item';
import { skillValue } from './roleSkill';
import { countTasks } from './task';

const { SUCCESS, INVALID_PARAM, PROP_NOT_ENOUGH, EQUIP_NOT_EXIST, GEM_NOT_IN_ITEM } = GAME_CODE;
const { WEARING, UN_WEAR } = EQUIP_WEAR_STATUS;
/**
 * The place in this list is the `slotIndex` that requests and replies use.
 */
const SOCKETS = ['gem0', 'gem1', 'gem2'] as const;
/** What a socket holds in place of a gem's id. */
const [CLOSED, EMPTY] = [0, 1];
const [BOUND_CRYSTAL, CRYSTAL] = [0x12700010, 0x12700020];
/** How likely the attribute levels 1, 2 and 3 are, relative to each other. */
const LEVEL_WEIGHTS = [6, 3, 1];

const hex = (id: number) => MathUtil.dec2hex(id);
/**
 * An item without model info gets position -1.
 */
const posOf = ({ itemId }: EquipData) => analysesCardConfig.getModelInfoByID(hex(itemId))?.pos ?? -1;
const gemOf = (gemId: number) => config.getGemLevelByID(hex(gemId));

/** Takes a price from a table, which may write currencies as negative numbers: all of it, or nothing. */
function charge(player: Player, costs: CurrencyMap, props: readonly AwardPropInfo[], times = 1): GAME_CODE {
  // Amounts are made positive before they are multiplied: a cost of -200 taken 3 times is 600.
  // Currencies and props go into one call, so that neither is taken without the other.
  return player.payWith(
    Object.fromEntries(Object.entries(costs).map(([id, cost]) => [id, Math.abs(cost) * times])),
    props.map(({ propID, propCount }) => ({ propID, propCount: propCount * times })),
  );
}

const chargeRule = (player: Player, rule: TrainEquipRule, times = 1) =>
  charge(player, rule.distCostCurrency, rule.arrMaterialInfoList, times);

/**
 * For a payment of type PROP, `propID` and `count` say what is taken. Otherwise `type` is itself
 * the id of the currency, and `cost` the amount.
 */
const chargePayment = (player: Player, { type, propID, count, cost }: EquipDetachGem) =>
  type === COST_TYPE.PROP ? charge(player, {}, [{ propID, propCount: count }]) : charge(player, { [type]: cost }, []);

serve('logic/equip/WearEquip', ({ uniqueId, status }, player) => {
  const equip = player.equips.get(uniqueId);
  if (!equip) return EQUIP_NOT_EXIST;
  if (!(status in EQUIP_WEAR_STATUS)) return INVALID_PARAM;
  // The piece that was worn in that place is taken off.
  const earlier =
    status === WEARING ? player.wornEquips.filter((other) => other !== equip && posOf(other) === posOf(equip)) : [];
  // The piece itself is left out of `earlier`, so putting on what is already worn doesn't take it
  // off. Taking off leaves `earlier` empty. All changed pieces are then reported in a single
  // update.
  for (const other of earlier) other.status = UN_WEAR;
  equip.status = status;
  player.updateEquips([...earlier, equip]);
  return SUCCESS;
});

// ---------------------------------------------------------------- gems

function setSocket(player: Player, equip: EquipData, slotIndex: number, value: number) {
  // `slotIndex` must be 0, 1 or 2, which the `!` doesn't check. Callers find it with `indexOf` or
  // have already read a gem from that socket.
  equip[SOCKETS[slotIndex]!] = value;
  player.updateEquips([equip]);
  // This is the complete reply of some calls. Those that answer with a mere code take `.code` from
  // it.
  return { code: SUCCESS, uniqueId: equip.uniqueId, slotIndex };
}

const gemsIn = (equip: EquipData) => SOCKETS.map((socket) => equip[socket]);

serve('logic/equip/OpenEquipSlot', ({ uniqueId, id }, player) => {
  const equip = player.equips.get(uniqueId);
  if (!equip) return EQUIP_NOT_EXIST;
  // Sockets are opened from the first to the last: with contents 1, 0, 0 the next one is index 1.
  // The request can't choose the socket, only the way to pay for it, by `id`.
  const slot = gemsIn(equip).indexOf(CLOSED);
  const payment = config.getEquipOpenSlotByIndex(slot).find((one) => one.id === id);
  if (!payment) return INVALID_PARAM;
  // This relies on SUCCESS being falsy: a refused payment is returned as it is, and only a paid
  // one goes on to change the socket.
  return chargePayment(player, payment) || setSocket(player, equip, slot, EMPTY);
});

serve('logic/equip/InlayEquipGem', ({ uniqueId, gemId }, player) => {
  const equip = player.equips.get(uniqueId);
  const gem = gemOf(gemId);
  if (!equip) return EQUIP_NOT_EXIST;
  if (!gem || !config.getGunGemByEquipID(hex(equip.itemId)).includes(gem.baseGemID)) return GAME_CODE.GEM_INLAY_ERROR;
  // Base ids are compared, so a gem of the same base is refused even if its level differs.
  if (gemsIn(equip).some((other) => gemOf(other)?.baseGemID === gem.baseGemID)) return GAME_CODE.GEM_INLAY_SAME;
  const slot = gemsIn(equip).indexOf(EMPTY);
  if (slot < 0) return GAME_CODE.EQUIP_NOT_ENOUGH_SLOT;
  // The gem is taken only after every check has passed, since nothing below gives it back.
  if (!player.takeProp(gemId, 1)) return PROP_NOT_ENOUGH;
  countTasks(player, 'IsGemInlayCount', { gemID: hex(gemId), gemLevel: gem.level });
  return setSocket(player, equip, slot, gemId).code;
});

serve('logic/equip/DetachEquipGem', ({ uniqueId, slotIndex, id }, player) => {
  const equip = player.equips.get(uniqueId);
  if (!equip) return EQUIP_NOT_EXIST;
  // An index outside the three sockets reads as CLOSED, and so is refused below like a socket
  // without a gem.
  const gemId = gemsIn(equip)[slotIndex] ?? CLOSED;
  const payment = config.getEquipDetachGems().find((one) => one.id === id);
  if (gemId <= EMPTY) return GEM_NOT_IN_ITEM;
  const code = payment ? chargePayment(player, payment) : INVALID_PARAM;
  if (code !== SUCCESS) return code;
  // The gem goes back to the player only once the payment went through. Its socket becomes EMPTY
  // rather than CLOSED, so it needn't be opened again.
  player.changeProps(new Map([[gemId, 1]]));
  return setSocket(player, equip, slotIndex, EMPTY);
});

/** Bound crystals are used first, and ingots replace missing diamonds. */
function chargeUpgrade(player: Player, costs: CurrencyMap, crystals: number): GAME_CODE {
  const { INSURANCE, MONEY } = COST_TYPE;
  // With 5 crystals to pay and 3 bound ones in hand, 3 bound and 2 ordinary ones are charged.
  const bound = Math.min(crystals, player.propCount(BOUND_CRYSTAL));
  const diamonds = Math.min(costs[INSURANCE] ?? 0, player.value(INSURANCE));
  // Ingots cover their own cost and the part that diamonds can't. If 100 diamonds are asked and
  // the player has 60, he pays 60 diamonds and 40 ingots more.
  const ingots = (costs[MONEY] ?? 0) + (costs[INSURANCE] ?? 0) - diamonds;
  return charge(player, { ...costs, [INSURANCE]: diamonds, [MONEY]: ingots }, [
    { propID: hex(BOUND_CRYSTAL), propCount: bound },
    { propID: hex(CRYSTAL), propCount: crystals - bound },
  ]);
}

serve('logic/equip/UpgradeEquipGem', ({ uniqueId, gemId }, player) => {
  const equip = player.equips.get(uniqueId);
  if (!equip) return EQUIP_NOT_EXIST;
  const gem = gemOf(gemId);
  const slot = gemsIn(equip).indexOf(gemId);
  // Both checks are needed: an id of 0 or 1 would match a closed or an empty socket, though it is
  // no gem.
  if (!gem || slot < 0) return GEM_NOT_IN_ITEM;
  const next = config.getNextGemLevelByID(gem);
  // The record of the next level is found without its id, so the id is searched by comparing
  // records. This works only while the config returns the same object for the same id. No match
  // means that the gem can't rise further.
  const nextID = Object.keys(config.getGemLevels()).find((id) => config.getGemLevelByID(id) === next);
  const rule = config.getGemUpgradeByLevel(gem.level);
  if (!nextID || !rule) return GAME_CODE.EQUIP_GEM_IS_MAX_LEVEL;
  // Only the total of the rule's props counts here. `chargeUpgrade` decides how it is split
  // between the two kinds of crystal.
  const crystals = rule.arrUpgradeGemPropList.reduce((sum, { propCount }) => sum + propCount, 0);
  return (
    chargeUpgrade(player, rule.distCurrencyCost, crystals) ||
    setSocket(player, equip, slot, MathUtil.hex2int(nextID)).code
  );
});

// ---------------------------------------------------------------- taking apart

function refusalToDecompose(equip: EquipData | undefined): GAME_CODE {
  // It accepts a missing piece, so that the result of a lookup can be passed in directly.
  if (!equip) return EQUIP_NOT_EXIST;
  if (equip.status === WEARING) return GAME_CODE.EQUIP_HAS_WEAR;
  if (equip.expiredTime) return GAME_CODE.EQUIP_HAS_EXPIRED_TIME;
  return gemsIn(equip).some((gem) => gem > EMPTY) ? GAME_CODE.EQUIP_HAVE_INLAY_GEM : SUCCESS;
}

serve('logic/equip/DecomposeEquipGem', ({ arrUniqueIds, arrDecomposeGems }, player) => {
  const keys = [...arrUniqueIds, ...arrDecomposeGems.map(({ propsId }) => propsId)];
  // An id named twice is refused, because the same piece would otherwise be paid out twice.
  if (!keys.length || new Set(keys).size < keys.length) return INVALID_PARAM;
  // All pieces are checked before anything is charged or removed, so one refused piece stops the
  // whole request.
  const refusal = arrUniqueIds.map((id) => refusalToDecompose(player.equips.get(id))).find((code) => code !== SUCCESS);
  if (refusal) return refusal;
  const batch: [rule: DecomposeInfo | undefined, times: number][] = [];
  // The lookup can't fail here, since missing pieces were refused above. Each piece counts once, a
  // gem as often as the request says.
  for (const id of arrUniqueIds) batch.push([config.getEquipDecomposeByID(hex(player.equips.get(id)!.itemId)), 1]);
  for (const { propsId, propsCount } of arrDecomposeGems)
    batch.push([config.getGemDecomposeByLevel(gemOf(propsId)?.level ?? 0), propsCount]);

  const costs: CurrencyMap = {};
  // Costs of the same currency are added up, so that they are charged as one sum: two pieces at 50
  // and three gems at 20 make 160. A missing rule or an invalid count ends the request while
  // nothing has been taken yet.
  for (const [rule, times] of batch) {
    if (!rule || !isCount(times)) return INVALID_PARAM;
    costs[rule.type] = (costs[rule.type] ?? 0) + rule.cost * times;
  }
  // The gems are part of the price, so they and the fees are taken together or not at all.
  const code = charge(
    player,
    costs,
    arrDecomposeGems.map(({ propsId, propsCount }) => ({ propID: hex(propsId), propCount: propsCount })),
  );
  if (code !== SUCCESS) return code;
  if (arrUniqueIds.length) player.updateEquips([], arrUniqueIds);
  // The rules were collected before the pieces were removed, so the awards no longer depend on
  // `player.equips`. The loop above has already refused missing rules.
  for (const [rule, times] of batch) player.award(rule!.arrDecomposeProps, times);
  return SUCCESS;
});

// ---------------------------------------------------------------- forging and refining

const attrIdsOf = (equip: EquipData) => DIST_MAKE_EQUIP_ATTR_ID_LIST[posOf(equip)]?.arrEquipAttrIdList ?? [];

/**
 * It changes the piece in place and returns the same object. Slots without an attribute are set to
 * 0, so that nothing of an earlier roll remains.
 */
function setAttrs(equip: EquipData, attrs: readonly EquipFixedAttr[]): EquipData {
  for (const slot of [1, 2, 3] as const) {
    equip[`attrId${slot}`] = attrs[slot - 1]?.attrId ?? 0;
    equip[`attrValue${slot}`] = attrs[slot - 1]?.attrLevel ?? 0;
  }
  return equip;
}

function roll(equip: EquipData, kept: readonly EquipFixedAttr[] = []): EquipData {
  // Kept attributes are left out of the draw, so that none can appear twice. They fill the first
  // slots, so a single one kept from slot 3 moves to slot 1.
  const free = attrIdsOf(equip).filter((id) => !kept.some(({ attrId }) => attrId === id));
  const drawn = config.getRandomUniqueAttrId(free, MAX_LIMIT.MAX_MAKE_EQUIP_ATTR_COUNT - kept.length);
  return setAttrs(equip, [
    ...kept,
    ...drawn.map((attrId) => ({ attrId, attrLevel: config.getRandomAttrIdLevel(LEVEL_WEIGHTS) })),
  ]);
}

/** Equipment that isn't worn gets attributes, so that there is something to keep when refining. */
onSeed((player) => {
  for (const equip of player.equips.values()) {
    // Worn pieces and those that have no refining rule stay as they are.
    if (equip.status === WEARING || !config.getTrainEquipRuleInfoByID(hex(equip.itemId))) continue;
    setAttrs(
      equip,
      attrIdsOf(equip).map((attrId, i) => ({ attrId, attrLevel: i + 1 })),
    );
  }
});

/** The kind of equipment that tasks ask for, by the piece's position. */
const KINDS: Partial<Record<number, EQUIP_TYPE>> = {
  [EQUIP_POS_TYPE.MAIN_WEAPON]: EQUIP_TYPE.WEAPON,
  [EQUIP_POS_TYPE.SUB_WEAPON]: EQUIP_TYPE.WEAPON,
  [EQUIP_POS_TYPE.SUPER_WEAPON]: EQUIP_TYPE.WEAPON,
  [EQUIP_POS_TYPE.COSTUME]: EQUIP_TYPE.COSTUME,
};

serve('logic/equip/MakeEquip', ({ equipID }, player) => {
  const rule = config.getMakeEquipRuleInfoByID(hex(equipID));
  const code = rule ? chargeRule(player, rule) : EQUIP_NOT_EXIST;
  // Materials are paid before the chance is drawn, so a failed attempt costs as much as a
  // successful one.
  if (!rule || code !== SUCCESS) return code;
  const skill = FORGING_SKILLS[rule.pos];
  // The skill adds percentage points: a probability of 40 and a skill value of 5 succeed in 45 of
  // 100 cases. From 100 on it can't fail, as the random number stays below 1.
  const isMade = Math.random() * 100 < rule.probability + (skill ? skillValue(player, skill) : 0);
  if (isMade) player.updateEquips([roll(player.newEquip(equipID))]);
  const status = isMade ? MAKE_EQUIP_STATUS.SUCCESS : MAKE_EQUIP_STATUS.FAILED;
  // Failed attempts are reported too, with their status. Each attempt is reported by item, by kind
  // and by position, and positions missing from `KINDS` count as ALL.
  countTasks(player, 'IsMakeEquipIDCount', { equipID: hex(equipID), status });
  countTasks(player, 'IsMakeEquipTypeCount', { equipType: KINDS[rule.pos] ?? EQUIP_TYPE.ALL, status });
  countTasks(player, 'IsMakeEquipPosCount', { equipPosType: rule.pos, status });
  return isMade ? SUCCESS : GAME_CODE.EQUIP_MAKE_FAILED;
});

serve('logic/equip/TrainEquipAttr', ({ uniqueId, arrFixedAttrIdList }, player) => {
  const equip = player.equips.get(uniqueId);
  const rule = equip && config.getTrainEquipRuleInfoByID(hex(equip.itemId));
  if (!equip || !rule) return EQUIP_NOT_EXIST;
  // The request only names attributes. Their levels come from the piece itself, and empty slots,
  // whose id is 0, can't be kept.
  const kept = config
    .getEquipAttrValueList(equip)
    .filter(({ attrId }) => attrId && arrFixedAttrIdList.includes(attrId));
  // The lengths differ if an id isn't on the piece, or if the request repeats one: naming 7 twice
  // finds it once.
  if (kept.length !== arrFixedAttrIdList.length) return GAME_CODE.EQUIP_ATTR_NOT_EXIST;
  // At least one attribute must be left to draw, or the player would pay for no change.
  if (kept.length >= MAX_LIMIT.MAX_MAKE_EQUIP_ATTR_COUNT) return INVALID_PARAM;
  // Each kept attribute adds the full price once more: keeping none costs it once, keeping two
  // costs it three times.
  const code = chargeRule(player, rule, kept.length + 1);
  if (code === SUCCESS) player.updateEquips([roll(equip, kept)]);
  return code;
});
