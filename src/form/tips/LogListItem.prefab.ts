/*
 * Draws one row of the log: a label that starts at the left, and a divider along the lower edge.
 */
import { COLOR, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { LogListItem } from './LogListItem';

const WIDTH = 552;

/**
 * At a width of 552 the label starts at -264 and may take 528, which leaves 12 free at either end.
 */
export default prefab(LogListItem, { size: [WIDTH, 32] }, (ui) => [
  label(ui, 'logLabel', { color: COLOR.ink, maxWidth: WIDTH - 24, anchor: [0, 0.5], at: [-WIDTH / 2 + 12, 0] }),
  ui.plain({ sprite: picture('divider'), size: [WIDTH, 2], at: [0, -15] }),
]);
