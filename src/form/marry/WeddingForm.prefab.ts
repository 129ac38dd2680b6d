/*
 * Lays out the wedding window: the couple and the proposal's text on the left, the grades of
 * wedding, a status line and the buttons on the right. The node names match the fields of
 * WeddingForm, which fills them and decides what is visible.
 */
import {
  button,
  COLOR,
  editBox,
  FONT,
  HEADING,
  heading,
  label,
  onPicture,
  POPUP,
  panel,
  plate,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { marryPicture, ROSE } from './look';
import { WeddingForm } from './WeddingForm';

/**
 * The middles of the two columns. The stage, 620 wide, spans -560 to 60 and the list, 484 wide,
 * spans 76 to 560, which leaves a gap of 16.
 */
const [LEFT_X, RIGHT_X] = [-250, 318];
/** The distance of each figure from the middle of the picture. */
const APART = 190;
/**
 * Narrower than the plates of 200, so that a long name keeps 10 free on either side.
 */
const NAME = { ...onPicture(FONT.body), maxWidth: 180 };

/**
 * Several nodes share a place because WeddingForm shows just one set at a time: the question mark
 * or the mate's figure, and one of three sets of buttons. Refuse (78 to 258) and agree (274 to
 * 558) together cover the same width as the single buttons.
 */
export default prefab(WeddingForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -34], title: '举办婚礼', close: 'closeBtn' }, [
    stage(ui, { size: [620, 420], color: ROSE, focus: [0, 10], at: [LEFT_X, 42] }, [
      ui.plain({ sprite: marryPicture('arch') }),
      ui.node('roleNode', { at: [-APART, -138] }),
      ui.node('mateRoleNode', { at: [APART, -138] }),
      ui.node('noMateNode', { at: [APART, -50] }, [text(ui, '？', onPicture(96))]),
      plate(ui, { size: [200, 38], at: [-APART, -176] }, [label(ui, 'roleNameLabel', NAME)]),
      plate(ui, { size: [200, 38], at: [APART, -176] }, [label(ui, 'mateNameLabel', NAME)]),
      button(ui, 'chooseMateBtn', { text: '选择对象', kind: 'secondary', look: 's', width: 130, at: [0, -176] }),
    ]),
    heading(ui, '求婚宣言', { width: 612, at: [LEFT_X, -194] }),
    editBox(ui, 'weddingNoticeEditBox', { width: 616, at: [LEFT_X, -242] }),
    heading(ui, '选择婚礼', { width: 480, at: [RIGHT_X, 234] }),
    ui.scrollList('weddingTypeNode', { size: [484, 300], at: [RIGHT_X, 64] }),
    section(ui, { size: [484, 100], light: true, at: [RIGHT_X, -138] }, [
      label(ui, 'statusLabel', { ...HEADING, color: COLOR.chilliDark, lineHeight: 28, wrapWidth: 450 }),
    ]),
    button(ui, 'postWeddingBtn', { text: '求婚', look: 'l', width: 480, at: [RIGHT_X, -234] }),
    button(ui, 'sureMarryBtn', { text: '确认结婚', look: 'l', width: 480, at: [RIGHT_X, -234] }),
    button(ui, 'refuseMarryBtn', { text: '拒绝', kind: 'secondary', look: 'l', width: 180, at: [RIGHT_X - 150, -234] }),
    button(ui, 'agreeMarryBtn', { text: '同意', look: 'l', width: 284, at: [RIGHT_X + 98, -234] }),
  ]),
);
