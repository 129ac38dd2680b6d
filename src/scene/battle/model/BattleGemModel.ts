import { MODEL_ACTION_FRAME } from '../../../define';
import type { BattleGemData } from '../../../protocols/records';

/** A gem in the avatar's equipment, with the cooldowns of its active and its passive skill in logic frames. */
export class BattleGemModel {
  gemID = '';
  /** The gem's kind (GUN_SKILL), which decides its skill. */
  baseGemID = '';
  level = 0;
  value = 0;
  equipID = '';
  totalCDTime = 0;
  surplusCDTime = 0;
  /** -1 after a skill that acts only once has acted. */
  passiveSkillCDTime = 0;

  constructor(equipID: string, gem: BattleGemData) {
    this.updateBattleGemData(equipID, gem);
  }

  updateBattleGemData(equipID: string, { gemID, baseGemID, level, value, cd }: BattleGemData): void {
    Object.assign(this, { gemID, baseGemID, level, value, equipID });
    this.totalCDTime = cd * MODEL_ACTION_FRAME;
    this.passiveSkillCDTime = 0;
  }

  updateBattleFrame(): void {
    if (this.surplusCDTime > 0) this.surplusCDTime--;
    if (this.passiveSkillCDTime > 0) this.passiveSkillCDTime--;
  }

  startLoadCDTime(): void {
    this.surplusCDTime = this.totalCDTime;
  }

  /** Whether the player can use the gem. A gem without a cooldown only works by itself. */
  get hasActiveSkill(): boolean {
    return this.totalCDTime > 0;
  }

  isNotCDTime(): boolean {
    return this.surplusCDTime === 0 && this.hasActiveSkill;
  }

  isNotPassiveCDTime(): boolean {
    return this.passiveSkillCDTime === 0;
  }

  setPassiveCDTime(frames: number): void {
    this.passiveSkillCDTime = frames;
  }
}
