/*
 * Lays out the guide's overlay on a 1600 by 720 root that fills the screen. The spotlight comes
 * first, so the speaker, the exhibits and the talk panel lie in front of its dark cover. Parts
 * that only some rows need start inactive, and BeginnerGuideForm switches them on for the row it
 * shows. Names such as 'webViewNode' match fields of that class, so both must change together.
 */
import { button, COLOR, column, FONT, label, picture, row, unseen } from '../../components/kit';
import { feature, Mask, prefab, type Ui, WebView } from '../../engine';
import { COLUMN_X, cardShowcase, modelIntro, showcase, speaker, talkPanel, waitCover } from '../guide/look';
import { Spotlight } from '../guide/Spotlight';
import { BeginnerGuideForm } from './BeginnerGuideForm';

/**
 * The inverted mask draws the cover outside `maskNode`, so that node's size is the size of the
 * hole. It starts at zero and inactive until a row needs it. The prompt starts with no width and
 * grows with its text: a label 100 wide gives 140 with the padding.
 */
const spotlight = (ui: Ui<Spotlight>) =>
  ui.plain({ name: 'spotlight', with: [Spotlight] }, [
    ui.node('maskNode', { size: [0, 0], with: [feature(Mask, { inverted: true })], active: false }, [
      ui.node('maskBottomBgNode', { sprite: picture('mask'), size: [1800, 1200], blocker: true }),
    ]),
    ui.node('pointerNode', { active: false }, [
      ui.node('boxRingNode', { sprite: 'image/form/guide/ring_box', size: [82, 82] }),
      ui.node('roundRingNode', { sprite: 'image/form/guide/ring_round', size: [162, 162] }),
      ui.node('fingerNode', {}, [ui.plain({ sprite: 'image/form/town/finger', scale: 1.2 })]),
      ui.node(
        'clickDescNode',
        {
          sprite: 'image/form/guide/prompt',
          size: [0, 52],
          layout: { resize: 'container', padding: { left: 20, right: 20, top: 0, bottom: 0 } },
        },
        [label(ui, 'clickDescLabel', { fontSize: FONT.value, bold: true, color: COLOR.ink, at: [0, 1] })],
      ),
    ]),
  ]);

// The root is no `blocker`: the dark cover in `spotlight` keeps touches away, except in its hole.
export default prefab(BeginnerGuideForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  spotlight(ui.for(Spotlight)),
  speaker(ui, { skeleton: { path: 'spine/scenes/0x14d00020/root', play: 'IDLE1' }, active: false }),
  cardShowcase(ui),
  modelIntro(ui, { at: [COLUMN_X, 104] }),
  showcase(
    ui,
    'openFormNode',
    [640, 240],
    [
      column(ui, { gap: 16 }, [
        label(ui, 'openFormLabel', { fontSize: 34, bold: true, color: COLOR.yolk, maxWidth: 600 }),
        row(ui, { bind: 'addFormNode', gap: 16, size: [0, 96] }, []),
      ]),
    ],
  ),
  ui.node('webViewNode', { size: [720, 405], at: [COLUMN_X, 110], with: [WebView], active: false }),
  talkPanel(ui, [
    button(ui, 'skipBattleGuideBtn', { text: '跳过战斗引导', kind: 'secondary', width: 190, active: false }),
  ]),
  waitCover(ui),
  unseen(ui),
]);
