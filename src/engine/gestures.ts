import { view } from './view';

/** How far a finger slips while it taps, in CSS pixels: on every screen the same way on the glass. */
const SLIP = 10;

/** Whether a finger that has gone this way, in design units, drags by now, and no longer taps. */
export const isDrag = (x: number, y: number): boolean => Math.hypot(x, y) > SLIP * view.unitsPerPixel;
