/*
 * Plays the compose house from its tabs and checks what the player sees against what the sandbox
 * server holds. Most tests open a tab with chosen cards, pick some by place, fix the random roll,
 * tap a button and then compare stars, coins, texts, toasts and the calls on the line. Replies can
 * be delayed, lost, refused or replaced, which must be arranged before the tap that sends the
 * call. Later tests run the automatic upgrade and its saved settings, and the last ones follow the
 * beginner lesson from the town into the house.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS, HIGHER_FORMS, MOUSE_IDS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { battleCardsOf } from '../../../sandbox/logic/battle';
import { cardLevels } from '../../../sandbox/logic/cardLevel';
import type { Player } from '../../../sandbox/Player';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import { cardServerData } from '../../../src/data/cardServerData';
import { BEGINNER_GUIDE_PROGRESS } from '../../../src/data/guide';
import { roleServerData } from '../../../src/data/roleServerData';
import { CARD_RAND_ATTR, GAME_CODE, ROLE_BASE_ID } from '../../../src/define';
import { COMPOSE_TYPE, FormPath, ROLE_TEMP_DATA_ID } from '../../../src/define/client';
import { Button, EditBox, type Node } from '../../../src/engine';
import { logicClient } from '../../../src/net/LogicClient';
import type { CardData } from '../../../src/protocols/records';
import { CALM_AFTER } from '../../play/faults';
import type { Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { inTown } from '../../town/fixture';
import { flourStage } from '../bag/fixture';
import { cellWith } from '../base/fixture';
import { atProgress, followUntil, progressOf } from '../guide/fixture';
import { cells, coins, inHouse, inHouseWith, pick, pickKind, stars, withLuck, XIAOLONG } from './fixture';

const { CARD_LEVEL, COMPOSE, UPGRADE, TRANSFER, ATTR_INHERIT, MOUSE } = COMPOSE_TYPE;
const FLOUR = Number(PROPS.flour);
const UPGRADE_ORDER = 9;
const UPGRADE_CALL = 'logic/card/CardUpgrade';
const LOCK = 'logic/card/LockCardData';
/**
 * A card with a talent that holds: the expiry is the largest signed 32-bit number. The inherit
 * test spreads a randAttrTime of 1 over it to get an expired one.
 */
const talent = (level: number, randAttr1: number) => ({ level, randAttr1, randAttr2: 1, randAttrTime: 2147483647 });

/**
 * Takes the attack from the sandbox's battle logic rather than from a label, so that a level is
 * proved to count in battle. It looks at card c0 alone, which must therefore exist and be of the
 * default kind.
 */
const attack = ({ player }: Session) =>
  battleCardsOf(player, [{ uniqueId: 'c0', cardId: XIAOLONG, star: 0 }] as never)[FOOD_IDS.xiaolong]!.defaultAttack1;

/** The player's cards as the client knows them. */
const cards = () => [...cardServerData.getCardDataList().values()];

/** What shows now, and all toasts. */
const told = (me: Session) => [...me.texts(), ...me.toasts];

test('a level costs what is shown, and the card strikes harder in battle', async () => {
  const me = await inHouse(CARD_LEVEL, {});
  // Attack and coins are noted before anything is tapped, and the price is read before the
  // purchase, so that the shown price is compared with what really left the purse.
  const [before, purse] = [attack(me), coins(me)];
  await pickKind(me);
  const [price] = me.texts('costCoinLabel');
  await me.tap('levelUpBtn');
  expect(told(me)).toEqual(expect.arrayContaining(['升级成功', 'Lv1', '1/10']));
  expect(purse - coins(me)).toBe(Number(price));
  expect(attack(me)).toBeGreaterThan(before);
  expect(me.faults()).toEqual([]);
});

// Level 0 is the start, and 8 and 9 lie around the end of the scale, which is 10. From level 9 the
// tap reaches the last level, where the label changes its wording but must repeat the number it
// had promised.
test.each([0, 8, 9])(
  'level %i promises the attack that the next one gives, and the last level tells its own',
  async (level) => {
    const me = await inHouseWith(CARD_LEVEL, [{}], (player) => {
      cardLevels(player)[XIAOLONG] = level;
      player.props.set(FLOUR, 100);
    });
    await pickKind(me);
    // The label has the form text:number, and it is read anew at each call because its text
    // changes with the level.
    const line = () => me.texts('levelUpTipLabel')[0]!.split(':');
    const [, promised] = line();
    await me.tap('levelUpBtn');
    expect(attack(me)).toBe(Number(promised));
    if (level === 9) expect(line()).toEqual(['已达最高等级,攻击力', promised]);
  },
);

