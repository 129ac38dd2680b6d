/** Colours and letter sizes of all screens. */
export const COLOR = {
  ink: '#3B2320',
  text: '#6B4A3A',
  muted: '#7D5B45',
  enamel: '#FFF7E4',
  rim: '#2B7A75',
  mint: '#BFE0D2',
  chilli: '#C93A2A',
  chilliDark: '#95261F',
  yolk: '#FFB938',
  offText: '#5F5146',
  good: '#3F7A22',
} as const;

/**
 * The letter sizes of all screens. A phone shows a unit at 0.54 px, so that words below `note`, and numbers below
 * `count`, cannot be read in the hand. Only what is drawn larger than a page's title has a size of its own.
 */
export const FONT = {
  /** The title of a page that fills the screen. */
  page: 30,
  /** Ribbons and large buttons. */
  title: 28,
  /** The number that a screen is about. */
  value: 26,
  /** The name of the shown thing, and medium buttons. */
  name: 24,
  /** Sentences, titles of entries, tabs and messages. */
  body: 22,
  /** Notes, captions, costs, small buttons and names of players. */
  note: 20,
  /** Counts, levels and star marks in cells. Long words shrink to this too. */
  count: 18,
} as const;

/** Replaces the neon greens and blues that tables and servers give to names: nobody can read these on our grounds. */
export function legible(color: string): string {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  const isNeon = green > 208 && green > red && Math.min(red, blue) < 52;
  return isNeon ? COLOR.yolk : color;
}

const BASE = 'image/form/base/';
export const picture = (name: string) => `${BASE}${name}`;

export type Pair = readonly [x: number, y: number];

export type ButtonKind = 'primary' | 'secondary' | 'danger' | 'disabled';
export type ButtonSize = 'l' | 'm' | 's';

export const buttonPicture = (kind: ButtonKind, size: ButtonSize) => picture(`button_${kind}_${size}`);

/** The picture of a frame is larger than the frame itself by this much on each side. */
export const EDGE = 2;

interface ButtonMeasures {
  width: number;
  height: number;
  fontSize: number;
  /** The height of the caption above the button's middle. It must not touch the light line at the upper edge. */
  captionY: number;
}

export const BUTTONS: Record<ButtonSize, ButtonMeasures> = {
  l: { width: 200, height: 64, fontSize: FONT.title, captionY: 2 },
  m: { width: 150, height: 50, fontSize: FONT.body, captionY: 2 },
  s: { width: 104, height: 38, fontSize: FONT.note, captionY: -1 },
};

export const CAPTION_COLORS: Record<ButtonKind, string> = {
  primary: COLOR.ink,
  secondary: COLOR.enamel,
  danger: COLOR.enamel,
  disabled: COLOR.offText,
};
