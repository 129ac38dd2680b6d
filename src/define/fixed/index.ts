import * as lists from './editorLists';
import { modelResourceDir } from './resourceDir';
import * as scripts from './scriptDefaults';

/** Folders of models, lists for the editor, and initial values of battle scripts. */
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

  /** Gives a new trigger script the initial values for its type. */
  getBattleTouchScriptByType<T extends { scriptType: number }>(record: T): T {
    return Object.assign(record, structuredClone(scripts.touchScriptDefaults[record.scriptType]));
  }

  /** Gives a new effect script the initial values for its type. */
  getBattleExecuteScriptByType<T extends { scriptType: number }>(record: T): T {
    return Object.assign(record, structuredClone(scripts.executeScriptDefaults[record.scriptType]));
  }
}

/** The only instance of `FixedConfig`. */
export const fixed = new FixedConfig();
