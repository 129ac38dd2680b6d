/*
 * Writes a tiny set of game tables into a temporary folder, in the form in which a sandbox reads
 * its content: one packed data file and a manifest that points to it. Small helpers build the rows
 * that differ only in a few fields. The records refer to each other by id, so an id that changes
 * must change in all tables that use it. Tests get the folder from `buildTables`, and the exported
 * ids to ask for what is in it.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deflate } from 'pako';
import { BATTLE_CARD_TYPE, COST_TYPE, MAP_TYPE, MODEL_TYPE, TASK_TYPE } from '../../src/define';

const FOOD = '0x11000001';
const MOUSE = '0x15000001';
export const SUGAR = '0x12000001';
/**
 * The only PVP map, numbered apart from the three main-line maps 10101 to 10103.
 */
export const MATCH_MAP = 30103;

/**
 * A model's id is a text in hex, and the card's id is the same as a number: '0x11000001' gives
 * 285212673.
 */
const card = (modelID: string, modelType: number) => ({
  modelID,
  modelType,
  cardId: Number(modelID),
  baseCardId: Number(modelID),
  battleCardType: BATTLE_CARD_TYPE.NONE,
  cardTransGrade: 0,
  maxPutOnMap: 0,
  fireCost: 50,
  upFireCost: 0,
  coolingTime: 75,
  startCool: 0,
  removeTime: 0,
  defaultHp1: 300,
  defaultHp2: 0,
  defaultAttack1: 20,
  defaultAttack2: 0,
  defaultTime1: 0,
  defaultTime2: 0,
  randAttrType: 0,
});

/**
 * Each map lists two sugars for the first pass, so a test can tell from the bag whether that award
 * was paid.
 */
const map = (mapId: number, mapType: MAP_TYPE, index: number) => ({
  mapId,
  mapType,
  chapterId: 1,
  index,
  costVitality: 5,
  arrStarList: [1, 100, 0],
  arrFirstPassPropList: [{ propID: SUGAR, propCount: 2 }],
});

const task = (taskId: number) => ({ taskId, taskType: TASK_TYPE.DEVELOP, distVerifyTaskValues: {} });
/**
 * Amounts are keyed by currency, so `coins(100)` is a cost of 100 coins and nothing else.
 */
const coins = (value: number) => ({ [COST_TYPE.COIN]: value });

/** Just enough of the game to own a card, raise it, buy sugar, pass a map and finish a task. */
const tables = {
  cardInfos: { [FOOD]: card(FOOD, MODEL_TYPE.CARD), [MOUSE]: card(MOUSE, MODEL_TYPE.ENEMY) },
  modelInfos: { [FOOD]: { modelID: FOOD, modelType: MODEL_TYPE.CARD, pos: 0 } },
  cardUpgradeRule: Object.fromEntries(
    [0, 1, 2, 3].map((level) => [
      level,
      {
        distProbability: coins(0),
        distCostCurrency: coins(100),
        // Stars 0 to 2 always succeed, star 3 never does.
        arrWeightLevel: [{ level: 0, weightId: 1, probability: level < 3 ? 10_000 : 1e-9 }],
        protectPropCount: 0,
        protectPropID: '',
        protectBindID: '',
      },
    ]),
  ),
  cardUpgradeWeight: { [FOOD]: { weightId: 1 }, [MOUSE]: { weightId: 1 } },
  vipInfos: { 0: { level: 0, vipExp: 0, upgradeProbabilityBonus: 1, dailyAwardExp: 0, arrAwardPropInfoList: [] } },
  propInfos: { [SUGAR]: { propID: SUGAR, propName: '糖', propType: 1, subType: 2 } },
  shopInfos: {
    3: [
      {
        propIndex: 1,
        propID: SUGAR,
        costCurrency: { costType: COST_TYPE.COIN, costValue: 200 },
        maxBuyCount: 0,
        distVerifyType: {},
        sort: 1,
      },
    ],
  },
  experiences: [0, 100, 300, 600],
  chapters: { 1: { chapterId: 1, chapterName: '', distMapTypes: { 1: [1, 2, 3].map((i) => ({ mapId: 10100 + i })) } } },
  mapInfos: {
    ...Object.fromEntries([1, 2, 3].map((index) => [10100 + index, map(10100 + index, MAP_TYPE.BASE, index)])),
    [MATCH_MAP]: map(MATCH_MAP, MAP_TYPE.PVP, 1),
  },
  taskTypeInfos: { [TASK_TYPE.DEVELOP]: { 30: task(30), 31: task(31) } },
  taskScripts: { 31: { taskScriptName: 'IsPassMapCount', mapId: 10103, passCount: 1 } },
  taskAwardInfos: { 31: [{ propID: SUGAR, propCount: 5 }] },
};

/** Builds these tables as the content's build does; yields the folder. */
export function buildTables(): string {
  // Each call makes a new folder, so test files that run at once do not share one. Nothing here
  // removes it.
  const folder = mkdtempSync(join(tmpdir(), 'sandbox-content-'));
  writeFileSync(join(folder, 'data.bin'), deflate(JSON.stringify(tables)));
  // The key is the name of the asset, and `url` is the name of the file written above. Both must
  // stay in step with that file.
  writeFileSync(
    join(folder, 'manifest.json'),
    JSON.stringify({ files: { 'config/game/data': { kind: 'bytes', url: 'data.bin' } } }),
  );
  return folder;
}
