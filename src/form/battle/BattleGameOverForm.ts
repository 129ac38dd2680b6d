import { bindPart, follow, onTap, playTap, setPicture, setShown, show } from '../../components/base';
import { setButtonKind } from '../../components/kit';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import { EventListener } from '../../core/EventListener';
import { formMgr, type PathFor } from '../../core/formMgr';
import { minutesAndSeconds } from '../../core/timeUtil';
import { battleServerData } from '../../data/battleServerData';
import { guideData } from '../../data/guide';
import type { ItemRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { roleServerData, roleValue } from '../../data/roleServerData';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_TYPE,
  GAME_CODE,
  MAP_TYPE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
  SCENE_BATTLE_TYPE,
} from '../../define';
import { FORM_EVENT, FormPath } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { register } from '../../engine';
import { isMatched, leaveTeam } from '../../net/ownTeam';
import type { BattleGameResultData, MapData, TeamData } from '../../protocols/records';
import { PropGrid } from '../base/PropGrid';
import { winRateText } from '../base/percent';
import { checkVitality } from '../chapter/stageStart';
import { endBattle, endBattleFor, releaseBattle } from './leaving';
import { Ceremony } from './result/Ceremony';
import * as exits from './result/exits';
import { fadeTalkIn, runGuideSteps } from './result/guideSteps';
import { ResultParts } from './result/ResultParts';
import * as summary from './result/summary';

/** Maps whose next try begins on their own screen, not here. */
const NOT_RESTARTED: number[] = [MAP_TYPE.CHALLENGE, MAP_TYPE.FOUR_PASS];
const AUTO_NEXT_SECONDS = 1;
const FIRST_FREE_STAGE = 3;

/** Shown after every battle: what the server has granted, and the buttons that lead on. It grants nothing itself. */
export class BattleGameOverForm extends ResultParts {
  static override prefabPath = FormPath.BATTLE_GAME_OVER_FORM;

  battleGameResultData!: BattleGameResultData;
  /** The team with which the battle was played. Null if it is gone by now, too. */
  private team: TeamData | null = null;
  /** Whether an automatic run is about to go on to its next map. */
  private isRunWaiting = false;
  /** Whether the result and what the guide says to it are on the screen. */
  private isPresented = false;
  /** The level that this result announces; 0 for none. */
  private newLevel = 0;
  private ceremony!: Ceremony;
  private propList!: ScrollList<ItemRecord | null>;

  private get isStage(): boolean {
    return this.battleGameResultData.battleType === BATTLE_TYPE.PASS;
  }

  private get isStageWon(): boolean {
    return this.isStage && this.battleGameResultData.resultType === BATTLE_RESULT_TYPE.SUCCESS;
  }

  private get isOfTeam(): boolean {
    return this.team !== null || battleServerData.battleType === SCENE_BATTLE_TYPE.TEAM;
  }

  /** Whether his team outlasts the battle. */
  private get staysInTeam(): boolean {
    return this.team !== null && !isMatched(this.team);
  }

  private get mapInfo() {
    return analysesChapterConfig.getMapInfoById(this.battleGameResultData.mapId);
  }

  override async loadForm(): Promise<void> {
    this.ceremony = this.ceremonyNode.getComponent(Ceremony)!;
    bindPart(this.ceremony);
    onTap(this.againBattleBtn, () => this.onClickAgainBattle());
    onTap(this.nextBattleBtn, () => this.onClickNextBattle());
    onTap(this.endBattleBtn, () => this.onClickEndBattle());
    onTap(this.leaveTeamBtn, () => this.onClickLeaveTeam());
    onTap(this.composeBtn, () => this.onClickBackTown(FormPath.COMPOSE_FORM));
    onTap(this.roleBtn, () => this.onClickBackTown(FormPath.ROLE_FORM));
    onTap(this.trainBtn, () => this.onClickBackTown(FormPath.TRAIN_SKILL_FORM));
    onTap(this.ceremony.starPassTipNode, () => this.onClickStarPassTip(), { sound: null });
    this.propList = await setUpList(this.propScrollViewNode, PropGrid, {
      colCount: 6,
      rowCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 5,
      callBack: (_cell, item) => this.onClickPropGridEvent(item),
    });
  }

