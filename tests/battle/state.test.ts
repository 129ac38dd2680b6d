/*
 * Follows single models, without a battle around them, through the arithmetic of hit points,
 * attack, statuses and movement. A model is made from model data and, where attributes matter, a
 * card whose values take precedence. The tests then call its methods and compare the fields they
 * leave behind. Chances draw from the model's own fixed sequence of random numbers, and its index
 * shows how many rolls were made, so an additional roll is a failure even if the result agrees.
 */
import { describe, expect, it } from 'vitest';
import { CARD_RAND_ATTR, COLOR_STATUS, MODEL_ROTATION_TYPE } from '../../src/define';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { vector } from '../../src/scene/battle/model/records';
import { action, cardData, modelData, newModel } from './fixture';

const { HP_INCREASE, HP_DECREASE, HP_RECOVERY, HURT_HOLY, HURT_DECREASE, HIDE, BELIEVE, ATTACK_ADD } = CARD_RAND_ATTR;
/**
 * For attributes that roll, the first number of the pair is the chance in per cent and the second
 * the effect. Others read it differently: HP_INCREASE and HP_DECREASE take the first as the
 * percentage itself, and ATTACK_ADD uses one number for each of the two attacks.
 */
const CERTAIN = 100;

describe('hit points', () => {
  it('come from the card or else from the model, and attributes change them in turn', () => {
    const data = modelData({ hpParaValue: 70, shieldHpParaValue: 5, hitCount: 3 });
    expect(newModel(data).battleData).toMatchObject({ hp: 70, fullHp: 70, shieldHp: 5, hitCount: 3 });
    // The percentages apply one after the other: 200 * 1.5 = 300, then 300 * 0.9 = 270. Added up
    // they would give 280. The shield comes from defaultHp2, while the hit count is still the
    // model's.
    const card = cardData({ defaultHp1: 200, defaultHp2: 9 }, { [HP_INCREASE]: [50, 0], [HP_DECREASE]: [10, 0] });
    const model = newModel(data, card);
    expect(model.battleData).toMatchObject({ hp: 270, fullHp: 270, shieldHp: 9, hitCount: 3 });
    // A new base goes through the same attributes: 5000 * 1.5 * 0.9 = 6750.
    model.initHp(5000);
    expect(model.battleData.hp).toBe(6750);
  });

  it('rise by percents that add up', () => {
    const model = newModel();
    model.addFullHpPercent(50);
    // Two times 50 per cent double the base of 100 to 200. Multiplied in turn they would give 225.
    model.addFullHpPercent(50);
    expect(model.battleData).toMatchObject({ hp: 200, fullHp: 200 });
    // The flat points join the base before the percentage: (100 + 10) * 2 = 220.
    model.addFullHp(10);
    expect(model.battleData).toMatchObject({ hp: 220, fullHp: 220 });
    model.addFullHpPercent(-200);
    expect(model.battleData).toMatchObject({ hp: 0, fullHp: 0 });
    // The sum of -90 per cent would leave 11 of 110, but a full value that has reached 0 stays
    // there.
    model.addFullHpPercent(10);
    expect(model.battleData.fullHp).toBe(0);
  });

  it.each([
    ['the shield swallows the hit that breaks it', { shieldHp: 100 }, 300, false, { hp: 100, shieldHp: -200 }],
    ['some hits go past the shield', { shieldHp: 100 }, 300, true, { hp: -200, shieldHp: 100 }],
    ['a broken shield helps no more', { shieldHp: 0 }, 30, false, { hp: 70, shieldHp: 0 }],
    ['negative damage heals without limit', { shieldHp: 0 }, -30, false, { hp: 130, beAttackedCount: 0 }],
  ])('%s', (_, before, damage, isBypass, after) => {
    // Whether the shield counts is set by the running action, so the model needs one that uses it.
    const model = newModel(modelData({ arrActionList: [action(0, { isUseShield: 1 })] }));
    Object.assign(model.battleData, before);
    // A hit of 300 on a shield of 100 leaves the shield at -200 and the body untouched, as nothing
    // carries over. With the second argument true the shield is left alone and the body takes it
    // all.
    model.updateDecreaseHp(damage, isBypass);
    expect(model.battleData).toMatchObject(after);
  });

  it.each([
    [
      'the first attribute that helps ends the search',
      { [HURT_HOLY]: [CERTAIN, 2], [HURT_DECREASE]: [CERTAIN, 50] },
      1,
      { hp: 40, holyTime: 30 },
    ],
    [
      'a failed roll leads to the next',
      { [HURT_HOLY]: [0, 2], [HURT_DECREASE]: [CERTAIN, 50] },
      2,
      { hp: 30, holyTime: 0 },
    ],
    ['hiding takes the damage away', { [HIDE]: [CERTAIN, 4] }, 1, { hp: 40, hideTime: 60 }],
    ['recovery heals instead', { [HP_RECOVERY]: [CERTAIN, 0] }, 1, { hp: 100, beAttackedCount: 0 }],
    ['other attributes do not roll', { [HP_INCREASE]: [0, 0], [BELIEVE]: [CERTAIN, 0] }, 0, { hp: 20 }],
  ] as [string, Record<number, [number, number]>, number, object][])('%s', (_, attrs, rolls, after) => {
    const model = newModel(modelData(), cardData({}, attrs));
    // Starting at 40 of 100 leaves room to tell healing from mere protection.
    model.battleData.hp = 40;
    // The hit is 20. Halved by HURT_DECREASE it leaves 30, while HURT_HOLY takes it away whole and
    // starts a time of 2 seconds, which is 30 frames.
    model.updateDecreaseHp(20);
    expect(model.battleData).toMatchObject(after);
    // The search stops at the first success, so a certain first attribute costs one roll and a
    // failed one leads to a second.
    expect(model.random.battleIndex).toBe(rolls);
  });
});

