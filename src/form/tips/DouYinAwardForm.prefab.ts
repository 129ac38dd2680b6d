import { button, label, POPUP, panel, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { DouYinAwardForm } from './DouYinAwardForm';

export default prefab(DouYinAwardForm, POPUP, (ui) =>
  panel(ui, { size: [520, 340], title: '侧边栏奖励', titleName: 'titleLabel', close: 'closeBtn' }, [
    section(ui, { size: [420, 150], at: [0, 38] }, [
      ui.node('propNode', { at: [0, 26] }),
      text(ui, '点击进入侧边栏奖励500钻石', { fontSize: 20, at: [0, -40] }),
      label(ui, 'descLabel', { at: [0, -62] }),
    ]),
    button(ui, 'sidebarBtn', { text: '进入侧边栏', look: 'l', at: [0, -92] }),
    button(ui, 'awardBtn', { text: '领取奖励', look: 'l', at: [0, -92] }),
  ]),
);
