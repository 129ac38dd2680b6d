import { onTap, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL } from '../../define';
import { type EditBox, type Label, type Node, register } from '../../engine';
import { offerMonthCard } from '../base/lockCard';
import { slideTips } from '../tips/slideTips';
import { type SettingsRow, TYPED } from './autoSettings';
import { SAFE_STARS } from './upgradeRules';

const NUMBERS = ['materialLevel', 'materialCount', 'assistantLevel'] as const;

/** How the automatic upgrade treats cards of one star. It edits its record in place, and then calls back. */
export class UpgradeSetItem extends ScrollListItem<SettingsRow> {
  static readonly prefabPath = 'prefabs/form/compose/UpgradeSetItem';

  upgradeLabel: Label | null = null;
  upgradeNode: Node | null = null;
  selectUpgradeNode: Node | null = null;
  materialLevelEditBox: EditBox | null = null;
  materialCountEditBox: EditBox | null = null;
  assistantLevelEditBox: EditBox | null = null;
  protectLabel: Label | null = null;
  protectNode: Node | null = null;
  selectProtectNode: Node | null = null;

  override onLoad(): void {
    this.bindComponent();
    onTap(this.upgradeNode, () => this.edit(({ status }) => ({ status: 1 - status })));
    onTap(this.protectNode, () => this.edit(({ protect }) => ({ protect: 1 - protect })));
    for (const field of NUMBERS) this[`${field}EditBox`]!.node.on('edit-ended', () => this.onTyped(field));
  }

  override updateItem(row: SettingsRow, index: number): void {
    super.updateItem(row, index);
    const canFall = row.star > SAFE_STARS;
    this.upgradeLabel!.text = row.upgradeDesc;
    this.protectLabel!.text = canFall ? '自动使用保级符' : '3星以下自动强化';
    setShown(canFall, this.protectNode);
    setShown(row.status === 1, this.selectUpgradeNode);
    setShown(row.protect === 1, this.selectProtectNode);
    for (const field of NUMBERS) this[`${field}EditBox`]!.text = String(row[field]);
  }

  private onTyped(field: (typeof NUMBERS)[number]): void {
    this.edit(({ star }) => {
      const [value, toast] = TYPED[field](Number.parseInt(this[`${field}EditBox`]!.text, 10) || 0, star);
      if (toast) slideTips.addTips(toast);
      return { [field]: value };
    });
  }

  /** Any change makes the row active. */
  private edit(change: (row: SettingsRow) => Partial<SettingsRow>): void {
    const row = this.itemData!;
    if (row.monthLevel > roleServerData.getMonthLevel()) {
      void offerMonthCard(
        `${row.upgradeDesc},最低需要开启${DIST_MONTH_CARD_LEVEL[row.monthLevel]!.monthLevelName},立即前往`,
      );
    } else {
      Object.assign(row, { status: 1 }, change(row));
      this.callBack?.(this, row);
    }
    this.updateItem(row, this.scrollItemIdx);
  }
}
register('UpgradeSetItem', UpgradeSetItem);
