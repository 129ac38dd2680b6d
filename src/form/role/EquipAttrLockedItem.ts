import { register } from '../../engine';
import { EquipAttrListItem } from './EquipAttrListItem';

/** An attribute that no worn piece carries. */
export class EquipAttrLockedItem extends EquipAttrListItem {
  static override readonly prefabPath = 'prefabs/form/role/EquipAttrLockedItem';

  /** Its one sign stays where it is. */
  protected override placeSigns(): void {}
}
register('EquipAttrLockedItem', EquipAttrLockedItem);