// The fourth column lists the stars left from a main card of 11 and a material of 10. Success
// gives 12 and burns the material; a failure burns it too and drops the main card to 10; insurance
// leaves both as they were.
test.each([
  ['a success', true, '', [12], 'UpgradeSuccForm'],
  ['a failure', false, '', [10], '强化失败'],
  ['an insured failure', false, 'insuranceNode', [11, 10], '强化失败'],
])('a star upgrade: %s', async (_name, isLucky, payment, left, seen) => {
  const me = await inHouse(UPGRADE, { level: 11 }, { level: 10 });
  await pick(me, 0, 1);
  if (payment) await me.tap(payment);
  withLuck(isLucky);
  await me.tap('cardUpgradeBtn');
  expect(stars(me)).toEqual(left);
  // The grid still has two cells after a card has burnt. With [12] left, left[1] is undefined,
  // which must match the missing item data of the second cell; a cell that went on showing the
  // burnt card would give 10 here.
  expect(cells(me).map((cell) => cell.itemData?.level)).toEqual([left[0], left[1]]);
  // The last column names a screen for the success and a toast for the failures, so both kinds are
  // searched together.
  expect([...me.screens(), ...told(me)]).toContain(seen);
  expect(me.faults()).toEqual([]);
});

test('a further material ticks no diamonds for who has chosen ingots', async () => {
  const me = await inHouse(UPGRADE, { level: 7, bind: 1 }, { level: 6 }, { level: 6 });
  // Counts the ticks that show as a pair of insurance and money: [1, 0] means diamonds, [0, 1]
  // means ingots. Choosing the second material must not bring the first pair back.
  const ticks = () => ['insuranceSelectNode', 'moneySelectNode'].map((name) => me.findAll(name).length);
  await pick(me, 0, 1);
  expect(ticks()).toEqual([1, 0]);
  await me.tap('moneyNode');
  await pick(me, 2);
  expect(ticks()).toEqual([0, 1]);
});

test.each([
  ['star upgrade', UPGRADE, [11, 10], 'cardUpgradeBtn', '恭喜您强化成功'],
  ['transfer', TRANSFER, [12], 'cardTransferBtn', '恭喜您转职成功'],
])('a %s has worked also where the reply leaves out its status', async (_name, tab, levels, button, words) => {
  const me = await inHouse(tab, ...levels.map((level) => ({ level })));
  // In this manner the reply lacks its status field, so the client has to take the success from
  // the rest of it. A wrong reading would show up as a failure toast, which is why the toasts must
  // stay empty.
  me.line.manner = 'lean';
  // The keys of the level list serve as places: two levels pick 0 and 1, and the single card of a
  // transfer picks 0.
  await pick(me, ...levels.keys());
  withLuck(true);
  await me.tap(button);
  expect({ isTold: me.texts().includes(words), toasts: me.toasts }).toEqual({ isTold: true, toasts: [] });
});

test('a failed upgrade counts too, in the total and for the war order', async () => {
  const me = await inHouse(UPGRADE, { level: 7 }, { level: 6 });
  // The total stands behind the colon of its label, while the war order's count comes from the
  // client's activity data. One failed try must raise both by exactly one.
  const counts = () => [
    Number(me.texts('upgradeCardCountLabel')[0]!.split(':')[1]),
    activityServerData.getWarOrderAwardData(UPGRADE_ORDER, 1)!.value,
  ];
  const before = counts();
  await pick(me, 0, 1);
  withLuck(false);
  await me.tap('cardUpgradeBtn');
  await me.wait();
  expect(counts()).toEqual(before.map((count) => count + 1));
});

test('news bring new cards to the end, and take neither a choice nor a half typed count', async () => {
  const me = await inHouse(UPGRADE, { level: 5 }, { level: 4 });
  await pick(me, 0, 1);
  const chance = me.texts('probabilityLabel');
  // The new card has 9 stars and would come first in a fresh sorting. It has to go to the end
  // instead, since cells that move would shift the places of the cards already chosen.
  await me.finish(me.player.updateCards([{ ...me.player.newCard(XIAOLONG, 9), uniqueId: 'late' }]));
  expect({ levels: cells(me).map((cell) => cell.itemData?.level), chance: me.texts('probabilityLabel') }).toEqual({
    levels: [5, 4, 9],
    chance,
  });
  expect(cells(me).map((cell) => cell.parts.isShown('selectStatusNode'))).toEqual([true, true, false]);

  await me.tap('制作', me.find('baseMenuNode'));
  await me.tap('同时制作卡牌');
  await me.tap('makeCardCountEditBox');
  // The text is set straight on the box, so the count stands there unfinished when the news about
  // coins arrives. News that redraw the tab must not overwrite it.
  me.find('makeCardCountEditBox').getComponent(EditBox)!.text = '12';
  await me.finish(me.player.setValues({ [ROLE_BASE_ID.COIN]: 7 }));
  expect(me.typed('makeCardCountEditBox')).toBe('12');
});

test('the picker gives a clover, and the settings place a charm', async () => {
  const me = await inHouse(UPGRADE, { level: 9 }, { level: 9 });
  await me.tap('setUpgradeBtn');
  await me.tap('protectNode');
  await me.tap('sureBtn');
  await pick(me, 0, 1);
  await me.tap('assistantGridBtn');
  await me.tap(cellWith(PROPS.clover, me.find('propsScrollViewNode')));
  withLuck(false);
  await me.tap('cardUpgradeBtn');
  // The two helpers come by different ways, the clover from the picker and the charm from the
  // settings, but must travel in the same call. The charm shows its effect below: the material is
  // gone, yet the main card keeps its 9 stars in spite of the failure.
  expect(me.line.calls(UPGRADE_CALL)).toMatchObject([
    { assistantId: Number(PROPS.clover), protectId: Number(PROPS.charm) },
  ]);
  expect(stars(me)).toEqual([9]);
});

