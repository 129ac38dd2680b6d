import { existsSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { AnalysesConfig } from '../src/config/analysesConfig';

const BUILT = fileURLToPath(new URL('../.cache/public/content', import.meta.url));
const TABLES = 'config/game/data';

/** The demo content as it was last built. The game's tables go to the readers that the client uses too. */
export class Content {
  /** Texts, file ids and single resources; the tables themselves are with the readers. */
  readonly config = new AnalysesConfig();
  private files: Record<string, { url: string }> = {};
  private version = 0;
  private loading = Promise.resolve();

  constructor(private readonly folder = BUILT) {
    this.config.source = {
      loadBytes: (path) => this.read(path),
      loadJson: async (path) => JSON.parse(new TextDecoder().decode(await this.read(path))),
    };
  }

  /** Takes over what was built since the last time. Without any content everything goes on, with empty tables. */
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
    return Object.hasOwn(this.files, path) ? ((await this.config.source.loadJson(path)) as T) : null;
  }

  private async load(manifest: string): Promise<void> {
    this.files = JSON.parse(readFileSync(manifest, 'utf8')).files;
    if (Object.hasOwn(this.files, TABLES)) await this.config.loadWxGameZipAssets();
  }

  private async read(path: string): Promise<Uint8Array> {
    const file = Object.hasOwn(this.files, path) && this.files[path];
    if (!file) throw new Error(`no content "${path}"`);
    return readFileSync(join(this.folder, file.url));
  }
}
