import * as lists from './editorLists';
import { modelResourceDir } from './resourceDir';
import * as scripts from './scriptDefaults';

/** Catalogue of model folders, editor lists and script defaults. */
export class FixedConfig {
  readonly distModelResourceDir = modelResourceDir;
  readonly arrModelAttrData = lists.modelAttributes;
  readonly arrEnemyOutTypeData = lists.enemyOutTypes;
  readonly arrEnemyGroupTypeData = lists.enemyGroupTypes;
  readonly arrEnemyStarData = lists.enemyStars;
  readonly arrBattleMusicData = lists.battleMusic;
  readonly distMapTypeData = lists.mapTypes;
  readonly distPropType = lists.propTypeNames;
  readonly distBattleScriptFieldDesc = scripts.scriptFieldLabels;
  readonly distTouchScriptTips = scripts.touchScriptTips;
  readonly distExecuteScriptTips = scripts.executeScriptTips;

  /** Sets the parameters of the record's trigger type to their defaults. */
  getBattleTouchScriptByType<T extends { scriptType: number }>(record: T): T {
    return Object.assign(record, structuredClone(scripts.touchScriptDefaults[record.scriptType]));
  }

  /** Sets the parameters of the record's effect type to their defaults. */
  getBattleExecuteScriptByType<T extends { scriptType: number }>(record: T): T {
    return Object.assign(record, structuredClone(scripts.executeScriptDefaults[record.scriptType]));
  }
}

/** The one catalogue of the process. */
export const fixed = new FixedConfig();
