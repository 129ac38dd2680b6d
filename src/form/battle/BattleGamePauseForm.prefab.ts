/*
 * Lays out the pause popup: a picture on the left, the volume slots and two bullet switches on the
 * right, three buttons below. The strings name fields of BattleGamePauseForm, through which its
 * code reaches these nodes.
 */
import { button, HEADING, LEFT, niche, POPUP, panel, picture, section, text } from '../../components/kit';
import { type Bound, type Entry, type Node, prefab, type Ui } from '../../engine';
import { BattleGamePauseForm } from './BattleGamePauseForm';
import { hudPicture } from './hud/look';

type Part = Bound<BattleGamePauseForm, Node>;

export default prefab(BattleGamePauseForm, POPUP, (ui) =>
  panel(ui, { size: [940, 440], title: '游戏暂停' }, [
    niche(ui, { size: [300, 364], at: [-290, -8] }, [ui.plain({ sprite: hudPicture('tea_break'), at: [0, -14] })]),
    section(ui, { size: [564, 164], at: [158, 92] }, [ui.slots('volumeNode', 2, { size: [500, 68], columns: 1 })]),
    section(ui, { size: [564, 88], at: [158, -48] }, [
      setting(ui, '隐藏所有子弹', 'battleBulletNode', 'battleBulletSelectNode', -140),
      setting(ui, '隐藏组队子弹', 'teamBulletNode', 'teamBulletSelectNode', 140),
    ]),
    button(ui, 'leaveBattleBtn', { text: '返回地图', kind: 'danger', at: [-47, -152] }),
    button(ui, 'restartBattleBtn', { text: '重新开始', kind: 'secondary', at: [119, -152] }),
    button(ui, 'continueBattleBtn', { text: '继续游戏', look: 'l', width: 226, at: [325, -152] }),
  ]),
);

/**
 * The ticked picture lies exactly over the empty box, so showSwitches only has to show or hide
 * `mark`. Taps are bound to `row`, which makes the words and the space around them part of the
 * switch.
 */
function setting(ui: Ui<BattleGamePauseForm>, words: string, row: Part, mark: Part, x: number): Entry {
  return ui.node(row, { size: [240, 72], at: [x, 0] }, [
    ui.plain({ sprite: picture('check_off'), at: [-93, 0] }),
    ui.node(mark, { sprite: picture('check_on'), at: [-93, 0] }),
    text(ui, words, { ...HEADING, ...LEFT, at: [-64, 0] }),
  ]);
}
