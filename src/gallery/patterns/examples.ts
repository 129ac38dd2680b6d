/*
 * Maps the names of examples to functions that open the forms. The value after the form is what
 * its `initForm` takes: a chapter, or a tab number that defaults to the purse.
 */
import { formMgr } from '../../core/formMgr';
import { CHAPTER_ID } from '../../define';
import type { Examples } from '../examples';
import { StarPrizeForm } from './StarPrizeForm';
import { StoreroomForm } from './StoreroomForm';

export default {
  StarPrizeForm: () => formMgr.openForm(StarPrizeForm, CHAPTER_ID.COCOA_CITY),
  'StoreroomForm.purse': () => formMgr.openForm(StoreroomForm),
  'StoreroomForm.pantry': () => formMgr.openForm(StoreroomForm, 1),
} satisfies Examples;
