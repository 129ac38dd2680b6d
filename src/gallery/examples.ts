/** The ways to show each screen filled: for the gallery, the tour, and the test that walks through them all. */
import { formMgr } from '../core/formMgr';
import { FormPath } from '../define/constant';

type Show = () => unknown;

/**
 * The default export of a feature's "examples.ts". A name is that of the screen, with ".state" behind it where there
 * are several. The player "demo" has logged in, unless another account is named; "fresh" is a beginner,
 * and with null nobody has.
 */
export type Examples = Record<string, Show | { account: string | null; show: Show }>;

export interface Example {
  name: string;
  feature: string;
  account: string | null;
  show: Show;
}

const FILES = import.meta.glob<Examples>('/src/{form,scene,gallery}/*/**/examples.ts', { import: 'default' });
const PREFABS = Object.keys(import.meta.glob('/src/form/**/*{Form,From,Tips,Scene}.prefab.ts'));

const featureOf = (file: string) => file.split('/')[3]!;
const screenOf = (example: string) => example.split('.')[0];

/**
 * All examples, by feature, or those of one, which spares the rest of the game's code. A screen that has none needs
 * none: it is opened without arguments.
 */
export async function loadExamples(feature?: string): Promise<Example[]> {
  const files = Object.keys(FILES).filter((file) => !feature || featureOf(file) === feature);
  const written = (await Promise.all(files.map(examplesIn))).flat();
  const plain = PREFABS.flatMap(plainExample).filter(({ name }) => !written.some((one) => screenOf(one.name) === name));
  return [...written, ...plain].sort((a, b) => a.feature.localeCompare(b.feature));
}

/** The example of that name, or the first of that screen. */
export function findExample(examples: readonly Example[], name: string): Example {
  const found = examples.find((one) => one.name === name) ?? examples.find((one) => screenOf(one.name) === name);
  if (!found) throw new Error(`There is no example "${name}".`);
  return found;
}

async function examplesIn(file: string): Promise<Example[]> {
  return Object.entries(await FILES[file]!()).map(([name, example]) => ({
    name,
    feature: featureOf(file),
    ...(typeof example === 'function' ? { account: 'demo', show: example } : example),
  }));
}

function plainExample(file: string): Example[] {
  const path: string = file.replace('/src/', 'prefabs/').replace('.prefab.ts', '');
  if (!Object.values<string>(FormPath).includes(path)) return [];
  const name = path.slice(path.lastIndexOf('/') + 1);
  return [{ name, feature: featureOf(file), account: 'demo', show: () => formMgr.openFormPath(path) }];
}
