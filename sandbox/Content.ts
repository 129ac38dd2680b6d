import { existsSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { isDeepStrictEqual } from 'node:util';
import { inflate } from 'pako';
import { AnalysesConfig } from '../src/config/analysesConfig';
import { EDITABLE_TABLES, type EditableTable } from '../src/config/editableFiles';
import { Edits } from './Edits';

const BUILT = fileURLToPath(new URL('../.cache/public/content', import.meta.url));
const CONFIG = 'config/game/';
const TABLES = `${CONFIG}data`;

type Table = Record<string, unknown>;

/**
 * The demo content as it was last built, with what the editor has saved laid over it. The game's tables go to the
 * readers that the client uses too.
 */
export class Content {
  /** Texts, file ids and single resources. The tables themselves are held by the readers in `src/config/`. */
  readonly config = new AnalysesConfig();
  private files: Record<string, { url: string; isShared?: boolean }> = {};
  /** The tables as they were built; unpacked when the editor first asks for them. */
  private built: Record<string, Table | undefined> | null = null;
  private version = 0;
  private loading = Promise.resolve();

  constructor(
    private readonly folder = BUILT,
    readonly edits = new Edits(),
  ) {
    this.config.source = {
      loadBytes: async (path) => this.read(path),
      loadJson: async (path) => this.edited(path) ?? this.readJson(path),
    };
  }

  /** Loads the content again if it was rebuilt. Without any built content the servers run with empty tables. */
  refresh(): Promise<void> {
    const manifest = join(this.folder, 'manifest.json');
    const version = existsSync(manifest) ? statSync(manifest).mtimeMs : this.version;
    if (version !== this.version) {
      this.version = version;
      this.loading = this.load(manifest).catch((error) => console.error(manifest, error));
    }
    return this.loading;
  }

  /** A single JSON resource; null when the content has none. */
  async json<T>(path: string): Promise<T | null> {
    await this.refresh();
    return (this.edited(path) ?? (Object.hasOwn(this.files, path) ? this.readJson(path) : null)) as T | null;
  }

  /** A copy of the table, edits included, which the caller may change. */
  table<Row>(name: EditableTable): Record<string, Row> {
    return { ...structuredClone(this.builtTable(name)), ...this.edits.get<Table>(name) } as Record<string, Row>;
  }

  /** Saves only records that differ from the demo content, so that all others follow later changes of the content. */
  saveRecords(name: EditableTable, records: Table): void {
    const built = this.builtTable(name);
    const all = Object.entries({ ...this.edits.get<Table>(name), ...records });
    this.edits.set(name, Object.fromEntries(all.filter(([id, record]) => !isDeepStrictEqual(record, built[id]))));
    this.config.analysesJson(name, this.table(name));
  }

  private builtTable(name: EditableTable): Table {
    this.built ??= JSON.parse(inflate(this.read(TABLES), { toText: true }));
    return this.built![name] ?? {};
  }

  private edited(path: string): unknown {
    return path.startsWith(CONFIG) ? this.edits.get(path.slice(CONFIG.length)) : null;
  }

  private async load(manifest: string): Promise<void> {
    this.files = JSON.parse(readFileSync(manifest, 'utf8')).files;
    this.built = null;
    if (!Object.hasOwn(this.files, TABLES)) return;
    await this.config.loadWxGameZipAssets();
    for (const name of EDITABLE_TABLES) if (this.edits.get(name)) this.config.analysesJson(name, this.table(name));
  }

  private readJson(path: string): unknown {
    const bytes = this.read(path);
    if (!this.files[path]!.isShared) return JSON.parse(new TextDecoder().decode(bytes));
    return JSON.parse(JSON.parse(inflate(bytes, { toText: true }))[path]);
  }

  private read(path: string): Uint8Array {
    const file = Object.hasOwn(this.files, path) && this.files[path];
    if (!file) throw new Error(`no content "${path}"`);
    return readFileSync(join(this.folder, file.url));
  }
}
