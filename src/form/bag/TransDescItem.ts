// Spare: `CardTips` describes only the form that the card has.

import { ScrollListItem } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import type { ModelInfo } from '../../config/records/card';
import { TransDescColor } from '../../define/client';
import { type Label, register } from '../../engine';

/** The description of one form of a card. `grade`, the place in the list, is also the grade of the form. */
export class TransDescItem extends ScrollListItem<ModelInfo> {
  gradeLabel!: Label;
  descLabel!: Label;

  override updateItem(model: ModelInfo, grade: number): void {
    super.updateItem(model, grade);
    const { hexText, hexLabel } = TransDescColor[grade] ?? TransDescColor.at(-1)!;
    this.gradeLabel.text = `${analysesConfig.getLabelById(`trans_desc_${grade}`)}:`;
    this.gradeLabel.color = hexText;
    this.descLabel.text = model.modelDesc;
    this.descLabel.color = hexLabel;
  }
}
register('TransDescItem', TransDescItem);
