/*
 * Takes two accounts, each in a page of its own, through one stage as a team and then one arena
 * match against each other. The forms are driven by taps, and a step on one page that depends on
 * the other page comes after a wait for what the other has caused. Steps taken by both go through
 * `both`, and the battle itself is read through the `Field` that `playing` returns once the scene
 * is playing. Page errors are compared with an empty list at the very end.
 */
import { expect, test } from 'vitest';
import { FormPath } from '../../src/define/client';
import type { Player } from './player';
import { openPlayer } from './players';
import { both, leaveResult, playing, reaches } from './together';

async function inTown(account: string): Promise<Player> {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  await player.enterTown(account);
  return player;
}

test('two pages form a team, win a stage together, and then meet in the arena', async () => {
  const [captain, friend] = await Promise.all([inTown('demo'), inTown('demo2')]);
  // Both players arrive at the same place, where one figure hides the other's name.
  await captain.page.keyboard.press('ArrowRight', { delay: 1500 });
  await friend.sees('小灶王');
  await both((player) => player.tap('teamPassCountLabel'));
  await captain.tap('createTeamBtn');
  await friend.tap('加入');
  await captain.sees('请离');
  await captain.tap('selectChapterBtn');
  await captain.tap('灶台城');
  await friend.sees('灶台城');
  await captain.tap('closeBtn');
  await captain.tap('开始战斗');

  await both(async (player) => {
    await reaches(player, '退出战斗');
    await player.tap('startBattleBtn');
  });
  const fields = await both(playing);
  await captain.tap('speedValueBtn');
  await both((player) => player.tap('autoBattleBtn'));
  await both((player) => reaches(player, '获得奖励'));
  const ends = await Promise.all(
    fields.map((field) =>
      field.ask(({ battleGameResultData: result }) => {
        const { mapId, passStar, passTime } = result!;
        return { mapId, isWon: passStar > 0, passTime };
      }),
    ),
  );
  // The time is taken from the first result, so any time passes as long as both pages report the
  // same one.
  expect(ends).toEqual(Array(2).fill({ mapId: 10101, isWon: true, passTime: ends[0]!.passTime }));
  await both((player) => leaveResult(player, '离队'));
  await captain.sees('开始战斗');

  await friend.tap('离队');
  await captain.sees('虚位以待');
  await captain.tap('离队');
  await both(async (player) => {
    await player.whereIs('createTeamBtn');
    await player.tap('closeBtn');
    await player.page.evaluate(async (path) => void (await dev.formMgr.openFormPath(path)), FormPath.SINGLE_MATCH_FORM);
    await player.tap('开始匹配');
  });
  const [, field] = await both(playing);
  // The friend gives up only after more than 400 battle frames, which is why the rates below are
  // 100.00% for the captain and 0.00% for the friend.
  await field!.until(({ battle }) => battle.battleGameFrames > 400);
  await friend.tap('leaveBattleBtn');
  await friend.tap('sureBtn');
  await both((player) => leaveResult(player, '开始匹配'));
  await Promise.all([captain.sees('100.00%'), friend.sees('0.00%')]);
  expect([...captain.errors, ...friend.errors]).toEqual([]);
});
