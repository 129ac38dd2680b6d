/*
 * Lays out the sea god's screen in three columns: the boss in his mirror, the rules and awards of
 * the stage, and the way to the exchange above the start button. The named nodes are the ones that
 * `SeaGodForm` fills, so a name changed here must change there too.
 */
import {
  button,
  COLOR,
  cells,
  FONT,
  heading,
  LEFT,
  label,
  onPicture,
  POPUP,
  panel,
  picture,
  plate,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { SeaGodForm } from './SeaGodForm';

/**
 * Heights of the rule lines, 36 apart. `showRule` fills existing lines and adds none, so the
 * length of this list limits how many rules can show.
 */
const RULE_LINES = [38, 2, -34, -70];

/**
 * The columns keep gaps of 16: the left one ends at -372 + 188 = -184 and the middle one starts at
 * 86 - 254 = -168. The rule lines start inactive and stay hidden until `showRule` turns them on.
 * The three small cells match the three `TREASURES`.
 */
export default prefab(SeaGodForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '海神魔镜', close: 'closeBtn' }, [
    stage(ui, { size: [376, 520], color: '#2F6FA8', focus: [0, 40], at: [-372, -8] }, [
      ui.plain({ sprite: 'image/form/sea/mirror' }),
      ui.node('bossNode', { at: [0, -62], scale: 1.25 }),
      label(ui, 'mapNameLabel', { ...onPicture(FONT.page), maxWidth: 330, at: [0, 224] }),
      plate(ui, { size: [330, 44], solid: true, at: [0, -224] }, [
        label(ui, 'activityEndTimeLabel', { bold: true, color: COLOR.enamel, maxWidth: 310 }),
      ]),
    ]),
    section(ui, { size: [508, 208], at: [86, 148] }, [
      heading(ui, '三星通关条件', { width: 472, at: [0, 78] }),
      ui.node(
        'scriptDescNode',
        {},
        RULE_LINES.map((y) =>
          ui.plain({ at: [-236, y], active: false }, [
            ui.plain({ sprite: picture('star_on'), size: [24, 24], at: [12, 0] }),
            text(ui, '', { ...LEFT, maxWidth: 430, at: [36, 0] }),
          ]),
        ),
      ),
    ]),
    section(ui, { size: [508, 228], at: [86, -78] }, [
      heading(ui, '通关奖励', { width: 472, at: [0, 86] }),
      cells(ui, 'awardGridNode', 12, { columns: 6, at: [0, -20] }),
    ]),
    vitalityCost(ui, { width: 508, at: [86, -234] }),
    ui.node('activityNode', { size: [204, 444], at: [458, 30] }, [
      stage(ui, { size: [204, 444], color: '#8763B5', focus: [0, 50] }, [
        text(ui, '海神标枪兑换', { ...onPicture(FONT.name), at: [0, 186] }),
        ui.plain({ sprite: 'image/form/sea/shell', at: [0, 0] }),
        ui.node('equipEntityNode', { at: [90, -62], scale: 1.5 }),
        ui.plain({ scale: 0.78, at: [0, -120] }, [cells(ui, 'seaActivityPropGridNode', 3)]),
        text(ui, '点击前往', { ...onPicture(FONT.body), at: [0, -186] }),
      ]),
    ]),
    button(ui, 'startBattleBtn', { text: '开始挑战', look: 'l', at: [458, -234] }),
  ]),
);
