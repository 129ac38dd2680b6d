import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import { expect, test } from 'vitest';
import { filesIn } from '../../tools/files.mjs';
import { root } from '../../tools/setup.mjs';

const read = (path: string) => readFileSync(join(root, path), 'utf8');
const wordsOf = (text: string) => text.match(/[A-Za-z_]\w+/g) ?? [];

const files = ['src', 'sandbox', 'content', 'tools', 'tests', 'docs'].flatMap((folder) =>
  filesIn(join(root, folder)).map((name) => `${folder}/${name}`),
);
const pages = ['README.md', ...files.filter((path) => path.endsWith('.md'))];
const code = [...files.filter((path) => /\.m?[jt]s$/.test(path)), 'package.json', 'index.html', 'gallery.html'];
const used = new Set(code.filter((path) => path !== 'tests/tools/docs.test.ts').flatMap((path) => wordsOf(read(path))));

/** What is made or left out of the repository, so that no file tells of it. */
const MADE = /^(dist|assets|\.\w+|content\/manifest\.json)/;
const PATH = /^[\w.-]+(\/[\w.-]*)*$/;
const isPath = (name: string) => PATH.test(name) && (name.includes('/') || /\.(ts|md)$/.test(name));
const places = files.map((file) => `/${file.replace(/\.ts$/, '')}/`);
const isThere = (path: string) => places.some((place) => place.includes(`/${path.replace(/(\.ts|\/)$/, '')}/`));

/** "arr…" stands for all names that begin so. */
const isPart = (word: string, name: string) => name.includes('…') && [...used].some((one) => one.includes(word));

const groups = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, group]) => group!);

/** What code examples import or add to, though neither the project nor another example has it. */
function unknownInExamples(example: string): string[] {
  const made = groups(example, /^\/\/ (\S+\.ts)$/gm);
  const exported = groups(example, /^export (?:const|class|function|interface|type) (\w+)/gm);
  const imported = groups(example, /^import (?:type )?\{([^}]*)\}/gm).flatMap(wordsOf);
  return [
    ...groups(example, /^\/\/ (\S+\.ts), /gm).filter((path) => !files.includes(path) && !made.includes(path)),
    ...imported.filter((name) => !used.has(name) && !exported.includes(name)),
  ];
}

/** Names in a page that nothing in the project has. What its own code examples introduce counts as known. */
function unknownIn(page: string): string[] {
  const parts = read(page).split(/^```\w*$/m);
  const text = parts.filter((_, i) => i % 2 === 0).join('\n');
  const example = parts.filter((_, i) => i % 2 === 1).join('\n');
  const exampleWords = new Set(wordsOf(example));
  const links = groups(text, /\]\((?!https?:)([^)#]+)/g);
  const names = groups(text, /`([^`]+)`/g);
  return [
    ...unknownInExamples(example),
    ...links.filter((target) => !existsSync(join(root, dirname(page), target))),
    ...names.filter((name) =>
      isPath(name)
        ? !MADE.test(name) && !isThere(name) && !example.includes(name)
        : !wordsOf(name).every((word) => used.has(word) || exampleWords.has(word) || isPart(word, name)),
    ),
  ];
}

test.each(pages)('%s names only what exists', (page) => expect(unknownIn(page)).toEqual([]));
