/** What a player has paid for, fused, found or won in the battles that he fights alone stays with him. */
import { describe, expect, test } from 'vitest';
import { FOOD_IDS, HIGHER_FORMS, THINGS } from '../../content/cast';
import { FIRST_CHAPTER } from '../../content/tables/battle/stages/stoveCity';
import { layouts } from '../../sandbox/logic/layouts';
import type { Player } from '../../sandbox/Player';
import { EventListener } from '../../src/core/EventListener';
import { cardServerData } from '../../src/data/cardServerData';
import { BATTLE_DROP_TYPE, BATTLE_STATE, EQUIP_ATTR_TYPE, GUN_SKILL, ROLE_BASE_ID } from '../../src/define';
import { BATTLE_EVENT } from '../../src/define/battle';
import { logIn } from '../../src/gallery/logIn';
import { logicClient } from '../../src/net/LogicClient';
import type { BattleGridData, CardData } from '../../src/protocols/records';
import { levelOf } from '../../src/scene/battle/rules/growth';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { loadModels } from '../../src/scene/battle/scenes/loadBattleMap';
import { enterBattle } from '../play/battle';
import type { Line } from '../play/Line';
import { openAs, type Session } from '../play/openAs';
import { playing, start } from './alone';

const { stove, xiaolong, zongzi, mooncake } = FOOD_IDS;
const [CHALLENGE, SECOND_OF_CHALLENGE] = [150001, 150002];
/**
 * The cast promises two higher forms of the dumpling, in the order of the list. With fewer, one of
 * these names would be undefined.
 */
const [second, third] = HIGHER_FORMS.filter(({ base }) => base === 'xiaolong').map(({ modelID }) => modelID) as [
  string,
  string,
];

/**
 * Column 1 in row 0 is the cell that most tests look at, hence the defaults. The column comes
 * before the row here.
 */
const standing = (modelID: string, level: number, column = 1, row = 0): BattleGridData => ({
  modelID,
  level,
  column,
  row,
});

/** Logs in a player for whom an earlier stage has left these cells. */
const onField = (cells: BattleGridData[], prepare?: (player: Player) => void) =>
  openAs('demo', (player) => {
    layouts(player)['chapter 1'] = { surplusFireValue: 0, arrBattleGridDataList: cells };
    prepare?.(player);
  });

/** Changes the cards of one kind that the player owns. */
const owning = (modelID: string, changes: Partial<CardData>) => (player: Player) => {
  // All cards of the kind are changed in place, so it does not matter which of them the battle
  // picks. Ids are numbers on cards but strings on models.
  for (const card of player.cards.values()) if (card.cardId === Number(modelID)) Object.assign(card, changes);
};

async function win(me: Session, { battle }: BattleSingleScene) {
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  await me.wait(0.5);
}

test('a field that takes six seconds to arrive is there when the stage begins', async () => {
  const me = await onField([standing(stove, 3)]);
  // Holds the answer back until the returned function is called, 6 seconds after the player has
  // set out. `entering` must not be awaited before that, or the test would wait for an answer that
  // it holds back itself.
  const arrive = me.line.delay('logic/battle/GetChapterBattleGridDataList');
  const entering = enterBattle(me);
  await me.wait(6);
  arrive();
  const { battle } = await entering;
  expect(battle.arrBattleGridDataList).toEqual([standing(stove, 3)]);
});

