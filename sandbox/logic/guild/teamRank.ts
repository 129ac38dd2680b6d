/** The daily ranking of the guilds' team battles. One ranking serves the maps of all levels. */
import { ACTIVITY_ID, GAME_CODE, MAP_TYPE } from '../../../src/define';
import { ranking } from '../../crowd';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import type { World } from '../../World';
import { midnightOf, onNewDay } from '../daily';
import { payPlace } from './gifts';
import { serveMembers } from './serveMembers';

const SCORE_PER_STAR = 100;

/** The player's score on the last day on which he won, until that day's award is paid. */
const standing = kept('guildTeamScore', () => ({ midnight: 0, score: 0 }));

const rankingOn = (world: World, midnight: number) =>
  ranking(world, {
    rankType: MAP_TYPE.GUILD_TEAM,
    reached: (player) => (standing(player).midnight === midnight ? standing(player).score : 0),
    crowd: [1300, 200],
  });

export function scoreTeamWin(player: Player, stars: number): void {
  standing(player).midnight = midnightOf(player.world);
  standing(player).score += SCORE_PER_STAR * stars;
}

serveMembers('logic/guild/GetRankGuildTeamList', (_request, { world }) => ({
  code: GAME_CODE.SUCCESS,
  arrGuildBattleRankDataList: rankingOn(world, midnightOf(world)).map(({ rankIndex, name, value, uin }) => ({
    rankIndex,
    name,
    score: value,
    roleUin: uin,
    guildId: 0,
  })),
}));

onNewDay((player) => {
  const last = standing(player);
  if (!last.score) return;
  const place = rankingOn(player.world, last.midnight).find(({ uin }) => uin === player.uin)?.rankIndex;
  last.score = 0;
  if (place) payPlace(player, ACTIVITY_ID.GUILD_TEAM_RANK, place);
});
