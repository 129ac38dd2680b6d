/*
 * Lays out the enemy editor for a screen 1600 wide: the groups in a column at the left, the
 * timeline with the wave buttons at the top, and ten slots for entries at the bottom. The
 * timeline's inner nodes are bound to WaveTimeline, the others to EditorMapEnemyForm. The save
 * button starts hidden, and the form shows it when there is something unsaved.
 */
import { BaseMenu } from '../../components/menu';
import { ClearOfCamera } from '../../core/ClearOfCamera';
import { type Bound, type Button, prefab, type Ui } from '../../engine';
import { EditorMapEnemyForm } from './EditorMapEnemyForm';
import { dock, editorPicture, fieldGrid, NOTE, OVER_MAP, tool } from './kit';
import { SCALE_FIELDS } from './map/fields';
import { WaveTimeline } from './map/WaveTimeline';

type Name = Bound<EditorMapEnemyForm, Button>;

const SIDE = 256;
/**
 * 1600 - 256 = 1344. Shifted right by SIDE / 2 = 128, such a dock spans -544 to 800. The group
 * column, 258 wide around -671, reaches to -542 and so overlaps it by 2.
 */
const BESIDE = 1600 - SIDE;
const RULER = 1000;
/**
 * The ruler covers -644 to 356. The node that holds the pointer is anchored at its left end, so
 * the pointer's x counts from the ruler's start.
 */
const RULER_START = -644;

/**
 * The words are fixed by place, so the names must come in the order add, edit, remove. With x =
 * 544 the buttons stand at 464, 544 and 624.
 */
const actions = (ui: Ui<EditorMapEnemyForm>, [add, edit, remove]: [Name, Name, Name], x: number, y: number) => [
  tool(ui, add, { text: '添加', at: [x - 80, y] }),
  tool(ui, edit, { text: '编辑', at: [x, y] }),
  tool(ui, remove, { text: '删除', kind: 'danger', at: [x + 80, y] }),
];

const timeline = (ui: Ui<WaveTimeline>) => [
  fieldGrid(ui, 'scaleFieldsNode', SCALE_FIELDS, { columns: 4, width: 180, captionWidth: 76, at: [-304, 44] }),
  ui.plain({ sprite: editorPicture('ruler'), at: [RULER_START + RULER / 2 + 2, -32] }),
  ui.node('frameIntervalNode', { size: [RULER, 28], anchor: [0, 0.5], at: [RULER_START, -34] }, [
    ui.node('frameNode', { sprite: editorPicture('pointer'), at: [0, -16] }),
  ]),
  ui.node('enemyFrameNode', { at: [RULER_START, -57] }),
];

export default prefab(EditorMapEnemyForm, OVER_MAP, (ui) => [
  ui.plain({ size: [1600, 0], with: [ClearOfCamera] }),
  dock(ui, { size: [BESIDE, 92], at: [SIDE / 2, 0], widget: { bottom: 0 } }, [
    ui.slots('singleEnemyNode', 10, { size: [118, 72], stepX: 132, sprite: editorPicture('slot') }),
  ]),
  dock(ui, { size: [BESIDE, 98], at: [SIDE / 2, 0], widget: { top: 0 } }, [
    ui.plain({ sprite: editorPicture('strip'), size: [BESIDE, 39], widget: { left: 2, right: 2, top: 2 } }),
    ui.node('timelineNode', { with: [WaveTimeline] }, timeline(ui.for(WaveTimeline))),
    ui.plain({ sprite: editorPicture('pin'), at: [406, -21] }),
    ...actions(ui, ['addWaveBtn', 'editWaveBtn', 'deleteWaveBtn'], 544, -21),
    ui.label('nextStepLabel', { ...NOTE, maxWidth: 436, at: [282, 28] }),
    tool(ui, 'saveBtn', { text: '保存数据', kind: 'danger', width: 152, at: [584, 28], active: false }),
  ]),
  dock(ui, { size: [SIDE + 2, 720], title: '出怪分组', at: [SIDE / 2 - 799, 0], widget: { top: 0, bottom: 0 } }, [
    ...actions(ui, ['addGroupBtn', 'editGroupBtn', 'deleteGroupBtn'], 0, 290),
    ui.scrollView('groupScrollView', { size: [232, 570], at: [0, -21], content: { with: [BaseMenu] } }),
    tool(ui, 'closeBtn', { text: '退出', kind: 'quiet', width: 232, at: [0, -333] }),
  ]),
]);
