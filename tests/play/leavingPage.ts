import { onTestFinished } from 'vitest';
import { device } from '../../src/engine/headless';

/**
 * From now on the client runs on a page. The returned function tells whether the browser would ask the player before he
 * leaves or reloads it.
 */
export function watchPage(): () => boolean {
  const handlers: Record<string, () => unknown> = {};
  const { platform } = device();
  platform.page = {
    expose: (name, handler) => void Object.assign(handlers, { [name]: handler }),
    global: () => undefined,
    hiddenFrame() {},
  };
  onTestFinished(() => {
    platform.page = null;
  });
  return () => (handlers.onbeforeunload?.() ?? null) !== null;
}
