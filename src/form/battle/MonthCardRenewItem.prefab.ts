/*
 * Lays out an entry with a picture on the left and two lines of text beside it. The sprite starts
 * empty, because MonthCardRenewItem picks the image by the card's level; the lower line, 续费, stays
 * fixed.
 */
import { COLOR, FONT, HEADING, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { MonthCardRenewItem } from './MonthCardRenewItem';

export default prefab(
  MonthCardRenewItem,
  { size: [270, 68], sprite: picture('section_light'), blocker: true },
  (ui) => [
    ui.node('monthCardNode', { sprite: {}, size: [80, 60], scale: 0.54, at: [-106, 0] }),
    label(ui, 'monthCardDescLabel', { ...HEADING, ...LEFT, fontSize: FONT.note, maxWidth: 200, at: [-80, 13] }),
    label(ui, 'monthRenewLabel', {
      ...LEFT,
      text: '续费',
      fontSize: FONT.note,
      bold: true,
      color: COLOR.rim,
      at: [-80, -13],
    }),
  ],
);
