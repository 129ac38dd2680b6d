/*
 * Adds two places, 64 apart, to the common ranking row for a couple's figures.
 */
import { rankRowPrefab } from '../base/rows/look';
import { RankListItem } from './RankListItem';

export default rankRowPrefab(RankListItem, (ui) => [
  ui.node('coupleNode', { at: [-212, -34] }, [ui.plain({ at: [-32, 0] }), ui.plain({ at: [32, 0] })]),
]);
