/*
 * Both cookery calls are paid, and their replies are held back, for a limited time, until the
 * dish's level reads differently.
 */
import { gameServerData } from '../../data/gameServerData';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const changeOfDish = ({ cookeryId }: { cookeryId: number }) =>
  changeOf(() => gameServerData.getCookeryLevelById(cookeryId));

export const cookery: Rows<'cookery'> = {
  ComposeCookery: { spends: true, tells: changeOfDish },
  UpgradeCookery: { spends: true, tells: changeOfDish },
};
