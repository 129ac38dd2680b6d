/** Which file may import which. Run by `npm test`. */
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { filesIn } from './files.mjs';
import { type Import, readImports } from './readImports';
import { root } from './setup.mjs';

/** Turns places below `src/`, files or folders, into whole paths. One that has moved would weaken its rule unnoticed. */
const src = (...places: string[]) =>
  places.map((place) => {
    if (!existsSync(join(root, 'src', place)))
      throw new Error(`The import rules name src/${place}, which is not there.`);
    return `src/${place}`;
  });
const battle = (...folders: string[]) => src(...folders.map((folder) => `scene/battle/${folder}/`));

/** Plain functions without state or screen. */
const HELPERS = src('core/mathUtil.ts', 'core/timeUtil.ts', 'core/objectUtil.ts', 'core/commonUtil.ts');
const TABLES = [...src('define/', 'protocols/', 'config/'), ...HELPERS];
const CORE = src('define/', 'engine/', 'core/');
const DATA = [...TABLES, ...CORE, 'src/data/'];
/** All that screens stand on. */
const GROUND = [...DATA, ...src('net/', 'components/', 'dialog/')];
/** Hosts take the money, and note in the orders who has paid. A purchase asks the host. */
const HOSTS = [...GROUND, ...src('payment/orders/', 'hosts/')];
const PAYMENT = [...HOSTS, 'src/payment/'];
const SCENES = [...PAYMENT, 'src/scene/'];
const RULES = battle('model', 'world', 'script', 'rules');
/** What players never load. Only the town asks for the editor's scene; its screens are opened by their paths. */
const EDITOR = [...src('form/editor/'), ...battle('editor')];
/** The editor's tools whose paths lie in other features' folders. */
const SIDE_TOOLS = src('form/admin/', 'form/town/TownSceneForm.prefab.ts', 'form/welcome/FirstForm.prefab.ts');
const MAY_USE_EDITOR = [...EDITOR, ...SIDE_TOOLS, 'src/gallery/'];
const EDITOR_DOOR = 'src/scene/town/battleScenes.ts';

/** What may be imported as a value. The first row that fits a file counts; a file without a row may import nothing. */
const ALLOWED: [files: string, targets: string[]][] = [
  ['src/env.ts', []],
  ['src/engine/', src('engine/')],
  ['src/define/', src('define/')],
  ['src/protocols/', src('define/', 'protocols/')],
  ['src/config/', TABLES],
  ['src/core/', CORE],
  ['src/data/', DATA],
  ['src/net/', [...DATA, 'src/net/']],
  ['src/components/', [...CORE, 'src/components/']],
  ['src/scene/battle/model/', [...TABLES, ...battle('model')]],
  ['src/scene/battle/world/', [...TABLES, ...battle('model', 'world')]],
  ['src/scene/battle/script/', [...TABLES, ...RULES]],
  ['src/scene/battle/rules/', [...TABLES, ...RULES]],
  ['src/scene/battle/control/', [...TABLES, ...RULES, ...battle('control')]],
  ['src/scene/battle/auto/', [...TABLES, ...RULES, ...battle('control', 'auto'), ...src('data/', 'net/')]],
  ['src/dialog/', GROUND],
  ['src/payment/orders/', [...GROUND, 'src/payment/orders/']],
  ['src/hosts/', HOSTS],
  ['src/payment/', PAYMENT],
  // The editor's scene saves what its screens have changed.
  ['src/scene/battle/editor/', [...SCENES, 'src/form/editor/']],
  ['src/scene/', SCENES],
  ['src/form/', [...SCENES, 'src/form/']],
  ['src/startup/', [...SCENES, 'src/startup/']],
  ['src/gallery/', ['src/']],
  ['sandbox/', [...TABLES, 'src/net/rpc/', 'sandbox/', 'tools/files.mjs']],
];

/** Types may be imported from anywhere in the client, except by files in these folders. */
const SELF_CONTAINED = src('engine/', 'define/');
/** Their types may only be imported where their values may: what they are built on is understood without them. */
const SCREENS = src('scene/', 'form/');

/** Packages that only some places may use. */
const PACKAGES: [packages: string[], files: string[]][] = [
  [['pixi.js'], src('engine/render/')],
  [
    ['node:', 'ws'],
    ['src/engine/headless/', 'sandbox/'],
  ],
];

