/*
 * Checks which card the automatic player places, and where, for a given list of AI scripts.
 * `setUp` puts that list in place of the configured one, starts a battle on a demo map, adds food
 * and mice, and returns a player that considers on every call. The table of cases runs some turns
 * and compares the cards that wait to join the battle, in the order of placing. No logic frame
 * runs between turns, so these cards stay in the waiting list. Separate tests cover the pause of
 * 30 calls and the team player, which sends commands instead of placing.
 */
import { afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { FOOD_IDS, type FoodName, MOUSE_IDS, type MouseName } from '../../content/cast';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { BattleAIScript } from '../../src/config/records/chapter';
import {
  BATTLE_AI_SCRIPT_NAME,
  BATTLE_AI_SCRIPT_TYPE,
  BATTLE_CARD_TYPE,
  MAP_GRID_STATUS,
  MODEL_CAMP,
} from '../../src/define';
import { BattleAIControl } from '../../src/scene/battle/auto/BattleAIControl';
import { BattleTeamAIControl } from '../../src/scene/battle/auto/BattleTeamAIControl';
import { cardAtStar } from '../../src/scene/battle/rules/mapCards';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { newPlayer } from '../../tools/battles/players';
import { runLogicFrame, startBattle } from '../../tools/battles/stage';

// The table of cases is built while tests are collected, before this hook runs. It may therefore
// hold ids and constants, but no cards: `setUp` looks those up with `cardAtStar` once the tables
// are there.
beforeAll(loadDemoTables);
// `setUp` spies on the shared `analysesChapterConfig`, so its own method has to be back before
// another test starts.
afterEach(() => void vi.restoreAllMocks());

const Name = BATTLE_AI_SCRIPT_NAME;
const T = BATTLE_CARD_TYPE;
const { CARD_AI_TYPE, ENEMY_AI_TYPE, MAP_AI_TYPE } = BATTLE_AI_SCRIPT_TYPE;
/** Five lanes of land; the same with water above; two holes in column 7. */
const [LAND, WATER, HOLES] = [10102, 10103, 10107];

type Script = Partial<BattleAIScript>;
/**
 * `more` is spread last, so a case can replace the defaults. The yarn and king cases keep the
 * scout in the list of enemies and still expect a card, so their checks must not depend on that
 * list.
 */
const enemy = (taskScriptName: string, more: Script): BattleAIScript => ({
  battleAIScriptType: ENEMY_AI_TYPE,
  taskScriptName,
  arrEnemyIDList: [MOUSE_IDS.scout],
  ...more,
});
const card = (taskScriptName: string, battleCardType: number, more: Script = {}): BattleAIScript => ({
  battleAIScriptType: CARD_AI_TYPE,
  taskScriptName,
  battleCardType,
  ...more,
});
/**
 * Takes free cells column by column, each from lane 0 upwards, starting at column 1 unless
 * `minColumn` says otherwise. With `minColumn` 3 and `maxCardCount` 2, three turns give 3,0 and
 * 3,1, and the third adds nothing.
 */
const fill = (type: number, more: Script = {}) => card(Name.CheckPutCardOnMapGrid, type, more);
/**
 * In the water case this script yields two plates in three turns, at 1,5 and 2,5, with the stove
 * of the card script placed between them.
 */
const ferry = (): BattleAIScript => ({
  battleAIScriptType: MAP_AI_TYPE,
  taskScriptName: Name.CheckMapGridType,
  putBattleCardType: T.IN_WATER,
  gridType: MAP_GRID_STATUS.WATER,
  considerCount: 1,
});

/**
 * Positions are written column first and then lane, as in the expected strings. The fields that
 * may be left out get their defaults in `setUp` and in the loop over the turns.
 */
interface Situation {
  scripts: BattleAIScript[];
  map?: number;
  foods?: [FoodName, column: number, row: number][];
  mice?: [MouseName, column: number, row: number][];
  /** Considerations, each with all cards ready. */
  turns?: number;
}

/**
 * The default player is created anew for each call, so its counts of placed cards do not leak from
 * one case into the next. The team test passes a player of its own.
 */
function setUp({ scripts, map = LAND, foods = [], mice = [] }: Situation, player = new BattleAIControl()) {
  // The scripts are returned for whatever map is asked about, and are in place before the player
  // is initialised.
  vi.spyOn(analysesChapterConfig, 'getBattleAIScriptList').mockReturnValue(scripts);
  const battle = startBattle(map, [newPlayer(1)]);
  // The extra fire keeps prices from deciding a case: one ice card costs 150, as a later test
  // shows.
  battle.getBattlePlayerModel(1)!.addFireValue(5000);
  for (const [food, column, row] of foods) {
    const { x, y } = battle.grid.getGridPos(column, row);
    battle.addBattleEntityModel(cardAtStar(FOOD_IDS[food], 0)!, x, y);
  }
  for (const [mouse, column, row] of mice) {
    const [id, point] = [MOUSE_IDS[mouse], battle.grid.getMapFixedPosition(column, row)];
    // Mice are only queued here, and stand on the field after the next logic frame.
    battle.lists.delayAddEntityModel(battle.initEntityModel(id, point, -1, row, MODEL_CAMP.SYSTEM, cardAtStar(id, 0))!);
  }
  // This frame lets the prepared food and mice join the battle. Without it the player would not
  // meet them on the field, and `placed` would list the prepared food among its own cards.
  runLogicFrame(battle);
  // The last argument makes each call a consideration. Left out, as in the test of the rhythm, it
  // takes 30 calls to get one.
  player.initBattleAIData(map, battle, 1);
  const consider = () => {
    // A card just used is cooling down and would be passed over in the next turn, so every slot is
    // made ready first.
    for (const slot of battle.arrBattleCardMenuModelList) slot.clearCardCDTime();
    return player.updateBattleAiFrame();
  };
  /** Cards that were placed and have not joined the battle yet, as "xiaolong 2,0". */
  const placed = () =>
    battle.lists.arrDelayAddModelList.map(({ firstModelID, column, row }) => {
      // Assumes that the queue holds food alone; an id missing from `FOOD_IDS` would make this
      // destructuring throw.
      const [name] = Object.entries(FOOD_IDS).find(([, id]) => id === firstModelID)!;
      return `${name} ${column},${row}`;
    });
  return { battle, player, consider, placed };
}

const SCOUT: Situation['mice'] = [['scout', 4, 1]];
/**
 * Answers a mouse in column 4 or further on: the yarn at 4 is bombed and a scout at 3 is walled
 * in, but a scout at 5 is ignored.
 */
const close = enemy(Name.CheckEnemyColumn, { column: 4 });
/**
 * Once `maxCardCount` lights are placed, the remaining enemy scripts are skipped. With a limit of
 * 1, the first turn places the pepper at 1,0; the second passes over `close` and goes on to the
 * stove at 1,1.
 */
const light = (maxCardCount: number) =>
  enemy(Name.CheckFixedEnemyUseCard, { putBattleCardType: T.SPECIAL_LIGHT, maxCardCount });
/**
 * Serves lanes that hold a xiaolong: with columns 4 to 5, lanes 1 and 3 get a hotpot at column 5,
 * while lane 2 with its ice gets none. Without column limits the aim misses the map and the turn
 * is lost, even for scripts after it.
 */
const brazier = (more: Script) => card(Name.CheckPutBrazierCardOnMapGrid, T.BRAZIER, more);

it.each<[string, Situation, string[]]>([
  [
    'fills columns from the lowest lane, up to its limit',
    { scripts: [fill(T.SHOOTING_ICE, { minColumn: 3, maxCardCount: 2 })], turns: 3 },
    ['ice 3,0', 'ice 3,1'],
  ],
  [
    'goes on beside a hole, on which no card can stand',
    { map: HOLES, scripts: [fill(T.SHOOTING_ICE, { minColumn: 2 })], turns: 3 },
    ['ice 2,0', 'ice 2,2', 'ice 2,4'],
  ],
  [
    'lights flames before anything else',
    { scripts: [fill(T.SHOOTING_ICE, { priority: 9000 }), fill(T.PRODUCTION_FIRE)] },
    ['stove 1,0'],
  ],
  [
    'shoots into the lane of a named mouse',
    {
      scripts: [enemy(Name.CheckFixedEnemyUseTwoCard, { putBattleCardType: T.SHOOTING_ICE })],
      foods: [['stove', 2, 1]],
      mice: SCOUT,
    },
    ['ice 3,1'],
  ],
  [
    'plugs a hole with no mouse about',
    { map: HOLES, scripts: [enemy(Name.CheckFixedEnemyUseCard, { putBattleCardType: T.SPECIAL_REMOVE_HOLE })] },
    ['ricecake 2,3'],
  ],
  [
    'with enough lights skips the other mouse scripts, but not the cards',
    { scripts: [light(1), close, fill(T.PRODUCTION_FIRE)], mice: SCOUT, turns: 2 },
    ['pepper 1,0', 'stove 1,1'],
  ],
  [
    'takes the first of the wanted types that it holds',
    {
      scripts: [
        enemy(Name.CheckFixedEnemyUseDefCard, {
          arrPutBattleCardTypeList: [T.ICE_BOMB, T.SHOOTING_ICE, T.PRODUCTION_FIRE],
        }),
      ],
      mice: SCOUT,
    },
    ['ice 1,0'],
  ],
  [
    'walls in the foremost mouse, then shoots at it',
    {
      scripts: [close],
      foods: [['stove', 1, 3]],
      mice: [
        ['scout', 4, 1],
        ['scout', 3, 3],
      ],
      turns: 2,
    },
    ['mooncake 3,3', 'xiaolong 2,3'],
  ],
  ['bombs a crusher', { scripts: [close], mice: [['yarn', 4, 1]] }, ['chestnut 4,1']],
  ['lets a far mouse be', { scripts: [close], mice: [['scout', 5, 1]] }, []],
  [
    'meets a boss at the gate',
    {
      scripts: [enemy(Name.CheckBossEnemyUseCard, { arrPutBattleCardTypeList: [T.RANGE_BOMB] })],
      mice: [['king', 10, 3]],
    },
    ['chestnut 9,3'],
  ],
  [
    'lays plates with pauses, and goes on to its cards',
    { map: WATER, scripts: [ferry(), fill(T.PRODUCTION_FIRE, { maxCardCount: 1 })], turns: 3 },
    ['saucer 1,5', 'stove 1,0', 'saucer 2,5'],
  ],
  [
    'gives each lane of shooters one brazier',
    {
      scripts: [brazier({ minColumn: 4, maxColumn: 5 })],
      foods: [
        ['xiaolong', 2, 1],
        ['ice', 2, 2],
        ['xiaolong', 2, 3],
      ],
      turns: 3,
    },
    ['hotpot 5,1', 'hotpot 5,3'],
  ],
  [
    'gives up a turn that aims beside the map',
    { scripts: [brazier({ priority: 9 }), fill(T.SHOOTING_ICE)], foods: [['xiaolong', 2, 1]] },
    [],
  ],
  [
    'goes on after a card for a listed cell',
    {
      scripts: [
        card(Name.CheckPutDefAirCardOnMapGrid, T.SHOOTING_TRACKING, {
          priority: 9,
          arrRowColumnList: [0, 1, 2].map((row) => ({ row, column: 6 })),
        }),
        fill(T.SHOOTING_ICE),
      ],
      foods: [['stove', 6, 0]],
    },
    ['shrimp 6,1', 'ice 1,0'],
  ],
  [
    'covers what is worth it, and flames only against burrowers',
    {
      scripts: [
        card(Name.CheckProtectCardOnMapGrid, T.DEFENSIVE_SHIELD, {
          arrBattleCardTypeList: [T.PRODUCTION_FIRE, T.BRAZIER],
        }),
      ],
      foods: [
        ['stove', 1, 0],
        ['hotpot', 5, 2],
      ],
      turns: 2,
    },
    ['steamer 5,2'],
  ],
  [
    'waits for a crowd, but not for a mouse that is nearly through',
    {
      scripts: [
        card(Name.CheckIceCardOnMapGrid, T.SHOOTING_ICE, { priority: 9, maxEnemyCount: 2 }),
        card(Name.CheckEndColumnUseCardOnMapGrid, T.RANGE_BOMB, { maxColumn: 4 }),
      ],
      mice: SCOUT,
    },
    ['chestnut 1,0'],
  ],
  [
    'backs the highest lane that wants it',
    {
      scripts: [card(Name.CheckPutReboundOnMapGrid, T.DEFENSIVE_BREAD, { arrBattleCardTypeList: [T.SHOOTING_COMMON] })],
      foods: [
        ['xiaolong', 2, 0],
        ['xiaolong', 2, 1],
        ['xiaolong', 2, 2],
      ],
    },
    ['mooncake 0,1'],
  ],
])('%s', async (_, situation, expected) => {
  const { consider, placed } = setUp(situation);
  // Turns must not overlap, because each one builds on the cards and counts that the one before
  // has left.
  for (let turn = 0; turn < (situation.turns ?? 1); turn++) await consider();
  expect(placed()).toEqual(expected);
});

it('considers on every 30th call while it is on, pays, and lets the card cool down', async () => {
  const { battle, player, placed } = setUp({ scripts: [fill(T.SHOOTING_ICE)] });
  const fire = battle.getSurplusFireValue(1);
  // Bypasses `consider`, so cooldowns stay as they are, and returns the total placed so far rather
  // than what these calls added.
  const call = async (times: number) => {
    for (let i = 0; i < times; i++) await player.updateBattleAiFrame();
    return placed().length;
  };
  // Map 0 switches the player off: even 60 calls, enough for two considerations, place nothing.
  player.initBattleAIData(0, battle);
  expect(await call(60)).toBe(0);
  player.initBattleAIData(LAND, battle);
  // The calls are awaited in order. The 29th still gives nothing, the 30th places the ice, and at
  // the 60th that card is cooling down, so the total stays 1.
  expect([await call(29), await call(1), await call(30)]).toEqual([0, 1, 1]);
  expect(battle.getSurplusFireValue(1)).toBe(fire - 150);
});

describe('in a team', () => {
  it.each([
    ['sends a command and places nothing itself', LAND, 1, true, { sent: 1, counted: 1 }],
    ['does not count a command that was lost', LAND, 1, false, { sent: 1, counted: undefined }],
    ['sends nothing for a cell that would refuse the card', HOLES, 2, true, { sent: 0, counted: undefined }],
  ])('%s', async (_, map, column, isTaken, { sent, counted }) => {
    // Stands in for the line to the server; `isTaken` is the answer to whether the command
    // arrived.
    const send = vi.fn<BattleTeamAIControl['send']>().mockResolvedValue(isTaken);
    // One listed cell leaves no alternative. On the map with holes, cell 2,1 is one that the
    // column filler also has to pass over.
    const script = card(Name.CheckPutDefAirCardOnMapGrid, T.SHOOTING_ICE, { arrRowColumnList: [{ column, row: 1 }] });
    const { battle, player, consider, placed } = setUp({ map, scripts: [script] }, new BattleTeamAIControl(send));
    await consider();
    const { x, y } = battle.grid.getGridPos(column, 1);
    const calls = send.mock.calls.map(([, { modelID }, at]) => ({ modelID, at }));
    // With `sent` at 0 the expected array is empty, so the same line also proves that no command
    // went out.
    expect(calls).toEqual(Array(sent).fill({ modelID: FOOD_IDS.ice, at: { x, y } }));
    // The count has no entry until a command is taken, hence `undefined` and not 0 for the lost
    // and the withheld ones.
    expect({ placed: placed(), counted: player.distAiTypeCountList.get(T.SHOOTING_ICE) }).toEqual({
      placed: [],
      counted,
    });
  });
});
