import { BinderForm } from '../../components/base';
import type { CookeryAttr } from '../../config/records/cookery';
import { CARD_BATTLE_ATTR_TYPE } from '../../define';
import { type Label, register } from '../../engine';

const UNITS: Record<number, string> = {
  [CARD_BATTLE_ATTR_TYPE.HP1]: '%',
  [CARD_BATTLE_ATTR_TYPE.ATTACK1]: '%',
  [CARD_BATTLE_ATTR_TYPE.COOLING_TIME]: '秒',
  [CARD_BATTLE_ATTR_TYPE.TIME1]: '%',
};

/** What a dish does at its level, and what it will do at the next one. */
export class CookeryAttrItem extends BinderForm {
  cookeryAttrNameLabel!: Label;
  cookeryAttrLabel!: Label;
  nextCookeryAttrLabel!: Label;

  updateItem(attr: CookeryAttr | undefined, level: number): void {
    this.node.active = attr !== undefined;
    if (!attr) return;
    const { desc, attrType, arrAttrValues } = attr;
    const [now, next = now] = arrAttrValues.slice(level).map(({ real }) => `${real}${UNITS[attrType] ?? '未知'}`);
    this.cookeryAttrNameLabel.text = desc;
    this.cookeryAttrLabel.text = now ?? '';
    this.nextCookeryAttrLabel.text = next ?? '';
  }
}
register('CookeryAttrItem', CookeryAttrItem);
