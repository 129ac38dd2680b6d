import { BaseForm, onTap } from '../../components/base';
import { DATA_TYPE, GAME_CODE } from '../../define';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { douYinSdk } from '../../startup/hosts/douyin';
import { showItem } from '../base/PropGrid';
import { baseTips } from './BaseTips';

const AWARD = { propsId: 9, propsCount: 500, dataType: DATA_TYPE.PROP };

/** Diamonds for whoever opens the game through the side bar of its host. */
export class DouYinAwardForm extends BaseForm {
  static override prefabPath = FormPath.DOU_YIN_AWARD_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  titleLabel: Label | null = null;
  descLabel: Label | null = null;
  propNode: Node | null = null;
  awardBtn: Button | null = null;
  sidebarBtn: Button | null = null;
  closeBtn: Button | null = null;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.awardBtn, () => this.onClickAward());
    onTap(this.sidebarBtn, () => this.onClickSidebar());
  }

  override initForm(title?: string): void {
    if (title) this.titleLabel!.text = title;
    this.descLabel!.text = '';
    this.showButtons();
    showItem(this.propNode!, AWARD);
  }

  override onEnable(): void {
    // The player may come back through the side bar while the form is open.
    douYinSdk.onForeground = () => this.showButtons();
  }

  override onDisable(): void {
    douYinSdk.onForeground = null;
  }

  private showButtons(): void {
    this.awardBtn!.node.active = douYinSdk.isFromSidebar;
    this.sidebarBtn!.node.active = !douYinSdk.isFromSidebar;
  }

  /** Nobody waits for the host's answer, which may never come: the button has to work again. */
  onClickSidebar(): void {
    douYinSdk.navigateToScene();
  }

  async onClickAward(): Promise<void> {
    const reply = await logicClient.ApiUpdateDouYinAward();
    if (!reply.isSucc || !this.isValid) return;
    this.awardBtn!.node.active = false;
    this.sidebarBtn!.node.active = false;
    if (reply.res.code !== GAME_CODE.SUCCESS) {
      baseTips.openView('获取奖励失败,请联系客服');
      return;
    }
    baseTips.openView('恭喜获得500个钻石');
    this.close();
  }
}
register('DouYinAwardForm', DouYinAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DOU_YIN_AWARD_FORM]: DouYinAwardForm;
  }
}
