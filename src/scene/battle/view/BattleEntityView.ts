import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { COLOR_STATUS, MODEL_ENTITY_LAYER, MODEL_ROTATION_TYPE, MODEL_TYPE } from '../../../define';
import { baseTips } from '../../../dialog/messageBox';
import { Component, type Graphics, type Label, Node, type Point, type ProgressBar, register } from '../../../engine';
import { GAME_DEBUG_MODEL } from '../../../env';
import type { ShownModel } from '../model/EntityModel';
import { BoundEquipment } from './BoundEquipment';
import { type Body, ClipBody, SkeletonBody, type SkeletonData } from './bodies';
import { trail } from './glide';
import * as looks from './look';
import * as marks from './marks';
import { standInCell } from './nodes';
import { ON_SPOT } from './ranks';
import { starBadge } from './starBadge';

const { GHOST, OPAQUE } = looks;

/**
 * Draws one model, and later others, since views are used again. It has no `update`: its owner calls it in each frame.
 */
export class BattleEntityView extends Component {
  entityModel: ShownModel | null = null;
  modelStar = 0;
  /** How far beside the model's position its body is drawn. Set this before `initEntityData`. */
  aside: Point = ON_SPOT;
  /** The node's place among its siblings; only the editor sets this. */
  nodeIndex = -1;
  readonly debug = GAME_DEBUG_MODEL === 1;

  // Children are made when they are first needed, and kept for later models.
  starNode: Node | null = null;
  timeProgress: ProgressBar | null = null;
  errorLabel: Label | null = null;
  readonly distCubeGraphicsNode: Record<number, Graphics> = {};
  protected spineBody: SkeletonBody | null = null;
  protected equipment: BoundEquipment | null = null;
  private clipBody: ClipBody | null = null;
  /** The body that is shown now: `spineBody` or `clipBody`. */
  private body: Body | null = null;

  // What the picture shows of the model's state.
  viewColorStatus = COLOR_STATUS.NORMAL;
  currentRotation: number = MODEL_ROTATION_TYPE.NONE;
  isChangedFace = false;
  /** Logic frames that a full bar of remaining time stands for. */
  removeTime = 0;
  private isStopped = false;
  private glides = false;

  /** A view on a node of its own, which has no parent yet. */
  static create(): BattleEntityView {
    const view = new Node('BattleEntityView').addComponent(BattleEntityView);
    view.initEntityNode();
    return view;
  }

  get spineNode(): Node | null {
    return this.spineBody?.node ?? null;
  }

  get animationNode(): Node | null {
    return this.clipBody?.node ?? null;
  }

  initEntityNode(): void {
    standInCell(this.node);
  }

  /** Shows a model, with nothing left of the one before. A model that is drawn by clips needs no skeleton. */
  initEntityData(model: ShownModel, skeletonData?: SkeletonData | null): void {
    const { modelData, battleState, position } = model;
    this.entityModel = model;
    this.modelStar = model.modelStar;
    this.viewColorStatus = COLOR_STATUS.NORMAL;
    this.currentRotation = MODEL_ROTATION_TYPE.NONE;
    this.isChangedFace = false;
    this.isStopped = false;
    this.glides = looks.glides(model);
    if (this.errorLabel) this.errorLabel.text = '';
    this.initEntityNode();
    this.node.setPosition(position.x, position.y);
    trail(this.node, 0, 0, 0);

    this.wearBody(looks.isDrawnByClips(modelData) ? this.clipsOf(model) : this.skeletonOf(model, skeletonData));
    this.updateModelOpacity(OPAQUE.opacity, OPAQUE.color);
    this.dress(model);
    this.updateAniAction(true);
    this.updateRotation();

    const isTimed = battleState.isPvpMode && modelData.modelType === MODEL_TYPE.CARD;
    this.removeTime = isTimed ? model.battleData.dieTime + 1 : 0;
    if (isTimed) this.initTimeProgress(battleState.isChangeScreen);
    else if (this.timeProgress) this.timeProgress.node.active = false;
  }

  // Every frame

  /**
   * Moves the view to its model, unless that is out of play.
   * @param lag part of the way (0 to 1) by which the picture still stays behind
   */
  updateEntityViewMove(lag = 0): void {
    const { entityModel: model, node, body } = this;
    if (!model || model.missTime > 0) return;
    const { x, y } = model.position;
    const stepX = x - node.x;
    const stepY = y - node.y;
    const rise = body ? model.posZ - body.node.y : 0;
    if (stepX || stepY) node.setPosition(x, y);
    if (rise && body) body.node.y = model.posZ;
    if (this.glides) trail(node, stepX, stepY + rise, node.active ? lag : 0);
  }

