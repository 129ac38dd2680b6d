/*
 * Builds the row of a login award from the shared award row look.
 */
import { awardRowPrefab } from '../base/rows/look';
import { LoginAwardListItem } from './LoginAwardListItem';

export default awardRowPrefab(LoginAwardListItem);
