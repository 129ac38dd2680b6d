/*
 * Drives the form manager through opening, closing, failing, slow and repeated openings of small
 * test screens, then through screen fitting and a leak check. The screens write their life-cycle
 * steps into the shared `calls`, while `gates` can hold a named step so that a test acts in the
 * middle of an opening. The usual path is to set a gate, start openForm without awaiting it, let
 * time pass with play, interfere, release the gate and then await the result. The stage, the view
 * and the device outlive a single test, so sizes and gates that a test changes must be put back.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { BaseForm } from '../../src/components/base/BaseForm';
import { loadFor } from '../../src/components/base/ownership';
import { setPicture } from '../../src/components/base/pictures';
import { POPUP, panel } from '../../src/components/kit';
import { sideTabs } from '../../src/components/menu/look';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { loader } from '../../src/core/loader';
import { FORM_EVENT, FORM_TYPE, FormPath, OFFSET_DIRECTION } from '../../src/define/client';
import { type Button, game, Node, prefab, register, type Sprite, view, Widget } from '../../src/engine';
import { device, play } from '../../src/engine/headless';
import { openStage } from './stage';

const calls: string[] = [];
/** Holds a step of the next openings until it is let go. */
const gates: Record<string, Promise<void> | undefined> = {};

/**
 * Logs its life cycle. loadForm and initForm are prototype methods, so tests can replace them
 * through LoggedForm.prototype before an instance exists; the arrow fields below belong to the
 * instance and cannot be replaced that way. As canDestroy is false, closing keeps the screen for
 * the next opening.
 */
class LoggedForm extends BaseForm {
  override canDestroy = false;
  titleNode: Node | null = null;

  override async loadForm() {
    // Awaiting an absent gate gives undefined and goes straight on, so the step is held only when
    // a test has set one.
    await gates.loadForm;
    calls.push(`loadForm ${this.titleNode?.name}`);
  }
  override async initForm(tab = 0) {
    calls.push(`initForm ${tab}`);
    await gates.initForm;
    calls.push(`filled ${tab}`);
  }
  override onLoad = () => void calls.push('onLoad');
  override onEnable = () => void calls.push('onEnable');
  override onDisable = () => void calls.push('onDisable');
  override hideForm = () => void calls.push('hideForm');
}

class MailForm extends LoggedForm {
  static override prefabPath = 'prefabs/form/mail/MailForm';
}
register('MailForm', MailForm);

/** Takes its path from its name, not from its parent. */
class PosterForm extends MailForm {
  override canDestroy = true;
}
register('PosterForm', PosterForm);

/** A full screen, which does not show before it is filled. */
class HallForm extends LoggedForm {
  static override prefabPath = 'prefabs/form/HallForm';
  override formType = FORM_TYPE.UI_FULL_SCREEN;
}
register('HallForm', HallForm);

class AlbumForm extends BaseForm {
  static override prefabPath = 'prefabs/form/album/AlbumForm';
  coverSprite: Sprite | null = null;

  /**
   * The frame is awaited and the cover is not, so opening can finish, and the screen can close,
   * while the cover is still on its way.
   */
  override async initForm() {
    await loadFor(this.node, 'image/frame', 'spriteFrame');
    void setPicture(this.coverSprite, 'image/cover');
  }
  /**
   * Nothing here unsubscribes; the test with 200 openings relies on the subscription going when
   * the screen closes.
   */
  override onEnable() {
    EventListener.on(FORM_EVENT.SKIP_NEW_GUIDE, () => {}, this);
  }
}
register('AlbumForm', AlbumForm);

/** Nearly as wide as the screen, with a drawer at its edge. */
class LedgerForm extends BaseForm {
  static override prefabPath = 'prefabs/form/LedgerForm';
  tabsNode!: Node;
  closeBtn!: Button;
}
register('LedgerForm', LedgerForm);

class LooseForm extends BaseForm {
  override formType = FORM_TYPE.EMPTY;
}
register('LooseForm', LooseForm);

