/** What only a browser's sound can show. */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { AudioSource } from '../../src/engine';
import { watchErrors } from '../../tools/browser';
import { address, openPage as openEmptyPage } from './players';

/**
 * Functions given to `page.evaluate` run inside the page, so these declarations only give types to
 * what is there. `source` is set by one such call and read by later ones, which works because it
 * becomes a global of the page.
 */
declare const dev: typeof import('../../src/startup/dev').dev;
declare let source: AudioSource;
declare global {
  var heard: number[];
  var decodedBytes: () => number;
  /** Where in `heard` the sound begins. Waits until so many seconds of it have been recorded. */
  var hear: (seconds: number) => Promise<number>;
}
/**
 * The context that a test puts in place of the browser's own. `mix` is there only with `addMixer`,
 * `isTaken` only in the test about calls, and `begun` counts the buffer sources that have been
 * created.
 */
declare const device: AudioContext & { mix: GainNode; isTaken: boolean; begun: number };

/** Opens a page with one clip that is ready to be played. Its file has padding at both ends. */
async function openPage(prepare: () => void = () => {}): Promise<Page> {
  const page = await openEmptyPage();
  // Registered before `goto`, so that a replaced or deleted `AudioContext` is in place before the
  // page's own scripts run.
  await page.addInitScript(prepare);
  await page.goto(`${address}gallery.html`);
  await page.waitForFunction('globalThis.galleryReady');
  await page.evaluate(async () => {
    const node = new dev.Node();
    dev.game.persist(node);
    source = Object.assign(node.addComponent(dev.AudioSource), { loop: true });
    // A load that is rejected leaves the clip null and lets the set-up go on.
    source.clip = await dev.assets.load('sound/town_1', 'sound').catch(() => null);
  });
  return page;
}

/** Sends everything that is played through a recorder, at the file's own sample rate: no sample is rounded. */
const addMixer = () => {
  // The `extends` clause is evaluated before the assignment, so the new class builds on the
  // browser's own.
  globalThis.AudioContext = class extends AudioContext {
    readonly mix = super.createGain();
    constructor() {
      super({ sampleRate: 48000 });
      // `super.destination` is the real output. The getter below would answer with `mix` itself.
      this.mix.connect(super.destination);
      Object.assign(globalThis, { device: this });
    }
    override get destination() {
      return (this.mix ?? super.destination) as unknown as AudioDestinationNode;
    }
  };
};

/** From now on `heard` grows with what is played. */
const record = (page: Page) =>
  page.evaluate(async () => {
    globalThis.heard = [];
    globalThis.hear = async (seconds) => {
      // Silence is recorded too, as zeros, so the sound begins at the first other value. Until
      // there is one, `findIndex` gives -1 and the search is repeated 100 ms later.
      const first = heard.findIndex((value) => value !== 0);
      if (first >= 0 && heard.length > first + seconds * 48000) return first;
      await dev.timers.delay(100);
      return hear(seconds);
    };
    // Passes on the first channel of the first input, and returns true to be kept running. The
    // worklet takes its code from an address, hence the blob.
    const recorder = `registerProcessor('recorder', class extends AudioWorkletProcessor {
      process([[samples]]) {
        if (samples) this.port.postMessage(samples.slice());
        return true;
      }
    })`;
    await device.audioWorklet.addModule(URL.createObjectURL(new Blob([recorder], { type: 'text/javascript' })));
    const node = new AudioWorkletNode(device, 'recorder');
    node.port.onmessage = ({ data }) => heard.push(...data);
    // The recorder hangs on `mix` beside the real output, so it hears what the page plays without
    // changing it.
    device.mix.connect(node);
  });

// Plays twelve seconds across the seam and compares each sample with the decoded file. One sample
// dropped or doubled would displace all that follow, and the fault would show.
test('music goes on without a gap or a step, within its file and at the seam of its loop', async () => {
  const page = await openPage(addMixer);
  await page.mouse.click(5, 5);
  await record(page);
  const fault = await page.evaluate(async () => {
    const { url, loop } = (await (await fetch('content/manifest.json')).json()).files['sound/town_1'];
    const [from, to] = loop.map((seconds: number) => Math.round(seconds * 48000));
    const file = await (await fetch(`content/${url}`)).arrayBuffer();
    const whole = (await device.decodeAudioData(file)).getChannelData(0);
    // Five seconds before the loop's end, so the seam comes at recorded sample 240000, with seven
    // more seconds after it.
    const start = to - 5 * 48000;
    source.currentTime = start / 48000;
    source.play();
    const first = await hear(12);
    /** `shift` is what the decoder cuts off a whole file's start. */
    const faultAt = (i: number, shift: number) => {
      const place = start + i;
      // Past the loop's end the place wraps to its beginning: with `i` at 250000, `place` is `to`
      // + 10000, and the wanted sample is the one at `from` + 10000, less `shift`.
      const wanted = whole[(place < to ? place : from + place - to) - shift]!;
      return Math.abs(heard[first + i]! - wanted);
    };
    const faultOf = (begin: number, end: number, shift: number) => {
      let worst = 0;
      for (let i = begin; i < end; i++) worst = Math.max(worst, faultAt(i, shift));
      return worst;
    };
    let shift = 0;
    // Tries 3000 shifts on 500 samples that lie well before the seam, and keeps the one that fits
    // best. The whole recording is then measured with this single shift.
    for (let other = 0; other < 3000; other++)
      if (faultOf(9000, 9500, other) < faultOf(9000, 9500, shift)) shift = other;
    return faultOf(0, 12 * 48000, shift);
  });
  expect(fault).toBeLessThan(0.001);
});

