import { NOTE, picture, section, text } from '../../components/kit';
import type { Bound, Entry, Node, NodeOptions, Ui } from '../../engine';
import { chapterPicture } from '../chapter/look';

const LAMPS = [
  ['grey', '维护'],
  ['green', '流畅'],
  ['yellow', '拥挤'],
  ['red', '爆满'],
] as const;

/** Fills a panel of 900 x 560: areas on the left, the groups of one area on the right, the lamps' meaning above. */
export const areaPicker = <C>(
  ui: Ui<C>,
  areas: Bound<C, Node>,
  entries: Bound<C, Node>,
  companions: NodeOptions['with'] = [],
): Entry[] => [
  section(ui, { size: [204, 444], at: [-314, -16] }),
  // Decoration behind the list. Where there are many areas, they cover it.
  ui.plain({ sprite: chapterPicture('signpost'), scale: 0.84, at: [-314, -148] }),
  ui.scrollList(areas, { size: [188, 428], at: [-314, -16] }),
  ui.scrollList(entries, { size: [610, 428], at: [108, -16], with: companions }),
  ...LAMPS.flatMap(([colour, name], i) => [
    ui.plain({ sprite: picture(`lamp_${colour}`), at: [124 + i * 76, 226] }),
    text(ui, name, { ...NOTE, anchor: [0, 0.5], at: [138 + i * 76, 226] }),
  ]),
];
