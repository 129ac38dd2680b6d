/** What only a browser's sound can show. */
import type { Browser, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, test } from 'vitest';
import type { AudioSource } from '../../src/engine';
import { openBrowser } from '../../tools/browser';

declare const dev: typeof import('../../src/startup/dev').dev;
declare let source: AudioSource;

const LOOP = [0.1, 0.9];

let browser: Browser;
beforeAll(async () => {
  browser = await openBrowser();
});
afterAll(() => browser.close());

/** With one clip, ready to be played, whose file has padded ends. */
async function openPage(prepare: () => void = () => {}): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 800, height: 360 } });
  await page.addInitScript(prepare);
  await page.route('**/manifest.json', async (route) => {
    const { files } = await (await route.fetch()).json();
    files['sound/town_1'].loop = LOOP;
    await route.fulfill({ json: { files } });
  });
  await page.goto(`${inject('address')}gallery.html`);
  await page.waitForFunction('globalThis.galleryReady');
  await page.evaluate(async () => {
    const node = new dev.Node();
    dev.game.persist(node);
    source = Object.assign(node.addComponent(dev.AudioSource), { loop: true });
    source.clip = await dev.assets.load('sound/town_1', 'sound');
  });
  return page;
}

test('music goes round between its marks without a gap, a step or a sample of what lies outside', async () => {
  const page = await openPage(() => {
    // Renders all that is played into one buffer. The clip is a tone of whole waves between its marks, and noise outside.
    globalThis.AudioContext = class extends OfflineAudioContext {
      constructor() {
        super(1, 4 * 48000, 48000);
      }
      override async decodeAudioData() {
        const clip = this.createBuffer(1, 48000, 48000);
        const samples = clip.getChannelData(0);
        for (let i = 0; i < 48000; i++) {
          samples[i] = i >= 4800 && i < 43200 ? 0.5 * Math.sin((2 * Math.PI * 100 * i) / 48000) : Math.random();
        }
        return clip;
      }
    } as unknown as typeof AudioContext;
  });
  const worst = await page.evaluate(async () => {
    let device!: OfflineAudioContext;
    const { createGain } = OfflineAudioContext.prototype;
    OfflineAudioContext.prototype.createGain = function () {
      device = this;
      return createGain.call(this);
    };
    source.play();
    while (!device) await dev.timers.delay(10);
    const heard = (await device.startRendering()).getChannelData(0);
    const faultAt = (value: number, i: number) => Math.abs(value - 0.5 * Math.sin((2 * Math.PI * 100 * i) / 48000));
    return heard.reduce((most, value, i) => Math.max(most, faultAt(value, i)), 0);
  });
  expect(worst).toBeLessThan(0.001);
  await page.close();
});

test('music stands still while the page is hidden, and goes on where it was', async () => {
  const page = await openPage();
  const placeAfter = (seconds: number) =>
    page.evaluate(async (wait) => {
      await dev.timers.delay(wait * 1000);
      return source.currentTime;
    }, seconds);
  const turn = (isHidden: boolean) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'hidden', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, isHidden);
  await page.mouse.click(5, 5);
  await page.evaluate(() => source.play());
  await expect.poll(() => placeAfter(0)).toBeGreaterThan(LOOP[0]!);
  await turn(true);
  const place = await placeAfter(0.2);
  expect(await placeAfter(0.3)).toBe(place);
  await turn(false);
  await expect.poll(() => placeAfter(0)).not.toBe(place);
  await page.close();
});
