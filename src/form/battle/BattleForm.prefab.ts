/*
 * Builds the node tree that lies over the battlefield, from the top bar to the card bag. The
 * default export calls one helper for each larger region, and the helpers return plain entries, so
 * nothing here reacts to the game. Names given through ui stand for fields of BattleForm, while
 * names given through ui.for belong to the small grid class on the same cell. Much of the tree
 * starts inactive and waits for the form and its parts to show it. Some entries share one place
 * for that reason, such as beginBattleBtn and awaitedBtn, and must not be shown together.
 */
import {
  button,
  COLOR,
  FONT,
  featureButton,
  LEFT,
  label,
  onPicture,
  panel,
  picture,
  plate,
  progressBar,
  row,
  section,
} from '../../components/kit';
import { MAX_BATTLE_GRID_COUNT } from '../../define';
import {
  type Bound,
  type Button,
  CacheMode,
  type Entry,
  type LabelOptions,
  type NodeOptions,
  prefab,
  type Ui,
} from '../../engine';
import { seatsForCards } from '../base/cardParts';
import { BattleForm } from './BattleForm';
import { BattleGemGrid } from './BattleGemGrid';
import { BattlePlayerGrid } from './BattlePlayerGrid';
import { hudPicture, playerName } from './hud/look';

type Hud = Ui<BattleForm>;

const CARD = [118, 72] as const;
/**
 * Entries spread this first and then write their own values, since the later key wins:
 * battleTimeLabel keeps the size but takes another colour.
 */
const ON_PLATE: LabelOptions = { fontSize: FONT.body, bold: true, color: COLOR.enamel };
/** A plate that is as wide as its words. */
const AROUND_WORDS: NodeOptions = {
  sprite: picture('plate'),
  size: [0, 34],
  layout: { resize: 'container', padding: { left: 14, right: 14, top: 0, bottom: 0 } },
};
/** For numbers that change all the time. */
const RUNNING = { cacheMode: CacheMode.CHAR };
/** Three weapons of three gems each. */
const GEM_SLOTS = 9;

/** Touches beside the buttons reach the root, whose coordinates are those of the field beneath it. */
export default prefab(BattleForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  topBar(ui),
  slots(ui),
  avatarCell(ui),
  ui.slots('teamGridNode', 3, { size: [160, 80], widget: { left: 512, top: 42 }, active: false }),
  gems(ui),
  buttonColumn(ui),
  awards(ui),
  cardBag(ui),
  button(ui, 'beginBattleBtn', { text: '开始战斗', look: 'l', width: 240, at: [90, -310], active: false }),
  button(ui, 'awaitedBtn', {
    text: '看看在等谁',
    kind: 'secondary',
    look: 'l',
    width: 240,
    at: [90, -310],
    active: false,
  }),
  ui.node('battleAwardNode', { sprite: hudPicture('award_light'), scale: 1.6, active: false }, [
    ui.text('点击领取', { ...onPicture(FONT.note), at: [0, -60] }),
  ]),
]);

/** The top bar must not be wider: on a phone, the third partner of a team stands beside it. */
function topBar(ui: Hud): Entry {
  // The markers are 44 wide, and stand on the bar's end: there, they must not cover the words behind it.
  const barAt = [78, 0] as const;
  // Centred on 78, the bar spans 5 to 151, and a marker on its end reaches 151 + 22 = 173. The
  // label behind it is centred on 224 and at most 92 wide, so it starts at 178. A wider bar would
  // use up these last 5 units.
  const barWidth = 146;
  const goal = onPicture(FONT.note);
  return ui.node('topNode', { size: [560, 60], widget: { right: 104, top: 3 } }, [
    plate(ui, { size: [560, 50] }, [
      label(ui, 'mapNameLabel', { ...ON_PLATE, ...LEFT, maxWidth: 172, at: [-264, 0] }),
      label(ui, 'battleTimeLabel', { ...ON_PLATE, ...RUNNING, color: COLOR.yolk, at: [-54, 0] }),
      ui.node('passProgressNode', { at: barAt, active: false }, [
        progressBar(ui, 'waveProgressBar', { width: barWidth }),
        ui.node('progressBarTip', { sprite: hudPicture('wave_marker') }),
      ]),
      ui.node('bossProgressNode', { at: barAt, active: false }, [
        // In another colour than the waves, whose full bar comes back when he has fallen.
        progressBar(ui, 'bossProgressBar', { width: barWidth, fill: hudPicture('boss_fill') }),
        ui.sprite('bossProgressBarTip', { size: [40, 40] }),
      ]),
      label(ui, 'enemyGroupIndexLabel', { ...ON_PLATE, fontSize: FONT.note, maxWidth: 92, at: [224, 0] }),
    ]),
    ui.plain({ sprite: picture('star_on'), size: [20, 20], at: [-258, -37] }),
    row(ui, { gap: 16, anchor: [0, 0.5], at: [-240, -37] }, [
      label(ui, 'battleLimitTimeLabel', goal),
      label(ui, 'dieCardCountLabel', goal),
    ]),
    ui.plain({ ...AROUND_WORDS, anchor: [0, 0.5], at: [-280, -71] }, [
      label(ui, 'battleDescLabel', { ...ON_PLATE, fontSize: FONT.note, color: COLOR.yolk, maxWidth: 532 }),
    ]),
  ]);
}

