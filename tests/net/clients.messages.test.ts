/*
 * Pushes server messages into a fake socket and checks which events the comm and logic clients
 * raise and what they write into the shared data stores. The path is the same throughout: started
 * opens a client on a new socket, a test pushes a notification or answers a call, and eventsOf or
 * settle waits until the handlers are done. The stores are singletons that keep their values
 * between tests, so each test sets the ones it depends on. The last test needs no client and
 * checks the period for which bills are requested, activity by activity.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesGuildConfig } from '../../src/config/analysesGuildConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { EventListener } from '../../src/core/EventListener';
import type { Events } from '../../src/core/events';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { accountServerData, SETUP_SWITCH } from '../../src/data/accountServerData';
import { activityServerData } from '../../src/data/activityServerData';
import { baseData } from '../../src/data/baseData';
import { battleServerData } from '../../src/data/battleServerData';
import { gameServerData } from '../../src/data/gameServerData';
import { guildServerData } from '../../src/data/guildServerData';
import { roleServerData } from '../../src/data/roleServerData';
import {
  ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  EQUIP_POS_TYPE,
  FRIEND_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  MESSAGE_TYPE,
  ROLE_BASE_ID,
} from '../../src/define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../src/define/client';
import { device, run } from '../../src/engine/headless';
import type { BaseClient } from '../../src/net/BaseClient';
import { CommClient } from '../../src/net/CommClient';
import { setNetEnvironment } from '../../src/net/environment';
import { LogicClient, logicClient } from '../../src/net/LogicClient';
import { billWindow } from '../../src/net/playerLoading';
import { type ChatMessageData, GameGroupData, GuildData, type RoleGroupData } from '../../src/protocols/records';
import type { InterfaceNode, Type } from '../../src/protocols/schema';
import '../../src/startup/services';
import { FakeClock, FakeSocket, settle } from './fakes';

/**
 * In seconds, like the server times in this file.
 */
const DAY = 86400;
const { NO_GUILD_TEAM_INVITES, NO_INVITES_OF_FRIENDS, NO_INVITES_OF_STRANGERS } = SETUP_SWITCH;

/** A record of this type with a value in every field. */
function filled<T extends object>(type: Type<T>, changes: Partial<T> = {}): T {
  const { properties = [] } = type.node as InterfaceNode;
  // Fields that are not numbers get a string, so this suits record types made of numbers and
  // strings; anything else has to come in through changes.
  const fields = properties.map((field) => [field.name, field.type.type === 'Number' ? 7 : '灶帮']);
  return { ...Object.fromEntries(fields), ...changes };
}

const guild = filled(GuildData);
let socket: FakeSocket;

beforeAll(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  run();
  // The function reads the variable at the moment of connecting, so one environment serves all
  // tests although each has its own socket.
  setNetEnvironment({ clock: new FakeClock(), createSocket: () => socket });
});

async function started<C extends BaseClient>(client: C): Promise<C> {
  // The socket must be assigned before start, which connects and takes whatever the variable
  // holds.
  socket = new FakeSocket();
  await client.start('127.0.0.1', 7001);
  return client;
}

/**
 * Makes a single group the open one, with logic group 5. Messages below carry 5 when they belong
 * to this player and 6 when they do not.
 */
const group = (changes: Partial<RoleGroupData>) => {
  const empty = { groupName: '', loginTime: 0, white: 0, maintainStartTime: 0, maintainCompleteTime: 0 };
  accountServerData.setGroupOpenList([{ ...empty, groupId: 1, default: 1, logicGroupId: 5, openTime: 0, ...changes }]);
};

/** Runs `act`, and returns the arguments of each event with this name that it causes. */
async function eventsOf(name: keyof Events, act: () => void): Promise<unknown[][]> {
  const seen: unknown[][] = [];
  // A fresh object as the owner lets targetOff remove this listener alone and leave those of the
  // application in place.
  const target = {};
  EventListener.on(name, (...args: unknown[]) => void seen.push(args), target);
  act();
  // Handlers may finish in promises, so the listener has to stay until these have run.
  await settle();
  EventListener.targetOff(target);
  return seen;
}

