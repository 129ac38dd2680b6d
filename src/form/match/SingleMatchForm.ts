/*
 * Runs the arena screen: it shows the player's standing, enters and leaves the queue for single
 * matches, and keeps the two queue buttons in step with the server. The status comes from a
 * request when the screen opens and from team events while it is enabled; both end in matchStatus,
 * from which updateMatchBtnStatus picks the button. A report about the player himself hides both
 * buttons and starts a rest, which update counts down before it shows the right one. The 'queue'
 * key of newestRequest is shared, so that a tap or such a report outdates a status request still
 * under way.
 */
import { BaseForm, follow, hide, listen, newestRequest, onTap, setPicture, setShown } from '../../components/base';
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import { formMgr } from '../../core/formMgr';
import { hoursText, isWithin } from '../../core/hours';
import { battleServerData } from '../../data/battleServerData';
import { cardServerData } from '../../data/cardServerData';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { MATCH_STATUS, MATCH_TYPE, ROLE_BASE_ID, TOTAL_RANK_TYPE } from '../../define';
import { FormPath, TEAM_DATA_EVENT } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register, Sprite } from '../../engine';
import { succeeded } from '../../net/success';
import { teamClient } from '../../net/TeamClient';
import type { TeamData, TeamStatusData } from '../../protocols/records';
import { winRateText } from '../base/percent';
import { isMe, listsMe, NO_TEAM_SERVER } from '../team/lobbyRules';
import { askToLeaveQueue, matchRecord, mayQueueUp, type QueueReport, queueText } from '../team/queue';
import { arenaHours, DECK_SIZE, pvpLevel, pvpPoints } from './standing';

const { SINGLE_MATCH } = MATCH_TYPE;
const { NONE, IDLE } = MATCH_STATUS;
const ARENA_MAP_ID = 30103;
/** The pause after entering or leaving the queue, before the player can do either again. */
const REST_SECONDS = 2;

/**
 * Shared by the cancel button, which adds tips for the player, and by leave, which sends it
 * without them.
 */
const cancelMatch = () => teamClient.ApiCancelTeamMatch(roleServerData.getCurrentUin(), SINGLE_MATCH);

/** The arena: the player's level and wins, and the queue for one-to-one matches. The server pairs the players. */
export class SingleMatchForm extends BaseForm {
  static override prefabPath = FormPath.SINGLE_MATCH_FORM;

  closeBtn!: Button;
  selectMatchCardBtn!: Button;
  matchAwardBtn!: Button;
  matchShopBtn!: Button;
  matchRankBtn!: Button;
  enterMatchBtn!: Button;
  cancelMatchBtn!: Button;
  pvpLevelNode!: Node;
  pvpLevelLabel!: Label;
  winRateLabel!: Label;
  keepWinCountLabel!: Label;
  teamMatchTipLabel!: Label;
  matchOpenTimeLabel!: Label;

