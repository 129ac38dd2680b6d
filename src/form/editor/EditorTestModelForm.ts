import { hide, onTap, TemplateForm } from '../../components/base';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import type { ModelInfo } from '../../config/records/card';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import type { CardData, ModelData } from '../../protocols/records';
import type { SkeletonData } from '../../scene/battle/view/bodies';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../base/CardGrid';
import { cardRecordOfModel, emptySlot } from '../base/items';
import { loadArtOf } from './models/art';
import { standingView } from './models/ModelPreview';
import { clearStage, scatter } from './tools/scatter';

const STARS = 18;
const ENTITIES_A_TAP = 100;
const CARD_STAR = 10;
const SHOWN_SLOTS = 10;

/** A model by the hundred, and a hand of its cards: to see how they look, and what they cost, in numbers. */
export class EditorTestModelForm extends TemplateForm {
  static override prefabPath = FormPath.EDITOR_TEST_MODEL_FORM;
  override formType = FORM_TYPE.UI_TOP_TIPS;

  modelContainerNode: Node | null = null;
  battleCardMenuNode: Node | null = null;
  addBtn: Button | null = null;
  clearBtn: Button | null = null;
  addCardGridBtn: Button | null = null;

  modelInfo!: ModelInfo;
  modelStar = 0;
  arrBattleMenuCardGridList: CardGrid[] = [];
  arrBattleCardDataList: (CardData & { dataType: number })[] = [];
  private modelData: ModelData | undefined;
  private skeleton: SkeletonData | null = null;

  override loadForm(): void {
    super.loadForm();
    this.arrBattleMenuCardGridList = this.battleCardMenuNode!.children.map((slot) => CardGrid.create(slot));
    hide(...this.arrBattleMenuCardGridList);
    onTap(this.addBtn, () => this.addEntities());
    onTap(this.addCardGridBtn, () => this.showCards([...this.arrBattleCardDataList, this.newCard()]));
    onTap(this.clearBtn, () => {
      clearStage(this.modelContainerNode!);
      this.showCards([]);
    });
  }

  override async initForm(modelInfo: ModelInfo): Promise<void> {
    this.modelInfo = modelInfo;
    this.modelStar = Math.floor(STARS * Math.random());
    this.showCards([]);
    const data = await analysesBattleConfig.loadModelData(modelInfo.modelType, modelInfo.modelID);
    const art = data && (await loadArtOf(data));
    if (!art) return;
    this.modelData = data;
    this.skeleton = art.skeleton;
    // It brings the star badges.
    await analysesBattleConfig.loadEntityRes([]);
  }

  private addEntities(): void {
    const { modelData, skeleton, modelStar } = this;
    if (modelData)
      scatter(this.modelContainerNode!, ENTITIES_A_TAP, () => standingView(modelData, skeleton, modelStar).node);
  }

  private newCard() {
    return cardRecordOfModel(this.modelInfo.modelID, CARD_STAR);
  }

  private showCards(cards: EditorTestModelForm['arrBattleCardDataList']): void {
    this.arrBattleCardDataList = cards;
    for (const [index, cell] of this.arrBattleMenuCardGridList.entries()) {
      cell.updateItem(cards[index] ?? emptySlot(), index, CARD_SELECT_STATUS_TYPE.BATTLE_TYPE);
      cell.node.active = index < cards.length;
      cell.node.parent!.active = index < SHOWN_SLOTS;
    }
  }
}
register('EditorTestModelForm', EditorTestModelForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_TEST_MODEL_FORM]: EditorTestModelForm;
  }
}
