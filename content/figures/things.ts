/** What battles show besides food and mice. */
import { MODEL_TYPE } from '../../src/define';
import { mouse } from '../art/figures';
import { THING_PARTS } from '../art/things';
import { THINGS, type ThingName } from '../cast';
import * as deeds from './deeds';
import { MOUSE_JOINTS } from './fighters';
import { type FigureSource, partsOf, pathOf } from './figure';
import * as motion from './motions';

/**
 * These three are used by bare name further down, while the other motions are called through
 * `motion`, so a reader can tell them from the ones in `deeds`.
 */
const { breathe, strike, crumble } = motion;
const { SKILL } = MODEL_TYPE;
/**
 * One part out of the set that is also named puff. The charred mouse and the tower take it into
 * their own parts, because both die by `crumble()`. The drowned mouse fills the same bone with the
 * body of the wave instead.
 */
const { puff } = THING_PARTS.puff;

type Parts = FigureSource['parts'];
/**
 * Builds a figure from the cast: the name looks up model type and id, and those two give the path,
 * so a figure can't drift away from its entry in `THINGS`. `more` adds joints or `looksLeft`. It
 * is spread last, so a path, parts or motions in it would replace the ones given before.
 */
const thing = (name: ThingName, motions: FigureSource['motions'], parts: Parts, more: Partial<FigureSource> = {}) => ({
  path: pathOf(THINGS[name].modelType, THINGS[name].modelID),
  parts,
  motions,
  ...more,
});
/**
 * Like `thing`, but for figures without an entry in the cast: the caller gives the id itself, and
 * the model type is always `SKILL`.
 */
const effect = (id: string, motions: FigureSource['motions'], parts: Parts): FigureSource => ({
  path: pathOf(SKILL, id),
  parts,
  motions,
});

/**
 * Joints count y upwards, whereas the drawings count it downwards. Both legs turn about the same
 * point, 14 above the ground line. `satisfies` checks the points here, where they are written, and
 * not only at the two cats that use them.
 */
const CAT = { back: [-30, 26], face: [24, 40], leg1: [0, 14], leg2: [0, 14] } satisfies FigureSource['joints'];
/**
 * Both cats share this object and the joints above, so a change to either shows on "cat" and
 * "catGem" alike. The two figures differ only in their path.
 */
const catMoves = { IDLE1: motion.pounce(30), WALK1: motion.gallop() };
/**
 * Taking `tool` and `hat` out by name leaves the rest of the mouse in `bareMouse`, so the charred
 * figure has neither. The underscores mark the two as unused on purpose. A part that is added to
 * the mouse later will stay in, unless it is named here too.
 */
const { tool: _pick, hat: _scarf, ...bareMouse } = partsOf((only) => mouse('scout', { only, colour: '#55474A' }));
/**
 * The same for the drowned mouse, from another mouse and in a grey blue. It must be drawn again
 * and can't be derived from `bareMouse`, since the colour goes into the drawing.
 */
const { tool: _button, hat: _thimble, ...wetMouse } = partsOf((only) => mouse('thimble', { only, colour: '#7F93A8' }));

/**
 * The two dead mice have nothing but `DIE1`, so they can't stand idle. They borrow `MOUSE_JOINTS`,
 * and must keep the bone names of the mouse for that. Their `puff` comes after the spread mouse,
 * so it wins over a part of that name. Figures without `joints` here leave them to whoever reads
 * the list.
 */
const things: FigureSource[] = [
  thing('shovel', { IDLE1: breathe(), ATTACK1: motion.dig(10) }, THING_PARTS.shovel, { joints: { tool: [0, 50] } }),
  thing('wave', { IDLE1: motion.ripple(20) }, THING_PARTS.wave, { joints: { body: [0, 6], face: [0, 6] } }),
  thing('cat', catMoves, THING_PARTS.cat, { joints: CAT }),
  thing('catGem', catMoves, THING_PARTS.cat, { joints: CAT }),
  thing('starGem', { IDLE1: motion.twinkle(24) }, THING_PARTS.raise, {
    joints: { body: [0, 92], face: [-22, 74], tool: [22, 78] },
  }),
  thing('sleep', { IDLE1: motion.doze() }, THING_PARTS.sleep, {
    joints: { body: [24, 60], face: [18, 30], tool: [29, 36] },
  }),
  thing('ice', { IDLE1: motion.freeze(60) }, THING_PARTS.ice),
  thing('charred', { DIE1: crumble() }, { ...bareMouse, puff }, { joints: MOUSE_JOINTS, looksLeft: true }),
  thing(
    'drowned',
    { DIE1: motion.sink() },
    { ...wetMouse, puff: THING_PARTS.wave.body },
    { joints: MOUSE_JOINTS, looksLeft: true },
  ),
  thing('hole', { IDLE1: deeds.peep(32) }, THING_PARTS.hole),
  thing('steam', { IDLE1: deeds.boilOver(12) }, THING_PARTS.steam, { joints: { face: [0, 44] } }),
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

/** Effects whose ids the client's code names. */
const effects: FigureSource[] = [
  effect('0x80000022', { IDLE1: motion.hop() }, THING_PARTS.gift),
  effect('0x80000024', { IDLE1: motion.hop() }, THING_PARTS.gear),
  effect('0x14807010', { ATTACK1: motion.spread(8) }, THING_PARTS.landing),
];

/**
 * One flat list, things before effects. A new figure has to go into one of the two lists to be
 * exported.
 */
export const thingFigures = [...things, ...effects];
