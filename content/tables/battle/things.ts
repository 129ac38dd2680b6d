/** Bullets, fire, tools and equipment: what battles show beside food and mice. */
import type { CardInfo } from '../../../src/config/records/card';
import { ATTACK_TYPE, EQUIP_POS_TYPE, MODEL_ATTRIBUTE, MODEL_LAYER_TYPE, MODEL_TYPE } from '../../../src/define';
import type { ModelData } from '../../../src/protocols/records';
import { BADGES, THINGS, type ThingName, TRINKETS } from '../../cast';
import { cardInfo, type Model, modelData, modelInfo, seconds } from './models';
import {
  action,
  after,
  atFrame,
  attack,
  change,
  cube,
  die,
  EVERYONE,
  finished,
  meets,
  meetsEnemy,
  ready,
  restartInterval,
  run,
  SEES,
  touch,
  walking,
  when,
} from './scripts';

const { CARD, ENEMY } = MODEL_TYPE;
const BULLET = { layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_BULLET };

/** Flies level and hits the first one it meets. */
const shot = (target: MODEL_TYPE, speed: number, attackType = ATTACK_TYPE.NONE) => ({
  ...BULLET,
  attackType,
  attribute: MODEL_ATTRIBUTE.SMALL_BULLET,
  arrAttackCollisionCubes: [cube([-12, 12], [-10, 10])],
  defenseCollisionCube: cube([-8, 8], [-8, 8]),
  arrActionList: [
    action(0, 'IDLE1', 16, [when([meets(target)], [attack(target), die])], {
      collisionStatus: 1 << target,
      ...walking(speed),
    }),
  ],
});

/** Falls from the air: strikes where it lands, up to `reach` pixels around and, if that is a cell or more, in the rows beside. */
const lobbed = (reach: number, targets: number) => ({
  ...BULLET,
  arrAttackCollisionCubes: [cube([-reach, reach], [-30, 60], reach < 70 ? undefined : [-reach, reach])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([touch('onScriptNotMoveTimes')], [attack(ENEMY, targets), die])], {
      collisionStatus: SEES.enemies,
    }),
  ],
});

/** Drifts through everybody, pushes each once, and fades. */
const puff: Behaviour = {
  ...BULLET,
  attackType: ATTACK_TYPE.HIT_BACK,
  attribute: MODEL_ATTRIBUTE.SINGLE_ATTACK,
  arrAttackCollisionCubes: [cube([-25, 25], [-30, 30])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([meetsEnemy], [attack(ENEMY, EVERYONE)]), when([after(32)], [die])], {
      collisionStatus: SEES.enemies,
      ...walking(900),
    }),
  ],
};

/** Shows its animation for a while. */
const passing = (frames: number, layer = MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT, name = 'IDLE1') => ({
  layer,
  arrActionList: [action(0, name, frames, [when([finished], [die])])],
});

/** What a beaten mouse turns into. */
const remains = { ...passing(15, MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON, 'DIE1'), autoCheckHpDie: 0 };

/** The player's main weapon: shoots along his row. */
const weapon = (bullet: ThingName) => ({
  layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  // In demonstrations it has no card to take its values from.
  attackParaValue: 100,
  arrAttackCollisionCubes: [cube([0, 760], [0, 120])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([ready, meetsEnemy], [restartInterval, change(1)])], {
      collisionStatus: SEES.enemies,
    }),
    action(1, 'ATTACK1', 12, [
      when(
        [atFrame(5)],
        [run('onScriptCreateBullet', { modelID: THINGS[bullet].modelID, actionID: -1, offsetX: 30, offsetZ: 40 })],
      ),
      when([finished], [change(0)]),
    ]),
  ],
});

const costume = {
  layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  // People are drawn looking left, at the size of the town.
  scale: -0.5,
  hpParaValue: 1500,
  hitCount: 5,
  defenseCollisionCube: cube([-25, 25], [0, 90]),
  arrActionList: [action(0, 'IDLE1', 16, [])],
};

type Behaviour = Omit<Partial<ModelData>, 'arrActionList' | 'layer'> & Pick<ModelData, 'arrActionList' | 'layer'>;

