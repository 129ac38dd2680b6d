/*
 * Draws waves of enemies on a ruler and lets the user choose a frame by touch or by typing. The
 * shared state is `scale`: the text boxes, the arrow and the markers all work from it, and
 * `redraw` brings the ruler in line after a change. Touches go the other way, moving the arrow
 * first and then deriving the frame from its position. `setUp` has to come before `show`, which
 * needs the field table, and markers appear only once the prefab has loaded.
 */
import { BinderForm, bindPart, loadPrefab, makePart, playTap } from '../../../components/base';
import { COLOR } from '../../../components/kit';
import type { WaveEnemy } from '../../../config/records/chapter';
import { SELECT_STATUS } from '../../../define/client';
import { Label, Node, type NodeTouchEvent, type Prefab, register } from '../../../engine';
import { EditorEnemyFrameItem } from '../EditorEnemyFrameItem';
import { FieldTable } from '../kit';
import { SCALE_FIELDS, type Scale } from './fields';
import { framesOf } from './timeline';

const LABEL_STEP = 20;
const MARKER_Y = 50;
const HELD_SCALE = 1.2;
/** Against rounding errors: a frame that is turned into a length and back must not become the next frame. */
const SLACK = 1e-6;

/** A time ruler with a marker for each wave, an arrow at the current frame, and text boxes for the scale. */
export class WaveTimeline extends BinderForm {
  scaleFieldsNode!: Node;
  frameIntervalNode!: Node;
  frameNode!: Node;
  enemyFrameNode!: Node;

  readonly arrEditorEnemyFrameItems: EditorEnemyFrameItem[] = [];
  readonly arrFrameIntervalLabel: Label[] = [];
  /**
   * The field table is given this very object, so change its values and don't replace it.
   */
  private readonly scale: Scale = { total: 5000, start: 1, interval: 100, current: 100 };
  private fields!: FieldTable<Scale>;
  private markerPrefab: Prefab | null = null;
  private onPick: ((wave: WaveEnemy) => unknown) | null = null;
  private waves: readonly WaveEnemy[] = [];
  private selected: WaveEnemy | undefined;

  get currentFrame(): number {
    return this.scale.current;
  }

  /** The length of one frame on the ruler. */
  get frameWidthRate(): number {
    // Pixels per frame: a ruler 1000 wide with a total of 5000 gives 0.2, so frame 100 lies at 20.
    return this.frameIntervalNode.width / this.scale.total;
  }

  async setUp(onPick: (wave: WaveEnemy) => unknown): Promise<void> {
    bindPart(this);
    this.onPick = onPick;
    this.fields = new FieldTable(this.scaleFieldsNode, SCALE_FIELDS, () => this.redraw());
    this.fields.show(this.scale);
    this.frameIntervalNode.on('touch-start', (event: NodeTouchEvent) => this.onTouchStartFrameInterval(event));
    this.frameNode.on('touch-start', (event: NodeTouchEvent) => this.onTouchStartFrame(event));
    this.frameNode.on('touch-move', ({ touch }: NodeTouchEvent) => this.moveCurrentFrameNode(touch.x));
    this.frameNode.on('touch-end', () => this.onTouchEndFrame());
    this.frameNode.on('touch-cancel', () => this.onTouchEndFrame());
    this.markerPrefab = await loadPrefab(this.node, 'EditorEnemyFrameItem');
  }

  /** Shows the waves, and moves the current frame to the selected one. */
  show(waves: readonly WaveEnemy[], selected: WaveEnemy | undefined): void {
    this.waves = waves;
    this.selected = selected;
    // `selected` must be the same object as in `waves`, since `indexOf` compares by identity.
    // Without a selection the current frame stays as it was.
    if (selected) this.scale.current = framesOf(waves)[waves.indexOf(selected)]!;
    this.fields.refresh();
    this.redraw();
  }

  private redraw(): void {
    this.updateMarkers();
    this.updateIntervalFrame();
    this.updateCurrentFrameNode();
  }

