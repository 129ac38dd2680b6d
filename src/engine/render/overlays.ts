import type { OverlayBox, TextEntry, TextEntryOptions, WebPage } from '../backend';
import { DOUBLE_TAP_MS } from '../gestures';
import { FONT_FAMILY, fieldOffset } from './text';

const RESET = 'position:absolute;left:0;top:0;transform-origin:0 0;pointer-events:auto;border:0;margin:0;';
/** The `keyCode` of keys that went to an input method. Safari reports the last one after the composition has ended. */
const TAKEN_BY_INPUT_METHOD = 229;
const TYPING = 'box-sizing:border-box;padding:0;outline:none;background:transparent;resize:none;';

/** Lays an element over a node's box. `height` is the height of the visible area, whose y points up. */
function cover(element: HTMLElement, box: OverlayBox, height: number): void {
  const { a, b, c, d, tx, ty } = box.matrix;
  const top = box.y + box.height;
  const x = a * box.x + c * top + tx;
  const y = height - (b * box.x + d * top + ty);
  element.style.transform = `matrix(${a},${-b},${-c},${d},${x},${y})`;
  element.style.width = `${box.width}px`;
  element.style.height = `${box.height}px`;
  element.style.visibility = box.visible ? 'visible' : 'hidden';
}

/** Password managers look for the fields of a form. When the form goes after a login, they offer to save the login. */
function loginForm(layer: HTMLElement): HTMLFormElement {
  const earlier = layer.querySelector('form');
  if (earlier) return earlier;
  const form = document.createElement('form');
  form.addEventListener('submit', (event) => event.preventDefault());
  layer.append(form);
  return form;
}

/** A text input of the page. It is visible only while its box is edited. */
export class DomTextEntry implements TextEntry {
  private readonly field: HTMLInputElement | HTMLTextAreaElement;
  private reported: string;
  private isOpen = true;
  private isEdited = false;
  /** When the game has selected the text, in milliseconds. */
  private selectedAt = 0;
  private readonly offset: number;

  constructor(
    layer: HTMLElement,
    private readonly options: TextEntryOptions,
    private readonly viewHeight: () => number,
  ) {
    this.offset = fieldOffset() * options.fontSize;
    this.field = document.createElement(options.multiline ? 'textarea' : 'input');
    this.field.style.cssText = RESET + TYPING;
    Object.assign(this.field.style, {
      color: options.color,
      fontFamily: FONT_FAMILY,
      fontSize: `${options.fontSize}px`,
      textAlign: options.align,
      lineHeight: options.multiline ? `${options.lineHeight}px` : 'normal',
    });
    if (this.field instanceof HTMLInputElement) this.field.type = options.password ? 'password' : 'text';
    this.field.setAttribute('autocomplete', options.autocomplete ?? 'off');
    this.field.inputMode = options.inputMode;
    this.field.setAttribute('autocapitalize', 'off');
    this.field.spellcheck = false;
    this.field.placeholder = options.placeholder;
    this.field.value = options.text;
    this.reported = options.text;
    (options.autocomplete ? loginForm(layer) : layer).append(this.field);
    this.show(false);
    this.listen();
  }

  get text(): string {
    return this.field.value;
  }

  /** The cursor stays where it is: screens rewrite the box that is being typed in. */
  setText(text: string): void {
    this.reported = text;
    if (this.field.value === text) return;
    const cursor = this.field.selectionStart ?? text.length;
    this.field.value = text;
    this.field.setSelectionRange(cursor, cursor);
  }

  place(box: OverlayBox): void {
    // The offset makes typed text stand exactly where the game draws it after the editing.
    cover(this.field, { ...box, y: box.y + this.offset }, this.viewHeight());
    // A hidden field takes no focus, so it gets the focus only here. Browsers allow this, since it is part of the tap.
    if (this.isEdited && box.visible && document.activeElement !== this.field) {
      this.field.focus({ preventScroll: true });
    }
  }

