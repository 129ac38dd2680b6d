import { BaseForm, fillSlots, follow, hide, listen, onTap, setShown, showAnew } from '../../components/base';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { WeddingInfo } from '../../config/records/game';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { equipServerData } from '../../data/equipServerData';
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE, MARRY_STATUS } from '../../define';
import { FORM_EVENT, FormPath, SELECT_STATUS, SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import { type Button, type EditBox, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { LOGIC_MESSAGE } from '../../net/ServerClient';
import type { Res } from '../../protocols';
import type { ChatMessageData, InviteMarryData, RoomRoleData } from '../../protocols/records';
import { RoleView } from '../base/RoleView';
import { plainName, plainWords } from '../base/words';
import { fetchFor } from '../tips/fetchFor';
import { baseTips } from '../tips/messageBox';
import { type RequestRules, refusalText, request } from '../tips/request';
import { slideTips } from '../tips/slideTips';
import { costsOf, divorceNotice, gradeOf, isMarried } from './love';
import { enterHallAsCouple, proposalView } from './proposal';
import { WeddingTypeGrid } from './WeddingTypeGrid';

const FIRST_WORDS = '求婚宣言:结婚只要9块9。亲爱的,我们结婚吧。';
/** Several times what the box shows. */
const LONGEST_WORDS = 200;

const { REQUEST_MARRY, AGREE_MARRY, REFUSE_MARRY, SURE_MARRY } = MARRY_STATUS;

type StepReply = Res<'logic/game/UpdateInviteMarryData'>;
type Partner = Pick<RoomRoleData, 'uin' | 'name' | 'sirdarId' | 'equipIds'>;

function ownLook(): Partner | null {
  const role = roleServerData.getRoleData();
  const equipIds = equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime).map(({ itemId }) => itemId);
  return role && { uin: role.uin, name: role.roleName, sirdarId: role.sirdarId, equipIds };
}

/** Whoever asks stands first. Undefined while one of them is not known. */
async function coupleOf({ uin, mateUin }: InviteMarryData): Promise<(Partner | null)[] | undefined> {
  const couple = await Promise.all([uin, mateUin].map((one) => logicClient.ApiGetRoomRoleDataByUin(one)));
  const known = couple.filter((one) => one !== undefined);
  return known.length === couple.length ? known : undefined;
}

/**
 * Whether the proposal shows that a step was taken; the other's next one may have followed. Once there is none, only the
 * player's own values tell of a wedding, and they may still be on their way.
 */
function wasTaken(step: MARRY_STATUS, record: InviteMarryData | null): boolean | undefined {
  const standing = record && proposalView(record).status ? record.marryStatus : undefined;
  if (isMarried()) return true;
  if (step === REFUSE_MARRY) return standing === undefined;
  if (step === REQUEST_MARRY) return standing !== undefined && record?.uin === roleServerData.getCurrentUin();
  return standing === undefined ? undefined : standing === step;
}

/** The two face each other. */
function draw(place: Node, nameLabel: Label, direction: number, partner: Partner | null): void {
  const figure = place.findComponent(RoleView) ?? RoleView.create(place);
  nameLabel.text = plainName(partner?.name);
  figure.node.active = partner !== null;
  figure.updateRoleDirection(direction, 1.1);
  if (partner) void figure.initRoleEquipData(partner.uin, partner.sirdarId, partner.equipIds);
}

/** The proposal: one of the two asks, the other answers, and the first confirms. */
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
  private gradeCells: WeddingTypeGrid[] = [];

  override async loadForm(): Promise<void> {
    const done = ({ inviteMarryData }: StepReply) => this.goOn(inviteMarryData);
    this.closeWith(this.closeBtn);
    onTap(this.chooseMateBtn, () => this.onClickChooseMate());
    this.onStep(this.postWeddingBtn, REQUEST_MARRY, { spends: true, done });
    this.onStep(this.agreeMarryBtn, AGREE_MARRY, { done });
    this.onStep(this.refuseMarryBtn, REFUSE_MARRY, { done: () => this.updateInviteMarryData(null) });
    this.onStep(this.sureMarryBtn, SURE_MARRY, { spends: true, done: () => this.celebrate() });
    const grades = analysesGameConfig.getWeddingInfoList();
    this.gradeCells = await fillSlots(this.weddingTypeNode, WeddingTypeGrid, WeddingTypeGrid.prefabPath, grades, {
      onMake: (cell) => cell.addGridEvent((_cell, grade: WeddingInfo) => this.onSelectWeddingTypeGrid(grade)),
    });
  }

  /** @param followsNews of a proposal, which may have lapsed before he read them */
  override async initForm(followsNews = false): Promise<void> {
    hide(this.noMateNode, this.chooseMateBtn, this.postWeddingBtn);
    hide(this.agreeMarryBtn, this.refuseMarryBtn, this.sureMarryBtn);
    this.weddingNoticeEditBox.enabled = false;
    // Whoever is asked must not see an empty proposal in its place.
    const invitation = await fetchFor(
      this,
      () => logicClient.ApiGetInviteMarryData(),
      'news',
      () => this.close(),
    );
    if (invitation === undefined) return;
    this.updateInviteMarryData(invitation);
    if (followsNews && !this.inviteMarryData && !isMarried())
      slideTips.addTips(refusalText(GAME_CODE.MARRY_DATA_ERROR));
    await follow(this, this.leaveOnceMarried);
  }

  /** After a lost reply the wedding may be known only when the proposal is gone already. */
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

  /** After the last step the message box leads on to the hall. */
  private notifyMarryInviteData({ marryStatus }: ChatMessageData): unknown {
    return marryStatus !== SURE_MARRY && this.catchUp();
  }

  private logicMessageInfo(kind: number): unknown {
    return kind === LOGIC_MESSAGE.CONNECTED && this.catchUp();
  }

  /** The other's step, or one's own whose reply was lost. A proposal that is still being written stays as it is. */
  private async catchUp(): Promise<void> {
    const invitation = await fetchFor(this, () => logicClient.ApiGetInviteMarryData(), 'news');
    if (invitation === undefined) return;
    // No step can be taken twice, so none has to stay barred.
    showAnew(this);
    if (isMarried() || invitation || this.inviteMarryData) this.goOn(invitation);
  }

  /** The other may have taken the next step as well, up to the wedding. */
  private goOn(invitation: InviteMarryData | null | undefined): void {
    if (isMarried()) this.celebrate();
    else this.updateInviteMarryData(invitation);
  }

  /** A proposal that is over counts as none. */
  updateInviteMarryData(record: InviteMarryData | null | undefined): void {
    const { status, step } = record ? proposalView(record) : {};
    const invitation = record && status ? record : null;
    this.inviteMarryData = invitation;
    setShown(!invitation, this.postWeddingBtn, this.chooseMateBtn);
    setShown(step === 'answer', this.agreeMarryBtn, this.refuseMarryBtn);
    setShown(step === 'confirm', this.sureMarryBtn);
    this.weddingNoticeEditBox.enabled = true;
    this.weddingNoticeEditBox.text = invitation
      ? plainWords(invitation.weddingNotice ?? '', LONGEST_WORDS)
      : FIRST_WORDS;
    void this.showCouple(invitation);
    if (invitation) this.select(gradeOf(invitation.weddingType), divorceNotice() ?? status);
    else this.onSelectWeddingTypeGrid(analysesGameConfig.getWeddingInfoList()[0]);
  }

  // ---------------------------------------------------------------- the two

  private async showCouple(invitation: InviteMarryData | null): Promise<void> {
    const couple = await fetchFor(this, async () => (invitation ? coupleOf(invitation) : [ownLook(), null]), 'couple');
    if (!couple) return;
    const [proposer = null, mate = null] = couple;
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

  // ---------------------------------------------------------------- the grade

  private onSelectWeddingTypeGrid(grade: WeddingInfo | undefined): void {
    if (!this.inviteMarryData) this.select(grade, grade && `${grade.weddingName} 花费:${costsOf(grade).join(' ')} `);
  }

  private select(grade: WeddingInfo | undefined, status = ''): void {
    this.grade = grade ?? null;
    this.statusLabel.text = status;
    for (const cell of this.gradeCells) cell.updateItemStatus(this.grade, SELECT_STATUS.SELECT);
  }

  // ---------------------------------------------------------------- the steps

  /** After a step that was refused, the proposal may have lapsed. */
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
    return wasTaken(step, inviteMarryData) && { code: GAME_CODE.SUCCESS, inviteMarryData };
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

  /** Whoever was asked is congratulated by the message that tells him of the wedding. */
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