test('up to the last star, the clover that the settings place raises the chance', async () => {
  const me = await inHouse(UPGRADE, { level: 17 }, { level: 17 });
  const chance = () => Number.parseFloat(me.texts('probabilityLabel')[0]!);
  await pick(me, 0, 1);
  const plain = chance();
  await me.tap('setUpgradeBtn');
  // The limit is set to 18 because the cards have 17 stars and the upgrade aims at the 18th. The
  // settings must cover that last step as well.
  me.find('assistantUpgradeLevelEditBox').getComponent(EditBox)!.text = '18';
  await me.tap('assistantNode');
  await me.tap('sureBtn');
  // Tapping place 1 twice takes the material off and puts it back, so that the choice is made anew
  // under the changed settings and the chance is worked out with the clover.
  await pick(me, 1, 1);
  expect(chance()).toBeGreaterThan(plain);
});

// The third column finds the shortcut to the exchange: on the level tab it is the material's grid,
// on the compose tab a button of its own.
test.each<[string, COMPOSE_TYPE, (me: Session) => Node | string, string]>([
  ['a level', CARD_LEVEL, (me) => me.find('PropGrid', me.find('materialNode')), '兑换'],
  ['a card', COMPOSE, () => 'exchangeBtn', '材料兑换'],
])('who lacks flour for %s can exchange some, or go where it is found', async (_name, tab, shortcut, title) => {
  const me = await inHouseWith(tab, [], (player) => {
    player.takeProp(FLOUR, player.propCount(FLOUR));
  });
  await pickKind(me);
  await me.tap(shortcut(me));
  expect(me.texts(me.find('ExchangeForm'))).toEqual(
    expect.arrayContaining([title, expect.stringMatching(/^兑换1个物品.*消耗/)]),
  );
  await me.tap(me.find('PropGrid', me.find('ExchangeForm')));
  // The way from the exchange to a stage must close both the exchange and the house. Otherwise
  // they would lie over the chapter screen.
  await me.tap(await flourStage(me));
  await me.until(() => me.screens().includes('ChapterForm'));
  expect(me.screens()).not.toContain('ComposeForm');
  expect(me.screens()).not.toContain('ExchangeForm');
});

test('who has too little flour for a card can exchange some, too', async () => {
  const me = await inHouse(COMPOSE);
  const [flour] = analysesCardConfig.getCardComposeRuleByID(FOOD_IDS.xiaolong)!.arrMaterialInfoList;
  // Raises the need to one more than the player owns, so that some flour is there but not enough.
  // The test above covers the player who has none.
  flour!.propCount = me.player.propCount(FLOUR) + 1;
  await pickKind(me);
  await me.tap('exchangeBtn');
  expect(me.texts()).toContain('材料兑换');
});

test('who has made a card without a formula reads it at once', async () => {
  const me = await inHouse(COMPOSE);
  for (const rule of Object.values(analysesCardConfig.getCardComposeRule())) rule.formulaID = '';
  await pickKind(me);
  me.line.reply('logic/card/CardCompose', { code: GAME_CODE.SUCCESS, cardId: XIAOLONG, level: 0, makeCount: 1 });
  const arrUpdatePropDataList = [...me.player.props.keys()].map((propsId) => ({ propsId, propsCount: 1 }));
  // The tap is deliberately not awaited: the news about used props has to arrive while the making
  // is still under way. They must not swallow the message of success.
  void me.tap('cardComposeBtn');
  me.player.push('logic/notify/NotifyUpdatePropDataList', { arrUpdatePropDataList, arrDeletePropIdList: [], uin: 1 });
  await me.wait(1);
  expect(me.texts().join()).toContain('制作成功1张');
});

test('making all asks for the number that the box shows, also the second time', async () => {
  const me = await inHouse(COMPOSE);
  await pickKind(me);
  await me.tap('makeAllCardToggle');
  // The price is read after the toggle has set the number, so it covers the whole batch of four
  // and not a single card.
  const [purse, [price]] = [coins(me), me.texts('costNode')];
  await me.tap('cardComposeBtn');
  // Twenty spices last for four cards; then there are none, and sixteen formulas are left.
  expect({ stars: stars(me), cost: purse - coins(me) }).toEqual({ stars: [3, 3, 3, 3], cost: Number(price) });
  await me.type('makeCardCountEditBox', '10');
  await me.wait(1);
  await me.tap('makeMaterialCardToggle');
  await me.tap('cardComposeBtn');
  await me.wait(1);
  await me.tap('cardComposeBtn');
  // After the first four cards sixteen formulas are left. The typed 10 uses ten of them, so the
  // last tap may ask for just 6, although the box held 10 before. Together 4 + 10 + 6 make the
  // twenty cards counted below.
  expect(me.line.calls('logic/card/CardCompose').map(({ makeCount }) => makeCount)).toEqual([4, 10, 6]);
  expect(stars(me)).toHaveLength(20);
  expect(me.toasts).toEqual(['制作成功4张3 星[小笼包]', '制作成功10张0 星[吃货饭团]', '制作成功6张0 星[吃货饭团]']);
  expect(me.texts()).toContain('兑换');
  expect(me.faults()).toEqual([]);
});

