/*
 * Drives the item pop-up through a played session and reads back its panel, texts, buttons and
 * open screens. A record goes in through openTip, or through openBag where the tips sit beside the
 * bag, and the TipHost it leads to can then be given further records without being reopened.
 * Several tests rely on that reuse, because leftovers of a former item only show when one host
 * serves two items. Loading is waited for with me.finish and me.wait before the screen is read.
 * The last test opens no screen and checks the text functions alone.
 */
import { expect, it, vi } from 'vitest';
import { FOOD_IDS, THINGS, TRINKETS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesBattleConfig } from '../../../src/config/analysesBattleConfig';
import { analysesCardConfig, FOREVER } from '../../../src/config/analysesCardConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import { formMgr } from '../../../src/core/formMgr';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { cardRecordOfModel, currencyRecord, emptySlot, type ItemRecord, propRecord } from '../../../src/data/items';
import { DATA_TYPE, GEM_SKILL_TYPE, NullCard } from '../../../src/define';
import { BAG_MENU_INDEX, FormPath } from '../../../src/define/client';
import { openItemTips } from '../../../src/dialog/itemTips';
import { Node, ProgressBar } from '../../../src/engine';
import { TipHost } from '../../../src/form/bag/TipHost';
import {
  cardTradeLine,
  equipExpiryLine,
  gemSkillText,
  lifetimeLine,
  talentExpiry,
} from '../../../src/form/bag/tipTexts';
import { CardView } from '../../../src/form/base/CardView';
import { openAs } from '../../play/openAs';
import { buttonsOf, openBag, panelOf } from './fixture';

/**
 * Counted in seconds, like the lifetimes and systemTime: a lifetime of 3600 reads 01:00:00.
 */
const DAY = 86400;
/**
 * The hexadecimal model string becomes the numeric itemId of a record, and `more` is spread last,
 * so its fields win over the defaults.
 */
const equip = ({ modelID }: { modelID: string }, more = {}) => ({
  dataType: DATA_TYPE.EQUIP,
  itemId: Number(modelID),
  ...more,
});

/**
 * Opens the pop-up in a new session and hands back its TipHost, so that a test can show further
 * items in the same host.
 */
async function openTip(item: ItemRecord) {
  const me = await openAs();
  const form = (await me.finish(formMgr.openFormPath(FormPath.GRID_TIPS_FORM, item)))!;
  return { me, tips: form.tips };
}

// The rows pair a panel with a record and some of its texts. An unknown prop and an empty slot
// have null for a panel: the form opens for them too, but holds no panel.
it.each<[string | null, ItemRecord, string[]]>([
  ['CardTips', { dataType: DATA_TYPE.MODEL, modelID: FOOD_IDS.saucer }, ['0/18', '无技能', '已交易【0】次']],
  ['CardTips', { ...cardRecordOfModel(FOOD_IDS.xiaolong, 7), bind: 1 }, ['Lv.0', '0/100', '[过期]', '已绑定,不可交易']],
  ['GiftTips', { ...propRecord(PROPS.chest), dataType: DATA_TYPE.HAPPY }, ['需要宝箱钥匙开启获得2个物品']],
  ['GiftTips', propRecord(PROPS.coatGift), ['装备', '过期天数7天', '装备技能']],
  ['PropTips', propRecord(PROPS.trialCard, 2), ['请9星的汤包炮手来帮忙，工期2天。', '数量:x2']],
  ['PropTips', propRecord(PROPS.skillBook), ['【不可交易】']],
  ['GemTips', propRecord(PROPS.fireGem), ['燎原', '持续时间16秒,冷却时间60秒', '通用宝石']],
  ['MaterialTips', propRecord(PROPS.flour), ['材料', '【可交易】', '100']],
  ['RoleBaseTips', currencyRecord(1, 123456), ['金币', '数量:x123456']],
  ['EquipTips', equip(TRINKETS.ring), ['装备技能', '装备描述']],
  [null, propRecord('0x7fffffff'), []],
  [null, emptySlot(), []],
])('the pop-up shows %s without buttons, and closes at a touch', async (panel, item, texts) => {
  const { me, tips } = await openTip(item);
  // Panel, buttons and faults must match exactly, while the texts further down only have to be
  // among those shown.
  expect({ panel: panelOf(tips), buttons: buttonsOf(me), faults: me.faults() }).toEqual({
    panel,
    buttons: [],
    faults: [],
  });
  expect(me.texts()).toEqual(expect.arrayContaining(texts));
  // A touch on the panel's own text has to close the pop-up as well; where a row has no text, the
  // form itself is touched.
  await me.tap(texts[0] ?? 'GridTipsForm');
  expect(me.screens()).toEqual([]);
});

it('shows a tip that has come after the pop-up itself', async () => {
  const { me, tips } = await openTip(emptySlot());
  // The empty slot left the host without a panel, so this one has to be built after the form has
  // opened.
  await me.finish(tips.showItemTips(propRecord(PROPS.skillBook)));
  expect(me.texts()).toContain('【不可交易】');
});

