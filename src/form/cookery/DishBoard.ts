import {
  BinderForm,
  binder,
  fillSlots,
  follow,
  hide,
  isDoubleTap,
  onTap,
  playTap,
  setPicture,
  setShown,
  show,
  showAnew,
} from '../../components/base';
import { picture } from '../../components/kit';
import { analysesCookeryConfig } from '../../config/analysesCookeryConfig';
import type { CookeryCard, CookeryInfo } from '../../config/records/cookery';
import { AudioMgr } from '../../core/AudioMgr';
import { propRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { AUDIO_FILE_PATH, CARD_COOKERY_MAX_LEVEL } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, request } from '../../dialog/request';
import {
  type Button,
  type ComponentClass,
  type Label,
  type Node,
  type ProgressBar,
  register,
  Sprite,
} from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CallResult } from '../../net/rpc/frames';
import { CardView } from '../base/CardView';
import { CookeryGrid } from '../base/CookeryGrid';
import { showItem } from '../base/PropGrid';
import { CookeryAttrItem } from './CookeryAttrItem';
import { cardsOf, DISHES_A_PAGE, DISHES_A_ROW, hasFormula, idOf, isCollected, levelOf, materialOf } from './dishes';
import { ServedDish } from './ServedDish';

const play = (sound: string) => AudioMgr.instance().playSound(sound);

/** The dishes of one type, nine on a page, and what it takes to learn or upgrade the chosen one. */
export class DishBoard extends BinderForm {
  cookeryGridListNode!: Node;
  /** Decoration for the second and the third shelf, shown while there are no dishes on them. */
  freeShelvesNode!: Node;
  prvPageBtn!: Button;
  nextPageBtn!: Button;
  pageLabel!: Label;
  cookeryGridNode!: Node;
  cookeryNameLabel!: Label;

  composeCookeyNode!: Node;
  descLabel!: Label;
  functionDescLabel!: Label;
  materialCardListNode!: Node;
  collectCardLabel!: Label;
  composeCookeryBtn!: Button;

  upgradeCookeyNode!: Node;
  cookeryAttrNode!: Node;
  materialGridNode!: Node;
  levelProgressBar!: ProgressBar;
  levelLabel!: Label;
  upgradeCookeyBtn!: Button;
  redDotNode!: Node;

  cookeryType = 1;
  currentPage = 1;
  totalPage = 1;
  selectGridIndex = 0;

  /** All dishes from the open page to the last one. */
  private dishes: CookeryInfo[] = [];
  private cells: CookeryGrid[] = [];
  private cookeryGrid: CookeryGrid | null = null;
  private cookeryAttrItem: CookeryAttrItem | null = null;
  private cardViews: CardView[] = [];

  private get dish(): CookeryInfo | null {
    return this.dishes[this.selectGridIndex] ?? null;
  }

  async initCookeryCardInfo(): Promise<void> {
    binder.bindComponent(this);
    this.cookeryAttrItem = this.cookeryAttrNode.getComponent(CookeryAttrItem)!;
    binder.bindComponent(this.cookeryAttrItem);
    this.cardViews = this.materialCardListNode.children.map(({ children: [place] }) => CardView.create(place!));
    onTap(this.prvPageBtn, () => this.turnPage(-1));
    onTap(this.nextPageBtn, () => this.turnPage(1));
    // Both buttons are in the same place, one at a time: a double tap must not learn a dish and also upgrade it.
    onTap(this.composeCookeryBtn, () => this.dish && !isDoubleTap(this.node) && this.make(this.dish));
    onTap(this.upgradeCookeyBtn, () => this.dish && !isDoubleTap(this.node) && this.upgrade(this.dish));
    this.cells = await cellsIn(CookeryGrid, this.cookeryGridListNode, (index) => this.choose(index));
    [this.cookeryGrid = null] = await cellsIn(
      ServedDish,
      this.cookeryGridNode,
      () => this.dish && openItemTips(propRecord(this.dish.formulaID)),
    );
  }

  // ---------------------------------------------------------------- drawing

  /** Shows the dishes of a type. If the type has enough pages, the page number stays the same. */
  updateCookeryByType(cookeryType: number, cell = 0): void {
    const dishes = analysesCookeryConfig.getCookeryInfoByType(cookeryType);
    const shown = this.dish;
    this.cookeryType = cookeryType;
    this.selectGridIndex = cell;
    this.totalPage = Math.max(1, Math.ceil(dishes.length / DISHES_A_PAGE));
    if (this.currentPage > this.totalPage) this.currentPage = 1;
    this.pageLabel.text = `${this.currentPage}/${this.totalPage}`;
    setShown(this.totalPage > 1, this.prvPageBtn, this.nextPageBtn);
    this.prvPageBtn.interactable = this.currentPage > 1;
    this.nextPageBtn.interactable = this.currentPage < this.totalPage;
    this.dishes = dishes.slice(DISHES_A_PAGE * (this.currentPage - 1));
    if (this.dish !== shown) showAnew(this);
    void follow(this, this.draw);
  }

