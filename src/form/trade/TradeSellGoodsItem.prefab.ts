/*
 * Lays out the page for selling: the month's sales figures on the left, the stall's places in the
 * middle and the things to choose from on the right. TradeSellGoodsItem fills the lists and the
 * prices.
 */
import { FONT, HEADING, picture, price, section, text } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { art, CORNER_X } from './look';
import { TradeSellGoodsItem } from './TradeSellGoodsItem';

/**
 * Shared by the card list and the prop list, which take up the same space. Both start inactive,
 * and `draw` shows the one that fits the kind of goods.
 */
const BAG = {
  size: [246, 464],
  at: [0, -18],
  active: false,
  with: [quiet('search', '没有能寄售的物品', '能寄售的都在这里了')],
} as const;

export default prefab(TradeSellGoodsItem, {}, (ui) => [
  section(ui, { size: [146, 140], light: true, at: [-360, 163] }, [
    text(ui, '当月销售额：', { ...HEADING, fontSize: FONT.note, at: [4, 44] }),
    price(ui, 'coinNode', { anchor: [0, 0.5], at: [-58, 2] }),
    price(ui, 'moneyNode', { anchor: [0, 0.5], at: [-58, -38] }),
  ]),
  ui.plain({ sprite: art('takings'), at: [-360, -96] }),
  ui.plain({ sprite: { path: picture('ground'), color: '#F3D7A4' }, size: [466, 518], at: [-54, -22] }),
  ui.scrollList('slotListNode', {
    size: [458, 510],
    at: [-54, -22],
    with: [quiet('shelf', '', '把小店升一级，货架就更长')],
  }),
  section(ui, { size: [256, 514], light: true, at: [CORNER_X, -22] }, [
    text(ui, '点选要寄售的物品', { ...HEADING, fontSize: FONT.note, at: [0, 234] }),
    ui.scrollList('cardListNode', BAG),
    ui.scrollList('propListNode', BAG),
  ]),
]);
