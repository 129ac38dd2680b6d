/*
 * Lays out the pop-up for buying with `listedDialog`, adding a label for the short price, which
 * `BuyTradeGoodsForm` fills for prices in coins and clears for others.
 */
import { button, label, NOTE, POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { BuyTradeGoodsForm } from './BuyTradeGoodsForm';
import { GoodsDialog } from './GoodsDialog';
import { DEAL_BUTTON, listedDialog } from './look';

export default prefab(BuyTradeGoodsForm, POPUP, (ui) =>
  listedDialog(
    ui.for(GoodsDialog),
    { title: '购买商品', caption: '购买价格', button: button(ui, 'buyBtn', { ...DEAL_BUTTON, text: '购买' }) },
    [label(ui, 'shortPriceLabel', { ...NOTE, at: [0, -28] })],
  ),
);
