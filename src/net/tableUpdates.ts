/**
 * The operator may change the game's tables while the player is in the game. They are fetched again every few minutes,
 * since who reads an old price pays the new one, on each day, and after a lost connection, since servers restart with new
 * tables.
 */
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { analysesConfig } from '../config/analysesConfig';
import { mayHoldPrices } from '../config/editableFiles';
import { EventListener } from '../core/EventListener';
import { formMgr } from '../core/formMgr';
import { news } from '../core/news';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { FORM_EVENT } from '../define/client';
import { netEnvironment } from './environment';
import { http } from './HttpUtil';
import type { RpcSocketClient } from './rpc/socketClient';

/** A line that breaks again and again asks only once in this time. */
const REST_MS = 60_000;
/** Short, since who closes a screen may open the next one at once, and read an old price there. */
const LOOK_AGAIN_MS = 200;
const FETCH_EVERY_MS = 5 * 60_000;
/** Who opens a screen may pay on it: when an operator takes a row out of a shop, others may get its number. */
const LOOK_EVERY_MS = 30_000;
/** So long a payment waits for what the hall says of prices. */
const LOOK_TAKES_MS = 1500;

export const OUTDATED = '游戏内容刚刚更新，请关闭所有窗口后重新打开';

let askedAt = Number.NEGATIVE_INFINITY;
/** When the client has last looked for changes, without loading them. */
let lookedAt = Number.NEGATIVE_INFINITY;
/** The latest look: who pays while it is under way waits for it too. */
let look = Promise.resolve();
let isWaiting = false;
/** From the news of changed tables until they were fetched while no screen was open. */
let hasOldPrices = false;
let changedAt = Number.NEGATIVE_INFINITY;
let stopFetching = () => {};

/**
 * All players of a battle must compute with the same tables, and who looks at a shop must not buy what has come to another
 * place in it meanwhile. So new tables wait for the end of both.
 */
const isBusy = () => battleServerData.battleCurrentMapId !== 0 || formMgr.hasOpenScreen;

/** Fetches the tables as soon as no battle runs and no screen is open. */
function updateLater(): void {
  if (isWaiting) return;
  isWaiting = true;
  const tryNow = () => {
    if (isBusy()) return void clock.after(LOOK_AGAIN_MS, tryNow);
    isWaiting = false;
    void updateTables();
  };
  const { clock } = netEnvironment();
  clock.after(LOOK_AGAIN_MS, tryNow);
}

const isReading = () => battleServerData.battleCurrentMapId === 0 && formMgr.hasOpenScreen;
const tell = () => EventListener.emit(FORM_EVENT.SCREENS_OUTDATED, OUTDATED);

/**
 * Without an answer, the next payment asks again: where all servers restart with new prices, the hall may be the last to be
 * back.
 */
function askSoon(): void {
  askedAt = Number.NEGATIVE_INFINITY;
  lookedAt = Number.NEGATIVE_INFINITY;
}

/**
 * Who looks at a screen all the while would read an old price there, and pay the new one. New tables are loaded at once,
 * but wait until they may change: who closes the screen to read them then needn't wait for a slow line. Only they show
 * whether the hall has just given new ids to the same prices.
 */
async function warnOfChanges(): Promise<void> {
  if (!isReading()) return;
  lookedAt = netEnvironment().clock.now();
  const heard = await http.hearPrices();
  if (heard === undefined) askSoon();
  if (!heard) return;
  hasOldPrices = true;
  if (heard.areNew) changedAt = netEnvironment().clock.now();
  updateLater();
  await http.loadTables(heard.fileIDs, () => !isBusy());
  if (arePricesOld()) tell();
}

/**
 * Whether new prices have come or are still to come. A hall that doesn't deliver them keeps nobody from paying for long. And
 * before a battle, tables are fetched elsewhere too.
 */
