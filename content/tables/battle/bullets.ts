/** Whatever is shot or thrown. */
import { ATTACK_TYPE, MODEL_ATTRIBUTE, MODEL_LAYER_TYPE, MODEL_TYPE } from '../../../src/define';
import { THINGS, type ThingName } from '../../cast';
import type { Conduct } from './models';
import type { Noise } from './noises';
import {
  action,
  after,
  always,
  around,
  attack,
  change,
  cube,
  die,
  EVERYONE,
  finished,
  meets,
  meetsEnemy,
  run,
  SEES,
  sound,
  touch,
  walking,
  when,
} from './scripts';

const { CARD, ENEMY } = MODEL_TYPE;
const { SMALL_BULLET, REPLACE_ID, SINGLE_ATTACK } = MODEL_ATTRIBUTE;
const layer = MODEL_LAYER_TYPE.LAYER_GLOBAL_BULLET;

/** The star where a bullet has struck. */
const bursting = action(1, 'DIE1', 3, [when([finished], [die])]);
/** A bullet strikes and bursts. Its sound comes first, since the hit may replace it by another one. */
const hit = (target: MODEL_TYPE, noise: Noise, count = 1) => [sound(noise), attack(target, count), change(1)];

/** A bullet that flies level and hits the first model in its way. */
const shot = (target: MODEL_TYPE, speed: number, noise: Noise, attackType = ATTACK_TYPE.NONE): Conduct => ({
  layer,
  attackType,
  attribute: SMALL_BULLET,
  arrAttackCollisionCubes: [cube([-12, 12], [-10, 10])],
  defenseCollisionCube: cube([-8, 8], [-8, 8]),
  arrActionList: [
    action(0, 'IDLE1', 16, [when([meets(target)], hit(target, noise))], {
      collisionStatus: 1 << target,
      ...walking(speed),
    }),
    bursting,
  ],
});

/** The bullet becomes another one when it flies through fire. */
const heatedTo = (other: ThingName) => ({ attribute: SMALL_BULLET | REPLACE_ID, needModelID: THINGS[other].modelID });

/** Falls from the air: strikes where it lands, up to `reach` pixels around and, if that is a cell or more, in the rows beside. */
const lobbed = (reach: number, targets: number): Conduct => ({
  layer,
  arrAttackCollisionCubes: [cube([-reach, reach], [-30, 60], reach < 70 ? undefined : [-reach, reach])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([touch('onScriptNotMoveTimes')], hit(ENEMY, 'splat', targets))], {
      collisionStatus: SEES.enemies,
    }),
    bursting,
  ],
});

/** A puff drifts through all mice, pushes each of them once, and fades. */
const puff: Conduct = {
  layer,
  attackType: ATTACK_TYPE.HIT_BACK,
  attribute: SINGLE_ATTACK,
  arrAttackCollisionCubes: [cube([-25, 25], [-30, 30])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([meetsEnemy], [attack(ENEMY, EVERYONE)]), when([after(32)], [die])], {
      collisionStatus: SEES.enemies,
      ...walking(900),
    }),
  ],
};

/** A homing bullet flies to the foremost mouse of the whole field, which its second cube covers. */
const homing: Conduct = {
  layer,
  arrAttackCollisionCubes: [cube([-12, 12], [-10, 10]), around(11)],
  arrActionList: [
    action(
      0,
      'IDLE1',
      16,
      [
        when([meetsEnemy], hit(ENEMY, 'hit')),
        when(always, [run('onScriptSetSpeedToTarget', { modelType: ENEMY, collisionIndex: 1, defaultPosZ: 30 })]),
      ],
      { collisionStatus: SEES.enemies },
    ),
    bursting,
  ],
};

export const BULLETS = {
  meatBall: { ...shot(ENEMY, 1300, 'hit'), ...heatedTo('fireBall') },
  yolk: { ...shot(ENEMY, 1300, 'hit'), ...heatedTo('fireBall') },
  sesame: { ...shot(ENEMY, 1300, 'hit'), ...heatedTo('fireBall') },
  bean: { ...shot(ENEMY, 1500, 'hit'), ...heatedTo('fireBall') },
  iceChip: { ...shot(ENEMY, 1300, 'clink', ATTACK_TYPE.ICE1), ...heatedTo('meatBall') },
  fireBall: shot(ENEMY, 1300, 'sizzle', ATTACK_TYPE.FIRE),
  seed: { ...shot(ENEMY, 1300, 'hit'), ...heatedTo('fireBall') },
  prawn: homing,
  riceBall: { ...lobbed(25, 1), ignoreShield: 1 },
  soup: lobbed(80, EVERYONE),
  stench: puff,
  wax: shot(CARD, -900, 'splat'),
  fork: shot(CARD, -1100, 'clink', ATTACK_TYPE.BOSS_ATTACK),
  iceCube: shot(CARD, -1000, 'clink', ATTACK_TYPE.ICE1),
} satisfies Partial<Record<ThingName, Conduct>>;
