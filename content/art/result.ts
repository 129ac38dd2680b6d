// biome-ignore-all format: a drawing reads best with one shape a line
// The gong that ends a battle, and what belongs to it. Everything is drawn around (0, 0).
import { at, box, C, dot, each, edge, FLAT, flip, ink, line, oval, rod, shape, star, times, turned } from './shapes';
import { type Glyph, inNoodles } from './title';

/**
 * rod() with a thicker default outline and a colour that must be given. A width of 9 lies on a
 * dark line of 9 + 2 * 4 = 17.
 */
export const stick = (path: string, width: number, colour: string, outline = 4) => rod(path, width, colour, outline);
/**
 * Just the geometry of `window` cuts; its fill and stroke are not painted. The id must be unique
 * in the document, or the picture may be cut by another window.
 */
export const within = (id: string, window: string, svg: string) => `<clipPath id="${id}">${window}</clipPath><g clip-path="url(#${id})">${svg}</g>`;
/**
 * Twelve wedges, one every 30 degrees, each about 14 degrees wide, so the gaps are slightly wider
 * than the rays. The gong asks for a reach of 200 and clips at 172, which hides their straight
 * ends.
 */
export const rays = (reach: number, colour: string) => times(12, (i) => turned(i * 30, shape(`M0,0 L${-reach / 8},${-reach} h${reach / 4}z`, colour)));

/**
 * Made for two glyphs about 100 wide: they start at -108 and 8, which centres the pair with a gap
 * of 16. A third would start at 124 and push the title off centre.
 */
const title = (glyphs: readonly Glyph[], colours?: [string, string]) => at(0, 0, inNoodles(glyphs, (svg, i) => at(i * 116 - 108, -51, svg), colours), 1.16);
export const TITLES = {
  /** 胜利 */
  win: title([
    [['M15,14 V58 Q15,78 6,90 M15,14 H38 V84 q0,7 -9,5 M16,38 H37 M15,60 H37', C.enamel], ['M60,18 Q58,34 53,44 M59,34 H94 M76,10 V86 M59,60 H92 M53,87 H98', C.yolk]],
    [['M52,12 Q34,20 12,21 M8,42 H56 M33,20 V92 M32,44 Q24,66 7,77 M35,54 Q46,60 53,70', C.enamel], ['M72,22 V64 M93,10 V83 q0,9 -14,6', C.yolk]],
  ]),
  /** 失败 */
  lose: title([
    [['M30,12 Q26,30 14,42 M26,30 H86 M9,56 H93', C.enamel], ['M52,9 V46 Q50,78 10,91 M53,57 Q64,82 93,91', C.steel]],
    [['M9,64 V14 H43 V64 M26,33 V56 Q24,78 6,91 M32,76 l11,14', C.enamel], ['M69,9 Q65,30 57,44 M66,29 H97 M88,31 Q84,72 57,91 M65,48 Q74,78 97,91', C.steel]],
  ], ['#5B6790', '#2C3252']),
  /** 平局 */
  draw: title([
    [['M15,14 H87 M51,14 V93 M7,62 H95', C.enamel], ['M24,31 l7,15 M78,31 l-7,15', C.yolk]],
    [['M20,12 H84 V31 H20 M20,12 V52 Q20,76 7,91 M21,49 H92 Q92,80 88,88 q-2,5 -11,3', C.enamel], ['M40,66 H67 V85 H40Z', C.yolk]],
  ], [C.rim, '#16403F']),
};

/** A pot lid on two ribbons. */
export const gong = () => each([-96, 96], (x) => stick(`M${x},-232 V-160`, 6, C.chilli, 3))
  + each([(svg: string) => svg, flip], (side) => side(stick('M186,-44 h16 q18,0 18,18 v52 q0,18 -18,18 h-16', 9, C.steel)))
  + ink(dot(0, 0, 196, C.rim) + dot(0, 0, 187, 'none', edge(3, '#7FC0B4')) + dot(0, 0, 174, C.enamel, edge(3, C.rimDark)), 4)
  + within('gong', dot(0, 0, 172, C.ink), rays(200, C.dough));

/** The rolling pin from which the gong hangs. */
export const beam = () => ink(box(-306, -10, 612, 20, 10, '#C98A4E') + box(-256, -21, 512, 42, 16, C.wood) + line('M-226,-9 H60', 5, '#FFF3C9')
  + each([-96, 96], (x) => box(x - 9, -24, 18, 48, 6, C.chilli)), 4);

/**
 * The dark copy, 5 lower, is painted first and shows as a shadow. The glint appears on lit stars
 * alone and grows with r: for r = 40 it sits at (-8, -8).
 */
export const bigStar = (r: number, isLit: boolean) => star(0, 5, r, C.ink, edge(6)) + star(0, 0, r, isLit ? C.yolk : C.off, edge(5))
  + (isLit ? at(-r / 5, -r / 5, turned(-40, oval(0, 0, r / 6, r / 11, '#FFF', FLAT))) : '');
