/** Puts the longest text that a table holds into every place where texts of its kind are shown. */
import { vi } from 'vitest';
import { AnalysesConfig } from '../../src/config/analysesConfig';

type Row = Record<string, unknown>;

const CHINESE = /\p{Script=Han}/u;
const ID = /^\d+$|^0x/;
/** What tells kinds of rows apart. Most screens show only one kind, such as the stages of a game mode. */
const KINDS = ['mapType', 'modelType', 'subType'];
/** What the game replaces by numbers and names. */
const BLANKS = /[A-Z]+(?:_[A-Z]+)+|LEVEL|%[ds]|\$\d|\[\w+\]/g;

const widthOf = (text: string) => text.replace(/[^\x20-\x7e]/g, '  ').length;
const isRow = (value: unknown): value is Row => typeof value === 'object' && value !== null;
/** Some tables hold a table for each kind, such as the tasks of each type. */
const isTable = (value: Row) => !Array.isArray(value) && Object.keys(value).every((key) => ID.test(key));

/** Calls `use` for each text. Texts with the same `place` may stand in the same label. */
function eachText(row: Row, path: string, use: (row: Row, field: string, place: string) => void): void {
  const kind = KINDS.map((key) => row[key]).join();
  for (const [key, value] of Object.entries(row)) {
    if (isRow(value)) eachText(value, `${path}.${ID.test(key) && !isTable(value) ? '' : key}`, use);
    else if (typeof value === 'string' && CHINESE.test(value))
      use(row, key, [path, kind, key, value.match(BLANKS)?.sort()].join());
  }
}

function lengthen(table: Row): void {
  const longest: Record<string, string> = {};
  eachText(table, '', (row, field, place) => {
    const text = String(row[field]);
    if (widthOf(text) > widthOf(longest[place] ?? '')) longest[place] = text;
  });
  eachText(table, '', (row, field, place) => {
    row[field] = longest[place];
  });
}

/** Menus keep their captions: each entry has a place of its own. */
export function lengthenTables(): void {
  const { analysesJson } = AnalysesConfig.prototype;
  vi.spyOn(AnalysesConfig.prototype, 'analysesJson').mockImplementation(function (this: AnalysesConfig, name, table) {
    if (name !== 'label') lengthen(table as Row);
    analysesJson.call(this, name, table);
  });
}
