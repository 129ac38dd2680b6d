/*
 * Shows the guild's data and lets leaders change its bulletin, its name and the limits for
 * joining. Control starts in updateGuildSetUp, whose updateGuildData fills the labels, picks the
 * buttons for the player's post and hands the settings to showSettings. Three records work
 * together: `limits` is the choice on the screen, `saved` is what the server told, and `cells` are
 * the grids that show the choice. bindComponent has to finish first, since it binds the fields and
 * makes the cells.
 */
import { BinderForm, binder, fillSlots, follow, onTap, setShown } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { plainName } from '../../../core/words';
import { guildServerData } from '../../../data/guildServerData';
import { roleValue } from '../../../data/roleServerData';
import { ROLE_BASE_ID } from '../../../define';
import { FormPath, SELECT_STATUS } from '../../../define/client';
import { askBeforeLoss } from '../../../dialog/ask';
import { baseTips } from '../../../dialog/messageBox';
import { onRequest, request } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildData } from '../../../protocols/records';
import { checkLeader, hasGuild, isChief, isLeader, ownPost } from '../rules';
import { GuildApplyLimitListGrid, type LimitChoice } from './GuildApplyLimitListGrid';
import { onUpdateBulletin } from './onUpdateBulletin';

const LIMITS = ['level', 'vip'] as const;
type Limit = (typeof LIMITS)[number];

/**
 * A cell is marked when its value equals the limit, so a limit that isn't listed here, such as
 * level 45, leaves the whole row unmarked.
 */
const CHOICES: Record<Limit, LimitChoice[]> = {
  level: [40, 50, 60, 70].map((value) => ({ value, desc: `lv.${value}` })),
  vip: [1, 3, 4, 7].map((value) => ({ value, desc: `vip.${value}` })),
};

/**
 * Shared by quitting and dissolving. Both end the player's membership, so the guild's form is
 * closed instead of showing a message over it.
 */
const LEAVING = { as: 'toast', lost: null, done: () => formMgr.closeFormPath(FormPath.GUILD_FORM) } as const;

/**
 * The guild's name and numbers, its settings, which only leaders can change, and the buttons to leave or dissolve it.
 */
export class GuildSetUpItem extends BinderForm {
  guildNameLabel!: Label;
  guildIdLabel!: Label;
  chiefManNameLabel!: Label;
  memberCountLabel!: Label;
  maxMemberCountLabel!: Label;
  contributionLabel!: Label;
  ownContributionLabel!: Label;
  bulletinEditBox!: EditBox;
  levelSlotsNode!: Node;
  vipSlotsNode!: Node;
  leaderHintsNode!: Node;
  updateGuildLimitBtn!: Button;
  updateBulletinBtn!: Button;
  updateGuildNameBtn!: Button;
  quitGuildBtn!: Button;
  deleteGuildBtn!: Button;

