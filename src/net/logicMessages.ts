/*
 * Maps each notify message of the logic server to a row: a function that stores its content, or
 * null, then the event to send, if there is one, and the message fields which that event carries.
 * The functions run before the event, so listeners find the stores up to date. Most rows make a
 * single call to a store; the `keep` functions do the work that takes several steps, and `asKnown`
 * prepares some of the whole lists. The event types at the end are derived from the same table, so
 * changing a row's event or fields also changes what listeners are typed to receive.
 */
import { analysesRoleConfig } from '../config/analysesRoleConfig';
import { ObjectUtil } from '../core/objectUtil';
import { accountServerData } from '../data/accountServerData';
import { activityServerData } from '../data/activityServerData';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { cardServerData } from '../data/cardServerData';
import { equipServerData } from '../data/equipServerData';
import { gameServerData } from '../data/gameServerData';
import { guildServerData } from '../data/guildServerData';
import { propServerData } from '../data/propServerData';
import { roleServerData } from '../data/roleServerData';
import { taskServerData } from '../data/taskServerData';
import { ROLE_BASE_ID } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../define/client';
import type { Msg } from '../protocols';
import { type EventsOf, type MessageTable, WHOLE } from './messages';

/**
 * The `white` value of the current server group, or 0 while there is no group. It is a function so
 * that the value is read when a message arrives, not once when the module loads. The three rows
 * that store activity lists or single game activities pass it on.
 */
const white = () => accountServerData.getCurrentGroup()?.white ?? 0;

/** Ignores the message for a server group that has never had a maintenance window. */
function keepMaintenance({ gameGroupData }: Msg<'logic/notify/NotifyGameGroupMaintain'>): boolean {
  // Only a stored 0 drops the message. Without a current group the left side is undefined, which
  // is not 0, so the update still goes ahead. The test has to come before the update, or the
  // message would be stored although it is to be ignored.
  if (accountServerData.getCurrentGroup()?.maintainCompleteTime === 0) return false;
  accountServerData.updateGameGroupData(gameGroupData);
  return true;
}

/**
 * Stores the counters that the message names and keeps the role's level in step with its
 * experience, since the level is worked out here from the experience.
 */
function keepBaseValues({ distUpdateRoleBaseValue }: Msg<'logic/notify/NotifyUpdateBaseValue'>): void {
  roleServerData.updateRoleBaseValue(distUpdateRoleBaseValue);
  // A message may name only some counters, as the one from `newsOfWin` does, so EXP can be absent.
  // The test is against undefined because an experience of 0 is a real value that has a level too.
  const exp = distUpdateRoleBaseValue[ROLE_BASE_ID.EXP];
  // This happens before the row's event is sent, so a listener that reads the level after a gain
  // in experience already gets the new one.
  if (exp !== undefined) roleServerData.updateCurrentRoleLevel(analysesRoleConfig.getRoleLevelByExp(exp));
}

/**
 * Spreads one message over several parts of the activity store. The event carries only
 * `rechargeRecord` and `rechargeData`, so listeners that need one of the two lists must read it
 * from the store, which is filled by then.
 */
function keepRecharge(message: Msg<'logic/notify/NotifyUpdateRechargeRecord'>): void {
  activityServerData.updateRechargeRecordData(message.rechargeRecord);
  activityServerData.updateRechargeData(message.rechargeData);
  activityServerData.setFirstRechargeRmbData(message.distRechargeRecordList);
  activityServerData.setFirstPayRmbData(message.distPayRecordList);
  // The recharge data can be missing, and then there is no `billTag` whose mask could be deleted.
  // The four updates before this run in either case.
  if (message.rechargeData) activityServerData.deleteRechargeMask(message.rechargeData.billTag);
}

/**
 * Whole lists come again while the player is at something: each day, and after a lost connection. A record that says the
 * same as the known one doesn't replace it, or who waits for its change (`changeOf`) would take that for one.
 */
