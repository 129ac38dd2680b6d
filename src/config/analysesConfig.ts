import { inflate } from 'pako';
import { DIST_GRID_PROP, MODEL_TYPE } from '../define';
import { SCENE_MAP_TYPE } from '../define/client';
import { fixed } from '../define/fixed';
import type { ModelData } from '../protocols/records';
import { analysesActivityConfig } from './analysesActivityConfig';
import { analysesAwardConfig } from './analysesAwardConfig';
import { analysesCardConfig } from './analysesCardConfig';
import { analysesChapterConfig } from './analysesChapterConfig';
import { analysesCookeryConfig } from './analysesCookeryConfig';
import { analysesEquipConfig } from './analysesEquipConfig';
import { analysesGameConfig } from './analysesGameConfig';
import { analysesGuildConfig } from './analysesGuildConfig';
import { analysesMatchConfig } from './analysesMatchConfig';
import { analysesPropConfig } from './analysesPropConfig';
import { analysesRoleConfig } from './analysesRoleConfig';
import { analysesTaskConfig } from './analysesTaskConfig';
import { anything, completed, type Shape } from './columns';
import { CONFIG_TABLES, fillTables } from './configTables';
import { propSources } from './propSources';
import type { MapEnemyInfo } from './records/chapter';
import {
  type ChapterSceneAsset,
  type MenuLabelInfo,
  type PropFromInfo,
  SceneMapAsset,
  TownSceneAsset,
} from './records/scene';
import { completeTable } from './tableShapes';

/** Loads the files of the game's tables: the client uses its loader, tests and tools read from disk. */
export interface ConfigSource {
  /** The content of a JSON file, or null if it is empty. Rejects if the file is missing. */
  loadJson(path: string): Promise<unknown>;
  loadBytes(path: string): Promise<Uint8Array | null>;
}

/** For each table file, by name, an id that changes with its content. */
type FileIDs = Record<string, string | number>;

interface TableFile {
  jsonFile: string;
  jsonData: string;
}

/** Mini-game hosts don't allow many more. */
const FILES_AT_ONCE = 6;

const noSource = () => Promise.reject(new Error('analysesConfig has no source yet'));

type Reader = Exclude<keyof typeof CONFIG_TABLES, 'hub'>;
/** Each file is offered to all readers. A reader ignores files whose names it does not know. */
const READERS: Record<Reader, (fileName: string, table: unknown) => void> = {
  game: (name, table) => analysesGameConfig.initGameConfig(name, table),
  card: (name, table) => analysesCardConfig.initCardConfig(name, table),
  guild: (name, table) => analysesGuildConfig.initGuildConfig(name, table),
  equip: (name, table) => analysesEquipConfig.initEquipConfig(name, table),
  prop: (name, table) => analysesPropConfig.initPropConfig(name, table),
  role: (name, table) => analysesRoleConfig.initRoleConfig(name, table),
  chapter: (name, table) => analysesChapterConfig.initChapterConfig(name, table),
  cookery: (name, table) => analysesCookeryConfig.initCookeryConfig(name, table),
  task: (name, table) => analysesTaskConfig.initTaskConfig(name, table),
  award: (name, table) => analysesAwardConfig.initAwardConfig(name, table),
  activity: (name, table) => analysesActivityConfig.initActivityConfig(name, table),
  match: (name, table) => analysesMatchConfig.initMatchConfig(name, table),
};

const { CARD, ENEMY, BULLET, FIRE, SPECIAL, EQUIP, SKILL } = MODEL_TYPE;

/** Loads the game's tables and passes them to the readers. Keeps labels, menus and the layouts of town and chapters. */
export class AnalysesConfig {
  /** Set once when the client, a tool or a test starts. */
  source: ConfigSource = { loadJson: noSource, loadBytes: noSource };
  /** Called whenever the file with all tables has been read. */
  onTables = () => {};

  distLabels: Record<string, string> = {};
  distCodeLabels: Record<string, string> = {};
  distFormMenuLabel: Record<string, MenuLabelInfo[]> = {};
  distQQGroupList: Record<string, { desc: string }[]> = {};
  distBaseConfig: { single_card?: Record<string, unknown> } = {};
  /** For the tables that this client has. */
  jsonFileUniqueIDs: FileIDs = {};
  /** For those on the hall server. */
  distJsonFileUniqueIDs: FileIDs = {};
  distSceneMapAssets: Record<number, SceneMapAsset> = {};
  distTownSceneAssets: Record<number, TownSceneAsset> = {};
  distPropFromInfos: Record<string, PropFromInfo[]> = {};
  /** The folder of the battle data, by model type. Data of grounds are missing here, since only battles load them. */
  readonly distModelResPath: Record<number, string> = Object.fromEntries(
    [CARD, ENEMY, BULLET, FIRE, SPECIAL, EQUIP, SKILL].map((type) => [type, fixed.distModelResourceDir[type]!]),
  );

