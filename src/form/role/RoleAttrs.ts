/*
 * Fills a panel with the player's identity, battle values and equipment skills. `bindComponent`
 * comes before `initRoleAttrs`, which writes to the labels. The numbers have two sources:
 * `getRoleAllAttrAddition` combines VIP level, skills and worn pieces for the labels, while
 * `totalOf` looks at the worn pieces alone for the icons. A tap on an icon tells its values in
 * words, and the button opens the form with the full list.
 */
import { BinderForm, binder, fillSlots, onTap, playTap } from '../../components/base';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { EquipAttrValue } from '../../config/records/equip';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { plainName } from '../../core/words';
import { guildServerData } from '../../data/guildServerData';
import { roleLevel } from '../../data/roleServerData';
import { EQUIP_ATTR_TYPE, MODEL_ACTION_RATE } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import type { EquipData, RoleData, RoleSkillData } from '../../protocols/records';
import { attrText } from '../bag/tipTexts';
import { AttrGrid } from '../base/AttrGrid';
import { vipBadge } from '../base/vipBadge';
import { inactiveAttr, listedAttrs, sumOf } from './equipment';

/**
 * The attack on show when the computed one is 0 or absent.
 */
const BARE_ATTACK = 100;

/** An attribute's total over all worn pieces; null when none of them has it. */
function totalOf(attrId: number, worn: EquipData[]): EquipAttrValue | null {
  const all = analysesEquipConfig.getEquipAttrEquipDataList(attrId, worn).arrEquipAttrValueList;
  // The first entry lends the fields that aren't replaced, and `equipId` becomes 0 because a total
  // belongs to no single piece. Two pieces with levels 2 and 3 and first values 5 and 7 give level
  // 5 and first value 12.
  return all[0]
    ? { ...all[0], equipId: 0, attrLevel: sumOf(all, 'attrLevel'), attrValue1: sumOf(all, 'attrValue1') }
    : null;
}

/**
 * Gets the record that its cell was filled with, either a total or an inactive attribute, so it
 * needs no lookup of the worn pieces. An id without config gives an empty name and description.
 */
function showAttrGridTips(_cell: AttrGrid, { attrId, attrValue1, attrValue2 }: EquipAttrValue): unknown {
  playTap();
  const { name = '', desc = '' } = analysesEquipConfig.getEquipRandAttrById(attrId) ?? {};
  return baseTips.openView(
    `${name}:${attrText(desc, { value1: attrValue1, value2: attrValue2 })},相同属性累加数值,等级值作为显示`,
  );
}

/** The right half of the role screen: the player's name, level and guild, and his values in battle. */
export class RoleAttrs extends BinderForm {
  roleNameLabel!: Label;
  roleUinLabel!: Label;
  roleLevelLabel!: Label;
  roleGuildNameLabel!: Label;
  roleVipLevelNode!: Node;
  roleAttackLabel!: Label;
  roleStrengthAddLabel!: Label;
  roleHpLabel!: Label;
  roleVitalityAddLabel!: Label;
  roleEquipAttrNode!: Node;
  roleExpAddLabel!: Label;
  roleCoinAddLabel!: Label;
  roleDropAddLabel!: Label;
  roleFireCollectLabel!: Label;
  equipAttrBtn!: Button;

  bindComponent(): void {
    binder.bindComponent(this);
    onTap(this.equipAttrBtn, () => formMgr.openFormPath(FormPath.EQUIP_ATTR_FORM, '装备属性'));
  }

  initRoleAttrs(role: RoleData, vipLevel: number, skills: RoleSkillData[], worn: EquipData[]): Promise<void> {
    this.roleNameLabel.text = role.roleName;
    this.roleUinLabel.text = role.uin;
    // The level, like the guild below, comes from shared data and not from `role`, so passing a
    // different record would not change it.
    this.roleLevelLabel.text = `lv.${roleLevel()}`;
    this.roleGuildNameLabel.text = plainName(guildServerData.getGuildData()?.guildName ?? '尚未加入公会');
    vipBadge(this.roleVipLevelNode, vipLevel);

    const attrs = analysesGameConfig.getRoleAllAttrAddition(vipLevel, skills, worn);
    // An attribute missing from the result counts as 0, so a label shows 0 or 0% instead of
    // undefined.
    const value = (type: keyof typeof EQUIP_ATTR_TYPE) => attrs[EQUIP_ATTR_TYPE[type]] ?? 0;
    // This has to be `||`: `value` has already turned a missing attack into 0, which `??` would
    // let through. Health has no such fallback and can show 0.
    this.roleAttackLabel.text = value('ATTACK') || BARE_ATTACK;
    this.roleStrengthAddLabel.text = `${value('ATTACK_POWER_BONUS')}%`;
    this.roleHpLabel.text = value('HP');
    this.roleVitalityAddLabel.text = `${value('HEALTH_BONUS')}%`;
    this.roleExpAddLabel.text = `${value('EXP')}%`;
    this.roleCoinAddLabel.text = `${value('COIN')}%`;
    this.roleDropAddLabel.text = `${value('DROP')}%`;
    // The value is a number of logic frames; players read seconds.
    this.roleFireCollectLabel.text = `${MathUtil.toFixedStr(value('COLLECT_FIRE_TIME') * MODEL_ACTION_RATE, 1)}秒`;
    // The labels are set by now, so the promise stands for the icons alone.
    return this.showAttrCells(worn);
  }

  private async showAttrCells(worn: EquipData[]): Promise<void> {
    const ids = listedAttrs().map(({ attrId }) => attrId);
    const totals = ids.map((attrId) => totalOf(attrId, worn));
    const shown = ids.map((attrId, i) => totals[i] ?? inactiveAttr(attrId));
    const cells = await fillSlots(this.roleEquipAttrNode, AttrGrid, shown, {
      onMake: (cell) => cell.addGridEvent(showAttrGridTips),
    });
    // Called for each cell, not just the grey ones, so that a cell greyed by an earlier fill gets
    // its colour back when a piece with the attribute is put on.
    for (const [i, cell] of cells.entries()) cell.setGridGrayscale(!totals[i]);
  }
}
register('RoleAttrs', RoleAttrs);
