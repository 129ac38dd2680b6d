/*
 * Lays out the role window. The item list and `rightNode` share one section, because `RoleForm`
 * uses them in different tabs.
 */
import { POPUP, panel, scrollBar, section } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { RoleForm } from './RoleForm';

/**
 * Passed to the panel and to the side tabs, so that both keep the same measure.
 */
const SIZE = [1180, 596] as const;
const AT = [54, -30] as const;

export default prefab(RoleForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '角色', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.node('leftNode', { at: [-190, -8] }),
    section(ui, { size: [364, 520], at: [378, -8] }, [
      ui.scrollList('propsScrollViewNode', { size: [356, 508], bar: scrollBar(174) }),
      ui.node('rightNode'),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
