import { BaseForm, hide, listen, onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { compareVersion } from '../../core/compareVersion';
import { EventListener } from '../../core/EventListener';
import type { UpdateReport } from '../../core/events';
import { formMgr } from '../../core/formMgr';
import { local } from '../../core/local';
import { accountServerData, isInMaintenance } from '../../data/accountServerData';
import { baseData } from '../../data/baseData';
import { configServerData } from '../../data/configServerData';
import { AUDIO_FILE_PATH } from '../../define';
import {
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  HotUpdateEvent,
  OFFSET_DIRECTION,
  SERVER_NOTIFY_CLIENT_FROM,
  SERVER_TYPE,
} from '../../define/constant';
import {
  assets,
  type Button,
  type Label,
  type Node,
  platform,
  register,
  type TextAsset,
  timers,
  view,
} from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadForTown } from '../../net/playerLoading';
import { roomClient } from '../../net/RoomClient';
import { LOGIC_MESSAGE } from '../../net/ServerClient';
import { host } from '../../startup/hosts';
import { baseTips } from '../tips/messageBox';
import { slideTips } from '../tips/slideTips';
import { showAgreementLinks } from './agreementLinks';
import { checkGroup, connectLogic, enterGroup, kickAccount, Refusal, ROLE_LOST } from './enterGame';
import { type Admission, byHostAccount, byPortal, byToken } from './loginRoads';
import { coverView } from './wall';

/** Up to this version, and in one later one, the packed configuration was the newest there is. */
const LAST_COMPLETE_VERSION = '2.0.429';
const COMPLETE_VERSION = '2.1.009';
/** What players open from here; it is fetched before they do. */
const NEXT_PREFABS = [
  FormPath.NOTICE_FORM,
  'prefabs/form/notice/NoticeListItem',
  'prefabs/form/notice/NoticeMenuItem',
  FormPath.GROUP_LIST_FORM,
  'prefabs/form/group/GroupListItem',
  'prefabs/form/group/AreaListItem',
];
const NOT_AGREED = '0';
const ROLE_COMES_WITHIN_MS = 20_000;
const EDGE_DISTANCE = 10;

/** The first screen: logs in as its host demands, and leads into the chosen server group. */
export class WelcomeForm extends BaseForm {
  static override prefabPath = FormPath.WELCOME_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  bgNode!: Node;
  logoNode!: Node;
  versionLabel!: Label;
  bottomBarNode!: Node;
  groupNameLabel!: Label;
  /** The grey lamp of a closed group. */
  closedNode!: Node;
  startGameBtn!: Button;
  connectingNode!: Node;
  switchGroupBtn!: Button;
  switchAccountBtn!: Button;
  noticeBtn!: Button;
  loginAccountBtn!: Button;
  ttAwardBtn!: Button;
  agreementBtn!: Button;
  selectAgreementNode!: Node;
  /** Holds the links to the agreements. */
  platformAgreementNode!: Node;

  localVersion = '2.0.001';

  /** Whether the hall has let the player in since the screen opened. */
  private isAdmitted = false;
  /** The hall's current agreements, once it has named them. */
  private agreementId = NOT_AGREED;
  /** The account that the player was thrown out of, when that brought him here. */
  private lostAccountId: string | null = null;
  /** Stands for the attempt whose role's data are still to come. */
  private awaitedRole: object | null = null;

  override loadForm(): void {
    // The start has its sound only once the group is found open.
    onTap(this.startGameBtn, () => this.onClickEnterGame(), { sound: null });
    onTap(this.switchAccountBtn, () => this.onClickSwitchAccount());
    onTap(this.switchGroupBtn, () => this.onClickSwitchGroup());
    onTap(this.noticeBtn, () => this.onClickNotice());
    onTap(this.loginAccountBtn, () => this.onClickLoginPlatform());
    onTap(this.agreementBtn, () => this.onClickAgreement());
    onTap(this.ttAwardBtn, () => this.onClickTTAward());
    hide(this.switchAccountBtn, this.ttAwardBtn, this.loginAccountBtn, this.connectingNode);
  }

