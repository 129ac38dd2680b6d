/** An operator's tables may take any currency for a job, and several at once: the player reads what he pays. */
import { expect, onTestFinished, test } from 'vitest';
import { FOOD_IDS, THINGS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesEquipConfig } from '../../../src/config/analysesEquipConfig';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import type { CurrencyMap } from '../../../src/config/records/prop';
import { formMgr } from '../../../src/core/formMgr';
import { equipServerData } from '../../../src/data/equipServerData';
import { cardRecordOfModel, propRecord } from '../../../src/data/items';
import { COST_TYPE, EQUIP_POS_TYPE } from '../../../src/define';
import { COMPOSE_TYPE, FormPath, GODDESS_TAB, ROLE_TAB } from '../../../src/define/client';
import { Button } from '../../../src/engine';
import { isAvailable } from '../../../src/form/compose/lists';
import { ticketsFor } from '../../../src/form/demonic/golems';
import { checkKeys } from '../../../src/form/guild/activity/keys';
import { flawOf } from '../../../src/form/mail/draft';
import { openAs, type Session } from '../../play/openAs';
import { picturesIn } from '../base/fixture';
import { openRole, tapItem } from '../role/fixture';
import { pickKind } from './fixture';

/**
 * The names differ from what the player reads: INSURANCE is shown as 钻石, the diamonds of the test
 * titles, and MONEY is the ingots.
 */
const { COIN, MONEY, CHEESE, INSURANCE } = COST_TYPE;

/**
 * Writes one field into each rule of a table, be it a list or a dictionary, by changing the live
 * config objects in place. The rules then share the same value object. Call it after openAs and
 * before the form under test opens, as the tests here do.
 */
const charge = (rules: object, field: string, value: unknown) => {
  for (const rule of Object.values(rules)) Object.assign(rule, { [field]: value });
};

/**
 * Reads a price as the player sees it, pictures and texts side by side, so that a currency with a
 * wrong icon fails just like a wrong amount.
 */
const priceIn = (me: Session, place: string) => ({ currencies: picturesIn(me.find(place)), amounts: me.texts(place) });

// The costs are negative, as an operator may write what is taken, and the screens must show them
// without the sign: -30 reads as 30.
test.each<[job: string, costs: CurrencyMap, currencies: number[], amounts: string[]]>([
  ['one currency', { [CHEESE]: -30 }, [CHEESE], ['30']],
  ['two currencies', { [MONEY]: -5, [INSURANCE]: -20 }, [MONEY, INSURANCE], ['5', '20']],
])('making, forging and refining show %s as taken', async (_name, costs, currencies, amounts) => {
  // Pictures are compared by path, so the expected ones are built from the currency numbers in the
  // order of the cost map.
  const shown = { currencies: currencies.map((currency) => `base/currency_${currency}`), amounts };
  const me = await openAs('demo');
  charge(analysesCardConfig.getCardComposeRule(), 'distCostCurrency', costs);
  // A spice brings its own costs, which making adds to those of the recipe. Emptying them leaves
  // the recipe's price alone in costNode.
  charge(analysesPropConfig.getSpiceInfoList(), 'distCostCurrency', {});
  charge(analysesEquipConfig.distMakeEquipRuleInfos, 'distCostCurrency', costs);
  charge(analysesEquipConfig.distTrainEquipAttrRuleInfos, 'distCostCurrency', costs);
  await me.finish(formMgr.openFormPath(FormPath.COMPOSE_FORM, COMPOSE_TYPE.COMPOSE));
  await pickKind(me);
  expect(priceIn(me, 'costNode')).toEqual(shown);
  formMgr.closeFormPath(FormPath.COMPOSE_FORM);
  // Forging and refining are tabs of one form, opened afresh for each tab. Closing it in between
  // keeps the costNode of the first tab from answering for the second.
  for (const tab of [GODDESS_TAB.FORGE, GODDESS_TAB.REFINE]) {
    await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM, tab, EQUIP_POS_TYPE.COSTUME));
    expect(priceIn(me, 'costNode')).toEqual(shown);
    formMgr.closeFormPath(FormPath.GODDESS_FORM);
  }
  expect(me.faults()).toEqual([]);
});

