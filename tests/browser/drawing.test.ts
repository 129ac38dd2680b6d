/*
 * Paints boxes on a black stage over the gallery and reads single pixels back, to check where
 * pictures appear, how masks cut them, when they are decoded and how they are batched. All tests
 * share one page: `prepare` runs there once and leaves its helpers on `globalThis.tools`, where
 * the function of each test picks them up. Since the page is shared, the view size, the replaced
 * `createImageBitmap` and the render switches are put back by the test that changed them.
 */
import type { Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { address, browser } from './players';

type Dev = { dev: typeof import('../../src/startup/dev').dev };
type Place = {
  x?: number;
  y?: number;
  angle?: number;
  scaleX?: number;
  scaleY?: number;
  anchorX?: number;
  anchorY?: number;
};

let page: Page;
beforeAll(async () => {
  page = await browser.newPage({ viewport: { width: 1280, height: 800 } });
  await page.goto(`${address}gallery.html`);
  await page.waitForFunction('globalThis.galleryReady');
  await page.evaluate(prepare);
});

interface Tools {
  stage: import('../../src/engine').Node;
  box(
    parent: import('../../src/engine').Node,
    color: string,
    width: number,
    height: number,
    place?: Place,
  ): import('../../src/engine').Node;
  /** Colours of the next frame at points of the world. */
  look(points: { x: number; y: number }[]): Promise<string[]>;
  /** A new picture, all red. */
  red(): Promise<import('../../src/engine').SpriteFrame>;
  /** Takes the graphics card away, and gives it back. */
  loseCard(): Promise<void>;
}

/** Covers the page in black and leaves tools for painting boxes on it. */
async function prepare(): Promise<void> {
  // The function is sent to the page as text, so it can use types of this module but none of its
  // constants or imports.
  const { dev } = globalThis as unknown as Dev;
  const paint = new OffscreenCanvas(8, 8);
  const context = paint.getContext('2d')!;
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, 8, 8);
  // A white picture takes on the colour of its sprite, so this one frame serves boxes of every
  // colour.
  const white = await dev.assets.load(URL.createObjectURL(await paint.convertToBlob()), 'remote');
  const box: Tools['box'] = (parent, color, width, height, place = {}) => {
    const node = new dev.Node();
    Object.assign(node.addComponent(dev.Sprite), { customSize: true, frame: white, color });
    node.setSize(width, height);
    Object.assign(node, place);
    parent.addChild(node);
    return node;
  };
  // The copy is made inside the 'after-draw' handler, because the browser may clear a WebGL canvas
  // once the frame has been shown. The listener is set for one frame only, so each call reads the
  // next frame and never an older one.
  const look: Tools['look'] = (points) =>
    new Promise((resolve) => {
      dev.game.once('after-draw', () => {
        const canvas = document.querySelector('canvas')!;
        const copy = new OffscreenCanvas(canvas.width, canvas.height).getContext('2d')!;
        copy.drawImage(canvas, 0, 0);
        const { width, height, bleed } = dev.view;
        const scale = canvas.width / width;
        // World y grows upwards and canvas rows grow downwards, so y is taken from `height +
        // bleed`. With a scale of 2 and a sum of 800, the point (10, 790) is read at pixel (20,
        // 20).
        const read = ({ x, y }: { x: number; y: number }) =>
          copy.getImageData(x * scale, (height + bleed - y) * scale, 1, 1).data;
        resolve(
          points.map(
            (point) =>
              `#${[...read(point)]
                .slice(0, 3)
                .map((part) => part.toString(16).padStart(2, '0'))
                .join('')}`,
          ),
        );
      });
    });
  // Paints over the shared canvas, which does not touch the white picture, as that was made from a
  // blob of its own. Each call creates a new object URL, so the loader meets an address it has not
  // seen before.
  const red: Tools['red'] = async () => {
    context.fillStyle = '#ff0000';
    context.fillRect(0, 0, 8, 8);
    return dev.assets.load(URL.createObjectURL(await paint.convertToBlob()), 'remote');
  };
  const loseCard: Tools['loseCard'] = async () => {
    const canvas = document.querySelector('canvas')!;
    const loss = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
    const hears = (event: string) => new Promise((heard) => canvas.addEventListener(event, heard, { once: true }));
    // Listening starts before the context is taken away, and below before it is given back, so
    // neither event can be missed.
    const isLost = hears('webglcontextlost');
    loss.loseContext();
    await isLost;
    // The event has to be over.
    await dev.timers.delay(0);
    const isBack = hears('webglcontextrestored');
    loss.restoreContext();
    await isBack;
  };
  const stage = box(dev.find('Canvas')!, '#000000', 1800, 720);
  Object.assign(globalThis, { tools: { stage, box, look, red, loseCard } });
}

