import { onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import { register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RankRow } from '../base/rows/RankRow';

export class TransferRankListItem extends RankRow<RankData> {
  override updateItem(rank: RankData, index: number): Promise<void> {
    super.updateItem(rank, index);
    onTap(this.roleNameLabel!.node, () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, rank.uin), { sound: null });
    return this.showRank(rank.rankIndex, rank, rank.value);
  }
}
register('TransferRankListItem', TransferRankListItem);
