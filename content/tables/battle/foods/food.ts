/** What a food is made of, and the behaviours that several foods share. */
import type { CardInfo } from '../../../../src/config/records/card';
import { type BATTLE_CARD_TYPE, type CARD_BASE_TYPE, CARD_UPGRADE_TYPE, RAND_ATTR_TYPE } from '../../../../src/define';
import type { BoxColliderData, ExecuteScriptData, ModelData } from '../../../../src/protocols/records';
import { THINGS, type ThingName } from '../../../cast';
import type { Growth } from '../models';
import type { Noise } from '../noises';
import {
  action,
  atFrame,
  change,
  cube,
  die,
  finished,
  meetsEnemy,
  ready,
  restartInterval,
  run,
  SEES,
  sound,
  when,
} from '../scripts';

export interface Food {
  desc: string;
  /** The food's kind, as players and the automatic battle see it. */
  kind: BATTLE_CARD_TYPE;
  base: CARD_BASE_TYPE;
  /** The fire that it takes to place the food. */
  cost: number;
  /** Seconds until the player can place this food again. */
  cooling: number;
  growth: Growth;
  card?: Partial<CardInfo>;
  behaviour: Partial<ModelData> & Pick<ModelData, 'arrActionList'>;
}

export const GROWTH = {
  attack: { value: 'defaultAttack1', desc: '星级越高，攻击越强', shown: CARD_UPGRADE_TYPE.ATTACK_POWER, most: 6 },
  strength: { value: 'defaultHp1', desc: '星级越高，越经得起啃', shown: CARD_UPGRADE_TYPE.STRENGTH, most: 6 },
  fire: { value: 'defaultTime1', desc: '星级越高，产火越快', shown: CARD_UPGRADE_TYPE.PRODUCTION_SPEED, most: 0.4 },
  cooling: { value: 'coolingTime', desc: '星级越高，冷却越快', shown: CARD_UPGRADE_TYPE.COOLING_SPEED, most: 0.4 },
  heat: { value: 'defaultAttack1', desc: '星级越高，火丸子越烫', shown: CARD_UPGRADE_TYPE.HURT_PERCENT, most: 1.8 },
} satisfies Record<string, Growth>;

/** The talents of cards that help once and then disappear. The servers know this number, but have no name for it. */
export const HELPER_CARD = 5;

export const ATTACKER = { randAttrType: RAND_ATTR_TYPE.ATTACK_CARD };

/** The reach of a food that sees its whole row ahead, up to where mice enter. */
export const ROW = 700;
export const ahead = (reach = ROW) => cube([-20, reach], [0, 120]);

/** Two actions from `first` on. The food strikes when its interval is over and an enemy is in reach. */
export const strikes = (effects: ExecuteScriptData[], frames = [6], first = 0) => {
  const watching = { collisionStatus: SEES.enemies };
  const blows = frames.map((frame) => when([atFrame(frame)], effects));
  return [
    action(first, 'IDLE1', 16, [when([ready, meetsEnemy], [restartInterval, change(first + 1)])], watching),
    action(first + 1, 'ATTACK1', 12, [...blows, when([finished], [change(first)])], watching),
  ];
};

export const striking = (reach: BoxColliderData, effects: ExecuteScriptData[], frames?: number[]) => ({
  arrAttackCollisionCubes: [reach],
  arrActionList: strikes(effects, frames),
});

/** Where a bullet that flies level leaves the food. */
export const muzzle = (bullet: ThingName) => ({
  modelID: THINGS[bullet].modelID,
  actionID: -1,
  offsetX: 25,
  offsetZ: 30,
});
export const shoot = (bullet: ThingName, noise: Noise = 'sling') => [
  run('onScriptCreateBullet', muzzle(bullet)),
  sound(noise),
];

/** The food throws in an arc onto the nearest enemy, over everything in between. */
export const throwing = (bullet: ThingName) =>
  striking(ahead(), [
    run('onScriptCreateBulletU', { modelID: THINGS[bullet].modelID, offsetX: -10, offsetZ: 60, moveTargetZ: 20 }),
    sound('lob'),
  ]);

/** The food does one thing and is gone. Meanwhile no mouse can hurt it. */
export const spending = (frames: number, at: number, effects: ExecuteScriptData[], actionID = 0) =>
  action(actionID, 'ATTACK1', frames, [when([atFrame(at)], effects), when([finished], [die])], {
    isGodStatus: 1,
    collisionStatus: SEES.enemies,
  });

/** Two actions from `first` on. The food tosses a flame, worth its attack value, whenever its interval is over. */
export const makingFire = (first = 0) => [
  action(first, 'IDLE1', 16, [when([ready], [restartInterval, change(first + 1)])]),
  action(first + 1, 'ATTACK1', 12, [
    when(
      [atFrame(6)],
      [run('onScriptCreateFire', { modelID: THINGS.fire.modelID, fireCount: 1, firePowerType: 1 }), sound('kindle')],
    ),
    when([finished], [change(first)]),
  ]),
];