const RED = '#ff0000';
const BLACK = '#000000';

/**
 * A name, the place of the parent, and the place of the box inside it. Both are transformed in
 * most rows, so the two have to be combined in the right order for the corners to fit.
 */
const PLACES: [string, Place, Place][] = [
  ['turned', { angle: 30 }, {}],
  ['mirrored and turned', { angle: 30, scaleX: -1 }, { anchorX: 0, anchorY: 1 }],
  ['upside down from a corner', { scaleX: 0.5, scaleY: -1.5 }, { anchorX: 1, anchorY: 0, angle: -70 }],
  ['stretched after turning', { scaleX: 1.6, scaleY: 0.7 }, { angle: 45, scaleX: -1 }],
];

test.each(PLACES)('a picture is seen where its node says: %s', async (_name, parent, child) => {
  const seen = await page.evaluate(
    async ([parentPlace, childPlace]) => {
      const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
      const parent = new dev.Node();
      tools.stage.addChild(parent);
      Object.assign(parent, parentPlace);
      const node = tools.box(parent, '#ff0000', 200, 100, childPlace);
      // The corners come as bottom left, top left, bottom right, top right. `near` shifts them in
      // the box's own units before `toWorld` applies the transforms: with anchors of 0.5, the top
      // right corner lies at (100, 50), and a way of -5 gives (95, 45) inside, a way of 5 gives
      // (105, 55) outside.
      const corners = [0, 1].flatMap((right) => [0, 1].map((top) => [right, top] as const));
      // A little inside and a little outside of each corner.
      const near = (way: number) =>
        corners.map(([right, top]) =>
          node.toWorld({
            x: (right - node.anchorX) * 200 + (right ? way : -way),
            y: (top - node.anchorY) * 100 + (top ? way : -way),
          }),
        );
      const colors = await tools.look([...near(-5), ...near(5)]);
      parent.destroy();
      return colors;
    },
    [parent, child] as const,
  );
  // The four points inside come first, then the four outside.
  expect(seen).toEqual([RED, RED, RED, RED, BLACK, BLACK, BLACK, BLACK]);
});

test('masks clip, nest and invert, and survive the loss of the graphics card', async () => {
  const seen = await page.evaluate(async () => {
    const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
    const mask = (parent: import('../../src/engine').Node, size: number, settings: object) => {
      const node = new dev.Node();
      Object.assign(node.addComponent(dev.Mask), settings);
      node.setSize(size, size);
      parent.addChild(node);
      return node;
    };
    const outer = mask(tools.stage, 300, {});
    const hole = mask(outer, 100, { inverted: true, shape: 'ellipse' });
    tools.box(hole, '#ff0000', 600, 600);
    // Drawn after the inner mask has ended, still inside the outer one.
    tools.box(outer, '#00ff00', 20, 600);
    const centre = tools.stage.worldPosition;
    // The outer mask reaches 150 from the centre, and the inverted ellipse hides red within 50.
    // (0, 0) lies on the green strip, which is 20 wide; (30, 0) is in the hole and beside the
    // strip, so black. (45, 45) is about 64 away, outside the ellipse though inside its square, so
    // red, as is (140, 0). (160, 0) and (0, 160) are beyond the outer mask, the latter in line
    // with the strip.
    const points = [
      [0, 0],
      [30, 0],
      [45, 45],
      [140, 0],
      [160, 0],
      [0, 160],
    ].map(([x, y]) => ({ x: centre.x + x!, y: centre.y + y! }));
    const before = await tools.look(points);
    // The same nodes are read again without being rebuilt, so the engine itself has to restore
    // masks and pictures.
    await tools.loseCard();
    return [before, await tools.look(points)];
  });
  const expected = ['#00ff00', BLACK, RED, RED, BLACK, BLACK];
  expect(seen).toEqual([expected, expected]);
});