  updateEntityViewFrame(): void {
    const { entityModel: model, body } = this;
    if (!model) return;
    this.updateTimeProgress();
    if (!body) return;
    if (body.modelID !== model.modelData.modelID) this.transform(model, body);
    this.updateStatus();
    if (!model.isDie() && model.missTime <= 0) this.updateRotation();
  }

  updateStatus(): void {
    const model = this.entityModel;
    if (!model) return;
    this.playSounds();
    this.node.active = model.missTime <= 0;
    if (!this.node.active) return;
    this.updateAttackColor();
    this.updateAniAction();
  }

  /** Plays what the model and its weapons have asked for, once. */
  playSounds(): void {
    if (!this.entityModel) return;
    playSoundOf(this.entityModel);
    if (this.equipment) this.entityModel.arrBindEntityModelList.forEach(playSoundOf);
  }

  /**
   * Shows the model's status by a tint. A model that becomes hidden or visible loses the tint until its next status.
   */
  updateAttackColor(): void {
    const model = this.entityModel;
    if (!model) return;
    if (model.colorStatus !== this.viewColorStatus) {
      this.viewColorStatus = model.colorStatus;
      this.body?.tint(looks.TINTS[model.colorStatus]);
    }
    const { opacity, color } = model.battleData.hideTime > 0 ? GHOST : OPAQUE;
    if (this.node.opacity !== opacity) this.updateModelOpacity(opacity, color);
  }

  /** @param isAnew the animation begins again even if it is running, perhaps still for the model before */
  updateAniAction(isAnew = false): void {
    const { entityModel: model, body, equipment } = this;
    if (!model || this.isStopped) return;
    const { vertigoTime } = model.battleData;
    if (body) this.act(body, model, vertigoTime, isAnew);
    if (!equipment) return;
    model.arrBindEntityModelList.forEach((part, i) => {
      const bound = equipment.bodyOf(i);
      if (bound) this.act(bound, part, vertigoTime, isAnew);
    });
  }

  updateRotation(): void {
    const { entityModel: model, body } = this;
    if (!model || !body) return;
    if (this.isChangedFace !== looks.isTurned(model)) {
      this.isChangedFace = !this.isChangedFace;
      body.node.scaleX *= -1;
      this.equipment?.setScale(body.node.scaleX, body.node.scaleY);
    }
    if (this.currentRotation === model.currentRotation) return;
    this.currentRotation = model.currentRotation;
    body.node.angle = looks.ANGLES[model.currentRotation] ?? 0;
  }

  updateTimeProgress(): void {
    if (this.removeTime <= 0 || !this.timeProgress || !this.entityModel) return;
    this.timeProgress.progress = this.entityModel.battleData.dieTime / this.removeTime;
  }

  // Only when something has changed

  updateModelOpacity(opacity: number, color: string): void {
    this.node.opacity = opacity;
    this.body?.tint(color);
  }

  initTimeProgress(isChangeScreen: boolean): void {
    this.timeProgress ??= marks.addRemovalBar(this.node);
    this.timeProgress.progress = 1;
    this.timeProgress.node.setScale(isChangeScreen ? -1 : 1, 1);
    this.timeProgress.node.active = true;
  }

  /** Shows what an avatar wears now. */
  updateBattlePlayerModel(): void {
    if (!this.entityModel || !this.spineBody) return;
    reshape(this.spineBody, this.entityModel);
    this.dress(this.entityModel);
  }

  /** Shows the star badge of a figure outside a battle. On the field, `BattleStarView` does. */
  updateEntityAnStar(model: ShownModel): void {
    this.entityModel = model;
    this.modelStar = model.modelStar;
    this.starNode = starBadge(model, this.node, this.starNode);
  }

  updateErrorLabel(text: string): void {
    this.errorLabel ??= marks.addErrorLabel(this.node);
    this.errorLabel.text = text;
  }

  /** Stops the figure until the next `initEntityData`. */
  stopEntityView(): void {
    this.isStopped = true;
    if (this.body) this.body.paused = true;
    this.equipment?.pause();
  }

  isDie(): boolean {
    return this.entityModel?.isDie() ?? false;
  }

