/** What the hall tells about the game itself: notices, configuration files, maps and models. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { EDITABLE_TABLES, fileOf } from '../../src/config/editableFiles';
import type { MapEnemyInfo } from '../../src/config/records/chapter';
import type { TownSceneAsset } from '../../src/config/records/scene';
import { GAME_CODE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import type { ModelData, NoticeData } from '../../src/protocols/records';
import { serveAnyone } from '../serve';
import type { World } from '../World';

/**
 * Answers calls for notices, configuration, maps, town scenes and models, mostly out of the
 * world's content. Configuration takes two steps: a client gets the ids of the files, then asks by
 * name for those whose id differs from its own. Both steps refresh the content before they read
 * it. Most lookups that find nothing answer with a bare code in place of the data.
 */
const { SUCCESS, CONFIG_NOT_EXIST, MAP_NOT_EXIST } = GAME_CODE;

const important = (text: string) => `<color=#C93A2A>${text}</color>`;

const NOTICES: Record<string, NoticeData> = {
  notice: {
    title: '开服公告',
    items: [
      '欢迎来到厨灶守城演练场：这里的一切都只在本机，请放心试玩。',
      `“开笼有礼”${important('每天零点')}重新上笼，守几关就能领几份。`,
      `见面礼：在活动的“礼包码”里输入 ${important('KAIZAO888')}，或平台礼包码 ${important('ms8888')}。`,
      '开服排行：新服头几天比一比，达到要求的人都能领奖。',
    ],
  },
  customer: {
    title: '客服',
    items: [
      '演练场没有人工客服：进城以后在聊天里说句话，居民们会回答。',
      '忘了密码：登录时点“修改密码”，用验证码就能换上新的。',
      '不懂规则：强化、公会、挑战这些画面里都有“帮助”，点开就能看。',
    ],
  },
  pc: { title: '电脑版', items: ['浏览器：建议使用最新版。'] },
};

serveAnyone('hall/admin/notice/GetNotice', () => {
  const own = analysesGameConfig.distNotices as Record<string, NoticeData>;
  // The configured notices replace the built-in ones as a whole: a single entry there is enough
  // for none of NOTICES to be sent.
  return { code: SUCCESS, distNotices: Object.keys(own).length ? own : NOTICES };
});

/** Ids of all tables and of the single files that were edited. A client fetches a file again when its id changes. */
async function fileIDsOf({ content }: World): Promise<Record<string, string>> {
  await content.refresh();
  const packed = Object.entries(content.config.jsonFileUniqueIDs).map(([file, id]) => [file, String(id)]);
  // Edited maps stay out of this list, as a map's enemies are asked for by mapId in
  // GetMapEnemyInfo.
  const edited = content.edits.names.filter((name) => !name.startsWith('map/'));
  // The edited files come last, so for a file in both lists the id of the edit wins and clients
  // notice the change.
  return Object.fromEntries([...packed, ...edited.map((name) => [fileOf(name), content.edits.idOf(name)])]);
}

/** Clients compare these ids with theirs, and fetch only what has changed. */
serveAnyone('hall/config/GetGameConfigUniqueIdList', async (_request, { world }) => ({
  code: SUCCESS,
  distJsonFileUniqueIDs: await fileIDsOf(world),
}));

serveAnyone('hall/config/LoadGameConfigByJsonFile', async ({ jsonFile }, { world: { content } }) => {
  await content.refresh();
  const table = EDITABLE_TABLES.find((name) => fileOf(name) === jsonFile);
  // Editable tables are taken whole from the content. Any other name is looked up among the edits
  // without its ending, "a/b.json" as "a/b", and one found in neither place gets CONFIG_NOT_EXIST.
  const value = table ? content.table(table) : content.edits.get(jsonFile.replace(/\.json$/, ''));
  return value ? { code: SUCCESS, jsonFile, jsonData: JSON.stringify(value) } : CONFIG_NOT_EXIST;
});

serveAnyone('hall/map/GetMapEnemyInfo', async ({ mapId }, { world }) => {
  const mapEnemyInfo = await world.content.json<MapEnemyInfo>(`config/game/map/${mapId}`);
  return mapEnemyInfo ? { code: SUCCESS, mapEnemyInfo } : MAP_NOT_EXIST;
});

serveAnyone('hall/map/GetMapInfoById', async ({ mapId }, { world }) => {
  await world.content.refresh();
  // This is looked up in the chapter configuration and not read as a file of its own like the
  // enemies, so the refresh has to be awaited first.
  const mapInfo = analysesChapterConfig.getMapInfoById(mapId);
  return mapInfo ? { code: SUCCESS, mapInfo } : MAP_NOT_EXIST;
});

serveAnyone('hall/map/GetSceneMapAssets', async ({ sceneMapId }, { world }) => {
  const sceneMapAsset = await world.content.json<TownSceneAsset>(`config/game/town/${sceneMapId}`);
  return sceneMapAsset ? { code: SUCCESS, sceneMapAsset } : CONFIG_NOT_EXIST;
});

serveAnyone('hall/admin/info/model/GetModelData', async ({ modelID, modelType }, { world }) => {
  // A modelType without a folder gives an empty name, which keeps the word "undefined" out of the
  // path. The answer carries no code, so a client can only tell from modelData whether there is a
  // model.
  const folder = fixed.distModelResourceDir[modelType] ?? '';
  return { modelData: await world.content.json<ModelData>(`config/game/battle/${folder}/${modelID}`) };
});
