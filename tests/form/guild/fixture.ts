/** The guild of "demo" with its window open. */
import { guildOf } from '../../../sandbox/logic/guild/state';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { GUILD_POST } from '../../../src/define';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import { meetPlayers } from '../../../src/gallery/meetPlayers';
import { openAs, type Session } from '../../play/openAs';

export const { GUILD_INFO, GUILD_HELP } = GUILD_MENU_INDEX;
export const { CHIEF_MAN, ASSISTANT, ELDER, MEMBER } = GUILD_POST;

export async function openGuildAt(menu: number, sub: number, prepare?: (player: Player) => void): Promise<Session> {
  const me = await openAs('demo', prepare);
  await me.finish(meetPlayers());
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, menu, sub));
  return me;
}

/**
 * Puts the player into a guild of five, where he holds `post`. The others are a member, an elder, an assistant and a
 * chief; when he is the chief himself, another member takes that place.
 */
export const holding = (post: GUILD_POST) => (player: Player) => {
  const guild = guildOf(player)!;
  const posts = [post, MEMBER, ELDER, ASSISTANT, post === CHIEF_MAN ? MEMBER : CHIEF_MAN];
  guild.members = posts.map((held, i) => ({ ...guild.members[i]!, post: held, contributionTotal: i }));
};
