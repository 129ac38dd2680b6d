/** From the proposal to the wedding, and the divorce. The residents say yes to everybody. */
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { DAY } from '../../../src/core/timeUtil';
import { BATTLE_RESULT_TYPE, GAME_CODE, MAP_TYPE, MARRY_STATUS, MESSAGE_TYPE, ROLE_BASE_ID } from '../../../src/define';
import type { InviteMarryData } from '../../../src/protocols/records';
import { live } from '../../kept';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import { lobbyOf } from '../../team/lobby';
import type { World } from '../../World';
import { addressee, sendMail } from '../mail/post';
import { mateOf } from './couples';

const { SUCCESS, MARRY_DATA_ERROR, MARRY_WAIT_PROPOSE } = GAME_CODE;
const { REQUEST_MARRY, AGREE_MARRY, SURE_MARRY, REFUSE_MARRY } = MARRY_STATUS;
const { MARRY_LOVE_UIN, MARRY_LOVE_POINT, MARRY_HOT_LOVE_POINT, MARRY_WEDDING_TIME, MARRY_WEDDING_TYPE } = ROLE_BASE_ID;

const THINKING_MS = 3000;
/** No screen can take a proposal back, so one that is not carried through lapses. */
const LAPSE_MS = 10 * 60_000;
const MAX_NOTICE = 40;
/** What a wedding begins with, for each of its grades. */
const FIRST_LOVE = 220;

interface Proposal {
  proposer: Player;
  mate: Player;
  weddingType: number;
  weddingNotice: string;
  marryStatus: number;
}

const proposalsOf = live((_world: World) => new Set<Proposal>());

const proposalOf = (player: Player) =>
  [...proposalsOf(player.world)].find(({ proposer, mate }) => proposer === player || mate === player);

const gradeOf = (type: number) =>
  analysesGameConfig.getWeddingInfoList().find(({ weddingType }) => weddingType === type);

const recordOf = ({ proposer, mate, ...terms }: Proposal): InviteMarryData => ({
  ...{ uin: proposer.uin, roleName: proposer.role.roleName, mateUin: mate.uin, mateRoleName: mate.role.roleName },
  ...terms,
});

const isJustDivorced = (player: Player) => player.world.now() < player.value(MARRY_WEDDING_TIME) + DAY;

/** Tells both of the new state; where the next step is a resident's, he takes it in a moment. */
function moveTo(proposal: Proposal, marryStatus: number): void {
  const { proposer, mate } = proposal;
  const { world } = proposer;
  proposal.marryStatus = marryStatus;
  const { weddingType: _type, ...news } = recordOf(proposal);
  const systemMessageData = { ...news, messageType: MESSAGE_TYPE.MARRY_INVITE, message: '' };
  world.push([proposer, mate], 'comm/notify/NotifyInviteData', { systemMessageData });
  if (marryStatus === SURE_MARRY || marryStatus === REFUSE_MARRY) return void proposalsOf(world).delete(proposal);
  const [next, step] = marryStatus === REQUEST_MARRY ? [mate, AGREE_MARRY] : [proposer, SURE_MARRY];
  if (next.isInvented) world.after(THINKING_MS, () => advance(proposal, next, step));
}

function obstacleTo(proposer: Player, mate: Player): GAME_CODE | undefined {
  if (mate === proposer) return GAME_CODE.CANNOT_OPERATE_SELF;
  if (mateOf(proposer)) return GAME_CODE.MARRY_IS_ALREADY;
  if (mateOf(mate)) return GAME_CODE.MARRY_NOT_SINGLE;
  if (proposalOf(proposer) || proposalOf(mate) || isJustDivorced(proposer)) return MARRY_WAIT_PROPOSE;
  return mate.isInvented || mate.connections.logic ? undefined : GAME_CODE.PLAYER_IS_OFFLINE;
}

function propose(proposer: Player, mate: Player, weddingType: number, weddingNotice: string): Proposal {
  const proposals = proposalsOf(proposer.world);
  const proposal = { proposer, mate, weddingType, weddingNotice, marryStatus: REQUEST_MARRY };
  proposals.add(proposal);
  proposer.world.after(LAPSE_MS, () => proposals.delete(proposal));
  moveTo(proposal, REQUEST_MARRY);
  return proposal;
}

/** A resident proposes, so that one player alone can also try the answer. */
export function courtBy(resident: Player, player: Player): void {
  const [grade] = analysesGameConfig.getWeddingInfoList();
  if (grade && !obstacleTo(resident, player)) propose(resident, player, grade.weddingType, '往后的饭，我们一起做吧。');
}

