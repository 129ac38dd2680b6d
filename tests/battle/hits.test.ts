/*
 * Strikes mice, bullets and cards through setBeAttackStatus and checks what the blow leaves on the
 * target and, in some cases, on the attacker. The cases go through the hit helper, which returns
 * the target so that a check can follow in the same expression. Earlier state is written straight
 * into battleData, actionRunTime or hasSound, so no battle and no frame loop are needed. Where one
 * target is struck several times the order of the hits matters, because each expectation builds on
 * what the hit before it left. Expected objects are mostly partial: fields that they leave out are
 * not checked.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  GUN_SKILL,
  MODEL_ATTRIBUTE,
  MODEL_CAMP,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_ROTATION_TYPE,
  MODEL_TYPE,
} from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { action, cardData, modelData, mouseData, newModel, OURS } from './fixture';

/**
 * The default attacker is built anew for each call, so nothing carries over between hits unless a
 * test passes its own. The value is added to hp, not taken from it: with the default 30 a mouse of
 * 100 ends at 130. The last two arguments are limits for x, which matter to the pushing cases.
 */
const hit = (target: EntityModel, type: number, attacker = newModel(), value = 30) => {
  target.setBeAttackStatus(type, attacker, value, 1, -258, 930);
  return target;
};

describe('mice', () => {
  beforeAll(() => {
    // Called only for its effect, as the result is dropped: the BOMB and IN_WATER rows expect a
    // dead mouse to switch to these two models.
    for (const modelID of [MODEL_ID.MODEL_MOUSE_BOOM_DIE, MODEL_ID.MODEL_MOUSE_WATER_DIE]) mouseData({ modelID });
  });

  const dead = { hp: 0 };
  const shielded = { shieldHp: 10 };
  const { MACHINE, MOUSE_BREAD, DEFENSE_AIR } = MODEL_ATTRIBUTE;

  // Columns are the attack type, the mouse's own data, the state written before the hit, and the
  // part of the model expected after it. Some rows come in pairs that differ in one condition:
  // VERTIGO stuns for 45 frames but not with DEFENSE_AIR, and SQUASH sets dieTime to 1 only at hp
  // 0. In the FIRE row the ice goes from 30 to 0, while the slowness falls from 30 to just the 9
  // that the poison still has to run. MOUSE_BREAD keeps its own model where BOMB swaps it.
  it.each([
    ['ICE1', {}, {}, { battleData: { iceTime: 60, speedSlowTime: 60, flickerTime: 2 } }],
    ['ICE_VERTICAL', {}, shielded, { battleData: { iceTime: 0 }, effectMusicID: '4101' }],
    ['POISON', {}, {}, { battleData: { poisonTime: 45 } }],
    ['ICE2', {}, {}, { battleData: { poisonTime: 60, iceTime: 0 } }],
    ['VERTIGO', {}, {}, { battleData: { vertigoTime: 45 } }],
    ['VERTIGO', { attribute: DEFENSE_AIR }, {}, { battleData: { vertigoTime: 0 } }],
    ['SQUASH', {}, dead, { battleData: { dieTime: 1 }, effectMusicID: '3009' }],
    ['SQUASH', {}, {}, { battleData: { dieTime: -1 } }],
    ['BOMB_MACHINE', { attribute: MACHINE }, {}, { battleData: { vertigoTime: 45, hp: 100 } }],
    ['BOMB_MACHINE', {}, {}, { battleData: { vertigoTime: 0, hp: 130, hitCount: 2 } }],
    ['BOMB', {}, dead, { modelData: { modelID: MODEL_ID.MODEL_MOUSE_BOOM_DIE } }],
    ['STAR_BOMB', { attribute: MOUSE_BREAD, modelID: '0x0000eeee' }, dead, { modelData: { modelID: '0x0000eeee' } }],
    ['IN_WATER', {}, dead, { modelData: { modelID: MODEL_ID.MODEL_MOUSE_WATER_DIE } }],
    ['FIRE', {}, { iceTime: 30, poisonTime: 9, speedSlowTime: 30 }, { battleData: { iceTime: 0, speedSlowTime: 9 } }],
    ['BOUNCE', {}, {}, { battleState: { isChangeFace: true } }],
    ['ICE_VERTIGO', {}, {}, { battleData: { iceTime: 0, vertigoTime: 0 } }],
  ] as [keyof typeof ATTACK_TYPE, Partial<ModelData>, object, object][])('%s on %j %j', (type, data, before, after) => {
    // The action allows a shield in all rows, so whether one protects the mouse depends on
    // shieldHp alone, which only the ICE_VERTICAL row sets.
    const mouse = newModel(mouseData({ arrActionList: [action(0, { isUseShield: 1 })], ...data }));
    Object.assign(mouse.battleData, before);
    const attacker = newModel(modelData({ attribute: MODEL_ATTRIBUTE.ATTACK_AIR }));
    expect(hit(mouse, ATTACK_TYPE[type], attacker)).toMatchObject(after);
  });

  it('are iced behind their shield by who ignores it', () => {
    // Same shield of 10 as in the ICE_VERTICAL row above, where iceTime stays 0. Here ignoreShield
    // on the attacker lets the full 60 through.
    const mouse = newModel(mouseData({ arrActionList: [action(0, { isUseShield: 1 })] }));
    mouse.battleData.shieldHp = 10;
    expect(hit(mouse, ATTACK_TYPE.ICE1, newModel(modelData({ ignoreShield: 1 }))).battleData.iceTime).toBe(60);
  });

  // The distance is the attacker's defaultAttack2, here 50, and the sign comes from the way the
  // mouse faces. 800 gives 850 and 100 gives 50. At the low end -240 - 50 = -290 is held at the
  // limit of -258. At the high end 900 + 50 = 950 passes 930, and the mouse lands on 1000, neither
  // on 950 nor on the limit.
  it.each([
    ['forward', false, 800, 850],
    ['past the end', false, 900, 1000],
    ['back', true, 100, 50],
    ['against the players', true, -240, -258],
  ])('are pushed %s', (_, isChangeFace, from, to) => {
    const mouse = newModel(mouseData());
    mouse.position = { x: from, y: 0 };
    mouse.setChangeFace(isChangeFace);
    const attacker = newModel(modelData(), cardData({ defaultAttack2: 50 }));
    expect(hit(mouse, ATTACK_TYPE.HIT_BACK, attacker).position.x).toBe(to);
  });

  it('have no statuses as bosses, and cats do not hurt them', () => {
    // A function, not a constant, so that the second hit meets a fresh boss with hp 100 and the
    // two checks stay independent.
    const boss = () => newModel(mouseData({ layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS }));
    const cat = newModel(modelData({ modelID: GUN_SKILL.CAT }));
    expect(hit(boss(), ATTACK_TYPE.ICE1).battleData).toMatchObject({ iceTime: 0, hp: 100, flickerTime: 2 });
    expect(hit(boss(), ATTACK_TYPE.NONE, cat).battleData).toMatchObject({ hp: 130, hitCount: 2 });
    // A mouse counts as a boss by its layer or, as here, by the battleCardType of its card; either
    // way ice does not hold it.
    const fighter = newModel(mouseData(), cardData({ battleCardType: BATTLE_CARD_TYPE.BOSS }));
    expect(hit(fighter, ATTACK_TYPE.ICE1).battleData.iceTime).toBe(0);
  });

  it('lose a tyre to spikes, which break as well', () => {
    const car = newModel(
      mouseData({ layer: MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_SPECIAL, attribute: MODEL_ATTRIBUTE.CAR }),
    );
    // Kept in a variable because the hit works both ways: hitCount drops to 0 on the attacker as
    // well as on the car. The car's flickerTime stays 0, unlike the 2 that an ordinary hit leaves.
    const spikes = newModel();
    hit(car, ATTACK_TYPE.LURKER, spikes);
    expect({
      carHitsLeft: car.battleData.hitCount,
      spikeHitsLeft: spikes.battleData.hitCount,
      carFlickerTime: car.battleData.flickerTime,
    }).toEqual({ carHitsLeft: 0, spikeHitsLeft: 0, carFlickerTime: 0 });
  });
});

