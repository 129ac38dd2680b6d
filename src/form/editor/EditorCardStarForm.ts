import { onTap } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardInfo, CardStar } from '../../config/records/card';
import { ARR_STAR_TYPE_DATA, MODEL_TYPE } from '../../define';
import { EDITOR_SELECT_ITEM_TYPE, FormPath } from '../../define/constant';
import { type Button, type EditBox, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { labelIn } from './cards/cardFields';
import { LevelsForm, lengthened, modelIDOf } from './cards/LevelsForm';
import { pickType } from './cards/pickType';
import { FieldTable, fieldsOf, readNumber, save, settle } from './kit';

/** Of a new record, and so many the series covers. */
const LEVELS = 20;
const LEAST_LEVELS: Record<number, number | undefined> = { [MODEL_TYPE.ENEMY]: 21, [MODEL_TYPE.CARD]: 19 };
const FIRST_STEP = '1000';

const { text, pick, label } = fieldsOf<CardStar>();

export const STAR_FIELDS = [
  label('modelID', '模型 ID:', ({ modelID }) => modelID),
  pick('starType', '强化类型', labelIn(ARR_STAR_TYPE_DATA, 'starType')),
  text('starDesc', '星级描述:', { hint: '输入星级描述', span: 2 }),
];

/** Which value of a card its stars replace, and by what. */
export class EditorCardStarForm extends LevelsForm {
  static override prefabPath = FormPath.EDITOR_CARD_STAR_FORM;

  stepEditBox!: EditBox;
  stepBtn!: Button;

  private fields!: FieldTable<CardStar>;
  private cardStar!: CardStar;

  protected get draft(): CardStar | undefined {
    return this.cardStar;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.fields = new FieldTable(this.fieldsNode, STAR_FIELDS);
    this.fields.onPick('starType', () =>
      pickType(EDITOR_SELECT_ITEM_TYPE.CARD_STAR_TYPE, this.cardStar, 'starType', () => this.fields.refresh()),
    );
    onTap(this.stepBtn, () => this.fillSeries());
    onTap(this.saveBtn, () =>
      save(this.cardStar, (sent) => http.ApiSaveCardStar(sent), {
        keep: (sent) => analysesCardConfig.updateCardStar(sent),
      }),
    );
    await this.setUpValues('star');
  }

  override initForm(cardInfo: CardInfo): void {
    const modelID = modelIDOf(cardInfo);
    // Not by way of the cached card, which may be missing or still name another base card.
    const stored = analysesCardConfig.distCardStars[modelID];
    const star = stored ?? { modelID, starType: 0, starDesc: '', arrStarValues: lengthened([], LEVELS) };
    const modelType = analysesCardConfig.getModelInfoByID(star.modelID)?.modelType ?? 0;
    this.cardStar = { ...star, arrStarValues: lengthened(star.arrStarValues, LEAST_LEVELS[modelType] ?? 0) };
    settle(this.cardStar);
    this.stepEditBox.text = FIRST_STEP;
    this.fields.show(this.cardStar);
    this.valueList.updateListData(this.cardStar.arrStarValues);
  }

  /** From the value of star 0 on, each is one step more. */
  private fillSeries(): void {
    const typed = this.stepEditBox.text;
    const step = typed.trim() ? readNumber(typed) : null;
    if (step === null) return;
    const values = this.cardStar.arrStarValues;
    const [base = 0] = values;
    // Or steps of 0.1 would give 0.30000000000000004.
    const series = values.slice(0, LEVELS).map((_, level) => Number((base + level * step).toPrecision(15)));
    if (!series.every(Number.isFinite)) return;
    Object.assign(values, series);
    this.valueList.option.itemDesc = '星级';
    this.valueList.updateListData(values);
  }
}
register('EditorCardStarForm', EditorCardStarForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_CARD_STAR_FORM]: EditorCardStarForm;
  }
}
