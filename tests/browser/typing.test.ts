/** Typing on the page: with the keyboard of a phone, which covers half of the game, and with an input method. */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Player } from './player';
import { address, openPage, openPlayer } from './players';

/**
 * Tests that shrink the page to imitate a keyboard set this viewport again to take the keyboard
 * away.
 */
const PHONE = { viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true };

/** On this phone, the keyboard lies over the page: `showKeyboard` tells its height, and how far the page scrolled. */
async function openCoveredPage(): Promise<Page> {
  const page = await openPage(PHONE);
  // Runs before the scripts of the page, so the game finds the replaced `visualViewport` from the
  // start. The new values are set before `resize` is sent, because a listener reads them right
  // then. On a page 390 high, `showKeyboard(230)` leaves 160 to see, while `innerHeight` stays as
  // it is.
  await page.addInitScript(`
    const seen = Object.assign(new EventTarget(), { offsetTop: 0, height: innerHeight });
    Object.defineProperty(window, 'visualViewport', { value: seen });
    window.showKeyboard = (height, offsetTop = 0) => {
      Object.assign(seen, { height: innerHeight - height, offsetTop });
      seen.dispatchEvent(new Event('resize'));
    };
  `);
  await page.goto(address);
  return page;
}

test('the game makes room for the keyboard of a phone, and comes back', async () => {
  const page = await openCoveredPage();
  const bottomOf = (selector: string) =>
    page.evaluate((wanted) => document.querySelector(wanted)!.getBoundingClientRect().bottom, selector);
  await page.locator('input[autocomplete=current-password]').focus();
  await page.evaluate('showKeyboard(230)');
  // 390 less the 230 of the keyboard leaves 160, and the focused field has to end above that edge.
  expect(await bottomOf('input:focus')).toBeLessThanOrEqual(160);
  await page.evaluate('document.activeElement.blur(), showKeyboard(0)');
  expect(await bottomOf('canvas')).toBeGreaterThan(380);
});

test('a keyboard that makes the page smaller leaves the game its size', async () => {
  const page = await openPage(PHONE);
  await page.goto(address);
  const boxOf = async (selector: string) => (await page.locator(selector).boundingBox())!;
  await page.locator('input[autocomplete=current-password]').focus();
  // Here the page itself shrinks, from 390 to 160, as in browsers that resize the page for the
  // keyboard. The field must have the focus first: that is what tells this case from a page that
  // is simply low.
  await page.setViewportSize({ width: 844, height: 160 });
  await expect.poll(async () => (await boxOf('input:focus')).y).toBeLessThan(140);
  expect((await boxOf('canvas')).width).toBe(844);
  await page.evaluate('document.activeElement.blur()');
  // Without a focused field, the same 844 by 160 page has the whole game fitted into its height,
  // so the canvas becomes much narrower than the page.
  await expect.poll(async () => (await boxOf('canvas')).width).toBeLessThan(500);
});

test.each([
  [
    'a phone that is turned upright and back',
    [844, 390],
    [
      [844, 160, 844],
      [390, 500, 390],
      [844, 160, 844],
    ],
  ],
  ['a tablet that is turned for the first time', [768, 954], [[1024, 300, 1024]]],
] as const)('%s while somebody types leaves the game its size', async (_name, [width, height], turns) => {
  // The viewport stands after the spread, so it replaces the one of `PHONE`. Each turn gives the
  // new page size and the canvas width to expect, which is the full page width although a keyboard
  // has taken most of the height.
  const page = await openPage({ ...PHONE, viewport: { width, height } });
  await page.goto(address);
  const widthOf = async () => (await page.locator('canvas').boundingBox())!.width;
  await page.locator('input[autocomplete=current-password]').focus();
  for (const [width, height, seen] of turns) {
    await page.setViewportSize({ width, height });
    await expect.poll(widthOf).toBe(seen);
  }
});

test('a window that gets lower while somebody types shows the whole game', async () => {
  // Without touch, a lower window is no keyboard, so the game has to shrink to 300 even though a
  // field has the focus.
  const page = await openPage({ viewport: { width: 1280, height: 720 } });
  await page.goto(address);
  const canvas = page.locator('canvas');
  await page.locator('input[autocomplete=current-password]').focus();
  await page.setViewportSize({ width: 1280, height: 300 });
  await expect.poll(async () => (await canvas.boundingBox())!.height).toBe(300);
  // The canvas must not be pushed up to show the field either, as it would be above a keyboard.
  expect((await canvas.boundingBox())!.y).toBe(0);
});

