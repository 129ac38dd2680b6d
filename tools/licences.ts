/** Lists the licences of all that others have made and the release contains. They ask for that in every copy. */
import { existsSync, readFileSync } from 'node:fs';
import type { Plugin, Rolldown } from 'vite';

/** What Vite knows of a package in the scripts. */
interface Licence {
  name: string;
  version: string;
  identifier?: string;
  /** The package's licence file. */
  text?: string;
}

/** Vite's own list of these, which does not stay in the release. */
const FOUND = 'licences.json';
const INTRODUCTION = 'This game contains works of others. These are their licences.\n';
const COMMENT = /\/\*[\s\S]*?\*\/|(^[ \t]*\/\/.*\n)+/gm;
const COMMENT_MARK = /^[ \t]*(\/\*+|\*+\/|\*|\/\/) ?/gm;
const NAMES_OWNER = /(©|\(c\)|copyright) +\d{4}/i;

const read = (path: string) => readFileSync(`${import.meta.dirname}/../${path}`, 'utf8');
const section = (title: string, ...texts: string[]) =>
  `${'='.repeat(80)}\n${title}\n\n${texts.map((text) => text.trim()).join('\n\n')}\n`;

/** The comments of a module that name an owner: some packages contain code of others, under a licence of its own. */
function noticesIn(id: string): string[] {
  const sources = [readFileSync(id, 'utf8')];
  // Many packages are published without comments, which then only stand in the source map.
  if (existsSync(`${id}.map`)) sources.push(...(JSON.parse(readFileSync(`${id}.map`, 'utf8')).sourcesContent ?? []));
  const comments = sources.flatMap((source) => source.match(COMMENT) ?? []);
  return comments.filter((text) => NAMES_OWNER.test(text)).map((text) => text.replace(COMMENT_MARK, ''));
}

/** Writes `licences.txt`, which contains each of these licences. */
export const licences: Plugin = {
  name: 'licences',
  config: () => ({ build: { license: { fileName: FOUND } } }),
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const found: Licence[] = JSON.parse(String((bundle[FOUND] as Rolldown.OutputAsset).source));
      delete bundle[FOUND];
      const all = Object.values(bundle).flatMap((file) => (file.type === 'chunk' ? file.moduleIds : []));
      // Of the font's files, the scripts hold only the addresses.
      const modules = all.filter((id) => !id.endsWith('?url'));
      const packages = found.map(({ name, version, identifier = 'as follows', text }) => {
        if (!text) return this.error(`${name} has no licence file. Add what it asks for to tools/licences.ts.`);
        const notices = modules.filter((id) => id.includes(`/node_modules/${name}/`)).flatMap(noticesIn);
        return section(`${name} ${version}: ${identifier}`, text, ...new Set(notices));
      });
      const font = section(
        'Noto Sans SC, for devices without a Chinese font: OFL-1.1',
        // The font names its owner so; the package does not.
        "(c) 2014-2021 Adobe (http://www.adobe.com/), with Reserved Font Name 'Source'.",
        read('node_modules/@fontsource/noto-sans-sc/LICENSE'),
      );
      const recordings = section('Music and effects', read('content/music/LICENSE.md'));
      const source = [INTRODUCTION, ...packages, font, recordings].join('\n');
      this.emitFile({ type: 'asset', fileName: 'licences.txt', source });
    },
  },
};
