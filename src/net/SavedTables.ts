/** Halls write the same table in their own way. */
const plain = (json: string): string => JSON.stringify(JSON.parse(json));

/**
 * The tables that editors save as a whole, as JSON by name. For a while, some halls go on telling what a save has replaced:
 * the next one would be based on that, and undo the one before.
 */
export class SavedTables {
  private readonly newest = new Map<string, string>();
  private readonly replaced = new Set<string>();

  /** Returns what the hall has told, or what was saved since. */
  hear(name: string, told: string): string {
    const text = plain(told);
    const newest = this.newest.get(name);
    if (newest && this.replaced.has(name + text)) return newest;
    this.newest.set(name, text);
    return text;
  }

  save(name: string, json: string): void {
    const text = plain(json);
    this.replaced.add(name + this.newest.get(name));
    this.replaced.delete(name + text);
    this.newest.set(name, text);
  }
}
