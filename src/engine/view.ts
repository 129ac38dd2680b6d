import { backend } from './backend';
import { Emitter } from './core/events';

const HEIGHT = 720;
const NARROWEST = 1600;
const WIDEST = 1800;

/** The visible part of the design: always 720 high, wider on wide windows. Event: "resize". */
class View extends Emitter {
  readonly designWidth = NARROWEST;
  readonly designHeight = HEIGHT;
  width = NARROWEST;
  height = HEIGHT;
  /** Without what rounded corners and cameras cut off at the left and right ends. */
  safeWidth = NARROWEST;

  /** Fits the view to a window, in CSS pixels; `notch` = what the device cuts off at both ends, together. */
  fit(windowWidth: number, windowHeight: number, notch = 0): void {
    const width = Math.round(Math.min(WIDEST, Math.max(NARROWEST, (HEIGHT * windowWidth) / windowHeight)));
    const scale = Math.min(windowWidth / width, windowHeight / HEIGHT);
    const bars = windowWidth - width * scale;
    this.resize(width, HEIGHT, Math.max(0, notch - bars) / scale);
  }

  /** Takes any visible size. */
  resize(width: number, height: number, notch = 0): void {
    this.width = width;
    this.height = height;
    this.safeWidth = width - notch;
    backend.setView(width, height);
    this.emit('resize');
  }
}

export const view = new View();
