/*
 * Checks the rules that each logic frame applies to the models of a battle: when they act, when
 * they are taken away, when the battle is lost, and what happens as a model joins. The tests use
 * PlainBattle, whose add puts a model on its cell and into its list at once, so the counted frames
 * start right there. Most tests change a model's state or position by hand after adding it, run a
 * frame or two and read flags, lists or the state of the battle.
 */
import { describe, expect, it } from 'vitest';
import { BATTLE_CARD_TYPE, BATTLE_STATE, MAP_GRID_STATUS, MODEL_ATTRIBUTE, MODEL_TYPE } from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import { action, cardData, LAYER, MICE, modelData, mouseData, OURS, PlainBattle } from './fixture';

describe('the clock', () => {
  it('runs a logic frame on every fourth tick, and none while it waits', () => {
    const battle = new PlainBattle();
    const card = battle.add(modelData(), 1, 1);
    // The card's modelRunTime grows by one with each logic frame, so it serves as the counter.
    const runTicks = (count: number) => {
      for (let i = 0; i < count; i++) battle.updateBattleFrame();
      return card.modelRunTime;
    };
    expect([runTicks(3), runTicks(1)]).toEqual([0, 1]);
    battle.setBattleStatus(BATTLE_STATE.WAIT);
    // Eight ticks of waiting add no logic frame, but the tick counter goes on: 3 + 1 + 8 = 12.
    expect({ logicFrames: runTicks(8), ticks: battle.battleGameFrames }).toEqual({ logicFrames: 1, ticks: 12 });
  });

  // An end is accepted only while playing: success from WAIT is ignored, and after the failure a
  // later success changes nothing.
  it('ends a battle once, and never from a pause', () => {
    const battle = new PlainBattle();
    battle.setBattleStatus(BATTLE_STATE.WAIT);
    battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    expect(battle.battleState).toBe(BATTLE_STATE.WAIT);
    battle.setBattleStatus(BATTLE_STATE.PLAYING);
    battle.setBattleStatus(BATTLE_STATE.FAILURE);
    battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    expect(battle.battleState).toBe(BATTLE_STATE.FAILURE);
  });
});

describe('removal', () => {
  // The last column is the number of frames until the model is gone. A time of 3 runs down first,
  // so the removal comes with frame 4, and a stunned model with no hit points stays as long as the
  // stun lasts.
  it.each([
    ['with no hit points left', { autoCheckHpDie: 1 }, { hp: 0 }, 1],
    ['with no hits left', { autoCheckHpDie: 1 }, { hitCount: 0 }, 1],
    ['only by its scripts otherwise', {}, { hp: 0 }, Number.POSITIVE_INFINITY],
    ['when its time is up', {}, { dieTime: 3 }, 4],
    ['after it came to', { autoCheckHpDie: 1 }, { hp: 0, vertigoTime: 3 }, 4],
  ])('takes a model %s', (_, data, state, frames) => {
    const battle = new PlainBattle();
    const card = battle.add(modelData(data), 1, 1);
    Object.assign(card.battleData, state);
    let frame = 0;
    // The limit of 10 ends the loop for a model that is never taken, and the infinite entry is cut
    // to the same 10 below.
    while (battle.lists.arrCardMiddleModelList.length > 0 && frame < 10) {
      battle.runFrames(1);
      frame++;
    }
    expect(frame).toBe(Math.min(frames, 10));
  });

  it('takes cards that hang in the air', () => {
    const battle = new PlainBattle();
    // The status list is indexed by column first, then by row: both cells lie in row 1.
    battle.grid.arrMapGridStatusList[1]![1] = MAP_GRID_STATUS.AIR;
    battle.grid.arrMapGridStatusList[2]![1] = MAP_GRID_STATUS.AIR;
    // The carrier goes into the bottom layer of column 2, so the card above it has something to
    // stand on and the one in column 1 has not.
    battle.add(modelData({ layer: LAYER.BOTTOM }), 2, 1, OURS, cardData({ battleCardType: BATTLE_CARD_TYPE.ON_SKY }));
    const [falling, carried] = [1, 2].map((column) => battle.add(modelData(), column, 1));
    battle.runFrames(1);
    expect([falling!.isDie(), carried!.isDie()]).toEqual([true, false]);
  });

  // The pair -255 and -254 pins the lower edge to a single unit. Two cases beyond an edge stay: a
  // vertical bullet above the map and a model whose attribute allows it to be outside.
  it.each([
    ['a bullet far left', { modelType: MODEL_TYPE.BULLET }, -329, 0, true],
    ['a bullet below', { modelType: MODEL_TYPE.BULLET }, 0, -255, true],
    ['a bullet just below', { modelType: MODEL_TYPE.BULLET }, 0, -254, false],
    ['a bullet above', { modelType: MODEL_TYPE.BULLET }, 0, 168, true],
    ['a vertical bullet above', { modelType: MODEL_TYPE.BULLET, attackType: 18 }, 0, 168, false],
    ['a bullet that may', { modelType: MODEL_TYPE.BULLET, attribute: MODEL_ATTRIBUTE.OUT_MAP }, -900, 0, false],
    ['a skill to the right', { modelType: MODEL_TYPE.SKILL }, 643, 0, true],
    ['a mouse pushed out', { modelType: MODEL_TYPE.ENEMY, layer: LAYER.MOUSE }, 543, 0, true],
  ] as [string, Partial<ModelData>, number, number, boolean][])('of what left the map: %s', (_, data, x, y, isGone) => {
    const battle = new PlainBattle();
    const model = battle.add(modelData(data), 1, 1);
    // Moved only after it was added, because a bullet that starts out of the map is not even made.
    model.position = { x, y };
    battle.runFrames(1);
    expect(model.battleState.isDeleteDie).toBe(isGone);
  });
});

