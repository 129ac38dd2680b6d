/*
 * Keeps the tables of models and cards in memory and answers lookups on them for the rest of the
 * program. `initCardConfig` fills them table by table, while battle data arrives separately
 * through `setModelData`. Getters hand out the stored records and tables themselves, not copies,
 * so a change made by a caller shows up in later lookups. Some tables have one entry for a whole
 * transfer line; lookups by a card's own id first go through `baseCardID`, whereas methods with a
 * `baseCardID` parameter expect that step to be done already.
 */
import { MathUtil } from '../core/mathUtil';
import { CARD_SKILL_MAX_LEVEL } from '../define';
import type { CardRandAttr, ModelData } from '../protocols/records';
import { completed } from './columns';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  CardComposeRule,
  CardInfo,
  CardInheritAttrRule,
  CardLevelUpCostInfo,
  CardLevelUpInfo,
  CardSkillAttr,
  CardStar,
  CardTransferRule,
  CardUpgradeInsurance,
  CardUpgradeRule,
  FusionModelInfo,
  ModelInfo,
  MouseUpgradeRule,
  PropsInheritAttrRule,
  RandAttr,
  RandAttrRule,
  TrainInfo,
  TrainSkillLevel,
} from './records/card';
import { ModelShape } from './records/model';

/** The tables of models and cards. Keys that are ids of models, cards or props are hexadecimal text. */
export class CardTables {
  distModelInfos: Record<string, ModelInfo> = {};
  distCardInfos: Record<string, CardInfo> = {};
  /** The keys are ids of base cards, as in `distCardSkillAttrs`, `distTrainSkillLevels` and `distCardUpgradeWeight`. */
  distCardStars: Record<string, CardStar> = {};
  distRandAttrs: Record<number, RandAttr> = {};
  distRandAttrRules: Record<number, RandAttrRule[]> = {};
  distCardSkillAttrs: Record<string, CardSkillAttr> = {};
  distTrainSkillLevels: Record<string, TrainSkillLevel[]> = {};
  distTrainInfos: Record<number, TrainInfo[]> = {};
  distCardUpgradeRule: Record<number, CardUpgradeRule> = {};
  distCardUpgradeWeight: Record<string, { weightId: number }> = {};
  distCardUpgradeInsurance: Record<number, CardUpgradeInsurance> = {};
  distCardTransferRule: Record<string, CardTransferRule> = {};
  distCardComposeRule: Record<string, CardComposeRule> = {};
  distCardInheritAttrRule: Record<number, CardInheritAttrRule> = {};
  distPropsInheritAttrRule: Record<string, PropsInheritAttrRule> = {};
  distMouseUpgradeRule: Record<string, MouseUpgradeRule[]> = {};
  arrFusionModelInfoList: FusionModelInfo[] = [];
  distCardLevelUpInfos: Record<string, CardLevelUpInfo> = {};
  /** Battle data by model id. They are loaded when a battle needs them. */
  distModelDatas: Record<string, ModelData> = {};

  initCardConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.card, fileName, table);
  }

  // The editor replaces single records with the `update…` methods.
  updateModelInfo(info: ModelInfo): void {
    // The key comes from the record itself, so a record whose id was changed is added under the
    // new id and the old entry stays.
    this.distModelInfos[info.modelID] = info;
  }

  updateCardInfo(info: CardInfo): void {
    this.distCardInfos[info.modelID] = info;
  }

  updateCardStar(star: CardStar): void {
    // `getCardStarByID` searches by base card id, so a record is found again only if its `modelID`
    // is that of a base card.
    this.distCardStars[star.modelID] = star;
  }

  updateCardSkillAttr(attr: CardSkillAttr): void {
    this.distCardSkillAttrs[attr.modelID] = attr;
  }

  setCardSkillAttrs(attrs: Record<string, CardSkillAttr>): void {
    // Replaces the whole table and keeps the caller's object, so later calls of
    // `updateCardSkillAttr` write into that object.
    this.distCardSkillAttrs = attrs;
  }

  setModelData(data: ModelData): void {
    const whole = completed(ModelShape, data, `the battle data of ${data.modelID}`);
    // If `completed` gives nothing back, data stored earlier for this model stays in place.
    if (whole) this.distModelDatas[whole.modelID] = whole;
  }

  getModelData(modelID: string): ModelData | undefined {
    return this.distModelDatas[modelID];
  }

  getModelInfoByID(modelID: string): ModelInfo | undefined {
    return this.distModelInfos[modelID];
  }

  getModelInfos(): Record<string, ModelInfo> {
    return this.distModelInfos;
  }

  getModelInfoByType(modelType: number): ModelInfo[] {
    return Object.values(this.distModelInfos).filter((info) => info.modelType === modelType);
  }

  getCardInfoByID(modelID: string): CardInfo | undefined {
    return this.distCardInfos[modelID];
  }

  getCardInfos(): Record<string, CardInfo> {
    return this.distCardInfos;
  }

  getCardInfoListByRandType(randAttrType: number): CardInfo[] {
    return Object.values(this.distCardInfos).filter((info) => info.randAttrType === randAttrType);
  }

  getCardStarByID(modelID: string): CardStar | undefined {
    // All cards of a transfer line share one star record. An unknown card is looked up under the
    // id 0.
    return this.distCardStars[this.baseCardID(modelID)];
  }

  getCardSkillAttrs(): Record<string, CardSkillAttr> {
    return this.distCardSkillAttrs;
  }

  getCardSkillAttrsByID(baseCardID: string): CardSkillAttr | undefined {
    // The id is used as it is: a later card of a transfer line has to be converted to its base
    // card first.
    return this.distCardSkillAttrs[baseCardID];
  }

  /** Spare. */
  getCardRandAttr(): Record<number, RandAttr> {
    return this.distRandAttrs;
  }

  getCardRandAttrByID(attrId: number): RandAttr | undefined {
    return this.distRandAttrs[attrId];
  }

  getCardRandAttrByLevel(attrId: number, level: number): CardRandAttr | null {
    // Null stands both for an unknown attribute and for a level that the attribute does not have.
    return this.distRandAttrs[attrId]?.arrAttrLevelList.find((entry) => entry.attrLevel === level) ?? null;
  }

  getCardAttrRandRuleList(randAttrType: number): RandAttrRule[] | undefined {
    return this.distRandAttrRules[randAttrType];
  }

  getTrainInfos(): Record<number, TrainInfo[]> {
    return this.distTrainInfos;
  }

  /** Spare: sorts the stored list in place. */
  getTrainInfosByType(trainType: number): TrainInfo[] {
    return this.distTrainInfos[trainType]?.sort((a, b) => a.order - b.order) ?? [];
  }

  getTrainInfoByID(modelID: string): TrainInfo | null {
    // The check comes first because `baseCardID` turns an unknown card into the id 0, which would
    // then be searched for like a real one.
    return this.getCardInfoByID(modelID) ? this.getTrainInfoByModelID(this.baseCardID(modelID)) : null;
  }

  getTrainInfoByModelID(baseCardID: string): TrainInfo | null {
    return this.findTrainInfo((info) => info.modelID === baseCardID);
  }

  /** Spare. */
  getCardTrainInfoByPropID(propID: string): TrainInfo | null {
    return this.findTrainInfo((info) => info.arrSkillBookList.some((book) => book.propID === propID));
  }

  getTrainSkillLevelByID(baseCardID: string, level: number): TrainSkillLevel | undefined {
    return this.distTrainSkillLevels[baseCardID]?.find((entry) => entry.level === level);
  }

  /** The highest level of the card's skill: an operator's skills may have fewer levels than usual, or more. */
  getTopSkillLevel(baseCardID: string): number {
    // Reads the last entry rather than searching for the maximum, so the list has to be in
    // ascending order of level. A missing or empty list gives CARD_SKILL_MAX_LEVEL.
    return this.distTrainSkillLevels[baseCardID]?.at(-1)?.level ?? CARD_SKILL_MAX_LEVEL;
  }

  getCardUpgradeRuleByLevel(star: number): CardUpgradeRule | undefined {
    return this.distCardUpgradeRule[star];
  }

  getCardUpgradeWeightByID(modelID: string): { weightId: number } | null | undefined {
    // Null means that the card is unknown, undefined that the card exists but its line has no
    // weight.
    return this.getCardInfoByID(modelID) ? this.distCardUpgradeWeight[this.baseCardID(modelID)] : null;
  }

  getCardTransferByID(modelID: string): CardTransferRule | undefined {
    return this.distCardTransferRule[modelID];
  }

  /** The card's position in its transfer line; 0 if it is in none. */
  getCardTransferGradeByID(ruleID: string, modelID: string): number {
    // Turns the -1 for a missing line into 0, so the result can't tell a missing line from the
    // first position.
    return Math.max(0, this.getBattleTransferGradeByID(ruleID, modelID));
  }

  /** The card's position in its transfer line; -1 if there is no such line. */
  getBattleTransferGradeByID(ruleID: string, modelID: string): number {
    const rule = this.distCardTransferRule[ruleID];
    // A card that is not in an existing line gives 0, the same as the first card. With the line A,
    // B, C, card C gives 2 and card X gives 0; only an unknown `ruleID` gives -1.
    return rule ? Math.max(0, rule.arrTransCardIDList.indexOf(modelID)) : -1;
  }

  getCardTransferIDByGrade(ruleID: string, grade: number): string | null | undefined {
    const rule = this.distCardTransferRule[ruleID];
    // Null means that there is no such line, undefined that the grade lies outside the line.
    return rule ? rule.arrTransCardIDList[grade] : null;
  }

  getCardComposeRule(): Record<string, CardComposeRule> {
    return this.distCardComposeRule;
  }

  getCardComposeRuleByID(cardID: string): CardComposeRule | undefined {
    return this.distCardComposeRule[cardID];
  }

  /**
   * The rules that need the prop as a material. If the prop is a recipe, the list ends with the rule that it belongs
   * to.
   */
  getComposeRuleByFormula(propID: string): CardComposeRule[] {
    const rules: CardComposeRule[] = [];
    for (const rule of Object.values(this.distCardComposeRule)) {
      const isRecipe = rule.formulaID === propID;
      // One test for both cases, so a rule that has the prop as recipe and as material is added
      // just once.
      if (isRecipe || rule.arrMaterialInfoList.some((material) => material.propID === propID)) rules.push(rule);
      // Rules after this one are not examined, so the result depends on the table's key order:
      // keys that are plain decimal integers come first, ascending, then the others as they were
      // inserted.
      if (isRecipe) break;
    }
    return rules;
  }

  getCardInheritAttrRuleByLevel(star: number): CardInheritAttrRule | undefined {
    return this.distCardInheritAttrRule[star];
  }

  getPropsInheritAttrRule(): Record<string, PropsInheritAttrRule> {
    return this.distPropsInheritAttrRule;
  }

  /** The random attribute that a prop grants. */
  getRandAttrByID(propID: string): PropsInheritAttrRule | undefined {
    return this.distPropsInheritAttrRule[propID];
  }

  getPropsInheritAttr(attrId: number, attrLevel: number): PropsInheritAttrRule | null {
    const rules = Object.values(this.distPropsInheritAttrRule);
    // The reverse of `getRandAttrByID`. If several props grant the same attribute at the same
    // level, the first one in the table is returned.
    return rules.find((rule) => rule.attrId === attrId && rule.attrLevel === attrLevel) ?? null;
  }

  getMouseUpgradeRuleByIDLevel(modelID: string, level: number): MouseUpgradeRule | null {
    return this.distMouseUpgradeRule[modelID]?.find((rule) => rule.level === level) ?? null;
  }

  getFusionModelInfoList(): FusionModelInfo[] {
    return this.arrFusionModelInfoList;
  }

  getFusionModelInfoByID(modelID: string): FusionModelInfo | undefined {
    return this.arrFusionModelInfoList.find((info) => info.modelID === modelID);
  }

  getCardLevelUpInfos(): Record<string, CardLevelUpInfo> {
    return this.distCardLevelUpInfos;
  }

  getCardLevelUpInfoByID(modelID: string): CardLevelUpInfo | undefined {
    return this.distCardLevelUpInfos[modelID];
  }

  /**
   * The price of the next level. The highest level returns its own price again. Some operators' prices begin with level 1,
   * the first that is bought.
   */
  getNextCardLevelCost(modelID: string, level: number): CardLevelUpCostInfo | null {
    // With price ranges 1 to 5 and 6 to 10, level 5 asks for 6 and gets the second range. Level 10
    // finds nothing for 11 and falls back to its own range. Level 0 gets the first range, although
    // no range contains 0. The result is null if neither level has a price.
    return this.getCardLevelUpCostInfoByLevel(modelID, level + 1) ?? this.getCardLevelUpCostInfoByLevel(modelID, level);
  }

  getCardLevelUpCostInfoByLevel(modelID: string, level: number): CardLevelUpCostInfo | null {
    const costs = this.distCardLevelUpInfos[modelID]?.arrCardLevelUpCostInfoList;
    // Both ends of a range belong to it. Where ranges overlap, the earlier entry wins.
    return costs?.find((cost) => cost.minLevel <= level && level <= cost.maxLevel) ?? null;
  }

  /** The id of the first card of a transfer line, which stands for the whole line in some tables. */
  protected baseCardID(modelID: string): string {
    // `baseCardId` is a number, while the tables are keyed by hexadecimal text, hence the
    // conversion. An unknown card gives the text for 0 instead of failing, so callers that must
    // tell the difference check `getCardInfoByID` themselves.
    return MathUtil.dec2hex(this.getCardInfoByID(modelID)?.baseCardId ?? 0);
  }

  private findTrainInfo(fits: (info: TrainInfo) => boolean): TrainInfo | null {
    // Searches the lists of all train types together, in ascending order of type, and stops at the
    // first match.
    return Object.values(this.distTrainInfos).flat().find(fits) ?? null;
  }
}
