/*
 * Lays out the training window in three areas: the yard with the chosen card, its progress, books
 * and award; below it the present and next skill level with the training buttons; and the list of
 * cards in a section of its own. The names of nodes and labels have to match the fields of
 * `TrainSkillForm`, which fills them. Both red dots start hidden, and the form turns them on.
 */
import {
  button,
  COLOR,
  cells,
  column,
  FONT,
  HEADING,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  niche,
  POPUP,
  panel,
  picture,
  plate,
  progressBar,
  scrollBar,
  section,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab, type Ui } from '../../engine';
import { BENCH, benchPicture, tool } from '../base/workbench';
import { TrainSkillForm } from './TrainSkillForm';

type Own = Ui<TrainSkillForm>;

const ON_SHELF = { ...HEADING, fontSize: FONT.note };
const dot = { sprite: picture('lamp_red'), active: false };

/**
 * The scene around the chosen card. Positions inside a plate count from its centre: the name plate
 * is 214 wide and reaches from -107 to 107, so a label that starts at -93 and is at most 186 wide
 * leaves 14 free on both sides.
 */
const yard = (ui: Own) =>
  niche(ui, { size: [760, 392], at: BENCH.scene }, [
    ui.plain({ sprite: 'image/form/skill/yard' }),
    plate(ui, { size: [214, 68], at: [-258, 148] }, [
      label(ui, 'cardNameLabel', {
        ...HEADING,
        ...LEFT,
        fontSize: FONT.name,
        color: COLOR.enamel,
        maxWidth: 186,
        at: [-93, 13],
      }),
      label(ui, 'trainTimeLabel', { ...NOTE, ...LEFT, color: COLOR.mint, maxWidth: 186, at: [-93, -16] }),
    ]),
    tool(ui, 'helpBtn', benchPicture('help'), '帮助'),
    ui.node('cardViewNode', { scale: 2, at: [0, -42] }),
    progressBar(ui, 'skillProgressBar', { width: 216, at: [0, -90] }, [label(ui, 'skillValueLabel', IN_BAR)]),
    cells(ui, 'trainSkillBookNode', 2, { at: [-266, 36] }),
    text(ui, '技能书', { ...ON_SHELF, at: [-266, -14] }),
    ui.node('awardPropNode', { at: [278, 36] }),
    ui.node('awardDotNode', { ...dot, at: [310, 68] }),
    label(ui, 'awardLabel', { ...ON_SHELF, at: [278, -14] }),
    plate(ui, { size: [540, 48], at: [0, -162] }, [
      label(ui, 'vipTipsLabel', { ...LEFT, color: COLOR.enamel, maxWidth: 390, at: [-252, 0] }),
      button(ui, 'vipCardSkillBtn', { text: 'vip训练', kind: 'secondary', look: 's', at: [210, 0] }),
    ]),
  ]);

/**
 * Builds one of the two level boxes. `which` becomes the start of three label names, so 'next'
 * gives `nextSkillLevelText`, `nextSkillDescLabel` and `nextSkillValueLabel`. Renaming a field of
 * the form without this template, or the other way round, breaks that match.
 */
const level = (ui: Own, which: 'current' | 'next', x: number, color: string) =>
  section(ui, { size: [230, 116], light: true, at: [x, 0] }, [
    column(ui, { gap: 0 }, [
      label(ui, `${which}SkillLevelText`, NOTE),
      label(ui, `${which}SkillDescLabel`, { fontSize: FONT.note, bold: true, wrapWidth: 210, lineHeight: 24 }),
      label(ui, `${which}SkillValueLabel`, { fontSize: 34, bold: true, color }),
    ]),
  ]);

/**
 * The level boxes are 230 wide and stand at -149 and 149, which leaves 68 between them for the
 * arrow. The card list is 478 high and moved up by 21, so it ends at -218, just above the divider
 * at -222. Changing one of these sizes means moving its neighbours.
 */
export default prefab(TrainSkillForm, POPUP, (ui) =>
  panel(ui, { size: BENCH.panel.size, at: [0, -34], title: '卡牌训练', close: 'closeBtn' }, [
    yard(ui),
    section(ui, { size: [548, 136], at: [-376, -210] }, [
      level(ui, 'current', -149, COLOR.ink),
      ui.plain({ sprite: picture('arrow_to') }),
      level(ui, 'next', 149, COLOR.good),
    ]),
    button(ui, 'autoSkillBtn', { text: '一键训练', kind: 'secondary', width: 200, at: [10, -169] }),
    button(ui, 'upgradeCardSkillBtn', { text: '训练', look: 'l', at: [10, -244] }, [
      ui.node('redDotNode', { ...dot, at: [92, 28] }),
    ]),
    section(ui, { size: [524, 540], at: BENCH.list }, [
      ui.scrollList('cardScrollViewNode', {
        size: [516, 478],
        at: [0, 21],
        bar: scrollBar(254),
        with: [quiet('search', '还没有合适的卡牌', '合适的卡牌都在这里了')],
      }),
      ui.plain({ sprite: picture('divider'), size: [516, 2], at: [0, -222] }),
      text(ui, '战斗中每种下一张卡牌，就得到一个训练点', { ...NOTE, at: [0, -245] }),
    ]),
  ]),
);
