/*
 * Shows the hero stages as a grid and keeps one of them chosen. loadForm builds the list once,
 * initForm fills it and picks a stage, and a tap on a cell goes through the same updateSelectMenu.
 * That method sets currentMapInfo, which both battle buttons and the cost read later, so every
 * change of the choice has to pass through it.
 */
import { follow, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { CHAPTER_ID, MAP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { mapAwards } from '../base/mapAwards';
import { fillItems } from '../base/PropGrid';
import { StageScreen } from '../chapter/StageScreen';
import { startStage } from '../chapter/stageStart';
import { TrialMenuGrid } from './TrialMenuGrid';

/** The trial ruins: bosses that can be fought in any order. */
export class TrialForm extends StageScreen {
  trialScrollViewNode!: Node;
  awardGridNode!: Node;
  startBattleBtn!: Button;
  autoBattleBtn!: Button;

  currentMapInfo: MapInfo | null = null;
  private trialScrollList!: ScrollList<MapInfo>;

  override async loadForm(): Promise<void> {
    super.loadForm();
    // The stage is read at the time of the tap, so the handler needs no renewal when the choice
    // changes. With no stage chosen, the tap does nothing.
    onTap(this.startBattleBtn, () => this.currentMapInfo && startStage(this.currentMapInfo));
    onTap(
      this.autoBattleBtn,
      () => this.currentMapInfo && formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, this.currentMapInfo.mapId),
      { sound: null },
    );
    // initForm uses this list at once, so loadForm has to finish before initForm runs.
    this.trialScrollList = await setUpList(this.trialScrollViewNode, TrialMenuGrid, {
      colCount: 3,
      itemSpaceX: 12,
      itemSpaceY: 10,
      callBack: (_cell, map) => this.updateSelectMenu(map.mapId),
    });
  }

  override initForm(mapId = -1): Promise<unknown> {
    const stages = analysesChapterConfig.getMapInfoByType(MAP_TYPE.HERO_COPY, CHAPTER_ID.HERO);
    this.trialScrollList.updateListData(stages);
    // -1 stands for no wish of the caller, and the first stage is taken. If there are no stages
    // either, -1 is passed on.
    return this.updateSelectMenu(mapId === -1 ? (stages[0]?.mapId ?? mapId) : mapId);
  }

  updateSelectMenu(mapId: number): Promise<unknown> {
    this.currentMapInfo = analysesChapterConfig.getMapInfoById(mapId) ?? null;
    // The position is looked up in the list's own data, so updateListData has to come first. An id
    // that is not in the list gives -1.
    this.trialScrollList.selectOnly(this.trialScrollList.arrItemGridDatas.findIndex((map) => map.mapId === mapId));
    return Promise.all([
      follow(this, () => this.showCost(this.currentMapInfo)),
      fillItems(this.awardGridNode, mapAwards(mapId, 'dropsFirst')),
    ]);
  }
}
register('TrialForm', TrialForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TRIAL_FORM]: TrialForm;
  }
}
