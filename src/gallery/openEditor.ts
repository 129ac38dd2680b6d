import { SCENE_BATTLE_TYPE } from '../define';
import { EditorBattleScene } from '../scene/battle/editor/EditorBattleScene';
import { openBattle } from './openBattle';

/** Opens a map with the map editor's toolbar, without the town. */
export const openEditor = (mapId = 10100): Promise<EditorBattleScene> =>
  openBattle<EditorBattleScene>(mapId, EditorBattleScene, SCENE_BATTLE_TYPE.EDITOR);

/** An example with an account that may save in the editor. */
export const asEditor = (show: () => unknown) => ({ account: 'editor', show });

/** An example that is shown over the map editor with this map. */
export const overEditedMap = (mapId: number, show: () => unknown) => asEditor(() => openEditor(mapId).then(show));
