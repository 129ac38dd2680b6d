import { onTap, playTap, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { PropFromInfo } from '../../config/records/scene';
import type { Place } from '../../core/formMgr';
import { placeOfSource } from '../../data/places';
import { PROP_FROM_TYPE } from '../../define';
import { leadTo } from '../../dialog/leadTo';
import { type Label, register } from '../../engine';

/** One source of an item. A tap leads the player there, if there is a way. */
export class PropFromItem extends ScrollListItem<PropFromInfo> {
  itemDescLabel!: Label;
  wayLabel!: Label;

  private place: Place | undefined;

  override onLoad(): void {
    onTap(this.node, () => this.place && this.go(this.place), { sound: null });
  }

  override updateItem(source: PropFromInfo | null, index: number, desc?: string): void {
    if (!source) return;
    super.updateItem(source, index, desc);
    const isStage = source.fromType === PROP_FROM_TYPE.PASS;
    this.itemDescLabel.text = isStage
      ? analysesChapterConfig.getMapInfoById(Number(source.value))?.mapName
      : source.name;
    this.place = placeOfSource(source);
    setShown(this.place !== undefined, this.wayLabel);
  }

  private go(place: Place): Promise<boolean> {
    playTap();
    return leadTo(...place);
  }
}
register('PropFromItem', PropFromItem);
