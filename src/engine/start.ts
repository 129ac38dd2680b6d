import { type Backend, useBackend } from './backend';
import { game } from './core/loop';

/** Brings the engine's process-wide objects to life on the given outside. */
export function startEngine(backend: Backend): void {
  useBackend(backend);
  game.start();
}
