/*
 * Lays out one choice of a drop-down: a tab picture that blocks touches, with a label on it.
 */
import { COLOR, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { TradeSelectTypeItem } from './TradeSelectTypeItem';

export default prefab(TradeSelectTypeItem, { size: [116, 48], sprite: picture('tab_on'), blocker: true }, (ui) => [
  label(ui, 'typeLabel', { bold: true, color: COLOR.enamel }),
]);
