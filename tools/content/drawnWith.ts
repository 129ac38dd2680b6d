import { hasChineseFont } from '../setup.mjs';

/** Change it when the way of drawing changes: it is part of every drawn file's name. */
const VERSION = '2';

/** Without a Chinese font, signs in pictures stay blank: those pictures are made anew once there is one. */
export const DRAWN_WITH = VERSION + (hasChineseFont() ? '' : ' and no font');
