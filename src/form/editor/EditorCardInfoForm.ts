/*
 * Lets the user edit a draft of a card's record. The form wires its fields and buttons once, then
 * initForm fills the draft from a copy of the stored record or, for a model without one, from the
 * model's data. The pickers and the skill window write into this same draft and then have the
 * table redrawn. Saving passes the draft to the shared save helper.
 */
import { onTap, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardInfo, ModelInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { FormPath, EDITOR_SELECT_ITEM_TYPE as KIND, NullCardInfo } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { CARD_FIELDS } from './cards/cardFields';
import { pickType, pickTypes } from './cards/pickType';
import { DraftForm, FieldTable, save, settle } from './kit';

/** Edits the values of a card or a mouse in battle. Its stars and its skill have editors of their own. */
export class EditorCardInfoForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_CARD_INFO_FORM;

  fieldsNode!: Node;
  saveBtn!: Button;
  starBtn!: Button;
  skillBtn!: Button;

  private fields!: FieldTable<CardInfo>;
  private cardInfo!: CardInfo;

  /**
   * Undefined until initForm has set the card, which the field's own type does not show.
   */
  protected get draft(): CardInfo | undefined {
    return this.cardInfo;
  }

  override loadForm(): void {
    super.loadForm();
    this.fields = new FieldTable(this.fieldsNode, CARD_FIELDS, () => this.showButtons());
    this.wirePicks();
    onTap(this.saveBtn, () => this.saveCard(), { sound: null });
    onTap(this.starBtn, () => formMgr.openFormPath(FormPath.EDITOR_CARD_STAR_FORM, this.cardInfo));
    // The skill editor gets this draft itself, not a copy. It writes the saved skill type into it
    // and then calls back, so that the table shows the new type.
    onTap(this.skillBtn, () =>
      formMgr.openFormPath(FormPath.EDITOR_CARD_SKILL_FORM, this.cardInfo, () => this.redraw()),
    );
  }

  override async initForm(modelInfo: ModelInfo): Promise<void> {
    const stored = analysesCardConfig.getCardInfoByID(modelInfo.modelID);
    // The copy keeps unsaved edits out of the record that the rest of the program reads.
    this.cardInfo = stored ? structuredClone(stored) : await newCardInfo(modelInfo);
    // A new record waits for the server, and the window may have closed by then.
    if (!this.isValid) return;
    settle(this.cardInfo);
    this.fields.show(this.cardInfo);
    this.showButtons();
  }

  private wirePicks(): void {
    const { fields } = this;
    const redraw = () => this.redraw();
    // The pickers are wired before any card is set, so each callback reads this.cardInfo at the
    // time of the tap.
    fields.onPick('battleCardTypeRow', () => pickType(KIND.CARD_BATTLE_TYPE, this.cardInfo, 'battleCardType', redraw));
    fields.onPick('upgradeType', () => pickType(KIND.CARD_UPGRADE_TYPE, this.cardInfo, 'upgradeType', redraw));
    fields.onPick('skillType', () => pickType(KIND.CARD_SKILL_TYPE, this.cardInfo, 'skillType', redraw));
    fields.onPick('baseType', () => pickType(KIND.CARD_BASE_TYPE, this.cardInfo, 'baseType', redraw));
    fields.onPick('originType', () => pickType(KIND.CARD_originType, this.cardInfo, 'originType', redraw));
    fields.onPick('conditionType', () => pickTypes(KIND.CARD_CONDITION_TYPE, this.cardInfo, 'conditionType', redraw));
    fields.onPick('miniMapID', () => {});
  }

  /** Called by windows that were opened from here, perhaps after this window has closed. */
  private redraw(): void {
    if (this.isValid) this.fields.refresh();
  }

  /**
   * Shows the buttons for stars and skill only for base cards: all higher forms of a card use the base card's values.
   */
  private showButtons(): void {
    setShown(this.cardInfo.cardId === this.cardInfo.baseCardId, this.starBtn, this.skillBtn);
  }

  private saveCard(): Promise<boolean> {
    const { cardInfo } = this;
    // The model list has the last word on the model type. The draft's own type stays when the list
    // does not know the model.
    cardInfo.modelType =
      analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(cardInfo.cardId))?.modelType ?? cardInfo.modelType;
    return save(cardInfo, (sent) => http.ApiSaveCardInfo(sent), {
      stored: () => analysesCardConfig.getCardInfoByID(cardInfo.modelID),
    });
  }
}
register('EditorCardInfoForm', EditorCardInfoForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_CARD_INFO_FORM]: EditorCardInfoForm;
  }
}

/**
 * Builds the record of a model that has none yet. It is its own base card, so the buttons for
 * stars and skill are shown. Attack and health start at the model's values, or at 0 when the
 * server has none.
 */
async function newCardInfo({ modelID, modelType }: ModelInfo): Promise<CardInfo> {
  const data = await http.ApiGetModelData(modelID, modelType);
  const cardId = MathUtil.hex2int(modelID);
  return {
    ...NullCardInfo,
    modelID,
    cardId,
    baseCardId: cardId,
    defaultAttack1: data?.attackParaValue ?? 0,
    defaultHp1: data?.hpParaValue ?? 0,
  };
}
