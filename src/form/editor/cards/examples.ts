/*
 * Defines gallery examples that open the card editor's windows with a card from the loaded
 * configuration.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { formMgr } from '../../../core/formMgr';
import { EDITOR_SELECT_ITEM_TYPE, FormPath } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { asEditor } from '../../../gallery/openEditor';

/**
 * Takes the second card that has skill attributes, so the table needs at least two entries. Being
 * a function, it reads the tables when an example opens, not on import.
 */
const card = () => analysesCardConfig.getCardInfoByID(Object.keys(analysesCardConfig.getCardSkillAttrs())[1]!)!;

export default {
  EditorCardInfoForm: asEditor(() =>
    formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, analysesCardConfig.getModelInfoByID(card().modelID)!),
  ),
  EditorCardStarForm: asEditor(() => formMgr.openFormPath(FormPath.EDITOR_CARD_STAR_FORM, card())),
  EditorCardSkillForm: asEditor(() => formMgr.openFormPath(FormPath.EDITOR_CARD_SKILL_FORM, card())),
  EditorSelectItemForm: asEditor(() =>
    formMgr.openFormPath(
      FormPath.EDITOR_SELECT_ITEM_FORM,
      EDITOR_SELECT_ITEM_TYPE.CARD_BATTLE_TYPE,
      card().modelID,
      () => {},
    ),
  ),
} satisfies Examples;
