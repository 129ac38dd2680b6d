/*
 * Drives the window that sweeps stages won with three stars: how many sweeps it allows, what they
 * pay, and when they can be claimed. Most tests start with sweeping, which prepares the role
 * values before the window opens on one map, then tap buttons and read the count label, the claim
 * button and the player's values. What a battle or a sweep pays is measured on the sandbox player
 * before and after the deed, so that it can be held against the list on the screen.
 */
import { expect, test } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { grantPrivilege } from '../../../sandbox/logic/item';
import type { Player } from '../../../sandbox/Player';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { DIST_MONTH_CARD_LEVEL, GAME_CODE, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs } from '../../play/openAs';
import { winStage } from '../../play/wins';

const { PASS_VITALITY, DAILY_AUTO_VITALITY, DAILY_FUSION_COUNT, MONTH_CARD_WEEKLY, COIN, EXP, VIP } = ROLE_BASE_ID;
const { BATTLE_COIN, DOUBLE_EXP, DOUBLE_DROP } = ROLE_PRIVILEGE_TYPE;
const [MASTERED, TWO_STARS, ISLAND] = [10104, 10103, 2623101];
const SWEEP = 'logic/battle/ReceiveBattleAutoAwardList';

/**
 * Builds the preparation that openAs applies to the player. The cards are zeroed first, so that a
 * card among the given values survives.
 */
const withValues = (values: Record<number, number>) => (player: Player) => {
  for (const { baseId } of Object.values(DIST_MONTH_CARD_LEVEL)) player.values[baseId] = 0;
  Object.assign(player.values, values);
};

async function sweeping(values: Record<number, number> = {}, mapId = MASTERED) {
  const me = await openAs('demo', withValues(values));
  const form = (await me.finish(formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, mapId)))!;
  // count is a function because taps and pushed values change the label; a text read here would go
  // stale.
  return { me, form, count: () => form.countLabel!.text };
}

// The stage costs 5.
test.each([
  ['the allowance', { [DAILY_AUTO_VITALITY]: 30 }, '当天剩余:50/80', '10', true],
  ['the vitality', { [PASS_VITALITY]: 14 }, '当天剩余:80/80', '2', true],
  ['a week card', { [MONTH_CARD_WEEKLY]: 2 ** 31 - 1 }, '当天剩余:120/120', '24', true],
  ['nothing left', { [DAILY_AUTO_VITALITY]: 80 }, '当天剩余:0/80', '0', false],
])('the most sweeps follow from %s', async (_, values, left, most, canClaim) => {
  // The smaller of the allowance left and the vitality decides, divided by 5 and rounded down.
  // With 30 of 80 used, 50 are left, which gives 10; 14 vitality gives 2; the week card lifts the
  // limit to 120, and 120 vitality then gives 24.
  const { me, form, count } = await sweeping(values);
  await me.tap('最多');
  expect({ left: form.surplusLabel.text, most: count(), canClaim: form.sureBtn.interactable }).toEqual({
    left,
    most,
    canClaim,
  });
});

/** Everything that raises what a battle brings. */
function raise(player: Player): void {
  player.values[VIP] = 3000;
  for (const kind of [BATTLE_COIN, DOUBLE_EXP, DOUBLE_DROP])
    grantPrivilege(player, { privilegeType: kind, privilegeTime: 3600, value: 2 });
}

/**
 * Coins and experience are role values, not props, so they are filed under the ids of their props.
 * The other ids become hex texts, the same spelling that the test below gives to the listed items,
 * so both sides compare by key.
 */
const holdings = ({ values, props }: Player): Record<string, number> => ({
  [PROPS.coin]: values[COIN]!,
  [PROPS.exp]: values[EXP]!,
  ...Object.fromEntries([...props].map(([id, count]) => [MathUtil.dec2hex(id), count])),
});

