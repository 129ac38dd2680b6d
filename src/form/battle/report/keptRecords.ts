/**
 * Records of ended battles that no server has answered yet. They are stored on the device, so that a win is not lost
 * with the page or the connection.
 */
import { local } from '../../../core/local';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { battleServerData } from '../../../data/battleServerData';
import { roleServerData } from '../../../data/roleServerData';
import type { BattleGameOverData, MapData } from '../../../protocols/records';
import type { LeftField } from './handOver';

export interface KeptRecord {
  uin: number;
  record: BattleGameOverData;
  /** The player's best on this map before the battle. */
  best?: MapData;
  field?: LeftField;
  /** When the battle ended, in seconds of the server's clock. */
  since: number;
}

const STORED_AS = 'battleRecords';
/** Enough for all players of a device. */
const MOST_STORED = 10;

const stored = () => local.getGlobalData<KeptRecord[]>(STORED_AS) ?? [];
const isOf =
  ({ passUniqueId }: BattleGameOverData) =>
  ({ record }: KeptRecord) =>
    record.passUniqueId === passUniqueId;

/** The player's own records, oldest first. */
export const keptRecords = (): KeptRecord[] => stored().filter(({ uin }) => uin === roleServerData.getCurrentUin());

/** Whether the record has been sent before, and no answer was heard. */
export const isKept = (record: BattleGameOverData): boolean => stored().some(isOf(record));

/**
 * Stores a record until `forgetRecord`. Returns when it was stored first. One without an id is not stored: sent later,
 * it might count twice.
 */
export function keepRecord(record: BattleGameOverData, field?: LeftField): number {
  const known = stored().find(isOf(record));
  if (known) return known.since;
  const since = systemTimeMgr.systemTime;
  if (!record.passUniqueId || battleServerData.isMapTest) return since;
  const best = battleServerData.getMapDataById(record.mapId);
  const entry: KeptRecord = { uin: roleServerData.getCurrentUin(), record, best, field, since };
  local.setGlobalData(STORED_AS, [...stored(), entry].slice(-MOST_STORED));
  return since;
}

export function forgetRecord(record: BattleGameOverData): void {
  const others = stored().filter((one) => !isOf(record)(one));
  if (others.length < stored().length) local.setGlobalData(STORED_AS, others);
}
