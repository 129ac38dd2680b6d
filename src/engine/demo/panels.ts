/*
 * Describes the panels of the demo page and brings them to life. Small helpers build nested
 * entries, which are only descriptions; each panel's view is made of them. Once a view has become
 * nodes, the caller passes its root to the optional `run`, which finds children by the names given
 * in the view, so a name has to be changed in both places. What needs loaded assets, timers or
 * listeners is done in `run`, since it works on real nodes. Panels with many buttons share one
 * function that makes taps visible.
 */
import { Skeleton } from '../anim/skeleton';
import type { SkeletonData } from '../anim/skeletonData';
import { tween } from '../anim/tween';
import { assets } from '../assets/assets';
import type { Entry, Options } from '../assets/entry';
import { feature } from '../assets/feature';
import { prefab } from '../assets/prefab';
import { ui } from '../assets/ui';
import { AudioSource } from '../audio';
import { Component } from '../core/component';
import { Node } from '../core/node';
import { Button } from '../ui/button';
import { Camera } from '../ui/camera';
import { EditBox } from '../ui/editBox';
import { CacheMode, Label } from '../ui/label';
import { Mask } from '../ui/mask';
import { RichText } from '../ui/richText';
import type { ScrollView } from '../ui/scrollView';
import { Sprite } from '../ui/sprite';
import { Toggle } from '../ui/toggle';
import { WebView } from '../ui/webView';

/**
 * The title is the text of the panel's button in the menu. `run` is called after the panel has
 * been added to the canvas, and nobody waits for it, even where it is asynchronous.
 */
interface Panel {
  title: string;
  view: Entry;
  /** Starts what moves on the panel or answers to taps. */
  run?(panel: Node): void;
}

const INK = '#3B2320';
/**
 * `picture` is declared further down. This works because no panel is built until `panels` is
 * filled, when all the helpers exist.
 */
const panel = (children: Entry[]): Entry => prefab(null, {}, () => [picture('form/base/backdrop'), ...children]);
/**
 * The options are spread last, so they replace the size and colour given here: the font sizes
 * panel passes its own `fontSize` this way.
 */
const note = (text: string, x: number, y: number, options = {}): Entry =>
  ui.text(text, { at: [x, y], fontSize: 16, color: '#BFE0D2', ...options });
const picture = (path: string, options: Options = {}): Entry => ui.plain({ sprite: `image/${path}`, ...options });
/**
 * `fillShare` runs from 0, nothing, to 1, the whole picture. The pictures panel tries both ends
 * and values close to them, such as 0.99, where errors in the sector's shape show most easily.
 */
const sector = (fillStart: number, fillShare: number): Options['sprite'] => ({
  path: 'image/icon/gem',
  fillStart,
  fillShare,
});

/**
 * An option replaces the whole value here and is not merged with it. A caller that passes `with`
 * has to list Button again, and one that passes `label` has to repeat the colour and weight.
 */
const button = (text: string, options: Options = {}): Entry =>
  ui.plain({
    sprite: 'image/form/base/button_primary_m',
    size: [150, 50],
    with: [Button],
    label: { text, color: INK, bold: true },
    ...options,
  });

/**
 * The lists panel gives this class to `ui.for` and the text `list`, equal to the field's name, to
 * `scrollView`. Keep the two names the same.
 */
class ListPanel extends Component {
  list: ScrollView | null = null;
}

/** Moves four dots to where the corners of the node "target" must be, so that one sees errors in its place. */
class Corners extends Component {
  /**
   * Runs once, so the corners are not followed later. Dots and target hang under the same parent
   * and therefore still move together when that parent does. The parent must have a child called
   * `target`.
   */
  override start(): void {
    const target = this.node.parent!.child('target')!;
    const dots = this.node.children;
    // The sides as shares of the size, counted from the anchor. An anchor of 0.5 gives -0.5 and
    // 0.5. The anchor [1, 0.25] on a target of 120 by 80 gives x from -120 to 0 and y from -20 to
    // 60.
    const xs = [-target.anchorX, 1 - target.anchorX];
    const ys = [-target.anchorY, 1 - target.anchorY];
    dots.forEach((dot, i) => {
      // The lowest bit of `i` picks the x and the next bit the y, so dots 0 to 3 take each corner
      // once. A fifth dot would find no y. Going through world coordinates puts the turns,
      // mirrorings and scales of all parents to the test.
      dot.worldPosition = target.toWorld({ x: xs[i % 2]! * target.width, y: ys[i >> 1]! * target.height });
    });
  }
}

/**
 * Exactly four dots, one for each corner that `Corners` works out. Their node has to be a sibling
 * of the target, as it is in `placed`.
 */
const dots = (): Entry =>
  ui.plain(
    { with: [Corners] },
    [0, 1, 2, 3].map(() => ui.plain({ size: [8, 8], sprite: 'image/form/base/toast' })),
  );