test('typed text keeps its colour in a browser that darkens all pages', async () => {
  const player = await openPlayer({ colorScheme: 'dark' });
  await player.type('accountNameEditBox', 'demo');
  // The pictures are compared byte by byte. Playwright hides the text cursor in screenshots, so
  // its blinking makes no difference.
  const look = () => player.page.locator('input:focus').screenshot();
  const usual = await look();
  const device = await player.page.context().newCDPSession(player.page);
  await device.send('Emulation.setAutoDarkModeOverride', { enabled: true });
  expect(usual.equals(await look())).toBe(true);
});

/** How browsers bring a text field into view that the keyboard would cover. */
const SCROLLING = {
  'what the player sees of the page': (page: Page) => page.evaluate('showKeyboard(230, 100)'),
  'the smaller page': async (page: Page) => {
    // The smaller page alone may leave the field out of sight. Inserting text into it makes the
    // browser scroll it into view.
    await page.setViewportSize({ width: 844, height: 190 });
    await page.keyboard.insertText('1');
  },
};

test.each(Object.entries(SCROLLING))(
  'the game stays under the finger when %s is scrolled back',
  async (_what, scroll) => {
    const page = await openCoveredPage();
    const finger = await page.context().newCDPSession(page);
    // Without points the list is empty, which is what a `touchEnd` of the last finger needs.
    const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
      finger.send('Input.dispatchTouchEvent', { type, touchPoints });
    // Measures from the top of what the player sees, so both ways of scrolling give a comparable
    // number. With the canvas at 0 and the view moved down by 100, the result is -100.
    const seenTop = () =>
      page.evaluate(() => document.querySelector('canvas')!.getBoundingClientRect().top - visualViewport!.offsetTop);
    await page.locator('input[autocomplete=current-password]').focus();
    await scroll(page);
    const top = await seenTop();
    // Makes sure that the game was scrolled at all. Otherwise the comparison under the finger
    // would hold without proving anything.
    expect(top).toBeLessThan(0);
    await touch('touchStart', { x: 400, y: 20 });
    await page.setViewportSize(PHONE.viewport);
    await page.evaluate('document.activeElement.blur(), showKeyboard(0)');
    // The keyboard is gone, but the finger is still down, so the game has to stay where it was.
    // Only the end of the touch lets it return to 0.
    expect(await seenTop()).toBeCloseTo(top);
    await touch('touchEnd');
    await expect.poll(seenTop).toBe(0);
  },
);

test('a tap hits its button though the keyboard leaves under the finger', async () => {
  const player = await openPlayer({ ...PHONE, at: `${address}gallery.html?form=ChatForm` });
  const { page } = player;
  await player.tap('inputText');
  await page.keyboard.insertText('大家好');
  await page.setViewportSize({ width: 844, height: 160 });
  const typingY = async () => (await page.locator('input:focus').boundingBox())!.y;
  await expect.poll(typingY).toBeLessThan(140);

  const finger = await page.context().newCDPSession(page);
  // Measured while the keyboard is still there. Both the start and the end of the touch belong to
  // this place, although the page grows back between them.
  const at = await player.whereIs('sendBtn');
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at] });
  await page.setViewportSize(PHONE.viewport);
  // Holds the finger down long enough for a delayed move of the game to show itself. If the button
  // slipped away in this time, the message would not be sent.
  await page.waitForTimeout(700);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await expect.poll(() => player.texts()).toContain('大家好');
  await expect.poll(async () => (await page.locator('canvas').boundingBox())!.y).toBe(0);
});

test.each([
  ['finger', PHONE],
  ['mouse', { viewport: { width: 1280, height: 720 } }],
])(
  'a number tapped by a %s is replaced by what is typed, and a second tap puts the cursor into it',
  async (_, device) => {
    const player = await openPlayer({ ...device, at: `${address}gallery.html?form=AddTradeGoodsForm.prop` });
    const { page } = player;
    // A selection of length 0 means that there is just a cursor, so the two fields tell a selected
    // number from one that is ready for editing.
    const field = () =>
      page.evaluate(() => {
        const { value, selectionStart, selectionEnd } = document.activeElement as HTMLInputElement;
        return { value, selected: selectionEnd! - selectionStart! };
      });
    await player.tap('coinBox');
    await page.keyboard.type('512');
    await player.tap('countBox');
    await page.keyboard.type('5');
    // The box held 20 before. Had the tap only placed a cursor, the typed 5 would stand beside the
    // old digits instead of replacing them.
    expect(await field()).toEqual({ value: '5', selected: 0 });
    await player.tap('coinBox');
    // Coming back from another box selects all three digits again. Only the next tap, on the box
    // that already has the focus, turns the selection into a cursor.
    expect(await field()).toEqual({ value: '512', selected: 3 });
    await player.tap('coinBox');
    expect(await field()).toEqual({ value: '512', selected: 0 });
  },
);