describe('the comm client', () => {
  const FRIEND = 2;
  // The number and the hexadecimal key in distModelInfos name the same item: a message carries the
  // number, and the client has to find the key.
  const TITLE = 0x13000008;
  // An invitation counts as one of the guild because its map is in the list of guild battle maps,
  // which beforeEach fills with this id.
  const GUILD_MAP = 70101;

  beforeEach(async () => {
    group({});
    roleServerData.updateFriendData({ friendUin: FRIEND, friendType: FRIEND_TYPE.WHITE } as never);
    analysesCardConfig.distModelInfos = { '0x13000008': { pos: EQUIP_POS_TYPE.TITLE } } as never;
    analysesGuildConfig.arrGuildBattleTeamList = [{ mapId: GUILD_MAP }] as never;
    await started(new CommClient());
  });

  const login = { messageType: MESSAGE_TYPE.ROLE_LOGIN, logicGroupId: 5 };
  const invite = { messageType: MESSAGE_TYPE.TEAM_INVITE, inviteUin: FRIEND, mapId: 10101 };
  const notice = (message: string) => ({ messageType: MESSAGE_TYPE.NOTICE, message });

  // The columns are the title, whether the message gets through, its fields, the device in the
  // query, and the settings. In the last row the sender is a friend and only guild invitations are
  // off, so the map decides before the friendship does.
  it.each<[string, boolean, Partial<ChatMessageData>, string?, Record<number, number>?]>([
    ['shows the login of a friend', true, { ...login, uin: FRIEND }],
    ['shows the login of a title’s wearer', true, { ...login, uin: 3, equipIds: [1, TITLE] }],
    ['hides the login of others', false, { ...login, uin: 3, equipIds: [1] }],
    ['hides logins in other logic groups', false, { ...login, uin: FRIEND, logicGroupId: 6 }],
    ['shows a notice to all', true, notice('维护')],
    ['hides the portal’s notices', false, notice('pc 端维护')],
    ['shows the portal’s notices in the portal', true, notice('pc 端维护'), 'wap'],
    ['hides other notices in the portal', false, notice('维护'), 'wap'],
    ['shows a friend’s invitation', true, invite, '', { [NO_INVITES_OF_STRANGERS]: 1 }],
    ['hides it when they are switched off', false, invite, '', { [NO_INVITES_OF_FRIENDS]: 1 }],
    [
      'hides those of strangers when they are switched off',
      false,
      { ...invite, inviteUin: 3 },
      '',
      { [NO_INVITES_OF_STRANGERS]: 1 },
    ],
    [
      'hides a guild’s invitation even from a friend',
      false,
      { ...invite, mapId: GUILD_MAP },
      '',
      { [NO_GUILD_TEAM_INVITES]: 1 },
    ],
  ])('%s', async (_, isShown, message, portal = '', settings = {}) => {
    // A device in the query marks the portal. Notices containing 'pc 端' are meant for it, and the
    // others for everywhere else.
    device().platform.query = portal ? { device: portal } : {};
    accountServerData.setSetupData(settings);
    const isInvite = message.messageType === MESSAGE_TYPE.TEAM_INVITE;
    const route = isInvite ? 'comm/notify/NotifyInviteData' : 'comm/notify/NotifySystemMessage';
    const names = {
      [MESSAGE_TYPE.ROLE_LOGIN]: NOTIFY.NOTIFY_ROLE_LOGIN,
      [MESSAGE_TYPE.NOTICE]: NOTIFY.NOTIFY_SYSTEM_MESSAGE,
    };
    // Invitations are missing from the table above and get their event from the fallback.
    const event = (names as Record<number, keyof Events>)[message.messageType!] ?? NOTIFY.NOTIFY_TEAM_INVITE_DATA;
    // Empties the chat list, so its length below counts this message only.
    gameServerData.logout();

    // Logins and invitations have no text of their own; the empty one completes the record, and a
    // message in the row replaces it.
    const systemMessageData = { message: '', ...message };
    const events = await eventsOf(event, () => socket.push(route, { systemMessageData }));
    expect(events).toEqual(isShown ? [[systemMessageData]] : []);
    // A shown login or notice is also kept as a chat line, whereas an invitation only raises its
    // event.
    expect(gameServerData.getChatMessageDataList()).toHaveLength(isShown && !isInvite ? 1 : 0);
  });

  it('drops private lines, and no others, once the player refuses them', async () => {
    accountServerData.setSetupData({ [SETUP_SWITCH.NO_PRIVATE_CHAT]: 1 });
    const say = (channel: string) =>
      socket.push('comm/notify/NotifyMessage', {
        messageData: { messageType: MESSAGE_TYPE.HALL, message: '', channel },
      });
    // The private line goes first, so the test also shows that dropping it does not hold up the
    // next one.
    const events = await eventsOf(NOTIFY.NOTIFY_MESSAGE_DATA, () => ['single', 'hall'].forEach(say));
    expect(events).toEqual([[expect.objectContaining({ channel: 'hall' })]]);
  });

  it('calls nobody away from a battle', async () => {
    // Settings from the test before are cleared. A friend's invitation would then be shown, so the
    // battle is the only reason left to hide it.
    accountServerData.setSetupData({});
    battleServerData.battleCurrentMapId = 10101;
    const systemMessageData = { message: '', ...invite };
    const push = () => socket.push('comm/notify/NotifyInviteData', { systemMessageData });
    expect(await eventsOf(NOTIFY.NOTIFY_TEAM_INVITE_DATA, push)).toEqual([]);
    // The store is shared, and a map id left in it would keep the player in a battle for later
    // tests.
    battleServerData.battleCurrentMapId = 0;
  });
});