/** The proposer pays; a resident has saved up for it. */
function wed({ proposer, mate, weddingType }: Proposal): GAME_CODE {
  const grade = gradeOf(weddingType);
  if (!grade) return MARRY_DATA_ERROR;
  const paid = proposer.isInvented ? SUCCESS : proposer.pay(grade.distCostCurrency);
  if (paid !== SUCCESS) return paid;
  for (const one of [proposer, mate].filter(({ isInvented }) => !isInvented)) {
    one.setValues({
      [MARRY_LOVE_UIN]: (one === mate ? proposer : mate).uin,
      [MARRY_LOVE_POINT]: FIRST_LOVE * weddingType,
      [MARRY_HOT_LOVE_POINT]: FIRST_LOVE * weddingType,
      [MARRY_WEDDING_TIME]: one.world.now(),
      [MARRY_WEDDING_TYPE]: weddingType,
    });
    one.award(grade.distAwardPropInfos[one.role.sirdarId] ?? []);
  }
  proposer.world.memory?.touch();
  return SUCCESS;
}

/** The mate answers a request, and then the proposer confirms. */
function advance(proposal: Proposal, player: Player, step: number): GAME_CODE {
  const { proposer, mate, marryStatus } = proposal;
  const isAnswer = player === mate && marryStatus === REQUEST_MARRY && (step === AGREE_MARRY || step === REFUSE_MARRY);
  const isConfirmation = player === proposer && marryStatus === AGREE_MARRY && step === SURE_MARRY;
  if (proposalOf(player) !== proposal || !(isAnswer || isConfirmation)) return MARRY_DATA_ERROR;
  if (step === AGREE_MARRY && isJustDivorced(player)) return MARRY_WAIT_PROPOSE;
  const code = isConfirmation ? wed(proposal) : SUCCESS;
  if (code === SUCCESS) moveTo(proposal, step);
  return code;
}

serve('logic/game/GetInviteMarryData', (_request, player) => {
  const proposal = proposalOf(player);
  return { code: SUCCESS, inviteMarryData: proposal ? recordOf(proposal) : null };
});

serve('logic/game/RequestMarryByUin', ({ mateUin, weddingType, weddingNotice }, player) => {
  const mate = addressee(player.world, mateUin);
  const grade = gradeOf(weddingType);
  if (!mate) return GAME_CODE.ROLE_NOT_FIND_DB_ROLE;
  if (!grade) return GAME_CODE.INVALID_PARAM;
  if (weddingNotice.length > MAX_NOTICE) return GAME_CODE.CHAT_TOO_LONG;
  const refusal = obstacleTo(player, mate) ?? player.shortOf(grade.distCostCurrency);
  return refusal ?? { code: SUCCESS, inviteMarryData: recordOf(propose(player, mate, weddingType, weddingNotice)) };
});

serve('logic/game/UpdateInviteMarryData', ({ roleUin, mateUin, marryStatus }, player) => {
  const proposal = proposalOf(player);
  if (proposal?.proposer.uin !== roleUin || proposal.mate.uin !== mateUin) return MARRY_DATA_ERROR;
  const code = advance(proposal, player, marryStatus);
  return code === SUCCESS ? { code, inviteMarryData: recordOf(proposal) } : code;
});

/** A team for the couples' trial could never set out again. */
function leaveTrial(player: Player): void {
  const lobby = lobbyOf(player.world);
  const team = lobby.teamOf(player);
  const map = team?.isOpen ? analysesChapterConfig.getMapInfoById(team.data.mapId) : undefined;
  if (map?.mapType === MAP_TYPE.COUPLE_COPY) lobby.leave(player, BATTLE_RESULT_TYPE.NONE);
}

serve('logic/game/RequestDivorce', (_request, player) => {
  if (!player.value(MARRY_LOVE_UIN)) return GAME_CODE.MARRY_IS_NOT_MARRY;
  const paid = player.pay(gradeOf(player.value(MARRY_WEDDING_TYPE))?.distCostCurrency ?? {});
  if (paid !== SUCCESS) return paid;
  const mate = mateOf(player);
  const single = { [MARRY_LOVE_UIN]: 0, [MARRY_LOVE_POINT]: 0, [MARRY_HOT_LOVE_POINT]: 0, [MARRY_WEDDING_TYPE]: 0 };
  const parted = { ...single, [MARRY_WEDDING_TIME]: player.world.now() };
  player.setValues(parted);
  leaveTrial(player);
  if (!mate || mate.isInvented) return SUCCESS;
  mate.setValues(parted);
  leaveTrial(mate);
  sendMail(mate, { subject: '好聚好散', text: `${player.role.roleName}和你解除了婚姻。` });
  return SUCCESS;
});
