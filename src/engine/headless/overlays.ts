import type { OverlayBox, TextEntry, TextEntryOptions, WebPage } from '../backend';

/** A text input without a page. Tests type into it. */
export class TypedEntry implements TextEntry {
  text: string;
  box: OverlayBox | null = null;
  /** Whether the input is being edited. */
  open = false;

  constructor(readonly options: TextEntryOptions) {
    this.text = options.text;
  }

  /** Adds to the text, as a keyboard does. */
  type(text: string): void {
    this.replace(this.text + text);
  }

  replace(text: string): void {
    this.text = text;
    this.options.onInput(text);
  }

  setText(text: string): void {
    this.text = text;
  }

  place(box: OverlayBox): void {
    this.box = box;
  }

  edit(): void {
    this.open = true;
  }

  /** There is no cursor here: a test says itself whether it adds or replaces. */
  selectAll(): void {}

  rest(): void {
    this.open = false;
  }

  close(): void {
    this.open = false;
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
