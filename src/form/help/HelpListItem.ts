import { setShown } from '../../components/base';
import type { HelpInfo } from '../../config/records/game';
import { register } from '../../engine';
import { ParagraphItem } from '../base/rows/ParagraphItem';

/** A rule of a help topic. Only rules with a title have an icon. */
export class HelpListItem extends ParagraphItem {
  override updateItem(help: HelpInfo, index: number): void {
    super.updateItem(help, index);
    setShown(help.titleName !== '', this.upGradeIconStarNode, this.discNode);
  }
}
register('HelpListItem', HelpListItem);
