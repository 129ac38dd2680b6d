import { listen } from '../../../components/base';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { battleServerData, type TeamBattle } from '../../../data/battleServerData';
import { GAME_CODE, MODEL_TYPE, SYNCHRO_TYPE } from '../../../define';
import { TEAM_DATA_EVENT } from '../../../define/client';
import { type Component, type Point, timers } from '../../../engine';
import { refusalAsReply } from '../../../net/success';
import { teamClient } from '../../../net/TeamClient';
import { tellsNothing } from '../../../protocols/calls';
import type {
  BattleCardData,
  BattlePlayerData,
  SynchroBattleData,
  TeamData,
  TeamStatusData,
} from '../../../protocols/records';
import type { Battle } from '../control/BattleBaseControl';
import { targetAt } from './battleInput';
import { EntryFailure } from './loadBattleMap';

// How team battles and matches talk to the team server, apart from its frames.

/** What the server knows of all who fight, by uin. */
export type TeamPlayers = Record<number, BattlePlayerData>;
export type TeamCards = Record<number, Record<string, BattleCardData>>;

export const CONNECTION_LOST = '与队伍的连接已断开';
export const TEAM_GONE = '队伍已经解散，这一局没有结果';

/** After this time, a command that the server accepted has come back, even on a very slow connection, or is lost. */
const LONGEST_WAY_BACK_MS = 10_000;

export const REPEAT_MS = 2000;

/** The team server's messages about a battle, in this order; the last two may come at any time. */
interface TeamScene extends Component {
  notifyLoadProgress(teamId: number, members: TeamStatusData[], seconds: number): void;
  notifyInitTeamBattle(team: TeamData, players: TeamPlayers, cards: TeamCards): void;
  notifyStartTeamBattle(team: TeamData): Promise<void>;
  notifyEndTeamBattle(): void;
  updateLeaveTeamData(member: TeamStatusData, team: TeamData): void;
  notifyTeamDisconnect(): void;
}

export function listenToTeam(scene: TeamScene): void {
  listen(scene, {
    [TEAM_DATA_EVENT.NOTIFY_LOAD_PROGRESS]: scene.notifyLoadProgress,
    [TEAM_DATA_EVENT.NOTIFY_INIT_TEAM_BATTLE]: scene.notifyInitTeamBattle,
    [TEAM_DATA_EVENT.NOTIFY_START_TEAM_BATTLE]: scene.notifyStartTeamBattle,
    [TEAM_DATA_EVENT.NOTIFY_END_TEAM_BATTLE]: scene.notifyEndTeamBattle,
    [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: scene.updateLeaveTeamData,
    [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: scene.notifyTeamDisconnect,
  });
}

export function requireTeam(): TeamData {
  const team = battleServerData.getTeamData();
  if (!team) throw new EntryFailure(analysesConfig.getLabelById('battle_1'));
  return team;
}

/**
 * Sends a command, and returns whether the server accepted it. It takes effect when it comes back in a frame.
 * @param giveUp undoes what was shown in advance. It is called when the command is refused, and otherwise after some
 * time: then it must do nothing if the command has come back
 */
export async function sendCommand(
  type: SYNCHRO_TYPE,
  id: number,
  { x, y }: Point = { x: 0, y: 0 },
  giveUp = () => {},
): Promise<boolean> {
  const isTaken = (await teamClient.ApiSendSynchroBattleData({ type, uin: 0, id, x, y })) === GAME_CODE.SUCCESS;
  if (isTaken) timers.after(LONGEST_WAY_BACK_MS, giveUp);
  else giveUp();
  return isTaken;
}

/** Sends a command for a card, which can't be used again until the command is back. */
export const sendCard = (battle: Battle, card: BattleCardData, target: Point): Promise<boolean> =>
  sendCommand(SYNCHRO_TYPE.CARD, MathUtil.hex2int(card.modelID), target, battle.pledge(card));

/**
 * The card that a command places. Both the command and the list of cards may come from a manipulated client of another
 * player. So the result is null for equipment, for a place outside the map, and for a card that is listed under another
 * model's id: only the listed models are loaded.
 */
export function cardOf(battle: Battle, command: SynchroBattleData): BattleCardData | null {
  const modelID = MathUtil.dec2hex(command.id);
  const card = battle.getBattleCardDataByID(command.uin, modelID);
  const isWorn = analysesCardConfig.getModelInfoByID(modelID)?.modelType === MODEL_TYPE.EQUIP;
  return card?.modelID === modelID && !isWorn && targetAt(battle.grid, command) ? card : null;
}

/** Tells the other members how far this client has loaded, for their loading screens. */
export function reportProgress(finished: number, total: number): void {
  const team = battleServerData.getTeamData();
  if (team) void teamClient.ApiReportLoadProgress(team, finished, total, false);
}

/** Tells the server that this client has laid out the battle. Until it has taken that in, nobody's battle begins. */
export async function reportReady(team: TeamData, isAwaited: () => boolean): Promise<void> {
  const { teamId, matchType } = team;
  const reply = refusalAsReply(await teamClient.ApiReportInitBattle(teamId, matchType, true));
  const isUnheard = !reply.isSucc || tellsNothing(reply.res);
  if (isUnheard) timers.after(REPEAT_MS, () => isAwaited() && reportReady(team, isAwaited));
}

export const hideLoading = (): void => formMgr.hideLoadingScene();

/** So many seconds after the end of its team, a battle may still hear who has left, or the reply to the player's leave. */
export const LAST_NEWS_SECONDS = 5;

/** The team with which a battle was entered. The server may dissolve it at any time, also without a reason. */
export class BattleTeam {
  readonly record: TeamData | null;
  /** Who had left before there was a scene that could hear of it: its code is loaded with the first battle. */
  readonly earlyLeavers: TeamBattle['leavers'];
  /** Whether the server has ended the battle. This client may still have frames to play. */
  hasEnded = false;
  private silence = 0;

  constructor() {
    const { teamBattle } = battleServerData;
    const present = battleServerData.getTeamData();
    const called = !present || present.teamId === teamBattle?.team.teamId ? teamBattle : null;
    this.record = structuredClone(called?.team ?? present);
    this.earlyLeavers = [...(called?.leavers ?? [])];
  }

  is({ teamId }: TeamData): boolean {
    return this.record?.teamId === teamId;
  }

  /**
   * Called in every frame. Returns true once the team or its battle has ended, and nothing more will come of it.
   * @param isWaiting whether the battle can't go on without the server
   */
  isLost(dt: number, isWaiting: boolean): boolean {
    const isOver = this.hasEnded || battleServerData.getTeamData()?.teamId !== this.record?.teamId;
    this.silence = isOver && isWaiting ? this.silence + dt : 0;
    return this.silence > LAST_NEWS_SECONDS;
  }
}
