/*
 * Shows a list of chapters beside the maps of the chosen one. The current map drives both lists:
 * initForm sets it, taps replace it through announce, and updateMapInfoList derives the maps and
 * both highlights from it. The lists are made in loadForm, which must finish before initForm fills
 * them.
 */
import { BaseForm } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { baseData } from '../../data/baseData';
import { CHAPTER_FORM_EVENT, FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { TeamChapterListItem } from './TeamChapterListItem';
import { TeamMapListItem } from './TeamMapListItem';

/** Lets the player choose a team's map. The choice is only sent as an event: the lobby decides what to do with it. */
export class TeamChapterForm extends BaseForm {
  static override prefabPath = FormPath.TEAM_CHAPTER_FORM;

  closeBtn!: Button;
  chapterListNode!: Node;
  mapListNode!: Node;
  chapterList!: ScrollList<ChapterInfo>;
  mapList!: ScrollList<MapInfo>;
  /**
   * Null until initForm runs; the methods that read it rely on it being set.
   */
  currentMapInfo: MapInfo | null = null;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    [this.chapterList, this.mapList] = await Promise.all([
      setUpList(this.chapterListNode, TeamChapterListItem, {
        itemSpaceY: 6,
        callBack: (cell, chapter) => this.onClickGameChapterItemEvent(cell, chapter),
      }),
      setUpList(this.mapListNode, TeamMapListItem, {
        colCount: 2,
        itemSpaceX: 6,
        itemSpaceY: 6,
        callBack: (cell, map) => this.onClickMapItemEvent(cell, map),
      }),
    ]);
  }

  override initForm(map: MapInfo): void {
    this.currentMapInfo = map;
    baseData.updateChapterStarCount();
    this.updateTeamChapterList();
  }

  updateTeamChapterList(): void {
    // Entries whose chapter id is 0 or missing are left out.
    this.chapterList.updateListData(
      analysesChapterConfig.getTeamChapterInfoList().filter(({ chapterId }) => chapterId),
    );
    // Comes after the chapters are filled in, because it also highlights one of them.
    this.updateMapInfoList();
  }

  updateMapInfoList(): void {
    const { chapterId, mapId } = this.currentMapInfo!;
    const maps = analysesChapterConfig.getTeamMapInfoListById(chapterId);
    this.mapList.updateListData(maps);
    this.mapList.selectOnly(maps.findIndex((map) => map.mapId === mapId));
    // The index is searched in the list's own data, since the filter above may have shifted the
    // rows.
    this.chapterList.selectOnly(this.chapterList.arrItemGridDatas.findIndex((one) => one.chapterId === chapterId));
  }

  private onClickGameChapterItemEvent(cell: TeamChapterListItem, { chapterId }: ChapterInfo): void {
    this.chapterList.selectOnly(cell.scrollItemIdx);
    // Indexes of maps start at 1 here. A tap on a chapter picks its first map, so tapping the
    // current chapter while its third map is chosen goes back to the first.
    const first = analysesChapterConfig.getMapInfoByIndex(this.currentMapInfo!.mapType, chapterId, 1);
    if (!first) return;
    // Must come before the update, which reads the chapter from the current map.
    this.announce(first);
    this.updateMapInfoList();
  }

  private onClickMapItemEvent(cell: TeamMapListItem, map: MapInfo): void {
    // A tap on the chosen map sends no second event.
    if (map.mapId === this.currentMapInfo!.mapId) return;
    this.mapList.selectOnly(cell.scrollItemIdx);
    this.announce(map);
  }

  /**
   * Stores the map before emitting, so listeners that look at the form already find the new
   * choice.
   */
  private announce(map: MapInfo): void {
    this.currentMapInfo = map;
    EventListener.emit(CHAPTER_FORM_EVENT.CLICK_CHAPTER_TEAM_ITEM, map);
  }
}
register('TeamChapterForm', TeamChapterForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TEAM_CHAPTER_FORM]: TeamChapterForm;
  }
}

declare module '../../core/events' {
  interface Events {
    [CHAPTER_FORM_EVENT.CLICK_CHAPTER_TEAM_ITEM]: [map: MapInfo];
  }
}
