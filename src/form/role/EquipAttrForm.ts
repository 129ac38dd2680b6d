import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { EquipAttrListItem } from './EquipAttrListItem';
import { type ListedAttr, listedAttrs } from './equipment';

/** Every attribute of equipment, and which worn pieces carry it. */
export class EquipAttrForm extends BaseForm {
  static override prefabPath = FormPath.EQUIP_ATTR_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;
  formTitleLabel: Label | null = null;
  attrScrollViewNode: Node | null = null;
  private list!: ScrollList<ListedAttr>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.list = await setUpList(this.attrScrollViewNode, EquipAttrListItem, { itemSpaceY: 5 });
  }

  override initForm(title: string): Promise<void> {
    this.formTitleLabel!.text = title;
    return follow(this, () => this.list.replaceListData(listedAttrs()));
  }
}
register('EquipAttrForm', EquipAttrForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EQUIP_ATTR_FORM]: EquipAttrForm;
  }
}
