/** Makes and changes the enemies of a map: groups, the waves of a group, and the entries of a wave. */
import type { EnemyGroup, MapEnemyInfo, SingleEnemy, WaveEnemy } from '../../../config/records/chapter';
import type { MenuLabelInfo } from '../../../config/records/scene';
import { BATTLE_CARD_TYPE, ENEMY_GROUP_TYPE, ENEMY_OUT_TYPE } from '../../../define';
import { insertByPosition, moveToPosition, removeItem, renumber } from './positions';

/** Typed as an entry's new position, -1 changes only the entry's numbers. Its enemy and its position stay. */
export const NUMBERS_ONLY = -1;

export const newGroup = (enemyGroupIndex: number): EnemyGroup => ({
  enemyGroupIndex,
  enemyGroupType: ENEMY_GROUP_TYPE.ENEMY,
  bossID: '',
  bossHp: 0,
  maxFrameLimit: 0,
  waveSkipChapterId: 0,
  waveSkipMapType: 0,
  arrWaveEnemyList: [],
  arrBossEnemyList: [],
});

export const newEntry = (singleEnemyIndex: number, delay: number): SingleEnemy => ({
  singleEnemyIndex,
  enemyID: '',
  count: 1,
  delay,
  type: BATTLE_CARD_TYPE.NONE,
  out: ENEMY_OUT_TYPE.USUAL,
  level: 0,
  arrRandEnemyIDList: [],
});

export const groupTabs = ({ arrEnemyGroupList }: MapEnemyInfo): MenuLabelInfo[] =>
  arrEnemyGroupList.map(({ enemyGroupType }, menuIndex) => {
    if (enemyGroupType === ENEMY_GROUP_TYPE.ENEMY) return { menuIndex, menuLabel: `第[${menuIndex}]组小兵` };
    if (enemyGroupType === ENEMY_GROUP_TYPE.BOSS) return { menuIndex, menuLabel: 'BOSS分组' };
    return { menuIndex: 0, menuLabel: '未知分组' };
  });

/** Tells the user what he can do next. */
export function nextStep(group: EnemyGroup | null, wave: WaveEnemy | undefined): string {
  if (!group) return '先在左边添加一个分组';
  if (!wave) return '拖动箭头选好时间，再添加一波';
  return '点击地图给这一波添加老鼠，越靠右来得越晚';
}

/**
 * Corrects all positions, since edits use them to find items. In files that were written by hand, they may be wrong.
 */
export function renumberAll({ arrEnemyGroupList: groups }: MapEnemyInfo): void {
  renumber(groups, 'enemyGroupIndex');
  for (const { arrWaveEnemyList: waves, arrBossEnemyList: bosses } of groups) {
    renumber(waves, 'enemyWaveIndex');
    for (const entries of [bosses, ...waves.map((wave) => wave.arrSingleEnemyList)]) {
      renumber(entries, 'singleEnemyIndex');
    }
  }
}

export const isBoss = ({ type }: Pick<SingleEnemy, 'type'>): boolean => type === BATTLE_CARD_TYPE.BOSS;

/** The list that an entry belongs to: bosses are in the group's list, all other enemies in the wave's list. */
export const listOf = (entry: SingleEnemy, group: EnemyGroup | null, wave?: WaveEnemy): SingleEnemy[] | undefined =>
  isBoss(entry) ? group?.arrBossEnemyList : wave?.arrSingleEnemyList;

export const addEntry = (list: SingleEnemy[], entry: SingleEnemy): void =>
  insertByPosition(list, entry, 'singleEnemyIndex');

/** @param edited the new values, still with the old position, by which the entry is found */
export function editEntry(list: SingleEnemy[], edited: SingleEnemy, position: number): void {
  const entry = list[edited.singleEnemyIndex];
  if (!entry) return;
  if (position === NUMBERS_ONLY && !isBoss(edited)) {
    const { count, level, delay, type } = edited;
    Object.assign(entry, { count, level, delay, type });
  } else {
    moveToPosition(list, Object.assign(entry, edited), 'singleEnemyIndex', position);
  }
}

export function deleteEntry(list: SingleEnemy[], { singleEnemyIndex }: SingleEnemy): void {
  const entry = list[singleEnemyIndex];
  if (entry) removeItem(list, entry, 'singleEnemyIndex');
}
