/*
 * Shops through the screen and compares what was asked, what was charged and which calls reached
 * the server. atTab logs in and opens the shop on a tab, cellOf finds the cell of an article by
 * its text, and dismiss clears the pop-ups so that the next tap reaches the shop. Many tests are
 * about money that must not move twice: replies get lost, bills come late, and taps come double.
 * Payment is steered by assigning to the shared host, which the hook after each test resets.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { grantPrivilege } from '../../../sandbox/logic/item';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { analysesRoleConfig } from '../../../src/config/analysesRoleConfig';
import type { ShopPropInfo } from '../../../src/config/records/game';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import {
  GAME_CODE,
  ROLE_BASE_ID as ID,
  RECHARGE_TYPE,
  ROLE_PRIVILEGE_TYPE,
  SHOP_TYPE_INDEX as SHOP,
  SHOP_VERIFY_TYPE,
} from '../../../src/define';
import { FormPath, MONTH_CARD_TAB, RECHARGE_TAB } from '../../../src/define/client';
import { baseTips } from '../../../src/dialog/messageBox';
import { wheel } from '../../../src/engine/headless';
import { host } from '../../../src/hosts';
import type { Order, PurchaseAnswer } from '../../../src/hosts/Host';
import { PAYMENT_PENDING } from '../../../src/hosts/PlatformSdkUtil';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import type { ApiRoute } from '../../../src/protocols';
import { openAs, type Session } from '../../play/openAs';

const DAY = 86400;
const BUY = 'logic/shop/BuyShopProp';
const USE_PROP = 'logic/prop/RequestUsePropData';

// The host is one shared object, so a pay function left on it would decide the payments of the
// next test.
afterEach(() => Object.assign(host, { pay: undefined, coinsPerYuan: undefined }));

async function atTab(tab?: number, prepare?: Parameters<typeof openAs>[1]): Promise<Session> {
  const me = await openAs('demo', prepare);
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, tab));
  await me.wait();
  return me;
}

/**
 * The value is the time at which the card ends, in seconds. Rounding absorbs the seconds that a
 * test takes: 30 days less 12 seconds still count as 30. A card that has run out gives 0 and not a
 * negative number.
 */
const daysOf = ({ player }: Session) =>
  Math.max(0, Math.round((player.value(ID.MONTH_CARD_MONTH) - player.world.now()) / DAY));
/**
 * Takes the first match, so the tab with the article must be open. The parent of the label also
 * holds the buy button.
 */
const cellOf = (me: Session, text: string) => me.findAll(text)[0]!.parent!;
const dismiss = (me: Session) => {
  baseTips.closeView();
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  return me.wait();
};

it.each<[tab: number, name: string, baseId: number, question: string, cost: number, part?: string]>([
  [SHOP.PROP, '火候手记', ID.MONEY, '购买火候手记花费18[元宝]', 18],
  [SHOP.PROP, '八角', ID.COIN, '购买八角花费560[金币]', 560],
  [SHOP.CARD, '牙签探子', ID.CHEESE, '购买牙签探子花费35[奶酪]', 35, '老鼠'],
  [SHOP.EQUIP, '冰豆吹筒', ID.MONEY, '购买冰豆吹筒花费210[元宝]', 210],
  [SHOP.MOUTH_CARD, '2级四叶草', ID.MONEY, '购买2级四叶草花费32[元宝]', 32],
  [SHOP.FULL_GROUP_BUY, '鼠王宝箱', ID.MONEY, '购买鼠王宝箱花费158[元宝]', 158],
])('charges on tab %i for %s what it asks under a discount', async (tab, name, baseId, question, cost, part) => {
  // Takes 30% off: 冰豆吹筒 at 300 ingots is asked and charged at 210.
  const discount = { privilegeType: ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, value: 0.7, privilegeTime: 7200 };
  const me = await atTab(tab, (player) => grantPrivilege(player, discount));
  if (part) await me.tap(part);
  const before = me.player.value(baseId);
  await me.tap('购买', cellOf(me, name));
  expect(me.texts()).toContain(question);
  await me.tap('确定');
  await me.until(() => me.screens().includes('AwardTipForm'));
  // The balance must fall by exactly the amount in the question, so the price asked and the price
  // charged cannot drift apart.
  expect(me.player.value(baseId)).toBe(before - cost);
  if (tab === SHOP.FULL_GROUP_BUY) expect(me.texts()).toEqual(expect.arrayContaining(['抢购:1/2', '余:39']));
  expect(me.faults()).toEqual([]);
});

