import { vi } from 'vitest';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { EventListener } from '../../../src/core/EventListener';
import { SCENE_BATTLE_TYPE } from '../../../src/define';
import { FORM_EVENT } from '../../../src/define/client';
import { game } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { EditorBattleScene } from '../../../src/scene/battle/editor/EditorBattleScene';
import { cellPoint } from '../../play/battle';
import { Line } from '../../play/Line';
import { collectComplaints, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';

/** Enters the editor from the town, so that the toolbar lies over a map. Map 10100 is empty. */
export async function inEditor(mapId = 10100, account = 'editor') {
  const { me } = await inTown(account);
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.EDITOR, mapId);
  const scene = await editing(me);
  const tapCell = (column: number, row: number) => {
    tap(cellPoint(scene, column, row));
    return me.wait();
  };
  return { me, scene, tapCell };
}

/** Waits until the map is laid out under the toolbar. */
export async function editing(me: Session): Promise<EditorBattleScene> {
  const scene = () => game.root.findComponent(EditorBattleScene);
  await me.until(() => scene()?.isEditing && me.screens().includes('EditorForm'));
  return scene()!;
}

/**
 * Lets "demo" enter the town in a newly loaded client, which doesn't share its tables with the stand-in. This replaces
 * all modules, so only the last test of a file can call it.
 */
export async function loadPageAnew({ player: { world } }: Session): Promise<Session> {
  const { player } = world.accounts.find('demo')!;
  player.unpack();
  vi.resetModules();
  const { joinLoggedOut } = await import('../../play/openAs');
  const { pressStart, startPage } = await import('../../net/wholeGame');
  const me = await startPage(() => joinLoggedOut(player, new Line(world), collectComplaints()));
  await pressStart(me);
  await me.until(() => me.screens().includes('TownForm'));
  return me;
}

/** The figures on the map. */
export const shownModels = ({ battleContainerView }: EditorBattleScene) =>
  battleContainerView.getBattleEntityViewList().map(({ entityModel }) => entityModel!);

/** The id of a model, with the name that the editor's lists show. */
export const named = (modelID: string) => ({
  modelID,
  get name() {
    return analysesCardConfig.getModelInfoByID(modelID)!.modelName;
  },
});
