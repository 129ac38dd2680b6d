/*
 * Finds the compose rules that use the prop and shows one card for each rule, together with the
 * prop's sources. The button leads from the bag to the form where cards are made.
 */
import { fillSlots, onTap } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { formMgr } from '../../core/formMgr';
import { cardRecordOfModel, type ItemRecord } from '../../data/items';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { CardGrid } from '../base/CardGrid';
import { PropPanel } from './PropPanel';

/** The tip of a formula or an ingredient, with the cards that can be made from it. */
export class MaterialTips extends PropPanel {
  cardGridNode!: Node;
  noCardNode!: Node;
  makeCardBtn!: Button;

  protected override wire(): void {
    // Depends on where the panel is shown and not on the prop, so it is set here rather than in
    // `updateData`.
    this.makeCardBtn.node.active = this.isBagForm;
    onTap(this.makeCardBtn, () => this.onClickMakeCard());
  }

  async updateData(prop: ItemRecord): Promise<void> {
    const info = this.showHead(prop);
    if (!info) return;
    const cards = analysesCardConfig
      .getComposeRuleByFormula(info.propID)
      .map(({ cardID }) => cardRecordOfModel(cardID));
    this.noCardNode.active = cards.length === 0;
    await Promise.all([this.showSources(info), fillSlots(this.cardGridNode, CardGrid, cards)]);
  }

  async onClickMakeCard(): Promise<void> {
    // The bag closes only after the other form has opened. If opening it fails with an error, the
    // bag stays.
    await formMgr.openFormPath(FormPath.COMPOSE_FORM);
    formMgr.closeFormPath(FormPath.BAG_FORM);
  }
}
register('MaterialTips', MaterialTips);
