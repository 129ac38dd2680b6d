import { Pool } from '../Pool';
import { GDcBatchType, GDcDisType, GDcSortMode } from './enums';
import type { GDcDataNode } from './GDcDataNode';

/** The nodes of one layer that can share a draw call. */
export class GDcDataDiffKey {
  static readonly pool = new Pool(() => new GDcDataDiffKey(), 0);
  /** Place of the last member in the layer. */
  right = -1;
  readonly list: GDcDataNode[] = [];
  sortMode = GDcSortMode.Top;
  /** Draw calls that these nodes cost in their present order. */
  dcBreak = 0;

  free(): void {
    this.right = -1;
    this.list.length = 0;
    this.sortMode = GDcSortMode.Top;
    this.dcBreak = 0;
  }
}

/** The keys of one family of drawings, with the nodes of each key. */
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

/** The nodes of one layer, grouped by what they need to share a draw call. */
export class GDcDataDiff {
  readonly types: GDcDataDiffType[] = [];

  /** Adds the node at this place of the layer to its group. Call it in the layer's order. */
  add(type: GDcBatchType, key: string, data: GDcDataNode, place: number): void {
    const family = this.types.find((known) => known.type === type) ?? this.addFamily(type);
    let known = family.dc.get(key);
    if (!known) {
      known = GDcDataDiffKey.pool.alloc();
      if (data.disType === GDcDisType.Sprite) known.sortMode = GDcSortMode.End;
      family.keys.push(known);
      family.dc.set(key, known);
    }
    if (!known.list.length || known.right !== place - 1) {
      known.dcBreak++;
      family.dcBreak++;
    }
    known.right = place;
    known.list.push(data);
  }

  /** Puts the groups that cost most draw calls first. */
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
