/** How far the demo role has come in the arena. Matches are made in `team/` and settled in `battle.ts`. */
import { AWARD_TYPE } from '../../src/define';
import { onSeed } from '../serve';
import { markTaken } from './award';

onSeed((player, kind) => {
  if (kind === 'demo') markTaken(player, AWARD_TYPE.PVP_POINT, 1);
});
