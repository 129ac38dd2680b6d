import { SkeletonView } from '../../components/base';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { EQUIP_POS_TYPE, MODEL_TYPE, PLAYER_ANI_TYPE, PLAYER_BASE_EQUIP_ID, ROLE_GANDER_TYPE } from '../../define';
import { ROLE_EQUIP_POS_LAYER } from '../../define/client';
import { Component, Node, register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { lerp } from './movement';
import { NamePlate } from './NamePlate';
import { ANIMATIONS, addNode, IDLE, type TownAssets } from './parts';

const { COSTUME, SUPER_WEAPON, TITLE } = EQUIP_POS_TYPE;

/** Figures are drawn at the size of the role screens; between the town's houses they are smaller. */
const TOWN_SCALE = 0.72;
const SUPER_WEAPON_AT = { x: 120, y: 120 };
const TITLE_AT = { y: 200, scale: 0.3 };
/**
 * Other players' figures cover `share` of their way per frame. They jump if it is longer than `longest` pixels, and
 * cover the last `shortest` pixels at once.
 */
const GLIDE = { share: 0.15, longest: 200, shortest: 0.8 };
/** A livelier animation for standing, which only some costumes have. */
const OWN_IDLE = 'IDLE2';

/** A player in the town: what he wears, his title above and his name below. */
export class PlayerView extends Component {
  roomRoleData: RoomRoleData | null = null;
  /** Depth: a player with a higher value stands further back. */
  order = 0;
  playerAniType = PLAYER_ANI_TYPE.IDLE;
  readonly distPlayerAnimationName = { ...ANIMATIONS };

  /** The node's x scale tells where the player looks: 1 for left, -1 for right. */
  readonly playerEquipNode = new Node('PlayerEquipNode');
  /** Worn items by EQUIP_POS_TYPE, from back to front. */
  private readonly equips = new Map<number, SkeletonView>();
  private title!: SkeletonView;
  plate!: NamePlate;
  private art!: TownAssets;

  static create(parent: Node, name: string, art: TownAssets): PlayerView {
    const node = addNode(parent, name);
    node.setAnchor(0.5, 0);
    node.setSize(200, 220);
    const view = node.addComponent(PlayerView);
    view.build(art);
    return view;
  }

  private build(art: TownAssets): void {
    this.art = art;
    const figure = addNode(this.node, 'Figure');
    figure.setScale(TOWN_SCALE);
    figure.addChild(this.playerEquipNode);
    for (const { pos, layer } of ROLE_EQUIP_POS_LAYER) {
      this.equips.set(pos, SkeletonView.create(this.playerEquipNode, `EQUIP_NODE${layer}`));
    }
    this.equips.get(SUPER_WEAPON)!.node.position = SUPER_WEAPON_AT;
    this.title = SkeletonView.create(figure, 'RoleTitleNode');
    this.title.node.y = TITLE_AT.y;
    this.title.node.setScale(TITLE_AT.scale);
    this.plate = new NamePlate(this.node, art);
  }

  /** Call again when the player's look changes. */
  initPlayerData(record: RoomRoleData): void {
    this.roomRoleData = record;
    this.updatePlayerEquips(record);
    this.stand(record.positionX, record.positionY, record.direction);
    this.plate.show(record);
  }

  private updatePlayerEquips({ equipIds, sirdarId }: RoomRoleData): void {
    for (const skeleton of [...this.equips.values(), this.title]) {
      skeleton.node.active = false;
      this.art.cancel(skeleton);
    }
    const worn = equipIds.flatMap((id) => analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(id)) ?? []);
    const plain = sirdarId === ROLE_GANDER_TYPE.BOY ? PLAYER_BASE_EQUIP_ID.BOY : PLAYER_BASE_EQUIP_ID.GIRL;
    if (!worn.some(({ pos }) => pos === COSTUME)) void this.putOn(COSTUME, plain);
    for (const { pos, modelID, resourceID } of worn) {
      if (pos === TITLE) void this.art.showFigure(this.title, MODEL_TYPE.SKILL, resourceID);
      else void this.putOn(pos, modelID);
    }
  }

  private async putOn(pos: number, modelID: string): Promise<void> {
    const skeleton = this.equips.get(pos);
    if (!skeleton || !(await this.art.showFigure(skeleton, MODEL_TYPE.EQUIP, modelID))) return;
    if (pos !== COSTUME && pos !== SUPER_WEAPON) return;
    const data = await analysesBattleConfig.loadModelData(MODEL_TYPE.EQUIP, modelID);
    if (skeleton.name !== modelID) return;
    if (pos === COSTUME) {
      const hasOwnIdle = data?.arrActionList.some(({ actionName }) => actionName === OWN_IDLE);
      this.distPlayerAnimationName[PLAYER_ANI_TYPE.IDLE] = hasOwnIdle ? OWN_IDLE : IDLE;
    } else if (data) skeleton.node.setScale(-data.scale, Math.abs(data.scale));
  }

  removeAll(): void {
    this.node.destroy();
  }

  // ---------------------------------------------------------------- walking

  /** Moves the player's own figure to exactly where the client predicts it. Returns whether it has moved. */
  updatePlayState(x: number, y: number, direction: number, type = PLAYER_ANI_TYPE.RUN): boolean {
    const moves = x !== this.node.x || y !== this.node.y;
    const action = moves ? type : PLAYER_ANI_TYPE.IDLE;
    if (moves) this.stand(x, y, direction);
    if (moves || action !== this.playerAniType) this.setAnimation(action);
    this.playerAniType = action;
    return moves;
  }

  /** Lets another player's figure glide towards the place that the server sent last. Returns whether it walks. */
  updateOtherPlayState(x: number, y: number, direction: number, type = PLAYER_ANI_TYPE.RUN): boolean {
    const { node } = this;
    const walks = (x !== node.x || y !== node.y) && Math.abs(x - node.x) <= GLIDE.longest;
    this.setAnimation(walks ? type : PLAYER_ANI_TYPE.IDLE);
    const next = lerp(node.x, x, GLIDE.share);
    if (walks) this.stand(Math.abs(x - next) <= GLIDE.shortest ? x : next, y, direction);
    else node.setPosition(x, y);
    return walks;
  }

  /** Below 0 while the player looks right: figures are drawn looking left. */
  getPlayerViewDirection(): number {
    return this.playerEquipNode.scaleX;
  }

  /** Sets the animation of the costume. The other worn items keep theirs. */
  setAnimation(type: PLAYER_ANI_TYPE): void {
    const name = this.distPlayerAnimationName[type];
    if (name) this.equips.get(COSTUME)!.loop(name);
  }

  private stand(x: number, y: number, direction: number): void {
    this.node.setPosition(x, y);
    this.playerEquipNode.scaleX = direction < 0 ? 1 : -1;
    this.order = Math.abs(y);
  }
}
register('PlayerView', PlayerView);
