/** What unfriendly players can send, seen from the chair of the one who receives it. */
import { describe, expect, test } from 'vitest';
import { TRINKETS } from '../../../content/cast';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { friends } from '../../../sandbox/logic/friend';
import { courtBy } from '../../../sandbox/logic/marry/wedding';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { FRIEND_TYPE, MARRY_STATUS, MESSAGE_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { logicClient } from '../../../src/net/LogicClient';
import type { Session } from '../../play/openAs';
import { comeBack, inTown } from '../../town/fixture';
import { pick } from '../mail/fixture';
import { decline, invite, inviteToTeam, isAsked, pushLine, pushNotice, type Sender } from './fixture';

const { HALL, GUILD_INVITE, MARRY_INVITE, ROLE_LOGIN } = MESSAGE_TYPE;
/**
 * Two senders who differ in number and name, so that a test can send the same message from each.
 * Just withBlacklist puts the first of them on the list; in the last test he is an ordinary
 * account.
 */
const BLOCKED = { uin: 95001, roleName: '坏邻居' };
const STRANGER = { uin: 95002, roleName: '阿七' };

/**
 * The record carries the inviter's name but not his number. Keeping a blocked player's guild
 * invitation away therefore has to work from the name.
 */
const inviteToGuild = (me: Session, { roleName }: Sender) =>
  invite(me, { messageType: GUILD_INVITE, roleName, guildName: '灶王会', guildId: 1001 });

/**
 * The sender's fields come first, so they cannot displace the type, the status or the addressee.
 */
const propose = (me: Session, sender: Sender) =>
  invite(me, {
    ...sender,
    messageType: MARRY_INVITE,
    marryStatus: MARRY_STATUS.REQUEST_MARRY,
    mateUin: me.player.uin,
  });

/** A player with somebody on his black list, who has neither a guild nor a spouse. */
async function withBlacklist(): Promise<Session> {
  const { me } = await inTown('demo2', (player) => {
    // Both become accounts of the world, but one alone gets an entry among the player's friends.
    // The difference between them is then the black list and nothing else.
    for (const { uin, roleName } of [BLOCKED, STRANGER]) player.world.accounts.addInvented(uin, roleName, NEW_ROLE);
    friends(player)[BLOCKED.uin] = FRIEND_TYPE.BLACK;
  });
  return me;
}

describe('the black list', () => {
  test.each<[string, (me: Session, sender: Sender) => unknown]>([
    ['an invitation to a team', inviteToTeam],
    ['an invitation to a guild', inviteToGuild],
    ['a proposal', propose],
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
          equipIds: [Number(TRINKETS.patron.modelID)],
        }),
    ],
  ])('keeps away %s, and only from who is on it', async (_, send) => {
    const me = await withBlacklist();
    // The joined text of the whole page serves as a fingerprint, so one check fits a box, a chat
    // line and a greeting alike. The stranger's identical message has to change it afterwards;
    // without that half, a message that is not shown to anybody would pass as well.
    const silence = me.texts().join();
    send(me, BLOCKED);
    await me.wait(2);
    expect(me.texts().join()).toBe(silence);
    send(me, STRANGER);
    await me.until(() => me.texts().join() !== silence, 5);
  });

  test('hides the earlier lines of somebody who is put on it', async () => {
    const me = await withBlacklist();
    const say = (sender: Sender, message: string) =>
      pushLine(me, { ...sender, messageType: HALL, channel: 'hall', message });
    say(STRANGER, '鼠辈');
    say({ uin: 95003, roleName: '小八' }, '别吵');
    // The line arrived before its sender was blocked, so it must be filtered when the chat is
    // drawn and not just on arrival. The third speaker's line proves that the tab does show talk.
    await me.finish(logicClient.ApiAddFriendData(STRANGER.uin, FRIEND_TYPE.BLACK, 1));
    await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM));
    expect(me.findAll('talkLabel').flatMap((node) => me.texts(node))).toEqual(['别吵']);
  });

  test('closes the question of somebody who is put on it meanwhile', async () => {
    const me = await withBlacklist();
    inviteToTeam(me, STRANGER);
    await me.until(() => me.screens().includes('BaseTips'));
    // The question is already open when its sender is blocked. It has to close without an answer
    // from the player.
    await me.finish(logicClient.ApiAddFriendData(STRANGER.uin, FRIEND_TYPE.BLACK, 1));
    await me.wait();
    expect(me.screens()).toEqual(['TownForm']);
  });
});

