import { BaseForm, hide, onTap } from '../../components/base';
import { propRecord } from '../../data/items';
import { GAME_PROP_ID } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { onRequest } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { douYinSdk } from '../../hosts/douyin';
import { logicClient } from '../../net/LogicClient';
import { showItem } from '../base/PropGrid';

const AWARD = propRecord(GAME_PROP_ID.INSURANCE_PROPS_ID, 500);

/** Gives diamonds to players who open the game from the side bar of the app in which it runs. */
export class DouYinAwardForm extends BaseForm {
  static override prefabPath = FormPath.DOU_YIN_AWARD_FORM;

  titleLabel!: Label;
  descLabel!: Label;
  propNode!: Node;
  awardBtn!: Button;
  sidebarBtn!: Button;
  closeBtn!: Button;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onRequest(this.awardBtn, () => this.onClickAward(), {
      refusal: '获取奖励失败,请联系客服',
      refused: () => this.hideButtons(),
      granted: () => baseTips.openView('恭喜获得500个钻石'),
      done: () => this.close(),
    });
    onTap(this.sidebarBtn, () => this.onClickSidebar());
  }

  override initForm(title?: string): void {
    if (title) this.titleLabel.text = title;
    this.descLabel.text = '';
    this.showButtons();
    showItem(this.propNode, AWARD);
  }

  override onEnable(): void {
    // The player may come back through the side bar while the form is open.
    douYinSdk.onForeground = () => this.showButtons();
  }

  override onDisable(): void {
    douYinSdk.onForeground = null;
  }

  private showButtons(): void {
    this.awardBtn.node.active = douYinSdk.isFromSidebar;
    this.sidebarBtn.node.active = !douYinSdk.isFromSidebar;
  }

  private hideButtons(): void {
    hide(this.awardBtn, this.sidebarBtn);
  }

  /** Not awaited: the host may never answer, and the player must be able to tap again. */
  onClickSidebar(): void {
    void douYinSdk.navigateToScene();
  }

  onClickAward() {
    return logicClient.ApiUpdateDouYinAward();
  }
}
register('DouYinAwardForm', DouYinAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOU_YIN_AWARD_FORM]: DouYinAwardForm;
  }
}
