/*
 * Lays out the side bar reward pop-up: the prize, a line of explanation and two buttons.
 */
import { button, COLOR, FONT, label, onPicture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { DouYinAwardForm } from './DouYinAwardForm';
import { celebration, MOMENT } from './moment/look';

export default prefab(DouYinAwardForm, MOMENT, (ui) => {
  // Both buttons are built here, but the form shows one at a time, depending on whether the game
  // was opened from the side bar.
  const footer = ui.plain({}, [
    button(ui, 'sidebarBtn', { text: '进入侧边栏', look: 'l' }),
    button(ui, 'awardBtn', { text: '领取奖励', look: 'l' }),
  ]);
  return [
    celebration(ui, { title: '侧边栏奖励', titleName: 'titleLabel', close: 'closeBtn', footer }, [
      ui.node('propNode', { at: [0, 52], scale: 2.2 }),
      text(ui, '点击进入侧边栏奖励500钻石', { ...onPicture(FONT.body), at: [0, -64] }),
      label(ui, 'descLabel', { color: COLOR.mint, at: [0, -96] }),
    ]),
  ];
});