  /** Hides waves beyond the end of the ruler, since they would cover buttons. A longer ruler shows them again. */
  private updateMarkers(): void {
    // Markers are kept and reused by position in the list, so those left over from a longer list
    // must be hidden first.
    for (const { node } of this.arrEditorEnemyFrameItems) node.active = false;
    if (!this.markerPrefab) return;
    for (const [i, frame] of framesOf(this.waves).entries()) {
      const marker = this.arrEditorEnemyFrameItems[i] ?? this.addMarker(this.markerPrefab);
      marker.updateItem(this.waves[i]!);
      marker.node.active = frame <= this.scale.total;
      marker.node.setPosition(this.frameWidthRate * frame, MARKER_Y);
      if (this.selected) marker.updateItemStatus(this.selected, SELECT_STATUS.SELECT);
    }
  }

  private addMarker(prefab: Prefab): EditorEnemyFrameItem {
    const marker = makePart(prefab, EditorEnemyFrameItem);
    marker.setItemClickCallBack((_marker, wave) => this.onPick?.(wave));
    this.enemyFrameNode.addChild(marker.node);
    this.arrEditorEnemyFrameItems.push(marker);
    return marker;
  }

  private updateIntervalFrame(): void {
    const { total, interval } = this.scale;
    // A total of 5000 with an interval of 100 asks for 50 labels, but a ruler 600 wide has room
    // for 30. The limit also keeps a tiny interval from creating thousands of nodes.
    const count = Math.min(Math.ceil(total / interval), this.frameIntervalNode.width / LABEL_STEP);
    while (this.arrFrameIntervalLabel.length < count) this.addIntervalLabel();
    for (const [i, { node }] of this.arrFrameIntervalLabel.entries()) node.active = i < count;
  }

  private addIntervalLabel(): void {
    const label = new Node('interval').addComponent(Label);
    // `push` returns the new length, so numbering starts at 1 and the first label stands one step
    // from the ruler's start.
    const number = this.arrFrameIntervalLabel.push(label);
    const bold = number % 5 === 0;
    Object.assign(label, { text: String(number), fontSize: 12, lineHeight: 12, bold });
    label.color = bold ? COLOR.enamel : COLOR.mint;
    label.node.x = LABEL_STEP * number;
    // Inserted at the arrow's index, so that labels come before the arrow among the children and
    // don't cover it.
    this.frameIntervalNode.addChild(label.node, this.frameNode.index);
  }

  private updateCurrentFrameNode(): void {
    const { current, total } = this.scale;
    // A current frame beyond the end leaves the arrow where it was, while `scale.current` keeps
    // its value.
    if (current <= total) this.frameNode.x = this.frameWidthRate * current;
  }

  private onTouchStartFrameInterval({ touch }: NodeTouchEvent): void {
    this.moveCurrentFrameNode(touch.x);
    this.calculateCurrentFrameNumber();
  }

  private onTouchStartFrame(event: NodeTouchEvent): void {
    // Otherwise the ruler's own touch handler would run too, moving the arrow and computing the
    // frame as soon as it is grabbed.
    event.stop();
    this.frameNode.setScale(HELD_SCALE);
  }

  private onTouchEndFrame(): void {
    playTap();
    this.frameNode.setScale(1);
    // While the arrow is dragged only its position changes; the frame number and its text box
    // follow on release.
    this.calculateCurrentFrameNumber();
  }

  private moveCurrentFrameNode(touchX: number): void {
    const ruler = this.frameIntervalNode;
    // The ruler's local x is used directly as the arrow's x, held between 0 and the ruler's width.
    // Only x matters, so y is passed as 0.
    this.frameNode.x = Math.max(0, Math.min(ruler.width, ruler.toLocal({ x: touchX, y: 0 }).x));
  }

  private calculateCurrentFrameNumber(): void {
    // Rounds up to the next whole frame: at 0.2 pixels per frame, 20.1 gives 100.5 and so frame
    // 101. An arrow placed for frame 100 may divide back to slightly more than 100, and the slack
    // keeps that at 100.
    this.scale.current = Math.max(0, Math.ceil(this.frameNode.x / this.frameWidthRate - SLACK));
    this.fields.refresh();
  }
}
register('WaveTimeline', WaveTimeline);
