/*
 * Lays out the screen for upgrading cards. On the left are the chosen card, the text about its
 * upgrade and the controls with material and progress; on the right is the list of cards. Several
 * nodes start inactive, among them the arrow, the view of the next card and the upgrade controls,
 * so the bare layout shows a single card.
 */
import {
  button,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  progressBar,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab, type Ui } from '../../engine';
import { FusionModelForm } from './FusionModelForm';

/**
 * Called once for each card view, so each gets a cloud of its own. Both views are scaled by 1.7,
 * which brings the cloud's 0.6 to about its natural size: 0.6 * 1.7 = 1.02.
 */
const cloud = (ui: Ui<FusionModelForm>) => ui.plain({ sprite: 'image/form/fusion/cloud', scale: 0.6, at: [0, -8] });

/**
 * The left column runs from x -560 to 12 and the right one from 28 to 560, and both reach from y
 * 252 down to -268. A change to one section's height therefore has to be made up by its
 * neighbours. The upgrade and the transfer button lie in the same place, so only one can be used
 * at a time.
 */
export default prefab(FusionModelForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '升级卡牌', close: 'closeBtn' }, [
    stage(ui, { size: [572, 320], color: '#6DB7D6', at: [-274, 92] }, [
      label(ui, 'cardNameLabel', { ...onPicture(FONT.title), maxWidth: 520, at: [0, 122] }),
      ui.node('cardEntityViewNode', { at: [0, -80], scale: 1.7 }, [cloud(ui)]),
      ui.node('arrowNode', { sprite: 'image/form/fusion/arrow', at: [0, -10], active: false }),
      ui.node('nextEntityViewNode', { at: [140, -80], scale: 1.7, active: false }, [cloud(ui)]),
    ]),
    section(ui, { size: [572, 76], at: [-274, -114] }, [
      ui.sprite('upgradeIconSprite', { size: [40, 40], at: [-246, 0] }),
      label(ui, 'typeDescText', { ...HEADING, ...LEFT, at: [-216, 0] }),
      label(ui, 'upgradeTypeLabel', { ...LEFT, fontSize: FONT.note, wrapWidth: 430, lineHeight: 24, at: [-160, 0] }),
    ]),
    section(ui, { size: [572, 108], at: [-274, -214] }, [
      label(ui, 'maxLevelLabel', { ...HEADING, fontSize: FONT.name }),
      ui.node('modelLevelUpNode', { active: false }, [
        ui.node('materialGridNode', { size: [72, 72], at: [-232, 0] }),
        text(ui, '需要材料', { ...HEADING, ...LEFT, at: [-182, 20] }),
        progressBar(ui, 'levelProgressBar', { width: 230, at: [-67, -16] }),
        label(ui, 'levelLabel', { ...IN_BAR, at: [-67, -16] }),
        button(ui, 'upgradeCardBtn', { textName: 'descLabel', look: 'l', at: [170, 0] }),
        button(ui, 'transferCardBtn', { text: '转职', look: 'l', at: [170, 0] }),
      ]),
    ]),
    section(ui, { size: [532, 520], at: [294, -8] }, [
      heading(ui, '融合卡牌', { width: 496, at: [0, 230] }),
      ui.scrollList('cardScrollViewNode', {
        size: [520, 420],
        with: [quiet('search', '伙伴们还在路上', '岛上的伙伴都到齐了')],
      }),
      text(ui, '浮空岛专属卡牌,每赛季重置一次', { ...NOTE, at: [0, -234] }),
    ]),
  ]),
);
