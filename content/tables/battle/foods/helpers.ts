/** Food that makes fire, blocks, carries or cures. */
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_BASE_TYPE,
  CARD_CONDITION_TYPE,
  CUSTOM_STATUS,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
  RAND_ATTR_TYPE,
} from '../../../../src/define';
import { seconds } from '../models';
import {
  action,
  always,
  around,
  atFrame,
  change,
  cube,
  EVERYONE,
  finished,
  run,
  SEES,
  sound,
  touch,
  when,
} from '../scripts';
import { type Food, GROWTH, HELPER_CARD, makingFire, spending } from './food';

/**
 * These are bit flags, joined with |. A conditionType in an entry's card replaces whatever
 * cardInfo would fill in, so it has to be complete: the saucer lists DAY and NIGHT beside WATER,
 * and with WATER alone it would lose both times of day. Foods that stand on plain land leave the
 * field out.
 */
const { DAY, NIGHT, WATER, SKY } = CARD_CONDITION_TYPE;
/** Gives the talents of blockers to foods that mice gnaw at. */
const BLOCKER = { randAttrType: RAND_ATTR_TYPE.DEFENSE_CARD };
/** Gives the talents of helpers to foods that do their work and are gone. */
const BRIEF = { randAttrType: HELPER_CARD };

/**
 * An entry holds only what differs from the defaults in foodModel: its card values replace those
 * there, so the mooncake has 6000 hit points instead of 600, and its behaviour replaces model data
 * such as the layer or the defence cube. Action ids are local to an entry, but 9 is taken by the
 * crumbling that foodModel appends. A change() must name an id that exists: the pepper lights up
 * in action 0 and goes on to makingFire(1), while the wonton moves to action 1 at its 40 hp check
 * and has no trigger there that leads back. The satisfies clause checks entries yet keeps their
 * exact names.
 */
