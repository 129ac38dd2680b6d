/** Buttons that open the developers' tools. They are shown only on a server group for editors, never to players. */
import { onTap } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { configServerData } from '../../data/configServerData';
import { roleServerData } from '../../data/roleServerData';
import { SCENE_BATTLE_TYPE } from '../../define';
import { FORM_EVENT, FormPath, ROLE_TEMP_DATA_ID } from '../../define/client';
import type { Node } from '../../engine';

const EDITOR_MAP_ID = 10100;
const MAP_ID_DIGITS = 5;

/** The bare map for new authors. An operator's own tables may lack it: any other map leads into the editor too. */
function firstMapId(): number {
  const { distMapInfos } = analysesChapterConfig;
  return (distMapInfos[EDITOR_MAP_ID] ?? Object.values(distMapInfos)[0])?.mapId ?? EDITOR_MAP_ID;
}

function onClickEditor(): void {
  const edited = roleServerData.distRoleTempDataList[ROLE_TEMP_DATA_ID.EDIT_MAP_ID] ?? '';
  const mapId = edited.length >= MAP_ID_DIGITS ? Number(edited) : firstMapId();
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.EDITOR, mapId);
}

const onClickOpenSceneForm = () => formMgr.openFormPath(FormPath.TOWN_SCENE_FORM);

export const DEVELOPER_BUTTONS: Record<string, [text: string, tap: () => unknown]> = {
  editorBtn: ['编辑器', onClickEditor],
  robotBtn: ['机器人', () => {}],
  openSceneBtn: ['场景配置', onClickOpenSceneForm],
  roadEditEditBtn: [
    '路劲配置',
    () => formMgr.openFormPath(FormPath.ROAD_EDIT_FORM, configServerData.getMainSceneMapId()),
  ],
};

/** Buttons whose tools are not part of this client. */
const HIDDEN = ['robotBtn', 'roadEditEditBtn'];

export function wireDeveloperButtons(row: Node): void {
  row.active = accountServerData.isEditorGroup;
  for (const [name, [, tap]] of Object.entries(DEVELOPER_BUTTONS)) onTap(row.child(name), tap);
  for (const name of HIDDEN) row.child(name)!.active = false;
}
