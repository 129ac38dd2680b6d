/*
 * Lets the player reroll the attributes of a chosen piece while keeping up to two of them.
 * EquipWorkshop runs the list and calls showTerms on each draw; this class supplies the pieces,
 * the attribute cells and the price. A tap on an attribute changes fixed and calls showTerms
 * again, so the marks, the text and the price follow from that one array. The request sends the
 * same array.
 */
import { isDoubleTap } from '../../components/base';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import type { EquipAttrValue } from '../../config/records/equip';
import { MathUtil } from '../../core/mathUtil';
import { equipServerData } from '../../data/equipServerData';
import { MAX_LIMIT } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showCosts } from '../base/costs';
import { isSame } from '../base/inPlace';
import { positionOf } from '../base/RoleFigure';
import { attrInstance, type EquipEntry, isEquip } from '../role/equipment';
import { attrIdsOf, EquipWorkshop } from './EquipWorkshop';

const MOST_FIXED = 2;

const ruleOf = (equip: { itemId: number } | null) =>
  equip ? analysesEquipConfig.getTrainEquipRuleInfoByID(MathUtil.dec2hex(equip.itemId)) : undefined;

/** All attributes that equipment of this position can have. Attributes that this piece doesn't have are at level 0. */
function attrsOf(equip: EquipEntry): EquipAttrValue[] {
  const carried = analysesEquipConfig.getEquipAttrValueList(equip);
  // Goes by the ids of the position, so an attribute has the same cell whether or not the piece
  // carries it. With ids 1, 2 and 3 and only 2 carried, the cells 1 and 3 are at level 0.
  return attrIdsOf(equip).map(
    (attrId, i) => carried.find((attr) => attr.attrId === attrId) ?? attrInstance(attrId, 0, equip.itemId, i),
  );
}

/**
 * Replaces the attributes of a piece of equipment by random ones. The player may keep some of them; each of these adds
 * the basic price once more.
 */
export class EquipAttrTrainItem extends EquipWorkshop {
  costNode!: Node;
  trainEquipAttrBtn!: Button;

  /** The ids of the attributes that the player keeps, in the order of their cells. */
  private fixed: number[] = [];

  protected get workBtn(): Button {
    return this.trainEquipAttrBtn;
  }

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    this.onWork(() => this.onClickTrainEquipAttr(), '洗练成功');
  }

  protected piecesAt(pos: number): EquipEntry[] {
    return equipServerData
      .getEquipDataList()
      .filter(isEquip)
      .filter((equip) => positionOf(equip.itemId) === pos && ruleOf(equip));
  }

  protected override onClickEquipBagGridEvent(equip: EquipEntry): void {
    // A second tap on the chosen piece opens its tips. Passing it on to super would choose it anew
    // and release the fixed attributes.
    if (isSame(equip, this.equipData)) void openItemTips(equip);
    else super.onClickEquipBagGridEvent(equip);
  }

  protected override choose(equip: EquipEntry | null): void {
    // Cleared before super.choose, since the draw started there reads fixed in showTerms. A draw
    // after news from the server doesn't come through here, so it keeps the player's choice.
    this.fixed = [];
    super.choose(equip);
  }

  protected showTerms(equip: EquipEntry | null): void {
    const attrs = equip ? attrsOf(equip) : [];
    // Rebuilt from the attributes of the piece: ids that it no longer carries drop out, and the
    // others take the order of the cells.
    this.fixed = attrs
      .filter(({ attrId, attrLevel }) => attrLevel > 0 && this.fixed.includes(attrId))
      .map(({ attrId }) => attrId);
    this.showAttrs(attrs);
    attrs.forEach((attr, i) => {
      if (this.fixed.includes(attr.attrId)) this.arrEquipAttrGridList[i]?.updateItemStatus(attr, SELECT_STATUS.SELECT);
    });
    this.updateAttrRule();
  }

  private updateAttrRule(): void {
    const count = this.fixed.length;
    const rule = ruleOf(this.equipData);
    const prices = Object.entries(rule?.distCostCurrency ?? {});
    this.makeEquipDescLabel.text = rule
      ? `已固定${count}条属性,随机另外${MAX_LIMIT.MAX_MAKE_EQUIP_ATTR_COUNT - count}条属性`
      : '';
    // With two attributes fixed, the factor is 3, so a price of 100 is shown as 300.
    showCosts(this.costNode, Object.fromEntries(prices.map(([id, amount]) => [id, amount * (count + 1)])));
    this.showMaterials(rule, count + 1);
  }

  protected showAttrGridTips({ attrId, attrLevel }: EquipAttrValue): unknown {
    if (attrLevel === 0)
      return baseTips.openView(
        `未激活属性:${analysesEquipConfig.getEquipRandAttrById(attrId)?.name ?? ''}, 不能固定洗练`,
      );
    // The tapped id is left out before counting, so one of two fixed attributes can still be
    // released, while a third is refused.
    const others = this.fixed.filter((id) => id !== attrId);
    if (others.length >= MOST_FIXED) return baseTips.openView('最多只能选择两个属性固定洗练');
    this.fixed = this.fixed.includes(attrId) ? others : [...others, attrId];
    return this.showTerms(this.equipData);
  }

  private onClickTrainEquipAttr() {
    const rule = ruleOf(this.equipData);
    // Having a rule implies that a piece is chosen, since ruleOf(null) gives undefined. The
    // assertion on equipData below relies on this.
    if (!rule || !this.canPay(rule) || isDoubleTap(this.workBtn.node)) return;
    const { uniqueId, itemId } = this.equipData!;
    return logicClient.ApiTrainEquipAttr(uniqueId, itemId, this.fixed);
  }
}
register('EquipAttrTrainItem', EquipAttrTrainItem);
