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

/** Shows a piece of equipment in a layer; false when it is not to be had, or the layer has been given another. */
export function wear(layer: SkeletonView, equipId: number): Promise<boolean> {
  const name = MathUtil.dec2hex(equipId);
  return layer.load(figurePath(MODEL_TYPE.EQUIP, name), name);
}

/** What the whole figure of a player and his head have in common. */
export abstract class RoleFigure extends Component {
  /** The player's sex. */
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
