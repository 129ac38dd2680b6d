// Spare: `CardTips` shows talents as text.

import { setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { type Label, register, type Sprite } from '../../engine';
import type { AttrValueData } from '../base/AttrGrid';
import { talentText } from './tipTexts';

/** A card's talent as one line. */
export class RandAttrItem extends ScrollListItem<AttrValueData> {
  attrSprite!: Sprite;
  attrDescLabel!: Label;

  override updateItem(talent: AttrValueData, index: number): void {
    super.updateItem(talent, index);
    // The picture isn't waited for, so the text is set at once. An `attrId` of 7 gives
    // `image/form/attr/7`; without an id, no path is built.
    void setPicture(this.attrSprite, talent.attrId ? `image/form/attr/${talent.attrId}` : '');
    this.attrDescLabel.text = talentText(talent);
  }
}
register('RandAttrItem', RandAttrItem);
