import { deflate } from 'pako';
import { type ContentStore, hashOf } from './store';

/** What a battle reads by the dozen. */
const SMALL = /^(animation|config\/game\/battle)\//;

interface Tables {
  /** The files of the packed configuration, by name. */
  packed: Record<string, unknown>;
  /** Resources that the client loads one by one, by path. */
  resources: Record<string, unknown>;
}

export async function buildTables(store: ContentStore, { packed, resources }: Tables) {
  const text = JSON.stringify(packed);
  const path = 'config/game/data';
  const url = await store.file(`${path}-${hashOf(text)}.bin`, () => deflate(text, { level: 9 }));
  store.add(path, { kind: 'bytes', url });
  await Promise.all(
    Object.entries(resources).map(async ([path, resource]) => {
      const json = JSON.stringify(resource);
      if (SMALL.test(path)) store.addText(path, json, { kind: 'json' });
      else store.add(path, { kind: 'json', url: await store.file(`${path}-${hashOf(json)}.json`, () => json) });
    }),
  );
}
