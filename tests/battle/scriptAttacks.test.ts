/*
 * Checks how script attacks choose and hurt their targets and how script shots are made. The
 * attacker stands on column 3, row 1 and usually sees mice on the columns to its right; an attack
 * walks through them from the nearest on until its count is used up. New bullets are read through
 * made before a frame has run, and flightOf then plays their flight to its end. The order of dice
 * rolls is part of what is checked, since one roll more or less would shift all later ones.
 */
import { describe, expect, it } from 'vitest';
import { ATTACK_TYPE, CARD_RAND_ATTR, COLOR_STATUS, MODEL_ATTRIBUTE, MODEL_ID, MODEL_TYPE } from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import type { attackEffects } from '../../src/scene/battle/script/effects/attacks';
import type { bulletEffects } from '../../src/scene/battle/script/effects/bullets';
import { action, cardData, LAYER, modelData, PlainBattle } from './fixture';
import { card, cellOf, flightOf, made, mouse, placeOf, run, seer, testAll } from './scriptFixture';

const { CARD, ENEMY, BULLET, EQUIP } = MODEL_TYPE;

const hpOf = (models: EntityModel[]) => models.map(({ battleData }) => battleData.hp);

/**
 * Enough hp to survive the blows, so that the damage can be read from what is left.
 */
const sturdy = { hpParaValue: 1000 };

