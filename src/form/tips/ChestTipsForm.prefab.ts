/*
 * Builds the gift content tip from the shared item tips tray.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { ChestTipsForm } from './ChestTipsForm';
import { itemTipsTray } from './item/itemTipsLook';

export default prefab(ChestTipsForm, POPUP, itemTipsTray);
