/*
 * Shows one row of upgrade settings and turns taps and typed numbers into changes of its record.
 * Ticks, buttons and boxes all lead to edit, which checks the month card, changes the record,
 * reports it through callBack and draws the row again with updateItem. Numbers first pass through
 * within, where TYPED moves them into their range and may supply a text for the player. What the
 * row shows is derived from the record, so a redraw also replaces typed text that was not
 * accepted.
 */
import { onTap, setPicture, setShown } from '../../components/base';
import { picture, setGrey } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL } from '../../define';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register, Sprite } from '../../engine';
import { offerMonthCard } from '../base/lockCard';
import { ungrouped } from '../base/typed';
import { type SettingsRow, TYPED } from './autoSettings';
import { SAFE_STARS } from './upgradeRules';

/**
 * Each name is a key of SettingsRow and of TYPED, and with EditBox, LessBtn or MoreBtn added it
 * names a field of the class. A new entry needs all of these, since the loops build the names.
 */
export const NUMBERS = ['materialLevel', 'materialCount', 'assistantLevel'] as const;
type NumberField = (typeof NUMBERS)[number];
export const ROW = { width: 960, open: 100, closed: 50 } as const;

/**
 * A row with the settings for automatic upgrades of all cards that have the same number of stars. Changes its record
 * directly, then calls `callBack`.
 */
export class UpgradeSetItem extends ScrollListItem<SettingsRow> {
  upgradeLabel!: Label;
  upgradeNode!: Node;
  selectUpgradeNode!: Node;
  materialLevelEditBox!: EditBox;
  materialCountEditBox!: EditBox;
  assistantLevelEditBox!: EditBox;
  materialLevelLessBtn!: Button;
  materialLevelMoreBtn!: Button;
  materialCountLessBtn!: Button;
  materialCountMoreBtn!: Button;
  assistantLevelLessBtn!: Button;
  assistantLevelMoreBtn!: Button;
  starsNode!: Node;
  fromLabel!: Label;
  toLabel!: Label;
  summaryNode!: Node;
  summaryLabel!: Label;
  cardNode!: Node;
  cardLabel!: Label;
  numbersNode!: Node;
  protectLabel!: Label;
  protectNode!: Node;
  selectProtectNode!: Node;

  override onLoad(): void {
    this.bindComponent();
    // The status is 0 or 1, so 1 - status flips it; protect works the same way.
    onTap(this.upgradeNode, () => this.edit(({ status }) => ({ status: 1 - status })));
    onTap(this.protectNode, () => this.edit(({ protect }) => ({ protect: 1 - protect })));
    for (const field of NUMBERS) {
      // Waits for the end of typing, so a half-typed number is not corrected while the player is
      // still busy with it.
      this[`${field}EditBox`].node.on('edit-ended', () => this.onTyped(field));
      onTap(this[`${field}LessBtn`], () => this.step(field, -1));
      onTap(this[`${field}MoreBtn`], () => this.step(field, 1));
    }
  }

  override updateItem(row: SettingsRow, index: number): void {
    super.updateItem(row, index);
    const isOpen = row.status === 1;
    this.unfold(isOpen);
    this.fromLabel.text = row.star;
    this.toLabel.text = row.star + 1;
    this.upgradeLabel.text = row.upgradeDesc;
    setShown(isOpen, this.selectUpgradeNode);
    if (isOpen) this.showNumbers(row);
    else this.showSummary(row);
  }

  /** A row in use shows all its settings; the others show them in a single line. */
  private unfold(isOpen: boolean): void {
    this.node.height = isOpen ? ROW.open : ROW.closed;
    void setPicture(this.node.getComponent(Sprite), picture(isOpen ? 'row_ready' : 'section'));
    setShown(isOpen, this.numbersNode);
    setShown(!isOpen, this.summaryNode);
    this.starsNode.y = isOpen ? -10 : 0;
    this.starsNode.setScale(isOpen ? 1 : 0.85);
    this.upgradeLabel.node.setPosition(isOpen ? -422 : -276, isOpen ? 32 : 0);
  }

  private showNumbers(row: SettingsRow): void {
    const canFall = row.star > SAFE_STARS;
    this.protectLabel.text = canFall ? '自动使用保级符' : '3星以下自动强化';
    // Without the tick below it, the label moves to the middle of the row.
    this.protectLabel.node.y = canFall ? 21 : 0;
    setShown(canFall, this.protectNode);
    setShown(row.protect === 1, this.selectProtectNode);
    for (const field of NUMBERS) {
      const value = row[field];
      // Tries the neighbouring value: if TYPED changes it, the limit is reached and the button
      // turns grey. With a count of 3, the next value 4 comes back as 3, so the plus button is
      // grey; with a count of 1, 0 comes back as 1, so the minus button is.
      const isEnd = (next: number) => TYPED[field](next, row.star)[0] !== next;
      this[`${field}EditBox`].text = String(value);
      setGrey(this[`${field}LessBtn`], isEnd(value - 1));
      setGrey(this[`${field}MoreBtn`], isEnd(value + 1));
    }
  }

  private showSummary({ materialLevel, materialCount, assistantLevel, monthLevel }: SettingsRow): void {
    this.summaryLabel.text = `副卡 ${materialLevel}星 × ${materialCount}　四叶草 ${assistantLevel}级`;
    // The lock appears under the same condition that makes edit refuse a change.
    setShown(monthLevel > roleServerData.getMonthLevel(), this.cardNode);
    this.cardLabel.text = `${DIST_MONTH_CARD_LEVEL[monthLevel]?.monthLevelName ?? ''}可用`;
  }

  private onTyped(field: NumberField): void {
    // Text that doesn't start with a number gives NaN and so 0, which TYPED turns into a count of
    // 1 or leaves as no clover.
    const typed = Number.parseInt(ungrouped(this[`${field}EditBox`]), 10) || 0;
    this.edit((row) => ({ [field]: this.within(field, typed, row) }));
  }

  /** The buttons stop at the limits, even where a typed number beyond the limit is set back to 1. */
  private step(field: NumberField, by: number): void {
    this.edit((row) => {
      const next = row[field] + by;
      // At clover level 9, a step up wants 10 and TYPED answers 1. The two differ, so the empty
      // change keeps the 9.
      return this.within(field, next, row) === next ? { [field]: next } : {};
    });
  }

  private within(field: NumberField, wanted: number, { star }: SettingsRow): number {
    const [value, toast] = TYPED[field](wanted, star);
    if (toast) slideTips.addTips(toast);
    return value;
  }

  /** Changes the row. Any change also makes the row active, except one that switches it off. */
  private edit(change: (row: SettingsRow) => Partial<SettingsRow>): void {
    const row = this.itemData!;
    if (row.monthLevel > roleServerData.getMonthLevel()) {
      void offerMonthCard(
        `${row.upgradeDesc},最低需要开启${DIST_MONTH_CARD_LEVEL[row.monthLevel]!.monthLevelName},立即前往`,
      );
    } else {
      // change(row) is evaluated before anything is assigned, so it sees the old status. Its
      // result comes last and overrides the 1, which lets a tap on an active row set 0.
      Object.assign(row, { status: 1 }, change(row));
      this.callBack?.(this, row);
    }
    // Needed after a refusal too: it puts the stored number back into a box where the player typed
    // another.
    this.updateItem(row, this.scrollItemIdx);
  }
}
register('UpgradeSetItem', UpgradeSetItem);
