// Spare: the servers don't have a request for this yet.

import { setGrey } from '../../components/kit';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { vipBonus } from '../../config/upgradeBonus';
import { MathUtil } from '../../core/mathUtil';
import { modelNameOf } from '../../data/items';
import { roleValue } from '../../data/roleServerData';
import { CARD_MAX_LEVEL, COST_TYPE, ROLE_BASE_ID, ROLE_SKILL_TYPE } from '../../define';
import { HELP_POP_UP_TYPE } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import type { CardEntry } from '../base/cardChoices';
import { percent } from '../base/percent';
import { heldCard, showCard } from './cells';
import { ownSkillBonus } from './chances';
import { modelIDOf } from './lists';
import { GamblePanel } from './WorkPanel';

const { CHEESE, INSURANCE, MONEY } = COST_TYPE;
/**
 * Looked up by `costType`; the text under 0 invites the player to choose one of the two paid ways.
 */
const TIPS: Record<number, string> = {
  0: '选中钻石或元宝强化,大幅度提升成功率',
  [INSURANCE]: '使用钻石副卡不消失,主卡会被绑定',
  [MONEY]: '使用元宝副卡不消失,主卡绑定状态不变',
};

/** Shows what the next star of a mouse would cost in cheese. */
export class MouseUpgrade extends GamblePanel {
  protected readonly help = HELP_POP_UP_TYPE.UPGRADE_CARD;

  upgradeCardNode!: Node;
  nextCardNode!: Node;
  upgradeCardNameLabel!: Label;
  nextCardNameLabel!: Label;
  cheeseCurrencyLabel!: Label;
  upgradeTipLabel!: Label;
  attrLabel!: Label;
  mouseUpgradeBtn!: Button;

  private mouse: CardEntry | null = null;

  protected get chosen() {
    return [this.mouse];
  }

  /**
   * The rule is filed under the star to be reached, so a mouse with 4 stars asks for 5.
   * `CardUpgrade` asks with the present star instead.
   */
  private get rule() {
    return this.mouse && analysesCardConfig.getMouseUpgradeRuleByIDLevel(modelIDOf(this.mouse), this.mouse.level + 1);
  }

  initMouseUpgrade(): void {
    this.mouse = null;
    this.clearPayment();
    this.draw();
  }

  updateUpgradeMouseData(card: CardEntry): void {
    // A second tap on the chosen mouse empties the panel. A mouse that already has the highest
    // star isn't taken, and the former choice stays.
    if (card.uniqueId === this.mouse?.uniqueId) this.initMouseUpgrade();
    else if (card.level < CARD_MAX_LEVEL) this.mouse = card;
    this.draw();
    this.report();
  }

  private costOf(currency: number): number {
    // The sign in the config doesn't matter: -300 and 300 both give 300. A missing rule or
    // currency costs 0.
    return Math.abs(this.rule?.distCostCurrency[currency] ?? 0);
  }

  protected override flip(mark: Node, other: Node): void {
    // If the next star has a cost in neither of the two currencies, the marks don't react. Without
    // a mouse they can still be flipped.
    if (!this.mouse || this.costOf(INSURANCE) || this.costOf(MONEY)) super.flip(mark, other);
  }

  draw(): void {
    this.mouse = heldCard(this.mouse?.uniqueId);
    const { mouse } = this;
    const star = mouse?.level ?? 0;
    const values = (mouse && analysesCardConfig.getCardStarByID(modelIDOf(mouse))?.arrStarValues) ?? [];
    // Everybody has the bonus of the first VIP level here.
    const factor = Math.abs(vipBonus(1)) + ownSkillBonus(ROLE_SKILL_TYPE.CARD_UPGRADE);
    // The chance is 0 without a rule. With 0.3 in the rule and a factor of 1.2 it is 0.36.
    const chance = Math.abs(this.rule?.distProbability[CHEESE] ?? 0) * factor;
    showCard(this.upgradeCardNode, mouse, () => this.updateUpgradeMouseData(mouse!));
    // A copy with the next star, so the mouse that is held isn't altered.
    showCard(this.nextCardNode, mouse && { ...mouse, level: star + 1 });
    this.upgradeCardNameLabel.text = mouse ? modelNameOf(mouse.cardId) : '';
    this.nextCardNameLabel.text = this.upgradeCardNameLabel.text;
    this.probabilityLabel.text = mouse ? percent(chance) : '0';
    // Shows the gain, not the total: with values [10, 12, 15], star 1 gives 15 - 12 = "+3". Past
    // the end of the table the present value stands in for the next one, so star 2 gives "+0".
    this.attrLabel.text = mouse ? `+${(values[star + 1] ?? values[star] ?? 0) - (values[star] ?? 0)}` : '0';
    this.costCoinLabel.text = MathUtil.toFixedWan(this.costOf(CHEESE), 0);
    this.costInsuranceLabel.text = MathUtil.toFixedWan(this.costOf(INSURANCE));
    this.costMoneyLabel.text = MathUtil.toFixedWan(this.costOf(MONEY));
    this.cheeseCurrencyLabel.text = MathUtil.toFixedWan(roleValue(ROLE_BASE_ID.CHEESE), 0);
    this.upgradeTipLabel.text = TIPS[this.costType];
    // This covers an empty panel too, since the chance is then 0.
    setGrey(this.mouseUpgradeBtn, chance <= 0);
  }
}
register('MouseUpgrade', MouseUpgrade);
