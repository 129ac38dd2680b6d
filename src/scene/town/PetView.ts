import { SkeletonView } from '../../components/base';
import { MODEL_TYPE, PLAYER_ANI_TYPE } from '../../define';
import { Component, register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { lerp, type Road, roadRows } from './movement';
import type { PlayerView } from './PlayerView';
import { ANIMATIONS, type TownAssets } from './parts';

/** All pets look alike in the town. */
const PET = '0x20000005';
/**
 * A pet covers `share` of its way per frame, and the last `arrived` pixels at once. It rests within `near` pixels of
 * its place, and jumps to an owner who is more than `tooFar` pixels away.
 */
const FOLLOW = { share: 0.08, near: 5, tooFar: 400, arrived: 0.5 };

/** A pet that trots behind its owner. */
export class PetView extends Component {
  roomRoleData: RoomRoleData | null = null;
  /** Depth: a pet with a higher value stands further back. */
  order = 0;
  distance = 120;

  private followTarget!: PlayerView;
  private road!: Road;
  private skeleton!: SkeletonView;
  private art!: TownAssets;

  initPetData(record: RoomRoleData, owner: PlayerView, road: Road, art: TownAssets): void {
    this.roomRoleData = record;
    this.followTarget = owner;
    this.art = art;
    this.setTownRoadData(road);
    this.skeleton = this.node.addComponent(SkeletonView);
    void art.showFigure(this.skeleton, MODEL_TYPE.PET, PET);
    this.node.setPosition(record.positionX + (record.direction < 0 ? this.distance : -this.distance), record.positionY);
  }

  setTownRoadData(road: Road): void {
    this.road = road;
  }

  updatePetViewData({ petId }: RoomRoleData): void {
    if (petId !== this.roomRoleData?.petId) void this.art.showFigure(this.skeleton, MODEL_TYPE.PET, PET);
  }

  setAnimation(type: PLAYER_ANI_TYPE): void {
    const name = ANIMATIONS[type];
    if (name) this.skeleton.loop(name);
  }

  override lateUpdate(): void {
    const { node, followTarget } = this;
    const { x: ownerX, y: ownerY } = followTarget.node;
    if (Math.abs(node.x - ownerX) > FOLLOW.tooFar) {
      node.setPosition(ownerX, ownerY);
      return;
    }
    const ownerFacing = Math.sign(followTarget.getPlayerViewDirection());
    const x = ownerX + ownerFacing * this.distance;
    const y = Math.max(ownerY, roadRows(this.road, node.x)?.lowest ?? ownerY);
    const isNear = Math.abs(node.x - x) <= FOLLOW.near;
    const rests = isNear && node.y === y;
    this.setAnimation(rests ? PLAYER_ANI_TYPE.IDLE : PLAYER_ANI_TYPE.RUN);
    this.order = Math.abs(y);
    if (rests) node.scaleX = ownerFacing;
    else if (isNear) node.y = approach(node.y, y);
    else {
      node.scaleX = node.x < x ? -1 : 1;
      node.setPosition(approach(node.x, x), approach(node.y, y));
    }
  }
}
register('PetView', PetView);

function approach(from: number, to: number): number {
  const next = lerp(from, to, FOLLOW.share);
  return Math.abs(to - next) <= FOLLOW.arrived ? to : next;
}
