// biome-ignore-all format: a drawing reads best with one shape a line

import { label } from './lettering';
import { bricks } from './scenery';
import { at, box, C, dot, each, edge, FLAT, flame, ink, line, oval, shape, times } from './shapes';

// Buildings are kitchenware with a door, lit windows and a name board. They stand on (0, 0), 220 to 370 wide, outline 4.
export const sign = (text: string, y: number) => {
  // The board grows with its text: 24 for each character plus 36 of margin, so four characters
  // give 132 and two give 84.
  const w = text.length * 24 + 36;
  // `y` is the top edge, while x is centred on 0. The inner frame is inset by 4 all round, and the
  // text sits at half of the height of 36.
  return box(-w / 2, y, w, 36, 8, C.rim) + box(-w / 2 + 4, y + 4, w - 8, 28, 5, 'none', edge(1.5, '#7FC0B4'))
    + label(text, 0, y + 18, { size: 20, fill: C.enamel });
};
/**
 * The arch is a half circle of radius w / 2, and the straight sides get the rest of the height: 74
 * - 28 = 46 by default. `h` must stay above w / 2, or the sides would run downwards.
 */
const door = (w = 56, h = 74, colour = '#8E4A2E') => shape(`M${-w / 2},0 v${w / 2 - h} a${w / 2},${w / 2} 0 0 1 ${w},0 v${h - w / 2}z`, colour)
  + line(`M0,0 v${-h}`, 3)
  + dot(8, h * -0.42, 3, C.yolk, FLAT) + dot(-8, h * -0.42, 3, C.yolk, FLAT);
/** The door of a house, wide open, with light inside. */
export const openDoor = (w = 56, h = 74) => ink(shape(`M${-w / 2},0 v${w / 2 - h} a${w / 2},${w / 2} 0 0 1 ${w},0 v${h - w / 2}z`, '#FFD98A')
  + shape(`M${-w / 2 + 7},0 v-${h * 0.4} q${w / 2 - 7},-${h * 0.3} ${w - 14},0 v${h * 0.4}z`, C.yolk, FLAT)
  + shape(`M${-w / 2},0 v${w / 2 - h} l-15,-8 v${h - w / 2 + 14}z M${w / 2},0 v${w / 2 - h} l15,-8 v${h - w / 2 + 14}z`, '#8E4A2E'), 4);
export const pane = (x: number, y: number, r = 14) => dot(x, y, r, C.yolk) + line(`M${x - r},${y} h${2 * r} M${x},${y - r} v${2 * r}`, 3);
/**
 * A mirrored pair. Without `r`, undefined is passed on and `pane` falls back to its own default of
 * 14.
 */
const panes = (x: number, y: number, r?: number) => pane(-x, y, r) + pane(x, y, r);
/**
 * The point (x, y) is the upper end of the cord, so give the spot it hangs from. The tassel ends
 * 59 below it.
 */
export const lantern = (x: number, y: number) => line(`M${x},${y} v22 M${x},${y + 50} v9`, 3) + oval(x, y + 36, 15, 13, C.chilli)
  + oval(x, y + 36, 6, 13, '#E0604A', edge(2))
  + line(`M${x - 7},${y + 24} h14 M${x - 7},${y + 49} h14`, 4.5, C.yolk);
/**
 * The opacity is set on the group, not on each puff, so overlapping puffs don't show through one
 * another.
 */
export const steam = (x: number, y: number, scale = 1) => at(x, y, `<g opacity=".9">${dot(0, 0, 16, '#FFF') + dot(18, -8, 20, '#FFF')
  + dot(40, -2, 14, '#FFF')
  + dot(10, -26, 13, '#FFF') + dot(26, -42, 8, '#FFF')}</g>`, scale);

/**
 * Each entry builds its drawing when called. Strings are joined in painting order, so later parts
 * cover earlier ones, and many joints rely on that.
 */
