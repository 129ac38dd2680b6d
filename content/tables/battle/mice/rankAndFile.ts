/** The common mice. */
import { MODEL_ATTRIBUTE, MODEL_TYPE } from '../../../../src/define';
import { THINGS } from '../../../cast';
import {
  action,
  atFrame,
  attack,
  change,
  cube,
  die,
  EVERYONE,
  finished,
  meetsCard,
  ready,
  restartInterval,
  run,
  sound,
  touch,
  walking,
  when,
} from '../scripts';
import { BARE, BITE, deed, dying, eating, HUNGRY, type Mouse, orDie, reached, WALK } from './mouse';

/**
 * Passed on as `attribute` by the mice that name one; the others get SMALL_MOUSE in `mouseModel`.
 * BREAD is the exception: no mouse carries it, and `meetsWall` looks for it on the food instead.
 */
const { BIG_MOUSE, WATER, AIR, CAR, BREAD } = MODEL_ATTRIBUTE;
const { CARD } = MODEL_TYPE;

/**
 * The umbrella calls this in a pair: 60 when it takes off from WALK, and -60 when it comes down at
 * `reached(3)` and goes on to the ground walk, action 4. The two heights have to cancel each other
 * out, so change both together.
 */
const rise = (height: number) => run('onScriptChangePosZ', { moveTargetZ: height, moveTime: 10 });
/**
 * Jumps to action 10, so a mouse that uses this also needs the second set of `eating` actions,
 * built with BARE (10, 11 and 12). It goes into `also`, so the helmet can break while the mouse
 * walks as well as while it bites. Keep it out of the BARE set: the shield is still at 0 there,
 * and the condition would go on sending the mouse back to action 10.
 */
const shieldBreaks = when([touch('onScriptCheckShieldHp', { shieldHp: 0 })], [sound('crash'), change(BARE.walk)]);
/** Mice don't jump or drive over the player's own figure. */
const isFarFromPlayer = touch('onScriptCheckMoveColumn', { column: 1, compare: 1 });
/**
 * Sends the sock from its ordinary walk to action 3, where a food stops it only if `isLit` holds
 * too. After such a meal the bite action returns to WALK, and this check leads it back to action 3
 * if it is still night.
 */
const isNight = touch('onScriptCheckDayStatus');
/**
 * Used in two ways by the sock: its failure renews the hiding in `hiddenInTheDark`, and its
 * success, together with `meetsCard`, lets the mouse bite by night.
 */
const isLit = touch('onScriptIsLightField');
/**
 * The second list is empty and the effect stands in the third, which runs when the condition
 * fails: the mouse hides while it is not lit. Light does not run an effect that reveals it; the
 * hiding is merely no longer renewed. The `hideTime` of 4 is a raw number that does not go through
 * `seconds`. The bite action lacks this script, because `onTheWay` reaches only the walk, so the
 * sock does not renew its hiding while it eats.
 */
const hiddenInTheDark = when([isLit], [], [run('onScriptSetHideStatus', { hideTime: 4 })]);
/**
 * The test wants the position of the attribute's bit, not the flag itself, hence the logarithm: a
 * flag of 8 would become 3. This works only for an attribute that is a single bit, as a
 * combination of flags would give a fraction. The ladder checks it on the way, next to the plain
 * `meetsCard` that makes it bite any other food.
 */
const meetsWall = touch('onScriptCollision', { modelType: CARD, collisionType: 0, targetAttribute: Math.log2(BREAD) });

/** The mouse walks behind its shield, and at another speed once that has broken. */
const shielded = (speed: number, bare: { speed: number; chew?: number }) => [
  ...eating({ speed, more: { isUseShield: 1 }, also: [shieldBreaks] }),
  ...eating({ ...bare, ...BARE }),
];

/**
 * Each mouse starts in action 0, so WALK must exist, and `orDie` needs an action DIE. Numbers 0 to
 * 2 and 10 to 12 belong to the `eating` sets, which is why special deeds take 3, and a later walk
 * takes 4. The hit points are those of star 0, and `cardStar` raises them: the scout's 1000 become
 * 3450 at star 10, 8000 at star 20 and 47200 at wave level 60. `every` is in seconds and turns
 * into frames, so the umbrella's 4 gives 60. `shield` fills `defaultHp2`, also for the drummer,
 * who does not set `isUseShield`.
 */
