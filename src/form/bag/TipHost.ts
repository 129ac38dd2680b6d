import { PanelHost } from '../../components/base';
import type { ItemRecord } from '../../data/items';
import { DATA_TYPE, EQUIP_SUB_TYPE, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import type { Node } from '../../engine';
import { isEquipProp, isPropOf, propInfoOf } from './propKinds';
import type { TipPanel } from './TipPanel';

/** The names of the panels. No class is imported here, so that a panel's code is only loaded when it is shown. */
type PanelName = 'CardTips' | 'EquipTips' | 'GemTips' | 'GiftTips' | 'MaterialTips' | 'PropTips' | 'RoleBaseTips';

/** Shows the panel that fits an item, in the bag and in the tip pop-ups. */
export class TipHost {
  private readonly panels: PanelHost<TipPanel>;

  constructor(holder: Node, isBagForm = false) {
    this.panels = new PanelHost<TipPanel>(holder, (panel) => panel.bindComponent(isBagForm));
  }

  get current(): TipPanel | null {
    return this.panels.current;
  }

  /** Shows the panel for this kind of item. If there is none, nothing changes. */
  async showItemTips(item: ItemRecord): Promise<void> {
    if (item.dataType === DATA_TYPE.CARD) return this.showCardTips(item);
    if (item.dataType === DATA_TYPE.ROLE) return this.showRoleBaseDataTips(item);
    const info = propInfoOf(item);
    if (item.dataType === DATA_TYPE.EQUIP || isEquipProp(info, EQUIP_SUB_TYPE.GEM)) return this.showEquipTips(item);
    return info?.propType === PROP_TYPE.MATERIAL ? this.showMaterialTips(item) : this.showPropTips(item);
  }

  showCardTips(card: ItemRecord): Promise<void> {
    return this.show('CardTips', card);
  }

  showRoleBaseDataTips(value: ItemRecord): Promise<void> {
    return this.show('RoleBaseTips', value);
  }

  /** Works for all props, including gems and materials. */
  async showPropTips(prop: ItemRecord): Promise<void> {
    const info = propInfoOf(prop);
    if (isPropOf(info, PROP_SUBTYPE.GIFT_BAG, PROP_SUBTYPE.TREASURE_CHEST)) return this.showGiftTips(prop);
    if (info) return this.show('PropTips', prop);
  }

  /** For equipment and gems. */
  showEquipTips(item: ItemRecord): Promise<void> {
    return this.show(item.dataType === DATA_TYPE.EQUIP ? 'EquipTips' : 'GemTips', item);
  }

  showMaterialTips(prop: ItemRecord): Promise<void> {
    return this.show('MaterialTips', prop);
  }

  showGiftTips(prop: ItemRecord): Promise<void> {
    return this.show('GiftTips', prop);
  }

  resetTips(): void {
    this.panels.hide();
  }

  private async show(name: PanelName, record: ItemRecord): Promise<void> {
    const panel = await this.panels.show(name);
    await panel?.show(record);
  }
}
