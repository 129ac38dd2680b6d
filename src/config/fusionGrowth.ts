/** How a fusion card grows. The stand-in goes by the same rules. */
import { MathUtil } from '../core/mathUtil';
import type { CardData } from '../protocols/records';
import { analysesCardConfig } from './analysesCardConfig';

export const LOCKED = 1;

export interface Step {
  kind: 'unlock' | 'transfer' | 'level';
  propID: string;
  propCount: number;
  /** The form that the card has afterwards. */
  modelID: string;
}

/** All that is open to the card. Only the first is offered. */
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
    ...(setTradeFlag === LOCKED ? [into('unlock', form)] : []),
    ...(next?.level === level ? [into('transfer', next)] : []),
    ...(rise ? [{ ...rise, kind: 'level' as const, modelID: form.modelID }] : []),
  ];
}
