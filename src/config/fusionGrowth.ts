/** The steps by which a fusion card grows. The client and the stand-in servers share these rules. */
import { MathUtil } from '../core/mathUtil';
import type { CardData } from '../protocols/records';
import { analysesCardConfig } from './analysesCardConfig';

/** The `setTradeFlag` of a fusion card that has to be unlocked before it can fight and grow. */
export const TO_UNLOCK = 1;

export interface Step {
  kind: 'unlock' | 'transfer' | 'level';
  propID: string;
  propCount: number;
  /** The card's model after the step. */
  modelID: string;
}

/** The card's next steps, whether or not the player can pay for them. Only the first one is offered. */
export function stepsOf({ cardId, level, setTradeFlag }: CardData): Step[] {
  const form = analysesCardConfig.getFusionModelInfoByID(MathUtil.dec2hex(cardId));
  if (!form) return [];
  const next = analysesCardConfig.getFusionModelInfoByID(form.nextModelID);
  const rise = form.arrLevelUpInfoList.find((step) => step.level === level + 1);
  const into = (kind: Step['kind'], { modelID, unlockID, unlockPropCount }: typeof form): Step => ({
    kind,
    modelID,
    propID: unlockID,
    propCount: unlockPropCount,
  });
  return [
    ...(setTradeFlag === TO_UNLOCK ? [into('unlock', form)] : []),
    ...(next?.level === level ? [into('transfer', next)] : []),
    ...(rise ? [{ ...rise, kind: 'level' as const, modelID: form.modelID }] : []),
  ];
}
