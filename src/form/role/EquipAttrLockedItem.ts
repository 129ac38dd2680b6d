import { register } from '../../engine';
import { EquipAttrListItem } from './EquipAttrListItem';

/** A row for an attribute that no worn piece has. */
export class EquipAttrLockedItem extends EquipAttrListItem {
  /** Does nothing: there is always exactly one icon here, and the prefab places it. */
  protected override placeSigns(): void {}
}
register('EquipAttrLockedItem', EquipAttrLockedItem);
