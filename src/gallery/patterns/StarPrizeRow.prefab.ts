import { awardRowPrefab } from '../../form/base/rows/looks';
import { StarPrizeRow } from './StarPrizeRow';

export default awardRowPrefab(StarPrizeRow);
