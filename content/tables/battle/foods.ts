/** The foods. A new one is an entry of FOODS: its values, and one of the behaviours below. */
import type { CardInfo } from '../../../src/config/records/card';
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_BASE_TYPE,
  CARD_CONDITION_TYPE,
  CARD_SKILL_TYPE,
  CARD_UPGRADE_TYPE,
  CUSTOM_STATUS,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
  RAND_ATTR_TYPE,
} from '../../../src/define';
import type { ModelData } from '../../../src/protocols/records';
import { FOOD_IDS, type FoodName, foodName, HIGHER_FORMS, THINGS, type ThingName } from '../../cast';
import { cardInfo, cardStar, type Growth, type Model, modelData, modelInfo, seconds } from './models';
import {
  action,
  around,
  atFrame,
  attack,
  change,
  cube,
  die,
  EVERYONE,
  finished,
  meetsEnemy,
  ready,
  restartInterval,
  run,
  SEES,
  when,
} from './scripts';

/**
 * Builds the battle models of the foods from one table. `foodModel` joins an entry of `FOODS` with
 * default values into an info, a card, a star table and the model data, and `foods` collects the
 * results, base foods first and higher forms after them. What a food does in battle is a list of
 * numbered actions: `striking` and `makingFire` return two that alternate, and the foods that act
 * once have their own lists. `change` names its target by number, so the numbers within one food
 * have to fit together. The constants and builders stand above the table because it uses them
 * while the module loads.
 */
const { ENEMY } = MODEL_TYPE;

/**
 * One entry of the table, which `foodModel` takes apart: `desc` goes to the info, `kind`, `base`,
 * `cost` and `cooling` go to the card, `growth` to the card and its stars, and `behaviour` to the
 * model data. ID and name are not part of it, since they depend on the form being built.
 */
interface Food {
  /**
   * Shown as the model's description. Higher forms repeat the text of their base food.
   */
  desc: string;
  /** Its kind, as players and the automatic battle see it. */
  kind: BATTLE_CARD_TYPE;
  /**
   * Coarser than `kind`: haw and ice differ in kind, yet both are linear attackers.
   */
  base: CARD_BASE_TYPE;
  /** Fire to place it, and the seconds until the next one can follow. */
  cost: number;
  /**
   * Plain seconds, which `foodModel` converts. Times inside `card` are not converted there, so
   * they have to be wrapped in `seconds` in the entry itself.
   */
  cooling: number;
  /**
   * Names the card value that stars improve. `foodModel` also copies its `shown` type to the card
   * as the upgrade type.
   */
  growth: Growth;
  /**
   * Values that replace the defaults of `foodModel`, such as 6000 instead of 600 for the strength
   * of a mooncake. A food without this field, like the teapot, keeps all the defaults.
   */
  card?: Partial<CardInfo>;
  /**
   * Must bring its own actions. It is spread last over the model data, so a field given here
   * replaces the default as a whole: the saucer swaps both its layer and its defence cube this
   * way.
   */
  behaviour: Partial<ModelData> & Pick<ModelData, 'arrActionList'>;
}

/**
 * `value` is the name of the card field that grows. The two entries about times have a `most`
 * below 1, because there a smaller number is the improvement, while attack and strength go well
 * above 1. `satisfies` checks each entry but keeps the exact keys, so a misspelt growth in the
 * table does not compile.
 */
const GROWTH = {
  attack: { value: 'defaultAttack1', desc: '星级越高，攻击越强', shown: CARD_UPGRADE_TYPE.ATTACK_POWER, most: 6 },
  strength: { value: 'defaultHp1', desc: '星级越高，越经得起啃', shown: CARD_UPGRADE_TYPE.STRENGTH, most: 6 },
  fire: { value: 'defaultTime1', desc: '星级越高，产火越快', shown: CARD_UPGRADE_TYPE.PRODUCTION_SPEED, most: 0.4 },
  cooling: { value: 'coolingTime', desc: '星级越高，冷却越快', shown: CARD_UPGRADE_TYPE.COOLING_SPEED, most: 0.4 },
} satisfies Record<string, Growth>;