  override async initForm(): Promise<void> {
    this.lostAccountId = logicClient.kickAccountStatus ? accountServerData.getAccountId() : null;
    slideTips.initTipsNode(formMgr.slideNode);
    this.showBgSize();
    this.keepClearOfNotch();
    this.errorCallBack();
    this.bottomBarNode.active = false;
    // Only who has logged in has groups to choose from.
    this.switchGroupBtn.node.active = false;
    const manifest = host.isInstalled ? await this.loadAsset('project', 'text') : null;
    if (host.isInstalled && !this.readVersion(manifest)) return;
    accountServerData.setChannel(host.getChannelID());
    this.updateVersion(this.localVersion, this.localVersion);
    void this.initPlatformAgreement();
    await analysesConfig.loadLocalLabels();
    const agreementId = local.getGlobalData<string>('agreement_id');
    this.selectAgreementNode.active = Boolean(agreementId) && agreementId !== NOT_AGREED;
    this.switchAccountBtn.node.active = true;
    host.open(this, manifest);
  }

  override onEnable(): void {
    listen(this, {
      [HotUpdateEvent.START_HOT_UPDATE]: this.startHotUpdate,
      [HotUpdateEvent.FINISH_HOT_UPDATE]: this.finishHotUpdate,
      [HotUpdateEvent.NOTIFY_LASTER_VERSION]: this.lasterHotUpdate,
      [HotUpdateEvent.HOT_UPDATE_FAIL]: this.hotUpdateFail,
      [SERVER_NOTIFY_CLIENT_FROM.LOGIN_SUCCESS]: this.loginSuccess,
      [SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE]: this.notifyLoadRoleComplete,
      [FORM_EVENT.NATIVE_SDK_LOGIN]: this.nativeSdkLogin,
      [FORM_EVENT.LOGIC_MESSAGE_INFO]: this.logicMessageInfo,
    });
    listen(this, { resize: this.showBgSize }, view);
  }

  // ---------------------------------------------------------------- display

  /** The picture covers the screen, whatever its shape. */
  showBgSize(): void {
    coverView(this.bgNode);
  }

  private keepClearOfNotch(): void {
    const { LEFT, RIGHT } = OFFSET_DIRECTION;
    for (const { node } of [this.noticeBtn, this.loginAccountBtn, this.versionLabel])
      formMgr.updateOffsetX(node, LEFT, EDGE_DISTANCE);
    for (const { node } of [this.switchAccountBtn, this.ttAwardBtn]) formMgr.updateOffsetX(node, RIGHT, EDGE_DISTANCE);
    formMgr.updateOffsetX(this.logoNode, RIGHT, EDGE_DISTANCE);
  }

  /** The version that the manifest of an installed client names. */
  private readVersion(manifest: TextAsset | null): boolean {
    try {
      this.localVersion = JSON.parse(manifest!.text).version;
      return true;
    } catch {
      this.refuse('start加载配置出错');
      return false;
    }
  }

  updateVersion(localVersion: string | null, remoteVersion: string | null): void {
    const remote = remoteVersion === localVersion ? '' : `(${remoteVersion})`;
    this.versionLabel.text = `${localVersion} ${remote} `;
  }

  updateCurrentGroup(): void {
    const group = accountServerData.getCurrentGroup();
    if (!group?.groupName) return;
    this.groupNameLabel.text = `${group.groupName}-${group.groupId}区`;
    this.closedNode.active = isInMaintenance(group);
    this.bottomBarNode.active = true;
  }

  async initPlatformAgreement(): Promise<void> {
    await analysesConfig.loadGameProtocol().catch(console.error);
    if (this.isValid) showAgreementLinks(this.platformAgreementNode, host.hasOwnAgreements ? '' : ' ');
  }

  /** Gives the start button back. */
  errorCallBack(): void {
    this.awaitedRole = null;
    this.startGameBtn.interactable = true;
    this.showConnecting(false);
  }

