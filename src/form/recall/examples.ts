/*
 * Gallery entries that open the recall form on each of its tabs from 0 to 4.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { logicClient } from '../../net/LogicClient';

/**
 * Returns a function, so the records are requested when an example is opened, not when this module
 * loads.
 */
const tab = (menuIndex: number) => async () =>
  formMgr.openFormPath(FormPath.RECALL_FORM, await logicClient.ApiGetRecallRoleDataListById(), menuIndex);

export default {
  RecallForm: tab(0),
  'RecallForm.bind': tab(1),
  'RecallForm.tasks': tab(2),
  'RecallForm.team': tab(3),
  'RecallForm.invitees': tab(4),
} satisfies Examples;
