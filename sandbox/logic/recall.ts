/** Players who come back after a long time, and those who have called them. "demo" belongs to both. */
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { DAY } from '../../src/core/timeUtil';
import {
  ACTIVITY_ID,
  AWARD_STATUS,
  GAME_CODE,
  GAME_PROP_ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
} from '../../src/define';
import type { RecallRoleData } from '../../src/protocols/records';
import { crowdOf } from '../crowd';
import { kept } from '../kept';
import type { Player } from '../Player';
import { FIRST_RESIDENT } from '../room/residents';
import { afterCalls, onSeed, serve } from '../serve';
import { seedClaim } from './activity/claims';
import { condition } from './activity/conditions';
import { lastDay, today } from './daily';
import { billsWithin } from './recharge';

const { SUCCESS, RECALL_ROLE_NOT_EXIST } = GAME_CODE;
const RETURN_GIFT = '0x2000300a';
const LONG_AWAY = 14 * DAY;
const BIND_AWARD = { propID: GAME_PROP_ID.INSURANCE_PROPS_ID, propCount: 100 };

/**
 * A player who has never been away for long keeps 0 in `since` and `daysBefore`. In `bindUin`, 0
 * means that he hasn't named anybody who called him.
 */
const stateOf = kept('recall', () => ({
  isBack: false,
  lastSeen: 0,
  /** When the player came back. */
  since: 0,
  /** On how many days the player had come before his long absence. */
  daysBefore: 0,
  /** Whether the player has called back some of the invented players. */
  hasOldFriends: false,
  bindUin: 0,
  awardStatus: AWARD_STATUS.AWARD as number,
  teamCount: 0,
  /** How many battles the player has fought together with each other player. */
  together: {} as Record<number, number>,
}));

/**
 * Builds the record from the current state each time, so nothing has to be updated when the player
 * logs in or pays. Days and payments count from the return on.
 */
function recordOf(player: Player): RecallRoleData {
  const { bindUin, awardStatus, teamCount, together, since, daysBefore } = stateOf(player);
  const { loginDays, updateTime } = lastDay(player);
  // Only bills since the return count. Their `payMoney` is in ingots and is 0 for packs and cards,
  // so that only plain recharges add to the sum below.
  const bills = billsWithin(player, { beginTime: since, endTime: player.world.now() });
  return {
    uin: player.uin,
    roleName: player.role.roleName,
    bindUin,
    awardStatus,
    teamCount,
    bindTeamCount: together[bindUin] ?? 0,
    loginDayCount: loginDays - daysBefore,
    lastLoginTime: updateTime,
    rechargeMoney: bills.reduce((sum, { payMoney }) => sum + payMoney, 0),
  };
}

/**
 * Lists the invented friends first, then the real players who have named this one as their
 * inviter. The conditions at the end of the file count and add up this list.
 */
function inviteesOf(inviter: Player): RecallRoleData[] {
  const { world, uin } = inviter;
  const { hasOldFriends, together } = stateOf(inviter);
  // One of these friends is a resident, if the town has any.
  const first = () => world.accounts.findPlayer(FIRST_RESIDENT) ?? crowdOf(world)[0]!;
  // The slice leaves out the first of the crowd, who may already stand in for the resident, so
  // nobody from the crowd is listed twice.
  const oldFriends = hasOldFriends ? [first(), ...crowdOf(world).slice(1, 3)] : [];
  const invented = oldFriends.map((friend, i) => {
    // The three friends start with 2, 1 and 0 battles, to which those really fought together are
    // added. Their recharges below are 100, 50 and 0 in the same way.
    const teamCount = 2 - i + (together[friend.uin] ?? 0);
    return { ...recordOf(friend), bindUin: uin, teamCount, bindTeamCount: teamCount, rechargeMoney: 100 - 50 * i };
  });
  return [...invented, ...world.accounts.players.filter((player) => stateOf(player).bindUin === uin).map(recordOf)];
}