/**
 * The panel's middle lies 54 right of centre, so its right edge is at 54 + 680 = 734 of the 800 to
 * the screen's edge. That leaves 66, which is too little for the wide notch tested below.
 */
const ledger = prefab(LedgerForm, POPUP, (ui) => [
  ...panel(ui, { size: [1360, 600], at: [54, 0], close: 'closeBtn' }),
  sideTabs(ui, 'tabsNode', { panel: [1360, 600], at: [54, 0] }),
  ui.plain({ size: [400, 600], widget: { left: 0 } }, panel(ui, { size: [400, 600] })),
]);

const logged = (type: typeof MailForm) =>
  prefab(type, { size: [1600, 720], widget: 'fill' }, (ui) => [ui.node('titleNode')]);

// The keys are the paths under which the manager looks for prefabs, so PosterForm needs its own
// entry although it inherits MailForm's prefabPath.
beforeAll(() =>
  openStage(
    {
      'prefabs/form/mail/MailForm': logged(MailForm),
      'prefabs/form/PosterForm': logged(PosterForm),
      'prefabs/form/HallForm': prefab(HallForm, {}),
      'prefabs/form/LooseForm': prefab(LooseForm, {}),
      'prefabs/form/LedgerForm': ledger,
      'prefabs/form/album/AlbumForm': prefab(AlbumForm, { size: [1600, 720] }, (ui) => [ui.sprite('coverSprite')]),
    },
    ['image/frame', 'image/cover'],
  ),
);

beforeEach(() => {
  // Destroying screens can itself log steps, so `calls` is emptied afterwards. Likewise the
  // silencing of console.log must follow restoreAllMocks, which would undo it.
  formMgr.destroyAllForm();
  calls.length = 0;
  vi.restoreAllMocks();
  vi.spyOn(console, 'log').mockImplementation(() => {});
});

/**
 * Sets a gate and returns the function that opens it. The promise's executor runs at once, so
 * `open` is already the real one on return. The entry is cleared before resolving, so that later
 * openings are not held.
 */
const gate = (step: string) => {
  let open = () => {};
  gates[step] = new Promise((resolve) => {
    open = () => {
      gates[step] = undefined;
      resolve();
    };
  });
  return () => open();
};

// Opening with 2 while the screen is open returns the same form and does not fill it again. After
// a close, the kept screen is filled with 3 and enabled, but neither loadForm nor onLoad is
// repeated.
it('takes a screen through its life in order', async () => {
  const mail = await formMgr.openForm(MailForm, 1);
  expect(await formMgr.openForm(MailForm, 2)).toBe(mail);
  formMgr.closeForm(MailForm);
  expect(await formMgr.openFormPath(MailForm.prefabPath, 3)).toBe(mail);
  expect(calls).toEqual([
    ...['loadForm _Node$titleNode', 'initForm 1', 'filled 1', 'onLoad', 'onEnable'],
    ...['hideForm', 'onDisable'],
    ...['initForm 3', 'filled 3', 'onEnable'],
  ]);
  expect(mail?.node.parent).toBe(formMgr.popupNode);
});

it('ends a screen that may be destroyed, and builds it anew', async () => {
  const first = await formMgr.openForm(PosterForm);
  formMgr.closeForm(MailForm);
  expect(first?.node.isValid).toBe(false);
  expect(await formMgr.openForm(PosterForm)).not.toBe(first);
  expect(calls.filter((call) => call.startsWith('loadForm'))).toHaveLength(2);
});

it('refuses a second opening while the first is under way', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const letGo = gate('initForm');
  const first = formMgr.openForm(MailForm, 1);
  // Gives the first opening time to reach initForm, where the gate holds it.
  await play(0.1);
  expect(await formMgr.openForm(MailForm, 2)).toBeNull();
  expect(formMgr.checkFormIsShowing(MailForm.prefabPath)).toBe(false);
  letGo();
  expect(await first).toBeInstanceOf(MailForm);
  expect(calls).not.toContain('initForm 2');
  expect(warn.mock.calls).toEqual([['prefabs/form/mail/MailForm窗体正在加载中!']]);
});

