import { build, preview } from 'vite';
import { hasChineseFont, openBrowser } from '../browser';
import { root } from '../setup.mjs';
import { ms, type Row } from './measure';

const MAX_SCRIPT_KB = 450;
/** What the log says when the login screen opens, on a device from which nobody has logged in before. */
const READY = /openFormPath:.*\/LoginForm/;

const kB = (bytes: number) => `${Math.round(bytes / 1000)} kB`;

/** Times the first visit, on the page as players get it. */
export async function coldStart(): Promise<Row[]> {
  const outDir = `${root}/.cache/cold-start`;
  await build({ root, logLevel: 'warn', build: { outDir, emptyOutDir: true } });
  const server = await preview({ root, logLevel: 'warn', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } });
  const browser = await openBrowser();
  try {
    const page = await browser.newPage({ viewport: { width: 800, height: 360 } });
    // What knows the spare font is a script too, but few devices need it.
    await page.addInitScript(hasChineseFont);
    const ready = page.waitForEvent('console', (message) => READY.test(message.text()));
    await page.goto(server.resolvedUrls!.local[0]!);
    await ready;
    const { time, files } = await page.evaluate(() => ({
      time: performance.now(),
      files: (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).map(
        ({ name, encodedBodySize }) => ({ isScript: /\.js$/.test(name), size: encodedBodySize }),
      ),
    }));
    const sizeOf = (some: typeof files) => some.reduce((sum, { size }) => sum + size, 0);
    const scripts = sizeOf(files.filter(({ isScript }) => isScript));
    return [
      {
        what: 'from the address to the welcome screen, 2 s of start picture included',
        ours: ms(time),
        beside: `${files.length} requests, ${kB(sizeOf(files))} compressed`,
      },
      {
        what: 'script loaded before the login, compressed',
        ours: kB(scripts),
        beside: `of ${MAX_SCRIPT_KB} kB`,
        ratio: scripts / (MAX_SCRIPT_KB * 1000),
        limit: 1,
      },
    ];
  } finally {
    await browser.close();
    await server.close();
  }
}
