/**
 * The looks of menus. A screen's own tab prefab is one line, `export default sideTab;`, and its menu one call:
 *
 *     ...panel(ui, { size: [900, 560], title: '我的背包', close: 'closeBtn' }),
 *     sideTabs(ui, 'baseMenuNode', { panel: [900, 560] }),
 */
import { ClearOfCamera } from '../../core/ClearOfCamera';
import { type Bound, type Entry, type LabelOptions, type Node, type NodeOptions, prefab, type Ui } from '../../engine';
import { COLOR, FONT, picture, scrollBar, section } from '../kit';
import { MoreBelow } from '../list/MoreBelow';
import { BaseComboBox } from './BaseComboBox';
import { BaseMenu } from './BaseMenu';
import { BaseMenuGrid } from './BaseMenuGrid';
import { MenuGrid } from './MenuGrid';
import { SlideMenu } from './SlideMenu';
import { SlideMenuGrid } from './SlideMenuGrid';
import { SlideSubMenuGrid } from './SlideSubMenuGrid';

type Pair = readonly [x: number, y: number];

/** The frame of an entry in one state, and the style of its text. */
interface Look {
  frame: NodeOptions;
  text: LabelOptions;
}

const looks = (ui: Ui<MenuGrid>, down: Look, up: Look): Entry[] => [
  ui.node('menuUpNode', up.frame, [ui.label('upLabel', { bold: true, ...up.text })]),
  ui.node('menuDownNode', { active: false, ...down.frame }, [ui.label('downLabel', { bold: true, ...down.text })]),
];

// ---------------------------------------------------------------- entries

/** A tab that stands on a panel. Its size includes the gap to the next tab. */
export const tab = prefab(BaseMenuGrid, { size: [124, 46] }, (ui) =>
  looks(
    ui.for(MenuGrid),
    { frame: { sprite: picture('tab_on'), size: [120, 46] }, text: { fontSize: FONT.body, color: COLOR.enamel } },
    { frame: { sprite: picture('tab_off'), size: [120, 46] }, text: { fontSize: FONT.body, color: COLOR.text } },
  ),
);

/** A tab for a column of tabs that lies on a picture, not on a panel. */
export const wideTab = prefab(BaseMenuGrid, { size: [208, 54] }, (ui) =>
  looks(
    ui.for(MenuGrid),
    { frame: { sprite: picture('tab_on'), size: [208, 48] }, text: { fontSize: FONT.body, color: COLOR.enamel } },
    { frame: { sprite: picture('tab_off'), size: [208, 48] }, text: { fontSize: FONT.body, color: COLOR.text } },
  ),
);

const SIDE_TAB = 110;

/** A tab that hangs on a panel's edge. The selected one is moved by `inwards`, so that it covers the rim. */
export const hangingTab = (open: string, closed: string, inwards: number) =>
  prefab(BaseMenuGrid, { size: [SIDE_TAB, 66] }, (ui) =>
    looks(
      ui.for(MenuGrid),
      {
        frame: { sprite: open, size: [132, 62], at: [inwards, 0] },
        text: { fontSize: FONT.body, color: COLOR.chilli, at: [-inwards, 0] },
      },
      { frame: { sprite: closed }, text: { fontSize: FONT.body, color: COLOR.mint } },
    ),
  );

/** A tab on the left edge of a panel. */
export const sideTab = hangingTab(picture('side_tab_on'), picture('side_tab_off'), 9);

/** A main entry of a `SlideMenu`, a little larger than its picture, so that the red dot does not hide the arrow. */
export const menuEntry = prefab(SlideMenuGrid, { size: [220, 56] }, (ui) => {
  const text: LabelOptions = { fontSize: FONT.body, anchor: [0, 0.5], at: [-80, 0] };
  return looks(
    ui.for(MenuGrid),
    { frame: { sprite: picture('menu_on') }, text: { ...text, color: COLOR.enamel } },
    { frame: { sprite: picture('menu_off') }, text: { ...text, color: COLOR.text } },
  );
});

export const subMenuEntry = prefab(SlideSubMenuGrid, { size: [212, 44] }, (ui) => {
  const text: LabelOptions = { fontSize: FONT.note, bold: true, anchor: [0, 0.5], at: [-66, 0] };
  return [
    ui.node('subUpNode', {}, [ui.label('subUpLabel', { ...text, color: COLOR.text })]),
    ui.node('subDownNode', { sprite: picture('submenu_on') }, [
      ui.label('subDownLabel', { ...text, color: COLOR.ink }),
    ]),
  ];
});

// ---------------------------------------------------------------- menus

/** A row of tabs that begins at `at`. */
export const tabs = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair): Entry =>
  ui.node(name, { at, anchor: [0, 0.5], with: [BaseMenu] });

/** A column of tabs on the left edge of a panel. Put it after the panel in the prefab. */
export const sideTabs = <C>(ui: Ui<C>, name: Bound<C, Node>, options: { panel: Pair; at?: Pair }): Entry => {
  const { panel, at = [0, 0] } = options;
  return ui.node(name, {
    size: [SIDE_TAB, 0],
    at: [at[0] - panel[0] / 2 - 57, at[1] + panel[1] / 2 - 54],
    anchor: [0.5, 1],
    with: [BaseMenu, ClearOfCamera],
  });
};

/** The children of a node with a `SlideMenu`. */
export const slideMenuParts = (ui: Ui<SlideMenu>, size: Pair): Entry[] => [
  ui.scrollView('scrollView', { size, bar: scrollBar(size[0] / 2 - 4), with: [MoreBelow] }),
];

export const slideMenu = <C>(ui: Ui<C>, name: Bound<C, Node>, options: { size: Pair; at?: Pair }): Entry =>
  ui.node(name, { ...options, with: [SlideMenu] }, slideMenuParts(ui.for(SlideMenu), options.size));

/** A `SlideMenu` on a ground of its own, 220 wide, for the left side of a panel. */
export const menuColumn = <C>(ui: Ui<C>, name: Bound<C, Node>, height: number, at: Pair): Entry =>
  section(ui, { size: [220, height], at }, [slideMenu(ui, name, { size: [220, height - 14] })]);

/** A `BaseComboBox`. Its list opens downwards, so put it after all parts that the list may cover. */
export const comboBox = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair): Entry => {
  const own = ui.for(BaseComboBox);
  return ui.node(name, { at, with: [BaseComboBox] }, [
    own.node('comboBoxNode', { sprite: picture('plate'), size: [200, 38] }, [
      own.node('comboBoxStatusNode', { sprite: {}, at: [-78, 0], scale: 0.6 }),
      own.label('comboBoxNameLabel', { fontSize: FONT.note, bold: true, color: COLOR.enamel }),
      own.node('upDownStatusNode', { sprite: picture('arrow_down'), at: [78, 0] }),
    ]),
    own.node('comboBoxListNode', { sprite: picture('toast'), size: [200, 0], at: [0, -24], anchor: [0.5, 1] }),
  ]);
};
