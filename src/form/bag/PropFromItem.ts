import { onTap, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { PropFromInfo } from '../../config/records/scene';
import { AudioMgr } from '../../core/AudioMgr';
import type { Place } from '../../core/formMgr';
import { placeOfSource } from '../../data/places';
import { AUDIO_FILE_PATH, PROP_FROM_TYPE } from '../../define';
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
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    return leadTo(...place);
  }
}
register('PropFromItem', PropFromItem);
