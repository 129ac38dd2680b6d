/** Food and mice: where their parts turn, and how they move. */
import { MODEL_TYPE } from '../../src/define';
import { food, mouse } from '../art/figures';
import { at } from '../art/shapes';
import { THING_PARTS } from '../art/things';
import { BOSSES, FOOD_FORMS, type FoodName, MOUSE_IDS, type MouseName } from '../cast';
import { models } from '../tables/battle';
import * as deeds from './deeds';
import { type FigureSource, partsOf, pathOf } from './figure';
import * as motion from './motions';

/**
 * Turns the cast lists into figure sources, once, when the module loads. Each figure is drawn part
 * by part, gets the usual joints or its own, and collects its moves by spreading special ones over
 * the common ones, so the later entry wins for each animation name. `motionsOf` then calls each
 * move with the length from the battle tables. The tables of moves and joints must stand above the
 * two lists that read them.
 */
const { breathe, walk, strike, bite, crumble, flee } = motion;
/**
 * Added by hand to what `partsOf` draws, since `crumble`, `flee` and the bursts need a cloud to
 * show.
 */
const { puff } = THING_PARTS.puff;

/** Motions by the name of the animation. Each lasts as long as the first action of that name. */
type Moves = Record<string, (frames?: number) => motion.Motion>;

/**
 * Calls each move with the `totalFrame` of its action. Where there is none, the move gets
 * undefined and its own default holds: `strike` then lasts 12 frames, `crumble` 15.
 */
function motionsOf(modelID: string, moves: Moves): FigureSource['motions'] {
  const actions = models.find(({ info }) => info.modelID === modelID)?.data?.arrActionList ?? [];
  const framesOf = (name: string) => actions.find(({ actionName }) => actionName === name)?.totalFrame;
  // The moves decide which animations exist. An action without a move gets none.
  return Object.fromEntries(Object.entries(moves).map(([name, move]) => [name, move(framesOf(name))]));
}

/** These motions without one part of the figure. */
const without = (part: 'hat' | 'tool', moves: Moves): Moves =>
  Object.fromEntries(
    Object.entries(moves).map(([name, move]) => [name, (frames) => deeds.without(part, move(frames))]),
  );

// ---------------------------------------------------------------- food
const FOOD_MOVES: Moves = { IDLE1: () => breathe(), ATTACK1: strike, DIE1: crumble };

/**
 * Spread over `FOOD_MOVES`, so the stove swaps its attack but still breathes and crumbles. The hat
 * of `tangyuan` is hidden in the three usual motions and shows only in SLEEP1. `burst` gets just
 * the length, so it still bursts at frame 12.
 */
const OWN_FOOD_MOVES: Partial<Record<FoodName, Moves>> = {
  stove: { ATTACK1: motion.kindle },
  pepper: { ATTACK1: motion.kindle },
  chestnut: { ATTACK1: motion.burst },
  zongzi: { ATTACK1: motion.toss },
  bun: { ATTACK1: motion.toss },
  flourBag: { ATTACK1: motion.charge },
  hotpot: { IDLE1: deeds.bubble },
  tangyuan: { ...without('hat', FOOD_MOVES), SLEEP1: deeds.slumber },
  lemon: { ATTACK1: deeds.ring },
  ricecake: { ATTACK1: deeds.plug },
  anise: { ATTACK1: deeds.whirl },
  noodle: { ATTACK1: motion.burst },
};

/** Joints of single foods, where these differ from the usual joints. */
const OWN_FOOD_JOINTS: Partial<Record<FoodName, FigureSource['joints']>> = {
  flourBag: { back: [24, 20] },
  pepper: { tool: [37, 64], back: [25, 10] },
  hotpot: { hat: [0, 66] },
  lemon: { back: [0, 30] },
  anise: { body: [0, 39] },
  egg: { tool: [20, 24] },
  shrimp: { tool: [18, 30], back: [0, 30] },
};

