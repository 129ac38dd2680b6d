/*
 * Lays out the page for a first win's prize: a stage on top, and below it a figure, a section for
 * the spoken words and the button that closes the page. The stage serves two cases. A plain prize
 * stands between guestsNode's two groups of foods, while a card has its facts and a small battle
 * beside it in awardCardNode. Both nodes start hidden, so that neither shows before the kind of
 * prize is known.
 */
import {
  button,
  COLOR,
  column,
  FONT,
  fact,
  HEADING,
  LEFT,
  label,
  onPicture,
  POPUP,
  panel,
  picture,
  plate,
  row,
  section,
  stage,
  text,
  unseen,
} from '../../components/kit';
import { type Entry, Mask, prefab, type Ui } from '../../engine';
import { scenePath } from '../base/figurePaths';
import { ModelIntro } from '../guide/ModelIntro';
import { FirstPassAwardForm } from './FirstPassAwardForm';
import { resultPicture } from './result/look';

type Award = Ui<FirstPassAwardForm>;

const GUIDE_FIGURE = '0x14d00020';
/**
 * Shared by the facts, the divider and the description. The section around them is 326 wide, which
 * leaves 18 on either side.
 */
const FACTS_WIDTH = 290;

/**
 * In the stage's row the prize takes 250, the gap 16 and the card's facts 814, together 1080 of
 * the 1120 there are. Widening one of them has to be paid for by another.
 */
export default prefab(FirstPassAwardForm, POPUP, (ui) => [
  ...panel(ui, { size: [1180, 610], at: [0, -10], title: '领取奖励' }, [
    stage(ui, { size: [1120, 350], color: COLOR.rim, at: [0, 84] }, [
      ui.node('guestsNode', { active: false }, [guests(ui, -1), guests(ui, 1)]),
      row(ui, { gap: 16 }, [prize(ui), cardFacts(ui)]),
    ]),
    ui.plain({ skeleton: { path: scenePath(GUIDE_FIGURE), play: 'IDLE1' }, scale: [-0.82, 0.82], at: [-476, -262] }),
    section(ui, { size: [716, 164], at: [-32, -190] }, [
      text(ui, 'zez', { ...HEADING, ...LEFT, color: COLOR.rim, at: [-334, 56] }),
      label(ui, 'npcTalkLabel', {
        ...LEFT,
        anchor: [0, 1],
        fontSize: FONT.body,
        lineHeight: 32,
        wrapWidth: 668,
        at: [-334, 36],
      }),
    ]),
    button(ui, 'closeBtn', { text: '我知道了', look: 'l', width: 214, at: [452, -190] }),
  ]),
  unseen(ui),
]);

/** The prize on a platter, as a present from the village chief. */
function prize(ui: Award): Entry {
  // The awardNode is only an empty holder on the platter; FirstPassAwardForm puts the card or the
  // item into it.
  return ui.plain({ size: [250, 318] }, [
    ui.plain({ sprite: resultPicture('platter'), at: [0, 0] }),
    ui.node('awardNode', { scale: 1.6, at: [0, 16] }),
    plate(ui, { size: [150, 34], at: [0, -132] }, [
      row(ui, { gap: 0 }, [
        text(ui, '村长', { bold: true, color: COLOR.yolk }),
        text(ui, '的心意', { bold: true, color: COLOR.enamel }),
      ]),
    ]),
  ]);
}

/** Foods that cheer, for a prize that needs no introduction of its own. */
function guests(ui: Award, side: -1 | 1): Entry {
  // Here x counts outwards from the middle: with side -1, 270 becomes -270. Only the place is
  // mirrored, the picture itself is not turned.
  const guest = (x: number, i: number) => ui.plain({ sprite: resultPicture(`guard_${i}`), at: [side * x, 0] });
  const star = (x: number, y: number, i: number) =>
    ui.plain({ sprite: resultPicture(`confetti_${i}`), at: [side * x, y] });
  // The left group takes guard pictures 1 and 3 and the right one 2 and 4, so no guest appears
  // twice. The stars do repeat.
  return ui.plain({ at: [0, -62] }, [
    ui.plain({ sprite: resultPicture('board'), size: [330, 54], at: [side * 350, -70] }),
    guest(270, side < 0 ? 1 : 2),
    guest(426, side < 0 ? 3 : 4),
    star(206, 150, 1),
    star(316, 112, 2),
    star(398, 168, 3),
    star(486, 126, 1),
  ]);
}

function cardFacts(screen: Award): Entry {
  // Two builders are at work below: names given to ui belong to ModelIntro, which sits on
  // awardCardNode, and names given to screen belong to the form. That is why modelDescNode is
  // built with screen although it lies among the intro's facts: the form itself shows or hides it.
  const ui = screen.for(ModelIntro);
  // The left edge of the facts, -145 for a width of 290, from which the description's lines start.
  const left = -FACTS_WIDTH / 2;
  return screen.node('awardCardNode', { size: [814, 318], with: [ModelIntro], active: false }, [
    section(ui, { size: [326, 318], light: true, at: [-244, 0] }, [
      column(ui, { gap: 2 }, [
        fact(ui, 'baseTypeLabel', { text: '卡牌类型：', width: FACTS_WIDTH }),
        fact(ui, 'upgradeTypeLabel', { text: '强化效果：', width: FACTS_WIDTH }),
        fact(ui, 'skillTypeLabel', { text: '训练能力：', width: FACTS_WIDTH }),
        fact(ui, 'originTypeLabel', { text: '获取途径：', width: FACTS_WIDTH }),
        column(screen, { bind: 'modelDescNode', gap: 2 }, [
          ui.plain({ sprite: picture('divider'), size: [FACTS_WIDTH, 2] }),
          text(ui, '卡牌功能：', { ...LEFT, lineHeight: 36, at: [left, 0] }),
          label(ui, 'modelDescLabel', {
            ...LEFT,
            color: COLOR.ink,
            lineHeight: 28,
            wrapWidth: FACTS_WIDTH,
            at: [left, 0],
          }),
        ]),
      ]),
    ]),
    label(ui, 'modelNameLabel', { ...onPicture(34), maxWidth: 460, at: [171, 122] }),
    section(ui, { size: [472, 240], light: true, at: [171, -39] }, [
      ui.plain({ size: [456, 222], with: [Mask] }, [ui.node('miniBattleNode', { scale: 0.74 })]),
    ]),
  ]);
}
