/*
 * Lays out a title and one button for each entry of FEEDBACK, five to a row, so that button 7
 * stands at x 0 and y 60.
 */
import { button, COLOR, FONT, PAGE, text } from '../components/kit';
import { prefab } from '../engine';
import { FEEDBACK, FeedbackPage } from './FeedbackPage';

export default prefab(FeedbackPage, PAGE, (ui) => [
  text(ui, '厨灶守城 · 提示与回复', { fontSize: FONT.page, bold: true, color: COLOR.enamel, at: [0, 280] }),
  ui.node(
    'buttonsNode',
    {},
    FEEDBACK.map(([caption], i) =>
      button(ui, 'anyBtn', { text: caption, at: [-380 + (i % 5) * 190, 150 - Math.floor(i / 5) * 90] }),
    ),
  ),
]);
