/*
 * Builds the screen that tells how a battle has ended: a stage with a ceremony on the left, a bill
 * with the results on the right, and a shelf of shortcuts beside it. Names inside the ceremony
 * belong to the Ceremony component, all other names to BattleGameOverForm. The bill holds three
 * bodies in one place, for a stage won, a stage lost and a match. Each of them starts inactive,
 * and they would cover one another if more than one were shown.
 */
import {
  button,
  COLOR,
  dusk,
  FONT,
  featureButton,
  HEADING,
  heading,
  LEFT,
  label,
  NOTE,
  niche,
  type Pair,
  POPUP,
  panel,
  picture,
  RIGHT,
  row,
  section,
  text,
  unseen,
} from '../../components/kit';
import { ClearOfCamera } from '../../core/ClearOfCamera';
import { type Bound, type Entry, type Label, prefab, type Ui } from '../../engine';
import { BattleGameOverForm } from './BattleGameOverForm';
import { Ceremony } from './result/Ceremony';
import { resultFigure, resultPicture } from './result/look';

type Result = Ui<BattleGameOverForm>;

/**
 * The common centre of the banner, the bill and the row of buttons. The bill, 544 wide, spans 78
 * to 622. That leaves 36 to the stage's board, which ends at -350 + 392 = 42, and 20 to the shelf,
 * which begins at 642.
 */
const BILL_X = 350;
/**
 * Leaves a margin of 30 on both sides of the bill.
 */
const ROW_WIDTH = 484;
/** The height at which the figures stand. */
const BOARD_Y = -226;
/**
 * Three pictures take turns, so each appears six times. The places are computed and not random:
 * piece 3 lies at 993 % 840 - 420 = -267 and 591 % 760 - 380 = 211.
 */
const CONFETTI = 18;

/**
 * succViewNode lies outside the ceremony but stands exactly where its roleNode does: -350 - 310 =
 * -660, at the same height. Whoever moves one has to move the other.
 */
export default prefab(BattleGameOverForm, { ...POPUP, ground: dusk(resultPicture('dusk')) }, (ui) => [
  ui.node('ceremonyNode', { at: [-350, 0], with: [Ceremony] }, ceremony(ui.for(Ceremony))),
  ui.spine('succViewNode', { skeleton: resultFigure('levelUp'), play: 'IDLE1', at: [-660, BOARD_Y], active: false }),
  // Above the bill, since the guide's talk covers the lower edge.
  ui.plain({ sprite: resultPicture('banner'), at: [BILL_X, 328], active: false }, [
    label(ui, 'upRoleLabel', { bold: true, color: COLOR.enamel, maxWidth: 340 }),
  ]),
  ...panel(ui, { size: [544, 500], at: [BILL_X, 46] }, [
    wonStage(ui),
    lostStage(ui),
    match(ui),
    label(ui, 'battleDescLabel', { ...NOTE, maxWidth: ROW_WIDTH - 20, at: [0, -202] }),
  ]),
  row(ui, { gap: 10, at: [BILL_X, -262] }, [
    button(ui, 'leaveTeamBtn', { text: '离开组队', kind: 'secondary', look: 'l' }),
    button(ui, 'endBattleBtn', { text: '返回', kind: 'secondary', look: 'l', width: 150 }),
    button(ui, 'againBattleBtn', { text: '再战', kind: 'secondary', look: 'l', width: 150 }),
    button(ui, 'nextBattleBtn', { text: '下一关', look: 'l', width: 214 }),
  ]),
  shortcuts(ui),
  unseen(ui),
]);

function shortcuts(ui: Result): Entry {
  const padding = { left: 0, right: 0, top: 16, bottom: 26 };
  const layout = { kind: 'vertical', spacingY: 20, padding, resize: 'container' } as const;
  // Anchored at the top, so the shelf's upper edge stays at 298 while the layout fits its height
  // to the content.
  const place = { size: [128, 338], anchor: [0.5, 1], at: [706, 298] } as const;
  return ui.plain({ sprite: resultPicture('shelf'), ...place, layout, with: [ClearOfCamera] }, [
    text(ui, '提升战斗力', { bold: true, color: COLOR.mint }),
    featureButton(ui, 'composeBtn', { icon: 'card', text: '合成屋' }),
    featureButton(ui, 'roleBtn', { icon: 'equip', text: '角色' }),
    featureButton(ui, 'trainBtn', { icon: 'book', text: '训练' }),
  ]);
}

