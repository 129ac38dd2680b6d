/** The look of the market's search: shelves with goods at the left, and a board with the filters at the right. */
import { button, COLOR, column, editBox, FONT, label, picture, section, text } from '../../components/kit';
import type { Bound, Button, Entry, Label, Ui } from '../../engine';
import { bareShelves, CORNER_X, SHELVES } from './look';
import type { TradeGoodsListItem as Panel } from './TradeGoodsListItem';

/**
 * Distance of the two filter columns from the board's middle. Their middles are 118 apart, so the
 * price boxes of width 108 leave a gap of 10, and the selectors of width 112 a gap of 6.
 */
const HALF_X = 59;

/**
 * The text stands 11 left of the middle to make room for the arrow at 40.
 */
const selector = (ui: Ui<Panel>, name: Bound<Panel, Button>, chosen: Bound<Panel, Label>, x: number): Entry =>
  ui.button(name, { sprite: picture('plate'), size: [112, 40], at: [x, 49] }, [
    label(ui, chosen, { fontSize: FONT.note, bold: true, color: COLOR.enamel, at: [-11, 0] }),
    ui.plain({ sprite: picture('arrow_down'), at: [40, 0], scale: 0.8 }),
  ]);

/**
 * Anchored at the top edge, so a list grows downwards from its place as choices are added. The
 * selectors have their middle at y 49 and a height of 40, so they end at 29, and the lists hang
 * just below, from 27.
 */
const DROP_DOWN = { gap: 0, anchor: [0.5, 1], active: false } as const;

/**
 * Both columns of choices are built empty and inactive, and both price boxes start with the text
 * 0.
 */
export const searchPanel = (ui: Ui<Panel>): Entry[] => [
  ui.scrollList('goodsListNode', {
    ...SHELVES,
    with: bareShelves('shelf', '想找什么，在右边写上名字和最高价', '就找到这些，换个条件再找找'),
  }),
  section(ui, { size: [248, 264], light: true, at: [CORNER_X, 102] }, [
    editBox(ui, 'nameBox', { width: 224, placeholder: '输入商品名称', at: [0, 101] }),
    selector(ui, 'kindBtn', 'kindLabel', -HALF_X),
    selector(ui, 'currencyBtn', 'currencyLabel', HALF_X),
    text(ui, '价格', { fontSize: FONT.note, at: [-HALF_X, 10] }),
    text(ui, '区间', { fontSize: FONT.note, at: [HALF_X, 10] }),
    editBox(ui, 'minPriceBox', {
      width: 108,
      inputMode: 'numeric',
      text: '0',
      fontSize: FONT.note,
      at: [-HALF_X, -34],
    }),
    editBox(ui, 'maxPriceBox', { width: 108, inputMode: 'numeric', text: '0', fontSize: FONT.note, at: [HALF_X, -34] }),
    button(ui, 'searchBtn', { text: '搜索', width: 224, at: [0, -98] }),
    column(ui, { ...DROP_DOWN, bind: 'starChoicesNode', at: [-HALF_X, 27] }, []),
    column(ui, { ...DROP_DOWN, bind: 'currencyChoicesNode', at: [HALF_X, 27] }, []),
  ]),
];
