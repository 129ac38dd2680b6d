/*
 * Fills the page's two scrolling lists and four menus with generated data and wires their
 * callbacks. Each fill method first waits until its component is set up and then applies
 * selection, data or red dots. In the two tabbed lists, a local select function joins menu and
 * list: it marks the tab and hands the list its data. The list in turn passes each item to a
 * GalleryRow or GalleryCell, which reports taps through callBack.
 */
import { BinderForm, loadPrefab, onTap, setPicture, showRedDot } from '../components/base';
import { toggleDiagnostics } from '../components/diagnostics/expbg';
import { ScrollListItem, setUpList } from '../components/list';
import { BaseComboBox, BaseMenu, SlideMenu } from '../components/menu';
import { formMgr } from '../core/formMgr';
import { baseData } from '../data/baseData';
import { HELP_POP_UP_TYPE, RED_DOT_TYPE, SELECT_STATUS } from '../define/client';
import { slideTips } from '../dialog/slideTips';
import { type Button, type Label, type Node, platform, register, type Sprite } from '../engine';
import { HelpListForm } from '../form/help/HelpListForm';
import { LogForm } from '../form/tips/LogForm';

const { DOT } = RED_DOT_TYPE;
const NAMES = ['老灶头', '葱花', '小笼包', '铁锅', '辣椒酱', '阿蒜', '八角', '糖醋鱼'];
const ICONS = ['chest', 'garlic', 'coin', 'gem', 'fire', 'clover', 'ingot', 'gift', 'anise', 'bag', 'chilli', 'sauce'];
/**
 * Wraps around at the end of the list: with the 12 icons, index 14 gives entry 2, 'coin'. The list
 * must not be empty and the index not negative, or the result is undefined despite its type.
 */
const pick = <T>(list: readonly T[], index: number): T => list[index % list.length]!;

interface Player {
  name: string;
  level: number;
}

/** A row of the list with 1000 players. */
export class GalleryRow extends ScrollListItem<Player> {
  rankLabel!: Label;
  nameLabel!: Label;
  noteLabel!: Label;
  visitBtn!: Button;

  override updateItem(player: Player, index: number): void {
    super.updateItem(player, index);
    // The index counts from 0, so index 500 is shown as rank 501.
    this.rankLabel.text = index + 1;
    this.nameLabel.text = player.name;
    this.noteLabel.text = `等级 ${player.level}`;
    // The handler holds the player of this call, so it must be set again whenever the row shows
    // another one. callBack is looked up at the tap and may be absent.
    onTap(this.visitBtn, () => this.callBack?.(this, player));
  }
}
register('GalleryRow', GalleryRow);

interface Thing {
  icon: string;
  count: number;
}

/** A cell of the grid, which can be selected. */
export class GalleryCell extends ScrollListItem<Thing> {
  iconSprite!: Sprite;
  countLabel!: Label;
  selectedNode!: Node;

  override updateItem(thing: Thing, index: number): void {
    super.updateItem(thing, index);
    this.countLabel.text = thing.count;
    // Not awaited, so the count is shown at once, even if the picture takes longer.
    void setPicture(this.iconSprite, `image/icon/${thing.icon}`);
    onTap(this.node, () => this.callBack?.(this, thing));
  }

  /**
   * Things are compared by identity, so two with the same icon and count still count as different.
   * Any status but SELECT hides the frame, and the result tells whether the cell is now selected.
   */
  override updateItemStatus(thing: Thing | null, status: SELECT_STATUS): boolean {
    const isSelected = status === SELECT_STATUS.SELECT && thing === this.itemData;
    this.selectedNode.active = isSelected;
    return isSelected;
  }

  override setRedDot(type?: RED_DOT_TYPE): void {
    showRedDot(this.node, type, 28, 28);
  }
}
register('GalleryCell', GalleryCell);

/**
 * Numbers the labels from 0 in the given order. The select functions below tell the tabs apart by
 * these numbers.
 */
const labels = (...names: string[]) => names.map((menuLabel, menuIndex) => ({ menuIndex, menuLabel }));
/**
 * Each entry repeats its parent's menuIndex and counts its own place from 0: '洗练' under menu 4
 * becomes menuIndex 4, subMenuIndex 1.
 */
const subLabels = (menuIndex: number, ...names: string[]) =>
  names.map((subMenuLabel, subMenuIndex) => ({ menuIndex, subMenuIndex, subMenuLabel }));

/**
 * These menus count from 1, unlike the tabs made by labels. The number passed to subLabels must
 * equal the entry's own menuIndex. Entry 3 has no submenu.
 */
const ENTRIES = [
  { menuIndex: 1, menuLabel: '强化', arrSubMenuLabelList: subLabels(1, '升星', '自动强化', '强化记录') },
  { menuIndex: 2, menuLabel: '合成', arrSubMenuLabelList: subLabels(2, '制作卡牌') },
  { menuIndex: 3, menuLabel: '转职' },
  { menuIndex: 4, menuLabel: '天赋', arrSubMenuLabelList: subLabels(4, '继承', '洗练') },
];

/** Shows lists and menus in use: rows, a grid, tabs, a menu with submenus and a combo box. Also opens help and log. */
export class ListPage extends BinderForm {
  helpBtn!: Button;
  logBtn!: Button;
  statsBtn!: Button;
  chooserNode!: Node;
  slideMenuNode!: Node;
  tabsNode!: Node;
  sideTabsNode!: Node;
  rowsNode!: Node;
  cellsNode!: Node;

