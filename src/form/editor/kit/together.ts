/** Authors who work at the same time: what a colleague has saved meanwhile stays, or the author is asked. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import type { EditableTable } from '../../../config/editableFiles';
import type { MapInfo } from '../../../config/records/chapter';
import type { TownSceneAsset } from '../../../config/records/scene';
import { completeTable } from '../../../config/tableShapes';
import { EventListener } from '../../../core/EventListener';
import { Hearsay, isAlike } from '../../../core/hearsay';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { http } from '../../../net/HttpUtil';
import { loadTable } from '../cards/tables';

type Id = string | number;
type Table<R> = Record<Id, R>;

/** Where records of one kind are kept: by the hall, and by this client. */
export class Shelf<R extends object> {
  private readonly hearsay = new Map<Id, Hearsay>();
  /** The newest state of each record that was heard of or saved, by id. */
  private readonly newest = new Map<Id, R>();
  /** What the author has sent without hearing that it was saved, by id. The hall may have it all the same. */
  private readonly unheard = new Map<Id, R>();

  /**
   * @param ask fetches the hall's present record: null if it has none, undefined if it can't tell
   * @param cached the records that this client knows
   * @param given fields of which the hall decides itself, whatever it is sent
   */
  constructor(
    readonly idOf: (record: R) => Id,
    private readonly ask: (record: R) => Promise<R | null | undefined>,
    private readonly cached: () => Table<R>,
    private readonly given: Partial<R> = {},
  ) {
    // The next login may come hours later, or lead to another hall.
    EventListener.on(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE, () => this.forget(), this);
  }

  private forget(): void {
    this.hearsay.clear();
    this.newest.clear();
  }

  /** Whether the hall already has what the author has made. He may have saved it without getting the answer. */
  hasAll(theirs: R, mine: R): boolean {
    return isAlike({ ...theirs, ...this.given }, { ...mine, ...this.given });
  }

  /** The record as this client knows it. A table that has come meanwhile may be older than what the author has saved. */
  known(record: R): R | undefined {
    const id = this.idOf(record);
    const row = this.cached()[id];
    const newest = this.newest.get(id);
    if (row && newest && row !== newest && !this.take(id, row)) this.cached()[id] = newest;
    return this.cached()[id];
  }

  /** Fetches the record as it is now, as far as the hall tells. */
  async latest(record: R): Promise<R | undefined> {
    const answer = await this.ask(record);
    if (answer !== undefined) this.take(this.idOf(record), answer);
    return this.known(record);
  }

  /** Keeps what the hall has told. Returns false if that is old. */
  private take(id: Id, told: R | null): boolean {
    const hearsay = this.hearsayOf(id);
    if (hearsay.isOld(told)) return false;
    hearsay.hear(told);
    if (told) this.keepNewest(id, told);
    return true;
  }

  private keepNewest(id: Id, record: R): void {
    this.newest.set(id, record);
    this.cached()[id] = record;
  }

  private hearsayOf(id: Id): Hearsay {
    const hearsay = this.hearsay.get(id) ?? new Hearsay();
    this.hearsay.set(id, hearsay);
    return hearsay;
  }

  /** The author's version with what others have saved meanwhile; null if he doesn't want to replace that. */
  join(mine: R, base: R, theirs: R): Promise<R | null> {
    return joined(mine, base, theirs, this.unheard.get(this.idOf(mine)));
  }

  /** Notes a record whose save has failed, perhaps only because the answer was lost. */
  doubt(record: R): void {
    this.unheard.set(this.idOf(record), record);
  }

  /**
   * Keeps a record that the hall has accepted, with what the hall itself has changed in it, and fetches all tables that
   * have changed. A hall whose list of files doesn't change is asked for the record.
   */
  async keep(record: R): Promise<void> {
    const id = this.idOf(record);
    this.unheard.delete(id);
    this.hearsayOf(id).replace(record);
    this.keepNewest(id, record);
    await http.ApiGetGameConfigUniqueIdList();
    if (this.cached()[id] === record) await this.latest(record);
    else this.known(record);
  }
}