/** Strikes at frame 6 of 12 whenever its interval is over and an enemy is in reach (in pixels ahead). */
const striking = (reach: number, strike: ReturnType<typeof run>) => ({
  arrAttackCollisionCubes: [cube([-20, reach], [0, 120])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([ready, meetsEnemy], [restartInterval, change(1)])], {
      collisionStatus: SEES.enemies,
    }),
    action(1, 'ATTACK1', 12, [when([atFrame(6)], [strike]), when([finished], [change(0)])], {
      collisionStatus: SEES.enemies,
    }),
  ],
});

/** The whole row ahead, up to where mice enter. */
const ROW = 700;
/** Shoots level along its row. */
const shooting = (bullet: ThingName, reach = ROW) =>
  striking(
    reach,
    run('onScriptCreateBullet', { modelID: THINGS[bullet].modelID, actionID: -1, offsetX: 25, offsetZ: 30 }),
  );
/** Throws in an arc onto the nearest enemy, over everything in between. */
const throwing = (bullet: ThingName) =>
  striking(
    ROW,
    run('onScriptCreateBulletU', { modelID: THINGS[bullet].modelID, offsetX: -10, offsetZ: 60, moveTargetZ: 20 }),
  );

/** Two actions from `first` on that toss a flame of its attack value whenever the interval is over. */
const makingFire = (first = 0) => [
  action(first, 'IDLE1', 16, [when([ready], [restartInterval, change(first + 1)])]),
  action(first + 1, 'ATTACK1', 12, [
    when([atFrame(6)], [run('onScriptCreateFire', { modelID: THINGS.fire.modelID, fireCount: 1, firePowerType: 1 })]),
    when([finished], [change(first)]),
  ]),
];

/**
 * Spread into the final action of chestnut and youtiao, so that no bite can end them before their
 * striking frame, 12 of 18 and 6 of 12. That action ends in `die`, so the state does not outlast
 * it. Youtiao's waiting action goes without it and can still be hurt.
 */
const UNTOUCHABLE = { isGodStatus: 1 };

/**
 * The `Record` type demands an entry for every food name. Take haw as an example of the flow: it
 * idles in action 0 until 1.4 seconds have passed and an enemy is within 700 pixels, restarts the
 * interval, shoots at frame 6 of action 1 and returns to 0. As the interval restarts before the
 * shot, the 12 frames of the strike count towards the next one. Pepper sets its light once in
 * action 0 and then alternates between actions 1 and 2, which is why it calls `makingFire(1)`.
 */
