/** Invitations from other players, as questions in the message box. Declining one sends nothing to the server. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesGuildConfig } from '../../config/analysesGuildConfig';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { isFromBlocked } from '../../data/blacklist';
import { guildServerData } from '../../data/guildServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MARRY_STATUS } from '../../define';
import { FormPath, GUILD_MENU_INDEX } from '../../define/constant';
import { logicClient } from '../../net/LogicClient';
import { teamClient } from '../../net/TeamClient';
import type { ChatMessageData } from '../../protocols/records';
import { heldCount } from '../base/items';
import { bringTo } from '../base/leadTo';
import { plainName, plainWords } from '../base/words';
import { proposalView } from '../marry/proposal';
import type { Message } from '../tips/message';
import { baseTips } from '../tips/messageBox';
import { request } from '../tips/request';
import { slideTips } from '../tips/slideTips';

/** The number of characters for which the message box has room. */
const LONGEST_QUESTION = 60;
const GUILD_TEAM_PAGE = 3;

/** Invitations are only for the player who is in the game now: `SystemMessageForm` closes with his session. */
const isInGame = () => formMgr.checkFormIsShowing(FormPath.SYSTEM_MESSAGE_FROM);

/** The black list may arrive after the invitation, or grow while it waits. */
const tell = (record: ChatMessageData, { stands = () => true, ...message }: Message) =>
  baseTips.show({ ...message, stands: () => isInGame() && !isFromBlocked(record) && stands() });

export function notifyGuildInviteData(record: ChatMessageData): unknown {
  const { roleName, guildName, guildId = 0 } = record;
  const join = () =>
    request(null, () => logicClient.ApiAgreeJoinGuild(guildId), {
      as: 'toast',
      lost: null,
      done: () => slideTips.addTips('加入公会成功'),
    });
  const text = `${plainName(roleName)} 邀请您加入${plainName(guildName)} 公会,是否同意`;
  return tell(record, {
    unasked: 'guild',
    text,
    onSure: join,
    onCancel: () => {},
    stands: () => !guildServerData.getGuildData(),
  });
}

export function notifyTeamInviteData(record: ChatMessageData): unknown {
  const { desc = '', mapId = 0, teamId = 0 } = record;
  // While the invitation waits, a battle may begin, or the player may join the same team by an earlier invitation.
  const stands = () => battleServerData.battleCurrentMapId === 0 && battleServerData.getTeamData()?.teamId !== teamId;
  const text = plainWords(desc, LONGEST_QUESTION);
  return tell(record, { unasked: 'team', text, onSure: () => joinTeam(mapId, teamId), onCancel: () => {}, stands });
}

async function joinTeam(mapId: number, teamId: number): Promise<unknown> {
  const guildMap = analysesGuildConfig.getGuildTeamInfoByMapId(mapId);
  const takesKeys = guildMap && guildMap.propCount > 0;
  if (takesKeys && heldCount(guildMap.propID) < guildMap.propCount) {
    return slideTips.addTips('公会战斗钥匙不足');
  }
  const joined = await request(null, () => teamClient.ApiJoinTeam(mapId, teamId), {
    lost: null,
    // The server also sends the new team to the player in a message of its own.
    async lookAgain() {
      const teamData = battleServerData.getTeamData();
      return teamData?.teamId === teamId ? { code: GAME_CODE.SUCCESS, teamData } : undefined;
    },
  });
  if (!joined?.teamData) return;
  const { teamId: joinedId, matchType } = joined.teamData;
  // The reply may come late. By then the player may be in a battle, alone or with his new team.
  if (battleServerData.isFightingAlone)
    return teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), joinedId, matchType, BATTLE_RESULT_TYPE.NONE);
  if (battleServerData.battleCurrentMapId) return;
  battleServerData.setTeamData(joined.teamData);
  if (takesKeys) return bringTo(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_TEAM_PAGE);
  const map = analysesChapterConfig.getMapInfoById(mapId);
  return map && bringTo(FormPath.TEAM_FORM, map.mapType, map.chapterId, map.index);
}

/** The last news about a proposal that the player was shown. */
let toldStep = '';

/**
 * Tells the player the news about a proposal. The server may send the same news twice, so a text that he was told last
 * is ignored. Only a new proposal is told again in the same words.
 */
export function notifyMarryInviteData(record: ChatMessageData): unknown {
  const { news, follow } = proposalView(record);
  if (!news || (news === toldStep && record.marryStatus !== MARRY_STATUS.REQUEST_MARRY)) return;
  toldStep = news;
  return tell(record, { unasked: 'marriage', text: news, onSure: follow });
}
