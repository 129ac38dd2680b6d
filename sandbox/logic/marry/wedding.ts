/** From the proposal to the wedding, and the divorce. The residents say yes to everybody. */
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { DAY } from '../../../src/core/timeUtil';
import { BATTLE_RESULT_TYPE, GAME_CODE, MAP_TYPE, MARRY_STATUS, MESSAGE_TYPE, ROLE_BASE_ID } from '../../../src/define';
import type { InviteMarryData } from '../../../src/protocols/records';
import { findRole } from '../../crowd';
import { kept, keptByWorld } from '../../kept';
import type { Player } from '../../Player';
import { onEnter, serve } from '../../serve';
import { lobbyOf } from '../../team/lobby';
import type { World } from '../../World';
import { sendMail } from '../mail/post';
import { mateOf } from './couples';

const { SUCCESS, MARRY_DATA_ERROR, MARRY_WAIT_PROPOSE } = GAME_CODE;
const { REQUEST_MARRY, AGREE_MARRY, SURE_MARRY, REFUSE_MARRY } = MARRY_STATUS;
const { MARRY_LOVE_UIN, MARRY_LOVE_POINT, MARRY_HOT_LOVE_POINT, MARRY_WEDDING_TIME, MARRY_WEDDING_TYPE } = ROLE_BASE_ID;

const THINKING_MS = 3000;
/** Seconds until a proposal ends without an answer, since no screen can take it back. Absent players get more time. */
const [PATIENCE, PATIENCE_WITH_ABSENT] = [600, 3 * DAY];
const MAX_NOTICE = 40;
/** Love points after a wedding, multiplied by the number of its grade. */
const FIRST_LOVE = 220;

interface Proposal {
  record: InviteMarryData;
  /** The time at which the proposal ends by itself. */
  until: number;
}

const register = keptByWorld('proposals', () => ({ open: [] as Proposal[] }));

/** The open proposal from or to this player. Those that have ended, or whose resident no longer exists, are removed. */
function proposalOf({ world, uin }: Player): Proposal | undefined {
  const book = register(world);
  const isThere = ({ record }: Proposal) => [record.uin, record.mateUin].every((one) => findRole(world, one));
  book.open = book.open.filter((proposal) => proposal.until > world.now() && isThere(proposal));
  return book.open.find(({ record }) => record.uin === uin || record.mateUin === uin);
}

const gradeOf = (type: number) =>
  analysesGameConfig.getWeddingInfoList().find(({ weddingType }) => weddingType === type);

const isJustDivorced = (player: Player) => player.world.now() < player.value(MARRY_WEDDING_TIME) + DAY;

const coupleOf = (world: World, { record }: Proposal) =>
  [findRole(world, record.uin)!, findRole(world, record.mateUin)!] as const;

/** The latest news of a proposal that came while the player was offline. */
const missed = kept('missedProposal', (): { news?: InviteMarryData } => ({}));

function tell(player: Player, record: InviteMarryData): void {
  const { weddingType: _type, ...news } = record;
  const systemMessageData = { ...news, messageType: MESSAGE_TYPE.MARRY_INVITE, message: '' };
  if (!player.connections.comm) missed(player).news = { ...record };
  player.push('comm/notify/NotifyInviteData', { systemMessageData });
}

/** Whether missed news still holds: the proposal may have gone on or ended since. */
function isStillTrue(player: Player, { marryStatus }: InviteMarryData): boolean {
  if (marryStatus === REFUSE_MARRY) return true;
  return marryStatus === SURE_MARRY ? Boolean(mateOf(player)) : proposalOf(player)?.record.marryStatus === marryStatus;
}

const waitFor = (player: Player) =>
  player.world.now() + (player.isInvented || player.connections.comm ? PATIENCE : PATIENCE_WITH_ABSENT);

onEnter('comm', (player) => {
  const { news } = missed(player);
  delete missed(player).news;
  if (!news || !isStillTrue(player, news)) return;
  tell(player, news);
  const proposal = proposalOf(player);
  if (proposal && news.marryStatus === AGREE_MARRY && news.uin === player.uin) proposal.until = waitFor(player);
});