const FOODS: Record<FoodName, Food> = {
  yam: {
    desc: '抱着炉膛打瞌睡的烤红薯，每隔一阵子就冒出一朵灶火。先种它，后面才有得打。',
    kind: BATTLE_CARD_TYPE.PRODUCTION_FIRE,
    base: CARD_BASE_TYPE.PRODUCTION,
    cost: 50,
    cooling: 7,
    growth: GROWTH.fire,
    card: {
      defaultAttack1: 25,
      defaultTime1: seconds(14),
      randAttrType: RAND_ATTR_TYPE.PRODUCTION_CARD,
      skillType: CARD_SKILL_TYPE.COOLING,
    },
    behaviour: { arrActionList: makingFire() },
  },
  haw: {
    desc: '三颗山楂一条心，弹弓拉满，专打直线。便宜又好使，城墙后头总有它。',
    kind: BATTLE_CARD_TYPE.SHOOTING_COMMON,
    base: CARD_BASE_TYPE.LINEAR_ATTACK,
    cost: 100,
    cooling: 5,
    growth: GROWTH.attack,
    card: {
      defaultAttack1: 100,
      defaultTime1: seconds(1.4),
      randAttrType: RAND_ATTR_TYPE.ATTACK_CARD,
      skillType: CARD_SKILL_TYPE.ATTACK_SPEED,
    },
    behaviour: shooting('hawBall'),
  },
  mooncake: {
    desc: '去年中秋剩下的月饼，硬得能当城砖。老鼠啃到牙酸，它还在笑。',
    kind: BATTLE_CARD_TYPE.DEFENSIVE_BREAD,
    base: CARD_BASE_TYPE.DEFENSIVE,
    cost: 50,
    cooling: 25,
    growth: GROWTH.strength,
    card: { defaultHp1: 6000, randAttrType: RAND_ATTR_TYPE.DEFENSE_CARD },
    behaviour: { attribute: MODEL_ATTRIBUTE.BREAD, arrActionList: [action(0, 'IDLE1', 16, [])] },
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
      attackType: ATTACK_TYPE.BOMB,
      arrAttackCollisionCubes: [around(1)],
      arrActionList: [
        action(0, 'ATTACK1', 18, [when([atFrame(12)], [attack(ENEMY, EVERYONE)]), when([finished], [die])], {
          ...UNTOUCHABLE,
          collisionStatus: SEES.enemies,
        }),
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
    card: { conditionType: CARD_CONDITION_TYPE.DAY | CARD_CONDITION_TYPE.NIGHT | CARD_CONDITION_TYPE.WATER },
    behaviour: {
      layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM,
      attribute: MODEL_ATTRIBUTE.WATER,
      defenseCollisionCube: cube([-30, 30], [0, 20]),
      arrActionList: [action(0, 'IDLE1', 16, [])],
    },
  },
  teapot: {
    desc: '阿婆的姜茶一下肚，浑身都是力气：周围一圈同伴攻击提高三成。',
    kind: BATTLE_CARD_TYPE.AUXILIARY_TYPE,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 75,
    cooling: 15,
    growth: GROWTH.strength,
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
  zongzi: {
    desc: '大木勺抡圆了，糯米团越过顶针盾牌，正中老鼠脑门。',
    kind: BATTLE_CARD_TYPE.THROWING_COMMON,
    base: CARD_BASE_TYPE.THROW_ATTACK,
    cost: 125,
    cooling: 7,
    growth: GROWTH.attack,
    card: {
      defaultAttack1: 220,
      defaultTime1: seconds(3),
      randAttrType: RAND_ATTR_TYPE.ATTACK_CARD,
      skillType: CARD_SKILL_TYPE.ATTACK_SPEED,
    },
    behaviour: throwing('riceBall'),
  },
  pepper: {
    desc: '提着灯笼打更的甜椒，照亮身边两格。夜里有它，雾里也不慌，偶尔还漏出一点灶火。',
    kind: BATTLE_CARD_TYPE.SPECIAL_LIGHT,
    base: CARD_BASE_TYPE.AUXILIARY,
    cost: 25,
    cooling: 15,
    growth: GROWTH.fire,
    card: { defaultAttack1: 15, defaultTime1: seconds(30), randAttrType: RAND_ATTR_TYPE.PRODUCTION_CARD },
    behaviour: {
      // The light falls on the cells under the second cube.
      arrAttackCollisionCubes: [{ ...cube([0, 0]), isCollider: 0 }, around(2)],
      arrActionList: [
        action(0, 'IDLE1', 3, [
          when([finished], [run('onScriptSetCustomStatus', { customStatus: CUSTOM_STATUS.LIGHT }), change(1)]),
        ]),
        ...makingFire(1),
      ],
    },
  },
  youtiao: {
    desc: '油条兵只会一招：等老鼠到了跟前，挺枪冲上去，同归于尽。救急就靠它。',
    kind: BATTLE_CARD_TYPE.BOMBING_TO_CLOSE,
    base: CARD_BASE_TYPE.COLLISION_ATTACK,
    cost: 50,
    cooling: 25,
    growth: GROWTH.cooling,
    card: { defaultAttack1: 3000, randAttrType: RAND_ATTR_TYPE.BOMB_CARD },
    behaviour: {
      attackType: ATTACK_TYPE.SQUASH,
      arrAttackCollisionCubes: [cube([-30, 95], [0, 120])],
      arrActionList: [
        action(0, 'IDLE1', 16, [when([meetsEnemy], [change(1)])], { collisionStatus: SEES.enemies }),
        action(1, 'ATTACK1', 12, [when([atFrame(6)], [attack(ENEMY, EVERYONE)]), when([finished], [die])], {
          ...UNTOUCHABLE,
          collisionStatus: SEES.enemies,
        }),
      ],
    },
  },
  ice: {
    desc: '婆婆的刨冰专治急性子，冰碴子打中的老鼠走一步停一步。',
    kind: BATTLE_CARD_TYPE.SHOOTING_ICE,
    base: CARD_BASE_TYPE.LINEAR_ATTACK,
    cost: 150,
    cooling: 7,
    growth: GROWTH.attack,
    card: {
      defaultAttack1: 80,
      defaultTime1: seconds(1.6),
      randAttrType: RAND_ATTR_TYPE.ATTACK_CARD,
      skillType: CARD_SKILL_TYPE.ATTACK_SPEED,
    },
    behaviour: shooting('iceChip'),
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
      skillType: CARD_SKILL_TYPE.STRONG_ATTACK,
    },
    behaviour: throwing('soup'),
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
    behaviour: shooting('stench', 310),
  },
};

/** The demonstration map of a food. */
export const demoMapID = (food: FoodName) => 990201 + Object.keys(FOOD_IDS).indexOf(food);

/**
 * Without `form` and `grade` it builds the base food. A higher form takes everything from the
 * entry of its base except ID, name, grade and interval. The interval shrinks by 15 percent of the
 * base value per grade: 1.4 seconds for haw become 1.19 at grade 1 and 0.98 at grade 2.
 */
function foodModel(name: FoodName, form?: (typeof HIGHER_FORMS)[number], grade = 0): Model {
  // The entry's `card` is renamed to `values` because the finished record below takes the name
  // `card`.
  const { desc, kind, base, cost, cooling, growth, card: values, behaviour } = FOODS[name];
  // Serves as the resource ID of all forms, so they share the looks of the base food, and links
  // their cards to the base card.
  const baseID = FOOD_IDS[name];
  // A higher form has an ID of its own, while a base food uses `baseID` for both purposes.
  const modelID = form?.modelID ?? baseID;
  // Order matters here: `values` comes after the defaults in order to override them, and the grade
  // comes last so that no entry can replace it. The weight rises by one with each full hundred of
  // fire: a cost of 50 gives 1, 100 gives 2 and 250 gives 3. All forms share the demonstration map
  // of their base food.
  const card = cardInfo(modelID, MODEL_TYPE.CARD, {
    baseCardId: Number(baseID),
    battleCardType: kind,
    baseType: base,
    fireCost: cost,
    coolingTime: seconds(cooling),
    removeTime: seconds(45),
    defaultHp1: 600,
    trade: 1,
    pvpLevel: 1,
    miniMapID: demoMapID(name),
    upgradeType: growth.shown,
    weightId: 1 + Math.floor(cost / 100),
    ...values,
    cardTransGrade: grade,
  });
  // Higher forms strike faster; stars raise them like their base card.
  card.defaultTime1 = Math.round(card.defaultTime1 * (1 - grade * 0.15));
  // Strength and attack are read back from the finished card, so the model data agrees with it
  // even where the entry has overridden a default. Only grade 0 gets a star table.
  return {
    info: modelInfo(modelID, MODEL_TYPE.CARD, form?.name ?? foodName(name), { resourceID: baseID, modelDesc: desc }),
    card,
    star: grade ? undefined : cardStar(card, growth),
    data: modelData({
      modelID,
      resourceID: baseID,
      modelType: MODEL_TYPE.CARD,
      layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM,
      hpParaValue: card.defaultHp1,
      attackParaValue: card.defaultAttack1,
      hitCount: 5,
      defenseCollisionCube: cube([-25, 25]),
      ...behaviour,
    }),
  };
}

/**
 * The arrow function around `foodModel` is needed, since `map` would otherwise pass the index as
 * `form` and the whole array as `grade`.
 */
export const foods: Model[] = [
  ...(Object.keys(FOOD_IDS) as FoodName[]).map((name) => foodModel(name)),
  ...HIGHER_FORMS.map((form) => {
    // `filter` keeps the order of `HIGHER_FORMS`, so the forms of one food must be listed there
    // from lowest to highest. Forms of other foods may stand between them.
    const line = HIGHER_FORMS.filter(({ base }) => base === form.base);
    // The first form of a food gets grade 1 and the second grade 2, since 0 is reserved for the
    // base food. A seventh form would make the interval negative, as 1 - 7 * 0.15 is below zero.
    return foodModel(form.base, form, 1 + line.indexOf(form));
  }),
];
