/*
 * Tries the shared parts of the screens in the running game: buttons, countdowns, the dusk behind
 * pop-ups, grounds in high windows, covered titles and colours of text. Most tests open the game
 * as the demo player, open pages or forms with `me.finish`, and then read pictures, opacity or
 * positions from the nodes. `me.wait` lets time pass where a change shows only later.
 */
import { expect, it, onTestFinished } from 'vitest';
import { COLOR, legible, setPanelHeight, startCountdown } from '../../src/components/kit';
import { Veil } from '../../src/components/kit/Veil';
import { formMgr } from '../../src/core/formMgr';
import { loader } from '../../src/core/loader';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { currencyRecord } from '../../src/data/items';
import { ROLE_BASE_ID } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import { game, Sprite, view } from '../../src/engine';
import { BaseTips } from '../../src/form/tips/BaseTips';
import { KitPage } from '../../src/gallery/KitPage';
import { openPage, picturesIn } from '../form/base/fixture';
import { openAs } from '../play/openAs';

async function openKit() {
  const me = await openAs('demo');
  const page = (await me.finish(openPage('KitPage'))).getComponent(KitPage)!;
  await me.wait();
  return { me, page };
}

it('a button looks disabled while it is, and a grey one still hears taps', async () => {
  const { me, page } = await openKit();
  // The pictures of both buttons in a fixed order, first `onceBtn` and then `greyBtn`.
  const faces = () => [page.onceBtn, page.greyBtn].flatMap(({ node }) => picturesIn(node));
  expect(faces()).toEqual(['base/button_primary_m', 'base/button_disabled_m']);
  await me.tap('onceBtn');
  // The grey button starts with the disabled picture. That it changes to another one proves that
  // the tap got through.
  await me.tap('greyBtn');
  expect(faces()).toEqual(['base/button_disabled_m', 'base/button_secondary_m']);
  page.onceBtn.interactable = true;
  await me.wait();
  expect(faces()[0]).toBe('base/button_primary_m');
});

it('a countdown replaces the one before, and ends once', async () => {
  const { me, page } = await openKit();
  let ends = 0;
  startCountdown(page.countdownLabel, systemTimeMgr.systemTime + 3, { onEnd: () => ends++ });
  expect(page.countdownLabel.text).toBe('00:00:03');
  // Six seconds are twice the length of the countdown. A time below zero or a second call of
  // `onEnd` would show by then.
  await me.wait(6);
  expect({ text: page.countdownLabel.text, ends }).toEqual({ text: '00:00:00', ends: 1 });
});

it('the foremost pop-up alone darkens the world, whichever was opened or closed before', async () => {
  const me = await openAs('demo');
  // Names the owners of all veils that are drawn. A veil may stay in its pop-up with its sprite
  // switched off, so both the node and the sprite are checked.
  const dark = () =>
    game.root
      .findComponents(Veil)
      .filter(({ node }) => node.activeInHierarchy && node.getComponent(Sprite)!.enabled)
      .map(({ node }) => node.parent!.name);
  await me.finish(baseTips.openView('确定吗？', () => {}));
  // The settings open later than the question, but lie behind it.
  await me.finish(formMgr.openFormPath(FormPath.SET_UP_FORM));
  expect(dark()).toEqual(['BaseTips']);
  formMgr.closeFormPath(FormPath.BASE_TIPS);
  expect(dark()).toEqual(['SetupForm']);
  // The settings are still open when the bag opens. Asking for them again must make them the
  // foremost, with no other veil left on.
  await me.finish(formMgr.openFormPath(FormPath.BAG_FORM));
  await me.finish(formMgr.openFormPath(FormPath.SET_UP_FORM));
  await me.wait();
  expect(dark()).toEqual(['SetupForm']);
});

