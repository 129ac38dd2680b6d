// Files on all systems alike. It uses Node.js alone, since `npm test` lists its tests before anything is installed.
import { readdirSync, renameSync, writeFileSync } from 'node:fs';
import { join, relative, sep } from 'node:path';

/**
 * All files in a folder and in those below it, as paths from there. They are written with "/" on every system, so that
 * they can be compared, cut and joined as text.
 */
export const filesIn = (folder) =>
  // biome-ignore lint/plugin: this is where the separators are replaced.
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)).replaceAll(sep, '/'));

const TRIES = 20;
const PAUSE_MS = 50;

/** Writes a new file and then renames it, so that a crash leaves the old file intact. */
export function replaceFile(path, data, options = {}) {
  const draft = `${path}.${process.pid}`;
  writeFileSync(draft, data, options);
  for (let tried = 1; ; tried++) {
    try {
      return renameSync(draft, path);
    } catch (error) {
      // Windows refuses while another program reads the old file, as virus scanners and backups do for a moment.
      if (!['EPERM', 'EACCES', 'EBUSY'].includes(error.code) || tried === TRIES) throw error;
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, PAUSE_MS);
    }
  }
}
