import { formMgr } from '../../../core/formMgr';
import { FormPath } from '../../../define/constant';
import type { Examples } from '../../../gallery/examples';
import { openEditor } from '../../../gallery/openEditor';

const MAP_ID = 10105;

/** With the toolbar over a map, for somebody who may save. */
const overMap = (show: () => unknown) => ({ account: 'editor', show: () => openEditor(MAP_ID).then(show) });

export default {
  EditorForm: overMap(() => formMgr.getComponentByUid(FormPath.EDITOR_FORM)!.toggleMapPicker()),
  EditorMapForm: overMap(() => formMgr.openFormPath(FormPath.EDITOR_MAP_FORM, MAP_ID)),
  EditorChapterListForm: overMap(() => formMgr.openFormPath(FormPath.EDITOR_CHAPTER_LIST_FORM)),
} satisfies Examples;
