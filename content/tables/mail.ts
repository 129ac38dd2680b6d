/** The tabs of the mail box, and what it costs to post a prop. */
import { PROP_SUBTYPE } from '../../src/define';
import type { FeatureTables } from './feature';
import { PROPS, type PropName } from './propIDs';
import { boundProp } from './tokens';

export const STAMP = '0x13130010';

/** How many stamps it takes to post each prop. */
const POSTAGE: [PropName, number][] = [
  ['flour', 1],
  ['thimble', 1],
  ['jujube', 1],
  ['recipe', 2],
  ['gemChip', 2],
  ['fireGem', 3],
  ['strongGem', 3],
];

export default {
  label: { mail: ['收件箱', '已发送', '写信'].map((menuLabel, menuIndex) => ({ menuIndex, menuLabel })) },
  propInfos: { [STAMP]: boundProp(STAMP, '灶火邮票', '寄带附件的邮件要贴它，爱情商店有售。', 1, PROP_SUBTYPE.STAMPS) },
  mailPostageProps: Object.fromEntries(
    POSTAGE.map(([name, postCount]) => [PROPS[name], { stampID: STAMP, postCount }]),
  ),
} satisfies FeatureTables;