// Two preloads build one node and do not run loadForm. Both later openings then wait for the
// single loadForm and fill the screen in turn, unlike a second opening during initForm, which is
// refused.
it('fills a preloaded screen only when it has loaded, however often it is opened', async () => {
  await Promise.all([formMgr.preloadForms(MailForm), formMgr.preloadForms(MailForm)]);
  expect(formMgr.popupNode.children).toHaveLength(1);
  const letGo = gate('loadForm');
  const opened = [formMgr.openForm(MailForm, 1), formMgr.openForm(MailForm, 2)];
  await play(0.1);
  expect(calls).toEqual([]);
  letGo();
  await Promise.all(opened);
  expect(calls.slice(0, 3)).toEqual(['loadForm _Node$titleNode', 'initForm 1', 'initForm 2']);
});

// Only the first call is rejected, and the replacement logs nothing. The same list fits both
// cases: a failed loadForm runs again and is logged then, while after a failed initForm the
// loadForm already logged is not repeated.
it.each(['loadForm', 'initForm'] as const)('can open a screen again whose %s failed', async (step) => {
  vi.spyOn(LoggedForm.prototype, step).mockRejectedValueOnce(new Error('no answer'));
  const complain = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await formMgr.openForm(MailForm, 1)).toBeNull();
  expect(complain).toHaveBeenCalledWith(new Error('no answer'));
  expect(formMgr.checkFormIsShowing(MailForm.prefabPath)).toBe(false);
  await formMgr.openForm(MailForm, 2);
  expect(calls).toEqual(['loadForm _Node$titleNode', 'initForm 2', 'filled 2', 'onLoad', 'onEnable']);
  expect(formMgr.popupNode.children).toHaveLength(1);
});

describe('the waiting sign', () => {
  const isSeen = () => formMgr.loadingForm!.node.active;
  const told = vi.fn();

  beforeEach(async () => {
    await formMgr.setLoadingForm(FormPath.LOADING_FORM);
    formMgr.onUnopened = told.mockReset();
  });

  // The sign is still hidden at 0.4 seconds and seen at 0.6. Closing one of two pending screens
  // must not take it away, as the other is still waiting, and a closed screen is not reported as
  // failed.
  it('answers a tap after half a second, until all that was opened is there', async () => {
    const letGo = gate('initForm');
    const opened = [formMgr.openForm(MailForm), formMgr.openForm(PosterForm)];
    await play(0.4);
    expect(isSeen()).toBe(false);
    await play(0.2);
    expect(isSeen()).toBe(true);
    formMgr.closeForm(PosterForm);
    await play(0.1);
    expect(isSeen()).toBe(true);
    expect(formMgr.checkFormIsShowing(MailForm.prefabPath)).toBe(true);
    letGo();
    await Promise.all(opened);
    await play(0.1);
    expect(isSeen()).toBe(false);
    expect(told).not.toHaveBeenCalled();
  });

  it('goes with a screen that cannot be filled, and the player is told', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const letGo = gate('initForm');
    // This one call waits at the gate before it throws, so the sign has appeared by the time the
    // filling fails.
    vi.spyOn(LoggedForm.prototype, 'initForm').mockImplementationOnce(async () => {
      await gates.initForm;
      throw new Error('no answer');
    });
    const opening = formMgr.openForm(MailForm);
    await play(1);
    letGo();
    await opening;
    await play(0.1);
    expect({ isSignSeen: isSeen(), isScreenOpen: formMgr.checkFormIsShowing(MailForm.prefabPath) }).toEqual({
      isSignSeen: false,
      isScreenOpen: false,
    });
    expect(told).toHaveBeenCalledExactlyOnceWith('failed', MailForm.prefabPath);
  });

  it('goes from an opening that never ends, which then can be tried again', async () => {
    // The opener is dropped on purpose: this opening stays pending for good. The limit must fall
    // between 19 and 21 seconds, and the gate is cleared by hand below so that the second try can
    // pass.
    gate('initForm');
    void formMgr.openForm(HallForm, 1);
    await play(19);
    expect({ isSignSeen: isSeen(), told: told.mock.calls }).toEqual({ isSignSeen: true, told: [] });
    await play(2);
    expect({ isSignSeen: isSeen(), told: told.mock.calls }).toEqual({
      isSignSeen: false,
      told: [['slow', HallForm.prefabPath]],
    });
    gates.initForm = undefined;
    expect(await formMgr.openForm(HallForm, 2)).toBeInstanceOf(HallForm);
  });
});

