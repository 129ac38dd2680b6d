/*
 * Lays out the stage pop-up as three columns in one panel: the podium of the week's fastest
 * players, the recommended cards, and the goals, drops, cost and buttons. Each builder takes the
 * same `ui` and returns entries, which the `prefab` call at the end nests. The names given to
 * nodes and labels are those of fields in `MapStartForm` and its base, which fill them at run
 * time, so a renamed node needs a renamed field.
 */
import {
  button,
  COLOR,
  FONT,
  heading,
  LEFT,
  label,
  NOTE,
  POPUP,
  panel,
  row,
  section,
  stars,
} from '../../components/kit';
import { type Bound, type Label, prefab, type Ui } from '../../engine';
import { chapterPicture } from './look';
import { MapStartForm } from './MapStartForm';
import { podium, vitalityCost } from './stageLook';

type Form = Ui<MapStartForm>;

const HEIGHT = 524;
const FACTS_WIDTH = 408;
/**
 * Leaves a margin of 18 on both sides: 408 - 36 = 372. Positions count from the centre, so the
 * inner left edge is at -186.
 */
const INNER = FACTS_WIDTH - 36;

const fastest = (ui: Form) =>
  podium(ui, [-354, -8], (places) => ui.node('mapWeeklyRankNode', {}, places), [
    row(ui, { at: [0, 12] }, [
      label(ui, 'rankDescLabel', { bold: true, color: COLOR.enamel }),
      label(ui, 'rankLevelDescLabel', { bold: true, color: COLOR.enamel }),
    ]),
    label(ui, 'roleLevelLabel', { fontSize: FONT.note, color: COLOR.mint, at: [0, -14] }),
  ]);

const cards = (ui: Form) =>
  section(ui, { size: [280, HEIGHT], at: [4, -8] }, [
    heading(ui, '推荐卡牌', { width: 248, at: [0, 234] }),
    ui.scrollList('cardListNode', { size: [260, 472], at: [0, -18] }),
  ]);

/**
 * Returns an icon and its text as two entries, so callers spread the result. With INNER at 372 the
 * icon stands at x -172 and the text at -148.
 */
const goal = (ui: Form, name: Bound<MapStartForm, Label>, icon: string, y: number) => [
  ui.plain({ sprite: icon, size: [30, 30], at: [14 - INNER / 2, y] }),
  label(ui, name, { ...LEFT, at: [38 - INNER / 2, y] }),
];

/**
 * Both nodes lie in the same section, and the form shows one of them at a time. The second heading
 * is 96 narrower and moved by -48, so it spans -186 to 90: its left edge stays in place and the
 * stars fit at 144.
 */
const goals = (ui: Form) =>
  section(ui, { size: [FACTS_WIDTH, 164], at: [0, 180] }, [
    ui.node('firstPassNode', {}, [
      heading(ui, '首次通关奖励', { width: INNER, at: [0, 55] }),
      ui.node('firstPassGridNode', { at: [-154, -17] }),
      label(ui, 'mapDescLabel', { ...NOTE, ...LEFT, lineHeight: 27, wrapWidth: 290, at: [-104, -17] }),
    ]),
    ui.node('starPassNode', {}, [
      heading(ui, '三星通关条件', { width: INNER - 96, at: [-48, 50] }),
      stars(ui, 'starsNode', { at: [144, 51] }),
      ...goal(ui, 'battleLimitTimeLabel', chapterPicture('timer'), 3),
      ...goal(ui, 'dieCardCountLabel', 'image/icon/card', -39),
    ]),
  ]);

const drops = (ui: Form) =>
  section(ui, { size: [FACTS_WIDTH, 204], at: [0, -12] }, [
    heading(ui, '物品掉落', { width: INNER, at: [0, 79] }),
    ui.scrollList('propListNode', { size: [385, 154], at: [0, -21] }),
  ]);

/**
 * The columns span -562 to -146, -136 to 144 and 154 to 562, with gaps of 10, so a change to one
 * width means moving its neighbours. The auto-battle button starts inactive; the form turns it on
 * when the server's reply allows it.
 */
export default prefab(MapStartForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], titleName: 'battleMapNameLabel', close: 'closeBtn' }, [
    fastest(ui),
    cards(ui),
    ui.plain({ at: [358, -8] }, [
      goals(ui),
      drops(ui),
      vitalityCost(ui, { width: FACTS_WIDTH, at: [0, -153] }),
      button(ui, 'autoBattleBtn', { text: '自动战斗', kind: 'secondary', width: 144, at: [-130, -228], active: false }),
      button(ui, 'startBattleBtn', { text: '开始游戏', look: 'l', width: 248, at: [78, -228] }),
    ]),
  ]),
);
