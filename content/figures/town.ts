/** The town's houses, whose doors open before a screen does, and the figures that live there besides the people. */
import { MODEL_TYPE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import { GUIDE_PARTS, PUPPY_PARTS } from '../art/companions';
import { GOLEM_PARTS } from '../art/things';
import { BUILDINGS, GATE_FIRE, openDoor, steam } from '../art/town';
import { TOWN_HOUSES } from '../tables/town';
import type { FigureSource } from './figure';
import { breathe, greet, type Motion, openUp, type Pose, runAhead, shut, through } from './motions';

/**
 * The folder for the houses, the golem and the guide. It comes from the client's own definitions,
 * so the figures land where the client's table says.
 */
const SCENES = fixed.distModelResourceDir[MODEL_TYPE.SCENE];
const PETS = fixed.distModelResourceDir[MODEL_TYPE.PET];

/**
 * A place on a house with y upwards, as joints have it. Drawing functions count y downwards, so
 * the sign has to change on the way to them.
 */
type Point = readonly [x: number, y: number];

/**
 * Squeezes a flame and stretches it by turns. `times` must be a whole number, so that the swing is
 * 0 at both t = 0 and t = 1 and the motion repeats without a jump. A negative number starts with
 * the flame sinking, which keeps two fires out of step.
 */
const flicker = (t: number, times: number) => {
  // With 5 times, t = 0.05 gives the sine of a quarter turn, which is 1. With -4 times it is about
  // -0.95 at the same moment.
  const swing = Math.sin(2 * Math.PI * times * t);
  // Width goes against height: at a swing of 1 the flame is 0.95 wide and 1.14 high, at -1 it is
  // 1.05 wide and 0.86 high.
  return { scaleX: 1 - 0.05 * swing, scaleY: 1 + 0.14 * swing };
};

/** Steam rises from the roof, which is the bone "back", and fires burn in "tool" and "arms". */
const life = (t: number): Pose => ({
  back: {
    x: 14 * t,
    y: 36 * t,
    scaleX: 0.6 + 0.6 * t,
    scaleY: 0.6 + 0.6 * t,
    alpha: through([0, 0], [0.25, 1], [0.6, 1], [1, 0])(t),
  },
  tool: flicker(t, 5),
  arms: flicker(t, -4),
});
/**
 * Lays steam and fire over another motion and keeps its number of frames. `life` is spread last
 * and replaces the whole bend of "back", "tool" and "arms" instead of merging with it, so a motion
 * wrapped here can't move those three bones itself. The steam has alpha 0 at both ends, which
 * hides its jump from 36 up back to the start.
 */
const alive = ({ frames, pose }: Motion): Motion => ({ frames, pose: (t) => ({ ...pose(t), ...life(t) }) });

/**
 * What a house may have besides its walls. An option that is left out adds no part.
 */
interface House {
  /**
   * Handed to `openDoor` in this order. The drawing becomes the bone "face".
   */
  door?: [width: number, height: number];
  /**
   * Where the steam leaves the roof. It serves twice: as the place of the drawing and, unshifted,
   * as the joint about which the steam grows.
   */
  steamsAt?: Point;
  /**
   * Further parts by bone name, spread last, so they would replace a body, door or steam of the
   * same name. The gate puts its two fires on "tool" and "arms", the bones that `flicker` moves.
   */
  more?: FigureSource['parts'];
}

/**
 * Puts a house together from a building and its options. Both names are checked against their
 * tables by the compiler. Each house idles with `alive(shut(45))` and opens with a bare
 * `openUp()`, so the steam and fire of `life` belong to the idle motion only.
 */
const house = (name: keyof typeof TOWN_HOUSES, building: keyof typeof BUILDINGS, options: House = {}): FigureSource => {
  const { door, steamsAt, more } = options;
  // Spreading an undefined option adds nothing, so a house without a door has no "face" at all.
  // The steam is drawn 18 to the left of its joint and 14 above it: for the shop, [-154, 200]
  // becomes `steam(-172, -214)`. Without steam the joint of "back" falls back to [0, 0], which
  // matters little, as there is no part on it.
  return {
    path: `${SCENES}/${TOWN_HOUSES[name].assetName}`,
    parts: {
      body: BUILDINGS[building](),
      ...(door && { face: openDoor(...door) }),
      ...(steamsAt && { back: steam(steamsAt[0] - 18, -steamsAt[1] - 14) }),
      ...more,
    },
    joints: { back: steamsAt ?? [0, 0] },
    reach: [180, 400],
    motions: { IDLE1: alive(shut(45)), ATTACK1: openUp() },
  };
};

/**
 * Houses come first, made by `house`. The golem, the guide and the puppy are written out, since
 * they have joints of their own and must not pass through `alive`: it would take over the "back"
 * of the golem and the puppy and the "tool" of the guide. The golem still gets its name from
 * `TOWN_HOUSES`, while the other two have fixed ids.
 */
export const townFigures: FigureSource[] = [
  house('shop', 'teapot', { door: [58, 76], steamsAt: [-154, 200] }),
  house('gate', 'gate', { steamsAt: [0, 336], more: { tool: GATE_FIRE[0], arms: GATE_FIRE[1] } }),
  house('compose', 'jar', { door: [54, 46] }),
  house('guild', 'steamer', { door: [56, 70], steamsAt: [0, 284] }),
  house('market', 'stall'),
  house('marry', 'sweets', { door: [56, 70] }),
  house('pets', 'den'),
  house('tower', 'tower', { door: [50, 58] }),
  {
    path: `${SCENES}/${TOWN_HOUSES.golem.assetName}`,
    parts: GOLEM_PARTS,
    joints: { back: [52, 72], face: [-20, 80], hat: [4, 136] },
    looksLeft: true,
    reach: [80, 180],
    motions: { IDLE1: greet(), IDLE2: greet(30) },
  },
  {
    path: `${SCENES}/0x14d00020`,
    parts: GUIDE_PARTS,
    joints: { tool: [-54, 50], face: [-6, 60], hat: [-2, 120] },
    looksLeft: true,
    reach: [90, 200],
    motions: { IDLE1: greet(40) },
  },
  {
    path: `${PETS}/0x20000005`,
    parts: PUPPY_PARTS,
    joints: { back: [24, 26], face: [-12, 28], hat: [-8, 46], leg1: [0, 12], leg2: [0, 12] },
    looksLeft: true,
    motions: { IDLE1: breathe(), RUN1: runAhead(6), ATTACK1: greet(15) },
  },
];
