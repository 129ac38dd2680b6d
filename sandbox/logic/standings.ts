/** What all inboxes with ranking awards share: they are filled when a period ends, and each award is taken once. */
import { AWARD_STATUS, GAME_CODE } from '../../src/define';
import { kept } from '../kept';
import type { Player } from '../Player';

/**
 * Remembers the value that a player had last reached in each activity. When the activity's period has ended, `pay` gets
 * this value, since the player's counters have started again by then.
 */
export function standings(name: string) {
  const standingsOf = kept(name, (): Record<number, { value: number; endTime: number }> => ({}));
  type Standing = ReturnType<typeof standingsOf>[number];
  return (player: Player, activity: number, current: Standing, pay: (last: Standing) => void) => {
    const last = standingsOf(player)[activity];
    if (last?.value && last.endTime < current.endTime) pay(last);
    standingsOf(player)[activity] = current;
  };
}

interface InboxRecord {
  status: number;
  /** The goods, as JSON. */
  awardData: string;
}

export function takeAward(player: Player, record: InboxRecord | undefined) {
  if (!record) return GAME_CODE.INVALID_PARAM;
  if (record.status !== AWARD_STATUS.AWARD) return GAME_CODE.AWARD_HAS_AWARDED;
  record.status = AWARD_STATUS.AWARDED;
  return { code: GAME_CODE.SUCCESS, arrBasePropList: player.award(JSON.parse(record.awardData)) };
}
