/*
 * Supplies the value text of a ranking row; a value of 7 reads 通关四人本7次.
 */
import { register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RankTierRow } from '../base/rows/RankTierRow';

export class FourRankListItem extends RankTierRow {
  protected valueText({ value }: RankData): string {
    return `通关四人本${value}次`;
  }
}
register('FourRankListItem', FourRankListItem);