/**
 * The tray hangs from its top left corner, so that corner stays in place when the layout fits the
 * tray to its slots.
 */
function slots(ui: Hud): Entry {
  const padding = { left: 4, right: 8, top: 12, bottom: 14 };
  // The width follows from the columns: three cards of 118, two gaps of 2 and the paddings 4 and 8
  // make 370. A change to one of these numbers also changes how far the tray reaches towards the
  // card bag.
  const layout = { kind: 'grid', columns: 3, spacingX: 2, spacingY: 3, padding, resize: 'container' } as const;
  // The array below repeats a reference to this one description, so a change to it applies to
  // every slot. No slot can be seen until it is made active.
  const slot = ui.plain({ name: 'slot', size: CARD, sprite: hudPicture('slot'), active: false });
  return ui.node(
    'battleCardMenuNode',
    {
      sprite: hudPicture('tray'),
      size: [370, 620],
      anchor: [0, 1],
      widget: { left: 0, top: 84 },
      layout,
      active: false,
    },
    Array(MAX_BATTLE_GRID_COUNT).fill(slot),
  );
}

function avatarCell(ui: Hud): Entry {
  // These names belong to the BattlePlayerGrid that sits on the cell. battlePlayerNode itself is a
  // field of the form, which compares touches with it in takesTouch.
  const cell = ui.for(BattlePlayerGrid);
  // The cooling bar takes this size too, so that it covers the whole cell. The glow of the
  // selection is larger, 146 by 84, and stands out by 3 at the sides and by 6 above and below.
  const size = [140, 72] as const;
  const frame = { size, sprite: hudPicture('role_cell'), widget: { left: 4, top: 5 } };
  return ui.node('battlePlayerNode', { ...frame, with: [BattlePlayerGrid] }, [
    cell.node('headNode', { at: [-43, 0] }),
    label(cell, 'roleNameLabel', { ...playerName(3), at: [22, 0] }),
    cell.progressBar('coolingTimeProgress', { size, mode: 'vertical', bar: picture('mask'), active: false }),
    label(cell, 'coolingTimeLabel', { ...onPicture(FONT.name), ...RUNNING, active: false }),
    cell.node('selectStatusNode', { sprite: 'image/form/card/special_effect_light', size: [146, 84], active: false }),
  ]);
}

function gems(ui: Hud): Entry {
  const gem = ui.for(BattleGemGrid);
  // Cells of 72 at steps of 80 leave gaps of 8, so nine of them take 8 * 80 + 72 = 712.
  const size = [72, 72] as const;
  const mask = { size, mode: 'filled', fillStart: 0.25, bar: hudPicture('mask'), active: false } as const;
  // The star is anchored at its lower left corner, 6 inside the cell's corner, so a wider star
  // picture grows to the right and not out of the cell on the left.
  return ui.slots('battleGemGroupNode', GEM_SLOTS, { size, stepX: 80, at: [100, -318], active: false }, () => [
    ui.plain({ size, sprite: hudPicture('gem_cell'), with: [BattleGemGrid] }, [
      gem.sprite('itemIconNode'),
      gem.sprite('starNode', { anchor: [0, 0], at: [-30, -30] }),
      gem.progressBar('cdTimeProgress', mask),
    ]),
  ]);
}

/**
 * Each button has a fixed place, whatever else is shown: players tap without looking, and the guide lets buttons fly
 * there.
 */
