import { onTap } from '../../../components/base';
import { type Button, register } from '../../../engine';
import { applyTo } from './applyTo';
import { GuildRow } from './GuildRow';

/** A guild that the search has found, with a button to apply to it. */
export class GuildSearchDataListItem extends GuildRow {
  applyBtn!: Button;

  override bindComponent(): void {
    super.bindComponent();
    onTap(this.node, () => this.callBack?.(this, this.itemData));
    onTap(this.applyBtn, () => applyTo(this.applyBtn, this.itemData!));
  }
}
register('GuildSearchDataListItem', GuildSearchDataListItem);
