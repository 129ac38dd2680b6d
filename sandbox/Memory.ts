import { existsSync, readFileSync, renameSync } from 'node:fs';
import { replaceFile } from '../tools/files.mjs';
import { type SavedWorld, savedWorldOf } from './saved';
import type { World } from './World';

/** Changes within this time are written together. */
const WRITE_AFTER_MS = 200;

/** Keeps the accounts, and what they share, in a file from one run to the next. */
export class Memory {
  private written = '';
  private isDue = false;

  constructor(
    private readonly world: World,
    private readonly path: string,
  ) {}

  /** Null without a file. A damaged file is renamed and kept, since somebody may want to repair it. */
  read(): SavedWorld | null {
    if (!existsSync(this.path)) return null;
    const saved = savedWorldOf(parse(readFileSync(this.path, 'utf8')));
    if (saved) return saved;
    const aside = `${this.path}.damaged-${Date.now()}`;
    renameSync(this.path, aside);
    this.world.log(`The saved accounts are damaged, so all start anew. The file is now ${aside}`);
    return null;
  }

  /** Call this after anything that may have changed the accounts: a write follows soon. */
  touch(): void {
    if (this.isDue) return;
    this.isDue = true;
    this.world.after(WRITE_AFTER_MS, () => this.write());
  }

  write(): void {
    this.isDue = false;
    const text = JSON.stringify({ accounts: this.world.accounts.saved(), kept: this.world.kept } satisfies SavedWorld);
    if (text === this.written) return;
    replaceFile(this.path, text, { mode: 0o600, flush: true });
    this.written = text;
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}
