import { formMgr } from '../../core/formMgr';
import { MATCH_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { cardCapacity } from '../base/cardChoices';
import { DeckPicker } from '../team/DeckPicker';
import { FourMatchForm } from './FourMatchForm';
import { bagCells, getBattleCardList, handOf, todaysStage } from './today';

/** The nine cards for the four-player stage. Fewer can be saved, but the queue asks for all nine. A player in the queue fights with those that it has accepted. */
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

  protected onSaved(uniqueIds: string[]): void {
    void formMgr.getBaseForm(FourMatchForm)?.updateSelectCardList(uniqueIds);
  }
}
register('FourSelectCardForm', FourSelectCardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FOUR_SELECT_CARD_FORM]: FourSelectCardForm;
  }
}