it('closes at a tap on its cross, also where a high one reaches up to the currencies', async () => {
  const { me } = await openBag(BAG_MENU_INDEX.EQUIP);
  await me.finish(openItemTips(propRecord(PROPS.fireGem)));
  await me.tap('crossNode');
  // The exact list shows two things: the pop-up is gone, and the tap opened nothing of the
  // currency bar in its stead.
  expect(me.screens()).toEqual(['BagForm', 'CurrencyView']);
});

it('shows the chances of a chest without touching its table, and over it each content that is tapped', async () => {
  const { me, tips } = await openTip(propRecord(PROPS.pickleJar));
  // Read after the tip has been drawn, so a tip that turned the weights into percentages inside
  // the table itself would be caught here.
  const weights = analysesPropConfig
    .getChestInfoByID(PROPS.pickleJar)!
    .arrGiftContentList.map((one) => one.probability);
  expect({ chances: me.texts().filter((text) => text.endsWith('%')), weights }).toEqual({
    chances: ['28%', '71%'],
    weights: [29, 71],
  });

  // The same host goes from the chest to a gift, whose contents are then tapped one after another.
  await me.finish(tips.showGiftTips(propRecord(PROPS.starterGift)));
  const [pictures, names] = ['PropGrid', 'nameLabel'].map((part) => me.findAll(part, me.find('giftScrollViewNode')));
  expect(pictures).toHaveLength(4);
  const panels: Record<string, string | null> = {};
  for (const [place, name] of names!.entries()) {
    // Even places are tapped on the picture and odd ones on the name, so both are shown to open
    // the content's tip.
    await me.tap(place % 2 ? name : pictures![place]!);
    panels[me.texts(name)[0]!] = panelOf(formMgr.getComponentByUid(FormPath.CHEST_TIPS_FROM)!.tips);
    await me.tap('点击空白区域关闭');
    // Closing the upper tip must leave the gift's tip open, otherwise the next round would have
    // nothing to tap.
    expect(me.screens()).toEqual(['GridTipsForm']);
  }
  expect(panels).toEqual({ 金币: 'RoleBaseTips', '1级四叶草': 'PropTips', 八角: 'PropTips', 月饼城砖: 'CardTips' });
});

it('a material in a gift offers no exchange, since its tap would open none', async () => {
  const { me } = await openTip(propRecord(PROPS.lunchBox));
  await me.tap('筛过的面粉');
  // The front screen is checked along with the buttons, since an empty button list would also
  // result if the tap had opened nothing.
  expect({ front: me.screens().at(-1), buttons: buttonsOf(me) }).toEqual({ front: 'ChestTipsForm', buttons: [] });
});

it('has a section of sources only for a prop of which the tables name one', async () => {
  const { me, tips } = await openTip(propRecord(PROPS.skillBook));
  // The host already shows the skill book, so the section must first disappear for the trial card
  // and then come back.
  for (const [propID, hasSources] of [
    [PROPS.trialCard, false],
    [PROPS.skillBook, true],
  ] as const) {
    await me.finish(tips.showItemTips(propRecord(propID)));
    await me.wait();
    const parts = [me.texts().includes('来源'), me.findAll('itemDescLabel').length > 0];
    expect(parts, propID).toEqual([hasSources, hasSources]);
  }
});

it('shows the newest card however late the data of an earlier one comes, and no bar of a card without stars', async () => {
  const { me, tips } = await openTip(cardRecordOfModel(FOOD_IDS.stove));
  let arrive = () => {};
  // Holds back the model data of one request. The stove is already drawn by now, so the next card
  // that asks, the xiaolong, gets the promise that stays open until arrive() is called.
  vi.spyOn(analysesBattleConfig, 'loadModelData').mockReturnValueOnce(
    new Promise((resolve) => (arrive = () => resolve(undefined))),
  );
  const late = tips.showCardTips(cardRecordOfModel(FOOD_IDS.xiaolong));
  // Gives the earlier card time to make its request; otherwise the ice card could take the held
  // promise instead.
  await me.wait();
  const stars = analysesCardConfig.getCardStarByID(FOOD_IDS.ice)!;
  // A single star value leaves no step between stars, and the bar must then stand at 0. The real
  // record is fetched before the spy is set, so that reading it does not use up the one mocked
  // answer.
  vi.spyOn(analysesCardConfig, 'getCardStarByID').mockReturnValueOnce({ ...stars, arrStarValues: [1] });
  await me.finish(tips.showCardTips(cardRecordOfModel(FOOD_IDS.ice)));
  // Only now does the earlier card's data come in, after the ice card is complete, and it must not
  // replace that card.
  arrive();
  await me.finish(late);
  expect(tips.current!.node.findComponent(CardView)!.modelID).toBe(FOOD_IDS.ice);
  expect(me.find('upgradeProgressBar').getComponent(ProgressBar)!.progress).toBe(0);
});

