import { BaseForm, follow, hide, listen, onTap, setShown, showAnew } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { WeddingInfo } from '../../config/records/game';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { plainName, plainWords } from '../../core/words';
import { equipServerData } from '../../data/equipServerData';
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE, MARRY_STATUS } from '../../define';
import { FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { fetchFor, fetchIfPossible, isFetching } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { type RequestRules, refusalText, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register, timers } from '../../engine';
import { LOGIC_MESSAGE } from '../../net/BaseClient';
import { logicClient } from '../../net/LogicClient';
import type { Res } from '../../protocols';
import type { ChatMessageData, InviteMarryData, RoomRoleData } from '../../protocols/records';
import { RoleView } from '../base/RoleView';
import { costsOf, divorceNotice, gradeOf, isMarried } from './love';
import { enterHallAsCouple, proposalView } from './proposal';
import { WeddingTypeGrid } from './WeddingTypeGrid';

const FIRST_WORDS = '求婚宣言:结婚只要9块9。亲爱的,我们结婚吧。';
/** The longest text of a proposal that is shown, in characters: several times what the box can hold. */
const LONGEST_WORDS = 200;
/** How long the news of a wedding may take, in milliseconds, once its proposal is gone. */
const WEDDING_TOLD_WITHIN_MS = 3000;

const { REQUEST_MARRY, AGREE_MARRY, REFUSE_MARRY, SURE_MARRY } = MARRY_STATUS;

type StepReply = Res<'logic/game/UpdateInviteMarryData'>;
type Partner = Pick<RoomRoleData, 'uin' | 'name' | 'sirdarId' | 'equipIds'>;

function ownLook(): Partner | null {
  const role = roleServerData.getRoleData();
  const equipIds = equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime).map(({ itemId }) => itemId);
  return role && { uin: role.uin, name: role.roleName, sirdarId: role.sirdarId, equipIds };
}

/**
 * Finds out whether the server has received the player's step although its reply was lost. Returns undefined while this
 * is unknown: when the proposal is gone, the two may have married, but the news of it may still be on its way.
 */
function wasTaken(step: MARRY_STATUS, record: InviteMarryData | null): boolean | undefined {
  const standing = record && proposalView(record).status ? record.marryStatus : undefined;
  if (isMarried()) return true;
  if (step === REFUSE_MARRY) return standing === undefined;
  if (step === REQUEST_MARRY) return standing !== undefined && record?.uin === roleServerData.getCurrentUin();
  return standing === undefined ? undefined : standing === step;
}

/** @param direction -1 or 1, so that the two face each other */
function draw(place: Node, nameLabel: Label, direction: number, partner: Partner | null): void {
  const figure = place.findComponent(RoleView) ?? RoleView.create(place);
  nameLabel.text = plainName(partner?.name);
  figure.node.active = partner !== null;
  figure.updateRoleDirection(direction, 1.1);
  if (partner) void figure.initRoleEquipData(partner.uin, partner.sirdarId, partner.equipIds);
}

/** A marriage proposal: one player asks, the other answers, and then the first one confirms. */
export class WeddingForm extends BaseForm {
  static override prefabPath = FormPath.WEDDING_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  roleNode!: Node;
  roleNameLabel!: Label;
  mateRoleNode!: Node;
  mateNameLabel!: Label;
  noMateNode!: Node;
  chooseMateBtn!: Button;
  weddingNoticeEditBox!: EditBox;
  weddingTypeNode!: Node;
  statusLabel!: Label;
  postWeddingBtn!: Button;
  agreeMarryBtn!: Button;
  refuseMarryBtn!: Button;
  sureMarryBtn!: Button;

  inviteMarryData: InviteMarryData | null = null;
  mateRoleUin = 0;
  private grade: WeddingInfo | null = null;
  private grades!: ScrollList<WeddingInfo>;

  override async loadForm(): Promise<void> {
    const done = ({ inviteMarryData }: StepReply) => this.goOn(inviteMarryData);
    this.closeWith(this.closeBtn);
    onTap(this.chooseMateBtn, () => this.onClickChooseMate());
    this.onStep(this.postWeddingBtn, REQUEST_MARRY, { done });
    this.onStep(this.agreeMarryBtn, AGREE_MARRY, { done });
    this.onStep(this.refuseMarryBtn, REFUSE_MARRY, { done: () => this.updateInviteMarryData(null) });
    this.onStep(this.sureMarryBtn, SURE_MARRY, { done: () => this.celebrate() });
    this.grades = await setUpList(this.weddingTypeNode, WeddingTypeGrid, {
      itemSpaceY: 8,
      callBack: (_cell, grade) => this.onSelectWeddingTypeGrid(grade),
    });
    this.grades.updateListData(analysesGameConfig.getWeddingInfoList());
  }

