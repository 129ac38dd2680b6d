/*
 * Fills a row of the list of features and handles its buttons. `autoMapType` decides which of the
 * two contents a row shows: 0 stands for a feature with its progress, another value for an
 * automatic battle. Both buttons lead out of the list: one shows a step of the guide, the other
 * requests a battle through `battleServerData.autoRun`.
 */
import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import {
  BEGINNER_GUIDE_PROGRESS,
  DIST_TASK_GUIDE_LIST,
  type GuideMissInfo,
  guideData,
  unlockKey,
  unlockStage,
} from '../../data/guide';
import { FormPath } from '../../define/client';
import { ask } from '../../dialog/ask';
import { type Button, type Label, type Node, type ProgressBar, register, type Sprite } from '../../engine';
import { autoBattleStage, autoMapType, progressKey, unlockHint } from './openGuideRules';

const POINT_AT_CHAPTER = DIST_TASK_GUIDE_LIST.find(
  ({ guideProgress }) => guideProgress === BEGINNER_GUIDE_PROGRESS.END_TASK_GUIDE,
);

const closeList = () => formMgr.closeFormPath(FormPath.OPEN_GUIDE_FROM);

/** A row for a feature with the player's progress towards it, or for an automatic battle. */
export class OpenGuideListItem extends ScrollListItem<GuideMissInfo> {
  formNode!: Node;
  openIconSprite!: Sprite;
  openDescLabel!: Label;
  openProgressBar!: ProgressBar;
  progressLabel!: Label;
  gotoFormBtn!: Button;
  autoNode!: Node;
  autoDescLabel!: Label;
  autoBtn!: Button;

  override updateItem(row: GuideMissInfo, index: number): void {
    super.updateItem(row, index);
    const mapType = autoMapType(row);
    this.autoNode.active = mapType !== 0;
    this.formNode.active = mapType === 0;
    if (mapType) this.autoDescLabel.text = row.talk ?? '';
    else this.showFeature(row);
    // Wired on each update and not once at loading, since the handler of `autoBtn` captures the
    // `mapType` of the current row.
    onTap(this.gotoFormBtn, pointAtChapter);
    onTap(this.autoBtn, () => playAutomatically(mapType));
  }

  private showFeature(row: GuideMissInfo): void {
    const stage = unlockStage(row);
    const [reached, target] = [progressKey(), unlockKey(stage)];
    // An empty hint falls back to a text made from the stage: chapter 3, index 5 gives "通关3-5开启"
    // and the feature's name.
    this.openDescLabel.text = unlockHint(row) || `通关${stage.chapterId}-${stage.chapterIndex}开启${row.name}`;
    // Both keys must be on the same scale, as their quotient is the bar's fill: 30 of 40 gives
    // 0.75.
    this.openProgressBar.progress = reached / target;
    this.progressLabel.text = `${reached}/${target}`;
    void setPicture(this.openIconSprite, row.icon ?? '');
  }
}
register('OpenGuideListItem', OpenGuideListItem);

async function pointAtChapter(): Promise<void> {
  // The list stays open until the guide's promise resolves; if it rejects, the list isn't closed
  // here.
  await guideData.show(POINT_AT_CHAPTER);
  closeList();
}

/** Sets `autoRun`, for which the town's scene starts the battle. */
function playAutomatically(mapType: number): void {
  const { stage, question } = autoBattleStage(mapType);
  const play = () => {
    if (stage) battleServerData.autoRun = { mapId: stage.mapId };
  };
  // With a question, `autoRun` is set only from the callback passed to `ask`, and this function
  // leaves the list open.
  if (question) void ask(question, play);
  else {
    play();
    closeList();
  }
}
