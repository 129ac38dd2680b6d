/*
 * Lets the player pick a material and spend it on one card. initForm stores the card and starts
 * updateBaseCard, which reads the card and the owned materials afresh and ends by marking the
 * choice. A tap on a material changes only the choice, and the button sends the card and the
 * chosen prop to the server. The choice is kept apart from the cells, so filling them again does
 * not lose it.
 */
import { fillSlots, follow, isDoubleTap, onTap, playTap, TemplateForm } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { type ItemRecord, modelNameOf, propNameOf } from '../../data/items';
import { propServerData } from '../../data/propServerData';
import { AUDIO_FILE_PATH, CARD_FRESH_PROP_LIST, DATA_TYPE } from '../../define';
import { FormPath, SELECT_STATUS } from '../../define/client';
import { tellSuccess } from '../../dialog/claim';
import { refusalText, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardData } from '../../protocols/records';
import { AttrGrid } from '../base/AttrGrid';
import { CardGrid } from '../base/CardGrid';
import { fillItems, type PropGrid } from '../base/PropGrid';
import { talentExpiry } from './tipTexts';

/** Spends a prop to make a card's talents last longer. The pop-up stays open afterwards and keeps the chosen prop. */
export class FreshCardAttrForm extends TemplateForm {
  static override prefabPath = FormPath.FRESH_CARD_ATTR_FORM;
  override isAboutOne = true;

  baseCardNode!: Node;
  baseCardNameLabel!: Label;
  expiredTimeLabel!: Label;
  baseAttrGridNode!: Node;
  propNode!: Node;
  freshLabel!: Label;
  freshCardAttrBtn!: Button;

  /**
   * This is null until initForm has run; updateBaseCard and the request rely on it being set.
   */
  baseCardData: CardData | null = null;
  /** The chosen material. */
  propData: ItemRecord | null = null;
  /**
   * This stays empty until the materials have been filled for the first time, and showChoice then
   * has no cells to mark.
   */
  private materialGrids: PropGrid[] = [];

  override loadForm(): void {
    super.loadForm();
    // The usual sound is switched off because the handler plays it itself, and only once a
    // material is chosen and the tap is no double tap.
    onTap(this.freshCardAttrBtn, () => this.onClickCardAttrFresh(), { sound: null });
  }

  override initForm(title: string, card: CardData): Promise<void> {
    this.formTitleLabel!.text = title;
    this.baseCardData = card;
    // The card's cell is drawn here only. updateBaseCard renews the name, the expiry, the talents
    // and the materials.
    CardGrid.create(this.baseCardNode).updateItem({ ...card, dataType: DATA_TYPE.CARD });
    return follow(this, this.updateBaseCard);
  }

  async updateBaseCard(): Promise<void> {
    // The stored record may be out of date, so the current one is looked up by its unique id. If
    // there is none, the last known record stays in use.
    const card = cardServerData.getCardDataByUID(this.baseCardData!.uniqueId) ?? this.baseCardData!;
    this.baseCardData = card;
    this.baseCardNameLabel.text = modelNameOf(card.cardId);
    this.expiredTimeLabel.text = talentExpiry(card.randAttrTime);
    const talents = analysesCardConfig.getCardAttrValueList(card);
    await Promise.all([fillSlots(this.baseAttrGridNode, AttrGrid, talents), this.showMaterials()]);
  }

  private async showMaterials(): Promise<void> {
    // The list holds hexadecimal text, while the player's props are looked up by number.
    const owned = CARD_FRESH_PROP_LIST.map((propID) => propServerData.getPropDataById(MathUtil.hex2int(propID)));
    this.materialGrids = await fillItems(this.propNode, owned, {
      // The record is read from the cell at the time of the tap, so that the handler sees the
      // current count and not the one from when the cell was made.
      onMake: (cell) => cell.addGridEvent(() => this.onMaterialGridSelect(cell, cell.itemData!)),
    });
    // A material is greyed out both when there is no record of it and when its count is 0.
    for (const cell of this.materialGrids) cell.setGridGrayscale(!cell.itemData?.propsCount);
    this.showChoice();
  }

  onMaterialGridSelect(_cell: PropGrid, material: ItemRecord): void {
    // Tapping a material with a count of 0 leaves the earlier choice in place; the marks are drawn
    // again either way.
    if (material.propsCount) this.propData = material;
    this.showChoice();
  }

  private showChoice(): void {
    // Cells are compared with the choice by prop id, not by record, so the mark survives when the
    // records are replaced by new ones.
    const propsId = this.propData?.propsId;
    this.freshLabel.text = propsId ? propNameOf(propsId) : '保险材料选择';
    for (const cell of this.materialGrids) {
      const isChosen = cell.itemData?.propsId === propsId;
      cell.updateItemStatus(cell.itemData, isChosen ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    }
  }

  onClickCardAttrFresh(): unknown {
    const propsId = this.propData?.propsId;
    // Without a material only a hint appears, and nothing is sent. This comes before the check for
    // a double tap, so the hint does not depend on that check.
    if (!propsId) return slideTips.addTips(analysesConfig.getLabelById('card_fresh_attr_tip'));
    if (isDoubleTap(this.node)) return;
    playTap();
    const { uniqueId } = this.baseCardData!;
    // A refusal plays the failure sound and hands back the text for its code; a success shows a
    // message. Neither clears the chosen prop.
    return request(this.freshCardAttrBtn, () => logicClient.ApiCardAttrFresh(uniqueId, propsId), {
      refusal({ code }) {
        AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_FAIL);
        return refusalText(code);
      },
      granted: () => tellSuccess(analysesConfig.getLabelById('card_fresh_attr_success')),
    });
  }
}
register('FreshCardAttrForm', FreshCardAttrForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FRESH_CARD_ATTR_FORM]: FreshCardAttrForm;
  }
}
