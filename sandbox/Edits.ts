import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';
import { EDITABLE_TABLES, fileOf } from '../src/config/editableFiles';

/** Nothing else is ever written or read, whatever a caller names. */
const NAME = new RegExp(`^(${EDITABLE_TABLES.join('|')}|(map|town)/\\d{1,10}|battle/[a-z]+/0x[0-9a-f]{8})$`);

/**
 * What the editor has saved, by name: "map/10101", "battle/enemy/0x12000001", or a table's, which holds only the records
 * that were changed. Without a folder it ends with the process.
 */
export class Edits {
  private readonly texts = new Map<string, string>();

  constructor(private readonly folder?: string) {
    if (!folder || !existsSync(folder)) return;
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      const name = file.replaceAll(sep, '/').replace(/\.json$/, '');
      if (!NAME.test(name) || !file.endsWith('.json')) continue;
      this.texts.set(name, readFileSync(join(folder, file), 'utf8'));
      // Going on without a damaged file would end in a save over it.
      try {
        this.get(name);
      } catch (cause) {
        throw new Error(`${join(folder, file)} is damaged: mend it or take it away.`, { cause });
      }
    }
  }

  get names(): string[] {
    return [...this.texts.keys()];
  }

  /** A copy of its own for everybody who asks. */
  get<T>(name: string): T | null {
    return JSON.parse(this.texts.get(name) ?? 'null');
  }

  /** Changes with the content. */
  idOf(name: string): string {
    return createHash('sha1')
      .update(this.texts.get(name) ?? '')
      .digest('hex');
  }

  /** Whole, and under another name first: a crash leaves the file as it was. */
  set(name: string, value: unknown): void {
    if (!NAME.test(name)) throw new Error(`"${name}" is nothing that can be edited.`);
    const text = JSON.stringify(value, null, '\t');
    if (this.folder) {
      const path = join(this.folder, fileOf(name));
      mkdirSync(dirname(path), { recursive: true });
      writeFileSync(`${path}.${process.pid}`, text, { flush: true });
      renameSync(`${path}.${process.pid}`, path);
    }
    this.texts.set(name, text);
  }
}
