import { onTap } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { AUDIO_FILE_PATH } from '../../define';
import { FormPath } from '../../define/constant';
import { type Button, register } from '../../engine';
import type { ItemRecord } from '../base/items';
import { PropGrid } from '../base/PropGrid';
import { ItemListForm } from './ItemListForm';

/** Lists what can be claimed. The claim is the opener's, and so is closing the pop-up after it. */
export class RewardTipForm extends ItemListForm {
  static override prefabPath = FormPath.REWARD_TIP_FORM;

  rewardBtn: Button | null = null;

  override loadForm(): Promise<void> {
    return this.setUp(PropGrid, 6);
  }

  override initForm(items: readonly ItemRecord[], title: string, claimable: number, onClaim?: () => unknown): void {
    this.showItems(items, title, () => AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON));
    this.rewardBtn!.interactable = claimable !== 0;
    onTap(this.rewardBtn, () => onClaim?.());
  }
}
register('RewardTipForm', RewardTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.REWARD_TIP_FORM]: RewardTipForm;
  }
}