describe('fusions', () => {
  test.each([
    ['a plain card at its last star', stove, 12],
    ['a form whose next star no card leads to', third, 13],
  ])('%s takes no more of its like: no fire, no cooldown, and no word', async (_name, modelID, level) => {
    // The dumplings are turned into the third form, so that the player has a card of the very kind
    // that stands on the field in the second case.
    const session = await onField([standing(modelID, level)], owning(xiaolong, { cardId: Number(third) }));
    const { me, scene, battle, put, foodAt } = await playing(10102, session);
    const fire = scene.avatar!.surplusFireValue;
    await put(modelID, 1, 0);
    const slot = battle.arrBattleCardMenuModelList.find(({ battleCardData }) => battleCardData.modelID === modelID)!;
    expect({ star: foodAt(1, 0)!.battleCardData!.star, cooldown: slot.surplusTime, toasts: me.toasts.length }).toEqual({
      star: level,
      cooldown: 0,
      toasts: 0,
    });
    // Fire may come in meanwhile, so the amount need not be equal. It only must not have been
    // spent.
    expect(scene.avatar!.surplusFireValue).toBeGreaterThanOrEqual(fire);
  });

  test('a card that was found does not fuse with its like', async () => {
    const { me, scene, battle, put, foodAt } = await playing(10103);
    // The model of the found card is loaded before the drop needs it.
    await me.finish(loadModels([zongzi]));
    const drop = { battleDropType: BATTLE_DROP_TYPE.CARD, probability: 1, modelID: zongzi, star: 1 };
    battle.drops.addBattleDropData(drop, { x: 300, y: 0, z: 0 }, 1);
    await me.wait(1);
    await put(zongzi, 1, 0);
    const fire = scene.avatar!.surplusFireValue;
    // The first card stands on this cell already. The second try has to fail with one message, and
    // neither the star nor the fire may pay for it.
    await put(zongzi, 1, 0);
    expect({ star: foodAt(1, 0)!.battleCardData!.star, toasts: me.toasts.length }).toEqual({ star: 1, toasts: 1 });
    expect(scene.avatar!.surplusFireValue).toBeGreaterThanOrEqual(fire);
  });

  test.each([
    ['a wall', mooncake, mooncake, 10, 1],
    ['a card that has reached its next form', xiaolong, second, 9, 1],
  ])('%s stands in the next stage as the fusion has made it', async (_name, modelID, grownID, level, column) => {
    const first = await playing(10102, await onField([standing(modelID, level)]));
    await first.put(modelID, column, 0);
    // Taken right after the fusion and compared with what stands on the same cell one stage later,
    // so stars, form and full health all have to survive the saving.
    const { battleCardData: made, battleData } = first.foodAt(column, 0)!;
    expect(made!.modelID).toBe(grownID);
    await win(first.me, first.scene);

    const { foodAt } = await playing(10103, first.me);
    expect(foodAt(column, 0)!.battleCardData).toEqual(made);
    expect(foodAt(column, 0)!.battleData.fullHp).toBe(battleData.fullHp);
  });
});

test('a card whose place a hole takes is back in the next stage', async () => {
  // A hole names its row before its column, the other way round from `standing`. Index 5 of the
  // chapter belongs to stage 10106, which is played below.
  const [, row, column] = FIRST_CHAPTER[5]!.twist!.holes![0]!;
  const session = await onField([standing(xiaolong, 6, column, row)]);
  const night = await playing(10106, session);
  // The food must really be missing in this stage, or its return in the next one would show
  // nothing.
  expect(night.foodAt(column, row)).toBeNull();
  await win(session, night.scene);
  const { foodAt } = await playing(10107, session);
  expect(foodAt(column, row)?.battleCardData).toMatchObject({ modelID: xiaolong, star: 6 });
});

test('a card under the star gem is saved with its own stars, and keeps those that it is fused to', async () => {
  const session = await onField([standing(stove, 0)], owning(stove, { level: 0 }));
  const { me, battle, put, foodAt, gemOf } = await playing(10102, session);
  const food = foodAt(1, 0)!;
  // A function, so that both values are read afresh each time. One is the level that the food
  // fights with now, the other is what would be saved.
  const kept = () => ({ level: levelOf(food.battleCardData!), cards: battle.getBattleGameOverCardGridDataList() });
  await me.tap(gemOf(GUN_SKILL.UP_STAR).button);
  // The gem lifts the stove from 0 to 10 for the fight, but the field is still saved with 0. A
  // fusion with a card of level 0 then makes it 1 in both.
  expect(kept()).toEqual({ level: 10, cards: [standing(stove, 0)] });
  await put(stove, 1, 0);
  await me.wait(0.2);
  expect(kept()).toEqual({ level: 1, cards: [standing(stove, 1)] });
});

test('in a challenge the avatar waits where he stood, and leaves his first cell to the food there', async () => {
  const me = await openAs('demo', (player) => {
    // The avatar is saved like a food, with the player's number in place of a model. He stood in
    // column 3 of row 4, while the stove holds column 0 of row 2.
    const cells = [standing(stove, 2, 0, 2), standing(String(player.uin), 0, 3, 4)];
    layouts(player).challenge = { surplusFireValue: 500, arrBattleGridDataList: cells };
    // One stage counts as passed, so the second stage of the challenge takes up the saved field.
    player.values[ROLE_BASE_ID.CHALLENGE_INDEX] = 1;
  });
  const cards = [...cardServerData.getCardDataList().values()];
  cardServerData.setChallengePassCardDataList([cards.find(({ cardId }) => cardId === Number(stove))!]);
  const { scene, foodAt } = await playing(SECOND_OF_CHALLENGE, me);
  expect({ firstCell: foodAt(0, 2)?.modelData.modelID, whereHeStood: foodAt(3, 4) }).toEqual({
    firstCell: stove,
    whereHeStood: scene.avatar,
  });
  expect(scene.avatar!.position).toEqual(expect.objectContaining(scene.battle.grid.getMapFixedPosition(3, 4)));
});

