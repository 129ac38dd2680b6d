/*
 * Pairs captions with functions that each draw one cell into a given node. Builders such as
 * `card`, `inHand`, `item`, `attr` and `offer` take the data first and return such a function, so
 * no cell is created while the module loads. The lists come together in `GROUPS`, from which the
 * prefab lays out the places and `CellsPage` has them filled. Both sides have to use the same
 * `GROUPS`, or places and samples no longer match.
 */
import { BinderForm } from '../components/base';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { MathUtil } from '../core/mathUtil';
import {
  cardRecordOfModel,
  contentRecord,
  currencyRecord,
  emptySlot,
  type ItemRecord,
  lockedSlot,
  propRecord,
} from '../data/items';
import { BATTLE_STATE, COST_TYPE, DATA_TYPE, PLAYER_BASE_EQUIP_ID, RAND_ATTR_ITEM_TYPE } from '../define';
import { BAG_EQUIP_POS_LAYER, RED_DOT_TYPE, SELECT_STATUS } from '../define/client';
import { type Node, register } from '../engine';
import { PropFromItem } from '../form/bag/PropFromItem';
import { RandAttrItem } from '../form/bag/RandAttrItem';
import { TransDescItem } from '../form/bag/TransDescItem';
import { AttrGrid } from '../form/base/AttrGrid';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../form/base/CardGrid';
import { CardView } from '../form/base/CardView';
import { PropGrid } from '../form/base/PropGrid';
import { RoleHeadView } from '../form/base/RoleHeadView';
import { RoleView } from '../form/base/RoleView';
import { ShopGrid } from '../form/base/ShopGrid';
import { TrainGrid } from '../form/base/TrainGrid';
import type { BattleCardData } from '../protocols/records';
import { BattleCardMenuModel } from '../scene/battle/model/BattleCardMenuModel';
import { made, type Sample, type SampleGroup, showSamples } from './samples';

const { SELECT } = SELECT_STATUS;
/**
 * Model ids are kept as hexadecimal strings. Where a record wants a number, as `cardId` does
 * below, `MathUtil.hex2int` converts them.
 */
const [STOVE, XIAOLONG, MARKSMAN, MOUSE] = ['0x11110014', '0x11130014', '0x1113001e', '0x0000000c'];
const [FLOUR, SPICE, GEM, XIAOLONG_GIFT, STARTER_GIFT] = [
  '0x12100010',
  '0x12500010',
  '0x1480e012',
  '0x20002001',
  '0x20002000',
];
/**
 * Equipment ids are numbers in the records and in the list for `initRoleEquipData`, so the
 * weapon's id is converted here.
 */
const [BLOWPIPE, COAT, WINGS] = [MathUtil.hex2int(PLAYER_BASE_EQUIP_ID.MAIN_WEAPON), 0x14600230, 0x14700010];

/**
 * The cell is created only when the returned function gets its place. `then` runs after
 * `updateItem`, so it changes a cell that already holds its record, while `mode` goes into
 * `updateItem` itself.
 */
const card =
  (record: ItemRecord, then?: (cell: CardGrid) => unknown, mode = '') =>
  (place: Node) => {
    const cell = CardGrid.create(place);
    cell.updateItem(record, 0, mode);
    then?.(cell);
  };
/**
 * Hands the cell its own `itemData` again with the new status, so the cell must have been filled
 * before. `card` and `item` ensure that by calling this as `then`.
 */
const choose = (cell: CardGrid | PropGrid) => cell.updateItemStatus(cell.itemData, SELECT);

/**
 * A card as it looks during a battle. `values` changes the card's data and `state` changes the
 * model made from it.
 */
const inHand = (values: Partial<BattleCardData>, state: Partial<BattleCardMenuModel> = {}) =>
  card(cardRecordOfModel(XIAOLONG, 4), (cell) => {
    // `values` is spread last and overrides the defaults. With `fireCost: 175` the card costs more
    // than the 150 in `battleFireValue`, while the default of 100 can be paid.
    const data = { level: 0, fireCost: 100, upFireCost: 0, coolingTime: 300, maxPutOnMap: 0, ...values };
    // `state` is laid over the finished model, so it replaces what the constructor has set. That
    // shows a moment in the middle of a battle without running one.
    cell.setBattleCardMenuModel(
      Object.assign(new BattleCardMenuModel(data as BattleCardData), { battleFireValue: 150 }, state),
    );
    // The model has to be set before these two calls, and the frame update comes last so that it
    // works with both model and state.
    cell.updateBattleStateData(BATTLE_STATE.PLAYING);
    cell.updateBattleGridFrame();
  });

