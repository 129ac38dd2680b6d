/** Takes a picture of a page: `npx tsx tools/screenshot.ts "gallery.html?page=KitPage" kit.png [1600x720] [ready]` */
import { openBrowser, watchErrors } from './browser';
import { LONGEST_WAIT_MS, photograph, prepareForPhotographs } from './photograph';
import { servePages } from './servePages';

/**
 * `ready` is an expression that is evaluated in the page until it is truthy.
 */
const [path = '', file = '.cache/screenshot.png', size = '1600x720', ready = 'globalThis.galleryReady'] =
  process.argv.slice(2);
/**
 * A size of "800" splits into [800] alone, so the height stays 720.
 */
const [width = 1600, height = 720] = size.split('x').map(Number);

const pages = await servePages();
const browser = await openBrowser();
const context = await browser.newContext({ viewport: { width, height } });
await prepareForPhotographs(context);
const page = await context.newPage();
const errors = watchErrors(page);
await page.goto(`${pages.address}${path}`);
// A timeout or a failed picture joins the list instead of throwing, so the browser and the pages
// are still closed below, and the exit code becomes 1.
await page
  .waitForFunction(ready, null, { timeout: LONGEST_WAIT_MS })
  .then(() => photograph(page, file))
  .catch((error) => errors.push(String(error)));
for (const error of errors) console.error(error);
await browser.close();
await pages.close();
process.exit(errors.length ? 1 : 0);
