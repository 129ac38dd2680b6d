/*
 * Builds the ranking awards' window from the shared entry list layout.
 */
import { ActivityRankAwardForm } from './ActivityRankAwardForm';
import { entryListPrefab } from './look';

export default entryListPrefab(ActivityRankAwardForm, '排行奖励', 'laurels');
