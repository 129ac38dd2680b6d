import { expect, test } from 'vitest';
import { loadExamples } from '../../src/gallery/examples';
import { openAs, openLoggedOut } from '../play/openAs';

const examples = await loadExamples();

test('no two examples have one name', () => {
  const names = examples.map(({ name }) => name);
  expect(names.filter((name, i) => names.indexOf(name) !== i)).toEqual([]);
});

for (const { feature, name, account, show } of examples) {
  test(`${feature}: ${name} shows itself without a fault`, async () => {
    const me = await (account ? openAs(account) : openLoggedOut());
    await me.finish(show());
    await me.wait(1);
    expect(me.faults()).toEqual([]);
    expect([...me.screens(), ...me.texts()]).not.toEqual([]);
  });
}
