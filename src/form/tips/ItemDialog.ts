import { BaseForm } from '../../components/base';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { PropInfo } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { DATA_TYPE } from '../../define';
import { FORM_TYPE } from '../../define/constant';
import type { Button, Label, Node } from '../../engine';
import { type PropGrid, showItem } from '../base/PropGrid';
import { errorLabel, type Reply, type RequestRules } from './request';

export const propInfoOf = (propsId: number): PropInfo | undefined =>
  analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId));

export const propNameOf = (propID: string): string => analysesPropConfig.getPropInfoByID(propID)?.propName ?? '';

/** A small pop-up about one item: it says what is going to happen, and sends one request when the player agrees. */
export class ItemDialog extends BaseForm {
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  formTitleLabel: Label | null = null;
  itemNameLabel: Label | null = null;
  itemNoteLabel: Label | null = null;
  descLabel: Label | null = null;
  propNode: Node | null = null;
  sureBtn: Button | null = null;
  closeBtn: Button | null = null;

  override loadForm(): unknown {
    return this.closeWith(this.closeBtn);
  }

  /** The rules of a request that costs the player something, and with whose success the pop-up has done its work. */
  protected spending<R extends Reply>(rules: RequestRules<R>): RequestRules<R> {
    return { as: 'toast', lost: errorLabel, spends: true, done: () => this.close(), ...rules };
  }

  protected showProp(propsId: number, propsCount = 1): PropGrid {
    const info = propInfoOf(propsId);
    this.showName(info?.propName, info?.propDesc);
    return showItem(this.propNode!, { dataType: DATA_TYPE.PROP, propsId, propsCount });
  }

  protected showName(name = '', note = ''): void {
    this.itemNameLabel!.text = name;
    this.itemNoteLabel!.text = note;
  }

  protected showDesc(text: string): void {
    this.descLabel!.text = text;
    this.descLabel!.node.active = text !== '';
  }
}
