/*
 * Lays out the talk with a townsperson: the speaker, a second figure that starts hidden, the award
 * and card showcases, and the talk panel with its award button. Nodes given a name or `bind` match
 * the fields of `NpcForm`.
 */
import { SkeletonView } from '../../components/base';
import { button, POPUP, row } from '../../components/kit';
import { prefab } from '../../engine';
import { cardShowcase, showcase, speaker, talkPanel, waitCover } from '../guide/look';
import { NpcForm } from './NpcForm';

/**
 * Unscaled, five slots take 5 × 72 + 4 × 12 = 408; the scale of 1.6 makes that about 653, within
 * the showcase's width of 720.
 */
const AWARD_SLOTS = 5;

export default prefab(NpcForm, POPUP, (ui) => [
  speaker(ui),
  // The guide's figure, which stands on the panel's edge.
  ui.node('guideMissNode', { with: [SkeletonView], scale: 1.3, at: [596, -144], active: false }),
  showcase(
    ui,
    'awardPropNode',
    [720, 240],
    [
      row(
        ui,
        { bind: 'propSlotsNode', gap: 12, scale: 1.6 },
        Array.from({ length: AWARD_SLOTS }, () => ui.plain({ size: [72, 72] })),
      ),
    ],
  ),
  cardShowcase(ui),
  talkPanel(ui, [button(ui, 'awardBtn', { text: '领取奖励', width: 190, active: false })]),
  waitCover(ui),
]);
