/*
 * Lays out one place on the player's own stall, with `addNode` for a free place and `goodsNode`
 * for goods. Within `addNode`, the pale drawing starts visible and the invitation starts inactive;
 * StallPlaceGrid switches between the two.
 */
import { FONT, HEADING, price, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { art, GOODS_CELL, goodsOnMat } from './look';
import { StallPlaceGrid } from './StallPlaceGrid';
import { TradeGoodsGrid } from './TradeGoodsGrid';

/** Place of the price tag, on the edge of the board. */
const TAG = [0, -62] as const;

export default prefab(StallPlaceGrid, { size: GOODS_CELL }, (own) => {
  // `own` builds the nodes that StallPlaceGrid adds, and `ui` those that it inherits from
  // TradeGoodsGrid, such as `addNode` and `priceNode`.
  const ui = own.for<TradeGoodsGrid>(TradeGoodsGrid);
  return [
    ui.plain({ sprite: art('bay') }),
    ui.node('addNode', {}, [
      own.node('freeNode', { sprite: art('free_place'), at: [0, 16] }, [own.sprite('dreamSprite', { at: [0, 2] })]),
      own.node('inviteNode', { sprite: art('first_place'), at: [0, 16], active: false }, [
        text(ui, '上架', { ...HEADING, fontSize: FONT.name, at: [0, -36] }),
      ]),
    ]),
    ui.node('goodsNode', {}, [
      section(ui, { size: [146, 126], light: true, at: [0, 16] }),
      ui.plain(
        { at: [0, -4] },
        goodsOnMat(ui, [
          ui.plain({ sprite: art('tag'), at: TAG }),
          price(ui, 'priceNode', { fontSize: FONT.note, at: TAG }),
        ]),
      ),
    ]),
  ];
});
