import { expect, test } from 'vitest';
import { game, Sprite } from '../../src/engine';
import { loadExamples } from '../../src/gallery/examples';
import { nameOddly, rawNames } from '../play/oddNames';
import { openAs, openLoggedOut } from '../play/openAs';

const examples = await loadExamples();

/** Scenes that are shown as small as icons: a screen leaves out most of their dots. Icons themselves are plain enough. */
const crumbled = () =>
  game.root
    .findComponents(Sprite)
    .filter(({ node, kind }) => node.activeInHierarchy && kind === 'plain')
    .filter(({ node, frame }) => frame && frame.height > Math.max(100, 3 * node.height * Math.abs(node.worldMatrix.d)))
    .map(({ frame }) => frame!.name);

test('no two examples have one name', () => {
  const names = examples.map(({ name }) => name);
  expect(names.filter((name, i) => names.indexOf(name) !== i)).toEqual([]);
});

for (const { feature, name, account, show } of examples) {
  test(`${feature}: ${name} shows itself without a fault, and no name as raw as another player wrote it`, async () => {
    const me = await (account ? openAs(account, nameOddly) : openLoggedOut());
    await me.finish(show());
    await me.wait(1);
    expect([me.faults(), rawNames(me.texts())]).toEqual([[], []]);
    expect([...me.screens(), ...me.texts()]).not.toEqual([]);
    // The editor shows whole maps at a glance.
    if (feature !== 'editor') expect(crumbled()).toEqual([]);
  });
}
