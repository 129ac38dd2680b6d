/** Collects the examples of all screens. The gallery, `npm run tour` and `tests/form/examples.test.ts` show them. */
import { formMgr } from '../core/formMgr';
import { FormPath } from '../define/client';

type Show = () => unknown;

/**
 * The default export of a feature's "examples.ts". An example's name is the screen's name, followed by ".state" if the
 * screen has several. The account "demo" is logged in by default, "fresh" is a beginner's, and null means that nobody
 * is logged in.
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
 * Loads all examples, sorted by feature, or only those of one feature, without the code of the others. A screen without
 * an example gets one that opens it without arguments.
 */
export async function loadExamples(feature?: string): Promise<Example[]> {
  const files = Object.keys(FILES).filter((file) => !feature || featureOf(file) === feature);
  const written = (await Promise.all(files.map(examplesIn))).flat();
  const plain = PREFABS.flatMap(plainExample).filter(({ name }) => !written.some((one) => screenOf(one.name) === name));
  return [...written, ...plain].sort((a, b) => a.feature.localeCompare(b.feature));
}

/** Finds an example by its name, or the first example of a screen by the screen's name. */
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
