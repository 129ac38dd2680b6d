import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { BattleAIScript } from '../../../config/records/chapter';
import { MathUtil } from '../../../core/mathUtil';
import { BATTLE_AI_SCRIPT_NAME, BATTLE_AI_SCRIPT_TYPE, BATTLE_CARD_TYPE, BATTLE_CODE } from '../../../define';
import type { BattleCardData } from '../../../protocols/records';
import type { WaveBattle } from '../control/BattleLogicControl';
import type { PlacementResult } from '../rules/cards';
import { CARD_RULES, END_GROUP, ENEMY_RULES, groundMoves, type Move } from './rules';
import { BURROWER_ID, kindOf, Survey } from './Survey';

const Name = BATTLE_AI_SCRIPT_NAME;
const { CARD_AI_TYPE, ENEMY_AI_TYPE, MAP_AI_TYPE } = BATTLE_AI_SCRIPT_TYPE;

/** The result of trying a rule's moves: a card was placed, none was, or the automatic battle must stop trying now. */
type Outcome = 'placed' | 'passed' | 'over';

const scriptsOf = (type: BATTLE_AI_SCRIPT_TYPE) =>
  analysesChapterConfig.getBattleAIScriptList().filter((script) => script.battleAIScriptType === type);

/**
 * Plays the player's hand by the scripts of the tables. From time to time it looks at the mice, the ground and the
 * cards.
 */
export class BattleAIControl {
  /** Calls of `updateBattleAiFrame` since the automatic battle last did anything. */
  considerTime = 0;
  /** How many calls of `updateBattleAiFrame` it takes until the automatic battle does something. */
  considerEndTime = 100;
  battleLogicControl: WaveBattle | null = null;
  /** How many cards of each type were placed automatically in this battle. */
  readonly distAiTypeCountList = new Map<number, number>();
  arrBattleAIEnemyScriptList: BattleAIScript[] = [];
  /** The tables' own records, not copies: a pause that has not ended goes on in the next battle. */
  arrBattleAIMapScriptList: BattleAIScript[] = [];
  /** Cards that come before all others of their family. */
  readonly arrSpecialModelList = [
    '0x11500001',
    '0x11500101',
    '0x11500002',
    '0x11500102',
    '0x11500004',
    '0x11500104',
    '0x11130090',
    '0x1113009e',
    '0x1113009f',
  ];
  private isOn = false;

  /** The map of the automatic battle; 0 while it is switched off. */
  get autoBattleMapId(): number {
    return this.isOn ? this.battle.mapId : 0;
  }

  /** @param mapId 0 switches it off */
  initBattleAIData(mapId: number, battleLogicControl: WaveBattle, considerEndTime = 30): void {
    this.battleLogicControl = battleLogicControl;
    this.isOn = mapId !== 0;
    this.considerEndTime = considerEndTime;
    this.considerTime = 0;
    this.arrBattleAIEnemyScriptList = scriptsOf(ENEMY_AI_TYPE);
    this.arrBattleAIMapScriptList = scriptsOf(MAP_AI_TYPE);
  }

  /**
   * One script for each card of the hand, the most urgent first. Made anew for each use, because the hand is still
   * empty when the automatic battle is switched on before the battle.
   */
  get arrBattleAICardScriptList(): BattleAIScript[] {
    return this.battle.arrBattleCardMenuModelList
      .flatMap((slot) => this.scriptFor(slot.battleCardData) ?? [])
      .sort((a, b) => b.priority - a.priority);
  }

  private scriptFor(card: BattleCardData): (BattleAIScript & { priority: number }) | null {
    const script = scriptsOf(CARD_AI_TYPE).find(({ battleCardType }) => battleCardType === kindOf(card));
    if (!script) return null;
    const modelID = MathUtil.dec2hex(card.cardId);
    const priority = (script.priority ?? 0) + this.getCardPriority(card.battleCardType, modelID, card.star);
    const own = { ...script, modelID, priority };
    if (script.taskScriptName === Name.CheckProtectCardOnMapGrid && this.areFlamesSafe) {
      own.arrBattleCardTypeList = script.arrBattleCardTypeList?.filter(
        (type) => type !== BATTLE_CARD_TYPE.PRODUCTION_FIRE,
      );
    }
    return own;
  }