test('a picture that waited long is drawn when it is shown, and also grey and sketched', async () => {
  const seen = await page.evaluate(async () => {
    const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
    const red = await tools.red();
    // After this time the engine no longer keeps the picture's pixels in memory.
    await dev.timers.delay(6000);
    const looks = [{}, { grey: true }, { sketched: true }];
    // White leaves the picture its own colours, and x runs over -100, 0 and 100, so the boxes of
    // 60 do not touch.
    const boxes = looks.map((look, i) => {
      const box = tools.box(tools.stage, '#ffffff', 60, 60, { x: i * 100 - 100 });
      Object.assign(box.getComponent(dev.Sprite)!, { frame: red, ...look });
      return box;
    });
    const points = boxes.map((box) => box.worldPosition);
    let colors = await tools.look(points);
    // The frame before stays until the picture is decoded.
    while (colors[0] !== '#ff0000') colors = await tools.look(points);
    for (const box of boxes) box.destroy();
    return colors;
  });
  expect(seen).toEqual(['#ff0000', '#807361', '#dbb988']);
});

test('a canvas that a new size or a lost graphics card has emptied is filled by the next frame', async () => {
  const seen = await page.evaluate(async () => {
    const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
    const red = await tools.red();
    // After this time the engine no longer keeps the picture's pixels in memory.
    await dev.timers.delay(6000);
    let decoded = 0;
    const decode = createImageBitmap;
    // Counts the calls and passes them on, so a picture that is decoded this way still appears. A
    // count of 0 next to the right colours shows that the picture came by another way.
    globalThis.createImageBitmap = ((blob: Blob) => {
      decoded += 1;
      return decode(blob);
    }) as typeof createImageBitmap;
    const box = tools.box(tools.stage, '#ffffff', 60, 60);
    box.getComponent(dev.Sprite)!.frame = red;
    const points = [box.worldPosition];
    dev.view.fit(1280, 720);
    // One look and no loop: the very next frame has to show the picture, and a frame later would
    // be too late.
    const resized = await tools.look(points);
    await tools.loseCard();
    const restored = await tools.look(points);
    // The size the page was opened with, which the tests after this one expect.
    dev.view.fit(1280, 800);
    globalThis.createImageBitmap = decode;
    box.destroy();
    return { colors: [...resized, ...restored], decoded };
  });
  // Decoded beside the game, all pictures of a screen would be in memory at once.
  expect(seen).toEqual({ colors: [RED, RED], decoded: 0 });
});

test('a picture that the browser never decodes holds up neither a load nor the next frames', async () => {
  const seen = await page.evaluate(async () => {
    const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
    const old = await tools.red();
    // After this time the engine no longer keeps the picture's pixels in memory.
    await dev.timers.delay(6000);
    const decode = createImageBitmap;
    // A promise that never settles stands for a decoder that never answers.
    globalThis.createImageBitmap = () => new Promise(() => {});
    // The second load gets three seconds. If the delay wins there is no frame, the box stays
    // empty, and the colours at the end do not match.
    const frames = [old, await Promise.race([tools.red(), dev.timers.delay(3000)])];
    const boxes = frames.map((frame, i) => {
      const box = tools.box(tools.stage, '#ffffff', 60, 60, { x: i * 100 });
      box.getComponent(dev.Sprite)!.frame = frame ?? null;
      return box;
    });
    const places = boxes.map((box) => box.worldPosition);
    const begun = performance.now();
    let colors = await tools.look(places);
    // Only the first box is waited for, the one whose pixels were no longer in memory. The limit
    // of three seconds turns an endless wait into a failed comparison.
    while (colors[0] === '#000000' && performance.now() - begun < 3000) colors = await tools.look(places);
    globalThis.createImageBitmap = decode;
    for (const box of boxes) box.destroy();
    return colors;
  });
  expect(seen).toEqual([RED, RED]);
});

