/** Ways from one screen to another: the player has to see the new screen, and must not lose anything. */
import { afterEach, expect, test, vi } from 'vitest';
import { PROPS } from '../../content/tables/propIDs';
import { lobbyOf } from '../../sandbox/team/lobby';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { formMgr } from '../../src/core/formMgr';
import { baseData } from '../../src/data/baseData';
import { cardServerData } from '../../src/data/cardServerData';
import { equipServerData } from '../../src/data/equipServerData';
import { guildServerData } from '../../src/data/guildServerData';
import { propRecord } from '../../src/data/items';
import {
  AWARD_TYPE,
  BATTLE_DROP_TYPE,
  MAP_TYPE,
  MATCH_TYPE,
  PROP_FROM_TYPE,
  PROP_SUBTYPE,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { COMPOSE_TYPE, FormPath, TREASURE_TYPE } from '../../src/define/client';
import { openItemTips } from '../../src/dialog/itemTips';
import { baseTips } from '../../src/dialog/messageBox';
import { tap } from '../../src/engine/headless';
import { logicClient } from '../../src/net/LogicClient';
import { returnFromMap } from '../../src/scene/town/returns';
import { flourStage } from '../form/bag/fixture';
import { cellWith } from '../form/base/fixture';
import { fromTown } from '../form/battle/fixture';
import { openAs } from '../play/openAs';

const { AWARD, COMPOSE, GIFT, PASS, SHOP } = PROP_FROM_TYPE;
const MAP = 10102;
const NOT_NOW = '离开战斗后才能前往';

// Spies would otherwise outlive their test and change what the next one sees.
afterEach(() => vi.restoreAllMocks());

/** The foremost screen. */
function front(): string | undefined {
  // The layers are joined from back to front, so the last active child wins: a pop-up counts as
  // foremost over any full screen, whichever was opened later. SystemMessageForm is passed over,
  // and the result is undefined when nothing is active.
  const screens = [formMgr.fullScreenNode, formMgr.fixedNode, formMgr.popupNode].flatMap(({ children }) => children);
  return screens.filter(({ active, name }) => active && name !== 'SystemMessageForm').at(-1)?.name;
}

test("a battle's first prize and its result tell where more is to be had, and remain the way out", async () => {
  const { me, scene, town, win } = await fromTown(MAP);
  // The same drop goes into the battle's own drops and, after the win, into the first pass form,
  // so that both screens have a flour cell to tap.
  const drop = { battleDropType: BATTLE_DROP_TYPE.AWARD, probability: 1, propID: PROPS.flour, propCount: 1 };
  scene.battle.drops.addBattleDropData(drop, { x: 0, y: 0, z: 0 });
  await win();
  await me.finish(formMgr.openFormPath(FormPath.FIRST_PASS_AWARD_FORM, MAP, drop));
  // The order matters: closing the award screen has to bring up the result screen, and the button
  // of the result screen has to lead back to town.
  for (const [screen, list] of [
    ['FirstPassAwardForm', 'awardNode'],
    ['BattleGameOverForm', 'propScrollViewNode'],
  ] as const) {
    await me.until(() => front() === screen);
    await me.wait(2);
    await me.tap(cellWith(PROPS.flour, me.find(list)));
    await me.tap(await flourStage(me));
    // The splice empties the list of toasts, so the second round sees only the toast that it
    // caused itself.
    expect(me.toasts.splice(0)).toEqual([NOT_NOW]);
    // A tap on the tip closes it, and the screen below must be in front again, not replaced by the
    // place the way leads to.
    await me.tap('GridTipsForm');
    expect(front()).toBe(screen);
    await me.tap(screen === 'FirstPassAwardForm' ? 'closeBtn' : 'endBattleBtn');
  }
  await me.until(() => town.townSceneView && front() === 'ChapterForm');
  expect(me.faults()).toEqual([]);
});

test('a double tap that closed what lay over a way does not take it', async () => {
  const me = await openAs('demo');
  await me.finish(openItemTips(propRecord(PROPS.flour)));
  // The point on the screen is noted while the way is still uncovered, because the raw taps below
  // go to a position and not to a node.
  const way = (await flourStage(me)).seenMiddle;
  await me.finish(baseTips.openView('卖掉了'));
  // First half of the double tap: it lands on the message that covers the way. The message is then
  // closed, and the second half 0.1 later hits the bare way at the same point, which must not
  // count.
  tap(way);
  formMgr.closeFormPath(FormPath.BASE_TIPS);
  await me.wait(0.1);
  await me.tapAgain(way);
  await me.wait(0.5);
  expect(front()).toBe('GridTipsForm');
  // A single tap after a pause does take the way, which proves that the point was right and that
  // the refusal above came from the timing.
  tap(way);
  await me.wait(0.5);
  expect(front()).toBe('ChapterForm');
});

test('who waits for an opponent is asked before he is led out of the arena', async () => {
  const me = await openAs('demo');
  // Counts the queue in the lobby of the player's world rather than anything on the screen, so it
  // shows whether the search was really given up.
  const waiting = () => lobbyOf(me.player.world).queue.of(MATCH_TYPE.SINGLE_MATCH).length;
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  await me.tap('开始匹配');
  const goToStage = async (answer: string) => {
    await me.finish(openItemTips(propRecord(PROPS.flour)));
    await me.tap(await flourStage(me));
    await me.wait(0.5);
    // The button is looked up inside BaseTips only, since other open screens may have a button of
    // the same name.
    await me.tap(answer, me.find('BaseTips'));
    await me.wait(0.5);
  };
  // Refusing keeps both the arena screen and the place in the queue; agreeing below gives up both,
  // and the count falls from 1 to 0.
  await goToStage('closeBtn');
  expect({ front: front(), waiting: waiting() }).toEqual({ front: 'SingleMatchForm', waiting: 1 });
  await goToStage('sureBtn');
  expect({ front: front(), waiting: waiting(), faults: me.faults() }).toEqual({
    front: 'ChapterForm',
    waiting: 0,
    faults: [],
  });
});

test.each(['写信', '收件箱'])('a mail that is half written is not thrown away unasked, with "%s" open', async (tab) => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.MAIL_FORM));
  await me.tap('写信');
  await me.type('mailTextEditBox', '见字如面');
  // With "写信" the draft stays in view, while "收件箱" puts another tab over it; the question has to
  // come in both cases.
  await me.tap(tab);
  await me.finish(openItemTips(propRecord(PROPS.flour)));
  await me.tap(await flourStage(me));
  await me.tap('closeBtn', me.find('BaseTips'));
  // Returns to the tab for writing, so that the draft can be read back whichever tab was open.
  await me.tap('写信');
  expect({ front: front(), text: me.typed('mailTextEditBox') }).toEqual({ front: 'MailForm', text: '见字如面' });
});

