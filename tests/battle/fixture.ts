/*
 * Builds what the battle tests run on: model and card records with harmless defaults, single
 * models, and two kinds of battle. Records from modelData go into the shared card config, because
 * battles make their models by id and look the data up there. PlainBattle runs just the steps that
 * go through the models, while waveBattle writes a map and its enemies into the chapter config and
 * starts the real controller on them. Dice are seeded alike and local randomness is always 0, so a
 * test gives the same result on each run.
 */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { blankAction } from '../../src/config/blankAction';
import type { CardInfo } from '../../src/config/records/card';
import type { EnemyGroup, MapEnemyInfo, MapInfo, SingleEnemy } from '../../src/config/records/chapter';
import { BATTLE_STATE, ENEMY_GROUP_TYPE, MODEL_CAMP, MODEL_LAYER_TYPE, MODEL_TYPE } from '../../src/define';
import type { ActionData, BattleCardData, BoxColliderData, CardRandAttr, ModelData } from '../../src/protocols/records';
import { BattleBaseControl } from '../../src/scene/battle/control/BattleBaseControl';
import { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { BattleRandom } from '../../src/scene/battle/control/battleRandom';
import { type BattleRules, WAVE_RULES } from '../../src/scene/battle/control/battleRules';
import * as steps from '../../src/scene/battle/control/frameSteps';
import { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { runLogicFrame } from '../../tools/battles/stage';

/** The sides of a battle against waves. */
export const { DEFAULT: OURS, SYSTEM: MICE } = MODEL_CAMP;

export const LAYER = {
  /** Holes, ladders and other things of the mice. */
  TOOL: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
  BOTTOM: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM,
  MIDDLE: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM,
  TOP: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_TOP,
  MOUSE: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON,
  BOSS: MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS,
};

type Corner = [x: number, y: number, z: number];

/**
 * The corners are offsets around a center at zero, with the smaller values in bottom: from [-35,
 * -35, 0] to [35, 35, 60] is a box 70 wide, 70 high and 60 deep.
 */
export const cube = (bottom: Corner, top: Corner): BoxColliderData => ({
  center: { x: 0, y: 0, z: 0 },
  bottom: { x: bottom[0], y: bottom[1], z: bottom[2] },
  top: { x: top[0], y: top[1], z: top[2] },
  isCollider: 1,
});

/**
 * What the caller gives is spread last and wins over the defaults, which in turn win over the
 * blank action.
 */
export const action = (actionID: number, data: Partial<ActionData> = {}): ActionData => ({
  ...blankAction(),
  actionID,
  replaceID: -1,
  totalFrame: 10,
  actionName: 'idle',
  ...data,
});

/**
 * Shared by all calls in a test file, so that no two generated ids are the same. The first one is
 * 0xf001; 0xf000 stays free as the default of cardData.
 */
let lastModelID = 0xf000;

/** A kind of model of its own, with one idle action, that battles can make. */
export function modelData(data: Partial<ModelData> = {}): ModelData {
  // Counts up and pads to eight digits, so 0xf001 becomes '0x0000f001'. The counter moves on even
  // if the caller brings an id of his own; resourceID then still holds the generated one.
  const modelID = `0x${(++lastModelID).toString(16).padStart(8, '0')}`;
  const complete: ModelData = {
    modelID,
    resourceID: modelID,
    initialActionID: 0,
    cardActionID: 0,
    hpParaValue: 100,
    shieldHpParaValue: 0,
    attackParaValue: 10,
    attribute: 0,
    hitCount: 1,
    needModelID: '',
    bgModelID: 0,
    attackType: 0,
    autoCheckHpDie: 0,
    ignoreShield: 0,
    layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM,
    modelType: MODEL_TYPE.CARD,
    mapHashValue: 1,
    arrAttackCollisionCubes: [cube([-35, -35, 0], [35, 35, 60])],
    defenseCollisionCube: cube([-20, -15, 0], [10, 15, 60]),
    arrActionList: [action(0)],
    scale: 1,
    ...data,
  };
  // Without this entry a battle could not find the model by its id. Data given under a known id is
  // registered under that id again.
  analysesCardConfig.setModelData(complete);
  return complete;
}

export const mouseData = (data: Partial<ModelData> = {}) =>
  modelData({ modelType: MODEL_TYPE.ENEMY, layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON, ...data });

/** Attributes as [value1, value2] by id. */
export function cardData(
  data: Partial<BattleCardData> = {},
  attrs: Record<number, [number, number]> = {},
): BattleCardData {
  // Object.entries turns the ids into strings, hence the Number. The result is spread after data,
  // so attributes can be set through attrs only.
  const distRandAttrs: Record<number, CardRandAttr> = {};
  for (const [id, [value1, value2]] of Object.entries(attrs)) {
    distRandAttrs[Number(id)] = { attrLevel: 1, value1, value2 };
  }
  return {
    uniqueId: 'card',
    modelID: '0x0000f000',
    cardId: 0xf000,
    baseCardId: 0xf000,
    level: 0,
    skillLevel: 0,
    modelType: MODEL_TYPE.CARD,
    battleCardType: 0,
    maxPutOnMap: 0,
    expiredTime: 0,
    cardTransGrade: 0,
    fireCost: 50,
    upFireCost: 0,
    coolingTime: 105,
    startCool: 0,
    removeTime: 0,
    defaultHp1: 100,
    defaultHp2: 0,
    defaultAttack1: 100,
    defaultAttack2: 0,
    defaultTime1: 30,
    defaultTime2: 30,
    uin: 1,
    star: 0,
    ...data,
    distRandAttrs,
  };
}

/** Dice that start as in every battle. */
export function newRandom(): BattleRandom {
  const random = new BattleRandom();
  random.setRandomSeed(0);
  return random;
}

/** A model outside any battle. */
export function newModel(data = modelData(), card: BattleCardData | null = null, random = newRandom()): EntityModel {
  // Unless the caller passes his own dice, each model gets fresh ones, and the rolls of one model
  // do not shift those of another.
  const model = new EntityModel(random);
  model.initModelData(data, { x: 0, y: 0, z: 0 });
  model.updateBattleCardData(card);
  return model;
}

/** A battle with nothing but the steps that go through all models: no waves, no fire, no report. */
export class PlainBattle extends BattleBaseControl {
  readonly events: [name: string, ...args: unknown[]][] = [];
  constructor(shape = { mapRowCount: 5, mapColumnCount: 10 }, rules: BattleRules = WAVE_RULES) {
    // The arrow function touches this only when an event comes. An event during the base
    // constructor would fail, because neither this nor the events list exists before super
    // returns.
    super(rules, { emit: (name, ...args) => this.log(name, args), localRandom: () => 0 }, newRandom());
    this.mapInfo = { ...shape, mapId: 1, smogLength: 0, mapConditionType: 1 } as BattleBaseControl['mapInfo'];
    this.initBattleModelData();
    this.initBattleMapData(1);
    // Comes last, when model lists and map data are in place, since logic frames run only while
    // the battle is playing.
    this.setBattleStatus(BATTLE_STATE.PLAYING);
  }

  /** Puts a model on a cell at once. */
  add(
    data: ModelData,
    column: number,
    row: number,
    camp: number = MODEL_CAMP.DEFAULT,
    card: BattleCardData | null = null,
  ) {
    // The model must be one the battle accepts; initEntityModel returns null for a bullet out of
    // the map, for example.
    const model = this.initEntityModel(
      data.modelID,
      this.grid.getMapFixedPosition(column, row),
      column,
      row,
      camp,
      card,
    )!;
    this.hash.place(model, column, row);
    this.lists.delayAddEntityModel(model);
    // Empties the delayed list right away, so the model is in its list without a frame having
    // passed. Other models that were waiting join with it.
    steps.dealDelayAddModels(this);
    return model;
  }

  private log(name: string, args: unknown[]): void {
    this.events.push([name, ...args]);
  }

  /**
   * The order counts. Models act before the new ones join, so a newcomer first acts in the next
   * frame. Removals come before additions, and defeat is judged last, on the lists as the frame
   * leaves them.
   */
  protected runLogicFrame(): void {
    steps.checkAllScripts(this);
    steps.onAllModelAction(this);
    steps.checkModelOutMap(this);
    steps.delayDeleteModels(this);
    steps.dealDelayAddModels(this);
    steps.checkGameOverCondition(this);
  }

  runFrames(count: number): void {
    runFrames(this, count);
  }
}

const SMALL_MAP = { mapRowCount: 5, mapColumnCount: 10 };

/** The real controller on a map of its own, with one player whose avatar can do nothing. */
export function waveBattle(
  info: Partial<MapInfo> = {},
  enemies: Partial<MapEnemyInfo> = {},
  uins = [1],
  mapId = 99,
): BattleLogicControl {
  // The battle receives nothing but a map id, so map and enemies must be in the config before
  // initBattleData. Calls with the same id replace each other's map. Fire starts at 200, and info
  // is spread last to override any of this.
  analysesChapterConfig.updateMapInfo({
    ...SMALL_MAP,
    mapId,
    mapType: 1,
    smogLength: 0,
    initFire: 200,
    fireFirstFrame: 0,
    fireIntervalFrame: 0,
    smogMissSurplusTime: 0,
    mapConditionType: 1,
    arrFirstPassPropList: [],
    ...info,
  } as unknown as MapInfo);
  const nothing = { mapId, arrShowEnemyIDList: [], arrMapGridInfoList: [], arrEnemyGroupList: [] };
  analysesChapterConfig.setMapEnemyInfo(mapId, { ...nothing, ...enemies });
  const battle = new BattleLogicControl({ emit: () => {}, localRandom: () => 0 }, newRandom());
  const costumeEquipID = modelData({ modelType: MODEL_TYPE.EQUIP }).modelID;
  // The first argument makes player 1 the own player, whichever numbers are in uins.
  battle.initBattleData(1, mapId);
  // Each player's data must be there before initBattlePlayerList makes the avatars from it. They
  // share one costume model.
  for (const uin of uins) {
    battle.setBattlePlayerData(uin, { uin, level: 1, costumeEquipID, distEquipGems: {}, distBattleAttrs: {} });
  }
  battle.addMapFixedEntityData();
  battle.initBattlePlayerList();
  battle.startLogicBattle();
  return battle;
}

/** A kind of mouse with a card, which is what makes a boss. */
export function kind(battleCardType: number, attribute = 0): string {
  // With autoCheckHpDie the mouse goes as soon as its hit points are used up, without a script
  // that removes it.
  const { modelID } = mouseData({ attribute, autoCheckHpDie: 1 });
  const values = cardData({ modelID, battleCardType, modelType: MODEL_TYPE.ENEMY });
  analysesCardConfig.updateCardInfo(values as unknown as CardInfo);
  return modelID;
}

export const entry = (enemyID: string, delay = 0, count = 1, out = 0): SingleEnemy => ({
  singleEnemyIndex: 0,
  enemyID,
  count,
  delay,
  type: 0,
  out,
  level: 0,
  arrRandEnemyIDList: [],
});
export const wave = (duration: number, ...arrSingleEnemyList: SingleEnemy[]) => ({
  enemyWaveIndex: 0,
  duration,
  arrSingleEnemyList,
});
/**
 * Giving a list of bosses is what makes a boss group, even if the list is empty. An explicit
 * enemyGroupType in more still wins, as it is spread last.
 */
export const group = (
  arrWaveEnemyList: EnemyGroup['arrWaveEnemyList'],
  more: Partial<EnemyGroup> = {},
): EnemyGroup => ({
  enemyGroupIndex: 0,
  enemyGroupType: more.arrBossEnemyList ? ENEMY_GROUP_TYPE.BOSS : ENEMY_GROUP_TYPE.ENEMY,
  bossID: '',
  bossHp: 0,
  maxFrameLimit: 0,
  arrWaveEnemyList,
  arrBossEnemyList: [],
  ...more,
});

/** Runs so many logic frames. */
export function runFrames(battle: BattleBaseControl, count: number): void {
  // Counts logic frames and not ticks of updateBattleFrame, of which four make one.
  for (let frame = 0; frame < count; frame++) runLogicFrame(battle);
}
