/*
 * Lays out the pop-up for a listing of the player's own with `listedDialog`, with a secondary
 * button that takes the goods off the market.
 */
import { button, POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { DeleteTradeGoodsForm } from './DeleteTradeGoodsForm';
import { GoodsDialog } from './GoodsDialog';
import { DEAL_BUTTON, listedDialog } from './look';

export default prefab(DeleteTradeGoodsForm, POPUP, (ui) =>
  listedDialog(ui.for(GoodsDialog), {
    title: '寄售中的商品',
    caption: '寄售价格',
    button: button(ui, 'deleteBtn', { ...DEAL_BUTTON, kind: 'secondary', text: '取消寄售' }),
  }),
);
