/** The mice and their bosses. All walk to the left; a new one is an entry of MICE with the actions that set it apart. */
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_UPGRADE_TYPE,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../src/define';
import type { ActionData, ModelData } from '../../../src/protocols/records';
import { BOSSES, MOUSE_IDS, type MouseName, mouseName, THINGS } from '../../cast';
import { cardInfo, cardStar, type Growth, type Model, modelData, modelInfo, seconds } from './models';
import {
  action,
  atFrame,
  attack,
  beaten,
  change,
  cube,
  die,
  finished,
  meetsCard,
  ready,
  restartInterval,
  run,
  SEES,
  touch,
  walking,
  when,
} from './scripts';

/**
 * What sets one mouse apart. mouseModel copies the numbers into both the card and the model data,
 * and adds everything that mice have in common.
 */
interface Mouse {
  desc: string;
  /**
   * At the first star level; cardStar raises it from there by the HP growth.
   */
  hp: number;
  /** What a bite takes. */
  bite: number;
  /** Fire that it costs in matches between players. */
  cost: number;
  /** What the helmet takes before the mouse does; for the drummer, what each beat heals. */
  shield?: number;
  /** Seconds between two special deeds. */
  every?: number;
  /**
   * SMALL_MOUSE if left out. Bosses become BIG_MOUSE whatever stands here.
   */
  attribute?: number;
  /**
   * Has to contain the action DIE, and the living actions need a trigger that leads to it, because
   * mouseModel turns the automatic death off. Actions are named by id, not by place: the umbrella
   * lists 0, 2, 3, 4, 1.
   */
  actions: ActionData[];
  /**
   * Spread last into the model data, so it beats every common value, as with the candle's longer
   * attack cube.
   */
  behaviour?: Partial<ModelData>;
}

/**
 * Mice gain hit points with their stars; the same growth serves all of them, bosses included.
 */
const HP: Growth = { value: 'defaultHp1', desc: '星级越高，皮越厚', shown: CARD_UPGRADE_TYPE.STRENGTH, most: 8 };
/** Mice go two star levels further than food. */
const MOUSE_MAX_LEVEL = 20;

/**
 * Ids that mice share. Special actions start from 3; bosses use 3 for the pause between deeds and
 * number their deeds from 4.
 */
const [WALK, BITE, DIE] = [0, 1, 2];
/**
 * Belongs in every action that can last while the mouse is alive. Without it a beaten mouse would
 * go on until some other trigger moved it to an action that has it.
 */
const orDie = when([beaten], [change(DIE)]);
/**
 * Removes the mouse only after the death has been played. It has no way back to another action.
 */
const dying = action(DIE, 'DIE1', 15, [when([finished], [die])], { isDieStatus: 1 });
/**
 * Goes with every action that tests meetsCard: it is what lets the action see cards.
 */
const HUNGRY = { collisionStatus: SEES.cards };

/**
 * Settings for one pair of walking and biting actions. A mouse may have two such pairs: the
 * thimble walks and bites in 0 and 1 until its helmet is gone, then in 3 and 4, twice as fast and
 * with 8 frames a bite instead of 12.
 */
interface Gait {
  /**
   * Negative, since mice walk to the left.
   */
  speed: number;
  /** Logic frames of a bite. */
  chew?: number;
  /**
   * Id of the walking action, WALK if left out. Biting returns to it once no food is met, so a
   * second pair needs an id of its own.
   */
  walk?: number;
  /**
   * Id of the biting action. It changes to itself after each bite, which starts the next one.
   */
  bite?: number;
  /**
   * Laid over both actions last, so it can replace even the speed. The thimble sets isUseShield
   * this way, and only for its first pair.
   */
  more?: Partial<ActionData>;
  /**
   * Extra triggers for both actions, so that they work while walking and while biting. The
   * drummer's beat would otherwise wait until its meal was over.
   */
  also?: ReturnType<typeof when>[];
}

/** Walks until it meets a food, and bites until that is gone. */
const eating = ({ speed, chew = 12, walk = WALK, bite = BITE, more, also = [] }: Gait) => [
  action(walk, 'WALK1', 16, [orDie, ...also, when([meetsCard], [change(bite)])], {
    ...HUNGRY,
    ...walking(speed),
    ...more,
  }),
  action(
    bite,
    'ATTACK1',
    chew,
    [orDie, ...also, when([finished], [attack(MODEL_TYPE.CARD), change(bite)]), when([meetsCard], [], [change(walk)])],
    { ...HUNGRY, ...more },
  ),
];

/** Stands still for an action and does something in its middle. */
const deed = (actionID: number, frames: number, effect: ReturnType<typeof run>, next: number) =>
  action(actionID, 'ATTACK1', frames, [
    orDie,
    when([atFrame(Math.floor(frames / 2))], [effect]),
    when([finished], [change(next)]),
  ]);

/**
 * The umbrella calls this with 60 at the start and with -60 when it reaches its column; the two
 * have to cancel out for it to walk on the ground afterwards.
 */
