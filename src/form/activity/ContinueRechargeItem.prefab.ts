/*
 * Lays out the hub panel in two parts: a stage with the title, the figures and the prize card, and
 * below it a strip with the description, the progress bar, three award cells and the button. The
 * named nodes carry the names of the fields in `ContinueRechargeItem`.
 */
import {
  button,
  cells,
  FONT,
  HEADING,
  IN_BAR,
  LEFT,
  label,
  onPicture,
  progressBar,
  section,
  stage,
} from '../../components/kit';
import { prefab } from '../../engine';
import { ContinueRechargeItem } from './ContinueRechargeItem';
import { HUB_PANEL } from './look';

/**
 * The x positions under `equipNode` decide how many pieces of equipment can be shown, since
 * `showEquipment` walks through its children: three here. The button starts inactive, and
 * `updateItem` switches it on for an award.
 */
export default prefab(ContinueRechargeItem, HUB_PANEL, (ui) => [
  stage(ui, { size: [888, 428], color: '#8763B5', focus: [270, -20], at: [0, 70] }, [
    ui.plain({ sprite: 'image/form/activity/hearth', anchor: [0.5, 0], at: [0, -209] }),
    ui.text('连续充值', { ...onPicture(44), ...LEFT, at: [-412, 162] }),
    ui.text('天天添柴，新行头和好帮手都等着你', { ...onPicture(FONT.body), ...LEFT, at: [-410, 112] }),
    ui.node(
      'equipNode',
      { at: [0, -142] },
      [-330, -160, 10].map((x) => ui.plain({ at: [x, 0] })),
    ),
    ui.node('cardNode', { sprite: 'image/form/activity/prize_card', at: [270, 0] }, [
      ui.label('cardHintLabel', { text: '点一下，看看本事', ...onPicture(FONT.note), at: [0, -176] }),
    ]),
  ]),
  section(ui, { size: [892, 136], at: [0, -218] }, [
    label(ui, 'activityDescLabel', { ...HEADING, ...LEFT, maxWidth: 390, at: [-420, 20] }),
    progressBar(ui, 'activityProgressBar', { width: 380, at: [-230, -20] }, [label(ui, 'progressLabel', IN_BAR)]),
    cells(ui, 'awardGridNode', 3, { at: [122, 0] }),
    button(ui, 'receiveActivityAwardBtn', { textName: 'awardCountLabel', active: false, at: [353, 0] }),
  ]),
]);
