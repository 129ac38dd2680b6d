/*
 * Copies recorded music and effects into the content store and lists them under sound/. Both go
 * through one helper, which names the stored file by source and hash, so paths with the same
 * source share it.
 */
import { readFileSync } from 'node:fs';
import { effects, heard, KINDS } from '../../content/effects';
import { recordings as effectRecordings } from '../../content/effects/recordings';
import { music } from '../../content/music';
import { recordings } from '../../content/music/recordings';
import type { ContentStore, ManifestEntry } from './store';

/** Adds the sounds, which are committed as recordings. A recording that several paths play is stored once. */
export async function buildSounds(store: ContentStore) {
  const add = async (path: string, source: string, hash: string | undefined, more: Partial<ManifestEntry>) => {
    // The folder in the source names the script to run: music/ leads to npm run music.
    if (!hash) throw new Error(`"${source}" is written down but not recorded: npm run ${source.split('/')[0]}`);
    const file = new URL(`../../content/${source}.mp3`, import.meta.url);
    const url = await store.file(`sound/${source}-${hash}.mp3`, () => readFileSync(file));
    store.add(`sound/${path}`, { kind: 'sound', url, ...more });
  };
  for (const [path, name] of Object.entries(music)) {
    // Without a recording, file stays undefined here and add throws.
    const { file, loop } = recordings[name] ?? {};
    await add(path, `music/${name}`, file, loop ? { loop } : {});
  }
  for (const [path, name] of Object.entries(heard)) {
    const { stray } = KINDS[effects[name]!.kind];
    await add(path, `effects/${name}`, effectRecordings[name]?.file, stray ? { stray } : {});
  }
}
