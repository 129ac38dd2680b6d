/*
 * Shows a whole town scaled to the window, and lets each thing in it be picked, moved, scaled or
 * hidden. The nodes themselves hold the edited state: `initForm` makes one for each known entry,
 * dragging and typing change them, and `draft` turns them back into a record through `layoutOf`.
 * The list, the field table and the marker follow the same chosen node, which the field table
 * holds. Saving sends the draft.
 */
import { onTap, SkeletonView } from '../../../components/base';
import type { ScrollList } from '../../../components/list';
import { analysesConfig } from '../../../config/analysesConfig';
import type { TownSceneAsset, TownSceneAssetItem } from '../../../config/records/scene';
import { MODEL_TYPE } from '../../../define';
import { FORM_TYPE, FormPath, SCENE_ASSET_TYPE, SCENE_MAP_TYPE, TOWN_SCENE_TYPE } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { type Button, type Node, type NodeTouchEvent, register, Sprite } from '../../../engine';
import { http } from '../../../net/HttpUtil';
import { LANDMARKS } from '../../../scene/town/buildings';
import { clamp } from '../../../scene/town/movement';
import { addNode, TownAssets } from '../../../scene/town/parts';
import { Scenery } from '../../../scene/town/Scenery';
import { EditorScrollListItem } from '../EditorScrollListItem';
import { DraftForm, FieldTable, fieldsOf, readNumber, save, settle, setUpRows } from '../kit';
import { type Identity, knownScenery, type Layers, layoutOf } from './townLayout';

const TOWN_ID = 3;
/** Width and height of the area by which a figure can be dragged. */
const GRIP = 240;

/** A row of the list, with the node of its house or person. */
interface Placed extends Identity {
  node: Node;
}

const { number, box, pick, label } = fieldsOf<Node>();

export const PLACE_FIELDS = [
  label('assetName', '资源:', ({ name }) => name),
  number('x', '横坐标:'),
  number('y', '纵坐标:'),
  box('scale', '缩放:', {
    read: ({ scaleX }) => scaleX,
    // A minus sign is dropped, so -1.5 becomes 1.5; zero or text without a number keeps the
    // present scale. In the sky and far layers `layoutOf` still stores 1.
    write(node, typed) {
      // Still pictures can't be scaled, since the town always shows them in their own size.
      if (!node.getComponent(Sprite)) node.setScale(Math.abs(readNumber(typed) ?? 0) || node.scaleX);
    },
  }),
  pick('shown', '状态:', ({ active }) => (active ? '显示' : '隐藏')),
];

/** Edits where the town's houses and people stand. They can be dragged, or moved by typing their coordinates. */
export class TownSceneForm extends DraftForm {
  static override prefabPath = FormPath.TOWN_SCENE_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  townNode!: Node;
  slicesNode!: Node;
  skyNode!: Node;
  farNode!: Node;
  middleNode!: Node;
  buildNode!: Node;
  nearNode!: Node;
  markNode!: Node;
  placedListNode!: Node;
  fieldsNode!: Node;
  saveBtn!: Button;

  private readonly art = new TownAssets();
  /**
   * Null until `initForm` has found the town; until then there is no draft.
   */
  private town: TownSceneAsset | null = null;
  /** The object behind `draft`, which fills it from the nodes each time it is read. */
  private readonly layout = {} as TownSceneAsset;
  /**
   * In the order of the list's rows, since an index here is also used to select and grey rows.
   * Each node in a layer needs its entry here, because its id and label can't be read from the
   * node.
   */
  private placed: Placed[] = [];
  private list!: ScrollList<Placed>;
  private fields!: FieldTable<Node>;

  /**
   * Only these five nodes are turned into the record. The ground slices and the marker are left
   * out, so they never get into a saved town.
   */
  private get layers(): Layers {
    const { SKY, FAR, MIDDLE, BUILD, NEAR } = SCENE_MAP_TYPE;
    const { skyNode, farNode, middleNode, buildNode, nearNode } = this;
    return { [SKY]: skyNode, [FAR]: farNode, [MIDDLE]: middleNode, [BUILD]: buildNode, [NEAR]: nearNode };
  }

