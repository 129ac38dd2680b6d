/*
 * Lets the player choose a golem and start its stage of the day. loadForm prepares the lists and
 * the button; initForm loads the day's bosses, fills the golem list and picks one. Every choice,
 * by code or by tap, goes through updateSelectMenu, which sets the golem before draw runs, so draw
 * may rely on it. The map is worked out from the date whenever it is needed, and shownMap just
 * remembers what was drawn last.
 */
import { eachDay, follow, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { GolemInfo, MapInfo } from '../../config/records/chapter';
import { type ItemRecord, padList, propRecord } from '../../data/items';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { starAwardOf } from '../base/mapAwards';
import { PropGrid, showItem } from '../base/PropGrid';
import { loadBosses } from '../base/standingFigure';
import { StageScreen } from '../chapter/StageScreen';
import { startStage } from '../chapter/stageStart';
import { DemonicMenuGrid } from './DemonicMenuGrid';
import { ticketsFor, todaysMapId } from './golems';

/**
 * Two rows of the four columns in propList: five records, for example, leave three cells empty.
 */
const DROP_CELLS = 8;

/** The golems. Each of them has another stage every day, for players who have its ticket. */
export class DemonicForm extends StageScreen {
  static override prefabPath = FormPath.DEMONIC_FORM;

  golemListNode!: Node;
  demonicNameLabel!: Label;
  demonicDescLabel!: Label;
  mapNameLabel!: Label;
  ticketPropNode!: Node;
  propListNode!: Node;
  startBattleBtn!: Button;

  golemList!: ScrollList<GolemInfo>;
  propList!: ScrollList<ItemRecord | null>;
  private golem: GolemInfo | null = null;
  private shownMap: MapInfo | null = null;

  /** Today's stage of the chosen golem. It changes at midnight, even while the screen is open. */
  get currentMapInfo(): MapInfo | null {
    // An unknown map has to become null, because draw compares with null strictly and would enable
    // the start button for undefined.
    return (this.golem && analysesChapterConfig.getMapInfoById(todaysMapId(this.golem))) ?? null;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    // The map is read at the moment of the tap, so after midnight the new day's stage is started.
    onTap(this.startBattleBtn, () => this.currentMapInfo && startStage(this.currentMapInfo));
    [this.golemList, this.propList] = await Promise.all([
      setUpList(this.golemListNode, DemonicMenuGrid, {
        colCount: 2,
        itemSpaceX: 5,
        itemSpaceY: 4,
        callBack: (cell, golem) => this.updateSelectMenu(golem, cell.scrollItemIdx),
      }),
      setUpList(this.propListNode, PropGrid, { colCount: 4, itemSpaceX: 12, itemSpaceY: 3 }),
    ]);
  }

  override async initForm(): Promise<void> {
    const golems = analysesChapterConfig.getDemonicPassList();
    // The bosses are loaded before the list is filled, since each cell asks for the first boss of
    // today's map as it is drawn.
    await eachDay(this, () => this.loadDay(golems));
    if (!this.isValid) return;
    this.golemList.updateListData(golems);
    // The first golem with a ticket wins: counts of 0, 2 and 1 pick the second. Without tickets it
    // is the first golem, and an empty list picks none.
    const picked = golems.find((golem) => ticketsFor(golem) > 0) ?? golems[0];
    if (picked) await this.updateSelectMenu(picked, golems.indexOf(picked));
  }

  private async loadDay(golems: GolemInfo[]): Promise<void> {
    await loadBosses(golems.map(todaysMapId));
    // The screen may have been closed during the load. On a later day this redraws the cells with
    // the new bosses.
    if (this.isValid) this.golemList.refreshItemData();
  }

  updateSelectMenu(golem: GolemInfo, position: number): Promise<void> {
    this.golem = golem;
    this.golemList.selectOnly(position);
    this.demonicNameLabel.text = golem.demonicName;
    this.demonicDescLabel.text = golem.demonicDesc;
    return follow(this, this.draw);
  }

  /** Draws today's stage, the player's tickets and his vitality. */
  private draw(): void {
    const { golem, currentMapInfo: map } = this;
    // draw can run many times for one map, so the name and the drops are rebuilt only when it gets
    // another map object.
    if (map !== this.shownMap) this.showMap(map);
    const tickets = ticketsFor(golem!);
    this.golemList.refreshItemData();
    showItem(this.ticketPropNode, propRecord(golem!.propID, tickets)).showNeed(1, tickets);
    this.startBattleBtn.interactable = map !== null && tickets > 0;
    this.showCost(map);
  }

  private showMap(map: MapInfo | null): void {
    this.shownMap = map;
    this.mapNameLabel.text = map?.mapName;
    if (map) this.showPassMapDrop(map);
  }

  private showPassMapDrop({ mapId }: MapInfo): void {
    const award = starAwardOf(mapId);
    const drops = Object.entries(analysesChapterConfig.getMapDropPropIdsByMapId(mapId));
    // Star awards come before the drops, whose key and value become the two arguments of
    // propRecord.
    this.propList.updateListData(padList([...award, ...drops.map((drop) => propRecord(...drop))], DROP_CELLS));
  }
}
register('DemonicForm', DemonicForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DEMONIC_FORM]: DemonicForm;
  }
}