/** Foods that carry others lie lower than the ground line. Otherwise whoever stands on them would hide them. */
export const SUNK: Partial<Record<FoodName, number>> = { saucer: 17, wonton: 9 };

/** A higher form moves as its base food does. */
export const foodFigures = FOOD_FORMS.map(
  ({ base, look, modelID }): FigureSource => ({
    path: pathOf(MODEL_TYPE.CARD, modelID),
    parts: { ...partsOf((only) => at(0, SUNK[base] ?? 0, food(look, { only }))), puff },
    joints: { tool: [26, 16], back: [-20, 12], face: [4, 28], puff: [0, 18], ...OWN_FOOD_JOINTS[base] },
    motions: motionsOf(modelID, { ...FOOD_MOVES, ...OWN_FOOD_MOVES[base] }),
  }),
);

// ---------------------------------------------------------------- mice
const MOUSE_MOVES: Moves = { IDLE1: () => breathe(), WALK1: () => walk(), ATTACK1: bite, DIE1: flee };
/**
 * The arrow matters: the first parameter of `walk` is the stride, so a bare `walk` would take the
 * frame count for it.
 */
const BOSS_MOVES: Moves = { ...MOUSE_MOVES, WALK1: () => walk(8), JUMP1: deeds.leap };
/**
 * Names ending in 2 stand beside the first form's moves and replace none of them.
 */
const SECOND_FORM: Moves = { WALK2: () => walk(6, 12), ATTACK2: bite, DIE2: flee };

const OWN_MOUSE_MOVES: Partial<Record<MouseName, Moves>> = {
  thimble: without('hat', SECOND_FORM),
  ladder: without('tool', SECOND_FORM),
  wok: without('hat', SECOND_FORM),
  domino: without('tool', SECOND_FORM),
  cracker: { ATTACK1: deeds.fizz, DIE2: deeds.blownAway },
  racer: { WALK1: () => deeds.drive(), ATTACK1: deeds.ram },
  digger: { DIG1: deeds.shovel },
  glider: { IDLE1: () => deeds.glide(), WALK1: () => deeds.glide() },
  marshal: {
    ...without('tool', SECOND_FORM),
    // Keeps the default 8 frames, because the arrow drops the length from the tables.
    WALK1: () => deeds.drive(),
    ATTACK1: deeds.ram,
    DRUM1: deeds.drumming(3),
    FALL1: deeds.tippedOver,
    ...without('tool', { DRUM2: deeds.drumming(2), JUMP2: deeds.leap }),
  },
};

export const MOUSE_JOINTS: FigureSource['joints'] = {
  tool: [-16, 24],
  back: [18, 12],
  face: [-5, 36],
  hat: [2, 66],
  puff: [0, 12],
};
/**
 * Used instead of `MOUSE_JOINTS`, not merged with it, so a bone left out here would turn around
 * (0, 0).
 */
const BOSS_JOINTS: FigureSource['joints'] = {
  tool: [55, 42],
  back: [0, 20],
  face: [-10, 60],
  hat: [2, 112],
  puff: [0, 20],
};

export const mouseFigures = (Object.keys(MOUSE_IDS) as MouseName[]).map((name): FigureSource => {
  const isBoss = BOSSES.includes(name);
  // A mouse's own moves come last: `racer` drives in WALK1 but keeps the usual IDLE1 and DIE1. For
  // mice that aren't bosses the spread of `false` adds no `reach`, and 80 and 130 hold.
  return {
    path: pathOf(MODEL_TYPE.ENEMY, MOUSE_IDS[name]),
    parts: { ...partsOf((only) => mouse(name, { only })), puff },
    joints: isBoss ? BOSS_JOINTS : MOUSE_JOINTS,
    looksLeft: true,
    ...(isBoss && { reach: [110, 190] }),
    motions: motionsOf(MOUSE_IDS[name], { ...(isBoss ? BOSS_MOVES : MOUSE_MOVES), ...OWN_MOUSE_MOVES[name] }),
  };
});
