/**
 * Describes what the game's tables hold. The types of their records follow from the same descriptions by which gaps are
 * filled when a table is loaded: each operator of the game writes his own tables, and leaves out what he takes for
 * granted.
 *
 * A missing number counts as 0 and a missing text as empty; a missing list or map has nothing in it. `or` names another
 * stand-in. Without a `needed` value a row means nothing, and is left out.
 */

type Fields = Record<string, unknown>;

/** What a cell holds, with all that lies below it. */
export interface Shape<T = unknown> {
  /** Returns the value, or undefined if it is of another kind. Fills the gaps of maps and rows in place. */
  fill(value: unknown, gaps: Gaps): T | undefined;
  /** What stands in for a missing value; undefined if nothing can. */
  standIn(row: Fields, gaps: Gaps): T | undefined;
  readonly isOptional?: boolean;
}

/** The type of what a shape describes: `type MapInfo = Held<typeof MapInfo>`. */
export type Held<S extends Shape> = S extends Shape<infer T> ? T : never;

type Optional<T> = Shape<T> & { readonly isOptional: true };
type Columns = Record<string, Shape>;
type RowOf<C extends Columns> = {
  [Name in keyof C as C[Name] extends Optional<unknown> ? never : Name]: Held<C[Name]>;
} & {
  [Name in keyof C as C[Name] extends Optional<unknown> ? Name : never]?: Held<C[Name]>;
};
type Flat<T> = { [Name in keyof T]: T[Name] } & {};

interface Gap {
  /** The first row that has it. */
  row: string;
  count: number;
  /** What its first row has got; undefined if the row was left out. */
  standIn?: unknown;
}

/** Notes what is missing in a table. */
export class Gaps {
  /** The keys that lead from the table to the place that is being looked at: texts in maps and rows, numbers in lists. */
  readonly path: (string | number)[] = [];
  /** By column, which is empty for rows that are missing. */
  private readonly filled = new Map<string, Gap>();
  private readonly leftOut = new Map<string, Gap>();

  note(column: string, standIn?: unknown): void {
    const gaps = standIn === undefined ? this.leftOut : this.filled;
    const known = gaps.get(column);
    if (known) known.count++;
    else gaps.set(column, { row: this.path.join('/'), count: 1, standIn });
  }

  /** Logs each kind of gap once. */
  tell(fileName: string): void {
    const lines = [...this.leftOut, ...this.filled].map(([column, { row, count, standIn }]) => {
      const fate = standIn === undefined ? 'left out' : `taken as ${JSON.stringify(standIn)}`;
      return `\n  row ${row} has no ${column || 'content'}, ${fate}${count > 1 ? ` (and ${count - 1} more)` : ''}`;
    });
    if (lines.length) console.error(`Gaps in ${fileName}${lines.join('')}`);
  }
}

/** Returns what was loaded with its gaps filled, and logs them. Undefined if it cannot be used. */
export function completed<T>(shape: Shape<T>, loaded: unknown, name: string): T | undefined {
  const gaps = new Gaps();
  const whole = shape.fill(loaded, gaps);
  gaps.tell(name);
  return whole;
}

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Some programs write numbers as text. */
function numberIn(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() ? Number(value) : Number.NaN;
  return Number.isNaN(number) ? undefined : number;
}

export const num: Shape<number> = {
  fill: (value) => (typeof value === 'number' ? value : numberIn(value)),
  standIn: () => 0,
};

export const text: Shape<string> = {
  fill: (value) => (typeof value === 'string' ? value : typeof value === 'number' ? String(value) : undefined),
  standIn: () => '',
};

/** Whatever it is, nobody looks into it here. */
export const anything: Shape<unknown> = { fill: (value) => value, standIn: () => null };

/** Some programs write a list as a map from 0 on. */
const entriesOf = (value: unknown): unknown[] | undefined =>
  Array.isArray(value) ? value : isFields(value) ? Object.values(value) : undefined;

/** Fills the entry of a list or a map. Returns undefined if it is to be left out. */
function fillEntry<T>(of: Shape<T>, cell: unknown, key: string | number, gaps: Gaps): T | undefined {
  gaps.path.push(key);
  const entry = of.fill(cell, gaps);
  // A row that is left out has told why.
  if (entry === undefined && !isFields(cell)) gaps.note('');
  gaps.path.pop();
  return entry;
}

