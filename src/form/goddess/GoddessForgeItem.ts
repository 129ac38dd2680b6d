/*
 * Lets the player pick a body part, choose a piece that has a making rule for it, and send the
 * request to make it. Rules are keyed by hex ids while entries carry numeric ones, so ruleOf
 * converts before each lookup. EquipWorkshop holds the chosen piece in equipData; this class
 * supplies the pieces, the terms shown for one, and the request. The shown chance and the request
 * both start from the same rule.
 */
import { isDoubleTap } from '../../components/base';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { FORGING_SKILLS } from '../../config/forgingSkills';
import type { EquipAttrValue } from '../../config/records/equip';
import { MathUtil } from '../../core/mathUtil';
import { roleServerData } from '../../data/roleServerData';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { showCosts } from '../base/costs';
import { attrInstance, type EquipEntry, modelEntry, ownedAttrText } from '../role/equipment';
import { attrIdsOf, EquipWorkshop, LIST_CELLS } from './EquipWorkshop';

/**
 * Undefined both for no piece and for a piece without a rule, so callers need a single check.
 */
const ruleOf = (equip: EquipEntry | null) =>
  equip ? analysesEquipConfig.getMakeEquipRuleInfoByID(MathUtil.dec2hex(equip.itemId)) : undefined;

/**
 * Percentage points that the player's forging skill for this position adds. A position without a
 * skill, a skill at level 0 or a level without a config entry adds 0.
 */
function getEquipSkillAddValue(pos: number): number {
  const skillId = FORGING_SKILLS[pos];
  const level = skillId ? roleServerData.getRoleSkillById(skillId).skillLevel : 0;
  return level > 0 ? (analysesRoleConfig.getRoleSkillTaskByLevel(skillId!, level)?.addValue ?? 0) : 0;
}

/** Makes a new piece of equipment out of materials. This can fail. */
export class GoddessForgeItem extends EquipWorkshop {
  costNode!: Node;
  probabilityLabel!: Label;
  makeEquipBtn!: Button;

  protected get workBtn(): Button {
    return this.makeEquipBtn;
  }

  override async bindComponent(): Promise<void> {
    await super.bindComponent();
    this.onWork(() => this.onClickMakeEquip(), '打造成功');
  }

  /**
   * Pieces whose rule is for this position, cut to the first LIST_CELLS because the list has no
   * more cells than that.
   */
  protected piecesAt(pos: number): EquipEntry[] {
    const rules = Object.entries(analysesEquipConfig.distMakeEquipRuleInfos).filter(([, rule]) => rule.pos === pos);
    return rules.slice(0, LIST_CELLS).map(([equipID]) => modelEntry(equipID));
  }

  protected showTerms(equip: EquipEntry | null): void {
    const rule = ruleOf(equip);
    showCosts(this.costNode, rule?.distCostCurrency ?? {});
    // The skill bonus is added to the rule's chance, not multiplied: a rule of 60 with an addValue
    // of 5 shows 65%. Without a rule it shows 0%.
    this.probabilityLabel.text = `${rule ? rule.probability + getEquipSkillAddValue(rule.pos) : 0}%`;
    this.makeEquipDescLabel.text = rule ? '成功打造装备,随机生成3条3级以下属性' : '';
    this.showMaterials(rule);
    this.showAttrs(equip ? attrIdsOf(equip).map((attrId, i) => attrInstance(attrId, 1, equip.itemId, i)) : []);
  }

  protected showAttrGridTips(attr: EquipAttrValue): unknown {
    return baseTips.openView(`${ownedAttrText(attr)} `);
  }

  private onClickMakeEquip() {
    const rule = ruleOf(this.equipData);
    // A tap without a rule, without the means to pay or too soon after another returns undefined,
    // so no request goes out.
    if (!rule || !this.canPay(rule) || isDoubleTap(this.workBtn.node)) return;
    return logicClient.ApiMakeEquip(this.equipData!.itemId);
  }
}
register('GoddessForgeItem', GoddessForgeItem);
