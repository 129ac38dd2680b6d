/*
 * Lays out the ranking popup, with a picture and a rank at the left and the table at the right.
 * The heads take their names and x positions from `RANK_COLUMNS`, which the prefab of the rows
 * uses too.
 */
import { button, FONT, HEADING, LEFT, label, POPUP, panel, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { HEAD, tableHead } from '../base/rows/look';
import { HotLoveRankForm } from './HotLoveRankForm';
import { marryPicture, RANK_COLUMNS, ROSE } from './look';

/**
 * The table head and the list are both centred on x = 192, so one x from `RANK_COLUMNS` means the
 * same place in both. Move them together.
 */
export default prefab(HotLoveRankForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '热恋排行', close: 'closeBtn' }, [
    stage(ui, { size: [368, 568], color: ROSE, focus: [0, 84], at: [-376, -8] }, [
      ui.plain({ sprite: marryPicture('ranking') }),
      section(ui, { size: [320, 54], light: true, at: [0, -240] }, [
        label(ui, 'rankIndexLabel', { ...HEADING, fontSize: FONT.name }),
      ]),
    ]),
    tableHead(
      ui,
      736,
      [192, 256],
      Object.entries(RANK_COLUMNS).map(([name, x]) => text(ui, name, { ...HEAD, at: [x, 0] })),
    ),
    ui.scrollList('activityScrollViewNode', { size: [740, 464], at: [192, 2] }),
    text(ui, '每周一0点重制并以邮件发送奖励', { ...LEFT, at: [-168, -264] }),
    button(ui, 'awardBtn', { text: '查看奖励', at: [483, -264] }),
  ]),
);
