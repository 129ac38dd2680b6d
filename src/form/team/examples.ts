import { formMgr } from '../../core/formMgr';
import { news } from '../../core/news';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE, TEAM_STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';
import { logicClient } from '../../net/LogicClient';
import { roomClient } from '../../net/RoomClient';
import { succeeded } from '../../net/success';
import { teamClient } from '../../net/TeamClient';
import { guestsOf } from './lobbyRules';

const MAP = 10204;

async function lobby() {
  const town = await enterTown();
  // The lobby lists only players whose data is here. The town fetches it slowly, so all of it is fetched now.
  await Promise.all(town.stateSystem.uins.map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin)));
  return (await formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE))!;
}

/**
 * Opens the lobby with a team of two: the player has created it, and somebody from the town has accepted an invitation.
 */
async function pair() {
  const form = await lobby();
  const reply = await teamClient.ApiJoinTeam(MAP);
  const [guest] = guestsOf(1);
  if (guest && reply && succeeded(reply))
    await logicClient.ApiInviteRoleJoinTeam(MAP, reply.res.teamData!.teamId, guest.uin, '');
  return form;
}

export default {
  TeamForm: lobby,
  async 'TeamForm.teams'() {
    const form = await pair();
    const own = battleServerData.getTeamData()!;
    for (const [i, { uin, name }] of guestsOf(1).slice(1, 4).entries()) {
      const status = i === 1 ? TEAM_STATUS.GAMING : TEAM_STATUS.READY;
      const team = { ...own, teamId: 90 + i, mapId: MAP + i + 1, status, playerCount: 1, arrTeamStatusList: [] };
      battleServerData.updateTeamListData(team.teamId, { ...team, captainUin: uin, captainName: name });
    }
    form.updateTeamListData();
  },
  async 'TeamForm.inviting'() {
    const form = await pair();
    form.baseMenu.updateMenuStatus(1);
    form.updateTeamListData();
    // He leaves a free place.
    for (const { uin } of guestsOf(1).slice(1, 2)) roleServerData.deleteRoomRoleDataByUin(uin);
    news.note('room');
  },
  TeamChapterForm: async () => formMgr.openFormPath(FormPath.TEAM_CHAPTER_FORM, (await lobby()).currentMapInfo!),
} satisfies Examples;
