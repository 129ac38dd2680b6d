/*
 * Uses the shared tab look for the wheel tabs that WishAwardForm loads as WishMenuGrid.
 */
import { tab } from '../../components/menu/look';

export default tab;
