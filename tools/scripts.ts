/** How the release's code is divided into scripts, and how these find each other. */
import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { basename } from 'node:path/posix';
import { minify, type Plugin, type Rolldown, transformWithOxc } from 'vite';
import { root } from './setup.mjs';

type Context = Rolldown.ChunkingContext;

/** Scripts that several features need. Each may need those before it in this list, and none after it. */
const SHARED = ['packages', 'page', 'first', 'common', 'several'];

/** Files that belong to other features than the one whose folder they are in, by the beginnings of their paths. */
export const OWN_WAYS: [feature: string, places: string[]][] = [
  // The first scene loads these by itself: what leads to the login,
  ['first', ['startup/MainScene', 'form/welcome/', 'form/login/']],
  // and what has to be there when the connection is lost.
  ['first', ['form/tips/Loading', 'form/tips/BaseTips', 'form/tips/Reconnect']],
  // Every screen shows some of these.
  ['common', ['form/base/', 'form/tips/', 'form/menu/', 'form/comboBox/']],
  // These screens show cards in small battles, which the town can do without.
  ['guide', ['form/town/BeginnerGuideForm', 'form/town/OpenGuideForm', 'form/town/NpcForm']],
  ['town', ['form/chat/', 'form/notice/', 'form/joyStick/']],
  ['hosts', ['hosts/']],
];

/** The feature of a file. Packages and the gallery belong to none, though they load parts of their own. */
const featureOf = (id: string) =>
  OWN_WAYS.find(([, places]) => places.some((place) => id.includes(`/src/${place}`)))?.[0] ??
  /\/src\/(?:form|scene|startup)\/([^/]+)\//.exec(id)?.[1];

/** Makes one script for each feature, named after its folder, and a few for what several features need. */
export function scriptsByFeature(): Rolldown.CodeSplittingOptions {
  const known = new Map<string, Set<string>>();

  /** The features that load a module, directly or through others. None of our files import each other in a circle. */
  function usersOf(id: string, context: Context): Set<string> {
    const earlier = known.get(id);
    if (earlier) return earlier;
    const users = new Set<string>();
    known.set(id, users);
    const { importers, dynamicImporters } = context.getModuleInfo(id)!;
    const feature = dynamicImporters.length ? featureOf(id) : id.endsWith('/index.html') && 'page';
    if (feature) users.add(feature);
    for (const importer of [...importers]) for (const user of usersOf(importer, context)) users.add(user);
    return users;
  }

  const isEntry = (id: string, context: Context) => context.getModuleInfo(id)!.isEntry;

  function scriptOf(id: string, context: Context): string | null {
    // What a page begins with belongs to that page: the gallery loads the engine, but starts no game.
    const { importers } = context.getModuleInfo(id)!;
    if ([id, ...importers].some((one) => isEntry(one, context))) return null;
    const users = usersOf(id, context);
    if (users.has('page')) return id.includes('/node_modules/') ? 'packages' : 'page';
    if (users.has('first')) return 'first';
    if (users.size <= 1) return [...users][0] ?? null;
    // Every player comes to the town, but not every one sees a battle.
    return users.has('town') || users.has('common') ? 'common' : 'several';
  }

  const groups = SHARED.map((name) => ({
    debugName: name,
    name: (id: string, context: Context) => (scriptOf(id, context) === name ? name : null),
  }));
  return { groups: [...groups, { debugName: 'features', name: scriptOf }] };
}

const PRELOADS = 'const isCss = isCssPreloadUrl(dep);';

/** Loads what a later script needs by imports. Vite would use preloads, of which some browsers keep a failed one. */
export const importsForPreloads: Plugin = {
  name: 'imports-for-preloads',
  config: () => ({
    build: {
      modulePreload: {
        polyfill: false,
        resolveDependencies: (_file, needed, { hostType }) => (hostType === 'js' ? needed : []),
      },
    },
  }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!code.includes(PRELOADS)) this.error('Vite preloads in another way.');
      // The failure is told to whoever needs the script, so it is ignored here.
      return code.replace(PRELOADS, `${PRELOADS} if (!isCss) return void import(dep.href).catch(() => {});`);
    },
  },
};

const FIRST_SCRIPT = 'src/engine/render/firstScript.ts';
const ENTRY = /<script type="module" crossorigin src="\.\/([^"]+)"><\/script>/;

/** It has to run in every browser, so that it can ask players to update theirs. */
async function emitFirstScript(context: Rolldown.PluginContext): Promise<string> {
  const source = await readFile(`${root}/${FIRST_SCRIPT}`, 'utf8');
  const target = 'es2019';
  const { code } = await transformWithOxc(source, FIRST_SCRIPT, { target });
  const small = await minify(FIRST_SCRIPT, code, { module: true, compress: { target } });
  return context.getFileName(context.emitFile({ type: 'asset', name: 'start.js', source: small.code }));
}

/** A script and all that it needs to start. */
function scriptsOf(entry: string, bundle: Rolldown.OutputBundle): string[] {
  const files = new Set([entry]);
  for (const file of files) for (const needed of (bundle[file] as Rolldown.OutputChunk).imports) files.add(needed);
  return [...files];
}

/** The source for a folder one level deeper. One script names the files of the font, which lie beside it. */
const sourceBelow = (file: Rolldown.OutputAsset | Rolldown.OutputChunk) =>
  file.type === 'chunk' ? file.code.replace(/(?<=new URL\(["'`])(?=[\w-]+\.woff2)/g, '../') : file.source;

/**
 * Scripts name each other by names that never change, and the page's import map leads from these to the files. So a
 * change in one script renames only that file. Browsers without import maps get copies of the scripts under the lasting
 * names, in a folder with a new name for each release.
 */
export const scriptsForOlderBrowsers: Plugin = {
  name: 'scripts-for-older-browsers',
  generateBundle: {
    order: 'post',
    async handler(_options, bundle) {
      const map = String((bundle['importmap.json'] as Rolldown.OutputAsset).source);
      delete bundle['importmap.json'];
      const older = `older-${createHash('sha256').update(map).digest('hex').slice(0, 8)}`;
      const lastingNames = new Map<string, string>();
      for (const [path, file] of Object.entries<string>(JSON.parse(map).imports)) {
        const [name, source] = [basename(path), bundle[file.slice(2)]!];
        lastingNames.set(source.fileName, name);
        this.emitFile({ type: 'asset', fileName: `assets/${older}/${name}`, source: sourceBelow(source) });
      }
      const first = await emitFirstScript(this);
      for (const page of Object.values(bundle)) {
        if (page.type !== 'asset' || !page.fileName.endsWith('.html')) continue;
        const html = String(page.source);
        const [tag, entry] = ENTRY.exec(html)!;
        const scripts = scriptsOf(entry!, bundle).map((file) => lastingNames.get(file));
        const settings = `data-scripts="${scripts.join(' ')}" data-older="${older}"`;
        page.source = html.replace(tag, '').replace(`src="/${FIRST_SCRIPT}"`, `src="./${first}" ${settings}`);
      }
    },
  },
};

/** What a policy (CSP) has to name, so that browsers read the import map of a built page. */
export function hashOfMap(page: string): string {
  const [, map = ''] = /<script type="importmap">(.*?)<\/script>/s.exec(page) ?? [];
  return `sha256-${createHash('sha256').update(map).digest('base64')}`;
}
