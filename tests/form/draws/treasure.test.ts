/*
 * Follows treasure pools from the sums behind them to the screens where they are drawn. One test
 * feeds poolOf directly, and the others log in, open a treasure and compare keys, ingots, turns
 * and buttons with the requests sent. Once the rare prizes are out, drawing ends and the rest can
 * be claimed for nothing, so several tests guard against a draw being paid before the client knows
 * this. The hidden treasure and its tasks are covered at the end, from the recharge that unlocks
 * them to a claimed task.
 */
import { expect, test } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import type { Player } from '../../../sandbox/Player';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import { baseData } from '../../../src/data/baseData';
import { propNameOf } from '../../../src/data/items';
import { GAME_CODE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, TREASURE_TYPE } from '../../../src/define/client';
import { CardView } from '../../../src/form/base/CardView';
import { poolOf } from '../../../src/form/treasure/pool';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, reload } from '../../play/openAs';

const OPEN = 'logic/activity/OpenTreasureAward';
const KEY = Number(PROPS.key);

/**
 * The prepare step changes the player before the login. The form is returned too, for tests that
 * read its nodes directly.
 */
async function openTreasure(type: number, prepare?: (player: Player) => void) {
  const me = await openAs('demo', prepare);
  const form = (await me.finish(formMgr.openFormPath(FormPath.TREASURE_FORM, type)))!;
  return { me, form };
}

// The numbers drawn stand in the order of the prizes, which start at 1, 2 and 2. Used up prizes
// are left out, but the chances of the others stay at 100 of 300, or 33.33. An empty pool shows
// the three prizes again, without a count and with a chance of 1.
test.each([
  ['untouched', [0, 0, 0], ['1 33.33', '2 33.33', '2 33.33'], false],
  ['without a common prize', [0, 2, 1], ['1 33.33', '1 33.33'], false],
  ['without its rare prize', [1, 0, 1], ['2 33.33', '1 33.33'], true],
  ['that is empty', [1, 2, 2], Array(3).fill('undefined 1.00'), true],
])('a pool %s', (_name, drawn, shown, areRaresOut) => {
  // The first prize is the rare one, since !awardIndex holds for index 0 alone. Its single piece
  // decides areRaresOut.
  const prizes = [1, 2, 2].map((awardCount, awardIndex) => ({
    awardIndex,
    awardCount,
    propID: '',
    propCount: 1,
    probability: 100,
    rareAward: Number(!awardIndex),
  }));
  const info = {
    uniqueId: 1,
    buyPropID: '',
    buyMaxCount: 1,
    costMoney: 1,
    totalAwardCount: 5,
    arrOpenPropInfoList: [],
    arrTreasureAwardInfoList: prizes,
  };
  const pool = poolOf(
    info,
    drawn.map((receiveAwardCount, awardIndex) => ({ uniqueId: 1, awardIndex, receiveAwardCount })),
  );
  expect({
    shown: pool.shown.map((prize) => `${prize.awardCount} ${prize.probability.toFixed(2)}`),
    areRaresOut: pool.areRaresOut,
  }).toEqual({ shown, areRaresOut });
});

test('a pool is drawn until the rare prizes are out, the rest is claimed, and a new login finds it empty', async () => {
  const { me, form } = await openTreasure(0, (player) => player.props.set(KEY, 100));
  // The award screen needs time to appear before it can be closed, and the form beneath needs a
  // moment afterwards. Without this the next tap could land on the award screen.
  const closeAwards = async () => {
    await me.wait(0.6);
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.wait();
  };
  // The prizes come by chance, so the number of rounds is not fixed. The button for ten draws
  // disappears once the pool no longer needs paid draws.
  while (form.openTenBtn.node.active) {
    await me.tap('openTenBtn');
    await closeAwards();
  }
  // Ten draws cost nine keys, so the keys spent must be nine times the requests sent.
  expect(100 - me.player.propCount(KEY)).toBe(9 * me.line.calls(OPEN).length);
  // The paid draws may have emptied the pool by themselves, and then there is no rest to claim.
  if (form.surplusAwardBtn.interactable) await me.tap('领取剩余奖励');
  await closeAwards();
  // Looking at all prizes again must not add them to the player's award history.
  const history = baseData.arrAwardRecordDataList.length;
  await me.tap('抽奖记录');
  await closeAwards();
  expect(baseData.arrAwardRecordDataList).toHaveLength(history);
  expect({
    button: me.texts('surplusAwardBtn'),
    turns: me.texts('receiveAwardCountLabel'),
    faults: me.faults(),
  }).toEqual({ button: ['已获所有奖励'], turns: ['转动50/50次'], faults: [] });

  // A new login drops what the client remembered, so the empty pool must come from what the server
  // kept. Asking for the rest a second time is refused.
  const again = await reload(me, 'demo');
  await again.finish(formMgr.openFormPath(FormPath.TREASURE_FORM));
  expect(again.texts()).toContain('已获所有奖励');
  const surplus = await again.finish(logicClient.ApiReceiveTreasureSurplusAward(1));
  expect(surplus).toMatchObject({ res: { code: GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED } });
});

