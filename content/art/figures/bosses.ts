// biome-ignore-all format: a drawing reads best with one shape a line
// A boss has a body of its own, a heavier outline, and one absurd sign of rank.
import { box, C, dark, dot, each, edge, FLAT, flame, line, oval, shape, star } from '../shapes';
import { ear, eyes, PINK } from './mice';
import { figures, scallop, shadow, stick, type Tones } from './pieces';

/**
 * The drawing faces left, with y running negative upwards. The first path is the whole head and
 * the second lays shade over its right side. Both start at 46,-88 and share the curve down to
 * 0,-54, so a change to that jaw line has to be made in both or the shade will leave the edge.
 * Callers append the head after the ears, which lets it cover the ear roots; anything worn at the
 * neck, such as the baron's bow, has to come after it.
 */
const head = (c: Tones) => shape('M46,-88 C46,-64 26,-54 0,-54 C-24,-54 -54,-60 -58,-74 C-58,-84 -46,-88 -38,-98 C-30,-114 -16,-122 4,-122 C30,-122 46,-108 46,-88Z', c.main)
  + shape('M46,-88 C46,-64 26,-54 0,-54 C-10,-54 -22,-55 -32,-57 C10,-58 34,-74 30,-115 C40,-109 46,-100 46,-88Z', c.dark, FLAT);
/**
 * The tooth is placed by its top left corner and runs from y -64 to -52, while the jaw near x -37
 * ends at about -59, so some 7 units show below it. The nose reaches x -64.5, just past the head's
 * tip at -58. Each face string begins with this piece, so moustache, mouth and eyes paint over it.
 */
const SNOUT = box(-42, -64, 11, 12, 2, '#FFF') + dot(-57, -80, 7.5, '#7B4A5E');
/**
 * Spread into a drawing as two separate parts, so the key names matter as much as the shapes. Each
 * foot is centred at y -6 with a half-height of 8, which puts its sole at 2, slightly under the
 * zero line.
 */
const FEET = { leg1: oval(-20, -6, 18, 8, PINK), leg2: oval(22, -6, 18, 8, PINK) };

/**
 * Within a part, strings are joined in paint order, and later pieces cover earlier ones. Rims come
 * from stroking one path twice: the magnet is 24 wide, then 16, leaving 4 on each side, so both
 * copies must change together. Coordinates are absolute and nothing ties a hand to what it holds.
 * The king's shaft runs from 50,-4 to 62,-92 and passes x 54.9 at y -40, where his hand sits at
 * 55; move one and the other must follow. Clothes use fixed colours, so only pieces drawn from the
 * tones change with them.
 */
