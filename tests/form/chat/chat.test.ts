/*
 * Plays through the chat window and the screens around it with a headless client: sending,
 * refusals, lost replies and mutes, lines that arrive, the keyboard, the choice of a receiver and
 * the support window. Lines go out by typing and tapping as a player would, and come in from
 * residents or straight through pushLine. The outcome is read from the bubbles, the toasts, the
 * text left in the box and the calls that reached the server under SEND.
 */
import { describe, expect, test, vi } from 'vitest';
import { say } from '../../../sandbox/comm/lines';
import type { Player } from '../../../sandbox/Player';
import { leaveTown } from '../../../sandbox/room/town';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE, MESSAGE_TYPE, PUNISH_METHOD_TYPE, ROLE_BASE_ID, SCENE_BATTLE_TYPE } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { RichText } from '../../../src/engine';
import { device, holdKey, key, press, wheel } from '../../../src/engine/headless';
import { ChatTalkItem } from '../../../src/form/chat/ChatTalkItem';
import { LOUDSPEAKER } from '../../../src/form/chat/sendLine';
import { commClient } from '../../../src/net/CommClient';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { beginBattle } from '../stages/journey';
import { amongResidents, CHAT_TAB, isAsked, pushLine, pushNotice, speak } from './fixture';

const SEND = 'comm/chat/SendChat';
/**
 * With a uin of 0 nobody is chosen as private partner, and on the private tab a line is then
 * refused.
 */
const open = (me: Session, tab = CHAT_TAB.HALL, uin = 0) =>
  me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, tab, uin));
/**
 * The extra fields are spread last, so they can also replace the defaults, such as the name.
 */
const hall = (message: string, more = {}) => ({
  messageType: MESSAGE_TYPE.HALL,
  channel: 'hall',
  uin: 90002,
  roleName: '糯米团',
  message,
  ...more,
});
/** The bubbles with what players say, from the top down. */
const bubbles = (me: Session) => me.findAll('talkLabel').sort((a, b) => b.worldPosition.y - a.worldPosition.y);
/**
 * Gives the texts in the order in which they stand on the screen, not in that of the node tree, so
 * tests can compare sequences.
 */
const talk = (me: Session) => bubbles(me).flatMap((node) => me.texts(node));
const typed = (me: Session) => me.typed('inputText');

/**
 * The level follows from the experience, so this adds 1000 at a time until the level is above 40,
 * where a line in the hall begins to cost a loudspeaker.
 */
function beyondLevel40(player: Player): void {
  while (player.level <= 40) player.values[ROLE_BASE_ID.EXP]! += 1000;
}

/**
 * The higher level matters as much as the empty bag: at level 40 the missing loudspeaker would not
 * be noticed.
 */
function withoutLoudspeakers(player: Player): void {
  beyondLevel40(player);
  player.props.delete(LOUDSPEAKER);
}

test('a line in the hall takes a loudspeaker, shows once, is recorded, and a resident answers', async () => {
  const { me } = await amongResidents('demo', beyondLevel40);
  await me.tap('chatBtn');
  await me.until(() => me.screens().includes('ChatForm'));
  const held = me.player.propCount(LOUDSPEAKER);
  await me.type('inputText', '大家好😀');
  // Two taps at once must count as one: below, there is one bubble of the player's own, one
  // loudspeaker less, one record and one toast.
  await Promise.all([me.tap('sendBtn'), me.tap('sendBtn')]);
  await me.wait(2);
  expect(talk(me)).toEqual(['大家好😀', expect.stringContaining('你好呀')]);
  expect(me.texts('loudspeakerNode')).toContain(`x${held - 1}`);
  expect(me.line.calls('logic/game/RecordChatData')).toHaveLength(1);
  expect({ typed: typed(me), toasts: me.toasts, faults: me.faults() }).toEqual({
    typed: '',
    toasts: ['发送成功'],
    faults: [],
  });
});

