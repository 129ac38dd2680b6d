/*
 * Lists the chapters and lets the user rename one or add one, with the typed texts as the draft. A
 * tap on a row first asks whether the draft may be dropped, then fills the boxes and map counts,
 * marks the row and opens the chapter's first map in the editor. Both save buttons go through
 * withTyped, which turns away empty boxes, and end in saveChapter. loadForm has to finish before
 * initForm, which uses the list that it builds.
 */
import { hide, loadPrefab, makePart, onTap, setShown } from '../../components/base';
import type { ScrollList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type EditBox, type Node, type Prefab, register } from '../../engine';
import { http } from '../../net/HttpUtil';
import { EditorForm } from './EditorForm';
import { EditorMapCountItem } from './EditorMapCountItem';
import { mapsOf } from './EditorMapListItem';
import { EditorScrollListItem } from './EditorScrollListItem';
import { typedId } from './frame/typedId';
import { DraftForm, mayDrop, save, settle, setUpRows, track } from './kit';

/** The list of chapters, which can be renamed and added here. A tap on a chapter also opens it in the editor. */
export class EditorChapterListForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_CHAPTER_LIST_FORM;

  chapterListNode!: Node;
  chapterIdBox!: EditBox;
  chapterNameBox!: EditBox;
  mapCountNode!: Node;
  addMapTypeBtn!: Button;
  addChapterBtn!: Button;
  editorChapterBtn!: Button;
  deleteChapterBtn!: Button;

  /** The typed texts. They are read from the boxes whenever drafts are compared as JSON. */
  protected readonly draft = { toJSON: () => [this.chapterIdBox?.text, this.chapterNameBox?.text] };
  private chapterList!: ScrollList<ChapterInfo>;
  private countLine: Prefab | null = null;
  private readonly countLines: EditorMapCountItem[] = [];

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.editorChapterBtn, () => this.withTyped((...typed) => this.onClickEditorChapter(...typed)));
    onTap(this.addChapterBtn, () => this.withTyped((...typed) => this.onClickAddChapter(...typed)));
    for (const button of [this.deleteChapterBtn, this.addMapTypeBtn]) onTap(button, () => refuse('未实现功能'));
    this.countLine = await loadPrefab(this.node, EditorMapCountItem);
    this.chapterList = await setUpRows<ChapterInfo>(this.chapterListNode, EditorScrollListItem, {
      columns: 3,
      field: 'chapterName',
      callBack: (_cell, chapter, isSelected, index) => this.onClickChapterItem(chapter, isSelected ? index : -1),
    });
  }

  override initForm(): void {
    const chapters = Object.values(analysesChapterConfig.getChapterInfos());
    this.chapterList.updateListData(chapters);
    const toolbar = formMgr.getBaseForm(EditorForm);
    // Without an open editor, the first chapter is chosen. If the editor's chapter is not in the
    // list, the index is -1, no chapter is found, and the window is ready for a new one.
    const index = toolbar ? chapters.findIndex(({ chapterId }) => chapterId === toolbar.chapterId) : 0;
    this.chapterList.selectOnly(index);
    this.updateChapterInfo(chapters[index]);
  }

  /** Shows a chapter. Without a chapter, the boxes are empty, so that a new one can be added. */
  updateChapterInfo(chapter: ChapterInfo | undefined): void {
    this.chapterIdBox.text = String(chapter?.chapterId ?? '');
    this.chapterNameBox.text = chapter?.chapterName ?? '';
    hide(...this.countLines.map(({ node }) => node));
    for (const [i, [mapType, maps]] of Object.entries(chapter?.distMapTypes ?? {}).entries())
      this.showCountLine(i)?.updateItem(Number(mapType), maps.length);
    // This has to follow the filling of the boxes, because the draft reads its texts from them.
    // Otherwise the texts just shown would count as the user's edits.
    settle(this.draft);
    setShown(!chapter, this.addChapterBtn);
    setShown(chapter !== undefined, this.editorChapterBtn, this.deleteChapterBtn);
  }

  /**
   * Makes a line when its position is first needed and keeps it for later chapters. The result is
   * undefined if the line's prefab has not been loaded.
   */
  private showCountLine(index: number): EditorMapCountItem | undefined {
    if (!this.countLines[index] && this.countLine) {
      this.countLines[index] = makePart(this.countLine, EditorMapCountItem);
      this.mapCountNode.addChild(this.countLines[index].node);
    }
    const line = this.countLines[index];
    if (line) line.node.active = true;
    return line;
  }

  /** @param marked the chapter's index, or -1 when the tap has deselected it */
  private async onClickChapterItem(chapter: ChapterInfo, marked: number): Promise<void> {
    // If the user keeps the typed texts, the boxes and the editor stay as they are.
    if (!(await mayDrop(this.draft))) return;
    this.updateChapterInfo(marked < 0 ? undefined : chapter);
    this.chapterList.selectOnly(marked);
    // Not when the tap has deselected the chapter: loading its map again would lose what the user types meanwhile.
    if (marked >= 0) this.showInEditor(chapter);
  }

  private showInEditor(chapter: ChapterInfo): void {
    const toolbar = formMgr.getBaseForm(EditorForm);
    const [first] = mapsOf(chapter);
    // A chapter without maps leaves the open map alone, but the editor still gets the chapter's
    // ID.
    if (first) toolbar?.openMap(first.mapId);
    toolbar?.updateChapterInfo(chapter.chapterId);
  }

  // Saving

  private withTyped(deed: (idText: string, chapterName: string) => Promise<boolean>): Promise<boolean> | false {
    // Both texts are read once, before the deed starts, so typing during a save does not change
    // what is saved.
    const [idText, chapterName] = [this.chapterIdBox.text, this.chapterNameBox.text];
    if (!idText) return refuse('章节id不能为空');
    return chapterName ? track(this.draft, () => deed(idText, chapterName)) : refuse('章节名称不能为空');
  }

  private async onClickEditorChapter(idText: string, chapterName: string): Promise<boolean> {
    const chapter = analysesChapterConfig.getChapterInfoById(typedId(idText));
    if (!chapter) return refuse(`章节${idText}不存在`);
    // The record is handed over whole, but only the name is given as changed.
    const isSaved = await saveChapter('修改', { ...chapter, chapterName }, { changes: { chapterName } });
    // The record is looked up again after the save, even a failed one, so the list shows what is
    // stored and not what was typed.
    this.showRenamed(analysesChapterConfig.getChapterInfoById(chapter.chapterId)!);
    formMgr.getBaseForm(EditorForm)?.updateChapterInfo(chapter.chapterId);
    return isSaved;
  }

  private showRenamed(chapter: ChapterInfo): void {
    // The window may have closed while the save was running.
    if (!this.isValid) return;
    const rows = this.chapterList.arrItemGridDatas;
    const index = rows.findIndex(({ chapterId }) => chapterId === chapter.chapterId);
    // The row's old record is replaced at its own index, which keeps the order of the list.
    if (index >= 0) rows[index] = chapter;
    this.chapterList.refreshItemData();
  }

  private async onClickAddChapter(idText: string, chapterName: string): Promise<boolean> {
    const chapterId = typedId(idText);
    if (!chapterId) return refuse(`章节${idText}需要是正整数`);
    const taken = `章节${idText}已经存在`;
    // This check spares a request when the chapter is already known here. The same message goes
    // along with the save.
    if (analysesChapterConfig.getChapterInfoById(chapterId)) return refuse(taken);
    return saveChapter('添加', { chapterId, chapterName, distMapTypes: {} }, { taken });
  }
}
register('EditorChapterListForm', EditorChapterListForm);

/** Tells the user why his tap has no effect. */
function refuse(text: string): false {
  // The message is not awaited, so the caller gets false at once and can return it as its own
  // result.
  void baseTips.openView(text);
  return false;
}

/**
 * Saves a chapter and words the messages from the deed: adding chapter 12 reports '添加12 成功' or
 * '添加12 失败'. A rename passes changes in the rules, and an addition passes taken.
 */
const saveChapter = (
  deed: string,
  chapter: ChapterInfo,
  rules: { changes?: Partial<ChapterInfo>; taken?: string },
): Promise<boolean> =>
  save(chapter, (copy) => http.ApiSaveChapterInfo(copy), {
    stored: () => analysesChapterConfig.getChapterInfoById(chapter.chapterId),
    ...rules,
    saved: `${deed}${chapter.chapterId} 成功`,
    failed: `${deed}${chapter.chapterId} 失败`,
  });

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_CHAPTER_LIST_FORM]: EditorChapterListForm;
  }
}
