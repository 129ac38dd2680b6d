/**
 * Loads and saves the record of a map's enemies and cells. Each save sends the whole record, so saves must arrive in
 * the right order, and each is based on the record that the hall has by then.
 */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { completed } from '../../../config/columns';
import { MapEnemyInfo, type MapGridInfo } from '../../../config/records/chapter';
import { askBeforeLeavingPage } from '../../../core/leavingPage';
import { GAME_CODE } from '../../../define';
import { refusalText } from '../../../dialog/request';
import { http } from '../../../net/HttpUtil';
import { refusalAsReply, succeeded } from '../../../net/success';
import { catchUp, inTurn, isUnsaved, settle, takeOver, tellFailure, track } from '../kit';
import { renumberAll } from './enemies';

/** The records that are being edited, by map. Windows change them in place, since test battles read the cached record. */
const edited = new Map<number, MapEnemyInfo>();

/** The latest load or save of each map. The next one waits for it. */
const calls = new Map<number, Promise<unknown>>();

/** The server's answers for a map that has no enemies and no cells yet. */
const NO_RECORD_YET: readonly number[] = [GAME_CODE.MAP_NOT_EXIST, GAME_CODE.CONFIG_NOT_EXIST];

const emptyEnemyInfo = (mapId: number): MapEnemyInfo => ({
  mapId,
  arrShowEnemyIDList: [],
  arrMapGridInfoList: [],
  arrEnemyGroupList: [],
});

/** What players meet on a map of which the hall has no record: the one in the game's package, if it has any. */
const packagedEnemyInfo = async (mapId: number): Promise<MapEnemyInfo> =>
  structuredClone(await analysesConfig.loadPackagedMapEnemies(mapId).catch(() => null)) ?? emptyEnemyInfo(mapId);

/** Fetches the hall's record. After a failure, the result is the text of the error. */
async function load(mapId: number): Promise<MapEnemyInfo | string> {
  const reply = refusalAsReply(await http.ApiGetMapEnemyInfo(mapId));
  if (!reply.isSucc) return reply.err.message;
  const { code, mapEnemyInfo } = reply.res;
  if (code !== GAME_CODE.SUCCESS && !NO_RECORD_YET.includes(code)) return refusalText(code);
  const told = mapEnemyInfo && completed(MapEnemyInfo, mapEnemyInfo, `the mice of map ${mapId}`);
  // A file that was copied by hand may still have the id of another map, and would be saved over that map's record.
  const record = { ...(told ?? (await packagedEnemyInfo(mapId))), mapId };
  renumberAll(record);
  return record;
}

/**
 * Fetches and caches a map's record; an empty one for a map that has none yet. A record with unsaved changes isn't
 * replaced. After a failure, the result is the text of the error.
 */
export function askForEnemyInfo(mapId: number): Promise<MapEnemyInfo | string> {
  return inTurn(calls, mapId, async () => {
    const known = edited.get(mapId);
    const record = known && isUnsaved(known) ? known : await load(mapId);
    if (typeof record === 'string') return record;
    if (record !== known) settle(record);
    edited.set(mapId, record);
    analysesChapterConfig.setMapEnemyInfo(mapId, record);
    return record;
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
  edited.get(mapId) ?? fetchEnemyInfo(mapId);

const hasUnsavedWaves = () => [...edited.values()].some(isUnsaved);

/** Saves a record that was changed in place. */
export function saveEnemies(record: MapEnemyInfo): Promise<boolean> {
  askBeforeLeavingPage(hasUnsavedWaves);
  return inTurn(calls, record.mapId, async () => {
    const stored = await load(record.mapId);
    if (typeof stored === 'string') return tellFailure(stored);
    catchUp(record, stored);
    return track(record, () => send(record));
  });
}

/** Changes the cells as they are after all earlier saves, also those of others. Null cancels the save. */
export type CellChange = (cells: readonly MapGridInfo[]) => MapGridInfo[] | null;

/** Saves changed cells, and returns them. Returns null and leaves the record as it was when they couldn't be saved. */
export function saveCells(mapId: number, change: CellChange): Promise<MapGridInfo[] | null> {
  return inTurn(calls, mapId, async () => {
    const stored = await load(mapId);
    if (typeof stored === 'string') return tellFailure(stored) || null;
    const cells = change(stored.arrMapGridInfoList);
    if (!cells || !(await send({ ...stored, arrMapGridInfoList: cells }))) return null;
    const record = edited.get(mapId);
    if (record) takeOver(record, { arrMapGridInfoList: cells });
    return cells;
  });
}

async function send(record: MapEnemyInfo): Promise<boolean> {
  return succeeded(await http.ApiSaveMapEnemyInfo(structuredClone(record))) || tellFailure('保存失败');
}
