import { backend } from './backend';
import { Emitter } from './core/events';

const HEIGHT = 720;
const NARROWEST = 1600;
const WIDEST = 1800;
/** What a 4:3 window shows more, above and below. */
const MOST_BLEED = 240;

/**
 * The visible part of the design: always 720 high, wider on wide windows. Higher ones show more of the grounds.
 * Event: "resize".
 */
class View extends Emitter {
  readonly designWidth = NARROWEST;
  readonly designHeight = HEIGHT;
  width = NARROWEST;
  height = HEIGHT;
  /** How far grounds go on above and below, where nothing else stands. */
  bleed = 0;
  /** Without what rounded corners and cameras cut off at the left and right ends. */
  safeWidth = NARROWEST;
  /** Whether the page's own words hide all of it, as on an upright phone. */
  isCovered = false;

  /** Fits the view to a window, in CSS pixels; `notch` = what the device cuts off at both ends, together. */
  fit(windowWidth: number, windowHeight: number, notch = 0, isCovered = false): void {
    this.isCovered = isCovered;
    const width = Math.round(Math.min(WIDEST, Math.max(NARROWEST, (HEIGHT * windowWidth) / windowHeight)));
    const scale = Math.min(windowWidth / width, windowHeight / HEIGHT);
    const bars = windowWidth - width * scale;
    const spare = (windowHeight / scale - HEIGHT) / 2;
    this.resize(width, HEIGHT, Math.max(0, notch - bars) / scale, Math.min(MOST_BLEED, spare));
  }

  /** Takes any visible size. */
  resize(width: number, height: number, notch = 0, bleed = 0): void {
    this.width = width;
    this.height = height;
    this.bleed = bleed;
    this.safeWidth = width - notch;
    backend.setView(width, height, bleed);
    this.emit('resize');
  }
}

export const view = new View();
