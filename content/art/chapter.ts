// biome-ignore-all format: a drawing reads best with one shape a line
// Chapters as landscapes of 1280 x 720, with a road from stage to stage.
import { fade, glow, hill, ink } from './scenery';
import { at, box, C, each, edge, FLAT, line, oval, shape, times } from './shapes';
import { BUILDINGS, bush, tree } from './town';

type Stage = readonly [x: number, y: number];

/** The first chapter: from the stove past the sink to the dark pantry. */
export const stoveCity = (stages: readonly Stage[]) => {
  const road = `M${stages.join(' L')}`;
  const shelf = (y: number) => box(960, y, 340, 14, 4, '#8E5330') + times(5, (i) => box(976 + i * 62, y - 56, 40, 56, 9, [C.rim, '#A9714F', C.taro, '#8A5A40', C.porcelain][(i + y) % 5]!) + box(972 + i * 62, y - 62, 48, 11, 4, C.enamel));
  const sink = ink(shape('M380,560 Q560,500 800,560 Q780,680 600,690 Q420,690 380,560Z', '#E7DCC5') + shape('M404,566 Q560,520 776,566 Q756,664 600,670 Q440,670 404,566Z', '#3E9AA3')
    + line('M460,600 q16,-10 32,0 t32,0 M600,630 q16,-10 32,0 t32,0 M640,580 q14,-9 28,0', 4, '#9AD3D6'), 4);
  return fade('sky', [0, 0, 1280, 400], [[0, '#7CC4B8'], [0.6, '#CBE6C9'], [1, '#FFF0CF']], true)
    + hill(180, 330, 260, '#F6D3A6', '#E9BE90') + hill(640, 320, 230, '#F9E0BC', '#E9BE90') + hill(1010, 330, 280, '#F8DCB4', '#E9BE90')
    + box(0, 300, 1280, 430, 0, '#A9C56B') + times(9, (i) => oval((i * 331) % 1280, 360 + (i * 97) % 330, 120, 22, '#98B65A', FLAT))
    + box(936, 40, 380, 330, 0, '#5A4450') + ink(shelf(150) + shelf(262) + shelf(372), 3) + box(920, 20, 22, 364, 6, '#8E5330', edge(4))
    + sink + line(road, 58, '#A5682F') + line(road, 48, '#F2D6A6') + `<path d="${road}" fill="none" stroke="#D9AE74" stroke-width="5" stroke-dasharray="4 26" stroke-linecap="round"/>`
    + at(150, 392, BUILDINGS.gate(), 0.74) + at(430, 330, tree()) + at(480, 336, bush()) + at(790, 350, tree(), 1.1) + at(60, 650, bush(), 1.3) + at(330, 690, tree(), 1.2)
    + at(900, 690, bush(), 1.2) + at(1180, 660, tree(), 1.3)
    + each(stages, ([x, y]) => oval(x, y + 8, 46, 20, C.ink, `${FLAT} opacity=".25"`) + oval(x, y, 42, 20, '#E7DCC5', edge(4)) + oval(x, y - 3, 30, 13, C.yolk, edge(2.6)))
    + glow('hearth', '#FF9A2E', 150, 370, 260, 160, 0.4)
    + fade('dusk', [700, 0, 580, 720], [[0, '#1A1F3E', 0], [1, '#1A1F3E', 0.4]]);
};