const rise = (height: number) => run('onScriptChangePosZ', { moveTargetZ: height, moveTime: 10 });
/** The mouse stands left of that column's right edge. */
const reached = (column: number) =>
  touch('onScriptCheckMovePosition', { column: column + 1, addColumn: 0, direction: 0 });

/**
 * SMALL_MOUSE is the fallback in mouseModel, and the cork takes WATER for its lane.
 */
const { SMALL_MOUSE, BIG_MOUSE, WATER } = MODEL_ATTRIBUTE;
/**
 * The newcomer appears 80 to the left of the boss, ahead of it. The row shifts it by 70 each, so 0
 * keeps it in the boss's own lane.
 */
const summon = (mouse: MouseName, row: number) =>
  run('onScriptCreateMouse2', { modelID: MOUSE_IDS[mouse], offsetX: -80, offsetY: 70 * row, columnType: 1 });

/** Comes in as far as the column, then picks one of the deeds, again and again. Deeds end in action 3. */
const bossing = (speed: number, column: number, deeds: ActionData[]) => [
  action(WALK, 'WALK1', 16, [orDie, when([reached(column)], [change(3)])], walking(speed)),
  dying,
  action(3, 'IDLE1', 45, [
    orDie,
    when(
      [finished],
      [
        run('onScriptRandomToAction', {
          randomCount: deeds.length,
          arrActionIDs: deeds.map(({ actionID }) => actionID),
        }),
      ],
    ),
  ]),
  ...deeds,
];

/**
 * A deed takes effect at half its frames: the candle's 34 put its throw at frame 17. Bosses never
 * bite; they walk in until their column is reached, wait 45 frames in action 3, and pick a deed at
 * random that leads back to 3. The drummer's shield of 250 is no helmet, since its actions do not
 * set isUseShield. Its timer is restarted before the change to action 3, so the next beat is
 * counted from the start of this one. The spring jumps only from its first action; after landing
 * it stays in the plain pair 4 and 1.
 */
const MICE: Record<MouseName, Mouse> = {
  scout: {
    desc: '牙签当剑，走路探头。本事不大，胜在兄弟多。',
    hp: 1000,
    bite: 100,
    cost: 50,
    actions: [...eating({ speed: -93 }), dying],
  },
  thimble: {
    desc: '头上扣着顶针，先挨打的是它。顶针打飞了，它可就真急了。',
    hp: 1000,
    bite: 100,
    cost: 100,
    shield: 1500,
    actions: [
      ...eating({
        speed: -85,
        more: { isUseShield: 1 },
        also: [when([touch('onScriptCheckShieldHp', { shieldHp: 0 })], [change(3)])],
      }),
      dying,
      ...eating({ speed: -170, chew: 8, walk: 3, bite: 4 }),
    ],
  },
  umbrella: {
    desc: '撑着鸡尾酒纸伞飘过头几道防线，顺手把地上的灶火都吸走。打下来，火就还你。',
    hp: 900,
    bite: 100,
    cost: 125,
    every: 4,
    actions: [
      action(WALK, 'WALK1', 4, [when([finished], [rise(60), change(3)])]),
      dying,
      action(
        3,
        'WALK1',
        16,
        [
          orDie,
          when([ready], [run('onScriptAttractFires', { offsetZ: 40 }), restartInterval]),
          when([reached(4)], [rise(-60), change(4)]),
        ],
        walking(-130),
      ),
      ...eating({ speed: -93, walk: 4, bite: BITE }),
    ],
    behaviour: { defenseCollisionCube: cube([-22, 22], [-40, 75]) },
  },
  cork: {
    desc: '骑着软木塞顺水漂来，专走水路。',
    hp: 1100,
    bite: 100,
    cost: 75,
    attribute: WATER,
    actions: [...eating({ speed: -100 }), dying],
  },
  yarn: {
    desc: '裹着毛线团的大块头，走得慢，一拳下去连碗带筷全扁。',
    hp: 4500,
    bite: 4000,
    cost: 200,
    attribute: BIG_MOUSE,
    actions: [...eating({ speed: -55, chew: 30 }), dying],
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
            // Nobody jumps over the player himself.
            [touch('onScriptCheckMoveColumn', { column: 1, compare: 1 }), meetsCard],
            [run('onScriptJump', { moveTargetX: -115, jumpHeight: 90, jumpTime: 14, moveCantAttack: 1 }), change(3)],
          ),
          when([meetsCard], [change(BITE)]),
        ],
        { ...HUNGRY, ...walking(-190) },
      ),
      dying,
      action(3, 'WALK1', 15, [orDie, when([finished], [change(4)])]),
      ...eating({ speed: -110, walk: 4, bite: BITE }),
    ],
  },
  drummer: {
    desc: '敲着瓶盖鼓鼓劲的老鼠，鼓点一响，满场老鼠都回一口血。',
    hp: 1400,
    bite: 100,
    cost: 125,
    shield: 250,
    every: 8,
    actions: [
      ...eating({ speed: -80, also: [when([ready], [restartInterval, change(3)])] }),
      dying,
      deed(3, 20, run('onScriptAddAllMouseHp'), WALK),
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
        run('onScriptCreateBullet', { modelID: THINGS.wax.modelID, actionID: -1, offsetX: -25, offsetZ: 35 }),
        WALK,
      ),
      dying,
    ],
    behaviour: { arrAttackCollisionCubes: [cube([-290, -5])] },
  },
  king: {
    desc: '头戴餐叉王冠，身披茶巾。它不走过来，它叫人过来。',
    hp: 16000,
    bite: 180,
    cost: 0,
    actions: bossing(-60, 8, [
      deed(
        4,
        24,
        run('onScriptCreateBullet3Row', {
          modelID: THINGS.fork.modelID,
          actionID: -1,
          offsetX: -40,
          offsetZ: 35,
          offsetRow: 1,
        }),
        3,
      ),
      deed(5, 24, summon('scout', 0), 3),
      deed(6, 16, run('onScriptRandomPosition3', { columnStart: 1, columnEnd: 2, columnType: 1 }), 3),
    ]),
  },
  general: {
    desc: '漏勺当盔，打蛋器当旗。一声令下，整桌的菜都犯困。',
    hp: 24000,
    bite: 220,
    cost: 0,
    actions: bossing(-50, 8, [
      deed(4, 30, run('onScriptAllFoodSleep', { modelID: THINGS.sleep.modelID, effectTime: seconds(5) }), 3),
      deed(5, 24, summon('thimble', 0), 3),
      deed(
        6,
        24,
        run('onScriptCreateBullet', { modelID: THINGS.fork.modelID, actionID: -1, offsetX: -40, offsetZ: 35 }),
        3,
      ),
      deed(7, 16, run('onScriptRandomPosition3', { columnStart: 1, columnEnd: 2, columnType: 1 }), 3),
    ]),
  },
};

