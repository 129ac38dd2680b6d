/** Vitality comes back with time, whether its player is there or not. */
import { ROLE_BASE_ID } from '../../src/define';
import { kept } from '../kept';
import { asTimePasses } from './daily';
import { countSpending } from './spending';

const { PASS_VITALITY } = ROLE_BASE_ID;
const FULL = 120;
/** With this number, a role that has spent all vitality has the full value again after eight hours. */
const SECONDS_PER_POINT = 240;

/** From when the next point is counted: since the last point came back, or since vitality was last full. */
const rests = kept('vitality', ({ world }) => ({ since: world.now() }));

asTimePasses((player) => {
  const now = player.world.now();
  const rest = rests(player);
  const held = player.value(PASS_VITALITY);
  // Vitality above the full value stays. `since` lies in the future if the clock was set back.
  if (held >= FULL || rest.since > now) rest.since = now;
  const points = Math.floor((now - rest.since) / SECONDS_PER_POINT);
  if (points <= 0) return;
  rest.since += points * SECONDS_PER_POINT;
  // Spent vitality is counted before and after, so that a returned point doesn't hide a spent one.
  countSpending(player);
  player.changeValues({ [PASS_VITALITY]: Math.min(points, FULL - held) });
  countSpending(player);
});