test('a resident who is asked for a team says in his invitation who he is', async () => {
  const { me, resident } = await amongResidents();
  await open(me, CHAT_TAB.SINGLE, 90001);
  // These words make the resident answer with an invitation, which appears as a question.
  await speak(me, '组队');
  await me.until(() => isAsked(me));
  expect(me.texts('BaseTips')).toContainEqual(expect.stringContaining(resident(90001).role.roleName));
});

test('who rises in a battle speaks with his new level, though the town has yet to hear of it', async () => {
  const { me, town } = await inTown();
  await me.finish(town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101));
  // 88,000 experience amounts to level 42. It is gained after the battle has begun, and the bubble
  // must show it although the town still has the old level.
  me.player.setValues({ [ROLE_BASE_ID.EXP]: 88_000 });
  await open(me);
  await speak(me, '升级了');
  await me.wait(1);
  expect(me.texts('roleLevelLabel')).toEqual(['42']);
});

test('the guild hears a line that is sent from the record tab after its own', async () => {
  const { me } = await amongResidents();
  await open(me, CHAT_TAB.GUILD);
  // The record tab has no channel of its own, so what is typed there goes to the tab that was open
  // before, here the guild. The hall must stay empty.
  await me.tap('记录');
  await speak(me, '开会了');
  await me.wait(2);
  await me.tap('世界');
  expect(talk(me)).toEqual([]);
  // Searched within the drawer, so that the same word elsewhere on the screen can't be hit.
  await me.tap('公会', me.find('drawerNode'));
  expect(talk(me)).toEqual(['开会了', expect.any(String)]);
});

test('a private partner is picked, and the talk with him is there again at the next opening', async () => {
  const { me } = await amongResidents();
  await open(me, CHAT_TAB.SINGLE);
  await me.tap('selectRoleBtn');
  await me.until(() => me.screens().includes('ChatSelectRoleForm'));
  await me.tap('糯米团');
  expect(me.screens()).not.toContain('ChatSelectRoleForm');
  expect(me.texts('singleNode')[1]).toBe('糯米团');
  await speak(me, '在吗');
  await me.wait(2);
  expect(talk(me)).toEqual(['在吗', expect.stringContaining('你好呀')]);
  await me.tap('hideViewBtn');
  // Opened without a uin, so both the partner and the talk must come from what the client has
  // kept.
  await open(me, CHAT_TAB.SINGLE);
  expect(talk(me)).toEqual(['在吗', expect.stringContaining('你好呀')]);
});

// These refusals come from the client itself: no call reaches the server, and the text stays in
// the box. The first row needs its own preparation, as the demo account would otherwise be allowed
// to speak.
test.each([
  ['demo', 0, '大喇叭不足', withoutLoudspeakers],
  ['demo2', 1, '未加入公会'],
  ['demo', 1, '公会无人在线'],
  ['demo', 2, '未创建队伍'],
  ['demo', 3, '请选择私聊对象'],
])('%s on tab %i is told %s', async (account, tab, toast, prepare = () => {}) => {
  const { me } = await inTown(account, prepare);
  await open(me, tab);
  await speak(me, '喂');
  expect({ toasts: me.toasts, calls: me.line.calls(SEND), typed: typed(me) }).toEqual({
    toasts: [toast],
    calls: [],
    typed: '喂',
  });
});

test('a muted player reads why', async () => {
  const mute = { punishMethod: PUNISH_METHOD_TYPE.PROHIBITION, punishComment: '禁言一天' };
  // The mute is written into the role before the client signs in, so it arrives with the role
  // data.
  const { me } = await inTown('demo', (player) => Object.assign(player.role, mute));
  await open(me);
  await speak(me, '喂');
  await me.until(() => me.texts().includes('禁言一天'));
  await me.tap('sureBtn');
  // Without a comment the window falls back to a general sentence. The line is still in the box,
  // so tapping the button is enough to try again.
  roleServerData.getRoleData()!.punishComment = '';
  await me.tap('sendBtn');
  expect(me.texts()).toContain('你被禁言了 ');
  expect(me.line.calls(SEND)).toEqual([]);
  // A time of 1 is long past, so the mute has run out. The single call at the end is the first
  // that got through.
  roleServerData.getRoleData()!.validTime = 1;
  await me.tap('sureBtn');
  await speak(me, '我回来了');
  expect(me.line.calls(SEND)).toHaveLength(1);
});

