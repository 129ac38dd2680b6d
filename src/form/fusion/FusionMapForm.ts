/*
 * Lists the islands of the current island's chapter and reports the player's pick. The form that
 * opened it passes the current island to initForm, which fills the list and selects that island's
 * row. A pick travels back as an event rather than as a return value, and the form closes after
 * it.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { EventListener } from '../../core/EventListener';
import { CHAPTER_FORM_EVENT, FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { FusionMapListItem } from './FusionMapListItem';

/** The islands of the season, from which the player picks the one to play. */
export class FusionMapForm extends BaseForm {
  closeBtn!: Button;
  mapScrollViewNode!: Node;

  /**
   * Kept so that a tap can be compared with the island chosen before.
   */
  currentMapInfo: MapInfo | null = null;
  private mapScrollList!: ScrollList<MapInfo>;

  /**
   * initForm fills the list at once, so the list must be complete when this ends.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.mapScrollList = await setUpList(this.mapScrollViewNode, FusionMapListItem, {
      itemSpaceY: 5,
      callBack: (_row, map) => this.onClickMapItemEvent(map),
    });
  }

  override initForm(current: MapInfo): Promise<void> {
    this.currentMapInfo = current;
    const maps = analysesChapterConfig.getTeamMapInfoListById(current.chapterId);
    this.mapScrollList.updateListData(maps);
    // Looks for the row by mapId, so the passed record needn't be the same object as the one in
    // the list. If the chapter doesn't hold it, the index is -1.
    this.mapScrollList.selectOnly(maps.findIndex(({ mapId }) => mapId === current.mapId));
    return follow(this, () => this.mapScrollList.refreshItemData());
  }

  private onClickMapItemEvent(map: MapInfo): void {
    // A tap on the island that is already chosen changes nothing and leaves the form open.
    if (map.mapId === this.currentMapInfo?.mapId) return;
    EventListener.emit(CHAPTER_FORM_EVENT.CLICK_FUSION_MAP_ITEM, map);
    this.close();
  }
}
register('FusionMapForm', FusionMapForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FUSION_MAP_FORM]: FusionMapForm;
  }
}

/**
 * Fixes the event's payload to a single MapInfo, so that sender and listener are checked against
 * the same type.
 */
declare module '../../core/events' {
  interface Events {
    [CHAPTER_FORM_EVENT.CLICK_FUSION_MAP_ITEM]: [map: MapInfo];
  }
}
