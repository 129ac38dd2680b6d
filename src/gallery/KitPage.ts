import { BinderForm, onTap } from '../components/base';
import { setGrey, showPrice, showStars, startCountdown } from '../components/kit';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { COST_TYPE } from '../define';
import { type Button, type EditBox, type Label, type Node, type ProgressBar, register, type Toggle } from '../engine';

/** Every part of the kit on one page. */
export class KitPage extends BinderForm {
  closeBtn: Button | null = null;
  anyBtn: Button | null = null;
  onceBtn: Button | null = null;
  greyBtn: Button | null = null;
  cellsNode: Node | null = null;
  starsNode: Node | null = null;
  priceNode: Node | null = null;
  shortPriceNode: Node | null = null;
  sealNode: Node | null = null;
  countLabel: Label | null = null;
  coinLabel: Label | null = null;
  factLabel: Label | null = null;
  countdownLabel: Label | null = null;
  progress: ProgressBar | null = null;
  nameBox: EditBox | null = null;
  agree: Toggle | null = null;

  override onLoad(): void {
    this.factLabel!.text = 150;
    this.countLabel!.text = 3250;
    this.coinLabel!.text = '12.8万';
    showStars(this.starsNode, 2);
    showPrice(this.priceNode, COST_TYPE.COIN, 1200);
    showPrice(this.shortPriceNode, COST_TYPE.MONEY, 60, true);
    startCountdown(this.countdownLabel, systemTimeMgr.systemTime + 3600);
    setGrey(this.greyBtn, true);
    onTap(this.greyBtn, () => setGrey(this.greyBtn, false));
    onTap(this.onceBtn, () => {
      this.onceBtn!.interactable = false;
    });
  }
}
register('KitPage', KitPage);
