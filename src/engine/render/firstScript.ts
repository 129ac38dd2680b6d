/**
 * The first script of every page. It imports nothing, so that it can tell the player why nothing else comes: for each
 * cause, `index.html` has a sentence. In a build it also asks for all other scripts, which its tag names.
 */
const line = document.getElementById('start');

/** How browsers speak of a script or a file that the network has lost. */
const LOST = /fetch|load|import|network|internet/i;
/** The game starts whatever happens to the scripts that a browser's extension adds to the page. */
const EXTENSION = /^[a-z-]+-extension:/;
/** How `readFile` tells which status the server has given in place of a file. */
const REFUSED = /: [45]\d\d$/;
let isBlocked = false;

function causeOf({ name, message }: Error): string {
  if (name === 'NoGraphicsError') return 'noGraphics';
  if (isBlocked) return 'blocked';
  // Errors of scripts tell no status.
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  if (REFUSED.test(message) || files.some(({ responseStatus }) => responseStatus >= 400)) return 'missing';
  return LOST.test(message) ? 'lost' : 'broken';
}

function explain(error: Error): void {
  const wanted = [causeOf(error), 'reload'];
  for (const part of line?.children ?? []) part.toggleAttribute('hidden', !wanted.includes(part.className));
}

line?.classList.remove('silent');
line?.querySelector('.reload')?.addEventListener('click', (event) => {
  // The link alone may lead to a page that the browser has kept.
  event.preventDefault();
  location.reload();
});
addEventListener('error', ({ error, filename }) => error && !EXTENSION.test(filename) && explain(error));
document.addEventListener('securitypolicyviolation', ({ blockedURI, disposition }) => {
  // What the browser's extensions add to the page may be blocked as well.
  const isOurs = blockedURI === 'blob' || blockedURI.startsWith(location.origin);
  isBlocked ||= isOurs && disposition === 'enforce';
});

/**
 * Asks for all scripts at once, since each names the next one only when it has arrived. Preloads would do that too, but
 * some browsers keep a failed one even when the page is loaded anew.
 */
function fetchScripts(names: string[], older: string): void {
  const { resolve } = import.meta as Partial<ImportMeta>;
  // Newer browsers have a map from these names to the files, unless the site's policy blocks it.
  const isMapped = (name: string) => resolve!(`./${name}`) !== new URL(name, import.meta.url).href;
  const hasMap = HTMLScriptElement.supports?.('importmap') && resolve && names.every(isMapped);
  const folder = hasMap ? '.' : `./${older}`;
  Promise.all(names.map((name) => import(/* @vite-ignore */ `${folder}/${name}`))).catch((error) =>
    // Thrown again, the error is explained to the player, and stands in the console.
    setTimeout(() => {
      throw error;
    }),
  );
}

const { scripts, older } = document.querySelector<HTMLElement>('script[data-scripts]')?.dataset ?? {};
if (scripts && older) fetchScripts(scripts.split(' '), older);

export {};
