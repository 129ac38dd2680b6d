/** The grounds and frames of screens and their parts. */
import { ClearOfCamera } from '../../core/ClearOfCamera';
import {
  type Bound,
  type Button,
  type Entry,
  type Label,
  type LabelOptions,
  Mask,
  type Node,
  type NodeOptions,
  type Ui,
} from '../../engine';
import { COLOR, EDGE, FONT, type Pair, picture } from './look';
import { Strips } from './Strips';
import { Veil } from './Veil';

/** The `ground` of a pop-up that darkens what lies behind with a picture of its own. */
export const veil = (path: string, opacity?: number) => ({ sprite: path, opacity, blocker: true, with: [Veil] });

/** The `ground` of a pop-up whose pictures lie on the dusk itself: it stays when another pop-up opens over it. */
export const dusk = (path: string) => ({ sprite: path, blocker: true });

const SCREEN: NodeOptions = { size: [1600, 720], widget: 'fill', blocker: true };

/** Root of a pop-up: it fills the screen, darkens what lies behind and keeps touches from it. */
export const POPUP: NodeOptions = { ...SCREEN, ground: veil(picture('mask')) };

/** Root of a page that covers the screen. */
export const PAGE: NodeOptions = {
  ...SCREEN,
  sprite: { path: picture('backdrop'), isCover: true },
  with: [Strips],
  ground: { blocker: true },
};

interface PanelOptions<C> {
  size: Pair;
  at?: Pair;
  title?: string;
  /** The field for the title's label, if the screen writes the title. */
  titleName?: Bound<C, Label>;
  close?: Bound<C, Button>;
}

/** How far the shadow in the picture of a panel reaches below the panel. */
const SHADOW = 8;

/** A title by itself; `panel` puts one on its upper edge. */
export function ribbon<C>(ui: Ui<C>, { title, titleName, at }: Pick<PanelOptions<C>, 'title' | 'titleName' | 'at'>) {
  const heading: LabelOptions = { fontSize: FONT.title, bold: true, color: COLOR.enamel, at: [0, 1] };
  const caption = titleName ? ui.label(titleName, { text: title ?? '', ...heading }) : ui.text(title ?? '', heading);
  const letters = title?.length ?? 6;
  // As wide as `ribbon` in `content/art/kit.ts` draws it, and 46 more for each tail.
  const width = Math.max(200, letters * 32 + 96) + 92;
  const side = (width - letters * 28) / 2;
  // A title that the screen writes may be longer, so the ribbon grows with it.
  const layout =
    titleName && ({ resize: 'container', padding: { left: side, right: side, top: 0, bottom: 0 } } as const);
  return ui.plain({ name: 'ribbon', sprite: picture('ribbon'), size: [width, 64], at, layout }, [caption]);
}

/** How far above the screen's middle a close button may be: whoever narrowly misses it must not tap the currencies. */
const HIGHEST_CLOSE = 262;

/** The frame of a pop-up with its title and close button. Children are placed from its centre. */
export function panel<C>(ui: Ui<C>, options: PanelOptions<C>, children: readonly Entry[] = []): Entry[] {
  const { size, at = [0, 0], title, titleName, close } = options;
  const [width, height] = size;
  const closeAt: Pair = [width / 2 - 16, Math.min(-16, HIGHEST_CLOSE - at[1] - height / 2)];
  return [
    ui.plain({
      name: 'panel',
      sprite: picture('panel'),
      size: [width + 2 * EDGE, height + 2 * EDGE + SHADOW],
      at: [at[0], at[1] - SHADOW / 2],
      blocker: true,
      with: [ClearOfCamera],
    }),
    ui.plain({ name: 'panelContent', at }, [
      ...children,
      ui.plain({ name: 'panelTop', at: [0, height / 2] }, [
        ...(title !== undefined || titleName ? [ribbon(ui, { title, titleName, at: [0, -4] })] : []),
        ...(close ? [closeButton(ui, close, closeAt)] : []),
      ]),
    ]),
  ];
}

/** Changes the height of the frame that `panel` has drawn, around its middle. `popup` is the node that holds it. */
export function setPanelHeight(popup: Node, height: number): void {
  popup.child('panel')!.height = height + 2 * EDGE + SHADOW;
  popup.find('panelContent/panelTop')!.y = height / 2;
}

