import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { EventListener } from '../../../core/EventListener';
import { BATTLE_CODE, BATTLE_FIRE_VALUE_STATUS } from '../../../define';
import { BATTLE_EVENT, DIST_BATTLE_PUT_ON_ONE_CARD } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, SELECT_STATUS } from '../../../define/client';
import { slideTips } from '../../../dialog/slideTips';
import type { Point } from '../../../engine';
import type { BattleCardData } from '../../../protocols/records';
import type { CostResult } from '../rules/hand';
import type { GridCell, Ground } from '../world/Ground';

// What a touch on the field means, and what the player is told when it cannot be done.

/** Where a touch acts. */
export interface Target extends Point, GridCell {}

/** Cards can only be placed in the first columns, however wide the map is. */
export const PLAYABLE_COLUMNS = 10;

/** The platform under a point, or the point itself when it lies on a cell. A field that is still loading has none. */
export function targetAt(grid: Ground, point: Point, columns = Infinity): Target | null {
  if (!grid.isLaidOut) return null;
  const platform = grid.getMapMoveGridByPos(point.x, point.y);
  if (platform) return { x: platform.x, y: platform.y, column: platform.column, row: platform.row };
  const { column, row } = grid.getGridByPos(point);
  return column >= 0 && column < columns && row >= 0 ? { x: point.x, y: point.y, column, row } : null;
}

/** Pixels between two points of a sweep: less than the width of a fire or a prize, so that none is missed. */
const SWEEP_STEP = 50;

/** Points along the way that a finger has moved since the last event; the last one is where it is now. */
export function swept(from: Point, to: Point): Point[] {
  const [x, y] = [to.x - from.x, to.y - from.y];
  const steps = Math.max(1, Math.ceil(Math.hypot(x, y) / SWEEP_STEP));
  return Array.from({ length: steps }, (_, i) => {
    const left = 1 - (i + 1) / steps;
    return { x: to.x - x * left, y: to.y - y * left };
  });
}

/** Whether a card may be placed in the column of a point. Column 0 is for the avatars, and for a few cards only. */
export const respectsAvatarColumn = (grid: Ground, point: Point, card: BattleCardData): boolean =>
  grid.columnAt(point.x) > 0 || card.modelID in DIST_BATTLE_PUT_ON_ONE_CARD;

/** The cells that a card would attack from a point; null for one that attacks nobody. */
export function attackAreaOf(
  grid: Ground,
  card: BattleCardData,
  { x, y }: Point,
): [fromRow: number, toRow: number, fromColumn: number, toColumn: number] | null {
  const cube = analysesCardConfig.getModelData(card.modelID)?.arrAttackCollisionCubes?.[0];
  if (!cube) return null;
  const { bottom, top } = cube;
  return [
    grid.getMapRowByY(bottom.y + y),
    grid.getMapRowByY(top.y + y),
    grid.getMapColumnByX(bottom.x + x),
    grid.getMapColumnByX(top.x + x),
  ];
}

export function clearSelection(): void {
  const { NONE } = BATTLE_CLICK_SELECT_TYPE;
  EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, NONE, SELECT_STATUS.UNSELECT, null);
}

/** Whether a code allows the placement. If not, the player is told why. */
export function checkAllowed(code: number): boolean {
  if (code !== BATTLE_CODE.NONE) slideTips.addTips(analysesConfig.getLabelById(`battle_code_${code}`));
  return code === BATTLE_CODE.NONE;
}

/** Whether the player can pay for a card. If not, he is told why. */
export function checkAffordable({ fireValueStatus }: CostResult): boolean {
  const canPay = fireValueStatus === BATTLE_FIRE_VALUE_STATUS.NONE;
  if (!canPay) slideTips.addTips(analysesConfig.getLabelById(`fire_${fireValueStatus}`));
  return canPay;
}
