/*
 * Opens the cookery screen in ready-made states: on a given tab, with a fresh account, or with a
 * substitute panel on its board.
 */
import { hide, PanelHost } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { CookeryCardInfo } from '../train/CookeryCardInfo';

const open = (tab: number) => formMgr.openFormPath(FormPath.COOKERY_FROM, tab);

export default {
  'CookeryForm.learnt': () => open(0),
  'CookeryForm.recipe': () => open(2),
  'CookeryForm.beginner': { account: 'fresh', show: () => open(1) },
  // Shows `CookeryCardInfo`, which is spare, in place of the usual dish board.
  'CookeryForm.paidPanel': async () => {
    const { dishBoardNode, board } = (await open(1))!;
    // This has to come before the panel is shown, since the panel goes into the same node and
    // would be hidden too.
    hide(...dishBoardNode.children);
    (await new PanelHost(dishBoardNode).show(CookeryCardInfo))?.updateCookeryByType(board.cookeryType);
  },
} satisfies Examples;
