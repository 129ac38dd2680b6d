import * as engine from '../engine';

/** The game's process-wide objects, for the browser's console and for browser tests. */
export const dev = { ...engine };
