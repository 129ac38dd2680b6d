/*
 * Opens the screens for couples in chosen states, without needing a real partner. Some entries
 * first write a marriage into the client's role data, and others open the wedding window and hand
 * it a made-up proposal. The order matters in both: the marriage must be there before a screen
 * reads it, while the proposal needs an open window.
 */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { formMgr, type PathFor } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID as ID, MARRY_STATUS } from '../../define';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

/**
 * The proposals below assume that this uin is the logged-in player's, because proposalView gives
 * an empty view to anyone outside the couple.
 */
const HE = { uin: 10001, name: '小灶王' };
const SHE = { uin: 10002, name: '锅铲侠' };

/** Changes only the client's data: the server doesn't know of this marriage. */
const marry = () =>
  roleServerData.updateRoleBaseValue({
    [ID.MARRY_LOVE_UIN]: SHE.uin,
    [ID.MARRY_LOVE_POINT]: 720,
    [ID.MARRY_HOT_LOVE_POINT]: 520,
    [ID.MARRY_WEDDING_TYPE]: 1,
    [ID.MARRY_WEDDING_TIME]: roleServerData.getRoleData()!.buildTime,
  });
const asCouple = (path: PathFor<[]>) => () => {
  marry();
  return formMgr.openFormPath(path);
};

/**
 * Who proposes decides what is seen. With SHE as the proposer and REQUEST_MARRY, the player gets
 * the buttons to answer; with HE as the proposer and AGREE_MARRY, he gets the one to confirm.
 */
const proposal = (from: typeof HE, to: typeof HE, marryStatus: MARRY_STATUS) => async () =>
  (await formMgr.openFormPath(FormPath.WEDDING_FORM))!.updateInviteMarryData({
    uin: from.uin,
    roleName: from.name,
    mateUin: to.uin,
    mateRoleName: to.name,
    weddingType: 2,
    weddingNotice: '往后的饭，我们一起做吧。',
    marryStatus,
  });

export default {
  MarryForm: () => formMgr.openFormPath(FormPath.MARRY_FORM),
  'MarryForm.couple': asCouple(FormPath.MARRY_FORM),
  WeddingForm: () => formMgr.openFormPath(FormPath.WEDDING_FORM),
  'WeddingForm.asked': proposal(SHE, HE, MARRY_STATUS.REQUEST_MARRY),
  'WeddingForm.agreed': proposal(HE, SHE, MARRY_STATUS.AGREE_MARRY),
  MarryPassForm: asCouple(FormPath.MARRY_PASS_FORM),
  'TeamChapterForm.couple'() {
    marry();
    // Takes the map from the first dungeon for couples, so the config must list at least one.
    const [trial] = analysesGameConfig.getLovePassMapInfoList();
    const map = analysesChapterConfig.getMapInfoById(trial!.lovePassMapId)!;
    return formMgr.openFormPath(FormPath.TEAM_CHAPTER_FORM, map);
  },
  HotLoveAwardForm: asCouple(FormPath.HOT_LOVE_AWARD_FROM),
} satisfies Examples;
