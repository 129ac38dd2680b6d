/*
 * Lays out the short help of the happy wheel: its rules beside a small picture of the pot, and a
 * button that closes it.
 */
import { button, FONT, LEFT, POPUP, panel, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { drawPicture } from '../base/screens/drawLook';
import { HappyAwardHelpForm } from './HappyAwardHelpForm';

/**
 * The order here gives the numbers. The lines stand at 72, 24, -24 and -72, evenly around the
 * middle; a fifth would fall to -120, below the section's edge at -115.
 */
const RULES = [
  '每个转盘最多转8次，抽中的奖品不会再抽到',
  '每转一次，花费的元宝都会变化',
  '转盘可以手动重置',
  '每次重置和转动都能得到积分',
];

export default prefab(HappyAwardHelpForm, POPUP, (ui) =>
  panel(ui, { size: [800, 380], title: '帮助' }, [
    section(ui, { size: [740, 230], at: [0, 28] }, [
      ui.plain({ sprite: drawPicture('hot_pot'), scale: 0.36, at: [-258, 0] }),
      ...RULES.map((rule, i) =>
        text(ui, `${i + 1}. ${rule}`, { ...LEFT, fontSize: FONT.body, at: [-138, 72 - 48 * i] }),
      ),
    ]),
    button(ui, 'sureBtn', { text: '确定', at: [0, -132] }),
  ]),
);
