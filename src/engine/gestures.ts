/** What belongs to the player's hand is measured on the glass, in CSS pixels, and so is the same on every screen. */
import { view } from './view';

/** How far a finger slips while it taps. */
const SLIP = 10;
/** How far apart the two halves of a double tap come down. */
const SPOT = 24;
/** The width of a fingertip. Smaller controls are as easy to hit as one of this size. */
const FINGERTIP = 32;
/** At this speed, in pixels per second, the player can just still aim at what glides along. */
const SLOW = 40;

/**
 * The second half of a double tap comes down within so many milliseconds after the end of the first. Those who tap
 * twice per second, again and again, pause for longer.
 */
export const DOUBLE_TAP_MS = 400;

/** So long it takes the player to see what has come up by itself, and to lift his finger from it. */
export const SEEN_AFTER_MS = 600;

/** Who taps one spot again and again until something happens pauses for less. After a longer pause, he has looked. */
export const LOOKED_AFTER_MS = 700;

const inUnits = (pixels: number): number => pixels * view.unitsPerPixel;

// All that follows takes and gives design units.

/** Whether a finger that has gone this way drags by now, and no longer taps. */
export const isDrag = (x: number, y: number): boolean => Math.hypot(x, y) > inUnits(SLIP);

/** Whether taps that lie so far apart may be one double tap. */
export const isSameSpot = (x: number, y: number): boolean => Math.hypot(x, y) < inUnits(SPOT);

export const fingertip = (): number => inUnits(FINGERTIP);

/** Whether a list with this speed, per second, moves too fast for a tap to mean what lies there. */
export const isTooFast = (speed: number): boolean => speed > inUnits(SLOW);
