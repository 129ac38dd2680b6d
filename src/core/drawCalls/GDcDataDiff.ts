import { Pool } from '../Pool';
import { GDcBatchType, GDcSortMode } from './enums';

/** The nodes of one layer that can share a draw call. */
export class GDcDataDiffKey {
  static readonly pool = new Pool(() => new GDcDataDiffKey(), 0);
  key = '';
  /** The first `count` are places of the nodes in the layer. */
  readonly list: number[] = [];
  count = 0;
  sortMode = GDcSortMode.Top;
  /** Draw calls that they cost as they stand. */
  dcBreak = 0;

  free(): void {
    this.key = '';
    this.count = 0;
    this.sortMode = GDcSortMode.Top;
    this.dcBreak = 0;
  }
}

/** All keys of one family. */
export class GDcDataDiffType {
  static readonly pool = new Pool(() => new GDcDataDiffType(), 0);
  type = GDcBatchType.No;
  readonly keys: GDcDataDiffKey[] = [];
  readonly dc = new Map<string, GDcDataDiffKey>();
  dcBreak = 0;

  free(): void {
    for (const key of this.keys) GDcDataDiffKey.pool.free(key);
    this.keys.length = 0;
    this.dc.clear();
    this.type = GDcBatchType.No;
    this.dcBreak = 0;
  }
}

const byCost = (a: { dcBreak: number }, b: { dcBreak: number }) => b.dcBreak - a.dcBreak;

/** What the nodes of one layer share. */
export class GDcDataDiff {
  readonly types: GDcDataDiffType[] = [];

  /** Notes that the node at this place of the layer draws with this key; call it in the layer's order. */
  add(type: GDcBatchType, key: string, place: number, sortMode: GDcSortMode): void {
    const family = this.types.find((known) => known.type === type) ?? this.addFamily(type);
    let known = family.dc.get(key);
    if (!known) {
      known = GDcDataDiffKey.pool.alloc();
      known.key = key;
      known.sortMode = sortMode;
      family.keys.push(known);
      family.dc.set(key, known);
    }
    if (!known.count || known.list[known.count - 1] !== place - 1) {
      known.dcBreak++;
      family.dcBreak++;
    }
    known.list[known.count++] = place;
  }

  /** What costs most comes first. */
  sort(): void {
    this.types.sort(byCost);
    for (const { keys } of this.types) keys.sort(byCost);
  }

  get dcBreak(): number {
    return this.types.reduce((sum, family) => sum + family.dcBreak, 0);
  }

  clear(): void {
    for (const family of this.types) GDcDataDiffType.pool.free(family);
    this.types.length = 0;
  }

  private addFamily(type: GDcBatchType): GDcDataDiffType {
    const family = GDcDataDiffType.pool.alloc();
    family.type = type;
    this.types.push(family);
    return family;
  }
}