/** What the player has gained by the deed. */
async function gains(player: Player, deed: () => Promise<unknown>): Promise<Record<string, number>> {
  const before = holdings(player);
  await deed();
  // A prop that was not held before counts from 0. What shrank or stayed the same is dropped on
  // the next line, so costs never show up among the gains.
  const now = Object.entries(holdings(player)).map(([id, count]) => [id, count - (before[id] ?? 0)] as const);
  return Object.fromEntries(now.filter(([, count]) => count > 0));
}

test.each([
  ['a stage', MASTERED],
  ['an elite stage', 10131],
  ['a floor of the tower', 512001],
  ['a trial', 2328001],
  ['a floating island', ISLAND],
])('sweeps of %s bring what the window lists, which is what a battle pays', async (_, mapId) => {
  const me = await openAs('demo', (player) => {
    raise(player);
    for (const id of [mapId, ...Array.from({ length: 10 }, (_, i) => 10101 + i)])
      player.maps.set(id, { mapId: id, mapStar: 3, passTime: 60 });
  });
  // The battle is won and measured before the window opens, under the same raised privileges that
  // the sweep will have.
  const won = await gains(me.player, () => winStage(me, mapId));
  const form = (await me.finish(formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, mapId)))!;
  const listed = form.awardList.arrItemGridDatas.flatMap((item) =>
    item?.propsId ? [[MathUtil.dec2hex(item.propsId), item.propsCount!] as const] : [],
  );
  // The count starts at 1, so one tap on plus makes it two sweeps, and the gains must be exactly
  // twice the listed amounts.
  const swept = await gains(me.player, async () => {
    await me.tap('＋');
    await me.tap('领取');
    await me.wait();
  });
  expect(swept).toEqual(Object.fromEntries(listed.map(([id, count]) => [id, 2 * count])));
  // The match goes one way: whatever the battle paid must be listed with the same count, while the
  // list may hold more.
  expect(Object.fromEntries(listed)).toMatchObject(won);
});

test('who becomes a VIP, or doubles his drops, beside the open window reads there what he gets from now on', async () => {
  const { me, form } = await sweeping();
  const counts = () => form.awardList.arrItemGridDatas.flatMap((item) => item?.propsCount ?? []);
  me.player.setValues({ [VIP]: 3000 });
  await me.wait();
  expect(counts()).toEqual([418, 99, 7, 1]);
  grantPrivilege(me.player, { privilegeType: DOUBLE_DROP, privilegeTime: 3600, value: 2 });
  await me.wait();
  // Doubled drops touch only the last two counts, 7 to 14 and 1 to 2; the first two stay at 418
  // and 99.
  expect(counts()).toEqual([418, 99, 14, 2]);
});

test('from the stage start three sweeps are paid and awarded once, and the count sinks to what is left', async () => {
  const me = await openAs('demo', withValues({ [DAILY_AUTO_VITALITY]: 60 }));
  const flour = () => me.player.propCount(Number(PROPS.flour));
  const winsToday = () => activityServerData.getDailyUpdateData()!.mapCount;
  const [before, wins] = [flour(), winsToday()];
  await me.finish(formMgr.openFormPath(FormPath.MAP_START_FORM, analysesChapterConfig.getMapInfoById(MASTERED)!));
  await me.tap('自动战斗');
  await me.wait();
  // Two taps on plus raise the count from 1 to 3, and one request carries all three sweeps.
  for (const step of ['＋', '＋', '领取']) await me.tap(step);
  await me.wait();

  expect(me.line.calls(SWEEP)).toEqual([{ mapId: MASTERED, useCount: 3 }]);
  // Three sweeps cost 15 of 120 vitality, which leaves 105, and give 7 flour each. The used
  // allowance goes from 60 to 75 of 80.
  expect({ flour: flour() - before, vitality: me.player.value(PASS_VITALITY), wins: winsToday() - wins }).toEqual({
    flour: 21,
    vitality: 105,
    wins: 3,
  });
  expect(me.texts()).toEqual(expect.arrayContaining(['三星自动奖励', 'x21', '当天剩余:5/80']));
  expect({ vitalityLabels: me.findAll('5/105').length, faults: me.faults() }).toEqual({
    vitalityLabels: 2,
    faults: [],
  });
  // The 5 that are left pay for one more sweep, so the count falls from 3 to 1.
  expect(me.texts(me.find('nextBtn').parent!)).toContain('1');
});

