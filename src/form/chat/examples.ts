/*
 * Puts the chat and notice screens on show with sample data, one function for each entry of the
 * exported object. Entries for the chat window go through `chat`, which stores the lines before it
 * opens the form. Entries for notices and invitations enter the town and then emit the events that
 * `SystemMessageForm` listens to, as if the servers had sent them. Their pauses give the message
 * time to appear before the function resolves.
 */
import { loadFor } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { EMOJI_ATLAS } from '../../core/words';
import { baseData } from '../../data/baseData';
import { gameServerData } from '../../data/gameServerData';
import { roleServerData } from '../../data/roleServerData';
import { COMM_CANNEL, DATA_TYPE, MARRY_STATUS, MESSAGE_TYPE, SCENE_BATTLE_TYPE } from '../../define';
import { FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../define/client';
import { Node, timers } from '../../engine';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { roomClient } from '../../net/RoomClient';
import type { ChatMessageData } from '../../protocols/records';
import { AnnounceItem } from './AnnounceItem';
import { EmojiItem } from './EmojiItem';
import { LOUDSPEAKER } from './sendLine';

const { HALL, NOTICE, ROLE_LOGIN, AUDIO, TEAM_INVITE, MARRY_INVITE } = MESSAGE_TYPE;
const PATRON = { uin: 80001, roleName: '铁锅炖大鹅', level: 58, equipIds: [0x14200010] };
const LOGIN = { ...PATRON, messageType: ROLE_LOGIN, message: '' };
/**
 * The level decides the look in `noticePrefabOf`: 14 / 2 - 5 = 2, so this one uses
 * `upgradeNotice2`.
 */
const UPGRADE = { messageType: NOTICE, level: 14, message: '恭喜锅巴大侠把双黄蛋炮手强化到了14星！' };

/**
 * Builds a line of talk in the hall, sent at the current system time. `more` is spread last, so it
 * can replace any of the defaults, such as the channel or the message type.
 */
const said = (uin: number, roleName: string, message: string, more = {}): ChatMessageData => ({
  uin,
  roleName,
  message,
  messageType: HALL,
  channel: COMM_CANNEL.HALL,
  sendTime: systemTimeMgr.systemTime,
  ...more,
});

const pause = (ms: number) => new Promise<void>((resolve) => timers.after(ms, resolve));

/**
 * Waits for the role data of all `uins` in the town, requested side by side, so that screens
 * opened afterwards can find these players.
 */
async function inBusyTown(): Promise<void> {
  const town = await enterTown();
  await Promise.all(town.stateSystem.uins.map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin)));
}

/**
 * `targetUin` matters for private talk, where the entry passes the uin of the other player; the
 * rest leave it at 0.
 */
async function chat(tab: number, lines: ChatMessageData[] = [], targetUin = 0) {
  await inBusyTown();
  for (const line of lines) gameServerData.setChatMessageDataList(line);
  return (await formMgr.openFormPath(FormPath.CHAT_FORM, tab, targetUin))!;
}

async function invited(
  event: typeof NOTIFY.NOTIFY_TEAM_INVITE_DATA | typeof NOTIFY.NOTIFY_MARRY_INVITE_DATA,
  invitation: Partial<ChatMessageData>,
): Promise<void> {
  await inBusyTown();
  // The invitation is spread last, so a proposal replaces the default type with its own.
  EventListener.emit(event, { messageType: TEAM_INVITE, message: '', ...invitation });
  await pause(600);
}