test.each([
  ['what is left', 25, 25],
  ["the map's own fire, if nothing is left", 0, 700],
  ["the map's own fire, if it is the first", null, 700],
])('a stage of the challenge begins with %s', async (_name, left, fire) => {
  const me = await openAs('demo', (player) => {
    const arrBattleGridDataList = [standing(String(player.uin), 0, 3, 4)];
    // Nothing is saved in this case, which makes it the first stage. A saved 0 is a case of its
    // own, though both begin with the 700 of the map.
    if (left === null) return;
    layouts(player).challenge = { surplusFireValue: left, arrBattleGridDataList };
    player.values[ROLE_BASE_ID.CHALLENGE_INDEX] = 1;
  });
  const scene = await enterBattle(me, CHALLENGE);
  expect(scene.battle.surplusFireValue).toBe(fire);
  // A restart must give the same fire again, so the first start may not use up what was left over.
  scene.restartBattle();
  await me.wait(0.2);
  expect(scene.battle.surplusFireValue).toBe(fire);
});

test('a weapon that was found takes over the gems of the old one, and its player strikes as hard with it', async () => {
  const { me, scene, gemOf } = await playing(10102);
  const avatar = scene.avatar!;
  await me.finish(loadModels([THINGS.iceBlowpipe.modelID]));
  EventListener.emit(BATTLE_EVENT.ADD_BATTLE_DROP_EQUIP, { modelID: THINGS.iceBlowpipe.modelID });
  const weapon = avatar.getBaseModelByEquipID(THINGS.iceBlowpipe.modelID)!;
  // The found weapon has to carry the player's whole attack and not only what it brings itself.
  expect(weapon.getRealAttack()).toBe(avatar.battlePlayerData!.distBattleAttrs[EQUIP_ATTR_TYPE.ATTACK]);
  const { gem, button } = gemOf(GUN_SKILL.CAT);
  await me.tap(button);
  // A running cooldown proves that the gem was really fired after the change of weapons, and not
  // only shown.
  expect(gem.surplusCDTime).toBeGreaterThan(0);
});

const DECK = 'logic/battle/SaveBattleSelectCardDataList';
const FIELD = 'logic/battle/SaveChapterBattleGridDataList';

test('who fights again at once finds the field that he has just left', async () => {
  const { me, scene, put, battle, foodAt } = await playing(10102);
  await put(stove, 1, 0);
  // The deck's record is lost as the stage ends, so the fight that follows at once cannot count on
  // everything having been saved.
  me.line.lose(DECK);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('再战').length);
  await me.tap('再战');
  await start(me, scene);
  expect(foodAt(1, 0)?.modelData.modelID).toBe(stove);
});

/**
 * The record is dropped and the line cut in the same moment. With 0 seconds it breaks but may come
 * back at once.
 */
const cutFor = (seconds: number) => (line: Line) =>
  line.tamper('up', FIELD, () => {
    line.cut(seconds);
    return null;
  });

test.each<[string, (line: Line) => unknown, number?]>([
  ['its record gets lost on the way', (line) => line.tamper('up', FIELD, () => null)],
  ['the server fails', (line) => line.fail(FIELD)],
  ['the line breaks', cutFor(0)],
  ['the line is away for long', cutFor(30), 60],
])('the field reaches the next stage when %s', async (_name, goesWrong, seconds = 0) => {
  const { me, put, battle } = await playing(10102);
  await put(stove, 1, 0);
  goesWrong(me.line);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  // For the long outage this is 60 seconds, twice as long as the line is away, so a repeated
  // record has time to arrive. The other cases go on without a pause.
  await me.wait(seconds);
  const { foodAt } = await playing(10103, me);
  expect(foodAt(1, 0)?.modelData.modelID).toBe(stove);
});

// Both records are tried, since the saving can get stuck at either of them.
test.each([DECK, FIELD] as const)(
  'a field that waits for %s does not replace what was won elsewhere before the next login',
  async (route) => {
    const { me, battle } = await playing(10102);
    let isLost = false;
    me.line.tamper('up', route, () => {
      isLost = true;
      return null;
    });
    battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => isLost);
    await me.wait(0.5);
    await me.finish(logicClient.stop(true));
    const elsewhere = { surplusFireValue: 0, arrBattleGridDataList: [standing(stove, 5)] };
    // Put on the server while the client may still hold its own unsaved field. After the new login
    // that older field must not overwrite this one.
    layouts(me.player)['chapter 1'] = elsewhere;
    await me.finish(logIn('demo'));
    // Leaves time for a late repetition to be sent, which would show in the comparison below.
    await me.wait(15);
    expect(layouts(me.player)['chapter 1']).toEqual(elsewhere);
  },
);
