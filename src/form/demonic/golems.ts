import type { DemonicPass } from '../../config/records/chapter';
import { heldCount } from '../base/items';

/** By the device's own calendar. */
export const todaysMapId = ({ arrMapIdList }: DemonicPass): number =>
  arrMapIdList[new Date().getDay() % arrMapIdList.length] ?? 0;

export const passesFor = ({ propID }: DemonicPass): number => heldCount(propID);
