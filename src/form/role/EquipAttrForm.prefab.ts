import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { EquipAttrForm } from './EquipAttrForm';

export default prefab(EquipAttrForm, POPUP, (ui) =>
  panel(ui, { size: [960, 580], at: [0, -24], title: '装备属性', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.scrollList('attrScrollViewNode', { size: [904, 508], at: [0, -10] }),
  ]),
);
