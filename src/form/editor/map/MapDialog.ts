import { formMgr } from '../../../core/formMgr';
import { FormPath } from '../../../define/constant';
import type { EditorMapEnemyForm } from '../EditorMapEnemyForm';
import { DraftForm, track } from '../kit';

/** For `onTap`. */
export const SILENT = { sound: null };

/** For buttons that need a model while none is chosen. */
export const NO_MODEL = '请先选择模型';

/** A window over the map. It edits a draft, which one of its buttons hands on. */
export abstract class MapDialog extends DraftForm {
  private isWorking = false;

  protected get enemyEditor(): EditorMapEnemyForm | undefined {
    return formMgr.getComponentByUid(FormPath.EDITOR_MAP_ENEMY_FORM);
  }

  /** One button at a time: a second one would act on positions that the first has changed. False keeps it open. */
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
