/*
 * Edits a mouse through the editor's screens, then loads the page anew and reads the same mouse
 * through the config modules. The second page must show the new name and the new data.
 */
import { expect, test } from 'vitest';
import { MOUSE_IDS } from '../../../content/cast';
import { formMgr } from '../../../src/core/formMgr';
import { MODEL_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { openAs } from '../../play/openAs';
import { loadPageAnew } from './fixture';
import { select } from './modelScreens';

test("a page that is loaded later has a model's edited entry and data", async () => {
  const editor = await openAs('editor');
  await editor.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, MODEL_TYPE.ENEMY));
  await select(editor, MOUSE_IDS.scout);
  for (const [screen, field, text, button] of [
    ['修改', 'modelName', '改名鼠', 'editBtn'],
    ['脚本', 'hpParaValue', '4321', 'saveBtn'],
  ] as const) {
    await editor.tap(screen);
    await editor.type(field, text);
    for (const target of [button, 'sureBtn', 'closeBtn']) await editor.tap(target);
  }

  const me = await loadPageAnew(editor);
  // Imported after the new page has loaded; a static import at the top would still be bound to the
  // modules of the first page.
  const { analysesBattleConfig } = await import('../../../src/config/analysesBattleConfig');
  const { analysesCardConfig } = await import('../../../src/config/analysesCardConfig');
  const data = await me.finish(analysesBattleConfig.loadModelData(MODEL_TYPE.ENEMY, MOUSE_IDS.scout));
  // The box was given the text '4321'; the record holds it as a number.
  expect(data!.hpParaValue).toBe(4321);
  expect(analysesCardConfig.getModelInfoByID(MOUSE_IDS.scout)!.modelName).toBe('改名鼠');
  expect(me.faults()).toEqual([]);
});
