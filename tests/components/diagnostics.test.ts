/*
 * Taps the batching switch of the diagnostics panel and checks when the change takes hold, reading
 * a label's `revision` to see whether it was drawn anew.
 */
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
  expect({ color: drawcall.color, text: drawcall.text, revision: label.revision }).toEqual({
    color: '#00ff00',
    text: `dc: ${game.stats.drawCalls}`,
    revision: 0,
  });

  // Two taps before the next frame cancel each other out, so nothing is drawn anew.
  tap(batchingToggle.node);
  tap(batchingToggle.node);
  await play(0.1);
  expect(label.revision).toBe(0);
  tap(batchingToggle.node);
  // After one tap the colour changes at once, but `render.batching` keeps its value until the next
  // frame. Switching in between would mix both ways of drawing in one frame.
  expect({ color: drawcall.color, isBatching: render.batching }).toEqual({ color: '#ff0000', isBatching: true });
  await play(0.1);
  expect({ isBatching: render.batching, revision: label.revision }).toEqual({ isBatching: false, revision: 1 });
});
