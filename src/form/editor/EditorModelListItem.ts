/*
 * Adds to the common editor row what is special to models: their name as caption, their status dot
 * and their ID as identity.
 */
import { setShown } from '../../components/base';
import type { ModelInfo } from '../../config/records/card';
import { type Node, register } from '../../engine';
import { EditorRow } from './kit';

/** A model's name, with a dot while the model is in use. */
export class EditorModelListItem extends EditorRow<ModelInfo> {
  modelStatusNode!: Node;

  override updateItem(info: ModelInfo, index: number, field?: string): void {
    super.updateItem(info, index, field);
    // Keeps a long name clear of the dot, which with its margin takes the last 18 of these 32.
    this.itemDescLabel.maxWidth = this.node.width - 32;
    setShown((info.status ?? 0) > 0, this.modelStatusNode);
  }

  protected override captionOf(info: ModelInfo): string {
    return info.modelName;
  }

  /**
   * Compares IDs rather than objects, so a row still matches after its record was replaced by a
   * newer one.
   */
  protected override shows(info: ModelInfo): boolean {
    return info.modelID === this.itemData?.modelID;
  }
}
register('EditorModelListItem', EditorModelListItem);
