/*
 * Lays out two bars of active points with places for award boxes, and two texts that can take
 * their place.
 */
import { FONT, HEADING, label, picture, progressBar, text } from '../../components/kit';
import { prefab } from '../../engine';
import { TaskActiveAward } from './TaskActiveAward';

/**
 * The number of places on each bar; `showPeriod` positions only as many as the period has steps.
 */
const BOXES = 6;

export default prefab(TaskActiveAward, { size: [892, 190], sprite: picture('section') }, (ui) => {
  // Builds the bound names from the period: 'daily' gives `dailyValueLabel`, `dailyProgressBar`
  // and `dailyGridNode`.
  const bar = (period: 'daily' | 'weekly', words: string, y: number) => [
    text(ui, words, { at: [-370, y - 22] }),
    label(ui, `${period}ValueLabel`, { ...HEADING, fontSize: FONT.title, at: [-370, y + 8] }),
    progressBar(ui, `${period}ProgressBar`, { width: 680, at: [50, y] }),
    ui.node(
      `${period}GridNode`,
      { at: [50, y] },
      Array.from({ length: BOXES }, () => ui.plain({})),
    ),
  ];
  // Only the bars start active; `initActiveAwardInfo` then shows one part by tab.
  return [
    ui.node('awardNode', {}, [...bar('daily', '日活跃度', 54), ...bar('weekly', '周活跃度', -36)]),
    ui.node('developNode', { active: false }, [text(ui, '成长任务只有一次，等级越高，任务越多。', HEADING)]),
    ui.node('weeklyNode', { active: false }, [text(ui, '每周任务在周一零点重新开始。', HEADING)]),
  ];
});
