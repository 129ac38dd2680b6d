import { feature, Label, Node, register, Sprite } from '../../engine';
import { setPicture } from '../base/pictures';
import { COLOR } from '../kit';
import { ListCompanion, type ScrollList } from './ScrollList';

/** What each scene tells stands beside its drawing, in content/art/quiet.ts. */
type Scene = 'search' | 'table' | 'steamer' | 'shelf' | 'ledger' | 'queue';

const SCENE = { width: 304, height: 200 };
/** The line below it, with the room around. */
const LINE_HEIGHT = 44;
/** A smaller picture would be a blot. */
const SMALLEST = 0.55;

/** Fills what its list leaves free with one quiet picture and a line. */
export class Quiet extends ListCompanion {
  scene: Scene = 'ledger';
  /** Said when there are no rows at all. */
  none = '';
  /** Said below a few rows; without it, their rest stays free. */
  more = '';
  color: string = COLOR.text;

  private picture: Node | null = null;

  /** For lists whose records change their kind with a tab; counts from the next filling. */
  say(none: string, more = ''): void {
    this.none = none;
    this.more = more;
  }

  override onRows(list: ScrollList, count: number, height: number): void {
    const line = count ? this.more : this.none;
    const free = list.viewHeight - height;
    const scale = Math.min(1, (free - LINE_HEIGHT) / SCENE.height, this.node.width / SCENE.width);
    const isShown = line !== '' && scale >= SMALLEST;
    if (!isShown) {
      if (this.picture) this.picture.active = false;
      return;
    }
    this.picture ??= this.draw();
    this.picture.active = true;
    this.picture.y = (free - list.viewHeight) / 2;
    const [scene, words] = this.picture.children as [Node, Node];
    scene.setScale(scale);
    scene.y = LINE_HEIGHT / 2;
    words.y = (-SCENE.height * scale) / 2;
    Object.assign(words.getComponent(Label)!, { maxWidth: this.node.width - 16, text: line });
  }

  private draw(): Node {
    const [scene, words, whole] = [new Node('scene'), new Node('line'), new Node('quiet')];
    void setPicture(scene.addComponent(Sprite), `image/form/quiet/${this.scene}`);
    Object.assign(words.addComponent(Label), { fontSize: 20, color: this.color });
    whole.addChild(scene);
    whole.addChild(words);
    this.node.addChild(whole, 0);
    return whole;
  }
}
register('Quiet', Quiet);

/**
 * For the `with` of a list in a prefab: what it says when it has no rows, and what below a few of them.
 * On a dark ground the words need another colour.
 *
 *     ui.scrollList('logListNode', { size: [860, 500], with: [quiet('ledger', '账本还是新的，一笔也没有')] })
 */
export const quiet = (scene: Scene, none: string, more = '', color: string = COLOR.text) =>
  feature(Quiet, { scene, none, more, color });