  /** @param followsNews whether a message about a proposal led here. That proposal may have ended meanwhile. */
  override async initForm(followsNews = false): Promise<void> {
    hide(this.noMateNode, this.chooseMateBtn, this.postWeddingBtn);
    hide(this.agreeMarryBtn, this.refuseMarryBtn, this.sureMarryBtn);
    this.weddingNoticeEditBox.enabled = false;
    const invitation = await this.fetchProposal();
    if (!this.isValid) return;
    // Undefined when `catchUp` has asked again meanwhile, and will show the answer.
    if (invitation !== undefined) this.updateInviteMarryData(invitation);
    if (followsNews && invitation !== undefined && !this.inviteMarryData && !isMarried())
      slideTips.addTips(refusalText(GAME_CODE.MARRY_DATA_ERROR));
    await follow(this, this.leaveOnceMarried);
  }

  private fetchProposal() {
    const fetch = () => logicClient.ApiGetInviteMarryData();
    // A player who was proposed to must not see an empty form when the proposal can't be fetched.
    return fetchFor(this, fetch, 'news', () => this.inviteMarryData || this.isWriting || this.close());
  }

  /** Whether the player can write a proposal of his own. */
  private get isWriting(): boolean {
    return this.postWeddingBtn.node.active;
  }

  /** Leads on to the hall once the player is married. After a lost reply, this news may come late. */
  private leaveOnceMarried(): void {
    if (isMarried() && !this.inviteMarryData) enterHallAsCouple();
  }

