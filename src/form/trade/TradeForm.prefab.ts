/*
 * Lays out the market popup, with the menu column on the left and the stage for the pages beside
 * it. The shop list and the log stand in the same place, and the log starts inactive. `rightNode`
 * is empty and comes last, so the panels that TradeForm puts into it are drawn over the stall.
 */
import { POPUP, panel, section, stage } from '../../components/kit';
import { quiet } from '../../components/list';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { art, CORNER_X, SHELVES, STALL } from './look';
import { TradeForm } from './TradeForm';

export default prefab(TradeForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '交易场', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 572, [-452, -8]),
    stage(ui, { size: STALL, color: '#7FB8A4', focus: [CORNER_X, -130], at: [116, -8] }, [
      ui.plain({ sprite: art('keeper'), at: [CORNER_X, 0] }),
      ui.plain({ sprite: art('stall') }),
      ui.scrollList('shopListNode', SHELVES),
      ui.node('logNode', { at: SHELVES.at, active: false }, [
        section(ui, { size: [610, 514], light: true }),
        ui.scrollList('logListNode', {
          size: [594, 498],
          with: [quiet('ledger', '还没有买卖过东西，账本还是新的', '后面的几页还空着')],
        }),
      ]),
      ui.node('rightNode'),
    ]),
  ]),
);
