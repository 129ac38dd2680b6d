import { BATTLE_DROP_TYPE, MAGIC_TOWER_MAX_COUNT, MAP_TYPE } from '../define';
import { completed } from './columns';
import { CONFIG_TABLES, fillTables } from './configTables';
import {
  type ActivityMapDropInfo,
  type BattleAIScript,
  type BattleDropData,
  type BattleDropInfo,
  type ChapterInfo,
  type ChapterMapPoint,
  type GolemInfo,
  type MapDropInfos,
  MapEnemyInfo,
  type MapImage,
  type MapInfo,
  type MapPassAward,
  type SingleEnemy,
} from './records/chapter';

/** The player's progress on one type of map. */
export interface ChapterIndexInfo {
  mapType: number;
  chapterId: number;
  chapterIndex: number;
}

/** The last chapter that belongs to the campaign. */
const LAST_CAMPAIGN_CHAPTER = 10;
const CHALLENGE_MAX_COUNT = 20;

/** After a campaign chapter's last map, the next map is of this type; after HELL there is none. */
const NEXT_CAMPAIGN_TYPE: Record<number, MAP_TYPE | undefined> = {
  [MAP_TYPE.BASE]: MAP_TYPE.NIGHTMARE,
  [MAP_TYPE.NIGHTMARE]: MAP_TYPE.HELL,
  [MAP_TYPE.HELL]: undefined,
};

/** Tables of chapters and maps, with their mice and drops. */
export class AnalysesChapterConfig {
  distChapterInfos: Record<number, ChapterInfo> = {};
  distMapInfos: Record<number, MapInfo> = {};
  distBattleMapDropInfos: Record<number, MapDropInfos> = {};
  arrActivityMapDropInfoList: ActivityMapDropInfo[] = [];
  /** By map, then by star count. */
  distMapPassStarAwards: Record<number, Record<number, MapPassAward>> = {};
  arrMapImageList: MapImage[] = [];
  arrBattleAIScriptList: BattleAIScript[] = [];
  distDemonicPass: Record<number, GolemInfo> = {};
  /** By map id. A map's entry is loaded when the map is shown or played. */
  distMapEnemyInfos: Record<number, MapEnemyInfo> = {};

  initChapterConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.chapter, fileName, table);
  }

  updateChapterInfo(info: ChapterInfo): void {
    this.distChapterInfos[info.chapterId] = info;
  }

  updateMapInfo(info: MapInfo): void {
    this.distMapInfos[info.mapId] = info;
  }

  setMapEnemyInfo(mapId: number, info: MapEnemyInfo): void {
    const whole = completed(MapEnemyInfo, info, `the mice of map ${mapId}`);
    if (whole) this.distMapEnemyInfos[mapId] = whole;
  }

  getMapInfoById(mapId: number): MapInfo | undefined {
    return this.distMapInfos[mapId];
  }

  getChapterInfoById(chapterId: number): ChapterInfo | undefined {
    return this.distChapterInfos[chapterId];
  }

  getChapterInfos(): Record<number, ChapterInfo> {
    return this.distChapterInfos;
  }

  getChapterInfoByType(mapType: number): ChapterInfo[] {
    return Object.values(this.distChapterInfos).filter((info) => info.chapterId > 0 && info.distMapTypes[mapType]);
  }

  getChapterInfoByIdType(chapterId: number, mapType: number): ChapterMapPoint[] | undefined {
    const chapter = this.distChapterInfos[chapterId];
    return chapter ? chapter.distMapTypes[mapType] : [];
  }

  getMapInfoByIndex(mapType: number, chapterId: number, index: number): MapInfo | null {
    const fits = (map: MapInfo) => map.mapType === mapType && map.chapterId === chapterId && map.index === index;
    return Object.values(this.distMapInfos).find(fits) ?? null;
  }

  getMapInfoByType(mapType: number, chapterId: number): MapInfo[] {
    return this.mapInfosOf(this.getChapterInfoByIdType(chapterId, mapType) ?? []);
  }

  getTeamChapterInfoList(): ChapterInfo[] {
    return Object.values(this.distChapterInfos).filter((info) => info.distMapTypes[MAP_TYPE.BASE]);
  }

  getTeamMapInfoListById(chapterId: number): MapInfo[] {
    return this.mapInfosOf(Object.values(this.distChapterInfos[chapterId]?.distMapTypes ?? {}).flat());
  }

  /** The map that is offered to the player after this one. */
  getNextMapInfoByMapId(mapId: number, progress: ChapterIndexInfo[]): MapInfo | null {
    const map = this.getMapInfoById(mapId);
    if (!map || map.mapType === MAP_TYPE.GUILD_TEAM || map.mapType === MAP_TYPE.GUILD_BOSS) return null;
    const following = this.getMapInfoById(mapId + 1) ?? null;
    if (map.mapType === MAP_TYPE.GODDESS_COPY) return following;

    const { mapType, chapterId, index } = map;
    const isCampaign = mapType in NEXT_CAMPAIGN_TYPE;
    const next =
      this.getMapInfoByIndex(mapType, chapterId, index + 1) ??
      (isCampaign
        ? this.nextCampaignMap(NEXT_CAMPAIGN_TYPE[mapType], progress)
        : this.getMapInfoByIndex(mapType, chapterId + 1, 1)) ??
      (isCampaign && chapterId > LAST_CAMPAIGN_CHAPTER ? null : following);
    const isPastTheTop =
      (next?.mapType === MAP_TYPE.MAGIC_TOWER && next.index > MAGIC_TOWER_MAX_COUNT) ||
      (next?.mapType === MAP_TYPE.CHALLENGE && next.index > CHALLENGE_MAX_COUNT);
    return isPastTheTop ? null : next;
  }

  getBattleDropInfoByMapId(mapId: number): MapDropInfos {
    return this.distBattleMapDropInfos[mapId] ?? {};
  }

  getBattleMapDropPropInfos(): Record<number, MapDropInfos> {
    return this.distBattleMapDropInfos;
  }

  /** The extra drops on this map during an event. If several events run at that time, only the first event counts. */
  getActivityDropInfoByMapId(mapId: number, time: number): MapDropInfos {
    const event = this.arrActivityMapDropInfoList.find(
      ({ startTime, endTime, distActivityMapDropInfos }) =>
        startTime <= time && time <= endTime && distActivityMapDropInfos[mapId],
    );
    return event?.distActivityMapDropInfos[mapId] ?? {};
  }

  /** The map's normal drops, and those of all events that have not ended by that time. */
  getAllDropInfosByMapId(mapId: number, time: number): BattleDropInfo[] {
    const events = this.arrActivityMapDropInfoList.filter(({ endTime }) => time <= endTime);
    const drops = events.map(({ distActivityMapDropInfos }) => distActivityMapDropInfos[mapId] ?? {});
    return [this.getBattleDropInfoByMapId(mapId), ...drops].flatMap((infos) => Object.values(infos));
  }

  /** The most props of each id and cards of each type that can drop in one battle. */
  getBattleDropLimitByMapId(mapId: number, time = 0) {
    const distBattleDropLimits: Record<string, number> = {};
    const distBattleCardTypeMaxCount: Record<number, number> = {};
    for (const drops of [this.getBattleDropInfoByMapId(mapId), this.getActivityDropInfoByMapId(mapId, time)]) {
      for (const { propID, maxCount = 0 } of dropsOfType(drops, BATTLE_DROP_TYPE.AWARD)) {
        if (propID) distBattleDropLimits[propID] = Math.max(distBattleDropLimits[propID] ?? 0, maxCount);
      }
      for (const { cardType = 0, maxCount = 0 } of dropsOfType(drops, BATTLE_DROP_TYPE.CARD_TYPE)) {
        distBattleCardTypeMaxCount[cardType] = Math.max(distBattleCardTypeMaxCount[cardType] ?? 0, maxCount);
      }
    }
    return { distBattleDropLimits, distBattleCardTypeMaxCount };
  }

  /** The props that drop on the map, each with the `maxCount` of its last entry in the table. */
  getMapDropPropIdsByMapId(mapId: number): Record<string, number> {
    const drops = dropsOfType(this.getBattleDropInfoByMapId(mapId), BATTLE_DROP_TYPE.AWARD);
    return Object.fromEntries(drops.map(({ propID = '', maxCount = 0 }) => [propID, maxCount]));
  }

  getMapPassAwardById(mapId: number, star: number): MapPassAward | null | undefined {
    const awards = this.distMapPassStarAwards[mapId];
    return awards ? awards[star] : null;
  }

  getMapEnemyInfoById(mapId: number): MapEnemyInfo | undefined {
    return this.distMapEnemyInfos[mapId];
  }

  getMapBossInfoById(mapId: number): SingleEnemy[] {
    return this.enemyGroups(mapId).flatMap((group) => group.arrBossEnemyList);
  }

  /** The first entry of this enemy in each wave that contains it. */
  getMapSingleEnemyById(mapId: number, enemyID: string): SingleEnemy[] {
    const waves = this.enemyGroups(mapId).flatMap((group) => group.arrWaveEnemyList);
    return waves.flatMap((wave) => wave.arrSingleEnemyList.find((enemy) => enemy.enemyID === enemyID) ?? []);
  }

  /** All enemies of the map, each once, in the order of their appearance. */
  getMapEnemyIDList(mapId: number): string[] {
    const enemies = this.enemyGroups(mapId).flatMap((group) => [
      ...group.arrWaveEnemyList.flatMap((wave) => wave.arrSingleEnemyList),
      ...group.arrBossEnemyList,
    ]);
    return [...new Set(enemies.map((enemy) => enemy.enemyID))];
  }

  getBattleAIScriptList(): BattleAIScript[] {
    return this.arrBattleAIScriptList;
  }

  getDemonicPassList(): GolemInfo[] {
    return Object.values(this.distDemonicPass);
  }

  getDemonicPassByMapId(mapId: number): GolemInfo | null {
    return this.getDemonicPassList().find((golem) => golem.arrMapIdList.includes(mapId)) ?? null;
  }

  getMapImageList(): MapImage[] {
    return this.arrMapImageList;
  }

  /** Spare. */
  getMapImageByID(mapModelID: string): MapImage | null {
    return this.arrMapImageList.find((image) => image.mapModelID === mapModelID) ?? null;
  }

  private enemyGroups(mapId: number) {
    return this.distMapEnemyInfos[mapId]?.arrEnemyGroupList ?? [];
  }

  private mapInfosOf(points: ChapterMapPoint[]): MapInfo[] {
    return points.flatMap(({ mapId }) => this.getMapInfoById(mapId) ?? []);
  }

  /** The next map of this type, after the last one that the player has won. */
  private nextCampaignMap(mapType: MAP_TYPE | undefined, progress: ChapterIndexInfo[]): MapInfo | null {
    const reached = progress.find((entry) => entry.mapType === mapType);
    return reached && mapType ? this.getMapInfoByIndex(mapType, reached.chapterId, reached.chapterIndex + 1) : null;
  }
}

/** All drops of one type. Both the enemy's entry and the drop itself must be of this type. */
function dropsOfType(drops: MapDropInfos, type: BATTLE_DROP_TYPE): BattleDropData[] {
  return Object.values(drops)
    .filter((enemy) => enemy.battleDropType === type)
    .flatMap((enemy) => enemy.arrBattleDropDataList ?? [])
    .filter((drop) => drop.battleDropType === type);
}

export const analysesChapterConfig = new AnalysesChapterConfig();
