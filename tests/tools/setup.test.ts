/*
 * Tests what is checked before any tool starts: the version of Node.js, the installed packages,
 * the browser, and the folder's name. The first tests use the project's own `package.json` and
 * lock file; those after them pass in a made-up platform, packages or environment, so they do not
 * depend on the machine. The last runs the real command in a copy.
 */
import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { findBrowser, hasAll, root } from '../../tools/setup.mjs';

/**
 * `run.cjs` is a CommonJS module, so it is loaded through `require`.
 */
const { fits }: { fits(version: string, range: string): boolean } = createRequire(import.meta.url)(
  '../../tools/run.cjs',
);
const read = (name: string) => JSON.parse(readFileSync(join(root, name), 'utf8'));
interface Package {
  engines?: { node: string };
  optional?: boolean;
  dependencies?: Record<string, string>;
  devDependencies?: Record<string, string>;
}
const { packages }: { packages: Record<string, Package> } = read('package-lock.json');
/**
 * The lock file lists the project itself first, so `own` is its range and `needs` are those of its
 * packages. Optional ones are left out, and a package that names no range takes any version.
 */
const [own, ...needs] = Object.values(packages)
  .filter(({ optional }) => !optional)
  .map(({ engines }) => engines?.node ?? '*');

test('package-lock.json has what package.json asks for; "npm install" mends it', () => {
  const askedBy = ({ dependencies, devDependencies, engines }: Package) => [dependencies, devDependencies, engines];
  expect(askedBy(packages['']!)).toEqual(askedBy(read('package.json')));
});

// The range is not a single minimum: 21.7.3 and 23.4.0 are refused though 20.19.0 is let in.
// 20.18.3 and 22.11.0 lie just below a limit.
test.each([
  ['18.20.8', false],
  ['20.18.3', false],
  ['20.19.0', true],
  ['21.7.3', false],
  ['22.11.0', false],
  ['22.12.0', true],
  ['23.4.0', false],
  ['24.0.0', true],
  ['26.15.1', true],
])('Node.js %s is let in, and is enough for every package: %s', (version, isEnough) => {
  const isEnoughForAll = needs.every((range) => fits(version, range));
  // Both must agree: a range that is too wide lets in a version some package refuses, and one that
  // is too narrow shuts out a version that would do.
  expect({ isLetIn: fits(version, own!), isEnoughForAll }).toEqual({ isLetIn: isEnough, isEnoughForAll: isEnough });
});

// No optional package names `sunos`, so the bundler alone is enough there. On the other systems
// the one that fits has to be installed.
test.each([
  ['linux', 'x64', 'glibc', true],
  ['linux', 'x64', 'musl', false],
  ['linux', 'arm64', 'glibc', false],
  ['win32', 'x64', '', false],
  ['sunos', 'x64', '', true],
])('packages that were installed on Linux (x64, glibc) do for %s, %s, %s: %s', (os, cpu, libc, areEnough) => {
  const version = '1.0.0';
  const installed = {
    bundler: { version },
    'bundler-linux-x64': { version, optional: true, os: ['linux'], cpu: ['x64'], libc: ['glibc'] },
  };
  // `bundler-win32` names neither processor nor C library, so it is wanted on any Windows.
  // `bundler-anywhere` names no platform and is not installed, yet its absence must not count, or
  // the first row would fail.
  const wanted = {
    ...installed,
    'bundler-linux-x64-musl': { version, optional: true, os: ['linux'], cpu: ['x64'], libc: ['musl'] },
    'bundler-linux-arm64': { version, optional: true, os: ['linux'], cpu: ['arm64'] },
    'bundler-win32': { version, optional: true, os: ['win32'] },
    'bundler-anywhere': { version, optional: true },
  };
  expect(hasAll(wanted, installed, { os, cpu, libc })).toBe(areEnough);
});

test.each([
  ['linux', 'PATH', 'google-chrome'],
  ['darwin', 'HOME', 'Applications/Chromium.app/Contents/MacOS/Chromium'],
  ['win32', 'LOCALAPPDATA', 'Google/Chrome/Application/chrome.exe'],
  ['win32', 'PROGRAMFILES(X86)', 'Microsoft/Edge/Application/msedge.exe'],
])('on %s, a browser in %s is found at %s', (platform, variable, path) => {
  const folder = mkdtempSync(join(tmpdir(), 'programs-'));
  const browser = join(folder, path);
  mkdirSync(dirname(browser), { recursive: true });
  // An empty file will do, since the browser is only looked for and not started.
  writeFileSync(browser, '');
  expect(findBrowser({ [variable]: folder }, platform)).toBe(browser);
  rmSync(folder, { recursive: true });
});

// Windows has no files with the other two.
test.each(process.platform === 'win32' ? ['#', '%'] : ['#', '%', '*', '?'])(
  'below a folder with "%s" in its name, every command says why it fails',
  (sign) => {
    // In a URL, "#" begins the fragment and "%" an escape; "*" and "?" are wildcards in file
    // patterns.
    const folder = mkdtempSync(join(tmpdir(), `C${sign} projects-`));
    // `tools/serve.ts` is not copied, so the complaint about the name has to come from `run.cjs`
    // before it gets to the script.
    for (const file of ['package.json', 'tools/run.cjs']) cpSync(join(root, file), join(folder, file));
    const { status, stderr } = spawnSync(process.execPath, [join(folder, 'tools/run.cjs'), 'tools/serve.ts'], {
      encoding: 'utf8',
    });
    rmSync(folder, { recursive: true });
    expect({ status, stderr }).toEqual({ status: 1, stderr: expect.stringContaining(`"${sign}" in its name`) });
  },
);
