import { BaseForm, onTap } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { FormPath } from '../../define/constant';
import type { Button, Label } from '../../engine';
import { leadTo } from '../base/leadTo';
import { vitalityText } from './stageStart';

/** The base of pop-ups from which a stage is started. Their prefab has a `closeBtn` and the `vitalityCost`. */
export class StageScreen extends BaseForm {
  closeBtn!: Button;
  costVitalityText!: Label;
  costVitalityLabel!: Label;
  addVitalityBtn!: Button;

  override loadForm(): unknown {
    this.closeWith(this.closeBtn);
    onTap(this.addVitalityBtn, () => leadTo(FormPath.DAILY_RECHARGE_FROM));
    return undefined;
  }

  /**
   * Vitality is bought, and spent on sweeps, in pop-ups above this one: this belongs to what a screen draws again.
   * Without a map the line stays as it is.
   */
  protected showCost(map: MapInfo | null | undefined): void {
    if (map) this.costVitalityLabel.text = vitalityText(map);
  }
}
