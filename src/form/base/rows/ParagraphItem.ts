import { setPicture, setShown } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import type { HelpInfo } from '../../../config/records/game';
import { type Label, type Node, type RichText, register, Sprite } from '../../../engine';
import { topicOf } from '../screens/paragraphs';

/** The colours of the discs behind the pictures, used in turn. */
const TINTS = ['#EDB6A5', '#FFE2A9', '#CED9AA', '#BCCCD4', '#D6C5D5'];
/** The free space to the left of the words. */
const INDENT = 92;
/** The free space to the right of the words. */
const RIGHT_EDGE = 18;
const MARGIN = 26;

/** A paragraph on a card of its own, with a picture of what it is about. The prefab is `paragraphPrefab(Class)`. */
export class ParagraphItem extends ScrollListItem<HelpInfo> {
  discNode!: Node;
  upGradeIconStarNode!: Node;
  wordsNode!: Node;
  titleLabel!: Label;
  descRichText!: RichText;

  override updateItem(paragraph: HelpInfo, index: number): void {
    super.updateItem(paragraph, index);
    this.titleLabel.text = paragraph.titleName;
    setShown(paragraph.titleName !== '', this.titleLabel);
    this.descRichText.text = paragraph.desc;
    this.discNode.getComponent(Sprite)!.color = TINTS[index % TINTS.length]!;
    void setPicture(this.upGradeIconStarNode.getComponent(Sprite), `image/icon/${topicOf(paragraph)}`);
    this.fit();
  }

  /** Makes the card as wide as its page, and as high as its words plus `spare`. */
  fit(spare = 0): void {
    const { width } = this.node.parent!;
    this.descRichText.wrapWidth = width - INDENT - RIGHT_EDGE;
    this.node.setSize(width, this.wordsNode.height + MARGIN + spare);
    this.node.x = -width / 2;
  }
}
register('ParagraphItem', ParagraphItem);