const asKnown = <T>(list: T[], known: (record: T) => T | undefined): T[] =>
  list.map((record) => {
    // The callers pass the result straight to a setter, so the whole list is compared before that
    // setter runs, and `known` still finds the earlier records. It gives undefined for a record
    // that the store doesn't hold.
    const earlier = known(record);
    // Equality is by content, but what is returned is the earlier object itself. If A and B are
    // stored and the list brings an equal A, a changed B and a new C, the result is the stored A
    // with the new B and C, in the list's order. A stored record that the list lacks is not added.
    return earlier && ObjectUtil.isEqual(earlier, record) ? earlier : record;
  });

/**
 * What each message of the logic server changes, the event that is then sent, and the fields that it carries. Whole
 * lists arrive after the login, single records after each change.
 */
export const logicMessages = {
  // `LogicClient` knows whether this ends a login.
  LoadRoleComplete: [null],
  NotifyKickAccount: [null, NOTIFY.NOTIFY_KICK_ACCOUNT, WHOLE],
  NotifyGameGroupMaintain: [keepMaintenance, NOTIFY.NOTIFY_GAME_GROUP_MAINTAIN, 'gameGroupData'],
  NotifyOpenVerifyCode: [
    () => {
      // The event is over once it is sent and carries no fields. The flag stays, so code that
      // wasn't listening at that moment can still find out that a code is asked for.
      roleServerData.isCodeAsked = true;
    },
    NOTIFY.NOTIFY_OPEN_VERIFY_CODE_FORM,
  ],

  // Role
  NotifyRoleData: [(m) => roleServerData.setRoleData(m.roleData), NOTIFY.NOTIFY_ROLE_DATA, 'roleData'],
  NotifyRoleBaseData: [(m) => roleServerData.setRoleBaseData(m.distRoleBaseDatas)],
  NotifyUpdateBaseValue: [keepBaseValues, NOTIFY.NOTIFY_UPDATE_BASE_VALUE],
  NotifyTrainSkillList: [
    (m) =>
      roleServerData.setTrainSkillDataList(
        asKnown(m.arrTrainSkillDataList, ({ cardId }) => roleServerData.getTrainSkillDataByID(cardId)),
      ),
  ],
  NotifyUpdateTrainSkill: [
    (m) => roleServerData.updateTrainSkillData(m.trainSkillData),
    NOTIFY.NOTIFY_UPDATE_TRAIN,
    'trainSkillData',
  ],
  NotifyRoleSkillData: [(m) => roleServerData.setRoleSkillDataList(m.arrRoleSkillDataList)],
  NotifyUpdateRoleSkillData: [
    (m) => roleServerData.updateRoleSkillData(m.roleSkillData),
    NOTIFY.NOTIFY_UPDATE_SKILL_DATA,
    'roleSkillData',
  ],
  NotifyRolePrivilegeData: [(m) => roleServerData.updateRolePrivilegeData(m.rolePrivilegeData)],

  // Cards
  NotifyCardDataList: [
    (m) =>
      cardServerData.setCardDataList(
        asKnown(m.arrCardDataList, ({ uniqueId }) => cardServerData.distCardDatas.get(uniqueId)),
      ),
  ],
  NotifyUpdateCardDataList: [
    (m) => cardServerData.updateCardDataList(m.arrUpdateCardDataList, m.arrDeleteUniqueIdList),
    NOTIFY.NOTIFY_UPDATE_CARD_DATA,
    'arrUpdateCardDataList',
    'arrDeleteUniqueIdList',
  ],
  NotifyUpdateGoddessCardData: [
    (m) => cardServerData.updateGoddessCardData(m.goddessCardData, m.arrDeleteGoddessCardDataList),
    NOTIFY.NOTIFY_UPDATE_GODDESS_CARD,
  ],
  NotifyUpdateFusionCardData: [
    (m) => cardServerData.updateFusionCardData(m.cardData, m.arrDeleteCardDataList),
    NOTIFY.NOTIFY_UPDATE_FUSION_CARD,
    'cardData',
  ],
  NotifyUpdateCardLevelData: [
    (m) => cardServerData.updateCardLevelData(m.uin, m.cardLevelData),
    NOTIFY.NOTIFY_UPDATE_CARD_LEVEL_DATA,
    'cardLevelData',
  ],

  // Props and equipment
  NotifyPropDataList: [(m) => propServerData.setPropDataList(m.arrPropDataList)],
  NotifyUpdatePropDataList: [
    (m) => propServerData.updatePropDataList(m.arrUpdatePropDataList, m.arrDeletePropIdList),
    NOTIFY.NOTIFY_UPDATE_PROP_DATA,
    'uin',
  ],
  NotifyEquipDataList: [
    (m) =>
      equipServerData.setEquipDataList(
        asKnown(m.arrEquipDataList, ({ uniqueId }) => equipServerData.getEquipDataByUniqueId(uniqueId)),
      ),
  ],
  NotifyUpdateEquipDataList: [
    (m) => equipServerData.updateEquipDataList(m.arrUpdateEquipDataList, m.arrDeleteUniqueIdList),
    NOTIFY.NOTIFY_UPDATE_EQUIP_DATA,
    'arrUpdateEquipDataList',
  ],
  NotifyWearEquipIds: [null, NOTIFY.NOTIFY_UPDATE_EQUIP_DATA],

  // Tasks and maps
  NotifyTaskDataList: [(m) => taskServerData.setTaskDataList(m.arrTaskDataList)],
  NotifyUpdateTaskDataList: [
    (m) => taskServerData.updateTaskData(m.arrTaskDataList, m.deleteTaskId),
    NOTIFY.NOTIFY_UPDATE_TASK_DATA,
    'arrTaskDataList',
    'deleteTaskId',
  ],
  NotifyTaskAwardList: [(m) => taskServerData.setTaskAwardDataList(m.arrTaskAwardDataList)],
  NotifyUpdateTaskAwardData: [
    (m) => taskServerData.updateTaskAwardData(m.taskAwardData),
    NOTIFY.NOTIFY_UPDATE_TASK_AWARD_DATA,
  ],
  NotifyUpdateMapData: [
    (m) => {
      // `newsOfWin` builds messages of this form ahead of the server's own, so the same result for
      // a map can come more than once.
      battleServerData.updateMapData(m.mapData);
      // The count is given nothing from the message, so it must follow the update to take in this
      // map's new stars.
      baseData.updateChapterStarCount();
    },
    NOTIFY.NOTIFY_UPDATE_MAP_DATA,
  ],

  // Activities and awards
  NotifyActivityAwardData: [(m) => activityServerData.setActivityAwardDataList(m.arrActivityAwardDataList)],
  NotifyUpdateActivityAwardData: [
    (m) => activityServerData.updateActivityAwardData(m.activityAwardData),
    NOTIFY.NOTIFY_UPDATE_ACTIVITY_AWARD_DATA,
    'activityAwardData',
  ],
  NotifyGameActivityDataList: [(m) => activityServerData.setGameActivityDataList(m.arrGameActivityDataList, white())],
  NotifyUpdateGameActivityData: [(m) => activityServerData.updateGameActivityData(m.gameActivityData, white())],
  NotifyOpenGroupActivityDataList: [
    (m) => activityServerData.setOpenGroupActivityDataList(m.arrOpenGroupActivityDataList, white()),
  ],
  NotifyLimitTimeActivityData: [(m) => activityServerData.updateTimeLimitActivityData(m.timeLimitActivityData)],
  NotifySystemPrivilegeDataList: [(m) => activityServerData.setSystemPrivilegeDataList(m.arrSystemPrivilegeDataList)],
  NotifyAwardData: [(m) => activityServerData.setAwardData(m.awardData)],
  NotifyUpdateAwardData: [
    (m) => activityServerData.setAwardData(m.awardData),
    NOTIFY.NOTIFY_UPDATE_AWARD_DATA,
    'awardData',
  ],
  NotifyAwardStatusList: [(m) => activityServerData.setAwardStatusList(m.arrAwardStatusList)],
  NotifyUpdateAwardStatus: [
    (m) => activityServerData.updateAwardStatus(m.awardStatus),
    NOTIFY.NOTIFY_UPDATE_AWARD_STATUS,
    'awardStatus',
  ],
  NotifyStarAwardStatusList: [(m) => activityServerData.setStarAwardStatusList(m.arrStarAwardStatusList)],
  NotifyUpdateStarAwardStatus: [
    (m) => activityServerData.updateStarAwardStatus(m.starAwardStatus),
    NOTIFY.NOTIFY_UPDATE_STAR_AWARD_STATUS,
    'starAwardStatus',
  ],
  NotifyDailyData: [(m) => activityServerData.setDailyUpdateData(m.dailyUpdateData)],
  NotifyUpdateDailyData: [
    (m) => activityServerData.setDailyUpdateData(m.dailyUpdateData),
    NOTIFY.NOTIFY_UPDATE_DAILY_DATA,
  ],
  NotifyUpdateWarOrderAwardData: [
    (m) => activityServerData.updateWarOrderAwardData(m.arrWarOrderAwardDataList),
    NOTIFY.NOTIFY_UPDATE_WAR_ORDER_AWARD_DATA,
  ],
  NotifyUpdateTreasureAwardData: [
    (m) => activityServerData.updateTreasureAwardDataList(m.arrTreasureAwardDataList),
    NOTIFY.NOTIFY_UPDATE_TREASURE_AWARD_DATA,
  ],
  NotifyUpdateRechargeRecord: [keepRecharge, NOTIFY.NOTIFY_UPDATE_RECHARGE_DATA, 'rechargeRecord', 'rechargeData'],
  NotifyUpdateConsumeData: [(m) => activityServerData.updateGameConsumeData(m.gameConsumeData)],

  // Dishes, shop and mail. Mails are not stored: the mail screens get them from the event.
  NotifyCookeryDataList: [(m) => gameServerData.setCookeryDataList(m.arrCookeryDataList)],
  NotifyUpdateCookeryLevel: [
    (m) => gameServerData.updateCookeryLevel(m.distUpdateCookeryLevel),
    NOTIFY.NOTIFY_UPDATE_COOKERY,
  ],
  NotifyUpdatePersonalShop: [
    (m) => gameServerData.setPersonalShopData(m.personalShop),
    NOTIFY.NOTIFY_UPDATE_PERSONAL_SHOP,
  ],
  NotifyUpdateMailData: [null, NOTIFY.NOTIFY_UPDATE_MAIL_DATA, 'mailData', 'arrDeleteMailIdList'],
  NotifyUpdateMailOutboxData: [null, NOTIFY.NOTIFY_UPDATE_MAIL_DATA, 'mailOutboxData', 'arrDeleteMailIdList'],

  // Guild
  NotifyGuildData: [
    (m) => {
      // One message brings the guild, its members and its buildings. This row names no event,
      // unlike the rows for single changes below.
      guildServerData.setGuildData(m.guildData);
      guildServerData.setGuildMemberList(m.arrGuildMemberList);
      // Buildings go through `asKnown`, as cards, equipment and train skills do, so an unchanged
      // building keeps its object and nobody who waits for an upgrade takes the repeated list for
      // one. Members are handed over as they come.
      guildServerData.setGuildBuildingList(
        asKnown(m.arrGuildBuildingList, ({ buildingId }) => guildServerData.getGuildBuildingById(buildingId)),
      );
    },
  ],
  NotifyUpdateGuildData: [
    (m) => guildServerData.updateGuildData(m.guildData),
    NOTIFY.NOTIFY_UPDATE_GUILD_DATA,
    'guildData',
  ],
  NotifyUpdateGuildMember: [
    (m) => guildServerData.updateGuildMember(m.guildMember, m.opt),
    NOTIFY.NOTIFY_UPDATE_GUILD_MEMBER,
    'guildMember',
    'opt',
  ],
  NotifyUpdateGuildBuilding: [
    (m) => guildServerData.updateGuildBuilding(m.guildBuilding),
    NOTIFY.NOTIFY_UPDATE_GUILD_BUILDING,
    'guildBuilding',
  ],
} satisfies MessageTable<'logic/notify'>;

/**
 * Merges this table's events into the shared `Events` interface. This exists only for the type
 * checker and leaves nothing at run time.
 */
declare module '../core/events' {
  // The exact event and field names survive because the table is checked with `satisfies`; a type
  // annotation on it would widen them. Two events are each shared by two rows: the one for
  // equipment carries `arrUpdateEquipDataList` from one row and nothing from the other, and the
  // one for mail carries either `mailData` or `mailOutboxData`. Their listeners must therefore
  // cope with a field that is absent.
  interface Events extends EventsOf<'logic/notify', typeof logicMessages> {}
}
