import { Hearsay } from '../core/hearsay';

/**
 * The tables that editors save as a whole. For a while, some halls go on telling what a save has replaced: the next one
 * would be based on that, and undo the one before.
 */
export class SavedTables {
  private readonly hearsay = new Map<string, Hearsay>();
  /** As JSON, by name. */
  private readonly newest = new Map<string, string>();

  /** Returns what the hall has told, or what was saved since. */
  hear(name: string, told: string): unknown {
    const table = JSON.parse(told);
    const hearsay = this.hearsayOf(name);
    const newest = this.newest.get(name);
    if (newest && hearsay.isOld(table)) return JSON.parse(newest);
    hearsay.hear(table);
    this.newest.set(name, told);
    return table;
  }

  save(name: string, json: string): void {
    this.hearsayOf(name).replace(JSON.parse(json));
    this.newest.set(name, json);
  }

  private hearsayOf(name: string): Hearsay {
    const hearsay = this.hearsay.get(name) ?? new Hearsay();
    this.hearsay.set(name, hearsay);
    return hearsay;
  }
}
