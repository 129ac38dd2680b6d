/** The demo content for battles without a client: straight from its sources, so nothing needs to be built. */
import { resources, tables } from '../../content/tables';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import type { MapEnemyInfo } from '../../src/config/records/chapter';
import type { ModelData } from '../../src/protocols/records';

export function loadDemoTables(): void {
  for (const [name, table] of Object.entries(tables)) analysesConfig.analysesJson(name, table);
  loadDemoBattles();
}

/** The waves of all maps and the behaviour of all models, which a client loads with each battle. */
export function loadDemoBattles(): void {
  for (const [path, resource] of Object.entries(resources)) {
    if (path.startsWith('config/game/battle/')) analysesCardConfig.setModelData(resource as ModelData);
    if (path.startsWith('config/game/map/')) {
      const info = resource as MapEnemyInfo;
      analysesChapterConfig.setMapEnemyInfo(info.mapId, info);
    }
  }
}
