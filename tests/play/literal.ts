/**
 * The manner `literal`: a server that keeps what the client sends, sends what it keeps, and clears nothing that it wasn't
 * told to clear. What the stand-in server makes up or tidies by itself is put back here. Where that can't be done on the
 * wire, the stand-in's option `isLiteral` does it.
 */
import { DAY } from '../../src/core/timeUtil';
import { ACTIVITY_ID } from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import type {
  BattlePlayerData,
  DailyUpdateData,
  GameActivityData,
  RoleData,
  RoleGroupData,
  RoomRoleData,
  WarOrderAwardData,
} from '../../src/protocols/records';

type Fields = Record<string, unknown>;

/** What players have saved, by the call that asks for it: nobody has told the server to clear it, or to improve it. */
const SAVED_BY: { readonly [route: string]: string } = {
  'logic/battle/GetChapterBattleGridDataList': 'logic/battle/SaveChapterBattleGridDataList',
  'logic/game/GetChallengeBattleCardList': 'logic/game/SaveChallengeBattleCardList',
  'logic/game/GetGuildExpeditionCardList': 'logic/game/SaveGuildExpeditionCardList',
};
const [ENTRY, START] = ['room/EnterRoom', 'team/battle/StartTeamBattle'];
const LOGIN = 'logic/EntryLogic';
const ONLINE = 'time online';
const KEPT = new Set([ENTRY, START, ...Object.values(SAVED_BY)]);

/** The latest requests of these calls that were carried out. They outlive the connection and the client's page. */
type Heard = Map<string, Fields>;
const heardBy = new WeakMap<object, Heard>();
/** Saved fields belong to a chapter. */
const keyOf = (route: string, uin: number, request: Fields = {}) => `${route} ${uin} ${request.chapterId ?? ''}`;

interface Ended {
  endTime: number;
}

/** The fields that the stand-in fills in where a plain server has nothing, or something old. */
interface Known {
  arrRoleGroupDataList: RoleGroupData[];
  arrGameActivityDataList: GameActivityData[];
  arrFullGroupBuyOpenDataList: Ended[];
  arrSystemPrivilegeDataList: Ended[];
  arrTreasureAwardOpenDataList: Ended[];
  arrWarOrderOpenDataList: Ended[];
  arrWarOrderAwardDataList: WarOrderAwardData[];
  dailyUpdateData: DailyUpdateData;
  distBattlePlayerDatas: Record<number, BattlePlayerData>;
  roomRoleData: RoomRoleData;
}

/** What goes on for more than a week has no end. */
const withoutEnd = <T extends Ended>(records: T[]): T[] =>
  records.map((one) => (one.endTime > Date.now() / 1000 + 7 * DAY ? { ...one, endTime: 0 } : one));
/** The season of the floating islands ends with the month. */
const isSeason = ({ activityId, activityIndex }: GameActivityData) =>
  activityId === ACTIVITY_ID.PASS_RANK && activityIndex === ACTIVITY_INDEX.PASS_RANK.FUSION;

const AS_KEPT: { [Field in keyof Known]: (value: Known[Field], server: Literal, route: string) => Known[Field] } = {
  /** The times of a maintenance stay when it is over. The last one was long before the group opened. */
  arrRoleGroupDataList: (groups) =>
    groups.map(({ maintainStartTime, maintainCompleteTime, ...group }) => ({
      ...group,
      maintainStartTime: maintainStartTime || group.openTime - 31 * DAY,
      maintainCompleteTime: maintainCompleteTime || group.openTime - 30 * DAY,
    })),
  arrGameActivityDataList: (records) => records.flatMap((one) => (isSeason(one) ? one : withoutEnd([one]))),
  arrFullGroupBuyOpenDataList: withoutEnd,
  arrSystemPrivilegeDataList: withoutEnd,
  arrTreasureAwardOpenDataList: withoutEnd,
  arrWarOrderOpenDataList: withoutEnd,
  /** A record begins with the first progress. */
  arrWarOrderAwardDataList: (records) => records.filter(({ value }) => value > 0),
  dailyUpdateData: (day, server) => ({ ...day, onlineAwardTime: server.onlineTimeOf(day) }),
  /** The team server passes on what the players have sent: it doesn't know their sides there. */
  distBattlePlayerDatas: (players, server) =>
    Object.fromEntries(
      Object.entries(players).map(([uin, { campGroup: _side, ...own }]) => [
        uin,
        (server.last(START, Number(uin))?.battlePlayerData as BattlePlayerData | undefined) ?? own,
      ]),
    ),
  /** The town learns of a player's guild only when he enters. */
  roomRoleData(role, server, route) {
    const entry = server.last(ENTRY, role.uin)?.roomRoleData as RoomRoleData | undefined;
    return entry && route.startsWith('room/') ? { ...role, guildId: entry.guildId, guildName: entry.guildName } : role;
  },
};

/** What such a server sends on one connection in place of the stand-in's records. */
export class Literal {
  private readonly heard: Heard;
  private uin = 0;

  /** All connections to one server pass the same object. */
  constructor(server: object) {
    this.heard = heardBy.get(server) ?? new Map();
    heardBy.set(server, this.heard);
  }

  /** A good reply, without its code. */
  reply(route: string, request: Fields, fields: Fields): Fields {
    if ('token' in request && 'uin' in request) this.uin = request.uin as number;
    if (route === LOGIN) {
      this.uin = (fields.roleData as RoleData).uin;
      this.heard.delete(keyOf(ONLINE, this.uin));
    }
    if (KEPT.has(route)) this.heard.set(keyOf(route, this.uin, request), request);
    const saved = this.heard.get(keyOf(SAVED_BY[route] ?? '', this.uin, request)) ?? {};
    const asSaved = Object.entries(fields).map(([name, value]) => [name, saved[name] ?? value]);
    return this.record(route, Object.fromEntries(asSaved));
  }

  record(route: string, fields: Fields): Fields {
    const rules = AS_KEPT as Record<string, ((value: unknown, server: Literal, route: string) => unknown) | undefined>;
    const entries = Object.entries(fields).map(([name, value]) => [
      name,
      value && (rules[name]?.(value, this, route) ?? value),
    ]);
    return Object.fromEntries(entries);
  }

  last(route: string, uin: number): Fields | undefined {
    return this.heard.get(keyOf(route, uin));
  }

  /**
   * The time online is written down at the logout, and a broken line is none. So it stays as it was when the player came,
   * or 0 on a new day.
   */
  onlineTimeOf({ onlineAwardTime }: DailyUpdateData): number {
    const key = keyOf(ONLINE, this.uin);
    const known = (this.heard.get(key)?.onlineAwardTime as number | undefined) ?? onlineAwardTime;
    const told = onlineAwardTime < known ? 0 : known;
    this.heard.set(key, { onlineAwardTime: told });
    return told;
  }
}
