/*
 * Shows one leaderboard at a time, chosen by tab. `initForm` builds the tabs first and then
 * selects the wanted board through `updateSelectMenu`, the same method that a tap on a tab calls.
 * That method sets headings and picture, empties the old rows, fetches the new ranking and fills
 * in the player's place and the list. The kind of board decides the headings, the picture and how
 * the player's own row is found.
 */
import { BaseForm, loadPrefab, playTap, setPicture } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { TOTAL_RANK_TYPE as KIND } from '../../define';
import { FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RankData } from '../../protocols/records';
import { RankListItem } from './RankListItem';

const VALUE_HEADS: Partial<Record<number, string>> = {
  [KIND.LEVEL]: '等级经验',
  [KIND.PVP]: '竞技积分',
  [KIND.MAGIC]: '爬塔层数',
  [KIND.CONSUME]: '消费',
  [KIND.VIP]: 'vip经验',
  [KIND.LOVE]: '亲密度',
  [KIND.UNLIMIT]: '无尽波数',
};

/** Pictures behind the leaderboards that have one of their own. All others show `tier_podium`. */
const HALLS: Partial<Record<number, string>> = { [KIND.PVP]: 'hall_arena', [KIND.UNLIMIT]: 'hall_endless' };

/** The player's place, from 1; 0 when he is not listed. On the couples' board it is the place of his couple. */
function ownPlace(kind: number, ranks: readonly RankData[]): number {
  // Entries are matched by `uin`, not by name.
  const isOwn = ({ uin }: { uin: number }) => uin === roleServerData.getCurrentUin();
  // Turns the couples' board into a list of yes and no, one for each couple, and takes the last
  // yes, so a player in several couples gets the lowest of their places. The result is -1 on other
  // boards or when no couple includes him.
  const couple = kind === KIND.LOVE ? ranks.map((rank) => rank.arrRoomRoleDataList?.some(isOwn)).lastIndexOf(true) : -1;
  // Without a couple the plain entries are searched. Adding 1 turns index 4 into place 5, and the
  // -1 of a failed search into 0, which the caller reads as not listed.
  return (couple < 0 ? ranks.findIndex(isOwn) : couple) + 1;
}

/** The leaderboards, with a tab for each. */
export class RankForm extends BaseForm {
  static override prefabPath = FormPath.RANK_FORM;

  closeBtn!: Button;
  baseMenuNode!: Node;
  podiumSprite!: Sprite;
  ownRankLabel!: Label;
  levelHeadLabel!: Label;
  valueHeadLabel!: Label;
  rankScrollViewNode!: Node;
  rankScrollList!: ScrollList<RankData>;
  baseMenu!: BaseMenu;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    this.rankScrollList = await setUpList(this.rankScrollViewNode, RankListItem, { itemSpaceY: 2 });
  }

  override async initForm(rankType: number = KIND.LEVEL): Promise<void> {
    guideData.hide();
    await this.baseMenu.init({
      menuNode: await loadPrefab(this.node, 'RankMenuGrid'),
      direction: 'vertical',
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('rank') ?? [],
      // The tap sound belongs here and not in `updateSelectMenu`, which also runs on opening, when
      // nobody has tapped a tab.
      callBack: (kind) => {
        playTap();
        return this.updateSelectMenu(kind);
      },
    });
    // Loading the menu takes time, and the form may be gone by then.
    if (this.isValid) await this.updateSelectMenu(rankType);
  }

  async updateSelectMenu(kind: number): Promise<void> {
    this.baseMenu.updateMenuStatus(kind);
    this.levelHeadLabel.text = kind === KIND.LOVE ? '等级' : 'vip等级';
    this.valueHeadLabel.text = VALUE_HEADS[kind];
    // The label still shows the player's place on the previous leaderboard.
    this.ownRankLabel.text = '';
    void setPicture(this.podiumSprite, `image/form/rank/${HALLS[kind] ?? 'tier_podium'}`);
    // Clears the rows at once, so that those of the previous board don't stand under the new
    // headings during the request.
    this.rankScrollList.updateListData([]);
    const ranks = await fetchFor(this, () => logicClient.ApiGetRankDataListByType(kind));
    // Without a result the own place and the list stay empty.
    if (!ranks) return;
    for (const rank of ranks) roleServerData.setRankData(rank);
    const place = ownPlace(kind, ranks);
    this.ownRankLabel.text = place ? `我的排名:第${place}名` : '我的排名:未进入排名';
    this.rankScrollList.updateListData(ranks);
  }
}
register('RankForm', RankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RANK_FORM]: RankForm;
  }
}
