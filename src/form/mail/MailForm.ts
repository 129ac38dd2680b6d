import { BaseForm, hide, listen, newestRequest, onTap, PanelHost, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, MAIL_READ_FLAG } from '../../define';
import { FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { LOGIC_MESSAGE } from '../../net/ServerClient';
import type { MailData, RoomRoleData } from '../../protocols/records';
import { choiceAmong } from '../base/inPlace';
import { fetchFor } from '../tips/fetchFor';
import { baseTips } from '../tips/messageBox';
import { MailDetail } from './MailDetail';
import { MailListItem } from './MailListItem';
import { MailSend } from './MailSend';

/** By the number of their tab; the tab behind them is the composer's. */
const BOXES = [
  {
    ownerOf: (mail: MailData) => mail.uin,
    fetch: (uin: number) => logicClient.ApiGetMailDataListByUin(uin),
    markRead: (mailId: number) => logicClient.ApiReadMailDataById(mailId),
  },
  {
    ownerOf: (mail: MailData) => mail.senderUin,
    fetch: (uin: number) => logicClient.ApiGetMailOutboxListByUin(uin),
    markRead: (mailId: number) => logicClient.ApiReadMailOutboxById(mailId),
  },
];

/** The mail box. It keeps nothing: a tab fetches its list, and the server's pushes change it. */
export class MailForm extends BaseForm {
  static override prefabPath = FormPath.MAIL_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  mailListNode!: Node;
  noMailNode!: Node;
  panelNode!: Node;

  baseMenu!: BaseMenu;
  mailList!: ScrollList<MailData>;
  panels!: PanelHost;
  mailSend: MailSend | null = null;
  /** Of the open tab. */
  private mails: MailData[] = [];
  private chosenId: number | null = null;

  private get box() {
    return BOXES.at(this.baseMenu.selectIndex);
  }

  override async loadForm(): Promise<void> {
    onTap(this.closeBtn, () => this.closeForGood());
    this.panels = new PanelHost(this.panelNode);
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    [this.mailList] = await Promise.all([
      setUpList(this.mailListNode, MailListItem, { itemSpaceY: 4, callBack: (_cell, mail) => this.read(mail) }),
      this.baseMenu.init({
        menuNode: await this.loadAsset('prefabs/form/mail/MailMenuItem', 'prefab'),
        direction: 'vertical',
        arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('mail') ?? [],
        callBack: (tab) => this.onClickMenuItem(tab),
      }),
    ]);
  }

  override initForm(): Promise<void> {
    this.baseMenu.updateMenuStatus(0);
    return this.updateMailData();
  }

  override onEnable(): void {
    listen(this, {
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_MAIL_DATA]: this.notifyUpdateMailData,
      [FORM_EVENT.MAIL_SELECT_ROLE_DATA]: this.mailSelectRoleData,
      [FORM_EVENT.LOGIC_MESSAGE_INFO]: this.logicMessageInfo,
    });
  }

  /** Nobody repeats the pushes that a broken line has swallowed. */
  private logicMessageInfo(kind: number): unknown {
    return kind === LOGIC_MESSAGE.CONNECTED && this.box && this.fetchMails();
  }

  override async leave(): Promise<boolean> {
    // Also while he reads another one.
    if (this.mailSend?.isBegun && !(await baseTips.ask('信还没寄出，离开后不会保留，是否离开？', { kind: 'danger' })))
      return false;
    this.closeForGood();
    return true;
  }

  /** Who closes it himself knows what he has not sent. */
  private closeForGood(): void {
    this.mailSend?.forgetWords();
    this.close();
  }

  onClickMenuItem(tab: number): Promise<void> {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    this.baseMenu.updateMenuStatus(tab);
    return this.updateMailData();
  }

  updateMailData(): Promise<void> {
    this.mails = [];
    this.chosenId = null;
    this.panels.hide();
    hide(this.noMailNode, this.mailListNode);
    return this.box ? this.fetchMails() : this.showMailSend();
  }

  // ---------------------------------------------------------------- the two boxes

  private async fetchMails(): Promise<void> {
    const box = this.box!;
    const mails = await fetchFor(this, () => box.fetch(roleServerData.getCurrentUin()), 'tab');
    if (mails) await this.showMails(mails);
  }

  private get chosenIndex(): number {
    return this.mails.findIndex(({ mailId }) => mailId === this.chosenId);
  }

  /** The mail that is being read stays open if it is still there; otherwise the one that took its place opens. */
  private async showMails(mails: MailData[], newCount = 0): Promise<void> {
    const choice = mails[choiceAmong(mails, this.mails, this.chosenIndex, ({ mailId }) => mailId)];
    if (this.mails.length) this.mailList.replaceListData(mails, newCount);
    else this.mailList.updateListData(mails);
    this.mails = mails;
    setShown(mails.length > 0, this.mailListNode);
    setShown(mails.length === 0, this.noMailNode);
    if (!choice) {
      this.panels.hide();
      return;
    }
    if (choice.mailId === this.chosenId) {
      this.mailList.selectOnly(this.chosenIndex);
      return this.showMailDetail();
    }
    // The window has to be open when the server tells that it is read.
    void this.read(choice);
  }

  private read({ mailId, readFlag }: MailData): Promise<void> {
    this.chosenId = mailId;
    this.mailList.selectOnly(this.chosenIndex);
    if (readFlag === MAIL_READ_FLAG.UNREAD) void this.box!.markRead(mailId);
    return this.showMailDetail();
  }

  private async showMailDetail(): Promise<void> {
    const detail = await this.panels.show(MailDetail);
    const mail = this.mails[this.chosenIndex];
    if (mail) await detail?.updateMailDetail(mail);
  }

  /** False when the list does not hold it. */
  private replace(mail: MailData): boolean {
    const index = this.mails.findIndex(({ mailId }) => mailId === mail.mailId);
    if (index < 0) return false;
    this.mails[index] = mail;
    this.mailList.refreshItemData();
    return true;
  }

  notifyUpdateMailData(mail: MailData | null, deletedIds: number[]): unknown {
    if (!this.box) return;
    if (mail && this.box.ownerOf(mail) === roleServerData.getCurrentUin()) {
      if (!this.replace(mail)) void this.showMails([mail, ...this.mails], 1);
      else if (mail.mailId === this.chosenId) void this.showMailDetail();
    }
    return deletedIds.length > 0 && this.fetchMails();
  }

  // ---------------------------------------------------------------- the composer

  private async showMailSend(): Promise<void> {
    newestRequest(this, 'tab');
    const composer = await this.panels.show(MailSend);
    this.mailSend ??= composer;
    void composer?.initMailSend();
  }

  mailSelectRoleData(role: RoomRoleData): void {
    formMgr.closeFormPath(FormPath.MAIL_SELECT_ROLE_FORM);
    this.mailSend?.mailSelectRoleData(role);
  }
}
register('MailForm', MailForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MAIL_FORM]: MailForm;
  }
}
