/*
 * Holds named examples for the gallery, each of which opens a form of the bag, or a tip, in a
 * certain state. Most bag examples go through `bag`, which opens a tab and then taps the first
 * entry that fits a test. The others open a form directly with the arguments it needs. They draw
 * on the current account's data, so an example that looks for an item or a card needs the account
 * to have it.
 */
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { cardServerData } from '../../data/cardServerData';
import { currencyRecord, type ItemRecord, propRecord } from '../../data/items';
import { COST_TYPE } from '../../define';
import { BAG_MENU_INDEX, FormPath } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { withChances } from './chestChances';

const { CARD, EQUIP, MATERIAL, PROP } = BAG_MENU_INDEX;
const [FLOUR, SPICE, CAT_GEM, RENAME] = ['0x12100010', '0x12500010', '0x1480a011', '0x13110030'];
const [CHEST, STARTER_GIFT, COOK_GIFT, COAT_GIFT] = ['0x20003001', '0x20002000', '0x20002006', '0x20002007'];
const PICK_CHEST = '0x20003003';
/**
 * A number, unlike the prop IDs above, because it is compared with cardId directly.
 */
const SAUCER = 0x11190010;

/**
 * Records hold propsId as a number, so the hex string is converted before comparing.
 */
const prop = (propID: string) => (item: ItemRecord) => item.propsId === MathUtil.hex2int(propID);

/** The bag on a tab, with the first item that fits selected. */
const bag = (tab: BAG_MENU_INDEX, fits: (item: ItemRecord) => boolean) => async () => {
  // The form has to be open before its shelf can be searched for an entry.
  const form = (await formMgr.openFormPath(FormPath.BAG_FORM, tab))!;
  // Searches the drawn cells, so an item without an open cell isn't found.
  await form.onClickGridEvent(form.shelf.entries.find(fits)!);
};

export default {
  BagForm: () => enterTown().then(() => formMgr.openFormPath(FormPath.BAG_FORM)),
  'BagForm.crowded': async () => {
    // Set before the form opens, since a later change would miss the first drawing.
    activityServerData.getAwardData()!.cardGridCount = 0;
    await formMgr.openFormPath(FormPath.BAG_FORM);
  },
  'BagForm.plainCard': bag(CARD, ({ level }) => level === 3),
  'BagForm.flatCard': bag(CARD, ({ cardId }) => cardId === SAUCER),
  'BagForm.weapon': bag(EQUIP, ({ gem0 }) => Boolean(gem0)),
  'BagForm.costume': bag(EQUIP, ({ itemId }) => itemId === 0x14600210),
  'BagForm.gem': bag(EQUIP, prop(CAT_GEM)),
  'BagForm.materials': bag(MATERIAL, prop(FLOUR)),
  'BagForm.props': bag(PROP, prop(RENAME)),
  'BagForm.gift': bag(PROP, prop(STARTER_GIFT)),
  'BagForm.cardGift': bag(PROP, prop(COOK_GIFT)),
  'BagForm.equipGift': bag(PROP, prop(COAT_GIFT)),
  'BagForm.empty': { account: 'fresh', show: () => formMgr.openFormPath(FormPath.BAG_FORM, PROP) },
  'GridTipsForm.prop': () => openItemTips(propRecord(SPICE, 12)),
  'GridTipsForm.chest': () => openItemTips(propRecord(CHEST)),
  'GridTipsForm.currency': () => openItemTips(currencyRecord(COST_TYPE.COIN, 5000)),
  OpenSelectChestForm: () => formMgr.openFormPath(FormPath.OPEN_SELECT_CHEST_FORM, PICK_CHEST),
  FreshCardAttrForm() {
    // Takes the first card whose randAttr3 is above 0, and passes the whole record on to the form.
    const card = [...cardServerData.getCardDataList().values()].find(({ randAttr3 }) => randAttr3 > 0)!;
    return formMgr.openFormPath(FormPath.FRESH_CARD_ATTR_FORM, '天赋保鲜', card);
  },
  // Shows the last content of the chest, with its weight turned into a percentage: weights of 1
  // and 3 would give 75 here.
  ChestTipsForm: () =>
    formMgr.openFormPath(
      FormPath.CHEST_TIPS_FROM,
      withChances(analysesPropConfig.getChestInfoByID(CHEST)!.arrGiftContentList).at(-1)!,
    ),
} satisfies Examples;
