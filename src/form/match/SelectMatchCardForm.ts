import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { MATCH_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Node, register } from '../../engine';
import { type CardEntry, cardEntry, familyOf } from '../base/cardChoices';
import { cardsIn, DeckPicker } from '../team/DeckPicker';
import { admittedCards, bagCells, DECK_SIZE, isFood, isMouse } from './standing';

/** All forms of a food count as the same kind of card, but each form of a mouse is a kind of its own. */
const isSameKind = (held: CardEntry, card: CardEntry) =>
  held.cardId === card.cardId || (isFood(card) && familyOf(held).includes(MathUtil.dec2hex(card.cardId)));

/** Chooses the deck for the arena: eight foods and eight mice, no two cards of the same kind. */
export class SelectMatchCardForm extends DeckPicker {
  static override prefabPath = FormPath.SELECT_MATCH_CARD_FORM;
  protected matchType = MATCH_TYPE.SINGLE_MATCH;

  matchBattleCardNode!: Node;
  matchBattleEnemyNode!: Node;

  override initForm(): Promise<unknown> {
    this.showScrollListData(bagCells(admittedCards()));
    const saved = cardServerData.getMatchSelectCardDataList().map(cardEntry);
    return Promise.all([
      this.setHand(this.matchBattleCardNode, saved.filter(isFood)),
      this.setHand(this.matchBattleEnemyNode, saved.filter(isMouse)),
    ]);
  }

  protected slotsFor(card: CardEntry): Node | null {
    const slots = isFood(card) ? this.matchBattleCardNode : this.matchBattleEnemyNode;
    if (!cardsIn(this.hands.get(slots)!).some((held) => isSameKind(held, card))) return slots;
    slideTips.addTips('同一种类卡牌只能上阵一张卡牌');
    return null;
  }

  protected override maySave(uniqueIds: string[]): boolean {
    const isWhole = uniqueIds.length === DECK_SIZE;
    if (!isWhole) slideTips.addTips('请选择8张美食与8张老鼠,再参与匹配');
    return isWhole;
  }

  protected onSaved(uniqueIds: string[]): void {
    cardServerData.updateMatchSelectCardUidList(uniqueIds);
  }
}
register('SelectMatchCardForm', SelectMatchCardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SELECT_MATCH_CARD_FORM]: SelectMatchCardForm;
  }
}
