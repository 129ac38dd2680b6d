/*
 * Uses the shared count picker layout with the ballot scene and `isTyped` off.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { countPicker } from '../tips/item/dialogLook';
import { StrategyVotePropForm } from './StrategyVotePropForm';

export default prefab(StrategyVotePropForm, POPUP, (ui) => countPicker(ui, { scene: 'ballot', isTyped: false }));
