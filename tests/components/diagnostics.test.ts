import { expect, it } from 'vitest';
import { expbg } from '../../src/components/diagnostics/expbg';
import { assets, game, instantiate, Label, Node, render } from '../../src/engine';
import { play, tap } from '../../src/engine/headless';
import { openStage } from '../core/stage';

it('switches batching from the next frame on, and has everything drawn anew once', async () => {
  await openStage();
  const canvas = game.root.child('Canvas')!;
  const label = new Node().addComponent(Label);
  const node = instantiate(await assets.load('prefabs/form/tips/expbg', 'prefab'));
  for (const child of [label.node, node]) canvas.addChild(child);
  await play(0.1);
  const { batchingToggle, drawcall } = node.getComponent(expbg)!;
  expect([drawcall.color, drawcall.text, label.revision]).toEqual(['#00ff00', `dc: ${game.stats.drawCalls}`, 0]);

  tap(batchingToggle.node);
  tap(batchingToggle.node);
  await play(0.1);
  expect(label.revision).toBe(0);
  tap(batchingToggle.node);
  expect([drawcall.color, render.batching]).toEqual(['#ff0000', true]);
  await play(0.1);
  expect([render.batching, label.revision]).toEqual([false, 1]);
});
