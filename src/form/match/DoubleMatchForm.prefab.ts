/*
 * Builds the notice for DoubleMatchForm from the shared pair layout.
 */
import { DoubleMatchForm } from './DoubleMatchForm';
import { pairNoticePrefab } from './pairLook';

export default pairNoticePrefab(DoubleMatchForm, '双人竞技', '两人一队，同另一对搭档较量。');
