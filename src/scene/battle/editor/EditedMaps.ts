import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { canBeLaidOut } from '../../../form/editor/frame/mapFields';
import { askForEnemyInfo } from '../../../form/editor/map/record';
import { http } from '../../../net/HttpUtil';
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
    const map = analysesChapterConfig.getMapInfoById(mapId) ?? (await http.ApiGetMapInfoById(mapId));
    if (!map || !canBeLaidOut(map)) throw new EntryFailure(NO_MAP_RECORD);
    analysesChapterConfig.updateMapInfo(map);
    return map;
  }
}
