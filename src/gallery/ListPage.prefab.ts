/*
 * Places the header with its buttons, a slide menu on the left, a tabbed list in the middle and a
 * grid with side tabs on the right. The lists and menus are only containers here, which ListPage
 * fills when it loads.
 */
import { button, COLOR, FONT, PAGE, panel, picture, section, text } from '../components/kit';
import { comboBox, sideTabs, slideMenu, tabs } from '../components/menu/look';
import { prefab } from '../engine';
import { ListPage } from './ListPage';

/**
 * The side tabs repeat the panel's size and position, so the two must be changed together. The
 * grid's list is 364 wide, which leaves room for four cells of 72 with three gaps of 12, 324 in
 * all.
 */
export default prefab(ListPage, PAGE, (ui) => [
  ui.plain({ sprite: picture('head'), size: [1600, 74], at: [0, 323] }),
  text(ui, '厨灶守城 · 列表与菜单', {
    fontSize: FONT.page,
    bold: true,
    color: COLOR.enamel,
    anchor: [0, 0.5],
    at: [-770, 326],
  }),
  button(ui, 'statsBtn', { text: '诊断', look: 's', at: [474, 326] }),
  button(ui, 'helpBtn', { text: '帮助', look: 's', at: [590, 326] }),
  button(ui, 'logBtn', { text: '日志', look: 's', at: [706, 326] }),

  section(ui, { size: [232, 600], at: [-660, -36], light: true }, [
    slideMenu(ui, 'slideMenuNode', { size: [208, 576] }),
  ]),

  section(ui, { size: [748, 600], at: [-158, -36], light: true }, [
    tabs(ui, 'tabsNode', [-354, 266]),
    ui.scrollList('rowsNode', { size: [720, 520], at: [0, -32] }),
  ]),

  ...panel(ui, { size: [440, 560], at: [556, -36], title: '四列格子' }, [
    section(ui, { size: [376, 460], at: [0, -18] }, [ui.scrollList('cellsNode', { size: [364, 448] })]),
  ]),
  sideTabs(ui, 'sideTabsNode', { panel: [440, 560], at: [556, -36] }),

  comboBox(ui, 'chooserNode', [310, 326]),
]);
