/*
 * Builds the notice that has one event icon before its words.
 */
import { COLOR } from '../../../components/kit';
import { noticePrefab } from './look';

export default noticePrefab(COLOR.enamel, ['image/icon/event']);
