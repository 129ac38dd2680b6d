import { POPUP, panel, scrollBar, section } from '../../components/kit';
import { COLUMN } from '../../components/list';
import { prefab } from '../../engine';
import { GameProtocolForm } from './GameProtocolForm';

export default prefab(GameProtocolForm, POPUP, (ui) =>
  panel(ui, { size: [900, 560], titleName: 'titleLabel', close: 'closeBtn' }, [
    section(ui, { size: [820, 450], at: [0, -14] }),
    ui.scrollView('protocolScrollViewNode', { ...COLUMN, size: [780, 430], at: [0, -14], bar: scrollBar(394) }),
  ]),
);
