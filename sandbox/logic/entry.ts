import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { ACTIVITY_ID, ACTIVITY_TAB_TYPE, GAME_CODE, ROLE_BASE_ID, TASK_DEFINE } from '../../src/define';
import { SERVER_TYPE } from '../../src/define/constant';
import type { GameActivityData } from '../../src/protocols/records';
import { bindPlayer } from '../accounts';
import { addressOf, GROUP_ID } from '../hall/auth';
import type { Player } from '../Player';
import { forgetSteps, placeOf } from '../room';
import { serve, serveAnyone, serveEmpty } from '../serve';
import { awardStatuses, starAwardStatuses } from './award';

const TOWN = 3;
const DAY = 86400;
const DAILY_VITALITY = 120;
const { PASS_VITALITY } = ROLE_BASE_ID;
const BASE_IDS = Object.values(ROLE_BASE_ID).filter((id) => typeof id === 'number');

serveAnyone('logic/EntryLogic', async ({ token, groupId }, caller) => {
  if (groupId !== GROUP_ID) return GAME_CODE.SERVER_SYSTEM_MAINTENANCE;
  await caller.world.content.refresh();
  // One device at a time; the earlier one must not come back by itself.
  const earlier = caller.world.accounts.findByToken(token)?.player;
  if (earlier?.connections.logic !== caller.connection) earlier?.kick();
  const player = bindPlayer(caller, 'logic', token);
  if (!player) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  player.unpack();
  forgetSteps(player);
  player.role.lastLoginTime = caller.world.now();
  const address = addressOf(caller);
  return {
    code: GAME_CODE.SUCCESS,
    roleData: player.role,
    isNewRole: Number(player.isNew),
    isHistoryRole: 0,
    sceneMapId: TOWN,
    sceneChannelId: placeOf(player).channelId,
    serverWsConfig: {
      [SERVER_TYPE.ROOM_SERVER]: address,
      [SERVER_TYPE.TEAM_SERVER]: address,
      [SERVER_TYPE.COMM_SERVER]: address,
    },
  };
});

serveAnyone('logic/LogicBind', ({ token, uin }, caller) => {
  if (!bindPlayer(caller, 'logic', token, uin)) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  return { code: GAME_CODE.SUCCESS, systemTime: caller.world.now() };
});

// Asked for after every login; a demo role has none of these.
serveEmpty(
  'logic/activity/GetSystemPrivilegeDataList',
  'logic/activity/GetTimeLimitActivityDataByUin',
  'logic/activity/GetTreasureAwardOpenData',
  'logic/activity/GetWarOrderOpenDataList',
  'logic/award/GetAllRankAwardDataList',
  'logic/card/GetCardLevelDataList',
  'logic/collect/GetCollectDataList',
  'logic/role/CheckGameDailyData',
);

serve('logic/role/LoadRoleGameData', (_request, player, later) => {
  player.isNew = false;
  // Every login brings the stamina of a new day.
  player.values[PASS_VITALITY] = Math.max(player.value(PASS_VITALITY), DAILY_VITALITY);
  later(() => pushRole(player));
  return GAME_CODE.SUCCESS;
});

/** Everything that the client keeps of the role, and the sign that it is complete. */
function pushRole(player: Player): void {
  const { uin } = player;
  player.push('logic/notify/NotifyRoleData', { roleData: player.role });
  player.push('logic/notify/NotifyRoleBaseData', {
    distRoleBaseDatas: Object.fromEntries(BASE_IDS.map((id) => [id, { value: player.value(id) }])),
  });
  player.push('logic/notify/NotifyCardDataList', { arrCardDataList: [...player.cards.values()] });
  player.push('logic/notify/NotifyPropDataList', {
    arrPropDataList: [...player.props].map(([propsId, propsCount]) => ({ uin, propsId, propsCount })),
  });
  player.push('logic/notify/NotifyEquipDataList', { arrEquipDataList: [...player.equips.values()] });
  player.push('logic/notify/NotifyCookeryDataList', { arrCookeryDataList: [] });
  player.push('logic/notify/NotifyTrainSkillList', { arrTrainSkillDataList: [] });
  player.push('logic/notify/NotifyRoleSkillData', { arrRoleSkillDataList: [] });
  player.push('logic/notify/NotifyTaskDataList', { arrTaskDataList: Object.values(player.tasks) });
  // Tasks of a group that never comes would read as awarded.
  player.push('logic/notify/NotifyTaskAwardList', {
    arrTaskAwardDataList: Array.from({ length: TASK_DEFINE.TASK_AWARD_GROUP_COUNT }, (_, i) => ({
      uin,
      awardIndex: i + 1,
      awardValue: player.taskAwards[i + 1] ?? 0,
    })),
  });
  player.push('logic/notify/NotifyDailyData', {
    dailyUpdateData: {
      loginDays: 1,
      onlineAwardTime: 0,
      mapCount: 0,
      fourCount: 0,
      teamCount: 0,
      pvpCount: 0,
      trainingGrowCount: 0,
      updateTime: player.world.now(),
    },
  });
  player.push('logic/notify/NotifyAwardData', { awardData: player.slots });
  player.push('logic/notify/NotifyAwardStatusList', { arrAwardStatusList: awardStatuses(player) });
  player.push('logic/notify/NotifyStarAwardStatusList', { arrStarAwardStatusList: starAwardStatuses(player) });
  player.push('logic/notify/NotifyActivityAwardData', { arrActivityAwardDataList: [] });
  player.push('logic/notify/NotifyGameActivityDataList', { arrGameActivityDataList: openActivities(player) });
  player.push('logic/notify/NotifyGuildData', { guildData: null, arrGuildMemberList: [], arrGuildBuildingList: [] });
  player.push('logic/notify/LoadRoleComplete', {});
}

/** All activities of the tables are on, but those that count from a group's opening day. */
function openActivities({ world, role }: Player): GameActivityData[] {
  const now = world.now();
  const infos = Object.values(analysesActivityConfig.getActivityInfos());
  return infos
    .filter((info) => info.activityId < ACTIVITY_ID.OPEN_SUPER_DISCOUNT)
    .map((info, i) => ({
      id: i + 1,
      uniqueId: info.uniqueId,
      activityName: info.title,
      platform: '',
      logicGroupId: role.groupId,
      activityId: info.activityId,
      activityIndex: info.activityIndex,
      beginTime: now - DAY,
      endTime: now + 30 * DAY,
      beginWeekDay: 0,
      endWeekDay: 0,
      title: info.title,
      activityDesc: info.titleDesc,
      activityTabType: ACTIVITY_TAB_TYPE.ACTIVITY_WELFARE,
      goTag: 0,
      delayActivity: 0,
      open: 1,
      activitySort: i + 1,
    }));
}
