/*
 * Builds the weekly ranking's row from the shared tier row look.
 */
import { rankTierRowPrefab } from '../base/rows/look';
import { WeeklyPassRankListItem } from './WeeklyPassRankListItem';

export default rankTierRowPrefab(WeeklyPassRankListItem);
