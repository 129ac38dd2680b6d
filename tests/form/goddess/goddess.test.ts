/*
 * These tests play the goddess hub from end to end: choosing a map, filling the team from offers
 * of three cards, fighting, claiming awards, swapping cards and buying wishes. A typical test
 * opens the hub through openHub, acts by taps, and compares what the screen shows with the
 * client's team and offer or with the sandbox player's values. Several tests delay, drop or cut
 * messages midway, because offers and picks arrive as separate notifications that must add up
 * again once the line has calmed down.
 */
import { expect, test, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { goddessCards } from '../../../sandbox/logic/goddess';
import { countTasks } from '../../../sandbox/logic/task';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { local } from '../../../src/core/local';
import { MathUtil } from '../../../src/core/mathUtil';
import { ROLE_BASE_ID } from '../../../src/define';
import { FORM_EVENT, FormPath, GODDESS_TAB } from '../../../src/define/client';
import { baseTips } from '../../../src/dialog/messageBox';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { heldOffer } from '../../../src/form/goddess/offer';
import { teamCards } from '../../../src/form/goddess/team';
import { CALM_AFTER } from '../../play/faults';
import { openAs, reload, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { beginBattle, endBattle, tapInTown } from '../stages/journey';
import { fillTeam } from './fixture';

const { GODDESS_PROGRESS_DATA, GODDESS_SELECT_INDEX, INSURANCE } = ROLE_BASE_ID;

/**
 * The prepare callback changes the player before the hub opens, so the first drawing already shows
 * the changed values.
 */
async function openHub(menu = GODDESS_TAB.RUINS, subMenu = 0, prepare?: Parameters<typeof openAs>[1]) {
  const me = await openAs('demo', prepare);
  await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM, menu, subMenu));
  return me;
}
/**
 * The search starts in the map node, because the chosen map's name also stands in its own label.
 * From the name it climbs two parents to the door, which holds the button.
 */
const tapDoor = (me: Session, name: string) =>
  me.tap('mapIndexBtn', me.find(name, me.find('battleMapNode')).parent!.parent!);
/**
 * The price label has two parts divided by a slash, and just the first is kept.
 */
const chosenMap = (me: Session) => ({
  name: me.texts('mapNameLabel')[0],
  price: me.texts('costVitalityLabel')[0]!.split('/')[0],
});
/**
 * Reads the offer the client holds, not the cells on screen, so a test can compare the two.
 */
const offered = () => heldOffer().map(({ uniqueId }) => uniqueId);

// Each map has one bit, and the first map is bit 1. 0b1110 means that floors one to three are
// cleared, so the fourth is chosen. With bits 1 to 6 set no floor of this ruin is left, and the
// sixth stays chosen.
test.each([
  [0, '奶油外殿一层'],
  [0b1110, '奶油外殿四层'],
  [0b1111110, '奶油外殿六层'],
])('with the cleared maps %i, %s is chosen', async (bits, name) => {
  const me = await openHub(GODDESS_TAB.RUINS, 0, (player) => player.setValues({ [GODDESS_PROGRESS_DATA]: bits }));
  expect(chosenMap(me).name).toBe(name);
});

test('name, price and battle follow the chosen map; a closed one cannot be chosen', async () => {
  const me = await openHub();
  await fillTeam(me);
  // The fifth floor is still closed, so this tap must leave the third floor and its price of 6 in
  // place.
  await tapDoor(me, '奶油外殿五层');
  expect(chosenMap(me)).toEqual({ name: '奶油外殿三层', price: '6' });
  await tapDoor(me, '奶油外殿一层');
  expect(chosenMap(me)).toEqual({ name: '奶油外殿一层', price: '4' });
  // The spy starts after the choice of map and still passes events on. The battle has to carry the
  // number of the first floor, which was tapped, not of the third, which was chosen on opening.
  const emit = vi.spyOn(EventListener, 'emit');
  await me.tap('开始战斗');
  expect(emit).toHaveBeenCalledWith(FORM_EVENT.ADD_BATTLE_SCENE, 1, 210101);
});

