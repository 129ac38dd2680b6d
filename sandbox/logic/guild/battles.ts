/** The guild's boss, expedition and team battle. Each takes its keys when it ends, won or lost. */
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import type { MapInfo } from '../../../src/config/records/chapter';
import type { GuildBattle, GuildBattleBoss } from '../../../src/config/records/guild';
import { MathUtil } from '../../../src/core/mathUtil';
import { TimeUtil } from '../../../src/core/timeUtil';
import { CHAPTER_ID, GAME_CODE, GUILD_BUILDING_ID, MAP_TYPE, MESSAGE_TYPE } from '../../../src/define';
import type { BattleGameResultData } from '../../../src/protocols/records';
import { kept, keptByWorld } from '../../kept';
import type { Player } from '../../Player';
import { afterCalls, onSeed } from '../../serve';
import type { World } from '../../World';
import { midnightOf } from '../daily';
import { type Mode, onMode } from '../modes';
import { buildingLevelOf } from './buildings';
import { contribute, playersOf } from './records';
import { serveMembers } from './serveMembers';
import { type Guild, guildOf, writeLog } from './state';
import { scoreTeamWin } from './teamRank';

const { SUCCESS, GUILD_NOT_MEMBER, GUILD_CANT_ENTER_COPY } = GAME_CODE;
const DAILY_KEYS = 10;
const CONTRIBUTION_PER_WIN = 5;

// ---------------------------------------------------------------- what all three share

type Row = GuildBattle & { startData?: string; endData?: string };

function isOpen(world: World, { startData, endData }: Row): boolean {
  if (startData === undefined || endData === undefined) return true;
  const second = world.now() - midnightOf(world);
  return TimeUtil.formatHourTimeStr(startData) <= second && second <= TimeUtil.formatHourTimeStr(endData);
}

interface GuildMode<R extends Row> extends Pick<Mode, 'teamRefusal'> {
  /** The table's row for this map, if the player's guild can fight it now. */
  rowOf(player: Player, map: MapInfo): R | undefined;
  refusal?(player: Player, row: R, map: MapInfo): GAME_CODE | undefined;
  won(player: Player, row: R, map: MapInfo, result: BattleGameResultData): void;
}

/** The row with which a battle began. It counts until the end, even if the guild's building has risen since. */
const begun = kept('guildBattle', (): { row: Row | null } => ({ row: null }));

function onGuildMode<R extends Row>(mapType: MAP_TYPE, mode: GuildMode<R>): void {
  onMode(mapType, {
    teamRefusal: mode.teamRefusal,
    refusal(player, map) {
      begun(player).row = null;
      if (!guildOf(player)) return GUILD_NOT_MEMBER;
      const row = mode.rowOf(player, map);
      if (!row) return GUILD_CANT_ENTER_COPY;
      if (!isOpen(player.world, row)) return GAME_CODE.ACTIVITY_NOT_IN_TIME;
      const refusal = player.holds([row]) ? mode.refusal?.(player, row, map) : GAME_CODE.PROP_NOT_ENOUGH;
      if (!refusal) begun(player).row = row;
      return refusal;
    },
    settle(player, map, result) {
      const row = begun(player).row as R | null;
      // There is no row if an editor only tests the map, or has turned it into a guild's during the battle.
      if (!row) return;
      const keyId = MathUtil.hex2int(row.propID);
      player.takeProp(keyId, Math.min(row.propCount, player.propCount(keyId)));
      if (!result.passStar || !guildOf(player)) return;
      contribute(player, CONTRIBUTION_PER_WIN);
      mode.won(player, row, map, result);
    },
  });
}

const keyDay = kept('guildKeys', () => ({ midnight: 0 }));

/** Fills up a member's keys once a day. The day on which he joins counts too. */
function topUpKeys(player: Player): void {
  const [row] = analysesGuildConfig.getGuildBattleBossList();
  if (!row || keyDay(player).midnight === midnightOf(player.world)) return;
  keyDay(player).midnight = midnightOf(player.world);
  const propCount = DAILY_KEYS - player.propCount(MathUtil.hex2int(row.propID));
  if (propCount > 0) player.award([{ propID: row.propID, propCount }]);
}
afterCalls((player) => guildOf(player) && topUpKeys(player));

// ---------------------------------------------------------------- the boss

/** Today's wins, by guild and row of the boss table. */
const bossWins = keptByWorld('guildBosses', (): Record<string, { midnight: number; count: number }> => ({}));