testAll<typeof attackEffects>('attacks', {
  onScriptAttackOther(battle, model) {
    // The mice are added out of order to show that distance decides and not the order of the list.
    const mice = [6, 4, 5].map((column) => mouse(battle, column, 1, sturdy));
    for (const target of mice) target.magnetizeTime = 9;
    run(battle, model, 'onScriptAttackOther', { attackCount: 1, targetType: ENEMY, decreaseHp: 5 });
    // Damage is the attack of 10 and twice decreaseHp, so 5 costs 20 hp. With a count of 1 only
    // column 4 is hit.
    expect(hpOf(mice)).toEqual([1000, 980, 1000]);
    // The mouse behind the struck one also loses its magnetizeTime, though none of its hp.
    expect(mice.map(({ magnetizeTime }) => magnetizeTime)).toEqual([9, 0, 0]);
    // No mouse is a card, so even a count of 9 hurts nobody.
    run(battle, model, 'onScriptAttackOther', { attackCount: 9, targetType: CARD, decreaseHp: 5 });
    expect(hpOf(mice)).toEqual([1000, 980, 1000]);
  },

  onScriptHitOther(battle, model) {
    const mice = [4, 5, 6].map((column) => mouse(battle, column, 1, { hitCount: 5 }));
    mice[0]!.battleData.holyTime = 3;
    run(battle, model, 'onScriptHitOther', { attackCount: 2, targetType: ENEMY, hitCount: 2 });
    // The holy mouse loses no hit but still uses up one of the two attacks, and therefore the
    // third mouse is not reached.
    expect(mice.map(({ battleData: { hitCount, beAttackedCount } }) => ({ hitCount, beAttackedCount }))).toEqual([
      { hitCount: 5, beAttackedCount: 0 },
      { hitCount: 3, beAttackedCount: 1 },
      { hitCount: 5, beAttackedCount: 0 },
    ]);
    const car = card(battle, 2, 1, seer({ attribute: MODEL_ATTRIBUTE.CAR }));
    run(battle, car, 'onScriptHitOther', { attackCount: 1, targetType: BULLET, hitCount: 2 });
    // The car is set moving for 3 frames and ends where it began, even though there is no bullet
    // to hit.
    expect(flightOf(car)).toEqual({ frames: 3, way: [0, 0, 0] });
  },

  onScriptShockOther(battle, model) {
    const walking = { layer: LAYER.MOUSE, shieldHpParaValue: 30 };
    const [first, second] = [4, 5].map((column) => mouse(battle, column, 1, walking));
    const steady = mouse(battle, 6, 1, { attribute: MODEL_ATTRIBUTE.CAR });
    // A car does not leave its row. The two others take one roll each: the odd 15883 leads to row
    // 2, the even 10620 to row 0.
    run(battle, model, 'onScriptShockOther', { modelType: ENEMY, decreaseShieldHP: 1 });
    // 15883, 10620
    expect([first, second, steady].map((one) => one!.row)).toEqual([2, 0, 1]);
    // The shock breaks the whole shield of 30, although decreaseShieldHP is only 1.
    expect([first, second].map((one) => ({ way: flightOf(one!).way, shieldHp: one!.battleData.shieldHp }))).toEqual([
      { way: [0, 70, 0], shieldHp: 0 },
      { way: [0, -70, 0], shieldHp: 0 },
    ]);
  },

  onScriptAttackBuff(battle, model) {
    model.battleCardData = cardData({ baseCardId: 0xf00 });
    const [other, kin, copy] = [4, 5, 6].map((column) => mouse(battle, column, 1));
    // kin shares the card's base id, and copy has a modelID with the same number. Either is enough
    // to be left out of the buff.
    kin!.battleCardData = cardData({ baseCardId: 0xf00 });
    copy!.modelData = { ...copy!.modelData, modelID: '0x00000f00' };
    run(battle, model, 'onScriptAttackBuff', { targetType: ENEMY, attackExPercent: 50, attackExTime: 2 });
    const attacks = () => [other, kin, copy].map((one) => one!.battleData.attack1);
    battle.runFrames(1);
    // 50 percent on top of 10 makes 15. The buff is still there after the first of its two frames
    // and ends with the second.
    expect(attacks()).toEqual([15, 10, 10]);
    battle.runFrames(1);
    expect(attacks()).toEqual([10, 10, 10]);
  },

  onScriptMagmaAttack(battle, food) {
    const magma = mouse(battle, 3, 1, seer());
    const [walker, player] = [mouse(battle, 4, 1), card(battle, 5, 1, { modelType: EQUIP })];
    // This camp is neither of the two usual ones here, and the walker gains speed from the magma
    // instead of losing hp.
    walker.modelCamp = 97;
    const burn = () => run(battle, magma, 'onScriptMagmaAttack');
    // Only the nearest one is hurt, which is the food.
    expect(burn()).toBe(false);
    expect({ foodHp: food.battleData.hp, playerHp: player.battleData.hp }).toEqual({ foodHp: 90, playerHp: 100 });
    // Hidden models are passed over, so the magma now reaches the player behind the food.
    food.battleData.hideTime = 9;
    // Less than one blow of 10, so this burn would kill the player.
    player.battleData.hp = 5;
    const bullet = card(battle, 4, 1, { modelType: BULLET });
    burn();
    expect({
      mouseSpeedPercent: walker.battleData.increaseSpeedPer,
      bulletDieTime: bullet.battleData.dieTime,
      isBulletDead: bullet.isDie(),
    }).toEqual({ mouseSpeedPercent: 100, bulletDieTime: 0, isBulletDead: true });
    // An avatar does not die: it is stunned for 450 frames, gets its full hp back and is coloured
    // as dead.
    expect({ color: player.colorStatus, hp: player.battleData.hp, vertigoTime: player.battleData.vertigoTime }).toEqual(
      { color: COLOR_STATUS.DEAD, hp: 100, vertigoTime: 450 },
    );
    expect(magma.arrRandAttrIdList).toEqual([CARD_RAND_ATTR.DEFLAGRATION]);

    // Two more hidden avatars stand in other cells, so the candy has to pick by its own column and
    // row.
    const elsewhere = [card(battle, 5, 2, { modelType: EQUIP }), card(battle, 4, 1, { modelType: EQUIP })];
    for (const { battleData } of elsewhere) battleData.hideTime = 9;
    const candy = card(battle, 5, 1, { modelID: MODEL_ID.MODEL_FOOD_COTTON_CANDY });
    expect(burn()).toBe(true);
    expect(candy.battleData.hp).toBe(90);
    // The candy is burnt in the player's place and at the same time ends both his hiding and his
    // stun.
    expect([player.battleData.hideTime, player.battleData.vertigoTime]).toEqual([0, 0]);
  },
});

