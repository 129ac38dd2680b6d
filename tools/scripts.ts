/** How the release's code is divided into scripts, and how these find each other. */
import { createHash } from 'node:crypto';
import { basename } from 'node:path/posix';
import type { Plugin, Rolldown } from 'vite';

type Context = Rolldown.ChunkingContext;

/** Scripts that several features need. Each may need those before it in this list, and none after it. */
const SHARED = ['packages', 'page', 'first', 'common', 'several'];

/** Files that belong to other features than the one whose folder they are in. */
const OWN_WAYS: [feature: string, files: RegExp][] = [
  // What the first scene loads by itself: what is shown until the login, and what tells of a lost connection.
  ['first', /\/src\/(startup\/MainScene|form\/(welcome|login)\/|form\/tips\/(Loading|BaseTips|Reconnect))/],
  // Every screen shows some of these.
  ['common', /\/src\/form\/(base|tips|menu|comboBox)\//],
  // These screens show cards in small battles, which the town can do without.
  ['guide', /\/src\/form\/town\/(\w+Guide|Npc)Form/],
  ['town', /\/src\/form\/(chat|notice|joyStick)\//],
];

/** The feature of a file. Packages and the gallery belong to none, though they load parts of their own. */
const featureOf = (id: string) =>
  OWN_WAYS.find(([, files]) => files.test(id))?.[0] ?? /\/src\/(?:form|scene|startup)\/([^/]+)\//.exec(id)?.[1];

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

/** The syntax that the oldest browsers know; src/startup/olderBrowsers.ts brings the functions that they lack. */
export const olderSyntax: Plugin = {
  name: 'older-syntax',
  config: () => ({
    build: {
      target: ['chrome94', 'firefox94', 'safari15.4'],
      // Assignments set the fields of new objects. By default calls define them, and a battle takes four times as long.
      rollupOptions: { transform: { assumptions: { setPublicClassFields: true } } },
    },
  }),
};

const ENTRY = /<script type="module" crossorigin src="([^"]+)"><\/script>/;

/**
 * Asks for all scripts at once, since each names the next one only when it has arrived. Preloads would do that too, but
 * some browsers keep a failed one even when the page is loaded anew.
 */
const startScript = (scripts: string[], olderScripts: string[]) => `<script type="module">
      const hasMaps = HTMLScriptElement.supports?.("importmap") && import.meta.resolve;
      const scripts = hasMaps ? ${JSON.stringify(scripts)} : ${JSON.stringify(olderScripts)};
      // Without this, the page would not hear of a failed import.
      Promise.all(scripts.map((script) => import(script))).catch((error) => setTimeout(() => { throw error; }));
    </script>`;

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

/** The paths of a script and of all that it needs to start. */
function scriptsOf(entry: string, bundle: Rolldown.OutputBundle): string[] {
  const files = new Set([entry]);
  for (const file of files) for (const needed of (bundle[file] as Rolldown.OutputChunk).imports) files.add(needed);
  return [...files].map((file) => `./${file}`);
}

/** The source for a folder one level deeper. Styles name their fonts, which lie beside them. */
const sourceBelow = (file: Rolldown.OutputAsset | Rolldown.OutputChunk) =>
  file.type === 'chunk' ? file.code : String(file.source).replaceAll('url(./', 'url(../');

/**
 * Scripts name each other by names that never change, and the page's import map leads from these to the files. So a
 * change in one script renames only that file. Browsers without import maps get copies of the scripts under the lasting
 * names, in a folder with a new name for each release.
 */
export const scriptsForOlderBrowsers: Plugin = {
  name: 'scripts-for-older-browsers',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const map = String((bundle['importmap.json'] as Rolldown.OutputAsset).source);
      delete bundle['importmap.json'];
      const folder = `./assets/older-${createHash('sha256').update(map).digest('hex').slice(0, 8)}`;
      const copies = new Map<string, string>();
      for (const [name, file] of Object.entries<string>(JSON.parse(map).imports)) {
        const copy = `${folder}/${basename(name)}`;
        copies.set(file, copy);
        this.emitFile({ type: 'asset', fileName: copy.slice(2), source: sourceBelow(bundle[file.slice(2)]!) });
      }
      for (const page of Object.values(bundle)) {
        if (page.type !== 'asset' || !page.fileName.endsWith('.html')) continue;
        page.source = String(page.source).replace(ENTRY, (_tag, entry) => {
          const scripts = scriptsOf(entry.slice(2), bundle);
          return startScript(
            scripts,
            scripts.map((script) => copies.get(script)!),
          );
        });
      }
    },
  },
};
