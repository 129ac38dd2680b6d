/*
 * Shows the expedition of the guild and starts the player's fights on it.
 * updateGuildExpeditionData fetches the progress, draw turns the building's level into a list of
 * chapters, and updateChapterMapInfo shows the selected one. That last step also sets
 * currentMapInfo, which is the map onClickStartBattle fights on. bindComponent has to finish
 * first, because draw needs the list.
 */
import { binder, follow, hide, onTap, setPicture, show } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import type { ChapterInfo, MapInfo } from '../../../config/records/chapter';
import type { GuildExpeditionInfo } from '../../../config/records/guild';
import { guildServerData } from '../../../data/guildServerData';
import { GUILD_BUILDING_ID } from '../../../define';
import { SELECT_STATUS } from '../../../define/client';
import { fetchFor } from '../../../dialog/fetchFor';
import { slideTips } from '../../../dialog/slideTips';
import { type Label, type Node, register, type Sprite } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { oneOfEachDrop } from '../../base/mapAwards';
import { fillItems } from '../../base/PropGrid';
import { bossOf } from '../../base/standingFigure';
import { MapPointItem } from '../../chapter/MapPointItem';
import { fightAlone } from '../../chapter/stageStart';
import { nextOnTrail, POINT_PLACES, POT_SCALE, trailOf } from './expeditionTrail';
import { GuildBattlePanel } from './GuildBattlePanel';
import { GuildChapterListGrid } from './GuildChapterListGrid';
import { checkKeys } from './keys';

const selectedIf = (isSelected: boolean) => (isSelected ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);

/** The guild's expedition: the player clears the maps of a chapter one by one, and then starts again with the first. */
export class GuildExpeditionItem extends GuildBattlePanel {
  chapterGridNode!: Node;
  chapterListNode!: Node;
  mapSprite!: Sprite;
  mapPointsNode!: Node;
  mapNameLabel!: Label;
  dropGridNode!: Node;

  /**
   * Null until draw has found an expedition, which onClickStartBattle takes as the sign that
   * nothing was shown yet.
   */
  guildExpeditionInfo: GuildExpeditionInfo | null = null;
  /** The number of maps won, by chapter id. */
  distGuildExpeditionProgress: Record<number, number> = {};
  /**
   * A position in arrChapterIdList, not a chapter id.
   */
  selectChapterIndex = 0;
  /** The map that is fought next. */
  currentMapInfo: MapInfo | null = null;

  private chapterList!: ScrollList<ChapterInfo | null>;
  /**
   * One for each entry of POINT_PLACES, created when first needed and then reused for every
   * chapter.
   */
  private readonly points: MapPointItem[] = [];

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.startBattleBtn, () => this.onClickStartBattle());
    // Hidden until the chapters are known, since empty cells would say that none is open.
    hide(this.chapterGridNode);
    this.chapterList = await setUpList(this.chapterListNode, GuildChapterListGrid, {
      itemSpaceY: 3,
      // Hands over the position of the cell, which is enough because the list has the same order
      // as arrChapterIdList.
      callBack: (cell) => this.updateChapterMapInfo(cell.scrollItemIdx),
    });
  }

  async updateGuildExpeditionData(): Promise<void> {
    const progress = await fetchFor(this, () => logicClient.ApiGetGuildExpeditionProgress(), 'progress');
    // After a failed fetch the old progress and selection stay, and nothing is redrawn.
    if (!progress) return;
    this.distGuildExpeditionProgress = progress;
    // Set before drawing, since draw opens the chapter at this position.
    this.selectChapterIndex = 0;
    await follow(this, this.draw);
  }

  private async draw(): Promise<void> {
    const building = this.showBuilding(GUILD_BUILDING_ID.EXPEDITION);
    const expedition = building && analysesGuildConfig.getGuildExpeditionInfoByLevel(building.level);
    if (!expedition) return;
    this.guildExpeditionInfo = expedition;
    this.showCost(expedition);
    // A chapter missing from the config becomes null instead of being left out. Otherwise the
    // later cells would move up and no longer match arrChapterIdList.
    const chapters = expedition.arrChapterIdList.map(
      ({ chapterId }) => analysesChapterConfig.getChapterInfoById(chapterId) ?? null,
    );
    this.chapterList.replaceListData(chapters);
    // Shown only now that the cells have their chapters.
    show(this.chapterGridNode);
    await this.updateChapterMapInfo(this.selectChapterIndex);
  }

  async updateChapterMapInfo(slot: number): Promise<void> {
    this.selectChapterIndex = slot;
    this.chapterList.selectOnly(slot);
    const chapterId = this.guildExpeditionInfo?.arrChapterIdList[slot]?.chapterId ?? 0;
    const maps = trailOf(chapterId);
    const next = nextOnTrail(maps, this.distGuildExpeditionProgress[chapterId]);
    const last = maps.at(-1);
    // Set before the pictures load, so a tap on the start button already fights in the new
    // chapter. showPoints below reads it too.
    this.currentMapInfo = next ?? null;
    this.mapNameLabel.text = next?.mapName;
    this.showPoints(maps);
    // Picture, boss and drops load side by side. The boss and the drops are those of the last map
    // in the chapter, not of the map fought next.
    await Promise.all([
      setPicture(this.mapSprite, maps.length ? `image/form/guild/expedition_${chapterId}` : ''),
      this.showBossHead(last && bossOf(last.mapId)),
      fillItems(this.dropGridNode, last ? oneOfEachDrop(last.mapId) : [], { keepSlots: true }),
    ]);
  }

  private showPoints(maps: MapInfo[]): void {
    // Runs over the places rather than the maps, so points left from a longer chapter are switched
    // off: with 3 maps, those from index 3 on.
    for (const [i, [x, y]] of POINT_PLACES.entries()) {
      this.points[i] ??= MapPointItem.create(this.mapPointsNode);
      const [point, map] = [this.points[i], maps[i]];
      point.node.active = map !== undefined;
      if (!map) continue;
      point.node.setPosition(x, y);
      point.node.setScale(POT_SCALE);
      point.updateMapInfo(map);
      point.updateSelectStatus(selectedIf(map === this.currentMapInfo));
      // Maps behind the next one are grey: if the next has index 2, those with index 3 and above.
      // The ! relies on nextOnTrail finding a map whenever the chapter has any.
      point.setGridGrayscale(map.index > this.currentMapInfo!.index);
    }
  }

  onClickStartBattle(): unknown {
    if (!guildServerData.getGuildData()) return;
    // The progress couldn't be fetched before. This tap only shows it, so that the player knows where he will fight.
    if (!this.guildExpeditionInfo) return this.updateGuildExpeditionData();
    // The keys are checked before the map, so a player who lacks them gets no message about a
    // missing map.
    if (!checkKeys(this.guildExpeditionInfo)) return;
    if (!this.currentMapInfo) return slideTips.addTips('获取地图信息出错');
    return fightAlone(this.currentMapInfo.mapId);
  }
}
register('GuildExpeditionItem', GuildExpeditionItem);