test('on a full graphics card, a small picture stays while it is hidden, and a large one goes', async () => {
  const decoded = await page.evaluate(async () => {
    const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
    const paint = async (size: number) => {
      const canvas = new OffscreenCanvas(size, size);
      canvas.getContext('2d')!.fillRect(0, 0, size, size);
      return dev.assets.load(URL.createObjectURL(await canvas.convertToBlob()), 'remote');
    };
    const show = (frame: import('../../src/engine').SpriteFrame) => {
      const box = tools.box(tools.stage, '#ffffff', 10, 10);
      box.getComponent(dev.Sprite)!.frame = frame;
      return box;
    };
    const frames = async (count: number) => {
      for (let i = 0; i < count; i++) await new Promise((drawn) => dev.game.once('after-draw', drawn));
    };
    // Every box is 10 by 10, whatever the size of its picture, because it is the picture that
    // takes up memory.
    const [small, large] = [show(await paint(200)), show(await paint(600))];
    // At four bytes a pixel, each of these takes 3500 × 3500 × 4 = 49,000,000 bytes, against
    // 160,000 for the small picture and 1,440,000 for the large one. They stay shown while the
    // other two are hidden.
    const full = [show(await paint(3500)), show(await paint(3500))];
    await frames(2);
    small.active = large.active = false;
    await frames(25);
    const sizes: number[] = [];
    const decode = createImageBitmap;
    // Set only after the 25 hidden frames, so the list holds what showing the two again makes the
    // engine decode, and not the first decoding. The width tells the pictures apart.
    globalThis.createImageBitmap = (async (blob: Blob) => {
      const bitmap = await decode(blob);
      sizes.push(bitmap.width);
      return bitmap;
    }) as typeof createImageBitmap;
    small.active = large.active = true;
    await frames(5);
    globalThis.createImageBitmap = decode;
    for (const box of [small, large, ...full]) box.destroy();
    return sizes;
  });
  // Only the large picture had to be decoded again; the small one was still there.
  expect(decoded).toEqual([600]);
});

test('switched off, batching costs more draw calls, and texts that change fast get pictures of their own', async () => {
  const seen = await page.evaluate(async () => {
    const { dev, tools } = globalThis as unknown as Dev & { tools: Tools };
    // Both texts consist of the same two characters, so with `CacheMode.CHAR` they can draw from
    // one texture.
    const texts = ['12', '21'].map((text) => {
      const label = new dev.Node().addComponent(dev.Label);
      Object.assign(label, { text, cacheMode: dev.CacheMode.CHAR });
      tools.stage.addChild(label.node);
      return label;
    });
    // Switches stay as they are until a later call sets them, which is why the third call turns
    // batching on again and the last one the atlas. The texts are refreshed to be drawn anew under
    // the new switches, and the two looks without points only let two frames pass before the
    // numbers are read.
    const draw = async (switches: Partial<typeof dev.render>) => {
      Object.assign(dev.render, switches);
      for (const label of texts) label.refresh();
      await tools.look([]);
      await tools.look([]);
      return { calls: dev.game.stats.drawCalls, isShared: texts[0]!.textureId === texts[1]!.textureId };
    };
    const usual = await draw({});
    const unbatched = await draw({ batching: false });
    const apart = await draw({ batching: true, dynamicAtlas: false });
    const again = await draw({ dynamicAtlas: true });
    return { costsMore: unbatched.calls > usual.calls, shared: [usual.isShared, apart.isShared], usual, again };
  });
  expect(seen).toMatchObject({ costsMore: true, shared: [true, false], again: seen.usual });
});
