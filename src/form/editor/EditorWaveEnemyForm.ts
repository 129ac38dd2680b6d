/*
 * Edits the place and waiting time of a wave in an enemy group. `initForm` decides between adding
 * and editing and fills a separate draft, which the field table shows. The group's list stays as
 * it is until a button is tapped: adding builds a wave from the draft, and editing copies the
 * draft into the existing wave. Both then tell `enemyEditor`, if there is one, about the changed
 * group.
 */
import { onTap, setShown } from '../../components/base';
import type { EnemyGroup, WaveEnemy } from '../../config/records/chapter';
import { EDITOR_BATTLE_ENEMY_TYPE, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, Label, type Node, register } from '../../engine';
import { FieldTable, readNumber, settle } from './kit';
import { isDelay, WAVE_FIELDS, type WavePlace } from './map/fields';
import { MapDialog, SILENT } from './map/MapDialog';
import { insertByPosition, moveToPosition } from './map/positions';
import { waveAtFrame } from './map/timeline';

/** Adds a wave at the timeline's current frame, or changes a wave's place and how long it waits (`duration`). */
export class EditorWaveEnemyForm extends MapDialog {
  static override prefabPath = FormPath.EDITOR_WAVE_ENEMY_FORM;

  fieldsNode!: Node;
  addBtn!: Button;
  editBtn!: Button;

  enemyGroup!: EnemyGroup;
  currentFrame = 0;
  /** The edited wave; null for a new one. It only changes when the edit is confirmed. */
  waveEnemy: WaveEnemy | null = null;
  protected draft!: WavePlace;
  private fields!: FieldTable<WavePlace>;

  override loadForm(): void {
    this.fields = new FieldTable(this.fieldsNode, WAVE_FIELDS);
    this.fields.node('duration').on('edit-ended', () => this.onEditBoxDurationFrameChange());
    onTap(this.closeBtn, () => this.leave(), SILENT);
    // The handler's promise is passed on to `closeAfter`, whereas the edit handler below closes
    // the window itself.
    onTap(this.addBtn, () => this.closeAfter(() => this.onClickAddWaveEnemy()), SILENT);
    onTap(this.editBtn, () => this.onClickEditWaveEnemy(), SILENT);
  }

  override initForm(group: EnemyGroup, position: number, currentFrame: number, mode: EDITOR_BATTLE_ENEMY_TYPE): void {
    // In edit mode `position` is used as an index into the list. If no wave is there, the result
    // is undefined and the window opens for adding.
    const wave = mode === EDITOR_BATTLE_ENEMY_TYPE.EDIT ? group.arrWaveEnemyList[position] : undefined;
    this.enemyGroup = group;
    this.currentFrame = currentFrame;
    this.waveEnemy = wave ?? null;
    // Copies the two values instead of using the wave itself, so typing can't change the group
    // before the edit is confirmed.
    this.draft = wave ? { position, duration: wave.duration } : waveAtFrame(group.arrWaveEnemyList, currentFrame);
    this.formTitleLabel!.text = wave ? '编辑波数' : '添加波数';
    this.fields.node('position').parent!.findComponent(Label)!.text = wave ? '编辑波数' : '插入波数';
    setShown(!wave, this.addBtn);
    setShown(Boolean(wave), this.editBtn);
    this.fields.show(this.draft);
    // Keeps the opening state for comparison, so only later changes count as unsaved.
    settle(this.draft);
  }

  /** Checks a typed waiting time. The one that the window opened with is accepted even if it is above the limit. */
  onEditBoxDurationFrameChange(): void {
    const box = this.fields.box('duration');
    // An empty box stands for the draft's duration, which is then written back into the box.
    const duration = box.text.trim() ? readNumber(box.text) : this.draft.duration;
    if (duration !== null && (duration === this.draft.duration || isDelay(duration))) {
      this.draft.duration = duration;
      box.text = String(duration);
    } else {
      // Puts the draft's value back, so the box doesn't go on showing a refused text.
      box.text = String(this.draft.duration);
      void baseTips.openView('延迟限制在0-500之间');
    }
  }

  onClickAddWaveEnemy(): Promise<void> | undefined {
    const { position, duration } = this.draft;
    const wave: WaveEnemy = { enemyWaveIndex: position, duration, arrSingleEnemyList: [] };
    insertByPosition(this.enemyGroup.arrWaveEnemyList, wave, 'enemyWaveIndex');
    // Reads the index from the wave after the insertion, not from the draft.
    return this.enemyEditor?.addWaveEnemyData(this.enemyGroup, wave.enemyWaveIndex);
  }

  onClickEditWaveEnemy(): void {
    // Can't be null here, since the edit button is only shown when `initForm` has found a wave.
    const wave = this.waveEnemy!;
    wave.duration = this.draft.duration;
    moveToPosition(this.enemyGroup.arrWaveEnemyList, wave, 'enemyWaveIndex', this.draft.position);
    // Not awaited: the window closes without waiting for the editor to finish.
    void this.enemyEditor?.editWaveEnemyData(this.enemyGroup);
    this.close();
  }
}
register('EditorWaveEnemyForm', EditorWaveEnemyForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_WAVE_ENEMY_FORM]: EditorWaveEnemyForm;
  }
}
