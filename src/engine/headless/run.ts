import { startEngine } from '../start';
import { HeadlessBackend, type HeadlessOptions } from './backend';

let running: HeadlessBackend | null = null;

/** Starts the engine without a screen, once for each module graph. */
export function run(options: HeadlessOptions = {}): HeadlessBackend {
  if (running) throw new Error('The engine runs already: a second client needs its own worker.');
  running = new HeadlessBackend(options);
  startEngine(running);
  return running;
}

/** The device that the engine believes to run on, with its sounds, opened pages, text input and store. */
export function device(): HeadlessBackend {
  if (!running) throw new Error('The engine does not run yet: call run() first.');
  return running;
}

/** Lets time pass: frames of 1/60 s, timers in order, and all promises after each. */
export function play(seconds: number): Promise<void> {
  return device().clock.play(seconds);
}