  /** The limits that the save button sends; 0 for none. */
  private readonly limits: Record<Limit, number> = { level: 0, vip: 0 };
  /** The settings that the server told last. A leader's unsaved changes are found by comparing with them. */
  private saved = { level: 0, vip: 0, bulletin: '' };
  /**
   * Empty until `offer` has filled the slots; until then `choose` stores a limit but has no cell
   * to mark.
   */
  private readonly cells: Record<Limit, GuildApplyLimitListGrid[]> = { level: [], vip: [] };

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onUpdateBulletin(this.updateBulletinBtn, this.bulletinEditBox, '更新公告成功,可前往公会聊天发布招聘');
    onRequest(this.updateGuildLimitBtn, () => this.onClickUpdateGuildLimit(), {
      as: 'toast',
      lost: null,
      granted: () => baseTips.openView('更新成功'),
    });
    onTap(this.updateGuildNameBtn, () => formMgr.openFormPath(FormPath.UPDATE_GUILD_NAME_FORM));
    onTap(this.quitGuildBtn, () => this.onClickQuitGuild());
    onTap(this.deleteGuildBtn, () => this.onClickDeleteGuild());
    // Both rows of cells are made at the same time, and both must exist before updateGuildSetUp
    // marks the chosen ones.
    await Promise.all([this.offer('level', this.levelSlotsNode), this.offer('vip', this.vipSlotsNode)]);
  }

  async updateGuildSetUp(): Promise<void> {
    await follow(this, this.updateGuildData);
    // Drops limits that were chosen but not saved when the panel was last open. This has to come
    // after updateGuildData, which brings `saved` up to date. Unsaved bulletin text isn't reset
    // here.
    for (const limit of LIMITS) this.choose(limit, this.saved[limit]);
  }

  updateGuildData(): void {
    // Comes before the check for a guild, so that the buttons fit the player's post even when
    // there is no guild data to show.
    this.showButtons();
    const guild = guildServerData.getGuildData();
    if (!guild) return;
    this.guildNameLabel.text = plainName(guild.guildName);
    this.guildIdLabel.text = guild.guildId;
    this.chiefManNameLabel.text = plainName(guild.chiefManName);
    this.memberCountLabel.text = guild.memberCount;
    this.maxMemberCountLabel.text = guild.maxMemberCount;
    this.contributionLabel.text = guild.contribution;
    // Without a post the label keeps its former text.
    if (ownPost()) this.ownContributionLabel.text = roleValue(ROLE_BASE_ID.GUILD_CONTRIBUTION);
    this.showSettings(guild);
  }

  /** Shows the server's settings, except those that the player, as a leader, is changing at the moment. */
  private showSettings({ guildLimitLevel: level, guildLimitVipLevel: vip, bulletin }: GuildData): void {
    // The old settings must be kept before `saved` is replaced, because a difference from them is
    // what marks a change by the leader. Say 50 was saved and the server now sends 40: a leader
    // who still has 50 chosen gets 40, while one who has picked 60 keeps 60. In both cases
    // `saved.level` becomes 40, the base for the next comparison.
    const before = this.saved;
    const box = this.bulletinEditBox;
    this.saved = { level, vip, bulletin };
    if (!isLeader() || box.text === before.bulletin) box.text = bulletin;
    for (const limit of LIMITS) {
      if (!isLeader() || this.limits[limit] === before[limit]) this.choose(limit, this.saved[limit]);
    }
  }

  private showButtons(): void {
    const forLeaders = [
      this.updateGuildLimitBtn,
      this.updateBulletinBtn,
      this.updateGuildNameBtn,
      this.leaderHintsNode,
    ];
    setShown(isLeader(), ...forLeaders);
    setShown(isChief(), this.deleteGuildBtn);
    setShown(!isChief(), this.quitGuildBtn);
    // Other members can still read the bulletin in the box but can't edit it.
    this.bulletinEditBox.enabled = isLeader();
  }

  /**
   * Makes a cell for each choice of one limit and keeps the cells for `choose`. Each tap reports
   * the limit along with the choice, since the level and VIP cells share one handler.
   */
  private async offer(limit: Limit, slots: Node | null): Promise<void> {
    this.cells[limit] = await fillSlots(slots, GuildApplyLimitListGrid, CHOICES[limit], {
      onMake: (cell) => cell.addGridEvent((_cell, choice: LimitChoice) => this.onClickChoice(limit, choice)),
    });
  }

  /** A tap on the chosen limit removes it. */
  private onClickChoice(limit: Limit, { value }: LimitChoice): void {
    if (ownPost() && !isLeader()) slideTips.addTips('会员没有权限更新');
    else this.choose(limit, value === this.limits[limit] ? 0 : value);
  }

  /**
   * Sets a limit and marks its cell. For 0 no choice is found, so `chosen` is null and no cell
   * matches. For example, with 50 chosen, a tap on 50 leads here with 0, and a tap on 60 with 60.
   */
  private choose(limit: Limit, value: number): void {
    this.limits[limit] = value;
    const chosen = CHOICES[limit].find((choice) => choice.value === value) ?? null;
    for (const cell of this.cells[limit]) cell.updateItemStatus(chosen, SELECT_STATUS.SELECT);
  }

  /**
   * Sends both limits together, so saving a new level also sends the VIP limit that is chosen at
   * that moment. Without a leader's post it returns undefined and sends nothing.
   */
  private onClickUpdateGuildLimit() {
    return checkLeader() ? logicClient.ApiUpdateGuildLimit(this.limits.level, this.limits.vip) : undefined;
  }

  private onClickDeleteGuild(): unknown {
    const guild = guildServerData.getGuildData();
    const dissolve = () => request(this.deleteGuildBtn, () => logicClient.ApiDeleteGuild(), LEAVING);
    const question = `解散后不能恢复，${guild?.memberCount}名成员都会失去公会。\n是否确定解散？`;
    // isChief is tested before the question and also handed to askBeforeLoss, because the player's
    // post can change while the question is open.
    return isChief() && askBeforeLoss(question, dissolve, isChief);
  }

  private onClickQuitGuild(): unknown {
    const quit = () => request(this.quitGuildBtn, () => logicClient.ApiQuitGuild(), LEAVING);
    // The chief can't quit; he has to transfer the guild or dissolve it. The same test serves
    // before the question and within askBeforeLoss.
    const mayQuit = () => hasGuild() && !isChief();
    return mayQuit() && askBeforeLoss('你是否确定要退出公会?', quit, mayQuit);
  }
}
register('GuildSetUpItem', GuildSetUpItem);