describe('defeat', () => {
  it('comes with a mouse beyond the line', () => {
    const battle = new PlainBattle();
    const mouse = battle.add(mouseData({ arrActionList: [action(0, { speedXParaValue: -100 })] }), 0, 1);
    // Starts one unit before the line and walks towards smaller x, so the battle is still on after
    // the first frame and lost after the second.
    mouse.position.x = battle.grid.battleMapData.gameOverX + 1;
    battle.runFrames(1);
    expect(battle.battleState).toBe(BATTLE_STATE.PLAYING);
    battle.runFrames(1);
    expect(battle.battleState).toBe(BATTLE_STATE.FAILURE);
  });

  it('comes with the last avatar, whatever its guns do', () => {
    const battle = new PlainBattle();
    // This gun is on the field but belongs to no entry of distBattlePlayerModels, and it lives on
    // to the end. Defeat therefore has to go by the avatars.
    battle.add(modelData({ modelType: MODEL_TYPE.EQUIP }), 0, 0);
    const costume = modelData({ modelType: MODEL_TYPE.EQUIP });
    // Entered as 2, then 1, with each avatar in the row of his number. That the first of the list
    // stands in row 1 shows that the list is sorted by number, not by entry.
    for (const uin of [2, 1]) {
      const player = battle.initPlayerEntityModel(costume.modelID, battle.grid.getGridPos(0, uin), 0, uin, null)!;
      battle.distBattlePlayerModels.set(uin, player);
    }
    const [first, second] = battle.getBattlePlayerModelList();
    expect(first!.row).toBe(1);
    first!.battleData.hp = 0;
    battle.runFrames(1);
    expect(battle.battleState).toBe(BATTLE_STATE.PLAYING);
    second!.battleData.hp = 0;
    battle.runFrames(1);
    expect(battle.battleState).toBe(BATTLE_STATE.FAILURE);
  });
});

describe('joining', () => {
  it('shares fire among players who fight together', () => {
    const battle = new PlainBattle();
    const costume = modelData({ modelType: MODEL_TYPE.EQUIP });
    const fireData = modelData({ modelType: MODEL_TYPE.FIRE, attackParaValue: 7 });
    const addPlayer = (uin: number) => {
      const player = battle.initPlayerEntityModel(costume.modelID, battle.grid.getGridPos(0, 0), 0, 0, null)!;
      battle.distBattlePlayerModels.set(uin, player);
      battle.add(fireData, 1, 1);
      return player;
    };
    // The values are read after both have joined. The fire that came while player 1 was alone gave
    // him nothing on joining; the second one is split, 7 / 2 rounded down to 3 each.
    expect([addPlayer(1), addPlayer(2)].map((player) => player.surplusFireValue)).toEqual([3, 3]);
  });

  // Happens while the mouse joins, with no frame in between: the card gets a missTime that no
  // battle outlasts, and the mouse counts as fixed on that cell.
  it('swallows the cards under a time-space mouse', () => {
    const battle = new PlainBattle();
    const card = battle.add(modelData(), 3, 1);
    battle.add(mouseData({ attribute: MODEL_ATTRIBUTE.TIME_SPACE }), 3, 1, MICE);
    expect({ missTime: card.missTime, fixedMice: battle.grid.getGridFixedMouseCount(3, 1) }).toEqual({
      missTime: 99999999,
      fixedMice: 1,
    });
  });

  it('refuses bullets out of the map and beyond the limit', () => {
    const battle = new PlainBattle();
    const bullet = modelData({ modelType: MODEL_TYPE.BULLET });
    // Only makes a bullet and adds it nowhere, so the first two shots do not count towards the
    // limit.
    const shoot = (x = 0) => battle.initEntityModel(bullet.modelID, { x, y: 0, z: 0 }, 0, 0, OURS, null);
    expect([shoot(511), shoot(512)].map(Boolean)).toEqual([true, false]);
    // Runs from 0 to 800 inclusive, so 801 bullets get in before the next one is refused.
    for (let i = 0; i <= 800; i++) battle.lists.addBaseModel(shoot()!);
    expect(battle.lists.arrBulletModelList).toHaveLength(801);
    expect(shoot()).toBeNull();
  });

  it('forgets the last battle, whatever was still waiting', () => {
    const battle = new PlainBattle();
    const [old, late] = [battle.add(modelData(), 1, 1), battle.add(modelData(), 2, 1)];
    // This model is already on its cell and now waits to be added once more. It must still be
    // reported as removed only once.
    battle.lists.delayAddEntityModel(late);
    battle.lists.removeAllMapGridEntity();
    battle.events.length = 0;
    battle.initBattleModelData();
    expect(battle.events.map(([name, model]) => [name, model])).toEqual([
      ['REMOVE_ENTITY_VIEW', late],
      ['REMOVE_ENTITY_VIEW', old],
    ]);
    // A frame would bring in anything left in the delayed list, so empty lists afterwards show
    // that it was cleared too.
    battle.runFrames(1);
    expect(battle.lists.all.flat()).toEqual([]);
  });
});
