/**
 * The first script of every page. It imports nothing, so that it can tell the player why nothing else comes: for each
 * cause, `index.html` has a sentence. If the line was lost, it loads the page anew as soon as the line is back. In a build
 * it also asks for all other scripts, which its tag names.
 */
const line = document.getElementById('start');

/** How browsers speak of a script or a file that the network has lost. */
const LOST = /fetch|load|import|network|internet/i;
/** The game starts whatever happens to the scripts that a browser's extension adds to the page. */
const EXTENSION = /^[a-z-]+-extension:/;
/** How `readFile` tells which status the server has given in place of a file. */
const REFUSED = /: [45]\d\d$/;
/**
 * The line counts as lost when nothing has come for `longestSilence` seconds. Each new attempt has twice as long: on a
 * slow line, the largest script may take more. `wasThere` tells that the last one was made though the line was there.
 */
const { longestSilence = 20, wasThere = false } = history.state ?? {};
const LONGEST_REFRESH_SILENCE_MS = 10_000;
/** How long the server has to say that it is there. Twice as long after each silence: it may only be slow. */
let longestAskingMs = 4000;
let isBlocked = false;
/** The cause that the player reads. */
let told = '';

function causeOf({ name, message }: Error): string {
  if (name === 'NoGraphicsError') return 'noGraphics';
  if (isBlocked) return 'blocked';
  // Errors of scripts tell no status.
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  if (REFUSED.test(message) || files.some(({ responseStatus }) => responseStatus >= 400)) return 'missing';
  // An iPhone says of a script that came empty that "importing" a name from it has failed.
  return LOST.test(message) && name !== 'SyntaxError' ? 'lost' : 'broken';
}

function show(...parts: string[]): void {
  for (const part of line?.children ?? []) part.toggleAttribute('hidden', !parts.includes(part.className));
}

function tell(cause: string): void {
  told = cause;
  show(cause, 'reload');
}

function explain(error: Error): void {
  tell(causeOf(error));
  // Errors of other scripts may speak of loading too. What the network has lost is always a TypeError.
  if (told === 'lost' && error instanceof TypeError) void loadAnew();
}

/** The page still shows no game, and another attempt may help. */
const isWaiting = () => line?.isConnected && ['', 'lost'].includes(told);

/** Asks for this small script, but not for long: a connection that has fallen silent may stay so for good. */
async function hasLine(): Promise<boolean> {
  const asking = new AbortController();
  setTimeout(() => asking.abort(), longestAskingMs);
  try {
    const answer = await fetch(import.meta.url, { cache: 'no-store', signal: asking.signal });
    await answer.text();
    return answer.status < 500;
  } catch {
    if (asking.signal.aborted) longestAskingMs *= 2;
    return false;
  }
}

let isAsking = false;
/**
 * Loads the page anew once the line is back: some browsers never repeat an import that has failed. If the line was there
 * all the time, this is tried only once, since the cause may be another.
 */
async function loadAnew(): Promise<void> {
  if (isAsking || !isWaiting()) return;
  isAsking = true;
  let wasGone = false;
  for (let round = 0, isBack = false; !isBack; round++) {
    // Many players may wait for the same server.
    const pause = new Promise((resolve) => setTimeout(resolve, 2000 + 2000 * Math.random()));
    const isThere = await hasLine();
    wasGone ||= !isThere;
    // Downloads on silent connections would hold up all others.
    if (!isThere) stop();
    isBack = isThere && round > 0;
    if (!isBack) await pause;
    if (!isWaiting()) return;
  }
  if (!wasGone && wasThere) return tell('lost');
  history.replaceState({ longestSilence: 2 * longestSilence, wasThere: !wasGone }, '');
  location.reload();
}

/** Seconds are counted one by one, since a page that slept or was busy has heard nothing either. */
let silentFor = 0;
new PerformanceObserver(() => {
  silentFor = 0;
}).observe({ entryTypes: ['resource'] });
const clock = setInterval(() => {
  // A hidden page draws nothing, so its start waits for the player.
  if (!document.hidden) silentFor++;
  if (silentFor === longestSilence) void loadAnew();
  if (!isWaiting()) clearInterval(clock);
  // The next start of this tab begins with the usual limits.
  if (!line?.isConnected) history.replaceState(null, '');
}, 1000);

/** Fetches the page's scripts anew. Resolves when each has come or failed, or when nothing more arrives. */
function refreshScripts(): Promise<void> {
  return new Promise((resolve) => {
    let silence: ReturnType<typeof setTimeout>;
    const listen = () => {
      clearTimeout(silence);
      silence = setTimeout(resolve, LONGEST_REFRESH_SILENCE_MS);
    };
    const refresh = async ({ name }: PerformanceEntry) => {
      const body = (await fetch(name, { cache: 'reload' })).body!.getReader();
      while (!(await body.read()).done) listen();
    };
    listen();
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
    void Promise.all(scripts.map((script) => refresh(script).catch(() => {}))).then(() => resolve());
  });
}

line?.classList.remove('silent');
show('loading');
line?.querySelector('.reload')?.addEventListener('click', async (event) => {
  // The link alone may lead to a page that the browser has kept.
  event.preventDefault();
  if (told === 'broken') {
    show('loading');
    // The browser may have kept a script that came cut, and would keep it for a year.
    await refreshScripts();
  }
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