test.each([
  ['the shop of the married', SHOP, String(SHOP_TYPE_INDEX.LOVE), 'MarryForm'],
  ['the wedding hall', GIFT, FormPath.MARRY_FORM, 'MarryForm'],
  ['a stage', PASS, String(MAP), 'ChapterForm'],
])('%s lies below the bag, and is seen all the same', async (_name, fromType, value, screen) => {
  const me = await openAs('demo');
  // Only the row of the stage finds its screen already open beneath the bag; for the other two
  // rows MarryForm is opened while the bag lies there.
  await me.finish(formMgr.openFormPath(FormPath.CHAPTER_FORM, 1, 1));
  await me.finish(formMgr.openFormPath(FormPath.BAG_FORM));
  await me.finish(baseData.openPropFrom({ fromType, value, name: '' }));
  expect({ front: front(), faults: me.faults() }).toEqual({ front: screen, faults: [] });
});

test('a screen that lies under others comes to the front as it was, and a double tap does nothing there', async () => {
  const me = await openAs('demo');
  // The form is kept, so that its selected tab can be compared after the player has been led back
  // to it.
  const shop = (await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP)))!;
  await me.finish(formMgr.openFormPath(FormPath.BAG_FORM));
  await me.tap('moneyAddBtn');
  expect({ front: front(), tab: shop.slideMenu.selectIndex }).toEqual({ front: 'ShopForm', tab: SHOP_TYPE_INDEX.PROP });

  await me.finish(openItemTips(propRecord(PROPS.talentWater)));
  // Searched within the tip, and noted as a point, because the second tap has to fall on the same
  // spot after the tip has given way to the shop.
  const way = me.find('月卡商店', me.find('GridTipsForm')).seenMiddle;
  await me.wait(0.5);
  tap(way);
  await me.wait(0.1);
  // By now the first tap has taken the way, so this one falls on whatever the shop has at that
  // point and must not set it off.
  await me.tapAgain(way);
  await me.wait(0.5);
  expect(front()).toBe('ShopForm');
});