/** A shelf whose records the hall delivers as a whole table. */
function tableShelf<R extends object>(name: EditableTable, idOf: (record: R) => Id, cached: () => Table<R>): Shelf<R> {
  const ask = async (record: R) => {
    const table = await loadTable<R>(name);
    return table ? ((completeTable(name, table) as Table<R>)[idOf(record)] ?? null) : undefined;
  };
  return new Shelf(idOf, ask, cached);
}

export const SHELVES = {
  chapters: tableShelf(
    'chapters',
    ({ chapterId }) => chapterId,
    () => analysesChapterConfig.distChapterInfos,
  ),
  models: tableShelf(
    'modelInfos',
    ({ modelID }) => modelID,
    () => analysesCardConfig.distModelInfos,
  ),
  cards: tableShelf(
    'cardInfos',
    ({ modelID }) => modelID,
    () => analysesCardConfig.distCardInfos,
  ),
  stars: tableShelf(
    'cardStars',
    ({ modelID }) => modelID,
    () => analysesCardConfig.distCardStars,
  ),
  towns: new Shelf<TownSceneAsset>(
    ({ sceneMapId }) => sceneMapId,
    async ({ sceneMapId }) => {
      // The hall's list only names a town that somebody has changed, so a name that is still unknown may be new there.
      await http.ApiGetGameConfigUniqueIdList();
      const reply = await http.ApiGetSceneMapAssets(sceneMapId);
      // Other halls only list tables, and tell a saved town to whoever asks for it.
      const told = reply.isSucc && reply.res.sceneMapAsset;
      const town = told && analysesConfig.completeTown(told, `town ${sceneMapId}`);
      return town || analysesConfig.distTownSceneAssets[sceneMapId];
    },
    () => analysesConfig.distTownSceneAssets,
  ),
  maps: new Shelf<MapInfo>(
    ({ mapId }) => mapId,
    async ({ mapId }) => {
      const reply = await http.askMapInfo(mapId);
      if (!reply.isSucc) return undefined;
      const { mapInfo } = reply.res;
      return mapInfo ? (completeTable('mapInfos', { [mapId]: mapInfo }) as Table<typeof mapInfo>)[mapId] : null;
    },
    () => analysesChapterConfig.distMapInfos,
    { index: 0 },
  ),
};

/** Asks the author whether his version shall replace what a colleague has saved meanwhile. */
export const mayReplace = async (): Promise<boolean> =>
  (await baseTips.ask('服务器上的内容已经有别的修改，是否用你的覆盖？', { kind: 'danger' })) === true;

/** Asks an author who doesn't want that whether he goes on with the colleague's version, and gives up his own. */
export const mayGiveUp = async (): Promise<boolean> =>
  (await baseTips.ask('是否改用服务器上的内容？你没有保存的修改不会保留。', { kind: 'danger' })) === true;

/**
 * Puts what a colleague has changed into the author's version. Null if both have changed the same field, and the author
 * doesn't want to replace it.
 *
 * @param base the record on which the author's version is based
 * @param unheard what he has sent himself without hearing that it was saved
 */
export async function joined<R extends object>(
  mine: R,
  base: Partial<R>,
  theirs: R,
  unheard?: Partial<R> | null,
): Promise<R | null> {
  // What the hall's record lacks, the hall doesn't tell.
  const told = (Object.keys(theirs) as (keyof R)[]).filter((key) => theirs[key] !== undefined);
  const changed = told.filter((key) => !isAlike(theirs[key], base[key]) && !isAlike(theirs[key], mine[key]));
  const taken = changed.filter((key) => isAlike(mine[key], base[key]));
  const isDisputed = (key: keyof R) => !taken.includes(key) && !(unheard && isAlike(theirs[key], unheard[key]));
  if (changed.some(isDisputed) && !(await mayReplace())) return null;
  return Object.assign({ ...mine }, ...taken.map((key) => ({ [key]: theirs[key] })));
}
