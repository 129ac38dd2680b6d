/** The calls that lead a team into a battle, through it and out again. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { BATTLE_RESULT_TYPE, GAME_CODE } from '../../src/define';
import { battleRefusal } from '../logic/modes';
import { serve } from '../serve';
import { lobbyOf, teamOf } from './lobby';
import type { Team } from './Team';

const { SUCCESS, INVALID_PARAM, TEAM_NOT_EXIST, TEAM_NOT_CAPTAIN, TEAM_IS_GAME_PLAYING, TEAM_ID_INVALID } = GAME_CODE;
const MAX_SPEED = 9;

/**
 * Whole numbers from 1 to 9 pass; 0, 10 and 2.5 do not.
 */
const isSpeed = (value: number) => Number.isInteger(value) && value >= 1 && value <= MAX_SPEED;

/** Checks all members again: after he joined, somebody may have spent his energy, or his keys for guild battles. */
function canAllEnter({ players, data }: Team): boolean {
  const map = analysesChapterConfig.getMapInfoById(data.mapId);
  // A map without an entry in the config lets the team through, and invented players are not
  // checked. A single refused member holds back the whole team.
  return !map || players.every((player) => player.isInvented || !battleRefusal(player, map));
}

serve('team/battle/EnterTeamBattle', (request, player, later) => {
  const team = teamOf(player, request);
  if (!team) return TEAM_NOT_EXIST;
  if (!team.isCaptain(player)) return TEAM_NOT_CAPTAIN;
  if (!team.isOpen) return TEAM_IS_GAME_PLAYING;
  if (!canAllEnter(team)) return GAME_CODE.TEAM_COUNT_LIMITED;
  later(() => team.enterBattle());
  return SUCCESS;
});

// What remains in `named` still carries the teamId, which teamOf needs to find the team.
serve('team/battle/ReportLoadProgress', ({ finished, total, ...named }, player, later) => {
  const team = teamOf(player, named);
  if (!team) return TEAM_NOT_EXIST;
  later(() => team.reportLoading(player, finished, total));
  return SUCCESS;
});

serve('team/battle/StartTeamBattle', (request, player, later) => {
  const { battlePlayerData, distBattleCardData, speedValue, maxSpeedValue } = request;
  const team = teamOf(player, request);
  if (!team) return TEAM_NOT_EXIST;
  // Both speeds are checked before `start`, so a bad value is turned down while the team is still
  // untouched.
  if (!isSpeed(speedValue) || !isSpeed(maxSpeedValue)) return INVALID_PARAM;
  const setup = { player: battlePlayerData, cards: distBattleCardData, speedValue, maxSpeedValue };
  // `start` runs at once because its result decides the answer. Only publishing and advancing are
  // left to `later`, in that order, so the new state is sent out before the team moves on.
  if (!team.start(player, setup)) return TEAM_IS_GAME_PLAYING;
  later(() => {
    lobbyOf(player.world).publish(team);
    team.advance();
  });
  return SUCCESS;
});

serve('team/battle/ReportInitBattle', ({ isInitBattle, ...named }, player, later) => {
  const team = teamOf(player, named);
  if (!team) return TEAM_NOT_EXIST;
  // A false flag is still answered with SUCCESS, but `ready` is not called for the player.
  if (isInitBattle) later(() => team.ready(player));
  return SUCCESS;
});

// A caller outside the team and a command that the team turns down get the same code.
serve('team/synchro/SendSynchroBattleData', ({ synchroBattleData, ...named }, player) =>
  teamOf(player, named)?.command(player, synchroBattleData) ? SUCCESS : TEAM_ID_INVALID,
);

serve('team/battle/EndTeamBattle', ({ battleResultType, ...named }, player, later) => {
  const team = teamOf(player, named);
  if (!team) return TEAM_NOT_EXIST;
  // `in` looks at keys, so this relies on the object having the numbers themselves as keys, as a
  // numeric enum does.
  if (!(battleResultType in BATTLE_RESULT_TYPE)) return INVALID_PARAM;
  later(() => team.end(player, battleResultType));
  return SUCCESS;
});
