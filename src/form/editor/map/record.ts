/**
 * Loads and saves the record of a map's enemies and cells. Each save sends the whole record, so saves must arrive in
 * the right order, and first take over what a colleague has saved meanwhile.
 */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { completed } from '../../../config/columns';
import { MapEnemyInfo, type MapGridInfo } from '../../../config/records/chapter';
import { EventListener } from '../../../core/EventListener';
import { Hearsay, isAlike } from '../../../core/hearsay';
import { askBeforeLeavingPage } from '../../../core/leavingPage';
import { GAME_CODE } from '../../../define';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../../define/client';
import { refusalText } from '../../../dialog/request';
import { http } from '../../../net/HttpUtil';
import { refusalAsReply, succeeded } from '../../../net/success';
import { tellFailure } from '../kit/saving';
import { joined, mayGiveUp } from '../kit/together';

/** The state of one map's record. */
interface Traffic {
  /** The hall server's record with all later changes. The cache may hold an older one, from the game's package. */
  record?: MapEnemyInfo;
  /** The hall server's record on which `record` is based. */
  basis?: MapEnemyInfo;
  hearsay: Hearsay;
  /** Whether the hall server has ever told a record. */
  isTold?: boolean;
  /** Whether the hall server most likely has no record if it refuses to tell one. */
  mayLack?: boolean;
  /** Whether the record has changes that couldn't be saved. */
  isUnsaved?: boolean;
  /** What was sent without an answer. The hall server may have it all the same. */
  unheard?: MapEnemyInfo;
  /** A colleague's record that the author didn't want to replace. Until he saves by himself, he isn't asked again. */
  declined?: MapEnemyInfo;
  /** The latest load or save. The next one waits for it, so that a late answer never replaces newer changes. */
  lastCall?: Promise<unknown>;
  /** A save that is waiting for its turn. It will also contain changes that are made until then. */
  waitingSave?: Promise<boolean>;
}

const traffics: Record<number, Traffic> = {};

// The next login may come hours later, or lead to another hall.
EventListener.on(
  SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE,
  () => {
    for (const traffic of Object.values(traffics)) traffic.hearsay = new Hearsay();
  },
  {},
);

/** The server's answers for a map that has no enemies and no cells yet. */
const NO_RECORD_YET: readonly number[] = [GAME_CODE.MAP_NOT_EXIST, GAME_CODE.CONFIG_NOT_EXIST];

function trafficOf(mapId: number): Traffic {
  traffics[mapId] ??= { hearsay: new Hearsay() };
  return traffics[mapId];
}

const emptyEnemyInfo = (mapId: number): MapEnemyInfo => ({
  mapId,
  arrShowEnemyIDList: [],
  arrMapGridInfoList: [],
  arrEnemyGroupList: [],
});

/** Call this for a map that was just added, for which the hall can't have a record. */
export function noteNewMap(mapId: number): void {
  trafficOf(mapId).mayLack = true;
}

export const isUnsaved = (mapId: number): boolean => trafficOf(mapId).isUnsaved === true;

const hasUnsavedWaves = () => Object.values(traffics).some((one) => one.isUnsaved || one.waitingSave !== undefined);

/** What players meet on a map of which the hall has no record: the one in the game's package, if it has any. */
const packagedEnemyInfo = async (mapId: number): Promise<MapEnemyInfo> =>
  structuredClone(await analysesConfig.loadPackagedMapEnemies(mapId).catch(() => null)) ?? emptyEnemyInfo(mapId);

/**
 * Fetches and caches a map's record; an empty one for a map that has none yet. A record with unsaved changes isn't
 * replaced. After a failure, the result is the text of the error.
 */
export function askForEnemyInfo(mapId: number): Promise<MapEnemyInfo | string> {
  return inTurn(mapId, async (traffic) => {
    if (traffic.record && traffic.isUnsaved) return keep(traffic.record);
    const answer = await http.ApiGetMapEnemyInfo(mapId);
    const reply = refusalAsReply(answer);
    if (!reply.isSucc) return reply.err.message;
    const { code, mapEnemyInfo } = reply.res;
    if (code !== GAME_CODE.SUCCESS && !NO_RECORD_YET.includes(code)) {
      // A hall that has never told a record, and refuses again, has none: otherwise nobody could ever make one.
      const hasNone = traffic.mayLack && !traffic.isTold;
      traffic.mayLack = true;
      if (!hasNone) return answer.isSucc ? refusalText(code) : answer.err.message;
    }
    // A file that was copied by hand may still have the id of another map, and would be saved over that map's record.
    const record = { ...(mapEnemyInfo ?? (await packagedEnemyInfo(mapId))), mapId };
    // Some halls go on telling the old record: what the author has saved since is newer.
    if (mapEnemyInfo && traffic.record && traffic.hearsay.isOld(record)) return keep(traffic.record);
    traffic.basis = structuredClone(record);
    traffic.hearsay.hear(record);
    traffic.isTold ||= Boolean(mapEnemyInfo);
    return keep(record);
  });
}

