import type { InputSink, PointerInput } from '../backend';

/** How the visible part of the design lies in the window, in CSS pixels. */
interface Fit {
  left: number;
  top: number;
  /** CSS pixels per design unit. */
  scale: number;
  width: number;
  height: number;
  /** How far the canvas reaches beyond the design above and below, in design units. */
  bleed: number;
}

/** The window without a phone's keyboard, in CSS pixels. */
interface WindowSize {
  width: number;
  height: number;
  /** What rounded corners and cameras may cut off at the left and right, together. */
  notch: number;
  /** The height of the strip at the lower edge in which a phone draws its home line. */
  homeLine: number;
}

/** CSS pixels for each line that a mouse wheel reports. */
const WHEEL_LINE = 40;
/** CSS pixels between the typed text and a phone's keyboard. */
const KEYBOARD_GAP = 8;
const KEYBOARD_LEAVES_MS = 500;
const SCROLL_KEYS = /^(Arrow|Page|Space$|Home$|End$)/;

/** The canvas, with a layer for text inputs and foreign pages above it, and all events that the browser reports. */
export class Page {
  readonly canvas = document.createElement('canvas');
  /** Holds text inputs and foreign pages. One CSS pixel in it is one design unit; y points down. */
  readonly overlays = document.createElement('div');
  fit: Fit = { left: 0, top: 0, scale: 1, width: 1600, height: 720, bleed: 0 };
  /** An invisible box, as wide as `notch` and as high as `homeLine` of the window. */
  private readonly cutBox = document.createElement('div');
  private sink: InputSink | null = null;
  private size: WindowSize = { width: 0, height: 0, notch: 0, homeLine: 0 };
  /** The last size at each width that the window has had, since a phone may be turned while its keyboard shows. */
  private readonly sizes = new Map<number, WindowSize>();
  /** The number of display pixels for each CSS pixel. */
  private density = 0;
  /** Whether the page asks to turn an upright phone. */
  private isCovered = false;
  /** How far the game has moved up, out of the way of a phone's keyboard. */
  private lift = 0;
  /** The fingers on the game. It stays under them, or a tap would miss its button when the keyboard leaves. */
  private readonly fingers = new Set<number>();
  /** Where the player saw the game's upper edge when he put the first finger on it. */
  private heldTop = 0;

  constructor(private readonly parent: HTMLElement) {
    this.canvas.style.cssText =
      'position:absolute;touch-action:none;outline:none;-webkit-user-select:none;user-select:none';
    this.overlays.style.cssText = 'position:absolute;transform-origin:0 0;overflow:hidden;pointer-events:none';
    // The game stays in the middle, so it keeps clear on both sides. Some browsers only tell on which one the camera is.
    this.cutBox.style.cssText =
      'position:absolute;visibility:hidden;height:env(safe-area-inset-bottom,0px);' +
      'width:calc(2 * max(env(safe-area-inset-left,0px), env(safe-area-inset-right,0px)))';
    parent.append(this.canvas, this.overlays, this.cutBox);
  }

  attach(sink: InputSink): void {
    this.sink = sink;
    this.listenToPointers(sink);
    this.listenToKeys(sink);
    window.addEventListener('blur', () => sink.blur());
    window.addEventListener('online', () => sink.online());
    document.addEventListener('visibilitychange', () => document.hidden && sink.blur());
    const sizes = new ResizeObserver(() => this.reportSize());
    // Some phones report what their camera cuts off only some time after they were turned.
    for (const box of [this.parent, this.cutBox]) sizes.observe(box);
    // Some phones lay the keyboard over the page, others make the page smaller.
    for (const event of ['resize', 'scroll'])
      window.visualViewport?.addEventListener(event, () => this.keepTypingSeen());
    document.addEventListener('focusin', () => this.keepTypingSeen());
    document.addEventListener('focusout', () => this.reportSizeSoon());
    this.reportSize();
  }

  /** Checks in each frame whether the window is on another display now, since not every browser reports that. */
  noteDensity(): void {
    if (window.devicePixelRatio !== this.density) this.reportSize();
  }