  async loadLocalLabels(language = 'zh'): Promise<void> {
    this.distLabels = (await this.loadRecord(`config/game/i18/${language}`)) ?? this.distLabels;
    this.distCodeLabels = (await this.loadRecord('config/game/i18/code')) ?? this.distCodeLabels;
  }

  async loadGameProtocol(): Promise<void> {
    const protocols = await this.loadRecord<Record<string, string[]>>('config/game/notice/protocol');
    if (protocols) analysesGameConfig.distGameProtocols = protocols;
  }

  /**
   * Loads the file with all tables. Returns false if it cannot be read, and rejects if it is missing. A single broken
   * table is only logged, since the game works without it.
   */
  async loadWxGameZipAssets(): Promise<boolean> {
    const bytes = await this.source.loadBytes('config/game/data');
    try {
      if (!bytes) throw new Error('the packed configuration is empty');
      const files: Record<string, unknown> = JSON.parse(inflate(bytes, { toText: true }));
      for (const [name, table] of Object.entries(files)) this.tryFile(name, table);
      this.initPropFromList();
      this.onTables();
      return true;
    } catch (error) {
      console.error('config/game/data', error);
      return false;
    }
  }

  async loadLocalTownSceneAssets(sceneMapId: number): Promise<void> {
    if (this.distTownSceneAssets[sceneMapId]) return;
    const scene = await this.loadPackagedTown(sceneMapId);
    if (scene) this.distTownSceneAssets[sceneMapId] = scene;
  }

  /** The tools of a hall may save no more than what stands where. All else stays as it is, such as the streets. */
  completeTown(saved: Partial<TownSceneAsset>, name: string): TownSceneAsset | undefined {
    return completed(TownSceneAsset, { ...this.distTownSceneAssets[saved.sceneMapId ?? 0], ...saved }, name);
  }

  /** The town as it was built into the client, without changes from the hall server. */
  loadPackagedTown(sceneMapId: number): Promise<TownSceneAsset | null> {
    return this.loadRecord(`config/game/town/${sceneMapId}`, TownSceneAsset);
  }

  async loadLocalSceneMapAssets(sceneMapId: number): Promise<void> {
    const scene = await this.loadRecord(`config/game/scene/${sceneMapId}`, SceneMapAsset);
    if (scene) this.distSceneMapAssets[sceneMapId] = scene;
  }

  async loadMapEnemyInfoById(mapId: number): Promise<void> {
    const info = await this.loadPackagedMapEnemies(mapId);
    if (info) analysesChapterConfig.setMapEnemyInfo(mapId, info);
  }

  /** A map's waves and cells as they were built into the client. */
  loadPackagedMapEnemies(mapId: number): Promise<MapEnemyInfo | null> {
    return this.loadRecord(`config/game/map/${mapId}`);
  }

  async loadModelData(modelID: string, modelType: number): Promise<ModelData | null> {
    const data = await this.loadRecord<ModelData>(
      `config/game/battle/${this.distModelResPath[modelType] ?? ''}/${modelID}`,
    );
    if (data) analysesCardConfig.setModelData(data);
    return data;
  }

  /** Passes one table file to the readers. Throws if it is no table, and then keeps the old one. */
  analysesJson(fileName: string, json: unknown): void {
    if (typeof json !== 'object' || !json) throw new Error(`${fileName} holds no table`);
    const table = completeTable(fileName, json);
    if (fileName === 'base') this.distBaseConfig = table as typeof this.distBaseConfig;
    fillTables(this, CONFIG_TABLES.hub, fileName, table);
    for (const offer of Object.values(READERS)) offer(fileName, table);
    // Chapter 0 is only for tests.
    delete analysesChapterConfig.distChapterInfos[0];
  }

  /** The names of the files that are different on the server. */
  compareFileMd5(serverIDs: FileIDs): string[] {
    this.setServerJsonFileUniqueIDs(serverIDs);
    return Object.keys(serverIDs).filter((name) => serverIDs[name] !== this.jsonFileUniqueIDs[name]);
  }

  /** Whether files that the server has listed are still to come. */
  get isBehind(): boolean {
    return this.compareFileMd5(this.distJsonFileUniqueIDs).length > 0;
  }

  setServerJsonFileUniqueIDs(serverIDs: FileIDs): void {
    this.distJsonFileUniqueIDs = serverIDs;
  }

