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
  l: { width: 200, height: 64, fontSize: 28, captionY: 2 },
  m: { width: 150, height: 50, fontSize: 22, captionY: 2 },
  s: { width: 104, height: 38, fontSize: 18, captionY: -1 },
};

export const CAPTION_COLORS: Record<ButtonKind, string> = {
  primary: COLOR.ink,
  secondary: COLOR.enamel,
  danger: COLOR.enamel,
  disabled: COLOR.offText,
};
