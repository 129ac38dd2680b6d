/*
 * Shows the day's four-player boss and takes the player into and out of the queue for it. initForm
 * loads the stage and connects to the team server side by side, then reads the queue's state from
 * battleServerData; from then on the listeners of onEnable keep it up to date. The start and
 * cancel buttons stand for that state, and the server's news switches them, not the replies to the
 * player's own calls. The chosen ids are shared by the saved deck, the card selection and the
 * entry into the queue.
 */
import { BaseForm, eachDay, follow, hide, listen, onTap, setShown, show } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { FourPassBattleInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { hoursText, isWithin } from '../../core/hours';
import { waits } from '../../core/waits';
import { battleServerData } from '../../data/battleServerData';
import { cardServerData } from '../../data/cardServerData';
import { padList, propNameOf, propRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { MATCH_STATUS, MATCH_TYPE, ROLE_BASE_ID } from '../../define';
import { FormPath, HELP_POP_UP_TYPE, TEAM_DATA_EVENT } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { teamClient } from '../../net/TeamClient';
import type { TeamData, TeamStatusData } from '../../protocols/records';
import { fillItems } from '../base/PropGrid';
import { firstBossOf, loadBosses, showFigure } from '../base/standingFigure';
import { cardsIn, showHand } from '../team/DeckPicker';
import { isMe, listsMe } from '../team/lobbyRules';
import { askToLeaveQueue, matchRecord, mayQueueUp, type QueueReport, queueText } from '../team/queue';
import { DECK_SIZE, dailyLimit, handOf, TOO_FEW, takeAlong, todaysStage } from './today';

const { FOUR_PASS } = MATCH_TYPE;
const DISCONNECTED = '组队服务器断卡连接';
/**
 * Lies below every real duration, so a verification that took 0 seconds is still sent to the
 * server.
 */
const NOT_VERIFIED = -1;

const cancelMatch = () => teamClient.ApiCancelTeamMatch(roleServerData.getCurrentUin(), FOUR_PASS);

/** Today's boss, and the queue for groups of four who fight it. The server tells the town when the battle begins. */
export class FourMatchForm extends BaseForm {
  static override prefabPath = FormPath.FOUR_MATCH_FORM;

  closeBtn!: Button;
  helpBtn!: Button;
  rankBtn!: Button;
  exchangeBtn!: Button;
  selectCardBtn!: Button;
  enterMatchBtn!: Button;
  cancelMatchBtn!: Button;
  bossNode!: Node;
  bossNameLabel!: Label;
  awardLabel!: Label;
  timeLabel!: Label;
  queueLabel!: Label;
  selectCardNode!: Node;
  dropNode!: Node;

  /**
   * The stage on display, or null on a day without one. It is compared by identity with
   * todaysStage(), so the config has to hand out the same object for the whole day.
   */
  fourPassBattleInfo: FourPassBattleInfo | null = null;
  /**
   * At most nine ids, in the order of the deck. An id may belong to a card that the player no
   * longer has.
   */
  private chosenIds: readonly string[] = [];
  /** Loads the player's saved deck. On a slow connection, he may tap the start button before it is there. */
  private deck: Promise<void> = Promise.resolve();

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.FOUR_MATCH));
    onTap(this.rankBtn, () => formMgr.openFormPath(FormPath.FOUR_RANK_FORM));
    onTap(this.exchangeBtn, () => formMgr.openFormPath(FormPath.FOUR_ACTIVITY_FORM));
    onTap(this.selectCardBtn, () => formMgr.openFormPath(FormPath.FOUR_SELECT_CARD_FORM));
    onTap(this.enterMatchBtn, () => this.onClickEnterFourMatch());
    onTap(this.cancelMatchBtn, () => this.onClickCancelFourMatch());
  }

  /** The queue's state is read at the end, because news that arrive while the screen loads only reach the caches. */
  override async initForm(): Promise<void> {
    this.queueLabel.text = '';
    await waits.soon(Promise.all([eachDay(this, this.updateFourPassBattleInfo), this.connect()]));
    if (!this.isValid) return;
    const { teamMatchMember } = battleServerData;
    // Starts from "not queued"; the cached report and team below may then correct it.
    this.showQueued(false);
    if (teamMatchMember) this.notifyTeamMatchMember(teamMatchMember);
    const team = battleServerData.getTeamData();
    if (team && team.matchType !== MATCH_TYPE.NONE) show(this.cancelMatchBtn);
    if (team) this.updateTeamData(team);
  }

  /**
   * A player who has already left the screen gets no message about the failed connection.
   */
  private async connect(): Promise<void> {
    if ((await teamClient.connServer()) || !this.isValid) return;
    slideTips.addTips('服务器连接失败');
    this.close();
  }

  override onEnable(): void {
    listen(this, {
      [TEAM_DATA_EVENT.UPDATE_TEAM_DATA]: this.updateTeamData,
      [TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA]: this.updateLeaveTeamData,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_MATCH_MEMBER]: this.notifyTeamMatchMember,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_DISCONNECT]: this.notifyTeamDisconnect,
    });
  }

  // ---------------------------------------------------------------- the day

  async updateFourPassBattleInfo(): Promise<void> {
    const stage = todaysStage();
    this.fourPassBattleInfo = stage ?? null;
    // Comes before the return, so that the start button is also switched off on a day without a
    // stage.
    this.showOpening();
    if (!stage) return;
    this.bossNameLabel.text = stage.mapName;
    this.awardLabel.text = `根据组队贡献:分配${stage.propCount}个${propNameOf(stage.awardPropID)}`;
    this.timeLabel.text = hoursText(stage);
    // Kept before the first await, so a tap while the bosses load already waits for this deck.
    this.deck = this.showSavedDeck();
    await loadBosses([stage.mapId]);
    if (!this.isValid) return;
    show(this.selectCardBtn);
    await Promise.all([this.deck, showFigure(this.bossNode, firstBossOf(stage.mapId)), this.showPassMapDrop(stage)]);
  }

  private async showSavedDeck(): Promise<void> {
    const saved = await fetchFor(this, () => logicClient.ApiGetSelectCardUidList(FOUR_PASS), 'deck');
    // An empty deck is an answer too and clears the slots; only a missing answer leaves the chosen
    // ids as they are.
    if (saved) await this.updateSelectCardList(saved);
  }

  /**
   * Also called by FourSelectCardForm after a deck is saved. Of eleven ids, the first nine would
   * be kept.
   */
  updateSelectCardList(uniqueIds: readonly string[]): Promise<unknown> {
    this.chosenIds = uniqueIds.slice(0, DECK_SIZE);
    return follow(this, this.draw);
  }

  /**
   * Looks up the cards anew from chosenIds at each run, so it shows their current data.
   */
  private draw(): Promise<unknown> {
    this.showOpening();
    return showHand(this.selectCardNode, handOf(this.chosenIds));
  }

  private showOpening(): void {
    const stage = this.fourPassBattleInfo;
    this.enterMatchBtn.interactable = stage !== null && isWithin(stage, 'is over');
  }

  private showPassMapDrop({ mapId }: FourPassBattleInfo): Promise<unknown> {
    // The ids are the keys of an object, so a prop appears once even if several drops of the map
    // contain it.
    const drops = Object.keys(analysesChapterConfig.getMapDropPropIdsByMapId(mapId)).map((id) => propRecord(id));
    return fillItems(this.dropNode, padList(drops, this.dropNode.children.length));
  }

  // ---------------------------------------------------------------- entering and leaving the queue

  private async onClickEnterFourMatch(): Promise<void> {
    // A new day has begun, so the player first sees today's boss.
    if (this.fourPassBattleInfo !== todaysStage()) return this.updateFourPassBattleInfo();
    // The connection made by initForm may have been lost since, so it is checked again.
    if (!(await teamClient.connServer())) return baseTips.openView(DISCONNECTED);
    const count = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DAILY_PASS_FOUR_COUNT);
    // Without this wait, a deck that is still loading would be taken for one with too few cards.
    await this.deck;
    // Without a month card the limit is 80: after 79 passes the player may go on, after 80 he gets
    // the message. The other figures in that text are written out here and don't follow the table
    // behind dailyLimit.
    if (count < dailyLimit()) return this.sureFourMatch(NOT_VERIFIED);
    return baseTips.openView(`今日已达到${count}次数,周120次/月150/季200/年300次,可获得次数`);
  }

  /** `verifySeconds` is how long the player took for a verification, if he was asked for one. */
  async sureFourMatch(verifySeconds: number): Promise<void> {
    // Needs a stage. The tap handler sees to that: with null on display it differs from
    // todaysStage() and only draws the day again.
    const { mapId } = this.fourPassBattleInfo!;
    const verify = () => logicClient.ApiCheckBaseVerifyData(mapId, verifySeconds);
    // With -1 the server isn't asked at all. Otherwise a refused or lost verification ends the
    // attempt.
    if ((verifySeconds > NOT_VERIFIED && !(await request(null, verify, { lost: null }))) || !this.isValid) return;
    // Counts cards, not ids: nine saved ids of which one card is gone give eight, and the player
    // is sent to choose again.
    if (cardsIn(handOf(this.chosenIds)).length < DECK_SIZE) {
      slideTips.addTips(TOO_FEW);
      await formMgr.openFormPath(FormPath.FOUR_SELECT_CARD_FORM);
      return;
    }
    if (!(await mayQueueUp()) || !this.isValid) return;
    // The cards are stored before the call, because the battle may begin even if the reply is late or lost.
    takeAlong(this.chosenIds);
    // Hidden before the call, so a second tap can't send it twice. After a success the button
    // stays hidden, and the server's news brings up the cancel button.
    hide(this.enterMatchBtn);
    const accepted = await request(null, () => teamClient.ApiEnterTeamMatch(FOUR_PASS, matchRecord(mapId)), {
      lost: null,
      // Only a refusal takes the stored cards back. After a lost reply they stay, since the player
      // may be in the queue.
      refused: () => cardServerData.setFourPassCardDataList([]),
    });
    // If news has shown the cancel button in the meantime, the player is queued after all, and the
    // start button must stay away.
    if (!accepted && this.isValid && !this.cancelMatchBtn.node.active) show(this.enterMatchBtn);
  }

  private async onClickCancelFourMatch(): Promise<void> {
    // Mirrors the entry: the button goes at once and returns only if the call failed and no news
    // has brought back the start button.
    hide(this.cancelMatchBtn);
    const accepted = await request(null, cancelMatch, { lost: null });
    if (!accepted && this.isValid && !this.enterMatchBtn.node.active) show(this.cancelMatchBtn);
  }

  /** Players who only wait stay in the queue. Players who already have a team are asked first. */
  override async leave(): Promise<boolean> {
    // No team counts as NONE, so the screen then closes without a question.
    const { matchType = MATCH_TYPE.NONE } = battleServerData.getTeamData() ?? {};
    // False tells the caller that the player has chosen to stay; the screen remains open.
    if (matchType !== MATCH_TYPE.NONE && !(await askToLeaveQueue())) return false;
    if (matchType === FOUR_PASS) await cancelMatch();
    if (this.isValid) this.close();
    return true;
  }

  // ---------------------------------------------------------------- the server's news

  private notifyTeamMatchMember(report: QueueReport): void {
    if (report.matchType !== FOUR_PASS) return;
    // Every report about this queue renews the text, but only the player's own may switch the
    // buttons.
    this.queueLabel.text = queueText(report);
    if (isMe(report)) this.showQueued(report.matchStatus !== MATCH_STATUS.NONE);
  }

  /**
   * Can only switch to "queued". A team that doesn't list the player changes nothing; the way back
   * goes through updateLeaveTeamData.
   */
  private updateTeamData(team: TeamData): void {
    if (team.matchType === FOUR_PASS && listsMe(team)) this.showQueued(true);
  }

  /**
   * When somebody else leaves the team, the player himself remains queued.
   */
  private updateLeaveTeamData(member: TeamStatusData, team: TeamData): void {
    if (team.matchType === FOUR_PASS && isMe(member)) this.showQueued(false);
  }

  private notifyTeamDisconnect(): void {
    this.queueLabel.text = queueText({});
    this.showQueued(false);
    void baseTips.openView(DISCONNECTED);
  }

  /**
   * Afterwards exactly one of the two buttons is visible.
   */
  private showQueued(isQueued: boolean): void {
    setShown(!isQueued, this.enterMatchBtn);
    setShown(isQueued, this.cancelMatchBtn);
  }
}
register('FourMatchForm', FourMatchForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FOUR_MATCH_FORM]: FourMatchForm;
  }
}