  override async onLoad(): Promise<void> {
    // Gives LogForm something to show. The lines are appended to the list in the shared baseData,
    // after whatever it already holds.
    for (let i = 0; i < 45; i++)
      baseData.arrLogList.push(`${i + 1}  ${pick(['登录成功', '内容为空', '资源已加载'], i)}`);
    onTap(this.helpBtn, () => formMgr.openForm(HelpListForm, HELP_POP_UP_TYPE.UPGRADE_CARD));
    onTap(this.logBtn, () => formMgr.openForm(LogForm));
    onTap(this.statsBtn, () => toggleDiagnostics(this.node));
    // The four parts are filled side by side, as none needs another's result. If one fails, the
    // button lookup below is not reached.
    await Promise.all([this.fillRows(), this.fillCells(), this.fillSlideMenu(), this.fillChooser()]);
    const buttons: Record<string, Button | null> = { help: this.helpBtn, log: this.logBtn, stats: this.statsBtn };
    // With "help" as the query's "show", the help button gets a click as if it had been tapped,
    // after the lists are filled. A name that is not in the table does nothing.
    buttons[platform.query.show ?? '']?.node.emit('click');
  }

  private async fillRows(): Promise<void> {
    const list = await setUpList(this.rowsNode, GalleryRow, {
      itemSpaceY: 10,
      callBack: (_cell, player) => slideTips.addTips(`拜访${player.name}`),
    });
    // Player 3, for example, takes name 15 % 8 = 7 and becomes '糖醋鱼4号' with level 87. Steps of 5
    // through 8 names give eight neighbours different names, and levels run from 90 down to 31
    // before they start again.
    const players = Array.from({ length: 1000 }, (_, i) => ({
      name: `${pick(NAMES, i * 5)}${i + 1}号`,
      level: 90 - (i % 60),
    }));

    const menu = this.tabsNode.getComponent(BaseMenu)!;
    // Every tab shows the same players and differs only in the position: tab 1 goes to index 500,
    // the 501st player, and tab 2 passes -1 for the end.
    const select = (tab: number) => {
      menu.updateMenuStatus(tab);
      list.updateListData(players, tab === 1 ? 500 : tab === 2 ? -1 : 0);
    };
    menu.distRedDots = { 1: DOT };
    await menu.init({
      menuNode: await loadPrefab(this.node, 'GalleryTab'),
      direction: 'horizontal',
      arrMenuLabelInfoList: labels('榜首', '第501名', '榜尾'),
      callBack: select,
    });
    // The players reach the list only through select, so this call shows the first tab without a
    // tap. It must follow init, which sets up the tabs to be marked.
    select(0);
    menu.refreshMenuRedDot();
  }

  private async fillCells(): Promise<void> {
    // Thing 3, for example, gets icon 21 % 12 = 9, 'bag', and count 1 + 111 % 99 = 13. Counts stay
    // between 1 and 99.
    const things = Array.from({ length: 200 }, (_, i) => ({ icon: pick(ICONS, i * 7), count: 1 + ((i * 37) % 99) }));
    const list = await setUpList(this.cellsNode, GalleryCell, {
      colCount: 4,
      itemSpaceX: 12,
      itemSpaceY: 10,
      // The callback can use list although it is still being assigned here, because it runs only
      // on a later tap. Replacing the whole table drops the former selection, so one cell at most
      // is selected.
      callBack: (cell) => {
        list.distSelectItemIdx = { [cell.scrollItemIdx]: SELECT_STATUS.SELECT };
        list.refreshMultipleGridStatus();
      },
    });
    // The marks are set before select(0) delivers the things, so they are in place when the cells
    // are first filled.
    list.distItemRedDotIdx = { 2: DOT, 5: DOT };
    list.distGirdGrayIdx = { 7: true };
    list.distSelectItemIdx = { 4: SELECT_STATUS.SELECT };

    const menu = this.sideTabsNode.getComponent(BaseMenu)!;
    // The tabs do not filter by kind but only start later: tab 1 skips 40 of the 200 things and
    // shows 160, tab 3 skips 120 and shows 80.
    const select = (tab: number) => {
      menu.updateMenuStatus(tab);
      list.updateListData(things.slice(tab * 40));
    };
    menu.distRedDots = { 2: DOT };
    await menu.init({
      direction: 'vertical',
      arrMenuLabelInfoList: labels('全部', '道具', '材料', '宝石'),
      callBack: select,
    });
    select(0);
    menu.refreshMenuRedDot();
  }

  private async fillSlideMenu(): Promise<void> {
    const menu = this.slideMenuNode.getComponent(SlideMenu)!;
    await menu.init({ rowSpaceY: 8, subSpaceY: 2, arrMenuLabelInfoList: ENTRIES });
    // Selects '升星', the first submenu of entry 1. The entries must exist by now, hence the awaited
    // init.
    menu.updateMenuStatus(1, 0);
    menu.distRedDots = { 2: DOT, 4: DOT };
    menu.refreshMenuRedDot();
    menu.distSubRedDots = { 1: DOT };
    menu.refreshSubMenuRedDot();
  }

  private async fillChooser(): Promise<void> {
    const box = this.chooserNode.getComponent(BaseComboBox)!;
    // Index and status are both the label's position, and the status is the key to the icon table:
    // '忙碌' has status 1 and so gets 'base/lamp_red'.
    await box.init({
      comboItemClassName: 'BaseComboListItem',
      arrComboBoxLabelInfoList: ['在线', '忙碌', '离开'].map((comboBoxLabel, i) => ({
        comboBoxLabel,
        comboBoxIndex: i,
        comboStatus: i,
      })),
      distComboBoxStatusIcon: { 0: 'base/check_on', 1: 'base/lamp_red', 2: 'base/check_off' },
      arrComboBoxDataList: [],
      // The callback itself must show the chosen label and close the list.
      callBack: (_entry, label) => {
        box.updateSelectComboBoxData(label);
        box.hideComboBoxList();
      },
    });
  }
}
register('ListPage', ListPage);
