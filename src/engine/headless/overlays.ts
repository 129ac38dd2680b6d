import type { OverlayBox, TextEntry, TextEntryOptions, WebPage } from '../backend';

/** A text input without a page. Tests type into it. */
export class TypedEntry implements TextEntry {
  /** Tests set it for a word that an input method is still composing: the game hears of it when the editing ends. */
  text: string;
  box: OverlayBox | null = null;
  /** Whether the input is being edited. */
  open = false;

  constructor(readonly options: TextEntryOptions) {
    this.text = options.text;
    this.reported = options.text;
  }

  private reported: string;
  private isSelected = false;

  /** Adds to the text, or replaces it if it is selected, as a keyboard does. */
  type(text: string): void {
    this.replace(this.isSelected ? text : this.text + text);
  }

  replace(text: string): void {
    this.isSelected = false;
    this.text = text;
    this.report();
  }

  setText(text: string): void {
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
