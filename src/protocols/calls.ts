import { GAME_CODE } from '../define';
import { type ApiRoute, type Req, type ReqFields, type Res, services } from '.';
import { routesOf } from './proto';
import type { ApiService, Fields, TypeNode, ValueOf } from './schema';

/**
 * The last part of a route: `CardUpgrade` of "logic/card/CardUpgrade". The client's method is called `ApiCardUpgrade`.
 */
export type NameOf<Route extends string> = Route extends `${string}/${infer Rest}` ? NameOf<Rest> : Route;

type ValuesOf<F extends Fields> = {
  -readonly [I in keyof F]: F[I]['optional'] extends true ? ValueOf<F[I]['type']> | undefined : ValueOf<F[I]['type']>;
};

/** The arguments of a client's method for a call: the values of the request's fields, in order. */
export type Args<R extends ApiRoute> = ValuesOf<ReqFields<R>>;

const calls = new Map(routesOf(services).filter((entry): entry is [ApiRoute, ApiService] => entry[1].kind === 'api'));

export const routesOfServer = (server: string) => [...calls.keys()].filter((route) => route.startsWith(`${server}/`));

export function requestOf<R extends ApiRoute>(route: R, args: Args<R>): Req<R> {
  const fields = calls.get(route)?.req ?? [];
  return Object.fromEntries(fields.map((field, i) => [field.name, (args as unknown[])[i]])) as Req<R>;
}

type FieldReplies = { [R in ApiRoute]?: keyof Res<R> };

/** Calls that return one field of the reply, whatever its result code is. */
const fieldReplies = {
  'logic/activity/GetTimeLimitActivityDataByUin': 'arrTimeLimitActivityData',
  'logic/battle/GetBattleRecordCardUniqueIdList': 'arrBattleRecordCardUniqueIdList',
  'logic/card/GetRoleCardDataListByUin': 'arrCardDataList',
  'logic/game/GetChallengeSelectCardUidList': 'arrBattleCardDataList',
  'logic/game/GetHuaWeiSignature': 'hwmmskdSignature',
  'logic/game/GetRoleTempDataList': 'distRoleTempDataList',
  'logic/game/GetSelectCardUidList': 'arrSelectCardUidList',
  'logic/game/UpdateBeginnerGuideProgress': 'beginnerGuideProgress',
  'logic/guild/GetGuildApplyList': 'arrGuildApplyList',
  'logic/guild/GetGuildAwardDataList': 'arrGuildAwardDataList',
  'logic/guild/GetGuildExpeditionProgress': 'distGuildExpeditionProgress',
  'logic/guild/GetGuildMonthRankDataList': 'arrGuildMemberList',
  'logic/guild/GetGuildRechargeDataList': 'arrGuildRechargeDataList',
  'logic/guild/GetGuildSeasonRankDataList': 'arrGuildDataList',
  'logic/guild/GetRankGuildDataList': 'arrGuildDataList',
  'logic/guild/GetRankGuildTeamList': 'arrGuildBattleRankDataList',
  'logic/guild/RequestStartGuildBossBattle': 'guildBossInfo',
  'logic/guild/SearchGuildDataByName': 'arrGuildDataList',
  'logic/mail/GetMailDataListByUin': 'arrMailDataList',
  'logic/mail/GetMailOutboxListByUin': 'arrMailOutboxList',
  'logic/map/GetChapterWeeklyRankList': 'arrRankDataList',
  'logic/map/GetMapWeeklyRankList': 'arrMapWeeklyRankList',
  'logic/rank/GetActivityRankDataListByType': 'arrRankDataList',
  'logic/rank/GetRankDataListByType': 'arrRankDataList',
  'logic/rank/GetWeeklyHotPointRankDataList': 'arrRankDataList',
  'logic/recharge/GetGameConsumeDataByTime': 'arrGameConsumeDataList',
  'logic/recharge/GetRechargeDataListByTime': 'arrRechargeDataList',
  'logic/role/GetRolePrivilegeDataList': 'arrRolePrivilegeDataList',
  'logic/role/GetRoomRoleDataByUin': 'roomRoleData',
  'logic/task/GetTaskByUin': 'arrTaskDatas',
  'logic/trade/GetTradeGoodsDataListByUin': 'arrTradeGoodsDataList',
  'team/battle/GetTeamDataList': 'arrTeamDataList',
} as const satisfies FieldReplies;

