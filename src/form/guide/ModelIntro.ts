/*
 * Fills in the facts about a model at once, then fetches what its battle needs and starts the
 * battle. Each call to `updateModelInfo` or `hide` makes earlier ones outdated, so a slow fetch
 * can't start the battle of a model that is no longer shown. The part stays hidden for an unknown
 * id or a kind that isn't introduced.
 */
import { BinderForm, newestRequest } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { MathUtil } from '../../core/mathUtil';
import {
  ARR_CARD_BASE_TYPE,
  ARR_SKILL_TYPE_DATA,
  ARR_UPGRADE_TYPE_DATA,
  DIST_EQUIP_POS_TYPE,
  MODEL_TYPE,
} from '../../define';
import { type Label, type Node, register } from '../../engine';
import type { BattleMiniScene } from '../../scene/battle/scenes/BattleMiniScene';
import { EQUIPMENT_MAP_ID, initEquipData, miniSceneIn, refreshModelData } from '../base/demonstration';

type ModelInfo = NonNullable<ReturnType<typeof analysesCardConfig.getModelInfoByID>>;

const INTRODUCED: readonly number[] = [MODEL_TYPE.CARD, MODEL_TYPE.ENEMY, MODEL_TYPE.EQUIP];

/** Explains a card, a mouse or a piece of equipment, beside a small battle that shows it in use. */
export class ModelIntro extends BinderForm {
  miniBattleNode!: Node;
  modelNameLabel!: Label;
  modelDescLabel!: Label;
  /**
   * This caption and `upgradeTypeText` may be absent; `showFacts` then leaves them alone.
   */
  baseTypeText: Label | null = null;
  baseTypeLabel!: Label;
  upgradeTypeText: Label | null = null;
  upgradeTypeLabel!: Label;
  skillTypeLabel!: Label;
  originTypeLabel!: Label;

  battleMiniScene: BattleMiniScene | null = null;

  /** Shows the model. For other kinds of models, this part is hidden. */
  async updateModelInfo(modelID: string): Promise<void> {
    // Must come before `newestRequest`: `hide` makes a request under the same name, which would
    // outdate this one at once and keep the battle from starting.
    this.hide();
    const isNewest = newestRequest(this, 'model');
    const info = analysesCardConfig.getModelInfoByID(modelID);
    if (!info || !INTRODUCED.includes(info.modelType)) return;
    this.node.active = true;
    this.showFacts(info);
    await refreshModelData(info);
    // While the data was being fetched, another model may have been chosen or the part hidden.
    if (isNewest()) await this.demonstrate(info);
  }

  hide(): void {
    // A model that is still being fetched must not appear afterwards.
    newestRequest(this, 'model');
    this.battleMiniScene?.endBattle();
    this.node.active = false;
  }

  /**
   * Equipment and cards share the same lines with different captions. `card`, and what is looked
   * up from it, may be missing; those lines are then hidden by `showFact`.
   */
  private showFacts({ modelID, modelType, modelName, modelDesc, pos }: ModelInfo): void {
    const isEquipment = modelType === MODEL_TYPE.EQUIP;
    const card = analysesCardConfig.getCardInfoByID(modelID);
    // The skill belongs to the base card, so cards with the same `baseCardId` show the same skill
    // type.
    const skill = card && analysesCardConfig.getCardSkillAttrsByID(MathUtil.dec2hex(card.baseCardId));
    const base = ARR_CARD_BASE_TYPE.find(({ baseType }) => baseType === card?.baseType);
    const upgrade = ARR_UPGRADE_TYPE_DATA.find(({ upgradeType }) => upgradeType === card?.upgradeType);
    this.modelNameLabel.text = modelName;
    this.modelDescLabel.text = modelDesc;
    if (this.baseTypeText) this.baseTypeText.text = isEquipment ? '装备类型' : '卡牌类型';
    if (this.upgradeTypeText) this.upgradeTypeText.text = isEquipment ? '装备强化' : '卡牌强化';
    showFact(this.baseTypeLabel, isEquipment ? DIST_EQUIP_POS_TYPE[pos] : base?.label);
    // An upgrade type found in the table comes first. Otherwise equipment gets a fixed text, and
    // other models an empty one, which hides the line.
    showFact(this.upgradeTypeLabel, upgrade?.label ?? (isEquipment ? '镶嵌宝石' : ''));
    showFact(this.skillTypeLabel, ARR_SKILL_TYPE_DATA.find(({ skillType }) => skillType === skill?.skillType)?.name);
    showFact(this.originTypeLabel, card?.originType);
  }

  private async demonstrate(info: ModelInfo): Promise<void> {
    const isEquipment = info.modelType === MODEL_TYPE.EQUIP;
    // All equipment is shown on one common map, while a card or an enemy names its own. Without a
    // known map no battle starts, but the facts stay visible.
    const mapId = isEquipment ? EQUIPMENT_MAP_ID : analysesCardConfig.getCardInfoByID(info.modelID)?.miniMapID;
    if (!mapId || !analysesChapterConfig.getMapInfoById(mapId)) return;
    this.battleMiniScene = miniSceneIn(this.miniBattleNode);
    await this.battleMiniScene.enterBattleScene(mapId, isEquipment ? initEquipData(info) : null);
  }
}
register('ModelIntro', ModelIntro);

/** Fills in a line. Without a value, the line is hidden with its caption. */
function showFact(label: Label, value: unknown): void {
  // `||` turns not only a missing value but also 0 into an empty text, so a 0 hides the line too.
  label.text = value || '';
  label.node.parent!.active = label.text !== '';
}
