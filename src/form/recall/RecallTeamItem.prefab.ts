/*
 * Builds the RecallTeamItem panel from the shared goal list layout and its own hint.
 */
import { goalListPrefab } from './look';
import { RecallTeamItem } from './RecallGoalList';

export default goalListPrefab(RecallTeamItem, '和你召回的老朋友组队，次数合在一起算。');