export const list = <T>(of: Shape<T>): Shape<T[]> => ({
  fill(value, gaps) {
    const cells = entriesOf(value);
    if (!cells) return undefined;
    let count = 0;
    for (let i = 0; i < cells.length; i++) {
      const entry = fillEntry(of, cells[i], i, gaps);
      if (entry !== undefined) cells[count++] = entry;
    }
    cells.length = count;
    return cells as T[];
  },
  standIn: () => [],
});

/** Numbers whose places count, such as a value for each level. A gap repeats the number before it. */
export const steps: Shape<number[]> = {
  fill(value, gaps) {
    const numbers = entriesOf(value)?.map((cell) => num.fill(cell, gaps));
    let before = numbers?.find((number) => number !== undefined) ?? 0;
    return numbers?.map((number, i) => {
      if (number === undefined) gaps.note(String(i), before);
      before = number ?? before;
      return before;
    });
  },
  standIn: () => [],
};

const map = <Key extends string | number, T>(of: Shape<T>): Shape<Record<Key, T>> => ({
  fill(value, gaps) {
    if (!isFields(value)) return undefined;
    for (const key in value) {
      const cell = value[key];
      const entry = fillEntry(of, cell, key, gaps);
      if (entry === undefined) delete value[key];
      else if (entry !== cell) value[key] = entry;
    }
    return value as Record<Key, T>;
  },
  standIn: () => ({}) as Record<Key, T>,
});
export const byNumber = <T>(of: Shape<T>) => map<number, T>(of);
export const byText = <T>(of: Shape<T>) => map<string, T>(of);

/** A row of a table, or a record within one. `{ ...AwardPropInfo.columns, awardIndex: num }` has more columns. */
export function row<C extends Columns>(columns: C): Shape<Flat<RowOf<C>>> & { readonly columns: C } {
  const entries = Object.entries(columns);

  function fill(value: unknown, gaps: Gaps): Flat<RowOf<C>> | undefined {
    if (!isFields(value)) return undefined;
    for (const [name, shape] of entries) {
      const cell = value[name];
      if (cell === undefined && shape.isOptional) continue;
      gaps.path.push(name);
      let filled = shape.fill(cell, gaps);
      gaps.path.pop();
      if (filled === undefined && !shape.isOptional) {
        filled = shape.standIn(value, gaps);
        gaps.note(name, filled);
        if (filled === undefined) return undefined;
      }
      if (filled !== cell) value[name] = filled;
    }
    return value as Flat<RowOf<C>>;
  }

  return { columns, fill, standIn: () => fill({}, new Gaps()) };
}

/** For records of several kinds, which `column` tells apart. A kind that the client doesn't know stays as it is. */
export const oneOf = <Kind extends Shape>(
  column: string,
  kinds: Readonly<Record<number, Kind>>,
): Shape<Held<Kind>> => ({
  fill(value, gaps) {
    if (!isFields(value)) return undefined;
    const known = kinds[Number(value[column])];
    return (known ? known.fill(value, gaps) : value) as Held<Kind> | undefined;
  },
  standIn: () => undefined,
});

/** The column that tells a record's kind, by which `oneOf` has found it. */
export const kind = <const T extends number>(value: T): Shape<T> => ({ fill: () => value, standIn: () => value });

/** A column that most rows lack. */
export const optional = <T>(of: Shape<T>): Optional<T> => ({ ...of, isOptional: true });

/** Names what stands in for a missing value. */
export const or = <T>(of: Shape<T>, standIn: T | ((row: Fields) => T)): Shape<T> => ({
  ...of,
  standIn: (row) => (typeof standIn === 'function' ? (standIn as (row: Fields) => T)(row) : standIn),
});

export const needed = <T>(of: Shape<T>): Shape<T> => ({ ...of, standIn: () => undefined });

/** Repeats the row's key in its map. In a list, the column is needed. */
export const key = <T>(of: Shape<T>): Shape<T> => ({
  ...of,
  standIn(_row, gaps) {
    const own = gaps.path.at(-1);
    return typeof own === 'string' ? of.fill(own, gaps) : undefined;
  },
});

/** Repeats the key of a map in which the row lies; the table itself is at the depth 0. */
export const keyOf = <T>(of: Shape<T>, depth: number): Shape<T> => ({
  ...of,
  standIn: (_row, gaps) => of.fill(gaps.path[depth], gaps),
});
