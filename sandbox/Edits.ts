import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { EDITABLE_TABLES, fileOf } from '../src/config/editableFiles';
import { filesIn, replaceFile } from '../tools/files.mjs';

/** All names that may be read or written: no caller can reach another file. */
const NAME = new RegExp(`^(${EDITABLE_TABLES.join('|')}|(map|town)/\\d{1,10}|battle/[a-z]+/[\\w-]+)$`);

/**
 * What the editor has saved, by name: "map/10101", "battle/enemy/0x12000001", or the name of a table, of which only the
 * changed records are kept. Without a folder, all of it is lost when the process ends.
 */
export class Edits {
  private readonly texts = new Map<string, string>();

  constructor(private readonly folder?: string) {
    if (!folder || !existsSync(folder)) return;
    for (const file of filesIn(folder)) {
      const name = file.replace(/\.json$/, '');
      if (!NAME.test(name) || !file.endsWith('.json')) continue;
      this.texts.set(name, readFileSync(join(folder, file), 'utf8'));
      // Starting without a damaged file would let the next save overwrite it.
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

  /** A new copy for each caller. */
  get<T>(name: string): T | null {
    return JSON.parse(this.texts.get(name) ?? 'null');
  }

  /** A hash of the saved text, by which clients notice a change. */
  idOf(name: string): string {
    return createHash('sha1')
      .update(this.texts.get(name) ?? '')
      .digest('hex');
  }

  set(name: string, value: unknown): void {
    if (!NAME.test(name)) throw new Error(`"${name}" is nothing that can be edited.`);
    const text = JSON.stringify(value, null, '\t');
    if (this.folder) {
      const path = join(this.folder, fileOf(name));
      mkdirSync(dirname(path), { recursive: true });
      replaceFile(path, text, { flush: true });
    }
    this.texts.set(name, text);
  }
}
