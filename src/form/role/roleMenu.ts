/*
 * Fills a `BaseMenu` with the vertical tabs configured for one of two screens and reports taps to
 * the caller.
 */
import { loadPrefab, playTap } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import type { Node } from '../../engine';

/** Sets up the side tabs of `RoleForm` ('role') or of `RoleInfoForm` ('role_info'). */
export async function setUpRoleMenu(
  node: Node,
  type: 'role' | 'role_info',
  select: (tab: number) => unknown,
): Promise<BaseMenu> {
  // The node must already carry a `BaseMenu`, since none is added here.
  const menu = node.getComponent(BaseMenu)!;
  await menu.init({
    menuNode: await loadPrefab(node, 'RoleMenuGrid'),
    direction: 'vertical',
    arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType(type) ?? [],
    // The sound comes first, and the result of `select` goes back to the menu.
    callBack(tab) {
      playTap();
      return select(tab);
    },
  });
  return menu;
}