function ceremony(ui: Ui<Ceremony>): Entry[] {
  // The middle stays free for the conditions of the stars, which hang there.
  const standing = (name: string, x: number) => ui.plain({ sprite: resultPicture(name), scale: 0.92, at: [x, 55] });
  // Numbers the pictures from 1, so 'guard' asks for guard_1 to guard_4. Guards and mice get the
  // same four places, which is why their two nodes are meant to take turns.
  const crowd = (kind: string) => [-166, 164, 254, 344].map((x, i) => standing(`${kind}_${i + 1}`, x));
  // Takes 0, 1 or 2 and puts the conditions at -64, 0 and 64, around the middle of their strip.
  const condition = (i: number) =>
    ui.plain({ sprite: resultPicture(`condition_${i + 1}`), at: [(i - 1) * 64, 0] }, [
      ui.plain({ name: 'tick', sprite: picture('tick'), size: [22, 22], at: [18, -13] }),
    ]);
  // Two steps without a common factor spread the pieces evenly.
  const confetti = Array.from({ length: CONFETTI }, (_, i) =>
    ui.plain({
      sprite: resultPicture(`confetti_${(i % 3) + 1}`),
      at: [((i * 331) % 840) - 420, ((i * 197) % 760) - 380],
    }),
  );
  // gongNode has its origin at the height of the beam, and its content hangs 240 lower, so a turn
  // of this node swings the gong, the titles and the stars together from the beam. The beam
  // follows later in the list to lie over the point where they hang.
  return [
    ui.node('raysNode', { sprite: resultPicture('rays'), scale: 2, at: [0, 64] }),
    ui.node('confettiNode', {}, confetti),
    ui.plain({ sprite: resultPicture('post'), at: [-249, 37] }),
    ui.plain({ sprite: resultPicture('post'), scale: [-1, 1], at: [249, 37] }),
    // Small enough that the guide's talk leaves the conditions of the stars free, which hang lowest.
    ui.node('gongNode', { at: [0, 304], scale: 0.9 }, [
      ui.plain({ at: [0, -240] }, [
        ui.plain({ sprite: resultPicture('gong') }),
        ui.node('titlesNode', { at: [0, 56] }, [
          ui.node('winNode', { sprite: resultPicture('win') }),
          ui.node('loseNode', { sprite: resultPicture('lose') }),
          ui.node('drawNode', { sprite: resultPicture('draw') }),
        ]),
        ui.spine('starSpine', { skeleton: resultFigure('stars'), play: 'IDLE0', at: [0, -146] }),
        ui.node('starPassTipNode', { sprite: resultPicture('strip'), at: [0, -184] }, [0, 1, 2].map(condition)),
      ]),
    ]),
    ui.plain({ sprite: resultPicture('beam'), at: [0, 304] }),
    ui.plain({ sprite: resultPicture('board'), size: [784, 54], at: [0, BOARD_Y - 4] }),
    ui.node('roleNode', { at: [-310, BOARD_Y] }),
    ui.node('sulkNode', { sprite: resultPicture('sulk'), scale: 1.3, at: [-302, BOARD_Y + 141], active: false }),
    ui.node('guardNode', { at: [0, BOARD_Y] }, crowd('guard')),
    ui.node('miceNode', { at: [0, BOARD_Y] }, crowd('mouse')),
  ];
}

/** One line of what the battle has brought. */
function entry(
  ui: Result,
  name: Bound<BattleGameOverForm, Label>,
  icon: string,
  words: string,
  y: number,
  more: Entry[] = [],
): Entry {
  // Places count from the row's centre, so its left border is -242: the icon stands at -210 and
  // the words begin at -180. The value ends at 222 and, at most 200 wide, never begins before 22.
  const edge = ROW_WIDTH / 2;
  return section(ui, { size: [ROW_WIDTH, 52], at: [0, y] }, [
    ui.plain({ sprite: `image/icon/${icon}`, size: [38, 38], at: [32 - edge, 0] }),
    text(ui, words, { ...HEADING, ...LEFT, color: COLOR.text, at: [62 - edge, 0] }),
    label(ui, name, { ...HEADING, ...RIGHT, fontSize: FONT.name, maxWidth: 200, at: [edge - 20, 0] }),
    ...more,
  ]);
}

