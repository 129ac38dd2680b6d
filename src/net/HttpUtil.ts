import { analysesConfig } from '../config/analysesConfig';
import type { CardInfo, CardStar, ModelInfo } from '../config/records/card';
import type { ChapterInfo, MapEnemyInfo, MapInfo } from '../config/records/chapter';
import type { TownSceneAsset } from '../config/records/scene';
import { CommonUtil } from '../core/commonUtil';
import { correctedTime } from '../core/deviceClock';
import { local } from '../core/local';
import { MathUtil } from '../core/mathUtil';
import { TimeUtil } from '../core/timeUtil';
import { accountServerData } from '../data/accountServerData';
import { baseData } from '../data/baseData';
import { tagFor } from '../data/billTags';
import { roleServerData } from '../data/roleServerData';
import { GAME_CODE } from '../define';
import { platform } from '../engine';
import { HTTP_URL, ORDER_SIGN, PORTAL_GAME_ID, SIGNING_KEY } from '../env';
import { type ApiRoute, type Req, serviceProto } from '../protocols';
import { wholeReply } from '../protocols/calls';
import type { AccountData, CardData, ModelData, PayData, PropData, RoleGroupData } from '../protocols/records';
import type { Reply } from './derivedCalls';
import { netEnvironment } from './environment';
import { keepLogin, takeToken } from './loginTokens';
import { RpcHttpClient } from './rpc/httpClient';
import { succeeded, understood } from './success';

const HALL_TIMEOUT_MS = 15_000;
const PLATFORM_ID = 1;
/** Ingots, the game's paid currency, for each yuan. */
const GAME_MONEY_RATE = 10;

/**
 * The account that the login forms fill in again. The password is forgotten with the page, not stored on the device.
 */
export interface RememberedAccount {
  accountName: string;
  password: string;
}

interface Admission {
  arrRoleGroupDataList?: RoleGroupData[];
  accountData?: AccountData;
}

/** The client of the hall server, over HTTP: accounts, configuration files, the editors' data and payments. */
export class HttpUtil {
  private address = '';
  private client: RpcHttpClient | null = null;
  /** How many logins have begun. An entry into the game counts as one. */
  private logins = 0;
  /** The number of the latest one that has succeeded. */
  private latestLogin = 0;

  constructor() {
    this.init(HTTP_URL);
  }

  init(address: string): void {
    this.address = address;
    this.client = null;
  }

  /** Created at the first call, because the platform is not known earlier. */
  get httpClient(): RpcHttpClient {
    if (!this.client) {
      const { clock, createHttp } = netEnvironment();
      const options = { proto: serviceProto, server: this.address, clock, timeout: HALL_TIMEOUT_MS };
      this.client = new RpcHttpClient(options, createHttp());
    }
    return this.client;
  }

  // ---------------------------------------------------------------- accounts

  /** Makes a call that may change who the player is. Of a success that comes too late, only the code is left. */
  private async logIn<R extends ApiRoute>(route: R, request: Req<R>): Reply<R> {
    const login = ++this.logins;
    const result = await this.call(route, request);
    if (!succeeded(result)) return result;
    if (login < this.latestLogin)
      return { isSucc: true, isDropped: true, res: wholeReply(route, { code: GAME_CODE.SUCCESS }) };
    this.latestLogin = login;
    return result;
  }

  /** Call this when the player enters the game: he has not waited for the logins that are still under way. */
  dropLogins(): void {
    this.latestLogin = ++this.logins;
  }

  /** Logs in with the account of a platform's SDK. */
  async ApiAuthInfo(accountId: string): Reply<'hall/auth/AuthInfo'> {
    const channel = accountServerData.getChannel();
    const request = { accountId, groupId: 0, platformId: PLATFORM_ID, channel };
    const result = await this.logIn('hall/auth/AuthInfo', request);
    if (succeeded(result) && result.res.token) {
      accountServerData.setAccountId(accountId);
      admit(result.res);
      rememberHostLogin(result.res.token);
    }
    return result;
  }