test('diamonds keep the voucher of a failed transfer, and ingots never fail', async () => {
  const me = await inHouse(TRANSFER, { level: 9 });
  const vouchers = () => me.player.propCount(Number(PROPS.transfer));
  const held = vouchers();
  withLuck(false);
  await pick(me, 0);
  await me.tap('insuranceNode');
  await me.tap('cardTransferBtn');
  expect(told(me)).toContain('转职失败');
  expect(vouchers()).toBe(held);
  await me.wait(1);
  // The roll is still the unlucky one that made the first try fail. Success now can only come from
  // paying with ingots, and this time the voucher is spent.
  await me.tap('moneyNode');
  await me.tap('cardTransferBtn');
  expect({ cardId: me.player.cards.get('c0')!.cardId, vouchers: vouchers() }).toEqual({
    cardId: Number(HIGHER_FORMS[0]!.modelID),
    vouchers: held - 1,
  });
  expect(me.texts()).toContain('恭喜您转职成功');
});

// The attribute in the last column is what c0 carries in the end. A valid partner hands over COST
// and burns; an expired one gives nothing, so c0 keeps ATTACK_ADD and the partner survives.
test.each([
  ['is used up', {}, [9], CARD_RAND_ATTR.COST],
  ['whose talent has expired stays', { randAttrTime: 1 }, [9, 8], CARD_RAND_ATTR.ATTACK_ADD],
])('the partner of an inherit %s', async (_name, state, left, attr) => {
  const me = await inHouse(ATTR_INHERIT, talent(9, CARD_RAND_ATTR.ATTACK_ADD), {
    ...talent(8, CARD_RAND_ATTR.COST),
    ...state,
  });
  await pick(me, 0, 1);
  await me.tap('cardAttrInheritBtn');
  // Until the question is answered nothing may have changed, so both cards must still be there.
  expect({ stars: stars(me), question: me.texts('BaseTips') }).toEqual({
    stars: [9, 8],
    question: expect.arrayContaining(['传承后8星小笼包会消失，是否继续？']),
  });
  await me.tap('确定');
  expect({ stars: stars(me), talent: me.player.cards.get('c0')!.randAttr1 }).toEqual({ stars: left, talent: attr });
  expect(me.faults()).toEqual([]);
});

test.each([9, 16])('who has no partner for a card of %i stars is told what one would be', async (level) => {
  const me = await inHouse(ATTR_INHERIT, talent(level, CARD_RAND_ATTR.ATTACK_ADD));
  await pick(me, 0);
  expect(me.texts('cardScrollViewNode').join()).toContain('没有能传承给它的卡牌');
});

// The second column holds the places to pick; null marks the tabs that list kinds of cards, where
// a kind is chosen instead.
test.each([
  [CARD_LEVEL, null, 'levelUpBtn', 'logic/card/CardLevelUp'],
  [COMPOSE, null, 'cardComposeBtn', 'logic/card/CardCompose'],
  [UPGRADE, [0, 1], 'cardUpgradeBtn', UPGRADE_CALL],
  [TRANSFER, [0], 'cardTransferBtn', 'logic/card/CardTransfer'],
  [ATTR_INHERIT, [0, 1], 'cardAttrInheritBtn', 'logic/card/CardAttrInherit'],
] as const)('tab %i spends once on a double tap and after a lost reply', async (tab, cards, button, route) => {
  const me = await inHouse(tab, talent(9, CARD_RAND_ATTR.ATTACK_ADD), talent(9, CARD_RAND_ATTR.COST));
  await (cards ? pick(me, ...cards) : pickKind(me));
  withLuck(false);
  me.line.lose(route);
  // Taps twice at once, as an impatient player would, and confirms if the tab asks a question
  // first, as the inherit does.
  const spend = async () => {
    await Promise.all([me.tap(button), me.tap(button)]);
    if (me.screens().includes('BaseTips')) await me.tap('sureBtn');
  };
  await spend();
  await me.wait(25);
  // With the reply lost, the client cannot know whether the server has already charged. A further
  // double tap must therefore send nothing, and the count below stays at one over all four taps.
  await spend();
  expect(me.line.calls(route)).toHaveLength(1);
});

test('a refused upgrade works again after the next choice, and a reply may outlive the house', async () => {
  const me = await inHouse(UPGRADE, {}, {}, {});
  await pick(me, 0, 1);
  me.line.refuse(UPGRADE_CALL);
  await me.tap('cardUpgradeBtn');
  await me.wait(1);
  await pick(me, 2);
  // From here the reply is held back until answer() is called. That happens only after the house
  // is closed, so the empty fault list shows that a late reply does not stumble over the missing
  // screen.
  const answer = me.line.delay(UPGRADE_CALL);
  await me.tap('cardUpgradeBtn');
  await me.tap('closeBtn');
  answer();
  await me.wait(1);
  expect({ stars: stars(me), faults: me.faults() }).toEqual({ stars: [1], faults: [] });
});

