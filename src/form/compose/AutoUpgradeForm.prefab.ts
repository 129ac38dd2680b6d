import { COLOR, POPUP, panel, picture, plate, scrollBar, section } from '../../components/kit';
import { sideTabs } from '../../components/menu/looks';
import { COST_TYPE } from '../../define';
import { prefab } from '../../engine';
import {
  BENCH,
  benchPicture,
  cost,
  costCaption,
  mainButton,
  sideButton,
  terms,
  termsLine,
  tick,
  tool,
  workScene,
} from '../base/workbench';
import { AutoUpgradeForm } from './AutoUpgradeForm';
import { optionCaption, stoveParts } from './look';

export default prefab(AutoUpgradeForm, POPUP, (ui) => [
  ...panel(ui, { ...BENCH.panel, title: '自动强化', close: 'closeBtn' }, [
    ui.node('workNode', {}, [
      ui.plain({ at: BENCH.scene }, [
        workScene(ui, benchPicture('stove'), '自动强化'),
        ...stoveParts(ui, '主卡', (x) => ui.plain({ sprite: picture('cell'), size: [72, 72], at: [x, BENCH.onShelf] })),
        plate(ui, { size: [184, 116], at: [BENCH.shelf, 30] }, [
          tick(ui, 'bindNode', 'selectBindNode', [-62, 27]),
          optionCaption(ui, '强化绑定卡', -62, 27, COLOR.enamel),
          tick(ui, 'lowStarNode', 'selectLowStarNode', [-62, -27]),
          optionCaption(ui, '3星以下任意', -62, -27, COLOR.enamel),
        ]),
        tool(ui, 'lockCardBtn', 'image/icon/lock', '锁定卡牌'),
        ...terms(ui, '成功率', 'probabilityLabel'),
        costCaption(ui),
        cost(ui, 'costCoinLabel', COST_TYPE.COIN, -180),
        termsLine(ui, 'coinLabel', 1),
        termsLine(ui, 'descLabel', 2),
        sideButton(ui, 'succBagBtn', '成功卡牌', 'succCountLabel'),
        mainButton(ui, 'autoUpgradeBtn', '自动强化', 'autoUpgradeLabel'),
      ]),
      section(ui, { size: [524, 540], at: BENCH.list }, [
        ui.scrollList('cardScrollViewNode', { size: [504, 440], at: [0, 41], bar: scrollBar(254) }),
        ui.plain({ sprite: picture('divider'), size: [516, 2], at: [0, -180] }),
        ui.slots('assistantListNode', 6, { size: [72, 72], row: 82, sprite: picture('cell'), at: [0, -224] }),
      ]),
    ]),
    ui.slots('upgradeSetNode', 9, { size: [1300, 56], columns: 1, column: 60, at: [0, -8] }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: BENCH.panel.size, at: BENCH.panel.at }),
]);
