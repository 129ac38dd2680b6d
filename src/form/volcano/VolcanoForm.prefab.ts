/*
 * Lays out the screen that the volcano and the snow castle share: two scenes in the same place,
 * the map points over them, the drops on the right and the ticket controls. VolcanoForm shows the
 * scene that fits the map type and fills the points.
 */
import { heading, POPUP, panel, section, stage } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { SCENE, ticketControls } from '../base/screens/ticketLook';
import { MAP_COUNT } from './family';
import { VolcanoForm } from './VolcanoForm';

export default prefab(VolcanoForm, POPUP, (ui) => {
  const scene = (color: string, name: string) => [
    stage(ui, { ...SCENE, color, focus: [120, 90] }, [ui.plain({ sprite: `image/form/volcano/${name}` })]),
  ];
  // These empty nodes are the slots for the map points. They need no positions, because each
  // VolcanoMapGrid moves itself to the place in the tables. battleMapNode sits at SCENE.at, so
  // those places count from there.
  const places = Array.from({ length: MAP_COUNT }, () => ui.plain());
  return panel(ui, { size: [1180, 596], at: [0, -14], titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.node('volcanoNode', {}, scene('#D9803F', 'volcano')),
    ui.node('snowNode', {}, scene('#5C9BCB', 'castle')),
    ui.node('battleMapNode', { at: SCENE.at }, places),
    section(ui, { size: [344, 340], at: [388, 82] }, [
      heading(ui, '通关掉落', { width: 308, at: [0, 142] }),
      ui.scrollList('dropScrollViewNode', {
        size: [324, 280],
        at: [0, -22],
        with: [quiet('steamer', '', '打赢就有机会带走')],
      }),
    ]),
    ...ticketControls(ui, { rank: '每周排行', daily: '每日活动', start: '开始挑战' }),
  ]);
});