const RULERS = figures({
  king: { name: '叉冠大王', colour: '#8A7690', outline: 4, draw: (c) => ({
    shadow: shadow(56),
    back: stick('M40,-18 C70,-8 80,-34 64,-46', 5, PINK)
      + shape('M-30,-92 Q-58,-50 -52,-8 L60,-8 Q66,-56 40,-92Z', C.rim) // tea towel
      + line('M-50,-34 h108 M40,-90 q14,40 10,82 M-38,-80 q-8,40 -4,72', 4, '#7FC0B4'),
    ...FEET,
    body: shape('M-46,-38 C-48,-72 -26,-88 2,-88 C32,-88 50,-68 48,-36 C46,-10 24,-7 0,-7 C-24,-7 -44,-12 -46,-38Z', c.main)
      + oval(-6, -38, 30, 28, '#F3E6D8', FLAT) + line('M-10,-24 q4,4 8,0', 3) + ear(34, -116, 20, c.main)
      + ear(-22, -122, 18, c.main) + head(c),
    face: SNOUT + eyes(9, [-26, -93], [4, -95])
      + line('M-34,-105 l15,4 M18,-109 l-22,6', 5.5)
      + shape('M-46,-74 q-2,14 -18,14 q14,12 28,-4 q16,14 34,0 q-16,0 -18,-12 q-14,-8 -26,2z', '#5B4660'), // moustache
    hat: shape('M-24,-112 L-28,-144 q4,-6 8,0 l4,18 h4 v-21 q4,-6 8,0 l1,20 h6 l2,-20 q4,-6 8,0 l-1,21 h4 l5,-18 q5,-5 8,1 L28,-110 Q2,-124 -24,-112Z', C.steel)
      + dot(2, -120, 4.5, C.yolk),
    tool: stick('M50,-4 L62,-92', 4, C.steel)
      + shape('M44,-108 h36 q0,21 -18,21 q-18,0 -18,-21z', C.steel) + oval(62, -108, 18, 5, '#8FA3AD'),
    arms: dot(-46, -38, 10, c.main) + dot(55, -40, 10, c.main),
  }) },
  general: { name: '漏勺元帅', colour: '#A8825E', outline: 4, draw: (c) => ({
    shadow: shadow(54),
    back: stick('M38,-16 C70,-10 78,-38 60,-50', 5, PINK) + stick('M-56,-4 L-66,-112', 4, C.steel)
      + stick('M-66,-110 q-20,-14 -14,-38 q14,-12 28,0 q6,24 -14,38 M-66,-110 v-44 M-75,-116 q-6,-16 2,-34 M-57,-116 q6,-16 -2,-34', 3.4, C.steel), // a whisk for a standard
    ...FEET,
    body: shape('M-44,-40 C-46,-74 -24,-90 4,-90 C34,-90 50,-68 48,-38 C46,-12 24,-7 2,-7 C-22,-7 -42,-14 -44,-40Z', '#3E6E8C')
      + shape('M48,-38 C46,-12 24,-7 2,-7 C-6,-7 -14,-8 -20,-10 C20,-12 36,-40 32,-80 Q50,-66 48,-38Z', dark('#3E6E8C'), FLAT)
      + line('M-30,-74 L36,-16', 13) + line('M-30,-74 L36,-16', 7.5, C.yolk) + line('M-24,-72 l5,-6 M-12,-62 l5,-6 M0,-51 l5,-6 M12,-40 l5,-6 M24,-30 l5,-6', 2.2) // tape measure
      + ear(36, -112, 19, c.main) + ear(-24, -118, 17, c.main) + head(c),
    face: SNOUT + eyes(9, [-26, -92], [4, -94])
      + line('M-36,-103 l17,4 M20,-107 l-24,6', 5.5) + line('M-48,-66 q14,9 30,3', 4) + line('M22,-78 l16,-3 M22,-72 l15,4', 2.4),
    hat: shape('M-42,-104 Q-40,-150 6,-152 Q50,-150 50,-102 Q4,-124 -42,-104Z', C.steel) // a colander for a helmet
      + shape('M-50,-100 Q4,-126 58,-98 l-3,-9 Q4,-134 -48,-109z', '#8FA3AD')
      + each([[-20, -124], [-4, -130], [12, -131], [28, -126], [-10, -141], [6, -143], [20, -140]], ([x, y]) => dot(x, y, 2.8, '#6B7C86', FLAT))
      + shape('M6,-152 q-4,-16 8,-22 q14,4 8,18 q-6,6 -16,4z', C.scallion), // an onion top for a plume
    arms: dot(-54, -42, 10, c.main) + dot(54, -44, 10, c.main),
  }) },
  baron: { name: '磁铁男爵', colour: '#7C8494', outline: 4, draw: (c) => ({
    shadow: shadow(50),
    back: stick('M34,-16 C66,-6 80,-30 64,-48', 5, PINK) + shape('M20,-60 L62,-8 L40,-14 L34,-4 L10,-30Z', '#4A3A5A'), // coat tails
    ...FEET,
    body: shape('M-38,-38 C-42,-70 -22,-88 2,-88 C28,-88 44,-68 42,-38 C40,-12 22,-7 2,-7 C-20,-7 -36,-14 -38,-38Z', '#5B4670')
      + shape('M-26,-60 H16 L-6,-12Z', C.enamel, edge(3)) + dot(-6, -34, 2.6, C.ink, FLAT) + dot(-6, -25, 2.6, C.ink, FLAT)
      + each([[14, -30, 30], [25, -27, -10], [35, -33, -50]], ([x, y, turn]) => `<g transform="rotate(${turn} ${x} ${y})">${box(x - 7, y - 3, 14, 7, 3.5, 'none', edge(2.4, C.yolk))}</g>`) // a chain of paper clips
      + ear(38, -110, 18, c.main) + ear(-28, -116, 16, c.main) + head(c) + shape('M-6,-49 l-15,-7 v15z M-6,-49 l15,-7 v15z', C.yolk, edge(3)),
    face: SNOUT + eyes(8, [-26, -92], [5, -93]) + dot(5, -93, 14, 'none', edge(4, C.yolkDark)) + line('M18,-87 q10,12 6,26', 2, C.yolk) // a monocle
      + line('M-36,-103 l17,5 M20,-114 q-12,-4 -24,3', 5) + line('M-48,-71 q16,8 28,-1 q4,-6 -3,-7', 4),
    hat: line('M-20,-166 V-146 a24,24 0 0 0 48,0 V-166', 24) + line('M-20,-166 V-146 a24,24 0 0 0 48,0 V-166', 16, C.porcelain) // a magnet for horns
      + box(-30, -178, 20, 18, 3, C.steel) + box(18, -178, 20, 18, 3, C.steel) + line('M-5,-172 l6,-6 2,10 7,-7', 3, C.yolk),
    tool: stick('M54,-4 L56,-62', 4, C.steel) + oval(56, -66, 13, 5, '#8FA3AD', edge(3)), // a nail for a cane
    arms: dot(-42, -40, 10, c.main) + dot(52, -42, 10, c.main),
  }) },
  empress: { name: '冰格太后', colour: '#D9D2DE', outline: 4, draw: (c) => ({
    shadow: shadow(58),
    back: stick('M44,-18 C72,-10 80,-36 66,-50', 5, PINK) + shape(scallop(6, -82, 54, 16), C.enamel, edge(3)) + dot(6, -82, 47, 'none', `${edge(3, '#9CC6DA')} stroke-dasharray="1 9"`), // a cake doily for a ruff
    ...FEET,
    body: shape('M-26,-66 C-44,-50 -54,-30 -54,-12 Q0,0 56,-12 C56,-32 46,-52 30,-66Z', '#6FAFCF') + shape('M54,-13 Q38,-9 22,-8 Q38,-34 24,-64 C44,-52 54,-32 54,-13Z', dark('#6FAFCF'), FLAT)
      + shape('M-50,-30 Q0,-18 52,-30 L56,-12 Q0,0 -54,-12Z', C.enamel, edge(3)) + line('M-8,-50 v20 M-17,-45 l18,10 M-17,-35 l18,-10', 3, '#FFF')
      + ear(36, -112, 18, c.main) + ear(-24, -118, 16, c.main) + head(c),
    face: SNOUT + eyes(9, [-26, -92], [4, -94]) + each([[-26, -93], [4, -95]], ([x, y]) => shape(`M${x - 9},${y} a9,10.5 0 0 1 18,0z`, C.taro, edge(3)) + line(`M${x + 9},${y} l6,-4`, 3))
      + line('M-46,-67 q14,6 26,0', 4) + oval(18, -76, 8, 5, C.blush, `${FLAT} opacity=".7"`) + dot(-12, -72, 2, C.ink, FLAT),
    hat: each([[-25, -146], [13, -146], [-6, -158]], ([x, y]) => box(x, y, 21, 30, 5, '#CFEAF2', edge(3)) + line(`M${x + 6},${y + 7} v7`, 3, '#FFF')) // ice cubes in their tray
      + shape('M-31,-130 H40 L34,-112 Q4,-122 -25,-112Z', C.porcelain) + star(4, -123, 6, C.yolk, edge(2)),
    tool: stick('M56,-8 L62,-78', 5) + `<g transform="rotate(5 62 -78)">${shape('M49,-74 v-30 q0,-14 13,-14 q13,0 13,14 v30z', C.mint) + line('M58,-104 v20 M67,-104 v20', 2.6, '#7FC0B4')}</g>`, // an ice lolly
    arms: dot(-44, -44, 9, c.main) + dot(57, -44, 9, c.main),
  }) },
});

