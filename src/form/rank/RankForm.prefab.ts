/*
 * Lays out the leaderboard popup: a stage with picture and own place on the left, a table head
 * over a scroll list on the right, and tabs beside the panel.
 */
import { FONT, HEADING, LEFT, label, POPUP, panel, RIGHT, section, stage, text } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { HEAD, tableHead } from '../base/rows/look';
import { RankForm } from './RankForm';

/**
 * Shared by the panel and the side tabs, which must get the same size and position to stay
 * together.
 */
const FRAME = { size: [1160, 640], at: [54, -26] } as const;

/**
 * The stage ends at x -190 (-374 + 184) and the list begins at -182 (188 - 370), which leaves a
 * gap of 8. Widening either one means moving the other.
 */
export default prefab(RankForm, POPUP, (ui) => [
  ...panel(ui, { ...FRAME, title: '排行榜', close: 'closeBtn' }, [
    stage(ui, { size: [368, 568], color: '#3C78B4', focus: [0, 84], at: [-374, -8] }, [
      ui.sprite('podiumSprite'),
      section(ui, { size: [320, 54], light: true, at: [0, -240] }, [
        label(ui, 'ownRankLabel', { ...HEADING, fontSize: FONT.name, text: '未进排名' }),
      ]),
    ]),
    tableHead(
      ui,
      736,
      [188, 256],
      [
        text(ui, '排行', { ...HEAD, at: [-316, 0] }),
        text(ui, '角色形象', { ...HEAD, at: [-212, 0] }),
        label(ui, 'levelHeadLabel', { ...HEAD, text: '等级', at: [-96, 0] }),
        text(ui, '玩家昵称', { ...HEAD, ...LEFT, at: [-12, 0] }),
        label(ui, 'valueHeadLabel', { ...HEAD, ...RIGHT, text: 'VIP等级', at: [344, 0] }),
      ],
    ),
    ui.scrollList('rankScrollViewNode', { size: [740, 526], at: [188, -29] }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: FRAME.size, at: FRAME.at }),
]);
