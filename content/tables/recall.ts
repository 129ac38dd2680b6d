/** The event that calls old players back. */
import { ACTIVITY_ID, GIFT_CONTENT_TYPE, GIFT_OPERATOR, PROP_SUBTYPE } from '../../src/define';
import { type ActivityRow, activityTables, claim } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import type { PropName } from './propIDs';
import { boundProp } from './tokens';

/**
 * Keys both the prop and the gift below. The two entries must keep the same ID, or the item would
 * have no content.
 */
export const RETURN_GIFT = '0x2000300a';

/**
 * The names of the goals that `claim` accepts. A misspelt goal in LADDERS therefore fails to
 * compile.
 */
type Goal = keyof Parameters<typeof claim>[0];

/** The tasks of the event. Each step gives more of both prizes. */
const LADDERS: [title: string, desc: string, goal: Goal, steps: number[], prizes: [PropName, PropName]][] = [
  ['召回奖励', '召回RECALL_INVITE_COUNT位老朋友', 'RECALL_INVITE_COUNT', [1, 3, 5], ['goldClover', 'key']],
  [
    '老友充值',
    '老朋友累计充值RECALL_RECHARGE_VALUE元宝',
    'RECALL_RECHARGE_VALUE',
    [100, 500, 1000],
    ['charm', 'spice'],
  ],
  [
    '召回小队',
    '和老朋友组队RECALL_BIND_TEAM_COUNT次',
    'RECALL_BIND_TEAM_COUNT',
    [1, 3, 5, 10, 20, 30],
    ['clover', 'flour'],
  ],
  ['回归充值', '累计充值TOTAL_RECHARGE元宝', 'TOTAL_RECHARGE', [60, 300, 680], ['goldClover', 'charm']],
  ['回归登录', '回归后登录RECALL_LOGIN_DAY天', 'RECALL_LOGIN_DAY', [1, 2, 5], ['skillBook', 'spice']],
  ['回归组队', '组队通关RECALL_TEAM_COUNT次', 'RECALL_TEAM_COUNT', [1, 5, 10], ['key', 'jujube']],
];

/**
 * All rows share one activity ID and differ by `index`, which is the position in LADDERS;
 * inserting a row in the middle renumbers those after it. Step i gives i + 1 of the first prize,
 * twice as many of the second, and 2000 coins times i + 1. For five recalled friends, the third
 * step, that is 3 goldClover, 6 keys and 6000 coins.
 */
const ladders = LADDERS.map(
  ([title, desc, goal, steps, [first, second]], index): ActivityRow => ({
    id: ACTIVITY_ID.RECALL_ROLE,
    index,
    title,
    desc,
    entries: steps.map((step, i) =>
      claim({ [goal]: step }, award(first, i + 1), award(second, 2 * (i + 1)), award('coin', 2000 * (i + 1))),
    ),
  }),
);

/**
 * Becomes the content of the return gift below, where each award is marked as a prop.
 */
const contents = [award('goldClover', 3), award('spice', 10), award('skillBook', 5), award('key', 5)];

/**
 * The keys written out here come after the spread, so they would replace tables of the same name
 * from `activityTables` instead of merging with them. Menu indexes count from 0 in the order of
 * the labels.
 */
export default {
  ...activityTables(...ladders),
  propInfos: {
    [RETURN_GIFT]: boundProp(RETURN_GIFT, '回归大礼包', '给你留的饭，一直在笼屉里温着。', 4, PROP_SUBTYPE.GIFT_BAG),
  },
  giftInfos: {
    [RETURN_GIFT]: {
      giftID: RETURN_GIFT,
      giftName: '回归大礼包',
      operator: GIFT_OPERATOR.NONE,
      arrGiftContentList: contents.map((prop) => ({
        giftContentType: GIFT_CONTENT_TYPE.PROP,
        ...prop,
        probability: 0,
        notice: 0,
      })),
    },
  },
  label: {
    recall: ['召回奖励', '绑定好友', '召回任务', '召回小队', '已召回'].map((menuLabel, menuIndex) => ({
      menuIndex,
      menuLabel,
    })),
  },
} satisfies FeatureTables;