describe('an attack', () => {
  // Sets up one attacker and one mouse right in front of it. The set callback changes the mouse
  // before the first blow, and strike can be called repeatedly with parameters that override the
  // defaults.
  const attack = (attacker: Partial<ModelData>, target: Partial<ModelData>, set?: (target: EntityModel) => void) => {
    const battle = new PlainBattle();
    const model = card(battle, 3, 1, seer(attacker));
    const other = mouse(battle, 4, 1, { ...sturdy, ...target });
    set?.(other);
    const strike = (params = {}) =>
      run(battle, model, 'onScriptAttackOther', { attackCount: 1, targetType: ENEMY, ...params });
    return { battle, model, other, strike };
  };

  it.each([
    [{ percent: 50, decreaseHp: 10 }, 200, 0, 120],
    [{ percent: 50, decreaseHp: 10, decreaseAttackType: 1 }, 0, 200, 110],
    [{ percent: 50, decreaseHp: 10, decreaseAttackType: 2 }, 100, 50, 170],
    [{ percent: 60, decreaseHp: 10, decreaseAttackType: 3 }, 100, 20, 80],
    [{ percent: 100, decreaseHp: 10, decreaseAttackType: 3 }, 100, 0, 120],
    [{ percent: -100 }, 100, 0, 200],
    [{ decreaseHp: 10, decreaseAttackType: 4 }, 100, 100, 10],
  ])('by %o with %i and %i takes %i', (params, attack1, attack2, damage) => {
    // By default percent is taken off attack1: 200 less half and twice 10 make 120, and -100
    // doubles the attack. Type 1 uses attack2 and adds decreaseHp once, 100 and 10. Type 2 adds
    // both attacks, 100 and 50 and 20. Type 3 deals percent as a share, 60 and 20. Type 4 deals
    // decreaseHp alone.
    const { model, other, strike } = attack({}, {});
    Object.assign(model.battleData, { attack1, attack2 });
    strike(params);
    expect(other.battleData.hp).toBe(1000 - damage);
  });

  // The shield only works while the current action has isUseShield, so the mouse needs an action
  // that sets it.
  const shielded = { shieldHpParaValue: 30, arrActionList: [action(0, { isUseShield: 1 })] };
  it.each([
    ['meets the shield first', {}, {}, [1000, 20]],
    ['goes past it if the script says so', {}, { ignoreShield: 1 }, [990, 30]],
    ['goes past it if the attacker does', { ignoreShield: 1 }, {}, [990, 30]],
    ['meets it if the script insists', { ignoreShield: 1 }, { ignoreShield: 2 }, [1000, 20]],
    ['pierces both', { attackType: ATTACK_TYPE.STICK }, {}, [990, 20]],
  ])('%s', (_, attacker, params, left) => {
    const { other, strike } = attack(attacker, shielded);
    strike(params);
    // The script's value 2 overrules the attacker's ignoreShield of 1. A stick takes 10 from both
    // the hp and the shield.
    expect([other.battleData.hp, other.battleData.shieldHp]).toEqual(left);
  });

  it.each([
    ['spares the gods but counts them', { arrActionList: [action(0, { isGodStatus: 1 })] }, {}, [1000, 1, 0]],
    ['does not hurt the holy', {}, { holyTime: 3 }, [1000, 0, 5]],
    ['ends the poison', {}, { poisonTime: 5 }, [990, 1, 0]],
    ['does not end the poison of bosses', { layer: LAYER.BOSS }, { poisonTime: 5 }, [990, 1, 5]],
  ])('%s', (_, target, state, expected) => {
    const { other, strike } = attack({}, target, ({ battleData }) =>
      Object.assign(battleData, { poisonTime: 5, ...state }),
    );
    // The god case starts without poison, so its expected 0 says nothing about whether a blow
    // would have ended it.
    if ('arrActionList' in target) other.battleData.poisonTime = 0;
    strike();
    const { hp, beAttackedCount, poisonTime } = other.battleData;
    // A god counts the blow and keeps its hp, while the holy one does not even count it and keeps
    // its poison as well.
    expect([hp, beAttackedCount, poisonTime]).toEqual(expected);
  });

  it('frees the stunned whom it kills, and takes what bounces back', () => {
    const { model, other, strike } = attack({}, { hpParaValue: 20 }, ({ battleData }) => {
      Object.assign(battleData, { vertigoTime: 9, bounceAttackValue: 30 });
    });
    // The first blow leaves 10 of 20 hp. The mouse lives, stays stunned and hits back for 30.
    strike();
    expect({ attackerHp: model.battleData.hp, targetVertigoTime: other.battleData.vertigoTime }).toEqual({
      attackerHp: 70,
      targetVertigoTime: 9,
    });
    strike();
    // The second blow kills and ends the stun. Nothing bounces any more, so the attacker stays at
    // 70.
    expect({ attackerHp: model.battleData.hp, targetVertigoTime: other.battleData.vertigoTime }).toEqual({
      attackerHp: 70,
      targetVertigoTime: 0,
    });
  });

  it('goes past who has no hits left', () => {
    const { battle, other, strike } = attack({}, {});
    const next = mouse(battle, 5, 1, sturdy);
    // Such a mouse is passed without using up the single attack, which the next one then receives.
    other.battleData.hitCount = 0;
    strike();
    expect(hpOf([other, next])).toEqual([1000, 990]);
  });

  it('leaves mouse bread alone when it blasts, and counts the others', () => {
    // The bread stands nearest, but a bomb passes it without spending its count and hits the mouse
    // behind.
    const { battle, other, strike } = attack(
      { attackType: ATTACK_TYPE.BOMB },
      { attribute: MODEL_ATTRIBUTE.MOUSE_BREAD },
    );
    const next = mouse(battle, 5, 1, sturdy);
    strike();
    expect([other, next].map(({ battleData: { hp, beBoomCount } }) => ({ hp, beBoomCount }))).toEqual([
      { hp: 1000, beBoomCount: 0 },
      { hp: 990, beBoomCount: 1 },
    ]);
  });

  it('hands who was charred to the fire gem', () => {
    // Called only to register the kind, which must exist before the charred mouse can be made.
    modelData({ modelID: MODEL_ID.MODEL_MOUSE_BOOM_DIE });
    const { battle, other, strike } = attack({ attackType: ATTACK_TYPE.BOMB }, { hpParaValue: 10 });
    const charred: unknown[] = [];
    // Replaces the gem's bookkeeping with a list, which shows that the dead mouse itself is handed
    // over.
    battle.updateBattleTransGemSkill = (...args: unknown[]) => charred.push(...args);
    strike();
    expect(charred).toEqual([other]);
  });

  it('freezes all up to the first boss', () => {
    modelData({ modelID: MODEL_ID.MODEL_ICE, modelType: MODEL_TYPE.SPECIAL });
    const { battle, other, strike } = attack({ attackType: ATTACK_TYPE.ICE_VERTIGO }, {});
    const [boss, last] = [mouse(battle, 5, 1, { ...sturdy, layer: LAYER.BOSS }), mouse(battle, 6, 1, sturdy)];
    other.battleCardData = cardData();
    // The boss is marked as one in its card data as well as by its layer.
    boss.battleCardData = cardData({ battleCardType: 2 });
    strike({ attackCount: 9 });
    // The boss is still hurt, but the attack ends with it, so the last mouse keeps its hp despite
    // a count of 9.
    expect(hpOf([other, boss, last])).toEqual([990, 990, 1000]);
    expect({
      iceTime: other.battleData.iceTime,
      vertigoTime: other.battleData.vertigoTime,
      bossIceTime: boss.battleData.iceTime,
    }).toEqual({ iceTime: 60, vertigoTime: 60, bossIceTime: 0 });
    // One block of ice, in the cell of the mouse that froze; the boss gets none.
    expect(made(battle).map(cellOf)).toEqual([[4, 1]]);
  });

  it('of a boss knocks avatars out', () => {
    const { battle, strike } = attack({ attackType: ATTACK_TYPE.BOSS_ATTACK }, {});
    const player = mouse(battle, 4, 1, { modelType: EQUIP, hpParaValue: 5 });
    // The weapon is a model of its own and has to be stunned along with its owner, or it would go
    // on fighting.
    player.supperWeaponEntityModel = card(battle, 0, 0);
    // Avatars are found under the target type CARD although their own type is EQUIP.
    strike({ targetType: CARD });
    const { hp, hideTime, vertigoTime } = player.battleData;
    expect({ hp, hideTime, vertigoTime }).toEqual({ hp: 5, hideTime: 9999999, vertigoTime: 450 });
    expect(player.supperWeaponEntityModel.battleData.vertigoTime).toBe(450);
  });
});

