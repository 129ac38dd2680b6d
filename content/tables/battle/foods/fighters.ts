/** Food that shoots, throws or bursts. */
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_BASE_TYPE,
  CARD_CONDITION_TYPE,
  CUSTOM_STATUS,
  MODEL_TYPE,
  RAND_ATTR_TYPE,
} from '../../../../src/define';
import { THINGS } from '../../../cast';
import { seconds } from '../models';
import {
  action,
  always,
  around,
  attack,
  change,
  cube,
  EVERYONE,
  meetsEnemy,
  run,
  SEES,
  sound,
  touch,
  when,
} from '../scripts';
import { ATTACKER, ahead, type Food, GROWTH, muzzle, ROW, shoot, spending, strikes, striking, throwing } from './food';

/**
 * Describes the attacking foods as data, each with its card values and a list of numbered actions.
 * Those built with `striking` or `throwing` wait in action 0 until their interval is over and an
 * enemy is inside their cube, strike at set frames of action 1 and go back. Chestnut and noodle
 * have a single action, so they go off as soon as they are placed, and then die. The flour bag
 * first waits for a mouse, and tangyuan may have to sleep before it can fight. Whoever combines
 * such pieces must keep the action numbers in line with the targets of `change`.
 */
const { ENEMY } = MODEL_TYPE;

/**
 * For foods that explode. Their blast ignores shields, each of which would absorb the whole hit, however hard. They
 * have so many hits that no car runs them over before they explode.
 */
const flattening = (attackType: ATTACK_TYPE) => ({ attackType, ignoreShield: 1, hitCount: 99 });

/**
 * Adding and removing the mark use the same object, so that the model taken away on waking is the
 * one that was attached. By day `nocturnal` sets the sleeping status, attaches the mark and waits
 * in action 1 until the status is back to `NONE`. It does not reset the status itself, so
 * something else has to wake the food. Placed at night, the food goes from action 0 to 2 and never
 * carries the mark. Actions 0 and 1 are thus taken, and whatever follows `nocturnal` has to start
 * at 2.
 */
const SLEEP_MARK = { modelID: THINGS.sleep.modelID };
/** Falls asleep when it is placed by day, and begins action 2 once it is awake. */
const nocturnal = [
  action(0, 'IDLE1', 16, [
    when([touch('onScriptCheckDayStatus')], [change(2)]),
    when(always, [
      run('onScriptSetCustomStatus', { customStatus: CUSTOM_STATUS.SLEEP }),
      run('onScriptAddChildModel', SLEEP_MARK),
      change(1),
    ]),
  ]),
  action(1, 'SLEEP1', 32, [
    when(
      [touch('onScriptCheckCustomStatus', { customStatus: CUSTOM_STATUS.NONE })],
      [run('onScriptRemoveChildModel', SLEEP_MARK), change(2)],
    ),
  ]),
];

/**
 * Some entries depend on numbers or order. Egg passes the frames 5 and 8, so it shoots twice per
 * interval where xiaolong shoots once. Tangyuan calls `strikes` with 2 as the first action, giving
 * 2 and 3 after the two of `nocturnal`, and its cube is 75 deep to both sides so that it also
 * notices mice in the neighbouring rows. Anise sets `offsetX` after spreading `muzzle`, since the
 * other way round 25 would win over 0. The flour bag's `spending` gets the number 1 because its
 * waiting action changes to 1. `satisfies` checks the entries while keeping the exact names as
 * keys.
 */
