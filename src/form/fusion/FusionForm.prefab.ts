/*
 * Lays out the main screen of the floating islands. The scene with the season's prizes fills the
 * left part, and the drops of the chosen island stand in a section on the right. The ticket
 * controls come from a layout shared with other screens and get only their texts here.
 */
import {
  button,
  COLOR,
  cells,
  featureButton,
  heading,
  POPUP,
  panel,
  plate,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { SCENE, ticketControls } from '../base/screens/ticketLook';
import { FusionForm } from './FusionForm';

/**
 * The names given to the nodes match the fields of FusionForm. The auto battle button starts
 * inactive, and FusionForm.draw shows it once the island has all its stars. The prizes sit inside
 * exchangeAwardNode because a tap on that node opens the exchange.
 */
export default prefab(FusionForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '浮空岛', titleName: 'activityTitleLabel', close: 'closeBtn' }, [
    stage(ui, { ...SCENE, color: '#6DB7D6', focus: [40, 30] }, [
      ui.plain({ sprite: 'image/form/fusion/islands' }),
      ui.node('exchangeAwardNode', { size: [424, 120], at: [-154, -186] }, [
        plate(ui, { size: [424, 120] }, [
          text(ui, '--赛季兑换大奖--', { bold: true, color: COLOR.yolk, at: [0, 40] }),
          cells(ui, 'activityAwardGridNode', 5, { at: [0, -14] }),
        ]),
      ]),
      plate(ui, { size: [196, 96], at: [268, -198] }, [
        featureButton(ui, 'fusionModelBtn', { icon: 'card', text: '融合卡牌', at: [-46, 6] }),
        featureButton(ui, 'helpBtn', { icon: 'book', text: '玩法说明', at: [46, 6] }),
      ]),
    ]),
    section(ui, { size: [344, 340], at: [388, 82] }, [
      heading(ui, '通关掉落', { width: 308, at: [0, 142] }),
      cells(ui, 'awardGridNode', 8, { columns: 4, at: [0, 36] }),
      button(ui, 'mapListBtn', { text: '选择关卡', kind: 'secondary', at: [80, -126] }),
      button(ui, 'autoBattleBtn', { text: '自动战斗', kind: 'secondary', at: [-80, -126], active: false }),
    ]),
    ...ticketControls(ui, { rank: '赛季排行', daily: '赛季任务', start: '开始游戏' }),
  ]),
);
