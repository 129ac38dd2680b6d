import { onTap } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardInfo, CardStar } from '../../config/records/card';
import { ARR_STAR_TYPE_DATA, CARD_MAX_LEVEL, CARD_MAX_STAR, MODEL_TYPE } from '../../define';
import { EDITOR_SELECT_ITEM_TYPE, FormPath } from '../../define/client';
import { type Button, type EditBox, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { labelIn } from './cards/cardFields';
import { LevelsForm, lengthened, modelIDOf, rounded } from './cards/LevelsForm';
import { pickType } from './cards/pickType';
import { changesOf, FieldTable, fieldsOf, readNumber, save, settle } from './kit';

const NEW_RECORD = { starType: 0, starDesc: '', arrStarValues: lengthened([], 20) };
/** The least number of values, by model type: one for each star that a model can have on a map, and one for star 0. */
const LEAST_VALUES: Record<number, number | undefined> = {
  [MODEL_TYPE.ENEMY]: CARD_MAX_STAR + 1,
  [MODEL_TYPE.CARD]: CARD_MAX_LEVEL + 1,
};
const FIRST_STEP = '1000';

const { text, pick, label } = fieldsOf<CardStar>();

export const STAR_FIELDS = [
  label('modelID', '模型 ID:', ({ modelID }) => modelID),
  pick('starType', '强化类型', labelIn(ARR_STAR_TYPE_DATA, 'starType')),
  text('starDesc', '星级描述:', { hint: '输入星级描述', span: 2 }),
];

/** Edits the stars of a card: which of the card's values they replace, and by what for each star. */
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
    onTap(this.saveBtn, () => this.saveStars());
    await this.setUpValues('star');
  }

  override initForm(cardInfo: CardInfo): void {
    const modelID = modelIDOf(cardInfo);
    // Not `getCardStarByID`: that looks at the cached card, which may be missing or still have another base card.
    const star = analysesCardConfig.distCardStars[modelID] ?? { modelID, ...NEW_RECORD };
    const modelType = analysesCardConfig.getModelInfoByID(star.modelID)?.modelType ?? 0;
    this.cardStar = { ...star, arrStarValues: lengthened(star.arrStarValues, LEAST_VALUES[modelType] ?? 0) };
    settle(this.cardStar);
    this.stepEditBox.text = FIRST_STEP;
    this.fields.show(this.cardStar);
    this.valueList.updateListData(this.cardStar.arrStarValues);
  }

  /** Sends all values, since this screen may have continued a series that was too short. */
  private saveStars(): Promise<boolean> {
    const { cardStar } = this;
    return save(cardStar, (sent) => http.ApiSaveCardStar(sent), {
      stored: () => analysesCardConfig.distCardStars[cardStar.modelID],
      changes: { ...changesOf(cardStar), arrStarValues: cardStar.arrStarValues },
    });
  }

  /** Fills in all values: star 0 keeps its value, and each further star adds the typed step. */
  private fillSeries(): void {
    const typed = this.stepEditBox.text;
    const step = typed.trim() ? readNumber(typed) : null;
    if (step === null) return;
    const values = this.cardStar.arrStarValues;
    const [base = 0] = values;
    const series = values.map((_, level) => rounded(base + level * step));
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
