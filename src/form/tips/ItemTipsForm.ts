import { BaseForm } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { AUDIO_FILE_PATH } from '../../define';
import { FORM_TYPE } from '../../define/constant';
import type { Node } from '../../engine';
import { TipHost } from '../bag/TipHost';

/** A pop-up with one tip panel. Any touch that no control keeps for itself closes it. */
export abstract class ItemTipsForm extends BaseForm {
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  tipsNode: Node | null = null;
  trayNode: Node | null = null;
  tips: TipHost | null = null;

  override loadForm(): void {
    this.tips = new TipHost(this.tipsNode!);
    this.node.on('touch-start', () => this.onClickClose());
  }

  /** The tray is only there to carry a panel. */
  override onEnable(): void {
    this.trayNode!.active = this.tips!.current !== null;
  }

  onClickClose(): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    this.close();
  }
}