const BEHAVIOURS: Record<ThingName, Behaviour> = {
  hawBall: shot(ENEMY, 1300),
  iceChip: shot(ENEMY, 1300, ATTACK_TYPE.ICE1),
  bean: shot(ENEMY, 1500),
  wax: shot(CARD, -900),
  fork: shot(CARD, -1100, ATTACK_TYPE.BOSS_ATTACK),
  riceBall: { ...lobbed(25, 1), ignoreShield: 1 },
  soup: lobbed(80, EVERYONE),
  stench: puff,
  fire: {
    layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_FIRE,
    hpParaValue: 25,
    attackParaValue: 25,
    autoCheckHpDie: 0,
    arrActionList: [
      action(0, 'IDLE1', 16, [when([touch('onScriptFireCollectTime')], [run('onScriptFireAutoFly'), change(1)])]),
      action(1, 'IDLE1', 16, []),
    ],
  },
  shovel: { layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_SHOVEL, arrActionList: [action(0, 'ATTACK1', 10, [])] },
  wave: passing(20),
  cat: passing(30),
  sleep: { layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT, arrActionList: [action(0, 'IDLE1', 16, [])] },
  ice: passing(60),
  charred: remains,
  drowned: remains,
  ladder: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
    attribute: MODEL_ATTRIBUTE.ATTACK_WITH_SELF,
    arrAttackCollisionCubes: [cube([-10, 30])],
    arrActionList: [
      action(
        0,
        'IDLE1',
        16,
        [
          when([], [run('onScriptJumpLadder', { moveTargetX: -90, distance: 60, jumpTime: 12, moveCantAttack: 1 })]),
          when([after(seconds(30))], [die]),
        ],
        { collisionStatus: SEES.enemies },
      ),
    ],
  },
  magma: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
    attackParaValue: 60,
    arrAttackCollisionCubes: [cube([-35, 35], [-5, 30])],
    arrActionList: [
      action(
        0,
        'IDLE1',
        15,
        [when([finished, meets(CARD)], [run('onScriptMagmaAttack'), change(0)]), when([finished], [change(0)])],
        { collisionStatus: SEES.cards | SEES.enemies },
      ),
    ],
  },
  // Runs down its row and bowls over every mouse.
  catGem: {
    layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT,
    attackType: ATTACK_TYPE.SQUASH,
    attackParaValue: 5000,
    attribute: MODEL_ATTRIBUTE.SINGLE_ATTACK,
    arrAttackCollisionCubes: [cube([-20, 40], [0, 80])],
    arrActionList: [
      action(0, 'WALK1', 16, [when([meetsEnemy], [attack(ENEMY, EVERYONE)])], {
        collisionStatus: SEES.enemies,
        ...walking(1600),
      }),
    ],
  },
  // Shines over each card that it raises.
  starGem: passing(24),
  tower: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM,
    attribute: MODEL_ATTRIBUTE.PVP_TOWER,
    hpParaValue: 4000,
    hitCount: 99,
    // Beaten towers change sides instead of dying.
    autoCheckHpDie: 0,
    defenseCollisionCube: cube([-30, 30], [0, 100]),
    arrActionList: [action(0, 'IDLE1', 16, [])],
  },
  blowpipe: weapon('bean'),
  iceBlowpipe: weapon('iceChip'),
  boyApron: costume,
  girlApron: costume,
  winterCoat: costume,
};

const WEAPON = { defaultHp1: 1, pos: EQUIP_POS_TYPE.MAIN_WEAPON };
const COSTUME = { defaultHp1: 1500, pos: EQUIP_POS_TYPE.COSTUME };

/** Only what players hold or use, or stations of a match, has card values. */
const CARDS: Partial<Record<ThingName, Partial<CardInfo>>> = {
  shovel: { defaultHp1: 1 },
  tower: { defaultHp1: 4000 },
  blowpipe: { ...WEAPON, defaultAttack1: 60, defaultTime1: seconds(2) },
  iceBlowpipe: { ...WEAPON, defaultAttack1: 100, defaultTime1: seconds(2.4) },
  boyApron: COSTUME,
  girlApron: COSTUME,
  winterCoat: { ...COSTUME, defaultHp1: 2200 },
};

const DESCS: Partial<Record<ThingName, string>> = {
  fire: '灶火，种卡全靠它。',
  blowpipe: '竹筒一根，黄豆一把，学徒的第一件兵器。',
  iceBlowpipe: '冻过的豆子打得更疼，还能让老鼠腿脚发麻。',
  boyApron: '沾着面粉的旧围裙，口袋里总有半块糖。',
  girlApron: '师傅亲手绣了一圈葱花的围裙。',
  winterCoat: '印着鲤鱼的大红棉袄，老鼠看了也得让三分。',
};

export const things: Model[] = (Object.keys(THINGS) as ThingName[]).map((name) => {
  const { modelID, modelType, name: modelName } = THINGS[name];
  const values = CARDS[name];
  return {
    info: modelInfo(modelID, modelType, modelName, { modelDesc: DESCS[name] ?? '', pos: values?.pos ?? 0 }),
    card: values && cardInfo(modelID, modelType, values),
    data: modelData({ modelID, modelType, ...BEHAVIOURS[name] }),
  };
});

export const ornaments: Model[] = [...BADGES, ...Object.values(TRINKETS)].map(({ modelID, name, pos }) => ({
  info: modelInfo(modelID, MODEL_TYPE.EQUIP, name, { pos }),
  card: cardInfo(modelID, MODEL_TYPE.EQUIP, { pos }),
}));