  setJsonFileUniqueIDs(fileIDs: FileIDs): void {
    this.jsonFileUniqueIDs = fileIDs;
  }

  /**
   * Replaces the tables that are different on the server, one after another. Some are on their way at the same time:
   * each player would otherwise wait at each login for the hundreds of files of an operator's own game. A file that did
   * not arrive, or is broken, keeps its old id, so that the next refresh loads it again. Returns the names of the others.
   */
  async refreshFiles(serverIDs: FileIDs, loadFile: (fileName: string) => Promise<TableFile | null>): Promise<string[]> {
    const fileIDs = { ...serverIDs };
    const names = this.compareFileMd5(serverIDs);
    const taken: string[] = [];
    const loads = names.slice(0, FILES_AT_ONCE).map(loadFile);
    for (const [i, name] of names.entries()) {
      const file = await loads[i];
      const later = names[i + FILES_AT_ONCE];
      if (later) loads.push(loadFile(later));
      if (file?.jsonData && this.takeFile(file)) taken.push(name);
      else fileIDs[name] = this.jsonFileUniqueIDs[name] ?? '';
    }
    this.setJsonFileUniqueIDs(fileIDs);
    return taken;
  }

  /** Finds the full name of a file from a part of it. */
  getFullJsonFileByName(shortName: string): string | null {
    return Object.keys(this.jsonFileUniqueIDs).find((name) => name.includes(shortName)) ?? null;
  }

  /** Collects for every prop where a player can get it. */
  initPropFromList(): void {
    this.distPropFromInfos = propSources();
  }

  getLabelById(labelId: string): string {
    return this.distLabels[labelId] || 'none';
  }

  getCodeById(code: number): string {
    return this.distCodeLabels[code] || 'none';
  }

  getFormMenuLabelByType(formKey: string): MenuLabelInfo[] | undefined {
    return this.distFormMenuLabel[formKey];
  }

  getQQGroupList(channel: string): { desc: string }[] | undefined {
    return this.distQQGroupList[channel];
  }

  /** Not null for cards that are drawn as a flat cell. */
  getSingleCardInfo(modelID: string): unknown {
    return this.distBaseConfig.single_card?.[modelID] ?? null;
  }

  getBagGridLimitInfo(gridType: number) {
    return Object.values(DIST_GRID_PROP).find((grid) => grid.gridType === gridType) ?? null;
  }

  getPropFromInfoByID(propID: string): PropFromInfo[] {
    return this.distPropFromInfos[propID] ?? [];
  }

  getTownSceneAssetById(sceneMapId: number): TownSceneAsset | undefined {
    return this.distTownSceneAssets[sceneMapId];
  }

  /** Spare. */
  getSceneMapAssetById(sceneMapId: number): SceneMapAsset | undefined {
    return this.distSceneMapAssets[sceneMapId];
  }

  /** The picture of a chapter on the chapter map. */
  getChapterAssetsById(sceneMapId: number, group: string | number): ChapterSceneAsset | null {
    const assets = this.distSceneMapAssets[sceneMapId]?.assets[group];
    return assets?.find((asset) => asset.sceneMapType === SCENE_MAP_TYPE.MIDDLE) ?? null;
  }

  private async loadRecord<T>(path: string, shape = anything as Shape<T>): Promise<T | null> {
    const record = await this.source.loadJson(path);
    return record ? (completed(shape, record, path) ?? null) : null;
  }

  private tryFile(fileName: string, table: unknown): boolean {
    try {
      this.analysesJson(fileName, table);
      return true;
    } catch (error) {
      console.error(fileName, error);
      return false;
    }
  }

  /** Reads a file that the server has sent as text. Returns whether that worked. */
  private takeFile({ jsonFile: fileName, jsonData }: TableFile): boolean {
    try {
      // Some programs begin each file that they save with an invisible mark, which `JSON.parse` refuses.
      const table = JSON.parse(jsonData.trim());
      // Files with a model's battle data have the model's id in their name.
      const modelID = fileName.includes('battle') && /0x+.*(?=\.json)/.exec(fileName)?.[0];
      if (modelID && table.modelID === modelID) analysesCardConfig.setModelData(table);
      // Some halls name their files with the folder in which these lie.
      const isTown = `/${fileName}`.endsWith(`/town/${table.sceneMapId}.json`);
      const town = isTown && this.completeTown(table, fileName);
      if (town) this.distTownSceneAssets[table.sceneMapId] = town;
      this.analysesJson(fileName, table);
      return true;
    } catch (error) {
      console.error(fileName, error);
      return false;
    }
  }
}

export const analysesConfig = new AnalysesConfig();
