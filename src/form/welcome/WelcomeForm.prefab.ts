/*
 * Lays out the login screen as a tree of nodes, from the backdrop up to the controls at the edges.
 * Nodes whose names match fields of WelcomeForm are the ones that the form fills, shows and hides
 * at run time; the rest is fixed decoration. Renaming one here therefore means renaming the field
 * too.
 */
import { button, COLOR, FONT, featureButton, onPicture, picture, plate, row } from '../../components/kit';
import { prefab } from '../../engine';
import { WelcomeForm } from './WelcomeForm';
import { figures, LOGO, WALL } from './wall';

/**
 * Number of empty labels made for links. showAgreementLinks fills them by index and hides the
 * surplus, so with two links the third label disappears; a fourth link would get no label.
 */
const MOST_AGREEMENTS = 3;
const ON_PLATE = { fontSize: FONT.note, bold: true, color: COLOR.enamel } as const;
/**
 * The plate starts with width 0 and grows with its content: a link row 200 wide gives 12 + 176 + 4
 * + 200 + 12 = 404.
 */
const AGREEMENT_ROW = {
  kind: 'horizontal',
  spacingX: 4,
  resize: 'container',
  padding: { left: 12, right: 12, top: 0, bottom: 0 },
} as const;

/**
 * Some nodes share a position on purpose. The grey lamp and the tick cover the green lamp and the
 * empty box, so they must come later among their siblings. startGameBtn and connectingNode both
 * sit at y -228 because the form shows one in place of the other.
 */
export default prefab(WelcomeForm, { size: [1600, 720], widget: 'fill', blocker: true }, (ui) => [
  ui.node('bgNode', WALL, figures(ui)),
  ui.node('logoNode', LOGO),
  ui.plain({
    sprite: 'image/form/welcome/motto',
    size: [324, 42],
    at: [0, 110],
    label: { text: '一灶一城 · 一碗一兵', fontSize: FONT.body, bold: true, color: COLOR.enamel },
  }),

  ui.button('switchGroupBtn', { sprite: 'image/form/welcome/server', at: [0, -141] }, [
    ui.node('bottomBarNode', {}, [
      ui.plain({ sprite: picture('lamp_green'), at: [-158, 0] }),
      ui.node('closedNode', { sprite: picture('lamp_grey'), at: [-158, 0], active: false }),
      ui.label('groupNameLabel', {
        fontSize: FONT.body,
        bold: true,
        color: COLOR.enamel,
        anchor: [0, 0.5],
        at: [-136, 0],
      }),
    ]),
    ui.text('换区', { fontSize: FONT.note, bold: true, color: COLOR.yolk, at: [138, 0] }),
    ui.plain({ sprite: 'image/form/welcome/more', at: [166, 0] }),
  ]),
  button(ui, 'startGameBtn', { text: '开始游戏', look: 'l', width: 264, scale: 1.3, at: [0, -228] }, [
    ui.plain({ sprite: 'image/icon/fire', at: [-92, 2], scale: 0.9 }),
  ]),
  ui.node('connectingNode', { at: [0, -228] }, [
    plate(ui, { size: [344, 84] }, [
      ui.text('正在连接游戏......', { fontSize: FONT.name, bold: true, color: COLOR.enamel }),
    ]),
  ]),

  ui.plain({ sprite: picture('plate'), size: [0, 44], at: [0, -320], layout: AGREEMENT_ROW }, [
    ui.button('agreementBtn', { size: [176, 44] }, [
      ui.plain({ sprite: picture('check_off'), at: [-74, 0], scale: 0.8 }),
      ui.node('selectAgreementNode', { sprite: picture('check_on'), at: [-74, 0], scale: 0.8 }),
      ui.text('我已阅读并同意', { ...ON_PLATE, at: [16, 0] }),
    ]),
    row(
      ui,
      { bind: 'platformAgreementNode', gap: 4 },
      Array.from({ length: MOST_AGREEMENTS }, () => ui.text('', { ...ON_PLATE, lineHeight: 44 })),
    ),
  ]),

  featureButton(ui, 'noticeBtn', { icon: 'task', text: '公告', at: [0, 310], widget: { left: 16 } }),
  featureButton(ui, 'loginAccountBtn', { icon: 'key', text: '密码', at: [0, 220], widget: { left: 16 } }),
  featureButton(ui, 'switchAccountBtn', { icon: 'friend', text: '账号', at: [0, 310], widget: { right: 16 } }),
  featureButton(ui, 'ttAwardBtn', { icon: 'gift', text: '奖励', at: [0, 220], widget: { right: 16 } }),
  ui.label('versionLabel', { ...onPicture(FONT.note), anchor: [0, 0.5], at: [0, -344], widget: { left: 16 } }),
]);
