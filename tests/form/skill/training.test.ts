/*
 * Drives the skill training form and compares what it shows with the calls it sent and with the
 * card data that a battle would get. Sessions come from openTraining, which prepares the player
 * before login and then opens the form; choose, press and read act on that form, while inBattle
 * asks the sandbox side for the card's strength. The runs that teach many cards with one key are
 * tested by holding back a reply and interfering before it is released. Some tests look at the
 * rules without the form, through the card config or a real battle.
 */
import { expect, onTestFinished, test } from 'vitest';
import { FOOD_IDS, type FoodName, MOUSE_IDS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { battleCardsOf } from '../../../sandbox/logic/battle';
import { collectionOf } from '../../../sandbox/logic/collect';
import type { Player } from '../../../sandbox/Player';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { modelNameOf } from '../../../src/data/items';
import { roleServerData } from '../../../src/data/roleServerData';
import { CARD_SKILL_TYPE, GAME_CODE, NullCard, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { pupils, skillValueText } from '../../../src/form/skill/training';
import { cellPoint, enterBattle } from '../../play/battle';
import { openAs, type Session } from '../../play/openAs';
import { beginBattle, endBattle } from '../stages/journey';

const { TRAIN_AWARD_COUNT, INSURANCE } = ROLE_BASE_ID;
const READ = 'logic/train/UpgradeCardSkill';

async function openTraining(prepare?: (player: Player) => void, account = 'demo') {
  const me = await openAs(account, prepare);
  await me.finish(formMgr.openFormPath(FormPath.TRAIN_SKILL_FORM));
  return me;
}
/**
 * Looks the cells up afresh at each call, so the result follows the order and the greying of the
 * moment.
 */
const cells = (me: Session) => me.find('cardScrollViewNode').findComponents(CardGrid);
const choose = (me: Session, food: FoodName) =>
  me.tap(cells(me).find(({ modelID }) => modelID === FOOD_IDS[food])!.node);
const read = (me: Session, ...names: string[]) => Object.fromEntries(names.map((name) => [name, me.texts(name)[0]]));
/**
 * The pause keeps two presses in a row apart; a double tap, which counts as one, is made with
 * tapAgain instead.
 */
async function press(me: Session, name: string) {
  await me.tap(name);
  await me.wait(0.6);
}
/**
 * Builds the battle data of one card from the player's present state, so calling it before and
 * after a lesson shows what the lesson changed.
 */
function inBattle({ player }: Session, food: FoodName) {
  const card = [...player.cards.values()].find(({ cardId }) => cardId === Number(FOOD_IDS[food]))!;
  return battleCardsOf(player, [{ ...card, star: card.level, cardCount: 0 }])[FOOD_IDS[food]]!;
}

// Both times are the value divided by 15: 45 gives 3 seconds, and 22 gives 1.466…, rounded to
// 1.47. The production value is shown as it is.
test.each([
  [CARD_SKILL_TYPE.COOLING, 45, '3秒'],
  [CARD_SKILL_TYPE.ATTACK_SPEED, 22, '1.47秒'],
  [CARD_SKILL_TYPE.HIGH_PRODUCTION, 25, '25'],
])('a skill of type %i with the value %i reads %s', (skillType, value, text) => {
  expect(skillValueText({ skillType, arrSkillAttrValues: [value] }, 0)).toBe(text);
});

test('a double tap reads one book, and the card is faster in the next battle', async () => {
  const me = await openTraining();
  const before = inBattle(me, 'zongzi').defaultTime1;
  await choose(me, 'zongzi');
  expect(read(me, 'cardNameLabel', 'skillValueLabel')).toEqual({
    cardNameLabel: '0级粽子投手',
    skillValueLabel: '0/100',
  });
  await me.tap('训练');
  await me.tapAgain('训练');
  // One book is worth the 100 points of the first level, so the count starts again at 0 of 200. A
  // second book would show as points here and as a second toast.
  expect(read(me, 'cardNameLabel', 'skillValueLabel')).toEqual({
    cardNameLabel: '1级粽子投手',
    skillValueLabel: '0/200',
  });
  expect(me.texts('trainSkillBookNode')).toEqual(['x19', 'x20']);
  expect(me.toasts).toEqual(['使用成功']);
  // This is a time, so a smaller number means a faster card.
  expect(inBattle(me, 'zongzi').defaultTime1).toBeLessThan(before);
});

test('where skills have fewer levels, no book is read at the top without a question', async () => {
  const me = await openTraining();
  const tables = analysesCardConfig.distTrainSkillLevels;
  const levels = tables[FOOD_IDS.zongzi]!;
  // With a single level left, the first book already takes this skill to its top.
  tables[FOOD_IDS.zongzi] = levels.slice(0, 1);
  // The table is shared config, so it is put back even when an expectation fails.
  onTestFinished(() => {
    tables[FOOD_IDS.zongzi] = levels;
  });
  await choose(me, 'zongzi');
  await press(me, '训练');
  // The skill is at its top now, so this press brings up the question, which is then declined.
  await press(me, '训练');
  expect(me.texts()).toContainEqual(expect.stringContaining('满级后继续使用技能书'));
  await press(me, '取消');
  await press(me, '一键训练');
  await me.wait(5);
  const taught = me.line.calls(READ).map(({ cardId }) => cardId);
  expect(taught.length).toBeGreaterThan(1);
  // The one call is the first press. Neither the declined question nor the run for the other cards
  // may add another, and the check above makes sure that the run did teach somebody.
  expect(taught.filter((cardId) => cardId === Number(FOOD_IDS.zongzi))).toHaveLength(1);
});

test('no level of a skill makes any form of its card worse', async () => {
  await openAs('demo');
  for (const { modelID, cardId } of Object.values(analysesCardConfig.getCardInfos())) {
    if (!analysesCardConfig.getTrainInfoByID(modelID)) continue;
    // Computes the same card at level 12 with a given number of skill points, so the points are
    // the sole difference between the two results.
    const at = (skillPoint: number) =>
      analysesCardConfig.getLocalBattleCardData({ ...NullCard, cardId, level: 12 }, { skillPoint }, {})!;
    const [plain, trained] = [at(0), at(100)];
    // A skill without any effect would pass the three comparisons below, so a difference is
    // demanded first. The model ID is given as the message to tell which card failed.
    expect(trained, modelID).not.toEqual(plain);
    expect(trained.coolingTime, modelID).toBeLessThanOrEqual(plain.coolingTime);
    expect(trained.defaultTime1, modelID).toBeLessThanOrEqual(plain.defaultTime1);
    expect(trained.defaultAttack1, modelID).toBeGreaterThanOrEqual(plain.defaultAttack1);
  }
});

test('a beginner sees his own cards first, and has nothing to train with', async () => {
  const me = await openTraining(undefined, 'newcomer');
  const grey = cells(me).map((cell) => cell.getGirdGrayscale());
  // Expects the first four cells in colour and the rest grey: index 3 gives false, index 4 gives
  // true.
  expect(grey).toEqual(grey.map((_, i) => i >= 4));
  for (const name of ['训练', '一键训练', 'vip训练']) await me.tap(name);
  expect([me.line.calls(READ), me.line.calls('logic/train/RequestVipTrainSkill')]).toEqual([[], []]);
  expect(me.texts('awardLabel')).toEqual(['训练奖励']);
});

test('a card got since the login joins his own and can be trained; a late list keeps the choice', async () => {
  const me = await openAs('newcomer', ({ props }) => props.set(Number(PROPS.skillBook), 1));
  // Adds the card on the server's side after the login, so the client has to learn of it later.
  me.player.updateCards([me.player.newCard(Number(FOOD_IDS.zongzi))]);
  // Holds the collection list back until a card has been chosen, to see whether its arrival resets
  // the choice.
  const answer = me.line.delay('logic/collect/GetCollectDataList');
  await me.finish(formMgr.openFormPath(FormPath.TRAIN_SKILL_FORM));
  await choose(me, 'zongzi');
  answer();
  await me.wait(0.5);
  const own = cells(me).filter((cell) => !cell.getGirdGrayscale());
  // The new card makes five, and they must stand together at the front, not somewhere among the
  // grey ones.
  expect(own).toEqual(cells(me).slice(0, 5));
  expect(own.map(({ modelID }) => modelID)).toContain(FOOD_IDS.zongzi);
  await me.tap('训练');
  // The lesson went to the card chosen before the list came. This book is worth 50 points, half of
  // the first level, so the card stays at level 0.
  expect(read(me, 'cardNameLabel', 'skillValueLabel')).toEqual({
    cardNameLabel: '0级粽子投手',
    skillValueLabel: '50/100',
  });
});

test('VIP lessons end with the day’s share', async () => {
  const me = await openTraining();
  // Presses once more than the VIP level allows: at level 3 that is four presses, and the points
  // must stop at 1200.
  for (let lesson = 0; lesson <= me.player.vip; lesson++) await press(me, 'vip训练');
  // No card was chosen, so the lessons go to the first pupil.
  expect(roleServerData.getTrainSkillPointByID(Number(pupils()[0]!.modelID))).toBe(400 * me.player.vip);
  expect(me.texts('vipTipsLabel')).toEqual(['VIP当日剩余[0]次,每次升级增加400点技能']);
  expect(me.screens()).not.toContain('BaseTips');
});

test('past the top the player is asked first, earns diamonds, and the skill ends with its term', async () => {
  const me = await openTraining();
  const diamonds = me.player.value(INSURANCE);
  // Taken while the skill is at its top, to be compared both within its term and after it.
  const trained = inBattle(me, 'mooncake').coolingTime;
  await choose(me, 'mooncake');
  expect(read(me, 'currentSkillLevelText', 'nextSkillDescLabel')).toEqual({
    currentSkillLevelText: '满级',
    nextSkillDescLabel: '继续升级可获得额外奖励',
  });
  await press(me, '训练');
  // Nothing may be sent before the player has agreed to go on past the top.
  expect(me.line.calls(READ)).toEqual([]);
  await press(me, 'sureBtn');
  expect(read(me, 'skillValueLabel', 'trainTimeLabel')).toEqual({
    skillValueLabel: '100/500',
    trainTimeLabel: expect.stringMatching(/^技能过期:20/),
  });
  await press(me, 'vip训练');
  // The VIP lesson adds 400 points to the 100 from the book, which fills the 500 and earns the
  // first award.
  expect(me.texts('awardLabel')).toEqual(['1/4']);
  await me.tap(me.find('awardPropNode').children[0]!);
  expect(me.texts()).toContain('获得300钻石,是否领取?');
  await me.tap('sureBtn');
  expect({ diamonds: me.player.value(INSURANCE), awards: me.texts('awardLabel') }).toEqual({
    diamonds: diamonds + 300,
    awards: ['4/4'],
  });

  const { endTime } = roleServerData.getTrainSkillDataByID(Number(FOOD_IDS.mooncake))!;
  // Points past the top bring awards but no more speed, so the time is the same as before them.
  expect(inBattle(me, 'mooncake').coolingTime).toBe(trained);
  // Moves the clock of the player's world just past the end of the term, which spares the test the
  // wait.
  me.player.world.now = () => endTime + 1;
  expect(inBattle(me, 'mooncake').coolingTime).toBeGreaterThan(trained);
});

// The limit itself still passes: at 2000 the lesson is sent, at 2001 the message appears in its
// place.
test.each([
  [2000, 1],
  [2001, 0],
])('with %i awards earned, %i VIP lesson is sent', async (earned, sent) => {
  const me = await openTraining((player) => player.setValues({ [TRAIN_AWARD_COUNT]: earned }));
  await me.tap('vip训练');
  expect(me.line.calls('logic/train/RequestVipTrainSkill')).toHaveLength(sent);
  expect(me.texts().includes('总奖励超过2000次,系统正在升级中')).toBe(!sent);
});

test('one key gives each card one book, whatever is tapped meanwhile, and passes over a skill at the top', async () => {
  const me = await openTraining();
  // With the first reply held back, the run is still busy when another card is chosen and the key
  // is pressed again.
  const answer = me.line.delay(READ);
  await press(me, '一键训练');
  await choose(me, 'ice');
  await press(me, '一键训练');
  answer();
  await me.until(() => me.toasts.length);
  const expected = pupils().filter(({ modelID }) => modelID !== FOOD_IDS.mooncake);
  // One call for each pupil but the one at the top, in the order of the list, shows that the
  // second press started no run of its own.
  expect(me.line.calls(READ).map(({ cardId }) => cardId)).toEqual(expected.map(({ modelID }) => Number(modelID)));
  expect(me.toasts).toEqual(['vip训练成功']);
});

test('one key teaches also cards that the player does not have, and the screen ends on the last one', async () => {
  const me = await openTraining(({ props }) => void props.set(Number(PROPS.skillBook), 100), 'newcomer');
  const all = pupils();
  await me.tap('一键训练');
  await me.until(() => me.toasts.length);
  expect(me.line.calls(READ).map(({ cardId }) => cardId)).toEqual(all.map(({ modelID }) => Number(modelID)));
  // Level 0 is right here: the card is shown after its lesson, yet the book was not enough for a
  // level.
  expect(me.texts('cardNameLabel')).toEqual([`0级${modelNameOf(all.at(-1)!.modelID)}`]);
});

test('one key teaches no more cards than there are books', async () => {
  const me = await openTraining(({ props }) => {
    // Takes away the books of all kinds that any pupil can read, and must come before the three
    // are given, since it would remove them too.
    for (const { arrSkillBookList } of pupils())
      for (const { propID } of arrSkillBookList) props.delete(Number(propID));
    props.set(Number(PROPS.skillBook), 3);
  });
  await me.tap('一键训练');
  // Also ends on a question, so an unexpected one fails the comparison below and does not leave
  // the test waiting for a toast.
  await me.until(() => me.toasts.length || me.screens().includes('BaseTips'));
  expect({ lessons: me.line.calls(READ).length, toasts: me.toasts }).toEqual({ lessons: 3, toasts: ['vip训练成功'] });
});

// The first request is already out when the trouble begins. A refusal or a lost reply therefore
// meets the second, which makes two calls, while closing the form lets no second one go.
test.each([
  ['a refusal', 2, (me: Session) => me.line.refuse(READ, GAME_CODE.PROP_NOT_ENOUGH)],
  ['a lost reply', 2, (me: Session) => me.line.lose(READ)],
  ['the end of the screen', 1, (me: Session) => me.tap('closeBtn')],
])('%s stops the run', async (_what, sent, meddle) => {
  const me = await openTraining();
  const answer = me.line.delay(READ);
  await me.tap('一键训练');
  await meddle(me);
  answer();
  // Gives a run that wrongly went on the time to show itself in further calls, toasts or faults.
  await me.wait(25);
  expect({ lessons: me.line.calls(READ).length, toasts: me.toasts, faults: me.faults() }).toEqual({
    lessons: sent,
    toasts: [],
    faults: [],
  });
});

test('a card placed in a battle is a point for its skill, and a beaten boss is collected', async () => {
  const me = await openAs('demo');
  await enterBattle(me);
  const scene = await beginBattle(me);
  const cell = scene.hud.slots.arrBattleMenuCardGridList.find(({ modelID }) => modelID === FOOD_IDS.stove)!;
  // Clears the cooldown of the slots so that the card can be placed straight away.
  for (const slot of scene.battle.arrBattleCardMenuModelList) slot.clearCardCDTime();
  await me.wait(0.1);
  tap(cell.node);
  tap(cellPoint(scene, 1, 3));
  await me.wait(0.2);
  // Writes the kill into the result of the battle by hand, so the boss need not be fought; the end
  // of the battle reports it.
  scene.battle.battleGameOverData.distKillBossCount[MOUSE_IDS.king] = 1;
  await endBattle(me);
  expect(collectionOf(me.player).map(({ collectId }) => collectId)).toContain(Number(MOUSE_IDS.king));
  expect(roleServerData.getTrainSkillPointByID(Number(FOOD_IDS.stove))).toBe(1);
});
