/** Tables as other operators fill them. */
import { vi } from 'vitest';
import { AnalysesConfig, analysesConfig } from '../../src/config/analysesConfig';

export type Fields = Record<string, unknown>;

const ID = /^\d+$|^0x/;
const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const isRow = (value: Fields) => !Array.isArray(value) && !Object.keys(value).every((key) => ID.test(key));

const { analysesJson } = AnalysesConfig.prototype;

/** From now on, each table that is loaded is changed before. */
export function alterTables(alter: (table: Fields, name: string) => Fields): void {
  vi.spyOn(AnalysesConfig.prototype, 'analysesJson').mockImplementation(function (this: AnalysesConfig, name, table) {
    analysesJson.call(this, name, alter(table as Fields, name));
  });
}

/** Calls `use` for the rows of a table and for those that lie in them. Each knows its place among its neighbours. */
export function eachRow(value: unknown, use: (row: Fields, place: number) => void, place = 0): void {
  if (!isFields(value)) return;
  if (isRow(value)) use(value, place);
  Object.values(value).forEach((inner, i) => {
    eachRow(inner, use, i);
  });
}

function deleteColumn(owner: unknown, [key, ...rest]: string[]): void {
  if (!isFields(owner)) return;
  if (key === '*') for (const inner of Object.values(owner)) deleteColumn(inner, rest);
  else if (rest.length) deleteColumn(owner[key!], rest);
  else delete owner[key!];
}

/** Notes which columns of the tables are read, such as "mapInfos.*.arrStarList", and leaves them out on demand. */
export class WatchedTables {
  /** Empty it before you look. */
  readonly read = new Set<string>();
  private readonly sources: Record<string, string> = {};
  private incomplete: string[] = [];
  private readonly watched = new WeakMap<Fields, Fields>();

  /** @param alter what is done to all tables besides */
  constructor(alter: (table: Fields) => Fields) {
    alterTables((table, name) => {
      this.sources[name] = JSON.stringify(alter(table));
      return this.watch(table, name);
    });
  }

  /** Loads the tables without these columns, and with those that were missing before. */
  loadWithout(columns: readonly string[]): void {
    const paths = columns.map((column) => column.split('.') as [string, ...string[]]);
    const names = paths.map(([name]) => name);
    for (const name of new Set([...this.incomplete, ...names])) {
      const table = JSON.parse(this.sources[name]!);
      for (const [owner, ...path] of paths) if (owner === name) deleteColumn(table, path);
      analysesJson.call(analysesConfig, name, table);
    }
    this.incomplete = names;
    analysesConfig.initPropFromList();
  }

  private watch(owner: Fields, place: string): Fields {
    const known = this.watched.get(owner);
    if (known) return known;
    const get = (_: Fields, key: string | symbol) => {
      const value = Reflect.get(owner, key);
      if (typeof key === 'symbol' || !Object.hasOwn(owner, key)) return value;
      const column = `${place}.${isRow(owner) ? key : '*'}`;
      if (isRow(owner)) this.read.add(column);
      return isFields(value) ? this.watch(value, column) : value;
    };
    const proxy = new Proxy(owner, { get });
    this.watched.set(owner, proxy);
    return proxy;
  }
}
