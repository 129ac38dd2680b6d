import { expect, test } from 'vitest';
import type { Player } from './player';
import { openPlayer } from './players';

async function atGuild(account: string): Promise<Player> {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  await player.enterTown(account);
  await player.tapAtRest('公会');
  return player;
}

const noLongerSees = (player: Player, text: string) =>
  expect.poll(() => player.texts(), { timeout: 60_000 }).not.toContain(text);

test('one page finds the guild of another, is accepted, chats, and sees it dissolved', {
  timeout: 400_000,
}, async () => {
  const [chief, newcomer] = [await atGuild('demo'), await atGuild('demo2')];
  await newcomer.sees('满汉全席');
  await newcomer.tapAtRest('灶火不熄');
  await newcomer.tap('申请加入');
  await newcomer.sees('申请成功');

  await chief.tapAtRest('事务');
  await chief.tap('申请');
  await chief.sees('一键同意');
  await chief.tap('同意');
  await noLongerSees(newcomer, '申请加入');

  await newcomer.tapAtRest('公会');
  await newcomer.sees('退出公会');
  await chief.tap('closeBtn');
  await noLongerSees(chief, '一键同意');
  await chief.tapAtRest('公会');
  for (const player of [chief, newcomer]) {
    await player.tapAtRest('聊天');
    await player.sees('招募成员');
  }
  await newcomer.type('chatEditBox', '<b>hello</b>');
  await newcomer.tap('sendBtn');
  await chief.sees('hello');

  await chief.tap('设置');
  await chief.tapAtRest('解散公会');
  await chief.tapAtRest('sureBtn');
  await noLongerSees(newcomer, '招募成员');
});