test('a rare prize of which an operator has left none is neither promised nor waited for', async () => {
  const me = await openAs('demo');
  const prizes = analysesActivityConfig.getTreasureActivityInfoByUid(1)!.arrTreasureAwardInfoList;
  const [gone, rare] = prizes.filter(({ rareAward }) => rareAward === 1);
  // The first rare prize has no pieces from the start, and the push below reports the other one as
  // drawn. A count that waited for the first would never offer the rest.
  gone!.awardCount = 0;
  const drawn = [{ uniqueId: 1, awardIndex: rare!.awardIndex, receiveAwardCount: 1 }];
  // The push comes before the form opens, so the form has to take the drawn prizes from the
  // client's data.
  me.player.push('logic/notify/NotifyUpdateTreasureAwardData', { arrTreasureAwardDataList: drawn });
  await me.finish(formMgr.openFormPath(FormPath.TREASURE_FORM, TREASURE_TYPE.PLAIN));
  expect({ promised: me.texts('rareAwardNameLabel'), button: me.texts('surplusAwardBtn') }).toEqual({
    promised: [propNameOf(rare!.propID)],
    button: ['领取剩余奖励'],
  });
});

test('no draw is paid before the player knows whether he can have the rest for nothing', async () => {
  const { me } = await openTreasure(0);
  me.line.manner = 'usual';
  // Holds back the push that tells which prizes were drawn, until tell is called. The draw's own
  // answer is not enough to know whether the rare prizes are out.
  const tell = me.line.delay('logic/notify/NotifyUpdateTreasureAwardData');
  await me.tap('openOneBtn');
  await me.wait(2);
  // While that push is awaited, both buttons must do nothing, and the single request is the proof.
  for (const button of ['openOneBtn', 'openTenBtn']) await me.tap(button);
  expect(me.line.calls(OPEN)).toHaveLength(1);
  tell();
  await me.until(() => me.screens().includes('AwardTipForm'));
  expect(me.texts('receiveAwardCountLabel')).toEqual(['转动1/50次']);
});

test('a treasure that was not open yet at the login can be entered without another one', async () => {
  const me = await openAs('demo');
  // Empties the client's list of open treasures, as if this one had opened after the login. The
  // form must get what it needs without stopping at a message.
  activityServerData.updateTreasureAwardOpenData([]);
  await me.finish(formMgr.openFormPath(FormPath.TREASURE_FORM, TREASURE_TYPE.HIDDEN));
  expect(me.screens()).not.toContain('BaseTips');
  expect(me.texts('receiveAwardCountLabel')).toEqual(['转动0/50次']);
});

test('the keys of an operator have no small picture, so their own one shows what a draw costs', async () => {
  const me = await openAs('demo');
  // Changes the key of the first treasure before the form opens, as the picture is chosen from the
  // table. The frame must then be filled by the prop's usual picture.
  analysesActivityConfig.distTreasureActivityInfos[1]!.buyPropID = PROPS.jujube;
  const form = (await me.finish(formMgr.openFormPath(FormPath.TREASURE_FORM, 0)))!;
  await me.wait(0.5);
  expect(form.costPropSprite.frame).not.toBeNull();
});

