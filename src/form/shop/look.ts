import { COLOR, FONT } from '../../components/kit';
import type { LabelOptions } from '../../engine';

/** The words in the shopkeeper's speech bubble. A line holds eight characters and a comma. */
export const SPEECH: LabelOptions = {
  fontSize: FONT.note,
  lineHeight: 25,
  bold: true,
  color: COLOR.chilli,
  wrapWidth: 170,
  at: [0, 9],
};
