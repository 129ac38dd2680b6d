/** The ways in which the bag opens gifts and chests. */
import { analysesConfig } from '../../config/analysesConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ChestInfo, GiftInfo } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { heldCount, type ItemRecord, propNameOf } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { heldProps } from '../../data/propServerData';
import { COST_TYPE, GAME_CODE, GIFT_OPERATOR } from '../../define';
import { FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { baseTips, isBusy } from '../../dialog/messageBox';
import { perhapsInBag, type RequestRules, request } from '../../dialog/request';
import type { Button } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showInTown } from '../../payment/unseenGifts';
import type { Res } from '../../protocols';

/** A player who has at least this many of a gift or a chest is asked how many of them he wants to open. */
const MANY = 3;
/** If a chest has one of these currencies as its key, the player chooses which of its items he gets. */
export const CURRENCY_KEYS = [COST_TYPE.COIN, COST_TYPE.MONEY, COST_TYPE.INSURANCE];

/** The name of a chest's key; null if it needs none. */
export const keyNameOf = ({ keyPropsID = '' }: ChestInfo): string | null =>
  keyPropsID.includes('0x') ? propNameOf(keyPropsID) : null;

export function openGiftOrChest(propID: string, button: Button): unknown {
  const gift = analysesPropConfig.getGiftInfoByID(propID);
  if (gift) return openGift(propID, gift, button);
  const chest = analysesPropConfig.getChestInfoByID(propID);
  return chest && openChest(propID, chest, button);
}

const hasMany = (propID: string) => heldCount(propID) >= MANY;

const askCount = (title: string, propID: string) =>
  formMgr.openFormPath(FormPath.GIFT_USE_FORM, analysesConfig.getLabelById(title), MathUtil.hex2int(propID));

function openGift(propID: string, { giftName }: GiftInfo, button: Button): unknown {
  if (hasMany(propID)) return askCount('open_gift', propID);
  return request(button, () => logicClient.ApiOpenGift(MathUtil.hex2int(propID), 1), {
    refusal: `${giftName}开启失败`,
    lost: null,
    granted: (res) => showAwards(res.arrGiftDataList, `${giftName}奖励`),
  });
}

function openChest(propID: string, chest: ChestInfo, button: Button): unknown {
  const { chestName, keyPropsID = '', keyPropsCount } = chest;
  if (CURRENCY_KEYS.includes(MathUtil.hex2int(keyPropsID)))
    return formMgr.openFormPath(FormPath.OPEN_SELECT_CHEST_FORM, propID);
  if (hasMany(propID)) return askCount('open_chest', propID);
  const key = keyNameOf(chest);
  if (key !== null && ownedCount(keyPropsID) < keyPropsCount) return baseTips.openView(`缺少${key}`);
  return request(button, () => logicClient.ApiOpenChest(MathUtil.hex2int(propID), 1), {
    refusal: `${chestName}开启失败`,
    granted: (res) => showAwards(res.arrGiftDataList, chestName),
  });
}

let latest: Promise<unknown> = Promise.resolve();

/** Gifts open one after another, since two equal calls at the same time count as one payment. */
function openInTurn(giftId: number, count: number, rules: RequestRules<Res<'logic/prop/OpenGift'>>) {
  const opening = latest.then(() => request(null, () => logicClient.ApiOpenGift(giftId, count), rules));
  latest = opening.catch(() => {});
  return opening;
}

/**
 * Opens gifts that the player has just won or bought, and returns what was in them. When that fails, he is told where
 * they are, and the result is null.
 */
export async function openAtOnce(giftId: number, count = 1): Promise<ItemRecord[] | null> {
  const name = propNameOf(giftId);
  const res = await openInTurn(giftId, count, {
    as: 'toast',
    // Some gifts open by themselves as soon as the player has them.
    refusal: ({ code }) => (code === GAME_CODE.PROP_NOT_ENOUGH ? '' : `${name}没能打开，先放在背包里了`),
    lost: perhapsInBag(name),
  });
  return res?.arrGiftDataList ?? null;
}

export const getAutoOpenGiftList = () =>
  heldProps().filter(
    ({ propsId }) =>
      analysesPropConfig.getGiftInfoByID(MathUtil.dec2hex(propsId))?.operator === GIFT_OPERATOR.AUTO_OPEN,
  );

/** Whether gifts are opening by themselves. Who opens his bag again meanwhile still sees one list. */
let isOpening = false;

/**
 * Opens all gifts that open by themselves, and shows their contents in one list. If one fails, it stays in the bag until
 * the player next opens his bag or chooses his cards for a battle.
 *
 * @param isStillThere whether the player is where he was. If he has gone on, into a battle, he sees the list in the town
 */
export async function autoOpenGift(isStillThere = () => !isBusy()): Promise<void> {
  if (isOpening) return;
  isOpening = true;
  const awards = await openAll().finally(() => (isOpening = false));
  if (!awards.length) return;
  if (isStillThere()) await formMgr.openFormPath(FormPath.AWARD_TIP_FORM, awards, '自动开启礼包奖励');
  else await showInTown(awards);
}

async function openAll(): Promise<ItemRecord[]> {
  const awards: ItemRecord[] = [];
  for (const { propsId, propsCount } of getAutoOpenGiftList()) {
    const res = await openInTurn(propsId, propsCount, { refusal: '' });
    awards.push(...(res?.arrGiftDataList ?? []));
  }
  return awards;
}
