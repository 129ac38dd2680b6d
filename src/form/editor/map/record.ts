/** The way of a map's record between the hall and the cache. Every save sends all of it, so their order matters. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapEnemyInfo, MapGridInfo } from '../../../config/records/chapter';
import { GAME_CODE } from '../../../define';
import { http } from '../../../net/HttpUtil';
import { refusalText } from '../../tips/request';
import { tellFailure } from '../kit/saving';

/** The last save of each record: the next one waits for it. */
const lastSaves = new WeakMap<MapEnemyInfo, Promise<boolean>>();
/** Saves of changed waves that have not yet left, and will take later changes along. */
const waitingSaves = new WeakMap<MapEnemyInfo, Promise<boolean>>();
const unsaved = new WeakSet<MapEnemyInfo>();

export const emptyEnemyInfo = (mapId: number): MapEnemyInfo => ({
  mapId,
  arrShowEnemyIDList: [],
  arrMapGridInfoList: [],
  arrEnemyGroupList: [],
});

/** Whether the cached record has changes that the hall did not take. */
export const isUnsaved = (record: MapEnemyInfo): boolean => unsaved.has(record);

/**
 * Asks the hall and caches the answer, which is an empty record for a map that has none. Work that is not saved stays
 * in its place. After a failure it gives the words for that.
 */
export async function askForEnemyInfo(mapId: number): Promise<MapEnemyInfo | string> {
  const cached = analysesChapterConfig.getMapEnemyInfoById(mapId);
  if (cached) {
    await lastSaves.get(cached);
    if (isUnsaved(cached)) return cached;
  }
  const reply = await http.ApiGetMapEnemyInfo(mapId);
  if (!reply.isSucc || ![GAME_CODE.SUCCESS, GAME_CODE.MAP_NOT_EXIST].includes(reply.res.code)) {
    return reply.isSucc ? refusalText(reply.res.code) : reply.err.message;
  }
  const record = reply.res.mapEnemyInfo ?? emptyEnemyInfo(mapId);
  analysesChapterConfig.setMapEnemyInfo(mapId, record);
  return record;
}

/** Null after a failure, which is told. */
export async function fetchEnemyInfo(mapId: number): Promise<MapEnemyInfo | null> {
  const answer = await askForEnemyInfo(mapId);
  if (typeof answer !== 'string') return answer;
  tellFailure(answer);
  return null;
}

/** For a record that was changed in place, as test battles want it. */
export function saveEnemies(record: MapEnemyInfo): Promise<boolean> {
  const save =
    waitingSaves.get(record) ??
    inTurn(record, async () => {
      waitingSaves.delete(record);
      unsaved.add(record);
      return send(record, record);
    });
  waitingSaves.set(record, save);
  return save;
}

/** Gets the cells as they are when its turn has come, and may give up with null. */
export type CellChange = (cells: readonly MapGridInfo[]) => MapGridInfo[] | null;

/** The cells join the record only when the hall has them. */
export function saveCells(record: MapEnemyInfo, change: CellChange): Promise<boolean> {
  return inTurn(record, async () => {
    const arrMapGridInfoList = change(record.arrMapGridInfoList);
    if (!arrMapGridInfoList || !(await send(record, { ...record, arrMapGridInfoList }))) return false;
    record.arrMapGridInfoList = arrMapGridInfoList;
    return true;
  });
}

function inTurn(record: MapEnemyInfo, work: () => Promise<boolean>): Promise<boolean> {
  const save = Promise.allSettled([lastSaves.get(record)]).then(work);
  lastSaves.set(record, save);
  return save;
}

async function send(record: MapEnemyInfo, state: MapEnemyInfo): Promise<boolean> {
  const { isSucc } = await http.ApiSaveMapEnemyInfo(state);
  if (isSucc) unsaved.delete(record);
  else tellFailure('保存失败');
  return isSucc;
}
