/*
 * Plays two accounts side by side, each on its own page, where what one does must show up on the
 * other. Applying, accepting, chatting and dissolving build on each other, so the steps can't be
 * reordered.
 */
import { test } from 'vitest';
import type { Player } from './player';
import { openPlayer } from './players';

async function atGuild(account: string): Promise<Player> {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  await player.enterTown(account);
  await player.tap('公会');
  return player;
}

test('one page finds the guild of another, is accepted, chats, and sees it dissolved', async () => {
  const [chief, newcomer] = await Promise.all([atGuild('demo'), atGuild('demo2')]);
  await newcomer.sees('满汉全席');
  await newcomer.tap('灶火不熄');
  // The wait starts together with the tap, so a message that is shown briefly isn't missed.
  await Promise.all([newcomer.sees('申请成功'), newcomer.tap('申请加入')]);

  await chief.tap('事务');
  await chief.tap('申请');
  await chief.sees('一键同意');
  await chief.tap('同意');
  await newcomer.losesSightOf('申请加入');

  await newcomer.tap('公会');
  await newcomer.sees('退出公会');
  await chief.tap('closeBtn');
  await chief.losesSightOf('一键同意');
  await chief.tap('公会');
  for (const player of [chief, newcomer]) {
    await player.tap('聊天');
    await player.sees('招募成员');
  }
  await newcomer.type('chatEditBox', '<b>hello</b>');
  await newcomer.tap('sendBtn');
  // `sees` looks for a part of a text, so this holds whether or not the tags are shown.
  await chief.sees('hello');

  await chief.tap('设置');
  await chief.tap('解散公会');
  await chief.tap('sureBtn');
  await newcomer.losesSightOf('招募成员');
});