  /**
   * Each read refills and returns the same object, so a caller that kept an earlier draft sees the
   * new values in it too.
   */
  protected get draft(): TownSceneAsset | undefined {
    const identityOf = (node: Node) => this.placed.find((one) => one.node === node)!;
    return this.town ? Object.assign(this.layout, layoutOf(this.town, this.layers, identityOf)) : undefined;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.saveBtn, () => this.saveLayout());
    this.fields = new FieldTable(this.fieldsNode, PLACE_FIELDS, () => {
      const node = this.fields.record!;
      // Puts typed coordinates through the same rounding and limits as a drag: an x of -20 becomes
      // 0.
      this.moveTo(node, node.x, node.y);
    });
    this.fields.onPick('shown', () => {
      const node = this.fields.record;
      // Hiding decides what is saved: a hidden node in the middle or build layer is left out of
      // the draft, while one in another layer stays in.
      if (node) node.active = !node.active;
      this.greyHidden();
      this.showChosen();
    });
    // `initForm` fills this list, so it has to exist before that runs.
    this.list = await setUpRows<Placed>(this.placedListNode, EditorScrollListItem, {
      columns: 4,
      callBack: (_cell, { node }) => this.choose(node),
    });
  }

  override async initForm(): Promise<void> {
    const town = analysesConfig.getTownSceneAssetById(TOWN_ID);
    if (!town || !this.isValid) return;
    this.town = town;
    // Fits the town's width into its parent and centres it. In a parent 1248 wide, a town of 2496
    // by 480 gets the scale 0.5 and the position -624, -120.
    const scale = this.townNode.parent!.width / town.width;
    this.townNode.setScale(scale);
    this.townNode.setPosition((-town.width * scale) / 2, (-town.height * scale) / 2);
    // `layoutOf` takes the saved width of the town from this node.
    this.middleNode.setSize(town.width, town.height);
    // The view is as wide as the town and looks at its middle, so the ground is asked for in its
    // full width and needn't scroll.
    const ground = new Scenery(
      { ...town, viewWidth: town.width },
      { [TOWN_SCENE_TYPE.MAP_IMAGE]: this.slicesNode },
      this.art,
    );
    ground.loadSliceImage(town.width / 2);
    // When the packaged town can't be loaded, only the stored entries are listed, and the screen
    // still opens.
    const packaged = await analysesConfig.loadPackagedTown(TOWN_ID).catch(() => null);
    const standing = Object.values(town.assets).flat();
    // `knownScenery` returns the stored entries as the same objects, so `includes` can compare by
    // identity. Those it adds from the packaged town aren't found and start hidden.
    this.placed = knownScenery(town, packaged).map((item) => this.place(item, standing.includes(item)));
    // Must come after `placed` is filled, since reading the draft looks up the identity of each
    // node there.
    settle(this.draft!);
    this.list.updateListData(this.placed);
    this.greyHidden();
  }

  private greyHidden(): void {
    this.placed.forEach(({ node }, index) => {
      this.list.distGirdGrayIdx[index] = !node.active;
    });
    this.list.refreshGridGray();
  }

  /**
   * The ground, the still pictures and the figures all load through this one store.
   */
  override onDestroy(): void {
    this.art.release();
  }

  private place(item: TownSceneAssetItem, isShown: boolean): Placed {
    const { id, label, sceneMapType, assetName, assetType, x, y, scale } = item;
    const node = addNode(this.layers[sceneMapType as SCENE_MAP_TYPE], assetName, x, y);
    node.active = isShown;
    node.setScale(scale);
    // The Sprite is there before its picture has loaded, and the scale field tests for it to leave
    // the node's size alone.
    if (assetType === SCENE_ASSET_TYPE.PNG)
      void this.art.showPicture(node.addComponent(Sprite), `town/${TOWN_ID}/${assetName}`);
    else {
      const figure = node.addComponent(SkeletonView);
      // With the anchor at the bottom centre, the grip rises from the point where the figure
      // stands: at scale 1 and x 500 it reaches from 380 to 620.
      node.setAnchor(0.5, 0);
      node.setSize(GRIP, GRIP);
      // Landmarks get a grip but no figure of their own here.
      if (!LANDMARKS.includes(assetName)) void this.showFigure(figure, isShown);
    }
    this.letDrag(node);
    return { id, node, label: label ?? assetName };
  }

  /** Loads the figure's art. That makes the figure visible, so a hidden one is hidden again. */
  private async showFigure(figure: SkeletonView, isShown: boolean): Promise<void> {
    if (await this.art.showFigure(figure, MODEL_TYPE.SCENE, figure.node.name)) figure.node.active = isShown;
  }

  private letDrag(node: Node): void {
    let start = { x: 0, y: 0 };
    node.on('touch-start', () => {
      this.choose(node);
      start = { x: node.x, y: node.y };
    });
    node.on('touch-move', ({ touch }: NodeTouchEvent) => {
      // Both points are converted into the layer's own units, so the node keeps up with the
      // finger: at a town scale of 0.5, 30 units on the screen move it by 60. Measuring from the
      // start of the touch keeps rounding and limits from adding up over many moves.
      const from = node.parent!.toLocal({ x: touch.startX, y: touch.startY });
      const to = node.parent!.toLocal(touch);
      this.moveTo(node, start.x + to.x - from.x, start.y + to.y - from.y);
    });
  }

  /** Keeps the node inside the town, since it couldn't be seen outside. */
  private moveTo(node: Node, x: number, y: number): void {
    const { width, height } = this.town!;
    node.setPosition(Math.round(clamp(x, 0, width)), Math.round(clamp(y, 0, height)));
    this.showChosen();
  }

  private choose(node: Node): void {
    // Comes first, because `showChosen` takes the chosen node from the field table.
    this.fields.show(node);
    this.list.selectOnly(this.placed.findIndex((one) => one.node === node));
    this.showChosen();
  }

  private showChosen(): void {
    const node = this.fields.record;
    this.fields.refresh();
    this.markNode.active = node !== null;
    if (node) this.markNode.setPosition(node.x, node.y);
  }

  private async saveLayout(): Promise<unknown> {
    const { town, draft: layout } = this;
    // `draft` was read once above, so the record that is checked here is the one that is sent. It
    // also counts as empty when all that is left are hidden things in layers that drop them.
    if (!town || !layout || Object.values(layout.assets).flat().length === 0)
      return baseTips.openView('场景为空，不能保存');
    return save(layout, (sent) => http.ApiSaveSceneMapAssets(sent), {
      stored: () => analysesConfig.getTownSceneAssetById(TOWN_ID),
    });
  }
}
register('TownSceneForm', TownSceneForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.TOWN_SCENE_FORM]: TownSceneForm;
  }
}
