import { POPUP, panel } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { CookeryForm } from './CookeryForm';
import { DishBoard } from './DishBoard';
import { DISH_PANEL, dishBoardParts } from './look';

export default prefab(CookeryForm, POPUP, (ui) => [
  ...panel(ui, { ...DISH_PANEL, title: '食神谱', close: 'closeBtn' }, [
    ui.node('dishBoardNode', { at: [0, -8], with: [DishBoard] }, dishBoardParts(ui.for(DishBoard))),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: DISH_PANEL.size, at: DISH_PANEL.at }),
]);
