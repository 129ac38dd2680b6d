/*
 * Fills a stage with copies of one model for a drawing test. `initForm` stores the model, rolls a
 * star level and loads the model's data and skeleton, which the taps wired in `loadForm` then use.
 * Standing views go into `modelContainerNode` and loose stars into `starContainerNode`, while
 * cards are kept by `cardRow`. Taps add to what is already there, so the load grows until the
 * clear button empties all three.
 */
import { onTap, TemplateForm } from '../../components/base';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import type { ModelInfo } from '../../config/records/card';
import { loader } from '../../core/loader';
import { MathUtil } from '../../core/mathUtil';
import { cardRecordOfModel } from '../../data/items';
import { FORM_TYPE, FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import type { ModelData } from '../../protocols/records';
import type { SkeletonData } from '../../scene/battle/view/bodies';
import { loadArtOf } from './models/art';
import { standingView } from './models/ModelPreview';
import { CardRow } from './tools/CardRow';
import { clearStage, loopingNode, scatter } from './tools/stage';

const STARS = 18;
const ENTITIES_A_TAP = 100;
const CARD_STAR = 10;

/** A test screen that shows a hundred copies of a model, and a row of its cards, to see how fast they are drawn. */
export class EditorTestModelForm extends TemplateForm {
  static override prefabPath = FormPath.EDITOR_TEST_MODEL_FORM;
  override formType = FORM_TYPE.UI_TOP_TIPS;

  modelContainerNode!: Node;
  starContainerNode!: Node;
  battleCardMenuNode!: Node;
  addBtn!: Button;
  clearBtn!: Button;
  addCardGridBtn!: Button;

  modelInfo!: ModelInfo;
  modelStar = 0;
  cardRow!: CardRow;
  /**
   * Null until `initForm` has loaded it, and also when the model has no data; `addEntities` does
   * nothing then.
   */
  private modelData: ModelData | null = null;
  private skeleton: SkeletonData | null = null;

  override loadForm(): void {
    super.loadForm();
    this.cardRow = new CardRow(this.battleCardMenuNode);
    onTap(this.addBtn, () => this.addEntities());
    onTap(this.addCardGridBtn, () => this.addCard());
    onTap(this.clearBtn, () => {
      clearStage(this.modelContainerNode);
      clearStage(this.starContainerNode);
      // `addCard` extends the row's own list, so that list has to be emptied too, or the old cards
      // would return with the next one.
      this.cardRow.show([]);
    });
  }

  override async initForm(modelInfo: ModelInfo): Promise<void> {
    this.modelInfo = modelInfo;
    // Gives a whole number from 0 to 17: a random 0.5 gives 9, and 18 is never reached. All copies
    // share this level.
    this.modelStar = Math.floor(STARS * Math.random());
    this.modelData = (await analysesBattleConfig.loadModelData(modelInfo.modelType, modelInfo.modelID)) ?? null;
    this.skeleton = (this.modelData && (await loadArtOf(this.modelData)))?.skeleton ?? null;
    // Loads the star badges.
    await analysesBattleConfig.loadEntityRes([]);
  }

  /** Spare: adds only the model's skeleton, with a star, to compare it with complete views. */
  addSkeletonView(x: number, y: number, action: string): Promise<void> {
    const node = loopingNode('SkeletonNode', this.skeleton, action);
    node.setPosition(x, y);
    this.modelContainerNode.addChild(node);
    return this.addStar(x, y, this.modelStar);
  }

  async addStar(x: number, y: number, level: number): Promise<void> {
    // Level 0 means no star, so nothing is loaded and the method ends at the next line.
    const skeleton = level ? await loader.loadSpineSkeletonData('spine/star', MathUtil.getStarLevelID(level)) : null;
    // The form may have been closed while the skeleton was loading, so this check has to come
    // after the await.
    if (!skeleton || !this.isValid) return;
    const node = loopingNode('StarNode', skeleton);
    node.setPosition(x, y);
    this.starContainerNode.addChild(node);
  }

  private addEntities(): void {
    const { modelData, skeleton, modelStar } = this;
    if (modelData)
      scatter(this.modelContainerNode, ENTITIES_A_TAP, () => standingView(modelData, skeleton, modelStar).node);
  }

  private addCard(): void {
    const { cardRow, modelInfo } = this;
    // Builds a new array from the present cards and one more, so three taps after clearing show
    // three equal cards.
    cardRow.show([...cardRow.arrBattleCardDataList, cardRecordOfModel(modelInfo.modelID, CARD_STAR)]);
  }
}
register('EditorTestModelForm', EditorTestModelForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_TEST_MODEL_FORM]: EditorTestModelForm;
  }
}
