/** Fire, tools, weather and equipment: what battles show beside food and mice. */
import type { CardInfo } from '../../../src/config/records/card';
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  EQUIP_POS_TYPE,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../src/define';
import { DIST_MAP_GRID_ID_TYPE } from '../../../src/define/client';
import type { ExecuteScriptData } from '../../../src/protocols/records';
import { BADGES, CELL_ART, PLAIN_GROUNDS, THINGS, type ThingName, TRINKETS } from '../../cast';
import { BULLETS } from './bullets';
import { type Conduct, cardInfo, type Model, modelData, modelInfo, seconds } from './models';
import {
  action,
  after,
  always,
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
  sound,
  touch,
  walking,
  when,
} from './scripts';

const { CARD, ENEMY } = MODEL_TYPE;
/** A thing that only shows its animation for a while. */
const passing = (frames: number, layer = MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT, name = 'IDLE1') => ({
  layer,
  arrActionList: [action(0, name, frames, [when([finished], [die])])],
});

/** What a beaten mouse turns into. */
const remains = { ...passing(15, MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON, 'DIE1'), autoCheckHpDie: 0 };

const WATCHING = { collisionStatus: SEES.enemies };
const SPOUT = { offsetX: 30, offsetZ: 40 };
const shoots = (bullet: ThingName) =>
  run('onScriptCreateBullet', { modelID: THINGS[bullet].modelID, actionID: -1, ...SPOUT });
/** Throws a bullet in an arc. It strikes where it lands; without the arc it would land at once, far from any mouse. */
const lobs = (bullet: ThingName) =>
  run('onScriptCreateBulletU', { modelID: THINGS[bullet].modelID, moveTargetZ: 20, ...SPOUT });

/** A weapon of the player: acts as soon as a mouse is in its row. */
const weapon = (strike: ExecuteScriptData) => ({
  layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  // In demonstrations it has no card to take its values from.
  attackParaValue: 100,
  arrAttackCollisionCubes: [cube([0, 760], [0, 120])],
  arrActionList: [
    action(0, 'IDLE1', 16, [when([ready, meetsEnemy], [restartInterval, change(1)])], WATCHING),
    action(1, 'ATTACK1', 12, [when([atFrame(5)], [strike, sound('sling')]), when([finished], [change(0)])], WATCHING),
  ],
});

/** A thing that moves with the player and does nothing else. */
const carried: Conduct = {
  layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  arrActionList: [action(0, 'IDLE1', 16, [])],
};

const costume = {
  layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  // The layer that must be free where the player steps. A food on it would be removed.
  mapHashValue: MAP_HASH_LAYER.FOOD_MIDDLE,
  // People are drawn looking left, at the size of the town.
  scale: -0.5,
  hpParaValue: 1500,
  hitCount: 5,
  defenseCollisionCube: cube([-25, 25], [0, 90]),
  arrActionList: [action(0, 'IDLE1', 16, [])],
};

/** Logic frames that a food lies under snow. */
const SNOWED_IN = seconds(15);

