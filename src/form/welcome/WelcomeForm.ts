import { BaseForm, hide, listen, loadFor, onTap, playTap, prefabPathOf } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { compareVersion } from '../../core/compareVersion';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { local } from '../../core/local';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData, isInMaintenance } from '../../data/accountServerData';
import { baseData } from '../../data/baseData';
import { configServerData } from '../../data/configServerData';
import {
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  HotUpdateEvent,
  OFFSET_DIRECTION,
  SERVER_NOTIFY_CLIENT_FROM,
  SERVER_TYPE,
} from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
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
import { host, type LoginDesk } from '../../hosts';
import { LOGIC_MESSAGE } from '../../net/BaseClient';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import { currentLogin } from '../../net/loginTokens';
import { loadForTown } from '../../net/playerLoading';
import { roomClient } from '../../net/RoomClient';
import { watchSession } from '../../net/session';
import { showAgreementLinks } from './agreementLinks';
import { checkGroup, connectLogic, enterGroup, kickAccount, LoginEnded, Refusal, ROLE_LOST } from './enterGame';
import type { UpdateReport } from './HotUpdateForm';
import { type Admission, byHostAccount, byPortal, byToken } from './loginRoads';
import { coverView } from './wall';

/** Clients up to this version, and clients of `COMPLETE_VERSION`, contain the newest tables and need not fetch any. */
const LAST_COMPLETE_VERSION = '2.0.429';
const COMPLETE_VERSION = '2.1.009';
/** Screens that players open from here. They are loaded in advance. */
const NEXT_PREFABS = [
  'NoticeForm',
  'NoticeListItem',
  'NoticeMenuItem',
  'GroupListForm',
  'GroupListItem',
  'AreaListItem',
];
const NOT_AGREED = '0';
/** Stored for the agreements of a hall that gives them no id. */
const AGREED = 'yes';
const ROLE_COMES_WITHIN_MS = 20_000;
/** Seconds in which the hall isn't asked again whether a login still holds. */
const LOGIN_IS_FRESH = 60;
const EDGE_DISTANCE = 10;

/** The first screen. It logs the player in, in the way that the host demands, and lets him enter a server group. */
export class WelcomeForm extends BaseForm implements LoginDesk {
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
  /** Opens the form for a new password. */
  loginAccountBtn!: Button;
  ttAwardBtn!: Button;
  agreementBtn!: Button;
  selectAgreementNode!: Node;
  /** Holds the links to the agreements. */
  platformAgreementNode!: Node;

  localVersion = '2.0.001';

  /** Whether the hall has let the player in since the screen opened. */
  private isAdmitted = false;
  /** Id of the current agreements. It may come from the hall server with the login. */
  private agreementId = AGREED;
  /** The player's account, if he is here because another login with the same account has ended his session. */
  private lostAccountId: string | null = null;
  /** An object for the latest login. What comes of earlier ones doesn't count: the player may have changed accounts. */
  private login = {};
  /** Ends with the latest login. */
  private loggingIn: Promise<void> | null = null;
  /** When the hall has let the player in, by the device's date. */
  private admittedAt = 0;
  /** An object since the player has pressed the start button, as long as nothing has stopped him; otherwise null. */
  private entry: object | null = null;
  /** An object for the current attempt to enter, until the role's data arrives; otherwise null. */
  private awaitedRole: object | null = null;

  override loadForm(): void {
    // The start button plays its sound later, when the server group has turned out to be open.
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
    // There are no groups to choose from before the login.
    this.switchGroupBtn.node.active = false;
    const manifest = host.isInstalled ? await loadFor(this.node, 'project', 'text') : null;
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

  /** Scales the picture so that it covers a screen of any shape. */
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

  /** Reads the version of an installed client from its manifest. Returns false if that has failed. */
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
    this.bottomBarNode.active = Boolean(group?.groupName);
    if (!group) return;
    this.groupNameLabel.text = `${group.groupName}-${group.groupId}区`;
    this.closedNode.active = isInMaintenance(group);
  }