// Both signs must give the same result. The player holds 3 diamonds against a price of 10 diamonds
// and 5 ingots: the 3 are taken, the 7 missing ones are added to the ingots, and 5 + 7 = 12 is
// shown.
test.each([
  ['costs', 1],
  ['what is taken', -1],
])(
  'a gem shows ingots as ingots, with those for missing diamonds added, where a table holds %s',
  async (_what, sign) => {
    const me = await openAs('demo', (player) => Object.assign(player.values, { [INSURANCE]: 3 }));
    charge(analysesEquipConfig.distGemUpgrade, 'distCurrencyCost', { [MONEY]: 5 * sign, [INSURANCE]: 10 * sign });
    await openRole(me, ROLE_TAB.GEMS);
    await tapItem(me, THINGS.blowpipe.modelID);
    // Icons and labels sit in nodes numbered 0 to 2. The slots are gathered in that order, so the
    // expectation also fixes that diamonds come before ingots and that no third currency appears.
    const [icons, amounts] = ['currencyIconNode', 'currencyCostLabel'].map((name) =>
      [0, 1, 2].flatMap((i) => me.findAll(`${name}${i}`)),
    );
    expect({ currencies: icons!.flatMap(picturesIn), amounts: amounts!.flatMap((node) => me.texts(node)) }).toEqual({
      currencies: [`base/currency_${INSURANCE}`, `base/currency_${MONEY}`],
      amounts: ['3', '12'],
    });
  },
);

test('a socket that is opened with diamonds says so', async () => {
  const me = await openAs('demo');
  // Changes the currency of the ways to open the first socket but leaves their counts alone, so
  // the 20 in the expected text comes from the table itself.
  charge(analysesEquipConfig.getEquipOpenSlotByIndex(0), 'type', INSURANCE);
  // An empty gem0 marks a piece whose first socket is still closed, which the form needs, as it is
  // opened for socket 0.
  const closed = equipServerData.getEquipDataList().find(({ gem0 }) => !gem0)!;
  await me.finish(formMgr.openFormPath(FormPath.EQUIP_OPEN_SLOT_FORM, '装备开槽', closed, 0));
  // The payments are a row of PropGrids. The second one is tapped, and the tip must then name
  // diamonds at the end of its sentence.
  await me.tap(me.findAll('PropGrid', me.find('paymentsNode'))[1]!);
  expect(me.texts('tipLabel')).toEqual([expect.stringMatching(/花费20钻石$/)]);
});

test('a socket can also be opened in the sixth way that an operator names', async () => {
  const me = await openAs('demo');
  const { arrEquipOpenSlotList: ways } = analysesEquipConfig;
  const [way] = analysesEquipConfig.getEquipOpenSlotByIndex(0);
  // Six copies of the first way differ in their count alone, 1 to 6, so the count in the tip tells
  // which grid was chosen.
  analysesEquipConfig.arrEquipOpenSlotList = [1, 2, 3, 4, 5, 6].map((count) => ({ ...way!, count }));
  // The whole list was replaced, not changed in place, so the old array is still intact in ways
  // and can be put back even if an expectation fails.
  onTestFinished(() => void Object.assign(analysesEquipConfig, { arrEquipOpenSlotList: ways }));
  const closed = equipServerData.getEquipDataList().find(({ gem0 }) => !gem0)!;
  await me.finish(formMgr.openFormPath(FormPath.EQUIP_OPEN_SLOT_FORM, '装备开槽', closed, 0));
  // The last grid has to be the sixth way. If the form drew fewer, the tip would name a smaller
  // count than 6.
  await me.tap(me.findAll('PropGrid', me.find('paymentsNode')).at(-1)!);
  expect(me.texts('tipLabel')).toEqual([expect.stringContaining('消耗6个')]);
});

