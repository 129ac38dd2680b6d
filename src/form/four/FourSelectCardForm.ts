import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { MATCH_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { slideTips } from '../../dialog/slideTips';
import { type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { cardCapacity } from '../base/cardChoices';
import { DeckPicker } from '../team/DeckPicker';
import { FourMatchForm } from './FourMatchForm';
import { bagCells, DECK_SIZE, getBattleCardList, handOf, TOO_FEW, takeAlong, todaysStage } from './today';

/** The nine cards for the four-player stage. Fewer can be saved, but the queue asks for all nine. */
export class FourSelectCardForm extends DeckPicker {
  static override prefabPath = FormPath.FOUR_SELECT_CARD_FORM;
  protected matchType = MATCH_TYPE.FOUR_PASS;

  selectCardNode!: Node;
  limitStarLabel!: Label;

  override async initForm(): Promise<void> {
    const stage = todaysStage();
    if (!stage) return;
    const fetch = () => logicClient.ApiGetSelectCardUidList(this.matchType);
    // Who doesn't want to try again after a lost answer chooses a new deck.
    const saved = (await fetchFor(this, fetch, 'deck')) ?? [];
    if (!this.isValid) return;
    this.limitStarLabel.text = `需要选择9张${stage.limitStar}星级以上卡牌`;
    this.showScrollListData(bagCells(getBattleCardList(), cardCapacity(), stage.limitStar));
    await this.setHand(this.selectCardNode, handOf(saved));
  }

  protected slotsFor(): Node | null {
    return this.selectCardNode;
  }

  /** While the player waits in the queue, he needs all nine cards: the battle may begin at any time. */
  protected override maySave({ length }: string[]): boolean {
    const isShort = length < DECK_SIZE && battleServerData.awaitedMatch === this.matchType;
    if (isShort) slideTips.addTips(TOO_FEW);
    return !isShort;
  }

  protected onSaved(uniqueIds: string[]): void {
    takeAlong(uniqueIds);
    void formMgr.getBaseForm(FourMatchForm)?.updateSelectCardList(uniqueIds);
  }
}
register('FourSelectCardForm', FourSelectCardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FOUR_SELECT_CARD_FORM]: FourSelectCardForm;
  }
}