  /** Logs in with the token of an earlier login. The hall may name another one for the game's servers. */
  async ApiAccountAuth(token: string): Reply<'hall/auth/AccountAuth'> {
    const result = await this.logIn('hall/auth/AccountAuth', { token });
    if (succeeded(result) && !result.isDropped) {
      keepLogin(token, result.res.token || token);
      // The hall may know the player by another id than his host, which goes on using its own.
      const isOfHost = accountServerData.hostLogin === token;
      admit(isOfHost ? { ...result.res, accountData: undefined } : result.res);
      rememberDevice();
    }
    return result;
  }

  /** Logs in with the parameters that the web portal has put into the page's address. */
  async ApiWebAccountLoginAuth(webAccountLoginData: Record<string, string>): Reply<'hall/auth/WebAccountLoginAuth'> {
    const { device, userId = '' } = webAccountLoginData;
    if (device) accountServerData.setChannel(device);
    const result = await this.logIn('hall/auth/WebAccountLoginAuth', { webAccountLoginData });
    if (succeeded(result) && result.res.token) {
      // The hall's own id counts. The portal's, set before it, would look like a change of account.
      if (!result.res.accountData) accountServerData.setAccountId(userId);
      admit(result.res);
      rememberHostLogin(result.res.token);
    }
    return result;
  }

  async ApiAccountLogin(accountName: string, password: string, loginType: number): Reply<'hall/auth/AccountLogin'> {
    const result = await this.logIn('hall/auth/AccountLogin', { accountName, password, loginType });
    if (succeeded(result) && result.res.token) {
      const { token, accountData, timestamps } = result.res;
      rememberAccount({ accountName, password });
      rememberToken(token);
      if (accountData) accountServerData.setAccountData(accountData);
      baseData.timestamps = timestamps ?? 0;
      rememberDevice();
    }
    return result;
  }

  async ApiUinLoginAuth(uin: number, password: number): Reply<'hall/auth/UinLoginAuth'> {
    const result = await this.logIn('hall/auth/UinLoginAuth', { uin, password });
    if (succeeded(result) && result.res.token) {
      rememberToken(result.res.token);
      rememberDevice();
    }
    return result;
  }

  async ApiAccountRegister(
    accountName: string,
    registerType: number,
    password: string,
    verifyCode = 0,
  ): Reply<'hall/auth/AccountRegister'> {
    const platformId = accountServerData.getPlatformID();
    const request = { accountName, registerType, password, verifyCode, platformId };
    const result = await this.logIn('hall/auth/AccountRegister', request);
    const { token, accountData } = result.isSucc ? result.res : {};
    // See ACCOUNT_REGISTER_TYPE: only with 0 do players choose a password.
    if (accountData) {
      rememberAccount({ accountName, password: registerType === 0 ? password : accountName });
      if (token) takeToken(token);
      accountServerData.setAccountData(accountData);
    }
    return result;
  }

  /** With `resetPasswordType` 0 the old password is needed, otherwise the code from a text message. */
  async ApiAccountResetPassword(
    accountName: string,
    resetPasswordType: number,
    oldPassword: string,
    newPassword: string,
    verifyCode: number,
  ): Reply<'hall/auth/AccountResetPassword'> {
    const request = { accountName, resetPasswordType, oldPassword, newPassword, verifyCode };
    const result = await this.logIn('hall/auth/AccountResetPassword', request);
    const { token, accountData } = result.isSucc ? result.res : {};
    const own = [accountServerData.getAccountData(), local.getGlobalData<RememberedAccount>('account')];
    if (token && accountData) {
      // The login form would fill in the password that no longer works.
      if (own.some((account) => account?.accountName === accountName))
        rememberAccount({ accountName, password: newPassword });
      takeToken(token);
      accountServerData.setAccountData(accountData);
    }
    return result;
  }