it.each([
  [FormPath.SHOP_FROM, 'shop', [SHOP.PROP, SHOP.CARD, SHOP.EQUIP, SHOP.MOUTH_CARD]],
  [FormPath.MATCH_SHOP_FORM, 'match_shop', [SHOP.HONOR]],
  [FormPath.MAGIC_SHOP_FORM, 'magic_shop', [SHOP.PRESTIGE]],
])('all goods of %s stand on some tab, and no tab is empty', async (path, menu, kinds) => {
  const me = await openAs('demo');
  const form = (await me.finish(formMgr.openFormPath(path)))!;
  // A menu without sub-menus adds nothing here, since only sub-menus are visited below.
  const tabs = analysesConfig.getFormMenuLabelByType(menu)!.flatMap((tab) => tab.arrSubMenuLabelList ?? []);
  // Goods are compared by identity and not by value, so the lists of the form have to hold the
  // very objects of the config. Two offers with equal contents still count as two.
  const shown = new Set<ShopPropInfo | null>();
  const empty: string[] = [];
  for (const { menuIndex, subMenuIndex, subMenuLabel } of tabs) {
    await me.finish(form.updateSelectMenu(menuIndex, subMenuIndex));
    const goods = form.propsScrollList.arrItemGridDatas;
    for (const one of goods) shown.add(one);
    if (!goods.length) empty.push(subMenuLabel);
  }
  const stock = kinds.flatMap((kind) => analysesGameConfig.getShopPropInfosByType(kind) ?? []);
  // Both lists are compared at once, so a failure names the empty tabs and the goods that no tab
  // shows.
  expect({ emptyTabs: empty, missingGoods: stock.filter((goods) => !shown.has(goods)) }).toEqual({
    emptyTabs: [],
    missingGoods: [],
  });
});

it('takes the bar along when it closes, though a battle has ended the screen that last had it', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.HISTORY_ACTIVITY_FORM));
  // Ends the open screen by another way than closeFormPath. The currency bar must still go over to
  // the shop and leave with it.
  formMgr.destroyFormLimitPath();
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
  await me.until(() => me.screens().includes('CurrencyView'));
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  await me.wait();
  expect(me.screens()).toEqual([]);
});

it('opens from the bar, and leaves the bar to the screen below', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.HISTORY_ACTIVITY_FORM));
  await me.tap('moneyAddBtn');
  await me.until(() => me.screens().includes('ShopForm'));
  await me.tap('closeBtn');
  await me.wait(0.5);
  // The bar has to outlive the shop here, because the screen below still uses it. It goes when
  // that screen closes too.
  expect(me.screens()).toEqual(['HistoryActivityForm', 'CurrencyView']);
  await me.tap('closeBtn');
  await me.wait(0.5);
  expect(me.screens()).toEqual([]);
});

it('a group purchase takes one from the stock of these goods', async () => {
  const me = await atTab();
  // Drops the two characters before the number, so 余:39 becomes 39.
  const stocks = () => me.findAll('stockLabel').map((label) => Number(me.texts(label)[0]!.slice(2)));
  const before = stocks();
  await me.tap('购买', cellOf(me, '鼠王宝箱'));
  await me.tap('确定');
  await me.until(() => me.screens().includes('AwardTipForm'));
  const sold = stocks().map((stock, i) => before[i]! - stock);
  // Sorting moves the one sale to the end, whichever article it was: [0, 1, 0] becomes [0, 0, 1].
  // The second property makes sure that no stock was at zero before the purchase.
  expect({ sold: sold.sort(), goods: Math.min(...before) > 0 }).toEqual({
    sold: [...before.slice(1).map(() => 0), 1],
    goods: true,
  });
});

