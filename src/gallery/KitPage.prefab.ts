/*
 * Arranges samples of the kit's parts on one page: a task panel, buttons in their kinds and sizes,
 * cells, inputs, currencies and several kinds of boxes. Small local tables and two helpers, note
 * and taskRow, produce the repeated samples. Parts that KitPage fills or listens to carry the
 * names of its fields, while samples without a function sit under UNBOUND nodes. A part that is
 * renamed here must therefore be renamed in the class too.
 */
import {
  button,
  COLOR,
  cells,
  checkBox,
  column,
  currency,
  editBox,
  FONT,
  fact,
  featureButton,
  HEADING,
  heading,
  LEFT,
  label,
  listRow,
  NOTE,
  niche,
  PAGE,
  panel,
  picture,
  price,
  progressBar,
  row,
  seal,
  section,
  stage,
  stars,
  text,
} from '../components/kit';
import type { ButtonKind, ButtonSize } from '../components/kit/look';
import { type Entry, prefab, type Ui } from '../engine';
import { KitPage } from './KitPage';

/**
 * Each kind is a column of the button samples and each size a row, which makes 4 * 3 = 12 buttons.
 */
const KINDS: [ButtonKind, string][] = [
  ['primary', '主要'],
  ['secondary', '次要'],
  ['danger', '危险'],
  ['disabled', '停用'],
];
/**
 * The number is the row's y before the layout lowers it by 20: the large buttons end up at 230.
 */
const SIZES: [ButtonSize, number][] = [
  ['l', 250],
  ['m', 184],
  ['s', 132],
];
/**
 * The first tab is drawn as the open one, because its index 0 selects 'tab_on'. They are plain
 * pictures with text, and KitPage attaches no tap to them.
 */
const TABS = ['日常', '周常', '成就'];

/** For buttons that do nothing here. A name with "#" keeps the nodes inside from being bound to fields of the page. */
const UNBOUND = { name: 'samples#' };

/**
 * The anchor is at the left, so x is where the caption begins and not its middle.
 */
const note = (ui: Ui<KitPage>, value: string, x: number, y: number) =>
  text(ui, value, { color: COLOR.mint, fontSize: FONT.note, anchor: [0, 0.5], at: [x, y] });

/**
 * The last argument must hold all three texts, since its type would also accept a shorter list.
 * The action decides the button's look as well: '领取' makes it primary, while another text such as
 * '前往' makes it secondary. UNBOUND lets several rows contain an 'anyBtn' without any of them
 * claiming the page's field.
 */
const taskRow = (
  ui: Ui<KitPage>,
  at: readonly [number, number],
  icon: string,
  [name, progress, action]: readonly string[],
): Entry =>
  ui.plain({ ...UNBOUND, at }, [
    listRow(ui, 556, [
      ui.plain({ sprite: picture('grade_3'), at: [-232, 0] }, [ui.plain({ sprite: `image/icon/${icon}` })]),
      text(ui, name!, { ...HEADING, anchor: [0, 0.5], at: [-182, 14] }),
      text(ui, progress!, { ...NOTE, anchor: [0, 0.5], at: [-182, -16] }),
      button(ui, 'anyBtn', {
        text: action,
        look: 's',
        kind: action === '领取' ? 'primary' : 'secondary',
        at: [212, 0],
      }),
    ]),
  ]);

/**
 * Positions in the repeated samples follow from the index. The medium '危险' button, for example,
 * has i = 2 and stands at x 6 + 2 * 216 = 438 and y 184 - 20 = 164. The panel is spread because it
 * yields a list of entries rather than a single one.
 */
export default prefab(KitPage, PAGE, (ui) => [
  text(ui, '厨灶守城 · 界面组件', { fontSize: FONT.page, bold: true, color: COLOR.enamel, at: [-600, 326] }),

  ...panel(ui, { size: [620, 430], at: [-450, 50], title: '公会任务', close: 'closeBtn' }, [
    ...TABS.map((name, i) =>
      ui.plain({ sprite: picture(i ? 'tab_off' : 'tab_on'), size: [120, 46], at: [-218 + i * 124, 146] }, [
        text(ui, name, { bold: true, color: i ? COLOR.text : COLOR.enamel }),
      ]),
    ),
    taskRow(ui, [0, 70], 'stage', ['守住灶台 3 次', '已完成 2/3 · 金币 2000', '前往']),
    taskRow(ui, [0, -28], 'sauce', ['强化食物卡 1 次', '已完成 1/1 · 红油酱', '领取']),
    section(ui, { size: [560, 92], at: [0, -128] }, [
      text(ui, '卡片 section 里的勾选 checkBox', { ...NOTE, at: [-110, 0] }),
      checkBox(ui, 'agree', { text: '同意', at: [170, 0] }),
    ]),
  ]),

  note(ui, '按钮 button', -100, 280),
  ui.plain(
    UNBOUND,
    SIZES.flatMap(([look, y]) =>
      KINDS.map(([kind, name], i) => button(ui, 'anyBtn', { kind, look, text: name, at: [6 + i * 216, y - 20] })),
    ),
  ),
  note(ui, '物品格 cells', -100, 70),
  cells(ui, 'cellsNode', 8, { columns: 8, at: [220, 24] }),
  note(ui, '进度条 progressBar · 输入框 editBox', -100, -30),
  progressBar(ui, 'progress', { width: 278, at: [44, -64] }),
  editBox(ui, 'nameBox', { width: 240, placeholder: '请输入名字', at: [340, -64] }),
  note(ui, '货币条 currency · 功能按钮 featureButton', -100, -120),
  currency(ui, 'coinLabel', { icon: 'coin', at: [-10, -160] }),
  currency(ui, 'countLabel', { icon: 'ingot', at: [160, -160] }),
  ui.plain(
    UNBOUND,
    [
      ['bag', '背包'],
      ['guild', '公会'],
      ['mail', '邮件'],
      ['event', '活动'],
    ].map(([icon, name], i) => featureButton(ui, 'anyBtn', { icon: icon!, text: name!, at: [330 + i * 84, -160] })),
  ),

  section(ui, { size: [300, 160], at: [-610, -266], light: true }, [
    column(ui, { gap: 6 }, [
      heading(ui, '小标题', { width: 270 }),
      fact(ui, 'factLabel', { text: '开局火苗', icon: 'fire', width: 270 }),
      text(ui, '放不下的文字先缩小', { fontSize: 32, maxWidth: 200 }),
      text(ui, '缩到最小还是放不下的文字，就以省略号收尾', { maxWidth: 270 }),
    ]),
  ]),
  niche(ui, { size: [300, 160], at: [-294, -266] }, [stars(ui, 'starsNode', { side: 64 })]),
  stage(ui, { size: [240, 130], at: [20, -281], color: '#3C78B4', focus: [0, -20] }, [
    ui.plain({ sprite: 'image/icon/rank', scale: 1.5 }),
  ]),
  section(ui, { size: [610, 130], at: [460, -281], light: true }, [
    row(ui, { gap: 24, at: [-50, 28] }, [
      price(ui, 'priceNode'),
      price(ui, 'shortPriceNode'),
      label(ui, 'countdownLabel', { ...HEADING, ...LEFT }),
    ]),
    row(ui, { gap: 16, at: [-50, -28] }, [
      button(ui, 'onceBtn', { text: '点一下就停用', width: 180 }),
      button(ui, 'greyBtn', { text: '变灰但可点', width: 180, kind: 'secondary' }),
    ]),
    seal(ui, 'sealNode', '已领取', { at: [230, 0] }),
  ]),
]);
