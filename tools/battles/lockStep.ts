/**
 * Checks that two clients of one battle stay equal. They get the same commands, but differ in what each does by itself:
 * whom it plays, what it picks up, when it looks. `npx tsx tools/battles/lockStep.ts 10000 [seed]` compares 10,000
 * frames.
 */
import { fileURLToPath } from 'node:url';
import { MathUtil } from '../../src/core/mathUtil';
import { BATTLE_STATE, GUN_SKILL, MAP_HASH_LAYER, MATCH_CAMP_GROUP, SYNCHRO_TYPE } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { BattleBaseControl } from '../../src/scene/battle/control/BattleBaseControl';
import { digestOf } from '../../src/scene/battle/control/digest';
import { pickEntityFireModelByGrid } from '../../src/scene/battle/rules/fire';
import { obeyMatch, obeyTeam } from './commands';
import { loadDemoTables } from './demoTables';
import { ALL_CARDS, newPlayer } from './players';
import { randomFrom, runLogicFrame, SAMPLE_MAPS, startBattle, startMatch } from './stage';

const UINS = [10001, 10002];
const MATCH_MAP = 30103;

export interface Difference {
  frame: number;
  digests: string[];
}

interface Client<Battle extends BattleBaseControl> {
  battle: Battle;
  /** Decides what this client does by itself. */
  random: () => number;
}

/** At random moments picks up fire and drops, and clears the fields that views clear. */
function idleAbout({ battle, random }: Client<BattleBaseControl>): void {
  for (const fire of [...battle.lists.arrFireModelList]) {
    if (random() < 0.1) pickEntityFireModelByGrid(battle, fire.position);
  }
  const drop = battle.drops.arrBattleDropModelList[0];
  if (drop && random() < 0.1) battle.drops.pickDropPropModel(drop.uniqueId);
  if (random() < 0.5) return;
  for (const model of battle.lists.all.flat()) {
    model.effectMusicID = '';
    model.arrRandAttrIdList = [];
  }
}

function tap(
  { grid }: BattleBaseControl,
  random: () => number,
  uin: number,
  ids: readonly string[],
): SynchroBattleData {
  const { x, y } = grid.getGridPos(Math.floor(random() * grid.mapColumnCount), Math.floor(random() * grid.mapRowCount));
  const id = MathUtil.hex2int(ids[Math.floor(random() * ids.length)]!);
  return { type: SYNCHRO_TYPE.CARD, uin, id, x, y };
}

// The last digit of a gem's id is its level.
const CAT_GEM = `${GUN_SKILL.CAT.slice(0, -1)}3`;
const STAR_GEM = `${GUN_SKILL.UP_STAR.slice(0, -1)}3`;
const BULLET_GEM = `${GUN_SKILL.FIRE_BULLET.slice(0, -1)}3`;
const GEMS = [CAT_GEM, STAR_GEM, BULLET_GEM];

function teamCommand(battle: BattleBaseControl, random: () => number, uin: number): SynchroBattleData {
  const card = tap(battle, random, uin, ALL_CARDS);
  const chance = random();
  if (chance < 0.05) return { ...card, type: SYNCHRO_TYPE.SHOVEL };
  if (chance < 0.1) return { ...tap(battle, random, uin, GEMS), type: SYNCHRO_TYPE.SKILL };
  const { x, y } = battle.grid.getGridPos(0, Math.floor(random() * battle.grid.mapRowCount));
  const isFree = !battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 0, battle.grid.rowAt(y));
  return chance < 0.15 && isFree ? { ...card, type: SYNCHRO_TYPE.PLAYER, x, y } : card;
}

/** Runs one battle until it ends or the frames are over. Returns the number of frames, or where the clients differ. */
function run<Battle extends BattleBaseControl>(
  clients: Client<Battle>[],
  frames: number,
  commandOf: (battle: Battle, uin: number) => SynchroBattleData | null,
  obey: (battle: Battle, command: SynchroBattleData) => void,
): number | Difference {
  const first = clients[0]!.battle;
  for (let frame = 1; frame <= frames; frame++) {
    const commands = UINS.flatMap((uin) => commandOf(first, uin) ?? []);
    for (const client of clients) {
      idleAbout(client);
      for (const command of commands) obey(client.battle, command);
      runLogicFrame(client.battle);
    }
    const digests = clients.map(({ battle }) => digestOf(battle));
    if (new Set(digests).size > 1) return { frame, digests };
    if (first.battleState !== BATTLE_STATE.PLAYING) return frame;
  }
  return frames;
}

const CARD_STAR = 6;

/** Compares battles of a team of two, one after another. Null when the clients never differ. */
export function compareTeam(frames: number, seed: number): Difference | null {
  const random = randomFrom(seed);
  const players = UINS.map((uin) => newPlayer(uin, { cardIDs: ALL_CARDS, star: CARD_STAR, gemIDs: GEMS }));
  for (let done = 0, battles = 0; done < frames; battles++) {
    const clients = UINS.map((uin) => ({
      battle: startBattle(SAMPLE_MAPS[battles % SAMPLE_MAPS.length]!, players, uin),
      random: randomFrom(seed + uin),
    }));
    const result = run(
      clients,
      frames - done,
      (battle, uin) => (random() < 0.06 ? teamCommand(battle, random, uin) : null),
      obeyTeam,
    );
    if (typeof result !== 'number') return result;
    done += result;
  }
  return null;
}

/** Compares tower matches, each client on its own side. Null when the clients never differ. */
export function compareMatch(frames: number, seed: number): Difference | null {
  const random = randomFrom(seed);
  const { OUR_CAMP, ENEMY_CAMP } = MATCH_CAMP_GROUP;
  const groups = [OUR_CAMP, ENEMY_CAMP];
  const players = UINS.map((uin, i) => newPlayer(uin, { cardIDs: ALL_CARDS, campGroup: groups[i] }));
  for (let done = 0; done < frames; ) {
    const clients = UINS.map((uin) => ({
      battle: startMatch(MATCH_MAP, players, uin),
      random: randomFrom(seed + uin),
    }));
    const result = run(
      clients,
      frames - done,
      (battle, uin) => (random() < 0.04 ? tap(battle, random, uin, ALL_CARDS) : null),
      obeyMatch,
    );
    if (typeof result !== 'number') return result;
    done += result;
  }
  return null;
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  loadDemoTables();
  const [frames = 10000, seed = 1] = process.argv.slice(2).map(Number);
  for (const compare of [compareTeam, compareMatch]) {
    const difference = compare(frames, seed);
    console.log(
      `${compare.name}: ${difference ? `part at ${JSON.stringify(difference)}` : `equal for ${frames} frames`}`,
    );
  }
}
