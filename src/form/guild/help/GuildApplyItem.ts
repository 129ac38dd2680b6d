/*
 * Lists applications to join the guild and lets the player accept one, or accept or refuse the
 * whole page. updateGuildApplyData fetches the applications and hands a page of them to the base
 * class, which keeps the selection and switches the buttons. Accepting one applicant fetches the
 * list again, while dealing with all of them leaves the page empty. bindComponent has to finish
 * first, since showing a page needs the list that it sets up.
 */
import { isDoubleTap, onTap } from '../../../components/base';
import { guildServerData } from '../../../data/guildServerData';
import { GUILD_DEAL_APPLY_TYPE } from '../../../define';
import { fetchFor } from '../../../dialog/fetchFor';
import { request } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildApply } from '../../../protocols/records';
import { CandidatePanel } from './CandidatePanel';
import { GuildApplyListItem } from './GuildApplyListItem';

const { AGREE, DISAGREE } = GUILD_DEAL_APPLY_TYPE;
const PAGE_SIZE = 12;

/**
 * The guild is looked up anew for each answer. Without one, nothing is sent and the result is
 * undefined.
 */
function answer({ roleUin }: GuildApply, dealType: GUILD_DEAL_APPLY_TYPE) {
  const guild = guildServerData.getGuildData();
  return guild ? logicClient.ApiDealWithGuildApply(roleUin, guild.guildId, dealType) : undefined;
}

const accept = (apply: GuildApply, guard: Button | null = null) =>
  request(guard, () => answer(apply, AGREE), { lost: null, granted: () => slideTips.addTips('加入公会成功') });
const refuse = (apply: GuildApply) => request(null, () => answer(apply, DISAGREE), { refusal: '' });

/** The players who have applied to join the guild. */
export class GuildApplyItem extends CandidatePanel<GuildApply> {
  disagreeAllApplyBtn!: Button;
  agreeAllApplyBtn!: Button;
  agreeGuildApplyBtn!: Button;

  protected get buttons() {
    return [this.disagreeAllApplyBtn, this.agreeAllApplyBtn, this.agreeGuildApplyBtn];
  }

  async bindComponent(): Promise<void> {
    await this.bindList(GuildApplyListItem);
    onTap(this.agreeGuildApplyBtn, () => this.onClickAgreeGuildApply());
    onTap(this.agreeAllApplyBtn, () => this.dealWithAll((apply) => accept(apply)));
    onTap(this.disagreeAllApplyBtn, () => this.dealWithAll(refuse));
  }

  async updateGuildApplyData(): Promise<void> {
    const guild = guildServerData.getGuildData();
    if (!guild) return;
    const applications = await fetchFor(this, () => logicClient.ApiGetGuildApplyList(guild.guildId));
    // With 15 applications, the last 3 are left out until a later fetch brings them among the
    // first 12. A fetch without a result leaves the old page standing.
    if (applications) this.showPage(applications.slice(0, PAGE_SIZE));
  }

  /** The next applicant is selected at once, so the second half of a double tap must not accept him too. */
  private async onClickAgreeGuildApply(): Promise<void> {
    const apply = this.selected;
    if (!apply || isDoubleTap(this.agreeGuildApplyBtn.node)) return;
    // The list is fetched again only after a success. Otherwise the page and the selection stay,
    // and the player can try again.
    if (await accept(apply, this.agreeGuildApplyBtn)) await this.updateGuildApplyData();
  }
}
register('GuildApplyItem', GuildApplyItem);
