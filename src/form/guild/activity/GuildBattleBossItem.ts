/*
 * Shows the guild's boss, with its hours, number and price, and starts the fight against it.
 * `fetchBoss` is the one way to the server: it stores the boss and its count, from which `draw`
 * then fills the labels. Notifications and taps both go through it. The list of drops comes from
 * the configuration instead, so it is filled once, when the panel is bound.
 */
import { binder, follow, listen, onTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import { hoursText, isWithin } from '../../../core/hours';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { accountServerData } from '../../../data/accountServerData';
import { guildServerData } from '../../../data/guildServerData';
import { GUILD_BUILDING_ID } from '../../../define';
import { FORM_EVENT, SERVER_NOTIFY_CLIENT_FROM } from '../../../define/client';
import { fetchFor } from '../../../dialog/fetchFor';
import { slideTips } from '../../../dialog/slideTips';
import { type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildBossInfo } from '../../../protocols/records';
import { bossOf } from '../../base/standingFigure';
import { fightAlone } from '../../chapter/stageStart';
import { GuildBattlePanel } from './GuildBattlePanel';
import { type AwardSource, GuildBossAwardListItem } from './GuildBossAwardListItem';
import { checkKeys } from './keys';

/** The guild's boss, which depends on the level of one of its buildings, and a list of what the bosses drop. */
export class GuildBattleBossItem extends GuildBattlePanel {
  startTimeLabel!: Label;
  activityTimeLabel!: Label;
  bossCountLabel!: Label;
  awardListNode!: Node;

  battleBossInfo: GuildBossInfo | null = null;
  awardList!: ScrollList<AwardSource>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.startBattleBtn, () => this.onClickStartBattleBoss());
    this.awardList = await setUpList(this.awardListNode, GuildBossAwardListItem, { itemSpaceY: 5 });
    // The panel may have been destroyed while the list was loading.
    if (this.isValid) this.updateGuildBattleRank();
  }

  updateGuildBattleRank(): void {
    this.awardList.updateListData(analysesGuildConfig.getGuildBattleBossList());
  }

  /** All members fight the same bosses, so their number changes when others win, also while the line is broken. */
  override onEnable(): void {
    listen(this, {
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_GUILD_BOSS]: this.updateGuildBattleBossData,
      [FORM_EVENT.CHAT_RESUMED]: this.updateGuildBattleBossData,
    });
  }

  async updateGuildBattleBossData(): Promise<void> {
    const building = guildServerData.getGuildBuildingById(GUILD_BUILDING_ID.BATTLE);
    if (!building) return;
    // Without an answer the panel keeps what it shows. When the server names no boss, the
    // configured one for the building's level takes its place, so that the panel still has
    // something to draw.
    const served = await fetchFor(this, () => this.fetchBoss(), 'row');
    if (served === undefined) return;
    if (!served) {
      this.battleBossInfo =
        analysesGuildConfig.getGuildBossInfoByLevel(building.level, systemTimeMgr.systemTime) ?? null;
    }
    await follow(this, this.draw);
  }

  /** Fetches the boss and the number of bosses left. Null when the server names no boss; undefined without an answer. */
  private async fetchBoss(): Promise<GuildBossInfo | null | undefined> {
    const boss = await logicClient.ApiRequestStartGuildBossBattle();
    if (!boss) return boss;
    // Stored by the boss's id, because `draw` looks the count up there before it turns to the
    // record.
    guildServerData.updateGuildBossCount(boss.uniqueId, countForGroup(boss));
    this.battleBossInfo = boss;
    return boss;
  }

  private async draw(): Promise<void> {
    const boss = this.battleBossInfo;
    this.showBuilding(GUILD_BUILDING_ID.BATTLE);
    if (!boss) return;
    // A negative count makes the label fall back on the boss record. Zero is a real count and is
    // shown as 0.
    const counted = guildServerData.getGuildBossCountById(boss.uniqueId);
    this.startTimeLabel.text = `开始时间:${boss.startData}`;
    this.activityTimeLabel.text = hoursText(boss);
    this.bossCountLabel.text = `剩余数量:${counted < 0 ? countForGroup(boss) : counted}`;
    this.startBattleBtn.interactable = isWithin(boss);
    this.showCost(boss);
    await this.showBossHead(boss.mapId ? bossOf(boss.mapId) : undefined);
  }

  async onClickStartBattleBoss(): Promise<void> {
    if (!guildServerData.getGuildData()) return;
    // The boss couldn't be fetched before. This tap only shows it, so that the player knows whom he will fight.
    if (!this.battleBossInfo) return this.updateGuildBattleBossData();
    // Fetched again at the tap, so that hours, price and number are checked against the server's
    // present answer and not against what was drawn earlier. A boss from the configuration can't
    // be fought this way: if the server still names none, the tap ends here.
    const boss = await fetchFor(this, () => this.fetchBoss(), 'start');
    if (!boss) return;
    if (!isWithin(boss)) slideTips.addTips('活动时间未到');
    else if (!checkKeys(boss)) return;
    else if (boss.mapId && (boss.bossCount ?? 0) > 0) fightAlone(boss.mapId);
  }
}
register('GuildBattleBossItem', GuildBattleBossItem);

/**
 * The number of bosses that the player's own server group may still see: the total, limited by the
 * group's entry if there is one. With a total of 10, an entry of 4 gives 4, while an entry of 12
 * or none gives 10. A missing total counts as 0.
 */
function countForGroup({ bossCount = 0, arrLogicGroupCountList = [] }: GuildBossInfo): number {
  const ownGroupId = accountServerData.getCurrentGroup()?.logicGroupId ?? 0;
  const cap = arrLogicGroupCountList.find(({ logicGroupId }) => logicGroupId === ownGroupId);
  return Math.min(bossCount, cap?.bossCount ?? bossCount);
}
