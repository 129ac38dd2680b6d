/*
 * Stores the recording behind each music path and lists it under sound/, one path after another;
 * paths with the same name lead to the same stored file.
 */
import { readFileSync } from 'node:fs';
import type { Recording } from '../../content/music/recordings';
import type { ContentStore } from './store';

/** Several paths may play one recording, which is stored once. */
export async function buildMusic(
  store: ContentStore,
  music: Readonly<Record<string, string>>,
  recordings: Readonly<Record<string, Recording>>,
) {
  for (const [path, name] of Object.entries(music)) {
    const recording = recordings[name];
    // One missing recording stops the build here, before later paths are added.
    if (!recording) throw new Error(`"${name}" has notes but no recording: npm run music`);
    const source = new URL(`../../content/music/${name}.mp3`, import.meta.url);
    const url = await store.file(`sound/music/${name}-${recording.file}.mp3`, () => readFileSync(source));
    store.add(`sound/${path}`, { kind: 'sound', url, ...(recording.loop && { loop: recording.loop }) });
  }
}