it('a group purchase whose reply was lost is counted, and the reminder outlives what others buy meanwhile', async () => {
  const me = await atTab();
  const buy = async () => {
    await me.tap('购买', cellOf(me, '鼠王宝箱'));
    // The box may be the question about the price or the reminder of a lost reply. Both have the
    // same button, so buy works in either case.
    if (me.screens().includes('BaseTips')) await me.tap('sureBtn', me.find('BaseTips'));
    await me.wait(1);
  };
  me.line.lose('logic/activity/BuyFullGroupPropData');
  await buy();
  await me.wait(15);
  expect(me.texts()).toEqual(expect.arrayContaining(['抢购:1/2', '余:39']));
  // A fresh list and an unrelated change of coins both arrive before the next attempt. Neither may
  // be taken for the answer to the lost purchase, or the reminder would be gone and a second call
  // would go out.
  await me.finish(logicClient.ApiGetFullGroupBuyOpenDataList());
  await me.finish(me.player.setValues({ [ID.COIN]: 7 }));
  await buy();
  expect(me.line.calls('logic/activity/BuyFullGroupPropData')).toHaveLength(1);
});

it('a group purchase that the line breaks off is counted as soon as it is back', async () => {
  const me = await atTab();
  // Acts on the reply, so the server has already made the purchase when the line is cut and the
  // answer is lost. The new count has to reach the screen after the line is back.
  me.line.tamper('down', 'logic/activity/BuyFullGroupPropData', () => {
    me.line.cut();
    return null;
  });
  await me.tap('购买', cellOf(me, '鼠王宝箱'));
  await me.tap('确定');
  await me.wait(20);
  expect(me.texts()).toEqual(expect.arrayContaining(['抢购:1/2', '余:39']));
});

it('opens every tab on goods, and sells a card', async () => {
  const me = await atTab();
  expect(me.texts()).toContain('超值礼包超值优惠,不再参与商城折扣活动');
  for (const tab of ['月卡商店', '武器', '卡牌']) {
    await me.tap(tab);
    expect(me.texts(), tab).toContain('购买');
  }
  await me.tap('购买', cellOf(me, '小笼包'));
  await me.tap('确定');
  await me.until(() => me.screens().includes('AwardTipForm'));
  // The array must also match in length, so this proves a single call as well as its contents.
  expect(me.line.calls('logic/shop/BuyShopProp')).toMatchObject([{ shopTypeIndex: SHOP.CARD, buyCount: 1 }]);
});

it.each<[path: string, args: unknown[], route: ApiRoute]>([
  [FormPath.SHOP_FROM, [SHOP.PROP], BUY],
  [FormPath.SHOP_FROM, [SHOP.FULL_GROUP_BUY], 'logic/activity/BuyFullGroupPropData'],
  [FormPath.MATCH_SHOP_FORM, [], BUY],
  [FormPath.MARRY_SHOP_FORM, [], BUY],
])(
  'in %s %o a purchase that is still under way, or whose reply was lost, is not made again',
  async (path, args, route) => {
    const me = await openAs('demo');
    await me.finish(formMgr.openFormPath(path, ...args));
    await me.wait();
    const buy = async () => {
      await me.tap('购买', cellOf(me, '宝箱钥匙'));
      if (me.screens().includes('BaseTips')) await me.tap('sureBtn', me.find('BaseTips'));
      await me.wait(1);
    };
    me.line.lose(route);
    await buy();
    // The first purchase has no answer yet, so this attempt must not send a call.
    await buy();
    expect(me.line.calls(route)).toHaveLength(1);
    await me.wait(20);
    // After the wait the first purchase counts as unanswered, and this attempt brings the reminder
    // instead of a call. The count of purchases stays at 1.
    await buy();
    expect({ purchases: me.line.calls(route).length, toasts: me.toasts.length }).toEqual({ purchases: 1, toasts: 2 });
    // The reminder is given once. Whoever buys again after it means it, so now a second call goes
    // out.
    await buy();
    expect(me.line.calls(route)).toHaveLength(2);
  },
);

it('says so when the ingots do not reach', async () => {
  const me = await atTab(SHOP.PROP, (player) => player.setValues({ [ID.MONEY]: 0 }));
  await me.tap('购买', cellOf(me, '火候手记'));
  // The button does send the player on to the purchase; the shortage is told as a toast, whose
  // text ends with a space.
  await me.tap('确定');
  await me.until(() => me.toasts.length);
  expect(me.toasts).toEqual(['元宝不够 ']);
});

