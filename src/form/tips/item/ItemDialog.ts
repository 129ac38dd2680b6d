import { TemplateForm } from '../../../components/base';
import { propInfoById } from '../../../data/items';
import { DATA_TYPE } from '../../../define';
import type { Reply, RequestRules } from '../../../dialog/request';
import type { Button, Label, Node } from '../../../engine';
import { propDesc } from '../../bag/tipTexts';
import { type PropGrid, showItem } from '../../base/PropGrid';

/** A small pop-up about one item: it says what is going to happen, and sends one request when the player agrees. */
export class ItemDialog extends TemplateForm {
  itemNameLabel: Label | null = null;
  itemNoteLabel: Label | null = null;
  descLabel!: Label;
  propNode: Node | null = null;
  sureBtn!: Button;

  /** Rules for a request that costs the player something. The pop-up closes after its success. */
  protected spending<R extends Reply>(rules: RequestRules<R>): RequestRules<R> {
    return { as: 'toast', done: () => this.close(), ...rules };
  }

  protected showProp(propsId: number, propsCount = 1): PropGrid {
    const info = propInfoById(propsId);
    this.showName(info?.propName, info && propDesc(info));
    return showItem(this.propNode!, { dataType: DATA_TYPE.PROP, propsId, propsCount });
  }

  protected showName(name = '', note = ''): void {
    this.itemNameLabel!.text = name;
    this.itemNoteLabel!.text = note;
    this.itemNoteLabel!.node.active = note !== '';
  }

  protected showDesc(text: string): void {
    this.descLabel.text = text;
    this.descLabel.node.active = text !== '';
  }
}
