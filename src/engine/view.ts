import { backend } from './backend';
import { Emitter } from './core/events';

const HEIGHT = 720;
const NARROWEST = 1600;
const WIDEST = 1800;
/** How much more a 4:3 window shows above and below the design. */
const MOST_BLEED = 240;

/**
 * The visible part of the design: always 720 high, and wider in wide windows. High windows show more of the grounds.
 * Event: "resize".
 */
class View extends Emitter {
  readonly designWidth = NARROWEST;
  readonly designHeight = HEIGHT;
  width = NARROWEST;
  height = HEIGHT;
  /** How much more is drawn above and below, where only grounds are. */
  bleed = 0;
  /** The width without the parts that rounded corners and cameras cut off at the left and right. */
  safeWidth = NARROWEST;
  /** How many design units a CSS pixel takes: what is measured on the glass is the same on every screen. */
  unitsPerPixel = 1;
  /** Whether a text of the page covers the whole game, as when it asks to turn an upright phone. */
  isCovered = false;

  /**
   * Fits the view to a window, in CSS pixels. `notch` is the width that the device cuts off at both ends together. Only
   * grounds are drawn under the `homeLine`.
   */
  fit(windowWidth: number, windowHeight: number, notch = 0, isCovered = false, homeLine = 0): void {
    this.isCovered = isCovered;
    const room = windowHeight - homeLine;
    const width = Math.round(Math.min(WIDEST, Math.max(NARROWEST, (HEIGHT * windowWidth) / room)));
    const scale = Math.min(windowWidth / width, room / HEIGHT);
    this.unitsPerPixel = 1 / scale;
    const bars = windowWidth - width * scale;
    const below = Math.max((windowHeight - HEIGHT * scale) / 2, homeLine);
    this.resize(width, HEIGHT, Math.max(0, notch - bars) / scale, Math.min(MOST_BLEED, below / scale));
  }

  /** Sets the visible size directly, in design units. */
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