it('tells what talents, attributes and gems do', async () => {
  const { me, bag } = await openBag(BAG_MENU_INDEX.CARD);
  // Taps the first such cell of a panel, reads the description that opens and closes it again, so
  // that the next call finds the panel uncovered.
  const told = async (cell: string, within: string) => {
    await me.tap(me.findAll(cell, me.find(within))[0]!);
    const [text] = me.texts('descLabel');
    await me.tap('sureBtn');
    return text;
  };
  expect(await told('AttrGrid', 'CardTips')).toBe('攻击提高10%');

  const sections = () =>
    ['equipAttrNode', 'equipGemNode', 'equipShowNode', 'equipDescNode'].map((name) => me.findAll(name).length);
  // One gem is set in socket 0, socket 1 holds 1 and counts as open but empty, and socket 2 is
  // left out and so stays locked. That gives the lock row false, false, true further down.
  const sockets = { gem0: Number(PROPS.strongGem), gem1: 1, attrId2: 203, attrValue2: 3 };
  await me.finish(bag.tips.showEquipTips(equip(THINGS.blowpipe, sockets)));
  expect(sections()).toEqual([1, 1, 1, 1]);
  expect(me.find('gemLockGridNode').children.map(({ active }) => active)).toEqual([false, false, true]);
  // The lv3 comes from attrValue2 in the sockets record.
  expect(await told('AttrGrid', 'EquipTips')).toBe('黄豆吹筒:lv3财气:通关金币增加10%');
  expect(await told('PropGrid', 'gemGridNode')).toBe('嵌在吹筒上，卡牌攻击一直更强。 增加5%人物攻击力百分比');

  // The same sockets on another piece: the coat loses the description section, and the ring after
  // it keeps only attributes and description. A count of 1 turning to 0 shows that the reused
  // panel drops what it no longer needs.
  await me.finish(bag.tips.showEquipTips(equip(THINGS.winterCoat, sockets)));
  expect(sections()).toEqual([1, 1, 1, 0]);
  await me.finish(bag.tips.showEquipTips(equip(TRINKETS.ring)));
  expect(sections()).toEqual([1, 0, 0, 1]);
  await me.tap('兑换');
  expect(me.screens()).toContain('EquipExchangeForm');
});

it('a panel that is used again shows what a new one would', async () => {
  const { me, bag } = await openBag(BAG_MENU_INDEX.CARD);
  const { equips, cards, props } = me.player;
  const items: ItemRecord[] = [
    ...[...equips.values()].map((piece) => ({ ...piece, dataType: DATA_TYPE.EQUIP })),
    ...[...cards.values()].slice(0, 12).map((card) => ({ ...card, dataType: DATA_TYPE.CARD })),
    ...Array.from(props, ([propsId, propsCount]) => ({ propsId, propsCount, dataType: DATA_TYPE.PROP })),
  ];
  // Takes a panel's texts and the names of its parts two levels down. A hidden part leaves false
  // in its place, so a part that is wrongly shown or hidden changes the result.
  const look = async (tips: TipHost, item: ItemRecord) => {
    await me.finish(tips.showItemTips(item));
    await me.wait();
    const { node } = tips.current!;
    return [me.texts(node), node.children.flatMap((part) => part.children.map(({ name, active }) => active && name))];
  };
  // Takes all the equipment, which comes first in the list, and every third of the cards and props
  // after it. bag.tips still holds the previous item each time, while its counterpart starts in an
  // empty node.
  for (const item of items.filter((_, i) => i % 3 === 0 || i < equips.size)) {
    const place = new Node();
    bag.node.addChild(place);
    expect(await look(bag.tips, item)).toEqual(await look(new TipHost(place, true), item));
    place.destroy();
  }
});

it('words times and gem skills', () => {
  // Turns a distance in seconds into a point of time on the session's clock.
  const from = (seconds: number) => systemTimeMgr.systemTime + seconds;
  const { SUPER_MARTIAL_ATTACK_INTERVAL, ATTACK_INTERVAL, ADD_BASE_ATTACK } = GEM_SKILL_TYPE;
  const cases = [
    [lifetimeLine(3600, false), '过期时间01:00:00'],
    [lifetimeLine(3600, true), '过期天数1天'],
    [lifetimeLine(2 * DAY, false), '过期天数2天'],
    [lifetimeLine(7 * DAY, true), '过期天数7天'],
    [equipExpiryLine(from(3600.5), false), '过期时间01:00:00'],
    [equipExpiryLine(from(3600.5), true), '过期天数1天'],
    [equipExpiryLine(from(2.5 * DAY), false), '过期天数3天'],
    [equipExpiryLine(from(7 * DAY), true), '过期天数7天'],
    [cardTradeLine({ ...NullCard, expiredTime: from(2.5 * DAY) }), '过期天数2天'],
    [talentExpiry(FOREVER), '[永久]'],
    [talentExpiry(from(DAY - 1)), '[过期]'],
    [gemSkillText(SUPER_MARTIAL_ATTACK_INTERVAL, { value: -60, cd: 0 }), '减少超级武器-28秒攻击间隔'],
    [gemSkillText(ATTACK_INTERVAL, { value: 45, cd: 0 }), '增加攻击间隔1.5秒'],
    [gemSkillText(ADD_BASE_ATTACK, { value: 1, cd: 0 }), ''],
  ];
  expect(cases.map(([text]) => text)).toEqual(cases.map(([, expected]) => expected));
});
