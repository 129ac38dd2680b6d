/** All figures of moving parts, by the paths that the client asks for. */
import { MODEL_TYPE } from '../../src/define';
import { avatar, type OutfitName } from '../art/figures';
import { kettle, potLid } from '../art/gear';
import { ribbon } from '../art/kit';
import { wings } from '../art/props';
import { at, flip } from '../art/shapes';
import { THING_PARTS } from '../art/things';
import { FOOD_FORMS, THINGS, TRINKETS } from '../cast';
import { TOWN_HOUSES } from '../tables/town';
import { gemBanners } from './banners';
import { foodFigures, mouseFigures } from './fighters';
import { type FigureSource, onPage, partsOf, pathOf } from './figure';
import * as motion from './motions';
import { resultFigures } from './result';
import { sparkle, wishCameTrue } from './sparkle';
import { stars } from './stars';
import { thingFigures } from './things';
import { townFigures } from './town';

/**
 * Gathers the figures from the other modules, adds the people and what they wear, and exports them
 * all as one list. A costume, a weapon and a pot lid are separate figures that have to look like
 * one person, so they share the joints in `PERSON` and the motions in `WORN`. Foods, mice, things
 * and people are put on shared pages; the rest keep pictures of their own.
 */
const { breathe, runAhead, crumble } = motion;
const { EQUIP, SCENE } = MODEL_TYPE;

const { puff } = THING_PARTS.puff;

/** Costumes are drawn looking right, but the town expects them to look left, with the head over the feet. */
const MIDDLE = 6;
const turnRound = (parts: FigureSource['parts']): FigureSource['parts'] =>
  Object.fromEntries(Object.entries(parts).map(([name, svg]) => [name, at(MIDDLE, 0, flip(svg))]));
/**
 * The joints belong to the parts as they lie after `turnRound`. Change one here and it changes for
 * costumes, weapons and townspeople alike, which keeps their bones turning around the same points.
 */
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

/** What a player wears moves as he does. Otherwise his hand would leave the tool. */
const WORN = { IDLE1: breathe(), RUN1: runAhead(), WALK1: runAhead(16) };
/**
 * `breathe(12)` lasts as long as the default `recoil()` of a weapon, so body and weapon finish an
 * attack together.
 */
const costume = (path: string, outfit: OutfitName): FigureSource => {
  // The tool is left out, because a weapon comes as a figure of its own and would otherwise share
  // the hand with it.
  const { tool: _spoon, ...parts } = partsOf((only) => avatar(outfit, { only }));
  return {
    path,
    parts: { ...turnRound(parts), puff },
    ...PERSON,
    motions: { ...WORN, ATTACK1: breathe(12), DIE1: crumble() },
  };
};
/** A costume of the two who stand in the marriage hall. */
const newlywed = (modelID: string, outfit: OutfitName): FigureSource => ({
  ...costume(pathOf(EQUIP, modelID), outfit),
  motions: { IDLE2: breathe(28) },
});
/**
 * `THING_PARTS` already holds separate parts, so these are only turned round.
 */
const weapon = (thing: 'blowpipe' | 'iceBlowpipe' | 'javelin'): FigureSource => ({
  path: pathOf(EQUIP, THINGS[thing].modelID),
  parts: turnRound(THING_PARTS[thing]),
  ...PERSON,
  motions: { ...WORN, ATTACK1: motion.recoil() },
});
/**
 * Unlike a costume this keeps its tool, since `greet` waves with it.
 */
const townsperson = (house: keyof typeof TOWN_HOUSES, outfit: OutfitName): FigureSource => ({
  path: pathOf(SCENE, TOWN_HOUSES[house].assetName),
  parts: turnRound(partsOf((only) => avatar(outfit, { only }))),
  ...PERSON,
  motions: { IDLE1: motion.greet() },
});

/**
 * Throws on loading if no food form has this look.
 */
const LOLITA = FOOD_FORMS.find(({ look }) => look === 'lolita')!.modelID;

/**
 * Later entries reuse earlier ones under another path. The food with the `LOLITA` model is copied
 * from `foodFigures` itself, not from the copies that `onPage` makes, so the scene's figure has no
 * page and doesn't join the picture of the foods.
 */
export const figures: FigureSource[] = [
  // Cards wear a badge with their stars, and in cells they may glitter.
  ...onPage('foods', [...foodFigures, ...stars, sparkle]),
  ...onPage('mice', mouseFigures),
  ...onPage('things', [...thingFigures, weapon('blowpipe'), weapon('iceBlowpipe'), weapon('javelin')]),
  ...onPage('people', [
    costume(pathOf(EQUIP, THINGS.boyApron.modelID), 'boy'),
    costume(pathOf(EQUIP, THINGS.girlApron.modelID), 'girl'),
    costume(pathOf(EQUIP, THINGS.winterCoat.modelID), 'winter'),
  ]),
  { path: pathOf(EQUIP, TRINKETS.wings.modelID), parts: { back: at(0, -58, wings()) }, ...PERSON, motions: WORN },
  {
    path: pathOf(EQUIP, THINGS.potLid.modelID),
    parts: turnRound({ arms: at(-26, -46, potLid, 1.15) }),
    ...PERSON,
    motions: WORN,
  },
  {
    path: pathOf(EQUIP, THINGS.kettle.modelID),
    parts: { body: at(0, -32, kettle, 1.7) },
    ...PERSON,
    motions: { ...WORN, ATTACK1: motion.recoil() },
  },
  ...[TRINKETS.title, TRINKETS.patron].map(
    ({ modelID, name }): FigureSource => ({
      path: pathOf(MODEL_TYPE.SKILL, modelID),
      parts: { body: at(0, -126, ribbon(name), 2.3) },
      reach: [400, 160],
      motions: { IDLE1: breathe(32) },
    }),
  ),
  costume(pathOf(EQUIP, TRINKETS.suit.modelID), 'gentleman'),
  newlywed('0x14d01410', 'groom'),
  newlywed('0x14d01320', 'bride'),
  // What is shown beside the offers for a first payment.
  costume(pathOf(SCENE, '0x60000022'), 'gentleman'),
  { ...foodFigures.find(({ path }) => path.endsWith(LOLITA))!, path: pathOf(SCENE, '0x60000021') },
  townsperson('chief', 'chief'),
  townsperson('fireGirl', 'fireGirl'),
  townsperson('witch', 'witch'),
  ...townFigures,
  ...resultFigures,
  wishCameTrue,
  ...gemBanners,
];