  async initPlatformAgreement(): Promise<void> {
    await analysesConfig.loadGameProtocol().catch(console.error);
    if (this.isValid) showAgreementLinks(this.platformAgreementNode, host.hasOwnAgreements ? '' : ' ');
  }

  /** Ends an attempt to enter, so that the start button can be tapped again. */
  errorCallBack(): void {
    this.entry = null;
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
      if (!(error instanceof Refusal)) {
        this.entry = null;
        throw error;
      }
      if (!this.isValid) return;
      if (error instanceof LoginEnded) return this.logInAgain();
      if (error.freesStart) this.showConnecting(false);
      this.refuse(error.message, error.leadsTo);
    }
  }

  private logInAgain(): void {
    this.isAdmitted = false;
    this.errorCallBack();
    host.login(this);
  }

  /** Ends an attempt to enter, and tells the player why. He can try again when he has confirmed the message. */
  private refuse(text: string, leadsTo: Refusal['leadsTo'] = null): void {
    this.entry = null;
    this.awaitedRole = null;
    void baseTips.openView(text, () => {
      if (!this.isValid) return;
      this.errorCallBack();
      if (leadsTo) void formMgr.openFormPath(leadsTo);
    });
  }

  // ---------------------------------------------------------------- hot update

  startHotUpdate({ localVersion, remoteVersion }: UpdateReport): void {
    this.updateVersion(localVersion, remoteVersion);
  }

  finishHotUpdate({ localVersion, remoteVersion }: UpdateReport): void {
    this.updateVersion(localVersion, remoteVersion);
  }

  /** The installed version is the newest one. */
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

  /** Logs in with the token of an earlier login, or opens the login form if there is none. */
  async checkAuth(): Promise<void> {
    const token = currentLogin();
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

  get isPassed(): boolean {
    return this.entry !== null || !this.isValid;
  }

  platformLoginCallBack(accountId: string): Promise<void> {
    return this.logIn(() => byHostAccount(accountId));
  }

  ApiAuth(token: string): Promise<void> {
    return this.logIn(async () => {
      const admission = await byToken(token);
      if (!admission && this.isValid) this.onClickLogin();
      return admission;
    });
  }

  ApiWebAccountLoginAuth(): Promise<void> {
    return this.logIn(byPortal);
  }

  private logIn(road: () => Promise<Admission | null>): Promise<void> {
    const login = {};
    const isLatest = () => this.login === login;
    this.login = login;
    this.isAdmitted = false;
    this.loggingIn = this.attempt(async () => {
      try {
        const admission = await road();
        if (isLatest()) await this.admit(admission);
      } catch (error) {
        if (isLatest()) throw error;
      } finally {
        if (isLatest()) this.loggingIn = null;
      }
    });
    return this.loggingIn;
  }

  /** Shows the controls for a player who has logged in. */
  private async admit(admission: Admission | null): Promise<void> {
    if (!admission || !this.isValid) return;
    this.showAdmission(admission);
    await this.kickOthers();
  }

  private showAdmission({ logicWsConfig, agreementId }: Admission): void {
    this.isAdmitted = true;
    this.admittedAt = TimeUtil.systemTime();
    this.switchGroupBtn.node.active = true;
    if (logicWsConfig) configServerData.setServerWsConfig(SERVER_TYPE.LOGIC_SERVER, logicWsConfig);
    this.updateCurrentGroup();
    this.askAgreement(agreementId);
    void assets.preload(NEXT_PREFABS.map(prefabPathOf), null, () => {});
  }

  /** Ends other logins of the account. If one of them has thrown the player out, it stays until he enters the game. */
  private async kickOthers(): Promise<void> {
    const refusal = accountServerData.getAccountId() === this.lostAccountId ? null : await kickAccount();
    if (refusal && this.isValid) this.refuse(refusal);
  }

  /** Removes the tick if the agreements have changed since the player agreed to them. */
  private askAgreement(agreementId = NOT_AGREED): void {
    if (agreementId === NOT_AGREED) return;
    this.agreementId = agreementId;
    if (local.getGlobalData('agreement_id') !== agreementId) this.selectAgreementNode.active = false;
  }

  // ---------------------------------------------------------------- entering the game

  onClickEnterGame(): Promise<void> {
    return this.attempt(() => this.enterGame());
  }

  private async enterGame(): Promise<void> {
    if (this.loggingIn) await this.loggingIn;
    else if (!this.isAdmitted) await host.login(this);
    // He may have been asked for his password instead, or told why he can't come in. Or he has tapped before.
    if (!this.isAdmitted || this.entry) return;
    const entry = {};
    this.entry = entry;
    const group = checkGroup(accountServerData.getCurrentGroup());
    playTap();
    const address = configServerData.getServerWsConfig(SERVER_TYPE.LOGIC_SERVER);
    if (!address) throw new Refusal('获取逻辑服务器配置出错');
    if (!this.selectAgreementNode.active) throw new Refusal('请先同意用户协议');
    const deviceId = host.getDeviceID();
    if (!platform.isDesktop && platform.userAgent.includes('qq/')) {
      throw new Refusal('目前游戏暂不支持qq直接打开,请使用系统自带浏览器或下载在线玩');
    }
    await this.checkLogin();
    const refusal = await kickAccount();
    if (this.entry !== entry) return;
    if (refusal) throw new Refusal(refusal);
    this.startGameBtn.interactable = false;
    await connectLogic(address);
    this.showConnecting(true);
    const awaited = {};
    this.awaitedRole = awaited;
    try {
      await enterGroup(accountServerData.getAccountToken(), group, deviceId);
    } catch (error) {
      // If the role's data has arrived, the player can go on although the reply to the last step was lost.
      if (this.awaitedRole === awaited) throw error;
    }
    timers.after(ROLE_COMES_WITHIN_MS, () => this.awaitedRole === awaited && this.isValid && this.refuse(ROLE_LOST));
  }

  /** Done before other devices are thrown out: this one may have waited here since before the password was changed. */
  private async checkLogin(): Promise<void> {
    const { loginToken } = accountServerData;
    const isFresh = Math.abs(TimeUtil.systemTime() - this.admittedAt) < LOGIN_IS_FRESH;
    if (loginToken && !isFresh && (await http.hasLoginEnded(loginToken))) throw new LoginEnded('');
  }

  /** The role's data has arrived, so the player goes on to the town. */
  async notifyLoadRoleComplete(): Promise<void> {
    // The data came late: the player has been told already that it would not come. This closes that message.
    if (!this.awaitedRole) baseTips.closeView();
    this.awaitedRole = null;
    const isOver = watchSession();
    await loadForTown(logicClient);
    if (isOver()) return;
    void formMgr.showLoadingScene('正在加载主场景');
    const isConnected = await roomClient.connServer();
    if (isOver()) return;
    if (isConnected) {
      EventListener.emit(FORM_EVENT.ENTER_ROOM_SCENE, ENTER_MAIN_SCENE_TYPE.WELCOME);
      return;
    }
    formMgr.hideLoadingScene();
    this.refuse('服务器连接失败');
  }

  /** If the connection was lost while the role's data was on its way, the server does not send it again. */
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

  /** Spare. */
  onClickOpenLogForm(): void {
    playTap();
    void formMgr.openFormPath(FormPath.LOG_FORM);
  }

  /** Spare. */
  onClickAgeTip(): void {
    playTap();
    void formMgr.openFormPath(FormPath.AGE_TIP_FORM);
  }
}
register('WelcomeForm', WelcomeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WELCOME_FORM]: WelcomeForm;
  }
}