test.each([
  ['vitality', PASS_VITALITY, MASTERED, [4, 20]],
  ['attempts', DAILY_FUSION_COUNT, ISLAND, [0, 2]],
])('who has run out of %s can go on as soon as he has some again', async (_, counter, mapId, [tooFew, enough]) => {
  // Both buttons are tapped while the counter is 0, and neither may bring the claim button to
  // life. With 4 vitality a sweep is still out of reach; 20 would pay for four, yet the count
  // comes back as 1.
  const { me, form, count } = await sweeping({ [counter]: 0 }, mapId);
  await me.tap('－');
  expect(form.sureBtn.interactable).toBe(false);
  await me.tap('最多');
  me.player.setValues({ [counter]: tooFew! });
  await me.wait();
  expect({ count: count(), canClaim: form.sureBtn.interactable }).toEqual({ count: '0', canClaim: false });
  me.player.setValues({ [counter]: enough! });
  await me.wait();
  expect({ count: count(), canClaim: form.sureBtn.interactable }).toEqual({ count: '1', canClaim: true });
});

test('a lost claim is not sent again, whatever is pushed meanwhile', async () => {
  const { me } = await sweeping();
  me.line.lose(SWEEP);
  await me.tap('领取');
  // The second tap comes after a wait of 21, so a single recorded call shows that neither the
  // passing time nor the tap sent the claim again.
  await me.wait(21);
  await me.tap('领取');
  expect(me.line.calls(SWEEP)).toHaveLength(1);
});

test('without three stars neither the screen nor the stand-in sweeps, and it takes no other count than it allows', async () => {
  const { me, form } = await sweeping({}, TWO_STARS);
  expect(form.sureBtn.interactable).toBe(false);
  // Seventeen sweeps would cost 85, which 120 vitality covers but the daily allowance of 80 does
  // not. None of the three refusals may take any vitality.
  for (const [mapId, count, code] of [
    [TWO_STARS, 1, GAME_CODE.BATTLE_AUTO_STAR_NOT_ENOUGH],
    [MASTERED, -1, GAME_CODE.INVALID_PARAM],
    [MASTERED, 17, GAME_CODE.BATTLE_AUTO_VITALITY_NOT_ENOUGH],
  ] as const) {
    expect(await me.finish(logicClient.ApiReceiveBattleAutoAwardList(mapId, count))).toMatchObject({ res: { code } });
  }
  expect(me.player.value(PASS_VITALITY)).toBe(120);
});

test("a floating island is swept for the day's attempts, and offers no month card", async () => {
  const { me, form } = await sweeping({ [DAILY_FUSION_COUNT]: 3 }, ISLAND);
  expect(me.texts()).toContain('浮空岛消耗专属次数');
  expect(me.findAll('续费')).toEqual([]);
  for (const step of ['最多', '领取']) await me.tap(step);
  // The largest count spends all 3 attempts in one claim, and with none left the button goes dead.
  expect({ attempts: me.player.value(DAILY_FUSION_COUNT), canClaim: form.sureBtn.interactable }).toEqual({
    attempts: 0,
    canClaim: false,
  });
});

test('a tap beside the pop-up closes it, and one on its picture does not', async () => {
  const { me } = await sweeping();
  await me.tap('三星通关的关卡，不用再打也能领奖');
  expect(me.screens()).toEqual(['BattleAutoAwardForm']);
  // The first tap lands on a text inside the picture; this one goes by raw coordinates to a point
  // outside it. The wait lets the window finish closing before the screens are read.
  tap({ x: 20, y: 20 });
  await me.wait(0.5);
  expect(me.screens()).toEqual([]);
});
