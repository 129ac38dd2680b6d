/** What all inboxes of ranking awards do alike: they are filled when a period ends, and each award is taken once. */
import { AWARD_STATUS, GAME_CODE } from '../../src/define';
import { kept } from '../kept';
import type { Player } from '../Player';

/**
 * For each activity, what a player had reached when he was last seen. Once its period is over that is handed to `pay`:
 * the counters begin anew before he is paid.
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
