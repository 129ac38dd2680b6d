/*
 * Shows one gem as a button with icon, star and cooldown bar. updateGemGrid takes the model and
 * draws everything; updateBattleFrameView reads the same model again and must be called repeatedly
 * for the bar to move.
 */
import { BinderForm, setPicture, setShown } from '../../components/base';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { CARD_MAX_STAR } from '../../define';
import { type ProgressBar, register, type Sprite } from '../../engine';
import type { BattleGemModel } from '../../scene/battle/model/BattleGemModel';

const UNKNOWN_GEM_ICON = '0x1480e010';

/** The button of a gem's skill. It reports every tap, and the battle decides whether the skill is ready. */
export class BattleGemGrid extends BinderForm {
  itemIconNode!: Sprite;
  starNode!: Sprite;
  cdTimeProgress!: ProgressBar;

  battleGemModel: BattleGemModel | null = null;
  private callBack: ((gem: BattleGemModel) => unknown) | null = null;

  override onLoad(): void {
    // Gem and callback are looked up at the tap, so they may be set in either order; until both
    // are there, a tap does nothing.
    this.node.on('touch-end', () => this.battleGemModel && this.callBack?.(this.battleGemModel));
  }

  addCallBack(callBack: (gem: BattleGemModel) => unknown): void {
    this.callBack = callBack;
  }

  updateGemGrid(gem: BattleGemModel): void {
    this.battleGemModel = gem;
    const icon = analysesPropConfig.getPropInfoByID(gem.gemID)?.icon ?? UNKNOWN_GEM_ICON;
    const hasStar = gem.level >= 1 && gem.level <= CARD_MAX_STAR;
    void setPicture(this.itemIconNode, `image/props/${icon}`);
    void setPicture(this.starNode, hasStar ? `image/star/${gem.level}` : '');
    this.updateBattleFrameView();
  }

  updateBattleFrameView(): void {
    const gem = this.battleGemModel;
    // With 3 of 12 left the bar stands at 0.25. A total of 0 would divide by zero, so it counts as
    // ready and hides the bar.
    const share = gem && gem.totalCDTime > 0 ? gem.surplusCDTime / gem.totalCDTime : 0;
    this.cdTimeProgress.progress = share;
    setShown(share > 0, this.cdTimeProgress);
  }
}
register('BattleGemGrid', BattleGemGrid);
