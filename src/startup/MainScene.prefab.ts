import { COLOR, Strips } from '../components/kit';
import { Camera, type NodeOptions, prefab } from '../engine';
import { PUBLICATION_NOTICE } from './env';
import './MainScene';

const HEALTH_NOTICE = [
  '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。',
  '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
];
const FILL: NodeOptions = { widget: 'fill' };
const SPLASH: NodeOptions = { ...FILL, sprite: 'image/form/base/backdrop', with: [Strips], active: false };

/** What stands on the canvas. The order counts: battles come over the town and under the screens. */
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
    ...HEALTH_NOTICE.map((line, i) => ui.text(line, { fontSize: 20, color: COLOR.mint, at: [0, -220 - i * 32] })),
    ui.text(PUBLICATION_NOTICE, { fontSize: 16, color: COLOR.mint, at: [0, -310] }),
  ]),
  ui.plain({ name: 'Node' }, [ui.text('', { name: 'Label', fontSize: 16, color: COLOR.mint, at: [0, 340] })]),
]);
