/** Vitality comes back with time, whether its player is there or not. */
import { ROLE_BASE_ID } from '../../src/define';
import { kept } from '../kept';
import { asTimePasses } from './daily';
import { countSpending } from './spending';

const { PASS_VITALITY } = ROLE_BASE_ID;
const FULL = 120;
/** A night's sleep fills it up. */
const SECONDS_PER_POINT = 240;

/** When the point that is coming back began to, or when it was last seen full. */
const rests = kept('vitality', ({ world }) => ({ since: world.now() }));

asTimePasses((player) => {
  const now = player.world.now();
  const rest = rests(player);
  const held = player.value(PASS_VITALITY);
  // What was bought beyond a full one stays. A clock may have been set back.
  if (held >= FULL || rest.since > now) rest.since = now;
  const points = Math.floor((now - rest.since) / SECONDS_PER_POINT);
  if (points <= 0) return;
  rest.since += points * SECONDS_PER_POINT;
  // What comes back must not hide what was spent before, nor what is spent next.
  countSpending(player);
  player.changeValues({ [PASS_VITALITY]: Math.min(points, FULL - held) });
  countSpending(player);
});
