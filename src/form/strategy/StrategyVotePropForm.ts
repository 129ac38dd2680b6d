/*
 * Asks for a number of props and sends a vote for the given candidate. The picker inherited from
 * `CountPicker` supplies the stock, the count and the confirm button. A granted vote goes back to
 * the opener through `callback`.
 */
import { MathUtil } from '../../core/mathUtil';
import { propNameOf } from '../../data/items';
import { FormPath } from '../../define/client';
import { tellSuccess } from '../../dialog/claim';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { StrategyVoteData } from '../../protocols/records';
import { CountPicker } from '../tips/item/CountPicker';

/** Casts one vote. The chosen count is not sent: the player only has to have that many sticks. */
export class StrategyVotePropForm extends CountPicker {
  static override prefabPath = FormPath.STRATEGY_VOTE_PROP_FORM;
  protected override hasSilentSteps = true;

  override initForm(title: string, candidate: StrategyVoteData, callback?: (voted: StrategyVoteData) => void): void {
    const { costPropID, costCount } = candidate.votePropData;
    this.pickOwned(title, MathUtil.hex2int(costPropID), 'one');
    // The count starts at the price of one vote, not at 1.
    this.setCount(costCount);
    this.showDesc(`选择开启${propNameOf(costPropID)}数量`);
    // The stock is compared with the chosen count when the button is tapped: with 5 in stock and a
    // count of 6, a tip appears and no request is sent.
    const vote = () =>
      this.stock < this.count ? slideTips.addTips('道具数量不足') : logicClient.ApiRequestVoteStrategy(candidate.uin);
    onRequest(this.sureBtn, vote, {
      as: 'toast',
      lost: null,
      granted({ strategyVoteData }) {
        tellSuccess('使用成功');
        // Both parts are optional: the reply may lack the candidate's new data, and the screen can
        // be opened without a callback.
        if (strategyVoteData) callback?.(strategyVoteData);
      },
      done: () => this.close(),
    });
  }
}
register('StrategyVotePropForm', StrategyVotePropForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.STRATEGY_VOTE_PROP_FORM]: StrategyVotePropForm;
  }
}