it.each([
  ['to the only open side, without a roll', 0, 1, { attribute: 0 }, 1],
  ['aside, where water closes both', 1, 1, { attribute: 0 }, 0],
  ['into the water, if they swim', 1, 0, { attribute: MODEL_ATTRIBUTE.WATER }, 1],
])('a shock knocks mice %s', (_, above, below, data, step) => {
  const battle = new PlainBattle();
  // Sets the rows on either side of row 1, where 0 is open and 1 is closed to mice that cannot
  // swim.
  Object.assign(battle.grid.arrMapGridStatusList[9]!, { 2: above, 0: below });
  const model = card(battle, 3, 1, seer());
  const target = mouse(battle, 4, 1, data);
  run(battle, model, 'onScriptShockOther', { modelType: ENEMY });
  // With one way or none there is nothing to choose, so the shared dice must stay where they are.
  expect({ row: target.row, rolls: battle.random.battleIndex }).toEqual({ row: 1 + step, rolls: 0 });
  // If both rows are closed, the mouse keeps its row and slides 20 pixels back instead.
  expect(flightOf(target).way).toEqual(step ? [0, 70, 0] : [20, 0, 0]);
});

// Bullets

const shots = (battle: PlainBattle) => made(battle).map((bullet) => placeOf(bullet));
/**
 * Each pair holds a bullet's vertigoTime and missTime, the two timers that hold back later bullets
 * of a salvo.
 */
