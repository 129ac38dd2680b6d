/*
 * Runs the small battles that show a card or a piece of equipment at work, and checks that they
 * end cleanly, can be started again on the same object and stay apart from real battles. The start
 * function clears the grid first and then sets up data, player and fixed entities in that order,
 * so calling it again begins a new round.
 */
import { beforeAll, expect, it } from 'vitest';
import { THINGS } from '../../content/cast';
import { BATTLE_STATE, BATTLE_TYPE } from '../../src/define';
import { battleRandom } from '../../src/scene/battle/control/battleRandom';
import { MiniBattleLogicControl } from '../../src/scene/battle/control/MiniBattleLogicControl';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { newPlayer } from '../../tools/battles/players';
import { runFrames } from './fixture';

beforeAll(loadDemoTables);

const FOOD_MAP = 990202;
const EQUIP_MAP = 990214;

function demonstrate(mapId: number, player = false) {
  const kinds = new Set<unknown>();
  const battle = new MiniBattleLogicControl({
    emit: (name, ...args) => {
      // The last argument of entity view events names the kind of battle, and the set gathers the
      // distinct ones over both rounds.
      if (name.includes('ENTITY_VIEW')) kinds.add(args.at(-1));
    },
    localRandom: () => 0,
  });
  const start = () => {
    battle.lists.removeAllMapGridEntity();
    battle.initBattleData(1, mapId);
    if (player) battle.initBattlePlayer(newPlayer(1).data);
    battle.addMapFixedEntityData();
    battle.startLogicBattle();
  };
  start();
  return { battle, kinds, start };
}

it('plays until its mouse is beaten, and again, without touching the dice of others', () => {
  // A copy, since comparing the shared object with itself would pass whatever had been drawn from
  // it.
  const before = { ...battleRandom };
  const { battle, kinds, start } = demonstrate(FOOD_MAP);
  for (let round = 0; round < 2; round++) {
    runFrames(battle, 1);
    expect(battle.lists.getSurplusEnemyCount()).toBe(1);
    // The limit of 400 frames turns a mouse that cannot be beaten into a failed check instead of
    // an endless loop.
    for (let i = 0; i < 400 && battle.lists.getSurplusEnemyCount() > 0; i++) runFrames(battle, 1);
    expect({ miceLeft: battle.lists.getSurplusEnemyCount(), state: battle.battleState }).toEqual({
      miceLeft: 0,
      state: BATTLE_STATE.PLAYING,
    });
    start();
  }
  expect([...kinds]).toEqual([BATTLE_TYPE.MIN]);
  expect({ ...battleRandom }).toEqual(before);
});

it('shows a player with what he wears', () => {
  const { battle } = demonstrate(EQUIP_MAP, true);
  runFrames(battle, 60);
  const [avatar] = battle.lists.arrPlayerModelList;
  expect(avatar!.arrBindEntityModelList.map(({ modelData }) => modelData.modelID)).toEqual([THINGS.blowpipe.modelID]);
  expect(avatar!.battleData.fullHp).toBeGreaterThan(1500);
});
