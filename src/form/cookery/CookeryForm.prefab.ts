import { POPUP, panel } from '../../components/kit';
import { sideTabs } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { CookeryForm } from './CookeryForm';
import { DishBoard } from './DishBoard';
import { dishBoardParts } from './looks';

const SIZE = [1360, 616] as const;
const AT = [54, -34] as const;

export default prefab(CookeryForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, at: AT, title: '食神谱', close: 'closeBtn' }, [
    ui.node('dishBoardNode', { at: [0, -8], with: [DishBoard] }, dishBoardParts(ui.for(DishBoard))),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE, at: AT }),
]);
