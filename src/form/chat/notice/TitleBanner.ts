import { BinderForm, SkeletonView } from '../../../components/base';
import { battleServerData } from '../../../data/battleServerData';
import { MODEL_TYPE } from '../../../define';
import { type Label, type Node, register, tween } from '../../../engine';
import { figurePath } from '../../base/figurePaths';

/** The greeting for each title. The key is the title's picture. */
const distTitleMoveDescList: Record<string, string | undefined> = {
  '0x14200010': '大慈善家roleName,大驾光临',
  '0x14200011': '大富豪roleName,姗姗来迟',
  '0x14200012': '至尊厨神roleName,莅临指导',
  '0x14200013': '十年老玩家roleName,迈着六亲不认的步伐来了',
};

const OUT_OF_SIGHT = 1600;
/** Where a greeting stops. Over a battle that is above the field, between the fire and the stage's name. */
const PLACES = { town: { x: 0, y: 190, scale: 0.8 }, battle: { x: -198, y: 409, scale: 0.68 } };
/** The most greetings that wait, for example while the page is hidden. The oldest ones are dropped. */
const MOST_WAITING = 3;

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

  override update(): void {
    const next = this.bannerNode.active ? undefined : this.waiting.pop();
    if (next) this.fly(next);
  }

  private fly({ resourceID, roleName }: Arrival): void {
    const banner = this.bannerNode;
    const greeting = distTitleMoveDescList[resourceID] ?? '';
    // A function, because `replace` would change a name that contains "$&".
    this.greetingLabel.text = greeting.replace('roleName', () => roleName);
    this.greetingNode.active = greeting !== '';
    this.title ??= SkeletonView.create(this.titleNode, 'Title');
    const { title } = this;
    title.hide();
    void title.load(figurePath(MODEL_TYPE.SKILL, resourceID)).then((isThere) => isThere && title.loop());
    const { x, y, scale } = battleServerData.battleCurrentMapId ? PLACES.battle : PLACES.town;
    banner.setPosition(OUT_OF_SIGHT, y);
    banner.setScale(scale);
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
