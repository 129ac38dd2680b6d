import { roleValue } from '../../data/roleServerData';
import { MARRY_STATUS, PHONE_BINDING, ROLE_BASE_ID } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';
import { roleWith } from './role';

export const game: Rows<'game'> = {
  CheckBaseVerifyData: { spends: false },
  InviteRoleJoinTeam: { spends: false },
  RecordBeginnerGuideData: { spends: false },
  RecordChatData: { spends: false },
  RequestBindPhoneNumber: {
    spends: false,
    untold: ['NotifyRoleData'],
    learns: ({ phoneNumber, status }) => roleWith({ phoneNumber: status === PHONE_BINDING.UNBIND ? '' : phoneNumber }),
  },
  RequestDivorce: { spends: true },
  RequestLoadHistoryData: { spends: false },
  RequestMarryByUin: { spends: true, unsaid: ['inviteMarryData'] },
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
  UpdateBeginnerGuideProgress: {
    spends: false,
    fills: ({ beginnerGuideProgress }) => ({ beginnerGuideProgress: () => beginnerGuideProgress }),
  },
  UpdateDouYinAward: { spends: false },
  // Who confirms also pays for the wedding.
  UpdateInviteMarryData: {
    spends: ({ marryStatus }) => marryStatus === MARRY_STATUS.SURE_MARRY,
    unsaid: ['inviteMarryData'],
  },
  UpdateRoleTempDataById: { spends: false },
};
