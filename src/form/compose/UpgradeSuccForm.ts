/*
 * Shows a card under a title that the caller chooses, with a looping effect. loadForm wires the
 * buttons and loads the effect, while initForm fills in the title, the name and the card.
 */
import { BaseForm, SkeletonView } from '../../components/base';
import { modelNameOf } from '../../data/items';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import type { CardData } from '../../protocols/records';
import { cardEntry } from '../base/cardChoices';
import { showCard } from './cells';

const SPARKLE = 'spine/skills/0x80000003/root';

/** Celebrates a card that has reached a high star or a new form. */
export class UpgradeSuccForm extends BaseForm {
  static override prefabPath = FormPath.UPGRADE_SUCC_FORM;

  closeBtn!: Button;
  shareBtn!: Button;
  formTitleLabel!: Label;
  cardNameLabel!: Label;
  upgradeCardNode!: Node;
  succViewNode!: Node;

  /**
   * The buttons are wired before the wait, so they work while the effect is still loading. If
   * loading fails, the form just stays without it.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.closeWith(this.shareBtn);
    const effect = SkeletonView.create(this.succViewNode, 'effect');
    if (await effect.load(SPARKLE)) effect.loop('IDLE1');
  }

  override initForm(title: string, card: CardData): void {
    this.formTitleLabel.text = title;
    this.cardNameLabel.text = modelNameOf(card.cardId);
    // showCard reuses a cell that the node already holds, so another call replaces the card
    // instead of adding a second one.
    showCard(this.upgradeCardNode, cardEntry(card));
  }
}
register('UpgradeSuccForm', UpgradeSuccForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.UPGRADE_SUCC_FORM]: UpgradeSuccForm;
  }
}