// The status field says failed in each row, while the general code differs. The client has to
// treat all of these as an ordinary failure, with one toast for each try and the button ready
// again.
test.each([
  ['upgrade', UPGRADE, 'cardUpgradeBtn', 'logic/card/CardUpgrade', 'upgradeStatus', GAME_CODE.FAILED, '强化失败'],
  ['upgrade', UPGRADE, 'cardUpgradeBtn', 'logic/card/CardUpgrade', 'upgradeStatus', 115, '强化失败'],
  ['transfer', TRANSFER, 'cardTransferBtn', 'logic/card/CardTransfer', 'transferStatus', GAME_CODE.FAILED, '转职失败'],
] as const)(
  'who has failed can try the %s again, also when the code says so too: %s %s %s %s %i',
  async (_, tab, button, route, field, code, failure) => {
    const me = await inHouse(tab, { level: 12 }, { level: 12 });
    // An upgrade needs a main card and a material, a transfer only the one card.
    await pick(me, 0, ...(tab === UPGRADE ? [1] : []));
    await me.tap('insuranceNode');
    for (let tries = 1; tries <= 2; tries++) {
      me.line.reply(route, { code, [field]: GAME_CODE.FAILED, uniqueId: 'c0' });
      await me.tap(button);
      await me.wait(6);
      expect({ calls: me.line.calls(route).length, toasts: me.toasts }).toEqual({
        calls: tries,
        toasts: Array(tries).fill(failure),
      });
    }
    expect(me.faults()).toEqual([]);
  },
);

test('a failure is told also when the player has turned to another tab and back', async () => {
  const me = await inHouse(UPGRADE, { level: 7 }, { level: 6 });
  await pick(me, 0, 1);
  withLuck(false);
  const answer = me.line.delay(UPGRADE_CALL);
  await me.tap('cardUpgradeBtn');
  // Leaves the tab and returns while the reply is still held back. The failure belongs to the
  // earlier visit but must still be told: the main card has fallen from 7 to 6 stars and the
  // material is gone.
  for (const tab of ['制作', '强化']) await me.tap(tab, me.find('baseMenuNode'));
  answer();
  await me.wait(1);
  expect({ stars: stars(me), toasts: me.toasts }).toEqual({ stars: [6], toasts: ['强化失败'] });
});

test('a card that is locked in the house does not burn as a material', async () => {
  const me = await inHouse(UPGRADE, {}, {});
  await pick(me, 0);
  await Promise.all([me.tap('lockCardBtn'), me.tap('lockCardBtn')]);
  // The first tap takes the locked card off again, the second makes the other card the main one,
  // and the third offers the locked card as material. As that is refused, the upgrade lacks a
  // material and both cards stay.
  await pick(me, 0, 1, 0);
  await me.tap('cardUpgradeBtn');
  expect([...me.player.cards.values()]).toMatchObject([{ setTradeFlag: 2 }, { level: 0 }]);
});

test('a locked mouse is no material, and a locked card gives no talent', async () => {
  const mouse = { cardId: Number(MOUSE_IDS.scout) };
  const me = await inHouse(MOUSE, mouse, { ...mouse, setTradeFlag: 2 }, talent(9, 1), {
    ...talent(8, 2),
    setTradeFlag: 2,
  });
  await pick(me, 0, 1);
  // Zero materials means that the main mouse alone is chosen. The helper is a constant declared
  // further down, which works because test bodies run after the whole module has loaded.
  expect(materialsOf(me)).toBe(0);
  await me.tap('天赋传承', me.find('baseMenuNode'));
  await pick(me, 0, 1);
  await me.tap('cardAttrInheritBtn');
  // One toast comes from each tab, for the mouse and for the card with the talent, and no inherit
  // reaches the server.
  expect({ toasts: me.toasts, calls: me.line.calls('logic/card/CardAttrInherit') }).toEqual({
    toasts: Array(2).fill('这张卡牌锁定了，先解除锁定吧'),
    calls: [],
  });
});

/**
 * Starts the automatic upgrade with lucky rolls and agrees to any question asked at the start.
 * Tests about that question itself must not use this helper, since it would answer it unseen.
 */
async function running(...cards: Partial<CardData>[]): Promise<Session> {
  const me = await inHouse(UPGRADE, ...cards);
  await me.tap('一键强化');
  withLuck(true);
  await me.tap('autoUpgradeBtn');
  if (me.screens().includes('BaseTips')) await me.tap('确定');
  return me;
}

function settingsFor(me: Session, star: number): Node {
  const rows = me.findAll('UpgradeSetItem');
  // The star sign after the number keeps rows apart: a search for 1 looks for 选择1星, which the text
  // of row 11 does not begin with.
  const row = rows.find((one) => me.texts(one).some((text) => text.startsWith(`选择${star}星`)));
  if (!row) throw new Error(`no settings for ${star} stars`);
  return row;
}