  /** @param mapData the player's best on this map before the battle; undefined, or without stars, if he had never won it */
  override async initForm(result: BattleGameResultData, mapData?: MapData): Promise<void> {
    this.battleGameResultData = result;
    const team = battleServerData.getTeamData();
    const { isStage, isStageWon } = this;
    this.team = team;
    // Not awaited: on a slow line the player would see an empty result, with buttons that do not belong there.
    if (team && isMatched(team)) void leaveTeam(team);

    this.battleScoreRatioText.text = '';
    this.battleScoreRatioLabel.text = `${result.battleScoreRatio}%`;
    if (isStageWon) this.showWonStage(result);
    else if (isStage) show(this.passFailNode);
    void follow(this, this.draw);
    this.isRunWaiting = exits.advanceAutoRun(isStageWon);

    if (isStage) await runGuideSteps(result, !mapData?.mapStar);
    if (!this.isValid) return;
    fadeTalkIn(this.endBattleBtn.node.parent!, this.composeBtn.node.parent!);
    const conditions = summary.metConditions(result, this.mapInfo?.arrStarList ?? []);
    this.ceremony.show(result.resultType, isStageWon ? result.passStar : null, conditions);
    this.isPresented = true;
    this.showLevelUp();
    if (this.isRunWaiting) this.goOnByItself();
  }

  /** Opens the next map, but waits while something else than the guide covers this screen: a prize, or a question. */
  private goOnByItself(): void {
    const guide = formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.node;
    const isInFront = () =>
      this.node.parent!.children.findLast((screen) => screen.active && screen !== guide) === this.node &&
      !formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
    this.node.after(AUTO_NEXT_SECONDS, () => (isInFront() ? this.onClickNextBattle() : this.goOnByItself()));
  }

  /** A player who leaves by another button ends the run. Otherwise the town would send him into its next battle. */
  override hideForm(): void {
    if (this.isRunWaiting) battleServerData.autoRun = null;
  }

  // ---------------------------------------------------------------- what is shown

  /** Called again whenever the player's data change, since these may arrive after the result. */
  private draw(): void {
    const result = this.battleGameResultData;
    const bringsRecipes = this.isStageWon && result.mapType !== MAP_TYPE.GUILD_BOSS && hasDrops(result);
    this.battleDescLabel.text = bringsRecipes ? '配方材料可在合成屋合成相应卡牌' : summary.guildStockText(result);
    setShown(this.battleDescLabel.text !== '', this.battleDescLabel);
    if (result.battleType === BATTLE_TYPE.MATCH) this.showMatch(result);
    this.showExits();
    if (this.isPresented) this.showLevelUp();
  }

  private showWonStage({ passTime, coin, distDropPropCount }: BattleGameResultData): void {
    const drops = summary.sortedDrops(distDropPropCount);
    show(this.passWinNode);
    this.passTimeLabel.text = minutesAndSeconds(passTime);
    this.coinLabel.text = coin;
    this.propList.updateListData(drops);
    setShown(drops.length === 0, this.noPropsNode);
    this.updatePrivilegeBonus();
  }

  updatePrivilegeBonus(): void {
    const { exp, mapType } = this.battleGameResultData;
    const holds = (type: ROLE_PRIVILEGE_TYPE) => roleServerData.getRolePrivilegeDataByType(type) !== undefined;
    const isDoubled = holds(ROLE_PRIVILEGE_TYPE.DOUBLE_EXP);
    setShown(holds(ROLE_PRIVILEGE_TYPE.DOUBLE_DROP) && mapType !== MAP_TYPE.FUSION, this.doubleDropNode);
    this.expLabel.text = isDoubled ? exp / 2 : exp;
    this.doubleExpLabel.text = isDoubled ? 'x2' : '';
    setShown(isDoubled, this.doubleExpLabel.node.parent);
  }

  private showMatch({ honor, deltaPoint }: BattleGameResultData): void {
    const { PVP_POINT, PVP_WIN_COUNT, PVP_LOSE_COUNT, PVP_KEEP_WIN_COUNT } = ROLE_BASE_ID;
    const rank = analysesMatchConfig.getRolePvpLevelInfoByPoint(roleValue(PVP_POINT));
    show(this.singleMatchNode);
    this.pvpLevelLabel.text = rank?.name ?? '';
    if (rank) this.updatePvpLevelIcon(rank.level);
    this.winRateLabel.text = winRateText(roleValue(PVP_WIN_COUNT), roleValue(PVP_LOSE_COUNT));
    this.keepWinLabel.text = roleValue(PVP_KEEP_WIN_COUNT);
    this.deltaPointLabel.text = deltaPoint;
    this.honorCountLabel.text = honor;
  }

  updatePvpLevelIcon(level: number): void {
    void setPicture(this.pvpLevelNode, `image/form/match/icon${level}`);
  }

