import { BinderForm, setPicture } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { MathUtil } from '../../../core/mathUtil';
import { type ItemRecord, itemName } from '../../../data/items';
import { DATA_TYPE } from '../../../define';
import { type Label, type Node, register, Sprite } from '../../../engine';
import { CardView } from '../../base/CardView';
import { cardPicture } from '../../base/cardParts';
import { itemGrade } from '../../base/itemLook';
import { GRADE_TINTS, part } from './parts';

/** A single card as a prize, shown very large, with its moving figure. */
export class WonCard extends BinderForm {
  bodyNode!: Node;
  frameNode!: Node;
  figureNode!: Node;
  starSprite!: Sprite;
  nameLabel!: Label;
  private view: CardView | null = null;

  /** Shows the item if it is a card. Returns false for anything else, which is shown in a normal cell. */
  show(item: ItemRecord | undefined): boolean {
    const card = item && cardIn(item);
    this.node.active = Boolean(card);
    if (!card) return false;
    const grade = itemGrade(item);
    this.nameLabel.text = itemName(item);
    this.nameLabel.color = GRADE_TINTS[grade]!;
    this.view ??= CardView.create(this.figureNode);
    void setPicture(this.frameNode.getComponent(Sprite), part(`card_${grade}`));
    void setPicture(this.starSprite, card.level ? cardPicture(card.level) : '');
    void this.view.updateView(MathUtil.dec2hex(card.cardId), 0);
    return true;
  }
}
register('WonCard', WonCard);

/** The card that an item is, or the one in a gift. Null for other items, and for cards without a moving figure. */
function cardIn(item: ItemRecord): { cardId: number; level: number } | null {
  const { dataType, cardId = 0, level = 0, foreverName, propsId = 0, propsCount = 0 } = item;
  // If the item stands for several cards, `foreverName` holds their number.
  const own = dataType === DATA_TYPE.CARD && !(Number(foreverName) > 1) ? { cardId, level } : null;
  const isGift = dataType === DATA_TYPE.PROP && propsCount === 1;
  const card = isGift ? analysesPropConfig.getGiftCardInfo(MathUtil.dec2hex(propsId)) : own;
  return card && !analysesConfig.getSingleCardInfo(MathUtil.dec2hex(card.cardId)) ? card : null;
}