function wonStage(ui: Result): Entry {
  // The background of both "double" marks, which differ only in size and place.
  const mark = (size: Pair, at: Pair) => ({ sprite: resultPicture('mark'), size, at });
  const onMark = { bold: true, color: COLOR.enamel };
  // Rows of 52 stand 58 apart, which leaves gaps of 6. The list of prizes ends at -88 - 6 - 88 =
  // -182, so the foot of its section stays free for the bill's battleDescLabel at -202.
  // noPropsNode lies over the list's area, for a battle without prizes.
  return ui.node('passWinNode', { active: false }, [
    entry(ui, 'passTimeLabel', 'timer', '通关时间:', 194),
    entry(ui, 'coinLabel', 'coin', '通关金币:', 136),
    entry(ui, 'expLabel', 'rise', '通关经验:', 78, [
      ui.plain(mark([48, 28], [-50, 0]), [label(ui, 'doubleExpLabel', onMark)]),
    ]),
    section(ui, { size: [ROW_WIDTH, 264], at: [0, -88] }, [
      heading(ui, '获得奖励', { width: 340, at: [-56, 104] }),
      ui.node('doubleDropNode', mark([92, 28], [-86, 104]), [text(ui, '双倍掉落', { ...onMark, fontSize: FONT.note })]),
      row(ui, { gap: 4, anchor: [1, 0.5], at: [226, 104] }, [
        ui.plain({ sprite: 'image/icon/friend', size: [30, 30] }),
        label(ui, 'battleScoreRatioText', { text: '组队贡献:' }),
        label(ui, 'battleScoreRatioLabel', HEADING),
      ]),
      ui.scrollList('propScrollViewNode', { size: [467, 176], at: [0, -6] }),
      ui.node('noPropsNode', { sprite: resultPicture('empty_plate'), at: [0, 0] }, [
        text(ui, '这一局没有掉落道具', { ...NOTE, at: [0, -64] }),
      ]),
    ]),
  ]);
}

function lostStage(ui: Result): Entry {
  // The picture takes 220 down to 10 and the advice -2 down to -220, the same height that the won
  // stage fills. The advice is anchored at its top left corner, so further lines grow downwards
  // from the heading.
  return ui.node('passFailNode', { active: false }, [
    niche(ui, { size: [ROW_WIDTH, 210], at: [0, 115] }, [ui.plain({ sprite: resultPicture('training'), at: [0, 12] })]),
    section(ui, { size: [ROW_WIDTH, 218], at: [0, -111] }, [
      heading(ui, '练好本事，再来一局', { width: 448, at: [0, 78] }),
      text(ui, '合成屋强化卡牌星级,训练提升技能,角色强化武器提升战斗力', {
        ...LEFT,
        fontSize: FONT.body,
        lineHeight: 30,
        wrapWidth: 448,
        anchor: [0, 1],
        at: [-224, 56],
      }),
    ]),
  ]);
}

function match(ui: Result): Entry {
  // Five rows at the same steps of 58 follow the niche, the last one ending at -220. pvpLevelNode
  // has no picture of its own here and stays empty until one is set.
  return ui.node('singleMatchNode', { active: false }, [
    niche(ui, { size: [ROW_WIDTH, 148], at: [0, 146] }, [
      ui.plain({ sprite: 'image/form/battle/drop_light', scale: 1.35 }),
      ui.sprite('pvpLevelNode', { scale: 1.8 }),
    ]),
    entry(ui, 'pvpLevelLabel', 'equip', '厨师等级:', 38),
    entry(ui, 'winRateLabel', 'rank', '竞技胜率:', -20),
    entry(ui, 'keepWinLabel', 'fire', '竞技连胜:', -78),
    entry(ui, 'deltaPointLabel', 'stage', '本局积分:', -136),
    entry(ui, 'honorCountLabel', 'guild', '获得荣誉:', -194),
  ]);
}