test('music rises softly after a pause', async () => {
  const page = await openPage(addMixer);
  await page.mouse.click(5, 5);
  await record(page);
  const [start, later] = await page.evaluate(async () => {
    // The volume is set right after the second `play`, so the rise must also survive a change of
    // volume.
    source.play();
    source.pause();
    source.currentTime = 30;
    source.play();
    source.volume = 0.5;
    const first = await hear(0.1);
    // The root of the summed squares of 100 samples, about 2 ms. The later window begins at sample
    // 1600, a thirtieth of a second in, and `hear(0.1)` has waited for 4800 samples, enough for
    // both.
    const loudness = (from: number) => Math.hypot(...heard.slice(first + from, first + from + 100));
    return [loudness(0), loudness(1600)];
  });
  // Rules out that the ratio below is small or meaningless because nothing was played.
  expect(later).toBeGreaterThan(0.1);
  expect(start / later).toBeLessThan(0.3);
});

test('music stands still while the page is hidden, and goes on where it was', async () => {
  const page = await openPage();
  const isMoving = () =>
    page.evaluate(async () => {
      const place = source.currentTime;
      await dev.timers.delay(300);
      return source.currentTime !== place;
    });
  const turn = (...isHidden: boolean[]) =>
    page.evaluate((values) => {
      for (const value of values) {
        // The page isn't really hidden: the property is overridden and the event sent by hand. It
        // must stay configurable to be defined again for the next value.
        Object.defineProperty(document, 'hidden', { value, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      }
    }, isHidden);
  await page.mouse.click(5, 5);
  await page.evaluate(() => source.play());
  await expect.poll(isMoving).toBe(true);
  await turn(true);
  await expect.poll(isMoving).toBe(false);
  const place = await page.evaluate(() => source.currentTime);
  expect(place).toBeGreaterThan(0);
  await turn(false);
  await expect.poll(isMoving).toBe(true);
  // Beyond the place of the pause, so the music hasn't begun anew.
  expect(await page.evaluate(() => source.currentTime)).toBeGreaterThan(place);
  // Hides and shows the page within one call, with no time between the two for a pause to settle.
  await turn(true, false);
  await expect.poll(isMoving).toBe(true);
});

test('a tap wakes the sound, but taps during a call are not heard after it', async () => {
  const page = await openPage(() => {
    globalThis.AudioContext = class extends AudioContext {
      isTaken = false;
      begun = 0;
      constructor() {
        super();
        Object.assign(globalThis, { device: this });
      }
      override get state() {
        // During a call the context reports an interruption and refuses to resume, as the override
        // below does with its `InvalidStateError`.
        return this.isTaken ? 'interrupted' : super.state;
      }
      override async resume() {
        if (this.isTaken) throw new DOMException('', 'InvalidStateError');
        return super.resume();
      }
      override createBufferSource() {
        this.begun++;
        return super.createBufferSource();
      }
    };
  });
  const areTapsHeard = async (isTaken: boolean) => {
    await page.evaluate(async (value) => {
      // Each round begins with a suspended context and a count of zero, so a sound can begin only
      // if the taps of this round have led to it.
      await device.suspend();
      Object.assign(device, { isTaken: value, begun: 0 });
    }, isTaken);
    for (let i = 0; i < 3; i++) {
      await page.mouse.click(5, 5);
      await page.evaluate(async () => source.playOnce(await dev.assets.load('sound/button_click', 'sound')));
    }
    return page.evaluate(() => device.begun > 0);
  };
  await expect.poll(() => areTapsHeard(false)).toBe(true);
  expect(await areTapsHeard(true)).toBe(false);
  await expect.poll(() => areTapsHeard(false)).toBe(true);
  await expect.poll(() => page.evaluate(() => device.state)).toBe('running');
});

test('what the guide has said does not stay decoded, and is heard all the same', async () => {
  const page = await openPage(() => {
    const buffers: WeakRef<AudioBuffer>[] = [];
    globalThis.AudioContext = class extends AudioContext {
      begun = 0;
      constructor() {
        super();
        Object.assign(globalThis, { device: this });
      }
      override async decodeAudioData(file: ArrayBuffer) {
        const samples = await super.decodeAudioData(file);
        // Weak references let the test measure the buffers without keeping them in memory itself.
        buffers.push(new WeakRef(samples));
        return samples;
      }
      override createBufferSource() {
        this.begun++;
        return super.createBufferSource();
      }
    };
    globalThis.decodedBytes = () =>
      buffers.reduce((sum, ref) => sum + (ref.deref()?.length ?? 0) * (ref.deref()?.numberOfChannels ?? 0) * 4, 0);
  });
  await page.mouse.click(5, 5);
  // Returns the number alone, so that the test holds on to no clip.
  const count = await page.evaluate(async () => (await dev.assets.loadDir('sound/beginner', 'sound')).length);
  expect(count).toBeGreaterThan(100);
  // Without a collection, buffers that nobody holds any more would still be counted.
  await page.requestGC();
  expect(await page.evaluate(() => decodedBytes())).toBeLessThan(20 * 2 ** 20);
  await page.evaluate(async () => {
    for (const words of await dev.assets.loadDir('sound/beginner', 'sound')) source.playOnce(words, 0.01);
  });
  await expect.poll(() => page.evaluate(() => device.begun)).toBeGreaterThan(20);
});

test('a page that may not play sounds is silent, and fetches none', async () => {
  const page = await openPage(() => Reflect.deleteProperty(globalThis, 'AudioContext'));
  // Watches from here on, after the set-up has already asked for a clip.
  const errors = watchErrors(page);
  await page.mouse.click(5, 5);
  const fetched = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  expect(fetched.filter((name) => name.includes('/sound/'))).toEqual([]);
  expect(errors).toEqual([]);
});
