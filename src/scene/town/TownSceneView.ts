import { listen, setShown } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import type { TownSceneAsset } from '../../config/records/scene';
import { accountServerData, SETUP_SWITCH } from '../../data/accountServerData';
import { CANVAS_NODE, MAP_PLAYER_LAYER, TOWN_SCENE_TYPE } from '../../define/client';
import { Component, find, Node, register, Sprite, view } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { clamp, lerp } from './movement';
import { placeNames } from './namePlaces';
import { PetView } from './PetView';
import { PlayerView } from './PlayerView';
import { addNode, TownAssets } from './parts';
import { Scenery } from './Scenery';
import type { EntityStates } from './StateSystem';

const { MAP_IMAGE, GROUND, OBSTACLE, ENTITY, PLAYER } = TOWN_SCENE_TYPE;

/** The camera covers the share `step` of its way per frame, and rests when the way's square is at most `rest`. */
const CAMERA = { step: 0.1, rest: 3 };

interface Avatar {
  player: PlayerView;
  pet: PetView | null;
}

/** Draws the town, in coordinates from its lower left corner, and keeps the camera on the player. */
export class TownSceneView extends Component {
  sceneMapAsset: TownSceneAsset | null = null;
  scenery: Scenery | null = null;
  /** The town's x in the middle of the screen. */
  cameraX = 0;

  /** A blurred picture of the whole town, seen where the sharp slice has not loaded yet. */
  private readonly mapImageBgNode = new Node('MAP_IMAGE_BG_NODE');
  /** The town's layers by TOWN_SCENE_TYPE, from back to front. */
  readonly distSceneTypeNodes = {
    [MAP_IMAGE]: new Node('MAP_IMAGE_NODE'),
    [GROUND]: new Node('GROUND_NODE'),
    [OBSTACLE]: new Node('OBSTACLE_NODE'),
    [ENTITY]: new Node('OTHER_PLAYER_NODE'),
    [PLAYER]: new Node('CURRENT_PLAYER_NODE'),
  };

  private readonly art = new TownAssets();
  private readonly others = new Map<number, Avatar>();
  private own: Avatar | null = null;
  private sceneCameraNode: Node | null = null;
  private followTarget: Node | null = null;

  override onEnable(): void {
    listen(this, { resize: this.onResize }, view);
  }

  // ---------------------------------------------------------------- the town

  initSceneView(): void {
    this.mapImageBgNode.addComponent(Sprite).customSize = true;
    this.mapImageBgNode.setAnchor(0, 0);
    for (const layer of [this.mapImageBgNode, ...Object.values(this.distSceneTypeNodes)]) this.node.addChild(layer);
    this.sceneCameraNode = find(CANVAS_NODE.SCENE_CAMERA);
  }

  updateMapChildLayer(layer: MAP_PLAYER_LAYER): void {
    this.node.layer = layer;
    this.distSceneTypeNodes[ENTITY].layer = MAP_PLAYER_LAYER.OTHER_PLAYER;
    this.distSceneTypeNodes[PLAYER].layer = MAP_PLAYER_LAYER.CURRENT_PLAYER;
  }

  /** Shows the town around `x`, where the player is going to appear. */
  async initMapData(sceneId: number, x = 0): Promise<void> {
    await analysesConfig.loadLocalTownSceneAssets(sceneId);
    const town = analysesConfig.getTownSceneAssetById(sceneId);
    if (!town || !this.isValid || this.sceneMapAsset) return;
    this.sceneMapAsset = town;
    this.scenery = new Scenery(town, this.distSceneTypeNodes, this.art);
    for (const node of [this.node, this.mapImageBgNode]) node.setSize(town.width, town.height);
    void this.art.showPicture(this.mapImageBgNode.getComponent(Sprite)!, `town/${sceneId}/miniMap`);
    this.lookAt(x);
  }

  /** Brings in what is near a player at `x`, and turns the townspeople to him. */
  updateNpcDirectionX(x: number): void {
    // The camera lags behind the player, and what it still sees has to stay.
    this.scenery?.loadSliceImage(x, this.cameraX);
    this.scenery?.updateSceneAssets(x);
  }

  getBuildPositionX(assetName: string): number {
    return this.sceneMapAsset?.assets[OBSTACLE]?.find((item) => item.assetName === assetName)?.x ?? 0;
  }

  destroyLoadAssets(): void {
    this.art.release();
  }

  // ---------------------------------------------------------------- the camera

  setFocusTarget(target: Node): void {
    this.followTarget = target;
    this.lookAt(target.x);
  }

  override lateUpdate(): void {
    const x = this.followTarget?.x ?? this.cameraX;
    if ((x - this.cameraX) ** 2 > CAMERA.rest) this.moveCamera(lerp(this.cameraX, this.withinTown(x), CAMERA.step));
    // Under the slices it would only fill the screen once more, and a phone's graphics card is slow at that.
    this.mapImageBgNode.active = !this.scenery?.hasAllSlices(this.cameraX);
  }

  private onResize(): void {
    this.lookAt(this.followTarget?.x ?? this.cameraX);
  }

