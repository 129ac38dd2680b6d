/*
 * Guards the places where features from separate files meet: merged tables, the lists that import
 * each feature, and the names taken in shared registries. The folder check works on source text,
 * while the last test relies on the imports above having taken the names already.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { mergeTables } from '../../content/tables/feature';
import '../../sandbox/areas';
import { kept } from '../../sandbox/kept';
import { serve } from '../../sandbox/serve';
import { Label, register } from '../../src/engine';

test('the rows of several features make one table, and a repeated key names both', () => {
  const bag = { labels: { full: '满了' }, experiences: [0] };
  const mail = { labels: { empty: '空的' }, experiences: [100] };
  expect(mergeTables({ bag, mail })).toEqual({ labels: { full: '满了', empty: '空的' }, experiences: [0, 100] });
  expect(() => mergeTables({ bag, shop: { labels: { full: '售罄' } } })).toThrow(/labels\[full\].*bag.*shop/);
});

test.each([
  ['content/tables', 'content/tables/features.ts', /satisfies FeatureTables;/],
  ['content/pictures', 'content/pictures/features.ts', /^export const \w+Pictures\b/m],
  ['sandbox/logic', 'sandbox/areas.ts', /^(serve\w*|onLogin|onSeed)\(/m],
])('no feature in %s lacks its line in %s', (folder, list, isFeature) => {
  const read = (file: string) => readFileSync(file, 'utf8');
  const features = readdirSync(folder).filter(
    (file) => file.endsWith('.ts') && isFeature.test(read(`${folder}/${file}`)),
  );
  // Without this floor, a pattern that matches no file would leave nothing to check and the test
  // would pass.
  expect(features.length).toBeGreaterThan(5);
  // The closing quote belongs to the match, so a line for `bags` does not count for `bag`.
  expect(features.filter((file) => !read(list).includes(`/${file.replace('.ts', '')}'`))).toEqual([]);
});

test.each([
  ['logic/shop/BuyShopProp', () => serve('logic/shop/BuyShopProp', () => 0)],
  ['awards', () => kept('awards', () => ({}))],
  ['Label', () => register('Label', class extends Label {})],
])('nobody takes "%s" from another', (name, take) => {
  expect(take).toThrow(name);
});