export default {
  ChatForm: () =>
    chat(0, [
      said(90002, '糯米团', '灶台前沿来两个带水碟的，马上开！<img src=emoji02><img src=emoji08>'),
      LOGIN,
      UPGRADE,
      said(90005, '青葱小碗', '3s', { messageType: AUDIO }),
      said(90004, '锅巴大侠', '顶针铁头怕爆栗，先拿月饼挡住再炸。后排的小笼包别急着铲，留到最后一波还有大用处。'),
      said(roleServerData.getCurrentUin(), roleServerData.getRoleData()!.roleName, '算我一个！<img src=emoji01>'),
    ]),
  'ChatForm.private': () =>
    chat(
      3,
      [said(90002, '糯米团', '<b>悄悄话</b>就是悄悄话<img src=emoji06>', { channel: COMM_CANNEL.SINGLE })],
      90002,
    ),
  'ChatForm.guild': () => chat(1, [said(90001, '巡城阿福', '今晚打公会首领，都来！', { channel: COMM_CANNEL.GUILD })]),
  'ChatForm.record'() {
    // These go to the award record and not to the chat messages, so they must be pushed before
    // `chat` opens the tab.
    for (const propsCount of [1, 5, 12]) {
      const gridData = { dataType: DATA_TYPE.PROP, propsId: LOUDSPEAKER, propsCount };
      baseData.arrAwardRecordDataList.push({ awardTime: systemTimeMgr.systemTime, gridData });
    }
    return chat(4);
  },
  /** The two spare cells, beside the chat window. */
  async 'ChatForm.spareCells'() {
    const form = await chat(2);
    // The nodes become children of the form, so they share its coordinates and its lifetime.
    const place = (x: number, y: number) => {
      const node = new Node('spare');
      node.setPosition(x, y);
      form.node.addChild(node);
      return node;
    };
    const { frames } = (await loadFor(form.node, EMOJI_ATLAS, 'spriteAtlas'))!;
    // Frames stand in one row, 50 apart: the first at x = 200, the third at 300.
    for (const [i, frame] of [...frames.values()].entries())
      place(200 + 50 * i, 60)
        .addComponent(EmojiItem)
        .updateItem(frame);
    place(380, 120).addComponent(AnnounceItem).updateItem({ content: '今晚亥时关城门' });
  },
  ChatSelectRoleForm: () => inBusyTown().then(() => formMgr.openFormPath(FormPath.CHAT_SELECT_ROLE_FORM)),
  async SystemMessageForm() {
    await enterTown();
    EventListener.emit(NOTIFY.NOTIFY_SYSTEM_MESSAGE, UPGRADE);
    const message = '2030-01-01 04:00:00 到 2030-01-01 06:00:00  灶城一区 进行维护,请宝宝及时下线';
    EventListener.emit(FORM_EVENT.SYSTEM_GROUP_MAINTAIN, { messageType: MESSAGE_TYPE.CLIENT, message });
    // The strip waits 1 second before it lets a message in and then moves it at 150 a second, so
    // after 4 seconds the notice has come at most about 450 of the strip's 640.
    await pause(4000);
    EventListener.emit(NOTIFY.NOTIFY_ROLE_LOGIN, LOGIN);
    await pause(600);
  },
  'SystemMessageForm.invitation': () =>
    invited(NOTIFY.NOTIFY_TEAM_INVITE_DATA, {
      messageType: TEAM_INVITE,
      inviteUin: 90002,
      mapId: 10204,
      desc: '系统提示：您有一封元宝补偿邮件未领取，点击确定立即领取',
    }),
  'SystemMessageForm.proposal': () =>
    invited(NOTIFY.NOTIFY_MARRY_INVITE_DATA, {
      messageType: MARRY_INVITE,
      marryStatus: MARRY_STATUS.REQUEST_MARRY,
      uin: 90002,
      roleName: '糯米团',
      mateUin: roleServerData.getCurrentUin(),
      weddingNotice: '往后的饭，我们一起做吧。',
    }),
  async 'SystemMessageForm.battle'() {
    const { battles } = await enterTown();
    await battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101);
    // Looks every 100 ms whether the loading screen is gone, so that the message doesn't pass
    // behind it.
    while (formMgr.checkFormIsShowing(FormPath.LOADING_SCENE)) await pause(100);
    // The default channel `HALL` is needed here, because `SystemMessageForm` puts no other channel
    // of this event on the strip.
    EventListener.emit(NOTIFY.NOTIFY_MESSAGE_DATA, said(90002, '糯米团', '灶台前沿来两个带水碟的，马上开！'));
    await pause(5000);
  },
} satisfies Examples;
