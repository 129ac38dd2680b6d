import { POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { EquipGemTips } from './EquipGemTips';

export default prefab(EquipGemTips, POPUP, (ui) =>
  panel(ui, { size: [580, 360], title: '可镶嵌以下宝石', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    section(ui, { size: [520, 280], at: [0, -10] }, [ui.scrollList('propsScrollViewNode', { size: [508, 270] })]),
  ]),
);
