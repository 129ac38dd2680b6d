/*
 * Names seven player settings, passing their texts to `numbered` under one shared prefix.
 */
import { type FeatureTables, numbered } from './feature';

export default {
  labels: {
    ...numbered('set_limit_', {
      1: '拒绝好友组队',
      2: '拒绝私聊',
      3: '拒绝公会组队',
      4: '隐藏其他玩家',
      5: '拒绝陌生人组队',
      6: '隐藏所有子弹',
      7: '隐藏组队子弹',
    }),
  },
} satisfies FeatureTables;
