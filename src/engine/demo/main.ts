/** A page that shows only the engine: one panel for each of its parts, to look at and to measure. */
import { assets } from '../assets/assets';
import { instantiate } from '../assets/copy';
import { prefab } from '../assets/prefab';
import { ui } from '../assets/ui';
import { Component } from '../core/component';
import { find, game } from '../core/loop';
import type { Node } from '../core/node';
import { platform } from '../platform';
import { BrowserBackend } from '../render/backend';
import { startEngine } from '../start';
import { Button } from '../ui/button';
import { CacheMode, Label } from '../ui/label';
import { panels } from './panels';
import { measureSprites, sprites } from './sprites';

/** Shows what the frames of the last second have cost. */
class Costs extends Component {
  /**
   * The label's text is written again in each frame. The component needs a Label on its own node,
   * so it can only be used as below, in the `with` of a text.
   */
  override update(): void {
    const { fps, renderMs, drawCalls, triangles } = game.stats;
    const text = `${fps.toFixed(0)} fps · ${renderMs.toFixed(2)} ms · ${drawCalls} draw calls · ${triangles} triangles`;
    this.node.getComponent(Label)!.text = text;
  }
}

startEngine(await BrowserBackend.open());
await assets.init('/content/');
/**
 * The part before `.prefab.ts` becomes the name to load: the panel `pictures` is added as
 * `pictures.prefab.ts`, and `show` asks for `prefabs/pictures`.
 */
const sources = Object.entries(panels).map(
  ([name, { view }]) => [`${name}.prefab.ts`, async () => ({ default: view })] as const,
);
assets.addPrefabs(Object.fromEntries(sources));
assets.addPrefabs({
  'costs.prefab.ts': async () => ({
    default: prefab(null, {}, () => [
      ui.text('', { at: [0, 335], fontSize: 16, color: '#FFB938', cacheMode: CacheMode.CHAR, with: [Costs] }),
    ]),
  }),
  'menu.prefab.ts': async () => ({
    default: prefab(null, { at: [0, -320] }, () =>
      ['sprites', ...Object.keys(panels)].map((name, i) =>
        ui.plain({
          name,
          at: [-700 + i * 128, 0],
          size: [120, 46],
          sprite: 'image/form/base/button_secondary_m',
          with: [Button],
          label: panels[name]?.title ?? '精灵',
        }),
      ),
    ),
  }),
});

/**
 * Set by the scene's callback, without a wait. Everything below `runScene` relies on that callback
 * having run by then.
 */
let canvas!: Node;
game.addScene('demo', (node) => {
  canvas = node;
});
game.runScene('demo');

let shown: Node | null = null;
/**
 * `sprites` has no entry in `panels`: it builds its own node on the canvas. Other names must be
 * keys of `panels`.
 */
async function show(name: string): Promise<void> {
  shown?.destroy();
  if (name === 'sprites') {
    shown = (await sprites(canvas)).node;
  } else {
    shown = instantiate(await assets.load(`prefabs/${name}`, 'prefab'));
    canvas.addChild(shown, 0);
    // A promise from `run` is not awaited, so `show` may end while the panel is still loading its
    // figures or sounds.
    panels[name]?.run?.(shown);
  }
}

/**
 * Without a `panel` in the query the pictures come first. With `none` the canvas stays empty, but
 * the globals below are still set for the console.
 */
const wanted = platform.query.panel ?? 'pictures';
if (wanted !== 'none') {
  const menu = instantiate(await assets.load('prefabs/menu', 'prefab'));
  for (const item of menu.children) item.on('click', () => show(item.name));
  canvas.addChild(menu);
  canvas.addChild(instantiate(await assets.load('prefabs/costs', 'prefab')));
  await show(wanted);
}

Object.assign(globalThis, { demo: { game, find, show }, bench: { sprites: () => measureSprites(canvas) } });