test("a kind's first level can be bought where an operator's prices begin with it", async () => {
  // Flour is put into the bag before the login, so that the player already holds it when the form
  // first reads his props.
  const me = await openAs('demo', (player) => player.props.set(Number(PROPS.flour), 60));
  // Replaces the price list of each kind with a single range that starts at level 1, costs 700 and
  // asks for no materials. A lookup that expects prices to begin at a later level would find
  // nothing here.
  for (const info of Object.values(analysesCardConfig.getCardLevelUpInfos()))
    info.arrCardLevelUpCostInfoList = [
      { minLevel: 1, maxLevel: 9, arrCostCurrencyList: [{ value: 700 }], arrMaterialCountList: [] },
    ];
  await me.finish(formMgr.openFormPath(FormPath.COMPOSE_FORM, COMPOSE_TYPE.CARD_LEVEL));
  await pickKind(me);
  expect(me.texts('costCoinLabel')).toEqual(['700']);
  await me.tap('levelUpBtn');
  // The label alone could be right while the button does nothing, so the request itself is
  // counted.
  expect(me.line.calls('logic/card/CardLevelUp')).toHaveLength(1);
});

test('who has the diamonds that a recipe lists among its materials can make, level and forge', async () => {
  // The diamonds are given as a value of the player, not as a prop in his bag, while the recipes
  // below list them by propID. A check that counts props alone would find none and keep the
  // buttons grey.
  const me = await openAs('demo', (player) => Object.assign(player.values, { [INSURANCE]: 9000 }));
  const diamonds = [{ propID: '0x00000009', propCount: 50 }];
  charge(analysesCardConfig.getCardComposeRule(), 'arrMaterialInfoList', diamonds);
  charge(analysesCardConfig.distCardLevelUpInfos, 'arrMaterialInfoList', diamonds);
  charge(analysesEquipConfig.distMakeEquipRuleInfos, 'arrMaterialInfoList', diamonds);
  // A button that cannot be paid for is still on the screen, so readiness is read from
  // interactable and not from its presence.
  const isReady = (name: string) => me.find(name).getComponent(Button)!.interactable;
  await me.finish(formMgr.openFormPath(FormPath.COMPOSE_FORM, COMPOSE_TYPE.COMPOSE));
  // The list of kinds decides by a check of its own, apart from the button, so both are asked
  // about the same recipe price.
  expect(isAvailable(cardRecordOfModel(FOOD_IDS.xiaolong))).toBe(true);
  await pickKind(me);
  expect(isReady('cardComposeBtn')).toBe(true);
  // Levelling is reached by its tab inside the open form. The kind has to be picked again there
  // before the button can be judged.
  await me.tap('卡牌升级');
  await pickKind(me);
  expect(isReady('levelUpBtn')).toBe(true);
  formMgr.closeFormPath(FormPath.COMPOSE_FORM);
  await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM, GODDESS_TAB.FORGE, EQUIP_POS_TYPE.COSTUME));
  expect(isReady('makeEquipBtn')).toBe(true);
});

test('who has the coins that an operator takes for postage, tickets and keys can go on', async () => {
  const coins = { propID: '0x00000001', propCount: 500 };
  const letter = { uin: 10002, receiveName: '她', subject: '四个字的', text: '也是四字', price: null };
  const parcel = propRecord(PROPS.flour);
  // Logs in anew with the given coins and asks the three checks directly, without a form. A letter
  // counts as good when flawOf returns nothing truthy. The stamp is set after the login, so that
  // postage is asked in coins as well.
  const answers = async (coin: number) => {
    await openAs('demo', (player) => player.setValues({ [COIN]: coin }));
    charge(analysesGameConfig.distMailPostageProps, 'stampID', coins.propID);
    return [!flawOf({ ...letter, parcel }), checkKeys(coins), ticketsFor(coins) > 0];
  };
  // The runs follow one another, as each await ends before the next login starts. With 0 coins the
  // three checks must refuse, and exactly 500, the amount asked for keys and tickets, must be
  // enough.
  expect([await answers(0), await answers(500)]).toEqual([
    [false, false, false],
    [true, true, true],
  ]);
});
