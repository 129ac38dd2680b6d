import { SCENE_BATTLE_TYPE } from '../define';
import { EditorBattleScene } from '../scene/battle/editor/EditorBattleScene';
import { openBattle } from './openBattle';

/** A map with the editor's toolbar, without the town around it. */
export const openEditor = (mapId = 10100): Promise<EditorBattleScene> =>
  openBattle<EditorBattleScene>(mapId, EditorBattleScene, SCENE_BATTLE_TYPE.EDITOR);

/** An example for somebody who may save. */
export const asEditor = (show: () => unknown) => ({ account: 'editor', show });

/** The same over that map and its toolbar. */
export const overEditedMap = (mapId: number, show: () => unknown) => asEditor(() => openEditor(mapId).then(show));
