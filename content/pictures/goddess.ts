// biome-ignore-all format: a drawing reads best with one shape a line
/** The goddess of the kitchen lives on top of a cake that the mice have gnawed to a ruin. */
import { ROLE_SKILL_ID as ID } from '../../src/define';
import { avatar, food, mouse } from '../art/figures';
import { counter, glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { wings } from '../art/props';
import { at, box, C, dark, dot, each, edge, FLAT, flame, flip, ink, line, oval, shape, star, times } from '../art/shapes';
import { steam } from '../art/town';
import { mark, series } from './marks';
import type { PictureSource } from './picture';


/**
 * Composes three scenes around the same winged figure, together with the doors and skill icons
 * that belong to them. Cake storeys, candles and berries are built with their foot or top at a
 * known height, so a scene can stack them by plain coordinates. Scenes are summed from back to
 * front and laid out from the top left corner, whereas the doors and icons are drawn about their
 * middle.
 */
const FOLDER = 'image/form/goddess/';
const SPONGE = '#EDBF7A';
const JAM = '#D9604F';

/**
 * Wings come before the body to lie behind it. The halo is drawn twice, 10 wide and then 5 wide in
 * yellow, which leaves a dark edge of 2.5 on both sides of the ring.
 */
const goddess = (scale: number) => large(
  at(4, -72, wings(2), 1.7) + avatar('girl', { ...RIM, coat: C.enamel, hair: '#E8A93A' })
  + oval(8, -190, 30, 8, 'none', edge(10)) + oval(8, -190, 30, 8, 'none', edge(5, C.yolk)), scale);

/** One storey from (0, 0) down: sponge, a layer of jam, and cream that drips. */
const tier = (width: number, drips: number) => {
  // The cream hangs over by 8 on either side, hence the 16. A width of 590 with 14 drips gives
  // steps of about 43.3.
  const [left, step] = [-width / 2, (width + 16) / drips];
  // The drips run from right to left, and their steps add up to the width plus 16, so the path
  // arrives back at its start. Even drips hang lower than odd ones.
  return ink(box(left, 0, width, 112, 10, SPONGE) + box(left + 2, 62, width - 4, 14, 0, JAM, FLAT)
    + box(-left - 26, 2, 24, 108, 0, dark(SPONGE), `${FLAT} opacity=".35"`)
    + shape(`M${left - 8},12 q0,-18 18,-18 H${-left - 10} q18,0 18,18 ${times(drips, (i) => `q${-step / 2},${i % 2 ? 18 : 32} ${-step},0`)}Z`, C.enamel), 4);
};
/**
 * Stands on y = 0 and grows upwards. The stripes depend on the height: 70 gives three, 64 gives
 * two and 36 gives one. An unlit candle gets a bent wick and a curl of smoke in place of the
 * flame.
 */
const candle = (height: number, isLit: boolean) => ink(box(-9, -height, 18, height, 4, C.mint)
  + times(Math.floor(height / 22), (i) => line(`M-7,${-8 - i * 20} l14,-8`, 4, C.rim)) + (isLit ? flame(0, -height - 15, 1.1) : line(`M0,${-height} q-1,-5 3,-9`, 3)))
  + (isLit ? '' : line(`M4,${-height - 18} q9,-8 0,-16 q-9,-8 0,-16`, 4, C.enamel));
/**
 * The lowest point of the curve lies at 0, so y is the height of the surface on which the berry
 * rests.
 */
const berry = (x: number, y: number) => at(x, y, ink(shape('M0,-30 Q18,-12 14,-4 Q0,4 -14,-4 Q-18,-12 0,-30Z', C.chilli)) + each([[-5, -10], [5, -12], [0, -19]], ([a, b]) => dot(a, b, 1.6, C.yolk)));

/**
 * Storeys lie 108 apart but are 112 high, so each upper one overlaps the one below by 4 and must
 * be drawn after it. Berries and the lower candles stand 4 above a storey's top, on the cream: 406
 * for the storey at 410. Moving a storey means moving what stands on it.
 */
const ruin =
  steam(130, 170, 1.4) + steam(560, 90, 1.6) + steam(622, 236, 1) + glint(230, 70) + glint(470, 40, 7) + glint(500, 170, 11) +
  oval(350, 522, 336, 12, C.enamel, edge(4)) +
  at(350, 410, tier(590, 14)) + at(350, 302, tier(410, 10)) + at(350, 194, tier(230, 6)) +
  shape('M140,474 H560 Q600,420 465,366 H235 Q200,300 350,258', 'none', `${edge(6, C.enamel)} stroke-dasharray="1 15"`) +
  at(76, 406, candle(64, true)) + at(170, 298, candle(70, true)) + at(532, 298, candle(36, false)) +
  berry(116, 406) + berry(206, 298) + berry(258, 190) + berry(444, 190) +
  at(604, 404, mouse('scout', RIM), 0.9) +
  at(346, 190, goddess(0.86));

/**
 * Centred on x = 300 though the picture is 592 wide; the list shifts it left by 4 to bring the
 * middle to 296. The counter is moved right by 4 to cancel that shift. It comes after the figures
 * and covers their feet.
 */
const offering =
  steam(110, 190, 1.5) + steam(470, 110, 1.3) + glint(180, 110) + glint(440, 190, 11) + glint(530, 50, 7) +
  at(294, 290, goddess(1.3)) +
  at(80, 272, food('stove', RIM)) + at(520, 272, flip(food('xiaolong', RIM))) +
  at(4, 0, counter(410, 592, 442)) +
  box(20, 266, 560, 142, 24, C.wood, edge(4)) + box(32, 276, 536, 116, 16, C.night, edge(2));

/**
 * The cup's handles are rings at 330 - 77 and 330 + 77, drawn before the bowl so that it hides
 * their inner parts. 330 is half of the picture's width.
 */
const altar =
  glint(250, 40) + glint(420, 34, 7) + glint(610, 60, 10) + glint(46, 50, 7) +
  counter(244, 660, 276) +
  at(128, 246, goddess(1.08)) +
  steam(290, 140, 1.2) + steam(352, 136, 1.3) +
  ink(each([-44, 44], (x) => box(330 + x - 8, 222, 16, 24, 4, C.yolkDark) + dot(330 + x * 1.75, 176, 13, 'none', 'stroke-width="7"'))
    + shape('M262,164 H398 Q398,232 330,232 Q262,232 262,164Z', C.yolk) + box(254, 152, 152, 16, 8, C.enamel) + star(330, 198, 15, C.chilli), 4) +
  at(448, 244, candle(66, true)) + at(540, 246, large(flip(food('tangyuan', RIM)), 1.35)) + berry(612, 244);

const arch = (colour: string, sign: string) => ink(shape('M-26,28 V-4 a26,26 0 0 1 52,0 V28Z', colour) + shape('M-17,28 V-3 a17,17 0 0 1 34,0 V28Z', '#FFD98A', edge(2)) + sign);

/**
 * The key is the skill's identifier and the pair holds the icon's name and the colour of the ring
 * around it.
 */
const SKILL_ICONS: Record<number, [IconName, string]> = {
  [ID.ITEM]: ['stage', C.chilli], [ID.CLOTHES]: ['equip', C.rim], [ID.RINGS]: ['gem', C.taro], [ID.UPGRADE]: ['rise', C.yolk],
  [ID.TRANSFER]: ['card', C.porcelain], [ID.TRAIN]: ['cheese', C.blush], [ID.TALENT]: ['clover', C.scallion], [ID.TRAIN_GRACE]: ['book', C.taro],
  [ID.VITALITY]: ['garlic', C.scallion], [ID.STRENGTH]: ['chilli', C.chilli],
};

/**
 * The chosen mark's arch is 35 wide on either side of its middle and a door's is 26, so a rim of 9
 * shows around a door that shares its middle.
 */
export const goddessPictures: PictureSource[] = [
  { path: `${FOLDER}ruin`, size: [700, 540], svg: ruin },
  { path: `${FOLDER}offering`, size: [592, 444], svg: at(-4, 0, offering) },
  { path: `${FOLDER}altar`, size: [660, 274], svg: altar },
  mark(`${FOLDER}door`, [64, 68], arch(C.rim, flame(0, 6, 0.8))),
  mark(`${FOLDER}last_door`, [64, 68], arch(C.chilli, star(0, 4, 12, C.yolk))),
  mark(`${FOLDER}chosen`, [96, 96], dot(0, 0, 46, C.yolk, 'opacity=".4"') + shape('M-35,34 V-4 a35,35 0 0 1 70,0 V34Z', C.yolk, edge())),
  ...series('goddess/', SKILL_ICONS, [76, 76], ([name, colour]) => dot(0, 0, 35, colour, edge()) + dot(0, 0, 28, C.enamel, edge(2)) + icon(name, 0.88)),
];