const isIn = (path: string, places: readonly string[]) => places.some((place) => path.startsWith(place));
const isExamples = (file: string) => file.endsWith('/examples.ts');
const featureOf = (file: string) => /^src\/(?:form|scene)\/[^/]+\//.exec(file)?.[0];
/** Some screens are misspelt with "From". A prefab counts as its screen, since it imports it. */
const isScreen = (file: string) => /^src\/form\/.*F(orm|rom)(\.prefab)?\.ts$/.test(file);

const allowedFor = (file: string) => ALLOWED.find(([files]) => file.startsWith(files))?.[1] ?? [];

/** Whether the file may import the types of another one. */
function mayKnow(file: string, target: string): boolean {
  const foreignScreens = SCREENS.filter((place) => !file.startsWith(place));
  return !isIn(file, SELF_CONTAINED) && (!isIn(target, foreignScreens) || isIn(target, allowedFor(file)));
}

/** Why the file must not import this; null when it may. */
function objection(file: string, { target, kind }: Import): string | null {
  if (!/^(src|sandbox|content|tools|tests)\//.test(target)) {
    const isKeptOut = PACKAGES.some(([packages, files]) => isIn(target, packages) && !isIn(file, files));
    return isKeptOut ? 'this package is not for it' : null;
  }
  if (file.startsWith('src/') && !target.startsWith('src/')) return 'what players load holds no tools';
  if (target === 'src/env.ts') return null;
  const allowed = allowedFor(file);
  if (kind === 'type' && mayKnow(file, target)) return null;
  if (isExamples(file)) return null;
  if (isExamples(target) && !file.startsWith('src/gallery/')) return 'examples stay out of the release';
  const isThroughDoor = file === EDITOR_DOOR && kind === 'lazy';
  if (isIn(target, EDITOR) && !isIn(file, MAY_USE_EDITOR) && !isThroughDoor) return 'players do not load the editor';
  if (!isIn(target, allowed)) return 'ALLOWED in tools/importRules.ts lists what it may import';
  const isForeignScreen = isScreen(target) && featureOf(file) && featureOf(file) !== featureOf(target);
  return isForeignScreen ? "another feature's screen is opened by its path" : null;
}

/** Whether a file's first line says that nothing uses it yet: "spare" in docs/words.md. */
const isSpare = (source = '') => source.startsWith('// Spare');
/** What draws a screen or shows it in the gallery makes no use of it. */
const isForLooks = (file: string) => /(\.prefab|[Ll]ook|\/examples)\.ts$/.test(file) || file.startsWith('src/gallery/');

/** Files that are in use, though they say that they are spare. */
const usedSpares = (sources: Record<string, string>, imports: ReadonlyMap<string, readonly Import[]>): string[] =>
  [...imports]
    .filter(([file]) => !isSpare(sources[file]) && !isForLooks(file))
    .flatMap(([file, all]) => all.filter(({ target }) => isSpare(sources[target])).map(({ target }) => [file, target]))
    .map(([file, target]) => `${file} imports ${target}, whose first line says that nothing uses it`);

/** Files that import each other in a circle: it would be left to chance which one finds another unfinished. */
function circlesIn(imports: ReadonlyMap<string, readonly Import[]>): string[][] {
  const circles: string[][] = [];
  const done = new Set<string>();
  const visit = (file: string, way: readonly string[]) => {
    if (way.includes(file)) circles.push([...way.slice(way.indexOf(file)), file]);
    if (way.includes(file) || done.has(file)) return;
    for (const { target, kind } of imports.get(file) ?? []) if (kind === 'value') visit(target, [...way, file]);
    done.add(file);
  };
  for (const file of imports.keys()) visit(file, []);
  return circles;
}

/** The broken rules, for the texts of files by their paths. */
export function breachesIn(sources: Record<string, string>): string[] {
  const imports = new Map(Object.entries(sources).map(([file, source]) => [file, readImports(file, source)]));
  const refused = [...imports].flatMap(([file, all]) =>
    all.flatMap((one) => {
      const why = objection(file, one);
      return why ? [`${file} imports ${one.target}: ${why}`] : [];
    }),
  );
  const circles = circlesIn(imports).map((circle) => `a circle: ${circle.join(' → ')}`);
  return [...refused, ...usedSpares(sources, imports), ...circles];
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const files = ['src', 'sandbox'].flatMap((folder) =>
    filesIn(join(root, folder))
      .filter((name) => name.endsWith('.ts'))
      .map((name) => `${folder}/${name}`),
  );
  const breaches = breachesIn(Object.fromEntries(files.map((file) => [file, readFileSync(join(root, file), 'utf8')])));
  console.log(breaches.join('\n') || `${files.length} files keep the import rules`);
  process.exitCode = breaches.length ? 1 : 0;
}