test('a treasure that costs ingots follows them, and a lost reply is not paid for twice', async () => {
  const { me } = await openTreasure(1);
  const ingots = me.player.value(ROLE_BASE_ID.MONEY);
  // The draw is carried out and its reply dropped. The label is still down by 20 ingots and counts
  // one turn, as the pushes arrive.
  me.line.lose(OPEN);
  await me.tap('openOneBtn');
  await me.wait(25);
  await me.tap('openOneBtn');
  // Buying is tried as well as drawing, since either could charge the player again while the
  // outcome of the first draw is open.
  await me.tap('buyPropBtn');
  expect({ ingots: me.texts('propCountLabel'), turns: me.texts('receiveAwardCountLabel') }).toEqual({
    ingots: [`${ingots - 20}`],
    turns: ['转动1/50次'],
  });
  expect(me.screens()).not.toContain('BuyTipForm');
  expect(me.line.calls(OPEN)).toHaveLength(1);
});

test('the hidden treasure is shut until the first recharge', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM));
  await me.tap('treasureBtn');
  expect(me.texts('BaseTips')).toContain('首充解锁');
  // The server must refuse on its own account too, so the request is made directly, past the
  // locked button.
  expect(await me.finish(logicClient.ApiOpenTreasureAward(8, 1))).toMatchObject({
    res: { code: GAME_CODE.ACTIVITY_NOT_IN_TIME },
  });
  await me.tap('sureBtn');

  // The treasure is open until the time held in this value. Three and a half days ahead read as 3
  // days, because whole days are counted.
  await me.finish(me.player.setValues({ [ROLE_BASE_ID.HIDDEN_TASK_TIME]: me.player.world.now() + 3.5 * 86400 }));
  await me.tap('treasureBtn');
  await me.until(() => me.screens().includes('TreasureForm'));
  expect(me.texts('activityTimeLabel')).toEqual(['剩余时间3天']);

  // One second past the end, the treasure no longer exists for the server, and even buying its key
  // is refused.
  me.player.setValues({ [ROLE_BASE_ID.HIDDEN_TASK_TIME]: me.player.world.now() - 1 });
  const bought = await me.finish(logicClient.ApiBuyTreasureProp(8, 1));
  expect(bought).toMatchObject({ res: { code: GAME_CODE.ACTIVITY_NOT_EXIST } });
});

test('the hidden tasks promise the card of the treasure that is open, though the tables still hold an earlier one', async () => {
  const me = await openAs('demo');
  const open = activityServerData.getTreasureAwardOpenData(TREASURE_TYPE.HIDDEN)!;
  // Points the client's record of the open treasure at another pool and opens the form afresh,
  // since the card is chosen on opening. The form is closed each time, so the second call cannot
  // read the first card.
  const promised = async (uniqueId: number) => {
    open.uniqueId = uniqueId;
    const form = (await me.finish(formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM)))!;
    const { modelID } = form.rareAwardNode.findComponent(CardView)!;
    form.close();
    return modelID;
  };
  // Two pools must promise two different cards. A form that took the first hidden treasure in the
  // tables would show the same card twice.
  expect(await promised(1)).not.toBe(await promised(8));
});

test('a hidden task leads to its screen, is done there, and is claimed', async () => {
  const me = await openAs('demo');
  // Opens the form again and looks the row up anew, because going to the task's screen leaves the
  // old row behind.
  const wishRow = async () => {
    await me.finish(formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM));
    await me.wait(0.3);
    return me.findAll('HiddenActivityItem').find((row) => me.texts(row).includes('许愿10次'))!;
  };
  await me.tap('gotoBtn', await wishRow());
  await me.until(() => me.screens().includes('WishAwardForm'));
  // Ten wishes at once fulfil the task, so the row that is fetched next must offer its claim
  // button instead of the way to the screen.
  await me.tap('wishTenBtn');
  await me.tap('closeBtn');
  const row = await wishRow();
  await me.tap('claimBtn', row);
  expect(me.texts(row)).toContain('已领取');
  expect(me.screens()).toContain('AwardTipForm');
  expect(me.faults()).toEqual([]);
});
