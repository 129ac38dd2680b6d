import { BaseForm, onTap } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Button, Label } from '../../engine';
import { vitalityText } from './stageStart';

/** The base of pop-ups from which a stage is started. Their prefab has a `closeBtn` and the `vitalityCost`. */
export class StageScreen extends BaseForm {
  closeBtn!: Button;
  costVitalityText!: Label;
  costVitalityLabel!: Label;
  addVitalityBtn!: Button;

  override loadForm(): unknown {
    this.closeWith(this.closeBtn);
    onTap(this.addVitalityBtn, () => formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
    return undefined;
  }

  /**
   * Shows what the stage costs; without a map, the text stays as it is. Call this whenever the screen draws again,
   * because vitality can be bought and spent in pop-ups above it.
   */
  protected showCost(map: MapInfo | null | undefined): void {
    if (map) this.costVitalityLabel.text = vitalityText(map);
  }
}
