/** The guild's menu, its levels, and the card that renames it. */
import { GAME_PROP_ID } from '../../src/define';
import { GUILD_MENU_INDEX } from '../../src/define/client';
import type { FeatureTables } from './feature';
import { unfolding } from './menus';
import { token } from './tokens';

const { GUILD_INFO, GUILD_WELFARE, GUILD_ACTIVITY, GUILD_BUILDING, GUILD_HELP } = GUILD_MENU_INDEX;

/** The contribution that completes each level. The last one is out of reach. */
const LEVEL_STEPS = [1000, 2000, 4000, 6000, 9000, 15_000, 30_000, 1_000_000_000];

export default {
  label: {
    guild: [
      unfolding(GUILD_INFO, '公会', 0, ['成员'], ['设置'], ['商店'], ['聊天']),
      unfolding(GUILD_WELFARE, '福利', 0, ['赛季'], ['贡献榜'], ['公会充值'], ['个人充值'], ['奖励']),
      unfolding(GUILD_ACTIVITY, '活动', 0, ['任务'], ['世界BOSS'], ['远征'], ['组队战']),
      unfolding(GUILD_BUILDING, '建筑', 1, ['公会任务'], ['公会战场'], ['公会远征'], ['公会组队']),
      unfolding(GUILD_HELP, '事务', 0, ['邀请'], ['申请'], ['日志'], ['帮助']),
    ],
  },
  guildContributionLevel: LEVEL_STEPS.map((contribution, i) => ({ level: i + 1, contribution, ratio: 1 })),
  propInfos: token(GAME_PROP_ID.GUILD_NAME, '公会改名卡', '给公会换一面新招牌。', 2),
} satisfies FeatureTables;
