/*
 * Draws one house or townsperson and answers taps on it. Scenery calls updateBuildData right after
 * adding the component; this creates the skeleton that turning and door opening rely on, so it has
 * to come first. A tap looks the asset's name up in two tables: one names a place behind a door,
 * the other an action that runs at once. If the player is not let in, a tip may name the stage to
 * clear.
 */
import { playTap, SkeletonView } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { TownSceneAssetItem } from '../../config/records/scene';
import { AudioMgr } from '../../core/AudioMgr';
import type { Place } from '../../core/formMgr';
import { guideData, unlockStage } from '../../data/guide';
import { AUDIO_FILE_PATH, MAP_TYPE, MODEL_TYPE } from '../../define';
import { SCENE_ASSET_TYPE } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';
import { baseTips } from '../../dialog/messageBox';
import { Component, register } from '../../engine';
import { DOORS, LANDMARKS, TAPS } from './buildings';
import { IDLE, onTownTap, type TownAssets } from './parts';

const TAP_AREA = 300;
const OPEN_DOOR = 'ATTACK1';

/** A house or a townsperson. */
export class TownBuildView extends Component {
  assetInfo: TownSceneAssetItem | null = null;
  private skeleton: SkeletonView | null = null;

  updateBuildData(assetInfo: TownSceneAssetItem, art: TownAssets): void {
    const { assetName, assetType, scale } = assetInfo;
    this.assetInfo = assetInfo;
    // Anchored at the middle of its foot, the area reaches 150 to either side of the item's x and
    // 300 up from its y.
    this.node.setAnchor(0.5, 0);
    this.node.setSize(TAP_AREA, TAP_AREA);
    this.skeleton = SkeletonView.create(this.node, 'BUILD_ACTION_NODE');
    this.skeleton.node.setScale(scale);
    // Landmarks and assets of other types load no figure here, yet still take taps.
    const hasFigure = assetType === SCENE_ASSET_TYPE.SPINE && !LANDMARKS.includes(assetName);
    if (hasFigure) void art.showFigure(this.skeleton, MODEL_TYPE.SCENE, assetName);
    onTownTap(this.node, () => this.onClickBuildNode());
  }

  /** 1 looks left, as figures are drawn; -1 looks right. */
  updateBuildActionNode(facing: 1 | -1): void {
    // Multiplying keeps the item's size: scale 0.5 facing -1 gives -0.5.
    this.skeleton!.node.scaleX = facing * this.assetInfo!.scale;
  }

  onClickBuildNode(): void {
    const { assetName } = this.assetInfo!;
    // An asset may have both entries; then both run on the same tap.
    const [door, tap] = [DOORS[assetName], TAPS[assetName]];
    if (door) this.openDoor(door);
    if (!tap) return;
    playTap();
    tap(assetName);
  }

  /** Opens the door, then leads the player to `place`. The door closes again only if he was let in. */
  openDoor(place: Place): void {
    const enter = async () => {
      if (await leadTo(...place)) this.skeleton!.play(IDLE, true);
      else tellWhatUnlocks(place[0]);
    };
    if (this.skeleton!.play(OPEN_DOOR, false, enter)) AudioMgr.instance().playSound(AUDIO_FILE_PATH.DOOR_OPEN);
  }
}

/** Tells the player which stage unlocks a house. */
function tellWhatUnlocks(path: string): void {
  const row = guideData.getCheckFormOpenDataByPath(path);
  // Without a row, or with the form already open, there is no stage to name.
  if (!row || guideData.isFormOpen(path)) return;
  const { chapterId, chapterIndex } = unlockStage(row);
  const chapter = analysesChapterConfig.getChapterInfoById(chapterId);
  const map = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.BASE, chapterId, chapterIndex);
  if (chapter && map) void baseTips.openView(`通关:${chapter.chapterName} ${map.mapName}开放`);
}

register('TownBuildView', TownBuildView);
