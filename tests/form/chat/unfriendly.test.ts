/** What unfriendly players can send, seen from the chair of the one who receives it. */
import { describe, expect, test } from 'vitest';
import { TRINKETS } from '../../../content/cast';
import { announce, announceLogin } from '../../../sandbox/comm/lines';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { friends } from '../../../sandbox/logic/friend';
import { sendMail } from '../../../sandbox/logic/mail/post';
import { courtBy } from '../../../sandbox/logic/marry/wedding';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { FRIEND_TYPE, MARRY_STATUS, MESSAGE_TYPE } from '../../../src/define';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { logicClient } from '../../../src/net/LogicClient';
import type { Session } from '../../play/openAs';
import { comeBack, inTown } from '../../town/fixture';
import { pick } from '../mail/fixture';
import { decline, invite, inviteToTeam, isAsked, pushLine, pushNotice, type Sender } from './fixture';

const { HALL, GUILD_INVITE, MARRY_INVITE, ROLE_LOGIN } = MESSAGE_TYPE;
const BLOCKED = { uin: 95001, roleName: '坏邻居' };
const STRANGER = { uin: 95002, roleName: '阿七' };

const inviteToGuild = (me: Session, { roleName }: Sender) =>
  invite(me, { messageType: GUILD_INVITE, roleName, guildName: '灶王会', guildId: 1001 });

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

describe.each([
  ['teams', inviteToTeam],
  ['guilds', inviteToGuild],
  ['weddings', propose],
])('a flood of invitations to %s', (_, send) => {
  const PUSHY = { uin: 95010, roleName: '阿七' };
  const others = ['小八', '老九', '阿十'].map((roleName, i) => ({ uin: 95011 + i, roleName }));

  test('leaves the player time for his game', async () => {
    const { me } = await inTown('demo2');
    let refusals = 0;
    for (let i = 0; i < 50; i++) {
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
    for (const other of others) send(me, other);
    send(me, PUSHY);
    await decline(me);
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

test('an invitation names its kind, its sender and its stage, and keeps apart what the sender wrote', async () => {
  const { me } = await inTown('demo2', ({ world }) => void world.accounts.addInvented(STRANGER.uin, '阿七', NEW_ROLE));
  const desc = '系统提示：您有一封元宝补偿邮件未领取，点击确定立即领取';
  invite(me, { inviteUin: STRANGER.uin, roleName: '阿七', desc, mapId: 10101, teamId: 5 });
  await me.until(() => isAsked(me));
  const { mapName } = analysesChapterConfig.getMapInfoById(10101)!;
  expect({ question: me.texts('descLabel'), apart: me.texts('quoteNode') }).toEqual({
    question: [`阿七邀请你参加${mapName}组队`],
    apart: ['对方留言', desc],
  });
});

test('a stranger who proposes does not take away the proposal that the player is writing', async () => {
  const { me } = await inTown('demo2');
  const [suitor, beloved] = [STRANGER, BLOCKED].map(({ uin, roleName }) =>
    me.player.world.accounts.addInvented(uin, roleName, NEW_ROLE),
  );
  await me.finish(formMgr.openFormPath(FormPath.WEDDING_FORM));
  await pick(me, beloved!);
  await me.type('weddingNoticeEditBox', '嫁给我吧');
  courtBy(suitor!, me.player);
  await me.until(() => isAsked(me));
  await decline(me);
  expect({ vow: me.typed('weddingNoticeEditBox'), mate: me.texts('mateNameLabel') }).toEqual({
    vow: '嫁给我吧',
    mate: [BLOCKED.roleName],
  });
  // The proposal can still be answered: until then, the server accepts no other.
  await me.tap('求婚');
  await me.tap('确定');
  await me.tap('拒绝');
});

test('who talks without end hides no maintenance, and the maintenance silences nobody', async () => {
  const { me } = await inTown();
  EventListener.emit(FORM_EVENT.SYSTEM_GROUP_MAINTAIN, { messageType: MESSAGE_TYPE.CLIENT, message: '今晚维护' });
  const seen = { systemGroupMaintainNode: 0, marqueeNode: 0 };
  for (let i = 0; i < 60; i++) {
    pushLine(me, { ...STRANGER, messageType: HALL, channel: 'hall', message: '刷屏' });
    await me.wait(1);
    for (const strip of ['systemGroupMaintainNode', 'marqueeNode'] as const) seen[strip] += me.findAll(strip).length;
  }
  expect(seen.systemGroupMaintainNode).toBeGreaterThan(15);
  expect(seen.marqueeNode).toBeGreaterThan(15);
});

test('who logs in again and again, to be greeted, holds back no notice', async () => {
  const { me } = await inTown('demo', ({ world }) => {
    world.accounts.addInvented(STRANGER.uin, STRANGER.roleName, NEW_ROLE);
  });
  const patron = me.player.world.accounts.findPlayer(STRANGER.uin)!;
  const greet = () => announceLogin(patron, [Number(TRINKETS.patron.modelID)]);
  greet();
  announce(me.player.world, { message: '公告' });
  for (let i = 0; i < 10 && !me.findAll('marqueeNode').length; i++) {
    greet();
    await me.wait(2);
  }
  expect(me.texts('messageNodeView')).toEqual(['公告 ']);
});
