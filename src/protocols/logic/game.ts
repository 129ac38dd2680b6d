/*
 * Defines calls for several areas: saved battle selections, settings, phone checks, marriage and
 * the beginner's guide. Many come in pairs, where one call saves a value and another fetches it
 * under the same key, such as `matchType` for selected cards or `accountId` for settings. The two
 * halves of a pair must keep the same record type and key, or saved data could not be read back as
 * it was written.
 */
import { code } from '../fields';
import { BattleGridData, BattleSelectCardData, ChatMessageData, InviteMarryData } from '../records';
import { api, f, list, mapByNumber, num, opt, orNull, text } from '../schema';

/**
 * The grid of a challenge has no key, while that of a guild expedition belongs to a `chapterId`.
 * `setupData` travels as one text, so the schema does not check the settings inside it.
 * `distRoleTempDataList` returns all values as a map from number to text, but
 * `UpdateRoleTempDataById` sends a single pair, for example id 3 with "1". `inviteMarryData` can
 * be missing or null in each of its three replies. `sureVerifyTime` is the one request field here
 * that may be left out.
 */
export const game = {
  CheckBaseVerifyData: api(534, [f('mapId', num), opt('sureVerifyTime', num)], [code]),
  GetChallengeBattleCardList: api(
    251,
    [],
    [code, opt('surplusFireValue', num), opt('arrBattleGridDataList', list(BattleGridData))],
  ),
  GetChallengeSelectCardUidList: api(252, [], [code, opt('arrBattleCardDataList', list(BattleSelectCardData))]),
  GetGuildExpeditionCardList: api(
    253,
    [f('chapterId', num)],
    [code, opt('surplusFireValue', num), opt('arrBattleGridDataList', list(BattleGridData))],
  ),
  GetHuaWeiSignature: api(254, [], [code, opt('hwmmskdSignature', text)]),
  GetInviteMarryData: api(255, [], [code, opt('inviteMarryData', orNull(InviteMarryData))]),
  /** `verifyCode` is only there while a code that was sent is still valid. */
  GetPhoneVerifyCode: api(256, [], [code, opt('verifyCode', text)]),
  GetRoleTempDataList: api(257, [], [code, opt('distRoleTempDataList', mapByNumber(text))]),
  GetSelectCardUidList: api(258, [f('matchType', num)], [code, opt('arrSelectCardUidList', list(text))]),
  GetSetupData: api(259, [f('accountId', text)], [code, opt('setupData', text)]),
  InviteRoleJoinTeam: api(260, [f('mapId', num), f('teamId', num), f('roleUin', num), f('desc', text)], [code]),
  RecordBeginnerGuideData: api(
    261,
    [f('guideProgress', num), f('beginnerIndex', num), f('beginnerName', text)],
    [code],
  ),
  RecordChatData: api(262, [f('messageData', ChatMessageData)], [code]),
  RequestBindPhoneNumber: api(
    263,
    [f('phoneNumber', text), f('verifyCode', text), f('deviceId', text), f('status', num)],
    [code],
  ),
  RequestDivorce: api(264, [], [code]),
  RequestLoadHistoryData: api(265, [], [code]),
  RequestMarryByUin: api(
    266,
    [f('mateUin', num), f('weddingType', num), f('weddingNotice', text)],
    [code, opt('inviteMarryData', orNull(InviteMarryData))],
  ),
  RequestSendSmsVerifyCode: api(267, [f('phoneNumber', text)], [code]),
  RequestVerifySmsCode: api(268, [f('verifyCode', text), f('deviceId', text)], [code]),
  ResetChallengeIndexData: api(269, [], [code]),
  SaveChallengeBattleCardList: api(
    270,
    [f('surplusFireValue', num), f('arrBattleGridDataList', list(BattleGridData))],
    [code],
  ),
  SaveChallengeSelectCardUidList: api(271, [f('arrBattleCardDataList', list(BattleSelectCardData))], [code]),
  SaveGuildExpeditionCardList: api(
    272,
    [f('chapterId', num), f('surplusFireValue', num), f('arrBattleGridDataList', list(BattleGridData))],
    [code],
  ),
  SaveSelectCardUidList: api(273, [f('matchType', num), f('arrSelectCardUidList', list(text))], [code]),
  SaveSetupData: api(274, [f('accountId', text), f('setupData', text)], [code]),
  UpdateBeginnerGuideProgress: api(275, [f('beginnerGuideProgress', num)], [code, opt('beginnerGuideProgress', num)]),
  UpdateDouYinAward: api(576, [], [code]),
  UpdateInviteMarryData: api(
    276,
    [f('roleUin', num), f('mateUin', num), f('marryStatus', num)],
    [code, opt('inviteMarryData', orNull(InviteMarryData))],
  ),
  UpdateRoleTempDataById: api(277, [f('id', num), f('value', text)], [code]),
};
