/*
 * Lays out the editor's toolbar: a dock at the left edge with the map's name, the chapter picker,
 * a column of buttons and the exit button, and beside it a box with the list of maps, which starts
 * hidden. The names given here are those of the fields through which EditorForm shows, hides and
 * fills the parts.
 */
import { LEFT, text } from '../../components/kit';
import { type Bound, type Button, prefab, type Ui } from '../../engine';
import { EditorForm } from './EditorForm';
import { CONTROL_HEIGHT, caption, dock, editorPicture, NOTE, OVER_MAP, tool, VALUE } from './kit';

/**
 * The box with the maps is as wide as the dock and centred 256 to its right, so it begins where
 * the dock ends: 256 - 128 = 128.
 */
const DOCK = [256, 720] as const;
const WIDTH = 232;
const EDGE = -WIDTH / 2;

/** The buttons of the toolbar. They keep their places when others are hidden. */
const TOOLS: [name: Bound<EditorForm, Button>, text: string, y: number][] = [
  ['chapterListBtn', '章节列表', 200],
  ['editorMapBtn', '编辑地图', 160],
  ['modelListBtn', '模型列表', 120],
  ['editMapGridTypeBtn', '修改地形', 56],
  ['editorEntityModelBtn', '修改固定卡牌', 16],
  ['editorMapEnemyBtn', '出怪配置', -24],
  ['enterBattleBtn', '测试地图', -88],
];

/**
 * The label starts at -106 and may grow to 192, so it ends at 86 at the latest and stays clear of
 * the arrow, which is centred at 100.
 */
const chapterPick = (ui: Ui<EditorForm>) =>
  ui.node('mapChapterNode', { size: [WIDTH, CONTROL_HEIGHT], sprite: editorPicture('row'), at: [0, 264] }, [
    ui.label('mapChapterLabel', { ...VALUE, ...LEFT, maxWidth: WIDTH - 40, at: [EDGE + 10, 0] }),
    ui.plain({ sprite: editorPicture('arrow'), at: [-EDGE - 16, 0] }),
  ]);

export default prefab(EditorForm, OVER_MAP, (ui) => [
  ui.node('dockNode', { size: DOCK, widget: { left: 0 } }, [
    dock(ui, { size: DOCK, titleName: 'mapNameLabel' }, [
      caption(ui, '本章地图:', { ...LEFT, at: [EDGE, 298] }),
      chapterPick(ui),
      ...TOOLS.map(([name, words, y]) => tool(ui, name, { text: words, width: WIDTH, at: [0, y] })),
      ui.node('cellModeNode', { at: [0, -40] }, [
        text(ui, '点击地图上的格子进行修改', NOTE),
        text(ui, '再按一次按钮结束', { ...NOTE, at: [0, -26] }),
      ]),
      tool(ui, 'closeBtn', { text: '退出', kind: 'quiet', width: WIDTH, at: [0, -332] }),
    ]),
    ui.node('comboBoxBgNode', { active: false, at: [256, 62] }, [
      dock(ui, { size: [256, 440] }, [ui.scrollList('scrollMapViewNode', { size: [WIDTH, 424] })]),
    ]),
  ]),
]);
