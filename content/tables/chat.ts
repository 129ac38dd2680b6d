/** The tabs of the chat, of the friends and of the pickers. */
import type { FeatureTables } from './feature';

const tabs = (labels: Record<number, string>) =>
  Object.entries(labels).map(([index, menuLabel]) => ({ menuIndex: Number(index), menuLabel }));

export default {
  label: {
    chat: tabs({ 0: '世界', 1: '公会', 2: '队伍', 3: '私聊', 4: '记录' }),
    // The tab 2 has no panel.
    friend: tabs({ 0: '好友', 1: '黑名单', 3: '查找' }),
    friend_rank: tabs({ 0: '等级', 1: '星星' }),
    mail_role: tabs({ 1: '好友', 2: '公会', 3: '城里玩家' }),
  },
} satisfies FeatureTables;