/** A picture under a parent that turns, mirrors or stretches it. It is not symmetric, so that errors show. */
const placed = (at: [number, number], options: Options, anchor: [number, number] = [0.5, 0.5]): Entry =>
  ui.plain({ at, ...options }, [
    ui.plain({ name: 'target', sprite: 'image/icon/guild', size: [120, 80], anchor }),
    dots(),
  ]);

/**
 * The children follow the background inside the same mask, so a masked entry among them is cut by
 * both masks. Options are spread last: passing `with` would replace the mask itself.
 */
const masked = (at: [number, number], mask: Partial<Mask>, options: Options = {}, children: Entry[] = []): Entry =>
  ui.plain({ at, size: [160, 120], with: [feature(Mask, mask)], ...options }, [
    picture('form/welcome/background', { scale: 0.4 }),
    ...children,
  ]);

/**
 * The keys serve as prefab names, as names of the menu's buttons and as values of `panel` in the
 * query. `sprites` and `none` must not be used, since the page gives them a meaning of its own.
 * The order here is that of the menu, where `sprites` stands first at x -700 and `pictures` next
 * at -572.
 */
export const panels: Record<string, Panel> = {
  pictures: {
    title: '图片',
    view: panel([
      note('切片 sliced', -600, 230),
      picture('form/base/panel', { at: [-600, 80], size: [220, 200] }),
      picture('form/base/panel', { at: [-380, 80], size: [120, 240] }),
      picture('form/base/panel', { at: [-260, 80], size: [60, 60] }),
      note('灰 grey · 染色 tint · 透明 opacity', 0, 230),
      ...[{}, { grey: true }, { color: '#8FD0FF' }, { color: '#ffffff60' }].map((look, i) =>
        ui.plain({ at: [-120 + i * 90, 150], size: [80, 80], sprite: { path: 'image/icon/chest', ...look } }),
      ),
      ui.plain({ at: [-120, 40], opacity: 128 }, [
        picture('icon/bag', { scale: 1.5 }),
        picture('icon/key', { at: [90, 0], opacity: 128 }),
      ]),
      note('扇形 radial fill', 480, 230),
      ...[0, 0.1, 0.25, 0.4, 0.5, 0.62, 0.75, 0.99, 1].map((share, i) =>
        ui.plain({
          at: [340 + (i % 5) * 80, 150 - Math.floor(i / 5) * 90],
          size: [70, 70],
          sprite: sector(0.25, share),
        }),
      ),
    ]),
  },
  texts: {
    title: '文字',
    view: panel([
      ...[14, 16, 18, 20, 24, 30].map((fontSize, i) =>
        note(`厨灶守城，第${fontSize}号字 Aa123`, -560, 230 - i * 44, { fontSize }),
      ),
      ...[1.2, 1.5, 3].map((width, i) =>
        ui.text('描边文字 ×99', {
          at: [-200, 220 - i * 60],
          fontSize: 26,
          bold: true,
          color: '#FFF7E4',
          outline: { color: INK, width },
        }),
      ),
      ui.text(
        '换行的长文字在任意两个汉字之间断开，高度随之增长。English words stay whole, and numbers like 12345 too.',
        { at: [180, 160], wrapWidth: 300, align: 'left', fontSize: 20, color: '#FFB938' },
      ),
      ui.text('转过的字', { at: [-200, 20], angle: 30, fontSize: 28, color: '#FFF7E4' }),
      ui.text('0', {
        name: 'digits',
        at: [-200, -80],
        fontSize: 40,
        bold: true,
        cacheMode: CacheMode.CHAR,
        color: '#FFB938',
        outline: { color: INK, width: 3 },
      }),
      ui.plain({
        name: 'rich',
        at: [180, -60],
        with: [
          feature(RichText, {
            wrapWidth: 320,
            fontSize: 20,
            align: 'left',
            text: '<color=#FFB938>小明</color>：今天吃<b>饺子</b>！<img src=chilli><img src=garlic> 一起来守城吧 <i>未知标签</i>',
          }),
        ],
      }),
      ...Array.from({ length: 20 }, (_, i) =>
        ui.plain({
          at: [420 + (i % 2) * 190, 240 - Math.floor(i / 2) * 50],
          size: [180, 40],
          sprite: 'image/form/base/toast',
          with: [
            feature(EditBox, {
              placeholder: `请输入${i + 1}`,
              fontSize: 18,
              align: 'left',
              multiline: i === 19,
              password: i === 1,
            }),
          ],
        }),
      ),
    ]),
    // The text in the view names its images by `src`; the atlas they come from can only be set
    // once it is loaded. The digits start after that too.
    async run(panel) {
      panel.child('rich')!.getComponent(RichText)!.imageAtlas = await assets.load('image/icon', 'spriteAtlas');
      const digits = panel.child('digits')!.getComponent(Label)!;
      let count = 0;
      // Each call writes the number and asks for the next call. It counts calls and not time: call
      // 0 shows 0.0, call 1 shows 0.1 and call 15 shows 1.0, so with slow frames it falls behind a
      // clock.
      const tick = () => {
        digits.text = (count++ / 15).toFixed(1);
        panel.after(1 / 15, tick);
      };
      tick();
    },
  },
  places: {
    title: '位置',
    view: panel([
      note('每张图的四角都应各有一个圆点', 0, 260),
      placed([-600, 100], {}),
      placed([-400, 100], { angle: 30 }),
      placed([-200, 100], { scale: [-1, 1] }),
      placed([0, 100], { angle: 30, scale: [-1, 1] }),
      placed([200, 100], { angle: -60, scale: [1, -1.5] }),
      placed([420, 60], { angle: 45 }, [0, 0]),
      placed([640, 100], { angle: 200, scale: [0.5, -1] }, [1, 0.25]),
      ui.plain({ at: [-400, -120], angle: 20, scale: [1.4, 0.7] }, [
        placed([0, 0], { angle: -20, scale: [-0.8, 1.2] }),
      ]),
    ]),
  },
  masks: {
    title: '遮罩',
    view: panel([
      masked([-600, 140], {}),
      masked([-400, 140], { shape: 'ellipse' }),
      masked([-200, 140], {}, { angle: 25 }),
      masked([0, 140], {}, {}, [masked([60, 40], { shape: 'ellipse' }, {}, [picture('icon/chest')])]),
      masked([250, 140], {}, {}, [
        ui.plain({ size: [80, 60], with: [feature(Mask, { inverted: true, shape: 'ellipse' })] }, [
          picture('form/base/toast', { size: [300, 300] }),
        ]),
      ]),
      note('洞里的按钮可以点，外面点不到', 0, 20),
      button('洞里', { name: 'inside', at: [0, -80] }),
      button('洞外', { name: 'outside', at: [300, -80] }),
      ui.plain({ at: [0, -80], size: [220, 90], with: [feature(Mask, { inverted: true, shape: 'ellipse' })] }, [
        ui.plain({ size: [1600, 180], sprite: { path: 'image/form/base/toast', color: '#ffffffc0' }, blocker: true }),
      ]),
      ui.plain({ at: [-500, -80], size: [0, 0], with: [feature(Mask, { inverted: true })] }, [picture('icon/cat')]),
    ]),
    run: answer,
  },
  touches: {
    title: '点击',
    view: panel([
      ...[0, 1, 2, 3, 4].map((i) => button(`按钮${i}`, { name: `button${i}`, at: [-400 + i * 180, 120] })),
      button('停用', { name: 'off', at: [500, 120] }),
      ui.plain({ name: 'toggle', at: [600, 0], size: [40, 40], sprite: 'image/form/base/section', with: [Toggle] }, [
        picture('icon/clover', { name: 'mark' }),
      ]),
      ui.plain({ name: 'popup', at: [-100, 40], size: [420, 260], sprite: 'image/form/base/panel', blocker: true }, [
        button('上层', { name: 'above' }),
      ]),
    ]),
    // The popup covers x from -310 to 110 and blocks touches. Buttons 1 and 2 lie wholly under it
    // and must not answer, button 3 is covered only up to x 110, and buttons 0 and 4 are free.
    run(panel) {
      // This button gets a listener from `answer` like the others, so a tap that wrongly came
      // through would show on its label.
      panel.child('off')!.getComponent(Button)!.interactable = false;
      const toggle = panel.child('toggle')!;
      // The view cannot refer to a node that does not exist yet, so the toggle learns of its mark
      // here.
      toggle.getComponent(Toggle)!.mark = toggle.child('mark');
      answer(panel);
    },
  },
  lists: {
    title: '列表',
    view: panel([
      ui.for(ListPanel).scrollView(
        'list',
        { at: [-300, 0], size: [500, 420], sprite: 'image/form/base/section', content: { size: [500, 3000] } },
        Array.from({ length: 30 }, (_, i) =>
          ui.plain(
            {
              name: `row${i}`,
              at: [0, -50 - i * 100],
              size: [480, 90],
              sprite: 'image/form/base/section_light',
              blocker: true,
            },
            [ui.text(`第${i + 1}行`, { at: [-160, 0], color: INK }), button('前往', { name: `go${i}`, at: [150, 0] })],
          ),
        ),
      ),
    ]),
    run: answer,
  },
  camera: {
    title: '镜头',
    view: panel([
      ui.plain({ name: 'camera', with: [feature(Camera, { layers: [1] })] }),
      ui.plain(
        { layer: 1 },
        Array.from({ length: 12 }, (_, i) => button(`房${i}`, { name: `house${i}`, at: [-1200 + i * 220, 60] })),
      ),
      note('镜头在动，下面的按钮不动', 0, -100),
      button('固定', { name: 'fixed', at: [0, -160] }),
    ]),
    // The houses are on layer 1, the one given to the camera, and reach from x -1200 to 1220,
    // beyond what fits on the screen. Tapping them while the camera moves shows whether touches
    // follow the view; the button `fixed` is on another layer and stays in place.
    run(panel) {
      const camera = panel.child('camera')!;
      tween(camera).to(3, { x: 500 }).to(3, { x: -500 }).forever().start();
      answer(panel);
    },
  },
  figures: {
    title: '角色',
    view: panel([]),
    // Looks and skeletons are each taken in turn, in two rows of twelve. Figure 13 stands at x
    // -540, y -160 and has the second look. The folder must hold at least one skeleton, or the
    // remainder gives no valid index.
    async run(panel) {
      const figures = await assets.loadDir('spine', 'skeleton');
      const looks = [{}, { color: '#8FD0FF' }, { paused: true }, { mirrored: true }];
      // The panel may have been destroyed during the loading, and then no figure is made.
      for (let i = 0; i < 24 && panel.isValid; i++) {
        // `mirrored` is no property of a skeleton, so it is split off and becomes a negative scale
        // of the node. The default gives the other looks a value.
        const { mirrored, ...look } = { mirrored: false, ...looks[i % looks.length] };
        stand(panel, figures[i % figures.length]!, -660 + (i % 12) * 120, i < 12 ? 100 : -160, look).setScale(
          mirrored ? -1 : 1,
          1,
        );
      }
    },
  },
  crowd: {
    title: '五百',
    view: panel([]),
    // Ten rows of fifty, close enough to overlap. Figure 123 is in column 23 of row 2, at x -57, y
    // 140. As with the figures, a panel that ended during the loading gets none.
    async run(panel) {
      const figures = await assets.loadDir('spine', 'skeleton');
      for (let i = 0; i < 500 && panel.isValid; i++) {
        stand(panel, figures[i % figures.length]!, -770 + (i % 50) * 31, 250 - Math.floor(i / 50) * 55).setScale(0.5);
      }
    },
  },
  sounds: {
    title: '声音',
    view: panel([button('音乐', { name: 'music', at: [-100, 0] }), button('音效', { name: 'effect', at: [100, 0] })]),
    // The buttons answer only once both sounds are loaded, since the listeners are added after the
    // wait.
    async run(panel) {
      const source = panel.addComponent(AudioSource);
      // `Promise.all` keeps the order of the names, whichever sound arrives first, so the two
      // variables match the list.
      const [music, click] = await Promise.all(
        ['town_1', 'button_click'].map((name) => assets.load(`sound/${name}`, 'sound')),
      );
      source.clip = music!;
      source.loop = true;
      // Browsers play it only after the first touch.
      source.play();
      // The state is asked at each tap, so the button also starts the music when the call above
      // could not.
      panel.child('music')!.on('click', () => (source.playing ? source.pause() : source.play()));
      panel.child('effect')!.on('click', () => source.playOnce(click!));
    },
  },
  pages: {
    title: '网页',
    view: panel([ui.plain({ name: 'web', size: [700, 400], with: [feature(WebView, { url: '/gallery.html' })] })]),
  },
};

