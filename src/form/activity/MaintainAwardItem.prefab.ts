/*
 * Lays out the hub panel for compensations: a banner, the scrolling list, a label for the text
 * when the list is empty, and a claim button that starts out hidden.
 */
import { button, COLOR, label } from '../../components/kit';
import { prefab } from '../../engine';
import { banner, HUB_PANEL } from './look';
import { MaintainAwardItem } from './MaintainAwardItem';

export default prefab(MaintainAwardItem, HUB_PANEL, (ui) => [
  banner(ui, { art: 'repair', at: [0, 220], title: '维护奖励', note: '等级达到40级可领取维护奖励' }),
  ui.scrollList('awardScrollViewNode', { size: [892, 356], at: [0, -26] }),
  label(ui, 'maintainDescLabel', { color: COLOR.muted, at: [0, -40] }),
  button(ui, 'receiveActivityAwardBtn', { text: '领取', look: 'l', active: false, at: [0, -248] }),
]);