export const BUILDINGS = {
  gate: () => { // the stove itself: brick, an oven mouth, a wok for a roof
    // Three battlements 24 wide at steps of 32 span 88, which overhangs the 76 of the tower by 6
    // on both sides.
    const tower = (x: number) => box(x - 38, -200, 76, 200, 6, '#B3543F')
      + times(3, (i: number) => box(x - 44 + i * 32, -222, 24, 30, 5, '#CE6B4C')) + pane(x, -130, 16);
    // The rim covers the lower edge of the wok and the top of the wall. The oven mouth is left
    // empty here; `GATE_FIRE` uses the same coordinates and fits into it.
    return ink(shape('M-120,-232 Q-110,-312 0,-316 Q110,-312 120,-232Z', '#5A5F6B')
      + shape('M40,-305 Q100,-296 108,-236 h-30 Q80,-284 40,-305Z', '#474B57', FLAT)
      + box(-132, -242, 264, 20, 10, '#737987') + dot(0, -322, 12, C.chilli) + box(-118, -226, 236, 226, 6, '#BC5942')
      + `<g ${FLAT}>${bricks(-112, -218, 224, 216, [48, 36], ['#CE6B4C', '#D98060'])}</g>` + tower(-146) + tower(146)
      + shape('M-66,0 v-92 a66,66 0 0 1 132,0 v92z', '#E7DCC5') + shape('M-50,0 v-90 a50,50 0 0 1 100,0 v90z', '#43201D')
      + `<g ${FLAT}>${shape('M-48,-2 v-20 q48,-40 96,0 v20z', '#8E2F1E')}</g>`
      + sign('灶城大门', -216), 4);
  },
  steamer: () => {
    const basket = (i: number) => {
      // Baskets get 22 narrower and rise by 66, but are 70 high, so each overlaps the one below by
      // 4. The widths are 214, 192 and 170.
      const [w, y] = [214 - i * 22, -74 - i * 66];
      // One slat fewer for each 22 of lost width keeps the right margin at 16 in every basket. The
      // slats run from y + 16 to y + 56, between the two bands.
      return box(-w / 2, y, w, 70, 10, '#E2B56A')
        + times(9 - i, (k: number) => line(`M${-w / 2 + 22 + k * 22},${y + 16} v40`, 2.5, '#C08D45'))
        + box(-w / 2 - 6, y - 2, w + 12, 16, 7, '#C98F49') + box(-w / 2 - 6, y + 56, w + 12, 14, 7, '#C98F49');
    };
    // The lanterns start at x 101, just inside the end of the second basket's upper band at 102.
    // Changing the basket sizes means moving them too.
    return ink(times(3, basket) + shape('M-86,-208 Q-70,-262 0,-266 Q70,-262 86,-208Z', '#EDC985')
      + line('M-60,-214 Q-40,-250 0,-262 M60,-214 Q40,-250 0,-262 M0,-212 V-262 M-74,-230 H74', 2.5, '#C08D45')
      + oval(0, -270, 16, 9, '#C98F49')
      + door(56, 70) + panes(72, -36) + panes(50, -108, 13) + sign('食神公会', -190) + lantern(-101, -134) + lantern(101, -134), 4);
  },
  // The handle is one path drawn twice, 26 wide and then 17, which leaves 4.5 of outline on both
  // sides. Handle and spout come before the body so that it hides their ends.
  teapot: () => ink(line('M92,-160 C176,-176 172,-46 92,-52', 26) + line('M92,-160 C176,-176 172,-46 92,-52', 17, '#F4F7F2')
    + shape('M-84,-56 C-140,-66 -130,-150 -166,-182 l26,-18 C-100,-160 -112,-112 -78,-112Z', '#F4F7F2')
    + shape('M-112,-92 C-112,-160 -64,-190 0,-190 C64,-190 112,-160 112,-92 C112,-36 84,0 60,0 H-60 C-84,0 -112,-36 -112,-92Z', '#F4F7F2')
    + shape('M112,-92 C112,-36 84,0 60,0 H10 C70,-20 96,-70 84,-160 Q112,-136 112,-92Z', '#C9DCE6', FLAT)
    + line('M-106,-70 q18,-22 36,0 q-18,20 -36,0 M70,-66 q18,-22 36,0 q-18,20 -36,0 M-92,-130 q14,-10 26,0 M62,-130 q14,-10 28,0', 5, C.porcelain)
    + shape('M-76,-176 Q-50,-232 0,-234 Q50,-232 76,-176 Q0,-154 -76,-176Z', C.porcelain)
    + line('M-56,-186 Q0,-170 56,-186', 4, '#9CC3E4') + dot(0, -242, 13, C.chilli)
    + door(58, 76) + panes(54, -104, 15) + sign('茶壶商城', -164), 4),
  // The front is tightly stacked: the diamond ends at -88, the sign fills -84 to -48, and the door
  // is only 46 high to fit below.
  jar: () => ink(shape('M-70,-176 C-128,-150 -124,-40 -80,0 H80 C124,-40 128,-150 70,-176Z', '#8A4B33')
    + shape('M70,-176 C128,-150 124,-40 80,0 H26 C80,-40 84,-130 46,-176Z', '#6C3728', FLAT)
    + line('M-92,-70 Q-96,-130 -62,-152', 8, '#C98A66') + box(-80, -192, 160, 24, 11, '#A25E40')
    + shape('M-112,-190 Q-20,-236 0,-262 Q20,-236 112,-190 Q0,-172 -112,-190Z', '#E2B56A')
    + line('M0,-256 L-66,-192 M0,-256 V-184 M0,-256 L66,-192', 3, '#C08D45')
    + shape('M0,-168 L40,-128 L0,-88 L-40,-128Z', C.chilli) + label('酱', 0, -128, { size: 34, fill: C.yolk })
    + door(54, 46, '#5E3424') + sign('合成屋', -84), 4),
  stall: () => {
    // Jars stand 36 apart with lids 32 wide. Their lowest 6 disappear behind the counter, which is
    // painted later.
    const jar = ([x, colour]: readonly [number, string]) => box(x, -92, 28, 36, 7, colour) + box(x - 2, -98, 32, 10, 4, C.enamel);
    // Six stripes of 42 span -126 to 126 at the bottom, and six of 37 span -111 to 111 at the top,
    // so the awning flares without gaps.
    const stripe = (i: number) => shape(`M${i * 42 - 126},-132 L${i * 37 - 111},-184 h37 L${i * 42 - 84},-132 q-21,22 -42,0z`, i % 2 ? C.enamel : C.rim);
    // From back to front: posts, back wall, jars, counter, awning. The awning's scallops hide the
    // tops of the posts.
    return ink(box(-104, -130, 14, 130, 4, '#B9743C') + box(90, -130, 14, 130, 4, '#B9743C')
      + box(-92, -120, 184, 60, 0, '#6B4032')
      + each([[-64, C.chilli], [-28, C.yolk], [8, C.scallion], [44, C.taro]], jar) + box(-116, -62, 232, 62, 8, '#C98A4E')
      + times(5, (i: number) => line(`M${-92 + i * 46},-50 v40`, 3, '#A5682F')) + times(6, stripe) + sign('交易场', -206), 4);
  },
  tower: () => { // bowls upside down, one on the other, and a lantern that never goes out
    const bowl = (i: number) => {
      // The step of 62 equals the height of a bowl, so four of them end at -248, where the mast in
      // the last part begins.
      const [w, y] = [196 - i * 30, -i * 62];
      return shape(`M${-w / 2},${y} Q${-w / 2 + 4},${y - 58} ${-w / 4},${y - 62} H${w / 4} Q${w / 2 - 4},${y - 58} ${w / 2},${y}Z`, i % 2 ? '#E9F1EE' : '#4F6FA3')
        + shape(`M${w / 2},${y} Q${w / 2 - 4},${y - 58} ${w / 4},${y - 62} H${w / 8} Q${w / 3},${y - 50} ${w / 3},${y}Z`, i % 2 ? '#C9DCE6' : '#3B5684', FLAT)
        + box(-w / 2 - 5, y - 10, w + 10, 12, 6, i % 2 ? C.porcelain : '#E9F1EE');
    };
    // Each bowl has its own row: door and side windows, then the sign at -118 to -82, then one
    // window in each of the upper two.
    return ink(times(4, bowl) + line('M0,-248 V-292', 5) + dot(0, -284, 17, C.chilli) + dot(0, -284, 8, C.yolk, edge(2.4)) + oval(0, -249, 22, 6, '#4F6FA3')
      + panes(64, -34, 11) + pane(0, -160, 13) + pane(0, -218, 10) + door(50, 58, '#5E3424') + sign('魔塔', -118), 4);
  },
  den: () => { // a basket upside down, the house of the mice
    // Higher rows are shorter and flatter: the curve's control point lies 16 below the ends in the
    // first row and 10 below in the fourth.
    const weave = (i: number) => line(`M${-112 + i * 11},${-34 - i * 32} Q0,${-18 - i * 34} ${112 - i * 11},${-34 - i * 32}`, 3, '#B07C3C');
    // Ears come first, so the basket covers their roots. The two yellow dots are eyes in the dark
    // doorway.
    return ink(shape('M-84,-142 L-92,-196 L-44,-168Z M84,-142 L92,-196 L44,-168Z', '#E2B56A') + shape('M-80,-152 L-84,-180 L-58,-166Z M80,-152 L84,-180 L58,-166Z', '#F2ABA0', FLAT)
      + shape('M-122,0 C-128,-100 -92,-178 0,-178 C92,-178 128,-100 122,0Z', '#E2B56A') + shape('M122,0 C128,-100 92,-178 0,-178 Q84,-140 86,0Z', '#C98F49', FLAT)
      + times(4, weave) + box(-130, -16, 260, 18, 8, '#C98F49')
      + shape('M-46,0 v-46 a46,46 0 0 1 92,0 v46z', '#43201D') + oval(0, -7, 40, 10, C.chilli) + dot(-16, -42, 5, C.yolk, FLAT) + dot(16, -42, 5, C.yolk, FLAT)
      + sign('宠物窝', -136), 4);
  },
  sweets: () => { // a lacquered box of wedding sweets, tier on tier, under its handle
    // The yellow band starts 6 above its tier. Tiers are placed 4 apart, so the band also closes
    // that gap.
    const tier = (w: number, y: number, h: number) => box(-w / 2, y, w, h, 16, C.chilli) + box(w / 2 - 40, y + 8, 36, h - 12, 12, C.chilliDark, FLAT)
      + box(-w / 2 - 7, y - 6, w + 14, 14, 7, C.yolk);
    // Scaling would thicken the outline as well. Dividing by `scale` cancels this: at 1.5 the edge
    // is about 2.27, which is drawn as 3.4 again.
    const heart = (x: number, y: number, scale: number, fill: string) => at(x, y, shape('M0,14 C-26,-2 -16,-22 0,-9 C16,-22 26,-2 0,14Z', fill, edge(3.4 / scale)), scale);
    // Kept as a constant because it is stroked twice, 18 and then 10 wide, for an outline of 4
    // like that of the building.
    const handle = 'M-112,-96 V-206 Q-112,-266 -52,-266 H52 Q112,-266 112,-206 V-96';
    // The lowest tier's band hides the ends of the handle. The short arms at the end reach from
    // the handle to x 134, where the lanterns hang.
    return ink(line(handle, 18) + line(handle, 10, '#C98F49') + tier(232, -92, 92) + tier(186, -152, 56) + tier(132, -208, 52)
      + label('囍', 0, -178, { size: 36, fill: C.yolk }) + heart(0, -268, 1.5, C.blush) + heart(0, -226, 0.7, C.enamel)
      + door(56, 70) + panes(72, -42) + sign('结婚礼堂', -139) + lantern(-134, -214) + lantern(134, -214) + line('M-112,-212 h-22 M112,-212 h22', 5), 4);
  },
};
/** The fires that burn in the gate. */
export const GATE_FIRE = [flame(-26, -20, 1.4) + flame(26, -19, 1.3), flame(0, -31, 2.2)] as const;
/** Spring onions are the trees, leaf cabbages the bushes. */
export const tree = () => ink(shape('M-8,0 Q-14,-40 -34,-92 Q-14,-84 -4,-52 Q-12,-104 -4,-132 Q10,-110 8,-54 Q18,-90 38,-98 Q18,-50 9,0Z', C.scallion)
  + shape('M-9,0 Q-11,-22 -14,-34 h25 Q9,-20 9,0 q-9,6 -18,0z', '#F5F3DC') + line('M-2,-2 v-26 M4,-2 v-24', 2.5, '#CBD3A2'), 3.5);
export const bush = () => ink(shape('M-34,-6 Q-48,-36 -26,-42 Q-18,-62 0,-54 Q20,-64 28,-42 Q48,-34 34,-6 Q0,6 -34,-6Z', '#7DB247')
  + line('M-12,0 Q-18,-24 -8,-38 M12,0 Q18,-24 8,-38 M0,2 V-42', 7, '#F5F3DC'), 3.5);
