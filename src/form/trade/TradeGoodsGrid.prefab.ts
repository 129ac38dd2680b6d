import { HEADING, label, price, section } from '../../components/kit';
import { prefab } from '../../engine';
import { art, GOODS_CELL, secretMark } from './look';
import { TradeGoodsGrid } from './TradeGoodsGrid';

export default prefab(TradeGoodsGrid, { size: GOODS_CELL }, (ui) => [
  ui.node('addNode', { sprite: art('place'), size: GOODS_CELL }, [ui.plain({ sprite: art('add') })]),
  ui.node('goodsNode', {}, [
    section(ui, { size: GOODS_CELL, light: true }, [ui.plain({ sprite: art('mat'), at: [0, 20] })]),
    label(ui, 'nameLabel', { ...HEADING, fontSize: 17, maxWidth: 128, at: [0, 61] }),
    ui.node('cardNode', {}, [
      ui.node('cardViewNode', { at: [0, -30], scale: 0.85 }),
      ui.sprite('cardSprite', { at: [0, 6] }),
      ui.sprite('starSprite', { at: [44, -22] }),
    ]),
    ui.node('propNode', { at: [0, 6] }),
    price(ui, 'priceNode', { fontSize: 18, at: [0, -57] }),
    ui.node('privateNode', { at: [-50, 28] }, [secretMark(ui)]),
  ]),
]);
