/** The look of the pop-ups that show what the player receives: an open steamer with the prizes, and cheering guests. */
import { COLOR, closeButton, dusk, FONT, label, type Pair, POPUP, picture, ribbon, row } from '../../../components/kit';
import {
  type Bound,
  type Button,
  type ComponentClass,
  type Entry,
  type Label,
  Mask,
  type Node,
  prefab,
  type Ui,
} from '../../../engine';
import { Cheer } from './Cheer';
import { PrizeForm } from './PrizeForm';
import { PrizeGrid } from './PrizeGrid';
import { part } from './parts';
import { COLUMN_WIDTH, COLUMNS, FEW, NAME_WIDTH } from './places';
import { WonCard } from './WonCard';

/** Options for the root of a pop-up that shows what the player receives. */
export const MOMENT = { ...POPUP, ground: dusk(part('dusk')) };

interface Parts<C> {
  title?: string;
  titleName: Bound<C, Label>;
  close: Bound<C, Button>;
  /** Stands on the steamer, such as a button. */
  footer?: Entry;
  /** The disc of light, if the screen changes its size. */
  light?: Bound<C, Node>;
}

const LIGHT = { sprite: part('light'), size: [520, 520] } as const;

/** The whole picture. `prizes` are placed from the middle of the light, and the steamer covers what lies too low. */
export function celebration<C>(
  ui: Ui<C>,
  { footer, light, close, ...title }: Parts<C>,
  prizes: readonly Entry[],
): Entry {
  const cheer = ui.for(Cheer);
  const guest = (name: string, x: number, y: number, flip = 1) =>
    ui.plain({ sprite: part(name), at: [x, y], scale: [flip, 1] });
  return ui.plain({ at: [0, 10], with: [Cheer] }, [
    light ? ui.node(light, LIGHT) : ui.plain(LIGHT),
    cheer.node('lidNode', { sprite: part('lid'), at: [10, 288], scale: 0.84, angle: -6 }),
    ui.plain({ sprite: part('steam'), at: [0, -184] }),
    ...prizes,
    ui.plain({ sprite: part('basket'), at: [0, -245] }),
    cheer.node('guestsNode', {}, [guest('pepper', -214, -252), guest('mooncake', 214, -252, -1)]),
    // An empty place as wide as the close button, so that the title stands in the middle.
    row(ui, { gap: 2, at: [0, 190] }, [
      ui.plain({ size: [64, 64] }),
      ribbon(ui, title),
      closeButton(ui, close, [0, -12]),
    ]),
    ...(footer ? [ui.plain({ at: [0, -246] }, [footer])] : []),
  ]);
}

/** A name on a dark plate, which is as wide as the name needs. */
function namePlate<C>(
  ui: Ui<C>,
  name: Bound<C, Label>,
  options: { fontSize: number; maxWidth: number; at: Pair },
): Entry {
  const { at, ...style } = options;
  const side = style.fontSize * 0.36;
  const layout = {
    kind: 'horizontal',
    padding: { left: side, right: side, top: 0, bottom: 0 },
    resize: 'container',
  } as const;
  return ui.plain({ sprite: part('name'), size: [40, style.fontSize * 1.6], at, layout }, [
    label(ui, name, { ...style, bold: true }),
  ]);
}

const glints = <C>(ui: Ui<C>, places: readonly (readonly [x: number, y: number, scale: number])[]): Entry[] =>
  places.map(([x, y, scale]) => ui.plain({ sprite: part('glint'), at: [x, y], scale }));

/** The prefab of a prize. `width` is the width of its cell. */
export const prizePrefab = <C extends PrizeGrid>(type: ComponentClass<C>, width: number) =>
  prefab(type, { size: [width, 104] }, (own) => {
    const ui = own.for<PrizeGrid>(PrizeGrid);
    const corner = width / 2 - 2;
    return [
      ui.node('bodyNode', {}, [
        ui.node('cellNode', { at: [0, 14] }),
        ui.node(
          'glintsNode',
          { at: [0, 14] },
          glints(ui, [
            [-corner, 31, 0.7],
            [corner, 35, 0.45],
          ]),
        ),
        ui.node('nameNode', { at: [0, -37] }, [
          namePlate(ui, 'nameLabel', { fontSize: FONT.note, maxWidth: NAME_WIDTH, at: [0, 0] }),
        ]),
      ]),
    ];
  });

const CARD: Pair = [250, 312];

/** A single large card: the figure is larger than its frame, and the name lies across its feet. */
const wonCard = (ui: Ui<WonCard>): Entry[] => [
  ui.node('bodyNode', {}, [
    ui.node('frameNode', { sprite: part('card_0'), size: CARD }, [
      ui.plain({ size: [CARD[0] - 34, CARD[1] - 34], with: [Mask] }, [
        ui.plain({ sprite: picture('rays'), size: [430, 430] }),
      ]),
    ]),
    ui.node('figureNode', { at: [0, -84], scale: 2.6 }),
    ui.sprite('starSprite', { at: [-74, 128], scale: 1.5 }),
    namePlate(ui, 'nameLabel', { fontSize: FONT.title, maxWidth: 184, at: [0, -112] }),
    ...glints(ui, [
      [-126, 90, 1.4],
      [128, 30, 0.9],
      [120, 150, 1.6],
    ]),
  ]),
];

/** All contents of a `PrizeForm`. `footer` stands on the steamer, such as a button. */
export function prizeMoment<C extends PrizeForm>(own: Ui<C>, footer?: Entry): Entry {
  const ui = own.for<PrizeForm>(PrizeForm);
  return celebration(ui, { titleName: 'formTitleLabel', close: 'closeBtn', footer, light: 'lightNode' }, [
    ui.node('emptyNode', { label: { text: '什么也没有', fontSize: FONT.body, color: COLOR.mint } }),
    ui.slots('placesNode', FEW, { size: [0, 0] }),
    // Three rows end above the rim of the steamer.
    ui.scrollList('scrollViewNode', {
      size: [COLUMNS * COLUMN_WIDTH, 321],
      at: [0, -5],
      bar: { sprite: picture('white'), opacity: 150, size: [6, 24], at: [306, 0] },
    }),
    ui.node('wonCardNode', { at: [0, -40], with: [WonCard] }, wonCard(ui.for(WonCard))),
  ]);
}
