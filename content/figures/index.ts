/** All figures of moving parts, by the paths that the client asks for. */
import { MODEL_TYPE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import { avatar, food, mouse, type OutfitName } from '../art/figures';
import { wings } from '../art/props';
import { at, flip } from '../art/shapes';
import { THING_PARTS } from '../art/things';
import { BOSSES, FOOD_IDS, type FoodName, MOUSE_IDS, type MouseName, THINGS, type ThingName, TRINKETS } from '../cast';
import { models } from '../tables/battle';
import { TOWN_HOUSES } from '../tables/town';
import { type FigureSource, partsOf } from './figure';
import * as motion from './motions';
import { stars } from './stars';
import { townFigures } from './town';

const { breathe, walk, runAhead, strike, crumble } = motion;
const { CARD, ENEMY, EQUIP, SCENE, SKILL } = MODEL_TYPE;

const pathOf = (type: MODEL_TYPE, id: string) => `${fixed.distModelResourceDir[type]}/${id}`;
const { puff } = THING_PARTS.puff;

/** An animation lasts as long as the first action of its name in the battle data. */
const framesOf = (modelID: string, name: string, without: number) =>
  models.find(({ info }) => info.modelID === modelID)?.data?.arrActionList.find(({ actionName }) => actionName === name)
    ?.totalFrame ?? without;

// ---------------------------------------------------------------- food and mice
const ATTACKS: Partial<Record<FoodName, (frames: number) => motion.Motion>> = {
  yam: motion.kindle,
  pepper: motion.kindle,
  chestnut: motion.burst,
  zongzi: motion.toss,
  bun: motion.toss,
  youtiao: motion.charge,
};

/** Where a food holds its things elsewhere than others. */
const HOLDS: Partial<Record<FoodName, FigureSource['joints']>> = {
  youtiao: { back: [24, 20] },
  pepper: { tool: [37, 64], back: [25, 10] },
};

const foodFigure = (name: FoodName): FigureSource => {
  const modelID = FOOD_IDS[name];
  return {
    path: pathOf(CARD, modelID),
    parts: { ...partsOf((only) => food(name, { only })), puff },
    joints: { tool: [26, 16], back: [-20, 12], face: [4, 28], puff: [0, 18], ...HOLDS[name] },
    motions: {
      IDLE1: breathe(),
      ATTACK1: (ATTACKS[name] ?? strike)(framesOf(modelID, 'ATTACK1', 12)),
      DIE1: crumble(),
    },
  };
};

const MOUSE_JOINTS: FigureSource['joints'] = {
  tool: [-16, 24],
  back: [18, 12],
  face: [-5, 36],
  hat: [2, 66],
  puff: [0, 12],
};
const BOSS_JOINTS: FigureSource['joints'] = {
  tool: [55, 42],
  back: [0, 20],
  face: [-10, 60],
  hat: [2, 112],
  puff: [0, 20],
};

const mouseFigure = (name: MouseName): FigureSource => {
  const modelID = MOUSE_IDS[name];
  const isBoss = BOSSES.includes(name);
  return {
    path: pathOf(ENEMY, modelID),
    parts: { ...partsOf((only) => mouse(name, { only })), puff },
    joints: isBoss ? BOSS_JOINTS : MOUSE_JOINTS,
    looksLeft: true,
    ...(isBoss && { reach: [110, 190] }),
    motions: {
      IDLE1: breathe(),
      WALK1: walk(isBoss ? 8 : 5),
      ATTACK1: motion.bite(framesOf(modelID, 'ATTACK1', 12)),
      DIE1: motion.flee(),
    },
  };
};

// ---------------------------------------------------------------- people
/** Drawn looking right, shown looking left as the town expects it, with the head over the feet. */
const MIDDLE = 6;
const turnRound = (parts: FigureSource['parts']): FigureSource['parts'] =>
  Object.fromEntries(Object.entries(parts).map(([name, svg]) => [name, at(MIDDLE, 0, flip(svg))]));
const PERSON = {
  joints: {
    leg1: [19, 28],
    leg2: [-9, 28],
    face: [0, 82],
    back: [0, 90],
    tool: [-37, 44],
    arms: [6, 74],
    puff: [0, 40],
  },
  looksLeft: true,
  reach: [110, 240],
} satisfies Partial<FigureSource>;

/** What a player wears moves as he does, or his hand would leave the tool. */
const WORN = { IDLE1: breathe(), RUN1: runAhead(), WALK1: runAhead(16) };
const costume = (path: string, outfit: OutfitName): FigureSource => {
  const { tool: _spoon, ...parts } = partsOf((only) => avatar(outfit, { only }));
  return {
    path,
    parts: { ...turnRound(parts), puff },
    ...PERSON,
    motions: { ...WORN, ATTACK1: breathe(12), DIE1: crumble() },
  };
};
const weapon = (thing: 'blowpipe' | 'iceBlowpipe'): FigureSource => ({
  path: pathOf(EQUIP, THINGS[thing].modelID),
  parts: turnRound(THING_PARTS[thing]),
  ...PERSON,
  motions: { ...WORN, ATTACK1: motion.recoil() },
});
const townsperson = (house: keyof typeof TOWN_HOUSES, outfit: OutfitName): FigureSource => ({
  path: pathOf(SCENE, TOWN_HOUSES[house].assetName),
  parts: turnRound(partsOf((only) => avatar(outfit, { only }))),
  ...PERSON,
  motions: { IDLE1: motion.greet() },
});

// ---------------------------------------------------------------- things
type Parts = FigureSource['parts'];
const thing = (name: ThingName, motions: FigureSource['motions'], parts: Parts, more: Partial<FigureSource> = {}) => ({
  path: pathOf(THINGS[name].modelType, THINGS[name].modelID),
  parts,
  motions,
  ...more,
});
const effect = (id: string, motions: FigureSource['motions'], parts: Parts): FigureSource => ({
  path: pathOf(SKILL, id),
  parts,
  motions,
});

const CAT = { back: [-30, 26], face: [24, 40], leg1: [0, 14], leg2: [0, 14] } satisfies FigureSource['joints'];
const catMoves = { IDLE1: motion.pounce(30), WALK1: motion.gallop() };
const { tool: _pick, hat: _scarf, ...bareMouse } = partsOf((only) => mouse('scout', { only, colour: '#55474A' }));
const { tool: _button, hat: _thimble, ...wetMouse } = partsOf((only) => mouse('thimble', { only, colour: '#7F93A8' }));

const things: FigureSource[] = [
  thing('shovel', { IDLE1: breathe(), ATTACK1: motion.dig(10) }, THING_PARTS.shovel, { joints: { tool: [0, 50] } }),
  thing('wave', { IDLE1: motion.ripple(20) }, THING_PARTS.wave, { joints: { body: [0, 6], face: [0, 6] } }),
  thing('cat', catMoves, THING_PARTS.cat, { joints: CAT }),
  thing('catGem', catMoves, THING_PARTS.cat, { joints: CAT }),
  thing('starGem', { IDLE1: motion.twinkle(24) }, THING_PARTS.raise, {
    joints: { body: [0, 92], face: [-22, 74], tool: [22, 78] },
  }),
  thing('sleep', { IDLE1: motion.doze() }, THING_PARTS.sleep, {
    joints: { body: [10, 88], face: [-16, 72], tool: [-24, 86] },
  }),
  thing('ice', { IDLE1: motion.freeze(60) }, THING_PARTS.ice),
  thing('charred', { DIE1: crumble() }, { ...bareMouse, puff }, { joints: MOUSE_JOINTS, looksLeft: true }),
  thing(
    'drowned',
    { DIE1: motion.sink() },
    { ...wetMouse, puff: THING_PARTS.wave.body },
    { joints: MOUSE_JOINTS, looksLeft: true },
  ),
  thing('ladder', { IDLE1: motion.still(16) }, THING_PARTS.ladder),
  thing('magma', { IDLE1: motion.simmer(15) }, THING_PARTS.magma, { joints: { face: [-12, 28], tool: [14, 16] } }),
  thing(
    'tower',
    { IDLE1: breathe(), ATTACK1: strike(), DIE1: crumble() },
    { ...THING_PARTS.tower, puff },
    {
      joints: { tool: [16, 66], back: [-18, 84], puff: [0, 30] },
    },
  ),
];

/** Effects that the client names itself. */
const effects: FigureSource[] = [
  effect('0x80000003', { IDLE1: motion.twinkle(30) }, THING_PARTS.sparkle),
  effect('0x80000022', { IDLE1: motion.hop() }, THING_PARTS.gift),
  effect('0x80000024', { IDLE1: motion.hop() }, THING_PARTS.gear),
  effect('0x14807010', { ATTACK1: motion.spread(8) }, THING_PARTS.landing),
];

export const figures: FigureSource[] = [
  ...(Object.keys(FOOD_IDS) as FoodName[]).map(foodFigure),
  ...(Object.keys(MOUSE_IDS) as MouseName[]).map(mouseFigure),
  costume(pathOf(EQUIP, THINGS.boyApron.modelID), 'boy'),
  costume(pathOf(EQUIP, THINGS.girlApron.modelID), 'girl'),
  costume(pathOf(EQUIP, THINGS.winterCoat.modelID), 'winter'),
  { path: pathOf(EQUIP, TRINKETS.wings.modelID), parts: { back: at(0, -58, wings()) }, ...PERSON, motions: WORN },
  weapon('blowpipe'),
  weapon('iceBlowpipe'),
  ...things,
  ...effects,
  townsperson('chief', 'chief'),
  townsperson('fireGirl', 'fireGirl'),
  townsperson('witch', 'witch'),
  ...townFigures,
  ...stars,
];
