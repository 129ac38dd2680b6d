/** The bosses: they keep their distance, and pick one of their deeds again and again. */
import { MODEL_TYPE } from '../../../../src/define';
import type { ExecuteScriptData } from '../../../../src/protocols/records';
import { MOUSE_IDS, type MouseName, THINGS, type ThingName } from '../../../cast';
import { seconds } from '../models';
import {
  action,
  always,
  atFrame,
  beaten,
  before,
  change,
  cube,
  finished,
  ready,
  restartInterval,
  run,
  sound,
  touch,
  walking,
  when,
} from '../scripts';
import { DIE, deed, dying, eating, type Mouse, orDie, reached, WALK } from './mouse';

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

/** All food that stands on the field falls asleep. What is put there later is awake. */
const lullaby = (time: number) => [
  run('onScriptAllFoodSleep', { modelID: THINGS.sleep.modelID, effectTime: seconds(time) }),
  sound('whiff'),
];
/** Digs a hole among the cards of the boss's lane, and swallows the card there. Without a plug it stays for a minute. */
const undermine = (way: number) => [
  run('onScriptCreateMouse1', { modelID: THINGS.hole.modelID, actionID: 1, offsetX: -way, bindData: 1 }),
  sound('dig'),
];
const drumBeats = (count: number) =>
  Array.from({ length: count }, (_, beat) => when([atFrame(15 * beat + 7)], [sound('drum')]));

// The marshal plays two rounds in his pot, and goes three legs on foot.
const [ROUND_1, ROUND_2, FALL, LEG_1, LEG_2, LEG_3] = [10, 20, 30, 40, 50, 60];
/** No bullet gets through the pot, but a blast ends what he is doing. */
const IN_POT = { isGodStatus: 1 };
const blasted = (next: number) =>
  when([touch('onScriptBeBoomCount', { beBoomCount: 1 })], [sound('crash'), change(next)]);

/**
 * His deeds come in this order, so that players learn what the drums tell.
 * @param way how far away he digs, in pixels
 */
function round(first: number, way: number, next: number) {
  /** Does something near the end of the action. */
  const command = (place: number, time: number, name = 'IDLE1', effects: ExecuteScriptData[] = []) =>
    action(
      first + place,
      name,
      seconds(time),
      [blasted(next), when([atFrame(seconds(time) - 4)], effects), when([finished], [change(first + place + 1)])],
      IN_POT,
    );
  return [
    command(0, 2),
    command(1, 1.6, 'ATTACK1', undermine(way)),
    command(2, 3),
    command(3, 1.6, 'ATTACK1', summon('thimble')),
    command(4, 3),
    before(drumBeats(3), command(5, 3, 'DRUM1', lullaby(8))),
    command(6, 8),
    action(first + 7, 'IDLE1', 1, [when(always, [change(next)])], IN_POT),
  ];
}

/**
 * He leaps into another lane, marches, and flattens the food in his way. From time to time he drums.
 * @param column where he lands, counted from the right
 * @param endsAt percent of his hit points at which the next leg begins
 */
function leg(first: number, column: number, endsAt = 0, next = 0) {
  const [walk, bite, die, drum] = [first + 1, first + 2, first + 3, first + 4];
  const isOver = endsAt ? [when([touch('onScriptCheckHpPercent', { hp: endsAt })], [change(next)])] : [];
  const landing = run('onScriptRandomPosition', { columnStart: column, columnEnd: column, change: 1, canOnWater: 1 });
  const also = [...isOver, when([ready], [restartInterval, change(drum)])];
  return [
    action(first, 'JUMP2', 16, [when([atFrame(8)], [landing, sound('boing')]), when([finished], [change(drum)])]),
    ...eating({ speed: -75, chew: 30, walk, bite, die, form: 2, also }),
    before(
      drumBeats(2),
      action(drum, 'DRUM2', 30, [
        when([beaten], [change(die)]),
        when([atFrame(26)], lullaby(6)),
        when([finished], [change(walk)]),
      ]),
    ),
  ];
}

const marshalling = [
  action(WALK, 'WALK1', 16, [blasted(LEAP), when([reached(8)], [change(ROUND_1)])], { ...walking(-120), ...IN_POT }),
  // He has stopped at the edge of his cell, and lands in the middle of one.
  ...round(ROUND_1, 315, LEAP),
  action(LEAP, 'JUMP1', 16, [when([atFrame(8)], leap), when([finished], [change(ROUND_2)])], IN_POT),
  ...round(ROUND_2, 280, FALL),
  action(FALL, 'FALL1', 24, [when([atFrame(0)], [sound('crash')]), when([finished], [change(LEG_1)])], IN_POT),
  ...leg(LEG_1, 2, 66, LEG_2),
  ...leg(LEG_2, 3, 33, LEG_3),
  ...leg(LEG_3, 4),
];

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
  marshal: {
    desc: '漏勺元帅坐进了汤锅，弹丸打不穿，只怕炸。三声鼓响，满桌的菜都打盹，刚上桌的才醒着；锅一翻，它就自己冲过来。',
    hp: 9500,
    bite: 4000,
    cost: 0,
    every: 16,
    actions: marshalling,
  },
} satisfies Record<string, Mouse>;