  // For the editor

  editorPlayAnimation(name: string): boolean {
    const { body } = this;
    if (!body || body.play(name, body === this.spineBody)) return true;
    void baseTips.openView(`${name}动作不存在 查看命名`);
    return false;
  }

  editorTotalFrame(name: string): number {
    return this.body?.totalFrame(name) ?? 0;
  }

  cleanAndDrawCube(drawing: Graphics | null | undefined, cube: marks.Cube | null | undefined, index = 0): void {
    if (!cube) return;
    const outline = drawing ?? marks.addOutline(this.node);
    this.distCubeGraphicsNode[index] ??= outline;
    outline.clear();
    outline.strokeColor = marks.outlineColor(index);
    this.drawCube(outline, cube, this.node.position);
    outline.node.active = true;
  }

  drawCube(drawing: Graphics, cube: marks.Cube, origin: { x: number; y: number }): marks.CubeCorners {
    drawing.node.active = this.debug;
    return marks.strokeCube(drawing, cube, origin);
  }

  // Bodies

  private skeletonOf({ modelData }: ShownModel, data?: SkeletonData | null): Body | null {
    if (!data) {
      if (modelData.modelType !== MODEL_TYPE.GRID) console.log('为空', modelData.modelID);
      return null;
    }
    this.spineBody ??= new SkeletonBody('BattleEntityNode');
    this.spineBody.skeleton.show(data, modelData.modelID);
    return this.spineBody;
  }

  private clipsOf({ modelData }: ShownModel): Body | null {
    const { modelID, resourceID } = modelData;
    if (this.clipBody?.modelID === modelID) return this.clipBody;
    this.clipBody?.node.destroy();
    const template = analysesBattleConfig.getAnimationNodeByID(modelID);
    if (!template) console.error('报错未知或未加载的动画', modelData, resourceID, modelID);
    this.clipBody = template ? new ClipBody(template, modelID) : null;
    return this.clipBody;
  }

  /** Shows a body instead of the last one, turned in the same way. */
  private wearBody(body: Body | null): void {
    if (this.body && this.body !== body) this.body.node.active = false;
    this.body = body;
    if (!body || !this.entityModel) return;
    const { node } = body;
    const scale = looks.scaleOf(this.entityModel.modelData);
    if (!node.parent) this.node.addChild(node, MODEL_ENTITY_LAYER.BODY);
    node.setPosition(0, this.entityModel.posZ);
    node.drawX = this.aside.x;
    node.drawY = this.aside.y;
    node.setScale(this.isChangedFace ? -scale : scale, Math.abs(scale));
    node.angle = looks.ANGLES[this.currentRotation] ?? 0;
    node.active = true;
    body.paused = false;
  }

  /** The model has become another kind. Without a picture of that kind the old one stays. */
  private transform(model: ShownModel, body: Body): void {
    if (body instanceof SkeletonBody) reshape(body, model);
    else if (looks.isListedClip(model.modelData)) this.wearBody(this.clipsOf(model));
  }

  private dress({ arrBindEntityModelList: parts, modelData }: ShownModel): void {
    if (parts.length > 0) this.equipment ??= new BoundEquipment(this.node);
    this.equipment?.dress(parts, looks.scaleOf(modelData));
  }

  /** Plays the model's action on a body, which stands still during a stun. */
  private act(body: Body, model: ShownModel, vertigoTime: number, isAnew: boolean): void {
    const name = looks.animationOf(model);
    if (name === undefined) return;
    const isThere = (!isAnew && body.runs(name)) || body.play(name, isAnew, looks.isLastAction(model));
    if (!isThere) this.updateErrorLabel(looks.missingActionText(model));
    if (vertigoTime >= body.shortestStun) body.paused = true;
    else if (vertigoTime <= 0 && body.paused) {
      body.paused = false;
      this.updateModelOpacity(OPAQUE.opacity, OPAQUE.color);
    }
  }
}
register('BattleEntityView', BattleEntityView);

function reshape(body: SkeletonBody, { modelData: { modelType, modelID } }: ShownModel): void {
  const data = analysesBattleConfig.getSkeletonData(modelType, modelID);
  if (data) body.skeleton.show(data, modelID);
}

function playSoundOf(model: ShownModel): void {
  const sound = model.takeSound();
  if (sound && model.battleState.isOnDisplay) AudioMgr.instance().playSound(`sound/effect/${sound}`);
}
