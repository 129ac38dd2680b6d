/*
 * Builds the notice for DoubleTeamForm from the shared pair layout.
 */
import { DoubleTeamForm } from './DoubleTeamForm';
import { pairNoticePrefab } from './pairLook';

export default pairNoticePrefab(DoubleTeamForm, '双人组队', '找一位搭档，一起上擂台。');