export const FIGHTERS = {
  xiaolong: {
    desc: '一笼三兄弟，叠着罗汉，弹弓拉满，专打直线。便宜又好使，城墙后头总有它。',
    kind: BATTLE_CARD_TYPE.SHOOTING_COMMON,
    base: CARD_BASE_TYPE.LINEAR_ATTACK,
    cost: 100,
    cooling: 5,
    growth: GROWTH.attack,
    card: { defaultAttack1: 100, defaultTime1: seconds(1.4), ...ATTACKER },
    behaviour: striking(ahead(), shoot('meatBall')),
  },
  ice: {
    desc: '婆婆的刨冰专治急性子，冰碴子打中的老鼠走一步停一步。',
    kind: BATTLE_CARD_TYPE.SHOOTING_ICE,
    base: CARD_BASE_TYPE.LINEAR_ATTACK,
    cost: 150,
    cooling: 7,
    growth: GROWTH.attack,
    card: { defaultAttack1: 80, defaultTime1: seconds(1.6), ...ATTACKER },
    behaviour: striking(ahead(), shoot('iceChip')),
  },
  tofu: {
    desc: '臭豆腐一开口，前面四格的老鼠捂着鼻子往后退。',
    kind: BATTLE_CARD_TYPE.SPECIAL_SHOOTING_COMMON,
    base: CARD_BASE_TYPE.SPECIAL_ATTACK,
    cost: 125,
    cooling: 12,
    growth: GROWTH.attack,
    // The second attack value is how far the stench pushes, in pixels.
    card: {
      defaultHp1: 1200,
      defaultAttack1: 60,
      defaultAttack2: 70,
      defaultTime1: seconds(6),
      randAttrType: RAND_ATTR_TYPE.ATTACK_CARD,
    },
    behaviour: striking(ahead(310), shoot('stench', 'whiff')),
  },
  egg: {
    desc: '一个蛋，两个黄，两根吸管轮着吹。一格地方，顶两份小笼包。',
    kind: BATTLE_CARD_TYPE.SHOOTING_COMMON,
    base: CARD_BASE_TYPE.LINEAR_ATTACK,
    cost: 200,
    cooling: 7,
    growth: GROWTH.attack,
    card: { defaultAttack1: 110, defaultTime1: seconds(1.4), ...ATTACKER },
    behaviour: striking(ahead(), shoot('yolk'), [5, 8]),
  },
  tangyuan: {
    desc: '宵夜只在夜里上班：一口气朝三条路吐芝麻馅。白天种下去倒头就睡，得请闹钟柠檬来叫。',
    kind: BATTLE_CARD_TYPE.SHOOTING_LINE3,
    base: CARD_BASE_TYPE.LINEAR_ATTACK,
    cost: 150,
    cooling: 10,
    growth: GROWTH.attack,
    card: { defaultAttack1: 90, defaultTime1: seconds(1.6), conditionType: CARD_CONDITION_TYPE.NIGHT, ...ATTACKER },
    behaviour: {
      arrAttackCollisionCubes: [cube([-20, ROW], [0, 120], [-75, 75])],
      arrActionList: [
        ...nocturnal,
        ...strikes([run('onScriptCreateBullet3Row', { ...muzzle('sesame'), offsetRow: 1 }), sound('sling')], [6], 2),
      ],
    },
  },
  anise: {
    desc: '八只角，八支镖，前后左右斜着都打。摆在老鼠堆里最划算，背后钻出来的也跑不掉。',
    kind: BATTLE_CARD_TYPE.SHOOTING_EIGHT_DIRECTION,
    base: CARD_BASE_TYPE.SPECIAL_ATTACK,
    cost: 175,
    cooling: 10,
    growth: GROWTH.attack,
    card: { defaultHp1: 1200, defaultAttack1: 150, defaultTime1: seconds(1.6), ...ATTACKER },
    behaviour: striking(around(4), [
      run('onScriptCreateEightBullet', { ...muzzle('seed'), offsetX: 0, direction: 8, bulletCount: 1 }),
      sound('sling'),
    ]),
  },
  shrimp: {
    desc: '举着漏斗瞭望，谁冲在最前头，虾仁就拐着弯去找谁。水里天上都够得着。',
    kind: BATTLE_CARD_TYPE.SHOOTING_TRACKING,
    base: CARD_BASE_TYPE.SPECIAL_ATTACK,
    cost: 200,
    cooling: 12,
    growth: GROWTH.attack,
    card: { defaultAttack1: 130, defaultTime1: seconds(1.6), ...ATTACKER },
    behaviour: striking(around(10), shoot('prawn')),
  },
  zongzi: {
    desc: '大木勺抡圆了，糯米团越过顶针盾牌，正中老鼠脑门。',
    kind: BATTLE_CARD_TYPE.THROWING_COMMON,
    base: CARD_BASE_TYPE.THROW_ATTACK,
    cost: 125,
    cooling: 7,
    growth: GROWTH.attack,
    card: { defaultAttack1: 220, defaultTime1: seconds(3), ...ATTACKER },
    behaviour: throwing('riceBall'),
  },
  bun: {
    desc: '一勺滚汤泼出去，落点周围谁也躲不开。贵是贵了点，解气。',
    kind: BATTLE_CARD_TYPE.THROWING_COMMON,
    base: CARD_BASE_TYPE.THROW_ATTACK,
    cost: 250,
    cooling: 12,
    growth: GROWTH.attack,
    card: {
      defaultAttack1: 260,
      defaultTime1: seconds(3.4),
      randAttrType: RAND_ATTR_TYPE.ATTACK_CARD,
    },
    behaviour: throwing('soup'),
  },
  chestnut: {
    desc: '一肚子火气的糖炒栗子，落地就炸，三乘三格寸毛不留。',
    kind: BATTLE_CARD_TYPE.RANGE_BOMB,
    base: CARD_BASE_TYPE.EXPLOSIVE_ATTACK,
    cost: 150,
    cooling: 40,
    growth: GROWTH.attack,
    card: { defaultAttack1: 2500, startCool: 1, randAttrType: RAND_ATTR_TYPE.BOMB_CARD },
    behaviour: {
      ...flattening(ATTACK_TYPE.BOMB),
      arrAttackCollisionCubes: [around(1)],
      arrActionList: [spending(18, 12, [attack(ENEMY, EVERYONE), sound('blast')])],
    },
  },
  flourBag: {
    desc: '只会一招：等老鼠到了跟前，抡起擀面杖整袋扑上去，连自己也摔成一团白。救急就靠它。',
    kind: BATTLE_CARD_TYPE.BOMBING_TO_CLOSE,
    base: CARD_BASE_TYPE.EXPLOSIVE_ATTACK,
    cost: 50,
    cooling: 25,
    growth: GROWTH.cooling,
    card: { defaultAttack1: 6000, randAttrType: RAND_ATTR_TYPE.BOMB_CARD },
    behaviour: {
      ...flattening(ATTACK_TYPE.SQUASH),
      arrAttackCollisionCubes: [cube([-30, 95], [0, 120])],
      arrActionList: [
        action(0, 'IDLE1', 16, [when([meetsEnemy], [change(1)])], { collisionStatus: SEES.enemies }),
        spending(12, 6, [attack(ENEMY, EVERYONE), sound('splat')], 1),
      ],
    },
  },
  noodle: {
    desc: '一把面甩出去，滚汤泼满一整行。每烫跑一只老鼠，还能捞回一朵火苗。',
    kind: BATTLE_CARD_TYPE.LINEAR_BOMB,
    base: CARD_BASE_TYPE.EXPLOSIVE_ATTACK,
    cost: 150,
    cooling: 40,
    growth: GROWTH.attack,
    card: { defaultAttack1: 2200, startCool: 1, randAttrType: RAND_ATTR_TYPE.BOMB_CARD },
    behaviour: {
      ...flattening(ATTACK_TYPE.BOMB),
      arrAttackCollisionCubes: [cube([-ROW, ROW], [0, 120])],
      arrActionList: [
        spending(18, 12, [
          run('onScriptCreateWholeRow', { modelID: THINGS.steam.modelID, createType: 1, wholeRow: 13 }),
          run('onScriptCreateFireWithAttack', {
            fireID: THINGS.fire.modelID,
            firePower: 25,
            targetType: ENEMY,
            attackCount: EVERYONE,
            collisionIndex: 0,
          }),
          attack(ENEMY, EVERYONE),
          sound('blast'),
        ]),
      ],
    },
  },
} satisfies Record<string, Food>;
