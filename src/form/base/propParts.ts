import { FONT, picture } from '../../components/kit';
import { CacheMode } from '../../engine';
import type { PartPlace } from './CellParts';

/** The frame is 68 x 68; the rest is for its outline. */
export const PROP_SIZE = [72, 72] as const;
export const HIGHLIGHT = 'image/form/prop/special_effect_light2';

export const WHITE = '#FFFFFF';
/** For the count of something of which the player has too little. The item has to be grey too: not everybody sees red. */
export const SHORT = '#FF8A78';
/** A bag shows about fifty counts at once, so their digits come from a shared picture (`CHAR`). */
const DIGITS = { cacheMode: CacheMode.CHAR, bold: true, color: WHITE, outline: { color: '#3B2320', width: 2 } };

/** The parts of an item cell, from back to front. */
export const PROP_PARTS = {
  itemIconNode: { name: 'setGridIcon' },
  propGradeNode: { name: 'PropGradeNode' },
  starNode: { name: 'setStar', anchor: [0, 0], at: [-32, -32] },
  bindNode: { name: 'setBindStatus', picture: picture('bind'), at: [13, 13] },
  tasteNode: { name: 'setTaste', picture: picture('taste'), at: [-10, 12] },
  gem1Node: { name: 'gem1Node', at: [-16, -20] },
  gem2Node: { name: 'gem2Node', at: [0, -20] },
  gem3Node: { name: 'gem3Node', at: [16, -20] },
  equipStatusNode: { name: 'setEquipWearStatus', picture: picture('equip'), at: [-24, 24] },
  lockStatusNode: { name: 'setLockIcon', picture: picture('lock'), size: [40, 40] },
  selectNode: { name: 'updateItemStatus', picture: HIGHLIGHT },
  countLabel: {
    name: 'updateCountLabel',
    style: { ...DIGITS, fontSize: FONT.note, lineHeight: 52, maxWidth: 64 },
    anchor: [1, 0],
    at: [30, -48],
  },
  probabilityNode: { name: 'probabilityNode', picture: picture('odds'), at: [0, 33] },
  probabilityLabel: { name: 'probabilityLabel', style: { ...DIGITS, fontSize: FONT.count }, at: [0, 33] },
  redDotNode: { name: 'setRedDot', picture: picture('lamp_red'), at: [21, 23] },
} satisfies Record<string, PartPlace>;