/** The `bar` of a list. `x` is its distance from the list's middle; the rows must leave room for it there. */
export const scrollBar = (x: number): NodeOptions => ({ sprite: picture('scroll_bar'), size: [6, 24], at: [x, 0] });

/** A close button. The area that takes touches is larger than the picture. */
export const closeButton = <C>(ui: Ui<C>, name: Bound<C, Button>, at: Pair): Entry =>
  ui.button(name, { size: [64, 64], at }, [ui.plain({ sprite: picture('close'), with: [ClearOfCamera] })]);

/** Head of a page: the way back and the title, above the left end of what the page holds. */
export const pageHead = <C>(ui: Ui<C>, options: { title: string; back: Bound<C, Button> }): Entry =>
  ui.plain({ name: 'head', sprite: picture('head'), size: [1600, 74], widget: { left: 0, right: 0, top: 0 } }, [
    ui.button(options.back, { size: [64, 64], at: [-750, 2] }, [ui.plain({ sprite: picture('back') })]),
    ui.text(options.title, {
      fontSize: FONT.page,
      bold: true,
      color: COLOR.enamel,
      anchor: [0, 0.5],
      at: [-710, 2],
    }),
  ]);

/** A plain box inside a panel. */
export const section = <C>(
  ui: Ui<C>,
  options: NodeOptions & { size: Pair; light?: boolean },
  children: readonly Entry[] = [],
): Entry => {
  const { light, ...rest } = options;
  return ui.plain({ sprite: picture(light ? 'section_light' : 'section'), ...rest }, children);
};

/** A dark plate for texts and buttons that lie on a map. The map does not show through a `solid` one. */
export const plate = <C>(
  ui: Ui<C>,
  options: NodeOptions & { size: Pair; solid?: boolean },
  children: readonly Entry[] = [],
): Entry => {
  const { solid, ...rest } = options;
  return ui.plain({ sprite: picture(solid ? 'plate_solid' : 'plate'), ...rest }, children);
};

/** The ground for a row of a list, 88 high. The children stand on it. */
export const listRow = <C>(ui: Ui<C>, width: number, children: readonly Entry[] = []): Entry =>
  section(ui, { size: [width + 2 * EDGE, 88 + 2 * EDGE] }, children);

type Framed = NodeOptions & { size: Pair };

/** A ground of one colour with a pattern, cut off inside the rounded rim; the children are not cut. */
function patterned<C>(ui: Ui<C>, options: Framed, color: string, pattern: Entry[], children: readonly Entry[]): Entry {
  const { size } = options;
  return ui.plain({ sprite: { path: picture('ground'), color }, ...options }, [
    ui.plain({ size: [size[0] - 10, size[1] - 10], with: [Mask] }, pattern),
    ui.plain({ sprite: picture('ground_rim'), size }),
    ...children,
  ]);
}

const TILES: Pair = [128, 96];

/** A part of a panel with dark tiles, for the one drawing that tells what the screen is about. */
export function niche<C>(ui: Ui<C>, options: Framed, children: readonly Entry[] = []): Entry {
  const columns = Math.ceil(options.size[0] / TILES[0]) + 1;
  const rows = Math.ceil(options.size[1] / TILES[1]);
  const tiles = Array.from({ length: columns * rows }, (_, i) =>
    ui.plain({
      sprite: picture('tiles'),
      at: [((i % columns) - (columns - 1) / 2) * TILES[0], (Math.floor(i / columns) - (rows - 1) / 2) * TILES[1]],
    }),
  );
  return patterned(ui, options, '#1A474A', tiles, children);
}

/** One flat colour with rays from `focus`, behind the picture of a feature screen. */
export function stage<C>(
  ui: Ui<C>,
  options: Framed & { color: string; focus?: Pair },
  children: readonly Entry[] = [],
): Entry {
  const { color, focus = [0, 0], ...rest } = options;
  const reach = Math.max(rest.size[0] + 2 * Math.abs(focus[0]), rest.size[1] + 2 * Math.abs(focus[1]));
  return patterned(ui, rest, color, [ui.plain({ sprite: picture('rays'), size: [reach, reach], at: focus })], children);
}
