/** The look of the small pop-ups about one item: the item on a picture at the left, the question at the right. */
import {
  button,
  COLOR,
  column,
  editBox,
  FONT,
  HEADING,
  label,
  NOTE,
  type Pair,
  panel,
  picture,
  row,
  section,
  stage,
} from '../../../components/kit';
import type { Entry, Ui } from '../../../engine';
import { CountPicker } from './CountPicker';
import { ItemDialog } from './ItemDialog';

/** Names of the pictures at the left, each with the colour behind it. */
const SCENES = {
  stall: '#C9772E',
  scales: '#5E9440',
  cloche: '#8763B5',
  swap: '#3C78B4',
  shelves: '#3C78B4',
  signboard: COLOR.rim,
  ballot: COLOR.rim,
  hoist: '#3C78B4',
  tray: '#B5483A',
} as const;

const SCENE: Pair = [250, 364];
/** Width of the right column. */
export const COLUMN_WIDTH = 454;
const TEXT_WIDTH = COLUMN_WIDTH - 40;
const TOP = SCENE[1] / 2;
export const CELL_SCALE = 1.3;

interface Frame {
  scene: keyof typeof SCENES;
  title?: string;
  /** What lies on the picture. */
  onScene?: readonly Entry[];
}

/** Picture, title and the two buttons; `content` is placed from the middle of the right column, which is 364 high. */
export function dialogFrame<C extends ItemDialog>(formUi: Ui<C>, frame: Frame, content: readonly Entry[]): Entry[] {
  const ui = formUi.for(ItemDialog);
  const { scene, title, onScene = [] } = frame;
  return panel(ui, { size: [780, 440], title, titleName: 'formTitleLabel' }, [
    stage(ui, { size: SCENE, color: SCENES[scene], at: [-235, -8] }, [
      ui.plain({ sprite: `image/form/dialog/${scene}` }),
      ...onScene,
    ]),
    ui.plain({ at: [133, -8] }, [
      ...content,
      button(ui, 'closeBtn', { text: '取消', kind: 'secondary', width: 180, at: [-100, 27 - TOP] }),
      button(ui, 'sureBtn', { text: '确定', width: 180, at: [100, 27 - TOP] }),
    ]),
  ]);
}

interface Dialog extends Frame {
  /** Where the item's cell stands on the picture. */
  cell?: Pair;
  /** Under the description. */
  terms?: readonly Entry[];
  /** The line in which the player chooses. */
  input?: Entry;
}

export function itemDialog<C extends ItemDialog>(formUi: Ui<C>, dialog: Dialog): Entry[] {
  const ui = formUi.for(ItemDialog);
  const { cell = [0, 10], terms = [], input, onScene = [] } = dialog;
  const height = input ? 208 : 288;
  const holder = ui.node('propNode', { at: cell, scale: CELL_SCALE });
  return dialogFrame(ui, { ...dialog, onScene: [holder, ...onScene] }, [
    section(ui, { size: [COLUMN_WIDTH, height], at: [0, TOP - height / 2] }, [
      column(ui, { gap: 2, at: [0, height / 2 - 51] }, [
        label(ui, 'itemNameLabel', { ...HEADING, fontSize: FONT.name, maxWidth: TEXT_WIDTH }),
        label(ui, 'itemNoteLabel', { ...NOTE, lineHeight: 24, wrapWidth: COLUMN_WIDTH - 12 }),
      ]),
      ui.plain({ sprite: picture('divider'), size: [TEXT_WIDTH, 2], at: [0, height / 2 - 98] }),
      column(ui, { gap: 4, at: [0, -45] }, [
        label(ui, 'descLabel', { lineHeight: 30, wrapWidth: TEXT_WIDTH }),
        ...terms,
      ]),
    ]),
    ...(input ? [ui.plain({ at: [0, -76] }, [input])] : []),
  ]);
}

/** The count between its four buttons, in an edit box unless `isTyped` is false. */
export function countButtons<C extends CountPicker>(formUi: Ui<C>, isTyped = true): Entry {
  const ui = formUi.for(CountPicker);
  const step = { kind: 'secondary', look: 's' } as const;
  const digits = { fontSize: FONT.name, bold: true, color: COLOR.ink, text: '1' };
  const field = !isTyped
    ? section(ui, { size: [124, 48] }, [label(ui, 'countLabel', digits)])
    : editBox(ui, 'countEditBox', { ...digits, inputMode: 'numeric', width: 120, align: 'center' });
  return row(ui, {}, [
    button(ui, 'startBtn', { ...step, text: '最少', width: 80 }),
    button(ui, 'prevBtn', { ...step, text: '－', width: 60 }),
    field,
    button(ui, 'nextBtn', { ...step, text: '＋', width: 60 }),
    button(ui, 'endBtn', { ...step, text: '最多', width: 80 }),
  ]);
}

/** An item's pop-up that asks for a count. */
export const countPicker = <C extends CountPicker>(ui: Ui<C>, dialog: Dialog & { isTyped?: boolean }): Entry[] =>
  itemDialog(ui, { ...dialog, input: countButtons(ui, dialog.isTyped) });
