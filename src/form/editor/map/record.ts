/** The way of a map's record between the hall and the cache. Every save sends all of it, so their order matters. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapEnemyInfo, MapGridInfo } from '../../../config/records/chapter';
import { askBeforeLeavingPage } from '../../../core/leavingPage';
import { GAME_CODE } from '../../../define';
import { http } from '../../../net/HttpUtil';
import { succeeded } from '../../../net/success';
import { refusalText } from '../../tips/request';
import { tellFailure } from '../kit/saving';

/** What is known of one map. */
interface Traffic {
  /** Came from the hall, and has every edit since. What other screens cache may be the package's older record. */
  record?: MapEnemyInfo;
  /** The record has changes that the hall did not take. */
  isUnsaved?: boolean;
  /** Loads and saves take turns, so that no answer replaces what was edited after its question. */
  lastCall?: Promise<unknown>;
  /** A save of changed waves that has not yet left, and will take later changes along. */
  waitingSave?: Promise<boolean>;
}

const traffics: Record<number, Traffic> = {};

/** How a hall says that a map has no waves and no cells yet. */
const NO_RECORD_YET: readonly number[] = [GAME_CODE.MAP_NOT_EXIST, GAME_CODE.CONFIG_NOT_EXIST];

function trafficOf(mapId: number): Traffic {
  traffics[mapId] ??= {};
  return traffics[mapId];
}

const emptyEnemyInfo = (mapId: number): MapEnemyInfo => ({
  mapId,
  arrShowEnemyIDList: [],
  arrMapGridInfoList: [],
  arrEnemyGroupList: [],
});

export const isUnsaved = (mapId: number): boolean => trafficOf(mapId).isUnsaved === true;

const hasUnsavedWaves = () => Object.values(traffics).some((one) => one.isUnsaved || one.waitingSave !== undefined);

/**
 * Asks the hall and caches the answer, which is an empty record for a map that has none. Work that is not saved stays
 * in its place. After a failure it gives the words for that.
 */
export function askForEnemyInfo(mapId: number): Promise<MapEnemyInfo | string> {
  return inTurn(mapId, async ({ record, isUnsaved }) => {
    if (record && isUnsaved) return keep(record);
    const reply = await http.ApiGetMapEnemyInfo(mapId);
    if (!reply.isSucc) return reply.err.message;
    const { code, mapEnemyInfo } = reply.res;
    if (code !== GAME_CODE.SUCCESS && !NO_RECORD_YET.includes(code)) return refusalText(code);
    // A file that was copied by hand may name the map that it came from, and would be saved over that one.
    return keep({ ...(mapEnemyInfo ?? emptyEnemyInfo(mapId)), mapId });
  });
}

/** Null after a failure, which is told. */
export async function fetchEnemyInfo(mapId: number): Promise<MapEnemyInfo | null> {
  const answer = await askForEnemyInfo(mapId);
  if (typeof answer !== 'string') return answer;
  tellFailure(answer);
  return null;
}

/** Asks the hall only when it has not yet answered for this map. */
export const editedEnemyInfo = async (mapId: number): Promise<MapEnemyInfo | null> =>
  trafficOf(mapId).record ?? fetchEnemyInfo(mapId);

/** For a record that was changed in place, as test battles want it. */
export function saveEnemies(record: MapEnemyInfo): Promise<boolean> {
  const traffic = trafficOf(record.mapId);
  askBeforeLeavingPage(hasUnsavedWaves);
  traffic.waitingSave ??= inTurn(record.mapId, () => {
    traffic.waitingSave = undefined;
    traffic.isUnsaved = true;
    return send(keep(record));
  });
  return traffic.waitingSave;
}

/** Gets the cells as they are when its turn has come, and may give up with null. */
export type CellChange = (cells: readonly MapGridInfo[]) => MapGridInfo[] | null;

/** The cells join the record only when the hall has them. Gives them then, and otherwise null. */
export function saveCells(mapId: number, change: CellChange): Promise<MapGridInfo[] | null> {
  return inTurn(mapId, async ({ record }) => {
    const cells = record && change(record.arrMapGridInfoList);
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

async function send(state: MapEnemyInfo): Promise<boolean> {
  const isSaved = succeeded(await http.ApiSaveMapEnemyInfo(state));
  if (isSaved) trafficOf(state.mapId).isUnsaved = false;
  else tellFailure('保存失败');
  return isSaved;
}
