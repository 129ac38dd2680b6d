/*
 * Shows a map type, given as a number, by its icon and name; taps and the selection frame are
 * handled by `PickerItem`.
 */
import { setPicture } from '../../components/base';
import { type Label, register } from '../../engine';
import { mapTypeIcon, mapTypeName } from './look';
import { PickerItem } from './PickerItem';

export class MapTypeListItem extends PickerItem<number> {
  mapTypeNameLabel!: Label;

  override updateItem(mapType: number, index: number): void {
    // Also switches the selection frame off, so a reused cell doesn't keep it.
    super.updateItem(mapType, index);
    void setPicture(this.iconSprite, mapTypeIcon(mapType));
    this.mapTypeNameLabel.text = mapTypeName(mapType);
  }
}
register('MapTypeListItem', MapTypeListItem);
