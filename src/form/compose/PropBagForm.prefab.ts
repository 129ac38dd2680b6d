/*
 * Lays out the pop-up for choosing a prop: a heading that is filled in on opening, and a scrolling
 * list.
 */
import { HEADING, label, POPUP, panel, scrollBar } from '../../components/kit';
import { fitted } from '../../components/list';
import { prefab } from '../../engine';
import { PropBagForm } from './PropBagForm';

export default prefab(PropBagForm, POPUP, (ui) => [
  ...panel(ui, { size: [738, 490], title: '选择道具', close: 'closeBtn' }, [
    label(ui, 'titleLabel', { ...HEADING, maxWidth: 640, at: [0, 180] }),
    ui.scrollList('propsScrollViewNode', { size: [660, 372], at: [0, -30], bar: scrollBar(340), with: [fitted(1)] }),
  ]),
]);
