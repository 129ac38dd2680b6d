/** The bosses: they keep their distance, and pick one of their deeds again and again. */
import { MODEL_TYPE } from '../../../../src/define';
import type { ExecuteScriptData } from '../../../../src/protocols/records';
import { MOUSE_IDS, type MouseName, THINGS, type ThingName } from '../../../cast';
import { seconds } from '../models';
import { action, change, cube, finished, run, sound, touch, walking, when } from '../scripts';
import { DIE, deed, dying, type Mouse, orDie, reached, WALK } from './mouse';

const [REST, LEAP] = [3, 4];

const missile = (bullet: ThingName) => ({ modelID: THINGS[bullet].modelID, actionID: -1, offsetX: -40, offsetZ: 35 });
const fan = (bullet: ThingName) => [
  run('onScriptCreateBullet3Row', { ...missile(bullet), offsetRow: 1 }),
  sound('lob'),
];
const summon = (mouse: MouseName) => [
  run('onScriptCreateMouse2', { modelID: MOUSE_IDS[mouse], offsetX: -80, columnType: 1 }),
  sound('command'),
];
/** The boss leaps into any dry lane, in the second or third column from the right. */
const leap = [
  run('onScriptRandomPosition', { columnStart: 1, columnEnd: 2, change: 1, canOnWater: 1 }),
  sound('boing'),
];

/** @param rest seconds between two deeds; after many hits the next one is a leap */
function bossing(rest: number, ...deeds: ExecuteScriptData[][]) {
  const acts = deeds.map((effects, i) => deed(LEAP + 1 + i, 24, effects, REST));
  const arrActionIDs = [LEAP, ...acts.map(({ actionID }) => actionID)];
  return [
    action(WALK, 'WALK1', 16, [orDie, when([reached(8)], [change(REST)])], walking(-90)),
    dying(DIE, 1, ['bossFalls']),
    action(REST, 'IDLE1', seconds(rest), [
      orDie,
      when([finished, touch('onScriptBeAttackedCount', { beAttackedCount: 40 })], [change(LEAP)]),
      when([finished], [run('onScriptRandomToAction', { randomCount: arrActionIDs.length, arrActionIDs })]),
    ]),
    deed(LEAP, 16, [...leap, run('onScriptClearBeAttackedCount')], REST, 'JUMP1'),
    ...acts,
  ];
}

export const LEADERS = {
  king: {
    desc: '头戴餐叉王冠，身披茶巾。它不走过来，它叫人过来。',
    hp: 16000,
    bite: 400,
    cost: 0,
    actions: bossing(3, fan('fork'), summon('scout')),
  },
  general: {
    desc: '漏勺当盔，打蛋器当旗。一声令下，整桌的菜都犯困。',
    hp: 20000,
    bite: 200,
    cost: 0,
    actions: bossing(
      4,
      [run('onScriptAllFoodSleep', { modelID: THINGS.sleep.modelID, effectTime: seconds(4) }), sound('whiff')],
      summon('thimble'),
      [run('onScriptCreateBullet', missile('fork')), sound('lob')],
    ),
  },
  baron: {
    desc: '头顶马蹄磁铁的体面贼。手杖一点，桌上就少一道菜；再一点，两名跟班从桌边冒出来。',
    hp: 22000,
    bite: 200,
    cost: 0,
    actions: bossing(
      6,
      [run('onScriptRemoveRandFood', { count: 1 }), sound('clink')],
      [run('onScriptCreateWithColumn', { createID: MOUSE_IDS.scout, columnType: 1, count: 2 }), sound('command')],
      [run('onScriptCreateBullet', missile('fork')), sound('lob')],
    ),
  },
  empress: {
    desc: '冰箱深处的老祖宗。冰棍一挥，面前三行冻成冰坨；闲下来，还要给自己补补妆。',
    hp: 24000,
    bite: 100,
    cost: 0,
    actions: bossing(
      5,
      [
        run('onScriptFrozenModels', { frozenType: 1, modelType: MODEL_TYPE.CARD, frozenTime: seconds(5) }),
        sound('frost'),
      ],
      fan('iceCube'),
      [run('onScriptAddSelfHp', { hp: 600 }), sound('kindle')],
    ),
    behaviour: { arrAttackCollisionCubes: [cube([-420, 0], [0, 120], [-75, 75])] },
  },
} satisfies Record<string, Mouse>;
