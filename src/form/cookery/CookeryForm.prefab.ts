import { POPUP, panel } from '../../components/kit';
import { sideTabs } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { BENCH } from '../base/workbench';
import { CookeryForm } from './CookeryForm';
import { DishBoard } from './DishBoard';
import { dishBoardParts } from './looks';

export default prefab(CookeryForm, POPUP, (ui) => [
  ...panel(ui, { ...BENCH.panel, title: '食神谱', close: 'closeBtn' }, [
    ui.node('dishBoardNode', { at: [0, -8], with: [DishBoard] }, dishBoardParts(ui.for(DishBoard))),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: BENCH.panel.size, at: BENCH.panel.at }),
]);
