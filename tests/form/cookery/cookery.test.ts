/*
 * Plays the cookery form from login to result: it opens a tab, picks a dish by its name, taps the
 * buttons and compares what the labels say with what the sandbox's player then holds. The tests
 * cover learning and raising dishes, the refusals that must send no request, a lost reply, tips,
 * paging, and the panel that sells a missing formula. Most start from openCookery, whose prepare
 * step changes the player before he logs in, so the client sees the change from the start.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { type DishName, dishID, formulaID } from '../../../content/tables/cookery';
import { PROPS } from '../../../content/tables/propIDs';
import { battleCardsOf } from '../../../sandbox/logic/battle';
import { dishesOf } from '../../../sandbox/logic/cookery';
import type { Player } from '../../../sandbox/Player';
import { hide, PanelHost } from '../../../src/components/base';
import { formMgr } from '../../../src/core/formMgr';
import { ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { CardView } from '../../../src/form/base/CardView';
import { CookeryCardInfo } from '../../../src/form/train/CookeryCardInfo';
import { openAs, type Session } from '../../play/openAs';

const MAKE = 'logic/cookery/ComposeCookery';
const UPGRADE = 'logic/cookery/UpgradeCookery';

/**
 * The tab must be the one on which the dish is listed, since choose turns pages but does not
 * change tabs.
 */
const FRIED_RICE = { tab: 1, name: '黄金炒饭' };
const PEPPER_PORK = { tab: 0, name: '青椒小炒' };

/**
 * Looks for the dish on the page that is shown and turns one page if it is not there, forward from
 * the first page and back from any other. That reaches each dish as long as a tab has no more than
 * two pages. The search is kept to the menu, because the name of the chosen dish also stands
 * elsewhere on the form.
 */
async function choose(me: Session, dish: string): Promise<void> {
  const menu = me.find('cookeryGridListNode');
  const isFirstPage = me.texts('pageLabel')[0]!.startsWith('1');
  if (!me.findAll(dish, menu).length) await me.tap(isFirstPage ? '下一页' : '上一页');
  await me.tap(dish, menu);
}

async function openCookery({ tab, name }: typeof FRIED_RICE, account = 'demo', prepare?: (player: Player) => void) {
  const me = await openAs(account, prepare);
  const form = (await me.finish(formMgr.openFormPath(FormPath.COOKERY_FROM, tab)))!;
  await choose(me, name);
  return { me, form };
}
/**
 * Takes the level from the sandbox's player and not from a label, so a test can tell what was
 * really done from what is shown.
 */
const levelOf = (me: Session, dish: DishName) => dishesOf(me.player)[Number(dishID(dish))];
const read = (me: Session, ...names: string[]) => names.map((name) => me.texts(name)[0]);

test('a dish is learnt once for its formula, and its cards are stronger in the next battle', async () => {
  const { me } = await openCookery(FRIED_RICE);
  const wall = [...me.player.cards.values()].find(({ cardId }) => cardId === Number(FOOD_IDS.mooncake))!;
  // A function, so that the same wall card is worked out again after the dish is learnt. Nothing
  // else about the card changes in between.
  const life = () =>
    battleCardsOf(me.player, [{ ...wall, star: wall.level, cardCount: 0 }])[FOOD_IDS.mooncake]!.defaultHp1;
  const [before, cards] = [life(), me.player.cards.size];
  await me.tap('制作');
  // The second half of a double tap lands on the button that has taken its place.
  await me.tapAgain('升级');
  expect(levelOf(me, 'friedRice')).toBe(1);
  // 19 formulas left and an unchanged number of cards show that the double tap paid for one dish
  // and that the cards it asks for were not used up.
  expect({ formulas: me.player.propCount(Number(formulaID('friedRice'))), cards: me.player.cards.size }).toEqual({
    formulas: 19,
    cards,
  });
  expect(read(me, 'cookeryAttrLabel', 'nextCookeryAttrLabel')).toEqual(['4%', '8%']);
  // The 4% on the label has to reach the battle: the card's life grows by that factor and is
  // rounded down.
  expect(life()).toBe(Math.floor(before * 1.04));
});

// The formula is checked before the cards. Without one the player reads of the formula, and with
// one he reads of the missing cards. In both cases no request may go out.
test.each([
  [0, '缺少黄金炒饭配方'],
  [1, '收集所有所需要的卡牌才能制作'],
])('with %i formulas a beginner reads "%s"', async (count, text) => {
  const { me } = await openCookery(FRIED_RICE, 'newcomer', ({ props }) =>
    props.set(Number(formulaID('friedRice')), count),
  );
  await me.tap('制作');
  expect(me.texts()).toContain(text);
  expect(me.line.calls(MAKE)).toEqual([]);
});

test('a beginner cooks with a card that he has got since the login', async () => {
  const me = await openAs('newcomer', ({ props }) => props.set(Number(formulaID('friedRice')), 1));
  // The card arrives after the login but before the form opens, so the form has to look at the
  // present cards and not at a list made at login.
  me.player.updateCards([me.player.newCard(Number(FOOD_IDS.steamer))]);
  await me.finish(formMgr.openFormPath(FormPath.COOKERY_FROM, FRIED_RICE.tab));
  await choose(me, FRIED_RICE.name);
  await me.tap('制作');
  expect(levelOf(me, 'friedRice')).toBe(1);
});