  override onEnable(): void {
    listen(this, {
      [FORM_EVENT.MAIL_SELECT_ROLE_DATA]: this.mailSelectRoleData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_MARRY_INVITE_DATA]: this.notifyMarryInviteData,
      [FORM_EVENT.LOGIC_MESSAGE_INFO]: this.logicMessageInfo,
    });
  }

  /**
   * Ignores the wedding itself and another player's proposal: the message box tells of them, and leads on if the player
   * wants. Until then, he may go on with a proposal of his own.
   */
  private notifyMarryInviteData({ marryStatus, uin }: ChatMessageData): unknown {
    const isAsked = marryStatus === REQUEST_MARRY && uin !== roleServerData.getCurrentUin();
    return marryStatus !== SURE_MARRY && !isAsked && this.catchUp();
  }

  private logicMessageInfo(kind: number): unknown {
    return kind === LOGIC_MESSAGE.CONNECTED && !isFetching(this, 'news') && this.catchUp();
  }

  /**
   * Shows steps that this screen doesn't know yet: the partner's, or the player's own after a lost reply. A proposal
   * that is still being written stays as it is.
   */
  private async catchUp(): Promise<void> {
    const invitation = await this.fetchProposal();
    if (invitation === undefined) return;
    // Makes the buttons work again. A second tap does no harm, since the server accepts no step twice.
    showAnew(this);
    if (isMarried() || invitation || !this.isWriting) this.goOn(invitation);
  }

  /** Shows the proposal after a step. The partner may have taken the next steps already, up to the wedding. */
  private goOn(invitation: InviteMarryData | null | undefined): void {
    if (isMarried()) this.celebrate();
    else this.updateInviteMarryData(invitation);
  }

  /** Shows the proposal. If it has ended, the player can write a new one. */
  updateInviteMarryData(record: InviteMarryData | null | undefined): void {
    const { status, step } = record ? proposalView(record) : {};
    const invitation = record && status ? record : null;
    this.inviteMarryData = invitation;
    setShown(!invitation, this.postWeddingBtn, this.chooseMateBtn);
    setShown(step === 'answer', this.agreeMarryBtn, this.refuseMarryBtn);
    setShown(step === 'confirm', this.sureMarryBtn);
    this.weddingNoticeEditBox.enabled = !invitation;
    this.weddingNoticeEditBox.text = invitation
      ? plainWords(invitation.weddingNotice ?? '', LONGEST_WORDS)
      : FIRST_WORDS;
    void this.showCouple(invitation);
    if (invitation) this.select(gradeOf(invitation.weddingType), divorceNotice() ?? status);
    else this.onSelectWeddingTypeGrid(analysesGameConfig.getWeddingInfoList()[0]);
  }

  // ---------------------------------------------------------------- the couple

  private async showCouple(invitation: InviteMarryData | null): Promise<void> {
    const own = [ownLook(), null];
    const [proposer, mate] = await Promise.all(
      [invitation?.uin, invitation?.mateUin].map((uin, i) => {
        const fetch = async () => (uin ? logicClient.ApiGetRoomRoleDataByUin(uin) : own[i]);
        return fetchIfPossible<Partner | null>(this, fetch, `partner ${i}`);
      }),
    );
    if (proposer === undefined || mate === undefined) return;
    draw(this.roleNode, this.roleNameLabel, -1, proposer);
    this.initMateRoleView(mate);
  }

  private initMateRoleView(mate: Partner | null): void {
    this.mateRoleUin = mate?.uin ?? 0;
    setShown(!mate, this.noMateNode);
    draw(this.mateRoleNode, this.mateNameLabel, 1, mate);
  }

  private onClickChooseMate(): void {
    void formMgr.openFormPath(FormPath.MAIL_SELECT_ROLE_FORM);
  }

  mailSelectRoleData(role: Partner): void {
    formMgr.closeFormPath(FormPath.MAIL_SELECT_ROLE_FORM);
    if (!this.inviteMarryData) this.initMateRoleView(role);
  }

  // ---------------------------------------------------------------- the grade of the wedding

  private onSelectWeddingTypeGrid(grade: WeddingInfo | undefined): void {
    if (!this.inviteMarryData) this.select(grade, grade && `${grade.weddingName} 花费:${costsOf(grade).join(' ')} `);
  }

  private select(grade: WeddingInfo | undefined, status = ''): void {
    this.grade = grade ?? null;
    this.statusLabel.text = status;
    this.grades.selectOnly(grade ? this.grades.arrItemGridDatas.indexOf(grade) : -1);
  }

  // ---------------------------------------------------------------- the steps of the proposal

  /** Connects a button with a step. After a refusal, the proposal is fetched again, since it may have ended. */
  private onStep(button: Button, step: MARRY_STATUS, rules: RequestRules<StepReply>): void {
    const send = () => (step === REQUEST_MARRY ? this.onClickPostWedding() : this.answer(step));
    onTap(button, async () => {
      const reply = await request(button, send, { ...rules, lookAgain: () => this.lookAgain(step) });
      if (!reply && this.isValid) void this.catchUp();
    });
  }

  private async lookAgain(step: MARRY_STATUS): Promise<StepReply | false | undefined> {
    const inviteMarryData = await logicClient.ApiGetInviteMarryData();
    if (inviteMarryData === undefined) return undefined;
    let isTaken = wasTaken(step, inviteMarryData);
    if (isTaken === undefined) await timers.delay(WEDDING_TOLD_WITHIN_MS);
    isTaken ??= isMarried() || undefined;
    return isTaken && { code: GAME_CODE.SUCCESS, inviteMarryData };
  }

  private onClickPostWedding() {
    if (!this.mateRoleUin) return this.onClickChooseMate();
    if (!this.grade) return;
    return logicClient.ApiRequestMarryByUin(this.mateRoleUin, this.grade.weddingType, this.weddingNoticeEditBox.text);
  }

  private answer(marryStatus: MARRY_STATUS) {
    const { uin, mateUin } = this.inviteMarryData!;
    return logicClient.ApiUpdateInviteMarryData(uin, mateUin, marryStatus);
  }

  /** Congratulates only the player who proposed: his partner gets a message about the wedding. */
  private celebrate(): void {
    const { uin, mateRoleName } = this.inviteMarryData ?? {};
    if (uin === roleServerData.getCurrentUin())
      void baseTips.openVerbatim(`恭喜你已经和${plainName(mateRoleName)} 结婚了, 结婚奖励已经自动发放到背包了`);
    enterHallAsCouple();
  }
}
register('WeddingForm', WeddingForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WEDDING_FORM]: WeddingForm;
  }
}