/** Brings a proposal to its next state and tells both. If a resident has to answer next, he does so after a moment. */
function moveTo(world: World, proposal: Proposal, marryStatus: number): void {
  const { record } = proposal;
  const [proposer, mate] = coupleOf(world, proposal);
  const [next, step] = marryStatus === REQUEST_MARRY ? [mate, AGREE_MARRY] : [proposer, SURE_MARRY];
  const isOver = marryStatus === SURE_MARRY || marryStatus === REFUSE_MARRY;
  record.marryStatus = marryStatus;
  proposal.until = isOver ? 0 : waitFor(next);
  for (const one of [proposer, mate]) tell(one, record);
  if (!isOver && next.isInvented) world.after(THINKING_MS, () => advance(proposal, next, step));
  world.memory?.touch();
}

function obstacleTo(proposer: Player, mate: Player): GAME_CODE | undefined {
  if (mate === proposer) return GAME_CODE.CANNOT_OPERATE_SELF;
  if (mateOf(proposer)) return GAME_CODE.MARRY_IS_ALREADY;
  if (mateOf(mate)) return GAME_CODE.MARRY_NOT_SINGLE;
  if (proposalOf(proposer) || proposalOf(mate) || isJustDivorced(proposer)) return MARRY_WAIT_PROPOSE;
  return mate.isInvented || mate.connections.logic ? undefined : GAME_CODE.PLAYER_IS_OFFLINE;
}

function propose(proposer: Player, mate: Player, weddingType: number, weddingNotice: string): InviteMarryData {
  const record = {
    uin: proposer.uin,
    roleName: proposer.role.roleName,
    mateUin: mate.uin,
    mateRoleName: mate.role.roleName,
    weddingType,
    weddingNotice,
    marryStatus: REQUEST_MARRY,
  };
  const proposal = { record, until: 0 };
  register(proposer.world).open.push(proposal);
  moveTo(proposer.world, proposal, REQUEST_MARRY);
  return record;
}

/** Lets a resident propose, so that somebody who plays alone can try to answer. */
export function courtBy(resident: Player, player: Player): void {
  const [grade] = analysesGameConfig.getWeddingInfoList();
  if (grade && !obstacleTo(resident, player)) propose(resident, player, grade.weddingType, '往后的饭，我们一起做吧。');
}

/** Marries the two. The proposer pays, unless he is a resident. */
function wed(proposer: Player, mate: Player, weddingType: number): GAME_CODE {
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
  return SUCCESS;
}

/** Takes the next step of a proposal: first the mate answers, then the proposer confirms. */
function advance(proposal: Proposal, player: Player, step: number): GAME_CODE {
  const { marryStatus, weddingType } = proposal.record;
  const [proposer, mate] = coupleOf(player.world, proposal);
  const isAnswer = player === mate && marryStatus === REQUEST_MARRY && (step === AGREE_MARRY || step === REFUSE_MARRY);
  const isConfirmation = player === proposer && marryStatus === AGREE_MARRY && step === SURE_MARRY;
  if (proposalOf(player) !== proposal || !(isAnswer || isConfirmation)) return MARRY_DATA_ERROR;
  if (step === AGREE_MARRY && isJustDivorced(player)) return MARRY_WAIT_PROPOSE;
  const code = isConfirmation ? wed(proposer, mate, weddingType) : SUCCESS;
  if (code === SUCCESS) moveTo(player.world, proposal, step);
  return code;
}

serve('logic/game/GetInviteMarryData', (_request, player) => ({
  code: SUCCESS,
  inviteMarryData: proposalOf(player)?.record ?? null,
}));

serve('logic/game/RequestMarryByUin', ({ mateUin, weddingType, weddingNotice }, player) => {
  const mate = findRole(player.world, mateUin);
  const grade = gradeOf(weddingType);
  if (!mate) return GAME_CODE.ROLE_NOT_FIND_DB_ROLE;
  if (!grade) return GAME_CODE.INVALID_PARAM;
  if (weddingNotice.length > MAX_NOTICE) return GAME_CODE.CHAT_TOO_LONG;
  const refusal = obstacleTo(player, mate) ?? player.shortOf(grade.distCostCurrency);
  return refusal ?? { code: SUCCESS, inviteMarryData: propose(player, mate, weddingType, weddingNotice) };
});

serve('logic/game/UpdateInviteMarryData', ({ roleUin, mateUin, marryStatus }, player) => {
  const proposal = proposalOf(player);
  if (proposal?.record.uin !== roleUin || proposal.record.mateUin !== mateUin) return MARRY_DATA_ERROR;
  const code = advance(proposal, player, marryStatus);
  return code === SUCCESS ? { code, inviteMarryData: proposal.record } : code;
});

/** Takes a divorced player out of a team for the couples' trial, which could never start. */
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
