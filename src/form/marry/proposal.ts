/** What each player sees in each state of a proposal: in the wedding window, and as a message on other screens. */
import { formMgr } from '../../core/formMgr';
import { plainName, plainWords } from '../../core/words';
import { roleServerData } from '../../data/roleServerData';
import { MARRY_STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';

/** The record of a proposal, or the message that brings news of it. */
interface Proposal {
  marryStatus?: number;
  uin?: number;
  roleName?: string;
  mateUin?: number;
  mateRoleName?: string;
  /** What the proposer has written. */
  weddingNotice?: string;
}

/** The number of the proposer's characters for which the message box has room. */
const LONGEST_NOTICE = 60;

export interface ProposalView {
  /** The text for the message box. */
  news?: string;
  /** What the button of the message box does. */
  follow?(): unknown;
  /** The line in the wedding window; none when the proposal has ended. */
  status?: string;
  /** What the player can do now in the wedding window. */
  step?: 'answer' | 'confirm';
}

const { WEDDING_FORM, MARRY_FORM } = FormPath;

const openWedding = () => leadTo(WEDDING_FORM, true);

/** A window that is open already would go on showing the earlier state. */
function reopenWedding(): unknown {
  formMgr.closeFormPath(WEDDING_FORM);
  return openWedding();
}

export function enterHallAsCouple(): unknown {
  formMgr.closeFormPath(WEDDING_FORM);
  formMgr.closeFormPath(MARRY_FORM);
  return leadTo(MARRY_FORM);
}

type Views = Partial<Record<number, Record<'proposer' | 'mate', ProposalView>>>;

const viewsOf = (proposer: string, mate: string, notice: string): Views => ({
  [MARRY_STATUS.REQUEST_MARRY]: {
    proposer: { news: `已经向${mate} 发送了结婚请求`, status: `等待${mate}同意` },
    mate: {
      news: `来自:${proposer} ${notice} 立即前往结婚礼堂`,
      follow: openWedding,
      status: `${proposer}在线等待同意`,
      step: 'answer',
    },
  },
  [MARRY_STATUS.AGREE_MARRY]: {
    proposer: {
      news: `${mate} 同意了你的结婚请求 立即前往结婚礼堂确认`,
      follow: reopenWedding,
      status: `${mate}已经同意和你结婚了,确认结婚`,
      step: 'confirm',
    },
    mate: { news: `你已经同意了${proposer} 结婚请求等待对方确认`, status: `等待${proposer}同意` },
  },
  [MARRY_STATUS.REFUSE_MARRY]: {
    proposer: { news: `${mate} 拒绝了你的结婚请求。` },
    mate: { news: `你已经拒绝了${proposer} 结婚请求。` },
  },
  [MARRY_STATUS.SURE_MARRY]: {
    // Needs no message: the wedding window has congratulated the player who proposed.
    proposer: {},
    mate: {
      news: `恭喜你已经和${proposer} 结婚了, 结婚奖励已经自动发放到背包了, 立即前往婚姻殿堂。`,
      follow: enterHallAsCouple,
    },
  },
});

/** What the logged-in player sees; empty when the proposal is between others. */
export function proposalView(proposal: Proposal): ProposalView {
  const { roleName, mateRoleName, weddingNotice = '', marryStatus = 0 } = proposal;
  const notice = plainWords(weddingNotice, LONGEST_NOTICE);
  const views = viewsOf(plainName(roleName), plainName(mateRoleName), notice)[marryStatus];
  const me = roleServerData.getCurrentUin();
  if (me === proposal.uin) return views?.proposer ?? {};
  return (me === proposal.mateUin && views?.mate) || {};
}
