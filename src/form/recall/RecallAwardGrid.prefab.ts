import { awardGridPrefab } from './looks';

export default awardGridPrefab(424);