it('fills a screen once that a player has tried to open again while it was still coming', async () => {
  const letGo = gate('download');
  // Bound before the spy is set, since the replacement would otherwise call itself. The 'download'
  // gate exists only through this replacement.
  const load = loader.loadOrNull.bind(loader);
  vi.spyOn(loader, 'loadOrNull').mockImplementation((async (path: string) => {
    await gates.download;
    return load(path, 'prefab');
  }) as typeof load);
  const openings = [formMgr.openForm(MailForm, 1)];
  // By 21 seconds the first opening has been given up, so a second one is accepted although the
  // download is still held. When it arrives, only the second may fill the screen.
  await play(21);
  openings.push(formMgr.openForm(MailForm, 2));
  letGo();
  expect(await Promise.all(openings)).toEqual([null, expect.any(MailForm)]);
  expect(calls.filter((call) => call.startsWith('initForm'))).toEqual(['initForm 2']);
});

// A row names the step that is held, how long it is held and how the screen is left. The opening
// must then give null, and a fresh one must work.
it.each([
  { step: 'download', seconds: 0, leave: () => formMgr.closeAllForm() },
  { step: 'download', seconds: 0, leave: () => formMgr.destroyFormLimitPath() },
  // After 21 seconds the player has been told that the screen does not come.
  { step: 'download', seconds: 21, leave: () => formMgr.closeAllForm() },
  { step: 'download', seconds: 21, leave: () => formMgr.destroyFormLimitPath() },
  { step: 'download', seconds: 21, leave: () => formMgr.destroyAllForm() },
  { step: 'loadForm', seconds: 0.1, leave: () => formMgr.closeAllForm() },
  { step: 'loadForm', seconds: 21, leave: () => formMgr.closeAllForm() },
  { step: 'initForm', seconds: 0.1, leave: () => formMgr.closeForm(MailForm) },
  { step: 'initForm', seconds: 0.1, leave: () => formMgr.destroyFormLimitPath() },
])('shows no screen that was closed after $seconds s in its $step, but one that is wanted again', async (example) => {
  const { step, seconds, leave } = example;
  const letGo = gate(step);
  const load = loader.loadOrNull.bind(loader);
  vi.spyOn(loader, 'loadOrNull').mockImplementation((async (path: string) => {
    await gates.download;
    return load(path, 'prefab');
  }) as typeof load);
  const opening = formMgr.openForm(MailForm, 1);
  // With 0 seconds even play is skipped, so the screen is left right after openForm returns,
  // before the opening can continue.
  if (seconds) await play(seconds);
  leave();
  letGo();
  expect(await opening).toBeNull();
  expect(formMgr.checkFormIsShowing(MailForm.prefabPath)).toBe(false);
  expect(await formMgr.openForm(MailForm, 2)).toBeInstanceOf(MailForm);
});

// The missing prefab is asked for twice and warns twice, so a failed load must not be remembered.
// A screen without a layer is still returned, but has no parent.
it('tries a missing prefab again, and warns of a screen without a layer', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await formMgr.openFormPath('prefabs/form/Nowhere')).toBeNull();
  expect(await formMgr.openFormPath('prefabs/form/Nowhere')).toBeNull();
  expect(warn.mock.calls).toEqual([['prefabs/form/Nowhere未加载!'], ['prefabs/form/Nowhere未加载!']]);
  expect((await formMgr.openForm(LooseForm))?.node.parent).toBeNull();
  expect(error).toHaveBeenLastCalledWith('错误');
});