describe('bullets', () => {
  const bulletData = (data: Partial<ModelData>) =>
    modelData({ modelType: MODEL_TYPE.BULLET, layer: MODEL_LAYER_TYPE.LAYER_GLOBAL_BULLET, ...data });

  it('burn once in six frames of their action', () => {
    // The two actions name each other, so every burn that counts flips the bullet between action 0
    // and action 2. Had the second hit counted too, the bullet would already be back in action 0
    // with an attack of 20.
    const arrActionList = [action(0, { replaceID: 2 }), action(2, { replaceID: 0 })];
    const bullet = newModel(bulletData({ attribute: MODEL_ATTRIBUTE.REPLACE_ID, arrActionList }));
    hit(bullet, ATTACK_TYPE.FIRE, newModel(), 150);
    hit(bullet, ATTACK_TYPE.FIRE, newModel(), 150);
    expect(bullet).toMatchObject({ actionData: { actionID: 2 }, battleData: { attack1: 15 } });
    // Moves the action clock by hand to the first frame at which fire works again. The gain is
    // taken from the base attack of 10, not from the current one: 10, 15, 20, where 15 × 1.5 would
    // give 22.5.
    bullet.actionRunTime = 6;
    hit(bullet, ATTACK_TYPE.FIRE, newModel(), 150);
    expect(bullet).toMatchObject({ actionData: { actionID: 0 }, battleData: { attack1: 20 } });
  });

  it('become the burning kind that they name, if it is loaded', () => {
    const burning = bulletData({ attackType: ATTACK_TYPE.FIRE });
    // A value of 200 doubles the attack from 10 to 20. With an id that no table holds, the bullet
    // stays what it was, attack included.
    const ignite = (needModelID: string) =>
      hit(
        newModel(bulletData({ attribute: MODEL_ATTRIBUTE.REPLACE_ID, needModelID })),
        ATTACK_TYPE.FIRE,
        newModel(),
        200,
      );
    expect(ignite(burning.modelID)).toMatchObject({ modelData: burning, battleData: { attack1: 20, attackType: 1 } });
    expect(ignite('0x0badbad0').battleData).toMatchObject({ attack1: 10, attackType: 0 });
  });

  it('bounce off at an angle, then back', () => {
    const bullet = newModel(
      bulletData({ attribute: MODEL_ATTRIBUTE.SMALL_BULLET, attackType: ATTACK_TYPE.VERTICAL_ROTATION }),
    );
    bullet.onRotation(MODEL_ROTATION_TYPE.ROTATE_90);
    hit(bullet, ATTACK_TYPE.BOUNCE);
    expect(bullet).toMatchObject({ currentRotation: 4, battleState: { rotationCount: 1, isChangeFace: false } });
    // The second bounce needs the later frame as well. It reverses the bullet instead of turning
    // it further: rotationCount stays at 1 and only isChangeFace flips.
    bullet.actionRunTime = 6;
    hit(bullet, ATTACK_TYPE.BOUNCE);
    expect(bullet).toMatchObject({ currentRotation: 4, battleState: { rotationCount: 1, isChangeFace: true } });
  });
});

