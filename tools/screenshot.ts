/** `npx tsx tools/screenshot.ts "gallery.html?page=KitPage" kit.png [1600x720] [ready expression]` */
import { openBrowser, watchErrors } from './browser';
import { servePages } from './servePages';

const [path = '', file = '.cache/screenshot.png', size = '1600x720', ready = 'globalThis.galleryReady'] =
  process.argv.slice(2);
const [width = 1600, height = 720] = size.split('x').map(Number);

const pages = await servePages();
const browser = await openBrowser();
const page = await browser.newPage({ viewport: { width, height } });
const errors = watchErrors(page);
await page.goto(`${pages.address}${path}`);
await page.waitForFunction(ready, null, { timeout: 30_000 }).catch((error) => errors.push(String(error)));
await page.waitForTimeout(300);
await page.screenshot({ path: file });
for (const error of errors) console.error(error);
await browser.close();
await pages.close();
process.exit(errors.length ? 1 : 0);
