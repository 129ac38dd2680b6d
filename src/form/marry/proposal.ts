/** What each state of a proposal means to each of the two: in the wedding window, and as news wherever he is. */
import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { MARRY_STATUS } from '../../define';
import { FormPath } from '../../define/constant';
import { leadTo } from '../base/leadTo';
import { plainName, plainWords } from '../base/words';

/** An invitation record, or the message that tells of it. */
interface Proposal {
  marryStatus?: number;
  uin?: number;
  roleName?: string;
  mateUin?: number;
  mateRoleName?: string;
  weddingNotice?: string;
}

export interface ProposalView {
  /** For the message box, and what its button does. */
  news?: string;
  follow?(): unknown;
  /** The wedding window's line; a proposal that is over has none. */
  status?: string;
  /** What the wedding window lets him do. */
  step?: 'answer' | 'confirm';
}

const { WEDDING_FORM, MARRY_FORM } = FormPath;
/** So much the message box holds. */
const LONGEST_VOW = 32;

const openWedding = () => leadTo(WEDDING_FORM, true);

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

const viewsOf = (proposer: string, mate: string, vow: string): Views => ({
  [MARRY_STATUS.REQUEST_MARRY]: {
    proposer: { news: `已经向${mate} 发送了结婚请求`, status: `等待${mate}同意` },
    mate: {
      news: `来自:${proposer} ${vow} 立即前往结婚礼堂`,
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
    // His own window has congratulated him.
    proposer: {},
    mate: {
      news: `恭喜你已经和${proposer} 结婚了, 结婚奖励已经自动发放到背包了, 立即前往婚姻殿堂。`,
      follow: enterHallAsCouple,
    },
  },
});

/** As the player sees it; empty when it is none of his business. */
export function proposalView(proposal: Proposal): ProposalView {
  const { roleName, mateRoleName, weddingNotice = '', marryStatus = 0 } = proposal;
  const views = viewsOf(plainName(roleName), plainName(mateRoleName), plainWords(weddingNotice, LONGEST_VOW))[
    marryStatus
  ];
  const me = roleServerData.getCurrentUin();
  if (me === proposal.uin) return views?.proposer ?? {};
  return (me === proposal.mateUin && views?.mate) || {};
}
