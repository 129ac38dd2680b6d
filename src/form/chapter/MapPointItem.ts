/*
 * Draws one stage of a chapter and reports taps on it. ChapterMapView creates the cells and gives
 * them new stages as chapters change, so updates have to work on a used cell as well as on a new
 * one. updateMapInfo draws the pot and makes it a button once; updateMapInfoItem adds the lock,
 * stars and hint from the player's progress. A tap goes to the callback, if there is one, and then
 * out as an event to ChapterForm.
 */
import { onTap, setPicture } from '../../components/base';
import { FONT, picture } from '../../components/kit';
import type { MapInfo } from '../../config/records/chapter';
import { stageAfter } from '../../config/stageProgress';
import { EventListener } from '../../core/EventListener';
import { battleServerData } from '../../data/battleServerData';
import { guideData, unlockKey, unlockStage } from '../../data/guide';
import { MAP_TYPE } from '../../define';
import { CHAPTER_FORM_EVENT, SELECT_STATUS } from '../../define/client';
import { Button, Component, Node, register, Sprite, type Tween, tween } from '../../engine';
import { CellParts, type PartPlace } from '../base/CellParts';
import { chapterPicture } from './look';

const SIZE = [50, 48] as const;
const STAR_PLACES = [
  [-32, 40],
  [-2, 50],
  [28, 40],
] as const;
/**
 * One way up or down takes 0.2 seconds, so a full round of four moves takes 0.8.
 */
const BOB = { height: 6, seconds: 0.2 };
const HINT = {
  fontSize: FONT.body,
  lineHeight: 20,
  bold: true,
  color: '#FAFAFA',
  outline: { color: '#420000', width: 2 },
};

/** The parts, from back to front. */
const PARTS = {
  selectStatusNode: { name: 'SelectStatus', picture: chapterPicture('select'), at: [-2, -5] },
  mapBtn: { name: 'MapBtn', size: SIZE },
  lockNode: { name: 'Lock', picture: picture('lock'), size: [28, 28], at: [25, -15] },
  hintPlateNode: { name: 'HintPlate', picture: chapterPicture('hint'), at: [0, 72] },
  starCountNode: { name: 'StarCountNode' },
  openFormLabel: { name: 'openFormLabel', style: { ...HINT, maxWidth: 128 }, at: [0, 80] },
} satisfies Record<string, PartPlace>;

type PointCallBack = (point: MapPointItem, map: MapInfo | null, status: SELECT_STATUS) => unknown;

/** A stage on a map: a pot with its number, and the stars won there. */
export class MapPointItem extends Component {
  /**
   * Stays set when the cell is hidden, so check that the node is active before relying on it.
   */
  mapInfo: MapInfo | null = null;
  callBack: PointCallBack | null = null;
  readonly selectStatus = SELECT_STATUS.UNSELECT;
  readonly parts = new CellParts(this, PARTS);

  private mapIndexNode: Node | null = null;
  /**
   * Null until the stars are first drawn. It equals neither true nor false, so the first call
   * always puts them in place.
   */
  private isBobbing: boolean | null = null;
  private bobbing: Tween[] = [];

  /** Creates a stage on a new child node of `parent`. */
  static create(parent: Node): MapPointItem {
    const node = new Node('MapPointItem');
    node.setSize(...SIZE);
    parent.addChild(node);
    return node.addComponent(MapPointItem);
  }

  /** Draws only the pot and its number. */
  updateMapInfo(map: MapInfo): void {
    // The tap handler reads this field when it runs, so a reused cell reports its new stage.
    this.mapInfo = map;
    this.parts.setPicture('mapBtn', chapterPicture(`map_type_${map.mapType}`));
    // Made once per cell: a second call would add another button and another number to the same
    // pot.
    this.mapIndexNode ??= this.makeButton();
    void setPicture(this.mapIndexNode.getComponent(Sprite), chapterPicture(map.index));
  }

  updateMapInfoItem(map: MapInfo): void {
    this.updateMapInfo(map);
    const isOpen = battleServerData.checkMapOpenStatus(map);
    this.setGridGrayscale(!isOpen);
    this.parts.show('lockNode', !isOpen);
    this.showStars(battleServerData.getMapStarById(map.mapId), isNextStage(map));
    this.parts.show('starCountNode', isOpen);
    const hint = unlockHint(map);
    // An empty hint hides the plate, which a reused cell may still show from its last stage.
    this.parts.show('hintPlateNode', hint !== '');
    this.parts.setText('openFormLabel', hint);
  }