  private get areFlamesSafe(): boolean {
    return analysesChapterConfig.getMapSingleEnemyById(this.battle.mapId, BURROWER_ID).length === 0;
  }

  getCardPriority(battleCardType: number, modelID: string, star: number): number {
    const grade = analysesCardConfig.getCardInfoByID(modelID)?.cardTransGrade ?? 0;
    const family = 100 * Math.floor(battleCardType / 100);
    const forFire = family === BATTLE_CARD_TYPE.PRODUCTION ? 100 * family : 0;
    const forSpecial = this.arrSpecialModelList.includes(modelID) ? 1000 * family : 0;
    return 1000 * grade + 100 * star + forFire + forSpecial;
  }

  clearAiTypeCountList(): void {
    this.distAiTypeCountList.clear();
  }

  /** Spare. */
  updateNextConsiderTime(): void {
    this.considerTime = 0;
    this.considerEndTime = 45;
  }

  /** The scene calls this regularly, and does not wait for its end. */
  async updateBattleAiFrame(): Promise<void> {
    if (!this.isOn || ++this.considerTime < this.considerEndTime) return;
    this.considerTime = 0;
    if ((await this.checkEnemyScriptList()) !== 'passed') return;
    await this.checkMapScriptList();
    await this.autoUseMenuCard();
  }

  /** Carries out one placement. */
  async autoUseBattleCard(uin: number, card: BattleCardData, x: number, y: number): Promise<PlacementResult> {
    return this.battle.useMenuCard(uin, card, x, y);
  }

  protected get battle(): WaveBattle {
    return this.battleLogicControl!;
  }

  private survey(): Survey {
    return new Survey(this.battle, this.distAiTypeCountList);
  }

  private async checkEnemyScriptList(): Promise<Outcome> {
    const survey = this.survey();
    if (survey.usable.length === 0) return 'passed';
    for (const script of this.arrBattleAIEnemyScriptList) {
      const moves = ENEMY_RULES[script.taskScriptName]?.(survey, script) ?? [];
      if (moves === END_GROUP) break;
      const outcome = await this.tryMoves(moves);
      if (outcome !== 'passed') return outcome;
    }
    return 'passed';
  }

  /** Each script may place one card. The script's own pause replaces the card's cooldown. */
  private async checkMapScriptList(): Promise<void> {
    const survey = this.survey();
    for (const script of this.arrBattleAIMapScriptList) {
      const card = script.taskScriptName === Name.CheckMapGridType && survey.cardOf(script.putBattleCardType);
      if (!card) continue;
      if (script.currentConsider) script.currentConsider--;
      else if ((await this.tryMoves(groundMoves(survey, script, card), false)) === 'placed') {
        script.currentConsider = script.considerCount;
      }
    }
  }

  private async autoUseMenuCard(): Promise<void> {
    const survey = this.survey();
    for (const script of this.arrBattleAICardScriptList) {
      const slot = survey.usable.find(
        ({ battleCardData }) => MathUtil.dec2hex(battleCardData.cardId) === script.modelID,
      );
      const moves = slot && CARD_RULES[script.taskScriptName]?.(survey, script, slot.battleCardData);
      if (!moves) continue;
      const outcome = await this.tryMoves(moves);
      const allowsMore = script.taskScriptName === Name.CheckPutDefAirCardOnMapGrid;
      if (outcome === 'over' || (outcome === 'placed' && !allowsMore)) return;
    }
  }

  /** Tries moves until one is accepted. */
  private async tryMoves(moves: Iterable<Move>, coolsDown = true): Promise<Outcome> {
    const { battle, distAiTypeCountList: counts } = this;
    for (const { card, column, row, counted } of moves) {
      // The automatic battle may have been switched off while a command was on its way.
      if (!this.isOn || !battle.grid.isInside(column, row)) return 'over';
      const { x, y } = battle.grid.getGridPos(column, row);
      const { code } = await this.autoUseBattleCard(battle.currentUin, card, x, y);
      if (code !== BATTLE_CODE.NONE) continue;
      if (counted !== undefined) counts.set(counted, (counts.get(counted) ?? 0) + 1);
      if (coolsDown) battle.updateBattleCardCdTime(card);
      return 'placed';
    }
    return 'passed';
  }
}