function buttonColumn(ui: Hud): Entry {
  // Counts rows downwards from the column's top edge: row 0 lies at -30 and row 2 at -30 - 164 =
  // -194. Pause and leave share row 0, and the two auto buttons share row 2, so just one of each
  // pair may be shown at a time.
  const place = (row: number, x = 0) => [x, -30 - 82 * row] as const;
  // A button starts hidden unless the last argument is true, as it is for the bag and the chat.
  const key = (name: Bound<BattleForm, Button>, row: number, icon: string, text: string, active = false) =>
    featureButton(ui, name, { icon, text, at: place(row), active });
  // Adds children to a finished button without changing the entry it was given. The added captions
  // and marks are placed from the button's centre, and move and hide with it.
  const holding = (entry: Entry, ...more: Entry[]): Entry => ({ ...entry, children: [...entry.children, ...more] });
  const caption: LabelOptions = { ...onPicture(FONT.note), at: [0, -32] };
  // Anchored at its right end, so a longer text grows to the left, away from the buttons. With x =
  // -44 it ends 44 left of the column's middle.
  const aside: LabelOptions = { ...onPicture(FONT.note), anchor: [1, 0.5] };
  return ui.node('rightNode', { size: [80, 600], anchor: [0.5, 1], widget: { right: 20, top: 20 } }, [
    key('pauseBattleBtn', 0, 'pause', '暂停'),
    key('leaveBattleBtn', 0, 'exit', '退出战斗'),
    holding(key('speedValueBtn', 1, 'speed', ''), label(ui, 'speedValueLabel', { ...caption, text: 'x1' })),
    key('autoBattleBtn', 2, 'auto', '自动'),
    holding(
      key('cancelAutoBattleBtn', 2, 'auto', '取消自动'),
      ui.plain({ sprite: hudPicture('on_mark'), at: [22, 22] }),
    ),
    label(ui, 'autoDescLabel', { ...aside, color: COLOR.yolk, at: place(2, -44) }),
    key('shovelBtn', 3, 'shovel', '铲子'),
    key('battleBagBtn', 4, 'bag', '背包', true),
    label(ui, 'dropPropLabel', { ...aside, at: place(4, -44) }),
    holding(
      key('enableMicBtn', 5, 'chat', '聊天', true),
      ui.node('enableMicNode', { sprite: hudPicture('on_mark'), at: [22, 22], active: false }),
      ui.node('audioVolumeNode', { sprite: hudPicture('off_mark'), at: [-22, 22], active: false }),
    ),
    holding(key('bulletStatusBtn', 6, 'chilli', ''), label(ui, 'bulletStatusLabel', caption)),
  ]);
}

/** The awards have to fit beside the card bag, even on a phone whose camera covers one edge. */
function awards(ui: Hud): Entry {
  // starCountLabel replaces the centred place with a left-aligned one at -18. It then begins 2
  // behind its star, which ends at -20, and grows to the right with more digits.
  const caption: LabelOptions = { ...onPicture(FONT.note), at: [0, -42] };
  return ui.plain({ name: 'awards', size: [144, 92], widget: { right: 100, bottom: 0 } }, [
    ui.node('starAwardNode', { at: [48, 8], active: false }, [
      label(ui, 'starCountLabel', { ...caption, ...LEFT, color: COLOR.yolk, at: [-18, -42] }),
      ui.plain({ sprite: picture('star_on'), size: [20, 20], at: [-30, -42] }),
      ui.node('starAwardStatusNode', { sprite: picture('lamp_red'), at: [26, 30], active: false }),
    ]),
    ui.node('newRoleAwardNode', { at: [-36, 8], active: false }, [
      ui.node('totalAwardNode'),
      ui.text('萌新奖励', caption),
    ]),
  ]);
}

function cardBag(ui: Hud): Entry {
  // Shared by the outer node and its panel, which have to keep the same size for the panel's parts
  // to stay inside.
  const size = [810, 540] as const;
  // The left edge stands 450 from the screen's edge, beyond the tray of slots, which takes 370.
  // Both can therefore be seen while cards are chosen.
  return ui.node(
    'battleCardBagNode',
    { size, widget: { left: 450 }, at: [0, -70], active: false },
    panel(ui, { size, title: '选择战斗卡牌', close: 'closeBtn' }, [
      section(ui, { size: [756, 392], at: [0, 28] }, [
        ui.scrollList('cardBagScrollViewNode', { size: [748, 376], with: [seatsForCards] }),
      ]),
      button(ui, 'backBattleBtn', { text: '退出战斗', kind: 'secondary', at: [-296, -210] }),
      button(ui, 'startBattleBtn', { text: '开始战斗', look: 'l', width: 240, at: [252, -210] }),
    ]),
  );
}
