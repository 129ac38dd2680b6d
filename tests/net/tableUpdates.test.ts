/*
 * Plays a client whose operator changes a configuration table during the game, with the hall's
 * answers replaced, held back or lost on the line. Two rules meet here: a new table must wait for
 * the end of a battle and for open screens to close, and nobody may pay by a price that he has not
 * read. Each limit has its counterpart, since a slow or silent hall must not keep players from
 * paying for long. `addProp` prepares the answers. Afterwards the name of the added prop shows
 * whether the table was taken over, and the offers or calls made show whether a payment went
 * through.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { formMgr } from '../../src/core/formMgr';
import { MathUtil } from '../../src/core/mathUtil';
import { battleServerData } from '../../src/data/battleServerData';
import { equipServerData } from '../../src/data/equipServerData';
import {
  ACTIVITY_ID,
  ACTIVITY_TAB_TYPE,
  GAME_CODE,
  ROLE_BASE_ID as ID,
  RECHARGE_TYPE,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { FormPath } from '../../src/define/client';
import { enterTown } from '../../src/gallery/enterTown';
import { http } from '../../src/net/HttpUtil';
import type { ApiRoute } from '../../src/protocols';
import { CLAIM, rowOf } from '../form/activity/fixture';
import { openAs, type Session } from '../play/openAs';

/**
 * The tables do not have this id at first. Its name is therefore undefined until the client has
 * taken over the table from `addProp`.
 */
const DUMPLING = '0x1250f0f0';

/**
 * Shared by all tests in order and only ever raised, so each new edit announces an id that no
 * earlier one has used.
 */
let edits = 0;

/** The operator adds a prop while the player is in the game. With `edits`, the hall tells the latest addition once more. */
function addProp(me: Session, edit = ++edits): void {
  const jsonFile = 'propInfos';
  // The hall sends tables whole, so the new prop is added to everything the client has now.
  const jsonData = JSON.stringify({ ...analysesPropConfig.distPropInfos, [DUMPLING]: { propName: '新春八宝' } });
  me.line.reply('hall/config/GetGameConfigUniqueIdList', {
    code: GAME_CODE.SUCCESS,
    distJsonFileUniqueIDs: { ...analysesConfig.jsonFileUniqueIDs, [jsonFile]: `edit ${edit}` },
  });
  me.line.reply('hall/config/LoadGameConfigByJsonFile', { code: GAME_CODE.SUCCESS, jsonFile, jsonData });
}

const nameOf = (propID: string) => analysesPropConfig.getPropInfoByID(propID)?.propName;

test('what is new in the game has its name once somebody gets it, but changes no battle and no open screen', async () => {
  const me = await openAs('demo');
  addProp(me);
  await me.finish(formMgr.openFormPath(FormPath.BAG_FORM));
  // Set by hand instead of playing a battle. The map id means that one is under way, and 0 below
  // that it is over.
  battleServerData.battleCurrentMapId = 10101;
  // The notice has the prop id as a number, while the tables use the hexadecimal text.
  const arrUpdatePropDataList = [{ propsId: MathUtil.hex2int(DUMPLING), propsCount: 1 }];
  me.player.push('logic/notify/NotifyUpdatePropDataList', { arrUpdatePropDataList, arrDeletePropIdList: [], uin: 1 });
  await me.wait(10);
  const names = [nameOf(DUMPLING)];
  // The obstacles go one at a time. After the battle the bag is still open, so the name has to
  // stay undefined until that is closed too.
  for (const end of [() => (battleServerData.battleCurrentMapId = 0), () => formMgr.closeFormPath(FormPath.BAG_FORM)]) {
    end();
    await me.wait(10);
    names.push(nameOf(DUMPLING));
  }
  expect(names).toEqual([undefined, undefined, '新春八宝']);
});

test('after a restart, the server and the player have the same tables', async () => {
  const me = await openAs('demo');
  await me.wait(60);
  addProp(me);
  me.line.cut(5);
  await me.wait(60);
  expect(nameOf(DUMPLING)).toBe('新春八宝');
});

