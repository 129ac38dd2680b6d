import { type Backend, useBackend } from './backend';
import { game } from './core/loop';
import { input } from './input';
import { fontArrived } from './ui/text';
import { view } from './view';

/** Starts the engine on this backend. There is one engine for each process or page. */
export function startEngine(backend: Backend): void {
  useBackend(backend);
  backend.attach({
    pointer: (event) => input.pointer(event),
    key: (event) => input.key(event),
    blur: () => input.blur(),
    resize: (...window) => view.fit(...window),
    fontArrived,
    online: () => game.emit('online'),
  });
  game.start();
}
