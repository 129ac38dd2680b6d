/*
 * Shows the elite stage of a chosen chapter and starts it alone, with a team or as an automatic
 * battle. `initForm` loads the bosses and picks a chapter; each pick goes through
 * `updateSelectMenu`, which sets the chapter and its stage and has `draw` show the player's
 * progress. The buttons act on `currentMapInfo`, so they do nothing until a stage has been shown.
 */
import { follow, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { type ItemRecord, padList } from '../../data/items';
import { ELITE_OPEN_STARS, MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { onRequest } from '../../dialog/request';
import { type Button, type Label, type Node, type ProgressBar, register } from '../../engine';
import { teamClient } from '../../net/TeamClient';
import { oneOfEachDrop } from '../base/mapAwards';
import { PropGrid } from '../base/PropGrid';
import { firstBossOf, loadBosses, showFigure } from '../base/standingFigure';
import { StageScreen } from '../chapter/StageScreen';
import { startStage } from '../chapter/stageStart';
import { NOT_FOUNDED } from '../team/lobbyRules';
import { EliteMenuGrid } from './EliteMenuGrid';
import { eliteMapOf, FULL_CHAPTER_STARS, isEliteOpen, starsOf } from './eliteStages';

/**
 * Used both for the columns of the award list and for filling it up, so that the two always agree.
 */
const DROPS_IN_ROW = 6;

/**
 * The boss stage of each chapter, which the chapter's stars open. The player fights alone or with a team, or takes the
 * awards without a battle.
 */
export class EliteForm extends StageScreen {
  static override prefabPath = FormPath.ELITE_FORM;

  chapterListNode!: Node;
  bossNode!: Node;
  mapNameLabel!: Label;
  eliteDescLabel!: Label;
  openDescLabel!: Label;
  starCountLabel!: Label;
  starProgressBar!: ProgressBar;
  propListNode!: Node;
  autoBattleBtn!: Button;
  teamBtn!: Button;
  startBattleBtn!: Button;

  chapterList!: ScrollList<ChapterInfo>;
  propList!: ScrollList<ItemRecord | null>;
  /**
   * Set by `showStage` only.
   */
  currentMapInfo: MapInfo | null = null;
  private chapterId = 0;

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.startBattleBtn, () => this.currentMapInfo && startStage(this.currentMapInfo));
    onTap(this.autoBattleBtn, () => this.onClickAutoBattle());
    // Without a stage no request is made. The lobby is opened once the server has granted the
    // team.
    onRequest(
      this.teamBtn,
      () => (this.currentMapInfo ? teamClient.ApiJoinTeam(this.currentMapInfo.mapId) : undefined),
      {
        refusal: NOT_FOUNDED,
        granted: () => this.openLobby(),
      },
    );
    // Sets up both lists side by side; `initForm` needs both of them.
    [this.chapterList, this.propList] = await Promise.all([
      setUpList(this.chapterListNode, EliteMenuGrid, {
        colCount: 2,
        itemSpaceX: 5,
        itemSpaceY: 4,
        // The cell's index is the chapter's position in the list, the same number that `initForm`
        // finds with `indexOf`.
        callBack: (cell, chapter) => this.updateSelectMenu(chapter, cell.scrollItemIdx),
      }),
      setUpList(this.propListNode, PropGrid, { colCount: DROPS_IN_ROW, itemSpaceX: 3, itemSpaceY: 3 }),
    ]);
  }

  override async initForm(chapterId = 1): Promise<void> {
    const chapters = analysesChapterConfig.getChapterInfoByType(MAP_TYPE.ELITE);
    // Loads the bosses of all chapters up front, so that changing the chapter needs no wait. A
    // chapter without an elite stage adds nothing to the list.
    await loadBosses(chapters.flatMap((chapter) => eliteMapOf(chapter.chapterId)?.mapId ?? []));
    // The screen may have been closed while the bosses loaded.
    if (!this.isValid) return;
    this.chapterList.updateListData(chapters);
    // An unknown chapter ID falls back to the first chapter; with no chapters at all, nothing is
    // picked.
    const picked = chapters.find((chapter) => chapter.chapterId === chapterId) ?? chapters[0];
    if (picked) await this.updateSelectMenu(picked, chapters.indexOf(picked));
  }

  updateSelectMenu({ chapterId, chapterName }: ChapterInfo, position: number): Promise<void> {
    // Set before `draw` is handed over, since that takes no arguments and reads the chapter and
    // stage from the fields.
    this.chapterId = chapterId;
    this.chapterList.selectOnly(position);
    this.eliteDescLabel.text = `[${chapterName}]满${FULL_CHAPTER_STARS}颗星开启隐藏BOSS`;
    const map = eliteMapOf(chapterId);
    if (map) this.showStage(map);
    return follow(this, this.draw);
  }

  /** Draws the player's stars, what they open, and his vitality. */
  private draw(): void {
    const stars = starsOf(this.chapterId);
    // The cells of the list are refreshed as well, not only the chosen chapter's part.
    this.chapterList.refreshItemData();
    this.starProgressBar.progress = stars / FULL_CHAPTER_STARS;
    this.starCountLabel.text = `${stars}/${FULL_CHAPTER_STARS}`;
    this.openDescLabel.text =
      stars === FULL_CHAPTER_STARS ? '隐藏BOSS已经开启' : `满${ELITE_OPEN_STARS}颗星星开启隐藏关卡`;
    // Fighting alone and with a team open together, by the same rule. The automatic battle isn't
    // switched here.
    this.startBattleBtn.interactable = this.teamBtn.interactable = isEliteOpen(this.chapterId);
    this.showCost(this.currentMapInfo);
  }

  private showStage(map: MapInfo): void {
    const boss = firstBossOf(map.mapId);
    this.currentMapInfo = map;
    this.mapNameLabel.text = map.mapName;
    // Asks for 12 cells, two rows of six, so that a stage with few drops still shows a full grid.
    this.propList.updateListData(padList(oneOfEachDrop(map.mapId), 2 * DROPS_IN_ROW, DROPS_IN_ROW));
    // Not awaited, so the name and the awards don't wait for the figure.
    if (boss) void showFigure(this.bossNode, boss);
  }

  private onClickAutoBattle(): unknown {
    return this.currentMapInfo && formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, this.currentMapInfo.mapId);
  }

  /**
   * Leads the player to his new team, even if he has chosen another chapter or closed this screen while the server
   * answered. If he has begun a battle alone meanwhile, he has left the team already.
   */
  private async openLobby(): Promise<void> {
    const team = battleServerData.getTeamData();
    // Stops when the team is gone by now, or when a battle is already running.
    if (!team || battleServerData.battleCurrentMapId) return;
    // Goes by the team's own map, not by the chapter chosen now. The chosen stage only serves when
    // the config doesn't know that map.
    const { mapType, chapterId, index } = analysesChapterConfig.getMapInfoById(team.mapId) ?? this.currentMapInfo!;
    await bringTo(FormPath.TEAM_FORM, mapType, chapterId, index);
    // Closes only after the lobby has been brought up, and not a second time if the player has
    // closed the screen himself.
    if (this.isValid) this.close();
  }
}
register('EliteForm', EliteForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ELITE_FORM]: EliteForm;
  }
}
