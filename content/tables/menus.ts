/** The menus of the screens. */
import type { MenuLabelInfo } from '../../src/config/records/scene';

const menu = (...labels: string[]): MenuLabelInfo[] => labels.map((menuLabel, menuIndex) => ({ menuIndex, menuLabel }));

export const menus: Record<string, MenuLabelInfo[]> = {
  bag: menu('卡牌', '装备', '材料', '道具'),
};