describe('cards', () => {
  it('make the attacker sound once a frame, whatever the screen does with the sound', () => {
    const [card, mouse] = [newModel(), newModel(mouseData())];
    hit(card, ATTACK_TYPE.NONE, mouse);
    expect({ sound: mouse.effectMusicID, rolls: card.random.battleIndex }).toEqual({ sound: '2117', rolls: 1 });
    // Imitates a screen that has taken the sound. The gate is hasSound, not an empty
    // effectMusicID, so the battle's random index stays at 1; otherwise the number of rolls would
    // depend on what the display does.
    mouse.effectMusicID = '';
    hit(card, ATTACK_TYPE.NONE, mouse);
    expect(card.random.battleIndex).toBe(1);
    mouse.hasSound = false;
    hit(card, ATTACK_TYPE.NONE, mouse);
    expect({ sound: mouse.effectMusicID, rolls: card.random.battleIndex }).toEqual({ sound: '2118', rolls: 2 });
  });

  it('are stunned by ice unless they refuse it', () => {
    expect(hit(newModel(), ATTACK_TYPE.ICE_VERTIGO).battleData).toMatchObject({ iceTime: 60, vertigoTime: 60 });
    // The first number of such a pair is the chance in percent, so 100 makes the refusal certain
    // and the test needs no prepared roll.
    const believer = newModel(modelData(), cardData({}, { 4: [100, 0] }));
    expect(hit(believer, ATTACK_TYPE.ICE_VERTIGO).battleData).toMatchObject({ iceTime: 0, vertigoTime: 0 });
  });

  it('that are towers heal by their own side and fall to the other', () => {
    const tower = newModel(modelData({ attribute: MODEL_ATTRIBUTE.PVP_TOWER }));
    const [ours, theirs] = [newModel(mouseData()), newModel(mouseData())];
    // Only the camp tells the two attackers apart. The friendly one is used up in healing the
    // tower from 50 to 80; the hostile one survives its blow while the tower has hp left, and is
    // used up only when it takes the tower over at hp 0, which also refills it to 100.
    theirs.modelCamp = MODEL_CAMP.MATCH_ENEMY_CAMP;
    tower.battleData.hp = 50;
    hit(tower, ATTACK_TYPE.NONE, ours);
    expect({ towerHp: tower.battleData.hp, attackerDieTime: ours.battleData.dieTime }).toEqual({
      towerHp: 80,
      attackerDieTime: 1,
    });
    hit(tower, ATTACK_TYPE.NONE, theirs);
    expect({ towerCamp: tower.modelCamp, attackerDieTime: theirs.battleData.dieTime }).toEqual({
      towerCamp: OURS,
      attackerDieTime: -1,
    });
    tower.battleData.hp = 0;
    hit(tower, ATTACK_TYPE.NONE, theirs);
    expect({
      towerCamp: tower.modelCamp,
      towerHp: tower.battleData.hp,
      attackerDieTime: theirs.battleData.dieTime,
    }).toEqual({ towerCamp: MODEL_CAMP.MATCH_ENEMY_CAMP, towerHp: 100, attackerDieTime: 1 });
  });
});
