/*
 * Checks what stands and moves on the field of a wave battle: avatars, platforms with their
 * passengers, and the ice of snow maps. Each test builds a battle with waveBattle, puts models on
 * it through place and lets logic frames pass. Results are then read from two places that have to
 * agree, the model's own column and row and the map hash that tells which model holds a cell.
 * Models from place wait in the delayed list, so the lists show them only after a frame.
 */
import { describe, expect, it, vi } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import type { ModelInfo } from '../../src/config/records/card';
import type { MapGridInfo, MoveGridInfo } from '../../src/config/records/chapter';
import { EQUIP_ATTR_TYPE, EQUIP_POS_TYPE, MAP_HASH_LAYER, MAP_TYPE, MODEL_TYPE } from '../../src/define';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { modelData, mouseData, OURS, runFrames, waveBattle } from './fixture';

/**
 * Finds the cell from the position, so x and y must lie on the grid. The hash gets the card at
 * once, while the model lists get it through the delayed list.
 */
function place(battle: BattleLogicControl, x: number, y: number, data = modelData()): EntityModel {
  const { column, row } = battle.grid.getGridByPosition(x, y);
  const card = battle.initEntityModel(data.modelID, { x, y, z: 0 }, column, row, OURS, null)!;
  battle.setMapGridModelHash(card, column, row);
  battle.lists.delayAddEntityModel(card);
  return card;
}

describe('avatars', () => {
  // The players enter as 7, 3, 12, 5, yet rows go by ascending number: 3 takes row 3 of six, 5
  // goes one row up to 2, 7 one down to 4, and 12 two up to 1.
  it('stand around the middle in the order of their numbers', () => {
    const battle = waveBattle({ mapRowCount: 6 }, {}, [7, 3, 12, 5]);
    expect([3, 5, 7, 12].map((uin) => battle.getBattlePlayerModel(uin)!.row)).toEqual([3, 2, 4, 1]);
  });

  // The player keeps his model in distBattlePlayerModels, so code that looks him up by number
  // still finds one; only the list of models on the field stays empty.
  it('stay off the field of fusion maps', () => {
    const battle = waveBattle({ mapType: MAP_TYPE.FUSION });
    runFrames(battle, 1);
    expect({
      avatarsOnField: battle.lists.arrPlayerModelList.length,
      players: battle.distBattlePlayerModels.size,
    }).toEqual({ avatarsOnField: 0, players: 1 });
  });

  // A lone avatar starts in row 2 of five. The move has to clear that cell in the hash as well as
  // fill the new one, or the old cell would still count as taken.
  it('walk to a cell and leave the old one', () => {
    const battle = waveBattle();
    const avatar = battle.getBattlePlayerModel(1)!;
    const { x, y } = battle.grid.getGridPos(0, 4);
    battle.moveBattlePlayerModel(1, x, y);
    expect([2, 4].map((row) => battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 0, row))).toEqual([
      null,
      avatar,
    ]);
    expect(avatar.position).toMatchObject(battle.grid.getMapFixedPosition(0, 4));
  });

  it('fall when their player leaves', () => {
    const battle = waveBattle({}, {}, [1, 2]);
    battle.battlePlayerLeave(2);
    expect([1, 2].map((uin) => battle.getBattlePlayerModel(uin)!.isDie())).toEqual([false, true]);
  });

  // Both players get the attribute of 50, but only player 1, whose number waveBattle gives to
  // initBattleData, starts with 200 + 50. The list is built a second time because waveBattle has
  // already built it without attributes.
  it("start with the map's fire, the own one with his bonus", () => {
    const battle = waveBattle({}, {}, [1, 2]);
    for (const data of battle.distBattlePlayerDatas.values()) data.distBattleAttrs[EQUIP_ATTR_TYPE.FIRE] = 50;
    battle.initBattlePlayerList();
    expect([1, 2].map((uin) => battle.getSurplusFireValue(uin))).toEqual([250, 200]);
  });
});