describe('attack', () => {
  it('keeps the bonuses of this life when the card changes', () => {
    const model = newModel();
    model.onAttackAddValue(100);
    model.onAttackAddPercent(50);
    model.updateBattleCardData(cardData({ defaultAttack1: 200 }));
    // The flat 100 and the 50 per cent outlive the change of card: (200 + 100) * 1.5 = 450.
    expect(model.getRealAttack()).toBe(450);
  });

  it('adds percents up and never falls below 0', () => {
    const model = newModel(modelData(), cardData({ defaultAttack2: 40 }, { [ATTACK_ADD]: [10, 50] }));
    // The first attack is the usual 100 raised by 10 per cent, the second 40 raised by 50.
    expect(model.battleData).toMatchObject({ attack1: 110, attack2: 60 });
    model.setAttackValue(100);
    model.onAttackAddPercent(50);
    model.onAttackAddPercent(50);
    expect(model.getRealAttack()).toBe(200);
    // The base drops to 100 - 500, and the negative result is cut off at 0.
    model.onAttackAddValue(-500);
    expect(model.getRealAttack()).toBe(0);
  });
});

describe('statuses', () => {
  it('replace each other by their own rules', () => {
    const model = newModel();
    const { battleData: data } = model;
    model.setVertigoTime(30);
    // A shorter vertigo does not replace a longer one, so 30 stays. Ice follows another rule and
    // takes the new time even when it is shorter.
    model.setVertigoTime(10);
    model.setIceTime(60);
    model.setPoisonTime(45);
    expect(data).toMatchObject({ vertigoTime: 30, iceTime: 60, poisonTime: 45, speedSlowTime: 60 });
    model.setIceTime(10);
    // The slow lasts as long as the longer of ice and poison, so with ice cut to 10 it falls back
    // to the 45 of the poison.
    expect(data).toMatchObject({ iceTime: 10, speedSlowTime: 45 });
  });

  it('are shaken off by believers, all but the slow', () => {
    const model = newModel(modelData(), cardData({}, { [BELIEVE]: [30, 0] }));
    model.setIceTime(60); // 83 fails
    model.setVertigoTime(5);
    expect(model.battleData).toMatchObject({ iceTime: 60, vertigoTime: 5 });
    model.setSleepTime(99); // 20 succeeds
    // One success clears the ice and vertigo that were already there as well as refusing the
    // sleep, but the slow of 60 frames remains.
    expect(model.battleData).toMatchObject({ iceTime: 0, vertigoTime: 0, sleepTime: 0, speedSlowTime: 60 });
    model.setIceTime(0);
    // Only the ice of 60 and the sleep have rolled. The short vertigo and the ice time of 0 draw
    // nothing.
    expect(model.random.battleIndex).toBe(2);
  });

  it.each([
    [1, 1, 1, COLOR_STATUS.POISON_BE_HIT],
    [1, 0, 1, COLOR_STATUS.ICE_BE_HIT],
    [1, 0, 0, COLOR_STATUS.BE_HIT],
    [0, 1, 1, COLOR_STATUS.BE_POISONED],
    [0, 0, 1, COLOR_STATUS.BE_ICED],
    [0, 0, 0, COLOR_STATUS.NORMAL],
  ])('flicker %i, poison %i and ice %i give colour %i', (flickerTime, poisonTime, iceTime, color) => {
    const model = newModel();
    // A running flicker selects the colours of a hit, and within either group poison goes before
    // ice.
    Object.assign(model.battleData, { flickerTime, poisonTime, iceTime });
    model.updateColor();
    expect(model.colorStatus).toBe(color);
  });
});