  /** Puts the camera at `x` at once. */
  lookAt(x: number): void {
    const town = this.sceneMapAsset;
    if (!town) return;
    town.viewWidth = Math.min(view.width, town.width);
    town.viewHeight = Math.min(view.height, town.height);
    this.node.setPosition(-town.viewWidth / 2, -town.viewHeight / 2);
    this.moveCamera(this.withinTown(x));
    this.updateNpcDirectionX(x);
  }

  private withinTown(x: number): number {
    const { width, viewWidth = 0 } = this.sceneMapAsset!;
    return clamp(x, viewWidth / 2, width - viewWidth / 2);
  }

  private moveCamera(x: number): void {
    this.cameraX = x;
    // The positions of the camera and of the town both count from the middle of the canvas.
    if (this.sceneCameraNode) this.sceneCameraNode.x = this.node.x + x;
  }

  // ---------------------------------------------------------------- the players

  /** Adds the player's own figure. Null while the town's layout is not loaded. */
  addCurrentPlayerView(record: RoomRoleData): PlayerView | null {
    if (!this.own && this.sceneMapAsset) {
      this.own = this.addAvatar(record, PLAYER, 'CURRENT_PLAYER_NODE', 'CurrentPetView');
      this.setFocusTarget(this.own.player.node);
    }
    return this.own?.player ?? null;
  }

  addPlayerView(record: RoomRoleData): PlayerView {
    const { uin } = record;
    const avatar = this.others.get(uin) ?? this.addAvatar(record, ENTITY, `PlayerView_${uin}`, `PetView_${uin}`);
    this.others.set(uin, avatar);
    return avatar.player;
  }

  getPlayerView(uin: number): PlayerView | null {
    return this.avatarOf(uin)?.player ?? null;
  }

  getPlayerPetView(uin: number): PetView | null {
    return this.avatarOf(uin)?.pet ?? null;
  }

  updatePlayerView(record: RoomRoleData): void {
    const avatar = this.avatarOf(record.uin);
    avatar?.player.initPlayerData(record);
    if (avatar === this.own) avatar?.pet?.updatePetViewData(record);
  }

  updatePlayerEntityState(states: EntityStates): void {
    const own = this.own?.player;
    const ownState = own && states[own.roomRoleData!.uin];
    if (ownState) own.updatePlayState(ownState.positionX, ownState.positionY, ownState.direction);
    const areOthersShown = accountServerData.getSetupData()[SETUP_SWITCH.HIDE_OTHER_PLAYERS] !== 1;
    for (const [uin, { player, pet }] of this.others) {
      setShown(areOthersShown, player, pet);
      const state = states[uin];
      if (state) player.updateOtherPlayState(state.positionX, state.positionY, state.direction);
    }
    this.partNames();
  }

  /** Places all names so that none covers another. Names that are visible already come first, then those in front. */
  private partNames(): void {
    if (!this.own) return;
    const isHidden = ({ plate }: PlayerView) => Number(plate.aside === null);
    const others = [...this.others.values()]
      .map(({ player }) => player)
      .sort((one, other) => isHidden(one) - isHidden(other) || one.order - other.order);
    const named = ({ node: { x, y }, plate: { width, aside } }: PlayerView) => ({ x, y, width, aside });
    const places = placeNames(named(this.own.player), others.map(named));
    this.own.player.plate.moveAside(0);
    for (const [i, { plate }] of others.entries()) plate.moveAside(places[i]!);
  }

  /** Sorts the figures by depth: who stands further up the road is drawn first, and all pets before all players. */
  updateOtherPayerOther(): void {
    const avatars = [...this.others.values()];
    for (const views of [avatars.map(({ player }) => player), avatars.flatMap(({ pet }) => pet ?? [])]) {
      views.sort((one, other) => other.order - one.order);
      for (const [index, { node }] of views.entries()) node.setIndex(index);
    }
  }

  removePlayerView(uin: number): void {
    const avatar = this.others.get(uin);
    avatar?.player.removeAll();
    avatar?.pet?.node.destroy();
    this.others.delete(uin);
  }

  /** Removes the other players. Scenery in the same layer goes too, until the player comes near it again. */
  removeAllPlayerView(): void {
    for (const node of [...this.distSceneTypeNodes[ENTITY].children]) node.destroy();
    this.others.clear();
  }

  private avatarOf(uin: number): Avatar | undefined {
    return this.own?.player.roomRoleData?.uin === uin ? this.own : this.others.get(uin);
  }

  private addAvatar(record: RoomRoleData, kind: typeof ENTITY | typeof PLAYER, name: string, petName: string): Avatar {
    const layer = this.distSceneTypeNodes[kind];
    const player = PlayerView.create(layer, name, this.art);
    player.initPlayerData(record);
    if (record.petId <= 0 || !this.sceneMapAsset) return { player, pet: null };
    const pet = addNode(layer, petName).addComponent(PetView);
    pet.node.setIndex(0);
    pet.initPetData(record, player, this.sceneMapAsset, this.art);
    return { player, pet };
  }
}
register('TownSceneView', TownSceneView);
