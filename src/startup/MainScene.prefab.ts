/*
 * Lays out the main scene's node tree as a prefab, which `Main` instantiates and whose children it
 * moves onto the canvas. `MainScene` then looks up nodes such as `web`, `app`, `infoNode` and
 * `Node/Label` by name, so a renamed node has to change there too. The loading texts sit in
 * `infoNode`, which is destroyed together with the splash once the welcome screen is open.
 */
import { COLOR, FONT, Strips } from '../components/kit';
import { Motion } from '../components/kit/Motion';
import { Camera, feature, type NodeOptions, prefab } from '../engine';
import { PUBLICATION_NOTICE } from '../env';
import './MainScene';

/**
 * Each entry is one row, 32 apart from y -220, so these two stand at -220 and -252, above the
 * publication line at -310.
 */
const HEALTH_NOTICE = [
  '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。',
  '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
];
const FILL: NodeOptions = { widget: 'fill' };
/**
 * Both splashes start inactive: `MainScene.start` shows one and destroys the other.
 */
const SPLASH: NodeOptions = { ...FILL, sprite: 'image/form/base/backdrop', with: [Strips], active: false };

/** Three dots that hop one after another while the first screen loads, which can take 20 seconds. */
const PEAS = [0, 1, 2];
/**
 * The waits before and after a hop add up to 0.8, so each dot's sequence lasts 1.3 seconds and the
 * offsets stay. Dot 2 waits 0.4, hops for 0.5 and rests 0.4.
 */
const hop = (i: number) =>
  feature(Motion, {
    steps: [
      [0.2 * i, { y: 0 }],
      [0.25, { y: 16 }],
      [0.25, { y: 0 }],
      [0.8 - 0.2 * i, { y: 0 }],
    ],
  });

/** The canvas of the game. The order matters: battles are drawn over the town and under the screens. */
export default prefab(null, {}, (ui) => [
  ui.plain({ name: 'MainUICamera' }),
  ui.plain({ name: 'SceneCamera', with: [Camera] }),
  ui.plain({ name: 'MainScene', ...FILL }),
  ui.plain({ name: 'BattleScene', ...FILL }),
  ui.plain({ name: 'GameUI', ...FILL }),
  ...['app', 'web'].map((name) =>
    ui.plain({ name, ...SPLASH }, [ui.plain({ sprite: 'image/form/welcome/logo', at: [0, 60] })]),
  ),
  ui.plain({ name: 'infoNode' }, [
    ui.plain({ at: [0, -112] }, [
      ...PEAS.map((i) =>
        ui.plain({ at: [(i - 1) * 34, 0] }, [
          ui.plain({ with: [hop(i)] }, [ui.text('●', { fontSize: 32, color: COLOR.mint })]),
        ]),
      ),
    ]),
    ui.text('正在备菜…', { fontSize: FONT.body, color: COLOR.mint, at: [0, -154] }),
    ...HEALTH_NOTICE.map((line, i) =>
      ui.text(line, { fontSize: FONT.body, color: COLOR.mint, at: [0, -220 - i * 32] }),
    ),
    ui.text(PUBLICATION_NOTICE, { fontSize: FONT.note, color: COLOR.mint, at: [0, -310] }),
  ]),
  ui.plain({ name: 'Node' }, [ui.text('', { name: 'Label', fontSize: FONT.note, color: COLOR.mint, at: [0, 340] })]),
]);