/**
 * Gives back the node so that callers can scale it. The look is assigned after the data and may
 * hold any property of the skeleton.
 */
function stand(panel: Node, data: SkeletonData, x: number, y: number, look: Partial<Skeleton> = {}): Node {
  const node = new Node();
  const figure = node.addComponent(Skeleton);
  // The data has to be set before the next line, which picks from the names of its animations.
  Object.assign(figure, { data, ...look });
  // Takes the first animation with `walk` or `move` in its name, in lower case, or else the first
  // of all: `idle, walk_1` gives `walk_1`, and `idle, hit` gives `idle`.
  figure.play(figure.names.find((name) => /walk|move/.test(name)) ?? figure.names[0] ?? '', true);
  node.setPosition(x, y);
  panel.addChild(node);
  return node;
}

/** Makes every button of the panel show that it was tapped. */
function answer(panel: Node): void {
  // Only buttons that exist at this moment get a listener. Each needs a Sprite on its own node and
  // a label to be found from it, as `button` makes them.
  for (const { node } of panel.findComponents(Button)) {
    node.on('click', () => {
      const label = node.findComponent(Label)!;
      // One mark is added for each tap, so a tap that counts twice can be seen, while the colour
      // changes only the first time.
      label.text = `${label.text}!`;
      node.getComponent(Sprite)!.color = '#BFE0D2';
    });
  }
}