test('a refused or lost line stays in the box, and without a server the window says so', async () => {
  // At level 40, a line in the hall doesn't cost a loudspeaker yet.
  const { me } = await inTown('demo', (player) => player.props.delete(LOUDSPEAKER));
  await open(me);
  me.line.refuse(SEND, GAME_CODE.CHAT_TOO_LONG);
  await speak(me, '喂');
  // The refused text is still in the box, so the next tap sends the same line again, and this time
  // its reply is lost.
  me.line.lose(SEND);
  await me.tap('sendBtn');
  // Long enough for the lost line to be given up. It adds no second toast; the only one is from
  // the refusal.
  await me.wait(9);
  expect({ toasts: me.toasts, typed: typed(me) }).toEqual({ toasts: ['话太长了，短一点 '], typed: '喂' });
  await me.finish(commClient.stop(true));
  await me.tap('sendBtn');
  await me.wait(0.2);
  // With the connection stopped, the line does appear, followed by the message about maintenance.
  expect(talk(me)).toEqual(['喂', '系统维护中']);
});

describe('while a line is on its way', () => {
  /** Goes on typing, as with a phone's keyboard: the box is not left between two lines. */
  const goOn = (text: string) => device().textEntry!.type(text);
  const enter = () => device().textEntry!.options.onReturn();

  // The preparation runs when the window is open but nothing has been sent, so it can decide what
  // happens to the reply. The line is sent with the return key, which leaves the text entry open
  // for goOn.
  async function saying(text: string, prepare: (me: Session) => void): Promise<Session> {
    const { me } = await inTown();
    await open(me);
    prepare(me);
    await me.tap('inputText');
    goOn(text);
    enter();
    return me;
  }

  test('the next ones are lines of their own, and go after it', async () => {
    // A placeholder until the preparation puts the real release here. The delay can't be set
    // earlier, since it needs the session.
    let release = () => {};
    const me = await saying('好', (session) => {
      release = session.line.delay(SEND);
    });
    goOn('等我');
    enter();
    goOn('来了');
    await me.wait(1);
    // Two lines were entered, but one call is out: the second waits for the reply to the first.
    expect(me.line.calls(SEND)).toHaveLength(1);
    release();
    await me.until(() => talk(me).length === 2);
    // The last words were typed without the return key, so they are still in the entry and not in
    // the talk.
    expect({ talk: talk(me), typed: device().textEntry!.text }).toEqual({ talk: ['好', '等我'], typed: '来了' });
  });

  // A line that fails returns to the box only if nothing new has been typed. Otherwise the new
  // words stay, and the old line doesn't overwrite them.
  test.each([
    ['refused', '', '好'],
    ['refused', '来了', '来了'],
    ['lost', '', '好'],
    ['lost', '来了', '来了'],
  ])('and is then %s, the player who has typed "%s" meanwhile finds "%s" in the box', async (fate, next, found) => {
    const me = await saying('好', ({ line }) => (fate === 'lost' ? line.lose(SEND) : line.refuse(SEND)));
    // An input method is still composing these words: the game does not know of them yet.
    device().textEntry!.text += next;
    await me.wait(9);
    // The entry may already have been closed by the refusal, hence the optional call. Ending it
    // hands over the words that were still being composed.
    device().textEntry?.options.onEnd();
    expect(typed(me)).toBe(found);
  });
});

test('a refusal closes the keyboard, which would cover it', async () => {
  const { me } = await inTown();
  // The first refusal is the server's answer, the second is made by the client because no partner
  // is chosen. Both have to close the keyboard.
  for (const [tab, refusal] of [
    [0, '话太长了，短一点 '],
    [3, '请选择私聊对象'],
  ] as const) {
    await open(me, tab);
    me.line.refuse(SEND, GAME_CODE.CHAT_TOO_LONG);
    await me.tap('inputText');
    device().textEntry!.type('喂');
    device().textEntry!.options.onReturn();
    await me.wait(0.2);
    expect({ toast: me.toasts.at(-1), isTyping: device().textEntry !== null }).toEqual({
      toast: refusal,
      isTyping: false,
    });
    await me.tap('hideViewBtn');
  }
});

