import { SCENE_BATTLE_TYPE } from '../define';
import { EditorBattleScene } from '../scene/battle/editor/EditorBattleScene';
import { openBattle } from './openBattle';

/** A map with the editor's toolbar, without the town around it. */
export const openEditor = (mapId = 10100): Promise<EditorBattleScene> =>
  openBattle<EditorBattleScene>(mapId, EditorBattleScene, SCENE_BATTLE_TYPE.EDITOR);
