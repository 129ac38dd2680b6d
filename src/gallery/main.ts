/** The gallery: every part of the kit and the engine in all its states. */
import { assets, game, instantiate, ProgressBar, platform } from '../engine';
import { openGame } from '../startup/openGame';

await openGame();
game.addScene('gallery', () => {});
game.runScene('gallery');
const page = platform.query.page ?? 'KitPage';
const prefab = await assets.load(`prefabs/gallery/${page}`, 'prefab');
const node = instantiate(prefab);
for (const bar of node.findComponents(ProgressBar)) bar.progress = 0.64;
game.root.child('Canvas')?.addChild(node);
Object.assign(globalThis, { galleryReady: true });
