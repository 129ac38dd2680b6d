/*
 * Gallery example that opens a battle; without `map` in the query it takes map 10102.
 */
import { platform } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';

export default {
  /** Plays any map: `?form=BattleForm.play&map=10102`. */
  'BattleForm.play': () => openBattle(Number(platform.query.map ?? 10102)),
} satisfies Examples;