describe('walking', () => {
  const walker = (data = {}) =>
    newModel(modelData({ arrActionList: [action(0, { speedXParaValue: -93, speedXIceParaValue: -40, ...data })] }));
  const speedOf = (model: EntityModel) => {
    // Adding 0 turns a negative zero into a plain one, which toEqual would otherwise tell apart.
    const { x, y } = model.battleMoveState.currentSpeed;
    return [x + 0, y + 0];
  };

  it('turns with the model', () => {
    const model = walker();
    // The speeds are scaled differently: -93 becomes 0.93 a frame in size, a hundredth, while the
    // ice speed of -40 becomes -0.8, a fiftieth.
    expect(model.battleMoveState.currentIceSpeed.x).toBe(-0.8);
    model.onRotation(MODEL_ROTATION_TYPE.ROTATE_90);
    expect(speedOf(model)).toEqual([0, 0.93]);
    model.changeFace();
    expect(speedOf(model)).toEqual([0, -0.93]);
    model.changeFace();
    model.updateSpeed();
    // After the second turn and updateSpeed both axes carry 0.93, not just the one the rotation
    // chose.
    expect(speedOf(model)).toEqual([0.93, 0.93]);
  });

  it('takes the diagonals to the last bit', () => {
    const model = walker({ speedXParaValue: 1300 });
    model.onRotation(MODEL_ROTATION_TYPE.ROTATE_315);
    // The two factors differ in their last digits and are compared exactly, so using one rounded
    // constant for both would fail.
    expect(speedOf(model)).toEqual([13 * 0.7071067811865474, 13 * -0.7071067811865477]);
  });

  it('uses a percentage up in one step', () => {
    const model = walker({ speedXParaValue: 100 });
    model.battleData.decreaseSpeedPer = 50;
    model.battleData.increaseSpeedPer = 100;
    // The decrease is used up first, 1 * 0.5, then the increase, 1 * 2, and the third step is the
    // plain 1. A step that did not move would put false into the list.
    const steps = [1, 2, 3].map(() => model.onMove() && model.position.x);
    expect(steps).toEqual([0.5, 2.5, 3.5]);
  });

  it('stands still with a slowed speed alone', () => {
    const model = walker({ speedXParaValue: 0 });
    model.battleData.speedSlowTime = 10;
    expect(model.onMove()).toBe(false);
  });
});

describe('scripted moves', () => {
  const run = (model: EntityModel, frames: number) => {
    for (let i = 0; i < frames; i++) model.onMove();
    return [model.position.x, model.position.y, model.posZ];
  };

  it.each([
    ['a throw lands where it began', vector(32, 16, 512), 16, [32, 16, 0]],
    ['a fall adds the acceleration', vector(), 16, [0, 0, -512]],
    ['no frames are a jump', vector(5, 6, 7), 0, [5, 6, 7]],
  ])('%s', (_, delta, frames, end) => {
    // The throw rises 512 in all and gets -4 * 16 * 16 / 2 = -512 from the acceleration, so it
    // ends at height 0. The fall has only the second part.
    const model = newModel();
    model.setMoveData(delta, vector(0, 0, -4), frames);
    // With no frames the forecast is 0, although the jump does change the height.
    expect(model.getMoveZByTimes(frames)).toBe(frames ? end[2] : 0);
    // For the jump the loop runs no frame at all, so setMoveData itself must already have put the
    // model at its goal.
    expect(run(model, frames)).toEqual(end);
    expect(model.onMove()).toBe(false);
  });

  it('carry what is left of the move before', () => {
    const model = newModel();
    model.setMoveData(vector(0, 0, 40), vector(), 4, true);
    run(model, 2);
    model.setMoveData(vector(0, 0, 10), vector(), 3);
    // Two of four frames have brought 20. The 20 still owed join the new 10 and are spread over
    // three frames: 20 + 20 + 10 = 50.
    expect(run(model, 3)).toEqual([0, 0, 50]);
    expect(model.battleMoveState.isWhenMoveCantAttack).toBe(false);
  });
});
