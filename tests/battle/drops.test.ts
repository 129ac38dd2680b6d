/*
 * Checks which prizes beaten mice leave behind, how luck and bonus choose among them, and which
 * limits hold them back. Each test writes its drops into the table for map 99 and then builds a
 * battle on it, so the table must be filled first. Mice are created and deleted directly, without
 * running the battle, and the list of drops lying on the field is what gets counted.
 */
import { describe, expect, it } from 'vitest';
import { THINGS } from '../../content/cast';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { BattleDropData } from '../../src/config/records/chapter';
import { completeTable } from '../../src/config/tableShapes';
import { BATTLE_DROP_TYPE } from '../../src/define';
import type { MapData, TeamData } from '../../src/protocols/records';
import { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { MICE, modelData, mouseData, newRandom, waveBattle } from './fixture';

const { AWARD, CARD, EQUIP } = BATTLE_DROP_TYPE;
const mouse = mouseData();
const award = (probability: number, propID = 'spice', maxCount = 1): BattleDropData => ({
  battleDropType: AWARD,
  probability,
  propID,
  propCount: 1,
  maxCount,
});

/** A battle whose mice have these drops. The player's luck is a number from 0 up to 1. */
function dropping(drops: BattleDropData[], luck = { value: 0 }) {
  const { battleDropType } = drops[0]!;
  analysesChapterConfig.distBattleMapDropInfos[99] = {
    [mouse.modelID]: { battleDropType, arrBattleDropDataList: drops },
  };
  waveBattle({ arrFirstPassPropList: [{ propID: 'gift', propCount: 1 }] });
  const battle = new BattleLogicControl({ emit: () => {}, localRandom: () => luck.value }, newRandom());
  battle.initBattleData(1, 99);
  // Returns how many drops lie on the field by now, not how many this mouse left. Two kills that
  // give 1 and 1 therefore mean that the second mouse left nothing.
  const kill = () => {
    const model = battle.initEntityModel(mouse.modelID, { x: 0, y: 0, z: 0 }, -1, 1, MICE, null)!;
    model.isDrop = true;
    battle.deleteEntityModel(model);
    return battle.drops.arrBattleDropModelList.length;
  };
  return { battle, kill, luck };
}

describe('one of several drops', () => {
  // Probabilities are parts of 10000 and add up along the list: 'a' covers luck up to 0.05, and
  // 'b' the next 0.15, up to 0.2. The upper ends are included, so 0.05 still gives 'a' while
  // 0.0501 gives 'b', and 0.2001 lies beyond both.
  it.each([
    [0, 0, 'a'],
    [0, 0.05, 'a'],
    [0, 0.0501, 'b'],
    [0, 0.2, 'b'],
    [0, 0.2001, undefined],
    // The bonus turns one out of five into seven out of ten; one of 100 percent counts as none.
    [50, 0.1999, 'b'],
    [50, 0.2858, 'a'],
    [99, 0.9, 'b'],
    [100, 0.9, undefined],
  ])('with a bonus of %i and luck %d', (bonus, value, propID) => {
    const { battle } = dropping([award(500, 'a'), award(1500, 'b')], { value });
    battle.drops.dropAddPer = bonus;
    expect(battle.drops.checkEnemyDropData(mouse.modelID)?.propID).toBe(propID);
  });
});

it('keeps the limits, and gives first prizes on the first visit only', () => {
  const { kill } = dropping([award(10000)]);
  expect([kill(), kill()]).toEqual([1, 1]);
  // No record stands for a first visit, and a record with a star for a later one. The prop is
  // 'gift' because dropping() lists that one as the first prize of the map.
  const visits = [null, { mapId: 99, mapStar: 1 } as MapData].map((record) => {
    const { battle, kill: killAgain } = dropping([award(10000, 'gift', 0)]);
    battle.setCurrentMapData(record);
    return killAgain();
  });
  expect(visits).toEqual([1, 0]);
});

it('drops once what an operator lists without any number', () => {
  const drop = { battleDropType: AWARD, probability: 10000, propID: 'spice' };
  // The result is not used: the table is completed in place, and the same drop object then goes
  // into the battle with its missing counts filled in.
  completeTable('battleDropInfos', { 99: { [mouse.modelID]: { arrBattleDropDataList: [drop] } } });
  const { kill } = dropping([drop]);
  expect([kill(), kill()]).toEqual([1, 1]);
});

it('gives one piece of equipment, and no card twice, and neither to teams', () => {
  const card: BattleDropData = { battleDropType: CARD, probability: 10000, modelID: modelData().modelID };
  const equip: BattleDropData = { battleDropType: EQUIP, probability: 10000, modelID: THINGS.iceBlowpipe.modelID };
  // The order of the results is card alone, card in a team, equipment alone, equipment in a team.
  // The first kill's count is thrown away, so a 1 means that two mice left a single piece between
  // them.
  const counts = [card, equip].flatMap((drop) =>
    [null, {} as TeamData].map((teamData) => {
      const { battle, kill } = dropping([drop]);
      battle.addToRecord({ teamData });
      kill();
      return kill();
    }),
  );
  expect(counts).toEqual([1, 0, 1, 0]);
});

it('leaves what nobody picks up for some seconds', () => {
  const { battle, kill } = dropping([award(10000)]);
  kill();
  let frames = 0;
  // Steps the drops alone, without logic frames, so the count is exactly the number of steps that
  // an untouched drop lasts.
  for (; battle.drops.arrBattleDropModelList.length > 0; frames++) battle.drops.dealBattleDropModelList();
  expect(frames).toBe(202);
});
