/** What the page does where the game cannot simply start. */
import { mkdirSync, writeFileSync } from 'node:fs';
import type { Browser, Page, Route } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { hasChineseFont, openBrowser, saveData } from '../../tools/browser';
import { root } from '../../tools/setup.mjs';
import { Player } from './player';
import { address, openPage, openPlayer } from './players';

/** Throws what an iPhone's browser throws where a script has come empty. */
const EMPTY_ON_IPHONE = `throw new SyntaxError("Importing binding name 'a' is not found.")`;

describe('on a usual device', () => {
  // These helpers return functions that take the page, so the table below can name a fault before
  // there is a page to spoil. An aborted request looks like a lost line, whereas `answer` gives a
  // server's reply with a status.
  const lose = (files: string) => (page: Page) => page.route(files, (route) => route.abort());
  const answer = (files: string, status: number, body = '') => {
    const answered = { status, body, contentType: 'text/javascript' };
    return (page: Page) => page.route(files, (route) => route.fulfill(answered));
  };
  // Fetches the real page and changes only its policy header, so the browser itself does the
  // blocking.
  const withPolicy = (policy: string) => (page: Page) =>
    page.route(address, async (route) => {
      const response = await route.fetch();
      const headers = { ...response.headers(), 'content-security-policy': policy };
      return route.fulfill({ response, headers });
    });
  // The script runs before those of the page. Every kind of context but `2d` comes back as null,
  // which is how a browser says that it has none.
  const withoutWebGL = (page: Page) =>
    page.addInitScript(`{
      const { getContext } = HTMLCanvasElement.prototype;
      HTMLCanvasElement.prototype.getContext = function (kind, options) {
        return kind === '2d' ? getContext.call(this, kind, options) : null;
      };
    }`);

  // A handler that neither answers nor continues leaves the request open for good.
  const isSlow = (page: Page) => page.route('**/manifest.json', () => {});

  test.each([
    ['no script', lose('**/*.js'), '游戏加载失败'],
    ['no first scene', lose('**/first-*.js'), '游戏加载失败'],
    ['no manifest', lose('**/manifest.json'), '游戏加载失败'],
    ['a server that lacks a script', answer('**/first-*.js', 404), '服务器没有给出游戏文件'],
    ['a server that lacks the content', answer('**/manifest.json', 404), '服务器没有给出游戏文件'],
    ['a server that is out of order', answer('**/manifest.json', 503), '服务器没有给出游戏文件'],
    ['a script that the browser cannot read', answer('**/first-*.js', 200, 'new ???'), '请更新浏览器'],
    ['an empty script on an iPhone', answer('**/index-*.js', 200, EMPTY_ON_IPHONE), '请更新浏览器'],
    ['a policy against scripts', withPolicy("script-src 'none'"), '脚本是否被拦截'],
    ['a policy against the content', withPolicy("connect-src 'none'"), '安全策略'],
    ['a policy against pictures', withPolicy("img-src 'self'"), '安全策略'],
    ['no WebGL', withoutWebGL, '浏览器无法显示游戏画面'],
    ['a slow line', isSlow, '正在加载游戏'],
  ])('with %s, one line says what is going on', async (_name, spoil, text) => {
    const page = await openPage();
    // The fault must be in place before the page asks for its first file.
    await spoil(page);
    await page.goto(address);
    await page.getByText(text).waitFor();
    // However the start fails, a single line may be visible, so messages must replace each other
    // and not pile up.
    expect(await page.locator('#start span:visible').count()).toBe(1);
    // A reload is offered after each failure, but not on a slow line, where nothing has failed
    // yet.
    expect(await page.locator('#start .reload').isVisible()).toBe(text !== '正在加载游戏');
  });

  /** Collects how often the page looks whether the line is back. */
  const watchAsking = (page: Page) => {
    const asked: string[] = [];
    // The browser loads a script with the type `script`, while the page's own question has the
    // type `fetch`. So loading `start-*.js` in the usual way isn't counted. Listen before `goto`,
    // or early questions are missed.
    page.on('request', (request) => request.resourceType() === 'fetch' && asked.push(request.url()));
    return () => asked.filter((url) => /start-.*js$/.test(url)).length;
  };
  const fields = (page: Page) => page.locator('input[autocomplete=username]');

  test.each([
    ['no script offers to be reloaded after a while', /\.js$/, false],
    ['neither script nor style offers it at once', /\.(js|css)$/, true],
  ])('a page that gets %s', async (_name, files, isAtOnce) => {
    const page = await openPage();
    await page.route(files, (route) => route.abort());
    await page.goto(address);
    const link = page.getByRole('link', { name: '刷新页面' });
    // `isVisible` answers at once, without waiting. The `click` further down does wait, so in the
    // first case it also proves that the link appears later.
    expect(await link.isVisible()).toBe(isAtOnce);
    // The files must be reachable again before the click, because the reload asks for them.
    await page.unrouteAll();
    await link.click();
    await fields(page).waitFor({ state: 'attached' });
  });

  test('scripts that cannot be fetched anew hold up no reload', async () => {
    const page = await openPage();
    await answer('**/first-*.js', 200, 'new ???')(page);
    await page.goto(address);
    await page.getByText('游戏启动时出错').waitFor();
    await page.unrouteAll();
    // One fails, and the others hang.
    await page.route('**/*.js', (route) => {
      // Ordinary loading goes on. Of the page's own fetches, the one for `start-*.js` is aborted
      // and the others are left without an answer, so a reload that waited for all of them would
      // never come.
      if (route.request().resourceType() !== 'fetch') return route.continue();
      return route.request().url().includes('/start-') ? route.abort() : undefined;
    });
    await page.getByRole('link', { name: '刷新页面' }).click();
    await fields(page).waitFor({ state: 'attached' });
  });

  test('a start that has failed begins anew by itself, once the line is back', async () => {
    const page = await openPage();
    const timesAsked = watchAsking(page);
    let isLineGone = false;
    // The route registered last is asked first, so `first-*.js` goes to the handler below and the
    // rest comes here. All files arrive until that script is asked for, and from then on nothing
    // does.
    await page.route('**/*', (route) => (isLineGone ? route.abort() : route.continue()));
    await page.route('**/first-*.js', (route) => {
      isLineGone = true;
      return route.abort();
    });
    await page.goto(address);
    await page.getByText('游戏加载失败').waitFor();
    // More than two questions while the line is gone show that the page keeps asking.
    await expect.poll(timesAsked).toBeGreaterThan(2);
    // Removed before the line comes back. Otherwise the next request for this script would set
    // `isLineGone` again.
    await page.unroute('**/first-*.js');
    isLineGone = false;
    await fields(page).waitFor({ state: 'attached' });
  });

  // The answer to the page's question takes five seconds, and `first-*.js` is refused until one
  // such answer is through. The form can appear only if the page waits that long and then starts
  // anew.
  test('a server that takes some seconds for each answer counts as there', async () => {
    const page = await openPage();
    let isBack = false;
    await page.route('**/start-*.js', async (route) => {
      const isQuestion = route.request().resourceType() === 'fetch';
      if (isQuestion) await new Promise((resolve) => setTimeout(resolve, 5000));
      // Set after the delay, and only by a question: the ordinary loading of the same script
      // doesn't count as the line's return.
      isBack ||= isQuestion;
      return route.continue();
    });
    await page.route('**/first-*.js', (route) => (isBack ? route.continue() : route.abort()));
    await page.goto(address);
    await fields(page).waitFor({ state: 'attached' });
  });

  // The server answers every question, yet `first-*.js` is lost each time. Two openings with two
  // questions each make four, and after that the page must rest with its message instead of
  // reloading for ever.
  test('what fails though the line is there is tried only once more', async () => {
    const page = await openPage();
    const timesAsked = watchAsking(page);
    let timesOpened = 0;
    page.on('domcontentloaded', () => timesOpened++);
    await lose('**/first-*.js')(page);
    await page.goto(address);
    // Twice for each start.
    await expect.poll(timesAsked).toBe(4);
    // Time for a third start, or a fifth question, to show itself if there were one.
    await page.waitForTimeout(5000);
    expect({ timesOpened, timesAsked: timesAsked() }).toEqual({ timesOpened: 2, timesAsked: 4 });
    expect(await page.getByText('游戏加载失败').isVisible()).toBe(true);
  });

  test('the running game is never loaded anew by itself', async () => {
    const page = await openPage();
    const timesAsked = watchAsking(page);
    await page.goto(address);
    await fields(page).waitFor({ state: 'attached' });
    // The event is awaited before the error is thrown, so it can't be missed.
    await Promise.all([
      page.waitForEvent('pageerror'),
      page.evaluate(() => {
        // Thrown from a timer, the error reaches the page as an uncaught one. Thrown directly, it
        // would only reject `evaluate`.
        setTimeout(() => {
          throw new TypeError('Failed to fetch');
        });
      }),
    ]);
    expect(timesAsked()).toBe(0);
  });

  test("a fault of a browser's extension is not taken for one of the game", async () => {
    const page = await openPage();
    await isSlow(page);
    await page.addInitScript(`addEventListener('load', () => setTimeout(() => { throw new Error('No tab'); }));
      //# sourceURL=chrome-extension://helper/help.js`);
    await Promise.all([page.waitForEvent('pageerror'), page.goto(address)]);
    expect(await page.getByText('正在加载游戏').isVisible()).toBe(true);
  });

  test.each([
    ['fails', (route: Route) => route.fulfill({ status: 503 })],
    [
      'comes cut',
      async (route: Route) => route.fulfill({ body: (await (await route.fetch()).body()).subarray(0, 99) }),
    ],
  ])('content that %s at first is asked for again, whatever it is', async (_what, spoil) => {
    const page = await openPage();
    // What is only read ahead is asked for again when it is needed.
    await saveData(page);
    const asked: string[] = [];
    await page.route(/\/content\/.*(json|bin|webp|mp3)$/, (route) => {
      const url = route.request().url();
      asked.push(url);
      // The address has just been added, so its first place is the last one only on its first
      // request. With a, b, a in the list, the second a is found at 0 and not at 2, and goes
      // through.
      return asked.indexOf(url) === asked.length - 1 ? spoil(route) : route.continue();
    });
    await page.goto(address);
    await page.locator('input[autocomplete=username]').waitFor({ state: 'attached' });
    // These two loads ask for the kinds `mp3` and `bin`, whatever the start itself has fetched.
    await page.evaluate(() => dev.assets.load('sound/button_click', 'sound'));
    await page.evaluate(() => dev.assets.load('config/game/data', 'bytes'));
    // The addresses that were asked for once and never again. Each first answer was spoiled, so
    // the list must become empty.
    const onlyOnce = () => asked.filter((url) => asked.indexOf(url) === asked.lastIndexOf(url));
    await expect.poll(onlyOnce).toEqual([]);
    // Guards the check above: a kind that was never requested would otherwise pass unnoticed.
    expect(new Set(asked.map((url) => url.split('.').at(-1)))).toEqual(new Set(['json', 'bin', 'webp', 'mp3']));
  });

  test('no script is preloaded: WebKit keeps a preload that failed, even when the page is loaded anew', async () => {
    const page = await openPage();
    await page.goto(address);
    await page.locator('input[autocomplete=username]').waitFor({ state: 'attached' });
    expect(await page.locator('link[rel=modulepreload], link[rel=preload]').count()).toBe(0);
  });

  test('a device that writes Chinese fetches no font, even where strokes are measured down to the baseline', async () => {
    const page = await openPage();
    await page.addInitScript(hasChineseFont);
    await page.goto(address);
    await page.locator('input[autocomplete=username]').waitFor({ state: 'attached' });
    // The browser's own list of what the page has fetched, so a request for the spare font would
    // show up here.
    const scripts = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
    expect(scripts.filter((name) => name.includes('/spareFont'))).toEqual([]);
  });

  test('an upright phone is asked to turn', async () => {
    const page = await openPage({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
    await page.goto(address);
    await page.locator('#start').waitFor({ state: 'detached' });
    await page.getByText('请把手机横过来').waitFor();
    const isCovered = () => page.evaluate(() => dev.view.isCovered);
    expect(await isCovered()).toBe(true);
    await page.setViewportSize({ width: 844, height: 390 });
    await page.getByText('请把手机横过来').waitFor({ state: 'hidden' });
    await expect.poll(isCovered).toBe(false);
    // Some phones tell only after the turn what their camera cuts off.
    const tools = await page.context().newCDPSession(page);
    // Playwright has no call for safe areas, so the browser's debugging protocol sets them.
    await tools.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: 47, right: 47 } });
    // The two insets make 94 pixels. At this size a pixel is about 1.89 of the game's units, which
    // gives 178.
    await expect.poll(() => page.evaluate(() => Math.round(dev.view.width - dev.view.safeWidth))).toBe(178);
  });

  test('a phone that is turned upright under a finger covers the game at once, and the finger does nothing more', async () => {
    const page = await openPage({ viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true });
    await page.goto(address);
    await page.locator('#start').waitFor({ state: 'detached' });
    await page.evaluate(() => {
      // The title records what the game was told last. `untouched` would mean that the touch never
      // ended for it, and `released` that the lifted finger still counted.
      document.title = 'untouched';
      dev.input.on('touch-end', ({ touch }) => (document.title = touch.isLost ? 'lost' : 'released'), {});
    });
    const tools = await page.context().newCDPSession(page);
    // Sent by hand, because the finger has to stay down while the phone turns. An ordinary tap
    // would lift it at once.
    await tools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 400, y: 200 }] });
    await page.setViewportSize({ width: 390, height: 844 });
    await expect.poll(() => page.evaluate(() => dev.view.isCovered)).toBe(true);
    await tools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    // Read after the finger has lifted: a second end of the same touch would have overwritten
    // `lost` with `released`.
    expect(await page.title()).toBe('lost');
  });

  test('nothing lies under a camera, whichever side a phone reports, nor under its home line', async () => {
    const player = await openPlayer({ viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true });
    const tools = await player.page.context().newCDPSession(player.page);
    // Both sides together, converted from the game's units to pixels of the page.
    const freeSides = () =>
      player.page.evaluate(() => Math.round((dev.view.width - dev.view.safeWidth) / dev.view.unitsPerPixel));
    // An inset of 47 on one side is kept free on both, so all three cases come to 94.
    for (const side of [{ left: 47 }, { right: 47 }, { left: 47, right: 47 }]) {
      await tools.send('Emulation.setSafeAreaInsetsOverride', { insets: { ...side, bottom: 21 } });
      await expect.poll(freeSides).toBe(94);
      // Back to nothing between the cases. Otherwise the 94 of the last case would satisfy the
      // next one before the page has reacted.
      await tools.send('Emulation.setSafeAreaInsetsOverride', { insets: {} });
      await expect.poll(freeSides).toBe(0);
    }
    await tools.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 21 } });
    const lowestLabel = async () => (await player.whereIs({ x: 0, y: 0 })).y;
    // The screen is 390 high and the home line takes 21, so the lowest point of the game lies at
    // 369. The canvas itself still has to reach the edge, as the last check demands.
    await expect.poll(lowestLabel).toBeCloseTo(369, 1);
    const ground = (await player.page.locator('canvas').boundingBox())!;
    expect(ground.y + ground.height).toBeGreaterThanOrEqual(390);
  });

  test('a window that has moved to a denser display is drawn for its pixels', async () => {
    const page = await openPage();
    await page.goto(address);
    await page.locator('input[autocomplete=username]').waitFor({ state: 'attached' });
    const pixels = () => page.evaluate(() => document.querySelector('canvas')!.width);
    expect(await pixels()).toBe(800);
    const tools = await page.context().newCDPSession(page);
    // The window keeps its size, and only the density changes from 1 to 2: a canvas 800 pixels
    // wide must become 1600.
    const display = { width: 800, height: 360, deviceScaleFactor: 2, mobile: false };
    await tools.send('Emulation.setDeviceMetricsOverride', display);
    await expect.poll(pixels).toBe(1600);
  });

  // The page counts as a portal only with both signs, the query and the global. Either one alone
  // leaves it a browser.
  test.each([
    ['?device=pc', '', 'browser'],
    ['', 'H5API = {}', 'browser'],
    ['?device=pc', 'H5API = {}', 'portal'],
  ])('the address "%s" on a page with "%s" is a %s', async (query, script, host) => {
    const page = await openPage();
    await page.addInitScript(script || ';');
    await page.goto(address + query);
    await page.locator('#start').waitFor({ state: 'detached' });
    expect(await page.evaluate(() => dev.platform.host)).toBe(host);
  });
});