function arePricesBehind(): boolean {
  const { waitingFiles, distJsonFileUniqueIDs, areIDsVague } = analysesConfig;
  const mayStillCome = !areIDsVague && netEnvironment().clock.now() - changedAt < REST_MS;
  const names = mayStillCome ? analysesConfig.compareFileMd5(distJsonFileUniqueIDs) : Object.keys(waitingFiles);
  return names.some(mayHoldPrices);
}

/** Whether the player reads prices that the operator is known to have changed. */
export const arePricesOld = (): boolean => hasOldPrices && isReading() && arePricesBehind();

/**
 * Asked before each payment: whether the player has read an old price. He is told so. The screen may have been open for
 * long, so the hall is asked first whether the operator has changed his prices since. A slow one holds up nobody.
 * @param isRealMoney no server gives it back, so the hall is asked each time
 */
export async function isPriceOld(isRealMoney = false): Promise<boolean> {
  const patience = new Promise<void>((resolve) => netEnvironment().clock.after(LOOK_TAKES_MS, resolve));
  await Promise.race([lookAtPrices(isRealMoney ? 0 : LOOK_EVERY_MS), patience]);
  return arePricesOld();
}

/** Called when the player opens a screen, and when he is asked something. */
export async function lookAtPrices(every = LOOK_EVERY_MS): Promise<void> {
  // What got lost at the login is asked for at once.
  const since = http.areTablesBehind ? lookedAt : Math.max(askedAt, lookedAt);
  const isDue = netEnvironment().clock.now() - since >= every;
  if (arePricesOld()) return void tell();
  if (baseData.isUpdateConfig && isDue) look = warnOfChanges().catch(console.error);
  await look;
}

/** The hall lists no stage's mice among the files. Who plays a stage again asks for them as if only the client had told them. */
function doubtMice(): void {
  const { distMapEnemyInfos, packagedMaps } = analysesChapterConfig;
  for (const mapId of Object.keys(distMapEnemyInfos)) packagedMaps.add(Number(mapId));
  // Some halls don't list new models either. A battle that has begun meanwhile needs those that it has asked for.
  if (!isBusy()) analysesCardConfig.keepCommonModelDatas();
}

export async function updateTables(): Promise<void> {
  if (!baseData.isUpdateConfig) return;
  if (isBusy()) {
    updateLater();
    if (isReading()) askedAt = netEnvironment().clock.now();
    return warnOfChanges();
  }
  if (isWaiting) return;
  askedAt = netEnvironment().clock.now();
  analysesConfig.takeWaitingFiles();
  await http.ApiGetGameConfigUniqueIdList(() => !isBusy());
  if (http.areTablesBehind) askSoon();
  else doubtMice();
  news.note('hall/config');
  hasOldPrices = isBusy() && (hasOldPrices || Object.keys(analysesConfig.waitingFiles).some(mayHoldPrices));
  // The tables that came while a battle or a screen opened are asked for once more.
  if (isBusy()) void updateTables();
}

/** An errand that never fails: without an answer, the tables stay as they are. */
export async function refreshTables(): Promise<true> {
  if (netEnvironment().clock.now() - askedAt >= REST_MS) await updateTables();
  return true;
}

/** What got lost is fetched sooner: until then, the client goes by the tables with which it was built. */
function fetchRegularly(connection: RpcSocketClient): void {
  const { clock } = netEnvironment();
  stopFetching();
  stopFetching = clock.after(REST_MS, () => {
    const isDue = http.areTablesBehind || clock.now() - askedAt >= FETCH_EVERY_MS;
    if (isDue && connection.status === 'OPENED') void refreshTables();
    fetchRegularly(connection);
  });
}

export function keepTablesNew(connection: RpcSocketClient): void {
  // The login fetches them itself.
  askedAt = netEnvironment().clock.now();
  lookedAt = Number.NEGATIVE_INFINITY;
  hasOldPrices = false;
  look = Promise.resolve();
  formMgr.onScreen = () => void lookAtPrices();
  fetchRegularly(connection);
}