/** The demonstration map of a mouse. */
export const demoMapOfMouse = (mouse: MouseName) => 990221 + Object.keys(MOUSE_IDS).indexOf(mouse);

/**
 * Builds the texts, card, star record and model data of one mouse. Unlike foods, mice bring their
 * dying action in their own list, so nothing is wrapped around it here.
 */
function mouseModel(name: MouseName): Model {
  // A mouse without special deeds gets an interval of 0, and one without a helmet a shield of 0.
  const { desc, hp, bite, cost, shield = 0, every = 0, attribute = SMALL_MOUSE, actions, behaviour } = MICE[name];
  const modelID = MOUSE_IDS[name];
  // Decided by the list BOSSES, not by the entry in MICE. A new boss has to be in both, or it gets
  // the layer, attribute and small defence cube of a common mouse.
  const isBoss = BOSSES.includes(name);
  // The seconds between deeds go into defaultTime1, the same field that gives a stove its rhythm.
  // Bosses get trade 0 and pvpLevel 0.
  const card = cardInfo(modelID, MODEL_TYPE.ENEMY, {
    battleCardType: isBoss ? BATTLE_CARD_TYPE.BOSS : BATTLE_CARD_TYPE.ENEMY,
    fireCost: cost,
    coolingTime: seconds(5),
    removeTime: seconds(90),
    defaultHp1: hp,
    defaultHp2: shield,
    defaultAttack1: bite,
    defaultTime1: seconds(every),
    trade: isBoss ? 0 : 1,
    pvpLevel: isBoss ? 0 : 1,
    miniMapID: demoMapOfMouse(name),
    upgradeType: HP.shown,
  });
  // The attack cube lies wholly on the left, from -40 to -5, where a mouse meets its food. A boss
  // can be hit over a width of 100 and a height of 130, a common mouse over 44 and 75.
  return {
    info: modelInfo(modelID, MODEL_TYPE.ENEMY, mouseName(name), { modelDesc: desc }),
    card,
    star: cardStar(card, HP, MOUSE_MAX_LEVEL),
    data: modelData({
      modelID,
      modelType: MODEL_TYPE.ENEMY,
      layer: isBoss ? MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS : MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON,
      attribute: isBoss ? BIG_MOUSE : attribute,
      attackType: isBoss ? ATTACK_TYPE.BOSS_ATTACK : ATTACK_TYPE.NONE,
      hpParaValue: hp,
      shieldHpParaValue: shield,
      attackParaValue: bite,
      hitCount: 5,
      // The last action plays the death.
      autoCheckHpDie: 0,
      arrAttackCollisionCubes: [cube([-40, -5])],
      defenseCollisionCube: isBoss ? cube([-50, 50], [0, 130]) : cube([-22, 22], [0, 75]),
      arrActionList: actions,
      ...behaviour,
    }),
  };
}

/**
 * Follows the order of MOUSE_IDS, from which demoMapOfMouse also counts: the first mouse has map
 * 990221, the second 990222. Inserting a name in the middle therefore shifts the maps of all later
 * ones. As map() also passes an index, mouseModel must not gain a second parameter without a
 * wrapper here.
 */
export const mice: Model[] = (Object.keys(MOUSE_IDS) as MouseName[]).map(mouseModel);
