/*
 * Runs the gallery page in a real browser and judges it from outside. The first test counts the
 * colours of one drawn frame, then clicks a button where the game says it stands and waits for its
 * handler. The second opens a screen through the page's address and checks that role data is
 * there. Both end by requiring an empty error list.
 */
import { expect, test } from 'vitest';
import { watchErrors } from '../../tools/browser';
import { address, openPage, openPlayer } from './players';

test('the kit draws, and a tap reaches its button', async () => {
  const page = await openPage({ viewport: { width: 1600, height: 720 }, deviceScaleFactor: 2 });
  const errors = watchErrors(page);
  await page.goto(`${address}gallery.html`);
  await page.waitForFunction('globalThis.galleryReady');
  const colors = await page.evaluate(() => {
    // Read in the frame that drew: the browser throws the picture away afterwards.
    const { dev } = globalThis as unknown as { dev: typeof import('../../src/startup/dev').dev };
    return new Promise<number>((resolve) =>
      dev.game.once('after-draw', () => {
        const canvas = document.querySelector('canvas')!;
        const copy = new OffscreenCanvas(canvas.width, canvas.height).getContext('2d')!;
        copy.drawImage(canvas, 0, 0);
        const { data } = copy.getImageData(0, 0, canvas.width, canvas.height);
        const seen = new Set<number>();
        // Packs red, green and blue into one number and leaves alpha out: 255, 128, 0 becomes
        // 16744448. The set then holds one entry per distinct colour.
        for (let i = 0; i < data.length; i += 4) seen.add((data[i]! << 16) | (data[i + 1]! << 8) | data[i + 2]!);
        resolve(seen.size);
      }),
    );
  });
  expect(colors).toBeGreaterThan(500);

  const place = await page.evaluate(() => {
    const { dev } = globalThis as unknown as { dev: typeof import('../../src/startup/dev').dev };
    const button = dev.game.root.findComponents(dev.Button).find(({ node }) => node.name.endsWith('closeBtn'))!.node;
    button.on('click', () => {
      document.title = 'clicked';
    });
    return button.worldPosition;
  });
  // The world's y grows upwards and the page's downwards, so y 100 is clicked at 620. The 720 must
  // stay equal to the viewport's height.
  await page.mouse.click(place.x, 720 - place.y);
  await page.waitForFunction('document.title === "clicked"');
  expect(errors).toEqual([]);
});

test('a screen opens by its name, for a player who has logged in', async () => {
  const player = await openPlayer({ at: `${address}gallery.html?form=SetupForm` });
  await player.sees('拒绝私聊');
  expect(await player.page.evaluate(() => dev.roleServerData.getRoleData()?.roleName)).toBe('小灶王');
  expect(player.errors).toEqual([]);
});
