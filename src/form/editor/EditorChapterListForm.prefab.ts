/*
 * Lays out the chapter window, with the scrolling list at the left and the details of one chapter
 * at the right. mapCountNode starts empty: the form adds a line to it for each map type, and the
 * column hangs from its top edge. editorChapterBtn and addChapterBtn share one place, which works
 * because the form shows the first for an existing chapter and the second for a new one.
 */
import { column, LEFT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorChapterListForm } from './EditorChapterListForm';
import { caption, dock, inputBox, NOTE, tool, WINDOW, well } from './kit';

export default prefab(EditorChapterListForm, WINDOW, (ui) => [
  dock(ui, { size: [960, 520], title: '章节列表', close: 'closeBtn' }, [
    ui.scrollList('chapterListNode', { size: [592, 452], at: [-168, -18] }),
    well(ui, { size: [320, 448], at: [304, -20] }, [
      caption(ui, '章节信息', { ...LEFT, fontSize: 20, at: [-144, 196] }),
      text(ui, '再点一次章节可添加新的', { ...NOTE, ...LEFT, at: [-40, 196] }),
      caption(ui, '章节ID:', { ...LEFT, at: [-144, 152] }),
      inputBox(ui, 'chapterIdBox', { width: 200, hint: '输入章节ID', at: [44, 152] }),
      caption(ui, '章节名称:', { ...LEFT, at: [-144, 112] }),
      inputBox(ui, 'chapterNameBox', { width: 200, hint: '输入章节名称', at: [44, 112] }),
      column(ui, { bind: 'mapCountNode', gap: 2, anchor: [0.5, 1], at: [0, 84] }, []),
      tool(ui, 'addMapTypeBtn', { text: '添加地图类型', kind: 'quiet', width: 288, at: [0, -152] }),
      tool(ui, 'deleteChapterBtn', { text: '删除', kind: 'danger', width: 140, at: [-74, -192] }),
      tool(ui, 'editorChapterBtn', { text: '修改', width: 140, at: [74, -192] }),
      tool(ui, 'addChapterBtn', { text: '添加', width: 140, at: [74, -192] }),
    ]),
  ]),
]);
