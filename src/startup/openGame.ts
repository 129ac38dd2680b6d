import { assets, startEngine } from '../engine';
import { BrowserBackend } from '../engine/render/backend';
import { readAhead } from '../engine/render/files';

/** Starts the engine on the page, and registers all content and prefabs, so that they can be loaded. */
export async function openGame(): Promise<void> {
  const content = `${import.meta.env.BASE_URL}content/`;
  // The list of files comes while the engine starts.
  void readAhead(`${content}manifest.json`, 'no-cache');
  if (import.meta.env.MODE !== 'production') Object.assign(globalThis, { dev: (await import('./dev')).dev });
  startEngine(await BrowserBackend.open());
  assets.addPrefabs(import.meta.glob(['./*.prefab.ts', '../form/**/*.prefab.ts', '!../form/admin/*']));
  if (import.meta.env.MODE !== 'production') assets.addPrefabs(import.meta.glob('../form/admin/*.prefab.ts'));
  await assets.init(content);
}
