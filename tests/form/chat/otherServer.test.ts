/** Lines as comm servers may send them: they know nothing of what the other servers tell, and may repeat a player's own. */
import { expect, test } from 'vitest';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { join } from '../../../sandbox/logic/guild/membership';
import { guildOf } from '../../../sandbox/logic/guild/state';
import { formMgr } from '../../../src/core/formMgr';
import { roleServerData } from '../../../src/data/roleServerData';
import { MESSAGE_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { ChatMessageData } from '../../../src/protocols/records';
import { amongResidents, CHAT_TAB, pushLine, speak } from './fixture';

const said = (message: string, from: Partial<ChatMessageData>): ChatMessageData => ({
  messageType: MESSAGE_TYPE.HALL,
  channel: 'guild',
  message,
  ...from,
});

test('the first words of a new member are heard, though they come before the news that he has joined', async () => {
  const { me } = await amongResidents('demo', ({ world }) => {
    for (const [uin, roleName] of [
      [95001, '新来的'],
      [95002, '路人'],
    ] as const)
      world.accounts.addInvented(uin, roleName, NEW_ROLE);
  });
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.GUILD));
  for (const words of ['大家好', '我刚来']) pushLine(me, said(words, { uin: 95001, roleName: '新来的' }));
  pushLine(me, said('卖金币', { uin: 95002, roleName: '路人' }));
  await me.wait(1);
  join(guildOf(me.player)!, me.player.world.accounts.findPlayer(95001)!);
  await me.until(() => me.texts('guildScrollViewNode').includes('我刚来'), 5);
  await me.wait(10);
  const words = me.texts('guildScrollViewNode').filter((text) => ['大家好', '我刚来', '卖金币'].includes(text));
  expect(words).toEqual(['大家好', '我刚来']);
});

test('a new member is heard though no news has told of him', async () => {
  const { me } = await amongResidents('demo', ({ world }) => {
    world.accounts.addInvented(95001, '新来的', NEW_ROLE);
  });
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.GUILD));
  me.line.tamper('down', 'logic/notify/NotifyUpdateGuildMember', () => null);
  join(guildOf(me.player)!, me.player.world.accounts.findPlayer(95001)!);
  await me.wait(1);
  pushLine(me, said('大家好', { uin: 95001, roleName: '新来的' }));
  await me.until(() => me.texts('guildScrollViewNode').includes('大家好'), 5);
});

test.each(['before', 'after'])('a private line that the server sends back %s its reply is shown once', async (when) => {
  const { me } = await amongResidents();
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.SINGLE, 90002));
  const shown = () => me.texts('singleScrollViewNode').filter((text) => text === '在吗');
  for (const times of [1, 2]) {
    const answer = me.line.delay('comm/chat/SendChat');
    await speak(me, '在吗');
    const own = { uin: roleServerData.getCurrentUin(), channel: 'single', targetUin: 90002 };
    if (when === 'before') pushLine(me, said('在吗', own));
    await me.wait(0.2);
    answer();
    await me.wait(0.2);
    if (when === 'after') pushLine(me, said('在吗', own));
    await me.wait(0.2);
    expect(shown()).toHaveLength(times);
  }
  formMgr.closeFormPath(FormPath.CHAT_FORM);
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.SINGLE, 90002));
  expect(shown()).toHaveLength(2);
  expect(me.faults()).toEqual([]);
});
