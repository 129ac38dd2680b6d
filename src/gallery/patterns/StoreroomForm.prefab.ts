/*
 * Lays out a pop-up with tabs at its side and an empty `panelNode`, into which `StoreroomForm`
 * puts the chosen panel.
 */
import { POPUP, panel, section } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { StoreroomForm } from './StoreroomForm';

/**
 * Used by the panel and by the side tabs, so that the two stay aligned when the size changes.
 */
const SIZE = [600, 400] as const;

export default prefab(StoreroomForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, title: '储藏室', close: 'closeBtn' }, [
    section(ui, { size: [540, 312], at: [0, -14] }, [ui.node('panelNode')]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE }),
]);