describe('the logic client', () => {
  let client: LogicClient;

  beforeEach(async () => {
    client = await started(new LogicClient());
  });

  it('turns new experience into a level, and leaves the level alone without any', async () => {
    // Entry n is the experience at which level n + 1 begins: 250 is at least 100 but below 300,
    // which gives level 2.
    analysesRoleConfig.arrExperienceList = [0, 100, 300];
    roleServerData.setCurrentRoleLevel(1);
    const values = (distUpdateRoleBaseValue: Record<number, number>) => () =>
      socket.push('logic/notify/NotifyUpdateBaseValue', { distUpdateRoleBaseValue });
    // One event without arguments: listeners are told that something changed and read the values
    // from the store.
    expect(await eventsOf(NOTIFY.NOTIFY_UPDATE_BASE_VALUE, values({ [ROLE_BASE_ID.COIN]: 5 }))).toEqual([[]]);
    expect(roleServerData.getCurrentRoleLevel()).toBe(1);
    await eventsOf(NOTIFY.NOTIFY_UPDATE_BASE_VALUE, values({ [ROLE_BASE_ID.EXP]: 250 }));
    expect(roleServerData.getCurrentRoleLevel()).toBe(2);
  });

  it('takes a new maintenance window only for groups that had one planned', async () => {
    // Logic group 5 has to match the open group, because filled would put 7 there.
    const gameGroupData = filled(GameGroupData, { logicGroupId: 5, maintainStartTime: 10, maintainCompleteTime: 20 });
    const push = () => socket.push('logic/notify/NotifyGameGroupMaintain', { gameGroupData });
    group({ maintainCompleteTime: 0 });
    expect(await eventsOf(NOTIFY.NOTIFY_GAME_GROUP_MAINTAIN, push)).toEqual([]);
    // Any planned end other than 0 makes the group accept the window, and both times are then
    // copied from the message.
    group({ maintainCompleteTime: 9 });
    expect(await eventsOf(NOTIFY.NOTIFY_GAME_GROUP_MAINTAIN, push)).toEqual([[gameGroupData]]);
    expect(accountServerData.getCurrentGroup()).toMatchObject({ maintainStartTime: 10, maintainCompleteTime: 20 });
  });

  it('waits no longer for a payment whose bill has come', () => {
    const rechargeData = { billTag: 'a', payRmb: 600, payMoney: 60, dateTime: '2025-01-01' };
    activityServerData.arrRechargeMaskDataList = ['a', 'b', 'a'];
    const lists = { distRechargeRecordList: {}, distPayRecordList: {} };
    socket.push('logic/notify/NotifyUpdateRechargeRecord', { rechargeRecord: null, rechargeData, ...lists });
    // Only the first 'a' goes. Two payments can wait under the same tag, and one bill settles one
    // of them.
    expect(activityServerData.arrRechargeMaskDataList).toEqual(['b', 'a']);
  });

  it('asks for the bills of payments that still wait', async () => {
    // The shared instance is started here instead of the one from beforeEach, because baseData
    // sends its requests through it.
    await started(logicClient);
    activityServerData.arrRechargeMaskDataList = ['a'];
    const asked = baseData.getRechargeRecordListByTime();
    await settle();
    expect(socket.routes).toEqual(['logic/recharge/GetRechargeRecordListByTime']);
    // The request gets no answer in this test. Stopping the client ends the wait, so both promises
    // can be awaited together.
    await Promise.all([logicClient.stop(true), asked]);
  });

  it.each(['guild', 'activity'])('asks what the guild has paid, though the %s is told last', async (last) => {
    const push = () =>
      socket.push('logic/notify/NotifyGuildData', {
        guildData: guild,
        arrGuildMemberList: [],
        arrGuildBuildingList: [],
      });
    // Without the activity the guild message must not lead to a request, since the expectation
    // below allows exactly one in total.
    activityServerData.arrGameActivityDataList = [];
    push();
    await settle();
    activityServerData.arrGameActivityDataList = [
      { activityId: ACTIVITY_ID.GUILD_TOTAL_RECHARGE, uniqueId: 1 },
    ] as never;
    // Either message can complete the pair. If the guild comes last, its handler finds the
    // activity; otherwise the guild is already known and catchUp makes up for the request that was
    // left out.
    if (last === 'guild') push();
    // This is what the client does when the role's lists are complete.
    else void client.errands.catchUp();
    await settle();
    expect(socket.received).toMatchObject([
      { service: { name: 'logic/guild/GetGuildRechargeDataList' }, record: { guildId: guild.guildId, beginTime: 0 } },
    ]);
    const res = { code: 0, arrGuildRechargeDataList: [{ money: 6, updateTime: 9 }] };
    socket.reply(1, { isSucc: true, res });
    await settle();
    // The amount of 6 was paid at time 9 and so falls into the period from 0 to 10.
    expect(guildServerData.getGuildRechargeValue(0, 10)).toBe(6);
  });

  it('stops after a kick even when a screen fails over it', async () => {
    const target = {};
    const fail = () => {
      throw new Error('a broken screen');
    };
    // The listener throws while the kick is being announced. The closing must not depend on it, or
    // the client would stay connected.
    EventListener.on(NOTIFY.NOTIFY_KICK_ACCOUNT, fail, target);
    socket.push('logic/notify/NotifyKickAccount', {});
    await settle();
    EventListener.targetOff(target);
    expect({ connected: client.connected, closed: socket.closed }).toEqual({ connected: false, closed: [[1000, '']] });
  });

  it('sends no settings over those that it never received, least of all those of another account', async () => {
    accountServerData.setAccountId('9');
    // Nothing has been received for this account yet, so this save is held back and the request
    // for the settings is the first route in the list.
    void client.ApiSaveSetupData({ music: 0, sound: 0 });
    void client.ApiGetSetupData();
    await settle();
    // The JSON is cut off. The answer still counts as received, but none of its values is used,
    // not even the readable 0.3: both volumes become 0.5.
    socket.reply(1, { isSucc: true, res: { code: 0, setupData: '{"music":0.3,"sound":' } });
    await settle();
    // This is the one save that goes out, as an answer for account 9 has arrived.
    void client.ApiSaveSetupData({ music: 1, sound: 1 });
    await settle();
    expect(accountServerData.getSetupData()).toEqual({ music: 0.5, sound: 0.5 });
    // The stored settings belong to account 9. After the change the getter no longer returns them,
    // and saving is blocked again until account 10 has received its own.
    accountServerData.setAccountId('10');
    expect(accountServerData.getSetupData()).toEqual({ music: 0, sound: 0 });
    void client.ApiSaveSetupData(accountServerData.getSetupData());
    await settle();
    expect(socket.routes).toEqual(['logic/game/GetSetupData', 'logic/game/SaveSetupData']);
  });
});