  edit(): void {
    this.isEdited = true;
    this.show(true);
  }

  selectAll(): void {
    // `select` shows no selection on iPhones.
    this.field.setSelectionRange(0, this.field.value.length);
    this.selectedAt = performance.now();
    this.field.addEventListener('touchstart', this.onSelectionTouched, { passive: false });
  }

  private readonly onSelectionTouched = (event: Event) => {
    const { field } = this;
    // The second half of a double tap would put the cursor behind a number that the player wants to replace.
    if (event.timeStamp - this.selectedAt < DOUBLE_TAP_MS) return event.preventDefault();
    // Some phones leave a selection as it is when it is tapped. But the player wants to put the cursor there.
    field.setSelectionRange(field.value.length, field.value.length);
    field.removeEventListener('touchstart', this.onSelectionTouched);
  };

  rest(): void {
    this.report();
    this.isEdited = false;
    this.show(false);
    this.field.blur();
  }

  close(): void {
    if (!this.isOpen) return;
    this.report();
    this.isOpen = false;
    this.isEdited = false;
    const { form } = this.field;
    this.field.remove();
    if (form && !form.elements.length) form.remove();
  }

  private show(isShown: boolean): void {
    this.field.style.opacity = isShown ? '1' : '0';
    this.field.style.pointerEvents = isShown ? 'auto' : 'none';
    this.field.tabIndex = isShown || this.field.form ? 0 : -1;
  }

  private report(): void {
    const { value } = this.field;
    if (!this.isOpen || value === this.reported) return;
    this.reported = value;
    this.options.onInput(value);
  }

  private listen(): void {
    const { field, options } = this;
    const report = () => this.report();
    field.addEventListener('input', (event) => (event as InputEvent).isComposing || report());
    field.addEventListener('compositionend', report);
    field.addEventListener('keydown', (event) => {
      const key = event as KeyboardEvent;
      if (key.isComposing || key.keyCode === TAKEN_BY_INPUT_METHOD) return;
      if (key.key === 'Escape') field.blur();
      if (key.key === 'Enter' && !options.multiline) options.onReturn();
      if (key.key === 'Tab' && !field.form) {
        key.preventDefault();
        options.onTabAway(key.shiftKey ? -1 : 1);
      }
    });
    field.addEventListener('focus', (event) => {
      if (!this.isEdited && (event as FocusEvent).relatedTarget) options.onTab();
    });
    field.addEventListener('blur', () => {
      if (this.isEdited) options.onEnd();
    });
  }
}

/** A foreign page, or a film when the address ends in ".mp4". */
export class DomWebPage implements WebPage {
  private element: HTMLIFrameElement | HTMLVideoElement;
  private box: OverlayBox | null = null;

  constructor(
    private readonly layer: HTMLElement,
    private url: string,
    private readonly onLost: () => void,
    private readonly viewHeight: () => number,
  ) {
    this.element = this.make();
  }

  setUrl(url: string): void {
    if (url === this.url) return;
    this.url = url;
    this.element.remove();
    this.element = this.make();
    if (this.box) this.place(this.box);
  }

  place(box: OverlayBox): void {
    this.box = box;
    cover(this.element, box, this.viewHeight());
  }

  close(): void {
    this.element.remove();
  }

  private make(): HTMLIFrameElement | HTMLVideoElement {
    const isFilm = /\.mp4(\?|#|$)/i.test(this.url);
    const element = document.createElement(isFilm ? 'video' : 'iframe');
    element.style.cssText = `${RESET}visibility:hidden;background:#fff`;
    if (element instanceof HTMLVideoElement) {
      element.controls = true;
      element.autoplay = true;
      element.playsInline = true;
      element.style.background = '#000';
      element.onerror = this.onLost;
    }
    // An address like "javascript:…" would run inside the game.
    if (/^(https?:|\/|\.)/i.test(this.url)) element.src = this.url;
    this.layer.append(element);
    return element;
  }
}
