/*
 * Tests the parts of a player one by one, without a battle around them: his store of fire, his
 * gems, the slots of his hand and the drops that he collects. Time passes only when a test calls
 * an update method, so the loops count frames exactly and check both sides of a limit. Several
 * values in seconds turn into frames at 15 to the second.
 */
import { describe, expect, it } from 'vitest';
import { BATTLE_DROP_TYPE, CARD_RAND_ATTR } from '../../src/define';
import { BattleCardMenuModel } from '../../src/scene/battle/model/BattleCardMenuModel';
import { BattleDropModel } from '../../src/scene/battle/model/BattleDropModel';
import { BattleGemModel } from '../../src/scene/battle/model/BattleGemModel';
import { BattlePlayerModel } from '../../src/scene/battle/model/BattlePlayerModel';
import { cardData, modelData, newModel, newRandom } from './fixture';

const gem = (level: number, data = {}) => ({ gemID: `g${level}`, baseGemID: 'g', level, value: level, cd: 2, ...data });

describe('the purse', () => {
  it('holds so much and remembers all that came in', () => {
    const player = new BattlePlayerModel(newRandom());
    player.initFireValue(999990);
    // The return value is the amount asked for, not what fitted: 50 comes back although the purse
    // took only 9 before it was full at 999999. Paying 100 then leaves 999899, while the total
    // stays untouched by spending.
    expect(player.addFireValue(50)).toBe(50);
    expect(player.addFireValue(-100)).toBe(-100);
    expect(player).toMatchObject({ surplusFireValue: 999899, totalFireValue: 999999 });
    // The third argument is a limit for this call. It cuts the purse down to 500 but leaves the
    // total alone.
    player.addFireValue(20, null, 500);
    expect(player).toMatchObject({ surplusFireValue: 500, totalFireValue: 999999 });
  });

  it('gives a discount for the card, and counts on without one', () => {
    const player = new BattlePlayerModel(newRandom());
    // The pair is chance and discount in percent. A cost of 101 less 20 percent is 80.8, and the
    // fraction is dropped in the player's favour.
    const pay = (...attr: [number, number]) =>
      player.addFireValue(-101, newModel(modelData(), cardData({}, { [CARD_RAND_ATTR.COST]: attr })));
    expect([pay(100, 20), pay(0, 20)]).toEqual([-80, -101]);
    // With a chance of 0 the discount comes all the same, because the index has counted up to 99
    // payments: the count guarantees it in the end.
    player.random.randomCostFireIndex = 99;
    expect(pay(0, 20)).toBe(-80);
  });
});

describe('gems', () => {
  it('count once a kind, the best and first of them', () => {
    const player = new BattlePlayerModel(newRandom());
    player.addBattleGemModel('weapon', [gem(2), gem(3)]);
    player.addBattleGemModel('wing', [gem(3), gem(1, { baseGemID: 'other' })]);
    // Three gems share the kind g. Level 3 beats level 2, and of the two with level 3 the weapon's
    // stays because it was added first. A cd of 2 becomes 30 frames.
    expect(player.arrBattleGemModelList).toMatchObject([
      { baseGemID: 'g', level: 3, equipID: 'weapon', totalCDTime: 30 },
      { baseGemID: 'other', equipID: 'wing' },
    ]);
  });

  it('wait after use, and act once when told so', () => {
    const model = new BattleGemModel('weapon', gem(1, { cd: 0 }));
    expect({ isSkillReady: model.isNotCDTime(), isPassiveReady: model.isNotPassiveCDTime() }).toEqual({
      isSkillReady: false,
      isPassiveReady: true,
    });
    // Minus one is no time to count down: the passive is still not ready after the next frame,
    // which is how it acts just once.
    model.setPassiveCDTime(-1);
    model.updateBattleFrame();
    expect(model.isNotPassiveCDTime()).toBe(false);

    const active = new BattleGemModel('weapon', gem(1));
    active.startLoadCDTime();
    for (let i = 0; i < 29; i++) active.updateBattleFrame();
    expect(active.isNotCDTime()).toBe(false);
    active.updateBattleFrame();
    expect(active.isNotCDTime()).toBe(true);
  });
});

