import { ScrollListItem } from '../../components/list';
import type { HelpInfo } from '../../config/records/game';
import { type Label, type Node, type RichText, register } from '../../engine';

/** A rule of a help topic; only some have a heading. */
export class HelpListItem extends ScrollListItem<HelpInfo> {
  titleLabel: Label | null = null;
  upGradeIconStarNode: Node | null = null;
  descRichText: RichText | null = null;

  override updateItem(help: HelpInfo, index: number): void {
    super.updateItem(help, index);
    this.titleLabel!.text = help.titleName;
    this.upGradeIconStarNode!.active = help.titleName !== '';
    this.descRichText!.text = help.desc;
  }
}
register('HelpListItem', HelpListItem);
