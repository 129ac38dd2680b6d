import { GAME_CODE, GUILD_POST } from '../../../src/define';
import type { ApiRoute, Req } from '../../../src/protocols';
import type { Player } from '../../Player';
import { type Answer, serve } from '../../serve';
import { type Guild, guildOf, memberOf } from './state';

/** Answers a call that members make about their own guild. Members with a post below `lowest` are refused. */
export function serveMembers<R extends Extract<ApiRoute, `logic/${string}`>>(
  route: R,
  run: (request: Req<R>, player: Player, guild: Guild) => Answer<R>,
  lowest = GUILD_POST.MEMBER,
): void {
  serve(route, (request, player) => {
    const guild = guildOf(player);
    const isAboutIt = !('guildId' in request) || request.guildId === guild?.guildId;
    if (!guild || !isAboutIt) return GAME_CODE.GUILD_NOT_MEMBER;
    if (memberOf(guild, player.uin)!.post > lowest) return GAME_CODE.GUILD_INSUFFICIENT_PERMISSIONS;
    return run(request, player, guild);
  });
}
