import { awardRowPrefab } from '../base/rows/looks';
import { LoginAwardListItem } from './LoginAwardListItem';

export default awardRowPrefab(LoginAwardListItem);
