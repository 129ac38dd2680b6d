import { button, HEADING, IN_BAR, LEFT, label, picture, progressBar, seal } from '../../components/kit';
import { prefab } from '../../engine';
import { PROP_SIZE } from '../base/propParts';
import { CollectAwardListItem } from './CollectAwardListItem';

/** Narrower than other award rows: two stand side by side. */
export default prefab(CollectAwardListItem, { size: [600, 86], sprite: picture('section') }, (ui) => [
  label(ui, 'descLabel', { ...HEADING, ...LEFT, maxWidth: 204, at: [-282, 16] }),
  progressBar(ui, 'progressBar', { width: 196, at: [-184, -16] }, [label(ui, 'progressLabel', IN_BAR)]),
  ui.slots('awardGridNode', 3, { size: PROP_SIZE, stepX: 78, at: [48, 0] }),
  button(ui, 'actionBtn', { textName: 'actionLabel', width: 108, at: [232, 0] }),
  seal(ui, 'receivedNode', '已领取', { at: [232, 0] }),
]);
