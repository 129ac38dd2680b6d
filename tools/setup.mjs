// Installs what everything else needs. It uses Node.js alone.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

/** Ends the tool with a sentence for whoever has started it. */
export function giveUp(sentence) {
  console.error(sentence);
  process.exit(1);
}

/** Linux alone has two C libraries, and packages for either. */
function libcOfLinux() {
  process.report.excludeNetwork = true;
  return process.report.getReport().header.glibcVersionRuntime ? 'glibc' : 'musl';
}

const machine = () => ({
  os: process.platform,
  cpu: process.arch,
  libc: process.platform === 'linux' ? libcOfLinux() : '',
});

/**
 * Whether every package of a lock file is among the installed ones, in its version. Of the optional ones only those
 * count that are made for this machine: without them the others fail.
 */
export function hasAll(wanted, installed, here = machine()) {
  const isForHere = (one) =>
    one.os && ['os', 'cpu', 'libc'].every((part) => !one[part] || one[part].includes(here[part]));
  return Object.entries(wanted).every(
    ([path, one]) => !path || (one.optional && !isForHere(one)) || installed[path]?.version === one.version,
  );
}

/** Installs the packages when some are missing or have another version. */
export function ensurePackages() {
  const [wanted, installed] = ['package-lock.json', 'node_modules/.package-lock.json']
    .map((name) => join(root, name))
    .map((file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : {}));
  if (hasAll(wanted, installed)) return;
  console.log('Installing packages ...');
  // Somebody's settings for npm may leave out what the tools need.
  const { status } = spawnSync('npm', ['ci', '--include=dev', '--include=optional', '--no-audit', '--no-fund'], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) giveUp('npm ci failed; the lines above say why.');
}

/** The browsers that tests can drive, by their paths below the folders of programs. */
const BROWSERS = {
  linux: [
    'chromium',
    'chromium-browser',
    'google-chrome',
    'google-chrome-stable',
    'microsoft-edge',
    'microsoft-edge-stable',
  ],
  darwin: ['Chromium', 'Google Chrome', 'Microsoft Edge'].map((name) => `${name}.app/Contents/MacOS/${name}`),
  win32: [
    'Chromium/Application/chrome.exe',
    'Google/Chrome/Application/chrome.exe',
    'Microsoft/Edge/Application/msedge.exe',
    'chrome.exe',
    'msedge.exe',
  ],
};

/** Where programs are installed besides the folders on the PATH. */
const PROGRAMS = {
  darwin: ({ HOME }) => [`${HOME}/Applications`, '/Applications'],
  win32: (env) => [env.LOCALAPPDATA, env.PROGRAMFILES, env['PROGRAMFILES(X86)']],
};

/** The browser for tests: CHROMIUM_PATH, or the first known one that is installed. */
export function findBrowser(env = process.env, platform = process.platform) {
  if (env.CHROMIUM_PATH) return env.CHROMIUM_PATH;
  const folders = [...(env.PATH ?? '').split(delimiter), ...(PROGRAMS[platform]?.(env) ?? [])].filter(Boolean);
  return (BROWSERS[platform] ?? BROWSERS.linux)
    .flatMap((name) => folders.map((folder) => join(folder, name)))
    .find((path) => existsSync(path));
}

/** Installs a browser if there is none. This only works for root on Debian. */
export function installBrowser() {
  const isDebianRoot = existsSync('/etc/debian_version') && process.getuid?.() === 0;
  if (isDebianRoot && !findBrowser()) {
    console.log('Installing chromium ...');
    const options = {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    };
    // Without a network both fail, and most tests can still run.
    spawnSync('apt-get', ['update', '-q'], options);
    spawnSync('apt-get', ['install', '-y', '-q', 'chromium'], options);
  }
}

export function ensureBrowser() {
  installBrowser();
  const browser = findBrowser();
  if (!browser)
    throw new Error(
      'Install Chromium, Chrome or Edge, or name its program in CHROMIUM_PATH, for what runs in a browser.',
    );
  return browser;
}