describe('a platform', () => {
  const travel: MoveGridInfo = {
    modelID: '0x00000001',
    startRow: 1,
    startColumn: 2,
    endRow: 1,
    endColumn: 4,
    intervalTime: 10,
    speedValue: 7,
    offsetX: 0,
    offsetY: 0,
    gridIcon: '',
  };
  // Row and column repeat the start of the travel, so the platform begins on the cell that
  // describes it.
  const cell: MapGridInfo = {
    row: 1,
    column: 2,
    mapGridType: 0,
    mapObstacleAi: 0,
    modelLevel: { modelID: '', level: 0 },
    moveGridInfo: travel,
  };
  // The mouse stands in column 7 of row 3, away from the platform's way through columns 2 to 4 of
  // row 1, so it never takes a cell that these tests read.
  const withMouse = () => {
    const battle = waveBattle({}, { arrMapGridInfoList: [cell] });
    const { x, y } = battle.grid.getGridPos(7, 3);
    place(battle, x, y, mouseData());
    return battle;
  };

  // The 12 + 12 + 36 frames make one round of 60: 10 of rest and 20 of travel, twice. Two cells of
  // 70 at 7 a frame give the 20. The card's column runs ahead of its position: at frame 12 the
  // platform has hardly left, and the card already counts in column 3.
  it('carries its card to the other end and back, and rests there', () => {
    const battle = withMouse();
    const { x, y } = battle.grid.getGridPos(2, 1);
    const card = place(battle, x, y);
    runFrames(battle, 12);
    expect(card).toMatchObject({ column: 3, row: 1 });
    expect([2, 3].map((column) => battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, column, 1))).toEqual([
      null,
      card,
    ]);
    runFrames(battle, 12);
    expect({ column: card.column, isPlatformResting: battle.battleGameGridMoveOver }).toEqual({
      column: 4,
      isPlatformResting: false,
    });
    runFrames(battle, 36);
    expect(battle.grid.arrMoveGridDataList[0]!.x).toBe(x);
    expect({ column: card.column, isPlatformResting: battle.battleGameGridMoveOver }).toEqual({
      column: 2,
      isPlatformResting: true,
    });
  });

  // Keys of distEquipGems come in two spellings, and both must lead to the same model:
  // '0x0000f001' and '61441' are one id.
  it.each([
    ["its model's id", (modelID: string) => modelID],
    ['its number', (modelID: string) => String(Number(modelID))],
  ])("does not put a super weapon, which the server names by %s, into its avatar's cell", (_what, nameOf) => {
    const battle = withMouse();
    const pos = EQUIP_POS_TYPE.SUPER_WEAPON;
    // The stub answers with the weapon's position for whatever model is asked. The config object
    // is shared, so the mock is restored at the end.
    vi.spyOn(analysesCardConfig, 'getModelInfoByID').mockReturnValue({ pos } as ModelInfo);
    const weapon = modelData({ modelType: MODEL_TYPE.EQUIP });
    const player = battle.distBattlePlayerDatas.get(1)!;
    battle.setBattlePlayerData(1, { ...player, distEquipGems: { [nameOf(weapon.modelID)]: [] } });
    battle.initBattlePlayerList();
    runFrames(battle, 12);
    const avatar = battle.getBattlePlayerModel(1)!;
    expect(battle.lists.arrPlayerModelList).toContain(avatar.supperWeaponEntityModel);
    // Weapon and avatar stand on the same cell, and the hash holds one model for each cell of a
    // layer. If the weapon were entered too, it would push the avatar out of his own cell. Twelve
    // frames are enough for the platform to have started moving.
    expect(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 0, avatar.row)).toBe(avatar);
    vi.restoreAllMocks();
  });

  // The first frame lets the card settle on the platform, and the second gives the platform a
  // chance to carry it on after the removal. The search covers the whole hash, because a card
  // brought back could turn up in another cell than its old one.
  it('does not bring back a card that was removed between two frames', () => {
    const battle = withMouse();
    const { x, y } = battle.grid.getGridPos(2, 1);
    const old = place(battle, x, y);
    runFrames(battle, 1);
    battle.deleteEntityModel(old);
    runFrames(battle, 1);
    expect(battle.hash.distMapHashList.flat(2)).not.toContain(old);
  });
});

it('ice falls on snow maps, in the interval of the map', () => {
  const ice = modelData({ modelType: MODEL_TYPE.SPECIAL });
  const battle = waveBattle();
  const { x, y } = battle.grid.getGridPos(7, 3);
  place(battle, x, y, mouseData());
  // Set on the finished battle, since waveBattle has made a map of another type. The count starts
  // at 0, so the first block is due after 5 frames.
  battle.specialMapData = {
    mapId: 99,
    mapName: '',
    mapType: MAP_TYPE.SNOW,
    intervalTime: 5,
    currentIntervalTime: 0,
    moveTime: 3,
    modelID: ice.modelID,
    arrLoaderModelIDList: [],
  };
  runFrames(battle, 5);
  const [block] = battle.lists.arrSpecialModelList;
  // The target is read from the block, so the check holds whichever cell was chosen. The block
  // starts 240 away from it on both axes.
  const { column, row } = block!.targetGridData!;
  const target = battle.grid.getGridPos(column, row);
  expect(block!.position).toMatchObject({ x: target.x + 240, y: target.y + 240 });
  // This makes 14 frames in all: the blocks due at 5 and 10 are there, the one due at 15 is not.
  runFrames(battle, 9);
  expect(battle.lists.arrSpecialModelList).toHaveLength(2);
});