  updateSelectStatus(status: SELECT_STATUS): void {
    this.parts.show('selectStatusNode', status === SELECT_STATUS.SELECT);
  }

  setGridGrayscale(isGrey: boolean): void {
    this.parts.setGrey('mapBtn', isGrey);
  }

  addGridEvent(callBack: PointCallBack): void {
    this.callBack = callBack;
  }

  removeGridEvent(): void {
    this.callBack = null;
  }

  private onClickMapPointItem(): void {
    // The callback also runs on a cell without a stage and then gets null; the event is sent only
    // with one.
    this.callBack?.(this, this.mapInfo, this.selectStatus);
    if (this.mapInfo) EventListener.emit(CHAPTER_FORM_EVENT.CLICK_MAP_POINT_ITEM, this, this.mapInfo);
  }

  /** Makes the pot a button. Returns the node for its number. */
  private makeButton(): Node {
    const node = this.parts.need('mapBtn');
    // Silent, because ChapterForm plays the tap sound itself when it accepts the tap.
    onTap(node.addComponent(Button), () => this.onClickMapPointItem(), { sound: null });
    const index = addSprite(node, 'MapIndex');
    index.y = -2;
    return index;
  }

  /**
   * Reuses the star nodes and changes their pictures each time: with two stars won, the first two
   * are lit and the third is the empty one. The motion is touched only when it has to start or
   * stop.
   */
  private showStars(won: number, isBobbing: boolean): void {
    const row = this.parts.need('starCountNode');
    const stars = STAR_PLACES.map((_, i) => row.children[i] ?? addSprite(row, 'StarNode'));
    for (const [i, star] of stars.entries())
      void setPicture(star.getComponent(Sprite), chapterPicture(i < won ? 'small_star' : 'small_star_bg'));
    // If nothing has changed, the stars keep moving and must not start anew.
    if (this.isBobbing === isBobbing) return;
    this.isBobbing = isBobbing;
    // Empties the list while stopping, so that no old motion is left to pull at the stars.
    for (const motion of this.bobbing.splice(0)) motion.stop();
    for (const [i, star] of stars.entries()) {
      const [x, y] = STAR_PLACES[i]!;
      // A stopped star may hang anywhere on its way, and bob measures from where the star is now.
      star.setPosition(x, y);
      // The middle star starts the opposite way from its neighbours.
      if (isBobbing) this.bobbing.push(bob(star, i % 2 ? BOB.height : -BOB.height));
    }
  }
}
register('MapPointItem', MapPointItem);

function addSprite(parent: Node, name: string): Node {
  const node = new Node(name);
  node.addComponent(Sprite);
  parent.addChild(node);
  return node;
}

/**
 * Works out all heights before starting: a star at y 40 with height -6 goes to 34, 40, 46 and 40,
 * over and over. The star must be at rest when this is called.
 */
function bob(star: Node, height: number): Tween {
  const motion = tween(star);
  for (const offset of [height, 0, -height, 0]) motion.to(BOB.seconds, { y: star.y + offset });
  return motion.forever().start();
}

/**
 * Puts a stage in the form that unlockKey takes, so that it can be compared with the stage of a
 * feature.
 */
const keyOf = ({ chapterId, index }: MapInfo) => unlockKey({ chapterId, chapterIndex: index });

/**
 * Progress is looked up by the stage's own map type, so each type has its own next stage.
 */
export function isNextStage({ mapType, chapterId, index }: MapInfo): boolean {
  const next = stageAfter(battleServerData.getMapChapterInfo(mapType));
  return chapterId === next.chapterId && index === next.chapterIndex;
}

/** The text above the stage that unlocks the player's next feature; '' for all other stages. */
function unlockHint(map: MapInfo): string {
  // Features are unlocked on base maps alone; the same chapter and index on another map type must
  // not show the hint.
  const feature = map.mapType === MAP_TYPE.BASE ? guideData.getNextFormOpenData() : null;
  return feature && unlockKey(unlockStage(feature)) === keyOf(map) ? `开启${feature.name}` : '';
}

declare module '../../core/events' {
  interface Events {
    [CHAPTER_FORM_EVENT.CLICK_MAP_POINT_ITEM]: [point: MapPointItem, map: MapInfo];
  }
}
