/*
 * Lays out one row: a short bold label at the left and a longer text after it, starting at 80.
 */
import { LEFT, label } from '../../components/kit';
import { prefab } from '../../engine';
import { WIDTH } from './look';
import { TransDescItem } from './TransDescItem';

export default prefab(TransDescItem, { size: [WIDTH, 36] }, (ui) => [
  label(ui, 'gradeLabel', { ...LEFT, bold: true, maxWidth: 60, widget: { left: 16 } }),
  label(ui, 'descLabel', { ...LEFT, maxWidth: WIDTH - 96, widget: { left: 80 } }),
]);
