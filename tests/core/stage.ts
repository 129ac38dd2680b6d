import { pictures } from '../../content/pictures';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { assets, type Entry, game, Node } from '../../src/engine';
import { run } from '../../src/engine/headless';
import '../play/printedNodes';

const PNG = new Uint8Array([0x89, 0x50, 0x4e, 0x47]);

/**
 * Starts the engine with a scene for screens, the prefabs of all screens, and all pictures, which have only their
 * sizes. Prefabs and pictures that only this test needs are given by their paths.
 */
export async function openStage(prefabs: Record<string, Entry> = {}, others: string[] = []): Promise<void> {
  const all = [...pictures, ...others.map((path) => ({ path, size: undefined }))];
  const files = Object.fromEntries(all.map(({ path, size }) => [path, { kind: 'picture', url: `${path}.png`, size }]));
  run({
    files: {
      '/content/manifest.json': JSON.stringify({ files }),
      ...Object.fromEntries(all.map(({ path }) => [`/content/${path}.png`, PNG])),
    },
  });
  await assets.init('/content/');
  assets.addPrefabs(import.meta.glob('../../src/form/**/*.prefab.ts'));
  for (const [path, source] of Object.entries(prefabs)) {
    assets.addPrefabs({ [`${path.replace(/^prefabs\//, '')}.prefab.ts`]: async () => ({ default: source }) });
  }
  // The message box is loaded first, as in the game, so that it can tell of errors. Loading takes real time, and `play`
  // would not wait for that.
  await assets.load(FormPath.BASE_TIPS, 'prefab');
  game.addScene('stage', (canvas) => {
    for (const name of ['MainScene', 'GameUI']) {
      const node = new Node(name);
      node.setSize(1600, 720);
      canvas.addChild(node);
    }
  });
  game.runScene('stage');
  const canvas = game.root.child('Canvas')!;
  formMgr.onLoad(canvas.child('MainScene')!, canvas.child('GameUI')!);
}
