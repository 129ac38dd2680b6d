/*
 * Lays out the screen of a tower match in two mirrored halves: the player's side on the left, the
 * opponent's on the right, the score between them at the top. The tray at the bottom holds both
 * hands of the player, with the fire bar below them. BattleMatchForm fills the nodes through the
 * field names given here.
 */
import { COLOR, FONT, featureButton, label, plate, progressBar, text } from '../../components/kit';
import {
  type Bound,
  CacheMode,
  type Entry,
  type Label,
  type Node,
  type NodeOptions,
  prefab,
  type Ui,
} from '../../engine';
import { CARD_SIZE } from '../base/cardParts';
import { BattleMatchForm } from './BattleMatchForm';
import { hudPicture } from './hud/look';

type Hud = Ui<BattleMatchForm>;
type Text = Bound<BattleMatchForm, Label>;

const RUNNING = { bold: true, color: COLOR.enamel, cacheMode: CacheMode.CHAR };
const CAPTION = { fontSize: FONT.note, bold: true, color: COLOR.mint };
/**
 * Distance of each hand's centre from the middle of the tray: food at -244, mice at 244.
 */
const HAND_X = 244;
/** Members are shown larger than in the HUD of a team battle, where less room is left for them. */
const SIDE_SCALE = 1.25;

export default prefab(BattleMatchForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  side(ui, 'ourTeamGridNode', { left: 10, top: 10 }),
  side(ui, 'enemyTeamGridNode', { right: 10, top: 10 }),
  plate(ui, { size: [640, 68], widget: { top: 8 } }, [
    score(ui, -1, 'ourTowerCountLabel', 'ourTowerAttackedCountLabel'),
    label(ui, 'battleTimeLabel', { ...RUNNING, fontSize: FONT.page, color: COLOR.yolk }),
    score(ui, 1, 'enemyTowerCountLabel', 'enemyTowerAttackedCountLabel'),
  ]),
  hands(ui),
  featureButton(ui, 'leaveBattleBtn', { icon: 'exit', text: '退出战斗', widget: { right: 20, bottom: 28 } }),
]);

function side(ui: Hud, name: Bound<BattleMatchForm, Node>, widget: NodeOptions['widget']): Entry {
  // Scaled by 1.25, a slot is 100 high. Centres at 52 and -52 leave a gap of 4 and fill the height
  // of 204 exactly, so a new scale needs new offsets too.
  const slot = (y: number) => ui.plain({ name: 'slot', size: [160, 80], scale: SIDE_SCALE, at: [0, y] });
  return ui.node(name, { size: [160 * SIDE_SCALE, 204], widget }, [slot(52), slot(-52)]);
}

/** @param direction -1 for the player's own side, which stands at the left */
function score(ui: Hud, direction: -1 | 1, towers: Text, hits: Text): Entry {
  // Mirrors a distance from the middle: 88 becomes -88 for the player's own side.
  const x = (distance: number) => direction * distance;
  return ui.plain({}, [
    ui.plain({ sprite: hudPicture(direction < 0 ? 'our_tower' : 'enemy_tower'), at: [x(136), 0] }),
    label(ui, towers, { ...RUNNING, fontSize: 34, at: [x(88), 0] }),
    text(ui, direction < 0 ? '我方命中' : '对方命中', { ...CAPTION, at: [x(238), 14] }),
    label(ui, hits, { ...RUNNING, fontSize: FONT.body, at: [x(238), -12] }),
  ]);
}

function hands(ui: Hud): Entry {
  const slot = { size: CARD_SIZE, sprite: hudPicture('slot') };
  // Gives 498. The cards of a hand stand 124 apart, the outermost at 368, so the next card lies
  // 130 further out. Both next cards share one container centred on the tray, hence the step of
  // twice this value. The left one is the first child, which loadForm takes as the food card.
  const nextX = HAND_X + 254;
  return ui.node('bottomNode', { sprite: hudPicture('hand_tray'), size: [1130, 166], widget: { bottom: 4 } }, [
    ui.slots('cardGridNode', 3, { ...slot, stepX: 124, at: [-HAND_X, 8] }),
    ui.slots('enemyGridNode', 3, { ...slot, stepX: 124, at: [HAND_X, 8] }),
    ui.slots('nextBattleCardNode', 2, { ...slot, stepX: 2 * nextX, at: [0, 8] }),
    text(ui, '美食 · 争夺炮楼', { ...CAPTION, at: [-HAND_X, 58] }),
    text(ui, '老鼠 · 攻打对方', { ...CAPTION, at: [HAND_X, 58] }),
    ...[-nextX, nextX].map((x) => text(ui, '下一张', { ...CAPTION, at: [x, 58] })),
    ui.plain({ sprite: 'image/icon/fire', scale: 1.2, at: [0, 30] }),
    progressBar(ui, 'fireProgressBar', { width: 850, at: [0, -50] }),
    label(ui, 'fireValueLabel', { ...RUNNING, fontSize: FONT.name, at: [0, -14] }),
  ]);
}