/** Fetches a map's record. After a failure, it tells the user and returns null. */
export async function fetchEnemyInfo(mapId: number): Promise<MapEnemyInfo | null> {
  const answer = await askForEnemyInfo(mapId);
  if (typeof answer !== 'string') return answer;
  tellFailure(answer);
  return null;
}

/** The record that is being edited. It is fetched only if no window has fetched it before. */
export const editedEnemyInfo = async (mapId: number): Promise<MapEnemyInfo | null> =>
  trafficOf(mapId).record ?? fetchEnemyInfo(mapId);

/**
 * Saves a record that was changed in place. Test battles need such changes, since they read the cached record.
 *
 * @param isWanted whether the author has asked for the save, which otherwise follows each change
 */
export function saveEnemies(record: MapEnemyInfo, isWanted = false): Promise<boolean> {
  const traffic = trafficOf(record.mapId);
  askBeforeLeavingPage(hasUnsavedWaves);
  traffic.waitingSave ??= inTurn(record.mapId, async () => {
    traffic.waitingSave = undefined;
    traffic.isUnsaved = true;
    return (await catchUp(keep(record), isWanted)) && send(record);
  });
  return traffic.waitingSave;
}

/** Changes the cells as they are after all earlier saves, also those of others. Null cancels the save. */
export type CellChange = (cells: readonly MapGridInfo[]) => MapGridInfo[] | null | Promise<MapGridInfo[] | null>;

/** Saves changed cells, and returns them. Returns null and leaves the record as it was when they couldn't be saved. */
export function saveCells(mapId: number, change: CellChange): Promise<MapGridInfo[] | null> {
  return inTurn(mapId, async ({ record }) => {
    const cells = record && (await catchUp(record)) && (await change(record.arrMapGridInfoList));
    if (!cells || !(await send({ ...record, arrMapGridInfoList: cells }))) return null;
    keep(record).arrMapGridInfoList = cells;
    return cells;
  });
}

function inTurn<T>(mapId: number, work: (traffic: Traffic) => Promise<T>): Promise<T> {
  const traffic = trafficOf(mapId);
  const call = Promise.allSettled([traffic.lastCall]).then(() => work(traffic));
  traffic.lastCall = call;
  return call;
}

function keep(record: MapEnemyInfo): MapEnemyInfo {
  trafficOf(record.mapId).record = record;
  analysesChapterConfig.setMapEnemyInfo(record.mapId, record);
  return record;
}

/**
 * Puts into the record what a colleague has saved meanwhile. Returns false if he has changed the same waves, and the
 * author wants neither to replace them nor to take them over.
 */
async function catchUp(record: MapEnemyInfo, isWanted = true): Promise<boolean> {
  const traffic = trafficOf(record.mapId);
  const reply = await http.ApiGetMapEnemyInfo(record.mapId);
  if (!reply.isSucc || !reply.res.mapEnemyInfo) return true;
  const told = { ...reply.res.mapEnemyInfo, mapId: record.mapId };
  // Some halls leave out empty lists.
  const theirs = completed(MapEnemyInfo, told, `the mice of map ${record.mapId}`);
  if (!theirs || traffic.hearsay.isOld(theirs)) return true;
  if (!isWanted && isAlike(theirs, traffic.declined)) return false;
  const mine = { ...record };
  const joint = await joined(mine, traffic.basis ?? theirs, theirs, traffic.unheard);
  const whole = joint ?? (isWanted && (await mayGiveUp()) ? theirs : null);
  traffic.declined = whole ? undefined : theirs;
  if (!whole) return false;
  // Only what is new: the author may have gone on with his waves. Some halls note in the record when it was saved.
  for (const key of Object.keys(whole) as (keyof MapEnemyInfo)[])
    if (whole[key] !== mine[key]) Object.assign(record, { [key]: structuredClone(whole[key]) });
  traffic.basis = theirs;
  traffic.hearsay.hear(theirs);
  traffic.isTold = true;
  return true;
}

async function send(state: MapEnemyInfo): Promise<boolean> {
  const sent = structuredClone(state);
  const traffic = trafficOf(state.mapId);
  if (!succeeded(await http.ApiSaveMapEnemyInfo(sent))) {
    traffic.unheard = sent;
    tellFailure('保存失败');
    return false;
  }
  traffic.unheard = undefined;
  traffic.isUnsaved = false;
  traffic.basis = sent;
  traffic.hearsay.replace(sent);
  void hearBack(sent.mapId);
  return true;
}

/** Lets the hall tell what was saved: only then can a colleague's return to the earlier waves be told from hearsay. */
async function hearBack(mapId: number): Promise<void> {
  const reply = await http.ApiGetMapEnemyInfo(mapId);
  if (reply.isSucc && reply.res.mapEnemyInfo) trafficOf(mapId).hearsay.isOld({ ...reply.res.mapEnemyInfo, mapId });
}