const CARDS: Sample[] = [
  ['空格', card(emptySlot())],
  ['未解锁', card(lockedSlot())],
  ['模型', card({ dataType: DATA_TYPE.MODEL, modelID: STOVE })],
  ['星级 · 绑定', card({ ...cardRecordOfModel(STOVE, 12), bind: 1 })],
  ['转职 · 限时', card({ ...cardRecordOfModel(MARKSMAN, 7), expiredTime: 1 })],
  ['等级', card({ dataType: DATA_TYPE.LEVEL_CARD, cardId: MathUtil.hex2int(XIAOLONG), level: 5 })],
  ['老鼠卡', card(cardRecordOfModel(MOUSE, 2))],
  ['选中', card(cardRecordOfModel(XIAOLONG, 21), choose)],
  ['已出战', card(cardRecordOfModel(XIAOLONG, 3), choose, CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE)],
  ['不可选', card(cardRecordOfModel(STOVE, 1), (cell) => cell.setGridGrayscale(true))],
  ['红点', card(cardRecordOfModel(STOVE), (cell) => cell.setRedDot(RED_DOT_TYPE.DOT))],
];

/**
 * The cooling samples keep the default `coolingTime` of 300: a `surplusTime` of 149 is just under
 * half of it, and 20 is a fifteenth.
 */
const HAND: Sample[] = [
  ['可用', inHand({ level: 3 })],
  ['越放越贵', inHand({ upFireCost: 50 })],
  ['火苗不足', inHand({ fireCost: 175 })],
  ['冷却', inHand({}, { surplusTime: 149 })],
  ['快冷却完', inHand({}, { surplusTime: 20 })],
  ['限量', inHand({ maxPutOnMap: 2 })],
  ['放满', inHand({ maxPutOnMap: 2 }, { surplusCanPutOnMap: 0 })],
  ['挑战次数', inHand({}, { challengeCount: 5, surplusCanPutOnMap: 3 })],
];

/**
 * Works like `card`, but for `PropGrid`. `desc` is passed to `updateItem`, and the sample of a
 * gift that can be opened uses it to pass `checkRedDot`.
 */
const item =
  (record: ItemRecord, then?: (cell: PropGrid) => unknown, desc = '') =>
  (place: Node) => {
    const cell = PropGrid.create(place);
    cell.updateItem(record, 0, desc);
    then?.(cell);
  };
/**
 * Shared by two samples. The second spreads it and adds `awardStatus: 1`, so the two cells differ
 * in nothing else.
 */
const prize = { ...propRecord(SPICE, 5), dataType: DATA_TYPE.HAPPY, probability: 12.5, propGrade: 4 };
/**
 * A function, so that the gift is looked up when the sample is drawn and not while the module
 * loads. The gift must exist and have at least one content.
 */
const firstContent = () => analysesPropConfig.getGiftInfoByID(STARTER_GIFT)!.arrGiftContentList[0]!;

const ITEMS: Sample[] = [
  ['空格', item(emptySlot())],
  ['未解锁', item(lockedSlot())],
  ['材料', item(propRecord(FLOUR, 10000))],
  ['货币', item(currencyRecord(COST_TYPE.MONEY, 25000))],
  ['宝石', item(propRecord(GEM, 3))],
  ['卡牌礼包', item(propRecord(XIAOLONG_GIFT))],
  ['可打开', item(propRecord(STARTER_GIFT, 2), undefined, 'checkRedDot')],
  ['宝箱内容', (place) => item(contentRecord({ ...firstContent(), probability: 29 }))(place)],
  ['卡牌', item({ ...cardRecordOfModel(STOVE, 12), bind: 1 })],
  ['老鼠卡', item({ ...cardRecordOfModel(MOUSE, 2), foreverName: '3' })],
  ['武器', item({ dataType: DATA_TYPE.EQUIP, itemId: BLOWPIPE, gem0: 1, gem1: 5, status: 1 })],
  ['限时', item({ dataType: DATA_TYPE.EQUIP, itemId: COAT, expiredTime: 1 })],
  ['奖品', item(prize)],
  ['已抽中', item({ ...prize, awardStatus: 1 })],
  ['选中', item(propRecord(SPICE, 40), choose)],
  ['不够', item(propRecord(FLOUR), (cell) => cell.showNeed(5, 2))],
];

