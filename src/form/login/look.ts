/** The look of all account forms: a guard at the city gate on the left, text boxes and buttons on the right. */
import {
  button,
  COLOR,
  editBox,
  HEADING,
  LEFT,
  label,
  type Pair,
  POPUP,
  panel,
  RIGHT,
  text,
  veil,
} from '../../components/kit';
import type { Bound, Button, EditBox, Entry, Label, NodeOptions, Ui } from '../../engine';

const SIZE: Pair = [700, 396];
/** The place of a form on the title screen, below the logo. */
const BELOW_LOGO: Pair = [0, -144];

/** For forms that open over the title screen. Their veil leaves the logo bright. */
export const TITLE_POPUP: NodeOptions = { ...POPUP, ground: veil('image/form/pages/veil') };

/** The column on the right. `caption` is where captions end and `box` where text boxes begin, from its middle. */
export const FORM = { width: 430, x: 103, caption: -141, box: -133 } as const;
const BOX_WIDTH = FORM.width / 2 - FORM.box;

/** Who stands at the gate: a watchman in forms with passwords, a telephone operator in forms with codes. */
const GUARDS = {
  watch: { words: '口令？', at: [1, 51] },
  operator: { words: '喂？报个码！', at: [6, 21] },
} as const;

interface AccountPanelOptions<C> {
  guard: keyof typeof GUARDS;
  title?: string;
  titleName?: Bound<C, Label>;
  close?: Bound<C, Button>;
  /** The middle of the panel. Only needed over the town, where no logo has to stay visible. */
  at?: Pair;
}

/** The frame of an account form. The children's places count from the middle of the column on the right. */
export function accountPanel<C>(
  ui: Ui<C>,
  { guard, at = BELOW_LOGO, ...rest }: AccountPanelOptions<C>,
  children: readonly Entry[],
): Entry[] {
  const { words, at: bubble } = GUARDS[guard];
  return panel(ui, { size: SIZE, at, ...rest }, [
    ui.plain({ sprite: `image/form/pages/${guard}`, at: [-225, -8] }, [text(ui, words, { ...HEADING, at: bubble })]),
    ui.plain({ at: [FORM.x, 0] }, children),
  ]);
}

interface FieldOptions {
  caption: string;
  placeholder?: string;
  y: number;
  width?: number;
  password?: boolean;
  autocomplete?: string;
  inputMode?: EditBox['inputMode'];
}

const caption = <C>(ui: Ui<C>, value: string): Entry =>
  text(ui, value, { bold: true, color: COLOR.ink, ...RIGHT, at: [FORM.caption, 0] });

/** A text box with a caption before it. */
export const field = <C>(ui: Ui<C>, name: Bound<C, EditBox>, options: FieldOptions): Entry => {
  const { caption: words, y, width = BOX_WIDTH, ...rest } = options;
  return ui.plain({ at: [0, y] }, [
    caption(ui, words),
    editBox(ui, name, { width, at: [FORM.box + width / 2, 0], ...rest }),
  ]);
};

/** A text that the player can only read, with a caption before it. */
export const known = <C>(ui: Ui<C>, name: Bound<C, Label>, words: string, y: number): Entry =>
  ui.plain({ at: [0, y] }, [
    caption(ui, words),
    label(ui, name, { ...HEADING, ...LEFT, maxWidth: BOX_WIDTH, at: [FORM.box + 4, 0] }),
  ]);

/** A text box for a code that comes by SMS. Phones offer to fill it in. */
export const SMS_CODE = {
  caption: '验证码:',
  placeholder: '请输入验证码',
  autocomplete: 'one-time-code',
  inputMode: 'code',
} as const;

const SEND_WIDTH = 122;

/** The text box for a code, with the button that has one sent to the player's phone. */
export const codeField = <C>(
  ui: Ui<C>,
  box: Bound<C, EditBox>,
  sendButton: Bound<C, Button>,
  sendLabel: Bound<C, Label>,
): Entry[] => [
  field(ui, box, { ...SMS_CODE, width: BOX_WIDTH - SEND_WIDTH - 8, y: 0 }),
  button(ui, sendButton, {
    text: '发送验证码',
    textName: sendLabel,
    look: 's',
    kind: 'secondary',
    width: SEND_WIDTH,
    at: [(FORM.width - SEND_WIDTH) / 2, 0],
  }),
];

interface Way<C> {
  name: Bound<C, Button>;
  text: string;
}

/** The two buttons at the bottom. The one that leads back is as wide as its words, the other fills the row. */
export function lastRow<C>(ui: Ui<C>, y: number, back: Way<C>, on: Way<C>): Entry[] {
  const width = 76 + 28 * back.text.length;
  const rest = FORM.width - width - 12;
  return [
    button(ui, back.name, { text: back.text, kind: 'secondary', look: 'l', width, at: [(width - FORM.width) / 2, y] }),
    button(ui, on.name, { text: on.text, look: 'l', width: rest, at: [(FORM.width - rest) / 2, y] }),
  ];
}