/** A stockpot on wheels. It hides whoever sits in it up to the belt. */
const chariot = stick('M-72,-44 h-14 M76,-44 h14', 5, C.steel)
  + shape('M-68,-48 H72 L65,-14 Q63,-4 52,-4 H-48 Q-59,-4 -61,-14Z', C.steel) + shape('M72,-48 L65,-14 Q63,-4 52,-4 H24 Q50,-14 53,-48Z', '#8FA3AD', FLAT)
  + box(-74, -55, 152, 11, 5, '#DCE6EA') + line('M-51,-37 L-47,-18', 4, '#FFF') + flame(2, -13, 0.8)
  + each([-38, 42], (x) => dot(x, -9, 13, C.yolk) + each([[-4, -4], [4, -4], [-4, 4], [4, 4]], ([dx, dy]) => dot(x + dx, -9 + dy, 2, C.ink, FLAT))); // buttons for wheels
/**
 * The pole's foot at 62,-20 falls inside the pot's outline, and the flag's lower corner at 69,-112
 * lies on the pole's slant. It flies to the right, clear of the general's whisk at x -66.
 */
const banner = stick('M62,-20 L72,-150', 4) + shape('M72,-150 L118,-138 L104,-124 L114,-108 L69,-112Z', C.chilli) + dot(86, -129, 6.5, C.yolk, edge(2.4));

/**
 * The marshal is built apart because he borrows from the general, who must already exist in the
 * finished set. The spread copies name, colour and outline, so an edit to those reaches both,
 * while the general's own entry stays unchanged. A boss who borrows nothing belongs in the set
 * above.
 */
export const LEADERS = {
  ...RULERS,
  ...figures({
    marshal: { ...RULERS.general, draw: (...tones) => {
      // Tones are passed straight through, so the general is drawn afresh for each call and his
      // later changes carry over. The banner is appended to the back, which keeps the tail and
      // whisk and paints over them. The shadow grows from 54 to 74 to suit a rim running from x
      // -74 to 78. The general has no tool, so the pot takes a free slot; give him one and it
      // would vanish here.
      const parts = RULERS.general.draw(...tones);
      return { ...parts, shadow: shadow(74), back: parts.back + banner, tool: chariot };
    } },
  }),
};
