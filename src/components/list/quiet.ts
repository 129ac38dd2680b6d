import { feature, Label, Node, register, Sprite } from '../../engine';
import { setPicture } from '../base/pictures';
import { COLOR, FONT } from '../kit';
import { ListCompanion, type ScrollList } from './ScrollList';

/** The pictures to choose from. `content/art/quiet.ts` draws them, and says what each is for. */
type Scene = 'search' | 'table' | 'steamer' | 'shelf' | 'ledger' | 'queue';

const SCENE = { width: 304, height: 200 };
/** The height of the line of text below the picture, with the room around it. */
const LINE_HEIGHT = 44;
/** If the picture had to be smaller than this, nobody could recognise it, so it does not show. */
const SMALLEST = 0.55;

/** Shows a small picture and a line of text where its list is empty. */
export class Quiet extends ListCompanion {
  scene: Scene = 'ledger';
  /** The line for a list without rows. */
  none = '';
  /** The line below a few rows. If it is empty, nothing shows there. */
  more = '';
  color: string = COLOR.text;

  private picture: Node | null = null;

  /** Changes the lines, for lists that show other kinds of records on each tab. Call it before the list is filled. */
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
    Object.assign(words.addComponent(Label), { fontSize: FONT.body, color: this.color });
    whole.addChild(scene);
    whole.addChild(words);
    this.node.addChild(whole, 0);
    return whole;
  }
}
register('Quiet', Quiet);

/**
 * For the `with` of a list in a prefab. `none` is the line for an empty list, `more` the one below a few rows.
 * On a dark ground the line needs another colour.
 *
 *     ui.scrollList('logListNode', { size: [860, 500], with: [quiet('ledger', '账本还是新的，一笔也没有')] })
 */
export const quiet = (scene: Scene, none: string, more = '', color: string = COLOR.text) =>
  feature(Quiet, { scene, none, more, color });
