/**
 * `npm run battle -- 10101`: plays a map without a screen and prints its course and the result record.
 *   --player NAME    how to play: careful (the default), plain or idle
 *   --random N       a player who taps at random, from seed N
 *   --commands FILE  commands of an earlier battle, one JSON record in each line
 *   --record FILE    writes the accepted commands into such a file
 *   --frames N       stops after so many logic frames
 *   --json           prints one object {result, frames, digest}
 *   --chapter        the automatic battle plays the map's whole chapter instead, each stage on the field that the last
 *                    has left, and its stars are printed
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { analysesCardConfig } from '../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../src/config/analysesChapterConfig';
import { BATTLE_STATE, GAME_FRAME } from '../src/define';
import { type BattleOutside, TICKS_PER_FRAME } from '../src/scene/battle/control/BattleBaseControl';
import type { BattleLogicControl } from '../src/scene/battle/control/BattleLogicControl';
import { digestOf } from '../src/scene/battle/control/digest';
import { playByItself, playInOrder, stagesOf } from '../tests/battle/chapters';
import { type Command, obey, pickFire } from './battles/commands';
import { loadDemoTables } from './battles/demoTables';
import { newPlayer } from './battles/players';
import { isWon, randomFrom, runLogicFrame, startBattle } from './battles/stage';
import { atRandom, STRATEGIES, type Strategy, type StrategyName } from './battles/strategies';

const UIN = 10001;
/** Logic frames in half an hour of play. */
const MAX_FRAMES = 27000;

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    player: { type: 'string', default: 'careful' },
    random: { type: 'string' },
    commands: { type: 'string' },
    record: { type: 'string' },
    frames: { type: 'string', default: String(MAX_FRAMES) },
    json: { type: 'boolean', default: false },
    chapter: { type: 'boolean', default: false },
  },
});
const mapId = Number(positionals[0] ?? 10101);
const say = options.json ? () => {} : console.log;

const nameOf = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)?.modelName ?? modelID;
const clock = (ticks: number) =>
  `${String(Math.floor(ticks / 3600)).padStart(2)}:${String(Math.floor(ticks / 60) % 60).padStart(2, '0')}`;

/** Prints what a spectator would tell. */
function reporter(): BattleOutside {
  const tell = (text: string) => say(`${clock(battle?.battleGameFrames ?? 0)}  ${text}`);
  const emit: BattleOutside['emit'] = (name, ...args) => {
    const [first, second, third] = args as unknown[];
    if (name === 'UPDATE_BATTLE_ENEMY_WAVE') tell(`wave ${second} of ${first}, group ${Number(third) + 1}`);
    if (name === 'SHOW_DIE_CARD_COUNT') tell(`lost ${first} cards`);
  };
  return { emit, localRandom: randomFrom(UIN) };
}

function chooseStrategy(): Strategy {
  if (options.random !== undefined) return atRandom(Number(options.random));
  const strategy = STRATEGIES[options.player as StrategyName];
  if (!strategy) throw new Error(`no player "${options.player}"; there are ${Object.keys(STRATEGIES).join(', ')}`);
  return strategy;
}

function play(battle: BattleLogicControl, frames: number): Command[] {
  const recorded = options.commands === undefined ? null : readCommands(options.commands);
  const strategy = chooseStrategy();
  const done: Command[] = [];
  for (let frame = 0; frame < frames && battle.battleState === BATTLE_STATE.PLAYING; frame++) {
    const tick = battle.battleGameFrames;
    pickFire(battle);
    const own = recorded ? null : strategy(battle);
    const commands = recorded ? recorded.filter((command) => command.tick === tick) : own ? [{ ...own, tick }] : [];
    for (const command of commands) {
      if (!obey(battle, command)) continue;
      done.push(command);
      const cell = battle.grid.getGridByPosition(command.x, command.y);
      say(`${clock(tick)}  ${nameOf(`0x${command.id.toString(16)}`)} → column ${cell.column}, row ${cell.row}`);
    }
    runLogicFrame(battle);
  }
  // An ended battle writes its result with the next tick.
  if (battle.battleState !== BATTLE_STATE.PLAYING) battle.updateBattleFrame();
  return done;
}

/** What the automatic battle earns by itself, for who only goes on from stage to stage. */
async function tellStars(chapterId: number): Promise<void> {
  for (const { played } of await playInOrder(stagesOf(chapterId), playByItself)) {
    // An ended battle writes its result with the next tick.
    played.updateBattleFrame();
    const { mapName, arrStarList } = played.mapInfo!;
    const [, maxSeconds = 0, maxLosses = 0] = arrStarList;
    const seconds = Math.round(played.battleGameFrames / GAME_FRAME);
    const losses = played.battleGameOverData.arrDieCardInfoList.length;
    const stars = isWon(played) ? 1 + Number(seconds <= maxSeconds) + Number(losses <= maxLosses) : 0;
    console.log(`${stars} stars  ${mapName}: ${seconds} seconds, ${losses} cards lost`);
  }
}

const readCommands = (file: string): Command[] =>
  readFileSync(file, 'utf8')
    .split('\n')
    .filter(Boolean)
    .map((line) => JSON.parse(line));

loadDemoTables();
if (!analysesChapterConfig.getMapInfoById(mapId)) {
  console.error(`There is no map ${positionals[0]}; try 10101.`);
  process.exit(1);
}
if (options.chapter) {
  await tellStars(analysesChapterConfig.getMapInfoById(mapId)!.chapterId);
  process.exit();
}
let battle: BattleLogicControl | undefined;
battle = startBattle(mapId, [newPlayer(UIN)], UIN, reporter());
const commands = play(battle, Number(options.frames));
const result = { ...battle.battleGameOverData, time: battle.battleGameFrames / 60 };
const frames = battle.battleGameFrames / TICKS_PER_FRAME;
const digest = digestOf(battle);
if (options.record) writeFileSync(options.record, commands.map((command) => `${JSON.stringify(command)}\n`).join(''));
say(`\n${battle.battleState} after ${frames} logic frames, digest ${digest}`);
console.log(JSON.stringify(options.json ? { result, frames, digest } : result, null, options.json ? 0 : 2));