/** Calls that return one field of the reply, but only if its result code is SUCCESS. */
const successReplies = {
  'logic/activity/GetStrategyVoteDataList': 'arrStrategyVoteDataList',
  'logic/award/GetAllRankAwardDataList': 'arrRankAwardDataList',
  'logic/award/GetMaintainAwardDataList': 'arrMaintainAwardDataList',
  'logic/fusion/GetFusionCardDataList': 'arrFusionCardDataList',
  'logic/game/GetInviteMarryData': 'inviteMarryData',
  'logic/goddess/GetGoddessCardDataList': 'arrGoddessCardDataList',
  'logic/recall/GetRecallRoleDataListById': 'arrRecallRoleDataList',
  'logic/recall/GetRecallRoleDataListByUin': 'arrRecallRoleDataList',
  'logic/role/RandomRoleName': 'randomName',
  'logic/trade/GetFriendTradeDataList': 'arrRoomRoleData',
  'logic/trade/GetPersonalShopByGroup': 'arrPersonalShopList',
  'logic/trade/GetTradeLogListByUin': 'arrTradeLogList',
} as const satisfies FieldReplies;

/** By route, the name of the field that the call returns. */
export const wantedFields = { ...fieldReplies, ...successReplies };
type WantedFields = typeof wantedFields;
export type FieldReplyRoute = keyof WantedFields;

type OrEmpty<T> = T extends number | readonly unknown[]
  ? T
  : T extends string
    ? T | null
    : number extends keyof T
      ? T
      : T | null;

/** The type of the field that a call returns. If the reply lacks it, callers get an empty list or map, 0 or null. */
export type FieldReplyOf<R extends FieldReplyRoute> = OrEmpty<NonNullable<Res<R>[WantedFields[R] & keyof Res<R>]>>;

/** The names of a record's lists and maps. */
type Gatherings<T> = {
  [K in keyof T]-?: NonNullable<T[K]> extends string
    ? never
    : number extends keyof NonNullable<T[K]>
      ? K
      : string extends keyof NonNullable<T[K]>
        ? K
        : never;
}[keyof T];

/** A reply as callers get it: lists and maps that the server has left out are empty. */
export type Whole<R extends ApiRoute> = Res<R> & { [K in Gatherings<Res<R>>]-?: NonNullable<Res<R>[K]> };

/** The empty value of a type: an empty list or map, 0 or null. */
export function emptyOf(node: TypeNode): unknown {
  if (node.type === 'Array') return [];
  if (node.type === 'Number') return 0;
  return node.type === 'Interface' && node.indexSignature ? {} : null;
}

/** A successful reply in which all fields have their empty value. */
export function emptyReply<R extends ApiRoute>(route: R): Res<R> {
  const fields = calls.get(route)?.res ?? [];
  return Object.fromEntries(fields.map((field) => [field.name, emptyOf(field.type.node)])) as Res<R>;
}

const isGathering = (node: TypeNode) =>
  node.type === 'Array' || (node.type === 'Interface' && node.indexSignature !== undefined);

/** Gives a reply the lists and maps that the server has left out. */
export function wholeReply<R extends ApiRoute>(route: R, reply: object): Whole<R> {
  const whole: Record<string, unknown> = { ...reply };
  for (const { name, type } of calls.get(route)?.res ?? [])
    if (isGathering(type.node)) whole[name] ??= emptyOf(type.node);
  return whole as Whole<R>;
}

