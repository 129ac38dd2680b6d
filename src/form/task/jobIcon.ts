/** The icon of a task shows what the player has to do, such as a book for training. */
import type { TaskInfo } from '../../config/records/task';
import { TASK_SCRIPT_TYPE as JOB } from '../../define';
import { singleScriptOf } from './tasks';

/** Icons by script, for types of tasks whose scripts ask for different things. */
const BY_SCRIPT: Record<string, string> = {
  IsUseCardCount: 'card',
  IsMapUseCardCount: 'card',
  IsKillEnemyCount: 'cheese',
  IsKillMapEnemyCount: 'cheese',
  IsKillBossCount: 'cheese',
  IsUseFireCount: 'fire',
  IsCollectFireCount: 'fire',
  IsRemainFireCount: 'fire',
  IsDropPropsCount: 'chest',
  IsMapDropPropsCount: 'chest',
};

const BY_JOB: Partial<Record<number, string>> = {
  [JOB.PASS]: 'stage',
  [JOB.UPGRADE]: 'clover',
  [JOB.COMPOSE]: 'sauce',
  [JOB.SKILL]: 'book',
  [JOB.TRADE]: 'coin',
  [JOB.COMPLETE_TASK]: 'task',
  [JOB.ROLE_INFO]: 'rise',
  [JOB.USE_PROPS]: 'bag',
  [JOB.PVP]: 'rank',
  [JOB.TEAM]: 'friend',
  [JOB.WISH]: 'garlic',
  [JOB.DONATE]: 'guildCoin',
  [JOB.SHOP]: 'shop',
  [JOB.INVITE]: 'mail',
  [JOB.SHARE]: 'chat',
  [JOB.TEAM_COUNT]: 'friend',
  [JOB.FRIEND_COUNT]: 'friend',
  [JOB.MAKE_EQUIP]: 'equip',
  [JOB.EQUIP_SKILL]: 'equip',
  [JOB.TRANSFER]: 'card',
  [JOB.UPGRADE_TALENT]: 'anise',
  [JOB.DISPATCH_PET]: 'cat',
  [JOB.TRAIN]: 'book',
  [JOB.TRAIN_LEVEL]: 'book',
  [JOB.INLAY_GEM]: 'gem',
  [JOB.COLLECT_CARD_COUNT]: 'card',
  [JOB.COLLECT_EQUIP_COUNT]: 'equip',
  [JOB.COLLECT_ENEMY_COUNT]: 'cheese',
  [JOB.COLLECT_PROP_COUNT]: 'bag',
  [JOB.COLLECT_SKILL_COUNT]: 'book',
  [JOB.FUSION_UPGRADE]: 'clover',
  [JOB.FUSION_TRANSFER]: 'card',
  [JOB.ACTIVITY]: 'event',
};

/** The icon's path; undefined for an unknown type of task. */
export function jobIcon(task: TaskInfo): string | undefined {
  const name = BY_SCRIPT[singleScriptOf(task)?.taskScriptName ?? ''] ?? BY_JOB[task.taskScriptType];
  return name && `image/icon/${name}`;
}