it('asks again when the discount has ended under the question', async () => {
  const discount = { privilegeType: ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT, value: 0.5, privilegeTime: 10 };
  const me = await atTab(SHOP.EQUIP, (player) => grantPrivilege(player, discount));
  await me.tap('购买', cellOf(me, '冰豆吹筒'));
  expect(me.texts()).toContain('购买冰豆吹筒花费150[元宝]');
  // The discount lasts 10 seconds, so it runs out while the question with 150, half of 300, is
  // still open.
  await me.wait(11);
  await me.tap('确定');
  await me.wait(1);
  // In the evening the whole group has a discount.
  expect(me.texts()).toContainEqual(expect.stringMatching(/^购买冰豆吹筒花费(300|270)\[/));
  // The player has agreed to 150 and not to the new price, so nothing may be bought until he has
  // answered the new question.
  expect(me.line.calls('logic/shop/BuyShopProp')).toEqual([]);
});

it('doubles a tier once, and credits a double tap once', async () => {
  const me = await atTab(RECHARGE_TAB);
  const [ingots, points] = [me.player.value(ID.MONEY), me.player.value(ID.VIP)];
  // The second figures are totals since the start: the first purchase brings 60 doubled, so 120,
  // and the second a plain 60, so 180.
  for (const [extra, credited] of [
    [',每月首次双倍,额外送代币和海神魔晶', 120],
    ['', 180],
  ] as const) {
    await me.tap('¥6');
    await me.until(() => me.texts().includes(`充值6元,获得60元宝,60VIP积分${extra}`));
    // Both taps are under way at the same time. A second credit would lift the first total above
    // 120.
    await Promise.all([me.tap('rechargeBtn'), me.tap('rechargeBtn')]);
    await me.wait(4);
    expect(me.screens()).toContain('VipForm');
    expect(me.player.value(ID.MONEY)).toBe(ingots + credited);
    formMgr.closeFormPath(FormPath.VIP_FORM);
    await dismiss(me);
  }
  expect(me.findAll('双倍')).toHaveLength(5);
  // VIP points are not doubled: two purchases of 60 points make 120, although the first one
  // brought double ingots.
  expect(me.texts()).toContain(`${points + 120}/2000`);
  expect(me.faults()).toEqual([]);
});

it('who buys the same ingots again before the first bill has come is not promised the double twice', async () => {
  const me = await atTab(RECHARGE_TAB);
  // The host reports success, but no bill follows, so the ingots have not been credited. The offer
  // must drop the promise of the double on the strength of the payment alone.
  Object.assign(host, { pay: async () => [true, 0, ''] });
  await me.tap('¥6');
  await me.tap('rechargeBtn');
  await me.wait(1);
  await me.finish(formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, analysesRoleConfig.getRechargeInfosById(1)![0]!));
  expect(me.texts()).toContain('充值6元,获得60元宝,60VIP积分');
});

it('offers the tier that was tapped last, though the offer of another lies under the shop', async () => {
  const me = await atTab(RECHARGE_TAB);
  // The middle tap opens the shop again over the offer of 6 yuan. The last tap has to bring that
  // form back with the tier of 30.
  for (const button of ['¥6', 'moneyAddBtn', '¥30']) await me.tap(button);
  expect(me.texts('descLabel')).toEqual([expect.stringMatching(/^充值30元/)]);
});

it('an open offer of ingots no longer promises the double once it is used, wherever that was', async () => {
  const me = await atTab(RECHARGE_TAB);
  await me.tap('¥6');
  const promises = () => me.texts('RechargeAwardFrom').filter((text) => text.includes('双倍')).length;
  const gifts = () => me.findAll('PropGrid', me.find('awardGridNode')).length;
  const before = { promises: promises(), gifts: gifts() };
  // Recharges past the open form, as if it were done elsewhere, so the form only learns of it
  // through the change in the player's data.
  await me.finish(http.requestRecharge(6, RECHARGE_TYPE.MONEY, 0, 0));
  await me.wait(1);
  // With the double go the gifts that belong to it: five cells before, two after.
  expect([before, { promises: promises(), gifts: gifts() }]).toEqual([
    { promises: 1, gifts: 5 },
    { promises: 0, gifts: 2 },
  ]);
});