test('the next map is chosen when a win is told late, and the first one when the ruins begin anew', async () => {
  const me = await openHub();
  for (const [bits, name] of [
    [0b1110, '奶油外殿四层'],
    [0, '奶油外殿一层'],
  ] as const) {
    // The hub stays open while the progress changes, so the choice has to move by itself: forward
    // to the fourth floor, then back to the first.
    me.player.setValues({ [GODDESS_PROGRESS_DATA]: bits });
    await me.wait(0.6);
    expect(chosenMap(me).name).toBe(name);
  }
});

test('the team fights with its own stars, and a win opens the next floor of that ruin alone', async () => {
  const { me } = await inTown();
  await tapInTown(me, 'goddessNode');
  await fillTeam(me);
  await me.tap('果酱回廊');
  await me.tap('开始战斗');
  const { battle } = await beginBattle(me);
  // The battle keeps the card's model as a hex text, the team as a number, so it is converted
  // first. Both lists are sorted the same way, as their order is of no interest here.
  const hand = battle.arrBattleCardMenuDataList.map(({ modelID, star }) => [MathUtil.hex2int(modelID), star]);
  expect(hand.sort()).toEqual(
    teamCards()
      .map(({ cardId, level }) => [cardId, level])
      .sort(),
  );

  await endBattle(me);
  await me.tap('下一关');
  await me.wait(2);
  // The next stage after the first floor of this ruin is its second floor.
  expect((await beginBattle(me)).battle.mapId).toBe(210202);
  // Bits 1 and 2 were set before, for two floors of the other ruin. The win adds bit 7, the first
  // one after that ruin's six floors, and leaves bits 3 to 6 open.
  expect({ progress: me.player.value(GODDESS_PROGRESS_DATA), faults: me.faults() }).toEqual({
    progress: 0b10000110,
    faults: [],
  });
});

test('the awards of cleared maps are claimed, and their dots go', async () => {
  const me = await openHub();
  expect({ awardDots: me.findAll('redNode').length, menuDots: me.findAll('setRedDot').length }).toEqual({
    awardDots: 1,
    menuDots: 2,
  });
  await me.tap('goddessAwardBtn');
  for (const map of ['奶油外殿一层', '奶油外殿二层']) {
    // The award's title names the map, and two parents up is the row with its button. This keeps
    // the test from claiming the award of another row.
    await me.tap('actionBtn', me.find(`通关${map}`).parent!.parent!);
    expect(me.screens(), map).toContain('AwardTipForm');
    // The award tip lies over the hub and has to go before the next row can be tapped.
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.wait(0.6);
  }
  expect({ awardDots: me.findAll('redNode'), menuDots: me.findAll('setRedDot'), faults: me.faults() }).toEqual({
    awardDots: [],
    menuDots: [],
    faults: [],
  });
});

test('a double tap picks one card, and the new offer has none of the team', async () => {
  const me = await openHub();
  // The team is not full yet, so there is no button to start a battle.
  expect(me.findAll('开始战斗')).toEqual([]);
  await me.tap('选择卡牌');
  await me.wait(0.3);
  const [, second] = offered();
  await me.tap(me.find('selectCardNode').children[1]!);
  await me.tap('选择');
  await me.wait(0.2);
  // The second tap falls on the same place while the first pick is still fresh. It must not take a
  // card of the next offer: the team grows from 6 to 7, not to 8.
  await me.tapAgain('选择');
  await me.wait(0.3);
  expect({ teamCount: me.player.value(GODDESS_SELECT_INDEX), lastCard: teamCards().at(-1)!.uniqueId }).toEqual({
    teamCount: 7,
    lastCard: second,
  });
  expect(heldOffer().map((card) => card.setTradeFlag)).toEqual([9, 10, 11]);
  // 7 team cards and 3 offered ones make 10 different card IDs, so no kind of card comes twice.
  expect(new Set([...teamCards(), ...heldOffer()].map((card) => card.cardId)).size).toBe(10);
});

