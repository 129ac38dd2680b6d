/*
 * Collects a name, a declaration and a choice about entry, and asks the server to found a guild
 * with them. A tap on the create button checks both texts, asks the player to pay if there is a
 * price, and then sends the request. The good news isn't told on the reply but in hideForm, which
 * looks at the guild data and takes a new chief to his guild.
 */
import { BaseForm, onTap } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { COST_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import { askToPay } from '../../../dialog/ask';
import { request, UNHEARD } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type EditBox, type Label, register, type Toggle } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';
import { trimmed } from '../../base/typed';
import { checkBulletin, checkName, hasGuild, hasNoGuild } from '../rules';
import { costNote, costQuestion, foundingCost } from './foundingCost';

const SUGGESTION = '桐木社';
/**
 * Goes into the request only when the check box is ticked. Otherwise both limits keep the 0 from
 * BLANK.
 */
const OPEN_DOOR = { guildLimitLevel: 40, guildLimitVipLevel: 1 };
/**
 * GuildData requires all of these fields, so a new guild starts from zeros and empty texts. The
 * object is only spread into new ones, which keeps it blank for the next attempt.
 */
const BLANK: GuildData = {
  guildId: 0,
  guildName: '',
  server: 0,
  chiefMan: 0,
  chiefManName: '',
  guildExp: 0,
  bulletin: '',
  memberCount: 0,
  guildWood: 0,
  guildSteel: 0,
  guildCement: 0,
  guildBuilding: '',
  guildLimitLevel: 0,
  guildLimitVipLevel: 0,
  contribution: 0,
  maxMemberCount: 0,
};

/** Lets a player found a guild. */
export class CreateGuildForm extends BaseForm {
  static override prefabPath = FormPath.CRATE_GUILD_FORM;
  override onlyWhile = hasNoGuild;

  cancelBtn!: Button;
  createBtn!: Button;
  nameEditBox!: EditBox;
  bulletinEditBox!: EditBox;
  limitToggle!: Toggle;
  costNoteLabel!: Label;

  override loadForm(): void {
    this.closeWith(this.cancelBtn);
    onTap(this.createBtn, () => this.onClickCreate());
  }

  override initForm(): void {
    this.nameEditBox.text = SUGGESTION;
    this.bulletinEditBox.text = SUGGESTION;
    this.costNoteLabel.text = costNote();
  }

  /** The news of his guild closes this screen, also after a lost reply, and leads its founder there. */
  override hideForm(): void {
    // Without a guild the left side is undefined and differs from the player's ID, so closing the
    // screen without founding one gives no message and opens nothing.
    if (guildServerData.getGuildData()?.chiefMan !== roleServerData.getCurrentUin()) return;
    slideTips.addTips('创建公会成功');
    void formMgr.openFormPath(FormPath.GUILD_FORM);
  }

  private onClickCreate(): unknown {
    const guildName = trimmed(this.nameEditBox);
    const bulletin = this.bulletinEditBox.text;
    if (!checkName(guildName) || !checkBulletin(bulletin)) return;
    // The order of the spreads matters, since later fields replace the blank ones. Ticked, the
    // limits become 40 and 1; unticked, false is spread, which adds nothing. The texts are taken
    // at the tap, before the question about the price.
    const create = () => this.create({ ...BLANK, guildName, bulletin, ...(this.limitToggle.checked && OPEN_DOOR) });
    const price = { costType: COST_TYPE.MONEY, costValue: foundingCost() };
    // A price of 0 skips the question and founds the guild at once.
    return price.costValue ? askToPay(costQuestion(), price, create, hasNoGuild) : create();
  }

  private create(guildData: GuildData): Promise<unknown> {
    return request(this.createBtn, () => logicClient.ApiCreateGuild(guildData), {
      as: 'toast',
      // A lost reply doesn't mean a failed request. If the player has a guild by now, the founding
      // went through and the message is empty; otherwise he gets UNHEARD.
      lost: () => (hasGuild() ? '' : UNHEARD),
    });
  }
}
register('CreateGuildForm', CreateGuildForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.CRATE_GUILD_FORM]: CreateGuildForm;
  }
}