describe('hand slots', () => {
  it.each([
    ['ready at once', {}, 0, 50, true],
    ['too dear', {}, 0, 49, false],
    ['cooling down at first', { startCool: 1 }, 104, 50, false],
    ['cooled down', { startCool: 1 }, 105, 50, true],
  ])('%s', (_, card, frames, fire, isUsable) => {
    const slot = new BattleCardMenuModel(cardData(card));
    // One update runs even for a row of 0 frames, since the slot learns of the fire only there.
    // The loop starts at 1 to make up for it, so 104 means 104 updates in all.
    slot.updateBattleGridFrame(fire);
    for (let i = 1; i < frames; i++) slot.updateBattleGridFrame(fire);
    expect(slot.isCanUseCard()).toBe(isUsable);
  });

  it('run out of copies, or get dearer', () => {
    const limited = new BattleCardMenuModel(cardData({ maxPutOnMap: 2 }));
    const free = new BattleCardMenuModel(cardData({ upFireCost: 50 }));
    for (const slot of [limited, free]) {
      slot.updateBattlePutCardStatus(2);
      // So much fire that the price cannot be the reason for a refusal. Two copies on the map use
      // up a limit of 2, or raise the price from 50 to 50 + 2 × 50 = 150.
      slot.updateBattleGridFrame(100000);
    }
    expect({
      isLimitedUsable: limited.isCanUseCard(),
      isFreeUsable: free.isCanUseCard(),
      freeCost: free.currentFireCost,
    }).toEqual({ isLimitedUsable: false, isFreeUsable: true, freeCost: 150 });
    limited.updateBattlePutCardStatus(0);
    expect(limited.isCanUseCard()).toBe(true);
  });

  it('are counted on challenge maps', () => {
    // Costs nothing, so the slot is usable without any frame update and only the count can refuse
    // it. Before a challenge count is set, taking one away leaves the surplus at 1.
    const slot = new BattleCardMenuModel(cardData({ fireCost: 0 }));
    slot.dealSurplusCanPutOnMap(-1);
    expect(slot.surplusCanPutOnMap).toBe(1);
    slot.updateChallengeCount(20);
    slot.updateSurplusCount(1);
    slot.dealSurplusCanPutOnMap(-1);
    expect(slot.isCanUseCard()).toBe(false);
  });
});

describe('drops', () => {
  const drop = { battleDropType: BATTLE_DROP_TYPE.CARD, probability: 1, modelID: '0x00000010', star: 3 };

  it('hop to the left in six frames and expire', () => {
    const model = new BattleDropModel();
    model.initBattleDropData(drop, { x: 500, y: 0, z: 0 }, 100, 200);
    // Seven calls for a hop of six: x falls by 40 each time, the height gains 41, 21 and 1 before
    // it sinks, and the last call moves nothing. The lifetime runs from the first call on, so 200
    // - 7 = 193 remain.
    const path = Array.from({ length: 7 }, () => {
      model.battleDropDataMove();
      return [Math.round(model.position.x), Math.round(model.position.y)];
    });
    expect(path).toEqual([
      [460, 61],
      [420, 102],
      [380, 123],
      [340, 124],
      [300, 105],
      [260, 66],
      [260, 66],
    ]);
    expect(model).toMatchObject({ removeModelTime: 193, battleDropCard: { cardId: 16, uniqueId: '16', level: 3 } });
  });

  it('stay on the map', () => {
    const model = new BattleDropModel();
    model.initBattleDropData(drop, { x: 150, y: 0, z: 0 }, 100, 200);
    // From 500 the drop went 240 to the left. From 150 that would end at -90, so the target lies
    // to the right instead.
    expect(model.target).toEqual({ x: 300, y: 30, z: 0 });
  });
});
