import { setPicture } from '../../components/base';
import { AUDIO_FILE_PATH } from '../../define';
import type { Label } from '../../engine';
import { PickerItem } from './PickerItem';

/** The base of cells from which players pick a boss. Their prefab is `bossItemPrefab(Class)`. */
export class BossItem<T = unknown> extends PickerItem<T> {
  nameLabel!: Label;
  protected override tapSound = AUDIO_FILE_PATH.BUTTON;

  protected showBoss(name: string, enemyID: string | undefined): void {
    this.nameLabel.text = name;
    void setPicture(this.iconSprite, enemyID ? `image/boss_head/${enemyID}` : '');
  }
}