  place(width: number, height: number, bleed: number): void {
    const { size } = this;
    const scale = Math.min(size.width / width, (size.height - size.homeLine) / height) || 1;
    const left = (size.width - width * scale) / 2;
    const spare = size.height - height * scale;
    const top = Math.min(spare / 2, spare - size.homeLine) - this.lift;
    this.fit = { left, top, scale, width, height, bleed };
    Object.assign(this.canvas.style, {
      left: `${left}px`,
      top: `${top - bleed * scale}px`,
      width: `${width * scale}px`,
      height: `${(height + 2 * bleed) * scale}px`,
    });
    Object.assign(this.overlays.style, {
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height}px`,
      transform: `scale(${scale})`,
    });
  }

  private keepTypingSeen(): void {
    const seen = window.visualViewport;
    if (!seen) return;
    const lift = this.fingers.size ? this.lift + this.seenTop - this.heldTop : this.liftAbove(seen);
    if (lift === this.lift) return;
    this.lift = lift;
    this.place(this.fit.width, this.fit.height, this.fit.bleed);
  }

  /** Changes also when the browser scrolls, which it does to show a text field above the keyboard. */
  private get seenTop(): number {
    return this.canvas.getBoundingClientRect().top - (window.visualViewport?.offsetTop ?? 0);
  }

  private liftAbove(seen: VisualViewport): number {
    const bottom = isTyping() ? document.activeElement!.getBoundingClientRect().bottom + this.lift : 0;
    const covered = Math.ceil(bottom - seen.offsetTop - seen.height);
    return covered > 0 ? covered + KEYBOARD_GAP : 0;
  }

  /** Once the keyboard has left, if it is just leaving. */
  private reportSizeSoon(): void {
    setTimeout(() => this.reportSize(), KEYBOARD_LEAVES_MS);
  }

  private reportSize(): void {
    const isCovered = asksToTurn();
    if (isCovered) this.endTouches();
    if (this.fingers.size) return;
    const size = this.measure();
    const density = window.devicePixelRatio;
    const isSame = size === this.size && density === this.density && isCovered === this.isCovered;
    if (!size.width || !size.height || isSame) return;
    Object.assign(this, { size, density, isCovered });
    this.sink?.resize(size.width, size.height, size.notch, isCovered, size.homeLine);
    // The browser reported its new size earlier, when the text field still had its old place.
    this.keepTypingSeen();
  }

  /** The player no longer sees what his fingers would do. */
  private endTouches(): void {
    this.fingers.clear();
    this.sink?.blur();
  }

  /** Returns the same object as long as the window is the same. */
  private measure(): WindowSize {
    const { clientWidth: width, clientHeight: height } = this.parent;
    const { offsetWidth: notch, offsetHeight: homeLine } = this.cutBox;
    const now = { width, height, notch, homeLine };
    const isKeyboard = isTyping() && hasKeyboardOnScreen();
    const last = this.sizes.get(width) ?? (isKeyboard ? this.turned(now) : now);
    const isSame = height === last.height && notch === last.notch && homeLine === last.homeLine;
    const size = isSame || (isKeyboard && height <= last.height) ? last : now;
    this.sizes.set(width, size);
    return size;
  }

  /** What a device that was just turned shows without its keyboard: the browser's bars stay as high as they were. */
  private turned(now: WindowSize): WindowSize {
    return { ...now, height: this.size.width + this.size.height - now.width };
  }

  private listenToPointers(sink: InputSink): void {
    const { canvas } = this;
    const send = (kind: PointerInput['kind'], event: PointerEvent) => sink.pointer(this.pointer(kind, event));
    canvas.addEventListener('pointerdown', (event) => {
      if (event.button !== 0) return;
      // With the capture, moves and the release are reported even when the finger has left the canvas.
      canvas.setPointerCapture(event.pointerId);
      if (!this.fingers.size) this.heldTop = this.seenTop;
      this.fingers.add(event.pointerId);
      send('start', event);
    });
    canvas.addEventListener('lostpointercapture', ({ pointerId }) => {
      this.fingers.delete(pointerId);
      this.keepTypingSeen();
      this.reportSizeSoon();
    });
    canvas.addEventListener('pointermove', (event) => {
      if (event.pointerType === 'mouse') send('hover', event);
      if (canvas.hasPointerCapture(event.pointerId)) send('move', event);
    });
    // Whichever mouse button it is: when two were pressed, only the release of the last one is reported.
    canvas.addEventListener('pointerup', (event) => canvas.hasPointerCapture(event.pointerId) && send('end', event));
    canvas.addEventListener('pointercancel', (event) => send('cancel', event));
    canvas.addEventListener('contextmenu', (event) => event.preventDefault());
    // Browsers imitate mouse events after a tap, which would take the focus from a text input that has just opened.
    canvas.addEventListener('touchend', (event) => event.cancelable && event.preventDefault(), { passive: false });
    canvas.addEventListener(
      'wheel',
      (event) => {
        event.preventDefault();
        const unit = (event.deltaMode === WheelEvent.DOM_DELTA_PIXEL ? 1 : WHEEL_LINE) / this.fit.scale;
        const input = this.pointer('wheel', event);
        sink.pointer({ ...input, wheelX: event.deltaX * unit, wheelY: event.deltaY * unit });
      },
      { passive: false },
    );
  }

  private pointer(kind: PointerInput['kind'], event: MouseEvent): PointerInput {
    const { scale, height, bleed } = this.fit;
    const box = this.canvas.getBoundingClientRect();
    const id = event instanceof PointerEvent ? event.pointerId : 0;
    const x = (event.clientX - box.left) / scale;
    const y = height + bleed - (event.clientY - box.top) / scale;
    return { kind, id, x, y, time: event.timeStamp };
  }

  private listenToKeys(sink: InputSink): void {
    const send = (event: KeyboardEvent) => {
      if (isTyping()) return;
      if (SCROLL_KEYS.test(event.code)) event.preventDefault();
      sink.key({ down: event.type === 'keydown', code: event.code, repeat: event.repeat });
    };
    window.addEventListener('keydown', send);
    window.addEventListener('keyup', send);
  }
}

const hasKeyboardOnScreen = () => matchMedia('(pointer: coarse)').matches;

function isTyping(): boolean {
  const focused = document.activeElement;
  return focused instanceof HTMLInputElement || focused instanceof HTMLTextAreaElement;
}

/** Whether the page asks to turn an upright phone. `index.html` has the text and decides when it shows. */
const asksToTurn = () => Boolean(document.getElementById('turn')?.getClientRects().length);
