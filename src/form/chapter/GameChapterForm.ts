/*
 * Fills a pop-up with two linked lists, map types on the left and chapters on the right, and
 * reports choices as events that ChapterForm turns into jumps. Loading sets up both lists, and
 * opening fills them. A tap on a chapter just moves the mark, while a tap on another map type
 * builds the chapter list anew. The two selection fields have to be set before the lists are
 * marked, since the marks are worked out from them.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { MAP_TYPE } from '../../define';
import { CHAPTER_FORM_EVENT, CHAPTER_MAP_TYPES, FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { type ChapterRow, GameChapterListItem } from './GameChapterListItem';
import { MapTypeListItem } from './MapTypeListItem';

const CHAPTERS_IN_ROW = 2;

/** The player picks a map type or a chapter here, and the chapter map goes there. The pop-up stays open. */
export class GameChapterForm extends BaseForm {
  static override prefabPath = FormPath.GAME_CHAPTER_FORM;

  closeBtn!: Button;
  mapTypeListNode!: Node;
  chapterListNode!: Node;
  mapTypeScrollList!: ScrollList<number>;
  chapterScrollList!: ScrollList<ChapterRow>;
  selectMapType: number = MAP_TYPE.BASE;
  selectChapterId = 1;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // Both lists are set up side by side, and loading ends when both are ready: initForm uses them
    // without a check.
    [this.mapTypeScrollList, this.chapterScrollList] = await Promise.all([
      setUpList(this.mapTypeListNode, MapTypeListItem, {
        itemSpaceY: 7,
        callBack: (_cell, mapType) => this.onClickMapType(mapType),
      }),
      setUpList(this.chapterListNode, GameChapterListItem, {
        colCount: CHAPTERS_IN_ROW,
        itemSpaceX: 12,
        itemSpaceY: 8,
        callBack: (cell, row) => this.onClickChapter(row, cell.scrollItemIdx),
      }),
    ]);
  }

  override initForm(mapType: number, chapterId: number): Promise<void> {
    // Hands over a copy, so that the list never holds the shared constant. This comes before
    // updateGameChapterList, which marks a row in it.
    this.mapTypeScrollList.updateListData([...CHAPTER_MAP_TYPES]);
    // Has to be set first: the next line looks this chapter up among the rows.
    this.selectChapterId = chapterId;
    this.updateGameChapterList(mapType);
    return follow(this, () => this.chapterScrollList.refreshItemData());
  }

  /**
   * Rebuilds the rows for one map type and marks the chosen chapter in them. It emits nothing, so
   * opening the pop-up doesn't move the map.
   */
  updateGameChapterList(mapType: number): void {
    this.selectMapType = mapType;
    const rows = analysesChapterConfig
      .getChapterInfoByType(mapType)
      .filter(isOnMap)
      .map(({ chapterId, chapterName }) => ({ chapterId, chapterName, mapType }));
    const chosen = rows.findIndex(({ chapterId }) => chapterId === this.selectChapterId);
    // Chapters in the first row, and -1 for one that isn't listed, leave the list at its top;
    // index 5 is passed on as it is.
    this.chapterScrollList.updateListData(rows, chosen < CHAPTERS_IN_ROW ? 0 : chosen);
    this.chapterScrollList.selectOnly(chosen);
    this.mapTypeScrollList.selectOnly(CHAPTER_MAP_TYPES.indexOf(mapType));
  }

  /**
   * Doesn't stop at the chapter already chosen: after scrolling away, a tap on it brings the map
   * back.
   */
  private onClickChapter(row: ChapterRow, index: number): void {
    this.selectChapterId = row.chapterId;
    this.chapterScrollList.selectOnly(index);
    EventListener.emit(CHAPTER_FORM_EVENT.CLICK_CHAPTER_COMBO_ITEM, row);
  }

  private onClickMapType(mapType: number): void {
    // Choosing the same type again would rebuild the list and lose the player's place in it.
    if (mapType === this.selectMapType) return;
    this.selectChapterId = roleServerData.getChosenChapterId(mapType);
    this.updateGameChapterList(mapType);
    EventListener.emit(CHAPTER_FORM_EVENT.CLICK_MAP_TYPE_COMBO_ITEM, mapType);
  }
}
register('GameChapterForm', GameChapterForm);

/** Authors may add chapters for which the open chapter map has no place. */
function isOnMap({ chapterId }: ChapterInfo): boolean {
  // Without an open chapter map there is nothing to compare with, so all chapters are listed.
  const map = formMgr.getComponentByUid(FormPath.CHAPTER_FORM);
  return !map || map.arrChapterPositionList.some((span) => span.chapterId === chapterId);
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GAME_CHAPTER_FORM]: GameChapterForm;
  }
}

declare module '../../core/events' {
  interface Events {
    [CHAPTER_FORM_EVENT.CLICK_CHAPTER_COMBO_ITEM]: [row: ChapterRow];
    [CHAPTER_FORM_EVENT.CLICK_MAP_TYPE_COMBO_ITEM]: [mapType: number];
  }
}
