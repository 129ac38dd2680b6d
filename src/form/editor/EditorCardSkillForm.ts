import { onTap } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardInfo, CardSkillAttr } from '../../config/records/card';
import { MathUtil } from '../../core/mathUtil';
import { ARR_SKILL_TYPE_DATA } from '../../define';
import { EDITOR_SELECT_ITEM_TYPE, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { register } from '../../engine';
import { labelIn } from './cards/cardFields';
import { LevelsForm, lengthened, modelIDOf } from './cards/LevelsForm';
import { pickType } from './cards/pickType';
import { changeRecord, loadTable } from './cards/tables';
import { changesOf, FieldTable, fieldsOf, settle, takeOver, track } from './kit';

const LEVELS = 8;

const { text, pick, label } = fieldsOf<CardSkillAttr>();

export const SKILL_FIELDS = [
  label('modelID', '模型 ID:', ({ modelID }) => modelID),
  pick('skillType', '技能类型', labelIn(ARR_SKILL_TYPE_DATA, 'skillType')),
  text('skillDesc', '技能描述:', { hint: '输入技能描述', span: 2 }),
];

/** Edits the skill of a card: which of the card's values it replaces, and by what at each level. */
export class EditorCardSkillForm extends LevelsForm {
  static override prefabPath = FormPath.EDITOR_CARD_SKILL_FORM;

  private fields!: FieldTable<CardSkillAttr>;
  private skillAttr!: CardSkillAttr;
  /**
   * The card editor's draft. It gets the saved skill type too, or the card editor's next save would undo the change.
   */
  private cardInfo!: CardInfo;
  private onTypeSaved: (() => unknown) | null = null;

  protected get draft(): CardSkillAttr | undefined {
    return this.skillAttr;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.fields = new FieldTable(this.fieldsNode, SKILL_FIELDS);
    this.fields.onPick('skillType', () =>
      pickType(EDITOR_SELECT_ITEM_TYPE.CARD_SKILL_TYPE, this.skillAttr, 'skillType', () => this.fields.refresh()),
    );
    const saveSkill = () => track(this.skillAttr, () => this.saveSkill());
    onTap(this.saveBtn, async () => baseTips.openView((await saveSkill()) ? '保存成功' : '保存失败'));
    await this.setUpValues('skill');
  }

  override async initForm(cardInfo: CardInfo, onTypeSaved: (() => unknown) | null = null): Promise<void> {
    Object.assign(this, { cardInfo, onTypeSaved });
    const table = await loadTable<CardSkillAttr>('cardSkillAttrs');
    if (!this.isValid) return;
    // Without the table, nobody knows whether the card has a record. A blank one could later be saved over it.
    if (!table) {
      this.close();
      void baseTips.openView('技能配置加载失败');
      return;
    }
    analysesCardConfig.setCardSkillAttrs(table);
    const modelID = modelIDOf(cardInfo);
    const blank = { modelID, skillType: cardInfo.skillType, skillDesc: '', arrSkillAttrValues: lengthened([], LEVELS) };
    this.skillAttr = structuredClone(table[modelID] ?? blank);
    settle(this.skillAttr);
    this.fields.show(this.skillAttr);
    this.valueList.updateListData(this.skillAttr.arrSkillAttrValues);
  }

  private async saveSkill(): Promise<boolean> {
    const { modelID } = this.skillAttr;
    const mine = { ...structuredClone(this.skillAttr), cardID: MathUtil.hex2int(modelID) };
    const changes = structuredClone(changesOf(this.skillAttr));
    const sent = await changeRecord<CardSkillAttr>('cardSkillAttrs', modelID, (stored) =>
      stored ? { ...stored, ...changes, cardID: mine.cardID } : mine,
    );
    if (!sent) return false;
    analysesCardConfig.updateCardSkillAttr(sent);
    // The type may be the one that a colleague has chosen meanwhile.
    return this.saveType(sent);
  }

  /** Saves the skill type in the card's record too: the type is stored there and in the table of skills. */
  private async saveType({ modelID, skillType }: CardSkillAttr): Promise<boolean> {
    const cached = analysesCardConfig.getCardInfoByID(modelID);
    if (cached && cached.skillType !== skillType) {
      if (!(await changeRecord<CardInfo>('cardInfos', modelID, (card) => ({ ...(card ?? cached), skillType }))))
        return false;
      analysesCardConfig.updateCardInfo({ ...cached, skillType });
    }
    takeOver(this.cardInfo, { skillType });
    this.onTypeSaved?.();
    return true;
  }
}
register('EditorCardSkillForm', EditorCardSkillForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_CARD_SKILL_FORM]: EditorCardSkillForm;
  }
}
