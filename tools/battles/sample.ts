/** Sample battles that must end alike on all machines. They run in a browser too. */
import { BATTLE_STATE } from '../../src/define';
import { digestOf } from '../../src/scene/battle/control/digest';
import { obey } from './commands';
import { loadDemoTables } from './demoTables';
import { newPlayer } from './players';
import { runLogicFrame, SAMPLE_MAPS, startBattle } from './stage';
import { atRandom } from './strategies';

const STAR = 8;

/** Plays a battle on each sample map by random taps, and returns the digests of how they end. */
export function sampleDigests(frames: number): string[] {
  loadDemoTables();
  return SAMPLE_MAPS.map((mapId, seed) => {
    const battle = startBattle(mapId, [newPlayer(10001, { star: STAR })]);
    const strategy = atRandom(seed);
    for (let frame = 0; frame < frames && battle.battleState === BATTLE_STATE.PLAYING; frame++) {
      const command = strategy(battle);
      if (command) obey(battle, command);
      runLogicFrame(battle);
    }
    return digestOf(battle);
  });
}
