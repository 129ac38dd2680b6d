import type { OverlayBox, TextEntry, TextEntryOptions, WebPage } from '../backend';

/** A text input without a page. Tests type into it. */
export class TypedEntry implements TextEntry {
  /** Tests set it for a word that an input method is still composing: the game hears of it when the editing ends. */
  text: string;
  box: OverlayBox | null = null;
  /** Whether the input is being edited. */
  open = false;
  private reported: string;
  private isSelected = false;
  /** How many letters stand after the cursor: some, if the game has written into the input. */
  private after = 0;

  constructor(readonly options: TextEntryOptions) {
    this.text = options.text;
    this.reported = options.text;
  }

  /** Types key by key, over what is selected. Chinese words arrive whole, since an input method composes them. */
  type(text: string): void {
    if (this.isSelected) this.text = '';
    this.isSelected = false;
    for (const typed of text.match(/[ -~]|[^ -~]+/g) ?? []) this.write(this.beforeCursor + typed);
  }

  /** Deletes the text key by key, and types another one. */
  replace(text: string): void {
    this.isSelected = false;
    this.after = 0;
    for (const _key of [...this.text]) this.write([...this.beforeCursor].slice(0, -1).join(''));
    this.type(text);
  }

  /** Leaves the cursor where it is, as a page does: "5" typed before a new "20" makes "520". */
  setText(text: string): void {
    this.after = Math.max(0, text.length - this.beforeCursor.length);
    this.text = text;
    this.reported = text;
  }

  place(box: OverlayBox): void {
    this.box = box;
  }

  edit(): void {
    this.open = true;
  }

  selectAll(): void {
    this.isSelected = true;
  }

  rest(): void {
    this.report();
    this.open = false;
  }

  close(): void {
    this.report();
    this.open = false;
  }

  private get beforeCursor(): string {
    return this.text.slice(0, this.text.length - this.after);
  }

  private write(before: string): void {
    this.text = before + this.text.slice(this.text.length - this.after);
    this.report();
  }

  private report(): void {
    if (this.text === this.reported) return;
    this.reported = this.text;
    this.options.onInput(this.text);
  }
}

export class ShownPage implements WebPage {
  box: OverlayBox | null = null;
  open = true;

  constructor(
    public url: string,
    readonly onLost: () => void,
  ) {}

  setUrl(url: string): void {
    this.url = url;
  }

  place(box: OverlayBox): void {
    this.box = box;
  }

  close(): void {
    this.open = false;
  }
}
