/*
 * Sorts these calls by whether they cost the player something, which decides whether a tap after a
 * lost reply first brings a reminder. Most rows say no more than that. The challenge reset also
 * waits for its counter to change, and the answer to a marriage proposal is judged by the status
 * in its request.
 */
import { roleValue } from '../../data/roleServerData';
import { MARRY_STATUS, ROLE_BASE_ID } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

/**
 * The type demands a row for each changing call of the area, so leaving one out fails to compile.
 */
export const game: Rows<'game'> = {
  CheckBaseVerifyData: { spends: false },
  InviteRoleJoinTeam: { spends: false },
  RecordBeginnerGuideData: { spends: false },
  RecordChatData: { spends: false },
  RequestBindPhoneNumber: { spends: false },
  RequestDivorce: { spends: true },
  RequestLoadHistoryData: { spends: false },
  RequestMarryByUin: { spends: true },
  RequestSendSmsVerifyCode: { spends: false },
  RequestVerifySmsCode: { spends: false },
  ResetChallengeIndexData: {
    spends: true,
    // The next reset costs more.
    tells: () => changeOf(() => roleValue(ROLE_BASE_ID.CHALLENGE_RESET_COUNT)),
  },
  SaveChallengeBattleCardList: { spends: false },
  SaveChallengeSelectCardUidList: { spends: false },
  SaveGuildExpeditionCardList: { spends: false },
  SaveSelectCardUidList: { spends: false },
  SaveSetupData: { spends: false },
  UpdateBeginnerGuideProgress: { spends: false },
  UpdateDouYinAward: { spends: false },
  // Who confirms also pays for the wedding.
  UpdateInviteMarryData: { spends: ({ marryStatus }) => marryStatus === MARRY_STATUS.SURE_MARRY },
  UpdateRoleTempDataById: { spends: false },
};