describe.each([
  ['teams', inviteToTeam],
  ['guilds', inviteToGuild],
])('a flood of invitations to %s', (_, send) => {
  const PUSHY = { uin: 95010, roleName: '阿七' };
  const others = ['小八', '老九', '阿十'].map((roleName, i) => ({ uin: 95011 + i, roleName }));

  test('leaves the player time for his game', async () => {
    const { me } = await inTown('demo2');
    let refusals = 0;
    for (let i = 0; i < 50; i++) {
      // Three invitations a second for fifty rounds make 150 in total, and the player is asked
      // twice. Each question is refused at once, so the count measures the pause that follows a
      // refusal.
      for (let j = 0; j < 3; j++) send(me, PUSHY);
      await me.wait(1);
      if (!isAsked(me)) continue;
      await decline(me);
      refusals++;
    }
    expect(refusals).toBe(2);
  });

  test('keeps nobody else away: they wait a little, and are told as one', async () => {
    const { me } = await inTown('demo2');
    send(me, PUSHY);
    await me.until(() => isAsked(me));
    // These three send while the first question is still open, so their invitations have to wait.
    for (const other of others) send(me, other);
    send(me, PUSHY);
    await decline(me);
    // For eight seconds after the refusal nobody is let through, although the pushy one goes on
    // sending. Within the next four a single question comes, with the name of 阿十, who was the last
    // of the three. After its refusal twelve quiet seconds show that no other was left in the
    // queue.
    for (let i = 0; i < 8; i++) {
      send(me, PUSHY);
      await me.wait(1);
      expect(isAsked(me)).toBe(false);
    }
    await me.until(() => isAsked(me), 4);
    expect(me.texts('BaseTips').join()).toContain('阿十');
    await decline(me);
    await me.wait(12);
    expect(isAsked(me)).toBe(false);
  });

  test('is forgotten when the session ends', async () => {
    let { me } = await inTown('demo2');
    send(me, PUSHY);
    await me.until(() => isAsked(me));
    await decline(me);
    send(me, PUSHY);
    // Both kinds of memory are tested: the invitation sent after the refusal must not appear in
    // the new session, and the pause earned in the old one must not delay a fresh invitation,
    // which has one second to come up.
    ({ me } = await comeBack(me, 'demo2'));
    await me.wait(1);
    expect(isAsked(me)).toBe(false);
    send(me, PUSHY);
    await me.until(() => isAsked(me), 1);
  });
});

test('whom the player refuses in the wedding hall cannot propose again at once', async () => {
  const { me } = await inTown('demo2');
  const suitor = me.player.world.accounts.addInvented(STRANGER.uin, STRANGER.roleName, NEW_ROLE);
  courtBy(suitor, me.player);
  await me.until(() => isAsked(me));
  await me.wait(0.5);
  // The first confirmation leads from the box to the wedding hall, where the refusal is given and
  // then confirmed. The pause after a refusal must hold for this way too, not just for a box that
  // was declined.
  await me.tap('确定');
  await me.tap('拒绝');
  await me.tap('确定');
  courtBy(suitor, me.player);
  await me.wait(5);
  expect(isAsked(me)).toBe(false);
});

test('an invitation that comes up under the finger of a busy player is not answered by his tap', async () => {
  const { me } = await inTown();
  inviteToTeam(me, STRANGER);
  await me.until(() => isAsked(me));
  // Uses the plain tap of the engine, without waiting, to hit both buttons in the moment when the
  // box appears. Neither may count. After half a second the same button works, and exactly one
  // request to join goes out.
  for (const button of ['取消', '确定']) tap(me.find(button));
  await me.wait();
  expect({ isAsked: isAsked(me), joined: me.line.calls('team/battle/JoinTeam') }).toEqual({
    isAsked: true,
    joined: [],
  });
  await me.wait(0.5);
  await me.tap('确定');
  expect(me.line.calls('team/battle/JoinTeam')).toHaveLength(1);
});

test('a stranger who proposes does not take away the proposal that the player is writing', async () => {
  const { me } = await inTown('demo2');
  const [suitor, beloved] = [STRANGER, BLOCKED].map(({ uin, roleName }) =>
    me.player.world.accounts.addInvented(uin, roleName, NEW_ROLE),
  );
  await me.finish(formMgr.openFormPath(FormPath.WEDDING_FORM));
  // The player has chosen a partner and written his vow when the stranger's proposal arrives.
  // Confirming its box must leave both in the open form, although it leads to the same place.
  await pick(me, beloved!);
  await me.type('weddingNoticeEditBox', '嫁给我吧');
  courtBy(suitor!, me.player);
  await me.until(() => isAsked(me));
  await me.wait(0.5);
  await me.tap('确定');
  expect({ vow: me.typed('weddingNoticeEditBox'), mate: me.texts('mateNameLabel') }).toEqual({
    vow: '嫁给我吧',
    mate: [BLOCKED.roleName],
  });
  // The proposal can still be answered: until then, the server accepts no other.
  await me.tap('求婚');
  await me.tap('确定');
  await me.tap('拒绝');
});
