/*
 * Lays out `AcquisitionGoodsItem` with `searchPanel`, adding no options of its own.
 */
import { prefab } from '../../engine';
import { AcquisitionGoodsItem } from './AcquisitionGoodsItem';
import { searchPanel } from './searchLook';

export default prefab(AcquisitionGoodsItem, {}, searchPanel);
