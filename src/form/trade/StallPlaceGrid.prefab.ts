import { HEADING, text } from '../../components/kit';
import { prefab } from '../../engine';
import { art, GOODS_CELL, goodsCard } from './look';
import { StallPlaceGrid } from './StallPlaceGrid';
import { TradeGoodsGrid } from './TradeGoodsGrid';

export default prefab(StallPlaceGrid, { size: GOODS_CELL }, (ui) => [
  ui.plain({ sprite: art('bay') }),
  ui.node('addNode', {}, [
    ui.node('freeNode', { sprite: art('free_place'), at: [0, 9] }, [ui.sprite('dreamSprite', { at: [0, 4] })]),
    ui.node('inviteNode', { sprite: art('first_place'), at: [0, 9], active: false }, [
      text(ui, '上架', { ...HEADING, fontSize: 24, at: [0, -34] }),
    ]),
  ]),
  goodsCard(ui.for<TradeGoodsGrid>(TradeGoodsGrid)),
]);
