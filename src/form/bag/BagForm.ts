import { BaseForm, listen, loadFor } from '../../components/base';
import { setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { baseData } from '../../data/baseData';
import { AUDIO_FILE_PATH, DATA_TYPE, PROP_SUBTYPE } from '../../define';
import { BAG_MENU_INDEX, FORM_TYPE, FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { CardGrid } from '../base/CardGrid';
import type { ItemRecord } from '../base/items';
import { PropGrid } from '../base/PropGrid';
import { BAG_TABS, CARD_COLUMNS, PROP_COLUMNS, roomOf } from './bagTabs';
import { buyCells } from './buyCells';
import { autoOpenGift } from './opening';
import { isPropOf, propInfoOf } from './propKinds';
import { isItem, isLocked, Shelf } from './Shelf';
import { TipHost } from './TipHost';

const { CARD, EQUIP, MATERIAL, PROP } = BAG_MENU_INDEX;

/** All that the player owns, in four tabs, with the panel of the selected item beside the cells. */
export class BagForm extends BaseForm {
  static override prefabPath = FormPath.BAG_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;
  override currencyBar = 'wanted' as const;

  closeBtn: Button | null = null;
  baseMenuNode: Node | null = null;
  cardScrollViewNode: Node | null = null;
  propsScrollViewNode: Node | null = null;
  tipsNode: Node | null = null;
  emptyNode: Node | null = null;

  baseMenu: BaseMenu | null = null;
  tips: TipHost | null = null;
  tab = CARD;
  private cardShelf: Shelf | null = null;
  private propShelf: Shelf | null = null;
  private isOpeningGifts = false;

  /** Of the open tab. */
  get shelf(): Shelf {
    return (this.tab === CARD ? this.cardShelf : this.propShelf)!;
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.tips = new TipHost(this.tipsNode!, true);
    this.baseMenu = this.baseMenuNode!.getComponent(BaseMenu)!;
    const callBack = (cell: CardGrid | PropGrid, entry: ItemRecord) => this.onClickGridEvent(cell.scrollItemIdx, entry);
    const [cards, props, menuNode] = await Promise.all([
      setUpList(this.cardScrollViewNode, CardGrid, { colCount: CARD_COLUMNS, itemSpaceX: 8, itemSpaceY: 8, callBack }),
      setUpList(this.propsScrollViewNode, PropGrid, {
        colCount: PROP_COLUMNS,
        itemSpaceX: 10,
        itemSpaceY: 10,
        callBack,
      }),
      loadFor(this.node, 'prefabs/form/bag/BagMenuItem', 'prefab'),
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

  /** Waits for nothing: a push that came before the bag listens would be lost on it. */
  override initForm(tab = CARD): void {
    this.updateSelectMenu(tab);
  }

  override onEnable(): void {
    listen(this, {
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_CARD_DATA]: this.notifyUpdateCardData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_PROP_DATA]: this.notifyUpdatePropData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_EQUIP_DATA]: this.notifyUpdateEquipData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_AWARD_DATA]: this.notifyUpdateAwardData,
    });
  }

  // ---------------------------------------------------------------- tabs

  onClickMenuItem(tab: BAG_MENU_INDEX): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    this.updateSelectMenu(tab);
  }

  updateSelectMenu(tab: BAG_MENU_INDEX): void {
    this.tab = tab;
    this.baseMenu!.updateMenuStatus(tab);
    this.cardScrollViewNode!.active = tab === CARD;
    this.propsScrollViewNode!.active = tab !== CARD;
    const room = roomOf(tab);
    if (room) this.shelf.fill(BAG_TABS[tab].items(), room);
    this.selectFirst();
    this.showRedDots();
    if (tab === PROP) void this.autoOpenGift();
  }

  private selectFirst(): void {
    const [first] = this.shelf.entries;
    this.tips!.resetTips();
    this.emptyNode!.active = !isItem(first);
    if (!isItem(first)) return;
    this.shelf.select(0);
    void (this.tab === MATERIAL ? this.tips!.showMaterialTips(first) : this.tips!.showItemTips(first));
  }

  private async autoOpenGift(): Promise<void> {
    if (this.isOpeningGifts) return;
    this.isOpeningGifts = true;
    await autoOpenGift().finally(() => (this.isOpeningGifts = false));
  }

  private showRedDots(): void {
    baseData.checkBagRedDot();
    this.baseMenu!.distRedDots = { ...baseData.distRedDotDataList[FormPath.BAG_FORM] };
    this.baseMenu!.refreshMenuRedDot();
    this.showPropGiftRedDot();
  }

  showPropGiftRedDot(): void {
    if (this.tab === PROP) this.shelf.showRedDots((entry) => isPropOf(propInfoOf(entry), PROP_SUBTYPE.GIFT_BAG));
  }

  /** An empty cell can be selected too, except among the cards. */
  private onClickGridEvent(place: number, entry: ItemRecord): unknown {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    if (isLocked(entry)) return buyCells(this.tab);
    if (this.tab !== CARD || entry.dataType === DATA_TYPE.CARD) this.shelf.select(place);
    return this.tips!.showItemTips(entry);
  }

  // ---------------------------------------------------------------- pushes

  notifyUpdateCardData(): void {
    if (this.tab === CARD) this.updateInPlace(DATA_TYPE.CARD);
  }

  notifyUpdateEquipData(): void {
    if (this.tab === EQUIP) this.updateInPlace(DATA_TYPE.EQUIP);
  }

  notifyUpdatePropData(): void {
    if (this.tab === EQUIP) this.updateSelectMenu(EQUIP);
    else if (this.tab !== CARD) this.updateInPlace(DATA_TYPE.PROP);
    this.showRedDots();
  }

  notifyUpdateAwardData(): void {
    const room = roomOf(this.tab);
    if (room) this.shelf.unlock(BAG_TABS[this.tab].items(), room.capacity);
    this.showRedDots();
  }

  private updateInPlace(dataType: DATA_TYPE): void {
    const tips = this.tips!;
    const isProps = dataType === DATA_TYPE.PROP;
    this.shelf.merge(BAG_TABS[this.tab].items(), dataType);
    // The first item of a tab that was empty takes the place of the note, and the note that of the last item.
    if (this.emptyNode!.active === this.shelf.entries.some(isItem)) this.selectFirst();
    const selected = this.shelf.keepSelection(isProps);
    if (!selected) void tips.refreshCount();
    else void (isProps ? tips.showPropTips(selected) : tips.showItemTips(selected));
  }
}
register('BagForm', BagForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BAG_FORM]: BagForm;
  }
}