test('a price that the operator changes reaches the players in the town within minutes', async () => {
  const me = await openAs('demo');
  addProp(me);
  // Just over five minutes, with no reconnect and no screen opened or closed that could make the
  // client ask.
  await me.wait(301);
  expect(nameOf(DUMPLING)).toBe('新春八宝');
});

test('who has a shop open when the operator changes a price is told, once, and reads the new one in the next shop', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
  addProp(me);
  // More than twice the time in which the test above expects the change, so a message repeated
  // with each look at the hall would turn up here more than once.
  await me.wait(700);
  const told = me.toasts.filter((text) => text.includes('更新'));
  // Prepares the answers again for what the client asks once the shop is closed.
  addProp(me);
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  await me.wait(1);
  expect({ told, name: nameOf(DUMPLING) }).toEqual({ told: [expect.any(String)], name: '新春八宝' });
});

test('nobody agrees to a price that the operator has just changed, and he can pay once he has read the new one', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(31);
  const shop = () => me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
  // Taps the first buy button and looks for the label of the confirmation. Its absence means that
  // the purchase was not even offered.
  const offered = async () => {
    await me.tap(me.findAll('buyBtn')[0]!);
    return me.texts().includes('确定');
  };
  addProp(me);
  await shop();
  const before = await offered();
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  // Reopened at once and tapped without a pause. Closing and opening alone must not count as
  // having read the new price.
  const hurry = await me.finish(shop()).then(offered);
  addProp(me);
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  // Unlike the hurried attempt, this leaves a second without an open screen in which the table can
  // be taken over, so the next shop shows the new price.
  await me.wait(1);
  await shop();
  expect([before, hurry, await offered()]).toEqual([false, false, true]);
});

test('who closes an outdated shop and opens it again can pay the new price, however slow the hall is', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(31);
  const shop = () => me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
  addProp(me);
  await shop();
  await me.wait(1);
  // The next question to the hall gets no answer. Half a second after closing, the shop must all
  // the same open with the new table and let the player pay.
  me.line.lose('hall/config/GetGameConfigUniqueIdList');
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  await me.wait(0.5);
  await shop();
  await me.tap(me.findAll('buyBtn')[0]!);
  expect([nameOf(DUMPLING), me.texts().includes('确定')]).toEqual(['新春八宝', true]);
});

test('a hall that tells of new prices, and then falls silent, keeps nobody from paying for longer than a minute', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(31);
  const offered = async () => {
    await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
    await me.wait(1);
    await me.tap(me.findAll('buyBtn')[0]!);
    return me.texts().includes('确定');
  };
  addProp(me);
  // From here on the table itself does not arrive, though the hall still announces it. The list of
  // ids falls silent only after the first attempt, when the client knows that its prices are
  // outdated.
  me.line.lose('hall/config/LoadGameConfigByJsonFile', 99);
  const before = await offered();
  me.line.lose('hall/config/GetGameConfigUniqueIdList', 99);
  // Ten rounds of one second closed and five open make the minute. The shop is opened again and
  // again, so these attempts must not prolong the wait either.
  for (let tries = 0; tries < 10; tries++) {
    formMgr.closeFormPath(FormPath.SHOP_FROM);
    await me.wait(1);
    await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
    await me.wait(5);
  }
  expect([before, await offered()]).toEqual([false, true]);
});

test.each([
  ['got lost on its way at the login', true, 0],
  ['came when a battle had begun', false, 31],
])('nobody pays by an old price because the new one %s', async (_fate, isLost, seconds) => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  addProp(me);
  if (isLost) me.line.lose('hall/config/LoadGameConfigByJsonFile');
  // The callback tells whether the table may still be taken over. Returning false stands for a
  // battle that has begun meanwhile, without one being played.
  await me.finish(http.ApiGetGameConfigUniqueIdList(() => isLost));
  await me.wait(seconds);
  const offered = async () => {
    // Passing `edits` repeats the latest announcement. A new number would be a further change, and
    // its refusal would say nothing about the table that failed to get in.
    addProp(me, edits);
    await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
    await me.wait(1);
    await me.tap(me.findAll('buyBtn')[0]!);
    return me.texts().includes('确定');
  };
  const before = await offered();
  addProp(me, edits);
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  await me.wait(1);
  expect([before, await offered()]).toEqual([false, true]);
});