const delays = (battle: PlainBattle) =>
  made(battle).map(({ battleData }) => [battleData.vertigoTime, battleData.missTime]);

/** A kind of bullet with an attack of 10 that can walk. */
const bulletKind = (data: Partial<ModelData> = {}) => modelData(seer({ modelType: BULLET, ...data })).modelID;

/**
 * Each is the last digit of the roll less 5: 15883 ends in 3 and gives -2.
 */
const jitters = [-2, -5, -5, -1]; // 15883, 10620, 19820, 9494

testAll<typeof bulletEffects>('bullets', {
  onScriptCreateBullet(battle, model) {
    const params = { modelID: bulletKind(), offsetX: 20, offsetY: 3, offsetZ: 50, actionID: 1 };
    Object.assign(model.battleData, { bulletCount: 2, attack1: 30, attack2: 7 });
    // Set on the shooter to see whether its bullets take it over.
    model.battleState.isSeedHide = true;
    run(battle, model, 'onScriptCreateBullet', params);
    // x is -13 and 20, y is -138 and 3, and each bullet rolls for its own height.
    expect(shots(battle)).toEqual([
      [7, -135, 50 + jitters[0]!],
      [7, -135, 50 + jitters[1]!],
    ]);
    expect(delays(battle)).toEqual([
      [0, 0],
      [1, 1],
    ]);
    const [first] = made(battle);
    // The kind's attack of 10 is added to the shooter's 30, while attack2 is handed on as it is.
    expect({
      attack1: first!.battleData.attack1,
      attack2: first!.battleData.attack2,
      isSeedHide: first!.battleState.isSeedHide,
    }).toEqual({ attack1: 40, attack2: 7, isSeedHide: true });
    expect({
      actionID: first!.actionData?.actionID,
      cell: cellOf(first!),
      speedX: first!.battleMoveState.currentSpeed.x,
    }).toEqual({ actionID: 1, cell: [3, 1], speedX: 1 });

    // Empties the list of new models in place, so the next shots are read from index 0 again.
    made(battle).length = 0;
    model.changeFace();
    run(battle, model, 'onScriptCreateBullet', { ...params, rotationType: 1, missTime: 1 });
    // Turned round, the bullet starts on the other side, at -13 less 20. With missTime 1 the
    // second one waits without being out of play.
    expect({ firstX: shots(battle)[0]![0], secondDelay: delays(battle)[1] }).toEqual({
      firstX: -33,
      secondDelay: [1, 0],
    });
    // A quarter turn, mirrored because the shooter looks left.
    const { currentRotation, battleMoveState } = made(battle)[0]!;
    expect({ currentRotation, speed: battleMoveState.currentSpeed }).toMatchObject({
      currentRotation: 3,
      speed: { x: -0, y: -1 },
    });
  },

  onScriptCreateBullet3Row(battle) {
    // On the lowest row there is no neighbour below, so only two of the three rows get a bullet.
    const model = card(battle, 3, 0, seer());
    run(battle, model, 'onScriptCreateBullet3Row', { modelID: bulletKind(), offsetX: 10, offsetZ: 50, offsetRow: 1 });
    // x by 15883 and 19820, height by 10620 and 9494
    expect(shots(battle)).toEqual([
      [-13 + 10 + 3, -208, 45],
      [-13 + 10 + 4, -208, 49],
    ]);
    // While they fly to their rows the bullets have column -1, but they already carry the row they
    // are bound for.
    expect({ cells: made(battle).map(cellOf), delays: delays(battle) }).toEqual({
      cells: [
        [-1, 0],
        [-1, 1],
      ],
      delays: [
        [0, 0],
        [1, 1],
      ],
    });
    // Both leave from the shooter's own row. The flight spreads them, 70 pixels for one row.
    expect(made(battle).map((bullet) => flightOf(bullet))).toEqual([
      { frames: 5, way: [20, 0, 0] },
      { frames: 5, way: [20, 70, 0] },
    ]);
  },

  onScriptCreateBulletU(battle, model) {
    model.battleData.fullHp = 4001;
    const landsAt = (distanceType: number) => {
      made(battle).length = 0;
      const params = { modelID: bulletKind(), distanceType, offsetX: 10, offsetZ: 50, moveTargetZ: 5 };
      run(battle, model, 'onScriptCreateBulletU', params);
      const [bullet] = made(battle);
      // The bullet gets a quarter of the shooter's fullHp, rounded down: 4001 gives 1000.
      expect({ place: placeOf(bullet!), fullHp: bullet!.battleData.fullHp }).toEqual({
        place: [model.isChangeFace() ? -23 : -3, -138, 50],
        fullHp: 1000,
      });
      const { frames, way } = flightOf(bullet!);
      expect({ frames, posZ: bullet!.posZ }).toEqual({ frames: 16, posZ: 5 });
      // Start and way together give the landing point, with 10 pixels of offset to the side the
      // shooter faces.
      return way[0]! + (model.isChangeFace() ? -23 : -3);
    };
    // Without a target type 0 flies to the right edge at 442. Type 3 lands two columns from the
    // left edge: -258 and 140.
    expect([landsAt(0), landsAt(3)]).toEqual([442, -118]);
    const bread = { attribute: MODEL_ATTRIBUTE.MOUSE_BREAD };
    for (const column of [4, 6]) mouse(battle, column, 1, bread);
    // Now type 0 takes the nearest target, on column 4, and -1 the farthest, on column 6.
    expect([landsAt(0), landsAt(-1)]).toEqual([57, 197]);
    const walker = mouse(battle, 5, 1, seer());
    walker.runAction(1);
    // The shot leads a walking mouse: column 5 is at 127, and in 16 frames of flight it gets 16
    // pixels further.
    expect(landsAt(-1)).toBe(127 + 16);
    model.changeFace();
    // Turned round, type 3 counts from the other edge: 442 less two columns is 302.
    expect(landsAt(3)).toBe(-258 + 70 * 8);
  },

  onScriptCreateBulletU2(battle, model) {
    Object.assign(model, { posZ: 20 });
    model.battleData.attack2 = 55;
    const params = { modelID: bulletKind(), offsetX: 10, offsetZ: 50, startColumnZ: 5 };
    const shoot = () => {
      run(battle, model, 'onScriptCreateBulletU2', params);
      const [bullet] = made(battle);
      return { attack: bullet!.battleData.attack1, ...flightOf(bullet!) };
    };
    // This shot uses attack2 for its strength, 55 and 10. It flies from -3 to the edge at 442 and
    // sinks from 50 to 5.
    expect(shoot()).toEqual({ attack: 65, frames: 16, way: [445, 0, -45] });
    mouse(battle, 5, 1, { attribute: MODEL_ATTRIBUTE.MOUSE_BREAD });
    // With a target on column 5, at 127, the way shortens to 130 in the same number of frames.
    expect(shoot()).toEqual({ attack: 65, frames: 16, way: [130, 0, -45] });
  },

  onScriptCreateBulletURow(battle, model) {
    const params = { modelID: bulletKind(), offsetX: 10, offsetZ: 50, startColumnZ: 5 };
    const columns = () => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateBulletURow', params);
      // The bullets leave together, so their delays must not differ.
      expect(new Set(delays(battle).flat()).size).toBeLessThan(2);
      return made(battle).map((bullet) => {
        // The call plays the flight to its end, and only then does position tell the landing
        // column.
        flightOf(bullet);
        expect(bullet.posZ).toBe(5);
        return (bullet.position.x + 223) / 70;
      });
    };
    // There is one bullet for each column ahead of the shooter, so from the last column there is
    // none.
    expect(columns()).toEqual([4, 5, 6, 7, 8, 9]);
    model.column = 9;
    expect(columns()).toEqual([]);
    model.column = 3;
    model.changeFace();
    expect(columns()).toEqual([2, 1, 0]);
  },

  onScriptCreateBulletByAction(battle, model) {
    const params = { modelID: bulletKind(), offsetX: 140, offsetY: 70, offsetZ: 50, offsetColumn: 2, actionID: 2 };
    model.battleData.bulletCount = 2;
    run(battle, model, 'onScriptCreateBulletByAction', { ...params, addChild: 1 });
    // Both bullets share one roll for the height, unlike those of onScriptCreateBullet.
    expect(shots(battle)).toEqual(Array(2).fill([127, -68, 50 + jitters[0]!]));
    const begun = made(battle).map((bullet) => ({
      jump: bullet.moveTargetX,
      cell: cellOf(bullet),
      actionID: bullet.actionData?.actionID,
    }));
    // The jump grows with each bullet: two columns of 70 for the first, four for the second.
    expect(begun).toEqual([140, 280].map((jump) => ({ jump, cell: [5, 2], actionID: 2 })));
    // addChild links the bullets to the shooter in the order in which they were made.
    expect([...model.distChildEntityModels.values()]).toEqual(made(battle));
    made(battle).length = 0;
    // At y -228 the start is off the grid, and no bullet is made unless checkGrid is 0.
    run(battle, model, 'onScriptCreateBulletByAction', { ...params, offsetY: -90 });
    expect(made(battle)).toEqual([]);
    run(battle, model, 'onScriptCreateBulletByAction', { ...params, offsetY: -90, checkGrid: 0 });
    expect(made(battle)).toHaveLength(2);
    run(battle, model, 'onScriptCreateBulletByAction', { ...params, offsetColumn: 0 });
    expect(made(battle).at(-1)!.moveTargetX).toBe(0);
  },

  onScriptMoreBullet(battle, model) {
    // These come on top of the first bullet, which makes three.
    model.battleData.addBulletCount = 2;
    const params = { modelID: bulletKind(), offsetX: 20, offsetZ: 50, delayTime: 4, randMove: 1 };
    run(battle, model, 'onScriptMoreBullet', params);
    expect(shots(battle)).toEqual(Array(3).fill([7, -138, 50 + jitters[0]!]));
    // Each further bullet waits one frame more and stays out of play for another delayTime: 0, 4
    // and 8.
    expect(delays(battle)).toEqual([
      [0, 0],
      [1, 4],
      [2, 8],
    ]);
    // The drifts sum up to nothing: 10620 and 19820 begin them.
    expect({ rolls: battle.random.battleIndex, drift: made(battle)[0]!.battleMoveState.accelerateSpeed }).toEqual({
      rolls: 7,
      drift: { x: -3, y: -1, z: 0 },
    });
    made(battle).length = 0;
    run(battle, model, 'onScriptMoreBullet', { ...params, offsetX: 9000 });
    // The rolls are spent even though the bullets start off the field and are not made: seven more
    // give 14.
    expect({ bullets: made(battle), rolls: battle.random.battleIndex }).toEqual({ bullets: [], rolls: 14 });
  },

  onScriptCreateBulletCollision(battle, model) {
    const params = { modelID: bulletKind(), offsetX: 10, offsetY: 20, actionID: 1, modelType: ENEMY, attribute: 21 };
    mouse(battle, 4, 1);
    // The talent has a chance of 0, so it adds no bullet, but its roll shows up in the count.
    model.battleCardData = cardData({}, { [CARD_RAND_ATTR.BULLET_DOUBLE]: [0, 0] });
    run(battle, model, 'onScriptCreateBulletCollision', params);
    // The mouse in sight lacks the wanted attribute, so nothing is shot and the talent is not even
    // tried.
    expect({ bullets: made(battle), rolls: battle.random.battleIndex }).toEqual({ bullets: [], rolls: 0 });
    mouse(battle, 5, 1, { attribute: MODEL_ATTRIBUTE.SMALL_MOUSE });
    run(battle, model, 'onScriptCreateBulletCollision', params);
    // The bullet appears at the mouse and not at the shooter: 127 and 10, -138 and 20.
    expect({ places: shots(battle), rolls: battle.random.battleIndex }).toEqual({ places: [[137, -118, 0]], rolls: 1 });
  },

  onScriptCreateEightBullet(battle, model) {
    const turns = (direction: number, bulletCount = 1) => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateEightBullet', { modelID: bulletKind(), direction, bulletCount, actionID: -1 });
      return made(battle).map(({ currentRotation }) => currentRotation);
    };
    expect(turns(4)).toEqual([0, 1, 2, 3]);
    // Six directions with two bullets each make twelve.
    expect(turns(6, 2)).toHaveLength(12);
    expect(turns(8)).toEqual([0, 1, 2, 3, 4, 5, 6, 7]);
    // Only known sets of directions shoot, and five is none of them.
    expect(turns(5)).toEqual([]);
    model.changeFace();
    // Facing left, the turns run the other way round, so the same eight directions are covered in
    // mirrored order.
    expect(turns(8)).toEqual([0, 7, 6, 5, 4, 3, 2, 1]);
    // Until now no talent was there to be tried, so nothing has been rolled.
    expect({ rolls: battle.random.battleIndex, place: shots(battle)[0] }).toEqual({ rolls: 0, place: [-13, -138, 0] });
    model.battleCardData = cardData({}, { [CARD_RAND_ATTR.BULLET_DOUBLE]: [100, 20] });
    // A certain doubling gives each of the eight directions a second bullet.
    expect(turns(8)).toHaveLength(16);
  },
});

