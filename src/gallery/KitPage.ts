/*
 * Gives the parts placed by the prefab their sample values, once, when the page loads. Two buttons
 * also react to taps, to show the difference between a grey button and a disabled one.
 */
import { BinderForm, onTap } from '../components/base';
import { setGrey, showPrice, showStars, startCountdown } from '../components/kit';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { COST_TYPE } from '../define';
import { type Button, type EditBox, type Label, type Node, type ProgressBar, register, type Toggle } from '../engine';

/** Shows all parts of the kit (`src/components/kit/`), from which prefabs are built. */
export class KitPage extends BinderForm {
  closeBtn!: Button;
  /**
   * May be null, unlike the other fields, because the prefab's buttons of this name lie inside "#"
   * nodes and are not bound.
   */
  anyBtn: Button | null = null;
  onceBtn!: Button;
  greyBtn!: Button;
  cellsNode!: Node;
  starsNode!: Node;
  priceNode!: Node;
  shortPriceNode!: Node;
  sealNode!: Node;
  countLabel!: Label;
  coinLabel!: Label;
  factLabel!: Label;
  countdownLabel!: Label;
  progress!: ProgressBar;
  nameBox!: EditBox;
  agree!: Toggle;

  override onLoad(): void {
    this.factLabel.text = 150;
    this.countLabel.text = 3250;
    this.coinLabel.text = '12.8万';
    showStars(this.starsNode, 2);
    showPrice(this.priceNode, COST_TYPE.COIN, 1200);
    showPrice(this.shortPriceNode, COST_TYPE.MONEY, 60, true);
    // The second argument is the moment at which the countdown ends, not its length.
    startCountdown(this.countdownLabel, systemTimeMgr.systemTime + 3600);
    setGrey(this.greyBtn, true);
    // Grey is only a look here: the button must still take the tap that restores its colour.
    onTap(this.greyBtn, () => setGrey(this.greyBtn, false));
    onTap(this.onceBtn, () => {
      // Nothing on this page enables the button again.
      this.onceBtn.interactable = false;
    });
  }
}
register('KitPage', KitPage);
