import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { canBeLaidOut } from '../../../form/editor/frame/mapFields';
import { askForEnemyInfo } from '../../../form/editor/map/record';
import { http } from '../../../net/HttpUtil';
import { heard } from '../../../net/success';
import { EntryFailure } from '../scenes/loadBattleMap';

export const NO_MAP_RECORD = '加载配置出错';

/** The two records of each map that a visit to the editor comes to. */
export class EditedMaps {
  private readonly fetched = new Set<number>();

  /** Both are cached when it resolves. Rejects with an `EntryFailure`. */
  async fetch(mapId: number): Promise<MapInfo> {
    // What other screens have cached may be the package's record, and would be saved over the hall's newer one.
    const enemies = this.fetched.has(mapId) ? null : await askForEnemyInfo(mapId);
    if (typeof enemies === 'string') throw new EntryFailure(enemies);
    this.fetched.add(mapId);
    const map = analysesChapterConfig.getMapInfoById(mapId) ?? (await askForMap(mapId));
    if (!map || !canBeLaidOut(map)) throw new EntryFailure(NO_MAP_RECORD);
    analysesChapterConfig.updateMapInfo(map);
    return map;
  }
}

/** A lost answer is no word that there is no such map. */
async function askForMap(mapId: number): Promise<MapInfo | null | undefined> {
  const reply = heard(await http.askMapInfo(mapId));
  if (!reply.isSucc) throw new EntryFailure(reply.err.message);
  return reply.res.mapInfo;
}
