import {
  BaseForm,
  hide,
  listen,
  loadPrefab,
  newestRequest,
  onTap,
  PanelHost,
  playTap,
  setShown,
} from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { MAIL_AFFIX_FLAG, MAIL_READ_FLAG } from '../../define';
import { FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { fetchFor, isFetching } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register } from '../../engine';
import { LOGIC_MESSAGE } from '../../net/BaseClient';
import { logicClient } from '../../net/LogicClient';
import type { MailData, RoomRoleData } from '../../protocols/records';
import { MailDetail } from './MailDetail';
import { MailListItem } from './MailListItem';
import { MailSend } from './MailSend';
import { isOwn } from './mailRules';

/** The inbox and the outbox, by the index of their tab. The third tab is for writing a mail and has no entry here. */
const BOXES = [
  {
    isOutbox: false,
    fetch: (uin: number) => logicClient.ApiGetMailDataListByUin(uin),
    markRead: (mailId: number) => logicClient.ApiReadMailDataById(mailId),
  },
  {
    isOutbox: true,
    fetch: (uin: number) => logicClient.ApiGetMailOutboxListByUin(uin),
    markRead: (mailId: number) => logicClient.ApiReadMailOutboxById(mailId),
  },
];

/** The list with this mail in its place, or on top if it is new. */
const withMail = (mails: MailData[], mail: MailData): MailData[] =>
  mails.some(({ mailId }) => mailId === mail.mailId)
    ? mails.map((one) => (one.mailId === mail.mailId ? mail : one))
    : [mail, ...mails];

/** The player's mails. Each tab fetches its list when it opens; after that, the server's pushes change the list. */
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
  /** The mails of the open tab. */
  private mails: MailData[] = [];
  /** What was told of single mails since the server was asked for the list: that may be older. */
  private told: MailData[] = [];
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
        menuNode: await loadPrefab(this.node, 'MailMenuItem'),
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

  /** Pushes that were lost with the connection don't come again, so the list is fetched anew after a reconnect. */
  private logicMessageInfo(kind: number): unknown {
    return kind === LOGIC_MESSAGE.CONNECTED && this.box && !isFetching(this, 'tab') && this.fetchMails();
  }

  override async leave(): Promise<boolean> {
    // Asks as well when the player has begun a mail and is now reading others.
    if (this.mailSend?.isBegun && !(await baseTips.ask('信还没寄出，离开后不会保留，是否离开？', { kind: 'danger' })))
      return false;
    this.closeForGood();
    return true;
  }

  /** For a player who closes the screen himself: he knows that his unsent mail goes with it. */
  private closeForGood(): void {
    this.mailSend?.forgetWords();
    this.close();
  }

  onClickMenuItem(tab: number): Promise<void> {
    playTap();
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
    this.told = [];
    const mails = await fetchFor(this, () => box.fetch(roleServerData.getCurrentUin()), 'tab');
    if (mails) await this.showMails(this.told.reduce(withMail, mails));
  }

  private get chosenIndex(): number {
    return this.mails.findIndex(({ mailId }) => mailId === this.chosenId);
  }

  /** The mail that is being read stays open if it is still there; otherwise the first one opens. */
  private async showMails(mails: MailData[], newCount = 0): Promise<void> {
    const choice = mails.find(({ mailId }) => mailId === this.chosenId) ?? mails[0];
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
    // Not awaited: the screen has to be open already when the server's push says that this mail was read.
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
    if (!detail || !mail) return;
    detail.onTaken = (taken) => this.noteTaken(taken);
    await detail.updateMailDetail(mail);
  }

  /**
   * The server tells a moment later that the attachment is gone. It must not be offered again meanwhile. The player may have
   * gone on to the other box.
   */
  private noteTaken(taken: MailData): void {
    if (isOwn(taken) === this.box?.isOutbox) this.replace({ ...taken, affixFlag: MAIL_AFFIX_FLAG.GOT_AFFIX });
  }

  /** Updates a mail in the list. Returns false when it isn't there. */
  private replace(mail: MailData): boolean {
    const index = this.mails.findIndex(({ mailId }) => mailId === mail.mailId);
    if (index < 0) return false;
    this.mails[index] = mail;
    this.mailList.refreshItemData();
    // Not shown anew: its buttons may still wait for an answer.
    if (mail.mailId === this.chosenId) void this.panels.shown(MailDetail)?.updateMailDetail(mail);
    return true;
  }

  notifyUpdateMailData(mail: MailData | null, deletedIds: number[]): unknown {
    if (!this.box) return;
    if (mail && isOwn(mail) === this.box.isOutbox) {
      this.told.push(mail);
      if (!this.replace(mail)) void this.showMails([mail, ...this.mails], 1);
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
