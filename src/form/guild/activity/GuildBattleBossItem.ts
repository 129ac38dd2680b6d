import { binder, newestRequest, onTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { accountServerData } from '../../../data/accountServerData';
import { guildServerData } from '../../../data/guildServerData';
import { GAME_CODE, GUILD_BUILDING_ID } from '../../../define';
import { type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildBossInfo, GuildBuilding } from '../../../protocols/records';
import { bossOf } from '../../base/standingFigure';
import { hoursText, isWithin } from '../../team/queue';
import { refusalText } from '../../tips/request';
import { slideTips } from '../../tips/slideTips';
import { GuildBattlePanel } from './GuildBattlePanel';
import { type AwardSource, GuildBossAwardListItem } from './GuildBossAwardListItem';
import { checkKeys } from './keys';

/** The boss that the level of the guild's battlefield calls up, and what the bosses of all levels drop. */
export class GuildBattleBossItem extends GuildBattlePanel {
  startTimeLabel: Label | null = null;
  activityTimeLabel: Label | null = null;
  bossCountLabel: Label | null = null;
  awardListNode: Node | null = null;

  guildBuilding: GuildBuilding | null = null;
  battleBossInfo: GuildBossInfo | null = null;
  awardList: ScrollList<AwardSource> | null = null;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.startBattleBtn, () => this.onClickStartBattleBoss());
    this.awardList = await setUpList(this.awardListNode, GuildBossAwardListItem, { itemSpaceY: 5 });
    if (this.isValid) this.updateGuildBattleRank();
  }

  updateGuildBattleRank(): void {
    this.awardList!.updateListData(analysesGuildConfig.getGuildBattleBossList());
  }

  async updateGuildBattleBossData(): Promise<void> {
    const building = this.showBuilding(GUILD_BUILDING_ID.BATTLE);
    if (!building) return;
    this.guildBuilding = building;
    const isNewest = newestRequest(this, 'row');
    const served = await logicClient.ApiRequestStartGuildBossBattle();
    if (!isNewest()) return;
    // The table knows how many bosses there were, not how many are left.
    if (served) guildServerData.updateGuildBossCount(served.uniqueId, countForGroup(served));
    const boss = served ?? analysesGuildConfig.getGuildBossInfoByLevel(building.level, systemTimeMgr.systemTime);
    if (boss) await this.showBoss(boss);
  }

  private showBoss(boss: GuildBossInfo): Promise<void> {
    const counted = guildServerData.getGuildBossCountById(boss.uniqueId);
    this.battleBossInfo = boss;
    this.startTimeLabel!.text = `开始时间:${boss.startData}`;
    this.activityTimeLabel!.text = hoursText(boss);
    this.bossCountLabel!.text = `剩余数量:${counted < 0 ? countForGroup(boss) : counted}`;
    this.startBattleBtn!.interactable = isWithin(boss);
    this.showCost(boss);
    return this.showBossHead(boss.mapId ? bossOf(boss.mapId) : undefined);
  }

  async onClickStartBattleBoss(): Promise<void> {
    if (!guildServerData.getGuildData() || !this.guildBuilding) return;
    const isNewest = newestRequest(this, 'start');
    const boss = await logicClient.ApiRequestStartGuildBossBattle();
    // Whoever has gone on to another panel meanwhile is not pulled into a battle.
    if (!boss || !isNewest() || !this.node.active) return;
    if (!isWithin(boss)) {
      this.startBattleBtn!.interactable = false;
      slideTips.addTips('活动时间未到');
    } else if (!checkKeys(boss)) return;
    else if (boss.mapId && (boss.bossCount ?? 0) > 0) this.fightAlone(boss.mapId);
    else slideTips.addTips(refusalText(GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST));
  }
}
register('GuildBattleBossItem', GuildBattleBossItem);

function countForGroup({ bossCount = 0, arrLogicGroupCountList = [] }: GuildBossInfo): number {
  const ownGroupId = accountServerData.getCurrentGroup()?.logicGroupId ?? 0;
  const cap = arrLogicGroupCountList.find(({ logicGroupId }) => logicGroupId === ownGroupId);
  return Math.min(bossCount, cap?.bossCount ?? bossCount);
}
