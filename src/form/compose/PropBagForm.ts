/*
 * Shows the props of one subtype in a grid and hands the tapped one to a callback. `loadForm`
 * builds the list, and `initForm` then supplies the heading, the subtype and the callback. The
 * form neither judges the prop nor closes itself after a pick.
 */
import { BaseForm, follow, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ItemRecord } from '../../data/items';
import type { PROP_SUBTYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { NamedItem } from '../base/NamedItem';
import { heldProp } from './cells';

const COLUMNS = 5;

/** Lets the player pick a prop of one kind. `onPick` decides whether it can be used, and then closes this pop-up. */
export class PropBagForm extends BaseForm {
  static override prefabPath = FormPath.PROP_BAG_FORM;
  override isAboutOne = true;

  closeBtn!: Button;
  titleLabel!: Label;
  propsScrollViewNode!: Node;
  propsScrollList!: ScrollList<ItemRecord>;
  private onPick: ((prop: ItemRecord) => unknown) | null = null;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.propsScrollList = await setUpList(this.propsScrollViewNode, NamedItem, {
      colCount: COLUMNS,
      itemSpaceX: 10,
      itemSpaceY: 8,
      callBack: (_cell, prop) => {
        // The field is read at the moment of the tap, so the list built in `loadForm` serves
        // whichever callback `initForm` stored last.
        this.onPick?.(prop);
        playTap();
      },
    });
  }

  override initForm(subType: PROP_SUBTYPE, title: string, onPick: (prop: ItemRecord) => unknown): void {
    this.titleLabel.text = title;
    this.onPick = onPick;
    void follow(this, () => this.draw(subType));
  }

  private draw(subType: PROP_SUBTYPE): void {
    // Starts from the config and not from the player's bag, so props that the player has run out
    // of are listed too. They are told apart by the grey mark below.
    const props = analysesPropConfig.getPropInfoBySubType(subType).map(({ propID }) => heldProp(propID)!);
    this.propsScrollList.replaceListData(props);
    this.propsScrollList.mark({ isGrey: ({ propsCount }) => propsCount === 0 });
  }
}
register('PropBagForm', PropBagForm);

/**
 * Lets the type checker connect the path with this form, including the arguments of `initForm`.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.PROP_BAG_FORM]: PropBagForm;
  }
}
