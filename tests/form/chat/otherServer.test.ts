/** Lines as comm servers may send them: they know nothing of what the other servers tell. */
import { expect, test } from 'vitest';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { join } from '../../../sandbox/logic/guild/membership';
import { guildOf } from '../../../sandbox/logic/guild/state';
import { formMgr } from '../../../src/core/formMgr';
import { MESSAGE_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { ChatMessageData } from '../../../src/protocols/records';
import { amongResidents, CHAT_TAB, pushLine } from './fixture';

/**
 * Builds a line for the guild's channel, though its type is that of the hall. The sender's fields
 * are spread last and can replace any of these.
 */
const said = (message: string, from: Partial<ChatMessageData>): ChatMessageData => ({
  messageType: MESSAGE_TYPE.HALL,
  channel: 'guild',
  message,
  ...from,
});

// Two accounts exist outside the guild, and both speak in its channel. One joins afterwards, the
// other never does.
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
  // Joining comes after the lines, so the client must have kept them: both of the new member's
  // lines now appear.
  join(guildOf(me.player)!, me.player.world.accounts.findPlayer(95001)!);
  await me.until(() => me.texts('guildScrollViewNode').includes('我刚来'), 5);
  // Leaves ten more seconds in which the outsider's line, or a repeated one, could still turn up.
  await me.wait(10);
  // Picks out the three known lines and drops names and other texts. Order and repeats survive the
  // filter, so a line shown twice would fail the comparison.
  const words = me.texts('guildScrollViewNode').filter((text) => ['大家好', '我刚来', '卖金币'].includes(text));
  expect(words).toEqual(['大家好', '我刚来']);
});
