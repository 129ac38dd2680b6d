/*
 * Lays out the points shop from the shared parts of the activities' shops: the stall with the
 * player's points, the list of goods and a line that tells how points are earned.
 */
import { LEFT, POPUP, panel, picture, text } from '../../components/kit';
import { COST_TYPE } from '../../define';
import { prefab } from '../../engine';
import { holding, offerList, SHOP_AT, SHOP_SIZE, stall } from '../activity/offerLooks';
import { HappyExchangeForm } from './HappyExchangeForm';

export default prefab(HappyExchangeForm, POPUP, (ui) =>
  panel(ui, { size: SHOP_SIZE, at: SHOP_AT, title: '积分兑换', close: 'closeBtn' }, [
    stall(ui, 'happy', '#5A4088', [
      holding(ui, 'happyPointLabel', picture(`currency_${COST_TYPE.HAPPY_POINT}`), [0, 226]),
    ]),
    offerList(ui, 'scrollViewNode'),
    text(ui, '每次转动和重置欢乐转盘，都能得到欢乐积分', { ...LEFT, at: [-306, -268] }),
  ]),
);
