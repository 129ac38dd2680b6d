/** What unfriendly players can send, seen from the chair of the one who receives it. */
import { describe, expect, test } from 'vitest';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { friends } from '../../../sandbox/logic/friend';
import { sendMail } from '../../../sandbox/logic/mail/post';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { FRIEND_TYPE, MARRY_STATUS, MESSAGE_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/constant';
import { logicClient } from '../../../src/net/LogicClient';
import type { ChatMessageData } from '../../../src/protocols/records';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { pushLine, pushNotice } from './fixture';

const { HALL, TEAM_INVITE, GUILD_INVITE, MARRY_INVITE, ROLE_LOGIN } = MESSAGE_TYPE;
const BLOCKED = { uin: 95001, roleName: '坏邻居' };
const STRANGER = { uin: 95002, roleName: '阿七' };
type Sender = typeof BLOCKED;

/** Passes an invitation on without the checks of a server. */
const invite = (me: Session, record: Partial<ChatMessageData>) =>
  me.player.push('comm/notify/NotifyInviteData', {
    systemMessageData: { message: '', messageType: TEAM_INVITE, ...record },
  });

const inviteToTeam = (me: Session, { uin }: Sender) =>
  invite(me, { inviteUin: uin, desc: '快来', mapId: 10101, teamId: uin });

/** A player with somebody on his black list, who has neither a guild nor a spouse. */
async function withBlacklist(): Promise<Session> {
  const { me } = await inTown('demo2', (player) => {
    for (const { uin, roleName } of [BLOCKED, STRANGER]) player.world.accounts.addExtra(uin, roleName, NEW_ROLE);
    friends(player)[BLOCKED.uin] = FRIEND_TYPE.BLACK;
  });
  return me;
}

describe('the black list', () => {
  test.each<[string, (me: Session, sender: Sender) => unknown]>([
    ['an invitation to a team', inviteToTeam],
    [
      'an invitation to a guild',
      (me, { roleName }) => invite(me, { messageType: GUILD_INVITE, roleName, guildName: '灶王会', guildId: 1001 }),
    ],
    [
      'a proposal',
      (me, sender) =>
        invite(me, {
          ...sender,
          messageType: MARRY_INVITE,
          marryStatus: MARRY_STATUS.REQUEST_MARRY,
          mateUin: me.player.uin,
        }),
    ],
    [
      'a line in the hall',
      (me, sender) => pushLine(me, { ...sender, messageType: HALL, channel: 'hall', message: '鼠辈' }),
    ],
    [
      'a greeting for his title',
      (me, sender) =>
        pushNotice(me, {
          ...sender,
          messageType: ROLE_LOGIN,
          message: '',
          logicGroupId: accountServerData.getCurrentLogicGroupId(),
          equipIds: [0x14200010],
        }),
    ],
  ])('keeps away %s, and only from who is on it', async (_, send) => {
    const me = await withBlacklist();
    const silence = me.texts().join();
    send(me, BLOCKED);
    await me.wait(2);
    expect(me.texts().join()).toBe(silence);
    send(me, STRANGER);
    await me.until(() => me.texts().join() !== silence, 5);
  });

  test('keeps letters out of the inbox, those that lie there and new ones', async () => {
    const me = await withBlacklist();
    const write = ({ uin }: Sender, subject: string) =>
      sendMail(me.player, { sender: me.player.world.accounts.findPlayer(uin)!, subject, text: '' });
    write(BLOCKED, '旧的坏信');
    await me.finish(formMgr.openFormPath(FormPath.MAIL_FORM));
    write(BLOCKED, '新的坏信');
    write(STRANGER, '好信');
    await me.until(() => me.texts('mailListNode').includes('好信'));
    expect(me.texts('mailListNode').filter((text) => text.includes('坏信'))).toEqual([]);
  });

  test('hides the earlier lines of somebody who is put on it', async () => {
    const me = await withBlacklist();
    const say = (sender: Sender, message: string) =>
      pushLine(me, { ...sender, messageType: HALL, channel: 'hall', message });
    say(STRANGER, '鼠辈');
    say({ uin: 95003, roleName: '小八' }, '别吵');
    await me.finish(logicClient.ApiAddFriendData(STRANGER.uin, FRIEND_TYPE.BLACK, 1));
    await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM));
    expect(me.findAll('talkLabel').flatMap((node) => me.texts(node))).toEqual(['别吵']);
  });

  test('closes the question of somebody who is put on it meanwhile', async () => {
    const me = await withBlacklist();
    inviteToTeam(me, STRANGER);
    await me.until(() => me.screens().includes('BaseTips'));
    await me.finish(logicClient.ApiAddFriendData(STRANGER.uin, FRIEND_TYPE.BLACK, 1));
    await me.wait();
    expect(me.screens()).toEqual(['TownForm']);
  });
});