  /** `verifyCodeType` is 1 for a registration and 2 for a new password. */
  ApiSendSmsVerifyCode(phoneNumber: string, verifyCodeType: number): Reply<'hall/auth/SendSmsVerifyCode'> {
    return this.call('hall/auth/SendSmsVerifyCode', { phoneNumber, verifyCodeType });
  }

  /** Exchanges the code of a login at a mini-game host for the account. */
  async ApiCode2Session(appId: string, loginCode: string, anonymousCode = ''): Reply<'hall/auth/Code2Session'> {
    const request = { appId, loginCode, platform: platform.name, anonymousCode };
    const result = await this.call('hall/auth/Code2Session', request);
    const session = result.isSucc ? result.res.wxSessionInfo : null;
    if (session?.errcode === 0) accountServerData.setWxSessionInfo(session);
    return result;
  }

  /** Ends the account's other logins. */
  ApiKickAccount(accountId: string): Reply<'hall/auth/KickAccount'> {
    return this.call('hall/auth/KickAccount', { ...signed(0, accountId), account: accountId });
  }

  // ---------------------------------------------------------------- configuration

  /** Loads the game's tables that have changed on the hall server. Returns their names, or null if the hall doesn't answer. */
  async ApiGetGameConfigUniqueIdList(): Promise<string[] | null> {
    const list = await this.call('hall/config/GetGameConfigUniqueIdList', {});
    if (!succeeded(list)) return null;
    return analysesConfig.refreshFiles(list.res.distJsonFileUniqueIDs ?? {}, async (fileName) => {
      const file = await this.ApiLoadGameConfigByJsonFile(fileName);
      return succeeded(file) ? { jsonFile: file.res.jsonFile ?? fileName, jsonData: file.res.jsonData ?? '' } : null;
    });
  }

  ApiLoadGameConfigByJsonFile(jsonFile: string): Reply<'hall/config/LoadGameConfigByJsonFile'> {
    return this.call('hall/config/LoadGameConfigByJsonFile', { jsonFile });
  }

  /** Spare: `askForTable` also tells a hall without such a file from a failure. */
  async loadJsonDataByFileName(name: string): Promise<unknown> {
    return (await this.askForTable(name)) ?? null;
  }

  /**
   * Loads the hall server's version of a table that is to be changed; `name` is a part of its file name. Null on failure,
   * undefined at a hall that keeps no such file yet: there, the client's own table counts.
   */
  async askForTable(name: string): Promise<unknown> {
    const fileName = analysesConfig.getFullJsonFileByName(name);
    const file = fileName ? await this.ApiLoadGameConfigByJsonFile(fileName) : null;
    if (!file?.isSucc) return null;
    const { code, jsonData } = file.res;
    if (!jsonData) return code === GAME_CODE.SUCCESS || code === GAME_CODE.CONFIG_NOT_EXIST ? undefined : null;
    try {
      return JSON.parse(jsonData);
    } catch (error) {
      console.error(fileName, error);
      return null;
    }
  }

  async ApiSaveGameConfigByJsonFile(name: string, jsonData: string): Promise<GAME_CODE> {
    const jsonFile = analysesConfig.getFullJsonFileByName(name);
    if (!jsonFile) return GAME_CODE.CONFIG_NOT_EXIST;
    const result = await this.call('hall/config/SaveGameConfigByJsonFile', { jsonFile, jsonData });
    return result.isSucc ? result.res.code : GAME_CODE.CONFIG_NOT_EXIST;
  }

  // ---------------------------------------------------------------- maps, models and their editors

  async ApiGetMapInfoById(mapId: number): Promise<MapInfo | null> {
    const result = await this.askMapInfo(mapId);
    return (result.isSucc && result.res.mapInfo) || null;
  }

  /** Returns the whole reply, for callers that must distinguish a failed call from a map that does not exist. */
  askMapInfo(mapId: number): Reply<'hall/map/GetMapInfoById'> {
    return this.call('hall/map/GetMapInfoById', { mapId });
  }

