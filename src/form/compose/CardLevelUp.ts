/*
 * Raises the level of a kind of card instead of a single card. The chosen kind is the only state;
 * its level information, next step and costs are looked up from it. A tap stores the kind, draws
 * it and reports it if a further level exists. Each draw first rebuilds the kind with its current
 * level, so the panel moves on by itself after a successful request.
 */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { CardLevelUpInfo } from '../../config/records/card';
import type { AwardPropInfo } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { canRaiseCardLevel, cardLevelOf } from '../../data/cardLevels';
import { type ItemRecord, modelNameOf } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { AUDIO_FILE_PATH } from '../../define';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { heldProp, noTap, propNumber, showCard, showProp } from './cells';
import { abandonLesson, endLesson } from './lesson';
import { levelEntry, levelInfoOf, modelIDOf } from './lists';
import { playSound, WorkPanel } from './WorkPanel';

/** The attack of a card without stars at its next level. At the highest level, its attack now. */
function attackLine({ modelID, limitLevel, arrLevelValueList }: CardLevelUpInfo, level: number): string {
  // The first entry is the value without stars; an unknown model counts as 0.
  const base = analysesCardConfig.getCardStarByID(modelID)?.arrStarValues[0] ?? 0;
  // The list is indexed by level and holds the whole bonus at that level, not the gain over the
  // one before. With base 100 and bonuses 0, 10, 25, level 1 announces 125 as the next attack.
  const attackAt = (at: number) => base + (arrLevelValueList[at] ?? 0);
  return level < limitLevel ? `下一级攻击力:${attackAt(level + 1)}` : `已达最高等级,攻击力:${attackAt(level)}`;
}

/** Raises the level of a kind of card, which adds to the attack of every card of that kind. */
export class CardLevelUp extends WorkPanel {
  protected readonly help = HELP_POP_UP_TYPE.LEVEL_UP;

  levelUpCardNode!: Node;
  materialNode!: Node;
  cardNameLabel!: Label;
  levelLabel!: Label;
  levelUpTipLabel!: Label;
  costCoinLabel!: Label;
  levelUpBtn!: Button;

  /**
   * Replaced in draw by a fresh entry for the same `cardId`, so don't hold on to the object.
   */
  private kind: ItemRecord | null = null;

  /** A kind of card has no `uniqueId`, so its model ID is reported in that place. The `cardId` is not used. */
  protected get chosen() {
    return [this.kind && { ...this.kind, uniqueId: modelIDOf(this.kind), cardId: 1 }];
  }

  override bindComponent(): void {
    super.bindComponent();
    // The lesson ends with a completed request and is abandoned if the request is lost or refused.
    this.onSpend(this.levelUpBtn, () => this.onClickCardLevelUp(), {
      as: 'toast',
      lost() {
        abandonLesson();
        return '';
      },
      granted() {
        playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
        slideTips.addTips('升级成功');
      },
      done: endLesson,
      refused: abandonLesson,
    });
  }

  initCardLevelUp(): void {
    this.kind = null;
    this.draw();
  }

  /**
   * Unlike a card in the other panels, a kind tapped twice stays chosen. draw must come first
   * because it corrects the kind's level, from which `step` is read. At the highest level there is
   * no step, so nothing is reported.
   */
  updateCardLevelData(kind: ItemRecord): void {
    this.beginChoice();
    this.kind = kind;
    this.draw();
    if (this.step) this.report();
  }

  /** What the next level costs; undefined after the last one. */
  private get step() {
    const { kind } = this;
    // A kind without a level counts as level 0.
    return kind ? analysesCardConfig.getNextCardLevelCost(modelIDOf(kind), kind.level ?? 0) : undefined;
  }

  draw(): void {
    const info = this.kind && levelInfoOf(this.kind);
    // Takes the level from the current data, since the entry that was tapped may be older than the
    // last upgrade.
    if (info) this.kind = levelEntry(this.kind!.cardId!, cardLevelOf(info));
    // Read only after the rebuild above; `step` would otherwise still give the cost of the level
    // just reached.
    const { kind, step } = this;
    const level = kind?.level ?? 0;
    const prices = step?.arrCostCurrencyList.map(({ value }) => value) ?? [];
    showCard(this.levelUpCardNode, kind, noTap);
    this.cardNameLabel.text = kind ? modelNameOf(kind.cardId!) : '';
    this.levelLabel.text = info ? `${level}/${info.limitLevel}` : '0';
    this.levelUpTipLabel.text = info && step ? attackLine(info, level) : '';
    // Shows the last price in the list, or 0 if there is no further level.
    this.costCoinLabel.text = MathUtil.formatMoney(prices.at(-1) ?? 0);
    // The amounts come from the step, the material IDs from the level information, and they are
    // paired by position. After the last level both are empty.
    const counts = step?.arrMaterialCountList ?? [];
    const materials = info && step ? info.arrMaterialInfoList : [];
    this.showMaterials(materials.map(({ propID }, i) => ({ propID, propCount: counts[i] ?? 0 })));
    this.levelUpBtn.interactable = Boolean(info && canRaiseCardLevel(info));
  }

  private showMaterials(needed: readonly AwardPropInfo[]): void {
    // Goes through the cells, not the materials, so that cells without a material are emptied too.
    // Those return before showNeed, as there is no amount to compare.
    this.materialNode.children.forEach((holder, i) => {
      const { propID = null, propCount = 0 } = needed[i] ?? {};
      const cell = showProp(holder, heldProp(propID), () =>
        formMgr.openFormPath(FormPath.EXCHANGE_FORM, '兑换', propNumber(propID)),
      );
      if (!propID) return;
      cell.showNeed(propCount, ownedCount(propID));
    });
  }

  private onClickCardLevelUp() {
    // Only the card's ID is sent, without the level. Without a kind, nothing is.
    const cardId = this.kind?.cardId;
    return cardId ? logicClient.ApiCardLevelUp(cardId) : undefined;
  }
}
register('CardLevelUp', CardLevelUp);
