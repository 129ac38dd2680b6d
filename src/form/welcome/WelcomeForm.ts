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
import { comesTooLate } from '../../hosts/changeAccount';
import { LOGIC_MESSAGE } from '../../net/BaseClient';
import { http } from '../../net/HttpUtil';
import { logicClient } from '../../net/LogicClient';
import { currentLogin } from '../../net/loginTokens';
import { persistently } from '../../net/patiently';
import { loadForTown } from '../../net/playerLoading';
import { roomClient } from '../../net/RoomClient';
import { showAgreementLinks } from './agreementLinks';
import {
  type Admission,
  checkGroup,
  connectLogic,
  enterGroup,
  kickAccount,
  LoginEnded,
  newsFromHall,
  Refusal,
  ROLE_LOST,
} from './enterGame';
import type { UpdateReport } from './HotUpdateForm';
import { type LoggingIn, LoginProgress, StateLeft } from './LoginProgress';
import { byHostAccount, byPortal, byToken } from './loginRoads';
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

  private readonly progress = new LoginProgress();
  /** Whether the start button has sent the player to his host, who asks him to log in. */
  private isAtHost = false;
  /** Id of the current agreements. It may come from the hall server with the login. */
  private agreementId = AGREED;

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
    this.progress.begin(logicClient.kickAccountStatus ? accountServerData.getAccountId() : null);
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
    this.progress.stop();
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
      if (error instanceof StateLeft) return;
      if (!(error instanceof Refusal)) {
        this.progress.stop();
        throw error;
      }
      if (!this.isValid) return;
      if (error instanceof LoginEnded) return this.renewLogin(error);
      if (error.freesStart) this.showConnecting(false);
      this.refuse(error.message, error.leadsTo);
    }
  }

  /** Ends an attempt to enter, and tells the player why. He can try again when he has confirmed the message. */
  private refuse(text: string, leadsTo: Refusal['leadsTo'] = null): void {
    this.progress.stop();
    void baseTips.openView(text, () => {
      // He may be on his way again, or have left.
      if (this.isPassed) return;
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
    this.logInUnasked();
  }

  hotUpdateFail(text: string): void {
    void baseTips.openView(text);
    this.logInUnasked();
  }

  /** Who has pressed start during the check for updates is logging in already, and would have to do so twice. */
  private logInUnasked(): void {
    if (!this.isAtHost) host.login(this);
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
    return this.progress.isOnWay || !this.isValid;
  }

  async platformLoginCallBack(accountId: string): Promise<void> {
    // The player may have gone on with the login before, and play already: a slow host answers only now.
    if (this.isValid || !comesTooLate(accountId, this)) await this.logIn(() => byHostAccount(accountId));
  }

  ApiAuth(token: string): Promise<void> {
    return this.logIn(
      () => byToken(token),
      () => this.onClickLogin(),
    );
  }

  ApiWebAccountLoginAuth(): Promise<void> {
    return this.logIn(byPortal);
  }

  /** Calls `askPlayer` if the hall can't tell from what the road leads with who he is. */
  private logIn(road: () => Promise<Admission | null>, askPlayer?: () => void): Promise<void> {
    if (this.isValid) this.leaveGame();
    return this.progress.logIn((login) =>
      this.attempt(async () => {
        const admission = await this.progress.during(login, road());
        if (!this.isValid) return;
        if (admission) await this.admit(login, admission);
        else askPlayer?.();
      }),
    );
  }

  /** Who wants another account or server group must not be brought into the game with the one before. */
  private changeMind(): void {
    if (this.progress.isOnWay) this.leaveGame();
  }

  /** Ends what the player has begun with an earlier login: that role must not come to the next account. */
  private leaveGame(): void {
    this.errorCallBack();
    formMgr.hideLoadingScene();
    void logicClient.stop(true);
  }

  private async admit(login: LoggingIn, admission: Admission): Promise<void> {
    this.showAdmission(admission);
    const refusal = await this.progress.during(login, this.kickOthers());
    this.progress.admit(login, TimeUtil.systemTime());
    if (refusal) throw new Refusal(refusal);
  }

  /** Shows the controls for a player who has logged in. */
  private showAdmission({ logicWsConfig, agreementId }: Admission): void {
    this.switchGroupBtn.node.active = true;
    if (logicWsConfig) configServerData.setServerWsConfig(SERVER_TYPE.LOGIC_SERVER, logicWsConfig);
    this.updateCurrentGroup();
    this.askAgreement(agreementId);
    void assets.preload(NEXT_PREFABS.map(prefabPathOf), null, () => {});
  }

  /**
   * Ends other logins of the account. If one of them has thrown the player out, it stays until he enters the game.
   * Returns why the hall refuses that, or null.
   */
  private async kickOthers(): Promise<string | null> {
    return accountServerData.getAccountId() === this.progress.lostAccountId ? null : kickAccount();
  }

  /** Removes the tick if the agreements have changed since the player agreed to them. */
  private askAgreement(agreementId?: string): void {
    if (!agreementId || agreementId === NOT_AGREED) return;
    this.agreementId = agreementId;
    if (local.getGlobalData('agreement_id') !== agreementId) this.selectAgreementNode.active = false;
  }

  // ---------------------------------------------------------------- entering the game

  onClickEnterGame(): Promise<void> {
    return this.attempt(() => this.enterGame());
  }

  private async logInAtHost(): Promise<void> {
    this.isAtHost = true;
    await host.login(this);
    this.isAtHost = false;
  }

  private async enterGame(): Promise<void> {
    const { progress } = this;
    const { state } = progress;
    if (state.at === 'loggingIn') await state.ended;
    else if (state.at === 'outside' || state.at === 'turnedAway') await this.logInAtHost();
    const entry = progress.enter();
    // He may have been asked for his password instead, or told why he can't come in. Or he has tapped before.
    if (!entry) return;
    http.dropLogins();
    const news = await progress.during(entry, newsFromHall(entry.since));
    if (news) this.showAdmission(news);
    const group = checkGroup(accountServerData.getCurrentGroup());
    playTap();
    const address = configServerData.getServerWsConfig(SERVER_TYPE.LOGIC_SERVER);
    if (!address) throw new Refusal('获取逻辑服务器配置出错');
    if (!this.selectAgreementNode.active) throw new Refusal('请先同意用户协议');
    const deviceId = host.getDeviceID();
    if (!platform.isDesktop && platform.userAgent.includes('qq/')) {
      throw new Refusal('目前游戏暂不支持qq直接打开,请使用系统自带浏览器或下载在线玩');
    }
    const refusal = await progress.during(entry, kickAccount());
    if (refusal) throw new Refusal(refusal);
    this.startGameBtn.interactable = false;
    await progress.during(entry, connectLogic(address));
    this.showConnecting(true);
    const waiting = progress.awaitRole(entry);
    // If the role's data has arrived, the player can go on although the reply to the last step was lost.
    await progress.during(waiting, enterGroup(accountServerData.getAccountToken(), group, deviceId));
    timers.after(ROLE_COMES_WITHIN_MS, () => progress.state === waiting && this.isValid && this.refuse(ROLE_LOST));
  }

  /**
   * Logs in again when a login has ended, and goes on from there. If the game's server refuses that one too, it doesn't
   * know what the hall remembers: the player has to log in by himself.
   */
  private async renewLogin({ message }: LoginEnded): Promise<void> {
    if (!this.progress.turnAway()) return this.refuse(message, host.hasAccounts ? FormPath.LOGIN_FORM : null);
    this.errorCallBack();
    await this.onClickEnterGame();
  }

  /** The role's data has arrived, so the player goes on to the town. */
  async notifyLoadRoleComplete(): Promise<void> {
    const isLate = this.progress.state.at === 'admitted';
    if (!this.progress.arrive()) return;
    // The player has been told already that the data would not come. This closes that message.
    if (isLate) baseTips.closeView();
    const isOver = logicClient.watchSession();
    await loadForTown(logicClient);
    if (isOver()) return;
    void formMgr.showLoadingScene('正在加载主场景');
    const isConnected = await persistently(() => roomClient.connServer(), Boolean, isOver);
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
    if (kind === LOGIC_MESSAGE.CONNECTED && this.progress.state.at === 'awaitingRole') this.refuse(ROLE_LOST);
  }

  // ---------------------------------------------------------------- other controls

  onClickSwitchAccount(): void {
    this.changeMind();
    host.switchAccount(this);
  }

  onClickSwitchGroup(): void {
    this.changeMind();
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
