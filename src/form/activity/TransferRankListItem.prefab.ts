/*
 * Adds a star label to the shared ranking row, at the same x as the star heading in
 * `cardRankPrefab`.
 */
import { HEADING, label } from '../../components/kit';
import { rankRowPrefab } from '../base/rows/look';
import { TransferRankListItem } from './TransferRankListItem';

export default rankRowPrefab(TransferRankListItem, (ui) => [label(ui, 'starLabel', { ...HEADING, at: [210, 0] })]);
