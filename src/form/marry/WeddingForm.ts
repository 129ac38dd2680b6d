import { BaseForm, fillSlots, listen, newestRequest, onTap, setShown } from '../../components/base';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { WeddingInfo } from '../../config/records/game';
import { formMgr } from '../../core/formMgr';
import { equipServerData } from '../../data/equipServerData';
import { roleServerData } from '../../data/roleServerData';
import { MARRY_STATUS } from '../../define';
import { FORM_EVENT, FORM_TYPE, FormPath, SELECT_STATUS } from '../../define/constant';
import { type Button, type EditBox, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { Res } from '../../protocols';
import type { InviteMarryData, RoomRoleData } from '../../protocols/records';
import { currencyView } from '../base/CurrencyView';
import { RoleView } from '../base/RoleView';
import { baseTips } from '../tips/BaseTips';
import { onRequest } from '../tips/request';
import { costsOf, divorceNotice, gradeOf } from './love';
import { enterHallAsCouple, proposalView } from './proposal';
import { WeddingTypeGrid } from './WeddingTypeGrid';

const FIRST_WORDS = '求婚宣言:结婚只要9块9。亲爱的,我们结婚吧。';
const lost = '系统错误';

type Partner = Pick<RoomRoleData, 'uin' | 'name' | 'sirdarId' | 'equipIds'>;

function ownLook(): Partner | null {
  const role = roleServerData.getRoleData();
  const equipIds = equipServerData.getRoleWearEquipList(Date.now() / 1000).map(({ itemId }) => itemId);
  return role && { uin: role.uin, name: role.roleName, sirdarId: role.sirdarId, equipIds };
}

/** The two face each other. */
function draw(place: Node, nameLabel: Label, direction: number, partner: Partner | null): void {
  const figure = place.findComponent(RoleView) ?? RoleView.create(place);
  nameLabel.text = partner?.name ?? '';
  figure.node.active = partner !== null;
  figure.updateRoleDirection(direction, 1.1);
  if (partner) void figure.initRoleEquipData(partner.uin, partner.sirdarId, partner.equipIds);
}

/** The proposal: one of the two asks, the other answers, and the first confirms. */
export class WeddingForm extends BaseForm {
  static override prefabPath = FormPath.WEDDING_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;
  roleNode: Node | null = null;
  roleNameLabel: Label | null = null;
  mateRoleNode: Node | null = null;
  mateNameLabel: Label | null = null;
  noMateNode: Node | null = null;
  chooseMateBtn: Button | null = null;
  weddingNoticeEditBox: EditBox | null = null;
  weddingTypeNode: Node | null = null;
  statusLabel: Label | null = null;
  postWeddingBtn: Button | null = null;
  agreeMarryBtn: Button | null = null;
  refuseMarryBtn: Button | null = null;
  sureMarryBtn: Button | null = null;

  inviteMarryData: InviteMarryData | null = null;
  mateRoleUin = 0;
  private grade: WeddingInfo | null = null;
  private gradeCells: WeddingTypeGrid[] = [];

  override async loadForm(): Promise<void> {
    const done = (reply: Res<'logic/game/UpdateInviteMarryData'>) => this.updateInviteMarryData(reply.inviteMarryData);
    this.closeWith(this.closeBtn);
    onTap(this.chooseMateBtn, () => this.onClickChooseMate());
    onRequest(this.postWeddingBtn, () => this.onClickPostWedding(), { lost, spends: true, done });
    onRequest(this.agreeMarryBtn, () => this.answer(MARRY_STATUS.AGREE_MARRY), { lost, done });
    onRequest(this.refuseMarryBtn, () => this.answer(MARRY_STATUS.REFUSE_MARRY), {
      lost,
      done: () => this.updateInviteMarryData(null),
    });
    onRequest(this.sureMarryBtn, () => this.answer(MARRY_STATUS.SURE_MARRY), {
      ...{ lost, spends: true },
      done: () => this.celebrate(),
    });
    const grades = analysesGameConfig.getWeddingInfoList();
    this.gradeCells = await fillSlots(this.weddingTypeNode, WeddingTypeGrid, WeddingTypeGrid.prefabPath, grades, {
      onMake: (cell) => cell.addGridEvent((_cell, grade: WeddingInfo) => this.onSelectWeddingTypeGrid(grade)),
    });
  }

  override async initForm(): Promise<void> {
    const invitation = await logicClient.ApiGetInviteMarryData();
    if (!this.isValid) return;
    void currencyView.openView();
    this.updateInviteMarryData(invitation);
  }

  override hideForm(): void {
    currencyView.closeView();
  }

  override onEnable(): void {
    listen(this, { [FORM_EVENT.MAIL_SELECT_ROLE_DATA]: this.mailSelectRoleData });
  }

  /** A proposal that is over counts as none. */
  updateInviteMarryData(record: InviteMarryData | null | undefined): void {
    const { status, step } = record ? proposalView(record) : {};
    const invitation = record && status ? record : null;
    this.inviteMarryData = invitation;
    setShown(!invitation, this.postWeddingBtn, this.chooseMateBtn);
    setShown(step === 'answer', this.agreeMarryBtn, this.refuseMarryBtn);
    setShown(step === 'confirm', this.sureMarryBtn);
    this.weddingNoticeEditBox!.text = invitation?.weddingNotice ?? FIRST_WORDS;
    void this.showCouple(invitation);
    if (invitation) this.select(gradeOf(invitation.weddingType), divorceNotice() ?? status);
    else this.onSelectWeddingTypeGrid(analysesGameConfig.getWeddingInfoList()[0]);
  }

  // ---------------------------------------------------------------- the two

  private async showCouple(invitation: InviteMarryData | null): Promise<void> {
    const isNewest = newestRequest(this, 'couple');
    const [proposer, mate] = invitation
      ? await Promise.all([invitation.uin, invitation.mateUin].map((uin) => logicClient.ApiGetRoomRoleDataByUin(uin)))
      : [ownLook(), null];
    if (!isNewest()) return;
    draw(this.roleNode!, this.roleNameLabel!, -1, proposer ?? null);
    this.initMateRoleView(mate ?? null);
  }

  private initMateRoleView(mate: Partner | null): void {
    this.mateRoleUin = mate?.uin ?? 0;
    setShown(!mate, this.noMateNode);
    draw(this.mateRoleNode!, this.mateNameLabel!, 1, mate);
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
    this.statusLabel!.text = status;
    for (const cell of this.gradeCells) cell.updateItemStatus(this.grade, SELECT_STATUS.SELECT);
  }

  // ---------------------------------------------------------------- the steps

  private onClickPostWedding() {
    if (!this.mateRoleUin) return this.onClickChooseMate();
    if (!this.grade) return;
    return logicClient.ApiRequestMarryByUin(this.mateRoleUin, this.grade.weddingType, this.weddingNoticeEditBox!.text);
  }

  private answer(marryStatus: MARRY_STATUS) {
    const { uin, mateUin } = this.inviteMarryData!;
    return logicClient.ApiUpdateInviteMarryData(uin, mateUin, marryStatus);
  }

  private celebrate(): void {
    void baseTips.openView(`恭喜你已经和${this.inviteMarryData!.mateRoleName} 结婚了, 结婚奖励已经自动发放到背包了`);
    enterHallAsCouple();
  }
}
register('WeddingForm', WeddingForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WEDDING_FORM]: WeddingForm;
  }
}