test('the automatic upgrade goes on until cards are short, and leaves locked and bound ones alone', async () => {
  const me = await running({}, {}, {}, {}, { setTradeFlag: 2 }, { bind: 1 });
  await me.until(() => me.texts().some((text) => text.startsWith('未找到满足条件')));
  // Six cards become four by two upgrades with one material each: 0 and 0 make 1, then 1 and 0
  // make 2. The fourth free card finds no partner and stays at 0, next to the locked and the bound
  // one.
  expect(stars(me).sort()).toEqual([0, 0, 0, 2]);
  expect({
    hasLocked: me.player.cards.has('c4'),
    hasBound: me.player.cards.has('c5'),
    button: me.texts('autoUpgradeBtn'),
  }).toEqual({ hasLocked: true, hasBound: true, button: ['自动强化'] });
  expect(me.screens()).not.toContain('ComposeForm');
  expect(me.faults()).toEqual([]);
});

test('a run uses no card twice while a slow server still has to tell what is used up', async () => {
  const me = await running({}, {}, {}, {}, {}, {});
  me.line.manner = 'lateMessages';
  await me.until(() => me.texts().some((text) => text.startsWith('未找到满足条件')));
  // Collects the materials of all upgrade calls. The server's word on burnt cards comes late, so
  // the run must remember by itself what it has sent; a repeated id would make the set smaller
  // than the list.
  const burnt = me.line.calls(UPGRADE_CALL).flatMap(({ arrUniqueIds }) => arrUniqueIds);
  const refused = me.line.failedCalls().filter((call) => call.startsWith(UPGRADE_CALL));
  expect({ burnt: burnt.length, refused }).toEqual({ burnt: new Set(burnt).size, refused: [] });
});

/**
 * The search is limited to the menu because 自动强化 is the text of a tab and of the button that
 * starts a run.
 */
const turnTo = (me: Session, tab: string) => me.tap(tab, me.find('baseMenuNode'));

test.each<[string, (me: Session) => Promise<unknown>]>([
  ['the next one starts', (me) => me.tap('autoUpgradeBtn')],
  ['an option changes', (me) => me.tap('bindNode')],
  [
    'its cards may rise further',
    async (me) => {
      await turnTo(me, '强化设置');
      await me.tap('upgradeNode', settingsFor(me, 5));
      await turnTo(me, '自动强化');
    },
  ],
])('what a run has made stays listed until %s', async (_when, act) => {
  const me = await running({ level: 2 }, { level: 1 }, ...Array(8).fill({}));
  const made = () => me.texts('succCountLabel')[0];
  // Catches the run after its first success, so that the list is opened while the run is still
  // going on. By the end the count has reached 2.
  await me.until(() => made() === '成功卡牌 1');
  await me.tap('succBagBtn');
  expect(me.texts()).toEqual(expect.arrayContaining(['强化2 星成功卡牌', '小笼包']));
  formMgr.closeFormPath(FormPath.CARD_AWARD_TIP_FORM);
  await me.until(() => me.texts().some((text) => text.startsWith('未找到满足条件')));
  // Merely looking at another tab and coming back must not clear the count; only the act of each
  // row does.
  for (const tab of ['强化设置', '自动强化']) await turnTo(me, tab);
  expect(made()).toBe('成功卡牌 2');
  await act(me);
  expect(made()).toBe('成功卡牌 0');
});

const PLUG = { cardId: Number(FOOD_IDS.ricecake) };
/**
 * One of the marked cells is the main card, so it is taken off the count. With nothing chosen the
 * result is -1.
 */
const materialsOf = (me: Session) => cells(me).filter((cell) => cell.parts.isShown('selectStatusNode')).length - 1;

test.each([1, 2])('the last of %i cards of a kind is a material only by a "yes"', async (count) => {
  const me = await inHouse(UPGRADE, {}, ...Array(count).fill(PLUG));
  // Picks the main card and then the plugs one after the other. With two plugs the first goes in
  // unasked, and the question comes at the second: 1 material before the answer, 2 after it.
  await pick(me, ...Array.from({ length: count + 1 }, (_, place) => place));
  expect({ materials: materialsOf(me), question: me.texts('BaseTips') }).toEqual({
    materials: count - 1,
    question: expect.arrayContaining(['当副卡用掉它，你就没有年糕塞子了，确定吗？']),
  });
  await me.tap('确定');
  expect(materialsOf(me)).toBe(count);
});

test('a way to the tab that shows already keeps the chosen cards', async () => {
  const me = await inHouse(UPGRADE, {}, {}, {});
  await pick(me, 0, 1);
  // Opening the house on the tab that is already showing must not reset it. One material means
  // that both picked cards are still marked.
  await me.finish(formMgr.openFormPath(FormPath.COMPOSE_FORM, UPGRADE));
  await me.wait();
  expect(materialsOf(me)).toBe(1);
});

test('a card whose lock was refused is free again', async () => {
  const me = await inHouse(UPGRADE, {}, {});
  await pick(me, 0);
  me.line.refuse(LOCK);
  await me.tap('lockCardBtn');
  // Reads the flags from the client's own data, where a lock that was set ahead of the refused
  // reply would have to be taken back.
  expect(cards().map(({ setTradeFlag }) => setTradeFlag)).toEqual([0, 0]);
});

