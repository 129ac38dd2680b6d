/*
 * Shows a text from the game's configuration as a list of paragraphs, with a title that the caller
 * supplies. It shares its paragraph items with `AgeTipForm`.
 */
import { BaseForm } from '../../components/base';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { FormPath } from '../../define/client';
import { type Button, type Label, register, type ScrollView } from '../../engine';
import { paragraphOf } from '../base/screens/paragraphs';
import { showParagraphs } from '../base/screens/textPage';
import { ProtocolListItem } from './ProtocolListItem';

/** Shows an agreement from the game's own texts, where the host demands that. */
export class GameProtocolForm extends BaseForm {
  static override prefabPath = FormPath.GAME_PROTOCOL_FORM;

  titleLabel!: Label;
  closeBtn!: Button;
  protocolScrollViewNode!: ScrollView;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  /**
   * `type` only selects the text, and `typeName` is only shown, so the caller must pass two that
   * belong together.
   */
  override initForm(type: string, typeName: string): Promise<void> {
    this.titleLabel.text = typeName;
    // An unknown type gives an empty page under its title instead of an error.
    const lines = analysesGameConfig.distGameProtocols[type] ?? [];
    return showParagraphs(this.protocolScrollViewNode, ProtocolListItem, lines.map(paragraphOf));
  }
}
register('GameProtocolForm', GameProtocolForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GAME_PROTOCOL_FORM]: GameProtocolForm;
  }
}
