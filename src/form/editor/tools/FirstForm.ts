/*
 * Loads the star badge skeletons and scatters looping copies of one of them over a stage at each
 * tap. `initForm` fills the map of skeletons, and `newStar` reads it when the add button is
 * tapped. The card row is created with an empty hand.
 */
import { BaseForm, onTap } from '../../../components/base';
import { loader } from '../../../core/loader';
import { MathUtil } from '../../../core/mathUtil';
import { FORM_TYPE, FormPath } from '../../../define/client';
import { type AssetKinds, type Button, type Node, register } from '../../../engine';
import { CardRow } from './CardRow';
import { clearStage, loopingNode, scatter } from './stage';

const STARS = 18;
const SHOWN_STAR = 14;
const STARS_A_TAP = 10;

/** A test screen with many star badges, to see whether they are drawn in one batch. */
export class FirstForm extends BaseForm {
  static override prefabPath = FormPath.FIRST_FORM;
  override formType = FORM_TYPE.UI_FULL_SCREEN;

  bg!: Node;
  battleCardMenuNode!: Node;
  addBtn!: Button;
  clearBtn!: Button;

  cardRow!: CardRow;
  /**
   * Keyed by star level ID. A skeleton that couldn't be loaded has no entry.
   */
  readonly distLoaderStarAssets: Record<string, AssetKinds['skeleton']> = {};

  override loadForm(): void {
    this.cardRow = new CardRow(this.battleCardMenuNode);
    onTap(this.addBtn, () => scatter(this.bg, STARS_A_TAP, () => this.newStar()));
    onTap(this.clearBtn, () => clearStage(this.bg));
  }

  override async initForm(_modelInfo?: unknown): Promise<void> {
    // Loads one after the other, so the badge for star 14 arrives only after the 13 before it.
    for (let star = 1; star <= STARS; star++) {
      const id = MathUtil.getStarLevelID(star);
      const skeleton = await loader.loadSpineSkeletonData('spine/star', id);
      if (skeleton) this.distLoaderStarAssets[id] = skeleton;
    }
  }

  /**
   * Before that badge has arrived the lookup gives undefined, and `loopingNode` then returns an
   * empty node, which stays empty.
   */
  private newStar(): Node {
    return loopingNode('StarNode', this.distLoaderStarAssets[MathUtil.getStarLevelID(SHOWN_STAR)]);
  }
}
register('FirstForm', FirstForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.FIRST_FORM]: FirstForm;
  }
}
