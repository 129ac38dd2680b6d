// biome-ignore-all format: a drawing reads best with one shape a line
// The town's background: sky, hills, the street, and what stands behind and between its houses.

import { highSky, vegetableBeds } from './beyond';
import { label } from './lettering';
import { fade, glow, hill } from './scenery';
import { at, box, C, dot, each, edge, FLAT, flame, ink, line, oval, shape, times } from './shapes';
import { bush, lantern, pane, sign, steam, tree } from './town';

/** Pennants on a string between two roofs. */
export const garland = (x1: number, y1: number, x2: number, y2: number) => {
  const pennant = (i: number) => {
    const t = 0.14 + i * 0.18;
    const [x, y] = [x1 + (x2 - x1) * t, y1 + (y2 - y1) * t + 184 * t * (1 - t)];
    return shape(`M${x - 11},${y} h22 l-11,22z`, [C.chilli, C.yolk, C.rim][i % 3]!, edge(2.5));
  };
  return line(`M${x1},${y1} Q${(x1 + x2) / 2},${(y1 + y2) / 2 + 92} ${x2},${y2}`, 3) + times(5, pennant);
};
/** Rice heaped into a mountain, with snow-white steam and chilli oil for lava. */
const volcano = () => steam(-24, -300, 1.3) + ink(shape('M-190,0 C-150,-60 -104,-206 -52,-262 Q0,-286 52,-262 C104,-206 150,-60 190,0Z', '#FFF9EC')
  + shape('M190,0 C150,-60 104,-206 52,-262 Q30,-274 10,-276 C60,-200 70,-60 60,0Z', '#E3D9CC', FLAT)
  + shape('M-62,-250 Q0,-290 62,-250 Q56,-214 44,-190 q-8,-26 -18,-22 q-4,70 -18,70 q-12,0 -12,-60 q-10,-8 -16,24 q-4,52 -18,48 q-12,-6 -6,-72 q-12,-22 -18,-38z', C.chilli)
  + oval(0, -262, 40, 10, '#F58A2B') + each([[-110, -60], [-84, -30], [-120, -22], [-40, -54], [-14, -24], [96, -50], [120, -18], [60, -96], [-70, -116]], ([x, y]) => oval(x, y, 9, 4.5, '#E9DCC2', FLAT))
  + shape('M-34,0 v-28 a34,36 0 0 1 68,0 v28z', '#43201D') + flame(0, -20, 1.3) + sign('雪顶火山', -112), 4);

/** The pole that holds one end of a garland, with a lantern on the side of `way`. */
const pole = (way: number) => ink(line('M0,0 V-254', 9) + line('M0,0 V-254', 3.5, C.wood) + dot(0, -256, 6, C.yolk) + line(`M0,-186 h${28 * way}`, 5) + lantern(28 * way, -186), 3);

/** Shaved ice in a bowl, with wafer cones for spires. */
const snowCastle = () => {
  const spire = (x: number, y: number, h: number) => box(x - 25, y, 50, -70 - y, 8, '#DDF3F8') + box(x + 8, y + 4, 14, -78 - y, 5, '#B5DDEA', FLAT)
    + shape(`M${x - 33},${y} L${x},${y - h} L${x + 33},${y}Z`, '#E2B56A') + line(`M${x - 20},${y - 2} L${x + 8},${y - h * 0.7} M${x + 20},${y - 2} L${x - 8},${y - h * 0.7}`, 2.5, '#C08D45')
    + dot(x, y - h, 8, C.chilli) + pane(x, y + 26, 10);
  return ink(spire(-92, -190, 66) + spire(92, -190, 66) + spire(0, -250, 74)
    + shape('M-140,-92 q-6,-44 34,-46 q6,-40 50,-32 q22,-34 58,-20 q36,-14 56,20 q44,-8 50,32 q38,2 32,46z', '#FFFFFF')
    + each([[-98, -116], [-62, -146], [66, -146], [102, -114], [4, -168]], ([x, y]) => oval(x, y, 8, 6, '#A8402F', edge(2.4)))
    + shape('M-150,-96 H150 Q140,-20 84,0 H-84 Q-140,-20 -150,-96Z', '#7FB9DC') + shape('M150,-96 Q140,-20 84,0 H50 Q104,-30 112,-96Z', '#5E9CC8', FLAT)
    + box(-156, -104, 312, 16, 8, '#DDF3F8') + shape('M-30,0 v-36 a30,30 0 0 1 60,0 v36z', '#27496B') + pane(-80, -50, 13) + pane(80, -50, 13) + sign('雪山城堡', -138), 4);
};

/** The board with a townsperson's name, around (0, 0). */
export const nameBoard = (name: string) => box(-42, -14, 84, 28, 14, C.rim, edge(2.5)) + label(name, 0, 0, { size: 17, fill: C.enamel });

interface Street {
  width: number;
  height: number;
  /** The height on which the houses stand. */
  top: number;
  gate: number;
  volcano: number;
  snowCastle: number;
  /** The townspeople, each on a little square between two houses. */
  squares: readonly number[];
  /** Narrower places between houses. */
  gaps: readonly number[];
}

/** The street's slabs, which are larger the nearer they are. */
const slabs = (width: number, from: number) => {
  let y = from;
  return each([24, 32, 42, 54, 66, 80], (h: number, row: number) => {
    const w = h * 3.1;
    const top = y;
    y += h;
    return times(Math.ceil(width / w) + 1, (i: number) => box((i - (row % 2) / 2) * w, top, w - 5, h - 4, h / 4, (i * 5 + row * 3) % 7 < 2 ? '#F2D6A6' : '#EACA96'));
  });
};

/** The whole background. It goes on above and below, where only windows higher than the design show it. */
export const townMap = (street: Street) => {
  const { width, height, squares, gaps } = street;
  const far = height - street.top;
  const hills = times(Math.ceil(width / 400) + 1, (i: number) => hill(i * 400 + 90, far - 30, [290, 210, 330, 240][i % 4]!, ['#F6D3A6', '#F9E0BC', '#F8DCB4'][i % 3]!, '#E9BE90'));
  const clouds = times(Math.ceil(width / 430), (i: number) => at(i * 430 + 150, 96 + (i * 67) % 130, `<g opacity=".7">${oval(0, 0, 70, 17, '#FFF9EC') + oval(30, -14, 40, 17, '#FFF9EC')}</g>`, 0.8 + (i % 3) * 0.15));
  const square = (x: number, i: number) => garland(x - 116, far - 250, x + 116, far - 250) + at(x - 116, far - 4, pole(1)) + at(x + 116, far - 4, pole(-1))
    + at(x + (i % 2 ? 104 : -104), far, bush(), 0.85);
  const gap = (x: number) => at(x, far - 14, tree(), 0.9) + at(x, far, bush(), 0.85);
  return highSky(width) + fade('sky', [0, 0, width, far], [[0, '#7CC4B8'], [0.55, '#CBE6C9'], [1, '#FFF0CF']], true) + glow('dawn', '#FFF3CF', street.gate, far - 200, 440, 380, 0.8)
    + clouds + hills + box(0, far - 28, width, 34, 0, '#8DB24E') + box(0, far + 4, width, 6, 0, '#6E9138') + box(0, far + 10, width, height, 0, '#D9B07A') + slabs(width, far + 14) + vegetableBeds(width)
    + at(street.volcano, far - 2, volcano()) + at(street.snowCastle, far - 2, snowCastle()) + each(squares, square) + each(gaps, gap);
};