test.each<[string, number, number]>([
  [FormPath.CHAPTER_FORM, PASS, 10502],
  [FormPath.COLLECT_FORM, AWARD, AWARD_TYPE.STORY_COLLECT],
  [FormPath.COMPOSE_FORM, COMPOSE, COMPOSE_TYPE.UPGRADE],
])('%s shows already, and goes to the place that a way names', async (path, fromType, place) => {
  const me = await openAs('demo');
  const show = async (opening: Promise<unknown>) => {
    await me.finish(opening);
    await me.wait(0.5);
    return me.texts(formMgr.getComponentByUid(path)!.node);
  };
  const follow = () => show(baseData.openPropFrom({ fromType, value: String(place), name: '' }));
  await show(formMgr.openFormPath(path));
  // Three readings of the same form are compared: led there while it was open, opened again
  // without naming a place, and led there after it was closed. The last one is the measure, so a
  // form that ignores the place when it already shows, or loses it on a plain reopening, fails.
  const led = await follow();
  const unmoved = await show(formMgr.openFormPath(path));
  formMgr.closeFormPath(path);
  const anew = await follow();
  expect({ led, unmoved, faults: me.faults() }).toEqual({ led: anew, unmoved: anew, faults: [] });
});

/** Pop-ups in which the player gives, pays or picks something, each with what it can be about. */
const SUBJECTS = {
  // Each function yields lists of arguments that are spread into openFormPath, which is why the
  // piece stands second here and first for the gems.
  [FormPath.EQUIP_EXCHANGE_FORM]: () => equipServerData.getEquipDataList().map((piece) => ['', piece]),
  [FormPath.EQUIP_GEM_TIPS]: () => equipServerData.getEquipDataList().map((piece) => [piece, '']),
  [FormPath.FRESH_CARD_ATTR_FORM]: () => [...cardServerData.getCardDataList().values()].map((card) => ['', card]),
  [FormPath.PROP_BAG_FORM]: () => [PROP_SUBTYPE.CLOVER, PROP_SUBTYPE.SPICE].map((subType) => [subType, '']),
  [FormPath.ROLE_GOODS_LIST_FORM]: async () =>
    (await logicClient.ApiGetPersonalShopByGroup(0, 100))!.map((shop) => [shop]),
  [FormPath.TREASURE_FORM]: () => [[TREASURE_TYPE.HIDDEN], [TREASURE_TYPE.STRATEGY]],
};

test.each(Object.entries(SUBJECTS))(
  '%s is about what was tapped last, not what lies under others',
  async (path, list) => {
    const me = await openAs('demo');
    // The list is made only after the session is open, so it draws on the data of this player;
    // finish takes plain lists and promises alike.
    const subjects: unknown[][] = await me.finish(list());
    const show = async (subject: unknown[]) =>
      me.texts((await me.finish(formMgr.openFormPath(path, ...subject)))!.node);
    // The first subject is shown right here, while the last one is only picked and is shown after
    // the bag has covered the form. There must be at least two subjects with different texts, or
    // the comparison below fails.
    const [first, last] = [await show(subjects[0]!), subjects.at(-1)!];
    await me.finish(formMgr.openFormPath(FormPath.BAG_FORM));
    expect(await show(last)).not.toEqual(first);
  },
);

test('an item can be looked at while an earlier tip lies under another screen', async () => {
  const me = await openAs('demo');
  await me.finish(openItemTips(propRecord(PROPS.starterGift)));
  // This leaves the details of one item open, which the shop then covers; they must not stand in
  // the way of the second look.
  await me.tap('八角');
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
  await me.finish(openItemTips(propRecord(PROPS.starterGift)));
  expect(front()).toBe('GridTipsForm');
  await me.tap('1级四叶草');
  // Exactly one name may be found: a leftover "八角" from the first look would lengthen the list.
  expect({ front: front(), shown: me.texts('propNameLabel'), faults: me.faults() }).toEqual({
    front: 'ChestTipsForm',
    shown: ['1级四叶草'],
    faults: [],
  });
});

test('who was expelled during a battle of his guild finds the list of guilds after it', async () => {
  const me = await openAs('demo');
  const { mapId } = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.GUILD_EXPEDITION, 140, 1)!;
  // The guild is taken away before the return, so returnFromMap starts from an expedition map of a
  // guild that the player no longer has. The list of guilds must then be the sole screen.
  guildServerData.setGuildData(null);
  await me.finish(returnFromMap(mapId, true));
  expect(me.screens()).toEqual(['GuildRankForm']);
});
