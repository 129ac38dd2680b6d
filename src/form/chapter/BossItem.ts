import { setPicture } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { AUDIO_FILE_PATH } from '../../define';
import type { Label } from '../../engine';
import { PickerItem } from './PickerItem';

/** Known once the map's mice are loaded. */
export const firstBossOf = (mapId = 0): string | undefined =>
  analysesChapterConfig.getMapBossInfoById(mapId)[0]?.enemyID;

export async function loadBosses(mapIds: readonly number[]): Promise<void> {
  const missing = mapIds.filter((mapId) => !analysesChapterConfig.getMapEnemyInfoById(mapId));
  await Promise.all(missing.map((mapId) => analysesConfig.loadMapEnemyInfoById(mapId)));
}

/** The base of cells by which a boss is picked. Their prefab is `bossItemPrefab(Class)`. */
export class BossItem<T = unknown> extends PickerItem<T> {
  nameLabel: Label | null = null;
  protected override tapSound = AUDIO_FILE_PATH.BUTTON;

  protected showBoss(name: string, enemyID: string | undefined): void {
    this.nameLabel!.text = name;
    void setPicture(this.iconSprite, enemyID ? `image/boss_head/${enemyID}` : '');
  }
}
