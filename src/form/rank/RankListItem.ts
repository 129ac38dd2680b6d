import { onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { TimeUtil } from '../../core/timeUtil';
import { plainName } from '../../core/words';
import { TOTAL_RANK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Node, register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { showCouple } from '../base/couple';
import { RankRow } from '../base/rows/RankRow';

/** The time limit of a tower floor, in seconds. On the same floor, players with more time left are ranked higher. */
const FLOOR_SECONDS = 600;

function valueTexts({ rankType, value }: RankData): [value: string, note: string] {
  if (rankType !== TOTAL_RANK_TYPE.MAGIC) return [String(value), ''];
  const { num1: floors, num2: spared } = MathUtil.splitFrom32bit(value);
  return [`层数:${floors}`, `通关时间:${TimeUtil.formatTimeForSecond(FLOOR_SECONDS - spared, true)}`];
}

const lookAt = (uin: number) => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin);

/** A row of a leaderboard: a player or a couple. */
export class RankListItem extends RankRow<RankData> {
  coupleNode!: Node;

  override onLoad(): void {
    onTap(this.node, () => this.itemData && !this.coupleNode.active && lookAt(this.itemData.uin), { sound: null });
  }

  override updateItem(rank: RankData, index: number): Promise<unknown> {
    super.updateItem(rank, index);
    const couple = rank.arrRoomRoleDataList ?? [];
    // One of a couple stands where other rows show the player's id.
    const names = {
      note: couple[0] ? plainName(couple[0].name) : rank.uin,
      name: couple.slice(1).at(-1)?.name ?? rank.name,
    };
    this.headNode!.active = couple.length === 0;
    return Promise.all([
      this.showRank(index + 1, { ...rank, ...names }, ...valueTexts(rank)),
      showCouple(this.coupleNode, couple, 0.37),
    ]);
  }
}
register('RankListItem', RankListItem);