it('asks for the bills of all whole days on which payments count for something', () => {
  // The date has no zone and is read as local time, so 10 hours earlier is the local midnight of 8
  // January. The current time is 10:00 on 11 January.
  const opened = new Date('2025-01-08T10:00:00').getTime() / 1000;
  const midnight = opened - 10 * 3600;
  const now = opened + 3 * DAY;
  const { FIXED, RECHARGE_RMB, MONTH_DOUBLE_RECHARGE, OPEN_SINGLE_RECHARGE } = ACTIVITY_ID;
  // An activity counts towards the window by what its award is checked against: a paid amount
  // does, a role level does not.
  const info = (uniqueId: number, activityId: ACTIVITY_ID, key: KEY, activityResetType = 0) => ({
    uniqueId,
    activityId,
    activityIndex: 1,
    activityResetType,
    arrActivityAwardInfoList: [{ verifyAwardValues: { [key]: 6 } }],
  });
  systemTimeMgr.systemTime = now;
  group({ openTime: opened });
  Object.assign(activityServerData, { arrGameActivityDataList: [], arrOpenGroupActivityDataList: [] });
  analysesActivityConfig.distActivityInfos = {
    1: info(1, OPEN_SINGLE_RECHARGE, KEY.PAY_MONEY),
    2: info(2, RECHARGE_RMB, KEY.PAY_RMB),
    3: info(3, FIXED, KEY.ROLE_LEVEL),
  } as never;
  // With no activity running the window is today alone, from midnight on 11 January until now.
  expect(billWindow()).toEqual({ beginTime: midnight + 3 * DAY, endTime: now });

  activityServerData.arrOpenGroupActivityDataList = [{ uniqueId: 1, startDay: 1, endDay: 7 }] as never;
  // Days are counted from the opening day as day 1, so days 1 to 7 run from midnight on 8 January
  // to midnight on 15 January.
  expect(billWindow()).toEqual({ beginTime: midnight, endTime: midnight + 7 * DAY });

  const pack = { uniqueId: 2, beginTime: opened - 5 * DAY, endTime: now + 9 * DAY };
  // Its period is the widest of all, but its award depends on the role level. If it counted, the
  // window would begin at 0.
  const free = { uniqueId: 3, beginTime: 0, endTime: now + 99 * DAY };
  activityServerData.arrGameActivityDataList = [pack, free] as never;
  // The window spans all periods that count. Its start is moved back from 10:00 to midnight on 3
  // January, while the end is taken as it is.
  expect(billWindow()).toEqual({ beginTime: midnight - 5 * DAY, endTime: now + 9 * DAY });

  const double = info(4, MONTH_DOUBLE_RECHARGE, KEY.PAY_MONEY, ACTIVITY_RESET_TYPE.MONTH);
  Object.assign(analysesActivityConfig.distActivityInfos, { 4: double });
  // This activity is in neither list, yet it counts through its monthly reset: seven days before 8
  // January is the first of the month.
  expect(billWindow().beginTime).toBe(midnight - 7 * DAY);
});