export const RANK_AND_FILE = {
  scout: {
    desc: '牙签当剑，走路探头。本事不大，胜在兄弟多。',
    hp: 1000,
    bite: 100,
    cost: 50,
    actions: eating({ speed: -93 }),
  },
  thimble: {
    desc: '头上扣着顶针，先挨打的是它。顶针打飞了，它可就真急了。',
    hp: 1000,
    bite: 100,
    cost: 100,
    shield: 1500,
    actions: shielded(-85, { speed: -170, chew: 8 }),
  },
  wok: {
    desc: '从娃娃屋里顺来一口小铁锅，扣在头上，敲半天才敲得掉。',
    hp: 1000,
    bite: 100,
    cost: 150,
    shield: 2600,
    actions: shielded(-85, { speed: -93 }),
  },
  domino: {
    desc: '举着骨牌一步一挪，前后来的子弹都先打在牌上。',
    hp: 900,
    bite: 100,
    cost: 150,
    shield: 3200,
    actions: shielded(-60, { speed: -93 }),
  },
  umbrella: {
    desc: '撑着鸡尾酒纸伞从头几道防线上空飘过，直飞的弹丸够不着，得靠抛的和炸的。它还把地上的火苗都吸走，打跑它，火就还你。',
    hp: 900,
    bite: 100,
    cost: 125,
    every: 4,
    actions: [
      action(WALK, 'WALK1', 4, [when([finished], [rise(60), change(3)])]),
      action(
        3,
        'WALK1',
        16,
        [
          orDie,
          when([ready], [run('onScriptAttractFires', { offsetZ: 40 }), restartInterval]),
          when([reached(3)], [rise(-60), change(4)]),
        ],
        walking(-130),
      ),
      ...eating({ speed: -93, walk: 4 }),
    ],
  },
  cork: {
    desc: '骑着软木塞顺水漂来，专走水路。',
    hp: 1100,
    bite: 100,
    cost: 75,
    attribute: WATER,
    actions: eating({ speed: -100 }),
  },
  yarn: {
    desc: '裹着毛线团的大块头，走得慢，拳头重：小老鼠啃四十口，它一拳就够。',
    hp: 4500,
    bite: 4000,
    cost: 200,
    attribute: BIG_MOUSE,
    actions: eating({ speed: -55, chew: 30 }),
  },
  spring: {
    desc: '脚踩圆珠笔弹簧，遇到第一道墙，蹦一下就过去了。',
    hp: 900,
    bite: 100,
    cost: 100,
    actions: [
      action(
        WALK,
        'WALK1',
        16,
        [
          orDie,
          when(
            [isFarFromPlayer, meetsCard],
            [
              run('onScriptJump', { moveTargetX: -115, jumpHeight: 90, jumpTime: 14, moveCantAttack: 1 }),
              sound('boing'),
              change(3),
            ],
          ),
          when([meetsCard], [change(BITE)]),
        ],
        { ...HUNGRY, ...walking(-190) },
      ),
      action(3, 'WALK1', 15, [orDie, when([finished], [change(4)])]),
      ...eating({ speed: -110, walk: 4 }),
    ],
  },
  drummer: {
    desc: '敲着瓶盖鼓，给同伙鼓劲。鼓点一响，满场老鼠都回一口血。',
    hp: 1400,
    bite: 100,
    cost: 125,
    shield: 250,
    every: 8,
    actions: [
      ...eating({ speed: -80, also: [when([ready], [restartInterval, change(3)])] }),
      deed(3, 20, [run('onScriptAddAllMouseHp'), sound('drum')], WALK),
    ],
  },
  candle: {
    desc: '头顶蜡烛，隔着四格就甩蜡油。别让它站稳。',
    hp: 1200,
    bite: 150,
    cost: 150,
    actions: [
      action(WALK, 'WALK1', 16, [orDie, when([meetsCard], [change(BITE)])], { ...HUNGRY, ...walking(-80) }),
      deed(
        BITE,
        34,
        [
          run('onScriptCreateBullet', { modelID: THINGS.wax.modelID, actionID: -1, offsetX: -25, offsetZ: 35 }),
          sound('whiff'),
        ],
        WALK,
      ),
      dying(),
    ],
    behaviour: { arrAttackCollisionCubes: [cube([-290, -5])] },
  },
  cracker: {
    desc: '背着炮仗往前冲，碰到食物就点引线，两列三行一起遭殃。趁引线没烧完，打跑它。',
    hp: 900,
    bite: 700,
    cost: 150,
    actions: [
      action(WALK, 'WALK1', 16, [orDie, when([meetsCard], [sound('sizzle'), change(BITE)])], {
        ...HUNGRY,
        ...walking(-125),
      }),
      action(BITE, 'ATTACK1', 36, [orDie, when([atFrame(28)], [attack(CARD, EVERYONE), sound('blast'), change(3)])], {
        ...HUNGRY,
        attackCollisionCube: cube([-70, 15], [0, 120], [-75, 75]),
      }),
      dying(),
      action(3, 'DIE2', 10, [when([finished], [die])], { isGodStatus: 1, isDieStatus: 1 }),
    ],
  },
  ladder: {
    desc: '筷子梯举在身前当盾牌，见墙就搭。梯子一立，后面的小老鼠个个翻墙而过。',
    hp: 900,
    bite: 100,
    cost: 150,
    shield: 900,
    actions: [
      ...eating({
        speed: -150,
        more: { isUseShield: 1 },
        also: [shieldBreaks],
        onTheWay: [when([isFarFromPlayer, meetsWall], [change(3)])],
      }),
      action(3, 'ATTACK1', 12, [
        orDie,
        when(
          [finished],
          [
            run('onScriptCreateMouse1', { modelID: THINGS.ladder.modelID, offsetX: -35 }),
            sound('dig'),
            change(BARE.walk),
          ],
        ),
      ]),
      ...eating({ speed: -93, ...BARE }),
    ],
  },
  racer: {
    desc: '沙丁鱼罐头装上纽扣轮子，又快又结实。撞上的第一个食物当场压扁，车也就跑不快了。',
    hp: 2000,
    bite: 100,
    cost: 225,
    attribute: CAR,
    actions: [
      action(
        WALK,
        'WALK1',
        16,
        [
          orDie,
          when(
            [isFarFromPlayer, meetsCard],
            [sound('crash'), run('onScriptHitOther', { targetType: CARD, attackCount: 1, hitCount: 5 }), change(3)],
          ),
          when([meetsCard], [change(BITE)]),
        ],
        { ...HUNGRY, ...walking(-200) },
      ),
      action(3, 'IDLE1', 30, [orDie, when([finished], [change(4)])]),
      ...eating({ speed: -75, walk: 4 }),
    ],
  },
  digger: {
    desc: '一进场就挥着茶匙挖地道，同一行的老鼠都跟着抄近路。地道堵不上，半分钟后自己会塌。',
    hp: 1300,
    bite: 100,
    cost: 175,
    actions: [
      // It digs in the first cell, unless there is a hole already.
      action(
        WALK,
        'WALK1',
        16,
        [
          orDie,
          when([touch('onScriptCheckMapFixedMouse')], [change(3)]),
          when([meetsCard], [change(BITE)]),
          when([touch('onScriptRunTime', { actionRunTime: 150 })], [change(4)]),
        ],
        { ...HUNGRY, ...walking(-110) },
      ),
      deed(
        3,
        36,
        [
          run('onScriptCreateMouseHole', {
            inModelID: THINGS.hole.modelID,
            outModelID: THINGS.hole.modelID,
            columnStart: 6,
            columnEnd: 7,
          }),
          run('onScriptRemoveChildren'),
          sound('dig'),
        ],
        4,
        'DIG1',
      ),
      ...eating({ speed: -93, walk: 4 }),
    ],
  },
  glider: {
    desc: '坐着作业纸折的飞镖，专从没有桌面的半空里来。先放腾云馄饨，才站得住人拦它。',
    hp: 900,
    bite: 100,
    cost: 100,
    attribute: AIR,
    actions: eating({ speed: -110 }),
  },
  sock: {
    desc: '套着袜子踮着脚，暗处谁也打不着它。白天一张嘴就露馅；夜里它绕着食物走，得用灯笼照出来。',
    hp: 700,
    bite: 100,
    cost: 125,
    actions: [
      ...eating({ speed: -85, onTheWay: [hiddenInTheDark, when([isNight], [change(3)])] }),
      // By night nothing stops it but a light.
      action(3, 'WALK1', 16, [orDie, hiddenInTheDark, when([isLit, meetsCard], [change(BITE)])], {
        ...HUNGRY,
        ...walking(-85),
      }),
    ],
  },
} satisfies Record<string, Mouse>;