it('bullets with a burning form leave in it while the fire item burns', () => {
  const battle = new PlainBattle();
  const model = card(battle, 3, 1, seer());
  const burning = bulletKind({ attackType: ATTACK_TYPE.FIRE });
  // The plain kind names its burning form in needModelID, and REPLACE_ID allows the exchange.
  const modelID = bulletKind({ attribute: MODEL_ATTRIBUTE.REPLACE_ID, needModelID: burning });
  Object.assign(battle, { upSmallBulletTime: 1, upSmallBulletRate: 200 });
  run(battle, model, 'onScriptCreateBullet', { modelID, actionID: 1 });
  const [bullet] = made(battle);
  // Shooter and bullet bring 10 each, and the rate of 200 percent doubles the 20 to 40.
  expect({ modelID: bullet!.modelData.modelID, attack: bullet!.battleData.attack1 }).toEqual({
    modelID: burning,
    attack: 40,
  });
});

it('a poisonous shot poisons its target', () => {
  const battle = new PlainBattle();
  const model = card(battle, 3, 1, seer());
  // The talent belongs to the shooter's card, so the bullet has to carry the poison on to its
  // target.
  model.battleCardData = cardData({}, { [CARD_RAND_ATTR.ATTACK_POISON]: [100, 0] });
  run(battle, model, 'onScriptCreateBullet', { modelID: bulletKind() });
  const target = mouse(battle, 4, 1, sturdy);
  // By now the bullet has moved on from the new models into the regular bullet list.
  const [bullet] = battle.lists.arrBulletModelList;
  run(battle, bullet!, 'onScriptAttackOther', { attackCount: 1, targetType: ENEMY });
  // The poison comes from the bullet's hit, which on its own would rather end a poison than start
  // one.
  expect(target.battleData.poisonTime).toBe(45);
});
