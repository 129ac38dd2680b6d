import { formMgr } from '../../../core/formMgr';
import { FormPath } from '../../../define/client';
import type { EditorMapEnemyForm } from '../EditorMapEnemyForm';
import { DraftForm, track } from '../kit';

/** An option of `onTap`, for buttons without a sound. */
export const SILENT = { sound: null };

/** The base of windows over the map. They edit a draft, and a button saves it or passes it to the enemy editor. */
export abstract class MapDialog extends DraftForm {
  private isWorking = false;

  protected get enemyEditor(): EditorMapEnemyForm | undefined {
    return formMgr.getComponentByUid(FormPath.EDITOR_MAP_ENEMY_FORM);
  }

  /**
   * Does the work of a button and then closes the window, unless `work` returns false. Other buttons do nothing
   * meanwhile, since they would use positions that this work changes.
   */
  protected async closeAfter(work: () => Promise<unknown> | false | undefined): Promise<void> {
    if (this.isWorking) return;
    this.isWorking = true;
    try {
      const isDone = await track(this.draft!, async () => (await work()) !== false);
      if (isDone && this.isValid) this.close();
    } finally {
      this.isWorking = false;
    }
  }
}