test('halls that give each a number of their own to the same prices keep nobody from paying', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  const jsonFile = 'propInfos';
  // The contents are what the client already has, and only the id differs from one answer to the
  // next. Ids alone would therefore look like a new price each time.
  const jsonData = JSON.stringify(analysesPropConfig.distPropInfos);
  const askAnotherHall = () => {
    const distJsonFileUniqueIDs = { ...analysesConfig.jsonFileUniqueIDs, [jsonFile]: `hall ${++edits}` };
    me.line.reply('hall/config/GetGameConfigUniqueIdList', { code: GAME_CODE.SUCCESS, distJsonFileUniqueIDs });
    me.line.reply('hall/config/LoadGameConfigByJsonFile', { code: GAME_CODE.SUCCESS, jsonFile, jsonData });
  };
  askAnotherHall();
  // Longer than the five minutes in which a changed table has to arrive, so the client meets the
  // first of the two ids before the next one is announced.
  await me.wait(340);
  askAnotherHall();
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
  await me.wait(1);
  await me.tap(me.findAll('buyBtn')[0]!);
  const isOffered = me.texts().includes('确定');
  formMgr.closeFormPath(FormPath.SHOP_FROM);
  await me.wait(1);
  expect([isOffered, me.toasts]).toEqual([true, []]);
});

/**
 * Needs a piece of equipment with a gem in `gem0`, and hands over 0 for that socket.
 */
const openSocket = () => {
  const weapon = equipServerData.getEquipDataList().find(({ gem0 }) => gem0)!;
  return formMgr.openFormPath(FormPath.EQUIP_DETACH_GEM_FORM, '', weapon, 0);
};

/**
 * Takes whichever exchange comes first in the table. The form wants the id as a number, so the
 * hexadecimal key is converted.
 */
const openExchange = () => {
  const [propID = ''] = Object.keys(analysesPropConfig.distMaterialExchanges);
  return formMgr.openFormPath(FormPath.EXCHANGE_FORM, '兑换', MathUtil.hex2int(propID));
};
const openWelfare = () => formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.ACTIVITY_WELFARE);
/**
 * Looks for the button inside the row with this title, which a plain button name could not
 * express. That is why the table below also accepts functions.
 */
const freeAward = (me: Session) => me.find('actionBtn', rowOf(me, '今日通关3次'));
const openBuilding = () => formMgr.openFormPath(FormPath.GUILD_BUILD_LEVEL_UP_FORM, 1);

// Rows without a fourth entry open their form by its path alone, while the others need arguments
// or a certain tab.
test.each<[path: string, button: string | typeof freeAward, route: ApiRoute, open?: () => Promise<unknown>]>([
  [FormPath.WISH_AWARD_FORM, 'wishOneBtn', 'logic/award/RequestGetWishAward'],
  [FormPath.HAPPY_AWARD_FORM, 'happyAwardBtn', 'logic/award/RequestGetHappyAward'],
  [FormPath.EQUIP_DETACH_GEM_FORM, 'confirmBtn', 'logic/equip/DetachEquipGem', openSocket],
  [FormPath.EXCHANGE_FORM, 'sureBtn', 'logic/prop/RequestExchangePropData', openExchange],
  [FormPath.GUILD_BUILD_LEVEL_UP_FORM, 'sureBtn', 'logic/guild/GuildBuildingLevelUp', openBuilding],
  // The operator may have put goods for sale in its place.
  [FormPath.ACTIVITY_FORM, freeAward, CLAIM, openWelfare],
])('the same where a tap pays at once: %s', async (path, button, route, open = () => formMgr.openFormPath(path)) => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(31);
  const calls: number[] = [];
  // The first round taps on a screen opened just after a change, the second after the player could
  // read it. The counts are totals, so [0, 1] means no call in the first round and exactly one in
  // the second.
  for (const _time of ['changed', 'read']) {
    addProp(me);
    await me.finish(open());
    await me.wait(1);
    await me.tap(typeof button === 'string' ? button : button(me));
    calls.push(me.line.calls(route).length);
    addProp(me);
    formMgr.closeFormPath(path);
    await me.wait(1);
  }
  expect(calls).toEqual([0, 1]);
});

