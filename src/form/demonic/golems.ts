import type { DemonicPass } from '../../config/records/chapter';
import { propServerData } from '../../data/propServerData';

/** By the device's own calendar. */
export const todaysMapId = ({ arrMapIdList }: DemonicPass): number =>
  arrMapIdList[new Date().getDay() % arrMapIdList.length] ?? 0;

export const passesFor = ({ propID }: DemonicPass): number => propServerData.getPropCountByID(propID);
