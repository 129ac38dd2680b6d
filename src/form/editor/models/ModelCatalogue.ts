import { loadPrefab } from '../../../components/base';
import type { ScrollList } from '../../../components/list';
import { SlideMenu } from '../../../components/menu';
import { analysesConfig } from '../../../config/analysesConfig';
import type { ModelInfo } from '../../../config/records/card';
import type { MenuLabelInfo, SubMenuLabelInfo } from '../../../config/records/scene';
import type { Node } from '../../../engine';
import { EditorModelListItem } from '../EditorModelListItem';
import { setUpRows } from '../kit';
import { filterOf, isPlacedAs, type ModelFilter, subEntriesOf } from './catalogue';

interface CatalogueOptions {
  /** The key of the menu in the game's tables. */
  menuKey: string;
  colCount: number;
  /** Gives the models of a menu entry. */
  models(menuIndex: number, filter: ModelFilter): ModelInfo[];
  /** Called when a model was tapped. `select` is false when it was marked already. */
  onPick(info: ModelInfo, select: boolean): unknown;
  /** Called before a tap on the menu lists other models. False keeps the list as it is. */
  mayLeave?(): Promise<boolean>;
  /** Called after a tap on the menu has listed other models. */
  onMenu?(): unknown;
}

/**
 * A menu of model classes, beside the list of the models in the chosen class:
 *
 *     this.catalogue = await ModelCatalogue.setUp(this.slideMenuNode, this.modelListNode, {
 *       menuKey: 'edit_entity',
 *       colCount: 3,
 *       models: placeableModels,
 *       onPick: (info) => this.updateModelInfo(info),
 *     });
 *     this.catalogue.updateSelectMenu(1, 1);
 */
export class ModelCatalogue {
  /** The sub-entry whose models are listed. */
  entry: SubMenuLabelInfo | null = null;
  private readonly menus: MenuLabelInfo[];

  static async setUp(menuNode: Node | null, listNode: Node | null, options: CatalogueOptions): Promise<ModelCatalogue> {
    const list = await setUpRows<ModelInfo>(listNode, EditorModelListItem, {
      columns: options.colCount,
      callBack: (_cell, info, select) => options.onPick(info, select),
    });
    const catalogue = new ModelCatalogue(menuNode!.getComponent(SlideMenu)!, list, options);
    await catalogue.menu.init({
      menuNode: await loadPrefab(menuNode!, 'EditorMenuGrid'),
      subMenuNode: await loadPrefab(menuNode!, 'EditorSubMenuGrid'),
      rowSpaceY: 5,
      subSpaceY: 1,
      arrMenuLabelInfoList: catalogue.menus,
      callBack: (menuIndex, subMenuIndex) => catalogue.choose(menuIndex, subMenuIndex),
    });
    return catalogue;
  }

  private constructor(
    private readonly menu: SlideMenu,
    private readonly list: ScrollList<ModelInfo>,
    private readonly options: CatalogueOptions,
  ) {
    this.menus = analysesConfig.getFormMenuLabelByType(options.menuKey) ?? [];
  }

  get models(): readonly ModelInfo[] {
    return this.list.arrItemGridDatas;
  }

  private async choose(menuIndex: number, subMenuIndex: number): Promise<void> {
    const { entry, options } = this;
    const stays = options.mayLeave && !(await options.mayLeave());
    if (stays) this.menu.updateMenuStatus(entry!.menuIndex, entry!.subMenuIndex);
    else if (this.updateSelectMenu(menuIndex, subMenuIndex)) options.onMenu?.();
  }

  /** Lists the models of a menu entry. For an entry without a filter it returns false and the list stays. */
  updateSelectMenu(menuIndex: number, subMenuIndex: number): boolean {
    this.menu.updateMenuStatus(menuIndex, subMenuIndex);
    const entry = subEntriesOf(this.menus, menuIndex).find((one) => one.subMenuIndex === subMenuIndex);
    if (!entry || filterOf(entry) === undefined) return false;
    this.entry = entry;
    this.updateModelList();
    return true;
  }

  /**
   * Opens the first sub-entry that lists `info` for placing, and marks `info` there. By default, the first one opens.
   */
  reveal(menuIndex: number, info: ModelInfo | undefined): void {
    const offers = (entry: SubMenuLabelInfo) => info && isPlacedAs(info, filterOf(entry) ?? []);
    this.updateSelectMenu(menuIndex, subEntriesOf(this.menus, menuIndex).find(offers)?.subMenuIndex ?? 1);
    this.mark(info);
  }

  /** Fills the list again, without a mark. */
  updateModelList(): void {
    if (!this.entry) return;
    this.list.selectOnly(-1);
    this.list.updateListData(this.options.models(this.entry.menuIndex, filterOf(this.entry)!));
  }

  mark(info: ModelInfo | null | undefined): void {
    this.list.selectOnly(this.models.findIndex(({ modelID }) => modelID === info?.modelID));
  }
}
