import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { deflate } from 'pako';
import { filesIn, replaceFile } from '../files.mjs';

/** What the client asks for by path, and where it finds it. Sizes are in design units, rects in stored pixels. */
export interface ManifestEntry {
  kind: 'picture' | 'atlasFrame' | 'skeleton' | 'json' | 'text' | 'bytes' | 'sound';
  url: string;
  /** The file holds the texts of many assets, by their paths, and is packed. */
  isShared?: true;
  size?: readonly [number, number];
  border?: readonly [left: number, right: number, top: number, bottom: number];
  atlas?: string;
  rect?: readonly [x: number, y: number, width: number, height: number];
  /** For music: the part of the file that is repeated, in seconds. */
  loop?: readonly [from: number, to: number];
  /** For effects: how much the pitch varies by chance. 0.05 makes it up to 5 % higher or lower. */
  stray?: number;
}

export const hashOf = (...parts: (string | Uint8Array)[]) => {
  const hash = createHash('sha1');
  for (const part of parts) hash.update(part).update('\0');
  return hash.digest('hex').slice(0, 12);
};

/** The folder of built files. Names carry a hash of what made them, so that a file that exists is never made again. */
export class ContentStore {
  readonly files: Record<string, ManifestEntry> = {};
  /** Small texts by their paths. They reach the client in one file, since each of its own would cost a request. */
  readonly texts: Record<string, string> = {};
  private readonly kept = new Set(['manifest.json']);
  made = 0;

  constructor(readonly folder: string) {
    mkdirSync(folder, { recursive: true });
  }

  /** Makes the file unless an earlier build has made it. Returns its name. */
  async file(name: string, make: () => Uint8Array | string | Promise<Uint8Array | string>) {
    const path = join(this.folder, name);
    this.kept.add(name);
    if (!existsSync(path)) {
      mkdirSync(dirname(path), { recursive: true });
      // The file gets its name only when it is complete. Half a file would never be made again.
      replaceFile(path, await make());
      this.made++;
    }
    return name;
  }

  read(name: string): string {
    return readFileSync(join(this.folder, name), 'utf8');
  }

  add(path: string, entry: ManifestEntry) {
    if (this.files[path]) throw new Error(`two sources for "${path}"`);
    this.files[path] = entry;
  }

  addText(path: string, text: string, entry: Omit<ManifestEntry, 'url'>) {
    this.texts[path] = text;
    this.add(path, { ...entry, url: '', isShared: true });
  }

  /** Writes the manifest last, so that a failed build leaves the earlier one intact. Then removes older files. */
  async finish() {
    const texts = JSON.stringify(Object.fromEntries(Object.entries(this.texts).sort()));
    const url = await this.file(`texts-${hashOf(texts)}.bin`, () => deflate(texts, { level: 9 }));
    for (const path of Object.keys(this.texts)) this.files[path]!.url = url;
    writeFileSync(join(this.folder, 'manifest.json'), JSON.stringify({ files: this.files }));
    this.sweep();
  }

  /** Removes the files of earlier builds that this one has not asked for. */
  sweep() {
    for (const name of filesIn(this.folder)) if (!this.kept.has(name)) rmSync(join(this.folder, name));
  }
}
