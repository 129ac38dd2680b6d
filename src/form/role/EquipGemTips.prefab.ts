/*
 * Lays out a popup whose panel holds a close button, a title that can be replaced and one
 * scrolling list of items.
 */
import { POPUP, panel, scrollBar } from '../../components/kit';
import { fitted } from '../../components/list';
import { prefab } from '../../engine';
import { EquipGemTips } from './EquipGemTips';

export default prefab(EquipGemTips, POPUP, (ui) =>
  panel(ui, { size: [606, 460], title: '可镶嵌以下宝石', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.scrollList('propsScrollViewNode', { size: [528, 372], at: [0, -10], bar: scrollBar(274), with: [fitted(1)] }),
  ]),
);