  /**
   * The last known status: NONE shows the enter button, IDLE the cancel button, and another value
   * neither.
   */
  matchStatus: MATCH_STATUS = NONE;
  /**
   * Seconds left of the rest; at zero or below no rest is running.
   */
  private restLeft = 0;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.selectMatchCardBtn, () => formMgr.openFormPath(FormPath.SELECT_MATCH_CARD_FORM));
    onTap(this.matchAwardBtn, () => formMgr.openFormPath(FormPath.MATCH_AWARD_FORM));
    onTap(this.matchShopBtn, () => formMgr.openFormPath(FormPath.MATCH_SHOP_FORM));
    onTap(this.matchRankBtn, () => formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.PVP));
    onTap(this.enterMatchBtn, () => this.onClickEnterMatch());
    onTap(this.cancelMatchBtn, () => this.onClickCancelMatch());
  }

  override async initForm(): Promise<void> {
    await follow(this, this.showStanding);
    // The status already held locally shows a button without waiting for the connection;
    // askForQueue then brings the server's answer.
    this.updateMatchBtnStatus(battleServerData.matchStatusIn(SINGLE_MATCH));
    await this.askForQueue();
  }

  private async askForQueue(): Promise<void> {
    // Taken before the connection is awaited, so that a tap on enter or a report about the player
    // in the meantime makes this reply stale. Otherwise an older status could overwrite a newer
    // one.
    const isNewest = newestRequest(this, 'queue');
    if (!(await teamClient.connServer())) return this.tellNoServer();
    const reply = await teamClient.ApiGetTeamMatchStatus(SINGLE_MATCH);
    if (!isNewest() || !succeeded(reply)) return;
    this.teamMatchTipLabel.text = queueText(reply.res);
    // A reply without a status counts as not queued. The team data is applied afterwards, because
    // a team that lists the player sets IDLE whatever the reply said.
    this.updateMatchBtnStatus(reply.res.matchStatus ?? NONE);
    this.updateTeamData(battleServerData.getTeamData());
  }

  private async tellNoServer(): Promise<void> {
    if (this.isValid) await baseTips.openView(NO_TEAM_SERVER);
  }

  override onEnable(): void {
    listen(this, {
      [TEAM_DATA_EVENT.UPDATE_TEAM_DATA]: this.updateTeamData,
      [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: this.updateLeaveTeamData,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_MATCH_MEMBER]: this.notifyTeamMatchMember,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: this.notifyTeamDisconnect,
    });
  }

  /**
   * Counts the rest down frame by frame. From 2 seconds, with frames of 0.5, the fourth call
   * reaches zero and shows the button for matchStatus; later calls return at once until a new rest
   * begins.
   */
  override update(dt: number): void {
    if (this.restLeft <= 0) return;
    this.restLeft -= dt;
    if (this.restLeft <= 0) this.updateMatchBtnStatus(this.matchStatus);
  }

  private showStanding(): void {
    const rank = analysesMatchConfig.getRolePvpLevelInfoByPoint(pvpPoints());
    this.pvpLevelLabel.text = rank?.name;
    // When no level matches the points, the picture stays as it is.
    if (rank) void setPicture(this.pvpLevelNode.getComponent(Sprite), `image/form/match/icon${rank.level}`);
    this.keepWinCountLabel.text = roleValue(ROLE_BASE_ID.PVP_KEEP_WIN_COUNT);
    this.winRateLabel.text = winRateText(roleValue(ROLE_BASE_ID.PVP_WIN_COUNT), roleValue(ROLE_BASE_ID.PVP_LOSE_COUNT));
    this.matchOpenTimeLabel.text = hoursText(arenaHours());
  }

  updateMatchBtnStatus(status: MATCH_STATUS): void {
    // Kept even when neither button fits it, since update and a failed entry choose the button
    // from it later.
    this.matchStatus = status;
    setShown(status === NONE, this.enterMatchBtn);
    setShown(status === IDLE, this.cancelMatchBtn);
  }

  // ---------------------------------------------------------------- entering and leaving the queue

  private async onClickEnterMatch(): Promise<unknown> {
    // The checks run from the hours to the deck to the rest, so a player with fewer than 16 saved
    // cards is sent to the deck picker even during a rest.
    if (!isWithin(arenaHours())) return slideTips.addTips('活动时间未到');
    const hasDeck = cardServerData.getMatchSelectCardDataList().length >= DECK_SIZE;
    if (!hasDeck) return formMgr.openFormPath(FormPath.SELECT_MATCH_CARD_FORM);
    // Needed although a report hides the buttons, because updateTeamData and updateLeaveTeamData
    // can show one again before the rest is over.
    if (this.restLeft > 0) return;
    // Hidden before the first wait, so that a second tap can't send another entry while this one
    // is under way.
    hide(this.enterMatchBtn);
    newestRequest(this, 'queue');
    const accepted = await this.enterQueue();
    // Reads matchStatus only now, so that a change that arrived during the wait decides which
    // button comes back.
    if (!accepted && this.isValid) this.updateMatchBtnStatus(this.matchStatus);
    return accepted;
  }

  /** Connects again if needed. The player may close this screen meanwhile, and then he no longer wants to enter. */
  private async enterQueue(): Promise<unknown> {
    if (!(await teamClient.connServer())) return this.tellNoServer();
    // The screen is checked on both sides of mayQueueUp, since either wait can outlast it. The
    // undefined returned here counts as not accepted.
    if (!this.isValid || !(await mayQueueUp()) || !this.isValid) return;
    return request(null, () => teamClient.ApiEnterTeamMatch(SINGLE_MATCH, matchRecord(ARENA_MAP_ID, pvpLevel())), {
      lost: null,
      granted: () => slideTips.addTips('进入匹配队列'),
    });
  }

  private onClickCancelMatch(): unknown {
    const mayCancel = this.matchStatus === IDLE && this.restLeft <= 0;
    return mayCancel && request(null, cancelMatch, { lost: null, granted: () => slideTips.addTips('退出匹配队列') });
  }

  /**
   * False means that the player keeps his place in the queue and the screen stays. Otherwise the
   * queue is left first and the screen closes after it; the check before closing covers a screen
   * that went away during the waits.
   */
  override async leave(): Promise<boolean> {
    if (this.matchStatus !== NONE) {
      if (!(await askToLeaveQueue())) return false;
      await cancelMatch();
    }
    if (this.isValid) this.close();
    return true;
  }

  // ---------------------------------------------------------------- the server's news

  private notifyTeamMatchMember(report: QueueReport): void {
    if (report.matchType !== SINGLE_MATCH) return;
    this.teamMatchTipLabel.text = queueText(report);
    // Reports about other players change only the text above.
    if (!isMe(report)) return;
    newestRequest(this, 'queue');
    // Set directly, because updateMatchBtnStatus would show a button at once; update does that
    // when the rest ends.
    this.matchStatus = report.matchStatus;
    this.restLeft = REST_SECONDS;
    hide(this.enterMatchBtn, this.cancelMatchBtn);
  }

  private updateTeamData(team: TeamData | null): void {
    // Only moves the status to IDLE. A null team, or one without the player, changes nothing here,
    // as leaving is handled by updateLeaveTeamData.
    if (team?.matchType === SINGLE_MATCH && listsMe(team)) this.updateMatchBtnStatus(IDLE);
  }

  private updateLeaveTeamData(member: TeamStatusData, team: TeamData): void {
    if (team.matchType === SINGLE_MATCH && isMe(member)) this.updateMatchBtnStatus(NONE);
  }

  /** A lost connection also ends the wait in the queue. */
  private notifyTeamDisconnect(): void {
    this.teamMatchTipLabel.text = queueText({});
    this.updateMatchBtnStatus(NONE);
  }
}
register('SingleMatchForm', SingleMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SINGLE_MATCH_FORM]: SingleMatchForm;
  }
}
