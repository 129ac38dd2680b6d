/*
 * Lays out one cell for goods, with `addNode` as the picture of an empty place and `goodsNode` for
 * the goods and their price. TradeGoodsGrid shows one of the two.
 */
import { FONT, price, section } from '../../components/kit';
import { prefab } from '../../engine';
import { art, GOODS_CELL, goodsOnMat } from './look';
import { TradeGoodsGrid } from './TradeGoodsGrid';

export default prefab(TradeGoodsGrid, { size: GOODS_CELL }, (ui) => [
  ui.node('addNode', { sprite: art('place'), size: GOODS_CELL }, [ui.plain({ sprite: art('add') })]),
  ui.node('goodsNode', {}, [
    section(ui, { size: GOODS_CELL, light: true }),
    ...goodsOnMat(ui, [price(ui, 'priceNode', { fontSize: FONT.note, at: [0, -57] })]),
  ]),
]);
