// `npm test`: runs every check, the quickest first. Ends with "N passed, M failed".
// `npm test mail` runs only tests with that word in their paths, and the examples of that feature's screens. It starts
// no browser unless one of these tests needs it.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { filesIn } from './files.mjs';
import { ensureBrowser, installBrowser, root } from './setup.mjs';

// Logs are read without colours. The linter needs an option for that.
if (!process.stdout.isTTY) process.env.NO_COLOR = '1';
const colours = process.stdout.isTTY ? [] : ['--colors=off'];

let passed = 0;
let failed = 0;

const [word = ''] = process.argv.slice(2);
const chosen = filesIn(join(root, 'tests'))
  .map((name) => `tests/${name}`)
  .filter((path) => path.endsWith('.test.ts') && path.includes(word));
const inBrowser = chosen.filter((path) => path.startsWith('tests/browser/'));
const headless = chosen.filter((path) => !inBrowser.includes(path));
const feature = word.split('/').at(-1);
const hasExamples = feature !== '' && existsSync(join(root, 'src/form', feature));

function run(title, command, ...args) {
  console.log(`\n== ${title}`);
  const { status } = spawnSync(process.execPath, [join(root, 'node_modules', command), ...args], {
    cwd: root,
    stdio: 'inherit',
  });
  return status === 0;
}

/** Counts as one test in the summary. */
function check(title, command, ...args) {
  const ok = run(title, command, ...args);
  if (ok) passed++;
  else failed++;
  return ok;
}

function tests(title, files, ...args) {
  const report = join(root, '.cache/test-report.json');
  rmSync(report, { force: true });
  const ok = run(
    title,
    'vitest/vitest.mjs',
    'run',
    '--reporter=dot',
    '--reporter=json',
    `--outputFile.json=${report}`,
    ...args,
    ...files,
  );
  const counts = existsSync(report)
    ? JSON.parse(readFileSync(report, 'utf8'))
    : { numPassedTests: 0, numFailedTests: 0 };
  passed += counts.numPassedTests;
  failed += counts.numFailedTests;
  if (!ok && !counts.numFailedTests) failed++;
}

try {
  if (!chosen.length && !hasExamples)
    throw new Error(`No test has "${word}" in its path, as tests/form/${word}/ would.`);
  if (inBrowser.length) installBrowser();
  check('content', 'tsx/dist/cli.mjs', 'tools/content/build.ts');
  check('calls', 'tsx/dist/cli.mjs', 'tools/writeCalls.ts', '--check');
  if (!check('format and lint', '@biomejs/biome/bin/biome', 'ci', '--diagnostic-level=warn', ...colours, '.'))
    console.log('"npx biome check --write" mends the format.');
  check('import rules', 'tsx/dist/cli.mjs', 'tools/importRules.ts');
  check('types', 'typescript/bin/tsc');
  if (headless.length) tests('tests', headless);
  if (word && !hasExamples && !word.includes('/'))
    console.log(`\nNo screens were opened: src/form/${feature}/ does not exist.`);
  if (hasExamples) tests('examples', ['tests/form/examples.test.ts'], '-t', `^${feature}: `);
  if (inBrowser.length) {
    process.env.CHROMIUM_PATH = ensureBrowser();
    tests('browser tests', inBrowser, '--config=tests/browser/vitest.config.ts');
  }
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  failed++;
}
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