export const HELPERS = {
  stove: {
    desc: '自己给自己扇风的红泥炉子，每隔一阵子就冒出一朵火苗。先种它，后面才有得打。',
    kind: BATTLE_CARD_TYPE.PRODUCTION_FIRE,
    base: CARD_BASE_TYPE.PRODUCTION,
    cost: 50,
    cooling: 7,
    growth: GROWTH.fire,
    card: {
      defaultAttack1: 25,
      defaultTime1: seconds(14),
      randAttrType: RAND_ATTR_TYPE.PRODUCTION_CARD,
    },
    behaviour: { arrActionList: makingFire() },
  },
  pepper: {
    desc: '提着灯笼打更的甜椒，照亮周围两圈。夜里有它，雾里也不慌，偶尔还漏出一点火苗。',
    kind: BATTLE_CARD_TYPE.SPECIAL_LIGHT,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 25,
    cooling: 15,
    growth: GROWTH.fire,
    card: { defaultAttack1: 15, defaultTime1: seconds(30), randAttrType: RAND_ATTR_TYPE.PRODUCTION_CARD },
    behaviour: {
      // The light falls on the cells under the second cube, but not on its last row and column.
      arrAttackCollisionCubes: [{ ...cube([0, 0]), isCollider: 0 }, cube([-170, 240], [0, 120], [-145, 215])],
      arrActionList: [
        action(0, 'IDLE1', 3, [
          when([finished], [run('onScriptSetCustomStatus', { customStatus: CUSTOM_STATUS.LIGHT }), change(1)]),
        ]),
        ...makingFire(1),
      ],
    },
  },
  mooncake: {
    desc: '去年中秋剩下的月饼，硬得能当城砖。老鼠啃到牙酸，它还在笑。',
    kind: BATTLE_CARD_TYPE.DEFENSIVE_BREAD,
    base: CARD_BASE_TYPE.DEFENSIVE,
    cost: 50,
    cooling: 25,
    growth: GROWTH.strength,
    card: { defaultHp1: 6000, ...BLOCKER },
    behaviour: { attribute: MODEL_ATTRIBUTE.BREAD, arrActionList: [action(0, 'IDLE1', 16, [])] },
  },
  steamer: {
    desc: '套在同伴外头的竹蒸笼，先挨咬的是它。竹刺扎嘴，老鼠啃一口疼一下。',
    kind: BATTLE_CARD_TYPE.DEFENSIVE_SHIELD,
    base: CARD_BASE_TYPE.DEFENSIVE,
    cost: 100,
    cooling: 20,
    growth: GROWTH.strength,
    card: { defaultHp1: 4000, defaultAttack1: 40, ...BLOCKER },
    behaviour: {
      layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_TOP,
      attribute: MODEL_ATTRIBUTE.BREAD,
      defenseCollisionCube: cube([-32, 32]),
      arrActionList: [
        action(0, 'IDLE1', 16, [when([atFrame(0)], [run('onScriptSetBounceAttack', { starDouble: 0 })])]),
      ],
    },
  },
  saucer: {
    desc: '青花瓷碟漂在水上，驮着同伴过河。下水的第一步，从它开始。',
    kind: BATTLE_CARD_TYPE.IN_WATER,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 25,
    cooling: 5,
    growth: GROWTH.strength,
    card: { conditionType: DAY | NIGHT | WATER, ...BLOCKER },
    behaviour: {
      layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM,
      attribute: MODEL_ATTRIBUTE.WATER,
      // Narrower than a food that stands on the saucer, so that mice bite that food first.
      defenseCollisionCube: cube([-20, 20], [0, 20]),
      arrActionList: [action(0, 'IDLE1', 16, [])],
    },
  },
  wonton: {
    desc: '轻得像朵云的馄饨，悬在半空驮同伴；垫在滚油上，还能替同伴挨烫。皮烫薄了，再放一只就补好。',
    kind: BATTLE_CARD_TYPE.ON_SKY,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 25,
    cooling: 5,
    growth: GROWTH.strength,
    card: { defaultHp1: 5000, conditionType: DAY | NIGHT | SKY, ...BLOCKER },
    behaviour: {
      layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM,
      attribute: MODEL_ATTRIBUTE.AIR | MODEL_ATTRIBUTE.MAGMA,
      defenseCollisionCube: cube([-20, 20], [0, 20]),
      arrActionList: [
        action(0, 'IDLE1', 16, [when([touch('onScriptCheckHpPercent', { hp: 40 })], [change(1)])]),
        action(1, 'IDLE2', 16, []),
      ],
    },
  },
  teapot: {
    desc: '阿婆的姜茶一下肚，浑身都是力气：周围一圈同伴攻击提高三成，冒的火苗也旺三成。',
    kind: BATTLE_CARD_TYPE.AUXILIARY_TYPE,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 75,
    cooling: 15,
    growth: GROWTH.strength,
    card: BLOCKER,
    behaviour: {
      attribute: MODEL_ATTRIBUTE.ATTACK_WITH_SELF,
      arrAttackCollisionCubes: [around(1)],
      arrActionList: [
        action(
          0,
          'IDLE1',
          16,
          [
            when(
              [finished],
              [
                run('onScriptAttackBuff', { targetType: MODEL_TYPE.CARD, attackExPercent: 30, attackExTime: 24 }),
                change(0),
              ],
            ),
          ],
          { collisionStatus: SEES.cards },
        ),
      ],
    },
  },
  hotpot: {
    desc: '直飞的弹丸从铜锅上过一遍，就成了加倍疼的火丸子（冰碴子会化掉）。热气还能化开周围一圈的雪堆。',
    kind: BATTLE_CARD_TYPE.BRAZIER,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 175,
    cooling: 10,
    growth: GROWTH.heat,
    // The attack value is what a lit bullet deals, in percent.
    card: { defaultHp1: 1000, defaultAttack1: 200, ...BLOCKER },
    behaviour: {
      attackType: ATTACK_TYPE.FIRE,
      attribute: MODEL_ATTRIBUTE.ATTACK_WITH_SELF,
      // The first cube thaws, the second lights.
      arrAttackCollisionCubes: [cube([-100, 100], [0, 300], [-100, 100]), cube([-10, 10])],
      arrActionList: [
        action(
          0,
          'IDLE1',
          16,
          [
            when(always, [
              run('onScriptAttackOther', { targetType: MODEL_TYPE.BULLET, attackCount: EVERYONE, collisionType: 1 }),
            ]),
            when([finished], [run('onScriptReleaseIceFreezing'), change(0)]),
          ],
          { collisionStatus: SEES.bullets | SEES.enemies },
        ),
      ],
    },
  },
  lemon: {
    desc: '酸得人一激灵，嗓门还大。放在白天睡着的同伴身上，铃一响，保准起床。',
    kind: BATTLE_CARD_TYPE.USE_COFFER,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 50,
    cooling: 8,
    growth: GROWTH.cooling,
    card: BRIEF,
    behaviour: {
      // The alarm clock takes no place in the cell, and wakes whoever sleeps there before it goes.
      layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT,
      attribute: MODEL_ATTRIBUTE.COFFEE,
      arrActionList: [spending(24, 4, [sound('alarm')])],
    },
  },
  ricecake: {
    desc: '又黏又结实。往老鼠洞上一坐，洞就再也通不了了。',
    kind: BATTLE_CARD_TYPE.SPECIAL_REMOVE_HOLE,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 50,
    cooling: 8,
    growth: GROWTH.cooling,
    card: BRIEF,
    behaviour: { attribute: MODEL_ATTRIBUTE.PLUG, arrActionList: [spending(30, 12, [sound('dig')])] },
  },
} satisfies Record<string, Food>;
