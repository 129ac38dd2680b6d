/*
 * Opens the windows that show awards, directly or through a claim, and checks both their order and
 * what can be seen of them. Awards opened directly are recorded at once but shown one by one, each
 * close letting the next appear. The tests of the layout measure corners and edges of nodes in
 * world coordinates, so they hold for whatever sizes the windows choose. For claims, the reply
 * decides between the award and a refusal, while what is shown belongs to the moment of the tap.
 */
import { expect, it, vi } from 'vitest';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { cardRecordOfModel, currencyRecord } from '../../../src/data/items';
import { AWARD_TYPE, GAME_CODE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { claiming, onClaim } from '../../../src/dialog/claim';
import { refusalText, request } from '../../../src/dialog/request';
import { Button, game, type Node, type Point, Sprite } from '../../../src/engine';
import { logicClient } from '../../../src/net/LogicClient';
import { isCutOffAt, nodesFromBack } from '../../play/legible';
import { openAs } from '../../play/openAs';
import { place } from '../base/fixture';

/**
 * Frozen, so a window that added to or sorted the caller's list would throw. Only the list is
 * protected, not the record in it.
 */
const coins = (value: number) => Object.freeze([currencyRecord(ROLE_BASE_ID.COIN, value)]);
/**
 * A missing sprite or frame becomes the empty name, which is not in the list, so it counts as no
 * part of the steamer.
 */
const isOfSteamer = (sprite: Sprite | null) => ['steam', 'basket'].includes(sprite?.frame?.name ?? '');
/**
 * One number serves as amount and title, so each award can be recognised: 3 is shown as 第3份 and
 * x3.
 */
const openAward = (value: number) => formMgr.openFormPath(FormPath.AWARD_TIP_FORM, coins(value), `第${value}份`);

it('records every award at once and shows them one after the other, also those that come while it loads', async () => {
  const me = await openAs('demo');
  // The second is opened while the first still loads, and the third when a window is already
  // there; neither may be lost or overtake another.
  await me.finish(Promise.all([openAward(2), openAward(3)]));
  await me.finish(openAward(4));
  expect(baseData.arrAwardRecordDataList.map(({ gridData }) => gridData.value)).toEqual([2, 3, 4]);
  for (const value of [2, 3, 4]) {
    expect(me.texts()).toEqual(expect.arrayContaining([`第${value}份`, `x${value}`]));
    await me.tap('PropGrid');
    // A tap on a prize opens no further window above the award.
    expect(me.screens()).toEqual(['AwardTipForm']);
    await me.tap('closeBtn');
    await me.wait(0.5);
  }
  expect(me.screens()).toEqual([]);
});

it('a double tap on the close button leaves the next award to be seen', async () => {
  const me = await openAs('demo');
  await me.finish(Promise.all([openAward(2), openAward(3)]));
  await me.tap('closeBtn');
  await me.wait(0.1);
  // The second tap comes 0.1 s after the first, when the next award may already lie under the
  // finger. It must not close what has not been seen yet.
  await me.tapAgain('closeBtn');
  expect(me.texts()).toContain('第3份');
  await me.tap('closeBtn');
  expect(me.screens()).toEqual([]);
});

it.each([6, 8])('all of %d raised cards lie in the light', async (count) => {
  const me = await openAs('demo');
  const cards = Object.keys(analysesCardConfig.getCardInfos())
    .slice(0, count)
    .map((modelID) => cardRecordOfModel(modelID, 3));
  await me.finish(formMgr.openFormPath(FormPath.CARD_AWARD_TIP_FORM, cards, '强化结果'));
  await me.wait(1);
  const light = game.root.findComponents(Sprite).find(({ frame }) => frame?.name === 'light')!.node;
  // Half the width and height to either side of the middle give four corners a card, so 8 cards
  // make 32 points.
  const corners = me
    .findAll('CardGrid')
    .flatMap((cell) =>
      [-0.5, 0.5].flatMap((x) => [-0.5, 0.5].map((y) => cell.toWorld({ x: x * cell.width, y: y * cell.height }))),
    );
  // In the light's own coordinates the distance counts from its middle, whatever its scale, and
  // can be compared with half its width as a radius.
  const fromMiddle = corners.map((corner) => {
    const { x, y } = light.toLocal(corner);
    return Math.hypot(x, y);
  });
  // Guards the next check: without any corners the maximum would be -Infinity and would pass.
  expect(corners).toHaveLength(4 * count);
  expect(Math.max(...fromMiddle)).toBeLessThan(light.width / 2);
});

it('twelve of sixteen prizes are seen whole, above the steamer', async () => {
  const me = await openAs('demo');
  const prizes = Array.from({ length: 16 }, () => coins(5)).flat();
  await me.finish(formMgr.openFormPath(FormPath.AWARD_TIP_FORM, prizes, '奖励'));
  await me.wait(1);
  const nodes = nodesFromBack(game.root);
  // The nodes are sorted from back to front, so the slice from the prize onwards holds what is
  // drawn over it. A point is hidden if it is cut off or if a part of the steamer covers it there.
  const isHiddenAt = (prize: Node, point: Point) =>
    isCutOffAt(prize, point) ||
    nodes.slice(nodes.indexOf(prize)).some((node) => isOfSteamer(node.getComponent(Sprite)) && node.contains(point));
  // Tests the middle of the top and bottom edges only, as prizes are lost from sight upwards or
  // downwards here.
  const whole = me
    .findAll('PrizeGrid')
    .filter((prize) => [-0.5, 0.5].every((y) => !isHiddenAt(prize, prize.toWorld({ x: 0, y: y * prize.height }))));
  expect(whole).toHaveLength(12);
});

it('shows what a claim has brought, and the refusal of a second one', async () => {
  // Enough activity for the first claim to succeed, so that the second is refused only because the
  // award has been taken.
  const me = await openAs('demo', (player) => player.setValues({ [ROLE_BASE_ID.TASK_ACTIVE_VALUE]: 999 }));
  const claim = () =>
    me.finish(request(null, () => logicClient.ApiRequestGetAward(AWARD_TYPE.DAILY_ACTIVE, 1), claiming()));
  await claim();
  await me.wait();
  expect(me.texts()).toContain('恭喜获得');
  await me.tap('closeBtn');
  await claim();
  await me.wait();
  expect({ screens: me.screens(), texts: me.texts() }).toEqual({
    screens: ['BaseTips'],
    texts: expect.arrayContaining([refusalText(GAME_CODE.AWARD_HAS_AWARDED)]),
  });
});

it.each([0, 1])('hands a claim back to its opener only when it is claimable: %i', async (claimable) => {
  const me = await openAs('demo');
  const claim = vi.fn();
  await me.finish(formMgr.openFormPath(FormPath.REWARD_TIP_FORM, coins(5), '奖励', claimable, claim));
  await me.tap('rewardBtn');
  // The flag is also the expected number of calls, 0 or 1. In both cases the window stays and
  // records nothing, so the rest is left to its opener.
  expect(claim).toHaveBeenCalledTimes(claimable);
  expect({ screens: me.screens(), recorded: baseData.arrAwardRecordDataList }).toEqual({
    screens: ['RewardTipForm'],
    recorded: [],
  });
});

it('shows the award of the entry that was tapped, whatever the row holds at the reply', async () => {
  const me = await openAs('demo', (player) => player.setValues({ [ROLE_BASE_ID.TASK_ACTIVE_VALUE]: 999 }));
  const node = place();
  node.setSize(100, 100);
  // Stands for a row that is reused for another entry. The rules read it when they are called, so
  // the moment of that call decides which award is shown.
  let entry = 7;
  const rulesOf = (value: number) => ({ title: `第${value}份`, awards: () => coins(value) });
  onClaim(
    node.addComponent(Button),
    () => logicClient.ApiRequestGetAward(AWARD_TYPE.DAILY_ACTIVE, 1),
    () => rulesOf(entry),
  );
  // Not awaited yet, so that the entry changes from 7 to 8 between the tap and the reply. The
  // window still has to show 7.
  const tapped = me.tap(node);
  entry = 8;
  await tapped;
  await me.wait();
  expect(me.texts()).toEqual(expect.arrayContaining(['第7份', 'x7']));
});
