import { BaseForm, onTap, setShown } from '../../components/base';
import { FORM_TYPE, FormPath } from '../../define/client';
import { game, input, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';

/**
 * Tells that the connection is being regained, see connection.ts. Meanwhile it covers the screen, and a tap starts the next
 * attempt. It doesn't cover a battle: that goes on.
 */
export class ReconnectForm extends BaseForm {
  static override prefabPath = FormPath.RECONNECT_FORM;
  override formType = FORM_TYPE.UI_LOADING;

  coverNode!: Node;
  tipLabel!: Label;
  hintLabel!: Label;

  override loadForm(): void {
    onTap(this.coverNode, () => void logicClient.reconnectNow());
  }

  override initForm(text: string, isCovering = true, doesTapHelp = true): void {
    this.tipLabel.text = text;
    setShown(isCovering, this.coverNode);
    setShown(isCovering && doesTapHelp, this.hintLabel);
  }

  /** Called for each further attempt, which may begin while the screen is still being loaded. */
  override openedAgain(...opening: Parameters<ReconnectForm['initForm']>): void {
    this.initForm(...opening);
  }

  /** It goes by itself, perhaps just as the player taps it once more. He has chosen nothing of what lies below. */
  override hideForm(): void {
    if (this.coverNode.activeInHierarchy) input.renew(game.root);
  }
}
register('ReconnectForm', ReconnectForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RECONNECT_FORM]: ReconnectForm;
  }
}
