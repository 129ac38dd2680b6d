import { BaseForm, onTap } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { COST_TYPE, GAME_CODE } from '../../../define';
import { FormPath } from '../../../define/client';
import { askToPay } from '../../../dialog/ask';
import { request, UNHEARD } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type EditBox, type Label, register, type Toggle } from '../../../engine';
import { findGuild } from '../../../net/guildLoading';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';
import { trimmed } from '../../base/typed';
import { checkBulletin, checkName, hasNoGuild } from '../rules';
import { costNote, costQuestion, foundingCost } from './foundingCost';

const SUGGESTION = '桐木社';
const OPEN_DOOR = { guildLimitLevel: 40, guildLimitVipLevel: 1 };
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
  /** Whether a guild was asked for and its screen hasn't been opened yet. */
  private isFounding = false;

  override loadForm(): void {
    this.closeWith(this.cancelBtn);
    onTap(this.createBtn, () => this.onClickCreate());
  }

  override initForm(): void {
    this.nameEditBox.text = SUGGESTION;
    this.bulletinEditBox.text = SUGGESTION;
    this.costNoteLabel.text = costNote();
  }

  /** Opens the new guild when this screen closes because the player has one: the reply itself may have been lost. */
  override hideForm(): void {
    if (guildServerData.getGuildData()?.chiefMan === roleServerData.getCurrentUin()) this.enterGuild();
  }

  private onClickCreate(): unknown {
    const guildName = trimmed(this.nameEditBox);
    const bulletin = this.bulletinEditBox.text;
    if (!checkName(guildName) || !checkBulletin(bulletin)) return;
    const create = () => this.create({ ...BLANK, guildName, bulletin, ...(this.limitToggle.checked && OPEN_DOOR) });
    const price = { costType: COST_TYPE.MONEY, costValue: foundingCost() };
    return price.costValue ? askToPay(costQuestion(), price, create, hasNoGuild) : create();
  }

  private create(guildData: GuildData): Promise<unknown> {
    this.isFounding = true;
    return request(this.createBtn, () => logicClient.ApiCreateGuild(guildData), {
      as: 'toast',
      granted: () => this.enterOnceKnown(),
      // Who has a guild already may have founded it by an earlier tap whose reply was lost.
      refused: ({ code }) => (this.isFounding = code === GAME_CODE.GUILD_HAS_ALREADY),
      lookAgain,
    });
  }

  /** The reply need not name the guild: a message tells of it then, perhaps so late that only `hideForm` enters. */
  private async enterOnceKnown(): Promise<void> {
    if (await findGuild(logicClient)) this.enterGuild();
    else slideTips.addTips(UNHEARD);
  }

  private enterGuild(): void {
    if (!this.isFounding) return;
    this.isFounding = false;
    // Who has closed this screen meanwhile and opened it again is led there by the other one too.
    if (formMgr.checkFormIsLoading(FormPath.GUILD_FORM) || formMgr.checkFormIsShowing(FormPath.GUILD_FORM)) return;
    slideTips.addTips('创建公会成功');
    void formMgr.openFormPath(FormPath.GUILD_FORM);
  }
}
register('CreateGuildForm', CreateGuildForm);

async function lookAgain() {
  const guildData = await findGuild(logicClient);
  return guildData ? { code: GAME_CODE.SUCCESS, guildData } : guildData === null ? (false as const) : undefined;
}

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.CRATE_GUILD_FORM]: CreateGuildForm;
  }
}