test('levels take their material until it is short, and the top takes none', async () => {
  // 12 jujubes pay for one level but not for the next. The red dot is there before the tap and
  // gone after it, together with the step from level 3 to 4.
  const { me } = await openCookery(PEPPER_PORK, 'demo', ({ props }) => props.set(Number(PROPS.jujube), 12));
  expect(me.findAll('redDotNode')).toHaveLength(1);
  await me.tap('升级');
  await me.wait(0.6);
  expect(read(me, 'levelLabel', 'cookeryAttrLabel')).toEqual(['4/10', '8%']);
  expect(me.findAll('redDotNode')).toHaveLength(0);

  // This dish is already at its top level, so its present and next bonus both read 30%. The tap on
  // it must send nothing, which leaves the single request from the dish before.
  await choose(me, '麻婆豆腐');
  await me.tap('升级');
  expect(read(me, 'levelLabel', 'cookeryAttrLabel', 'nextCookeryAttrLabel')).toEqual(['已满级', '30%', '30%']);
  expect(me.line.calls(UPGRADE)).toHaveLength(1);
});

test('a dish that begins at level 0 can be raised', async () => {
  const { me } = await openCookery(PEPPER_PORK, 'demo', (player) => {
    // Level 0 is a learnt dish and must not be taken for a missing one, though both are falsy.
    dishesOf(player)[Number(dishID('pepperPork'))] = 0;
  });
  await me.tap('升级');
  expect(levelOf(me, 'pepperPork')).toBe(1);
});

test('after a lost reply the button rests until another dish was looked at', async () => {
  const { me } = await openCookery(PEPPER_PORK);
  // The server carries the upgrade out, and just its reply goes missing. The level is therefore 4
  // after the first tap, and a second request would pay again.
  me.line.lose(UPGRADE);
  await me.tap('升级');
  await me.wait(25);
  await me.tap('升级');
  expect(levelOf(me, 'pepperPork')).toBe(4);
  // Looking at another dish and coming back frees the button, so the next tap raises the level
  // from 4 to 5.
  await choose(me, '麻婆豆腐');
  await choose(me, '青椒小炒');
  await me.tap('升级');
  expect(levelOf(me, 'pepperPork')).toBe(5);
});

// The targets are functions because their nodes do not exist until the form of that row is open.
test.each([
  ['the dish', PEPPER_PORK, (me: Session) => me.find('cookeryGridNode').children[0]!, '青椒小炒配方'],
  ['its material', PEPPER_PORK, (me: Session) => me.find('materialGridNode').children[0]!, '山楂干'],
  [
    'a card that it asks for',
    FRIED_RICE,
    (me: Session) => me.find('materialCardListNode').findComponent(CardView)!.node,
    '月饼',
  ],
])('a tap on %s tells of it', async (_what, dish, target, name) => {
  const { me } = await openCookery(dish);
  await me.wait(0.5);
  await me.tap(target(me));
  await me.wait(0.5);
  expect(me.texts('GridTipsForm').join()).toContain(name);
});

test('pages end where the dishes do, which the buttons show, and a type with fewer begins at its first', async () => {
  const { me, form } = await openCookery(PEPPER_PORK);
  const { prvPageBtn, nextPageBtn } = form.board;
  const leadOn = () => [prvPageBtn, nextPageBtn].map(({ interactable }) => interactable);
  expect(leadOn()).toEqual([false, true]);
  await me.tap('下一页');
  // The second tap finds no further page and must leave the form on the last one, where the button
  // for the next page is off.
  await me.tap('下一页');
  expect(leadOn()).toEqual([true, false]);
  await choose(me, '桂花糖藕');
  expect(read(me, 'pageLabel', 'cookeryNameLabel')).toEqual(['2/2', '桂花糖藕']);
  // The form stands on page 2 here, and the soups have a single page. Keeping the old page number
  // would show an empty menu.
  await me.tap('汤饮');
  expect(read(me, 'pageLabel', 'cookeryNameLabel')).toEqual(['1/1', '酸梅汤']);
});

test('the panel sells a dish whose formula is missing', async () => {
  const { me, form } = await openCookery(FRIED_RICE, 'demo', ({ props }) =>
    props.delete(Number(formulaID('friedRice'))),
  );
  // The panel is put into the place of the usual board, whose nodes are hidden first so that taps
  // and texts found by name belong to the panel.
  hide(...form.dishBoardNode.children);
  (await me.finish(new PanelHost(form.dishBoardNode).show(CookeryCardInfo)))!.updateCookeryByType(1);
  await choose(me, FRIED_RICE.name);
  const ingots = me.player.value(ROLE_BASE_ID.MONEY);
  await me.tap('制作');
  // With the formula gone, making turns into an offer of 300 ingots that uses up no cards. It must
  // be confirmed before anything is paid.
  expect(me.texts()).toContain('缺少黄金炒饭配方,是否花费300元宝一键合成,不消耗任何卡牌');
  await me.tap('sureBtn');
  expect({ level: levelOf(me, 'friedRice'), ingots: me.player.value(ROLE_BASE_ID.MONEY) }).toEqual({
    level: 1,
    ingots: ingots - 300,
  });
});
