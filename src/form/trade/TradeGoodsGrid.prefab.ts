import { prefab } from '../../engine';
import { art, GOODS_CELL, goodsCard } from './look';
import { TradeGoodsGrid } from './TradeGoodsGrid';

export default prefab(TradeGoodsGrid, { size: GOODS_CELL }, (ui) => [
  ui.node('addNode', { sprite: art('place'), size: GOODS_CELL }, [ui.plain({ sprite: art('add') })]),
  goodsCard(ui),
]);
