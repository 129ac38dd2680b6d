/*
 * Opens each test screen for the gallery, with something on it to look at. Each key is the name of
 * a screen, and its function opens that screen and, where needed, loads data first or presses its
 * buttons.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { formMgr } from '../../../core/formMgr';
import { MODEL_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import type { Button } from '../../../engine';
import type { Examples } from '../../../gallery/examples';

/**
 * Sends the click event to the button's node, in the given order and without waiting in between.
 */
const press = (...buttons: (Button | null)[]) => {
  for (const button of buttons) button!.node.emit('click');
};

export default {
  async EditorTestModelForm() {
    const card = analysesCardConfig.getModelInfoByType(MODEL_TYPE.CARD)[1]!;
    const { addBtn, addCardGridBtn } = (await formMgr.openFormPath(FormPath.EDITOR_TEST_MODEL_FORM, card))!;
    press(addBtn, addCardGridBtn, addCardGridBtn, addCardGridBtn);
  },
  async FirstForm() {
    const { addBtn } = (await formMgr.openFormPath(FormPath.FIRST_FORM))!;
    // Ten stars a press, so 30 in all.
    press(addBtn, addBtn, addBtn);
  },
  async TownSceneForm() {
    // The screen looks up town 3 as it opens and stays empty without it, so this has to finish
    // first.
    await analysesConfig.loadLocalTownSceneAssets(3);
    await formMgr.openFormPath(FormPath.TOWN_SCENE_FORM);
  },
  VerifyForm: () => formMgr.openFormPath(FormPath.VERIFY_FORM),
} satisfies Examples;