it('prizes without a panel keep their dusk when a tip opens over them', async () => {
  const me = await openAs('demo');
  const prizes = await me.finish(
    formMgr.openFormPath(FormPath.AWARD_TIP_FORM, [currencyRecord(ROLE_BASE_ID.COIN, 5)], '收下'),
  );
  await me.finish(baseTips.openView('确定吗？'));
  // Only sprites that are switched on count, since a dusk that is merely still in the tree would
  // darken nothing.
  const drawn = prizes!.node.findComponents(Sprite).filter(({ enabled }) => enabled);
  expect(drawn.map(({ frame }) => frame?.path)).toContain('image/form/moment/dusk');
});

it('a ground goes on above and below in a higher window, and no other fetches the pictures for that', async () => {
  const me = await openAs('demo');
  const page = await me.finish(openPage('CellsPage'));
  const strips = () => page.children.filter(({ name, active }) => name === 'strip' && active).map(({ y }) => y);
  const isFetched = () => loader.resources.has('image/form/base/backdrop_above');
  expect({ strips: strips(), isFetched: isFetched() }).toEqual({ strips: [], isFetched: false });
  // The view is shared by the tests of this file, so its size is put back even when an expectation
  // fails.
  onTestFinished(() => view.resize(1600, 720));
  view.resize(1600, 720, 0, 90);
  await me.wait(0.5);
  // The strips lie at the lower and the upper edge of the page, half of its 720 below and above
  // the middle.
  expect({ strips: strips().sort((a, b) => a - b), isFetched: isFetched() }).toEqual({
    strips: [-360, 360],
    isFetched: true,
  });
  // In a wide window, grounds go on under a phone's home line.
  page.setSize(1700, 720);
  view.resize(1700, 720, 0, 40);
  await me.wait();
  // Hidden strips are counted here too: both have taken on the new width of the page, 1700.
  expect(page.children.filter(({ name }) => name === 'strip').map(({ width }) => width)).toEqual([1700, 1700]);
  view.resize(1600, 720);
  // The strips stay children of the page but are no longer active. Their pictures are let go only
  // when the page is destroyed.
  expect(strips()).toEqual([]);
  page.destroy();
  expect(isFetched()).toBe(false);
});

it('a covered title goes when the pop-up over it touches it, also with its own title or when it grows', async () => {
  const me = await openAs('demo');
  const bag = (await me.finish(formMgr.openFormPath(FormPath.BAG_FORM)))!;
  const title = () => bag.node.find('panelContent/panelTop/ribbon')!.opacity;
  await me.finish(baseTips.openView('确定吗？'));
  // At its own height the tip doesn't reach the bag's title, which stays fully visible. At 700 it
  // does, and the opacity goes to 0.
  expect(title()).toBe(255);
  setPanelHeight(formMgr.getBaseForm(BaseTips)!.node, 700);
  await me.wait();
  expect(title()).toBe(0);
  formMgr.closeFormPath(FormPath.BASE_TIPS);
  // Closing the pop-up brings the title back at once, without a wait.
  expect(title()).toBe(255);
  await me.finish(formMgr.openFormPath(FormPath.GIFT_USE_FORM, '打开礼包', 0x13010001));
  expect(title()).toBe(0);
});

it.each(['KitPage', 'CellsPage', 'PropsPage', 'RowsPage'])('%s finds all its pictures', async (name) => {
  const me = await openAs('demo');
  await me.finish(openPage(name));
  // Gives the pictures a second to load, so that one that can't be found has time to turn up among
  // the faults.
  await me.wait(1);
  expect(me.faults()).toEqual([]);
});

// Each row holds the colour asked for and the one expected. `#0FF` is short for `#00FFFF`, much
// like the first row's colour, but it stays as it is because only six digits are read.
it.each([
  ['#00EBFF', COLOR.yolk],
  ['#14D9FF', COLOR.yolk],
  ['#00FF33', COLOR.yolk],
  ['#EBFF00', COLOR.yolk],
  // Colours that can be read stay as they are, and so does one without six digits.
  ...['#A8FFBA', '#8FD0FF', '#FFB938', '#C93A2A', '#3F7A22', '#2B7A75', '#FFFFFF', '#000000', '#0FF'].map((color) => [
    color,
    color,
  ]),
])('a text that asks for %s is written in %s', (asked, shown) => expect(legible(asked)).toBe(shown));