test.each([
  ['a reply is lost', false],
  ['the picker is closed and opened', true],
])('the whole offer shows when %s while it is registered', async (_name, isReopened) => {
  const me = await openHub();
  // The answer to the registration is held back. In the first case it is never released, which
  // amounts to a lost reply; in the second it comes after the picker was opened again.
  const release = me.line.delay('logic/goddess/SelectGoddessCardData');
  await me.tap('选择卡牌');
  await me.wait(0.6);
  if (isReopened) {
    await me.tap('closeBtn', me.find('GoddessSelectCardForm'));
    await me.wait(0.6);
    await me.tap('选择卡牌');
    await me.wait(0.6);
    release();
  }
  await me.wait(12);
  // The cells are compared with the held offer one by one, so an empty or outdated cell shows up.
  const cells = me.find('selectCardNode').findComponents(CardGrid);
  expect({ offeredCount: offered().length, shown: cells.map(({ itemData }) => itemData?.uniqueId) }).toEqual({
    offeredCount: 3,
    shown: offered(),
  });
});

test.each(['the line breaks', 'the page ends'])('no card of an offer is missing when %s at the first', async (fate) => {
  let me = await openHub();
  // The line has to break before the second card is sent.
  me.line.manner = 'usual';
  const isEnding = fate === 'the page ends';
  // The first card's notification is dropped and the line breaks at the same moment, before the
  // second card is on its way. A cut of 5 ends within the test, while one of 600 outlasts the
  // page, which is then loaded anew with the saved local data.
  me.line.tamper('down', 'logic/notify/NotifyUpdateGoddessCardData', () => {
    me.line.cut(isEnding ? 600 : 5);
    return null;
  });
  await me.tap('选择卡牌');
  await me.wait(1);
  // Makes sure that the offer is really incomplete here; otherwise the check at the end would
  // prove nothing.
  expect(offered().length).toBeLessThan(3);
  if (isEnding) {
    me = await reload(me, 'demo', local.jsonData);
    await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM));
    await me.tap('选择卡牌');
  }
  await me.wait(CALM_AFTER);
  expect(offered()).toHaveLength(3);
});

test('a picked card is in the team when the line is back that broke before this was told', async () => {
  const me = await openHub();
  me.line.manner = 'usual';
  me.player.world.options.isSilent = true;
  await me.tap('选择卡牌');
  await me.wait(0.6);
  // This is set after the offer has arrived, so it hits the notification about the pick. The
  // server has the card by then, and the client has to learn of it when the line returns.
  me.line.tamper('down', 'logic/notify/NotifyUpdateGoddessCardData', () => {
    me.line.cut(15);
    return null;
  });
  await me.tap('选择');
  await me.wait(CALM_AFTER);
  expect(teamCards().length).toBe(7);
});

test('the open picker offers new cards when the ruins begin anew', async () => {
  const me = await openHub();
  await me.tap('选择卡牌');
  await me.wait(1);
  const before = offered();
  // Taking the cards out of the server's offer yields the list of deleted cards that the
  // notification needs. The picker stays open and has to get three others.
  const arrDeleteGoddessCardDataList = goddessCards(me.player).offer.splice(0);
  me.player.push('logic/notify/NotifyUpdateGoddessCardData', { goddessCardData: null, arrDeleteGoddessCardDataList });
  await me.wait(5);
  expect(offered()).toHaveLength(3);
  expect(offered()).not.toEqual(before);
});

test('an offer serves for one swap, and diamonds buy the next', async () => {
  const me = await openHub();
  await fillTeam(me);
  await me.tap('选择卡牌');
  await me.wait(0.3);
  // No team card is chosen yet, so this tap asks for one instead of swapping.
  await me.tap('替换卡牌');
  expect(me.texts()).toContain('选择需要替换的卡牌');
  await me.tap('确定');
  const [first] = offered();
  await me.tap(me.find('teamNode').children[4]!);
  await me.tap('替换卡牌');
  await me.wait(0.3);
  // The fifth place now holds the first offered card and the team still counts 9. The swap button
  // is gone until a new offer is bought.
  expect({
    newCard: teamCards()[4]!.uniqueId,
    teamCount: teamCards().length,
    swapButtons: me.findAll('替换卡牌'),
    toasts: me.toasts,
  }).toEqual({ newCard: first, teamCount: 9, swapButtons: [], toasts: ['替换成功'] });

  // INSURANCE holds the diamonds. The amount is read before the purchase, so the test doesn't
  // depend on how many the player starts with.
  const diamonds = me.player.value(INSURANCE);
  await me.tap('刷新');
  await me.tap('确定');
  await me.wait(CALM_AFTER);
  expect({
    diamondsSpent: diamonds - me.player.value(INSURANCE),
    offeredCount: offered().length,
    swapButtons: me.findAll('替换卡牌').length,
  }).toEqual({ diamondsSpent: 50, offeredCount: 3, swapButtons: 1 });
  expect(me.faults()).toEqual([]);
});