const attr = (itemType: RAND_ATTR_ITEM_TYPE, attrId: number, attrLevel: number) =>
  made(AttrGrid, (cell) => cell.updateItem({ itemType, slotIndex: 1, attrId, attrLevel }));

const ATTRS: Sample[] = [
  ['空天赋', attr(RAND_ATTR_ITEM_TYPE.CARD, 0, 0)],
  ['装备属性', attr(RAND_ATTR_ITEM_TYPE.EQUIP, 202, 3)],
  ['修炼', made(TrainGrid, (cell) => cell.updateItem({ modelID: XIAOLONG, level: 4 }))],
];

/**
 * Only the prop and its price vary. `costPropID` is needed when the price is itself a prop: the
 * second offer costs 8 of `FLOUR`, the first 1200 in coins.
 */
const offer = (propID: string, costCurrency: { costType: number; costValue: number; costPropID?: string }) =>
  made(ShopGrid, (cell) =>
    cell.updateItem({ propIndex: 1, propID, costCurrency, maxBuyCount: 0, distVerifyType: {}, sort: 0 }),
  );

const SOURCES: Sample[] = [
  ['获得途径', made(PropFromItem, (cell) => cell.updateItem({ fromType: 2, value: '3', name: '道具商城' }, 0))],
];

const talent = { itemType: RAND_ATTR_ITEM_TYPE.CARD, slotIndex: 0, attrId: 1, attrLevel: 2 };
/**
 * The card's configuration is read inside the callback, thus only when the line is drawn.
 */
const LINES: Sample[] = [
  ['', made(RandAttrItem, (line) => line.updateItem(talent, 0))],
  ['', made(TransDescItem, (line) => line.updateItem(analysesCardConfig.getModelInfoByID(MARKSMAN)!, 1))],
];

const OFFERS: Sample[] = [
  ['商品', offer(SPICE, { costType: COST_TYPE.COIN, costValue: 1200 })],
  ['卡牌商品', offer(XIAOLONG_GIFT, { costType: COST_TYPE.PROP, costValue: 8, costPropID: FLOUR })],
];

const FIGURES: Sample[] = [
  ['卡牌形象', (place) => CardView.create(place).updateView(XIAOLONG, 12)],
  ['人物', (place) => RoleView.create(place).initRoleEquipData(1, 2)],
  ['全套装备', (place) => RoleView.create(place, BAG_EQUIP_POS_LAYER).initRoleEquipData(1, 1, [COAT, WINGS, BLOWPIPE])],
];
const HEADS: Sample[] = [['头像', (place) => RoleHeadView.create(place).initRoleEquipData(null, 1)]];

/** The samples on the page, in groups with their positions. */
export const GROUPS: SampleGroup[] = [
  { samples: CARDS, from: [-690, 280], step: [138, 0], drop: 56 },
  { samples: HAND, from: [-690, 156], step: [138, 0], drop: 56 },
  { samples: ATTRS, from: [470, 156], step: [110, 0], drop: 56 },
  { samples: ITEMS, from: [-712, 32], step: [95, 0], drop: 56 },
  { samples: OFFERS, from: [-644, -190], step: [220, 0], drop: 110 },
  { samples: SOURCES, from: [-40, -76], step: [0, 0], drop: 40 },
  { samples: LINES, from: [-40, -156], step: [0, -40], drop: 0 },
  { samples: FIGURES, from: [270, -290], step: [130, 0], drop: 30 },
  { samples: HEADS, from: [700, -230], step: [0, 0], drop: 90 },
];

/** Shows all cells for cards and items in all their states. */
export class CellsPage extends BinderForm {
  samplesNode!: Node;

  override async onLoad(): Promise<void> {
    // Awaited, so that `onLoad` does not finish before the samples are shown.
    await showSamples(this.samplesNode, GROUPS);
  }
}
register('CellsPage', CellsPage);
