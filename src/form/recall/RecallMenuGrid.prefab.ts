/*
 * Passes on the shared menu tab unchanged, with nothing recall-specific added.
 */
import { tab } from '../../components/menu/looks';

export default tab;