  private showConnecting(isConnecting: boolean): void {
    this.startGameBtn.node.active = !isConnecting;
    this.connectingNode.active = isConnecting;
  }

  private async attempt(steps: () => Promise<unknown>): Promise<void> {
    try {
      await steps();
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      if (!this.isValid) return;
      if (error.freesStart) this.showConnecting(false);
      this.refuse(error.message);
    }
  }

  /** Ends an attempt; the player tries again once he has read why. */
  private refuse(text: string): void {
    this.awaitedRole = null;
    void baseTips.openView(text, () => this.isValid && this.errorCallBack());
  }

  // ---------------------------------------------------------------- hot update

  startHotUpdate({ localVersion, remoteVersion }: UpdateReport): void {
    this.updateVersion(localVersion, remoteVersion);
  }

  finishHotUpdate({ localVersion, remoteVersion }: UpdateReport): void {
    this.updateVersion(localVersion, remoteVersion);
  }

  lasterHotUpdate({ localVersion, remoteVersion }: UpdateReport): void {
    const isComplete = (version: string) =>
      compareVersion(version, LAST_COMPLETE_VERSION) <= 0 || version === COMPLETE_VERSION;
    if (remoteVersion && isComplete(remoteVersion)) baseData.isUpdateConfig = false;
    this.updateVersion(localVersion, remoteVersion);
    this.switchAccountBtn.node.active = true;
    host.login(this);
  }

  hotUpdateFail(text: string): void {
    void baseTips.openView(text);
    host.login(this);
  }

  // ---------------------------------------------------------------- login

  /** With the token of an earlier login, else with the login form. */
  async checkAuth(): Promise<void> {
    const token = accountServerData.loginToken || local.getGlobalData<string>('token');
    if (token) await this.ApiAuth(token);
    else this.onClickLogin();
  }

  loginSuccess(token?: string, accountId?: string): void {
    this.errorCallBack();
    if (token && accountId) void this.platformLoginCallBack(accountId);
    else if (token) void this.ApiAuth(token);
  }

  nativeSdkLogin(accountId: string, deviceId: string, channel: string): void {
    if (!accountId) return;
    accountServerData.setAccountId(accountId);
    accountServerData.setChannel(channel);
    local.setGlobalData('deviceId', deviceId);
    void this.platformLoginCallBack(accountId);
  }

  platformLoginCallBack(accountId: string): Promise<void> {
    return this.attempt(async () => this.admit(await byHostAccount(accountId)));
  }

  ApiAuth(token: string): Promise<void> {
    return this.attempt(async () => {
      const admission = await byToken(token);
      if (!admission && this.isValid) this.onClickLogin();
      if (await this.admit(admission)) this.loginAccountBtn.node.active = false;
    });
  }

  ApiWebAccountLoginAuth(): Promise<void> {
    return this.attempt(async () => this.admit(await byPortal()));
  }

  /** Whether the player may go on to choose a group. */
  private async admit(admission: Admission | null): Promise<boolean> {
    if (!admission || !this.isValid) return false;
    this.showAdmission(admission);
    return this.kickOthers();
  }

  private showAdmission({ logicWsConfig, agreementId }: Admission): void {
    this.isAdmitted = true;
    this.switchGroupBtn.node.active = true;
    if (logicWsConfig) configServerData.setServerWsConfig(SERVER_TYPE.LOGIC_SERVER, logicWsConfig);
    this.updateCurrentGroup();
    this.askAgreement(agreementId);
    void assets.preload(NEXT_PREFABS, null, () => {});
  }

  /** Ends the account's other logins. Whoever was thrown out himself leaves them alone until he enters again. */
  private async kickOthers(): Promise<boolean> {
    const refusal = accountServerData.getAccountId() === this.lostAccountId ? null : await kickAccount();
    if (refusal && this.isValid) this.refuse(refusal);
    return this.isValid && !refusal;
  }

