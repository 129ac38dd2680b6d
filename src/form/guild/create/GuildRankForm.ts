/*
 * Shows the season's ranking of guilds with the details of one of them beside it. Opening the form
 * clears the details, fetches the ranking and picks its first guild; a tap on a row picks another.
 * showDetails keeps the chosen guild in guildData, which is where applying takes it from. A search
 * leaves the ranking alone and opens its results in another form.
 */
import { BaseForm, onTap, playTap, setShown } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { formMgr } from '../../../core/formMgr';
import { plainName, plainWords } from '../../../core/words';
import { accountServerData } from '../../../data/accountServerData';
import { GUILD_MAX_LIMIT } from '../../../define';
import { FormPath } from '../../../define/client';
import { fetchFor } from '../../../dialog/fetchFor';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';
import { checkSearch, hasNoGuild } from '../rules';
import { applyTo } from './applyTo';
import { GuildRankListItem } from './GuildRankListItem';

/**
 * Takes the place of the declaration while no guild is chosen.
 */
const WELCOME = '欢迎来到厨灶守城,快点创建一个公会邀请其他玩家一起来来建设美食的世界';

/** For players without a guild: a list of guilds that they can apply to, a search, and a button to found one. */
export class GuildRankForm extends BaseForm {
  static override prefabPath = FormPath.GUILD_RANK_FORM;
  override onlyWhile = hasNoGuild;

  closeBtn!: Button;
  searchBtn!: Button;
  createBtn!: Button;
  applyBtn!: Button;
  searchEditBox!: EditBox;
  guildIdLabel!: Label;
  guildNameLabel!: Label;
  bulletinLabel!: Label;
  guildListNode!: Node;
  guildList!: ScrollList<GuildData>;
  /** The guild whose details are shown. */
  guildData: GuildData | null = null;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.searchBtn, () => this.onClickSearch());
    onTap(this.applyBtn, () => this.onClickApply());
    onTap(this.createBtn, () => formMgr.openFormPath(FormPath.CRATE_GUILD_FORM));
    // loadRanking writes into guildList, so the list is awaited here, and the promise of loadForm
    // resolves only once it exists.
    this.guildList = await setUpList(this.guildListNode, GuildRankListItem, {
      rowCount: 10,
      itemSpaceY: 6,
      // The cell's index goes along with the guild, because selectOnly is called with an index.
      callBack: (cell, guild) => this.onClickGuild(guild, cell.scrollItemIdx),
    });
  }

  override initForm(): Promise<void> {
    // Drops the guild of an earlier opening and hides the apply button, so that nobody applies to
    // it while the new ranking is on its way.
    this.showDetails(undefined);
    return this.loadRanking();
  }

  private async loadRanking(): Promise<void> {
    const guilds = await fetchFor(this, () => logicClient.ApiGetGuildSeasonRankDataList());
    // Without a result the details stay empty and the list keeps its rows.
    if (!guilds) return;
    this.guildList.updateListData(guilds);
    this.guildList.selectOnly(0);
    // An empty ranking gives undefined here, which leaves the welcome text and no apply button.
    this.showDetails(guilds[0]);
  }

  private showDetails(guild: GuildData | undefined): void {
    this.guildData = guild ?? null;
    setShown(guild !== undefined, this.applyBtn);
    this.guildIdLabel.text = guild ? `公会id:${guild.guildId}` : '';
    this.guildNameLabel.text = plainName(guild?.guildName);
    // Only null and undefined bring up the welcome text. A guild whose declaration is an empty
    // string shows none.
    this.bulletinLabel.text = plainWords(guild?.bulletin ?? WELCOME, GUILD_MAX_LIMIT.BULLETIN_LENGTH);
  }

  private onClickGuild(guild: GuildData, index: number): void {
    playTap();
    this.guildList.selectOnly(index);
    this.showDetails(guild);
  }

  private async onClickSearch(): Promise<void> {
    const name = this.searchEditBox.text.trim();
    if (!checkSearch(name)) return;
    const found = await fetchFor(this, () => logicClient.ApiSearchGuildDataByName(name), 'search');
    // No result and an empty result differ: the first ends here without a word from this method,
    // the second goes on to the tip that nothing was found.
    if (!found) return;
    if (found.length) await formMgr.openFormPath(FormPath.GUILD_SEARCH_GUILD_FORM, found);
    else slideTips.addTips('未找到对应的公会');
  }

  private onClickApply(): unknown {
    const guild = this.guildData;
    if (!guild) return;
    // The player can apply only to guilds of his own logic server. Without a current group the
    // left side is undefined, so he gets the tip instead.
    const isNear = accountServerData.getCurrentGroup()?.logicGroupId === guild.server;
    return isNear ? applyTo(this.applyBtn, guild) : slideTips.addTips('不在同一个逻辑服不能申请加入');
  }
}
register('GuildRankForm', GuildRankForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_RANK_FORM]: GuildRankForm;
  }
}