  ApiGetMapEnemyInfo(mapId: number): Reply<'hall/map/GetMapEnemyInfo'> {
    return this.call('hall/map/GetMapEnemyInfo', { mapId });
  }

  async ApiGetModelData(modelID: string, modelType: number): Promise<ModelData | null> {
    const result = await this.askModelData(modelID, modelType);
    return result.isSucc ? result.res.modelData : null;
  }

  /** Returns the whole reply, for callers that must distinguish a failed call from a model without data. */
  askModelData(modelID: string, modelType: number): Reply<'hall/admin/info/model/GetModelData'> {
    return this.call('hall/admin/info/model/GetModelData', { modelID, modelType });
  }

  ApiSaveChapterInfo(chapterInfo: ChapterInfo): Reply<'hall/map/SaveChapterInfo'> {
    return this.call('hall/map/SaveChapterInfo', { chapterInfo });
  }

  ApiSaveMapInfo(mapInfo: MapInfo): Reply<'hall/map/SaveMapInfo'> {
    return this.call('hall/map/SaveMapInfo', { mapInfo });
  }

  ApiSaveMapEnemyInfo(mapEnemyInfo: MapEnemyInfo): Reply<'hall/map/SaveMapEnemyInfo'> {
    return this.call('hall/map/SaveMapEnemyInfo', { mapEnemyInfo });
  }

  ApiSaveModelInfo(modelInfo: ModelInfo): Reply<'hall/admin/info/model/SaveModelInfo'> {
    return this.call('hall/admin/info/model/SaveModelInfo', { modelInfo });
  }

  ApiSaveModelData(modelData: ModelData): Reply<'hall/admin/info/model/SaveModelData'> {
    return this.call('hall/admin/info/model/SaveModelData', { modelData });
  }

  ApiSaveCardInfo(cardInfo: CardInfo): Reply<'hall/admin/info/model/SaveCardInfo'> {
    return this.call('hall/admin/info/model/SaveCardInfo', { cardInfo });
  }

  ApiSaveCardStar(cardStar: CardStar): Reply<'hall/admin/info/model/SaveCardStar'> {
    return this.call('hall/admin/info/model/SaveCardStar', { cardStar });
  }

  /** Spare. */
  ApiGetSceneMapAssets(sceneMapId: number): Reply<'hall/map/GetSceneMapAssets'> {
    return this.call('hall/map/GetSceneMapAssets', { sceneMapId });
  }

  ApiSaveSceneMapAssets(sceneMapAsset: TownSceneAsset): Reply<'hall/map/SaveSceneMapAssets'> {
    return this.call('hall/map/SaveSceneMapAssets', { sceneMapAsset });
  }

  ApiGetNotice(): Reply<'hall/admin/notice/GetNotice'> {
    return this.call('hall/admin/notice/GetNotice', { platformId: PLATFORM_ID });
  }

  // ---------------------------------------------------------------- administration
  // The `ApiVerify…` calls verify nothing: they give the player what they name, for tests.

  ApiVerifyCardDataList(arrCardDataList: CardData[]): Reply<'hall/admin/welfare/VerifyCardDataList'> {
    const request = { ...signedByPlayer(), arrCardDataList, arrUniqueIdList: [] };
    return this.call('hall/admin/welfare/VerifyCardDataList', request);
  }

  ApiVerifyPropDataList(arrPropDataList: PropData[]): Reply<'hall/admin/welfare/VerifyPropDataList'> {
    return this.call('hall/admin/welfare/VerifyPropDataList', { ...signedByPlayer(), arrPropDataList });
  }

