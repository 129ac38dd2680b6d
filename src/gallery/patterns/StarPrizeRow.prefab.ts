/*
 * Uses the common layout of award rows, bound to `StarPrizeRow`.
 */
import { awardRowPrefab } from '../../form/base/rows/look';
import { StarPrizeRow } from './StarPrizeRow';

export default awardRowPrefab(StarPrizeRow);
