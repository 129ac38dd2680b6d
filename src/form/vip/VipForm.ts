/*
 * Shows one VIP level at a time and lets the player turn to the others by tabs. initForm makes the
 * tabs, brings the player's own level into view and shows its page; a tap on a tab leads to the
 * same updateVipLevelInfo. currentVipLevel remembers the page between redraws. The progress bar is
 * a VipBar that runs on its own count, so update has to step it in each frame.
 */
import { BaseForm, fillSlots, follow, onTap, setDotted, setPicture } from '../../components/base';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { VipInfo } from '../../config/records/role';
import { formMgr } from '../../core/formMgr';
import { awardRecords } from '../../data/items';
import { hasOpenStep } from '../../data/redDotChecks';
import { roleServerData, vipLevel } from '../../data/roleServerData';
import { AWARD_TYPE, ROLE_BASE_ID } from '../../define';
import { FormPath, SELECT_STATUS } from '../../define/client';
import { onClaim } from '../../dialog/claim';
import {
  type Button,
  type Label,
  type Node,
  type ProgressBar,
  type RichText,
  register,
  type ScrollView,
  type Sprite,
} from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { fillItems } from '../base/PropGrid';
import { VipMenuGrid } from './VipMenuGrid';
import { benefitLines, dailyClaim, nextVipInfo, VipBar, wayTo } from './vipRules';

/** One page for each VIP level. On the page of his own level, the player claims its daily award. */
export class VipForm extends BaseForm {
  static override prefabPath = FormPath.VIP_FORM;
  override currencyBar = 'barred' as const;

  closeBtn!: Button;
  leftBtn!: Button;
  rightBtn!: Button;
  rechargeBtn!: Button;
  totalAwardBtn!: Button;
  receiveAwardBtn!: Button;
  progressLabel!: Label;
  nextLevelLabel!: Label;
  receiveLabel!: Label;
  vipSprite!: Sprite;
  nextVipSprite!: Sprite;
  leftBenefits!: RichText;
  rightBenefits!: RichText;
  menuNode!: Node;
  awardGridNode!: Node;
  menuScrollView!: ScrollView;
  vipProgressBar!: ProgressBar;
  /** The level whose page is shown. */
  currentVipLevel = 0;
  private tabs: VipMenuGrid[] = [];
  /**
   * The bar keeps the form itself and reads its two parts only when it draws, so they need not be
   * set yet.
   */
  private readonly bar = new VipBar(this);

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    // The distance between two neighbouring tabs is one step. A positive step moves the strip to
    // the right and uncovers lower levels.
    onTap(this.leftBtn, () => this.moveTabs(this.tabX(1) - this.tabX(0)));
    onTap(this.rightBtn, () => this.moveTabs(this.tabX(0) - this.tabX(1)));
    onTap(this.totalAwardBtn, () => formMgr.openFormPath(FormPath.TOTAL_RECHARGE_AWARD_FORM));
    onTap(this.rechargeBtn, async () => {
      // This page closes only after the shop has opened. If the opening fails, the page stays.
      await formMgr.openFormPath(FormPath.SHOP_FROM);
      this.close();
    });
    onClaim(this.receiveAwardBtn, () => logicClient.ApiRequestGetDailyVipAward(), { prefix: '领取错误' });
  }

  override async initForm(): Promise<void> {
    const levels = Object.values(analysesRoleConfig.getVipInfos());
    this.tabs = await fillSlots(this.menuNode, VipMenuGrid, levels, {
      onMake: (tab) => tab.addGridEvent((_tab, info: VipInfo) => this.updateVipLevelInfo(info.level)),
    });
    // The form may have been closed while the tabs were being made.
    if (!this.isValid) return;
    this.currentVipLevel = vipLevel();
    // Moving the strip against the tab's own x brings that tab to the middle, as far as the limits
    // in moveTabs allow.
    this.moveTabs(-this.tabX(this.currentVipLevel));
    // The level is read from the field on each run, so a redraw keeps the page that the player has
    // turned to.
    await follow(this, () => this.updateVipLevelInfo(this.currentVipLevel));
  }

  /**
   * Called after a recharge whose points arrived before this screen: the bar counts them up. The arguments are unused.
   */
  override updateForm(_value?: number, _money?: number): void {
    // The count starts from this number, but never above the present points, and takes 60 frames.
    // From 40 to 100 points, it adds 1 in each frame.
    this.bar.run(roleServerData.upVipExp);
  }

  override update(): void {
    this.bar.step();
  }

  async updateVipLevelInfo(level: number): Promise<void> {
    const info = analysesRoleConfig.getVipInfoByLevel(level);
    // For an unknown level, the page stays as it was.
    if (!info) return;
    this.currentVipLevel = level;
    // The tabs compare this record by identity with their own. The config has to hand out the same
    // object here as in getVipInfos, or no tab would light up.
    for (const tab of this.tabs) tab.updateItemStatus(info, SELECT_STATUS.SELECT);
    this.showProgress(info);
    this.showTotalDot();
    const lines = benefitLines(info);
    // benefitLines gives twelve lines, so each column gets six.
    this.leftBenefits.text = lines.slice(0, 6).join('\n');
    this.rightBenefits.text = lines.slice(6).join('\n');
    // Only the page of the player's own level can be claimed from. The others show the plain
    // caption on a disabled button.
    const [caption, isOpen] = level === vipLevel() ? dailyClaim(info) : ['领取', false];
    this.receiveLabel.text = caption;
    this.receiveAwardBtn.interactable = isOpen;
    await fillItems(this.awardGridNode, awardRecords(info.arrAwardPropInfoList));
  }

  /** The bar shows the way to the next level. For a level that the player has passed, it shows what that level took. */
  private showProgress(info: VipInfo): void {
    const { level } = info;
    // For the highest level, nextVipInfo gives that level again. The checks on next.level below
    // then leave the second badge and the label empty.
    const [own, next] = [vipLevel(), nextVipInfo(level) ?? info];
    void setPicture(this.vipSprite, level > 0 ? `image/form/role/vip_${level}` : '');
    void setPicture(this.nextVipSprite, next.level > level ? `image/form/role/vip_${next.level}` : '');
    // If the player has level 3, page 2 has the goal of level 2, page 3 that of level 4, and page
    // 5 that of level 6. Only page 5 gets the wider slash.
    this.bar.show(level < own ? info.vipExp : next.vipExp, level > own ? ' /' : '/');
    this.nextLevelLabel.text = next.level > own ? wayTo(next) : '';
  }

  private showTotalDot(): void {
    const points = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.RECHARGE_POINT);
    setDotted(hasOpenStep(AWARD_TYPE.TOTAL_RECHARGE, points), this.totalAwardBtn);
  }

  /**
   * The level serves as the index of the slot, so the levels have to start at 0 and follow each
   * other without a gap.
   */
  private tabX(level: number): number {
    return this.menuNode.children[level]!.x;
  }

  private moveTabs(by: number): void {
    const strip = this.menuScrollView.content!;
    const reach = (strip.width - this.menuScrollView.node.width) / 2;
    // With a strip of 1440 in a window of 630, reach is 405. A tab at x = 675 asks for -675 and
    // gets -405, so the strip never shows an empty end.
    strip.x = Math.max(-reach, Math.min(reach, strip.x + by));
  }
}
register('VipForm', VipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.VIP_FORM]: VipForm;
  }
}