/** Codes that tell of a trouble with the call, the login or the server, and say nothing of what was asked for. */
const TROUBLES: readonly unknown[] = [
  ...[GAME_CODE.ERROR, GAME_CODE.TIME_OUT, GAME_CODE.FAILED, GAME_CODE.INVALID_PARAM, GAME_CODE.REQUEST_IS_EXIST],
  ...[GAME_CODE.OPERATE_TOO_FREQUENTLY, GAME_CODE.ACCESS_TOKEN_ERROR, GAME_CODE.CONFIG_ERROR],
  ...[GAME_CODE.ACCOUNT_BANNED, GAME_CODE.ROLE_IP_DEVICE_VERIFY_ERROR, GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE],
  ...[GAME_CODE.GUILD_LOAD_ERROR, GAME_CODE.GUILD_LOAD_MEMBER_ERROR, GAME_CODE.GUILD_LOAD_BUILDING_ERROR],
  ...[GAME_CODE.ROOM_SESSION_NOT_EXIST, GAME_CODE.ROOM_SERVER_NOT_EXITS],
];
/** Whether a code belongs to the logins: a token that has ended, for example, or maintenance. */
const isOfLogins = (code: unknown) =>
  Number(code) >= GAME_CODE.AUTH_TOKEN_NOT_EXIST && Number(code) <= GAME_CODE.AUTH_SIGN_ERROR;

/**
 * Whether a reply only tells that something went wrong. Other codes tell why, for example that a record does not exist.
 */
export function tellsNothing(reply: object): boolean {
  const { code } = reply as { code?: unknown };
  return TROUBLES.includes(code) || isOfLogins(code);
}

type Asking = `Get${string}` | `Search${string}`;
type Taking = `${string}Affix${string}` | `${string}Award` | `${string}AwardData` | `${string}BattlePlayerData`;

/** The names of the calls below a route that change something: of all to which `onlyAsks` says no. */
export type ChangingName<Folder extends string> = {
  [R in ApiRoute]: R extends `${Folder}/${infer Name}` ? (Name extends Taking ? Name : Exclude<Name, Asking>) : never;
}[ApiRoute];

/** Calls that take something, in spite of their names. */
const TAKES = /Affix|Award(Data)?$|BattlePlayerData$/;
/** Whether a call only asks for something, and changes nothing. */
export const onlyAsks = (route: string): boolean => /\/(Get|Search)\w+$/.test(route) && !TAKES.test(route);

/** The calls by which a player tries his luck, with the field that tells how it went. */
const OUTCOMES: FieldReplies = {
  'logic/card/CardTransfer': 'transferStatus',
  'logic/card/CardUpgrade': 'upgradeStatus',
};

/** Whether a try was made, and has failed. A server may say so by the code as well, though nothing was refused. */
function hasFailed(route: ApiRoute, reply: object): boolean {
  const field = OUTCOMES[route];
  const { code, ...fields } = reply as Record<string, unknown>;
  return field !== undefined && fields[field] === GAME_CODE.FAILED && code !== GAME_CODE.REQUEST_IS_EXIST;
}

/**
 * The reply as callers take it. A server may say by a code that there is nothing yet: that no map was won, for example.
 * For a call that only asks, this is the same as an empty list.
 */
export function contentOf<R extends ApiRoute>(route: R, reply: Res<R>): Whole<R> {
  const isRefused = (reply as { code?: unknown }).code !== GAME_CODE.SUCCESS;
  const isNothingYet = isRefused && !tellsNothing(reply) && onlyAsks(route);
  if (isNothingYet) return wholeReply(route, { ...emptyReply(route), ...reply, code: GAME_CODE.SUCCESS });
  return wholeReply(route, hasFailed(route, reply) ? { ...reply, code: GAME_CODE.SUCCESS } : reply);
}

const FAILURES: readonly unknown[] = [GAME_CODE.ERROR, GAME_CODE.FAILED, GAME_CODE.INVALID_PARAM];
/** Whether a code only says that a call has failed, whatever may be the reason. */
export const isBareFailure = (code: unknown): boolean => FAILURES.includes(code);

/** The value of the field that callers want, or its empty value. Undefined if the call failed without a reason. */
export function fieldOf<R extends FieldReplyRoute>(route: R, reply: Res<R>): FieldReplyOf<R> | undefined {
  const name = wantedFields[route];
  const fields: Record<string, unknown> = reply;
  const usable = route in fieldReplies || fields.code === GAME_CODE.SUCCESS;
  const value = usable ? fields[name] : null;
  const isEmpty = value == null || (typeof value === 'object' && !Object.keys(value).length);
  if (isEmpty && tellsNothing(reply)) return undefined;
  return (value ?? (emptyReply(route) as Record<string, unknown>)[name]) as FieldReplyOf<R>;
}
