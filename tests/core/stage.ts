import { formMgr } from '../../src/core/formMgr';
import { assets, game, Node, type PrefabSource } from '../../src/engine';
import { run } from '../../src/engine/headless';

const PNG = new Uint8Array([0x89, 0x50, 0x4e, 0x47]);

/** The engine with a scene for screens, with pictures of these names and prefabs by their paths. */
export async function openStage(pictures: string[], prefabs: Record<string, PrefabSource>): Promise<void> {
  const files = Object.fromEntries(pictures.map((path) => [path, { kind: 'picture', url: `${path}.png` }]));
  run({
    files: {
      '/content/manifest.json': JSON.stringify({ files }),
      ...Object.fromEntries(pictures.map((path) => [`/content/${path}.png`, PNG])),
    },
  });
  await assets.init('/content/');
  assets.addPrefabs(
    Object.fromEntries(
      Object.entries(prefabs).map(([path, source]) => [
        `${path.replace(/^prefabs\//, '')}.prefab.ts`,
        async () => ({ default: source }),
      ]),
    ),
  );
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