  /** New agreements have to be agreed to anew. */
  private askAgreement(agreementId = NOT_AGREED): void {
    this.agreementId = agreementId;
    if (local.getGlobalData('agreement_id') !== agreementId) this.selectAgreementNode.active = false;
  }

  // ---------------------------------------------------------------- entering the game

  onClickEnterGame(): Promise<void> {
    return this.attempt(() => this.enterGame());
  }

  private async enterGame(): Promise<void> {
    if (!this.isAdmitted) {
      host.login(this);
      return;
    }
    const group = checkGroup(accountServerData.getCurrentGroup());
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    const address = configServerData.getServerWsConfig(SERVER_TYPE.LOGIC_SERVER);
    if (!address) throw new Refusal('获取逻辑服务器配置出错');
    if (!this.selectAgreementNode.active) throw new Refusal('请先同意用户协议');
    const deviceId = host.getDeviceID();
    if (!platform.isDesktop && platform.userAgent.includes('qq/')) {
      throw new Refusal('目前游戏暂不支持qq直接打开,请使用系统自带浏览器或下载在线玩');
    }
    const refusal = await kickAccount();
    if (refusal) throw new Refusal(refusal);
    this.startGameBtn.interactable = false;
    await connectLogic(address);
    this.showConnecting(true);
    const awaited = {};
    this.awaitedRole = awaited;
    try {
      await enterGroup(accountServerData.getAccountToken(), group, deviceId);
    } catch (error) {
      // The role may be here though the reply to the last step was lost.
      if (this.awaitedRole === awaited) throw error;
    }
    timers.after(ROLE_COMES_WITHIN_MS, () => this.awaitedRole === awaited && this.isValid && this.refuse(ROLE_LOST));
  }

  /** The role's data are here: the town comes next. */
  async notifyLoadRoleComplete(): Promise<void> {
    // They were late, and the player has been told that they would not come.
    if (!this.awaitedRole) baseTips.closeView();
    this.awaitedRole = null;
    await loadForTown(logicClient);
    void formMgr.showLoadingScene('正在加载主场景');
    if (await roomClient.connServer()) {
      EventListener.emit(FORM_EVENT.ENTER_ROOM_SCENE, ENTER_MAIN_SCENE_TYPE.WELCOME);
      return;
    }
    formMgr.hideLoadingScene();
    this.refuse('服务器连接失败');
  }

  /** What the server was about to send is lost with the connection. */
  logicMessageInfo(kind: number): void {
    if (kind === LOGIC_MESSAGE.CONNECTED && this.awaitedRole) this.refuse(ROLE_LOST);
  }

  // ---------------------------------------------------------------- other controls

  onClickSwitchAccount(): void {
    host.switchAccount(this);
  }

  onClickSwitchGroup(): void {
    void formMgr.openFormPath(FormPath.GROUP_LIST_FORM);
  }

  onClickNotice(): void {
    if (host.openCustomerService) host.openCustomerService();
    else void formMgr.openFormPath(FormPath.NOTICE_FORM);
  }

  onClickAgreement(): void {
    const agrees = !this.selectAgreementNode.active;
    this.selectAgreementNode.active = agrees;
    local.setGlobalData('agreement_id', agrees ? this.agreementId : NOT_AGREED);
  }

  onClickLoginPlatform(): void {
    void formMgr.openFormPath(FormPath.RESET_FORM);
  }

  async onClickTTAward(): Promise<void> {
    if (host.openSideBar) void baseTips.openView((await host.openSideBar()) ? '跳转成功' : '跳转失败');
  }

  onClickLogin(): void {
    void formMgr.openFormPath(FormPath.LOGIN_FORM);
  }

  onClickOpenLogForm(): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    void formMgr.openFormPath(FormPath.LOG_FORM);
  }

  onClickAgeTip(): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    void formMgr.openFormPath(FormPath.AGE_TIP_FORM);
  }
}
register('WelcomeForm', WelcomeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WELCOME_FORM]: WelcomeForm;
  }
}
