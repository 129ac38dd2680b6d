import { backend, type TextEntry } from '../backend';
import type { TouchRole } from '../core/component';
import { game } from '../core/loop';
import { register } from '../core/registry';
import { input, type NodeTouchEvent } from '../input';
import { platform } from '../platform';
import { overlayBox } from './overlay';
import { type Align, TextRenderer } from './text';
import { flowText } from './textFlow';

/** The box that was edited last. A host's own keyboard sends the typed text to this box, but only when it closes. */
let keyboardBox: EditBox | null = null;

function onKeyboardComplete(text: string): void {
  console.log('键盘收起，当前输入值:', keyboardBox!.password ? '' : text);
  keyboardBox!.text = text;
  keyboardBox!.node.emit('text-changed', keyboardBox);
}

function giveKeyboardTo(box: EditBox | null): void {
  const keyboard = platform.native?.keyboard;
  if (keyboardBox) keyboard?.off(onKeyboardComplete);
  keyboardBox = box;
  if (box) keyboard?.onComplete(onKeyboardComplete);
}

/**
 * Shows its text. While the player edits it, a text input of the page lies over it.
 * Node events: "edit-began", "text-changed", "edit-ended", "edit-return". There is no event when code sets `text`.
 * Enter ends the editing if nobody listens to "edit-return". Tab goes on to the next box that a finger could reach.
 */
export class EditBox extends TextRenderer {
  placeholderColor = '#999999';
  /** What the browser may fill in: "username", "current-password", "new-password", or "one-time-code" from an SMS. */
  autocomplete = '';
  /**
   * What a phone's keyboard offers: "numeric" and "code" only digits, "tel" those of a phone number; all keys if it is
   * empty. A tap selects a "numeric" text, such as a count, since one types another number and does not mend the old
   * one. But a "code" or an id may be half typed: the player has looked up the rest meanwhile.
   */
  inputMode: '' | 'numeric' | 'code' | 'tel' = '';

  protected override _align: Align = 'left';
  private _placeholder = '';
  private _password = false;
  private _multiline = false;
  private _editable = true;
  /** Exists while the player edits. If the browser may fill the box, it exists as long as the box is shown. */
  #entry: TextEntry | null = null;
  #isEdited = false;
  /** The text in the text input. Setting the same text again would break off a Chinese word that is being typed. */
  #typed = '';

  get placeholder(): string {
    return this._placeholder;
  }

  set placeholder(value: string) {
    this.change('_placeholder', value);
  }

  get password(): boolean {
    return this._password;
  }

  set password(value: boolean) {
    this.change('_password', value);
  }

  get multiline(): boolean {
    return this._multiline;
  }

  set multiline(value: boolean) {
    this.change('_multiline', value);
  }

  /** A disabled box takes no touches, but goes on showing its text. */
  override get enabled(): boolean {
    return this._editable;
  }

  override set enabled(value: boolean) {
    this._editable = value;
    if (!value) this.finish();
  }

  override get touchRole(): TouchRole {
    return 'control';
  }

  override onTouch({ type }: NodeTouchEvent): void {
    if (type === 'touch-end') this.edit();
  }

  /** Whether nothing stands in the box, not even a word that is still being composed. */
  get isBlank(): boolean {
    return !(this.#entry?.text ?? this.text);
  }

  /** Selects the text while it is being edited: what is typed next replaces it. */
  selectAll(): void {
    this.#entry?.selectAll();
  }

  /** Puts the cursor into the box, as a tap does. Browsers allow this only while they handle a touch or a key. */
  edit(): void {
    if (this.#isEdited || !this.enabledInHierarchy) return;
    input.editing = this;
    giveKeyboardTo(this);
    this.#isEdited = true;
    this.#entry ??= this.openEntry();
    this.#entry.edit();
    this.#entry.place(overlayBox(this.node));
    if (this.inputMode === 'numeric') this.selectAll();
    this.layOut();
    this.node.emit('edit-began', this);
  }

  private openEntry(): TextEntry {
    this.#typed = this.text;
    const { text, placeholder, password, multiline, fontSize, lineHeight, color, align, autocomplete, inputMode } =
      this;
    return backend.openTextEntry({
      text,
      placeholder,
      password,
      multiline,
      fontSize,
      lineHeight,
      color,
      align,
      ...(autocomplete && { autocomplete }),
      inputMode: inputMode === 'code' ? 'numeric' : inputMode,
      onInput: (typed) => {
        this.#typed = typed;
        this.text = typed;
        this.node.emit('text-changed', this);
      },
      onTab: () => this.edit(),
      onTabAway: (step) => this.editNeighbour(step),
      onReturn: () => (this.node.listensTo('edit-return') ? this.node.emit('edit-return', this) : this.finish()),
      onEnd: () => this.finish(),
    });
  }

  private editNeighbour(step: number): void {
    // The editing ends first, since the typed text may show or hide other boxes.
    this.finish();
    const isInReach = ({ node }: EditBox) => node.activeInHierarchy && input.hit(node.seenMiddle) === node;
    const boxes = game.root.findComponents(EditBox).filter(isInReach);
    if (!boxes.includes(this)) return;
    const next = boxes.at((boxes.indexOf(this) + step) % boxes.length)!;
    next.edit();
    next.selectAll();
  }

  /** Ends the editing. */
  finish(): void {
    const entry = this.#entry;
    if (!entry || !this.#isEdited) return;
    // The text input may still report the last word. A listener may then do anything, even end the editing.
    if (this.autocomplete) entry.rest();
    else entry.close();
    if (!this.#isEdited || this.#entry !== entry) return;
    this.#isEdited = false;
    if (!this.autocomplete) this.#entry = null;
    if (input.editing === this) input.editing = null;
    this.layOut();
    this.node.emit('edit-ended', this);
  }

  override lateUpdate(): void {
    this.#entry?.place(overlayBox(this.node));
  }

  override onEnable(): void {
    super.onEnable();
    if (this.autocomplete) this.#entry = this.openEntry();
  }

  override onDisable(): void {
    super.onDisable();
    this.finish();
    this.#entry?.close();
    this.#entry = null;
    if (keyboardBox === this) giveKeyboardTo(null);
  }

  /** Called when the node has changed its size. */
  override onChildrenChanged(): void {
    this.layOut();
  }

  protected layOut(): void {
    if (this.#typed !== this.text) {
      this.#typed = this.text;
      this.#entry?.setText(this.text);
    }
    const { width, height } = this.node;
    const shown = this.text ? this.shownText : this._placeholder;
    const color = this.text ? null : this.placeholderColor;
    const flowed = flowText([{ text: shown, bold: this.bold, color, image: null }], this, width);
    const visible = this._multiline ? height : this.lineHeight;
    const top = this._multiline ? 0 : (height - this.lineHeight) / 2;
    // The text input shows the same text itself.
    this.runs = this.#isEdited
      ? []
      : flowed.runs.filter((run) => run.y < visible).map((run) => ({ ...run, y: run.y + top }));
  }

  private get shownText(): string {
    return this._password ? '•'.repeat(this.text.length) : this.text;
  }
}

register('EditBox', EditBox);