// Fontconfig chooses the fonts on Linux, so its rules can hide the Chinese ones there.
describe.runIf(process.platform === 'linux')('on a device without a Chinese font', () => {
  let browser: Browser;
  beforeAll(async () => {
    const file = `${root}/.cache/no-chinese-fonts.conf`;
    // Matches each font that covers U+4E00, a common Chinese character. The system's own rules are
    // included first, so all other fonts stay available.
    const chinese = '<pattern><patelt name="charset"><charset><int>0x4e00</int></charset></patelt></pattern>';
    const rules = `<include>/etc/fonts/fonts.conf</include><selectfont><rejectfont>${chinese}</rejectfont></selectfont>`;
    mkdirSync(`${root}/.cache`, { recursive: true });
    writeFileSync(file, `<fontconfig>${rules}</fontconfig>`);
    // A browser of its own, since the rules have to be there when it starts.
    browser = await openBrowser({ FONTCONFIG_FILE: file });
  });
  afterAll(() => browser.close());

  test('Chinese characters stay blank until their few files come, however long the line is gone', async () => {
    const page = await openPage({}, browser);
    const player = await Player.open(page, address);
    const asked: string[] = [];
    let isLineGone = true;
    await page.route('**/*.woff2', (route) => {
      asked.push(route.request().url());
      return isLineGone ? route.abort() : route.continue();
    });
    // The first opening took place without the route. After this reload every request for a font
    // file is noted and refused.
    await player.reload();
    const device = await page.context().newCDPSession(page);
    // The usual screenshot would wait for the fonts.
    const lookAtButton = async () => {
      // A strip of 50 by 16 pixels around the button's middle. The picture comes as a string, so
      // two looks are equal only if the images are.
      const { x, y } = await player.whereIs('loginBtn');
      const clip = { x: x - 25, y: y - 8, width: 50, height: 16, scale: 1 };
      return (await device.send('Page.captureScreenshot', { clip })).data;
    };
    const write = (text: string) =>
      page.evaluate((wanted) => {
        dev.formMgr
          .getComponentByUid('prefabs/form/login/LoginForm')!
          .loginBtn.node.findComponents(dev.Label)[0]!.text = wanted;
      }, text);
    const withText = await lookAtButton();
    await write('');
    // The button looks the same with its text and without, so missing characters are drawn as
    // nothing, not as boxes.
    expect(await lookAtButton()).toBe(withText);
    await write('登录游戏');
    // Each is asked for three times, and once more after a pause.
    await expect.poll(() => asked.filter((file) => file === asked[0]).length).toBeGreaterThan(3);
    // Few files for few characters: repeated requests count once in the set.
    expect(new Set(asked).size).toBeLessThan(40);
    isLineGone = false;
    // The picture changes without a reload, so the page must have gone on asking until the line
    // was back.
    await expect.poll(lookAtButton).not.toBe(withText);
  });
});
