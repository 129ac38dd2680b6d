import { HEADING, label, POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { PropBagForm } from './PropBagForm';

export default prefab(PropBagForm, POPUP, (ui) => [
  ...panel(ui, { size: [680, 400], title: '选择道具', close: 'closeBtn' }, [
    label(ui, 'titleLabel', { ...HEADING, maxWidth: 600, at: [0, 134] }),
    section(ui, { size: [620, 276], at: [0, -32] }, [ui.scrollList('propsScrollViewNode', { size: [600, 260] })]),
  ]),
]);
