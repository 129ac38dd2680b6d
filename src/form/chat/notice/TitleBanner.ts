import { BinderForm, SkeletonView } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { MODEL_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import { type Label, type Node, type Point, register, tween } from '../../../engine';
import { figurePath } from '../../base/figurePaths';

/** The greeting for each title. The key is the title's picture. */
const distTitleMoveDescList: Record<string, string | undefined> = {
  '0x14200010': '大慈善家roleName,大驾光临',
  '0x14200011': '大富豪roleName,姗姗来迟',
  '0x14200012': '至尊厨神roleName,莅临指导',
  '0x14200013': '十年老玩家roleName,迈着六亲不认的步伐来了',
};

const OUT_OF_SIGHT = 1600;
/** The most greetings that wait, for example while the page is hidden. The oldest ones are dropped. */
const MOST_WAITING = 3;
/** Below the town's buttons, even if all of them are unfolded. */
const OVER_THE_STREET = { x: 0, y: 190 };
/** While the player chooses his cards: above them, where notices pass too. Below them it would look like a button. */
const OVER_THE_CARDS = { x: 8, y: 392 };

/** Null while a battle runs or its result is shown: the greetings wait for its end, since the player looks elsewhere. */
function freePlace(): Point | null {
  const battle = formMgr.checkFormIsShowing(FormPath.BATTLE_FORM) && formMgr.getComponentByUid(FormPath.BATTLE_FORM);
  if (!battle) return OVER_THE_STREET;
  if (!battle.battleStart.isChoosing) return null;
  return battle.battleCardBagNode.active ? OVER_THE_CARDS : OVER_THE_STREET;
}

interface Arrival {
  resourceID: string;
  roleName: string;
}

/** Greets players who log in with a title. It shows one greeting at a time, and the latest one first. */
export class TitleBanner extends BinderForm {
  bannerNode!: Node;
  titleNode!: Node;
  greetingNode!: Node;
  greetingLabel!: Label;

  private readonly waiting: Arrival[] = [];
  private title: SkeletonView | null = null;

  add(arrival: Arrival): void {
    this.waiting.push(arrival);
    if (this.waiting.length > MOST_WAITING) this.waiting.shift();
  }

  get isFlying(): boolean {
    return this.bannerNode.active;
  }

  /** Whether a greeting is shown, or is about to be. */
  get isWanted(): boolean {
    return this.isFlying || (this.waiting.length > 0 && freePlace() !== null);
  }

  /** The player may have gone on to his cards while the greeting was over the town or a screen that loads. */
  override update(): void {
    const place = this.isFlying && freePlace();
    if (place) this.bannerNode.y = place.y;
  }

  /** Returns whether a greeting begins to fly. */
  flyNext(): boolean {
    const place = this.isFlying ? null : freePlace();
    const next = place && this.waiting.pop();
    if (next) this.fly(next, place);
    return Boolean(next);
  }

  private fly({ resourceID, roleName }: Arrival, { x, y }: Point): void {
    const banner = this.bannerNode;
    const greeting = distTitleMoveDescList[resourceID] ?? '';
    // A function, because `replace` would change a name that contains "$&".
    this.greetingLabel.text = greeting.replace('roleName', () => roleName);
    this.greetingNode.active = greeting !== '';
    this.title ??= SkeletonView.create(this.titleNode, 'Title');
    const { title } = this;
    title.hide();
    void title.load(figurePath(MODEL_TYPE.SKILL, resourceID)).then((isThere) => isThere && title.loop());
    banner.setPosition(OUT_OF_SIGHT, y);
    banner.active = true;
    tween(banner)
      .to(0.5, { x })
      .delay(2.5)
      .to(0.5, { x: -OUT_OF_SIGHT })
      .call(() => (banner.active = false))
      .start();
  }
}
register('TitleBanner', TitleBanner);