  /** `amounts` are by ROLE_BASE_ID. */
  ApiVerifyCurrency(amounts: Record<number, number>): Reply<'hall/admin/welfare/VerifyRoleBaseValue'> {
    const uin = roleServerData.getCurrentUin();
    const arrDeltaRoleBaseDataList = Object.entries(amounts).map(([id, value]) => ({
      uin,
      baseId: Number(id),
      type: 0,
      value,
    }));
    return this.call('hall/admin/welfare/VerifyRoleBaseValue', { ...signedByPlayer(), arrDeltaRoleBaseDataList });
  }

  // ---------------------------------------------------------------- payments

  /** Pays `money` yuan, on hosts that have no payment system of their own. */
  requestRecharge(money: number, rechargeType: number, activityId = 0, awardIndex = 0): Reply<'hall/admin/pay/Pay'> {
    const time = correctedTime();
    return this.ApiPay({
      payType: '1',
      orderId: MathUtil.generateUniqueID(),
      uid: accountServerData.getAccountId(),
      gameMoney: GAME_MONEY_RATE * money,
      money,
      // The bill will carry this tag, by which the client recognises it.
      mark: tagFor({ yuan: money, rechargeType, activityId, awardIndex }),
      time,
      sign: ORDER_SIGN,
      serverId: '',
    });
  }

  ApiPay(payData: PayData): Reply<'hall/admin/pay/Pay'> {
    return this.call('hall/admin/pay/Pay', { payData });
  }

  ApiWxPayMoney(openid: string, session_key: string, roleUin: number, mark: string): Reply<'hall/recharge/WxPayMoney'> {
    return this.call('hall/recharge/WxPayMoney', { openid, session_key, roleUin, mark });
  }

  ApiIosPayMoney(
    openid: string,
    orderId: string,
    productIdentifier: string,
    transactionIdentifier: string,
    receipt: string,
    mark: string,
    payType: string,
  ): Reply<'hall/recharge/IosPayMoney'> {
    const request = { openid, orderId, productIdentifier, transactionIdentifier, receipt, mark, payType };
    return this.call('hall/recharge/IosPayMoney', request);
  }

  ApiOpenGameGift(roleId: number, giftId: string): Reply<'hall/web/OpenGameGift'> {
    const time = correctedTime();
    return this.call('hall/web/OpenGameGift', {
      gameId: PORTAL_GAME_ID,
      userId: PORTAL_GAME_ID,
      userName: 'userName',
      roleId,
      giftId,
      server: 0,
      time,
      sign: String(time),
    });
  }

  private async call<R extends ApiRoute>(route: R, request: Req<R>): Reply<R> {
    return understood(route, await this.httpClient.call(route, request));
  }
}

function admit({ arrRoleGroupDataList = [], accountData }: Admission): void {
  // First, since another account forgets the chosen group.
  if (accountData) accountServerData.setAccountData(accountData);
  const chosen = accountServerData.getGroupId();
  accountServerData.setGroupOpenList(arrRoleGroupDataList);
  const isStillThere = chosen !== 0 && arrRoleGroupDataList.some(({ groupId }) => groupId === chosen);
  if (isStillThere) accountServerData.setGroupId(chosen);
}

function rememberToken(token: string): void {
  takeToken(token);
  local.setGlobalData('token', token);
}

function rememberHostLogin(token: string): void {
  rememberToken(token);
  accountServerData.hostLogin = token;
}

const rememberAccount = (account: RememberedAccount) => local.setGlobalData('account', account);

/** Gives the device an id at its first login. */
function rememberDevice(): void {
  if (!local.getGlobalData('deviceId')) local.setGlobalData('deviceId', String(TimeUtil.getTimestamp()));
}

/** The fields that the hall server requires for signed calls. It may refuse a time that is not its own. */
function signed(uin: number, accountId: string) {
  const validateData = { platformId: PLATFORM_ID, uin, time: correctedTime(), accountId };
  return { validateData, sign: CommonUtil.generateSignature(validateData, SIGNING_KEY) };
}

const signedByPlayer = () => signed(roleServerData.getCurrentUin(), accountServerData.getAccountId());

export const http = new HttpUtil();