it('counts up to the VIP points once for each rise', async () => {
  const me = await atTab(RECHARGE_TAB);
  const before = me.player.value(ID.VIP);
  // parseInt stops at the slash, so a label such as 1060/2000 gives 1060.
  const shown = () => Number.parseInt(me.texts('progressLabel')[0]!, 10) - before;
  me.player.changeValues({ [ID.VIP]: 120 });
  // Caught halfway: the number has left its start but has not reached the 120 yet.
  await me.wait(0.3);
  expect(shown()).toBeGreaterThan(0);
  expect(shown()).toBeLessThan(120);
  await me.wait(1);
  // An unrelated value changes after the count has ended. It must not start the counting again, so
  // the label stays at the full 120.
  me.player.changeValues({ [ID.COIN]: 1 });
  await me.wait();
  expect(shown()).toBe(120);
});

it('shows the coin of a host that charges in it', async () => {
  // Set before the shop opens. At 10 coins to the yuan, a price of 6 yuan reads 60.
  Object.assign(host, { coinsPerYuan: 10 });
  const me = await atTab(MONTH_CARD_TAB);
  expect(me.findAll('douYinBtn').map((button) => me.texts(button)[0])).toEqual(['60', '300', '500', '3280']);
  expect(me.findAll('rechargeRmbBtn')).toEqual([]);
});

it.each<[how: string, answer: PurchaseAnswer | null, toasts: string[], days: number]>([
  ['paid', [true, 0, ''], [], 30],
  ['pending', [false, 0, PAYMENT_PENDING], [PAYMENT_PENDING], 30],
  ['never answered', null, [], 30],
  ['cancelled', [false, -1, 'cancel'], ['本次充值已取消'], 0],
])('begins a month card that is %s as soon as its bill is told, once', async (_how, answer, toasts, days) => {
  const me = await atTab(MONTH_CARD_TAB);
  const pay = vi.fn(async (_order: Order) => answer);
  Object.assign(host, { pay });
  const spare = me.player.propCount(Number(PROPS.monthCard));
  const card = cellOf(me, '月卡每天限购1次');
  await me.tap('rechargeRmbBtn', card);
  // Who hears nothing tries again.
  await me.wait(1);
  if (!answer) await me.tap('rechargeRmbBtn', card);
  await me.wait(8);
  // Whatever the host has answered, the card does not begin before the bill has come.
  expect(daysOf(me)).toBe(0);
  const { yuan, rechargeType, activityId, awardIndex } = pay.mock.calls[0]![0];
  // Plays the bill with the data of the first order. Even where the player tapped twice, one bill
  // must give 30 days and not 60.
  if (days) await me.finish(http.requestRecharge(yuan, rechargeType, activityId, awardIndex));
  await me.wait(1);
  expect(daysOf(me)).toBe(days);
  // The paid card is used at once, so the bag holds as many month cards as before, and none of the
  // spare ones is spent.
  expect(me.player.propCount(Number(PROPS.monthCard))).toBe(spare);
  expect(me.toasts).toEqual(toasts);
  if (!days) return;
  await dismiss(me);
  expect(me.texts(card)).toContain('（本日已领取）');
  await dismiss(me);
  await me.tap('每日奖励');
  await me.until(() => me.texts().includes('月卡每日奖励'));
  await me.tap('领取', cellOf(me, '月卡每日奖励').parent!);
  await me.until(() => me.texts().includes('已领取'), 3);
  expect(me.faults()).toEqual([]);
});

