/*
 * Lays out the automatic upgrade as one panel with two bodies in the same space: `workNode` for
 * the run and `settingsNode` for its settings. Neither is hidden here, so the form must show one
 * and hide the other, which `updateSelectMenu` does. The first body has the stove with its
 * options, price and buttons on the left, and the list of cards on the right. The lists and the
 * settings start without rows, and the form fills them. Names given to the nodes match fields of
 * `AutoUpgradeForm`, so a new name has to change in both.
 */
import { COLOR, FONT, POPUP, panel, picture, plate, scrollBar, section, stage, text } from '../../components/kit';
import { quiet } from '../../components/list';
import { MoreBelow } from '../../components/list/MoreBelow';
import { sideTabs } from '../../components/menu/look';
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
import { ROW } from './UpgradeSetItem';

/** Explanations of the settings, on the picture beside them. */
const LESSON = [
  ['四叶草添运气', 0, 224],
  ['主卡升一星', 0, -8],
] as const;

/**
 * The right side is packed closely. The list ends at 41 - 220 = -179, the divider lies at -180,
 * and the slots for clovers begin at -224 + 36 = -188. Six slots take 5 * 82 + 72 = 482 of the
 * 524. Plates in the lesson grow with their number of characters. The side tabs get the panel's
 * own size and place, so they follow if it moves.
 */
export default prefab(AutoUpgradeForm, POPUP, (ui) => [
  ...panel(ui, { ...BENCH.panel, title: '自动强化', close: 'closeBtn' }, [
    ui.node('workNode', {}, [
      ui.plain({ at: BENCH.scene }, [
        workScene(ui, benchPicture('stove'), '自动强化'),
        ...stoveParts(ui, '主卡', (x) => ui.plain({ sprite: picture('cell'), size: [72, 72], at: [x, BENCH.onShelf] })),
        plate(ui, { size: [196, 116], at: [BENCH.shelf, 30] }, [
          tick(ui, 'bindNode', 'selectBindNode', [-72, 27]),
          optionCaption(ui, '强化绑定卡', -72, 27, COLOR.enamel),
          tick(ui, 'lowStarNode', 'selectLowStarNode', [-72, -27]),
          optionCaption(ui, '3星以下任意', -72, -27, COLOR.enamel),
        ]),
        tool(ui, 'lockCardBtn', 'image/icon/lock', '锁定卡牌'),
        ...terms(ui, '成功率', 'probabilityLabel'),
        costCaption(ui),
        cost(ui, 'costCoinLabel', COST_TYPE.COIN, BENCH.price),
        termsLine(ui, 'coinLabel', 1),
        termsLine(ui, 'descLabel', 2),
        sideButton(ui, 'succBagBtn', '成功卡牌', 'succCountLabel'),
        mainButton(ui, 'autoUpgradeBtn', '自动强化', 'autoUpgradeLabel'),
      ]),
      section(ui, { size: [524, 540], at: BENCH.list }, [
        ui.scrollList('cardScrollViewNode', {
          size: [504, 440],
          at: [0, 41],
          bar: scrollBar(254),
          with: [quiet('search', '没有合适的卡牌，换个设置试试', '合适的卡牌都在这里了')],
        }),
        ui.plain({ sprite: picture('divider'), size: [516, 2], at: [0, -180] }),
        ui.slots('assistantListNode', 6, { size: [72, 72], stepX: 82, sprite: picture('cell'), at: [0, -224] }),
      ]),
    ]),
    ui.node('settingsNode', { at: [0, -8] }, [
      stage(ui, { size: [316, 544], color: COLOR.rim, focus: [0, 80], at: [-492, 0] }, [
        ui.plain({ sprite: 'image/form/recipes/stove' }),
        text(ui, '副卡当柴烧', { bold: true, color: COLOR.ink, at: [0, -39] }),
        ...LESSON.map(([words, x, y]) =>
          plate(ui, { size: [words.length * FONT.body + 28, 32], at: [x, y] }, [
            text(ui, words, { bold: true, color: COLOR.enamel }),
          ]),
        ),
      ]),
      ui.scrollView('upgradeSetNode', {
        content: { layout: { kind: 'vertical', resize: 'container', spacingY: 6 } },
        size: [ROW.width, 540],
        at: [160, 0],
        bar: scrollBar(ROW.width / 2 + 10),
        with: [MoreBelow],
      }),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: BENCH.panel.size, at: BENCH.panel.at }),
]);