test('the window may close while its line is on the way', async () => {
  const { me } = await amongResidents();
  await open(me, CHAT_TAB.SINGLE, 90001);
  // The reply is held until the window has closed. The success is still announced, and nothing
  // fails for want of the window.
  const release = me.line.delay(SEND);
  await speak(me, '喂');
  await me.tap('hideViewBtn');
  release();
  await me.wait(0.2);
  expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: ['发送成功'], faults: [] });
});

test('markup and floods of characters are harmless, and only emoji become pictures', async () => {
  const { me } = await inTown();
  await open(me);
  // Line breaks by the thousand test the height of both the text and the name, and 1e300 lies far
  // beyond the range of a JavaScript Date.
  pushLine(me, hall('长\n'.repeat(5000), { roleName: '名\n'.repeat(5000), sendTime: 1e300 }));
  pushLine(me, hall('<color=#ff0000><b>红</b>&lt;<img src=emoji01>'));
  await me.wait(1.5);
  const [long, marked] = bubbles(me).map((node) => node.getComponent(RichText)!);
  // The colour and bold tags stay visible as plain text, and `&lt;` is not turned into a bracket.
  // The emoji tag alone becomes a picture.
  expect(marked!.runs.map(({ text, image }) => image?.name ?? text)).toEqual([
    '<color=#ff0000><b>红</b>&lt;',
    'emoji01',
  ]);
  expect(long!.node.height).toBeLessThan(480);
  expect(Math.max(...me.findAll('roleNameLabel').map(({ height }) => height))).toBeLessThan(30);
  expect(me.faults()).toEqual([]);
});

test('of 1,000 lines only those in sight have bubbles, and the first is still there', async () => {
  const { me } = await inTown();
  const { node } = (await open(me))!;
  for (let i = 1; i <= 1000; i++) pushLine(me, hall(`第${i}句`));
  await me.wait(0.3);
  expect(talk(me).slice(-2)).toEqual(['第999句', '第1000句']);
  // Far more than the height of the list, so it scrolls to the very top, where the first lines
  // must be shown again.
  wheel(me.find('hallScrollViewNode'), -1e6);
  await me.wait();
  expect(talk(me).slice(0, 2)).toEqual(['第1句', '第2句']);
  // Counts the bubbles that exist as components, not just the visible ones: fewer than 12 serve
  // 1,000 lines.
  expect(node.findComponents(ChatTalkItem).length).toBeLessThan(12);
});

test('lines that come before, while and after the window opens show once each, in their order', async () => {
  const { me } = await inTown();
  pushLine(me, hall('之前'));
  pushLine(me, { messageType: MESSAGE_TYPE.CLIENT, message: '不显示' });
  await me.wait();
  // Not awaited yet, so the next line arrives while the window is still opening. It must be
  // neither lost nor shown twice.
  const opening = open(me);
  pushLine(me, hall('期间'));
  await opening;
  pushLine(me, hall('之后'));
  pushNotice(me, { messageType: MESSAGE_TYPE.NOTICE, message: '公告' });
  await me.wait(0.2);
  expect({ talk: talk(me), notices: me.texts('systemNode') }).toEqual({
    talk: ['之前', '期间', '之后'],
    notices: ['公告'],
  });
});

test('a head leads to its player, and whoever is on the black list is not heard', async () => {
  const { me, resident } = await amongResidents();
  await open(me);
  // Both residents speak through the sandbox's own channel. The first is on the player's black
  // list, so just the second is heard.
  say(resident(80011), { channel: 'hall', message: '被拉黑的' });
  say(resident(90002), { channel: 'hall', message: '你好' });
  await me.wait(0.2);
  expect(talk(me)).toEqual(['你好']);
  await me.tap('headNode');
  await me.until(() => me.screens().includes('RoleInfoForm'));
  expect(me.texts(formMgr.getComponentByUid(FormPath.ROLE_INFO_FORM)!.node).join()).toContain('糯米团');
});