// The first call after a long absence tells that the player has come back.
afterCalls((player) => {
  // `lastSeen` is 0 until the first call, and a new player must not pass for one who has returned.
  // An absence of exactly 14 days is long enough.
  const state = stateOf(player);
  const now = player.world.now();
  if (state.lastSeen && now - state.lastSeen >= LONG_AWAY) {
    // Today is left out of the days before, so that the day of the return counts as the first. If
    // today is the player's 40th day, 39 is kept, and `recordOf` gives 40 - 39 = 1.
    Object.assign(state, { isBack: true, since: now, daysBefore: today(player).loginDays - 1 });
    // Each return starts afresh: the player may name an inviter and take the gift again.
    Object.assign(state, { bindUin: 0, awardStatus: AWARD_STATUS.AWARD, teamCount: 0 });
  }
  // This has to come after the comparison, or the absence would always measure 0.
  state.lastSeen = now;
});

/** Counts a battle that the player has fought in a team with these members. */
export function countTeamPlay(player: Player, uins: readonly number[]): void {
  const state = stateOf(player);
  // A battle counts once here, however many members the team has. With two companions, `teamCount`
  // grows by 1, and so does the entry of each of them in `together`.
  state.teamCount++;
  for (const uin of uins) state.together[uin] = (state.together[uin] ?? 0) + 1;
}

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  // `since` and `daysBefore` stay 0, so all of this player's bills and login days count as coming
  // after his return.
  Object.assign(stateOf(player), { isBack: true, hasOldFriends: true });
  for (const index of [0, 2, 4]) seedClaim(player, ACTIVITY_ID.RECALL_ROLE, index);
});

serve('logic/recall/GetRecallRoleDataListById', (_request, player) => ({
  code: SUCCESS,
  arrRecallRoleDataList: stateOf(player).isBack ? [recordOf(player)] : [],
}));

serve('logic/recall/GetRecallRoleDataListByUin', (_request, player) => ({
  code: SUCCESS,
  arrRecallRoleDataList: inviteesOf(player),
}));

serve('logic/recall/ReceiveRecallAwardData', (_request, player) => {
  const state = stateOf(player);
  const gift = analysesPropConfig.getGiftInfoByID(RETURN_GIFT);
  // A gift missing from the configuration gives the same answer as a player who hasn't been away.
  if (!state.isBack || !gift) return RECALL_ROLE_NOT_EXIST;
  if (state.awardStatus !== AWARD_STATUS.AWARD) return GAME_CODE.AWARD_HAS_AWARDED;
  // Set before the answer is built, so that the record sent back already shows the gift as taken.
  state.awardStatus = AWARD_STATUS.AWARDED;
  // Entries of the gift without a `propID` are left out, since only props are awarded here.
  const goods = gift.arrGiftContentList.flatMap((content) => ('propID' in content ? content : []));
  return { code: SUCCESS, arrBasePropList: player.award(goods), recallRoleData: recordOf(player) };
});

serve('logic/recall/BindRecallRoleData', ({ bindUin }, player) => {
  const state = stateOf(player);
  if (bindUin === player.uin) return GAME_CODE.RECALL_BIND_IS_SAME;
  if (!state.isBack || !player.world.accounts.findPlayer(bindUin)) return RECALL_ROLE_NOT_EXIST;
  // One inviter can be named for each return; the next long absence sets `bindUin` back to 0.
  if (state.bindUin) return GAME_CODE.RECALL_BIND_ROLE_IS_EXIST;
  state.bindUin = bindUin;
  return { code: SUCCESS, arrBasePropList: player.award([BIND_AWARD]) };
});

type Count = 'rechargeMoney' | 'bindTeamCount' | 'loginDayCount' | 'teamCount';
const ofInvitees = (player: Player, field: Count) => inviteesOf(player).reduce((sum, one) => sum + one[field], 0);
/**
 * Without the check, somebody who was never away would reach these goals with his ordinary login
 * days and battles.
 */
const own = (player: Player, field: Count) => (stateOf(player).isBack ? recordOf(player)[field] : 0);

condition(KEY.RECALL_INVITE_COUNT, (goal, { player }) => inviteesOf(player).length >= goal);
condition(KEY.RECALL_RECHARGE_VALUE, (goal, { player }) => ofInvitees(player, 'rechargeMoney') >= goal);
condition(KEY.RECALL_BIND_TEAM_COUNT, (goal, { player }) => ofInvitees(player, 'bindTeamCount') >= goal);
condition(KEY.RECALL_LOGIN_DAY, (goal, { player }) => own(player, 'loginDayCount') >= goal);
condition(KEY.RECALL_TEAM_COUNT, (goal, { player }) => own(player, 'teamCount') >= goal);