it('begins a paid card once though nobody answers its use', async () => {
  const me = await atTab(MONTH_CARD_TAB);
  const spare = me.player.propCount(Number(PROPS.monthCard));
  // The server uses the card, but the client never hears of it.
  me.line.lose(USE_PROP);
  await me.tap('rechargeRmbBtn', cellOf(me, '月卡每天限购1次'));
  await me.wait(8);
  // Each award changes the bag, which could lead the client to use a card again. The days would
  // then pass 30 or a spare card would be missing.
  for (const _later of [1, 2]) {
    me.player.award([{ propID: '0x12310022', propCount: 1 }]);
    await me.wait(0.5);
  }
  // The spare card is checked as well: without one in the bag, a wrongly repeated use would have
  // nothing to spend and could go unnoticed.
  expect({
    days: daysOf(me),
    spareCards: me.player.propCount(Number(PROPS.monthCard)),
    hadSpareCards: spare > 0,
  }).toEqual({
    days: 30,
    spareCards: spare,
    hadSpareCards: true,
  });
});

it('no longer shows a group buy that has ended since the login', async () => {
  const me = await openAs('demo');
  const open = () => me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP.FULL_GROUP_BUY));
  await open();
  expect(me.texts()).toContain('购买');
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  // One second before the world's present time, so each sale that the client learnt of at login
  // has just ended.
  for (const sale of activityServerData.arrFullGroupBuyOpenDataList) sale.endTime = me.player.world.now() - 1;
  // This answer carries no list of sales, so the form has to go by the end times.
  me.line.reply('logic/activity/GetFullGroupBuyOpenDataList', { code: GAME_CODE.SUCCESS });
  await open();
  expect(me.texts()).not.toContain('购买');
});

it('sells each of the amounts that an operator has, however many these are', async () => {
  const me = await openAs('demo');
  const tiers = analysesRoleConfig.getRechargeInfosById(1)!;
  tiers.push({ ...tiers[0]!, index: 7, money: 9980, rechargeValue: 998 });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, RECHARGE_TAB));
  // The seventh amount lies outside the visible part of the list, so it has to be scrolled into
  // view before the tap.
  wheel(me.find('tierListNode'), 400);
  await me.wait(0.5);
  await me.tap('¥998');
  // Taken out before the check, so that a failed expectation does not leave the extra amount in
  // the shared table.
  tiers.pop();
  expect(me.screens()).toContain('RechargeAwardFrom');
});

it('has a place for equipment of every kind that an operator sells', async () => {
  const me = await openAs('demo');
  const goods = analysesGameConfig.getShopPropInfosByType(SHOP.EQUIP)!;
  // Copies of an article that is already sold, with only the prop changed, so that the kind of
  // equipment is the one thing that is new to the shop.
  for (const propID of ['0x34700010', '0x34f10010']) goods.push({ ...goods[0]!, propID });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP.EQUIP, 1));
  expect(me.texts()).toEqual(expect.arrayContaining(['白菜叶翅膀', '豌豆铜戒指']));
});

it('sells what an operator offers for honour to everybody', async () => {
  const me = await openAs('demo');
  // An empty object sets no condition, so these goods are open to everybody.
  for (const goods of analysesGameConfig.getShopPropInfosByType(SHOP.HONOR)!) goods.distVerifyType = {};
  await me.finish(formMgr.openFormPath(FormPath.MATCH_SHOP_FORM));
  expect(me.texts()).toContain('购买');
});

it.each([
  ['for those who have a season card', FormPath.SHOP_FROM, SHOP.MOUTH_CARD, { level: 4 }, [SHOP.MOUTH_CARD, 1]],
  [
    'for the eighth floor',
    FormPath.MAGIC_SHOP_FORM,
    SHOP.PRESTIGE,
    { distVerifyType: { [SHOP_VERIFY_TYPE.MAGIC_TOWER]: 8 } },
    [1, 3],
  ],
  ['for everybody', FormPath.MAGIC_SHOP_FORM, SHOP.PRESTIGE, { distVerifyType: {} }, [1, 1]],
] as const)('sells what an operator offers %s, also without a tab of its own', async (_, path, shop, terms, tab) => {
  const me = await openAs('demo');
  const goods = analysesGameConfig.getShopPropInfosByType(shop)!;
  // The terms and the prop stand after the copied article and so replace its own. The rest, such
  // as the price, stays valid.
  goods.push({ ...goods[0]!, ...terms, propID: PROPS.rename });
  // The pair names the menu and the sub-menu where goods with such terms must turn up, since they
  // have no tab of their own.
  await me.finish(formMgr.openFormPath(path, ...tab));
  expect(me.texts()).toContain('改名卡');
});
