/*
 * Writes three of the role's base values into labels. Enabling the panel hands `showValues` to
 * `follow`, and each run reads all three values again, so nothing is cached here.
 */
import { BinderForm, follow } from '../../components/base';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { type Label, register } from '../../engine';

export class PursePanel extends BinderForm {
  coinLabel!: Label;
  moneyLabel!: Label;
  diamondLabel!: Label;

  override onEnable(): void {
    void follow(this, this.showValues);
  }

  private showValues(): void {
    this.coinLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN);
    this.moneyLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.MONEY);
    // The diamonds are read under the id `INSURANCE`, whose name differs from that of the label.
    this.diamondLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.INSURANCE);
  }
}
register('PursePanel', PursePanel);
