import { register } from '../../engine';
import { EditorRow, fieldCaption } from './kit/EditorRow';

/** A row of the type picker and of drop-down lists. */
export class EditorComboBoxItem extends EditorRow {
  protected captionOf(row: object, index: number, field: string): string {
    return !(field in row) && 'isCollider' in row ? `攻击碰撞[${index}]` : fieldCaption(row, index, field, 'layer');
  }
}
register('EditorComboBoxItem', EditorComboBoxItem);