function bossWinsToday(world: World, { guildId }: Guild, { uniqueId }: GuildBattleBoss) {
  const [wins, key, midnight] = [bossWins(world), `${guildId} ${uniqueId}`, midnightOf(world)];
  if (wins[key]?.midnight !== midnight) wins[key] = { midnight, count: 0 };
  return wins[key];
}

const bossesLeft = (player: Player, boss: GuildBattleBoss) =>
  Math.max(0, boss.bossCount - bossWinsToday(player.world, guildOf(player)!, boss).count);

const bossOf = (player: Player) =>
  analysesGuildConfig.getGuildBossInfoByLevel(buildingLevelOf(player, GUILD_BUILDING_ID.BATTLE), player.world.now());

serveMembers('logic/guild/RequestStartGuildBossBattle', (_request, player) => {
  const boss = bossOf(player);
  if (!boss) return GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST;
  return { code: SUCCESS, guildBossInfo: { ...boss, bossCount: bossesLeft(player, boss) } };
});

onGuildMode<GuildBattleBoss>(MAP_TYPE.GUILD_BOSS, {
  rowOf(player, { mapId }) {
    const boss = bossOf(player);
    return boss?.mapId === mapId ? boss : undefined;
  },
  refusal: (player, boss) => (bossesLeft(player, boss) ? undefined : GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST),
  won(player, boss, { mapName }) {
    const { world } = player;
    const guild = guildOf(player)!;
    bossWinsToday(world, guild, boss).count++;
    writeLog(world, guild, `${player.role.roleName}打赢了${mapName}`);
    const left = { uniqueId: boss.uniqueId, bossCount: bossesLeft(player, boss) };
    world.push(playersOf(world, guild), 'comm/notify/NotifySystemMessage', {
      systemMessageData: { messageType: MESSAGE_TYPE.GUILD_BOSS_COUNT, message: '', ...left },
    });
  },
});

// ---------------------------------------------------------------- the expedition

/** Each member has a run of his own: the index of the last map that he has won, by chapter. */
export const expeditionProgress = kept('guildExpedition', (): Record<number, number> => ({}));

serveMembers('logic/guild/GetGuildExpeditionProgress', (_request, player) => ({
  code: SUCCESS,
  distGuildExpeditionProgress: expeditionProgress(player),
}));

/** How many maps of the chapter are won in the current run. After the last one a new run begins. */
function wonInRun(player: Player, chapterId: number): number {
  const won = expeditionProgress(player)[chapterId] ?? 0;
  return won < analysesChapterConfig.getMapInfoByType(MAP_TYPE.GUILD_EXPEDITION, chapterId).length ? won : 0;
}

onGuildMode(MAP_TYPE.GUILD_EXPEDITION, {
  rowOf(player, map) {
    const row = analysesGuildConfig.getGuildExpeditionInfoByLevel(
      buildingLevelOf(player, GUILD_BUILDING_ID.EXPEDITION),
    );
    return row?.arrChapterIdList.some(({ chapterId }) => chapterId === map.chapterId) ? row : undefined;
  },
  refusal: (player, _row, { chapterId, index }) =>
    index > wonInRun(player, chapterId) + 1 ? GAME_CODE.CHAPTER_PROGRESS_INVALID : undefined,
  won(player, _row, { chapterId, index }) {
    // A client that could not fetch the progress offers the first map again. Winning that must not shorten the run.
    expeditionProgress(player)[chapterId] = Math.max(index, wonInRun(player, chapterId));
  },
});

// ---------------------------------------------------------------- the team battle

onGuildMode(MAP_TYPE.GUILD_TEAM, {
  teamRefusal(player, _map, members) {
    const guild = guildOf(player);
    if (!guild) return GUILD_NOT_MEMBER;
    return members.every((member) => guildOf(member) === guild) ? undefined : GAME_CODE.TEAM_NOT_SAME_GUILD;
  },
  // When the building rises, a team that has gathered for an earlier map may still fight it.
  rowOf(player, { mapId }) {
    const row = analysesGuildConfig.getGuildTeamInfoByMapId(mapId);
    return row && row.minLevel <= buildingLevelOf(player, GUILD_BUILDING_ID.TEAM) ? row : undefined;
  },
  won: (player, _row, _map, { passStar }) => scoreTeamWin(player, passStar),
});

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  // The demo role starts with its first keys.
  keyDay(player).midnight = midnightOf(player.world);
  expeditionProgress(player)[CHAPTER_ID.LEMON] = 2;
});
