import { PanelHost } from '../../components/base';
import { DATA_TYPE, EQUIP_SUB_TYPE, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import type { Node } from '../../engine';
import type { ItemRecord } from '../base/items';
import { isEquipProp, isPropOf, propInfoOf } from './propKinds';
import type { TipPanel } from './TipPanel';

/** By name, so that a panel's code comes with its prefab. */
type PanelName = 'CardTips' | 'EquipTips' | 'GemTips' | 'GiftTips' | 'MaterialTips' | 'PropTips' | 'RoleBaseTips';

/** The place of the tip panels in the bag and in the tip pop-ups, and which panel tells which item. */
export class TipHost {
  private readonly panels: PanelHost<TipPanel>;

  constructor(holder: Node, isBagForm = false) {
    this.panels = new PanelHost<TipPanel>(holder, (panel) => panel.bindComponent(isBagForm));
  }

  get current(): TipPanel | null {
    return this.panels.current;
  }

  /** The panel of the item's own kind. What has none changes nothing. */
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

  /** For any prop, gems and materials too. */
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