// The shop is open over outdated tables, where a tap on a price would be refused. The claim that
// follows a recharge must still be sent exactly once, or the player would have paid for nothing.
test('what was paid with real money is taken all the same', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(31);
  addProp(me);
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
  await me.wait(1);
  await me.finish(http.requestRecharge(12, RECHARGE_TYPE.RMB, ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, 4));
  await me.wait(1);
  const claims = me.line.calls(CLAIM);
  formMgr.destroyAllForm();
  await me.wait(1);
  expect(claims).toHaveLength(1);
});

test('an automatic upgrade ends soon after the operator has changed a price', async () => {
  const me = await openAs('demo', (player) => {
    player.cards.clear();
    // 150 equal cards give the automatic upgrade enough material for a long run. With a few, it
    // could end by itself, and the zero at the end would say nothing about the price. Each card
    // has the same id in the map and in its own record.
    for (let i = 0; i < 150; i++)
      player.cards.set(`c${i}`, { ...player.newCard(Number(FOOD_IDS.xiaolong)), uniqueId: `c${i}` });
  });
  await me.finish(enterTown());
  await me.finish(formMgr.openFormPath(FormPath.AUTO_UPGRADE_FORM));
  const upgrades = () => me.line.calls('logic/card/CardUpgrade').length;
  // Gives the calls made within the window, not the total, so a later zero means that nothing more
  // was sent.
  const waitFor = async (seconds: number) => {
    const before = upgrades();
    await me.wait(seconds);
    return upgrades() - before;
  };
  await me.tap('autoUpgradeBtn');
  // Must be above zero. Otherwise the upgrade never ran, and its having stopped later would prove
  // nothing.
  const usual = await waitFor(3);
  addProp(me);
  await me.wait(31);
  const later = await waitFor(3);
  formMgr.closeFormPath(FormPath.AUTO_UPGRADE_FORM);
  await me.wait(1);
  expect([usual > 0, later]).toEqual([true, 0]);
});

test('an author who saves a map keeps nobody from buying, and the map still reaches the players', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  const code = GAME_CODE.SUCCESS;
  const jsonFile = 'mapInfos.json';
  // The time makes each save a new id, while the ids of the other tables, prices included, stay as
  // they are.
  const save = () =>
    me.line.reply('hall/config/GetGameConfigUniqueIdList', {
      code,
      distJsonFileUniqueIDs: { ...analysesConfig.jsonFileUniqueIDs, [jsonFile]: `of ${Date.now()}` },
    });
  // Each round takes 55 and 5 seconds, so the map is saved once a minute and the shop opened right
  // after it. None of this may show the player a message.
  for (let minute = 0; minute < 4; minute++) {
    await me.wait(55);
    save();
    await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM));
    await me.wait(5);
    formMgr.closeFormPath(FormPath.SHOP_FROM);
  }
  // Only this last save comes with prepared contents. Map 77 reaching the client shows that the
  // table is still fetched after all the announcements before it.
  save();
  const jsonData = JSON.stringify({ ...analysesChapterConfig.distMapInfos, 77: { mapName: '新关卡' } });
  me.line.reply('hall/config/LoadGameConfigByJsonFile', { code, jsonFile, jsonData });
  await me.wait(130);
  // The empty record turns a map that has not arrived into an undefined name, so the comparison
  // fails instead of the destructuring.
  const { mapName } = analysesChapterConfig.getMapInfoById(77) ?? {};
  expect({ mapName, toasts: me.toasts }).toEqual({ mapName: '新关卡', toasts: [] });
});

test('tables that the login could not load come a minute later', async () => {
  const me = await openAs('demo');
  // Repeats the loading of the login with its first answer lost. The table is changed only after
  // that, so the client has to ask again by itself.
  me.line.lose('hall/config/GetGameConfigUniqueIdList');
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  addProp(me);
  await me.wait(61);
  expect(nameOf(DUMPLING)).toBe('新春八宝');
});

