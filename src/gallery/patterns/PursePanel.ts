import { BinderForm, listen } from '../../components/base';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import { type Label, register } from '../../engine';

export class PursePanel extends BinderForm {
  coinLabel: Label | null = null;
  moneyLabel: Label | null = null;
  diamondLabel: Label | null = null;

  override onEnable(): void {
    listen(this, { [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_BASE_VALUE]: this.showValues });
    this.showValues();
  }

  private showValues(): void {
    this.coinLabel!.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.COIN);
    this.moneyLabel!.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.MONEY);
    this.diamondLabel!.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.INSURANCE);
  }
}
register('PursePanel', PursePanel);
