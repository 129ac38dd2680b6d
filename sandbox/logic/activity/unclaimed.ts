/** Gifts that were paid for and not claimed by the end of their day, week or month come by mail. */
import { type ActivityWindow, analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../../src/config/records/activity';
import { ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../../src/define';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import { onNewDay } from '../daily';
import { sendMail } from '../mail/post';
import { billTimes, onPaid } from '../recharge';
import { takenCount } from './claims';
import { meetsConditions } from './conditions';

const PRICES = [KEY.PAY_RMB, KEY.DAILY_PAY_RMB, KEY.MONTH_CARD_RMB];

/** Periods that ended before this time are settled. */
const settled = kept('settledGifts', ({ world }) => ({ until: world.now() }));
// Made only on the next day, the record would pass over the gifts of the first payment.
onPaid((player) => void settled(player));

onNewDay((player) => {
  const now = player.world.now();
  const { until } = settled(player);
  for (const info of Object.values(analysesActivityConfig.getActivityInfos())) {
    const sold = info.arrActivityAwardInfoList.filter((entry) => PRICES.some((key) => entry.verifyAwardValues[key]));
    if (!sold.length) continue;
    const periods = billTimes(player).map((time) => analysesActivityConfig.getActivityTime(info, time));
    const ended = periods.filter(({ beginTime, endTime }) => beginTime && until < endTime && endTime <= now);
    for (const window of new Map(ended.map((period) => [period.beginTime, period])).values()) {
      for (const entry of sold) sendUnclaimed(player, entry, info.title, window);
    }
  }
  settled(player).until = now;
});

function sendUnclaimed(player: Player, entry: ActivityAwardInfo, title: string, window: ActivityWindow): void {
  const limit = entry.verifyAwardValues[KEY.MAX_COUNT] || 1;
  for (let taken = takenCount(player, entry, window); taken < limit; taken++) {
    if (!meetsConditions({ player, entry, window, taken })) return;
    const text = `你在“${title}”买的礼包没有领取，现在寄给你。`;
    sendMail(player, { subject: '买到的礼包', text, props: entry.arrAwardPropInfoList });
  }
}