test('a table that arrives when a battle has just begun waits for its end', async () => {
  const me = await openAs('demo');
  await me.wait(60);
  addProp(me);
  // Held back so that the request leaves before the battle and the answer comes during it. A check
  // made only when asking would let the table in.
  const arrive = me.line.delay('hall/config/LoadGameConfigByJsonFile');
  me.line.cut(5);
  await me.until(() => me.line.calls('hall/config/GetGameConfigUniqueIdList').length);
  await me.wait(1);
  battleServerData.battleCurrentMapId = 10101;
  arrive();
  await me.wait(2);
  const during = nameOf(DUMPLING);
  // Prepares the answers again, in case the client asks anew after the battle instead of keeping
  // what came.
  addProp(me);
  battleServerData.battleCurrentMapId = 0;
  await me.wait(10);
  expect([during, nameOf(DUMPLING)]).toEqual([undefined, '新春八宝']);
});

test('nor does he who pays while the client is still asking the hall', async () => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(31);
  addProp(me);
  // With this answer held, the client cannot know yet whether its prices are still right. The tap
  // falls into that gap and must not lead to a call, not even once the answer is there.
  const answer = me.line.delay('hall/config/GetGameConfigUniqueIdList');
  await me.finish(formMgr.openFormPath(FormPath.WISH_AWARD_FORM));
  await me.tap('wishOneBtn');
  answer();
  await me.wait(1);
  const calls = me.line.calls('logic/award/RequestGetWishAward');
  formMgr.destroyAllForm();
  await me.wait(1);
  expect(calls).toEqual([]);
});

test.each<[path: string, taps: string[], route: ApiRoute]>([
  [FormPath.WISH_AWARD_FORM, ['wishOneBtn'], 'logic/award/RequestGetWishAward'],
  // It lies in the layer of the town and the battles, but a divorce is paid for there.
  [FormPath.MARRY_FORM, ['离婚', '确定'], 'logic/game/RequestDivorce'],
])('who has had %s open for long pays no old price either: the hall is asked first', async (path, taps, route) => {
  // The divorce needs a married player. The row with the wish gets the same values.
  const me = await openAs('demo', (player) => player.setValues({ [ID.MARRY_LOVE_UIN]: 1, [ID.MARRY_WEDDING_TYPE]: 1 }));
  await me.finish(enterTown());
  await me.finish(formMgr.openFormPath(path));
  // The screen was opened long before the price changes, so what the client learned from the hall
  // at its opening says nothing about the new price.
  await me.wait(100);
  addProp(me);
  // The divorce takes two taps, and the second is the one that pays. The wish pays with its only
  // tap.
  for (const tap of taps) await me.tap(tap);
  await me.wait(1);
  const calls = me.line.calls(route);
  formMgr.destroyAllForm();
  await me.wait(1);
  // No call goes out, and the player gets exactly one message, which tells him of the update.
  expect([calls, me.toasts]).toEqual([[], [expect.stringContaining('更新')]]);
});

test.each([
  ['has a screen open', false],
  ['opens one after that', true],
])('after a restart at which the hall is the last to be back, who %s pays no old price', async (_who, isClosed) => {
  const me = await openAs('demo');
  await me.finish(enterTown());
  await me.wait(100);
  const open = () => me.finish(formMgr.openFormPath(FormPath.WISH_AWARD_FORM));
  await open();
  if (isClosed) formMgr.closeFormPath(FormPath.WISH_AWARD_FORM);
  // Set before the cut, so that it meets the first question after the restart. The client is back
  // in the game then, without having heard from the hall.
  me.line.fail('hall/config/GetGameConfigUniqueIdList');
  me.line.cut(1);
  await me.wait(10);
  // The price changes only after the failed question, so nothing that the client received on
  // reconnecting can have told it.
  addProp(me);
  if (isClosed) await open();
  await me.tap('wishOneBtn');
  await me.wait(1);
  // The tap must lead to no call in either case, whether the screen was open throughout or has
  // been opened since.
  const calls = me.line.calls('logic/award/RequestGetWishAward');
  formMgr.destroyAllForm();
  await me.wait(1);
  expect(calls).toEqual([]);
});
