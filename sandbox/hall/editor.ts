/** Calls with which the editor saves. They are refused with an error, not with a result code. */
import { EDITABLE_TABLES, type EditableTable, fileOf } from '../../src/config/editableFiles';
import type { MapInfo } from '../../src/config/records/chapter';
import { GAME_CODE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import type { ApiRoute, Req } from '../../src/protocols';
import type { Content } from '../Content';
import { type Answer, type Caller, Refusal, serveAnyone } from '../serve';
import { isRecord } from '../shapes';
import { isEditor } from './auth';
import { enterIntoChapter } from './chapterPlaces';
import { checked } from './editedRecords';

/** These calls don't say who sends them, so they are accepted only from a machine on which an editor is in the game. */
const comesFromEditor = ({ world, address }: Caller) =>
  world.online('logic').some((player) => isEditor(player.account) && player.connections.logic!.address === address);

function serveEditor<R extends ApiRoute>(route: R, store: (request: Req<R>, content: Content) => unknown): void {
  serveAnyone(route, async (request, caller) => {
    if (!comesFromEditor(caller)) throw new Refusal('没有编辑权限');
    await caller.world.content.refresh();
    return { code: GAME_CODE.SUCCESS, ...(store(request, caller.world.content) ?? {}) } as unknown as Answer<R>;
  });
}

function saveRecord(content: Content, table: EditableTable, record: unknown): void {
  content.saveRecords(table, { [checked(table, record)]: record });
}

serveEditor('hall/map/SaveChapterInfo', ({ chapterInfo }, content) => saveRecord(content, 'chapters', chapterInfo));

serveEditor('hall/admin/info/model/SaveModelInfo', ({ modelInfo }, content) =>
  saveRecord(content, 'modelInfos', modelInfo),
);

serveEditor('hall/admin/info/model/SaveCardInfo', ({ cardInfo }, content) =>
  saveRecord(content, 'cardInfos', cardInfo),
);

serveEditor('hall/admin/info/model/SaveCardStar', ({ cardStar }, content) =>
  saveRecord(content, 'cardStars', cardStar),
);

// The client's index is not used: that of a new map still belongs to the map from which it was copied.
serveEditor('hall/map/SaveMapInfo', ({ mapInfo }, content) => {
  const stored = content.table<MapInfo>('mapInfos')[checked('mapInfos', mapInfo)];
  const stays = stored?.chapterId === mapInfo.chapterId && stored.mapType === mapInfo.mapType;
  saveRecord(content, 'mapInfos', { ...mapInfo, index: stays ? stored.index : enterIntoChapter(content, mapInfo) });
});

serveEditor('hall/map/SaveMapEnemyInfo', ({ mapEnemyInfo }, { edits }) => {
  edits.set(`map/${checked('map', mapEnemyInfo)}`, mapEnemyInfo);
});

serveEditor('hall/map/SaveSceneMapAssets', ({ sceneMapAsset }, { edits }) => {
  edits.set(`town/${checked('town', sceneMapAsset)}`, sceneMapAsset);
});

serveEditor('hall/admin/info/model/SaveModelData', ({ modelData }, { edits }) => {
  const folder = fixed.distModelResourceDir[modelData.modelType];
  if (!folder) throw new Refusal('模型类型不对');
  edits.set(`battle/${folder}/${checked('model', modelData)}`, modelData);
  return { modelData };
});

serveEditor('hall/config/SaveGameConfigByJsonFile', ({ jsonFile, jsonData }, content) => {
  const table = EDITABLE_TABLES.find((name) => fileOf(name) === jsonFile);
  if (!table) throw new Refusal('配置文件不存在');
  const records = parsedTable(jsonData);
  for (const [id, record] of Object.entries(records))
    if (checked(table, record) !== id) throw new Refusal(`ID不对:${id}`);
  content.saveRecords(table, records);
});

function parsedTable(text: string): Record<string, unknown> {
  try {
    const table: unknown = JSON.parse(text);
    if (isRecord(table)) return table;
  } catch {
    // Text that is no JSON is refused below, like any other text that is no table.
  }
  throw new Refusal('配置文件格式不对');
}
