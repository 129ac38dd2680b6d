/*
 * Maps the names of guild screens to functions that bring them up for the gallery. Each function
 * opens a form path, and for the guild form it also passes a menu and a place within it. Screens
 * for players without a guild are wrapped with the account that they are shown with.
 */
import { formMgr } from '../../core/formMgr';
import { COMM_CANNEL } from '../../define';
import { FormPath, GUILD_MENU_INDEX } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { meetPlayers } from '../../gallery/meetPlayers';
import { commClient } from '../../net/CommClient';
import { logicClient } from '../../net/LogicClient';
import { composeLine } from '../chat/sendLine';

const { GUILD_INFO, GUILD_HELP } = GUILD_MENU_INDEX;

/**
 * Returns a function instead of opening the form at once, so that building the table below opens
 * nothing.
 */
const at = (menu: number, sub: number) => () => formMgr.openFormPath(FormPath.GUILD_FORM, menu, sub);
/** Enters the town first, since only players who are there show as online. */
const inTownAt = (menu: number, sub: number) => () => meetPlayers().then(at(menu, sub));
const guildless = (show: () => unknown) => ({ account: 'demo2', show });

async function chat(): Promise<void> {
  // The page has to be open before the line is sent, because the guild's chat shows just the lines
  // that arrive while it is open.
  await inTownAt(GUILD_INFO, 3)();
  const messageData = composeLine(COMM_CANNEL.GUILD, '今晚八点打首领，都来！');
  if (messageData) await commClient.ApiSendChat({ messageData });
}

export default {
  GuildForm: at(GUILD_INFO, 1),
  'GuildForm.members': inTownAt(GUILD_INFO, 0),
  'GuildForm.chat': chat,
  'GuildForm.invitations': inTownAt(GUILD_HELP, 0),
  'GuildForm.applications': at(GUILD_HELP, 1),
  'GuildForm.log': at(GUILD_HELP, 2),
  'GuildForm.help': at(GUILD_HELP, 3),
  GuildRankForm: guildless(() => formMgr.openFormPath(FormPath.GUILD_RANK_FORM)),
  CreateGuildForm: guildless(() => formMgr.openFormPath(FormPath.CRATE_GUILD_FORM)),
  GuildSearchDataListForm: guildless(async () =>
    formMgr.openFormPath(
      FormPath.GUILD_SEARCH_GUILD_FORM,
      (await logicClient.ApiSearchGuildDataByName('火锅团')) ?? [],
    ),
  ),
} satisfies Examples;
