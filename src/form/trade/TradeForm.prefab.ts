import { POPUP, panel, stage } from '../../components/kit';
import { menuColumn } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { art, CORNER_X, emptyShelves, SHELVES, STALL } from './look';
import { TradeForm } from './TradeForm';

export default prefab(TradeForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '交易场', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 572, [-452, -8]),
    stage(ui, { size: STALL, color: '#7FB8A4', focus: [CORNER_X, -130], at: [116, -8] }, [
      ui.plain({ sprite: art('keeper'), at: [CORNER_X, 0] }),
      ui.plain({ sprite: art('stall') }),
      ui.scrollList('shopListNode', SHELVES),
      ui.scrollList('logListNode', SHELVES),
      emptyShelves(ui, 'noLogNode', '还没有买卖过东西'),
      ui.node('rightNode'),
    ]),
  ]),
);