test('a run that could use up all cards of a kind begins only by a "yes"', async () => {
  const me = await inHouse(UPGRADE, {}, PLUG);
  await me.tap('一键强化');
  await me.tap('autoUpgradeBtn');
  // Gives the run time to start wrongly. Both cards must still be there before the question is
  // answered, and a first call must go out afterwards.
  await me.wait(2);
  expect(stars(me)).toEqual([0, 0]);
  await me.tap('确定');
  await me.until(() => me.line.calls(UPGRADE_CALL).length);
});

test('a run that could use up a card with a good talent begins only by a "yes"', async () => {
  const cards = [{ level: 9 }, { ...talent(7, 1), randAttr2: 2 }];
  // Rows for high stars need a month card, as the row for 11 shows in the settings test, so the
  // player gets one that ends later than the sandbox's present time.
  const me = await inHouseWith(UPGRADE, cards, ({ values, world }) => {
    values[ROLE_BASE_ID.MONTH_CARD_YEAR] = world.now() + 9999;
  });
  await me.tap('一键强化');
  await me.tap('强化设置');
  const row = settingsFor(me, 9);
  await me.tap('upgradeNode', row);
  await me.type(me.find('assistantLevelEditBox', row), '0');
  await me.tap('自动强化', me.find('baseMenuNode'));
  await me.tap('autoUpgradeBtn');
  await me.wait(2);
  expect({ calls: me.line.calls(UPGRADE_CALL), words: me.texts('BaseTips').join() }).toEqual({
    calls: [],
    words: expect.stringContaining('自动强化可能把小笼包也当副卡用掉'),
  });
  await me.tap('确定');
  await me.until(() => me.line.calls(UPGRADE_CALL).length);
});

// The last number is how many calls may still follow. Stopping allows none. Losing a reply takes
// effect only at the next call, so that one still goes out, and the run must end there.
test.each([
  ['is stopped', (me: Session) => me.tap('autoUpgradeBtn'), 0],
  ['loses a reply', (me: Session) => me.line.lose(UPGRADE_CALL), 1],
])('a run that %s sends no more', async (_name, meddle, more) => {
  const me = await running(...Array(20).fill({}));
  await meddle(me);
  const sent = me.line.calls(UPGRADE_CALL).length;
  await me.wait(30);
  // The check that something was sent keeps the test from passing when the run has never started.
  expect({ wasRunning: sent > 0, calls: me.line.calls(UPGRADE_CALL).length }).toEqual({
    wasRunning: true,
    calls: sent + more,
  });
});

test('a run without an answer stops, and says so', async () => {
  const me = await running(...Array(6).fill({}));
  // Here the whole line falls silent, not just one route. The run must notice by itself within the
  // time given and tell the player, instead of waiting for good.
  me.line.fate = 'lost';
  await me.until(() => me.toasts.some((text) => text.includes('自动强化停住了')), 15);
  me.line.fate = 'answered';
  await me.tap('autoUpgradeBtn');
  expect({ button: me.texts('autoUpgradeBtn'), faults: me.faults() }).toEqual({ button: ['自动强化'], faults: [] });
});

test('the sixth quick tap ends the run for as long as the screen is open', async () => {
  const me = await running(...Array(20).fill({}));
  await Promise.all(Array.from({ length: 6 }, () => me.tap('autoUpgradeBtn')));
  expect(me.texts()).toContain('使用连点器强化将有可能被自动封号,请谨慎使用');
  const sent = me.line.calls(UPGRADE_CALL).length;
  await me.wait(5);
  expect(me.line.calls(UPGRADE_CALL)).toHaveLength(sent);
});

test('settings are saved and taken up; rows beyond the month card are not', async () => {
  const me = await inHouse(UPGRADE);
  await me.tap('一键强化');
  await me.tap('强化设置');
  const row = settingsFor(me, 5);
  await me.tap('upgradeNode', row);
  // The count starts at 1, so two taps reach the limit of 3 and the third brings the toast.
  // Emptying the box afterwards sets the count back to 1, which is the value saved below.
  for (let tap = 0; tap < 3; tap++) await me.tap('materialCountMoreBtn', row);
  await me.type(me.find('materialCountEditBox', row), '');
  await me.type(me.find('assistantLevelEditBox', row), '9');
  await me.tap('assistantLevelMoreBtn', row);
  expect(me.toasts).toEqual(['最高设置3张副卡', '四页草药最多只能设置9级']);
  await me.tap('upgradeNode', settingsFor(me, 11));
  expect(me.texts()).toContain('选择11星强化参数(年),最低需要开启年卡,立即前往');
  await me.tap('取消');
  await me.tap('自动强化', me.find('baseMenuNode'));
  expect(me.texts()).toContain('自动强化5星级卡牌');
  // The last save holds the full list. Row 11 was tapped but is missing, because it needs a year
  // card and the offer to get one was declined.
  expect(me.line.calls('logic/game/UpdateRoleTempDataById').at(-1)).toEqual({
    id: 5,
    value: '[{"star":5,"materialLevel":3,"materialCount":1,"assistantLevel":9,"protect":0}]',
  });
});