test('keys that are typed into the chat move nobody', async () => {
  const { me } = await inTown();
  await open(me);
  await me.tap('inputText');
  // Reads the position anew at each call, so the values before and after the key can be compared.
  const ownX = () => me.find('CURRENT_PLAYER_NODE').children[0]!.worldPosition.x;
  const before = ownX();
  // Held for half a second, which would be time enough to walk if the key reached the town.
  const release = holdKey('D');
  await me.wait(0.5);
  release();
  expect(ownX()).toBe(before);
});

test('keys that are typed into the chat over a battle pick nothing', async () => {
  const { me, town } = await inTown();
  await me.finish(town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101));
  await beginBattle(me);
  const picked = vi.fn();
  EventListener.on(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, picked, town);
  await me.tap('enableMicBtn');
  await me.until(() => me.screens().includes('ChatForm'));
  await me.tap('inputText');
  key('1');
  await speak(me, '1');
  expect({ talk: talk(me), picks: picked.mock.calls }).toEqual({ talk: ['1'], picks: [] });
  await me.tap('hideViewBtn');
  // The same key with the chat closed does pick a card, which proves that the listener works and
  // that the silence before was due to the chat.
  key('1');
  expect({ picks: picked.mock.calls.length, faults: me.faults() }).toEqual({ picks: 1, faults: [] });
});

test("the picker's last chosen tab wins over a late list of friends, and never offers the player himself", async () => {
  const { me } = await amongResidents();
  const { node } = (await me.finish(formMgr.openFormPath(FormPath.MAIL_SELECT_ROLE_FORM)))!;
  const count = (text: string) => me.findAll(text, node).length;
  expect({ online: count('在线'), offline: count('离线') }).toEqual({ online: 3, offline: 4 });
  // The list of friends is asked for first but arrives after the player has moved on to the town's
  // tab. It must not replace the 6 rows that are shown there.
  const release = me.line.delay('logic/friend/GetFriendDataList');
  await me.tap('好友', node);
  await me.tap('城里玩家', node);
  release();
  await me.wait();
  expect({ online: count('在线'), offline: count('离线') }).toEqual({ online: 6, offline: 0 });
  await me.tap('公会', node);
  // The count of the player's own name is 0, so he isn't offered as a receiver of his own mail.
  expect({ online: count('在线'), self: count(me.player.role.roleName) }).toEqual({ online: 2, self: 0 });
});

test('who leaves the town while a receiver is chosen keeps his row, and can be chosen', async () => {
  const { me, resident } = await amongResidents();
  const { node } = (await me.finish(formMgr.openFormPath(FormPath.MAIL_SELECT_ROLE_FORM)))!;
  const chosen = vi.fn();
  EventListener.on(FORM_EVENT.MAIL_SELECT_ROLE_DATA, ({ name }) => chosen(name), node);
  await me.tap('城里玩家', node);
  const names = () => me.findAll('roleNameLabel', node).flatMap((label) => me.texts(label));
  const before = names();
  leaveTown(resident(90001));
  await me.wait(1);
  // The names are the same and in the same order as before; the one change is that a row now reads
  // as offline. The tap below shows that it can still be chosen.
  expect({ names: names(), offline: me.findAll('离线', node).length }).toEqual({ names: before, offline: 1 });
  await me.tap(resident(90001).role.roleName, node);
  expect(chosen.mock.calls).toEqual([[resident(90001).role.roleName]]);
});

test('the support window follows the finger, and closes when it is dragged out of sight', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.CHAT_VUE_FORM));
  const window = me.find('windowNode');
  // The window starts at 0 and has moved by exactly the 100 of the finger, which is still down.
  // The next move takes it out of sight, and letting go closes it.
  const finger = press({ x: 800, y: 80 }).moveBy(100, 0);
  expect(window.x).toBe(100);
  finger.moveBy(0, 400).release();
  await me.wait();
  expect(me.screens()).toEqual([]);
});
