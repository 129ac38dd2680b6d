import type { SkeletonView } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { EQUIP_POS_TYPE, MODEL_TYPE, PLAYER_ANI_TYPE, PLAYER_BASE_EQUIP_ID, ROLE_GANDER_TYPE } from '../../define';
import { Component, type Point } from '../../engine';
import { figurePath } from './figurePaths';

export const ANIMATION_NAMES: Partial<Record<PLAYER_ANI_TYPE, string>> = {
  [PLAYER_ANI_TYPE.IDLE]: 'IDLE1',
  [PLAYER_ANI_TYPE.RUN]: 'RUN1',
};

export const positionOf = (equipId: number): EQUIP_POS_TYPE =>
  analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equipId))?.pos ?? EQUIP_POS_TYPE.NONE;

export const isCostume = (equipId: number): boolean => positionOf(equipId) === EQUIP_POS_TYPE.COSTUME;

/** Shows a piece of equipment. False if it can't be loaded, or if the layer was given another piece meanwhile. */
export function wear(layer: SkeletonView, equipId: number): Promise<boolean> {
  const name = MathUtil.dec2hex(equipId);
  return layer.load(figurePath(MODEL_TYPE.EQUIP, name), name);
}

/** The base of a player's whole figure (`RoleView`) and of his head (`RoleHeadView`). */
export abstract class RoleFigure extends Component {
  /** The player's sex, a `ROLE_GANDER_TYPE`. */
  sirdarId: number = ROLE_GANDER_TYPE.BOY;

  abstract setAnimation(animation: PLAYER_ANI_TYPE): void;

  /** A negative direction mirrors the figure. */
  updateRoleDirection(direction: number, scale: number): void {
    this.node.setScale(direction < 0 ? -Math.abs(scale) : Math.abs(scale), scale);
  }

  updateRoleState({ x = 0, y = 0 }: Partial<Point> = {}, animation = PLAYER_ANI_TYPE.IDLE): void {
    this.node.setPosition(x, y);
    this.setAnimation(animation);
  }

  protected get baseCostume(): number {
    return MathUtil.hex2int(PLAYER_BASE_EQUIP_ID[this.sirdarId === ROLE_GANDER_TYPE.BOY ? 'BOY' : 'GIRL']);
  }
}