  private draw(): void {
    this.cells.forEach((grid, i) => {
      const dish = this.dishes[i] ?? null;
      grid.updateItem(dish, i);
      if (!dish) return;
      grid.updateLevel(levelOf(dish));
      grid.setGridGrayscale(levelOf(dish) === undefined);
      grid.updateItemStatus(dish, i === this.selectGridIndex ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    });
    this.freeShelvesNode.children.forEach((things, i) => {
      things.active = this.dishes.length <= DISHES_A_ROW * (i + 1);
    });
    this.showDish();
  }

  private showDish(): void {
    const { dish } = this;
    this.cookeryGrid?.updateItem(dish);
    this.cookeryNameLabel.text = dish?.name ?? '';
    hide(this.composeCookeyNode, this.upgradeCookeyNode, this.redDotNode);
    if (!dish) return;
    const level = levelOf(dish);
    if (level === undefined) this.showRecipe(dish);
    else this.showLearnt(dish, level);
  }

  private showRecipe(dish: CookeryInfo): void {
    show(this.composeCookeyNode);
    this.cookeryGrid?.setGridGrayscale(!hasFormula(dish));
    this.descLabel.text = dish.desc;
    this.functionDescLabel.text = analysesCookeryConfig.getCookeryAttrById(dish.cookeryID)?.desc ?? '';
    const cards = cardsOf(dish);
    this.cardViews.forEach((view, i) => {
      const card = cards[i];
      const slot = this.materialCardListNode.children[i]!;
      slot.active = card !== undefined;
      if (!card) return;
      const { star, isThere } = this.lookOf(card);
      void view.updateView(card.modelID, star);
      view.setSketched(!isThere);
      void setPicture(slot.children[1]!.getComponent(Sprite), picture(isThere ? 'equip' : 'missing'));
    });
  }

  private showLearnt(dish: CookeryInfo, level: number): void {
    show(this.upgradeCookeyNode);
    this.cookeryGrid?.updateLevel(level);
    this.cookeryAttrItem!.updateItem(analysesCookeryConfig.getCookeryAttrById(dish.cookeryID), level);
    const material = materialOf(dish, level);
    const isTop = level >= CARD_COOKERY_MAX_LEVEL;
    const held = material ? ownedCount(material.propID) : 0;
    const needed = material?.propCount ?? 0;
    showItem(this.materialGridNode, material && propRecord(material.propID, held)).setGridGrayscale(held === 0);
    this.levelProgressBar.progress = needed > 0 ? held / needed : 0;
    this.levelLabel.text = isTop ? '已满级' : `${held}/${needed}`;
    const isReady = !isTop && held >= needed;
    setShown(isReady, this.redDotNode);
    // If there is too little material, the button stays as it is, and the server tells what is missing.
    if (isTop || isReady) this.upgradeCookeyBtn.interactable = isReady;
  }

  protected lookOf(card: CookeryCard): { star: number; isThere: boolean } {
    return { star: 0, isThere: isCollected(card) };
  }

  // ---------------------------------------------------------------- taps

  private choose(index: number): void {
    if (this.dishes[index] && index !== this.selectGridIndex) this.updateCookeryByType(this.cookeryType, index);
  }

  private turnPage(step: number): void {
    this.currentPage += step;
    this.updateCookeryByType(this.cookeryType);
  }

  protected make(dish: CookeryInfo): unknown {
    if (!hasFormula(dish)) return baseTips.openView(`缺少${dish.name}配方`);
    if (!cardsOf(dish).every(isCollected)) return baseTips.openView('收集所有所需要的卡牌才能制作');
    return this.learn(dish, 0);
  }

  /** @param costType the currency that pays for the dish; 0 for its formula */
  protected learn(dish: CookeryInfo, costType: number): Promise<unknown> {
    return cook(this.composeCookeryBtn, () => logicClient.ApiComposeCookery(idOf(dish), [], costType));
  }

  private upgrade(dish: CookeryInfo): Promise<unknown> {
    return cook(this.upgradeCookeyBtn, () => logicClient.ApiUpgradeCookery(idOf(dish)));
  }
}
register('DishBoard', DishBoard);

function cook(button: Button | null, send: () => Promise<CallResult<Reply>>): Promise<unknown> {
  return request(button, send, { lost: null, granted: () => play(AUDIO_FILE_PATH.UPGRADE_SUCCESS) });
}

/** Makes an empty cell in each place. */
function cellsIn(
  type: ComponentClass<CookeryGrid>,
  places: Node,
  onCell: (index: number) => unknown,
): Promise<CookeryGrid[]> {
  const onMake = (cell: CookeryGrid, index: number) =>
    cell.addGridEvent(() => {
      playTap();
      return onCell(index);
    });
  return fillSlots(
    places,
    type,
    places.children.map(() => null),
    { onMake },
  );
}
