/*
 * Runs a mode in which maps are won in order. initForm picks the mode and makes the points, then
 * updateSelectMap chooses a map and has draw bring the locks and the buttons up to date. All locks
 * derive from the progress value that the server data holds for the mode. Until the player taps a
 * point himself, the choice moves on with his wins.
 */
import { fillSlots, follow, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { furthestOf, isReached } from '../../config/stageProgress';
import { type ItemRecord, padList } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, AUDIO_FILE_PATH, CHAPTER_ID, MAP_TYPE } from '../../define';
import { FormPath, SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { mapAwards } from '../base/mapAwards';
import { PropGrid } from '../base/PropGrid';
import { TicketScreen } from '../base/screens/TicketScreen';
import { fightAlone } from '../chapter/stageStart';
import { MAP_COUNT, VOLCANO_MODES, type VolcanoMode } from './family';
import { VolcanoMapGrid } from './VolcanoMapGrid';

/**
 * Six rows at the list's four columns. Shorter drop lists are padded up to this number.
 */
const DROP_CELLS = 24;

const chapterName = (chapterId: number) => analysesChapterConfig.getChapterInfoById(chapterId)?.chapterName ?? '';

/** The screen of the volcano and of the modes like it: five maps one after another, paid with daily tickets. */
export class VolcanoForm extends TicketScreen {
  formTitleLabel!: Label;
  volcanoNode!: Node;
  snowNode!: Node;
  battleMapNode!: Node;
  dropScrollViewNode!: Node;

  currentMapInfo: MapInfo | null = null;
  protected mode: VolcanoMode | null = null;
  protected startSound = AUDIO_FILE_PATH.BUTTON;
  private points: VolcanoMapGrid[] = [];
  /**
   * Set by the player's own tap; from then on, draw no longer moves the choice. It lasts until
   * initForm runs again.
   */
  private hasTapped = false;
  private dropScrollList!: ScrollList<ItemRecord | null>;

  private get progress(): number {
    // A map type without an entry in VOLCANO_MODES has no mode and counts as no progress.
    return this.mode ? roleServerData.getRoleBaseValueById(this.mode.progress) : 0;
  }

  /** How many maps the player has won since the last reset. */
  private get won(): number {
    // A value above MAP_COUNT counts as a fresh start. With five maps, 5 means that all are won,
    // while 6 gives 0.
    return this.progress > MAP_COUNT ? 0 : this.progress;
  }

  private get nextMap(): MapInfo | undefined {
    return furthestOf(
      this.points.flatMap(({ itemData }) => itemData ?? []),
      this.won,
    );
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.dropScrollList = await setUpList(this.dropScrollViewNode, PropGrid, {
      colCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 2,
    });
  }

  override async initForm(mapType: MAP_TYPE, chapterId: number = CHAPTER_ID.SNOW_VOLCANO): Promise<void> {
    this.mode = VOLCANO_MODES[mapType] ?? null;
    this.formTitleLabel.text = chapterName(chapterId);
    setShown(mapType === MAP_TYPE.VOLCANO, this.volcanoNode);
    setShown(mapType === MAP_TYPE.SNOW, this.snowNode);

    const maps = analysesChapterConfig.getMapInfoByType(mapType, chapterId);
    this.points = await fillSlots(this.battleMapNode, VolcanoMapGrid, maps, {
      onMake: (point) =>
        point.addGridEvent((_point, map: MapInfo) => {
          this.hasTapped = true;
          return this.updateSelectMap(map);
        }),
    });
    // The screen may have been closed while the points were being made.
    if (!this.isValid) return;
    // A tap from an earlier opening must not hold back the choice of the next map.
    this.hasTapped = false;
    if (this.nextMap) await this.updateSelectMap(this.nextMap);
  }

  updateSelectMap(map: MapInfo): Promise<void> {
    // This has to be set before follow, because draw reads it without a check for null.
    this.currentMapInfo = map;
    for (const point of this.points) point.updateItemStatus(map, SELECT_STATUS.SELECT);
    this.mapNameLabel.text = chapterName(map.chapterId) + map.mapName;
    this.dropScrollList.updateListData(padList(mapAwards(map.mapId, 'byId'), DROP_CELLS));
    return follow(this, this.draw);
  }

  private draw(): unknown {
    // The server may tell of a win when the player is already back: he would pay for the same map again.
    const next = this.nextMap;
    // With map 2 chosen and map 3 now next, the choice moves to map 3. This calls draw again, but
    // the indexes are then equal, so it does not go round a second time.
    if (next && !this.hasTapped && next.index > this.currentMapInfo!.index) return this.updateSelectMap(next);
    // The points go by won, while the start button below goes by the raw progress. The two differ
    // only when progress is above MAP_COUNT.
    for (const point of this.points) point.updateMapOpenStatus(!point.itemData || isReached(point.itemData, this.won));
    this.startBattleBtn.interactable = isReached(this.currentMapInfo!, this.progress);
    this.updateDailyPassCount();
  }

  protected onClickDailyActivity(): unknown {
    return this.openActivity(FormPath.DAILY_ACTIVITY_FORM, ACTIVITY_ID.DAILY, this.mode?.daily);
  }

  protected onClickStartBattle(): unknown {
    if (!this.currentMapInfo) return;
    // Without a ticket, the tap opens the gift instead of a battle.
    return this.ticketsLeft > 0 ? fightAlone(this.currentMapInfo.mapId) : this.openGift();
  }
}
register('VolcanoForm', VolcanoForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.VOLCANO_FORM]: VolcanoForm;
  }
}
