/** The engine without a screen, for tests and for clients that run in Node.js. */
export type { HeadlessBackend, HeadlessOptions } from './backend';
export { settle } from './clock';
export { drawnNames } from './drawn';
export { type Finger, holdKey, hover, key, press, tap, tapBlindly, type, typeInto, wheel } from './gestures';
export type { TypedEntry } from './overlays';
export { device, play, run } from './run';
export type { PlayedSound } from './sounds';
