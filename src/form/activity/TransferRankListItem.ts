// Spare: a row of `CardRankPanel`.

import { onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { FormPath } from '../../define/client';
import { type Label, register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RankRow } from '../base/rows/RankRow';

export class TransferRankListItem extends RankRow<RankData> {
  starLabel!: Label;

  override updateItem(rank: RankData, index: number): Promise<void> {
    super.updateItem(rank, index);
    onTap(this.roleNameLabel!.node, () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, rank.uin), { sound: null });
    // `value` holds two numbers. The first one, the cards' stars, is only set in the ranking of upgrades.
    const { num1: star, num2: cards } = MathUtil.splitFrom32bit(rank.value);
    this.starLabel.text = star || '';
    return this.showRank(rank.rankIndex, rank, cards);
  }
}
register('TransferRankListItem', TransferRankListItem);
