/*
 * Shows the player's items one tab at a time, with a tip for the selected one. Loading builds a
 * shelf for cards and one for the other tabs, then the menu; opening the form or tapping a tab
 * leads to updateSelectMenu, which resets the selection and starts the drawing. The open tab
 * decides which shelf is used, and the selection is shared by drawing, tapping and the empty sign.
 * Everything that draws needs the shelves and the menu, so loadForm has to finish first.
 */
import { BaseForm, follow, loadPrefab, playTap } from '../../components/base';
import { setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { baseData } from '../../data/baseData';
import { type ItemRecord, isItem } from '../../data/items';
import { DATA_TYPE, PROP_SUBTYPE } from '../../define';
import { BAG_MENU_INDEX, FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { CardGrid } from '../base/CardGrid';
import { isSame } from '../base/inPlace';
import { PropGrid } from '../base/PropGrid';
import { BAG_TABS, CARD_COLUMNS, PROP_COLUMNS, roomOf } from './bagTabs';
import { buyCells } from './buyCells';
import { autoOpenGift } from './opening';
import { isPropOf, propInfoOf } from './propKinds';
import { isLocked, Shelf } from './Shelf';
import { TipHost } from './TipHost';

const { CARD, MATERIAL, PROP } = BAG_MENU_INDEX;

/** All that the player owns, in four tabs, with the panel of the selected item beside the cells. */
export class BagForm extends BaseForm {
  static override prefabPath = FormPath.BAG_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  cardScrollViewNode!: Node;
  propsScrollViewNode!: Node;
  tipsNode!: Node;
  emptyNode!: Node;

  baseMenu!: BaseMenu;
  tips!: TipHost;
  tab = CARD;
  private cardShelf!: Shelf;
  private propShelf!: Shelf;
  /** The selected item, which the panel describes, or the selected empty cell. */
  private chosen: ItemRecord | null = null;

  /** The list of the open tab. */
  get shelf(): Shelf {
    // The three tabs other than the cards share one shelf, so it has to be cleared and drawn anew
    // when the tab changes.
    return this.tab === CARD ? this.cardShelf : this.propShelf;
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.tips = new TipHost(this.tipsNode, true);
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    // The cell itself is not needed: the selection is kept as a record, not as a cell.
    const callBack = (_cell: CardGrid | PropGrid, entry: ItemRecord) => this.onClickGridEvent(entry);
    // Also free cells at the end are drawn: they show how many more items fit.
    const isBlank = () => false;
    // The lists and the menu item do not depend on each other, so they load side by side; the
    // shelves and the menu below need the results.
    const [cards, props, menuNode] = await Promise.all([
      setUpList(this.cardScrollViewNode, CardGrid, {
        colCount: CARD_COLUMNS,
        itemSpaceX: 8,
        itemSpaceY: 8,
        isBlank,
        callBack,
      }),
      setUpList(this.propsScrollViewNode, PropGrid, {
        colCount: PROP_COLUMNS,
        itemSpaceX: 10,
        itemSpaceY: 10,
        isBlank,
        callBack,
      }),
      loadPrefab(this.node, 'BagMenuItem'),
    ]);
    this.cardShelf = new Shelf(cards, CARD_COLUMNS);
    this.propShelf = new Shelf(props, PROP_COLUMNS);
    await this.baseMenu.init({
      menuNode,
      direction: 'vertical',
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('bag') ?? [],
      callBack: (tab) => this.onClickMenuItem(tab),
    });
  }

  override initForm(tab = CARD): void {
    this.updateSelectMenu(tab);
  }

  // ---------------------------------------------------------------- tabs

  onClickMenuItem(tab: BAG_MENU_INDEX): void {
    playTap();
    this.updateSelectMenu(tab);
  }

  /**
   * The tab has to be set before anything else, because the shelf getter reads it: clearing
   * earlier would empty the shelf of the tab just left. The selection is dropped before drawing,
   * so that keepChoice picks from the new tab's entries.
   */
  updateSelectMenu(tab: BAG_MENU_INDEX): void {
    this.tab = tab;
    this.baseMenu.updateMenuStatus(tab);
    this.cardScrollViewNode.active = tab === CARD;
    this.propsScrollViewNode.active = tab !== CARD;
    this.shelf.clear();
    this.tips.resetTips();
    this.chosen = null;
    void follow(this, this.draw);
    void autoOpenGift();
  }

  // ---------------------------------------------------------------- drawing

  private draw(): void {
    // The choice is settled between drawing and marking: keepChoice searches the entries of the
    // shelf, and the mark for the selected cell reads what keepChoice has left in the selection.
    this.shelf.draw(BAG_TABS[this.tab].items(), roomOf(this.tab));
    this.keepChoice();
    this.shelf.list.mark({
      isChosen: (entry) => isSame(entry, this.chosen),
      hasDot: (entry) => this.tab === PROP && isPropOf(propInfoOf(entry), PROP_SUBTYPE.GIFT_BAG),
    });
    this.baseMenu.showRedDots(baseData.dottedPlaces(FormPath.BAG_FORM));
  }

  /** If the selected item is gone, selects the first one that is left. */
  private keepChoice(): void {
    // While the selected entry is still there, its tip is left as it is. Otherwise the first real
    // item is taken and its tip shown, with a tip of its own kind in the material tab. In a tab
    // with free cells alone the selection becomes null and the empty sign appears.
    const { entries } = this.shelf;
    if (!entries.some((entry) => isSame(entry, this.chosen))) {
      this.chosen = entries.find(isItem) ?? null;
      const { chosen } = this;
      if (chosen) void (this.tab === MATERIAL ? this.tips.showMaterialTips(chosen) : this.tips.showItemTips(chosen));
    }
    this.showEmptySign();
  }

  /** An empty cell can be selected too, except among the cards. */
  onClickGridEvent(entry: ItemRecord): unknown {
    playTap();
    // A locked cell leads to buying more cells and leaves both the selection and the tip
    // untouched.
    if (isLocked(entry)) return buyCells(this.tab);
    // Among the cards, a tapped entry that is no card leaves the earlier card selected and marked.
    // In the other tabs a free cell becomes the selection, which makes showEmptySign clear the
    // panel.
    if (this.tab !== CARD || entry.dataType === DATA_TYPE.CARD) {
      this.chosen = entry;
      this.shelf.list.mark({ isChosen: (one) => one === entry });
    }
    this.showEmptySign();
    return this.tips.showItemTips(entry);
  }

  /** While no item is selected, the panel must not go on offering the last one. */
  private showEmptySign(): void {
    // A selected free cell counts as nothing here, just as null does.
    this.emptyNode.active = !isItem(this.chosen);
    if (this.emptyNode.active) this.tips.resetTips();
  }
}
register('BagForm', BagForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BAG_FORM]: BagForm;
  }
}
