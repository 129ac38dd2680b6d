/** Selling props, exchanging things for others, and chests that are opened for currencies. */
import { isDeepStrictEqual } from 'node:util';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { EQUIP_WEAR_STATUS, GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { serve } from '../serve';
import { CHEST_CURRENCIES, countUse, giveFromChest, isCount } from './item';

const { SUCCESS, INVALID_PARAM, CONFIG_NOT_EXIST, PROP_NOT_EXIST, PROP_NOT_ENOUGH, PROP_CANT_SELL } = GAME_CODE;
/** What an open socket holds in place of a gem's id. A closed one holds 0. */
const EMPTY_SOCKET = 1;

serve('logic/prop/RequestSellPropData', ({ propsId, sellCount }, player) => {
  const info = analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId));
  if (!info) return PROP_NOT_EXIST;
  // A prop whose price is missing or 0 can't be sold.
  if (!info.sellCount) return PROP_CANT_SELL;
  if (!isCount(sellCount)) return INVALID_PARAM;
  // This is the last step that can refuse, so what is paid out below has been paid for.
  if (!player.takeProp(propsId, sellCount)) return PROP_NOT_ENOUGH;
  const total = info.sellCount * sellCount;
  // With a `sellId` the price is paid in that prop, otherwise in coins. Three pieces at 20 bring
  // 60 of either. The reply names what was given, in a different field for each case.
  if (info.sellId) return { code: SUCCESS, arrBasePropList: player.award([{ propID: info.sellId, propCount: total }]) };
  const distRoleBaseValues = { [ROLE_BASE_ID.COIN]: total };
  player.changeValues(distRoleBaseValues);
  return { code: SUCCESS, arrBasePropList: [], distRoleBaseValues };
});

serve('logic/prop/RequestExchangePropData', ({ propsId, exchangeCount }, player) => {
  const exchange = analysesPropConfig.getMaterialExchangeByID(MathUtil.dec2hex(propsId));
  if (!exchange) return CONFIG_NOT_EXIST;
  // The table sets the highest count for one request.
  if (!isCount(exchangeCount, exchange.maxCount)) return INVALID_PARAM;
  // The sign in the table is ignored: a cost of -5 for 3 exchanges takes 15.
  const cost = Math.abs(exchange.costCount) * exchangeCount;
  if (!player.takeProp(MathUtil.hex2int(exchange.costPropID), cost)) return PROP_NOT_ENOUGH;
  return { code: SUCCESS, arrBasePropList: player.award([{ propID: exchange.propID, propCount: exchangeCount }]) };
});

serve('logic/equip/RequestExchangeEquipData', ({ uniqueId }, player) => {
  const equip = player.equips.get(uniqueId);
  if (!equip) return GAME_CODE.EQUIP_NOT_EXIST;
  if (equip.status === EQUIP_WEAR_STATUS.WEARING) return GAME_CODE.EQUIP_HAS_WEAR;
  const exchange = analysesEquipConfig.getEquipExchangesById(MathUtil.dec2hex(equip.itemId));
  if (!exchange) return CONFIG_NOT_EXIST;
  // Gems in the piece are handed back with the award, one of each socket's gem. Values of 0 and 1
  // mark sockets without a gem and are left out.
  const gems = [equip.gem0, equip.gem1, equip.gem2]
    .filter((socket) => socket > EMPTY_SOCKET)
    .map((gem) => ({ propID: MathUtil.dec2hex(gem), propCount: 1 }));
  // The piece is removed once its exchange is known to exist and its gems are listed.
  player.updateEquips([], [uniqueId]);
  return { code: SUCCESS, arrBasePropList: player.award([exchange, ...gems]) };
});

serve('logic/prop/OpenSelectChest', ({ chestId, giftDataInfo }, player) => {
  const chest = analysesPropConfig.getChestInfoByID(MathUtil.dec2hex(chestId));
  const currency = MathUtil.hex2int(chest?.keyPropsID ?? '');
  // Only chests whose key is one of these currencies are opened here.
  if (!chest || !CHEST_CURRENCIES.includes(currency)) return CONFIG_NOT_EXIST;
  // The request is only compared with the table's entries, so that nobody gets a content of his own making.
  const content = chest.arrGiftContentList.find((one) => isDeepStrictEqual(one, giftDataInfo));
  if (!content) return INVALID_PARAM;
  // The chest is looked for before the payment, so that nobody pays without having one. That is
  // why the result of `takeProp` below needs no check.
  if (player.propCount(chestId) < 1) return PROP_NOT_ENOUGH;
  const paid = player.pay({ [currency]: Math.abs(chest.keyPropsCount) });
  if (paid !== SUCCESS) return paid;
  player.takeProp(chestId, 1);
  countUse(player, chestId);
  // The table's own entry is handed on, as the only content of this chest.
  return giveFromChest(player, chest, [content]);
});