test('settings that got lost at the login are fetched before they are changed', async () => {
  const stored = '[{"star":4,"materialLevel":3,"materialCount":1,"assistantLevel":0,"protect":0}]';
  const me = await inHouse(UPGRADE);
  await logicClient.ApiUpdateRoleTempDataById(ROLE_TEMP_DATA_ID.AUTO_UPGRADE_INFO, stored);
  // Puts the client in the state after a failed load: its copy is empty and marked as not loaded,
  // while the server still has the row for 4 stars.
  Object.assign(roleServerData, { distRoleTempDataList: {}, hasTempData: false });
  await me.tap('一键强化');
  await me.tap('强化设置');
  await me.tap('upgradeNode', settingsFor(me, 5));
  const { value } = me.line.calls('logic/game/UpdateRoleTempDataById').at(-1)!;
  // Saving replaces the whole list, so a change made on top of the empty copy would wipe out the
  // row for 4 stars. Both rows in the save prove that the stored list was fetched first.
  expect(JSON.parse(value)).toMatchObject([{ star: 4 }, { star: 5 }]);
});

test('settings that were changed on a dead line are saved when it is back', async () => {
  const me = await inHouse(UPGRADE);
  await me.tap('一键强化');
  await me.tap('强化设置');
  me.line.cut();
  await me.tap('upgradeNode', settingsFor(me, 5));
  await me.wait(CALM_AFTER);
  // Asks the server itself, since the client's copy would hold the change even if it had never
  // been sent. If the call fails, the fallback to an empty list gives a plain mismatch instead of
  // a parse error.
  const reply = await logicClient.call('logic/game/GetRoleTempDataList', {});
  const stored = reply.isSucc && reply.res.distRoleTempDataList[ROLE_TEMP_DATA_ID.AUTO_UPGRADE_INFO];
  expect(JSON.parse(stored || '[]')).toMatchObject([{ star: 5 }]);
});

/**
 * Sets a player up so that the lesson about composing comes next. Both helpers return functions
 * that change the player, and they are applied one after the other.
 */
function beforeLesson(player: Player): void {
  after(1, 4)(player);
  atProgress(BEGINNER_GUIDE_PROGRESS.BEGIN_COMPOSE_GUIDE)(player);
}

test('the lesson leads from the town to a first level', async () => {
  const { me } = await inTown('demo', beforeLesson);
  const isRaised = () => me.line.calls('logic/card/CardLevelUp').length > 0;
  // Waits for two things, the level call and the end of the guide, because the lesson may go on
  // after the level is bought. Only the last four steps are compared, as others may come before
  // them.
  const met = await followUntil(me, () => isRaised() && !me.screens().includes('BeginnerGuideForm'));
  expect(met.slice(-4)).toEqual([600, 601, 602, 603]);
  expect({ calls: me.line.calls('logic/card/CardLevelUp').length, progress: progressOf(me) }).toEqual({
    calls: 1,
    progress: BEGINNER_GUIDE_PROGRESS.END_COMPOSE_GUIDE,
  });
  expect(me.faults()).toEqual([]);
});

test('who can pay for no level is neither sent to the house nor kept in it', async () => {
  const { me } = await inTown('demo', (player) => {
    beforeLesson(player);
    // The player could pay for a first level of any kind, but has reached all of them.
    player.setValues({ [ROLE_BASE_ID.COIN]: 500 });
    Object.assign(
      cardLevels(player),
      ...Object.keys(analysesCardConfig.getCardLevelUpInfos()).map((id) => ({ [Number(id)]: 1 })),
    );
  });
  await me.wait(3);
  expect(me.screens()).not.toContain('BeginnerGuideForm');
  await me.tap('合成屋');
  await me.until(() => me.screens().includes('ComposeForm'));
  await me.wait(1);
  await pickKind(me);
  // The grey button is the reason why the lesson must not begin: it would point the player at
  // something that cannot be tapped. Without it the house can be closed as usual.
  expect(me.find('levelUpBtn').getComponent(Button)!.interactable).toBe(false);
  await me.tap('closeBtn');
  expect(me.screens()).toEqual(['TownForm']);
});

test('a price that changes after the lesson has begun ends it at the grey button', async () => {
  const { me } = await inTown('demo', beforeLesson);
  await followUntil(me, 601);
  // The coins vanish when the lesson is already under way at step 601, so the check made at its
  // start no longer holds. The guide has to let go instead of waiting for a tap on the grey
  // button.
  await me.finish(me.player.setValues({ [ROLE_BASE_ID.COIN]: 0 }));
  await followUntil(me, () => !me.screens().includes('BeginnerGuideForm'));
  await me.tap('closeBtn');
  expect(me.screens()).toEqual(['TownForm']);
});

test.each(['refuse', 'lose'] as const)('a level that the server would %s lets the pupil leave', async (mishap) => {
  const { me } = await inTown('demo', beforeLesson);
  // The mishap is also the name of the method on the line, so one body serves for a refused call
  // and for a lost reply.
  me.line[mishap]('logic/card/CardLevelUp');
  await followUntil(me, () => me.line.calls('logic/card/CardLevelUp').length > 0);
  // A lost reply shows only by its absence, so the client gets ample time to give up. After that
  // the close button must work again.
  await me.wait(25);
  await me.tap('closeBtn');
  expect(me.screens()).not.toContain('ComposeForm');
});
