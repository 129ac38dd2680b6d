import type { SpriteFrame } from '../assets/kinds';
import { game } from '../core/loop';
import { UIRenderer } from './renderer';

export interface Outline {
  readonly color: string;
  /** How wide the outline is outside the characters. */
  readonly width: number;
}

export type Align = 'left' | 'center' | 'right';

/** Half the height that a character can take, in font sizes. */
export const CHARACTER_REACH = 0.7;

/** A piece of a line in one style. `x` is its left end and `y` its middle, from the upper left of the node's box. */
export interface TextRun {
  text: string;
  x: number;
  y: number;
  width: number;
  fontSize: number;
  bold: boolean;
  /** Null takes the component's colour. */
  color: string | null;
  /** A picture in place of the text. It is a square of the font's size. */
  image: SpriteFrame | null;
}

let fontsArrived = 0;

/** Lays out all texts anew with the font that has arrived: visible ones now, the others when they are shown again. */
export function fontArrived(): void {
  fontsArrived++;
  for (const renderer of game.activeRenderers) if (renderer instanceof TextRenderer) renderer.catchUpWithFonts();
}

/** The base of all components that show text: labels, rich texts and text boxes. */
export abstract class TextRenderer extends UIRenderer {
  /** Turns the colour that a text asks for into the one to draw. The game replaces colours that are hard to read. */
  static inkFor = (color: string): string => color;

  outline: Outline | null = null;
  /** The pieces to draw. Changes of the text or its style make a new list, changes of `color` or `outline` do not. */
  runs: readonly TextRun[] = [];

  private _text = '';
  private _fontSize = 24;
  private _lineHeight = 0;
  private _bold = false;
  protected _align: Align = 'center';
  private fontsKnown = fontsArrived;

  override onEnable(): void {
    super.onEnable();
    this.catchUpWithFonts();
  }

  catchUpWithFonts(): void {
    if (this.fontsKnown === fontsArrived) return;
    this.fontsKnown = fontsArrived;
    this.layOut();
  }

  get text(): string {
    return this._text;
  }

  /** Takes any value and shows it as text. */
  set text(value: unknown) {
    this.change('_text', value === null || value === undefined ? '' : String(value));
  }

  get fontSize(): number {
    return this._fontSize;
  }

  set fontSize(value: number) {
    this.change('_fontSize', value);
  }

  /** The height of a line. 0 sets it by the font size. */
  get lineHeight(): number {
    return this._lineHeight || Math.ceil(this._fontSize * 1.26);
  }

  set lineHeight(value: number) {
    this.change('_lineHeight', value);
  }

  get bold(): boolean {
    return this._bold;
  }

  set bold(value: boolean) {
    this.change('_bold', value);
  }

  get align(): Align {
    return this._align;
  }

  set align(value: Align) {
    this.change('_align', value);
  }

  protected change(field: string, value: unknown): void {
    const fields = this as unknown as Record<string, unknown>;
    if (fields[field] === value) return;
    fields[field] = value;
    this.layOut();
  }

  /** Measures the text, fills `runs` and gives the node its size. */
  protected abstract layOut(): void;
}