const BEHAVIOURS: Record<ThingName, Conduct> = {
  ...BULLETS,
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
  steam: passing(12),
  // The ladder leans on a wall, and falls with it.
  ladder: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
    attribute: MODEL_ATTRIBUTE.ATTACK_WITH_SELF,
    arrAttackCollisionCubes: [cube([-20, 30])],
    arrActionList: [
      action(
        0,
        'IDLE1',
        16,
        [
          when([atFrame(0)], [run('onScriptSetFoodParent')]),
          when([touch('onScriptCheckParentHp', { hp: 0 })], [die]),
          when(always, [
            run('onScriptJumpLadder', { moveTargetX: -130, distance: 70, jumpTime: 14, moveCantAttack: 1 }),
          ]),
          when([after(seconds(45))], [die]),
        ],
        { collisionStatus: SEES.cards | SEES.enemies },
      ),
    ],
  },
  // A hole that a digger has made leads to another one, until both cave in. Mice may come out of any hole. One that
  // begins with action 1 caves in by itself.
  hole: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
    attribute: MODEL_ATTRIBUTE.HOLE | MODEL_ATTRIBUTE.ATTACK_WITH_SELF,
    arrAttackCollisionCubes: [cube([-10, -5], [0, 20])],
    arrActionList: [
      action(
        0,
        'IDLE1',
        32,
        [
          when(always, [run('onScriptMoveModelAsSoon')]),
          when([after(seconds(30)), touch('onScriptCheckChildNode', { modelID: THINGS.hole.modelID })], [die]),
        ],
        { collisionStatus: SEES.enemies },
      ),
      action(1, 'IDLE1', 32, [when(always, [run('onScriptMoveModelAsSoon')]), when([after(seconds(60))], [die])], {
        collisionStatus: SEES.enemies,
      }),
    ],
  },
  // Snow maps throw the ball at a cell. It stops in the middle of the cell, above the models.
  snowball: {
    layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT,
    arrAttackCollisionCubes: [cube([-5, 5], [0, 60], [-30, -20])],
    arrActionList: [
      action(0, 'IDLE1', 16, [when([touch('onScriptCheckMapFixedPos')], [change(1)]), when([after(30)], [die])]),
      action(
        1,
        'DIE1',
        4,
        [
          when(
            [atFrame(1)],
            [
              run('onScriptCreateSpecialMouse', { modelID: THINGS.snowHeap.modelID }),
              run('onScriptFrozenModels', { frozenTime: SNOWED_IN }),
              sound('frost'),
            ],
          ),
          when([finished], [die]),
        ],
        { collisionStatus: SEES.cards },
      ),
    ],
  },
  snowHeap: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
    // The snow lies too high for any shot. Only heat reaches it.
    defenseCollisionCube: cube([-5, 5], [250, 260], [-30, -20]),
    arrActionList: [action(0, 'IDLE1', SNOWED_IN, [when([finished], [die])])],
  },
  magma: {
    layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
    attackParaValue: 40,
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
  // The cat runs along its row and knocks over every mouse.
  catGem: {
    layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_EFFECT,
    attackType: ATTACK_TYPE.SQUASH,
    ignoreShield: 1,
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
  // The star shines over each card that it raises.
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
  blowpipe: weapon(shoots('bean')),
  iceBlowpipe: weapon(shoots('iceChip')),
  javelin: weapon(shoots('prawn')),
  potLid: carried,
  kettle: weapon(lobs('soup')),
  boyApron: costume,
  girlApron: costume,
  winterCoat: costume,
};

const WEAPON = { defaultHp1: 1, pos: EQUIP_POS_TYPE.MAIN_WEAPON };
const COSTUME = { defaultHp1: 1500, pos: EQUIP_POS_TYPE.COSTUME };

/** Only what players hold or use, or what maps place, has card values. */
const CARDS: Partial<Record<ThingName, Partial<CardInfo>>> = {
  shovel: { defaultHp1: 1 },
  hole: { defaultHp1: 1, battleCardType: BATTLE_CARD_TYPE.OTHER },
  tower: { defaultHp1: 4000, battleCardType: BATTLE_CARD_TYPE.OTHER },
  blowpipe: { ...WEAPON, defaultAttack1: 60, defaultTime1: seconds(2) },
  javelin: { ...WEAPON, defaultAttack1: 160, defaultTime1: seconds(2) },
  iceBlowpipe: { ...WEAPON, defaultAttack1: 100, defaultTime1: seconds(2.4) },
  potLid: { defaultHp1: 1, pos: EQUIP_POS_TYPE.SUB_WEAPON },
  kettle: { defaultHp1: 1, pos: EQUIP_POS_TYPE.SUPER_WEAPON, defaultAttack1: 120, defaultTime1: seconds(4) },
  boyApron: COSTUME,
  girlApron: COSTUME,
  winterCoat: { ...COSTUME, defaultHp1: 2200 },
};

const DESCS: Partial<Record<ThingName, string>> = {
  fire: '火苗，种卡全靠它。',
  blowpipe: '竹筒一根，黄豆一把，学徒的第一件兵器。',
  javelin: '海神吃海鲜用的三齿叉，一甩就是一只虾仁。',
  iceBlowpipe: '冻过的豆子打得更疼，还能让老鼠腿脚发麻。',
  potLid: '热油也好，老鼠的门牙也好，总能替你挡上几回。',
  kettle: '蹲在灶台边上，水一开就往外喷。',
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

/** How ornaments act in a battle, by where they are worn. Ornaments in other places are not shown in battles. */
const WORN: Partial<Record<EQUIP_POS_TYPE, Conduct>> = {
  [EQUIP_POS_TYPE.COSTUME]: costume,
  [EQUIP_POS_TYPE.WING]: carried,
};

export const ornaments: Model[] = [...BADGES, ...Object.values(TRINKETS)].map(({ modelID, name, desc, pos }) => {
  const conduct = WORN[pos];
  return {
    info: modelInfo(modelID, MODEL_TYPE.EQUIP, name, { pos, modelDesc: desc }),
    card: cardInfo(modelID, MODEL_TYPE.EQUIP, pos === COSTUME.pos ? COSTUME : { pos }),
    data: conduct && modelData({ modelID, modelType: MODEL_TYPE.EQUIP, ...conduct }),
  };
});

export const cellArt: Model[] = [
  ...PLAIN_GROUNDS.map((name, type) => modelInfo(DIST_MAP_GRID_ID_TYPE[type]!, MODEL_TYPE.GRID, name)),
  ...Object.values(CELL_ART).map(({ modelID, name, pos }) => modelInfo(modelID, MODEL_TYPE.GRID, name, { pos })),
].map((info) => ({ info }));
