// Spare: screens have buttons of their own to claim awards.

import { onTap, playTap } from '../../components/base';
import type { ItemRecord } from '../../data/items';
import { FormPath } from '../../define/client';
import { type Button, register } from '../../engine';
import { PrizeForm } from './moment/PrizeForm';
import { PrizeGrid } from './moment/PrizeGrid';

/**
 * Lists awards, with a button to claim them, which is disabled if `claimable` is 0. The caller claims them in `onClaim`,
 * and closes the pop-up afterwards.
 */
export class RewardTipForm extends PrizeForm {
  static override prefabPath = FormPath.REWARD_TIP_FORM;

  rewardBtn!: Button;

  override loadForm(): Promise<void> {
    return this.setUp(PrizeGrid);
  }

  override initForm(
    items: readonly ItemRecord[],
    title: string,
    claimable: number,
    onClaim?: () => unknown,
  ): Promise<void> {
    this.rewardBtn.interactable = claimable !== 0;
    onTap(this.rewardBtn, () => onClaim?.());
    return this.showItems(items, title, playTap);
  }
}
register('RewardTipForm', RewardTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.REWARD_TIP_FORM]: RewardTipForm;
  }
}
