// Spare: props are used from their tips.

import { onTap } from '../../components/base';
import { heldCount } from '../../data/items';
import { FormPath } from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { register } from '../../engine';
import { UsePicker } from './item/UsePicker';

/** Uses props of the bag. */
export class PropUseForm extends UsePicker {
  static override prefabPath = FormPath.PROP_USE_FORM;

  override loadForm(): void {
    super.loadForm();
    // The handler reads the prop and the count at the tap, so it is registered here just once,
    // before initForm chooses a prop.
    onTap(this.sureBtn, () => this.onClickSureUseProp());
  }

  override initForm(title: string, propsId: number): void {
    this.pickOwned(title, propsId, 'one');
  }

  /**
   * Compares the chosen count with what is held at the moment of the tap. With 3 held and 5 chosen
   * a toast appears and no request is sent; with 5 held and 5 chosen it goes on to use().
   */
  onClickSureUseProp(): unknown {
    return heldCount(this.propsId) < this.count ? slideTips.addTips('道具数量不足') : this.use();
  }
}
register('PropUseForm', PropUseForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.PROP_USE_FORM]: PropUseForm;
  }
}
