/*
 * Checks how `PanelHost` makes, shows and hides panels that share one holder, and which of them
 * hear events. When requests overlap, only the last one gets its panel, and the others get null.
 * The two panel classes differ in how they listen, which the last test relies on.
 */
import { beforeAll, expect, it, vi } from 'vitest';
import { BinderForm, listen, PanelHost } from '../../src/components/base';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { FORM_EVENT } from '../../src/define/client';
import { Node, prefab, register } from '../../src/engine';
import { openStage } from '../core/stage';

/** Any event would do. */
const { SKIP_NEW_GUIDE } = FORM_EVENT;
const heard = vi.fn();

/**
 * Listens from `onEnable`, so it hears the event only while it is shown. `SinkPanel` listens from
 * `onLoad` and goes on hearing it while hidden, until it is destroyed.
 */
class OvenPanel extends BinderForm {
  override onEnable(): void {
    listen(this, { [SKIP_NEW_GUIDE]: () => heard('oven') });
  }
}
register('OvenPanel', OvenPanel);

class SinkPanel extends BinderForm {
  override onLoad(): void {
    EventListener.on(SKIP_NEW_GUIDE, () => heard('sink'), this);
  }
}
register('SinkPanel', SinkPanel);

beforeAll(() =>
  openStage({ 'prefabs/test/OvenPanel': prefab(OvenPanel, {}), 'prefabs/test/SinkPanel': prefab(SinkPanel, {}) }),
);

function openHub() {
  const holder = new Node();
  formMgr.popupNode.addChild(holder);
  const shown = () => holder.children.filter((node) => node.active).map((node) => node.name);
  return { holder, shown, panels: new PanelHost(holder) };
}

it('makes each panel once and shows the one chosen last', async () => {
  const { holder, shown, panels } = openHub();
  const oven = await panels.show(OvenPanel);
  // A panel can be asked for by its name or by its class. The first request is overtaken by the
  // second before its panel is ready, so it gets null and its panel stays hidden.
  const [late, again] = await Promise.all([panels.show('SinkPanel'), panels.show(OvenPanel)]);
  expect({ late, again, shown: shown() }).toEqual({ late: null, again: oven, shown: ['OvenPanel'] });
  // Hiding counts as a later choice too: the panel that was on its way isn't shown.
  const coming = panels.show(SinkPanel);
  panels.hide();
  expect({ coming: await coming, shown: shown() }).toEqual({ coming: null, shown: [] });
  await Promise.all([panels.show(SinkPanel), panels.show(SinkPanel)]);
  expect({ shown: shown(), panelsMade: holder.children.length }).toEqual({ shown: ['SinkPanel'], panelsMade: 2 });
  holder.destroy();
});

it('hands out no panel before it is bound, and makes one anew whose binding has failed', async () => {
  const { holder, shown } = openHub();
  // Each call of the binding function adds an entry here, so the test can end every binding by
  // hand.
  const bindings: { resolve(): void; reject(error: Error): void }[] = [];
  const panels = new PanelHost(
    holder,
    () => new Promise<void>((resolve, reject) => bindings.push({ resolve, reject })),
  );
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const failing = panels.show(OvenPanel);
  // Binding starts only once the panel has been loaded, so the test waits for its entry.
  await expect.poll(() => bindings[0]).toBeDefined();
  bindings[0]!.reject(new Error('no list'));
  expect({ failing: await failing, errorsLogged: error.mock.calls.length }).toEqual({ failing: null, errorsLogged: 1 });

  // The failed panel isn't used again: this request leads to a second binding.
  const overtaken = panels.show(OvenPanel);
  await expect.poll(() => bindings[1]).toBeDefined();
  // Asks for the same panel while its binding still runs. One binding then serves both requests,
  // yet only the later one gets the panel.
  const coming = panels.show(OvenPanel);
  expect(shown()).toEqual([]);
  bindings[1]!.resolve();
  expect({ overtaken: await overtaken, coming: await coming, shown: shown() }).toEqual({
    overtaken: null,
    coming: expect.any(OvenPanel),
    shown: ['OvenPanel'],
  });
  holder.destroy();
  error.mockRestore();
});

it('tells a listener only while it is enabled, and nobody after his end', async () => {
  const { holder, panels } = openHub();
  // Returns who heard one event. The names are sorted, because the order of listeners doesn't
  // matter here.
  const stir = () => {
    heard.mockClear();
    EventListener.emit(SKIP_NEW_GUIDE);
    return heard.mock.calls.flat().sort();
  };
  await panels.show(OvenPanel);
  await panels.show(SinkPanel);
  expect(stir()).toEqual(['sink']);
  await panels.show(OvenPanel);
  expect(stir()).toEqual(['oven', 'sink']);
  holder.destroy();
  expect(stir()).toEqual([]);
});
