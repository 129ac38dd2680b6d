import type { MapGridInfo, SingleEnemy, WaveEnemy } from '../config/records/chapter';
import type { GuideMissInfo } from '../data/guide';
import type { SCENE_BATTLE_TYPE } from '../define';
import type {
  CLIENT_MESSAGE_FORM_TYPE,
  EDITOR_FORM_EVENT,
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  ROOM_EVENT,
  SERVER_NOTIFY_CLIENT_FROM,
  TEAM_DATA_EVENT,
} from '../define/client';
import type { ChannelRoleCount, ChatMessageData, EntityStateData, RoomRoleData } from '../protocols/records';
import type { PathFor } from './formMgr';

/** What moves in the town, by `uin`. */
type EntityStates = Record<number, EntityStateData>;

/**
 * The arguments of each event, so that the compiler checks those who send it and those who listen. Here are the events
 * that concern several layers or features. The others are added where they are sent: the messages of each server by its
 * client in `src/net/`, and what the screens of a feature tell each other by the one that says it. Battles have two
 * files in `src/scene/battle/`: `control/events.ts` for the simulation, which knows no screens, and `scenes/hud.ts` for
 * what passes between the scene and the screens over it.
 */
export interface Events {
  // The way into the game, for `WelcomeForm` and `MainScene`
  [SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS]: [token?: string, accountId?: string];
  [SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE]: [message: object];
  [FORM_EVENT.NATIVE_SDK_LOGIN]: [accountId: string, deviceId: string, channel: string];
  [FORM_EVENT.NATIVE_SKD_RECHARGE]: [
    roleUin: number,
    success: boolean,
    resultCode: number,
    text: string,
    billTag: string,
  ];
  /** Spare: nothing sends it. */
  [FORM_EVENT.SWITCH_USER_ACCOUNT_FINISHED]: [];
  [FORM_EVENT.ENTER_ROOM_SCENE]: [from: ENTER_MAIN_SCENE_TYPE];

  // The connections. Players hear of them from `src/dialog/connection.ts` and `SystemMessageForm`
  [FORM_EVENT.LOGIC_MESSAGE_INFO]: [kind: number, text: string];
  [FORM_EVENT.CLIENT_MESSAGE_INFO]: [kind: CLIENT_MESSAGE_FORM_TYPE, text: string];
  [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: [];
  [FORM_EVENT.QUEUE_LEFT]: [text: string];
  [FORM_EVENT.CHAT_RESUMED]: [];
  [ROOM_EVENT.NOTIFY_GET_ROOM_ROLE_DATA]: [role: RoomRoleData];
  [ROOM_EVENT.NOTIFY_RECONNECT_SERVER_SUCCESS]: [states: EntityStates, counts: ChannelRoleCount[]];

  // The calendar, for `LogicClient`
  [FORM_EVENT.NEW_DAY]: [];

  // The town and the way into battles, for `GameMainScene` and `TownForm`
  [FORM_EVENT.ENTER_MAIN_SCENE]: [
    from: ENTER_MAIN_SCENE_TYPE,
    mapId?: number,
    formPath?: PathFor<[]> | '',
    guideList?: readonly GuideMissInfo[],
  ];
  [FORM_EVENT.ADD_BATTLE_SCENE]: [type: SCENE_BATTLE_TYPE, mapId: number];
  /** Spare: nothing sends it. */
  [FORM_EVENT.REMOVE_BATTLE_SCENE]: [];
  [FORM_EVENT.NEXT_BATTLE]: [mapId: number];
  [FORM_EVENT.SWITCH_ROOM_CHANNEL]: [states: EntityStates, counts: ChannelRoleCount[]];
  [FORM_EVENT.MOVE_TO_NPC]: [npcId: string];
  [FORM_EVENT.CHECK_RED_DOT_DATA]: [];
  [FORM_EVENT.CHECK_NEXT_GUIDE_PROGRESS]: [];
  [FORM_EVENT.SKIP_NEW_GUIDE]: [];

  // Notices and invitations, for `SystemMessageForm` and the chats
  [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_ROLE_LOGIN]: [notice: ChatMessageData];
  [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_SYSTEM_MESSAGE]: [notice: ChatMessageData];
  [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_GUILD_BOSS]: [notice: ChatMessageData];
  [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_GUILD_INVITE_DATA]: [invitation: ChatMessageData];
  [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_TEAM_INVITE_DATA]: [invitation: ChatMessageData];
  [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_MARRY_INVITE_DATA]: [invitation: ChatMessageData];
  [FORM_EVENT.SYSTEM_GROUP_MAINTAIN]: [notice: ChatMessageData];
  [FORM_EVENT.HUAWEI_SDK_MESSAGE]: [text: string];

  // The map editor
  [FORM_EVENT.START_TEST_BATTLE]: [];
  [EDITOR_FORM_EVENT.EDITOR_LOAD_MAP_INFO]: [mapId: number];
  [EDITOR_FORM_EVENT.EDITOR_UPDATE_MAP_INFO]: [mapId: number];
  [EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA]: [cells: MapGridInfo[], isTypesOnly?: boolean];
  [EDITOR_FORM_EVENT.DEAL_EDITOR_WAVE_ENEMY]: [wave: WaveEnemy];
  [EDITOR_FORM_EVENT.DEAL_EDITOR_BOSS_ENEMY]: [bosses: SingleEnemy[]];
  [EDITOR_FORM_EVENT.CLEAN_ALL_ENEMY_VIEW]: [isWithBosses: boolean];
  [EDITOR_FORM_EVENT.CLEAN_ENEMY_VIEW]: [];
}

/** For a name that comes from a table or a subclass: any event that can be sent with these arguments. */
export type EventWith<Args extends unknown[]> = {
  [Name in keyof Events]: Args extends Events[Name] ? Name : never;
}[keyof Events];