// The last row gives 1280 / 1600 = 0.8, while larger views never enlarge a screen. A shrunk screen
// must be laid out wider to fill its layer: 1280 / 0.8 = 1600.
it.each([
  { width: 1920, height: 720, scale: 1 },
  { width: 1600, height: 900, scale: 1 },
  { width: 1280, height: 720, scale: 0.8 },
])('fits screens into $width x $height', async ({ width, height, scale }) => {
  view.resize(width, height);
  const mail = await formMgr.openForm(MailForm);
  expect(mail?.node.scaleX).toBe(scale);
  expect(mail!.node.width * scale).toBeCloseTo(formMgr.popupNode.width);
  view.resize(1600, 720);
});

it('keeps what stands at the edges clear of the notch, also when the phone is turned only then', async () => {
  const node = new Node();
  const widget = node.addComponent(Widget);
  game.root.addChild(node);
  device().input.resize(390, 844);
  formMgr.updateOffsetX(node, OFFSET_DIRECTION.LEFT, 12);
  formMgr.updateOffsetX(node, OFFSET_DIRECTION.TOP, 20);
  expect([widget.left, widget.top]).toEqual([12, 20]);
  // Half the notch is added to the left offset, 12 + 94 / 2 = 59, and the top stays as it was.
  // Without the notch the offset returns to 12, so it must be worked out from the first value and
  // not added up.
  device().input.resize(1600, 720, 94);
  expect([widget.left, widget.top]).toEqual([59, 20]);
  device().input.resize(1600, 720);
  expect(widget.left).toBe(12);
  node.destroy();
});

it('shows a pop-up just so small that the camera leaves its tabs and its close button free', async () => {
  device().input.resize(1600, 720, 178);
  const { node, tabsNode, closeBtn } = (await formMgr.openForm(LedgerForm))!;
  // The free space beside the outermost part: its distance from the middle at 800 plus half its
  // scaled width, taken from 800. With a notch of 178 it must be 178 / 2 = 89.
  const margin = () => {
    const parts = [node.child('panel')!, tabsNode, closeBtn.node.children[0]!];
    return 800 - Math.max(...parts.map((part) => Math.abs(part.seenMiddle.x - 800) + (part.width * node.scaleX) / 2));
  };
  expect(margin()).toBeCloseTo(89);
  // The ground has to cover the full width even though its parent is scaled down.
  expect(node.child('ground')!.width * node.scaleX).toBeCloseTo(1600);
  device().input.resize(1600, 720);
  expect(node.scaleX).toBe(1);
  device().input.resize(1600, 720, 178);
  expect(margin()).toBeCloseTo(89);
  device().input.resize(1600, 720);
});

it('leaves nothing behind when a screen with pictures opens and closes 200 times', async () => {
  const readPicture = vi.spyOn(device(), 'readPicture');
  const countNodes = (node: Node): number => node.children.reduce((sum, child) => sum + countNodes(child), 1);
  // Listeners are turned into text so that the snapshot taken before cannot change along with the
  // live collection.
  const inUse = () => ({
    nodes: countNodes(game.root),
    renderers: game.activeRenderers.size,
    listeners: JSON.stringify([...Reflect.get(EventListener, 'listeners').values()]),
    resources: loader.resources.size,
  });
  EventListener.on(FORM_EVENT.SKIP_NEW_GUIDE, () => {}, {});
  const before = inUse();
  for (let i = 0; i < 200; i++) {
    await formMgr.openForm(AlbumForm);
    // Every other time the cover's picture arrives only after the screen has closed.
    if (i % 2 === 0) await play(1 / 60);
    formMgr.closeForm(AlbumForm);
    await play(1 / 60);
  }
  expect(inUse()).toEqual(before);
  const read = readPicture.mock.calls.map(([url]) => url);
  // Without this check the comparison below would also pass if no picture had been read; it
  // demands that no picture is read twice.
  expect(read.length).toBeGreaterThan(0);
  expect(new Set(read).size).toBe(read.length);
});