test('a double tap selects a number like a single one, and a right click still pastes over it', async () => {
  const player = await openPlayer({ ...PHONE, at: `${address}gallery.html?form=AddTradeGoodsForm.prop` });
  const { page } = player;
  const selected = () => page.evaluate(() => String(getSelection()));
  const at = await player.whereIs('countBox');
  const finger = await page.context().newCDPSession(page);
  // A busy page answers late. Both taps are made before that.
  const touches = ['touchStart', 'touchEnd', 'touchStart', 'touchEnd'] as const;
  // All four events are sent without waiting for an answer in between, so a slow page cannot
  // stretch the double tap into two single ones. Their order is that of the list.
  await Promise.all(
    touches.map((type) =>
      finger.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchStart' ? [at] : [] }),
    ),
  );
  expect(await selected()).toBe('20');
  // The menu of a right click pastes over the selection, so this click must not reduce it to a
  // cursor.
  await page.mouse.click(at.x, at.y, { button: 'right' });
  expect(await selected()).toBe('20');
});

test('the Enter that takes over a composed word sends nothing, though Safari reports it late', async () => {
  const player = await openPlayer();
  const { page } = player;
  await player.tap('accountNameEditBox');
  const pressEnter = (keyCode: number) =>
    page.evaluate((code) => {
      // Both events have the key `Enter` and neither is marked as composing, as when Safari sends
      // the key after the composition has ended. Only the key code differs: 229 stands for a key
      // that the input method has handled, 13 for a plain Enter. So the first leaves the focus on
      // the account name, and the second moves it to the password.
      const enter = new KeyboardEvent('keydown', { key: 'Enter', keyCode: code, bubbles: true });
      document.activeElement!.dispatchEvent(enter);
      return document.activeElement!.getAttribute('autocomplete');
    }, keyCode);
  expect([await pressEnter(229), await pressEnter(13)]).toEqual(['username', 'current-password']);
});

/** Deletes what stands in the box, and types with an input method that still composes when the next tap comes. */
async function compose(player: Player, box: string, text: string): Promise<void> {
  const { page } = player;
  await player.tap(box);
  const typed = () => page.evaluate(() => (document.activeElement as HTMLInputElement).value);
  // The tap has to leave the old text selected or the cursor behind it. With the cursor in front,
  // Backspace would delete nothing and the loop would not end.
  while (await typed()) await page.keyboard.press('Backspace');
  const inputMethod = await page.context().newCDPSession(page);
  for (let end = 1; end <= text.length; end++)
    await inputMethod.send('Input.imeSetComposition', {
      text: text.slice(0, end),
      selectionStart: end,
      selectionEnd: end,
    });
}

test('what is composed on a phone is what is sold, mailed and said', async () => {
  const screen = (name: string) => `${address}gallery.html?form=${name}`;
  const player = await openPlayer({ ...PHONE, at: screen('AddTradeGoodsForm.prop') });
  await compose(player, 'countBox', '5');
  await compose(player, 'coinBox', '512');
  await compose(player, 'buyerBox', '10002');
  // The number of the buyer is still being composed at this tap, so the form has to take it over
  // before it reads its boxes.
  await player.tap('addBtn');
  await player.sees('寄售成功');
  // Each `goto` loads the page anew, so what is found here comes from what the sale has stored,
  // not from boxes that are still filled in.
  await player.page.goto(screen('TradeForm.sellProps'));
  await player.sees('512');
  // The order and any further texts on the screen do not matter, only that the composed count and
  // price are among them.
  expect(await player.texts()).toEqual(expect.arrayContaining(['x5', '512', '密']));

  await player.page.goto(screen('MailForm.writing'));
  await compose(player, 'mailSubjectEditBox', '新磨的面粉');
  await compose(player, 'propCountEditBox', '3');
  await compose(player, 'costCoinEditBox', '800');
  await player.tap('coinToggle');
  await player.tap('sendBtn');
  await player.sees('发送成功');
  await player.page.goto(screen('MailForm.sent'));
  await player.tap('新磨的面粉');
  // One sentence proves both composed numbers: the count 3 and the price 800 have to come back
  // together.
  await player.sees('发送3个筛过的面粉,需要付费800 金币');

  await player.page.goto(screen('ChatForm'));
  await compose(player, 'inputText', '大家早');
  await player.tap('sendBtn');
  await player.sees('大家早');
  expect(player.errors).toEqual([]);
});
