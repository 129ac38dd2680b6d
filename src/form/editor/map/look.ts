/*
 * Lays out the window for choosing a model: a menu of catalogues on the left, the list of models
 * in the middle, and a preview with details on the right. The calling window passes in the entries
 * for the details.
 */
import { LEFT } from '../../../components/kit';
import type { Button, Entry, Label, Node, Ui } from '../../../engine';
import { caption, dock, dropDown, tool } from '../kit';
import { catalogueMenu, previewWell } from '../models/look';

/**
 * The layout refers to these members by name, so a window class needs all of them to use
 * `modelPalette`.
 */
interface Palette {
  formTitleLabel: Label | null;
  closeBtn: Button | null;
  slideMenuNode: Node | null;
  modelListNode: Node | null;
  previewNode: Node | null;
  dropDownNode: Node | null;
  addBtn: Button | null;
  editBtn: Button | null;
  deleteBtn: Button | null;
}

/** The window in which a model is chosen for the map. `details` are placed from the lower edge of the preview. */
export const modelPalette = <C extends Palette>(ui: Ui<C>, details: Entry[]): Entry[] =>
  paletteParts(ui as unknown as Ui<Palette>, details);

/**
 * Add and delete have the same position, so a window must show only one of them at a time. The
 * preview's lower edge is at 112 - 232 / 2 = -4, and the details start 8 below it, at -12.
 */
const paletteParts = (ui: Ui<Palette>, details: Entry[]): Entry[] => [
  dock(ui, { size: [920, 620], title: '添加', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    caption(ui, '选择需要添加的模型', { ...LEFT, at: [-444, 248] }),
    catalogueMenu(ui, 'slideMenuNode', { size: [148, 522], at: [-370, -33] }),
    ui.scrollList('modelListNode', { size: [406, 522], at: [-83, -33] }),
    caption(ui, '详细信息查看', { ...LEFT, at: [136, 248] }),
    previewWell(ui, 'previewNode', { size: [308, 232], at: [290, 112] }),
    ui.plain({ at: [294, -12] }, details),
    tool(ui, 'addBtn', { text: '添 加', at: [406, -278] }),
    tool(ui, 'editBtn', { text: '修 改', at: [322, -278] }),
    tool(ui, 'deleteBtn', { text: '删 除', kind: 'danger', at: [406, -278] }),
  ]),
  dropDown(ui, 'dropDownNode', { width: 188 }),
];

/**
 * The width equals that of the preview, so both have to change together to stay aligned.
 */
export const DETAILS = { width: 308, captionWidth: 96 };
