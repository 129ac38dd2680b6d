import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import { root } from './setup.mjs';

export interface Import {
  /** The path of a file from the project's root, or the name of a package. */
  target: string;
  /** An import of a type leaves nothing in the program. A lazy one is loaded after the file that asks for it. */
  kind: 'value' | 'type' | 'lazy';
}

const COMMENT = /^\s*(\/\*[\s\S]*?\*\/|\/\/.*)/gm;
const STATEMENT = /^(?:import|export)\s+(type\s)?(?:[\w\s{},*$]*?\bfrom\s*)?['"]([^'"]+)['"]/gm;
/** An import() is that of a type behind "typeof", or before the name of one. */
const CALL = /(typeof\s+)?\bimport\(\s*['"]([^'"]+)['"]\s*\)(\.[A-Z])?/g;

export function readImports(file: string, source: string): Import[] {
  const code = source.replace(COMMENT, '');
  const statements = [...code.matchAll(STATEMENT)].map(
    ([, type, name]): Import => ({ target: resolve(file, name!), kind: type ? 'type' : 'value' }),
  );
  const calls = [...code.matchAll(CALL)].map(
    ([, before, name, after]): Import => ({ target: resolve(file, name!), kind: before || after ? 'type' : 'lazy' }),
  );
  return [...statements, ...calls];
}

function resolve(file: string, name: string): string {
  if (!name.startsWith('.')) return name;
  const path = join(dirname(file), name);
  const exists = (candidate: string) => existsSync(join(root, candidate));
  return [`${path}.ts`, join(path, 'index.ts'), path].find(exists) ?? `${path}.ts`;
}
