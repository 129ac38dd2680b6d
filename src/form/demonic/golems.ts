import type { GolemInfo } from '../../config/records/chapter';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { weekDayOf } from '../../core/timeUtil';
import { ownedCount } from '../../data/ownedCount';

/** The golem has a map for each day of the week. The list begins with the map for Sunday. */
export const todaysMapId = ({ arrMapIdList }: GolemInfo): number =>
  arrMapIdList[(weekDayOf(systemTimeMgr.systemTime) % 7) % arrMapIdList.length] ?? 0;

export const ticketsFor = ({ propID }: Pick<GolemInfo, 'propID'>): number => ownedCount(propID);
