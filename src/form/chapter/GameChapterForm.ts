import { BaseForm } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { EventListener } from '../../core/EventListener';
import { MAP_TYPE } from '../../define';
import { CHAPTER_FORM_EVENT, FORM_TYPE, FormPath, SELECT_STATUS } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { type ChapterRow, GameChapterListItem } from './GameChapterListItem';
import { MapTypeListItem } from './MapTypeListItem';

const MAP_TYPES = [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL];

/** Picks a map type or a chapter, and tells the chapter map; it stays open until it is closed. */
export class GameChapterForm extends BaseForm {
  static override prefabPath = FormPath.GAME_CHAPTER_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;
  mapTypeListNode: Node | null = null;
  chapterListNode: Node | null = null;
  mapTypeScrollList: ScrollList<number> | null = null;
  chapterScrollList: ScrollList<ChapterRow> | null = null;
  selectMapType: number = MAP_TYPE.BASE;
  selectChapterId = 1;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    [this.mapTypeScrollList, this.chapterScrollList] = await Promise.all([
      setUpList(this.mapTypeListNode, MapTypeListItem, {
        itemSpaceY: 7,
        callBack: (_cell, mapType) => this.onClickMapType(mapType),
      }),
      setUpList(this.chapterListNode, GameChapterListItem, {
        ...{ colCount: 2, itemSpaceX: 12, itemSpaceY: 8 },
        callBack: (_cell, row) => this.onClickChapter(row),
      }),
    ]);
  }

  override initForm(mapType: number, chapterId: number): void {
    this.mapTypeScrollList!.updateListData(MAP_TYPES);
    this.selectChapterId = chapterId;
    this.updateGameChapterList(mapType);
  }

  updateGameChapterList(mapType: number): void {
    this.selectMapType = mapType;
    const rows = analysesChapterConfig
      .getChapterInfoByType(mapType)
      .map(({ chapterId, chapterName }) => ({ chapterId, chapterName, mapType }));
    this.chapterScrollList!.updateListData(rows);
    choose(this.mapTypeScrollList!, mapType);
    choose(
      this.chapterScrollList!,
      rows.find(({ chapterId }) => chapterId === this.selectChapterId),
    );
  }

  private onClickChapter(row: ChapterRow): void {
    this.selectChapterId = row.chapterId;
    choose(this.chapterScrollList!, row);
    EventListener.emit(CHAPTER_FORM_EVENT.CLICK_CHAPTER_COMBO_ITEM, row);
  }

  private onClickMapType(mapType: number): void {
    if (mapType === this.selectMapType) return;
    this.updateGameChapterList(mapType);
    EventListener.emit(CHAPTER_FORM_EVENT.CLICK_MAP_TYPE_COMBO_ITEM, mapType);
  }
}
register('GameChapterForm', GameChapterForm);

function choose<T>(list: ScrollList<T>, item: T | undefined): void {
  list.resetItemStatus(SELECT_STATUS.UNSELECT);
  list.updateItemStatus(item, SELECT_STATUS.SELECT);
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GAME_CHAPTER_FORM]: GameChapterForm;
  }
}
