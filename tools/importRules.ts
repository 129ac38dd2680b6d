/** Which folder may import which. Run by `npm test`; a breach is a fault of the design, not of style. */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));

interface Rule {
  files: RegExp;
  /** Imports that are refused, as paths from the project's root, or as package names. */
  never: RegExp;
  /** Exceptions to `never`. */
  except?: RegExp;
  why: string;
}

const SIMULATION = /^src\/scene\/battle\/(model|world|rules|script|control)\//;

/** Plain functions without state, clock or screen: anybody may call them. */
const HELPERS = 'src/core/(math|time|object|common)Util/$';

const RULES: Rule[] = [
  { files: /^src\/engine\//, never: /^src\//, except: /^src\/engine\//, why: 'the engine knows nothing of the game' },
  { files: /^src\/define\//, never: /^src\//, except: /^src\/define\//, why: 'definitions stand alone' },
  {
    files: SIMULATION,
    never: /^src\/(engine|form|net|core)\//,
    except: new RegExp(`^${HELPERS}`),
    why: 'the battle runs without a screen',
  },
  { files: /^src\//, never: /^(sandbox|content|tools|tests)\//, why: 'what players load holds no tools' },
  {
    files: /^sandbox\//,
    never: /^src\//,
    except: new RegExp(`^(src/(protocols|define|config|net/rpc)/|${HELPERS})`),
    why: 'the stand-in shares only schema, frames, definitions and table readers',
  },
  {
    files: /^src\/(?!engine\/render\/)/,
    never: /^(pixi\.js|howler)$/,
    why: 'only the engine draws and sounds',
  },
];

const sources = ['src', 'sandbox'].flatMap((folder) =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.ts'))
    .map((name) => join(folder, name)),
);

const IMPORT = /(?:^|\n)\s*(?:import|export)\b[^;'"]*?from\s*['"]([^'"]+)['"]|\bimport\(\s*['"]([^'"]+)['"]/g;
let breaches = 0;
for (const file of sources) {
  const text = readFileSync(join(root, file), 'utf8');
  for (const [, named, lazy] of text.matchAll(IMPORT)) {
    const name = (named ?? lazy) as string;
    const target = name.startsWith('.') ? relative(root, resolve(root, dirname(file), name)) : name;
    for (const { files, never, except, why } of RULES) {
      if (!files.test(file) || !never.test(target) || except?.test(`${target}/`)) continue;
      console.error(`${file} imports ${target}: ${why}`);
      breaches++;
    }
  }
}
if (breaches) process.exit(1);
console.log(`${sources.length} files keep the import rules`);