  private showExits(): void {
    const isOwnStage = this.isStage && !this.isOfTeam;
    const { again, next } =
      isOwnStage && this.isStageWon ? exits.exitsAfterWin(this.mapInfo) : { again: isOwnStage, next: false };
    setShown(again, this.againBattleBtn);
    setShown(next, this.nextBattleBtn);
    setShown(this.staysInTeam, this.leaveTeamBtn);
    // Until the third stage of the first chapter is won, the guide decides where the player goes.
    const { chapterId, chapterIndex } = roleServerData.getChapterProgress();
    setShown(chapterId > 1 || chapterIndex >= FIRST_FREE_STAGE, this.composeBtn.node.parent);
    // The training opens at the same stage as the cook book.
    setShown(guideData.isFormOpen(FormPath.COOKERY_FROM), this.trainBtn);
    // Only one button is bright: "next" if it is shown, otherwise "again", otherwise "end".
    setButtonKind(this.againBattleBtn, next ? 'secondary' : 'primary');
    setButtonKind(this.endBattleBtn, next || again ? 'secondary' : 'primary');
  }

  /** Announces a new level, but only on the first result after it was reached. */
  private showLevelUp(): void {
    if (roleServerData.checkRoleUpLevel()) {
      this.newLevel = roleServerData.getCurrentRoleLevel();
      roleServerData.setCurrentRoleLevel(this.newLevel);
    }
    const hasRisen = this.newLevel > 0;
    const hasTeam = this.staysInTeam || (this.isStage && this.isOfTeam);
    const teamNote = hasTeam ? '挂机无法获得碎金奖励' : '';
    this.upRoleLabel.text = hasRisen ? summary.levelUpText(this.newLevel) : teamNote;
    setShown(hasRisen || hasTeam, this.upRoleLabel.node.parent);
    setShown(hasRisen, this.succViewNode);
  }

  // ---------------------------------------------------------------- the ways on

  async onClickAgainBattle(): Promise<void> {
    const { mapType, mapId } = this.battleGameResultData;
    if (NOT_RESTARTED.includes(mapType)) return endBattle(mapId);
    const verdict =
      mapType === MAP_TYPE.GUILD_BOSS
        ? await exits.checkBattleBossInfo()
        : mapType === MAP_TYPE.GUILD_EXPEDITION && exits.checkGuildExpeditionInfo(this.mapInfo);
    if (!this.isValid) return;
    if (verdict && verdict.code !== GAME_CODE.SUCCESS) return void slideTips.addTips(verdict.desc);
    const golem = mapType === MAP_TYPE.DEMONIC && analysesChapterConfig.getDemonicPassByMapId(mapId);
    if (golem && ownedCount(golem.propID) <= 0) return void slideTips.addTips('道具不足');
    EventListener.emit(FORM_EVENT.RESTART_BATTLE);
    this.close();
  }

  onClickNextBattle(): unknown {
    const { mapType, mapId } = this.battleGameResultData;
    const map = this.mapInfo;
    if (!map) return this.goOn();
    if (!exits.isOnChapterMap(map)) return;
    if (map.mapType === MAP_TYPE.FUSION) {
      if (!exits.hasTicket(map.mapType)) return baseTips.openView('今日次数已用完,可查看背包或每日礼包中获取');
      if (exits.hasFusionUpgrade())
        return baseTips.openView(
          '有卡牌可以升级，确定是否继续下一关?',
          () => this.goOn(),
          () => this.goBack(),
        );
    }
    if (mapType === MAP_TYPE.GUILD_EXPEDITION) {
      const { code, desc } = exits.checkGuildExpeditionInfo(exits.nextMapOf(mapId));
      if (code !== GAME_CODE.SUCCESS) return slideTips.addTips(desc);
    }
    return checkVitality(map) && this.goOn();
  }

  private goBack(): void {
    this.close();
    endBattle(this.battleGameResultData.mapId);
  }

  private goOn(): void {
    this.isRunWaiting = false;
    this.close();
    EventListener.emit(FORM_EVENT.NEXT_BATTLE, this.battleGameResultData.mapId);
  }

  onClickEndBattle(): void {
    releaseBattle();
    endBattle(this.battleGameResultData.mapId);
  }

  async onClickLeaveTeam(): Promise<void> {
    const team = battleServerData.getTeamData();
    if (team) await leaveTeam(team);
    if (!this.isValid) return;
    endBattle(team?.mapId ?? this.battleGameResultData.mapId);
    this.close();
  }

  onClickBackTown(formPath: PathFor<[]>): void {
    releaseBattle();
    endBattleFor(formPath);
  }

  onClickStarPassTip(): void {
    if (this.mapInfo) void baseTips.openView(summary.starConditionsText(this.mapInfo.arrStarList));
  }

  onClickPropGridEvent(item: ItemRecord): void {
    playTap();
    void openItemTips(item);
  }
}
register('BattleGameOverForm', BattleGameOverForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_GAME_OVER_FORM]: BattleGameOverForm;
  }
}

const hasDrops = ({ distDropPropCount }: BattleGameResultData) => Object.keys(distDropPropCount).length > 0;
