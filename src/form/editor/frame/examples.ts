/*
 * Defines gallery examples for the map editor's windows, all over the same map. The first needs
 * `EditorForm` to be open already, since it toggles that form's map picker.
 */
import { formMgr } from '../../../core/formMgr';
import { FormPath } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { overEditedMap } from '../../../gallery/openEditor';

const MAP_ID = 10105;

export default {
  EditorForm: overEditedMap(MAP_ID, () => formMgr.getComponentByUid(FormPath.EDITOR_FORM)!.toggleMapPicker()),
  EditorMapForm: overEditedMap(MAP_ID, () => formMgr.openFormPath(FormPath.EDITOR_MAP_FORM, MAP_ID)),
  EditorChapterListForm: overEditedMap(MAP_ID, () => formMgr.openFormPath(FormPath.EDITOR_CHAPTER_LIST_FORM)),
} satisfies Examples;
