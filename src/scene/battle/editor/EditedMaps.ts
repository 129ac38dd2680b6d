import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { canBeLaidOut } from '../../../form/editor/frame/mapFields';
import { askForEnemyInfo } from '../../../form/editor/map/record';
import { http } from '../../../net/HttpUtil';
import { refusalAsReply } from '../../../net/success';
import { EntryFailure } from '../scenes/loadBattleMap';

export const NO_MAP_RECORD = '加载配置出错';

/** Fetches both records of a map for the editor: its data, and its cells and waves. */
export class EditedMaps {
  private readonly fetched = new Set<number>();

  /** When this resolves, both records are cached. Rejects with an `EntryFailure`. */
  async fetch(mapId: number): Promise<MapInfo> {
    // The first time, the hall is asked even if a record is cached: another screen may have cached an older one, which
    // the author would then see and test.
    const enemies = this.fetched.has(mapId) ? null : await askForEnemyInfo(mapId);
    if (typeof enemies === 'string') throw new EntryFailure(enemies);
    this.fetched.add(mapId);
    const map = analysesChapterConfig.getMapInfoById(mapId) ?? (await askForMap(mapId));
    if (!map || !canBeLaidOut(map)) throw new EntryFailure(NO_MAP_RECORD);
    analysesChapterConfig.updateMapInfo(map);
    return map;
  }
}

/** Fails if the answer is lost: that does not mean that the map doesn't exist. */
async function askForMap(mapId: number): Promise<MapInfo | null | undefined> {
  const reply = refusalAsReply(await http.askMapInfo(mapId));
  if (!reply.isSucc) throw new EntryFailure(reply.err.message);
  return reply.res.mapInfo;
}