test('nobody pays for other cards again before he has seen the first', async () => {
  const me = await openHub();
  await fillTeam(me);
  await me.tap('选择卡牌');
  await me.wait(1);
  // The paid cards are held back, so the player still sees the old ones when he asks a second
  // time. That second request must not reach the server, or he would pay twice for one look.
  const tell = me.line.delay('logic/notify/NotifyUpdateGoddessCardData');
  for (let times = 0; times < 2; times++) {
    await me.tap('刷新');
    await me.tap('确定');
    await me.wait(0.6);
  }
  tell();
  await me.wait(CALM_AFTER);
  expect(me.line.calls('logic/goddess/RefreshGoddessBattleCard')).toHaveLength(1);
  expect(offered()).toHaveLength(3);
});

test('deeds open a level, an offering buys it, and the last level is full', async () => {
  const spice = MathUtil.hex2int(PROPS.spice);
  const me = await openHub(GODDESS_TAB.WISHES, 1, (player) => player.props.set(spice, 20));
  await me.tap('强化护佑lv.0');
  expect(me.texts('taskTipNode')).toEqual(['升级任务', '成功强化卡牌', '(0/3)', '立即前往']);
  // The label shows what the player has and what the level costs. The costs 3, 6 and 9 take 20
  // down to 17, 11 and at last 2.
  for (const cost of ['20/3', '17/6', '11/9']) {
    // Each level has its own task of deeds, and the price appears once it is done. Counting 9 is
    // more than the 3 asked for at first.
    countTasks(me.player, 'IsUpgradeCount', {}, 9);
    await me.wait(0.6);
    // The label contains the current level, which changes each round, so the wish is found by the
    // start of its name.
    await me.tap(me.findAll('skillNameLabel').find((node) => me.texts(node)[0]!.startsWith('强化护佑'))!);
    expect(me.texts('skillValueLabel')).toEqual([cost]);
    await me.tap('升级');
  }
  expect(['skillNameLabel2', 'skillDescLabel2'].flatMap((label) => me.texts(label))).toEqual([
    '强化护佑lv.3',
    '强化卡牌的成功率提高3%(满级)',
  ]);
  expect({
    spice: me.player.propCount(spice),
    priceShown: me.findAll('upLevelNode'),
    tasksShown: me.findAll('taskTipNode'),
  }).toEqual({ spice: 2, priceShown: [], tasksShown: [] });
});

test('the way to an upgrade leaves the hub', async () => {
  const me = await openHub(GODDESS_TAB.WISHES, 1);
  await me.tap('强化护佑lv.0');
  // The spy starts after the hub is open, so its first call is the one made by this button.
  const open = vi.spyOn(formMgr, 'openFormPath');
  await me.tap('立即前往');
  expect(me.screens()).not.toContain('GoddessForm');
  expect(open.mock.calls[0]).toEqual([FormPath.COMPOSE_FORM, 2]);
});

test('the way to forging stays in the hub, and a forged piece counts for the wish', async () => {
  const me = await openHub(GODDESS_TAB.WISHES, 1);
  await me.tap('立即前往');
  await me.until(() => me.findAll('makeEquipBtn').length);
  await me.tap('makeEquipBtn');
  // The award and the message lie over the form and have to be closed before the hub's tabs can be
  // tapped.
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  baseTips.closeView();
  await me.wait(0.6);
  await me.tap('女神挑战');
  await me.tap('女神许愿');
  // The forged piece completes the first task with 1/1. The second stands at 1/2, so the button
  // that leads to it remains.
  expect(me.texts('taskTipNode')).toEqual(['升级任务', '打造装备', '(1/1)', '通关普通关卡', '(1/2)', '立即前往']);
  expect(me.faults()).toEqual([]);
});
